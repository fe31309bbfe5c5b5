/*
 * Plays a headliner's halftime show in the live event window, once to its end and once left early.
 * Shows.Agree creates the preparation, the setlist is filled, and the random numbers are seeded
 * just before the event opens. The full run goes through five acts, each with a choice and its
 * result, while the short one leaves through the Escape question. Both compare what the player
 * sees with the completed row in the game history.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>The halftime show as it is played, moment by moment.</summary>
public class LiveShowTests
{
    [AvaloniaTheory]
    [InlineData(1280, 800)]
    [InlineData(375, 812)]
    public void A_headliner_plays_the_show_to_its_end(int width, int height)
    {
        using var player = Player.AtHome(width, height);
        // A soloist's evening looks different from a band's.
        if (width > 1000)
            Given.Band();
        var preparation = Shows.Agree("Paper Lanterns", "Window Seat", "The Long Way Home from the Harbour Lights", "Neon Tide", "Good Morning, Glass City");
        // Each option is toggled once, which puts all the recorded songs on the setlist.
        foreach (var song in DavevErizezuvFootballGameManager.GetPreparationSongOptions(preparation))
            DavevErizezuvFootballGameManager.TogglePreparationSetlistSong(preparation, song.SongID);
        DavevErizezuvFootballGameManager.TogglePreparationGuest(preparation,
            DavevErizezuvFootballGameManager.GetPreparationGuestOptions(preparation)[0].BandRowId, false);
        // One is a beginner, whom the league should never have asked; the other has waited ten years for this.
        if (width > 1000)
            Shows.MakeStar(preparation);
        // Seeding comes after the setup, so the show's draws from Rand do not depend on how many
        // numbers the setup used.
        Rand.Seed(5);
        XamlManager.ShowLiveEvent(preparation, LiveEventViewModel.Halftime);
        var show = XamlManager.MainViewModel!.LiveEvent!;
        // Lets the opening run for 18 frames, so that the picture shows it under way.
        for (var frame = 0; frame < 18; frame++)
            player.Look();
        player.Save($"show-{width}-intro");
        player.Press("Skip");
        Assert.True(show.IsMomentCardVisible);
        // Escape asks before leaving. Keep playing must return to the same moment, and the loop
        // below relies on that.
        player.Strike(Key.Escape);
        player.Press("Keep playing");
        for (var act = 1; act <= 5; act++)
        {
            Look($"{act}-choice", act is 1 or 4);
            // A moment that is let pass has no reaction and no Continue, so the loop moves
            // straight on to act 3.
            if (act == 2)
            {
                player.Press("Let the moment pass");
                continue;
            }
            // The remainder varies the answers: acts 1, 3 and 5 take the second choice and act 4
            // the first. Act 2 never gets here.
            player.Press(show.ActiveMomentCard!.Choices[act % 2].Text!);
            Look($"{act}-reaction", act == 4);
            // The preview of the reaction does not come up for every choice, so its button is
            // pressed only when it is there.
            if (show.IsAnimationPreviewActive)
                player.Press("Go on");
            Look($"{act}-result", act == 3);
            if (act == 1)
                GoOnTwice();
            else
                player.Press("Continue");
        }
        Assert.True(show.IsPerformanceComplete);
        // An impatient Enter was meant for the last act.
        player.Strike(Key.Enter);
        // The window must outlast that key press; only the Continue further down may close it.
        Assert.NotNull(XamlManager.MainViewModel.LiveEvent);
        player.WaitForAll();
        Look("end", true);
        // The grade on the screen has to be the one stored for the completed show.
        var grade = Db.ExecuteScalar<string>("SELECT ResultGrade FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'");
        Assert.Equal(show.PerformanceGrade, grade);
        player.Press("Continue");
        Assert.Null(XamlManager.MainViewModel.LiveEvent);
        // The player has watched this ending, so the separate result card must not announce it
        // again.
        Assert.False(player.Sees(DavevErizezuvFootballGameManager.GetResultHeadline(show.Result!.ReceptionScore, show.Result.ControversyTriggered)));
        player.PlayUntilHome();
        Assert.Empty(player.Errors);

        // A hand that still rests there decides nothing about the next moment.
        void GoOnTwice()
        {
            player.WaitForAll();
            player.Consider();
            // Takes the last visible Continue in the visual tree. Its centre is then worked out
            // once in window coordinates: a button of 120 by 40 is hit at 60, 20 from its own
            // corner.
            var button = player.Window.GetVisualDescendants().OfType<Button>().Last(button => button.IsEffectivelyVisible && Equals(button.Content, "Continue"));
            var place = button.TranslatePoint(new Point(button.Bounds.Width / 2, button.Bounds.Height / 2), player.Window)!.Value;
            // Both clicks go to the same place and not to a label. The first closes act 1, and the
            // second falls on whatever has appeared there since.
            for (var press = 0; press < 2; press++)
            {
                player.Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
                player.Feel("MouseUp", place, MouseButton.Left, RawInputModifiers.None);
                player.Rest();
            }
            // Still act 2 with its card open: the second click has chosen nothing.
            Assert.Equal((2, true), (show.CurrentActNumber, show.IsMomentCardVisible));
        }

        // Only a few moments are kept as pictures: the choices of acts 1 and 4, the reaction of
        // act 4, the result of act 3 and the end.
        void Look(string what, bool isWanted)
        {
            if (!isWanted)
                return;
            // The pair runs twice, so that pictures asked for during the first Rest are settled
            // too before the save.
            PictureStore.Settle();
            player.Rest();
            PictureStore.Settle();
            player.Rest();
            player.Save($"show-{width}-{what}");
        }
    }

    /// <summary>The show's own end was never seen, so a card tells it, and only then.</summary>
    [AvaloniaTheory]
    [InlineData(1280, 800)]
    [InlineData(1920, 1080)]
    [InlineData(375, 812)]
    public void Whoever_leaves_early_is_told_what_came_of_it(int width, int height)
    {
        using var player = Player.AtHome(width, height);
        var preparation = Shows.Agree("Paper Lanterns", "Window Seat", "Neon Tide");
        foreach (var song in DavevErizezuvFootballGameManager.GetPreparationSongOptions(preparation))
            DavevErizezuvFootballGameManager.TogglePreparationSetlistSong(preparation, song.SongID);
        if (width > 1000)
            Shows.MakeStar(preparation);
        Rand.Seed(5);
        XamlManager.ShowLiveEvent(preparation, LiveEventViewModel.Halftime);
        player.Press("Skip");
        player.Strike(Key.Escape);
        player.Press("Leave");
        // The expected card is built from the stored row and not from the view model. Single also
        // fails if leaving recorded the show twice or not at all.
        var (grade, headline) = Db.Query<DavevErizezuvFootballGameHistory>(
            "SELECT * FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'")
            .Select(row => (row.ResultGrade, DavevErizezuvFootballGameManager.GetResultHeadline(row.ReceptionScore, row.ControversyTriggered))).Single();
        // Headline and grade must be visible together, since either could appear first.
        player.WaitFor(() => player.Sees(headline) && player.Sees(grade!), "the result");
        player.WaitForAll();
        PictureStore.Settle();
        player.Rest();
        player.Save($"halftime-result-{width}");
        player.Press("Continue");
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }
}
