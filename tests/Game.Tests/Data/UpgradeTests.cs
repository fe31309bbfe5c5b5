/*
 * Puts a career of the oldest database structure into slot 1, loads it and checks that it now has
 * today's structure, still has its songs, records and members, and can be played and loaded again.
 * `MakeOldest` has to run before `Load`. After that, `Read` queries the save that is open.
 */
namespace KEL.Tests;

/// <summary>Careers of earlier versions open through the main menu, keep what they have and play on.</summary>
public sealed class UpgradeTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_oldest_career_keeps_its_songs_and_plays_on()
    {
        MakeOldest();
        game.Load(1);
        Assert.Empty(game.Errors);
        AssertToday();

        // The inner query sorts because `group_concat` takes the rows as they come. The title 007
        // would turn into 7 if it passed through a number on the way.
        Assert.Equal("007 1, Deep Water 0, Harbour 1, Tomorrow 1", Read("SELECT group_concat(Song || ' ' || Single, ', ') FROM (SELECT * FROM songs WHERE Player = 1 ORDER BY Song)"));
        Assert.Equal("007: 007, First Light: Harbour, First Light: Deep Water, Harbour: Harbour, Tomorrow: Tomorrow", Read("""
            SELECT group_concat(Title || ': ' || Song, ', ') FROM (SELECT * FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID JOIN songs s ON s.SongID = l.SongID ORDER BY Title, AlbumOrder)
            """));
        Assert.Equal("132000", Read("SELECT SUM(TotalStreamsUSA) FROM songs WHERE Player = 1"));
        Assert.Equal("2", Read("SELECT COUNT(*) FROM musicvideos"));
        Assert.Equal("Ana Old, Ben Drummer", Read("SELECT group_concat(name, ', ') FROM bandmembers"));
        // "Tomorrow" is planned but not out. Its date and approval have to survive for the four
        // weeks below to release it.
        Assert.Equal("1", Read("SELECT COUNT(*) FROM Discs WHERE Title = 'Tomorrow' AND ReleaseDateUNIX > 0 AND isApproved = 1"));
        PlayFourWeeks();
        Assert.Equal("1", Read("SELECT Released FROM Discs WHERE Title = 'Tomorrow'"));
    }

    private void PlayFourWeeks()
    {
        // Kept to show that the old songs still gain streams after the upgrade.
        var streams = long.Parse(Read("SELECT SUM(totalRuveverivUSA) FROM songs WHERE Player = 1")!);
        for (var week = 0; week < 4; week++) TurnTests.Play("Relax", 7);
        Assert.Empty(game.Errors);
        Assert.True(long.Parse(Read("SELECT SUM(totalRuveverivUSA) FROM songs WHERE Player = 1")!) > streams);
        TestGame.Leave();
        game.Load(1);
        Assert.Empty(game.Errors);
    }

    private static void AssertToday()
    {
        using var template = new DataService("");
        template.OpenInEditor($"{Folders.Data}/PlayerData.db", "", GameManager.pData);
        const string structure = "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'";
        // Compares the `CREATE` statements as text, so an upgrade has to write them exactly as the
        // template does. Anything that the save has beyond the template passes.
        Assert.Empty(template.Query<string>(structure).Except(TestGame.Save.Query<string>(structure)));
        Assert.Equal("204", Read("SELECT SettingValue FROM DatabaseSettings WHERE SettingName = 'DatabaseVersion'"));
        Assert.Equal("ok", Read("PRAGMA integrity_check"));
    }

    /// <summary>A plain database of the oldest structure, beside the state of a career in its thirtieth week.</summary>
    private void MakeOldest()
    {
        game.Create(1, "Ana", "Old");
        // The state has to be taken while the career is open. Only its weeks are changed; the
        // songs and records come from the SQL script below.
        var state = GameManager.createSaveState();
        (state.Week, state.WeekTotal) = (30, 30);
        TestGame.Leave();
        Loop.Reset();
        var file = $"{game.Folder}/Save 1.db";
        // Starts from an empty file, so that the structure comes from the script alone. The block
        // below closes the database before `MakeOld` is called.
        File.Create(file).Dispose();
        using (var data = new DataService(""))
        {
            data.OpenInEditor(file, "", GameManager.pData);
            data.Execute(new StreamReader(GetType().Assembly.GetManifestResourceStream("OldestCareer.sql")!).ReadToEnd());
            data.Save();
        }
        game.MakeOld(1, state);
        game.Start();
    }

    private static string? Read(string sql) => TestGame.Save.ExecuteScalar<string>(sql);
}
