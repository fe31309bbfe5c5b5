/*
 * Works out how radio treats each disc in DiscsRadio, which has one set of columns per region. The
 * SQL is put together once from templates, with Market.Each repeating a piece for the regions.
 * RadioWeekly writes audiences, ranks and peaks; RotationScheduleChangesv2 then compares the new
 * audience with the previous one, moves the levels, takes old discs off the playlists and archives
 * those that nobody plays. It therefore needs the audience pass to have run before it.
 * RadioHypeChanges carries the audience over to the songs.
 */
namespace KEL;

/// <summary>What the network plays: on Thursdays every disc's audience and rank, on Saturdays its rotation.</summary>
public static partial class Radio
{
    /// <summary>
    /// Has to stand above writeAudience: static fields are set in the order of the text, and
    /// Audience reads this one while that string is built. A region without an entry would make the
    /// class fail to initialise. The scales are text, so they enter the SQL with a decimal point in
    /// any culture.
    /// </summary>
    private static readonly Dictionary<string, string> regionScales = new()
    {
        ["Local"] = "0.1", ["USA"] = "0.3", ["UK"] = "0.09", ["EU"] = "0.2", ["CA"] = "0.1", ["OC"] = "0.04", ["JP"] = "0.11", ["SK"] = "0.07", ["AF"] = "0.17"
    };

    // The curve peaks near a disc's fifteenth week and earlier, the more it was streamed. A known act has a wider audience from the first week on.
    // After a halftime show that went wrong nobody plays the headliner.
    private static readonly string writeAudience = $"""
        WITH pushes AS (
            SELECT DiscID, Region, SUM(CASE RotationLevel WHEN 0 THEN 1.0 WHEN 1 THEN 2.0 WHEN 2 THEN 5.0 WHEN 3 THEN 10.0 ELSE 0 END) AS Gain
            FROM RadioPayola WHERE isCompleted = 0 GROUP BY DiscID, Region),
        audience AS (
            SELECT r.DiscID, {Market.Each(Audience)} FROM DiscsRadio r JOIN Discs d ON d.DiscID = r.DiscID
                JOIN (SELECT DiscID, {ShowAftermath.RadioSql("?1")} AS Share FROM Discs) show ON show.DiscID = r.DiscID),
        ranked AS (SELECT DiscID, {Market.Each(region => $"ROUND({region}, 3) AS {region}, RANK() OVER (ORDER BY {region} DESC) AS Rank{region}")} FROM audience)
        UPDATE DiscsRadio SET {Market.Each(region => $"""
            PreviousAudienceImpression_DIvavEdazu{region} = AudienceImpression_DIvavEdazu{region}, AudienceImpression_DIvavEdazu{region} = {region},
            RankLW_DIvavEdazu{region} = RankTW_DIvavEdazu{region}, RankTW_DIvavEdazu{region} = Rank{region},
            PeakWks_DIvavEdazu{region} = CASE WHEN PeakRank_DIvavEdazu{region} < Rank{region} THEN PeakWks_DIvavEdazu{region}
                WHEN PeakRank_DIvavEdazu{region} = Rank{region} THEN COALESCE(PeakWks_DIvavEdazu{region}, 0) + 1 ELSE 1 END,
            PeakRank_DIvavEdazu{region} = MIN(COALESCE(PeakRank_DIvavEdazu{region}, Rank{region}), Rank{region}),
            PreviousRotationLevel_DIvavEdazu{region} = CurrentRotationLevel_DIvavEdazu{region},
            TotalAudienceImpression_DIvavEdazu{region} = ROUND(COALESCE(TotalAudienceImpression_DIvavEdazu{region}, 0) + {region}, 3), CurrPoints_DIvavEdazu{region} = {region}
            """)}
        FROM ranked WHERE ranked.DiscID = DiscsRadio.DiscID AND ({Market.Each(region => $"isPlaylistedOnDIvavEdazu{region} = 1", " OR ")})
        """;

    /// <summary>
    /// Has no WHERE, so week counts and levels are worked out for all rows, also in regions that
    /// don't play the disc.
    /// </summary>
    private static readonly string changeRotation = $"UPDATE DiscsRadio SET {Market.Each(Rotation)}";

    /// <summary>
    /// Both assignments see the row as it was before the update, so the date is written only where
    /// the disc was still on the playlist. Each region brings one ? for that date.
    /// </summary>
    private static readonly string delist = $"""
        UPDATE DiscsRadio SET {Market.Each(region => $"""
            DateRemovedDIvavEdazu{region} = CASE WHEN {IsOver(region)} AND isPlaylistedOnDIvavEdazu{region} = 1 THEN ? ELSE DateRemovedDIvavEdazu{region} END,
            isPlaylistedOnDIvavEdazu{region} = CASE WHEN {IsOver(region)} THEN 0 ELSE isPlaylistedOnDIvavEdazu{region} END
            """)}
        WHERE {Market.Each(IsOver, " OR ")}
        """;

    /// <summary>
    /// True for a disc without running payola that no region plays; a NULL flag counts as not
    /// playing.
    /// </summary>
    private static readonly string offAir =
        $"COALESCE(hasPayolaActive, 0) = 0 AND {Market.Each(region => $"COALESCE(isPlaylistedOnDIvavEdazu{region}, 0) = 0", " AND ")}";

    /// <summary>
    /// The random part runs from 0 to 0.49, so an audience of 60 gives a hype of 4.00 to 4.49, and
    /// a missing audience 1.00 to 1.49. The text ends within its WHERE so that ArchiveRadioSongs
    /// can add a condition.
    /// </summary>
    private static readonly string writeHype = $"""
        UPDATE Songs SET {Market.Each(region => $"""
            Hype{region} = CASE WHEN AudienceImpression_DIvavEdazu{region} > 75 THEN 5 WHEN AudienceImpression_DIvavEdazu{region} > 50 THEN 4
                WHEN AudienceImpression_DIvavEdazu{region} > 20 THEN 3 WHEN AudienceImpression_DIvavEdazu{region} > 10 THEN 2 ELSE 1 END + abs(random() % 50) / 100.0
            """)}
        FROM DiscsRadio r WHERE r.SongID = Songs.SongID
        """;

    /// <summary>The Thursday pass.</summary>
    public static void RadioWeekly()
    {
        // Goes first, because OverplayedCheck counts the audiences that it writes.
        CalculateRadioAudience();
        OverplayedCheck();
        PaidPromotion.Reveal("Radio", () => new CheaterOpinion());
    }

    public static void CalculateRadioAudience() => Db.Execute(writeAudience, GameManager.weekTotal);

    /// <summary>The Saturday pass: levels move with the audience, and what ran for a year without one leaves the air.</summary>
    public static void RotationScheduleChangesv2()
    {
        // The order matters: delist looks for the level 7 and the week count that this writes, and
        // archiving takes the rows that delist leaves without a region.
        Db.Execute(changeRotation);
        // One date for each region's ? in delist.
        Db.Execute(delist, Enumerable.Repeat<object?>(StoredDate.Today, Regions.Codes.Count).ToArray());
        ArchiveRadioSongs();
    }

    /// <summary>Who hears a song on the radio streams it.</summary>
    public static void RadioHypeChanges() => Db.Execute(writeHype);

    public static void OverplayedCheck()
    {
        // While the opinion lasts, it isn't added a second time.
        if (PublicOpinionsManager.IsOpinionActive<OverplayedOpinion>())
            return;
        var start = GetStartDateOfPastWeeks(WeeksOpen, GameManager.week, GameManager.year);
        // Counts discs, not places: one that reaches 20 in three regions is still one, as the
        // regions are joined by OR. It must have been added there within the last WeeksOpen weeks.
        // The fourth such disc brings the opinion.
        var heard = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM DiscsRadio WHERE isPlayer = true AND ({Market.Each(region => $"AudienceImpression_DIvavEdazu{region} >= 20 AND DateAddedDIvavEdazu{region} >= '{start}'", " OR ")})");
        if (heard > 3)
            PublicOpinionsManager.AddOpinion(new OverplayedOpinion());
    }

    /// <summary>The region's radio chart, or those on it that a style has.</summary>
    public static List<Discs> getTop40Songs(string region, string? style = null)
    {
        // The code becomes part of column names, so an unknown one throws before the query is
        // built.
        CheckRegion(region);
        var fits = GetGenreString(style) is { } genres ? "AND d." + genres : "";
        return Db.Query<Discs>($"""
            SELECT d.RecordCompanyId, d.DiscID, d.Title, d.DiscFormat, d.Genre, d.Artist, r.CurrentRotationLevel_DIvavEdazu{region} AS RotationLevel,
                r.AudienceImpression_DIvavEdazu{region} AS AudienceImpressions, r.RankTW_DIvavEdazu{region} AS tPos, r.RankLW_DIvavEdazu{region} AS ChartLW,
                r.WoC_DIvavEdazu{region} AS ChartWk, r.PeakRank_DIvavEdazu{region} AS ChartPeak
            FROM Discs d JOIN DiscsRadio r ON r.DiscID = d.DiscID WHERE d.DiscFormat = 'Single' AND r.RankTW_DIvavEdazu{region} <= 100 {fits} ORDER BY r.RankTW_DIvavEdazu{region}
            """);
    }

    /// <summary>A condition on the genres of a style; none without a style.</summary>
    public static string? GetGenreString(string? style)
    {
        if (string.IsNullOrEmpty(style))
            return null;
        // quote() returns each genre as an SQL literal, ready to be joined. A style without genres
        // gives an empty list, which SQLite accepts and which matches nothing.
        var genres = Catalogue.Query<string>("SELECT quote(Genre) FROM genrestostyles WHERE Style = ?", style);
        return $"Genre IN ({string.Join(",", genres)})";
    }

    private static void ArchiveRadioSongs()
    {
        // Nobody hears them any more, so nobody goes and streams them for it.
        Db.Execute($"UPDATE DiscsRadio SET {Market.Each(region => $"AudienceImpression_DIvavEdazu{region} = 0")} WHERE {offAir}");
        // Runs after the audience is set to 0, which brings the hype down to its lowest step, and
        // before the rows are deleted, since it reads the audience from them.
        Db.Execute($"{writeHype} AND {offAir}");
        var columns = Releases.GetSharedArchiveColumnList("DiscsRadio", "DiscsRadioArchive");
        // Copies before the DELETE, with the same condition, so that the same rows go over.
        Db.Execute($"INSERT INTO DiscsRadioArchive ({columns}) SELECT {columns} FROM DiscsRadio WHERE {offAir}");
        Db.Execute($"DELETE FROM DiscsRadio WHERE {offAir}");
    }

    private static string Audience(string region)
    {
        // Streams of last week in millions; # stands for the region and is replaced below.
        const string streams = "MAX(COALESCE(d.StreamsLW#, 0), 0) / 1000000.0";
        // A bell curve over the weeks plus a small base. With popularity 50, review 80 and 20
        // million streams it peaks in week 15 - 1 = 14 at 30 + 40, plus 2 + 1, which is 73. A
        // better review also widens it: the spread here is 1 + 4 = 5 weeks.
        var curve = $"(0.6 * d.Pop{region} + 0.5 * d.Review{region}) * EXP(-POWER(d.Wks - (15 - 0.05 * {streams.Replace("#", region)}), 2) / (2 * POWER(1 + 0.05 * d.Review{region}, 2))) + 2 + 0.02 * d.Pop{region}";
        // Levels 0 to 5 multiply by 2.5, 6 by 5, and 7 silences the disc; a missing level leaves
        // the curve as it is. The 73 above become 73 * 2.5 * 0.3 = 54.75 in the USA.
        var level = $"CASE r.CurrentRotationLevel_DIvavEdazu{region} WHEN 6 THEN 5 WHEN 7 THEN 0 ELSE CASE WHEN r.CurrentRotationLevel_DIvavEdazu{region} BETWEEN 0 AND 5 THEN 2.5 ELSE 1 END END";
        // Added after the multiplications, so paid airplay isn't scaled by region, level or show.
        // It still needs a place on the playlist and a share above 0.
        var push = $"COALESCE((SELECT Gain FROM pushes p WHERE p.DiscID = r.DiscID AND p.Region = '{region}'), 0)";
        return $"CASE WHEN r.isPlaylistedOnDIvavEdazu{region} = 1 AND show.Share > 0 THEN COALESCE(({curve}) * ({level}) * {regionScales[region]}, 0) * show.Share + {push} ELSE 0 END AS {region}";
    }

    private static string Rotation(string region)
    {
        var (audience, before) = ($"AudienceImpression_DIvavEdazu{region}", $"PreviousAudienceImpression_DIvavEdazu{region}");
        var (weeks, level) = ($"WoC_DIvavEdazu{region}", $"CurrentRotationLevel_DIvavEdazu{region}");
        // The change in percent: from 10 to 12 is 20. A previous audience of 0 counts as no
        // change.
        var change = $"(CASE WHEN {before} = 0 THEN 0 ELSE ({audience} - {before}) * 100.0 / {before} END)";
        // The first WHEN that fits wins, and {weeks} is still the old count there: a disc at 52 is
        // written as 53 but passes the test for more than 52 only a week later. Level 1 with an
        // audience rising from 10 to 12 goes to 2. Running payola keeps a disc from being set to
        // 7.
        return $"""
            {weeks} = CASE WHEN {weeks} IS NULL THEN 1 WHEN isPlaylistedOnDIvavEdazu{region} = 1 THEN {weeks} + 1 ELSE {weeks} END,
            {level} = CASE WHEN COALESCE(hasPayolaActive, 0) = 0 AND {weeks} > 52 AND {audience} < 10 THEN 7
                WHEN {audience} > 50 THEN 3
                WHEN {audience} > 20 AND COALESCE({level}, 0) <> 5 THEN 2
                WHEN COALESCE({level}, 0) BETWEEN 0 AND 3 AND {change} >= 20 THEN COALESCE({level}, 0) + 1
                WHEN {level} IN (2, 3) AND {change} <= -30 THEN {level} - 1
                WHEN {weeks} > 52 THEN 5
                ELSE COALESCE({level}, 0) END
            """;
    }

    /// <summary>
    /// Level 7 alone isn't enough, as PullFromRadio sets it at any age.
    /// </summary>
    private static string IsOver(string region) => $"(WoC_DIvavEdazu{region} > 52 AND CurrentRotationLevel_DIvavEdazu{region} = 7)";
}
