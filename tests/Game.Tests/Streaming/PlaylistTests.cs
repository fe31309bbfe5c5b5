/*
 * Checks how songs get onto playlists and leave them: by the editors' choice, by a manager's
 * pitch, by payment, and by the fading of scores. Each test opens a TestCareer, writes the songs,
 * playlists and label that it needs straight into the save, and then either calls PlaylistManager
 * or plays whole weeks through TurnTests. The outcome is read back from songstoplaylists, mostly
 * through Lists. Label, week and manager's task are shared static state, so they have to be set
 * before the update that should see them.
 */
namespace KEL.Tests;

public sealed class PlaylistTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    /// <summary>A pop list on Ruveveriv with two places, and one for soul on Didazoz Music.</summary>
    private static void KeepTwoLists() => Save.Execute("""
        DELETE FROM songstoplaylists;
        DELETE FROM playlists WHERE recId NOT IN (3, 21);
        UPDATE playlists SET maxSongs = 2 WHERE recId = 3
        """);

    /// <summary>
    /// Makes a recorded song and turns it into a single two weeks old, listed on one platform. The
    /// platform becomes part of a column name, so it has to be one that Songs has an isListedOn
    /// column for. With isOwn false only Player changes; the band's name stays the player's.
    /// </summary>
    private static int Single(string title, string listed = "Ruveveriv", string genre = "Pop", bool isOwn = true)
    {
        var song = TestCareer.RecordedSong(title);
        Save.Execute($"UPDATE Songs SET Single = 1, Released = 1, Weeks = 2, Player = ?, Genre = ?, isListedOn{listed} = 1 WHERE SongID = ?",
            isOwn, genre, song);
        return song;
    }

    /// <summary>
    /// Takes the name of some label of that level from the catalogue. The ID is 1 whatever the
    /// level.
    /// </summary>
    private static void Sign(int level) => (Attributes.recordLabel, Attributes.recordLabelID) =
        (Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = ? LIMIT 1", level)!, 1);

    /// <summary>
    /// The IDs of the song's playlists with spaces between them. group_concat gives null when there
    /// are no rows, so an empty text means that the song is on no list.
    /// </summary>
    private static string Lists(int song) =>
        TestCareer.Read<string?>("SELECT group_concat(playlistId, ' ') FROM songstoplaylists WHERE songId = ?", song) ?? "";

    [Fact]
    public void A_signed_acts_single_gets_onto_a_playlist_when_the_editors_meet()
    {
        var song = Single("Rain");
        Sign(1);
        Save.Execute("UPDATE playlists SET maxSongs = 500");
        // The first seven days lead into week 4 and leave the song without a list; the next seven
        // lead into week 5 and place it.
        GameManager.week = 3;
        TurnTests.Play("Relax", 7);
        Assert.Equal("", Lists(song));
        TurnTests.Play("Relax", 7);
        Assert.NotEqual("", Lists(song));
        Assert.True(AchievementManager.playerStats.hasBeenOnRuveverivPlaylistLegitimately);
        Assert.Equal(Lists(song).Split(' ').Length, AchievementManager.playerStats.Ruveveriv.NumberOfSongsInPlaylist);

        // At twelve weeks the song is dropped by the next update. In the history an actionType of
        // 1 counts +1 and 0 counts -1, so a sum of 0 means as many entries of one kind as of the
        // other.
        Save.Execute("UPDATE Songs SET Weeks = 12");
        PlaylistManager.UpdatePlaylists(false, null);
        Assert.Equal("", Lists(song));
        Assert.Equal(0, TestCareer.Read<int>("SELECT SUM(actionType * 2 - 1) FROM playlisthistory WHERE songId = ?", song));
    }

    /// <summary>
    /// List 3 takes pop and list 21 soul, so jazz finds no place. The soul song gets onto its list
    /// only with isOpen, and a song on Rudido fits neither list. An update with true as its first
    /// argument then leaves the song on no list.
    /// </summary>
    [Theory]
    [InlineData("Ruveveriv", "Pop", 1, "3")]
    [InlineData("Ruveveriv", "Jazz", 1, "")]
    [InlineData("DozuradIvudo", "Soul", 1, "")]
    [InlineData("DozuradIvudo", "Soul", 1, "21", true)]
    [InlineData("Rudido", "Pop", 1, "")]
    public void Editors_take_what_is_there_and_fits(string listed, string genre, int label, string lists, bool isOpen = false)
    {
        KeepTwoLists();
        Sign(label);
        GameManager.setDozuradIvudo(isOpen);
        var song = Single("Rain", listed, genre);
        PlaylistManager.UpdatePlaylists(false, null);
        Assert.Equal(lists, Lists(song));
        PlaylistManager.UpdatePlaylists(true, null);
        Assert.Equal("", Lists(song));
    }

    /// <summary>
    /// List 3 has room for all 400 songs, so space can't be what keeps them out. The range allows 1
    /// to 9 percent of them.
    /// </summary>
    [Fact]
    public void Without_a_label_hardly_anybody_listens()
    {
        KeepTwoLists();
        Save.Execute("UPDATE playlists SET maxSongs = 400");
        for (var i = 0; i < 400; i++)
            Single("Rain");
        PlaylistManager.UpdatePlaylists(false, null);
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM songstoplaylists"), 4, 36);
    }

    [Fact]
    public void A_manager_who_pitches_wins_over_editors_who_wouldnt_have_listened()
    {
        Single("Rain");
        Save.Execute("UPDATE playlists SET maxSongs = 500");
        var alone = Places();
        // Has to come after the first count, which is the one without a manager.
        CalendarService.AssignTask(4, "pitchplaylists");
        Assert.InRange(Places(), alone + 20, 10_000);

        // Adds up the player's places over 50 updates. The table is emptied before each, so that
        // places kept from the round before aren't counted again.
        int Places()
        {
            var places = 0;
            for (var month = 0; month < 50; month++)
            {
                Save.Execute("DELETE FROM songstoplaylists");
                PlaylistManager.UpdatePlaylists(false, null);
                places += TestCareer.Read<int>("SELECT COUNT(*) FROM songstoplaylists WHERE isPlayerSong = 1");
            }
            return places;
        }
    }

    [Fact]
    public void A_full_list_keeps_its_best_and_a_manager_who_pitches_says_so()
    {
        KeepTwoLists();
        Sign(1);
        var (loved, liked, old, own) = (Single("Loved", isOwn: false), Single("Liked", isOwn: false), Single("Old", isOwn: false), Single("Own"));
        Save.Execute("UPDATE Songs SET Weeks = 12 WHERE SongID = ?", old);
        // Three songs on a list for two. Old leaves at twelve weeks, and the places stay with the
        // scores of 200 and 150, so Own gets none and its pitch remains in progress.
        Save.Execute("INSERT INTO songstoplaylists (songId, playlistId, playlistScore) VALUES (?, 3, 200), (?, 3, 150), (?, 3, 10)", loved, liked, old);
        CalendarService.AssignTask(4, "pitchplaylists");
        PlaylistManager.UpdatePlaylists(false, null);
        Assert.Equal([loved, liked], Save.Query<int>("SELECT songId FROM songstoplaylists ORDER BY playlistScore DESC"));
        Assert.Equal(["Pitching Song Own for Playlists"], Save.Query<string>("SELECT LogEntry FROM ManagerLogs"));

        // Frees one of the two places. Without quality, Liked is no rival when Own is pitched
        // again; that run adds only the completed entry to the log.
        Save.Execute("DELETE FROM songstoplaylists WHERE songId = ?; UPDATE Songs SET RecordedQuality = 0 WHERE SongID = ?", liked, liked);
        Save.Execute("UPDATE Songs SET RecordedQuality = 0, Player = 0 WHERE SongID = ?", loved);
        PlaylistManager.UpdatePlaylists(false, "Ruveveriv");
        Assert.Equal("3", Lists(own));
        Assert.Equal(["In Progress Pitching Song Own for Playlists", "Completed Successfully Pitched Own for Ruveveriv Playlist Sherbet Traffic"],
            Save.Query<string>("SELECT LogStatus || ' ' || LogEntry FROM ManagerLogs"));
    }

    [Fact]
    public void A_bought_place_brings_listeners_for_as_long_as_it_was_paid()
    {
        KeepTwoLists();
        (GameManager.week, GameManager.weekTotal) = (3, 3);
        Save.Execute("UPDATE playlists SET weeksLeft = 2");
        var song = Single("Rain");
        // Replaces the two weeks that Single has set. At 30 weeks the song is well past the age at
        // which editors drop one, so its place comes from the payment.
        Save.Execute("UPDATE Songs SET Weeks = 30, isChartEligible = 1");
        var list = Save.QueryFirstRecord<Playlists>("SELECT * FROM playlists WHERE recId = 3")!;
        PaidPromotion.Place(Songs.Find(song)!, list, 1000);
        Assert.Empty(PaidPromotion.SongsToPlace(list));
        var weeks = new List<string>();
        // Reads before it plays, so the first entry shows the state right after the purchase. The
        // boost is there in weeks 3 and 4 and gone from week 5, while the place lasts until the
        // turn that ends week 8.
        for (var week = 3; week <= 8; week++)
        {
            weeks.Add($"{TestCareer.Read<int>("SELECT tBoost FROM Songs WHERE SongID = ?", song)} {Lists(song)}");
            TurnTests.Play("Relax", 7);
        }
        Assert.Equal(["1 3", "1 3", "0 3", "0 3", "0 3", "0 3"], weeks);
        Assert.Equal("", Lists(song));
    }

    [Fact]
    public void Songs_wear_out()
    {
        // A tenth goes and the rest is cut to a whole number. As 0.1f is slightly more than a
        // tenth, 100 keeps just under 90 and becomes 89, and 10 becomes 8. Scores of 0 or less
        // stay as they are, and their weeks aren't counted.
        Save.Execute("DELETE FROM songstoplaylists; INSERT INTO songstoplaylists (playlistScore) VALUES (100), (15), (10), (1), (0), (-4)");
        PlaylistManager.ApplyScoreDecay(0.1f);
        Assert.Equal(["89 1", "13 1", "8 1", "0 1", "0 ", "-4 "],
            Save.Query<string>("SELECT playlistScore || ' ' || COALESCE(weekCount, '') FROM songstoplaylists"));
    }
}
