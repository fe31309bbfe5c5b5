/*
 * Follows one song through the desktop interface, from an empty lyrics sheet to a released single.
 * The test presses captions on a headless window, sets texts through the open editor's view model
 * where typing isn't the point, and checks the outcome on screen and in the cover files. Each step
 * builds on the one before: the key read after writing leads to the cover and the release, and the
 * new title is what finds the song again.
 */
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class LyricsTests
{
    /// <summary>A song gets its words, another title and a cover, and its single comes out with them.</summary>
    [AvaloniaFact]
    public void A_song_gets_words_and_a_cover()
    {
        using var player = Player.AtHome();
        XamlManager.NavigateToSongsCatalog();
        player.Press("Write a song", index: 1);
        player.Press("Write the song");
        var song = Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM Songs");
        player.Press("Write lyrics");
        player.Save("lyrics-none");
        // Twelve two-line verses: each piece ends in a line break and the join adds another, which
        // leaves an empty line between verses.
        Editor.LyricsText = string.Join('\n', Enumerable.Repeat("Every window on the last train home\nkeeps a little of the day\n", 12));
        player.Press("Save");
        player.Press("Rename");
        Editor.EditedStudioTitle = "Every Window on the Last Train Home Keeps a Little Light";
        player.Save("lyrics-title");
        player.Window.GetVisualDescendants().OfType<TextBox>().First(field => field.IsEffectivelyVisible).Focus();
        player.Strike(Key.Enter);
        player.Pick("Choose a cover", Sunset(900, 600));
        player.WaitFor(() => File.Exists(StudioSongMetadata.CoverPath(song)), "the cover");
        player.Save("lyrics");
        player.Press("Back");
        Assert.True(player.Sees("Every Window on the Last Train Home Keeps a Little Light"));
        player.Save("lyrics-card");
        player.Press("View Lyrics");
        player.Save("lyrics-viewer");
        player.Press("Back");
        player.Press("Not now");
        player.Press("Every Window on the Last Train Home Keeps a Little Light");
        player.Save("lyrics-page");
        player.Press("Edit lyrics");

        // Nothing typed is lost by leaving; an emptied text isn't wanted.
        var box = player.Window.GetVisualDescendants().OfType<TextBox>().Single(box => AutomationProperties.GetName(box) == "Lyrics");
        // Text input goes to the focused control, and selecting everything first makes "Short"
        // replace the old verses instead of joining them.
        box.Focus();
        box.SelectAll();
        foreach (var word in (string[])["Short", " and", " sweet"])
            player.Window.KeyTextInput(word);
        player.Rest();
        player.Press("Back");
        Assert.True(player.Sees("Short and sweet"));
        player.Press("Edit lyrics");
        Editor.LyricsText = "";
        player.Press("Back");
        Assert.True(player.Sees("Short and sweet"));

        // Marks the song as recorded straight in the table, which spares this test a studio
        // session.
        Db.Execute("UPDATE Songs SET Recorded = 1, RecordedQuality = 70 WHERE SongID = ?", song);
        var single = PlayerActions.AddSong(new ReleaseOrder { Type = "Single", SongIDs = [song], Date = GameCalendar.FridayFrom(GameCalendar.Today) });
        Assert.True(File.Exists(GridUtil.GetDiscCoverPath(single)));
        // The song's picture doesn't come back to it.
        ReleaseInfov2.Open("", "Single", single);
        player.Press("Use the drawn cover");
        player.Save("release-drawn-cover-question");
        player.Press("Yes");
        player.Save("release-drawn-cover");
        Assert.False(File.Exists(GridUtil.GetDiscCoverPath(single)) || File.Exists(StudioSongMetadata.CoverPath(song)));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Looks up the open dialog at each use and throws if it isn't the lyrics editor, so reading it
    /// also checks where the player is.
    /// </summary>
    private static LyricsViewModel Editor => (LyricsViewModel)XamlManager.MainViewModel!.ActiveDialog!;

    private static Picture Sunset(int width, int height)
    {
        var picture = new Picture(width, height);
        // Green grows with y and needs the cast, as y / height in whole numbers would stay 0; blue
        // grows with x to just under 0.5.
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                picture[x, y] = new Rgba(1, (float)y / height, 0.5f * x / width);
        }

        return picture;
    }
}
