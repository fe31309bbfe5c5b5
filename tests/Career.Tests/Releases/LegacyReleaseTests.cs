/*
 * Walks the legacy way of releasing through the user interface and checks what it leaves in the
 * database. ChooseSongs opens the song list for a format; from there a test ticks songs, confirms,
 * and meets a refusal, the release form or the choice of a studio. The test with guests starts at
 * the weekly plan instead and adds them before the studio. Count turns expectations into row
 * counts, with the wanted column values in the WHERE clause.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

/// <summary>Records on the legacy road: songs are ticked, recorded where they need it, and released.</summary>
public class LegacyReleaseTests
{
    /// <summary>
    /// First an album with too few songs is turned down, then a single goes through its forms and
    /// is paid for.
    /// </summary>
    [AvaloniaFact]
    public void Chosen_songs_become_a_record()
    {
        using var player = Player.AtHome();
        // Seven songs, one fewer than an album needs, so that even ticking all of them is refused.
        Given.Songs("Paper Lanterns", "Window Seat", "Salt on the Radio", "Small Hours", "Harbour Lights", "Long Way Down", "Kite String");

        ChooseSongs(player, "Album");
        foreach (var title in new[] { "Paper Lanterns", "Window Seat", "Salt on the Radio", "Small Hours", "Harbour Lights", "Long Way Down", "Kite String" })
            player.Press(title);
        player.Save("legacy-songs");
        player.Press("Confirm");
        Assert.True(player.Sees("You need at least eight songs to complete an album."));
        player.Press("OK");
        player.Press("Back");

        ChooseSongs(player, "Single");
        player.Press("Small Hours");
        player.Press("Confirm");
        player.Save("legacy-single");
        player.Press("Release Date");
        player.Save("legacy-date");
        player.Press("Cancel");
        player.Press("Distribution");
        // Pressing UK takes that region out: further down, no row of the song may have
        // hasStreamingUK set.
        player.Press("UK");
        player.Save("legacy-distribution");
        player.Press("Done");
        player.Press("Marketing");
        // The index counts from 0, so this is the third such button.
        player.Press("More marketing", index: 2);
        player.Save("legacy-marketing");
        player.Press("Done");
        player.Press("Pay $10,000 and schedule it");
        player.Press("OK");
        // The conditions are part of the count, so a wrong format, owner or sales flag would show
        // up as 0.
        Assert.Equal(1, Count("Discs WHERE Title = 'Small Hours' AND DiscFormat = 'Single' AND Player = 1 AND hasSalesUSA = 0"));
        Assert.Equal(0, Count("Songs WHERE Song = 'Small Hours' AND hasStreamingUK = 1"));
        // The button announced $10,000; with 50,000 left, 60,000 were there before.
        Assert.Equal(50_000, Attributes.money);
        Assert.Empty(player.Errors);
    }

    /// <summary>One song of the EP isn't recorded: the week in the studio leads into its release, which must have a new title.</summary>
    [AvaloniaFact]
    public void Unrecorded_songs_go_into_the_studio_first()
    {
        using var player = Player.AtHome();
        Given.Songs("Paper Lanterns", "Window Seat", "Salt on the Radio");
        Given.Song("Small Hours", isRecorded: false);
        // Takes the title in advance. No songs are linked to this row, which the zero count after
        // the refusal relies on.
        Db.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player) VALUES ('First Light', ?, 'EP', 1)", GameManager.bandName);

        ChooseSongs(player, "EP");
        foreach (var title in new[] { "Paper Lanterns", "Window Seat", "Salt on the Radio", "Small Hours" })
            player.Press(title);
        player.Press("Confirm");
        player.Save("legacy-studios");
        player.Press("Bedroom Session");
        player.Press("Book it");
        player.PlayUntil("Schedule the release", "Choose a writer", "Write the song", "Not now");
        Assert.False(player.Sees("Not now"));
        player.Type("Title", "First Light");
        player.Press("Schedule the release");
        Assert.True(player.Sees("You already have a record with this name."));
        player.Press("OK");
        // The refused attempt must leave no trace: the song isn't marked as recorded and no songs
        // hang on First Light. MAX picks the newest row, so a second record of that name would be
        // the one looked at.
        Assert.Equal((0, 0), (Count("Songs WHERE Song = 'Small Hours' AND Recorded = 1"),
            Count("songsdiscs WHERE DiscID = (SELECT MAX(DiscID) FROM Discs WHERE Title = 'First Light')")));
        player.Type("Title", "Second Light");
        player.Save("legacy-ep");
        player.Press("Schedule the release");
        Assert.True(player.Sees("Your EP has been scheduled"));
        player.PlayUntilHome("Not now");
        // After scheduling both sides must agree: four songs carry the new title and are recorded,
        // and four links lead to the record.
        Assert.Equal((4, 4), (Count("Songs WHERE AlbumTitle = 'Second Light' AND Recorded = 1"),
            Count("songsdiscs WHERE DiscID = (SELECT DiscID FROM Discs WHERE Title = 'Second Light')")));
        Assert.Empty(player.Errors);
    }

    /// <summary>Two guests sing along on a written song; the hub leads there, and on to the studio.</summary>
    [AvaloniaFact]
    public void Songs_can_have_guests()
    {
        using var player = Player.AtHome();
        foreach (var title in (string[])["Paper Lanterns", "Window Seat"])
            Given.Song(title, isRecorded: false);
        // Enough for the guests and the studio, so that no price stops the walk.
        Attributes.money = 100_000_000;
        player.Press("Plan your week");
        player.Press("Record & Release");
        player.Press("Delete Songs");
        player.Press("Window Seat");
        player.Save("delete-songs");
        player.Press("Confirm");
        player.Press("OK");
        player.Press("Back");
        // Two songs were written and one was deleted.
        Assert.Equal(1, Count("Songs WHERE Player = 1"));

        player.Press("Collaborate on Written Songs");
        player.Press("Paper Lanterns");
        player.Press("Confirm");
        player.Press("Add an artist");
        player.Press("Popularity");
        player.Save("guests-artists");
        var artists = FeaturedArtistsModal.instance!.Artists.Data;
        // The names are kept as strings now, because the first act is renamed next and the last
        // check needs its former name.
        var (first, second) = (artists[0].name, artists[1].name);
        // Without an index the first of these buttons is pressed, which belongs to the act at
        // place 0.
        player.Press("Change name");
        player.Type("Name", "The Other Ones");
        player.Save("rename-act");
        player.Press("Rename");
        player.Press("OK");
        player.Press("The Other Ones");
        player.Press("Add an artist");
        player.Press(second);
        player.Save("guests");
        player.Strike(Key.Enter);
        Assert.NotNull(CollabPopup.instance);  // Enter alone pays nobody
        // The label is read from the popup, so the test needn't know its wording.
        player.Press(CollabPopup.instance!.Confirm.Text);
        player.Press("OK");
        player.Press("OK");
        player.Save("guests-studios");
        player.Press("More Studios");
        Assert.True(player.Sees("Record songs"));
        player.Press("Back");
        player.Press("Bedroom Session");
        player.Press("Book it");
        player.PlayUntil("Session finished");
        player.Save("guests-recorded");
        Assert.True(player.Sees("Paper Lanterns feat. The Other Ones"));
        player.PlayUntilHome("Not now");
        // The names are put into the SQL text, so single quotes are doubled: O'Hara becomes
        // O''Hara. The former name must be gone from bands, and the recorded song must carry both
        // guests in its title, joined by &.
        Assert.Equal((0, 1), (Count($"bands WHERE name = '{first.Replace("'", "''")}'"),
            Count($"Songs WHERE Song = 'Paper Lanterns feat. The Other Ones & {second.Replace("'", "''")}' AND Recorded = 1")));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Takes everything after FROM as it stands, so values in it must already be quoted.
    /// </summary>
    private static int Count(string rows) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows);

    /// <summary>
    /// Opens the song list for the given format. The popup is called without arguments, so the
    /// route and the format have to be put into static members before it.
    /// </summary>
    private static void ChooseSongs(Player player, string format)
    {
        UIMaster.menuLink = "Recording";
        GameManager.preMenuVariable1 = format;
        UIMaster.ShowSongSelectionPopup();
        player.Rest();
    }
}
