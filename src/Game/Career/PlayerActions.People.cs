/*
 * Keeps relationship values between the player and acts or people in the relationships table, and
 * derives fees and feature requests from them. Fees look up the person's value and turn it into a
 * multiplier of the base price. The weekly feature request first rolls against a chance made from
 * regional popularity, then picks a random act and drops it if the relationship is negative. A
 * manager's task raises that chance and adds log entries along the way.
 */
namespace KEL;

/// <summary>How the player stands with other acts, songwriters and producers, and what that opens.</summary>
public static partial class PlayerActions
{
    internal const string CollaborationTask = "collab_opportunities";

    /// <summary>How close somebody new in the trade is to the player.</summary>
    internal const int FirstCloseness = 50;

    public static float getRelationship(string bandName) => Db.ExecuteScalar<float>(
        "SELECT relationValue FROM relationships JOIN bands ON bands.rowid = relationships.bandRowid WHERE bands.name = ? LIMIT 1", bandName);

    /// <summary>An act that was removed from the contacts is back among them once something good comes of it.</summary>
    public static void updateRelationship(int changeVal, string bandName)
    {
        if (Db.ExecuteScalar<int?>("SELECT rowid FROM bands WHERE name = ?", bandName) is not { } band)
            return;
        // A first contact has no row to update, so the change itself becomes the starting value:
        // +5 with a new act gives 5.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM relationships WHERE bandRowid = ?", band) == 0)
        {
            Db.Execute("INSERT INTO relationships (bandRowid, relationValue, romantic) VALUES (?, ?, false)", band, changeVal);
            return;
        }
        // The sum is kept within -100 and 100, so 95 plus 10 ends at 100, and a null value counts
        // as 0. Only a positive change clears isDeleted; a loss or zero leaves a removed act
        // removed.
        Db.Execute("""
            UPDATE relationships SET relationValue = MAX(-100, MIN(100, IFNULL(relationValue, 0) + ?1)), isDeleted = IIF(?1 > 0, 0, isDeleted)
            WHERE bandRowid = ?2
            """, changeVal, band);
    }

    public static float GetProducerRelationshipValue(int producerID) => PersonRelationship("producer", "producerRowid", producerID);

    public static int CalculateSongwriterFee(int baseFee, int songwriterID) => Fee("Songwriter", baseFee, () => GetSongwriterRelationshipValue(songwriterID));
    public static int CalculateProducerFee(int baseFee, int producerID) => Fee("Producer", baseFee, () => GetProducerRelationshipValue(producerID));

    /// <summary>Thursday: another artist may ask the player for a feature.</summary>
    public static void getFeatureRequests()
    {
        if (!AchievementManager.playerStats.IsOnStage)
        {
            Log.Info("[CareerPathSystem] Player is not an Artist. Skipping feature request invite.");
            return;
        }
        var task = Attributes.hasTask(CollaborationTask);
        // Rolls run from 1 to 100, so a chance of 8 passes on 1 to 8 and a chance of 0 never does.
        // A request that is due goes ahead even when the roll fails.
        if (Rand.Int(1, 101) <= FeatureRequestChance(task) || LevelsManager.IsFeatureRequestDue)
            RequestFeature(task);
        else if (MeetsLabelmates && Rand.Int(1, 101) >= 90 && RandomAct(fromLabel: true) is { } labelmate && getRelationship(labelmate) >= 0)
            VedizaMessages.getVedizaMessage("LabelCollab", VedizaMessages.Labelmate, labelmate);
    }

    /// <summary>Their posts tell of meetings in the label's building that the label doesn't know of.</summary>
    private static bool MeetsLabelmates => Attributes.recordLabel != "" && !GameEventsManager.IsAway && !RecordDeal.Current().IsOwnLabel;

    /// <summary>For the player, as well known as they are today.</summary>
    internal static int FeatureRequestChance(bool managerAsks) =>
        FeatureRequestChance(Attributes.UsaPop, Attributes.LocalPop, Attributes.UkPop, Attributes.EuPop, managerAsks);

    /// <summary>In percent: the best region counts for half, the other three for the rest.</summary>
    public static int FeatureRequestChance(float usa, float local, float uk, float eu, bool managerAsks)
    {
        var best = Math.Max(Math.Max(usa, local), Math.Max(uk, eu));
        // Popularity of 80, 40, 30 and 20 gives 40 for the best and 0.5 * 90 / 3 = 15 for the
        // rest, so 55.
        var score = 0.5f * best + 0.5f * (usa + local + uk + eu - best) / 3;
        // The bounds are exclusive: a score of exactly 50 falls into the middle band and exactly
        // 25 gives 0. Without the manager both upper bands give 2.
        return score switch { > 50 => managerAsks ? 8 : 2, > 25 => managerAsks ? 4 : 2, _ => 0 };
    }

    /// <summary>Counts down what the table holds; nothing writes into it, and nothing asks it.</summary>
    public static void UpdateRecentDeclines()
    {
        // Rows are deleted only below 0, so one with WeeksLeft 1 drops to 0 and stays, and goes on
        // the next call.
        Db.Execute("UPDATE RecentDeclines SET WeeksLeft = WeeksLeft - 1");
        Db.Execute("DELETE FROM RecentDeclines WHERE WeeksLeft < 0");
    }

    private static void RequestFeature(bool task)
    {
        // In a label without other acts there are no labelmates.
        var fromLabel = FromLabelmate() && RandomAct(true) is not null;
        // Logged before an act is drawn, so the manager's effort is on record even if nobody
        // suitable turns up below.
        if (task)
            KeepCollaborationLog(fromLabel);
        // This is a fresh draw, so the asker can be another act than the one that proved there are
        // labelmates. No act at all, or one on bad terms, ends the attempt without an invitation.
        if (RandomAct(fromLabel) is not { } asker || getRelationship(asker) < 0)
            return;
        Invite(asker);
        TurnNews.TellLine("envelope", $"{asker} would like you on a song. Answer before your next activity.", NewsWeight.Lasting);
        if (task)
            CalendarService.OnManagerActionCompleted(CalendarService.CreateManagerLog($"Reached out to {asker} for a feature request"));
    }

    /// <summary>
    /// Rolls of 1 to 75 pass, so a signed player is steered to labelmates three times in four.
    /// </summary>
    private static bool FromLabelmate() => Attributes.recordLabel != "" && Rand.Int(1, 101) < 76;

    /// <summary>
    /// The band name fills the placeholder inside RivalActs.Performing, which comes before the one
    /// for the company; the arguments must keep that order.
    /// </summary>
    private static string? RandomAct(bool fromLabel) => fromLabel
        ? Db.ExecuteScalar<string>($"SELECT name FROM bands WHERE {RivalActs.Performing} AND company = ? ORDER BY RANDOM() LIMIT 1",
            GameManager.bandName, Attributes.recordLabel)
        : Db.ExecuteScalar<string>($"SELECT name FROM bands WHERE {RivalActs.Performing} ORDER BY RANDOM() LIMIT 1", GameManager.bandName);

    private static void KeepCollaborationLog(bool fromLabel)
    {
        // One open log for this task is enough; further requests leave it as it is.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ManagerLogs WHERE TaskType = ? AND LogStatus = 'In Progress'", CollaborationTask) > 0)
            return;
        CalendarService.CreateManagerLog(
            fromLabel ? "Reaching out to labelmate for feature request" : "Reaching out to artists for feature requests", null, CollaborationTask);
    }

    private static void Invite(string asker)
    {
        FeatureRequest.Create(asker);
        AchievementManager.playerStats.hasBeenInvitedToCollaborate = true;
    }

    /// <summary>
    /// The relationship comes as a function so that a base fee below 1 returns 0 without a query. A
    /// base of 1,000 with a relationship of 80 falls in the 75 tier and costs 850; the tiers
    /// include their lower bound, so 90 already gives 750.
    /// </summary>
    private static int Fee(string role, int baseFee, Func<float> relationship)
    {
        if (baseFee < 1)
            return 0;
        var value = relationship();
        var (tier, multiplier) = value switch
        {
            >= 90 => ("Excellent", 0.75f),
            >= 75 => ("Very Good", 0.85f),
            >= 50 => ("Good", 1f),
            >= 25 => ("Poor", 1.25f),
            _ => ("Terrible", 1.5f)
        };
        var fee = (int)MathF.Round(multiplier * baseFee);
        Log.Info($"[PlayerActions] {role} fee calculation - Base: ${baseFee:N0}, Relationship: {value:F1} ({tier}), Multiplier: {multiplier:F2}x, Final: ${fee:N0}");
        return fee;
    }

    private static float PersonRelationship(string role, string idColumn, int id)
    {
        try
        {
            // Read as nullable to tell a missing row from a real 0. Strangers and removed contacts
            // both count as FirstCloseness, which leaves a fee at its base price; stored values
            // below 0 are raised to 0.
            var value = Db.ExecuteScalar<float?>($"SELECT relationValue FROM relationships WHERE {idColumn} = ? AND (isDeleted IS NULL OR isDeleted = 0)", id);
            return Math.Clamp(value ?? FirstCloseness, 0, 100);
        }
        catch (Exception e)
        {
            Log.Fault($"[PlayerActions] Could not get {role} relationship for ID {id}", e);
            // A failed query is logged and treated like an unknown person, so a fee can still be
            // worked out.
            return FirstCloseness;
        }
    }
}
