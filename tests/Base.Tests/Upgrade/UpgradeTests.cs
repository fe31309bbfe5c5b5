namespace KEL.Tests;

/// <summary>Careers of earlier versions open through the main menu, keep what they have and play on.</summary>
public sealed class UpgradeTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private const string Video = """
        CREATE TABLE musicvideos (DiscId INTEGER, TotalViews INTEGER, ViewsLW INTEGER, Quality NUMERIC, MaxViews INTEGER, Player BOOLEAN, Wks INTEGER);
        INSERT INTO musicvideos VALUES (1, 5000, 100, 58, 90000, 1, 20)
        """;

    private const string VideoOfSong = Video + "; ALTER TABLE musicvideos ADD COLUMN SongId INTEGER; UPDATE musicvideos SET SongId = 1";

    private const string Achieved = """
        CREATE TABLE LocalAchievements (ID INTEGER, Name TEXT NOT NULL, Description TEXT NOT NULL, UnlockCondition TEXT NOT NULL, Status BOOL, SaveID INTEGER NOT NULL, PRIMARY KEY(ID));
        INSERT INTO LocalAchievements VALUES (7, 'First Steps', '', '', 1, 1)
        """;

    [Theory]
    [InlineData(1, "", 2)]
    [InlineData(25, Video, 1)]
    [InlineData(30, VideoOfSong, 1)]
    [InlineData(63, VideoOfSong + ";" + Achieved, 1)]
    public void The_oldest_careers_keep_their_songs_and_play_on(int version, string later, int videos)
    {
        MakeOldest(version, later);
        game.Load(1);
        Assert.Empty(game.Errors);
        AssertToday();

        Assert.Equal("007 1, Deep Water 0, Harbour 1, Tomorrow 1",
            Read("SELECT group_concat(Song || ' ' || Single, ', ') FROM (SELECT * FROM songs WHERE Player = 1 ORDER BY Song)"));
        Assert.Equal("007: 007, First Light: Harbour, First Light: Deep Water, Harbour: Harbour, Tomorrow: Tomorrow", Read("""
            SELECT group_concat(Title || ': ' || Song, ', ') FROM (SELECT * FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID JOIN songs s ON s.SongID = l.SongID ORDER BY Title, AlbumOrder)
            """));
        Assert.Equal("132000", Read("SELECT SUM(TotalStreamsUSA) FROM songs WHERE Player = 1"));
        Assert.Equal($"{videos} 007", Read("SELECT COUNT(*) || ' ' || MIN(Song) FROM musicvideos v JOIN songs s ON s.SongID = v.SongId"));
        Assert.Equal(version == 63 ? "1" : "0", Read("SELECT COUNT(*) FROM LocalAchievements WHERE Status = 1 AND Name = 'First Steps'"));
        Assert.Equal("Punk Rock Scene", Read("SELECT s.Genre || ' ' || b.company FROM songs s JOIN bands b ON b.name = s.Band WHERE Song = 'Distant'"));
        Assert.Equal(version == 1 ? 69_134 : 0, Attributes.subscribers);
        Assert.Equal("Punk Rock", Attributes.genre);
        Assert.Equal("Ana Old, Ben Drummer", Read("SELECT group_concat(name, ', ') FROM bandmembers"));
        Assert.Equal("loud", Read("SELECT group_concat(SettingValue) FROM DatabaseSettings WHERE SettingName = 'Volume'"));
        Assert.Equal("1", Read("SELECT COUNT(*) FROM Discs WHERE Title = 'Tomorrow' AND ReleaseDateUNIX > 0 AND isApproved = 1"));
        PlayFourWeeks();
        Assert.Equal("1", Read("SELECT Released FROM Discs WHERE Title = 'Tomorrow'"));
    }

    private const string CountedTwice = """
        DROP TABLE PlayerStats; CREATE TABLE PlayerStats (StatName TEXT, Value NUMERIC); INSERT INTO PlayerStats VALUES ('Fans', 5), ('Fans', 7), (NULL, 1)
        """;

    private const string NamelessState = """
        DROP TABLE PlayerState; CREATE TABLE PlayerState (Id INTEGER PRIMARY KEY, StateKey TEXT, StateValue TEXT); INSERT INTO PlayerState (StateValue) VALUES (3)
        """;

    private const string NeverFilled = "DELETE FROM thresholds; DELETE FROM VedizaContentPosts";

    private const string GivenBack =
        "UPDATE Discs SET Player = 1, Released = 0, usesNewDateAPI = 1, ReleaseDateUNIX = NULL WHERE DiscID = (SELECT MIN(DiscID) FROM Discs)";

    private const string UsedByRow = """
        ALTER TABLE SampleUsage RENAME COLUMN SongID TO SongRowID;
        INSERT INTO SampleUsage (SongRowID, SampleID, DateUsed, YearUsed) VALUES ((SELECT MIN(SongID) FROM songs), 1, 1, 1), (999999, 1, 1, 1)
        """;

    private const string Retired = """
        ALTER TABLE songs ADD COLUMN CollaboratorID INTEGER; ALTER TABLE songs ADD COLUMN CollaboratorName TEXT;
        UPDATE songs SET Genre = 'Punk', CollaboratorID = 5, CollaboratorName = 'Nia' WHERE SongID = (SELECT MIN(SongID) FROM songs)
        """;

    private const string LyricsBesideSongs =
        "ALTER TABLE songs ADD COLUMN LyricsText TEXT; UPDATE songs SET LyricsText = 'La la' WHERE SongID = (SELECT MIN(SongID) FROM songs)";

    private const string OnlyPrepared = """
        UPDATE Discs SET Player = 1, Released = 0, usesNewDateAPI = NULL, ReleaseDateUNIX = NULL WHERE DiscID = (SELECT MIN(DiscID) FROM Discs);
        INSERT INTO SongRemasters (remasteredSongId, originalSongId, remasteredAlbumDiscId, vocalsLevel, guitarLevel, bassLevel, drumsLevel, keysLevel, remasterYear)
            VALUES (1, 2, (SELECT MIN(DiscID) FROM Discs), 1, 1, 1, 1, 1, 1)
        """;

    private const string FallenBack = """
        UPDATE songs SET Player = 1, ownsMasters = 0, RecordCompanyId = 77 WHERE SongID IN (SELECT MIN(SongID) FROM songs UNION SELECT MAX(SongID) FROM songs);
        DELETE FROM songsdiscs; INSERT INTO songsdiscs (SongID, DiscID) SELECT MIN(SongID), (SELECT MIN(DiscID) FROM Discs) FROM songs UNION SELECT MAX(SongID), (SELECT MAX(DiscID) FROM Discs) FROM songs;
        UPDATE Discs SET Released = 1, ParentDiscID = 999999, GroupDiscID = 999999, RecordCompanyId = CASE WHEN DiscID = (SELECT MIN(DiscID) FROM Discs) THEN 55 ELSE 77 END
            WHERE DiscID IN (SELECT DiscID FROM songsdiscs)
        """;

    private const string OlderNames = """
        INSERT INTO Nominees (Awardshow, Award, Year) VALUES ('BRIT Choice Awards', 'British Female Artist', 0), ('BRIT Choice Awards', 'British Album of the Year', 0);
        UPDATE recordlabels SET Name = 'Hanbit Media' WHERE RecordCompanyId = 8; UPDATE bands SET company = 'Hanbit Media' WHERE name = 'PEACHFUZZ'
        """;

    [Theory]
    [InlineData(208, OlderNames, "(SELECT group_concat(Award) FROM Nominees WHERE Year = 0) || (SELECT ', ' || l.Name FROM recordlabels l JOIN bands b ON b.company = l.Name WHERE b.name = 'PEACHFUZZ')",
        "Female Artist of the Year,Album of the Year, Kkachi Media")]
    [InlineData(131, Retired, "(SELECT SongwriterName || ' ' || Genre FROM songs ORDER BY SongID LIMIT 1)", "Nia Punk Rock")]
    [InlineData(77, "", "(SELECT COUNT(*) > 100 FROM songsdiscsNPCs)", "1")]
    [InlineData(85, NamelessState, "(SELECT COUNT(*) FROM PlayerState WHERE COALESCE(StateKey, '') = '')", "0")]
    [InlineData(91, "", "1", "1")]
    [InlineData(122, CountedTwice, "(SELECT group_concat(Value) FROM PlayerStats WHERE COALESCE(StatName, 'Fans') = 'Fans')", "7")]
    [InlineData(125, LyricsBesideSongs, "(SELECT group_concat(LyricsText) FROM SongLyrics)", "La la")]
    [InlineData(150, OnlyPrepared,
        "(SELECT COUNT(*) FROM Discs WHERE ReleaseDateUNIX IS NULL AND DiscID IN (SELECT remasteredAlbumDiscId FROM SongRemasters))", "1")]
    [InlineData(140, GivenBack, "(SELECT COUNT(*) FROM Discs WHERE usesNewDateAPI = 1 AND ReleaseDateUNIX IS NULL)", "1")]
    [InlineData(148, UsedByRow, "(SELECT COUNT(*) FROM SampleUsage u JOIN songs s ON s.SongID = u.SongID)", "1")]
    [InlineData(174, NeverFilled, "(SELECT COUNT(*) > 0 FROM thresholds) + (SELECT COUNT(*) > 0 FROM VedizaContentPosts)", "2")]
    [InlineData(205, "INSERT INTO Teams (TeamName, TeamType, IsActive) VALUES ('Desk', 'Producer', 1)", "(SELECT SUM(IsActive) FROM Teams)", "0")]
    [InlineData(207, FallenBack, "(SELECT group_concat(RecordCompanyId) FROM songs WHERE Player = 1) || ' ' || (SELECT COUNT(*) FROM Discs WHERE GroupDiscID = 999999)", "55,77 0")]
    [InlineData(203, "DELETE FROM SongwritingCamps WHERE CampID > 14", "(SELECT COUNT(*) FROM SongwritingCamps WHERE YearNumber = 1)", "24")]
    public void A_career_of_an_earlier_version_loses_nothing(int version, string old, string today, string value)
    {
        const string kept = """
            SELECT group_concat(What) FROM (SELECT COUNT(*) || ' ' || SUM(SongID * length(Song)) || ' ' || SUM(TotalStreamsUSA) || ' ' || SUM(TotalStreamsJP) AS What FROM songs
                UNION ALL SELECT COUNT(*) || ' ' || SUM(DiscID * length(Title)) FROM Discs UNION ALL SELECT COUNT(*) || ' ' || SUM(TotalViews) FROM musicvideos
                UNION ALL SELECT group_concat(name || talent) FROM bandmembers UNION ALL SELECT COUNT(*) FROM relationships)
            """;
        game.Create(1, "Ana", "Earlier");
        TurnTests.Play("Relax", 7);
        var (before, money, sales) = (Read(kept), Attributes.money, Sales());
        TestGame.Leave();
        Unmake(version, old);

        game.Load(1);
        Assert.Empty(game.Errors);
        AssertToday();
        Assert.Equal(before, Read(kept));
        Assert.Equal(value, Read("SELECT " + today));
        Assert.Equal(money, Attributes.money);
        // The oldest of them begin their new charts with a week of sales.
        Assert.Equal(version < 88, Sales() > sales);
        for (var week = 0; week < 4; week++)
            TurnTests.Play("Relax", 7);
        Assert.Empty(game.Errors);
        TestGame.Leave();
        game.Load(1);
        Assert.Empty(game.Errors);

        static long Sales() => TestGame.Save.ExecuteScalar<long>("SELECT SUM(TotalSalesUSA) FROM Discs");
    }

    /// <param name="failure">What the player is told; "" when the game is killed.</param>
    [Theory]
    [InlineData("Upgraded database to version 109", "")]
    [InlineData("Upgraded database to version 109", "A step has failed")]
    [InlineData("Game Week:", "Home has failed")]
    public void An_upgrade_that_is_cut_short_has_changed_nothing(string moment, string failure)
    {
        MakeOldest();
        var isThere = false;
        Log.Written += (_, line) =>
        {
            if (isThere || !line.StartsWith(moment))
                return;
            isThere = true;
            if (failure != "")
                throw new InvalidOperationException(failure);
        };
        TestGame.Press(TestGame.Slot(1));
        Assert.True(Loop.RunUntil(() => isThere, frames: 2000));
        if (failure != "")
            Assert.True(Loop.RunUntil(() => Scene.First<MessagePopup>()?.Message.Text.Contains(failure) == true, frames: 100));
        game.Start();
        var (old, kept) = ($"{game.Folder}/Save 1.db", $"{game.Folder}/Deprecated/Old Save 1.db");
        Assert.Equal(File.ReadAllBytes(kept), File.ReadAllBytes(old));

        game.Load(1);
        AssertToday();
        Assert.True(File.Exists(kept));
        TestGame.Leave();
        game.Load(1);
        Assert.False(File.Exists(kept));
        Assert.Empty(game.Errors);
    }

    private void PlayFourWeeks()
    {
        var streams = long.Parse(Read("SELECT CAST(SUM(totalRuveverivUSA) AS INTEGER) FROM songs WHERE Player = 1")!);
        for (var week = 0; week < 4; week++)
            TurnTests.Play("Relax", 7);
        Assert.Empty(game.Errors);
        Assert.True(long.Parse(Read("SELECT CAST(SUM(totalRuveverivUSA) AS INTEGER) FROM songs WHERE Player = 1")!) > streams);
        TestGame.Leave();
        game.Load(1);
        Assert.Empty(game.Errors);
    }

    private static void AssertToday()
    {
        using var template = new DataService("");
        template.OpenInEditor($"{Folders.Data}/PlayerData.db", "", GameManager.pData);
        const string structure = "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'";
        Assert.Empty(template.Query<string>(structure).Except(TestGame.Save.Query<string>(structure)));
        Assert.Equal($"{UpgradeDatabase.CurrentVersion}", Read("SELECT SettingValue FROM DatabaseSettings WHERE SettingName = 'DatabaseVersion'"));
        Assert.Equal("ok", Read("PRAGMA integrity_check"));
    }

    /// <summary>Takes from a career what the versions after this one have brought.</summary>
    private void Unmake(int version, string old)
    {
        using var data = new DataService("");
        data.OpenInEditor($"{game.Folder}/Save 1.db", "", GameManager.pData);
        foreach (var view in data.Query<string>("SELECT name FROM sqlite_master WHERE type = 'view'"))
            data.Execute("DROP VIEW " + view);
        foreach (var line in Resource("VersionHistory.txt").Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var words = line.Split(' ');
            if (int.Parse(words[0]) <= version)
                break;
            if (words[1].EndsWith(':'))
            {
                Narrow(words[1][..^1], words[2..]);
            }
            else
            {
                foreach (var table in words[1..].SelectMany(name => data.Query<string>("SELECT name FROM sqlite_master WHERE type = 'table' AND name GLOB ?", name)))
                    data.Execute("DROP TABLE " + table);
            }
        }
        data.Execute("DROP TABLE SavedState; UPDATE DatabaseSettings SET SettingValue = ? WHERE SettingName = 'DatabaseVersion'", version);
        if (old != "")
            data.Execute(old);
        data.Save();

        void Narrow(string table, string[] gone)
        {
            var columns = data.Query<TableColumnInfo>("SELECT * FROM pragma_table_info(?)", table)
                .FindAll(column => gone.All(pattern => data.ExecuteScalar<int>("SELECT ? GLOB ?", column.name, pattern) == 0));
            var names = string.Join(", ", columns.Select(column => $"\"{column.name}\""));
            data.Execute($"ALTER TABLE {table} RENAME TO wide; CREATE TABLE {table} ({string.Join(", ", columns.Select(column => $"\"{column.name}\" {column.type}{(column is { pk: 1, type: "INTEGER" } ? " PRIMARY KEY" : "")}"))})");
            data.Execute($"INSERT INTO {table} (rowid, {names}) SELECT rowid, {names} FROM wide; DROP TABLE wide");
        }
    }

    private static string Resource(string name) => new StreamReader(typeof(UpgradeTests).Assembly.GetManifestResourceStream(name)!).ReadToEnd();

    /// <summary>A plain database of the oldest structure, beside the state of a career in its thirtieth week.</summary>
    private void MakeOldest(int version = 1, string later = "")
    {
        game.Create(1, "Ana", "Old");
        var state = GameManager.createSaveState();
        (state.Week, state.WeekTotal, state.genre) = (30, 30, "Punk");
        TestGame.Leave();
        Loop.Reset();
        var file = $"{game.Folder}/Save 1.db";
        File.Create(file).Dispose();
        using (var data = new DataService(""))
        {
            data.OpenInEditor(file, "", GameManager.pData);
            data.Execute(Resource("OldestCareer.sql"));
            data.Execute("INSERT INTO DatabaseSettings VALUES ('Volume', 'low'), ('Volume', 'loud')");
            if (version > 1)
                data.Execute($"INSERT INTO DatabaseSettings VALUES ('DatabaseVersion', '{version}'); {later}");
            data.Save();
        }
        game.MakeOld(1, state);
        game.Start();
    }

    private static string? Read(string sql) => TestGame.Save.ExecuteScalar<string>(sql);
}
