/*
 * Checks how MainViewModel, Shell and XamlManager share the screen: dialogs and questions queue,
 * whatever closes uncovers what lay below, toasts run out, and the markup and legacy layers take
 * turns. The constructor switches to the markup layer and runs two frames, so each test starts
 * there. Much of this takes effect only in a later frame, so the tests act, run some Ticks and
 * then look.
 */
namespace KEL.Tests;

/// <summary>The root view model: one dialog at a time, toasts that wait, screens that go.</summary>
public sealed class ShellTests : IDisposable
{
    private readonly TestGame game = new();

    public ShellTests()
    {
        XamlManager.SwitchToXaml();
        Ticks(2);
    }

    public void Dispose() => game.Dispose();

    private static MainViewModel Main => XamlManager.MainViewModel!;

    [Fact]
    public void Dialogs_wait_for_each_other()
    {
        var answers = new List<string>();
        foreach (var name in (string[])["first", "second"])
            Main.ShowAcknowledgementDialog(name, "", "", () => answers.Add(name));
        // The fourth dialog is asked for by the answer to the third, when the fifth is already
        // waiting, and still comes before it.
        Main.ShowAcknowledgementDialog("third", "", "", () => Main.ShowQuoteInputDialog("fourth", "", "", "", "", _ => answers.Add("fourth")));
        Main.ShowAcknowledgementDialog("fifth", "", "", () => answers.Add("fifth"));
        for (var i = 0; i < 5; i++)
        {
            // The fourth is of another type than the rest, so only the common base is asked for.
            Assert.IsAssignableFrom<QuestionDialogViewModel>(Main.ActiveDialog).ConfirmCommand.Execute();
            Ticks(2);
        }
        Assert.Equal(["first", "second", "fourth", "fifth"], answers);
        Assert.False(Main.IsDialogVisible || Main.HasQueuedDialogs);
    }

    [Fact]
    public void Questions_wait_for_each_other_and_a_second_press_asks_nothing_twice()
    {
        var answers = new List<string>();
        // The second press finds the same question open and adds nothing.
        Press();
        Press();
        Shell.Question("Sell it?", "", "Sell", "Keep", () => answers.Add("sold"), () => answers.Add("kept"));
        // What the answer asks is another question, also in the same words.
        foreach (var answer in (string[])["Buy", "Keep", "Buy"])
        {
            Ticks(3);
            var question = Assert.Single(Popups.Open).Screen as QuestionPopup;
            TestGame.Press(question!.Yes.Text == answer ? question.Yes : question.No);
        }
        Ticks(3);
        Assert.Equal(["bought", "kept", "bought"], answers);
        Assert.Empty(Popups.Open);

        void Press() => Shell.Question("Buy it?", "", "Buy", "Leave it", () =>
        {
            answers.Add("bought");
            // Only the first purchase asks again; otherwise the questions would never end.
            if (answers.Count == 1)
                Press();
        });
    }

    [Fact]
    public void What_waits_when_a_career_is_left_stays_closed()
    {
        foreach (var name in (string[])["first", "second"])
            Main.ShowAcknowledgementDialog(name, "", "", null);
        Assert.IsType<ConfirmationDialogViewModel>(Main.ActiveDialog).ConfirmCommand.Execute();
        // No frame runs between the answer and the leaving, so the second dialog is still due and
        // has to be dropped.
        Main.LeaveCareer();
        Ticks(3);
        Assert.False(Main.IsDialogVisible || Main.HasQueuedDialogs);
    }

    [Fact]
    public void A_dialog_that_goes_without_a_word_lets_the_next_one_in()
    {
        Main.ShowAcknowledgementDialog("first", "", "", Main.NavigateToActivities);
        Main.ShowAcknowledgementDialog("second", "", "", null);
        Confirm("first");
        // This dialog is put in place directly and taken away without an answer. The third must
        // come up all the same, or the queue would be stuck.
        Main.ActiveDialog = new ConfirmationDialogViewModel { Title = "in its place" };
        Main.ShowAcknowledgementDialog("third", "", "", null);
        Main.ActiveDialog = null;
        Ticks(3);
        Main.ShowAcknowledgementDialog("fourth", "", "", null);
        Shell.Open(new ChartHistoryViewModel(Main));
        // Closes the third dialog under the screen. The fourth was still waiting and comes up
        // afterwards.
        Main.CloseAll();
        Ticks(3);
        Confirm("fourth");
        // Nothing is open now, so this dialog shows at once and is then covered. CloseAll has to
        // end it together with the screen.
        Main.ShowAcknowledgementDialog("under a screen", "", "", null);
        Shell.Open(new ChartHistoryViewModel(Main));
        Main.CloseAll();
        Ticks(3);
        Assert.False(Main.IsDialogVisible || Main.HasQueuedDialogs);

        static void Confirm(string title)
        {
            var dialog = Assert.IsType<ConfirmationDialogViewModel>(Main.ActiveDialog);
            Assert.Equal(title, dialog.Title);
            dialog.ConfirmCommand.Execute();
            Ticks(3);
        }
    }

    [Fact]
    public void Whatever_closes_gives_back_what_it_covered()
    {
        // Four layers are stacked: the hub, the alerts, a question and a history screen. They are
        // taken off from the top, and each step checks what comes back.
        var (hub, question) = (new ActivitiesViewModel(), new ConfirmationDialogViewModel());
        Shell.Open(hub);
        var alerts = Shell.Open<Alerts>()!;
        Ticks(2);
        Assert.True(((UiPopup)alerts.Object).TakesPresses);
        Shell.Open(question);
        Shell.Open(new ChartHistoryViewModel(Main));
        // The screen on top keeps presses from the alerts and hides the question, but closes
        // neither.
        Assert.Equal((false, false), (((UiPopup)alerts.Object).TakesPresses, Main.IsDialogVisible));

        Shell.Leave(Main.CurrentScreen!);
        Assert.Equal((hub, question), (Main.CurrentScreen, Main.ActiveDialog));
        Shell.Leave(question);
        // Leaving the same dialog twice must not take the alerts below with it.
        Shell.Leave(question);
        Assert.Equal((true, true), (((UiPopup)alerts.Object).TakesPresses, Main.IsOverlayOpen));
        Shell.Leave(alerts);
        Ticks(2);
        Assert.Equal((hub, false), (Main.CurrentScreen, Main.IsOverlayOpen));
        // A stopped clock must run again once the last screen is left, and the legacy layer takes
        // over.
        FrameClock.Scale = 0;
        Shell.Leave(hub);
        Ticks(2);
        Assert.Equal((false, 1f, XamlManager.UIMode.UGUI), (Shell.IsOpen, FrameClock.Scale, XamlManager.CurrentMode));
    }

    /// <summary>
    /// Blanks alone count as no name, so the second action runs instead of the first.
    /// </summary>
    [Theory]
    [InlineData("  Night Bus  ", "Night Bus")]
    [InlineData("   ", "skipped")]
    public void Names_come_without_blanks_around_them(string typed, string result)
    {
        var name = "";
        Main.ShowRenameInputDialog("Song", "", "Draft", text => name = text, () => name = "skipped");
        var dialog = Assert.IsType<RenameInputDialogViewModel>(Main.ActiveDialog);
        Assert.Equal("Draft", dialog.InputText);
        dialog.InputText = typed;
        dialog.ConfirmCommand.Execute();
        Assert.Equal(result, name);
    }

    [Fact]
    public void The_legacy_layer_comes_back_after_the_toasts()
    {
        Main.ShowInfoToast("Saved", 2000);
        Ticks(2);
        Assert.Equal((true, "Saved"), (Main.IsToastVisible, Main.ToastMessage));
        // The switch is asked for while the toast still has time left. Half a second later the
        // markup layer must still be there, since the toast is drawn on it.
        XamlManager.SmartUITransition(XamlManager.UIMode.UGUI, "Test");
        Ticks(5);
        Assert.Equal(XamlManager.UIMode.Xaml, XamlManager.CurrentMode);
        Assert.True(Loop.RunUntil(() => XamlManager.CurrentMode == XamlManager.UIMode.UGUI, frames: 500));
        Assert.False(Main.IsToastVisible);
    }

    [Fact]
    public void A_toast_stays_its_whole_time_after_another()
    {
        Main.ShowInfoToast("Saved", 1000);
        // The first toast would end after 1.0 seconds. It is replaced at 0.8, and at 1.4 the
        // second must still stand, so the old end may not hide it. At 2.0 its own second is over.
        Ticks(8);
        Main.ShowInfoToast("Sold", 1000);
        Ticks(6);
        Assert.Equal((true, "Sold"), (Main.IsToastVisible, Main.ToastMessage));
        Ticks(6);
        Assert.False(Main.IsToastVisible);
    }

    [Fact]
    public void The_last_switch_of_a_frame_counts()
    {
        // Both switches fall into one frame, and only the later one may take effect, for the mode
        // as well as for the input of the legacy canvas.
        XamlManager.SwitchToUGUI();
        XamlManager.SwitchToXaml();
        Ticks(2);
        Assert.Equal((XamlManager.UIMode.Xaml, false), (XamlManager.CurrentMode, XamlManager.uguiCanvasGroup.TakesInput));
        XamlManager.SwitchToUGUI();
        Ticks(1);
        XamlManager.SwitchToXaml();
        XamlManager.SwitchToUGUI();
        Ticks(2);
        Assert.Equal((XamlManager.UIMode.UGUI, true), (XamlManager.CurrentMode, XamlManager.uguiCanvasGroup.TakesInput));
        Assert.False(Machine.Markup.Enabled);
    }

    [Fact]
    public void A_claim_turns_the_characters_camera_on()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        XamlManager.characterViewportCamera = camera;
        // With a static portrait a claim runs the camera only if it allows for that, and giving
        // the claim up stops it. In the automatic mode a plain claim is enough.
        GameManager.CharacterDisplayMode = GameManager.CharacterDisplayModeStaticPortrait;
        Claim("LiveEvent", true, false, runs: false);
        Claim("CharacterEditor", true, true, runs: true);
        Claim("CharacterEditor", false, false, runs: false);
        GameManager.CharacterDisplayMode = GameManager.CharacterDisplayModeAuto;
        Claim("", true, false, runs: true);

        void Claim(string owner, bool active, bool allowWhenStatic, bool runs)
        {
            XamlManager.SetCharacterRenderTextureCameraOwner(owner, active, allowWhenStatic);
            Assert.Equal(runs, camera.Enabled);
        }
    }

    /// <summary>
    /// Each tick is a tenth of a second, so ten of them outlast a toast of 1000.
    /// </summary>
    private static void Ticks(int count)
    {
        for (var i = 0; i < count; i++)
            Loop.Tick(0.1);
    }
}
