/*
 * Plays the release wizard from recorded songs to a scheduled record and checks the text shown,
 * the wizard's view model, the player's means and the saved rows. One test takes the short way for
 * a single and then sets the steps of an EP by hand; the others look at the last step in a low
 * window and at an album in a very small one. Where a test needs the view model, it takes it from
 * the active dialog, so the wizard has to be opened first. Money and creativity are set on the
 * static Attributes.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class ReleaseTests
{
    /// <summary>One single in few presses, then an EP with every choice made by hand.</summary>
    [AvaloniaFact]
    public void Recorded_songs_come_out_by_pressing_what_one_sees()
    {
        using var player = Player.AtHome();
        var save = Db;
        foreach (var (title, quality) in new[] { ("Paper Lanterns", 86), ("Cold Coffee Summer", 74), ("Window Seat", 69), ("Soft Alarm", 55), ("Northbound", 61), ("Orchard", 48), ("Salt Road", 66), ("Half Past", 71) })
            Given.Song(title, quality);
        // Stored as revealed, the trait has to be explained as soon as the wizard opens.
        save.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID, IsRevealed) SELECT SongID, 5, 1 FROM Songs WHERE Song = 'Half Past'");

        XamlManager.ShowReleaseWizardPopup();
        player.Rest();
        Assert.True(player.Sees("Deep Cut: Gets a third more streams as an album track."));
        player.Press("Paper Lanterns");
        player.Save("release-1");
        player.Press("Skip to the last step");
        player.Save("release-skipped");
        player.Press("Schedule the release");
        Assert.True(player.Sees("Release Scheduled"));
        // Nothing was chosen on the skipped steps, so a row here shows that a single goes to radio
        // unless the player switches that off.
        Assert.NotEqual(0, save.ExecuteScalar<int>("SELECT COUNT(*) FROM DiscsSentToRadio"));
        player.Press("OK");
        player.PlayUntilHome();  // the world may have something to say about it

        XamlManager.ShowReleaseWizardPopup();
        var wizard = (ReleaseWizardPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        Assert.DoesNotContain(wizard.AvailableTracks, track => track.TrackName == "Paper Lanterns");  // home, behind it, announces the record
        player.Press("Album");
        player.Press("Deluxe");
        // Just a single has been scheduled so far, so there is no album a deluxe edition could
        // build on.
        Assert.True(player.Sees("No Albums Available"));
        player.Save("release-deluxe");
        player.Press("EP");
        foreach (var title in new[] { "Window Seat", "Soft Alarm", "Cold Coffee Summer", "Northbound" })
            player.Press(title);
        var drawn = wizard.ReleaseTitle;
        player.Press("Pick a random title");
        // A random pick must differ from the title that stood there.
        Assert.NotEqual(drawn, wizard.ReleaseTitle);
        player.Save("release-ep");
        player.Press("Choose regions");
        player.Press("Africa");
        player.Save("release-2");
        // The money changes behind the wizard's back, so Back and Choose regions are pressed to
        // make it work out the next step anew. With 175 the marketing step is passed over; with
        // 250,000 it is there again.
        Attributes.money = 175;
        player.Press("Back");
        player.Press("Choose regions");
        Assert.True(player.IsOffered("Choose the date"));  // nothing can be paid
        Attributes.money = 250_000;
        player.Press("Back");
        player.Press("Choose regions");
        player.Press("Choose marketing");
        player.Press("More marketing", index: 2);
        player.Save("release-3");
        player.Press("Less marketing");  // only this region can have less
        player.Press("Choose the date");
        Assert.True(player.Sees("Join before it comes out to sell it"));
        player.Save("release-4-store");
        // Joining leads away to the store; Back must return to the same step, with the offer gone.
        player.Press("Join the digital store now, free");
        player.Press("Join now");
        player.Press("Back");
        Assert.False(player.Sees("Join the digital store"));
        // Africa was switched off on the second step, which leaves eight.
        Assert.True(player.Sees("Copies are sold in 8 regions."));
        player.Press("Release date");
        player.Press("24");
        player.Save("release-calendar");
        player.Press("Choose");
        Assert.True(player.Sees("Jan. 24, 2025"));
        player.Save("release-4");
        player.Press("Schedule the release");
        player.Press("OK");

        Assert.Equal(1,
            save.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = 'newRelease' AND IsActive = 1"));  // its story comes with the next turn
        // The subquery counts the linked songs, and its alias fills tCount of the Discs object.
        // Ordered by format, the EP comes before the single.
        Assert.Equal(["EP 4", "Single 1"], save.Query<Discs>(
            "SELECT DiscFormat, (SELECT COUNT(*) FROM songsdiscs l WHERE l.DiscID = Discs.DiscID) AS tCount FROM Discs WHERE Artist = ? ORDER BY DiscFormat",
            GameManager.bandName)
            .Select(disc => $"{disc.DiscFormat} {disc.tCount}"));
        Assert.Empty(player.Errors);
    }

    /// <summary>What can't be undone isn't offered before its date is seen.</summary>
    [AvaloniaFact]
    public void The_last_step_shows_date_and_marketing_on_a_small_laptop()
    {
        using var player = Player.AtHome();
        // The window's minimum height could otherwise keep it from shrinking to 490.
        player.Window.MinHeight = 0;
        player.Resize(910, 490);
        Given.Song("Tide", 60);
        XamlManager.ShowReleaseWizardPopup();
        player.Press("Skip to the last step");
        player.Save("release-low");

        var rows = player.Window.GetVisualDescendants().OfType<PickRow>().Where(row => row.IsEffectivelyVisible).ToList();
        Assert.Equal(["Release date", "Marketing"], rows.Select(row => row.Label));
        // TranslatePoint gives the row's top edge as seen from its scroll viewer; half the row's
        // height added gives its middle. A row 40 high at 300 has its middle at 320 and passes if
        // the viewer is at least that high, so half the row shows without scrolling.
        Assert.All(rows, row => Assert.True(row.TranslatePoint(default, row.FindAncestorOfType<ScrollViewer>()!)!.Value.Y + row.Bounds.Height / 2
            <= row.FindAncestorOfType<ScrollViewer>()!.Bounds.Height));
    }

    /// <summary>What a release takes is what it was said to take, and what is missing is said beside the button.</summary>
    [AvaloniaFact]
    public void An_album_fits_the_smallest_window()
    {
        using var player = Player.AtHome(360, 640);
        // The qualities run from 51 to 62, so Song 12 is both the best and the last one; the
        // wizard is expected to open with its title.
        for (var i = 1; i <= 12; i++)
            Given.Song("Song " + i, 50 + i);
        // The release takes the announced 30 of these 80, so 50 must be left afterwards.
        Attributes.creativity = 80;

        XamlManager.ShowReleaseWizardPopup();
        var wizard = (ReleaseWizardPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        Assert.Equal("Song 12", wizard.TitleDisplay);
        player.Press("Album");
        // The wizard chose this title, so it is kept to find the record at home and to cause the
        // name clash at the end.
        var title = wizard.ReleaseTitle;
        // Seven songs leave the album one short, which the message about one more song depends on.
        foreach (var i in Enumerable.Range(1, 7))
            player.Press("Song " + i);
        // A change of format with songs chosen asks first; Stay must keep the album and its seven
        // tracks.
        player.Press("EP");
        player.Press("Stay");
        // Small letters must find Song 9 as well. The query is set on the view model, so Rest
        // comes before the page is read.
        wizard.TrackSearchQuery = "song 9";
        player.Rest();
        Assert.True(player.Sees("Choose 1 more song."));
        player.Press("Song 9");
        player.Save("release-small");
        player.Press("Skip to the last step");
        Assert.True(player.Sees("A release is final and takes 30 creativity."));
        player.Press("Schedule the release");
        Assert.Equal(50, Attributes.creativity);
        player.Press("OK");
        player.PlayUntilHome();
        player.Press(title);
        Assert.True(player.Sees("Comes out in week"));
        player.Press("Back");

        XamlManager.ShowReleaseWizardPopup();
        player.Press("Album");
        player.Type("Title", title);
        Assert.True(player.Sees("You already have a record with this name."));
        Assert.Empty(player.Errors);
    }
}
