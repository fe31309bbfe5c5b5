/*
 * Finds which all-time sales and streaming records the player's act holds and words each as a
 * title with a sentence. Two queries, put together from the SQL helpers below, return the leaders
 * of each figure among current and archived rows. Read then keeps a figure only when its leader is
 * the player's act. This happens once, while the adapter is being made, so Data doesn't follow
 * later sales.
 */
namespace KEL;

/// <summary>Records of all time that the player's act holds.</summary>
public sealed class WikiAchievementsAdapter(SceneObject page) : UiElement(nameof(WikiAchievementsAdapter), page)
{
    /// <summary>
    /// These two SQL expressions must stay above the queries: static fields are set in the order
    /// they are written, and Records and Songs read them while the queries are being built.
    /// </summary>
    private static readonly string copies = Market.SumOf("TotalSales", "PhysicalTotal");
    private static readonly string Streams = Market.SumOf("TotalStreams");

    /// <summary>
    /// Versions of a title in either table are added up before ranking. The parts of the union
    /// match by position: Artist, Title, Count, Figure, Gender. The player's gender comes in as ?1,
    /// other acts' from bands. Ten artists are returned, not one, so that the best man and the best
    /// woman can be looked for among them.
    /// </summary>
    private static readonly string topRecords = $"""
        WITH titles AS MATERIALIZED (SELECT Artist, Title, DiscFormat, MAX(Player) AS Player, SUM(Sold) AS Sold, SUM(FirstWeek) AS FirstWeek FROM ({Records("Discs")} UNION ALL {Records("DiscsArchive")}) GROUP BY Artist, Title, DiscFormat)
        {Top("Album", "Sold", "DiscFormat = 'Album'")} UNION ALL {Top("Single", "Sold", "DiscFormat = 'Single'")} UNION ALL {Top("Start", "FirstWeek", "DiscFormat = 'Album'")}
        UNION ALL SELECT * FROM (SELECT t.Artist, NULL, SUM(Sold) AS Count, 'Artist', CASE WHEN t.Player = 1 THEN ?1 ELSE b.gender END
            FROM titles t LEFT JOIN bands b ON b.name = t.Artist WHERE t.Player = 1 OR b.name IS NOT NULL GROUP BY t.Artist ORDER BY Count DESC LIMIT 10)
        """;

    // Of a title's versions, which count together, one is among the most heard songs: so few of the archived ones are read.
    private static readonly string TopSongs = $"""
        WITH loudest AS MATERIALIZED ({Loudest("Songs", Streams)} UNION {Loudest("Songs", "FirstWeekStreams")} UNION {Loudest("SongsArchive", Streams)} UNION {Loudest("SongsArchive", "FirstWeekStreams")}),
            titles AS MATERIALIZED (SELECT Artist, Title, SUM(Streams) AS Streams, SUM(FirstWeek) AS FirstWeek FROM ({Songs("Songs")} UNION ALL {Songs("SongsArchive")}) GROUP BY Artist, Title)
        {Top("Streams", "Streams")} UNION ALL {Top("FirstWeek", "FirstWeek")}
        """;

    public IReadOnlyList<WikiAchievementsModel> Data { get; } = [.. Read()];
    public bool HasAny => Data.Count > 0;

    private static IEnumerable<WikiAchievementsModel> Read()
    {
        var me = GameManager.bandName;
        var records = Db.Query<Best>(topRecords, Awards.GenderOfPlayersAct());
        var artists = records.FindAll(best => best.Figure == "Artist");
        // The empty gender matches anyone. A female act that outsells everybody gets the general
        // title and the female one, but not the male one.
        foreach (var (title, gender) in ((string, string)[])[("", ""), ("Male ", "Male"), ("Female ", "Female")])
        {
            // Relies on the artists coming in descending order of sales: the first match is the
            // best seller.
            if (artists.Find(artist => gender == "" || artist.Gender == gender) is { } best && best.Artist == me)
                yield return new($"Best Selling {title}Artist of All Time", $"{me} is the best selling {title.ToLowerInvariant()}artist of all time with {Write(best)} sales.");
        }

        if (Mine(records, "Album") is { } album)
            yield return new("Best Selling Album of All Time", $"<i>{album.Title}</i> is the best selling album of all time with {Write(album)} sales.");
        if (Mine(records, "Single") is { } single)
            yield return new("Best Selling Single of All Time", $"\"{single.Title}\" is the best selling digital single of all time with {Write(single)} digital sales.");
        if (Mine(records, "Start") is { } start)
            yield return new("Highest 1st Week Sales of All Time (Album)", $"<i>{start.Title}</i> had the best first week of all time for an album, with {Write(start)} sales.");
        // Songs are counted in streams alone, from tables of their own, hence the second query.
        var songs = Db.Query<Best>(TopSongs);
        if (Mine(songs, "Streams") is { } song)
            yield return new("Most Streamed Song of All Time", $"\"{song.Title}\" is the most streamed song of all time with {Write(song)} streams.");
        if (Mine(songs, "FirstWeek") is { } week)
            yield return new("Highest 1st Week Streams of All Time", $"{week.Title} had the best first week of all time, with {Write(week)} streams.");

        // A leader with a count of 0 holds no record, as when nothing has been sold yet.
        Best? Mine(List<Best> all, string figure) => all.Find(best => best.Figure == figure) is { Count: > 0 } best && best.Artist == me ? best : null;
    }

    /// <summary>
    /// SQLite takes no ORDER BY or LIMIT on a single part of a UNION, so each ranking is wrapped in
    /// a SELECT of its own. The default condition "1" lets all titles through.
    /// </summary>
    private static string Top(string figure, string count, string which = "1") =>
        $"SELECT * FROM (SELECT Artist, Title, {count} AS Count, '{figure}' AS Figure, NULL AS Gender FROM titles WHERE {which} ORDER BY {count} DESC LIMIT 1)";

    /// <summary>
    /// Streams are turned into discs and added to copies: 100 copies and streams worth 20 discs
    /// make 120 sold.
    /// </summary>
    private static string Records(string table) => $"""
        SELECT Artist, Title, DiscFormat, Player, FirstWeekSales AS FirstWeek,
            {copies} + {Streams} / {Market.StreamsPerDisc} AS Sold FROM {table}
        """;

    /// <summary>
    /// The plus before Released keeps SQLite from using an index on that column, which leaves it
    /// free to use one for the order. Callers join the four lists with UNION, which drops repeated
    /// pairs; a repeated pair would have its streams counted twice in Songs.
    /// </summary>
    private static string Loudest(string table, string count) =>
        $"SELECT * FROM (SELECT Band, Song FROM {table} WHERE +Released = 1 ORDER BY {count} DESC LIMIT 50)";

    /// <summary>
    /// CROSS JOIN makes SQLite go through the short list first and look up each song in the table,
    /// not the other way round. Every released row with that band and title comes back, so all its
    /// versions count.
    /// </summary>
    private static string Songs(string table) => $"""
        SELECT s.Band AS Artist, s.Song AS Title, {Streams} AS Streams, FirstWeekStreams AS FirstWeek
        FROM loudest l CROSS JOIN {table} s ON s.Band = l.Band AND s.Song = l.Song WHERE +Released = 1
        """;

    private static string Write(Best best) => ShortNumber.OnAxis(best.Count);

    /// <summary>
    /// Filled by column name: the aliases in the queries have to match these properties.
    /// </summary>
    private sealed class Best
    {
        public string? Artist { get; set; }
        public string? Title { get; set; }
        public string? Gender { get; set; }
        public string? Figure { get; set; }
        /// <summary>
        /// Streams added up over all versions can pass the range of an int.
        /// </summary>
        public long Count { get; set; }
    }
}

public sealed record WikiAchievementsModel(string Title, string Body)
{
    public string Text => $"<b>{Title}</b>. {Body}";
}
