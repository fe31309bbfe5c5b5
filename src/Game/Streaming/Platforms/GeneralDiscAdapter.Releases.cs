namespace KEL;

/// <summary>Lists of releases.</summary>
public sealed partial class GeneralDiscAdapter
{
    private const int NewReleases = 12, PopularReleases = 3;

    /// <summary>Latin America's streams don't make a release popular elsewhere.</summary>
    private static string Abroad(MarketPlatform platform) =>
        string.Join(" + ", Regions.Codes.Where(region => region != "Local").Select(region => $"COALESCE(s.{platform.Weekly}{region}, 0)"));

    /// <summary>An act's releases that can be heard here, the newest first.</summary>
    /// <param name="formats">Quoted, as of an IN.</param>
    public void getLatestDiscs(string artist, string formats, bool showAll)
    {
        var limit = showAll ? -1 : pullLimit switch { 0 => UsualReleases, -1 => AllReleases, _ => pullLimit };
        Fill(Db.Query<PlatformRow>(PlatformSql.ReleasesOf(platform, formats) + " LIMIT ?", artist, limit).Select(OfAct));
    }

    /// <summary>An act's releases that were heard most here last week.</summary>
    public void mostPopularReleases(string artist) =>
        Fill(Db.Query<PlatformRow>(PlatformSql.ReleasesOf(platform, AnyFormat, isPopular: true) + " LIMIT ?", artist, PopularReleases).Select(OfAct));

    /// <summary>What came out last and is being heard, whoever made it.</summary>
    public void getNewReleases(string formats) => Fill(Db.Query<PlatformRow>($"""
        SELECT DiscID, Title, Artist AS Band, Genre, DiscFormat, yearRelease FROM Discs
        WHERE Released = true AND DiscFormat IN ({formats}) AND StreamsLWLocal + StreamsLWUSA + StreamsLWUK + StreamsLWEU > 0
        ORDER BY WkRelease DESC, DiscID DESC LIMIT {NewReleases}
        """).Select(OfAnybody));

    /// <summary>What was heard most here last week.</summary>
    public void getPopularReleases(string formats) => Fill(Db.Query<PlatformRow>($"""
        SELECT d.DiscID, d.Title, d.Artist AS Band, d.Genre, d.DiscFormat, d.yearRelease
        FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE d.Released = true AND d.DiscFormat IN ({formats}) AND s.{platform.Listed} = 1
        GROUP BY d.DiscID ORDER BY SUM({Abroad(platform)}) DESC, d.DiscID DESC LIMIT ?
        """, pullLimit > 0 ? pullLimit : UsualPopular).Select(OfAnybody));

    /// <summary>Other acts' releases with the player on them.</summary>
    public void getAppearsOn() => Fill(AppearsOn("d.WkRelease DESC, d.DiscID DESC").Select(OfAnybody));

    /// <summary>Other acts' releases with the player on them, from the first one on.</summary>
    public void RetrieveAppearsOn() =>
        Fill(AppearsOn("d.yearRelease, d.DiscID").Select(disc => disc.ToItem() with { Subtitle = $"{disc.Band} • {disc.Year}" }));

    private List<PlatformRow> AppearsOn(string order) => Db.Query<PlatformRow>($"""
        SELECT d.DiscID, d.Title, d.Artist AS Band, d.Genre, d.DiscFormat, d.yearRelease FROM AllDiscs d
        WHERE d.Released = true AND d.PlayerAppearsOn = true AND EXISTS
            (SELECT 1 FROM AllSongsDiscsNPCs l JOIN AllSongs s ON s.SongID = l.SongID WHERE l.DiscID = d.DiscID AND s.{platform.Listed} = 1)
        ORDER BY {order}
        """);

    private GeneralDiscItemModel OfAct(PlatformRow disc) => disc.ToItem() with
    {
        Subtitle = platform.Name switch
        {
            "RevOdari" => $"{disc.DiscFormat} • {disc.Year}",
            "RuvozudaDid" => $"{disc.DiscFormat} - {disc.tracks} song(s)".WithPlurals(),
            _ => disc.Year.ToString()
        }
    };

    private GeneralDiscItemModel OfAnybody(PlatformRow disc) => disc.ToItem() with
    {
        Subtitle = platform.Name switch
        {
            "RevOdari" => $"{disc.DiscFormat} • {disc.Band}",
            "RuvozudaDid" => $"{disc.Band} • {disc.DiscFormat}",
            _ => disc.Band
        }
    };
}
