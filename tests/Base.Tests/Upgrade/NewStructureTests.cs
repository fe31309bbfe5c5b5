/*
 * Tests that loading a career adds the tables, columns, views, indexes and settings it lacks. Each
 * test creates a career, leaves it and lets TakeAway cut pieces out of the save file, then opens
 * it again. One compares the result with the structure and contents noted beforehand, and the
 * other makes the upgrade fail and expects the file to be unchanged to the byte.
 */
namespace KEL.Tests;

/// <summary>A career that began before features brought their tables and columns: made by taking them away.</summary>
public sealed class NewStructureTests : IDisposable
{
    /// <summary>
    /// Sorted, so that the order in which things are created again does not matter. The text of
    /// each definition counts as well, not just its name.
    /// </summary>
    private const string Structure =
        "SELECT type || ' ' || name || ' ' || sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%' ORDER BY 1";
    /// <summary>
    /// Multiplying each id by the length of its title ties the two together: 2 'Hail' and 3 'Sun'
    /// give 17, but 18 with the titles swapped. The last part is the counter for new ids.
    /// </summary>
    private const string Songs =
        "SELECT COUNT(*) || ' ' || SUM(SongID * length(Song)) || ' ' || SUM(TotalStreamsUSA) || ' ' || (SELECT seq FROM sqlite_sequence WHERE name = 'songs') FROM AllSongs";

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_career_begun_earlier_gets_what_features_have_added()
    {
        game.Create(1, "Ana", "Early");
        // Leaves the id counter at 900000 with no such song in the table. If songs were rebuilt
        // without carrying it over, the counter would fall back and Songs would differ.
        TestGame.Save.Execute("INSERT INTO songs (SongID, Song) VALUES (900000, 'Gone'); DELETE FROM songs WHERE SongID = 900000");
        var songs = TestGame.Save.ExecuteScalar<string>(Songs);
        var camps = TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM SongwritingCamps");
        TestGame.Leave();
        var today = TestGame.Save.Query<string>(Structure);
        // The views go first, since SQLite refuses to drop a column that a view still uses.
        // AllSongs comes back with a single column, so finding a view of that name is not enough
        // to leave it alone.
        TakeAway("""
            DROP VIEW AllSongs; DROP VIEW AllDiscs; DROP VIEW AllSongsDiscs; DROP VIEW AllSongsDiscsNPCs; DROP VIEW v_PlayerSampleLibrary;
            CREATE VIEW AllSongs AS SELECT SongID FROM songs;
            ALTER TABLE songs DROP COLUMN isSmashHit; ALTER TABLE SongsArchive DROP COLUMN isSmashHit;
            ALTER TABLE WorldRumors DROP COLUMN CreatedAt; INSERT INTO WorldRumors (Domain, SignalType, Headline) VALUES ('a', 'b', 'c');
            DROP TABLE SongwritingCamps; DROP INDEX idx_songs_archive_band;
            DELETE FROM DatabaseSettings WHERE SettingName IN ('StartYear', 'pCount'); DELETE FROM PlayerStats WHERE StatName = 'PublicPrestige';
            UPDATE PlayerStats SET Value = 7 WHERE StatName = 'IndustryPrestige';
            """);

        game.Load(1);
        Assert.Equal(today, TestGame.Save.Query<string>(Structure));
        Assert.Equal(songs, TestGame.Save.ExecuteScalar<string>(Songs));
        Assert.Equal(camps, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM SongwritingCamps"));
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM WorldRumors WHERE CreatedAt > '2025'"));
        // pCount is put back, but StartYear has to stay missing.
        Assert.Equal(["pCount"], TestGame.Save.Query<string>("SELECT SettingName FROM DatabaseSettings WHERE SettingName IN ('StartYear', 'pCount')"));
        // The missing value comes back as 0 and the existing 7 is not overwritten. The fallback of
        // -1 would show that a row is absent.
        Assert.Equal((0, 7), (PlayerStatsService.GetInt("PublicPrestige", -1), PlayerStatsService.GetInt("IndustryPrestige", -1)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_career_whose_rows_do_not_fit_stays_as_it_was()
    {
        game.Create(1, "Ana", "Early");
        TestGame.Leave();
        // The missing column could be added, but two equal keys make the load fail at
        // GoalCompletionLog. The addition must not reach the file either.
        TakeAway("""
            ALTER TABLE WorldRumors DROP COLUMN CreatedAt;
            DROP TABLE GoalCompletionLog; CREATE TABLE GoalCompletionLog (GoalKey TEXT); INSERT INTO GoalCompletionLog VALUES ('same'), ('same')
            """);
        var before = File.ReadAllBytes($"{game.Folder}/Save 1.db");

        // This load has to fail, so the test presses the slot itself and waits for the error.
        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => game.Errors.Exists(line => line.Contains("GoalCompletionLog")), frames: 500));
        Loop.Tick(0.1);
        Assert.False(GameManager.isGameActive);
        Assert.Equal(before, File.ReadAllBytes($"{game.Folder}/Save 1.db"));
    }

    /// <summary>
    /// Changes the file on disk through a connection of its own, so the career has to be left
    /// before and loaded after.
    /// </summary>
    private void TakeAway(string sql)
    {
        using var data = new DataService("");
        data.OpenInEditor($"{game.Folder}/Save 1.db", "", GameManager.pData);
        data.Execute(sql);
        data.Save();
    }
}
