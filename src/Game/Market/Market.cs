namespace KEL;

/// <summary>The eight streaming platforms after which the market's columns are named, and SQL over regions and platforms.</summary>
public static class Market
{
    /// <summary>Streams that count as one copy sold.</summary>
    public const int StreamsPerSingle = 150, StreamsPerAlbum = 1500;

    /// <summary>Copies of its singles from before it came out that count as one of an album.</summary>
    public const int SinglesPerAlbum = 10;

    /// <summary>Those of a copy of a row of <c>Discs</c>, in SQL.</summary>
    public static readonly string StreamsPerDisc = $"CASE WHEN DiscFormat = 'Single' THEN {StreamsPerSingle} ELSE {StreamsPerAlbum} END";

    public static readonly MarketPlatform[] Platforms =
    [
        new("Ruveveriv", "StreamsLWRuveverivPremium", "#00FF00"),
        new("ZizivEzive", "StreamsLWRavarPremium", "#F92D48", 7),
        new("DozuradIvudo", "StreamsLWDozuradIvudoPremium", "#00FFFF", 5),
        new("RevOdari", "StreamsLWRevOdariPremium", "#FF0000"),
        new("ZorezOruzi", "StreamsLWZorezOruzi", "#FD5300", 3),
        new("Rudido", "StreamsLWRudido", "#0000FF"),
        new("RuvozudaDid", "StreamsLWRuvozudaDid", "#FF00FF"),
        new("Dudo", "StreamsLWDudo", "#767676"),
    ];

    /// <param name="name">As the code has it.</param>
    public static MarketPlatform Platform(string name) => Platforms.First(platform => platform.Name == name);

    /// <summary>Streams that count as one copy of a record.</summary>
    public static int StreamsPerCopy(string? format) => format == "Single" ? StreamsPerSingle : StreamsPerAlbum;

    /// <summary>
    /// What a row d of <c>Discs</c> has sold so far in the regions of a scope, in SQL: copies, streams that count as copies, and what an album's singles sold before it.
    /// Parts of a copy count, so that regions add up to the world. Another edition adds its copies to its album, which has the streams of all.
    /// </summary>
    public static string Units(string scope)
    {
        var ofAlbum = $"{Sum("PreSingleSales")} / {SinglesPerAlbum}.0 + 1.0 * {StreamsOf(scope)} / {StreamsPerDisc}";
        return $"({Sum("TotalSales")} + {Sum("PhysicalTotal")} + CASE WHEN d.ParentDiscID > 0 THEN 0 ELSE {ofAlbum} END)";

        string Sum(string column) => ChartPosition.Sum(scope, region => $"COALESCE(d.{column}{region}, 0)");
    }

    /// <summary>
    /// What a row d of <c>Discs</c> has streamed in the regions of a scope, in SQL: once it is out, all that its songs have, on whatever record they were heard.
    /// Of most records of others the songs aren't known: those stream by themselves.
    /// </summary>
    public static string StreamsOf(string scope)
    {
        const string editions =
            "SELECT d.DiscID UNION ALL SELECT DiscID FROM Discs WHERE d.GroupDiscID > 0 AND Artist = d.Artist AND GroupDiscID = d.GroupDiscID";
        var ofSongs = $"""
            SELECT SUM({ChartPosition.Sum(scope, region => $"COALESCE(heard.TotalStreams{region}, 0)")}) FROM Songs heard
            WHERE d.Released = 1 AND heard.SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID IN ({editions}))
            """;
        return $"COALESCE(NULLIF(({ofSongs}), 0), {ChartPosition.Sum(scope, region => $"COALESCE(d.TotalStreams{region}, 0) + COALESCE(d.PreSingleStreams{region}, 0)")})";
    }

    /// <summary>One SQL term a region, in region order.</summary>
    public static string Each(Func<string, string> term, string separator = ", ") => string.Join(separator, Regions.Codes.Select(term));

    public static string Sum(Func<string, string> term) => "(" + Each(term, " + ") + ")";

    /// <summary>What columns of a row hold in all regions together; missing values count nothing.</summary>
    /// <param name="columns">Their names without the region, as in "TotalStreams".</param>
    public static string SumOf(params string[] columns) => Sum(region => string.Join(" + ", columns.Select(column => $"COALESCE({column}{region}, 0)")));

    /// <summary>How far a song can come in a region: its first release decides.</summary>
    public static string[] Ceilings(string region) =>
        ["maxStreams" + region, "maxRuveverivFree" + region, .. Platforms.Select(platform => platform.Ceiling(region))];

    /// <summary>Nothing has been decided yet about how far a song can come, as a condition on <c>Songs</c>.</summary>
    public static readonly string HasNoCeilings = Each(region => $"COALESCE(maxStreams{region}, 0) = 0", " AND ");

    /// <summary>What a song earned on all platforms of a region this week; rows older than Dudo hold no value there.</summary>
    public static string WeekStreams(string region, string row = "") =>
        "(" + string.Join(" + ", Platforms.Select(p => p.WeekTerm(region, row))) + ")";
}

/// <param name="Weekly">How the columns of its weekly streams begin.</param>
/// <param name="Level">The artist's level that opens it for all careers; 0 for always open.</param>
public sealed record MarketPlatform(string Name, string Weekly, string Color, int Level = 0)
{
    /// <summary>What players read.</summary>
    public string Title => Name switch
    {
        "ZizivEzive" => "Ziziv Ezive",
        "DozuradIvudo" => "Didazoz Music",
        "ZorezOruzi" => "Zorez Oruzi",
        "RuvozudaDid" => "Pandora's Box",
        _ => Name
    };

    /// <summary>Under which the player's words and pictures for it are kept.</summary>
    public string Tag => Name == "DozuradIvudo" ? "Didazoz" : Title;

    /// <summary>Some platforms have to be earned.</summary>
    public bool IsOpen => Name switch
    {
        "ZizivEzive" => GameManager.hasZizivEzive(),
        "DozuradIvudo" => GameManager.hasDozuradIvudo(),
        "ZorezOruzi" => GameManager.hasZorezOruzi(),
        _ => true
    };

    public string HowToOpen => $"Opens at {(AchievementManager.playerStats.IsOnStage ? "" : "artist ")}stage {LevelsManager.NameOf(Level)}";

    /// <summary>The flag that is up while the platform wants nothing of the player.</summary>
    public string Ban => "hasPlatformBan_" + Title;
    public bool IsBanned => GameManager.IsFlagUp(Ban);

    /// <summary>Whether a song can be heard there.</summary>
    public bool Has(Songs song) => Name switch
    {
        "Ruveveriv" => song.isListedOnRuveveriv,
        "ZizivEzive" => song.isListedOnZizivEzive,
        "DozuradIvudo" => song.isListedOnDozuradIvudo,
        "RevOdari" => song.isListedOnRevOdari,
        "ZorezOruzi" => song.isListedOnZorezOruzi,
        "Rudido" => song.isListedOnRudido,
        "RuvozudaDid" => song.isListedOnRuvozudaDid,
        _ => song.isListedOnDudo
    };

    public string Total(string region) => "total" + Name + region;
    public string Ceiling(string region) => "max" + Name + region;
    public string Listed => "isListedOn" + Name;
    public string Modifier => "streamModifier" + Name;

    /// <summary>A song's streams there last week, in all regions together.</summary>
    public string WeekInAll => Market.Sum(region => $"COALESCE({Weekly}{region}, 0)");

    public string WeekTerm(string region, string row = "") =>
        Name == "Dudo" ? $"COALESCE({row}{Weekly}{region}, 0)" : row + Weekly + region;
}
