/*
 * Opens the pages of streaming platforms and checks what they list against the database. Open
 * creates a page and Section picks one of its lists by the text of the panel's tab; the tests then
 * browse, go back or create playlists as a player would. The last two tests need no page: they
 * check playlist prices and the milestones that InsightService stores.
 */
namespace KEL.Tests;

public sealed class PlatformPageTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    private static T Open<T>() where T : PlatformPage, new() => new SceneObject().Add<T>();

    /// <summary>
    /// Throws if the panel or a section of that type is missing, so a test can't pass on a list
    /// that isn't there.
    /// </summary>
    private static T Section<T>(PlatformPage page, string panel) where T : PlatformSection =>
        page.Panels.Data.First(known => known.Tab.Text == panel).Sections.OfType<T>().First();

    [Fact]
    public void Whatever_is_listed_can_be_opened_and_has_its_tracks()
    {
        var page = Open<RuveverivUI>();
        foreach (var release in Section<GeneralDiscAdapter>(page, "Home").Data)
        {
            page.OpenRelease(release.DiscId);
            // The releases on this page are the rivals', whose tracks are in songsdiscsNPCs.
            Assert.Equal(TestCareer.Read<int>("SELECT COUNT(*) FROM songsdiscsNPCs WHERE DiscID = ?", release.DiscId), page.ExpandedViewReleases.Data.Count);
        }
        foreach (var playlist in Section<PlaylistCoverAdapter>(page, "Home").Data)
        {
            page.OpenPlaylist(playlist);
            Assert.Equal(playlist.Count, page.ExpandedViewPlaylists.Data.Count);
            Assert.All(page.ExpandedViewPlaylists.Data, song => Assert.NotEqual(0, song.DiscId));
        }
        var star = Section<TopRuveverivArtists>(page, "Home").Data[0];
        page.OpenArtist(star.Artist);
        Assert.Equal("1st", page.Visited.Header!.RankingText);
        Assert.NotEmpty(page.Visited.Sections.OfType<GeneralDiscAdapter>().First().Data);
        // Going back leads from the artist to the playlists, then to the releases and at last to
        // the panels. However many releases were opened in the loop, they take one step.
        page.CloseScreen();
        page.CloseScreen();
        Assert.True(page.ExpandedViewReleases.Active);
        page.CloseScreen();
        Assert.True(page.Panels.Active);
    }

    [Fact]
    public void A_song_that_is_taken_off_a_platform_is_gone_from_its_lists()
    {
        var song = TestCareer.RecordedSong("Rain");
        Save.Execute("UPDATE Songs SET Released = 1, Single = 1, Weeks = 2, isListedOnRevOdari = 1, totalRevOdariUSA = 1240000 WHERE SongID = ?", song);
        var songs = Section<GeneralDiscAdapter>(Open<RevOdariUI>(), "Profile").Data;
        Assert.Equal(("Rain", "1.2M"), (songs[0].Title, songs[0].Value));
        Assert.Empty(Section<GeneralDiscAdapter>(Open<DudoUI>(), "Profile").Data);
    }

    [Fact]
    public void Playlists_of_ones_own_keep_their_order_and_their_names_apart()
    {
        int[] songs = [.. new[] { "One", "Two", "Three" }.Select(title => TestCareer.RecordedSong(title))];
        Save.Execute("UPDATE Songs SET Released = 1, SongLength = 100, isListedOnDudo = 1 WHERE Player = 1; UPDATE Songs SET isListedOnDudo = 0 WHERE SongID = ?", songs[2]);
        // The last platform is the one whose column is isListedOnDudo.
        var dudo = Market.Platforms[^1];
        for (var i = 0; i < 2; i++)
        {
            var editor = new SceneObject().Add<CreatePlaylistUI>();
            editor.Open(dudo, 0);
            // The first round keeps the suggested name. The second types that same name, is
            // refused, and stays on the name screen.
            if (i > 0)
                editor.PlaylistNameInput.Text = "My Playlist 1";
            editor.Name.Press();
            Assert.Equal(i > 0, editor.InputScreen.Active);
            if (i > 0)
                continue;
            // A click takes the song out of the list, which is what ends this loop. "Three" isn't
            // on the platform and never shows up here.
            while (editor.SelectionScreen.Data is [var next, ..])
                editor.SelectionScreen.OnButtonClicked(next);
            editor.Select.Press();
            editor.EditScreen.Move(0, 1);
            editor.Finish.Press();
            // Two songs of 100 seconds are 200 seconds, shown as 3 full minutes.
            Assert.Equal("2 songs, 3 minutes", editor.Runtime.Text);
        }
        // The order after Move is the one that is stored.
        Assert.Equal([songs[0], songs[1]], Save.Query<int>("SELECT songId FROM songstoplaylists WHERE isPlayerCreated = 1 ORDER BY recId"));
        // Updating the playlists must leave the player's own with both songs.
        PlaylistManager.UpdatePlaylists(false, null);
        Assert.Equal(2, Section<PlaylistCoverAdapter>(Open<DudoUI>(), "Profile").Data.Single(cover => cover.isPlayerCreated).Count);
    }

    [Theory]
    [InlineData(80, 4, 15_240_000)]
    [InlineData(100, 1, 8_040_000)]
    [InlineData(0, 0, 1_000_000)]
    public void A_better_list_costs_more(int quality, int weeks, double cost) =>
        Assert.Equal(cost, PlaylistMorAdapter.CalculatePlaylistCost(quality, weeks), 0.01);

    [Fact]
    public void Milestones_are_told_once_and_three_at_a_time()
    {
        Save.Execute("DELETE FROM Songs");
        var song = TestCareer.RecordedSong("Rain");
        Save.Execute("UPDATE Songs SET totalZizivEziveUSA = 60000000 WHERE SongID = ?", song);
        // The second check must add nothing. 60 million streams pass 50, 25 and 10 million, so
        // three rows are stored, but just the highest is offered to the player.
        InsightService.CheckForInsights();
        InsightService.CheckForInsights();
        Assert.Equal(["50000000", "25000000", "10000000"], Save.Query<string>("SELECT Value FROM Insights"));
        Assert.Equal("\"Rain\" by The O'Haras hit 50,000,000 streams!", Assert.Single(InsightService.GetAvailableInsights()).Description);
    }
}
