/*
 * Keeps the diary of one simulated career and prints it to the console. Events arrive through
 * handlers that the static constructor registers once and that write to whichever instance was
 * made last; the rest is read from the game's attributes, database and screens. Whoever plays the
 * career calls EndWeek after each week and EndYear once the year has turned, while Meet, Spend,
 * Follow and Book collect in between. What was met stays known for the whole career, news and
 * books are emptied each year, and the waiting counts are emptied when the stage changes.
 */
namespace KEL.Bench;

/// <summary>What a career has seen: its stages, what each of them waited for, first places on the charts, and all that was new.</summary>
internal sealed class Chronicle
{
    private const int MostNamed = 16;

    private static Chronicle? current;

    /// <summary>
    /// Happenings, first lines of errors, prefixed story titles and the chart marks share this set.
    /// It is not emptied, so a text counts as new once per instance.
    /// </summary>
    private readonly HashSet<string> met = [];
    private readonly Dictionary<string, int> waited = [];
    /// <summary>
    /// The week is part of the key, so a step that home names twice in one week counts once, and
    /// counting by What gives weeks.
    /// </summary>
    private readonly HashSet<(string What, int Week)> said = [];
    private readonly List<string> news = [];
    /// <summary>
    /// Income and costs under the same label are separate entries, since the sign is part of the
    /// key.
    /// </summary>
    private readonly Dictionary<(string Label, bool IsIncome), long> books = [];
    private readonly Dictionary<string, int> spent = [];
    private readonly string name;
    private readonly List<string> stages = [];
    private string stage = "", firstRequest = "none";
    /// <summary>
    /// Read when the object is made, so the career has to be created before its chronicle.
    /// </summary>
    private float leastCash = Attributes.money;
    private float leastHealth = 100, leastHappiness = 100;
    private int stories;

    public Chronicle(string name)
    {
        this.name = name;
        current = this;
        Log.On = true;
        Log.Written += (level, line) =>
        {
            // The first line alone is the key: the same error with other details below it is
            // printed only once.
            if (level == LogLevel.Error && met.Add(line.Split('\n')[0]))
                Console.WriteLine($"{name} | {Date} | FAULT {line}");
        };
    }

    static Chronicle()
    {
        // They stay for the whole run, so they ask whose chronicle is written now.
        Note<HomeRented>(home => "lives in a " + home.Home);
        Note<GenreLearned>(genre => "learns " + genre.Genre);
        Note<FeatureGiven>(_ => "sings on somebody's single");
        Note<CollaborationCompleted>(_ => "has a guest on a song");
        Note<RecordLabelContractSigned>(deal => "signs a " + deal.Type);
        Note<FestivalPerformanceCompleted>(festival => "plays " + festival.Festival);
        Note<ReleaseCertified>(record => $"{record.Level} {record.Format}");
        Note<FollowerMilestone>(fans => $"{fans.Milestone:N0} followers");
        Note<SinglePlaylisted>(_ => "is on the radio");
        Note<MediaAppearance>(show => "is seen: " + show.Action);
        Note<OpinionHeld>(opinion => "is thought of as: " + opinion.Title);
        Note<MusicVideoReleased>(video => "films a " + video.VideoType);
        Note<MarketplaceSongSold>(_ => "sells a song");
        Note<SongCreated>(song => song.IsProducerSong ? "produces for somebody" : "writes for somebody");
        Note<TourCompleted>(_ => "comes home from a booked tour");
        Note<AwardWon>(award => "wins at the " + award.Show);
        Note<AwardReceived>(_ => "holds a trophy");
        Note<SingleInTopTen>(hit => "has a top ten hit in " + Regions.Name(hit.Region));
        Note<TourEnded>(tour => $"has been on tour for {tour.Weeks} weeks");
        Note<CareerLevelIncreased>(level => "is a " + level.Name);
        // Money is added up rather than met, so it bypasses the set and each movement counts.
        StatsHooks.On<MoneyMoved>(money => current?.Book(money.Label ?? "", money.Amount));

        // The null check also skips the call of what, so no text is built before there is a
        // chronicle.
        static void Note<T>(Func<T, string> what) => StatsHooks.On<T>(happening => current?.Meet(what(happening)));
    }

    /// <summary>Tells each week what home said.</summary>
    public bool TellsWeeks { get; init; }

    /// <summary>What the next stage still asks for, as the player reads it.</summary>
    public static List<string> Missing => [.. Demands.Split("\n• ").Where(line => line.Contains("<sprite index=1>")).Select(line => line.Split(" <")[0])];

    /// <summary>All that the next stage asks for, also what is there already.</summary>
    public static string Demands => Requirements() ?? "";

    private static string Date => $"Y{GameManager.year} W{GameManager.week}";

    /// <summary>Something that the player can do, or that happens to them.</summary>
    public void Meet(string what)
    {
        // Add returns false for a known text, which keeps a yearly repetition, such as another
        // award at the same show, out of the news.
        if (met.Add(what))
            news.Add(what);
    }

    public void MeetStory(string title)
    {
        // Stories are only counted, so that their titles don't crowd out the other news of the
        // year.
        if (met.Add("Story: " + title))
            stories++;
    }

    /// <summary>What the player has done since the last Monday.</summary>
    public void Spend(string way)
    {
        // The first part of the path names the activity, except that "Record & Release/Album"
        // counts as "Album", because the first part alone would not tell what was made. An empty
        // path counts as "Booked".
        var steps = way.Split('/', StringSplitOptions.RemoveEmptyEntries);
        var activity = steps.Length == 0 ? "Booked" : steps[0] is "Record & Release" ? steps[1] : steps[0];
        spent[activity] = spent.GetValueOrDefault(activity) + 1;
        (leastHealth, leastHappiness) = (Math.Min(leastHealth, Attributes.health), Math.Min(leastHappiness, Attributes.happiness));
    }

    /// <summary>What home says, before the player does it.</summary>
    public void Follow(NextStage.Step step)
    {
        // The wording in Did goes first; Text stands in where it is empty.
        said.Add((step.Did == "" ? step.Text : step.Did, GameManager.weekTotal));
        if (TellsWeeks)
        {
            Console.WriteLine($"{name} | {Date} | ${Attributes.money:0} health {Attributes.health:0} mood {Attributes.happiness:0} ideas {Attributes.creativity:0} XP {Experience.Left} known {LevelsManager.PopularityOfCareer:0.0} | {step.Text} / {step.Beside}");
        }
    }

    public void EndWeek()
    {
        // Runs before this week's demands are counted, so the weeks waited belong to the stage
        // that was left and the new stage starts from nothing.
        if (stage != LevelsManager.StageOfCareer())
        {
            // An empty stage means that no week has ended yet, so the stage a career begins with
            // is not reported as a change.
            if (stage != "")
            {
                Console.WriteLine($"{name} | {Date} | {stage} -> {LevelsManager.StageOfCareer()} after waiting for {Longest(waited)}{Said}");
                stages.Add($"{LevelsManager.StageOfCareer()} {Date}");
            }
            stage = LevelsManager.StageOfCareer();
            waited.Clear();
            said.Clear();
        }
        if (AchievementManager.playerStats.CareerType != CareerKind.Artist)
            MeetWork();
        // The query is only run until the first request is found. The week has already moved on
        // when this is called, hence one less.
        if (firstRequest == "none" && Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Invites WHERE InviteType = 'Work Request')") == 1)
            firstRequest = $"week {GameManager.weekTotal - 1}";
        // A demand gains a week each time it is still missing. One that is met for a while keeps
        // its count and goes on from there.
        foreach (var demand in Missing)
            waited[demand] = waited.GetValueOrDefault(demand) + 1;
        // Without a home screen the list is empty and nothing is met.
        foreach (var door in HomeScreen.instance?.Object.Below<HomeEntry>().Where(door => door.Active) ?? [])
            Meet(door.Text);
        foreach (var invitation in Db.Query<string>("SELECT DISTINCT InviteType FROM Invites"))
            Meet("is invited: " + invitation);
        // A peak of 0 means that nothing has charted. The three marks below are independent, so a
        // career whose first place is a 1 prints all three lines in the same week.
        var (peak, region) = BestPlace();
        if (peak > 0 && met.Add("a chart"))
            Console.WriteLine($"{name} | {Date} | first on a chart: {peak} ({region})");
        if (peak is > 0 and <= 10 && met.Add("a top ten"))
            Console.WriteLine($"{name} | {Date} | FIRST TOP TEN: {peak} ({region})");
        if (peak == 1 && met.Add("number one"))
            Console.WriteLine($"{name} | {Date} | FIRST NUMBER ONE ({region})");
    }

    /// <summary>What somebody who works for others has to tell.</summary>
    private void MeetWork()
    {
        // Each row is a finished sentence, and a changed number makes a new one: "1 awards for
        // songs of others" and later "2 awards for songs of others" are both news.
        foreach (var what in Db.Query<string>("""
            SELECT 'writes at ' || CampName FROM SongwritingCampAttendance JOIN SongwritingCamps USING (CampID) WHERE Status = 'Completed'
            UNION SELECT 'joins ' || TeamName FROM PlayerTeams JOIN Teams USING (TeamID)
            UNION SELECT CAST(Value AS INTEGER) || ' awards for songs of others' FROM PlayerStats WHERE StatName IN ('songwriter.songsWrittenThatWonAwards', 'producer.producedAwardWinner') AND Value > 0
            UNION SELECT 'studio: ' || CurrentLevel FROM PlayerStudio WHERE CurrentLevel > 0
            """))
        {
            Meet(what);
        }
    }

    /// <summary>
    /// Takes the year as a parameter because the game's own year has already moved on when the
    /// caller notices the change.
    /// </summary>
    public void EndYear(int year)
    {
        var (peak, region) = BestPlace();
        // The longest waits cover the whole stage, also where it began in an earlier year; the
        // news and the stories are those of this year only.
        Console.WriteLine($"{name} | YEAR {year} | {stage} | misses {string.Join("; ", Missing)} | longest {Longest(waited)}{Said} | best place {peak} ({region}) | cash {Attributes.money:N0} | known {LevelsManager.PopularityOfCareer:0} | fans {Attributes.Followers:N0} | talent {Attributes.talent}"
            + $" | records {Records()} | label {Attributes.recordLabel} | new {news.Count} + {stories} stories: {string.Join(", ", news.Take(MostNamed))}");
        // The eight largest sums by size, whatever their sign, so big costs stand beside big
        // income.
        Console.WriteLine($"{name} | money {string.Join(", ", books.OrderByDescending(entry => Math.Abs(entry.Value)).Take(8).Select(entry => $"{entry.Key.Label} {entry.Value:N0}"))}");
        Console.WriteLine($"{name} | earned by records {Earned("Single", "Album", "Streaming", "Music Video", "Advance"):N0}, by gigs {Earned("Tour"):N0}");
        Console.WriteLine($"{name} | turns {string.Join(", ", spent.OrderByDescending(entry => entry.Value).Select(entry => $"{entry.Key} {entry.Value}"))} | least health {leastHealth:0}, happiness {leastHappiness:0} | longest number one {LongestNumberOne()}");
        news.Clear();
        books.Clear();
        spent.Clear();
        // Back to 100 so that next year's lows are its own. The lowest cash is left alone, as Sum
        // tells it for the whole career.
        leastHealth = leastHappiness = 100;
        stories = 0;
    }

    /// <summary>
    /// Sums the income side only; costs under the same label are left out, and a label without
    /// income adds 0.
    /// </summary>
    private long Earned(params string[] labels) => labels.Sum(label => books.GetValueOrDefault((label, true)));

    private void Book(string label, float amount)
    {
        // An amount of 500 and one of -200 for "Tour" become two entries, 500 and -200, not 300.
        // The cast drops fractions from each movement before it is added.
        books[(label, amount > 0)] = books.GetValueOrDefault((label, amount > 0)) + (long)amount;
        leastCash = Math.Min(leastCash, Attributes.money);
    }

    /// <summary>Whether somebody could live by it: what matters most to a career that begins.</summary>
    public void Sum() => Console.WriteLine($"{name} | LIFE | lowest cash ${leastCash:N0} | first request {firstRequest} | stages {(stages.Count == 0 ? "none" : string.Join(", ", stages))}");

    /// <summary>
    /// Songwriters and producers have ladders of their own; the other careers, TripleThreat
    /// included, use the general one. A null result becomes an empty text in Demands, so nothing is
    /// missing then.
    /// </summary>
    private static string? Requirements() => AchievementManager.playerStats.CareerType switch
    {
        CareerKind.Songwriter => SongwriterLevelsManager.instance.GetNextLevelRequirements(),
        CareerKind.Producer => ProducerLevelsManager.instance.GetNextLevelRequirements(),
        _ => LevelsManager.GetNextLevelRequirements()
    };

    /// <summary>For those who follow home.</summary>
    private string Said => said.Count == 0 ? "" : $" | home said {Longest(said.CountBy(step => step.What))}";

    /// <summary>
    /// Names at most three entries, the longest first. It serves the demands waited for as well as
    /// the steps that home named, both counted in weeks.
    /// </summary>
    private static string Longest(IEnumerable<KeyValuePair<string, int>> weeks) => !weeks.Any() ? "nothing"
        : string.Join(", ", weeks.OrderByDescending(entry => entry.Value).Take(3).Select(entry => $"{entry.Key} ({entry.Value} weeks)"));

    /// <summary>
    /// One query for each region over the player's released discs, the player's songs, and singles
    /// by others that contain a song the player wrote. NULLIF removes the zeros, which would
    /// otherwise win as the minimum: 0, 12 and 7 give 7. Tuples compare by peak first, so equal
    /// peaks are settled by region code.
    /// </summary>
    private static (int Peak, string Region) BestPlace() => Regions.Codes.Select(code => (Peak: Db.ExecuteScalar<int>(
            $"""
            SELECT MIN(NULLIF(p, 0)) FROM (SELECT ChartPeak{code} AS p FROM AllDiscs WHERE Artist = ?1 AND Released = 1 UNION ALL SELECT ChartPeak{code} FROM AllSongs WHERE Band = ?1
                UNION ALL SELECT ChartPeak{code} FROM AllDiscs WHERE DiscFormat = 'Single' AND DiscID IN (SELECT DiscID FROM AllSongsDiscsNPCs JOIN AllSongs USING (SongID) WHERE PlayerWritten = 1 AND Band <> ?1))
            """, GameManager.bandName), code))
        .Where(place => place.Peak > 0).DefaultIfEmpty((0, "-")).Min();

    /// <summary>Of all acts' singles since the career began.</summary>
    private static string LongestNumberOne() => Db.ExecuteScalar<string>($"""
        SELECT weeks || ' weeks in ' || region || ': ' || Title || ' by ' || Artist FROM (
            {string.Join(" UNION ALL ", ChartPosition.Scopes.Select(scope => $"SELECT PeakWks{scope} + 1 AS weeks, '{scope}' AS region, Title, Artist FROM AllDiscs WHERE DiscFormat = 'Single' AND ChartPeak{scope} = 1 AND WkRelease > 0"))}
        ) ORDER BY weeks DESC LIMIT 1
        """) ?? "-";

    /// <summary>
    /// Gives one count for each format, such as "2 Album 5 Single".
    /// </summary>
    private static string Records() => string.Join(" ", Db.Query<string>(
        "SELECT COUNT(*) || ' ' || DiscFormat FROM AllDiscs WHERE Artist = ? AND Released = 1 GROUP BY DiscFormat ORDER BY DiscFormat", GameManager.bandName));
}
