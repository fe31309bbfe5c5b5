/*
 * Plays a career through a Hand, finding its way by the texts on the screen and reading view
 * models where a text isn't known beforehand. Play calls Release for each song, lets weeks pass
 * and gives the returned title to FollowUp, which opens the pages by that title. Mismatches are
 * thrown as exceptions, so the walk itself needs no test framework.
 */
namespace KEL.Desktop.Tests;

/// <summary>The main road of a career, by pressing what a player would press: two songs, each from the idea to the charts.</summary>
public static class SongWalk
{
    public static void Play(Hand player)
    {
        player.Save("walk-01-start");
        player.StartCareer();
        player.Save("walk-02-home");
        var first = Release(player, "first");
        player.PlayUntilHome();
        player.Save("walk-08-scheduled");
        // The release is only scheduled so far. Time has to pass before FollowUp, which waits for
        // the record's streams.
        player.PassWeeks(4);
        FollowUp(player, first, "first");

        var second = Release(player, "second");
        player.PassWeeks(4);
        FollowUp(player, second, "second");
        // Pages are opened by title, so with equal titles the second follow-up could have looked
        // at the first song again.
        if (first == second)
            throw new InvalidOperationException("Both songs are called " + first);
    }

    /// <summary>Writes, records, mixes and schedules a single.</summary>
    /// <returns>Its title.</returns>
    public static string Release(Hand player, string which)
    {
        player.PlayUntilHome();
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Write Songs (solo)");
        player.Press("1 Week");
        player.PlayUntil("Write a song");
        player.Save($"walk-03-idea-{which}");
        // This step is not always offered, and pressing it regardless would stop the walk.
        if (player.IsOffered("Choose a writer"))
            player.Press("Choose a writer");
        player.Press("Write the song");
        player.Save($"walk-04-written-{which}");
        player.Press("Record it next");

        // The week may bring another idea.
        player.PlayUntil("Book the studio", "Choose a writer", "Write the song", "Record it next");
        player.Press("Book the studio");
        player.Save($"walk-05-session-{which}");
        // The button's words are taken from the dialog itself, which must be the recording popup
        // by now or the cast fails.
        player.Press(((RecordingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).ConfirmText);
        player.PlayUntil("RECORDING MIXER PRO");
        player.Press("Finish the mix");
        player.Save($"walk-06-recorded-{which}");
        player.Press("Release it");
        player.PlayUntil("New release");
        player.Press("Skip to the last step");
        player.Save($"walk-07-release-{which}");
        // Read while the wizard is still the active dialog; once the release is scheduled there is
        // nothing left to read it from.
        var title = ((ReleaseWizardPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).TitleDisplay;
        player.Press("Schedule the release");
        player.Press("OK");
        return title;
    }

    /// <summary>How it does: the record's page, the song's own, then everybody's charts.</summary>
    private static void FollowUp(Hand player, string title, string which)
    {
        player.Press("Profile");
        player.Press("Releases");
        player.Press(title);
        player.WaitFor(() => player.Sees("Streams") && player.Sees(title), "the record's page");
        player.Save($"walk-09-record-{which}");
        // One step back leaves the record and the next the list of releases, which leads to the
        // profile with its songs.
        player.Press("Back");
        player.Press("Back");
        player.Press("Songs");
        player.Press(title);
        player.Save($"walk-10-song-{which}");
        var song = (SongDetailsViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        // Compares the numbers on the page with the view model's. If a song written at 62 and
        // recorded at 48 had its labels swapped, the page would read (48, 62) and the walk would
        // stop.
        if ((player.Reads("Writing"), player.Reads("Quality")) != (song.WrittenQualityPercent, song.RecordedQualityPercent))
            throw new InvalidOperationException("The song's page mixes up how it was written and recorded");
        player.Press("Back");
        player.Press("Back");
        player.Press("World");
        player.Press("Charts");
        player.WaitFor(() => player.Sees("Singles"), "the charts");
        player.Save($"walk-11-charts-{which}");
        player.Press("Back");
        player.Press("Home");
    }
}
