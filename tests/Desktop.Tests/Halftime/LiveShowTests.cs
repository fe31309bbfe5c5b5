/*
 * Takes one halftime show from booking to home, at a wide and a narrow window size. The
 * preparation is filled through the manager, the show is opened directly, and from there the test
 * only presses buttons, taking screenshots as it goes. The view model tells which stage has been
 * reached, and the grade on screen must match the one stored in the database.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Engine;

/// <summary>The halftime show as it is played, moment by moment.</summary>
public class LiveShowTests
{
    [AvaloniaTheory]
    [InlineData(1280, 800)]
    [InlineData(375, 812)]
    public void A_headliner_plays_the_show_to_its_end(int width, int height)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        var preparation = Shows.Agree("Paper Lanterns", "Window Seat", "The Long Way Home from the Harbour Lights", "Neon Tide", "Good Morning, Glass City");
        foreach (var song in DavevErizezuvFootballGameManager.GetPreparationSongOptions(preparation)) DavevErizezuvFootballGameManager.TogglePreparationSetlistSong(preparation, song.SongID);
        DavevErizezuvFootballGameManager.TogglePreparationGuest(preparation, DavevErizezuvFootballGameManager.GetPreparationGuestOptions(preparation)[0].BandRowId, false);
        // Seeded again here, so the show's luck doesn't depend on how many draws the career start
        // used up.
        Rand.Seed(5);
        XamlManager.ShowLiveEvent(preparation, LiveEventViewModel.Halftime);
        // Held in a local because the main view model drops its reference once the show is closed.
        var show = XamlManager.MainViewModel!.LiveEvent!;
        for (var frame = 0; frame < 18; frame++) player.Look();
        player.Save($"show-{width}-intro");
        player.Press("Skip");
        Assert.True(show.IsMomentCardVisible);
        for (var act = 1; act <= 5; act++)
        {
            Settle();
            player.Save($"show-{width}-{act}-choice");
            // Acts 1, 3 and 5 take the second choice, acts 2 and 4 the first, so both positions
            // are tried.
            player.Press(show.ActiveMomentCard!.Choices[act % 2].Text!);
            // The reaction is optional; without a preview the act goes straight on to its result.
            if (show.IsAnimationPreviewActive)
            {
                Settle();
                player.Save($"show-{width}-{act}-reaction");
            }
            player.WaitFor(() => show.IsActBeatVisible, "what came of it");
            Settle();
            player.Save($"show-{width}-{act}-result");
            player.Press("Continue");
        }
        Assert.True(show.IsPerformanceComplete);
        Settle();
        player.WaitFor(() => player.Window.GetVisualDescendants().OfType<Rising>().Where(part => part.IsEffectivelyVisible).All(part => part.Opacity == 1), "the grade");
        player.Save($"show-{width}-end");
        var grade = Db.ExecuteScalar<string>("SELECT ResultGrade FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'");
        Assert.Equal(show.PerformanceGrade, grade);
        player.Press("Continue");
        Assert.Null(XamlManager.MainViewModel.LiveEvent);
        player.PlayUntilHome();
        Assert.Empty(player.Errors);

        // Pictures and frames take turns twice, so what the first frames set in motion gets its
        // time before the screenshot.
        void Settle()
        {
            PictureStore.Settle();
            player.Rest();
            PictureStore.Settle();
            player.Rest();
        }
    }
}
