namespace KEL;

/// <summary>Records of all time that the player's act holds.</summary>
public sealed class WikiAchievementsAdapter(SceneObject page) : UiElement(nameof(WikiAchievementsAdapter), page)
{
    private static readonly string Copies = Market.Sum(region => $"COALESCE(TotalSales{region}, 0) + COALESCE(PhysicalTotal{region}, 0)");
    private static readonly string Streams = Market.Sum(region => $"COALESCE(TotalStreams{region}, 0)");

    // There are many songs: they are read once for both.
    private static readonly string TopSongs = $"""
        WITH songs AS MATERIALIZED (SELECT Band AS Artist, Song AS Title, SUM({Streams}) AS Streams, SUM(FirstWeekStreams) AS FirstWeek FROM AllSongs WHERE Released = 1 GROUP BY Band, Song)
        SELECT * FROM (SELECT Artist, Title, Streams AS Count, 'Streams' AS Figure FROM songs ORDER BY Streams DESC LIMIT 1)
        UNION ALL SELECT * FROM (SELECT Artist, Title, FirstWeek, 'FirstWeek' FROM songs ORDER BY FirstWeek DESC LIMIT 1)
        """;

    public IReadOnlyList<WikiAchievementsModel> Data { get; } = [.. Read()];
    public bool HasAny => Data.Count > 0;

    private static IEnumerable<WikiAchievementsModel> Read()
    {
        var me = GameManager.bandName;
        var artists = Db.Query<Best>($"""
            SELECT d.Artist, CASE WHEN d.Player = 1 THEN ?1 ELSE b.gender END AS Gender,
                SUM({Copies} + {Streams} / CASE WHEN DiscFormat = 'Single' THEN {Market.StreamsPerSingle} ELSE {Market.StreamsPerAlbum} END) AS Count
            FROM AllDiscs d LEFT JOIN bands b ON b.name = d.Artist WHERE d.Player = 1 OR b.name IS NOT NULL GROUP BY d.Artist ORDER BY Count DESC LIMIT 10
            """, Attributes.gender);
        foreach (var (title, gender) in ((string, string)[])[("", ""), ("Male ", "Male"), ("Female ", "Female")])
            if (artists.Find(artist => gender == "" || artist.Gender == gender) is { } best && best.Artist == me)
                yield return new($"Best Selling {title}Artist of All Time", $"{me} is the best selling {title.ToLowerInvariant()}artist of all time with {Write(best)} sales.");

        if (Top($"{Copies} + {Streams} / {Market.StreamsPerAlbum}", "DiscFormat = 'Album'") is { } album)
            yield return new("Best Selling Album of All Time", $"<i>{album.Title}</i> is the best selling album of all time with {Write(album)} sales.");
        if (Top($"{Copies} + {Streams} / {Market.StreamsPerSingle}", "DiscFormat = 'Single'") is { } single)
            yield return new("Best Selling Single of All Time", $"\"{single.Title}\" is the best selling digital single of all time with {Write(single)} digital sales.");
        if (Top("FirstWeekSales", "DiscFormat = 'Album'") is { } start)
            yield return new("Highest 1st Week Sales of All Time (Album)", $"<i>{start.Title}</i> is the highest 1st week sales of all time for an album with {Write(start)} sales.");
        var songs = Db.Query<Best>(TopSongs);
        if (TopSong("Streams") is { } song)
            yield return new("Most Streamed Song of All Time", $"\"{song.Title}\" is the most streamed song of all time with {Write(song)} streams.");
        if (TopSong("FirstWeek") is { } week)
            yield return new("Highest 1st Week Streams of All Time", $"{week.Title} is the highest 1st week streams of all time with {Write(week)} streams.");

        Best? Top(string count, string which) => Mine(Db.QueryFirstRecord<Best>(
            $"SELECT Artist, Title, SUM({count}) AS Count FROM AllDiscs WHERE {which} GROUP BY Artist, Title ORDER BY Count DESC LIMIT 1"));

        Best? TopSong(string figure) => Mine(songs.Find(song => song.Figure == figure));

        Best? Mine(Best? best) => best is { Count: > 0 } && best.Artist == me ? best : null;
    }

    private static string Write(Best best) => ShortNumber.OnAxis(best.Count);

    private sealed class Best
    {
        public string? Artist { get; set; }
        public string? Title { get; set; }
        public string? Gender { get; set; }
        public string? Figure { get; set; }
        public long Count { get; set; }
    }
}

public sealed record WikiAchievementsModel(string Title, string Body)
{
    public string Text => $"<b>{Title}</b>. {Body}";
}
