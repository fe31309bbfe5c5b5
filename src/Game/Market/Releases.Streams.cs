namespace KEL;

/// <summary>
/// The week's streams of every song, on each platform in each region. A row of songs has some 850 columns, and writing it is
/// what costs: so the week's values are worked out once, and the totals that follow from them are written with them.
/// </summary>
public static partial class Releases
{
    private static readonly string playerStreams = BuildPlayerStreamsSql();
    private static readonly string nonPlayerStreams = BuildNonPlayerStreamsSql();

    /// <summary>The streams of the player's own songs, with all that the public thinks of the player. A push lasts a week, a bought place on a playlist longer.</summary>
    public static void calculateStreamsv2()
    {
        DecayModel.AssignDecayProfiles();
        DecayModel.CheckTraitReveals();
        Db.Execute(playerStreams, [GameManager.weekTotal, HypeFactor(), .. MarketMood.ForStreams().Values, GameManager.bandName]);
        Db.Execute("UPDATE Songs SET tBoost = true WHERE SongID IN (SELECT songId FROM songstoplaylists WHERE paidUntil > ?)", GameManager.weekTotal + 1);
    }

    public static void calculateNonPlayerStreamsv2() => Slices.Run(NonPlayerStreamSteps());

    /// <summary>The week's streams of all other acts, in steps that each fit into a frame.</summary>
    public static IEnumerable<Action> NonPlayerStreamSteps() => Slices.Of("Songs", "SongID", nonPlayerStreams, GameManager.bandName);

    /// <summary>The streams of everybody else's songs; its values are the player's band and a range of song ids.</summary>
    public static string BuildNonPlayerStreamsSql() => $"""
        WITH week AS MATERIALIZED (
            SELECT SongID AS id, {EachPlatform((p, r) => $"""
                ROUND(((Review{r} * ThemeRating * Pop{r} * Hype{r} * COALESCE({p.Ceiling(r)}, 0))/(MIN(WeeksModifier, FloorCap) * 1000000.0)) * {p.Modifier}) AS {p.Name}{r}
                """)}
            FROM Songs NOT INDEXED
            WHERE Released = true AND (Player = false OR Player = true AND Band != ?) AND isChartEligible = 1 AND SongID BETWEEN ? AND ?)
        UPDATE Songs SET {EachPlatform((p, r) => $"{p.Total(r)} = IFNULL({p.Total(r)}, 0) + week.{p.Name}{r}")},
            {SongWeek}, AllStreamsTwoWeeksAgo = AllStreamsLastWk, AllStreamsLastWk = {Market.Each(r => Market.WeekStreams(r), " + ")}
        FROM week WHERE SongID = week.id
        """;

    /// <summary>A new year begins for the player's yearly stream counters.</summary>
    public static void EndOfYearReleaseCheck()
    {
        Db.Execute("""
            UPDATE Songs SET LastYearRuveveriv = ThisYearRuveveriv, ThisYearRuveveriv = 0, LastYearRavar = ThisYearRavar, ThisYearRavar = 0
            WHERE player = true AND Released = true
            """);
        var months = AchievementManager.playerStats.Ruveveriv;
        months.January = months.February = months.March = months.April = months.May = months.June = 0;
        months.July = months.August = months.September = months.October = months.November = months.December = 0;
        months.biggestStreamWeek = 0;
    }

    private static string BuildPlayerStreamsSql()
    {
        string Counters(string stem, string platform)
        {
            var sum = Market.Sum(r => platform + r);
            return $"FirstWeek{stem} = CASE WHEN Weeks = 1 THEN {sum} ELSE FirstWeek{stem} END, ThisYear{stem} = COALESCE(ThisYear{stem}, 0) + {sum}";
        }

        return $"""
            WITH song AS MATERIALIZED (
                SELECT SongID AS id, MIN(WeeksModifier, FloorCap) AS Decay,
                    CASE WHEN Single = true AND Weeks <= 24 THEN now.NewSingles ELSE 1 END AS NewSingles,
                    CASE WHEN Weeks <= 24 THEN now.NewReleases ELSE 1 END AS NewReleases,
                    {StandingCase("now.SmashHit", "now.NonFlop")} AS Standing,
                    {Market.Each(r => $"CASE WHEN tBoost = true THEN Hype{r} + 0.5 ELSE Hype{r} END AS Hype{r}")},
                    {Market.Each(r => $"""
                        (Review{r} / 100.0) * (ThemeRating / 100.0) * COALESCE(AlbumHype, 1) * now.Hype
                        * {ShowAftermath.StreamingSql("now.Week")}
                        * ({StandingCase("90", "now.Pop" + r, "now.Pop" + r)} / 100.0) AS Reach{r}
                        """)}
                FROM Songs, (SELECT ? AS Week, ? AS Hype, mood.* FROM {MarketMood.Table("mood")}) now
                WHERE Player = 1 AND isChartEligible = true AND Band = ?),
            week AS MATERIALIZED (
                SELECT song.id, {EachPlatform((p, r) => $"""
                    CASE WHEN {p.Listed} = true AND COALESCE(hasStreaming{r}, 1) = 1
                        THEN ROUND(song.Reach{r} * COALESCE({p.Ceiling(r)}, 0) * song.Hype{r} / song.Decay + extra{r})
                        ELSE 0 END * song.NewSingles * song.NewReleases * song.Standing AS {p.Name}{r}
                    """)}
                FROM song JOIN Songs s ON s.SongID = song.id)
            UPDATE Songs SET {EachPlatform((p, r) => $"{p.Total(r)} = CASE WHEN {p.Total(r)} IS NOT NULL THEN {p.Total(r)} + week.{p.Name}{r} ELSE 0 END")},
                {SongWeek}, AllStreamsTwoWeeksAgo = COALESCE(AllStreamsLastWk, 0), AllStreamsLastWk = COALESCE({Market.Each(r => Market.WeekStreams(r), " + ")}, 0),
                {Counters("Ravar", "StreamsLWRavarPremium")}, {Counters("Ruveveriv", "StreamsLWRuveverivPremium")}, tBoost = false
            FROM week WHERE SongID = week.id
            """;
    }

    /// <summary>
    /// What the week does to any song, given its values in <c>week</c>. Last week's streams are still in the row here: the histories
    /// count them, the regions and totals count the new ones.
    /// </summary>
    private static string SongWeek
    {
        get
        {
            string Region(string r) =>
                "(" + string.Join(" + ", Market.Platforms.Select(p => p.Name == "Dudo" ? $"COALESCE(week.Dudo{r}, 0)" : $"week.{p.Name}{r}")) + ")";
            return $"""
                {EachPlatform((p, r) => $"{p.Weekly}{r} = week.{p.Name}{r}")},
                {Market.Each(r => $"""
                    {ChartPosition.OfTrack(r).Retire()}, TrackLW{r} = TrackTW{r}, TrackTW{r} = NULL, ChartLW{r} = ChartTW{r}, ChartTW{r} = NULL, extra{r} = extra{r} / 2,
                    StreamsLW{r} = {Region(r)}, TotalStreams{r} = TotalStreams{r} + {Region(r)}
                    """)},
                FirstWeekStreams = CASE WHEN Weeks = 0 THEN {Market.Each(Region, " + ")} ELSE FirstWeekStreams END,
                WeeksModifier = MIN(WeeksModifier * CASE WHEN RampWeeksLeft > 0 THEN DecayFactor ELSE COALESCE(PostRampDecayFactor, DecayFactor) END, {DecayModel.WeeksModifierCap}),
                RampWeeksLeft = MAX(0, RampWeeksLeft - 1), Weeks = Weeks + 1,
                {StreamingStatsSql.RuveverivHistoryAssignments}, PreviousWkRevOdariStreams = {Market.Each(r => "StreamsLWRevOdariPremium" + r, " + ")}
                """;
        }
    }

    private static string EachPlatform(Func<MarketPlatform, string, string> term) =>
        string.Join(", ", from region in Regions.Codes from platform in Market.Platforms select term(platform, region));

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
