using System.Text.Json;

namespace KEL;

/// <summary>What the ladders of side careers say alike, whatever their stages are.</summary>
public abstract class CareerLadder
{
    public int levelValue = 1;

    /// <summary>Checks since the last change above the stage's threshold; not necessarily in a row.</summary>
    public int weeks;

    /// <summary>"Songwriter" or "Producer".</summary>
    protected abstract string Career { get; }

    /// <summary>The best of the four regions that make a career.</summary>
    public float ReturnPopularity() => LevelsManager.RegionsThatCount.Max(code => Attributes.CareerPopularity(Career, code));

    public abstract string? GetLevelString();

    /// <summary>"[genre]" stands for the player's genre.</summary>
    public abstract string? GetLevelFlavorString();

    /// <summary>The stage that a rise leads to.</summary>
    public abstract string? GetNextLevelString();

    /// <summary>What the next stage asks for, each line with its met or unmet mark.</summary>
    public abstract string? GetNextLevelRequirements();

    /// <summary>The popularity beyond which the next stage begins; none at the top.</summary>
    internal abstract int? RiseAbove { get; }

    /// <summary>What it asks for beside that.</summary>
    internal abstract IEnumerable<DemandNow> Demands();
}

/// <summary>
/// The ladder of a side career, as songwriter or producer. Once a week, in this order: <see cref="PopularityCheck"/>,
/// <see cref="PopularityDownCheck"/>, <see cref="UpdateLevel"/>. Its state is one row of the career's database, written after every change.
/// </summary>
/// <typeparam name="TLevel">Thirteen stages, which rise, fall and count like one another in every side career.</typeparam>
public abstract class CareerLadder<TLevel> : CareerLadder where TLevel : struct, Enum
{
    protected sealed record Stage(string Name, string Flavor, params Demand[] Demands);

    private static readonly TLevel[] levels = Enum.GetValues<TLevel>();
    private static readonly int[] levelValues = [1, 2, 2, 3, 4, 5, 5, 6, 7, 8, 8, 9, 10];
    private static readonly int[] risesAbove = [10, 20, 20, 30, 40, 50, 50, 60, 70, 80, 80, 90, int.MaxValue];
    private static readonly int[] risesTo = [1, 3, 3, 4, 5, 7, 7, 8, 9, 11, 11, 12, 12];
    private static readonly int[] countsDownBelow = [int.MinValue, 10, 10, 20, 30, 40, 40, 50, 60, 70, 70, 80, 90];
    private static readonly int[] fallsTo = [0, 0, 0, 2, 3, 4, 4, 6, 7, 8, 8, 10, 11];

    public TLevel currentLevel;
    public int popularity;
    public int weeksDown;

    /// <summary>The week in which <see cref="weeks"/> was counted last: work for others counts, too, and each week does once.</summary>
    private int lastCounted = -1;

    public int popularityDown;

    public TLevel CurrentLevel
    {
        get => currentLevel;
        set
        {
            currentLevel = value;
            SaveToDatabase();
        }
    }

    public int LevelValue
    {
        get => levelValue;
        set
        {
            levelValue = value;
            SaveToDatabase();
        }
    }

    public int Popularity
    {
        get => popularity;
        set
        {
            popularity = value;
            SaveToDatabase();
        }
    }

    public int Weeks
    {
        get => weeks;
        set
        {
            weeks = value;
            SaveToDatabase();
        }
    }

    protected abstract Stage[] Stages { get; }

    private string Source => $"[{Career}LevelsManager]";
    private int Number => Array.IndexOf(levels, currentLevel);
    public void SaveToDatabase()
    {
        Loop.Call(() =>
        {
            EnsureCareerLevelsTable();
            Db.Execute("INSERT OR REPLACE INTO CareerLevels (CareerType, CurrentLevel, Popularity, Weeks, LevelValue, WeeksDown, PopularityDown, LastCounted) VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
                Career, currentLevel.ToString(), popularity, weeks, levelValue, weeksDown, popularityDown, lastCounted);
        }, $"Error saving {Career}LevelsManager data");
    }

    /// <summary>Takes over the state of the open career; one without a row begins at the bottom.</summary>
    public void LoadFromDatabase()
    {
        try
        {
            EnsureCareerLevelsTable();
            if (Db.QueryFirstRecord<CareerLevels>("SELECT * FROM CareerLevels WHERE CareerType = ?", Career) is not { } row)
            {
                InitializeDatabase();
                return;
            }
            if (!Enum.TryParse(row.CurrentLevel, out currentLevel) || Number < 0)
            {
                currentLevel = default;
                Log.Warn($"{Source} Could not parse level '{row.CurrentLevel}', defaulting to Unknown");
            }
            (levelValue, popularity, weeks, weeksDown, popularityDown, lastCounted) =
                (row.LevelValue, row.Popularity, row.Weeks, row.WeeksDown, row.PopularityDown, row.LastCounted);
        }
        catch (Exception e)
        {
            Log.Fault($"{Source} Error loading data", e);
            InitializeDatabase();
        }
    }

    public void EnsureCareerLevelsTable()
    {
        if (Db is not { IsOpen: true })
            return;
        Loop.Call(() =>
        {
            Db.Execute("""
                CREATE TABLE IF NOT EXISTS CareerLevels (Id INTEGER PRIMARY KEY AUTOINCREMENT, CareerType TEXT NOT NULL, CurrentLevel TEXT, CurrentTrendName TEXT,
                    Popularity INTEGER DEFAULT 0, Weeks INTEGER DEFAULT 0, LevelValue INTEGER DEFAULT 1, WeeksDown INTEGER DEFAULT 0, PopularityDown INTEGER DEFAULT 0,
                    LastCounted INTEGER DEFAULT -1)
                """);
            Db.Execute("CREATE UNIQUE INDEX IF NOT EXISTS idx_careerlevels_type ON CareerLevels (CareerType)");
        }, $"{Source} Failed to ensure CareerLevels table");
    }

    public void InitializeDatabase()
    {
        currentLevel = default;
        levelValue = 1;
        popularity = weeks = weeksDown = popularityDown = 0;
        lastCounted = -1;
        SaveToDatabase();
    }

    public void LevelCheck()
    {
        if (Number >= 0)
            levelValue = levelValues[Number];
        SaveToDatabase();
    }

    public void PopularityCheck()
    {
        popularity = (int)ReturnPopularity();
        if (Number >= 0 && popularity > risesAbove[Number])
        {
            weeks += lastCounted == GameManager.weekTotal ? 0 : 1;
            (weeksDown, lastCounted) = (0, GameManager.weekTotal);
        }
        SaveToDatabase();
        Log.Info($"{Career} Popularity: {popularity} Weeks: {weeks} Current Level: {currentLevel}");
    }

    public void PopularityDownCheck()
    {
        popularity = (int)ReturnPopularity();
        if (Number >= 0 && popularity < countsDownBelow[Number])
            weeksDown++;
        else if (Number == levels.Length - 1)
            weeksDown = 0;
        popularityDown = popularity;
        SaveToDatabase();
        Log.Info($"{Career} Popularity down: {popularity} Weeks: {weeksDown} Current Level: {currentLevel}");
    }

    /// <summary>Rises or falls one step at most.</summary>
    /// <returns>Whether the stage changed.</returns>
    public bool UpdateLevel(out int previousLevelNumber, out int currentLevelNumber, out string currentLevelName)
    {
        var before = currentLevel;
        var number = Number;
        previousLevelNumber = currentLevelNumber = levelValue;
        popularity = (int)ReturnPopularity();
        if (number >= 0)
        {
            if (popularity > risesAbove[number] && weeks >= LevelsManager.WeeksNeeded && Stages[number].Demands.All(demand => demand.IsMet()))
                currentLevel = levels[risesTo[number]];
            else if (weeksDown >= LevelsManager.WeeksNeeded && MayFall(number))
                currentLevel = levels[fallsTo[number]];
        }
        LevelCheck();
        currentLevelName = GetLevelString() ?? "";
        if (currentLevel.Equals(before))
            return false;
        currentLevelNumber = levelValue;
        Log.Info($"{Career} level changed from {before} to {currentLevel}");
        weeks = weeksDown = 0;
        SaveToDatabase();
        return true;
    }

    public override string? GetLevelString() => Number < 0 ? null : Stages[Number].Name;

    public override string? GetNextLevelString() => Number < 0 ? null : Stages[risesTo[Number]].Name;

    public override string? GetLevelFlavorString() => Number < 0 ? null : Stages[Number].Flavor;

    public override string? GetNextLevelRequirements()
    {
        popularity = (int)ReturnPopularity();
        if (Number < 0)
            return null;
        var threshold = risesAbove[Number];
        if (threshold == int.MaxValue)
            return "This is the highest level. You can't go any higher!";
        return LevelsManager.Bullets([LevelsManager.DemandOfPopularity(threshold, ReturnPopularity(), weeks, $"{Career} popularity"),
            .. Stages[Number].Demands.Select(demand => demand.Line())]);
    }

    internal override int? RiseAbove => Number >= 0 && risesAbove[Number] is < int.MaxValue and var threshold ? threshold : null;

    internal override IEnumerable<DemandNow> Demands() => Number < 0 ? [] : Stages[Number].Demands.Select(demand => demand.Look());

    protected static Demand Need(string text, Func<bool> isMet) => new(text, isMet);

    /// <summary>Every genre is open to the player.</summary>
    protected static Demand Genres(string text) => Need(text, () => true);

    /// <summary>A demand that one of the career's counters has reached a number.</summary>
    protected Demand Count(string text, string counter, int target = 1) =>
        new(text, () => PlayerStatsService.GetInt($"{Career.ToLowerInvariant()}.{counter}", 0), target);

    /// <summary>A demand on the charts and catalogue; a query that fails counts as unmet.</summary>
    /// <param name="what">What the warning says was being checked.</param>
    protected Demand Query(string text, string what, string sql, Func<object?[]> values, int atLeast = 1) => new(text, () =>
    {
        try
        {
            return Db.ExecuteScalar<long>(sql, values());
        }
        catch (Exception e)
        {
            Log.Fault($"{Source} Error checking {what}", e);
            return 0;
        }
    }, atLeast);

    /// <summary>Which songs are the player's work, as a condition; ?1 is the act.</summary>
    protected abstract string Made { get; }

    /// <summary>Silver, which only the UK awards, counts too.</summary>
    protected Demand Gold(string text) => Certified(text, "Gold+ certifications", Certificates.Gold, Certificates.Silver);

    protected Demand Platinum(string text) => Certified(text, "Platinum certifications", Certificates.Platinum);
    protected Demand Diamond(string text) => Certified(text, "Diamond certifications", Certificates.Diamond);

    /// <summary>A released song, also one that has left the market.</summary>
    protected Demand Song(string text, string what, string test) =>
        Query(text, what, $"SELECT EXISTS (SELECT 1 FROM AllSongs WHERE {Made} AND Released = 1 AND {test})", () => [GameManager.bandName]);

    /// <summary>Records with a song of the player's, whoever plays it; also those that have left the market.</summary>
    protected Demand Discs(string text, string what, string test, int count = 1) =>
        Query(text, what, $"SELECT COUNT(*) FROM AllDiscs WHERE Released = 1 AND {test} AND {IsOnDisc}", () => [GameManager.bandName], count);

    protected string IsOnDisc => string.Concat("DiscID IN (", string.Join(" UNION ",
        new[] { "AllSongsDiscs", "AllSongsDiscsNPCs" }
            .Select(links => $"SELECT DiscID FROM {links} WHERE SongID IN (SELECT SongID FROM AllSongs WHERE {Made})")), ")");

    /// <summary>On the network of any region, now or earlier.</summary>
    protected Demand OnRadio(string text, string what, Func<string, string> test) => Query(text, what, $"SELECT {string.Join(" OR ",
        new[] { "DiscsRadio", "DiscsRadioArchive" }.Select(radio => $"EXISTS (SELECT 1 FROM {radio} WHERE {InAny(Regions.Codes, test)} AND {IsOnDisc})"))}",
        () => [GameManager.bandName]);

    protected Demand OnRadio(string text) => OnRadio(text, "radio airplay", region => $"DateAddedDIvavEdazu{region} IS NOT NULL");

    /// <summary>The player's own songs are certified, singles by their record; for the songs of others their streams tell.</summary>
    /// <param name="own">The level that will do for a song of the player's own.</param>
    private Demand Certified(string text, string what, string level, string? own = null)
    {
        var awards = Certificates.Takes(level);
        return Song(text, what, $"""
            (Band = ?1 AND {Has("TrackCert")} OR {InAny(awards, award => $"TotalStreams{award.Region} / {Market.StreamsPerSingle} >= {award.Copies}")}
                OR Band = ?1 AND SongID IN (SELECT l.SongID FROM AllSongsDiscs l JOIN AllDiscs d ON d.DiscID = l.DiscID WHERE d.Artist = ?1 AND d.DiscFormat = 'Single' AND {Has("d.Cert")}))
            """) with { Standing = () => NearestTo(level) };

        string Has(string certs) => InAny(awards, award => Certificates.AtLeast(certs + award.Region, own ?? level));
    }

    /// <summary>How far the player's songs have come to an award, in the region where one is nearest to it.</summary>
    private string NearestTo(string level)
    {
        var awards = Certificates.Takes(level);
        var most = JsonSerializer.Deserialize<double?[]>(Db.ExecuteScalar<string>(
            $"SELECT json_array({string.Join(", ", awards.Select(award => $"MAX(TotalStreams{award.Region})"))}) FROM AllSongs WHERE {Made} AND Released = 1",
            GameManager.bandName)!)!;
        var (region, needed, streams) = awards.Zip(most,
            (award, streams) => (award.Region, Needed: (long)award.Copies * Market.StreamsPerSingle, Streams: (long)(streams ?? 0)))
            .MaxBy(song => (double)song.Streams / song.Needed);
        return $"{ShortNumber.Goal(streams)} of {ShortNumber.Goal(needed)} streams in {Regions.NameInText(region)}";
    }

    protected static string InAny<T>(IEnumerable<T> of, Func<T, string> test) => "(" + string.Join(" OR ", of.Select(test)) + ")";

    /// <summary>At the top the popularity of the moment decides.</summary>
    private bool MayFall(int number) => number == levels.Length - 1 ? popularity <= 89 : popularityDown <= countsDownBelow[number];
}
