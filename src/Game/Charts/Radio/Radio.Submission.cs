/*
 * Takes the player's singles from submission to playlist. SendToRadio stores a pending row per
 * region, and CheckSinglesSentToRadio scores those that are still within their window through
 * SingleCheck and EvaluateSingle. Accept then puts a single on the region's playlist, while
 * PullOlderSingles makes room there. A submission that fails stays pending and is tried again at
 * the next check, until its window has passed and it is rejected for good.
 */
namespace KEL;

/// <summary>Singles that the player sends to the radio network, region by region. It decides on Saturdays.</summary>
public static partial class Radio
{
    /// <summary>Why to send a single there.</summary>
    public const string Tip = "Stations that play it bring more streams";

    /// <summary>
    /// Counts the new single too: PullOlderSingles leaves four in place.
    /// </summary>
    private const int MostPlayerSingles = 5;
    private const int HitStreams = 10_000_000;
    private const int WeeksOpen = 4;

    /// <summary>The network decides on what is out. A submission stays open for some weeks from the day on which both were true.</summary>
    private const string Open = """
        SELECT s.*, MAX(s.SentDate, COALESCE(date(d.ReleaseDateUNIX, 'unixepoch'), '')) AS Since
        FROM DiscsSentToRadio s JOIN Discs d ON d.DiscID = s.DiscID WHERE s.SubmissionStatus = 'Pending' AND d.Released = 1
        """;

    public static void SendToRadio(Discs disc, int songId, string region)
    {
        CheckRegion(region);
        Db.Execute("INSERT INTO DiscsSentToRadio (DiscID, SongID, Region, SentDate, SubmissionStatus) VALUES (?, ?, ?, ?, 'Pending')",
            disc.DiscID, songId, region, StoredDate.Today);
        Log.Info($"Disc {disc.DiscID} sent to radio in {region}.");
    }

    public static bool PullFromRadio(Discs disc, string region)
    {
        // An unknown region is passed over here, where SendToRadio throws. Level 7 also multiplies
        // the audience by 0.
        if (Regions.Codes.Contains(region))
            Db.Execute($"UPDATE DiscsRadio SET CurrentRotationLevel_DIvavEdazu{region} = 7, isPlaylistedOnDIvavEdazu{region} = 0, DateRemovedDIvavEdazu{region} = ? WHERE DiscID = ?", StoredDate.Today, disc.DiscID);
        return true;
    }

    /// <summary>The Saturday decision on everything that waits.</summary>
    public static void CheckSinglesSentToRadio()
    {
        var windowStart = GetStartDateOfPastWeeks(WeeksOpen, GameManager.week, GameManager.year);
        // Newest first, so the first one in it with enough streams is the latest hit.
        var latest = Db.Query<Discs>("SELECT * FROM Discs WHERE DiscFormat = 'Single' AND Artist = ? ORDER BY WkRelease DESC LIMIT 4", GameManager.bandName);
        // Includes the day on which the window starts; the rejection at the end takes only what is
        // older, so no submission falls under both.
        var pending = Db.Query<DiscsSentToRadio>($"SELECT * FROM ({Open}) WHERE Since BETWEEN ? AND ?", windowStart, StoredDate.Today);
        var pulled = new List<(Discs Single, string Region)>();
        foreach (var group in pending.GroupBy(submission => submission.DiscID))
        {
            if (Discs.Find(group.Key) is not { } disc)
                continue;
            // ToList makes each check run just once. The checks draw random numbers and take older
            // singles off the air, so going through the query again would repeat both.
            var accepted = group.Where(submission => SingleCheck(submission.Region, disc, latest, pulled)).ToList();
            if (accepted.Count == 0)
                continue;
            // Has to be asked before Accept, which sets isAccepted on this very disc.
            var isFirst = Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM DiscsSentToRadio WHERE DiscID = ? AND isAccepted = true)", disc.DiscID) == 0;
            accepted.ForEach(submission => Accept(submission, disc));
            var regions = accepted.ConvertAll(submission => submission.Region);
            TurnNews.TellLine("tower-broadcast",
                $"Radio plays your single: \"{disc.Title}\" is on the air ({string.Join(", ", regions.Select(Regions.Name).Distinct())}).",
                isFirst ? NewsWeight.Lasting : NewsWeight.Day);
            StatsHooks.Tell(new SinglePlaylisted(disc.DiscID, disc.Title, regions));
            Log.Info($"Disc Title: {disc.Title}, Regions: {string.Join(", ", regions)}");
        }
        // A title that left several regions gets one line of news, and the note on paid airplay
        // isn't repeated.
        foreach (var places in pulled.GroupBy(place => place.Single.Title))
        {
            TurnNews.TellLine("tower-broadcast",
                $"Radio made room for your newer singles: \"{places.Key}\" is off the air ({string.Join(", ", places.Select(place => Regions.Name(place.Region)).Distinct())})."
                    + string.Concat(places.Select(place => NoteOnPay(place.Single.DiscID, place.Region)).Distinct()));
        }

        Db.Execute($"UPDATE DiscsSentToRadio SET DecisionDate = ?, isAccepted = false, SubmissionStatus = 'Rejected' WHERE SentID IN (SELECT SentID FROM ({Open}) WHERE Since < ?)",
            StoredDate.Today, windowStart);
    }

    /// <summary>The network's decision: how well known the player is there, how good the single is, and how recent the last hit.</summary>
    public static string EvaluateSingle(double overplayedImpact, double recencyImpact, double popularityImpact, double qualityImpact, string region)
    {
        var label = LabelImpact(region);
        // Without a label, quality brings 1 at most, however good the reviews are.
        var quality = Math.Clamp(qualityImpact, 0, Attributes.recordLabel == "" ? 1 : 5);
        var total = label + Math.Clamp(overplayedImpact, -3, 0) + Math.Clamp(recencyImpact, -3, 3) + Math.Clamp(popularityImpact, 0, 5) + quality;
        // With no label (-0.5), no recent hit (0), popularity 2 and quality 1 the total is 2.5,
        // which makes (2.5 + 6) * 5 = 42.5 before the random shift of up to 10 either way.
        var chance = (total + 6) * 5 + Rand.Real(-10, 10);
        if (chance > Rand.Real(0, 100))
            return "Accepted";
        // SingleCheck lets "Further Consideration" pass, so a total of 5 or more gets on the air
        // even when the draw fails.
        return total >= 5 ? "Further Consideration" : "Rejected";
    }

    /// <summary>
    /// The first arm that fits counts: 85 gives 3.5. The lowest result is 0.5, not 0.
    /// </summary>
    public static double DeterminePopularityImpact(float popularity) => popularity switch { >= 90 => 5, >= 81 => 3.5, >= 65 => 2, _ => 0.5 };

    /// <summary>
    /// Turns a review into fifths of 100 first: 85 is 4.25 and gives 4.
    /// </summary>
    public static double DetermineQualityImpact(float review) => (review / 20) switch { >= 4.5f => 5, >= 4 => 4, >= 3 => 3, >= 2 => 2, _ => 1 };

    /// <summary>
    /// Bounds are inclusive, so a hit exactly 30 days old still gives 3.
    /// </summary>
    public static double DetermineRecencyImpact(DateTime lastHit, DateTime now) =>
        (now - lastHit).TotalDays switch { <= 30 => 3, <= 90 => 1.5, <= 180 => 0, <= 365 => -1.5, _ => -3 };

    /// <summary>
    /// The week may come out as 0 or less, as week 2 less 4 is -2; DateOf gets it as it is, with
    /// the same year.
    /// </summary>
    public static string GetStartDateOfPastWeeks(int weeksBack, int week, int year) =>
        StoredDate.Text(GameCalendar.DateOf(week - weeksBack, year, 1));

    /// <param name="pulled">Takes up what leaves the air for it.</param>
    private static bool SingleCheck(string region, Discs disc, List<Discs> latest, List<(Discs Single, string Region)> pulled)
    {
        // The code ends up in column names below, so a submission with an unknown one fails before
        // any query.
        if (!Regions.Codes.Contains(region))
            return false;
        var lastHit = latest.Find(single => Figure("TotalStreams" + region, single) >= HitStreams);
        var now = GameCalendar.Today;
        // No hit among the latest singles is neutral, while one more than a year old costs 3.
        var recency = lastHit is null ? 0 : DetermineRecencyImpact(GameCalendar.DateOf(lastHit.weekRelease, lastHit.yearRelease, 1), now);
        // EvaluateSingle cuts the -3.5 to -3, which takes 15 off the chance.
        var status = EvaluateSingle(PublicOpinionsManager.IsOpinionActive<OverplayedOpinion>() ? -3.5 : 0, recency,
            DeterminePopularityImpact(Figure("Pop" + region, disc)), DetermineQualityImpact(Figure("Review" + region, disc)), region);
        // Only a won draw makes room on the playlist, and it does so before the new single is
        // added, which therefore can't be pulled itself.
        if (status == "Accepted")
            pulled.AddRange(PullOlderSingles(MostPlayerSingles, region).Select(single => (single, region)));
        return status != "Rejected";
    }

    private static void Accept(DiscsSentToRadio submission, Discs disc)
    {
        var region = submission.Region;
        Db.Execute("UPDATE DiscsSentToRadio SET DecisionDate = ?, isAccepted = true, SubmissionStatus = 'Accepted' WHERE SentID = ?",
            StoredDate.Today, submission.SentID);
        if (!IsKnown())
            BringBack(disc.DiscID);
        // Asked again, because BringBack may have found the single in the archive. Only one that
        // was in neither table gets a new row.
        if (!IsKnown())
            Db.Execute("INSERT INTO DiscsRadio (DiscID, SongID, isPlayer) VALUES (?, ?, 1)", disc.DiscID, submission.SongID);
        // Starts the region afresh at level 0. The NULL week count makes the next rotation pass
        // write 1, while peaks from an earlier run stay.
        Db.Execute($"""
            UPDATE DiscsRadio SET CurrentRotationLevel_DIvavEdazu{region} = 0, isPlaylistedOnDIvavEdazu{region} = 1, DateAddedDIvavEdazu{region} = ?, WoC_DIvavEdazu{region} = NULL
            WHERE DiscID = ?
            """, StoredDate.Today, disc.DiscID);

        bool IsKnown() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DiscsRadio WHERE DiscID = ?", disc.DiscID) > 0;
    }

    /// <summary>A single that no region played any more keeps its peaks, and is one single.</summary>
    private static void BringBack(int discID)
    {
        // Only columns that both tables have can be carried over. The newest archived row is the
        // one that returns.
        var columns = Releases.GetSharedArchiveColumnList("DiscsRadioArchive", "DiscsRadio");
        Db.Execute($"""
            INSERT INTO DiscsRadio ({columns}) SELECT {columns} FROM DiscsRadioArchive WHERE DiscID = ? ORDER BY rowid DESC LIMIT 1;
            DELETE FROM DiscsRadioArchive WHERE DiscID = ?
            """, discID);
    }

    private static float Figure(string column, Discs disc) => Db.ExecuteScalar<float>($"SELECT {column} FROM Discs WHERE DiscID = ?", disc.DiscID);

    private static double LabelImpact(string region)
    {
        if (Attributes.recordLabel == "")
            return -0.5;
        var level = Catalogue.ExecuteScalar<int>(
            $"SELECT LabelLevel FROM recordlabels WHERE Label = ? AND hasStreaming{region} = 1 LIMIT 1", Attributes.recordLabel);
        // Level 3 adds 0.3; a level outside 1 to 5 adds nothing, which is still better than having
        // no label.
        return level is >= 1 and <= 5 ? 0.1 * level : 0;
    }

    /// <summary>A new single takes the place of the player's oldest one on the playlist.</summary>
    /// <returns>Those that had to go.</returns>
    internal static List<Discs> PullOlderSingles(int most, string region)
    {
        // Skips the newest most - 1 singles and yields the rest; LIMIT -1 means no limit and is
        // there because OFFSET needs a LIMIT. With 5 and six singles on the air, the two oldest
        // go. Among those added on one day, rowid decides.
        var surplus = $"""
            SELECT DiscID FROM DiscsRadio WHERE isPlayer = true AND isPlaylistedOnDIvavEdazu{region} = 1 ORDER BY DateAddedDIvavEdazu{region} DESC, rowid DESC LIMIT -1 OFFSET {most - 1}
            """;
        // Read before the update, which clears the flag that the subquery selects by.
        var pulled = Db.Query<Discs>($"SELECT DiscID, Title FROM Discs WHERE DiscID IN ({surplus})");
        Db.Execute(
            $"UPDATE DiscsRadio SET isPlaylistedOnDIvavEdazu{region} = 0, DateRemovedDIvavEdazu{region} = ? WHERE DiscID IN ({surplus})", StoredDate.Today);
        return pulled;
    }
}
