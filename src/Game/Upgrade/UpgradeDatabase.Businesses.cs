/*
 * Lists the upgrade steps in ascending order of version, each with a short name and either SQL
 * text or a delegate. Businesses holds versions 113 to 170 and TodaysWorld those from 175 on; both
 * take the template database as the source of rows to copy. The methods further down do the work
 * of single steps or build pieces of their SQL. Many statements touch only rows whose value is
 * still empty, zero or out of range, so that progress in the player's career survives.
 */
namespace KEL;

/// <summary>Versions 113 to 209: the own label, festivals, camps and studio, the archive, planned rivals and the halftime show.</summary>
public partial class UpgradeDatabase
{
    /// <summary>
    /// Interpolated SQL is put together when this method is called, while the delegates read their
    /// data only when their step runs. The conditions matter as much as the values: step 141
    /// converts only stages above 10, so 65 becomes 7, and a second run would leave that 7 alone.
    /// </summary>
    private static Step[] Businesses(DataService template) =>
    [
        new(113, "the own label", () =>
        {
            Db.Execute("UPDATE bands SET isPlayerScouted = 0, prestige = 0");
            if (Attributes.GetArtistHype() <= 0)
                Attributes.AddArtistHype(null, 50);
        }),
        new(114, "newer bands and artists", () =>
        {
            Misc.InsertBands();
            Misc.InsertArtists();
        }),
        new(115, "streams of all platforms", "UPDATE songs SET AllStreamsLastWk = COALESCE(StreamsLastWk, 0) WHERE COALESCE(AllStreamsLastWk, 0) = 0"),
        new(118, "looks", () =>
        {
            Misc.UpdateMissingArtistModelsFromGameDatatoPlayerData();
            // Looks are matched by name. A member whose name has no model gets 0, and one who has
            // a CharID keeps it.
            Db.Execute("UPDATE bandmembers SET CharID = COALESCE((SELECT CharID FROM charmodels WHERE CharName = bandmembers.name LIMIT 1), 0) WHERE COALESCE(CharID, 0) = 0");
        }),
        new(123, "days of festival sets", DateFestivalSets),
        new(124, "lyrics and melody", "UPDATE songs SET Lyrics = ROUND(WrittenQuality), Melody = ROUND(WrittenQuality) WHERE Lyrics = 0 OR Melody = 0"),
        new(127, "skills of songwriters",
            "UPDATE bandmembers SET lyrics = ABS(RANDOM()) % 31, melody = ABS(RANDOM()) % 31, energy = ABS(RANDOM()) % 31 WHERE lyrics = 0 OR melody = 0 OR energy = 0"),
        new(128, "vibes", string.Join("; ",
            ((string[])["bandmembers", "bands", "artists"]).Select(table => $"UPDATE {table} SET {Vibes(71)} WHERE skillChill = 0"))),
        new(132, "songwriters", $"""
            UPDATE Songwriters SET {Vibes(101)} WHERE skillChill = 0 AND skillLowkey = 0 AND skillBalanced = 0 AND skillHype = 0 AND skillRage = 0;
            UPDATE songs SET SongwriterID = CollaboratorID, SongwriterName = CollaboratorName WHERE CollaboratorID IS NOT NULL AND SongwriterID IS NULL
            """),
        new(140, "songwriting camps", () =>
        {
            // Copies only into an empty table, so that camps already there are neither doubled nor
            // replaced.
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SongwritingCamps") == 0)
                CopyRows(template, "SongwritingCamps");
        }),
        new(141, "who may join a camp", """
            UPDATE SongwritingCamps SET MinCareerStage = CASE WHEN MinCareerStage >= 80 THEN 9 WHEN MinCareerStage >= 60 THEN 7 WHEN MinCareerStage >= 40 THEN 4
                WHEN MinCareerStage >= 20 THEN 2 ELSE 1 END WHERE MinCareerStage > 10
            """),
        new(150, "where samples are used", "DELETE FROM SampleUsage WHERE SongID NOT IN (SELECT SongID FROM songs)"),
        new(151, "samples for sale", "DELETE FROM SamplesMarketplace"),
        new(157, "cards to choose from", () =>
        {
            Db.Execute("UPDATE GameEvents SET ChoiceDisplayMode = 'cards', TwoStepNextEvent = 'Which path calls to you?' WHERE Id IN (600, 601, 602) AND ChoiceDisplayMode IS NULL");
            Misc.UpdateGameEventsForCardChoices();
        }),
        new(166, "the player as producer", () =>
        {
            // Without a band name there is no producer to compare with, and songs that have no
            // producer's name must not be marked.
            if (!string.IsNullOrEmpty(GameManager.bandName))
                Db.Execute("UPDATE songs SET PlayerProduced = 1 WHERE ProducerName = ?", GameManager.bandName);
        }),
        new(170, "deluxe albums on the charts", $"""
            UPDATE Discs SET GroupDiscID = DiscID WHERE COALESCE(GroupDiscID, 0) = 0 AND DiscID IN (SELECT ParentDiscID FROM Discs WHERE ParentDiscID > 0);
            UPDATE Discs SET GroupDiscID = ParentDiscID WHERE COALESCE(GroupDiscID, 0) = 0 AND ParentDiscID > 0;
            UPDATE Discs SET {string.Join(", ", ChartAreas.Select(area => $"ChartTW{area} = 0"))} WHERE isDeluxe = 1 AND ParentDiscID > 0
            """)
    ];

    private static Step[] TodaysWorld(DataService template) =>
    [
        new(175, "weeks on the charts", CountChartWeeks),
        new(180, "planned rivals", () => SeedPlannedNpcCanon(template)),
        new(199, "how songs age", "UPDATE songs SET PostRampDecayFactor = 1.09 WHERE Released = 1"),
        new(203, "influence of labels", WeighLabels),
        new(204, "names of genres", () =>
        {
            (string Table, string Column)[] places =
            [
                ("PlannedNpcArtists", "Genre"), ("bands", "genre"), ("songs", "Genre"), ("Discs", "Genre"), ("SongsArchive", "Genre"),
                ("DiscsArchive", "Genre"), ("ScoutedBands", "Genre"), ("ProposedSongs", "Genre"), ("SongsMarketplace", "Genre"), ("artists", "genre"),
                ("artists_chart", "Genre"), ("demo", "Genre"), ("learnedgenres", "genre"), ("DavevErizezuvFootballGameGuests", "Genre")
            ];
            // The list pairs each table with its own column; a table that isn't in it keeps its
            // stored names in this step.
            foreach (var (table, column) in places)
                NormalizeStoredGenreAliases(table, column);
        }),
        new(205, "how well hired members play live", "UPDATE bandmembers SET live = (SELECT CAST(AVG(live) AS INTEGER) FROM bandmembers) WHERE live IS NULL"),
        // Every team was stored as active while that meant nothing.
        new(206, "active teams", "UPDATE Teams SET IsActive = 0"),
        new(207, "dates, credits and sleeves", MendRows),
        // Songs that the player had bought back fell to their former label again, whoever put them out. Deluxe editions of a refused album had no chart.
        new(208, "masters and editions", $"""
            UPDATE Songs SET RecordCompanyId =
                COALESCE((SELECT COALESCE(d.RecordCompanyId, 0) {RecordsOfSong} ORDER BY d.WkRelease, d.DiscID LIMIT 1), RecordCompanyId)
            WHERE Player = 1 AND COALESCE(ownsMasters, 0) = 0 AND RecordCompanyId <> 0
                AND RecordCompanyId NOT IN (SELECT COALESCE(d.RecordCompanyId, 0) {RecordsOfSong});
            UPDATE Discs SET ParentDiscID = NULL, GroupDiscID = NULL WHERE ParentDiscID > 0 AND ParentDiscID NOT IN (SELECT DiscID FROM AllDiscs)
            """),
        new(209, "names of awards and labels, a manager's posts, bandmates' faces", () =>
        {
            FollowNames();
            EarlierFaces.Keep();
            // Emptied first, because the template's posts replace the old ones instead of joining
            // them.
            Db.Execute("DELETE FROM VedizaContentPosts");
            CopyRows(template, "VedizaContentPosts");
        })
    ];

    /// <summary>
    /// Works only inside a statement on Songs, whose current row it refers to. It starts at FROM so
    /// that step 208 can use it twice: to find the label of the earliest released record, and to
    /// test whether the present label put out any. For a song without a released record the first
    /// query gives NULL, and the label stays.
    /// </summary>
    private const string RecordsOfSong = "FROM AllSongsDiscs l JOIN AllDiscs d ON d.DiscID = l.DiscID WHERE l.SongID = Songs.SongID AND d.Released = 1";

    /// <summary>
    /// Endings of the chart columns. Some columns exist for the regions alone, and statements on
    /// those use Regions.Codes instead.
    /// </summary>
    private static IEnumerable<string> ChartAreas => [.. Regions.Codes, "Global", "GlobalExcUSA"];

    /// <summary>
    /// Gives five assignments for a SET clause, each with its own random number per row from 0 to
    /// end - 1: Vibes(71) gives 0 to 70, Vibes(101) gives 0 to 100.
    /// </summary>
    private static string Vibes(int end) =>
        string.Join(", ", ((string[])["Chill", "Lowkey", "Balanced", "Hype", "Rage"]).Select(vibe => $"skill{vibe} = ABS(RANDOM()) % {end}"));

    /// <summary>A booking and an invitation once named the slot only.</summary>
    private static void DateFestivalSets()
    {
        foreach (var slot in Catalogue.Query<FestivalLineupSlot>("SELECT SlotID, Day FROM FestivalLineupSlots"))
        {
            foreach (var table in (string[])["FestivalLineupInstances", "FestivalInvites"])
            {
                // The first day of a festival is day 1, so a slot on day 3 of one that starts on 4
                // July gets "+2 days", which is 6 July. A day of 0 counts as the first. Dates that
                // are already set stay.
                Db.Execute($"""
                    UPDATE {table} SET PerformanceDate = (SELECT date(StartDate, ?) FROM FestivalInstances f WHERE f.InstanceID = {table}.InstanceID)
                    WHERE SlotID = ? AND COALESCE(PerformanceDate, '') = ''
                    """, $"+{Math.Max(slot.Day - 1, 0)} days", slot.SlotID);
            }
        }
        // Must follow the loop, as results take their date from the bookings dated there.
        Db.Execute("""
            UPDATE FestivalPerformanceResults SET PerformanceDate = l.PerformanceDate FROM FestivalLineupInstances l
            WHERE l.LineupInstanceID = FestivalPerformanceResults.LineupInstanceID AND COALESCE(l.PerformanceDate, '') <> ''
            """);
    }

    /// <summary>Nothing is on a chart longer than it is out, or at its peak longer than on the chart.</summary>
    private static void CountChartWeeks()
    {
        // Holds a column between 0 and most: with a limit of 8, 12 becomes 8 and -3 becomes 0. If
        // the limit is NULL or negative, the comparison fails and only the lower bound holds, so
        // 12 stays 12.
        static string Within(string column, string most) =>
            $"{column} = MAX(0, CASE WHEN {most} >= 0 THEN MIN(COALESCE({column}, 0), {most}) ELSE COALESCE({column}, 0) END)";
        string Each(IEnumerable<string> areas, Func<string, string> term) => string.Join(", ", areas.Select(term));
        // Weeks on the chart come before weeks at the peak, in separate statements, because
        // expressions in a SET read the row as it was before the update. A record out for 5 weeks
        // with 9 on the chart and 7 at its peak ends with 5 and 5; in one statement the peak would
        // be measured against 9 and stay 7. Regional peaks of songs may reach the longer of their
        // two chart runs.
        Db.Execute($"""
            UPDATE Discs SET {Each(ChartAreas, area => Within("ChartWk" + area, "Wks"))};
            UPDATE Discs SET {Each(ChartAreas, area => Within("PeakWks" + area, "ChartWk" + area))};
            UPDATE songs SET {Each(ChartAreas, area => Within("TrackWk" + area, "Weeks"))}, {Each(Regions.Codes, area => Within("ChartWk" + area, "Weeks"))};
            UPDATE songs SET {Each(Regions.Codes, area => Within("PeakWks" + area, $"MAX(TrackWk{area}, ChartWk{area})"))},
                {Each(ChartAreas.Except(Regions.Codes), area => Within("PeakWks" + area, "TrackWk" + area))}
            """);
    }

    /// <summary>
    /// The order is the rule, as CASE takes the first condition that holds: names beat Size, and
    /// Size beats LabelLevel. A label of size 'National' at level 10 that isn't named here gets
    /// 0.40 and 0.65, not 1.00. The numbers are texts so that they enter the SQL with a decimal
    /// point in any culture.
    /// </summary>
    private static void WeighLabels()
    {
        (string Condition, string Influence, string AtHome)[] ranks =
        [
            ("Name = 'Global'", "1.25", "1.25"),
            ("Name = 'Empire Records'", "1.15", "1.15"),
            ("Name IN ('Centre Records', 'Scene')", "0.65", "0.85"),
            ("Name IN ('Rising Scope', 'Caveman', 'Street Rebel', 'Revuv Arov', 'UltraBlue Records', 'Oceanic Waves', 'Cosmic Records', 'Latino Music Group')",
                "0.40", "0.65"),
            ("Name IN ('Pop Sounds', 'Busted Media', 'Punk Heart', 'Roruruz Oruvado', 'Hollywould Records', 'Restless Woods', 'Liverpool Underground')",
                "0.20", "0.55"),
            ("Size = 'Global'", "1.00", "1.00"),
            ("Size = 'International'", "0.65", "0.85"),
            ("Size = 'National'", "0.40", "0.65"),
            ("Size = 'Regional'", "0.20", "0.55"),
            ("LabelLevel >= 10", "1.00", "1.00"),
            ("LabelLevel >= 8", "0.65", "0.85"),
            ("LabelLevel >= 4", "0.40", "0.65")
        ];
        // Both CASE expressions come from the same list, so a label's two multipliers belong to
        // the same rank. One that meets no condition gets 0.20 and 0.55. There is no WHERE, so
        // earlier multipliers are overwritten for every label.
        Db.Execute($"""
            UPDATE recordlabels SET {Market.Each(r => $"hasSales{r} = 1, hasStreaming{r} = 1")},
                InfluenceMultiplier = CASE {string.Join(" ", ranks.Select(rank => $"WHEN {rank.Condition} THEN {rank.Influence}"))} ELSE 0.20 END,
                HomeVisibilityMultiplier = CASE {string.Join(" ", ranks.Select(rank => $"WHEN {rank.Condition} THEN {rank.AtHome}"))} ELSE 0.55 END
            """);
    }
}
