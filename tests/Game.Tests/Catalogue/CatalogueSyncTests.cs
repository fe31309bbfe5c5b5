/*
 * Tests how a saved career is brought in line with the catalogue, which holds the game's own
 * content. The save is first altered by hand: rows are deleted, outdated or given values of the
 * player's own. The update methods of Misc then run, and the checks tell apart what must be
 * restored, what must be refreshed and what must be left alone.
 */
namespace KEL.Tests;

public sealed class CatalogueSyncTests : IDisposable
{
    private readonly TestGame game = new();

    public CatalogueSyncTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Fact]
    public void New_content_arrives_and_the_career_keeps_its_own()
    {
        var (catalogue, save) = (Catalogue, TestGame.Save);
        // A band that has an original name is renamed below. It must be recognised by that and not
        // inserted a second time, which the count of bands shows.
        var renamed = save.ExecuteScalar<string>("SELECT name FROM bands WHERE originalname IS NOT NULL LIMIT 1");
        save.Execute("""
            UPDATE bands SET name = 'Renamed' WHERE name = ?;
            UPDATE LocalAchievements SET Status = 1, Description = 'old' WHERE ID = (SELECT MIN(ID) FROM LocalAchievements);
            DELETE FROM LocalAchievements WHERE ID = (SELECT MAX(ID) FROM LocalAchievements);
            DELETE FROM GameEvents WHERE Id = (SELECT MAX(Id) FROM GameEvents);
            UPDATE GameEvents SET EventText = 'kept' WHERE UniqueID = 'the-comma';
            UPDATE GameEvents SET Id = 2, EventText = 'old', EventVers = 1 WHERE UniqueID = 'out-today';
            UPDATE playlists SET maxSongs = 1, weeksLeft = 77 WHERE recId = (SELECT MIN(recId) FROM playlists);
            DELETE FROM playlists WHERE recId = (SELECT MAX(recId) FROM playlists);
            DELETE FROM artists WHERE name = (SELECT name FROM artists LIMIT 1);
            """, renamed);
        var bands = save.ExecuteScalar<int>("SELECT COUNT(*) FROM bands");

        // The second run shows that updating an up-to-date save adds nothing twice.
        for (var run = 0; run < 2; run++)
        {
            Misc.checkLocalAchievements();
            Misc.checkBaseEvents();
            Misc.CheckAndUpdatePlaylists();
            Misc.InsertBands();
            Misc.InsertArtists();
            Misc.checkPointsLegends();
        }

        Assert.Equal(bands, save.ExecuteScalar<int>("SELECT COUNT(*) FROM bands"));
        foreach (var table in (string[])["GameEvents", "playlists", "artists", "points"])
            Assert.Equal(catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM " + table), save.ExecuteScalar<int>("SELECT COUNT(*) FROM " + table));
        // The achievement stays earned, while its outdated description is replaced.
        Assert.Equal((true, false), (save.ExecuteScalar<bool>("SELECT Status FROM LocalAchievements WHERE ID = 1"),
            save.ExecuteScalar<bool>("SELECT Description = 'old' FROM LocalAchievements WHERE ID = 1")));
        // The text "kept" survives because that event's version wasn't lowered. The event set back
        // to version 1 gets the catalogue's text, yet keeps the Id 2 it has in the save.
        Assert.Equal("kept", save.ExecuteScalar<string>("SELECT EventText FROM GameEvents WHERE UniqueID = 'the-comma'"));
        Assert.Equal(catalogue.ExecuteScalar<string>("SELECT EventText FROM GameEvents WHERE UniqueID = 'out-today'"),
            save.ExecuteScalar<string>("SELECT EventText FROM GameEvents WHERE Id = 2"));
        // The weeks left belong to the career and stay at 77; the size of the list belongs to the
        // catalogue and is restored.
        Assert.True(save.ExecuteScalar<bool>("SELECT weeksLeft = 77 AND maxSongs > 1 FROM playlists ORDER BY recId LIMIT 1"));
    }
}
