/*
 * Checks that message popups stop the clock only during a turn, and that an answer runs its own
 * action alone. The tests open a popup through UIMaster or Shell, and Answer presses one of its
 * buttons and runs the frames around it.
 */
namespace KEL.Tests;

public sealed class PopupTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Messages_stop_the_days_of_a_turn_and_no_other_time()
    {
        UIMaster.ShowPopup("Title", "Text");
        Assert.Equal(1, FrameClock.Scale);
        Answer<PausingPopup>(popup => popup.Yes);

        // Loading is the state in which a message sets the clock to 0; the answer sets it back to
        // 1.
        GameManager.currentState = GameManager.State.Loading;
        UIMaster.ShowPopup("Title", "Text");
        Assert.Equal(0, FrameClock.Scale);
        Answer<PausingPopup>(popup => popup.Yes);
        Assert.Equal(1, FrameClock.Scale);
    }

    [Fact]
    public void The_game_answers_the_questions_of_its_events()
    {
        game.Create(1, "Ana", "O'Hara");
        UIMaster.ShowPopupTwoButtons("Charity", "Would you sing for free?");
        Answer<EventQuestionPopup>(popup => popup.No);
        // The refusal reaches the game's own event handling, which leaves the details of a
        // following event here.
        Assert.Equal("Subsequent Event", UIMaster.subEventDetails?.eventCategory);
    }

    [Fact]
    public void A_question_runs_the_action_of_its_answer_alone()
    {
        var answers = new List<string>();
        Shell.Question("Title", "Text", "Sell", "Keep", () => answers.Add("sold"), () => answers.Add("kept"));
        // The button is chosen by its text, so the test does not depend on which side holds which
        // answer.
        Answer<QuestionPopup>(popup => popup.No.Text == "Keep" ? popup.No : popup.Yes);
        Assert.Equal(["kept"], answers);
        Assert.Empty(Popups.Open);
    }

    /// <summary>
    /// The frame before the press lets the popup appear, and the two after it let the answer run
    /// and the popup close. Scene.First takes the first popup of the type, so only one should be
    /// open.
    /// </summary>
    private static void Answer<T>(Func<T, UiButton> button) where T : MessagePopup
    {
        Loop.Tick(0.1);
        TestGame.Press(button(Scene.First<T>()!));
        Loop.Tick(0.1);
        Loop.Tick(0.1);
    }
}
