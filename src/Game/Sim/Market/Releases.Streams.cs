/*
 * Turns each song's reviews, popularity and hype into the week's streams per platform and region,
 * with one SQL UPDATE for the player's band and another, run in slices of song ids, for everybody
 * else. Both texts are built when the class is initialised, from the same decay and history
 * fragments. SQLite computes every right-hand side from the row as it was before the statement, so
 * history columns take over the old numbers while new ones are written. Each run also ages its
 * songs by a week.
 */
namespace KEL;

/// <summary>The week's streams of every song, on each platform in each region.</summary>
public static partial class Releases
{
    /// <summary>
    /// WeeksModifier divides the streams, so a factor above 1 makes them shrink: 2 with a
    /// DecayFactor of 1.1 becomes 2.2. The last ramp week still uses DecayFactor, as the test sees
    /// RampWeeksLeft at 1 before it drops to 0; PostRampDecayFactor, where there is one, takes over
    /// a week later.
    /// </summary>
    private const string Decay = """
        WeeksModifier = MIN(WeeksModifier * CASE WHEN RampWeeksLeft > 0 THEN DecayFactor ELSE COALESCE(PostRampDecayFactor, DecayFactor) END, 100000),
        RampWeeksLeft = MAX(0, RampWeeksLeft - 1), Weeks = Weeks + 1
        """;

    private static readonly string ruveverivHistory = $"""
        StreamsFourWksAgo = COALESCE(StreamsThreeWksAgo, 0), StreamsThreeWksAgo = COALESCE(StreamsTwoWksAgo, 0),
        StreamsTwoWksAgo = COALESCE(StreamsLastWk, 0), StreamsLastWk = {Market.Each(r => $"COALESCE(StreamsLWRuveverivPremium{r}, 0)", " + ")}
        """;

    private static readonly string allStreams = Market.Each(r => Market.WeekStreams(r), " + ");

    private static readonly string revOdariStreams = Market.Each(r => "StreamsLWRevOdariPremium" + r, " + ");

    /// <summary>
    /// Static fields are initialised in the order they are written, and both builders read the
    /// fragments above; moved above them, these two would put empty text into the SQL.
    /// </summary>
    private static readonly string playerStreams = BuildPlayerStreamsSql();
    private static readonly string nonPlayerStreams = BuildNonPlayerStreamsSql();

    /// <summary>The streams of the player's own songs, with all that the public thinks of the player.</summary>
    public static void calculateStreamsv2()
    {
        DecayModel.AssignDecayProfiles();
        DecayModel.CheckTraitReveals();
        // The values fill the placeholders by position, in the order in which
        // BuildPlayerStreamsSql writes them: week, hype, mood, band.
        Career.Execute(playerStreams, [GameManager.weekTotal, HypeFactor(), .. MarketMood.ForStreams().Values, GameManager.bandName]);
    }

    public static void calculateNonPlayerStreamsv2() => RunAll(NonPlayerStreamSteps());

    /// <summary>The same in steps that each fit into a frame.</summary>
    public static IEnumerable<Action> NonPlayerStreamSteps() => InSlices("Songs", "SongID", nonPlayerStreams, GameManager.bandName);

    /// <summary>The streams of everybody else's songs; its values are the player's band and a range of song ids.</summary>
    public static string BuildNonPlayerStreamsSql()
    {
        var columns = new List<string>();
        foreach (var r in Regions.Codes)
        {
            columns.Add($"TrackLW{r} = TrackTW{r}, TrackTW{r} = NULL, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL");
            foreach (var p in Market.Platforms)
            {
                // Review, ThemeRating and Pop are percentages, and 1000000.0 undoes all three: 80,
                // 50 and 60 with Hype 1, a ceiling of 1,000,000 and a WeeksModifier of 1 give
                // 240,000 before the platform's modifier. FloorCap stops the divisor from growing
                // further.
                var streams = $"ROUND(((Review{r} * ThemeRating * Pop{r} * Hype{r} * COALESCE({p.Ceiling(r)}, 0))/(MIN(WeeksModifier, FloorCap) * 1000000.0)) * {p.Modifier})";
                columns.Add($"{p.Weekly}{r} = {streams}, {p.Total(r)} = IFNULL({p.Total(r)}, 0) + {streams}");
            }
            columns.Add($"extra{r} = extra{r} / 2");
        }
        // Both ends of the SongID range count, so slices must not overlap, or a song would stream
        // and age twice. A song marked as the player's but under another band's name belongs here,
        // since the player's statement takes only the current band.
        return $"""
            UPDATE Songs NOT INDEXED SET {string.Join(", ", columns)}, {Decay}, {ruveverivHistory},
                AllStreamsTwoWeeksAgo = AllStreamsLastWk, AllStreamsLastWk = {allStreams}, PreviousWkRevOdariStreams = {revOdariStreams}
            WHERE Released = true AND (Player = false OR Player = true AND Band != ?) AND isChartEligible = 1 AND SongID BETWEEN ? AND ?
            """;
    }

    /// <summary>A new year begins for the player's yearly stream counters.</summary>
    public static void EndOfYearReleaseCheck()
    {
        Career.Execute("""
            UPDATE Songs SET LastYearRuveveriv = ThisYearRuveveriv, ThisYearRuveveriv = 0, LastYearRavar = ThisYearRavar, ThisYearRavar = 0
            WHERE player = true AND Released = true
            """);
        var months = AchievementManager.playerStats.Ruveveriv;
        months.January = months.February = months.March = months.April = months.May = months.June = 0;
        months.July = months.August = months.September = months.October = months.November = months.December = 0;
    }

    private static string BuildPlayerStreamsSql()
    {
        var columns = new List<string>();
        foreach (var r in Regions.Codes)
        {
            columns.Add($"TrackLW{r} = TrackTW{r}, TrackTW{r} = NULL, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL");
            foreach (var p in Market.Platforms)
            {
                // With a Reach of 0.24, a ceiling of 1,000,000, Hype 1, Decay 2 and 500 extra
                // streams this gives 120,500; the three factors behind it apply after the
                // rounding. A NULL hasStreaming counts as available.
                var streams = $"""
                    (CASE WHEN {p.Listed} = true AND COALESCE(hasStreaming{r}, 1) = 1
                        THEN ROUND(song.Reach{r} * COALESCE({p.Ceiling(r)}, 0) * song.Hype{r} / song.Decay + extra{r})
                        ELSE 0 END * song.NewSingles * song.NewReleases * song.Standing)
                    """;
                columns.Add($"{p.Weekly}{r} = {streams}, {p.Total(r)} = CASE WHEN {p.Total(r)} IS NOT NULL THEN {p.Total(r)} + {streams} ELSE 0 END");
            }
            columns.Add($"extra{r} = extra{r} / 2");
        }

        // Weeks and the platform columns are read as the previous pass left them, so FirstWeek is
        // filled on the pass that finds Weeks at 1, and ThisYear grows by the streams stored a
        // pass earlier.
        string Counters(string stem, string platform)
        {
            var sum = Market.Sum(r => platform + r);
            return $"FirstWeek{stem} = CASE WHEN Weeks = 1 THEN {sum} ELSE FirstWeek{stem} END, ThisYear{stem} = COALESCE(ThisYear{stem}, 0) + {sum}";
        }

        // The song table works out the factors of a song once, as each stream expression appears
        // twice, for the week and for the total. A single of at most 24 weeks gets both NewSingles
        // and NewReleases. tBoost adds 0.5 to Hype for this pass only, because the update clears
        // it. In Reach a song that counts as a smash hit takes 90 in place of the region's
        // popularity.
        return $"""
            WITH song AS MATERIALIZED (
                SELECT SongID AS id, MIN(WeeksModifier, FloorCap) AS Decay,
                    CASE WHEN Single = true AND Weeks <= 24 THEN now.NewSingles ELSE 1 END AS NewSingles,
                    CASE WHEN Weeks <= 24 THEN now.NewReleases ELSE 1 END AS NewReleases,
                    {StandingCase("now.SmashHit", "now.NonFlop")} AS Standing,
                    {Market.Each(r => $"CASE WHEN tBoost = true THEN Hype{r} + 0.5 ELSE Hype{r} END AS Hype{r}")},
                    {Market.Each(r => $"""
                        (Review{r} / 100.0) * (ThemeRating / 100.0) * COALESCE(AlbumHype, 1) * now.Hype
                        * CASE WHEN COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) >= now.Week THEN COALESCE(DavevErizezuvStreamModifier, 1.0) ELSE 1.0 END
                        * ({StandingCase("90", "now.Pop" + r, "now.Pop" + r)} / 100.0) AS Reach{r}
                        """)}
                FROM Songs, (SELECT ? AS Week, ? AS Hype, mood.* FROM {MarketMood.Table("mood")}) now
                WHERE Player = 1 AND isChartEligible = true AND Band = ?)
            UPDATE Songs SET {string.Join(", ", columns)}, {Decay}, {ruveverivHistory},
                tBoost = false, AllStreamsTwoWeeksAgo = COALESCE(AllStreamsLastWk, 0), AllStreamsLastWk = COALESCE({allStreams}, 0), PreviousWkRevOdariStreams = {revOdariStreams},
                {Counters("Ravar", "StreamsLWRavarPremium")}, {Counters("Ruveveriv", "StreamsLWRuveverivPremium")}
            FROM song WHERE SongID = song.id
            """;
    }

    /// <summary>The first standing that applies to a song decides; a smash hit is loved whoever sings it.</summary>
    private static string StandingCase(string smashHit, string ordinary, string? allOthers = null) => $"""
        CASE WHEN isNonLegacy = 1 OR isNonPrime = 1 THEN {allOthers ?? "now.NonLegacy"} WHEN isFlop = 1 THEN {allOthers ?? "now.Flop"}
            WHEN isViral = 1 THEN {allOthers ?? "now.Viral"} WHEN isOneHitWonder = 1 THEN {allOthers ?? "now.OneHitWonder"}
            WHEN isSmashHit = 1 THEN {smashHit} ELSE {ordinary} END
        """;

    /// <summary>How much more, or less, a hyped artist is listened to.</summary>
    private static decimal HypeFactor() => !GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? 1 : Attributes.GetArtistHype() switch
    {
        < 25 => 0.75m,
        < 75 => 1,
        < 90 => 1.25m,
        _ => 1.5m,
    };
}
