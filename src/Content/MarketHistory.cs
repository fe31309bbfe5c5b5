/*
 * Plays the weeks of two years on the shipped databases and writes what is left of the market as
 * CSV tables into the content's `save` folder. The constructor opens both databases into the
 * static GameManager, and the simulation reads its date from there too, so one history can be
 * played at a time. Play empties the tables, runs PlayWeek for the weeks of years -1 and 0, then
 * gives titles, fills playlists and writes. That order matters: titles and playlists are made from
 * the surviving rows and must stand in the tables before Write reads them.
 */
using System.Collections;
using System.Text.Json;
using KEL.Engine;

namespace KEL.Content;

/// <summary>
/// The two years before the first career: the shipped acts release, chart and fade by the game's own rules. What is left of
/// them on the last evening becomes the rows of `save`, so that a new career begins among full charts.
/// </summary>
internal sealed class MarketHistory
{
    /// <summary>
    /// Play empties these tables at the start and writes them at the end. A name goes into the SQL
    /// as it stands and also becomes the name of the CSV file.
    /// </summary>
    private static readonly string[] tables =
    [
        "Songs", "Discs", "songsdiscsNPCs", "musicvideos", "DiscsRadio", "artists_chart", "PlayerSongTraits",
        "PendingNPCSongsQueue", "PendingNPCDiscsQueue", "songstoplaylists", "SongsArchive", "DiscsArchive", "songsdiscsNPCsArchive",
    ];

    // Until everybody has a record, Fridays are twice as busy.
    private const string someAreSilent = "SELECT EXISTS (SELECT 1 FROM bands WHERE performer = 1 AND name NOT IN (SELECT Artist FROM AllDiscs))";

    // What only matters to songs that still earn.
    private static readonly string[] liveFigures = ["max", "StreamsLW", "streamModifier", "Hype", "Pop"];

    // Defaults that fill in the time.
    private static readonly string?[] clocks = ["CURRENT_TIMESTAMP", "datetime('now')"];

    private readonly string content;

    /// <summary>
    /// Needs `preconfig.json` in the content folder for the keys, and both databases in the shipped
    /// folder.
    /// </summary>
    public MarketHistory(string content, string shipped)
    {
        this.content = content;
        var keys = World.Keys(content);
        GameManager.GameDataService = Open(Path.Combine(shipped, "GameData.db"), keys.gameDataKey);
        GameManager.PlayerDataService = Open(Path.Combine(shipped, "PlayerData.db"), keys.playerDataKey);
    }

    /// <summary>Nothing of this is kept in the databases: they are closed without being saved.</summary>
    public void Play(int seed)
    {
        // Seeding comes before anything draws from Rand; the Songbooks in GiveTitles shuffle and
        // choose with it as well.
        Rand.Seed(seed);
        Log.Written += (level, line) =>
        {
            if (level != LogLevel.Info)
                Console.Error.WriteLine(line);
        };
        // With its row in sqlite_sequence gone, a table numbers its new rows from 1 again. The
        // names there are spelled as in the schema, which may differ in case from the list above.
        foreach (var table in tables)
            Db.Execute($"DELETE FROM {table}; DELETE FROM sqlite_sequence WHERE name = '{table}' COLLATE NOCASE");
        ThemesManager.OnStartGame();

        int[] years = [-1, 0];
        // Chosen so that the total reaches 1 when both years are over. With 52 weeks in each year
        // it starts at 1 - 104 = -103, and the last week played is number 0.
        GameManager.weekTotal = 1 - years.Sum(GameCalendar.WeeksIn);
        foreach (var year in years)
        {
            GameManager.year = year;
            // The loop counts in GameManager itself, so that code called by PlayWeek sees the
            // current week. Both counters must move together.
            for (GameManager.week = 1; GameManager.week <= GameCalendar.WeeksIn(year); GameManager.week++, GameManager.weekTotal++)
                PlayWeek();
            Console.WriteLine($"year {year}: {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs")} records on the market");
        }

        GiveTitles();
        FillPlaylists();
        foreach (var table in tables)
            Write(table);
        Db.Dispose();
        Catalogue.Dispose();
    }

    private static DataService Open(string file, string key)
    {
        var data = new DataService(file);
        data.OpenInEditor(file, file, key);
        return data;
    }

    /// <summary>
    /// Plays one week from day 4 to day 7. The day is set before the calls that belong to it, and
    /// the charts come last, when the releases and radio plays of the week are in.
    /// </summary>
    private static void PlayWeek()
    {
        ThemesManager.CheckForSeasonalTrendsStarting();
        ThemesManager.CheckForSeasonalTrendsEnding();
        GameManager.day = 4;
        Radio.RadioWeekly();
        GameManager.day = 5;
        Item.ProcessFridayNpcReleases();
        if (Db.ExecuteScalar<bool>(someAreSilent))
            Item.ProcessFridayNpcReleases();
        Releases.ProcessPendingNPCAlbums();
        GameManager.day = 6;
        Run(Item.RunDay6RadioLogic());
        GameManager.day = 7;
        Run(Item.EndOfWeekDbTask());
        Releases.calculateMusicVideoCharts();
    }

    /// <summary>
    /// Runs a coroutine to its end at once, as no engine is here to step it. What it yields is
    /// ignored, so a wait costs no time and a nested enumerator would not be run.
    /// </summary>
    private static void Run(IEnumerator steps)
    {
        while (steps.MoveNext())
        {
        }
    }

    /// <summary>
    /// Renames songs first, then the singles after their songs, then the albums. A record for which
    /// the Songbook has nothing left keeps the title it had. SongID is the key of the temporary
    /// table, so an ID may stand in Songs or in SongsArchive but not in both.
    /// </summary>
    private void GiveTitles()
    {
        string[] shelves = ["", "Archive"];
        Db.Execute("CREATE TEMP TABLE titles (SongID INTEGER PRIMARY KEY, Title TEXT)");
        // Each book remembers only what it gave itself, so a song and an album can still share a
        // title.
        var (songs, albums) = (new Songbook(content, "Songs.csv"), new Songbook(content, "Albums.csv"));
        foreach (var shelf in shelves)
        {
            foreach (var song in Db.Query<Songs>($"SELECT SongID, Band, Song, Genre FROM Songs{shelf} ORDER BY SongID"))
                Db.Execute("INSERT INTO temp.titles VALUES (?, ?)", song.SongID, songs.Next(song.Band, song.Genre) ?? song.Song);
            Db.Execute($"UPDATE Songs{shelf} SET Song = t.Title FROM temp.titles t WHERE t.SongID = Songs{shelf}.SongID");
        }
        // Starts only when the titles of both shelves are known, because a disc is matched through
        // its link row to a song on either shelf.
        foreach (var shelf in shelves)
        {
            Db.Execute($"""
                UPDATE Discs{shelf} SET Title = t.Title FROM songsdiscsNPCs{shelf} l, temp.titles t
                WHERE l.DiscID = Discs{shelf}.DiscID AND t.SongID = l.SongID AND DiscFormat = 'Single'
                """);
        }

        // One row for each band and album title, so that an album whose songs are spread over both
        // shelves gets a single new title. The newest albums choose first, while fitting titles
        // are still plentiful.
        foreach (var album in Db.Query<Songs>(
            "SELECT Band, AlbumTitle, MAX(Genre) AS Genre FROM AllSongs WHERE AlbumTitle IS NOT NULL GROUP BY Band, AlbumTitle ORDER BY MAX(SongID) DESC"))
        {
            var title = albums.Next(album.Band, album.Genre) ?? album.AlbumTitle;
            foreach (var shelf in shelves)
                Db.Execute($"UPDATE Discs{shelf} SET Title = ? WHERE Artist = ? AND Title = ? AND DiscFormat <> 'Single'", title, album.Band, album.AlbumTitle);
            // Songs and queued releases name their album by its title, not by an ID. They have to
            // change along with the disc, or they would no longer match it.
            foreach (var table in (string[])["Songs", "SongsArchive", "PendingNPCSongsQueue", "PendingNPCDiscsQueue"])
                Db.Execute($"UPDATE {table} SET AlbumTitle = ? WHERE Band = ? AND AlbumTitle = ?", title, album.Band, album.AlbumTitle);
        }
    }

    private void FillPlaylists()
    {
        // Genres are grouped by style and already quoted, ready for the IN list below. A style
        // without genres gives an empty list, which SQLite accepts and which matches no song.
        var genres = TableFile.Read(Path.Combine(content, "game", "genrestostyles.csv")).ToLookup(row => row.Text("Style"), row => $"'{row.Text("Genre")}'");
        foreach (var list in Db.Query<Playlists>("SELECT recId, style, maxSongs FROM playlists WHERE isPermanent = 1 AND isCalculated = 0"))
        {
            // The score is the quality moved by -15 to 15, but at least 1: a song of quality 60
            // gets 45 to 75. The best scores fill the list up to maxSongs. The weeks on the list
            // are drawn from 0 to 7 and never exceed the song's own weeks.
            Db.Execute($"""
                INSERT INTO songstoplaylists (songId, playlistId, isPlayerCreated, isPlayerSong, playlistScore, weekCount)
                SELECT SongID, ?, 0, 0, MAX(1, CAST(RecordedQuality AS INTEGER) + ABS(RANDOM()) % 31 - 15) AS score, MIN(Weeks, ABS(RANDOM()) % 8)
                FROM Songs WHERE Single = 1 AND Released = 1 AND Weeks < 26 AND Genre IN ({string.Join(", ", genres[list.style ?? ""])}) ORDER BY score DESC LIMIT ?
                """, list.recId, list.maxSongs);
        }
    }

    /// <summary>Leaves out the columns that say nothing, and the time of the day on which this was played: the next play tells the same.</summary>
    private void Write(string table)
    {
        // A column stays if at least one row differs from its default; IS NOT makes the comparison
        // work for NULL too. The default is SQL text and can stand in the query unchanged. In an
        // empty table nothing differs, so no column is left and the file holds just an empty line.
        var columns = Db.Query<Column>("SELECT name, dflt_value AS \"Default\" FROM pragma_table_info(?) ORDER BY cid", table)
            .Where(column => !clocks.Contains(column.Default))
            .Where(column => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM {table} WHERE \"{column.Name}\" IS NOT {column.Default ?? "NULL"}") > 0)
            .Select(column => column.Name).Where(name => table != "SongsArchive" || !liveFigures.Any(name.StartsWith)).ToList();
        // A function takes a hundred arguments.
        var parts = columns.Select(column => $"\"{column}\"").Chunk(100).Select(chunk => $"json_array({string.Join(", ", chunk)})");
        // Each row comes back as a list of lists, which is flattened again in the order of the
        // columns: 250 columns arrive as 100, 100 and 50.
        var rows = Db.Query<string>($"SELECT json_array({string.Join(", ", parts)}) FROM {table} ORDER BY rowid")
            .Select(row => JsonDocument.Parse(row).RootElement.EnumerateArray().SelectMany(part => part.EnumerateArray()).Select(Cell));
        TableFile.Write(Path.Combine(content, "save", table + ".csv"), columns, rows);
        Console.WriteLine($"{table}: {Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM {table}")} rows");
    }

    /// <summary>
    /// Fractions are rounded to five places and lose their trailing zeros: 0.1234567 becomes
    /// 0.12346 and 2.0 becomes 2. Null stays null, so that the file can tell it from an empty text.
    /// </summary>
    private static string? Cell(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.Number => value.TryGetInt64(out var whole) ? whole.ToString()
            : Math.Round(value.GetDecimal(), 5).ToString("0.#####"),
        _ => value.GetString(),
    };

    private sealed class Column
    {
        public string Name { get; set; } = "";
        public string? Default { get; set; }
    }
}
