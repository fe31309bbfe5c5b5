namespace KEL;

/// <summary>What a label expects of the player: rules that always hold, and a long and a short goal at a time.</summary>
public static partial class GoalsManager
{
    private const string LongTerm = "Long Term", ShortTerm = "Short Term", Mandate = "Mandate";
    private const string HandsOff = "Hands Off";

    /// <summary>Merch is asked for once a plan of the web store that the player may choose offers it.</summary>
    private static string matching => $"""
        SELECT * FROM goals WHERE GoalType = ? AND LabelTrait IN (?, ?, ?, ?, ?)
            AND Tag NOT IN (SELECT ProductType FROM merchinventory WHERE isProductLine = true AND StoreLevel > {GameManager.webstoreLevelsUnlocked})
        """;

    /// <summary>A label has asked for something that the player hasn't looked at.</summary>
    public static bool hasNewGoal { get => GameManager.Career.hasNewGoal; set => GameManager.Career.hasNewGoal = value; }

    /// <summary>The player's label is a controlling one.</summary>
    public static bool HasGoals() => Attributes.recordLabel != "" && ContractManager.getCurrentRecordLabelDetails() is { Management: "Controlling" };

    /// <summary>Whether what a label thinks of its act can get better: only goals do that.</summary>
    /// <param name="label">The career's row.</param>
    internal static bool SetsGoals(RecordLabels label) => label.Management != HandsOff;

    /// <summary>For whoever a label doesn't like.</summary>
    internal static string NoteOnGoals(RecordLabels label) => SetsGoals(label) ? "" : " They set no goals, so the relationship never gets better.";

    /// <summary>A tour stops the clocks of all goals.</summary>
    public static void EndWeek()
    {
        LayAside();
        if (!GameManager.tourActive)
            GoalCountdown();
        CheckGoals();
        RemindOfYear();
    }

    public static void MarkGoalAsCompleted(string Tag) => Settle(Tag, isCompleted: true);
    public static void MarkGoalAsFailed(string Tag) => Settle(Tag, isCompleted: false);

    public static void GoalCountdown()
    {
        Db.Execute("UPDATE AssignedGoals SET TimeRemaining = TimeRemaining - 1 WHERE isActive = true AND TimeRemaining > 0 AND GoalType <> 'Mandate'");
        // An activity that ends today has yet to tell what it brought.
        EndOverdue(isAllKnown: GameManager.Career.activity is null || Item.IsAwayForAWeek);
    }

    /// <summary>The week's activity is over, and what it brought has been counted.</summary>
    internal static void EndActivity()
    {
        EndOverdue(isAllKnown: true);
        CheckGoals();
    }

    /// <summary>The label holds a record back: whatever it asks one for has as much more time.</summary>
    internal static void WaitForRecord(int weeks) => Db.Execute("""
        UPDATE AssignedGoals SET TimeRemaining = TimeRemaining + ? WHERE isActive = true
            AND Tag IN ('ReleaseTrendySingle', 'ReleaseNonTrendySingle', 'DeluxeAlbum', 'SingleChartTop10', 'GoldRecordUSA', 'PlatinumRecordUSA')
        """, weeks);

    /// <summary>A label that takes care of its acts always has a long and a short goal for them, once they are home to read it.</summary>
    public static void CheckGoals()
    {
        if (Attributes.recordLabel == "" || ContractManager.playerContract.RecordLabel == "" || Item.IsAwayForAWeek)
            return;
        if (ContractManager.getCurrentRecordLabelDetails() is not { } label)
        {
            Log.Warn("Record label record not found - skipping CheckGoals");
            return;
        }
        if (label.Management == HandsOff)
            return;
        if (!Active(LongTerm).Any() && !TakeUpAgain(LongTerm))
            CreateLongTermGoal();
        if (!Active(ShortTerm).Any() && !TakeUpAgain(ShortTerm))
            CreateShortTermGoal();
    }

    public static void CreateLongTermGoal()
    {
        if (Draw(LongTerm) is not { } goal)
            return;
        Assign(goal, goal.TimeFrame == "6-12 months" ? Rand.Int(6, 13) * 4 : 12);
        if (goal.Tag == "SpendXP50")
            AchievementManager.playerStats.XpPointsSpentForGoal = 0;
    }

    public static void CreateShortTermGoal()
    {
        if (Draw(ShortTerm) is { } goal)
            Assign(goal, goal.TimeFrame == "4-8 weeks" ? Rand.Int(4, 9) : 8);
    }

    internal static List<AssignedGoal> Active(string type) =>
        Db.Query<AssignedGoal>("SELECT * FROM AssignedGoals WHERE GoalType = ? AND isActive = true ORDER BY AssignmentID", type);

    internal static Goal? GoalOf(AssignedGoal assigned) => Catalogue.QueryFirstRecord<Goal>("SELECT * FROM goals WHERE GoalID = ?", assigned.GoalID);

    private static void Settle(string tag, bool isCompleted)
    {
        var all = Db.Query<AssignedGoal>("SELECT * FROM AssignedGoals WHERE Tag = ? AND isActive = true ORDER BY AssignmentID", tag);
        if (all.Count == 0)
            return;
        foreach (var assigned in all)
            End(assigned, isCompleted);
        CheckGoals();
    }

    /// <summary>Keeping something up until the time is over is a success; anything else has been missed.</summary>
    private static void EndOverdue(bool isAllKnown)
    {
        foreach (var assigned in Db.Query<AssignedGoal>("SELECT * FROM AssignedGoals WHERE isActive = true AND TimeRemaining = 0 AND GoalType <> 'Mandate'"))
        {
            var isKept = GoalOf(assigned) is { IsTimeBased: true };
            if (isKept || isAllKnown)
                End(assigned, isCompleted: isKept);
        }
    }

    /// <summary>A goal that no label sets any more ends without a word.</summary>
    private static void End(AssignedGoal assigned, bool isCompleted)
    {
        Db.Execute("UPDATE AssignedGoals SET isActive = false, isCompleted = ? WHERE AssignmentID = ?", isCompleted, assigned.AssignmentID);
        if (GoalOf(assigned) is { } goal)
            UpdateLabelRelationship(isCompleted ? goal.Reward : -goal.Reward, goal, assigned);
    }

    /// <summary>Moves what the label thinks of the player, and notes why.</summary>
    public static void UpdateLabelRelationship(int RelationshipChange, Goal goalData, AssignedGoal assignedGoal)
    {
        if (Attributes.recordLabelID == 0)
            return;
        var isGood = RelationshipChange > 0;
        if (goalData.IsDynamicText)
            TurnNews.TellLine("building", $"{Attributes.recordLabel} notes: \"{(isGood ? goalData.CompletedAction : goalData.FailedAction)}.\" Relationship {RelationshipChange:+0;-0}.", isGood ? NewsWeight.Day : NewsWeight.Lasting);
        ContractManager.UpdateLabelRelationship(new RecentAction
        {
            ActionType = goalData.GoalType, GoalID = goalData.GoalID, AssignmentID = assignedGoal.AssignmentID, Effect = RelationshipChange,
            ActionDescription = goalData.IsDynamicText ? isGood ? goalData.CompletedAction : goalData.FailedAction : null,
            wasCompleted = goalData.IsDynamicText && isGood
        }, RelationshipChange);
    }

    private static Goal? Draw(string type)
    {
        if (ContractManager.getCurrentRecordLabelDetails() is not { } label)
        {
            Log.Warn("Record Label Does Not Exist in Player Data");
            return null;
        }
        var open = string.Join(", ", Active(type).Select(assigned => assigned.GoalID));
        return Catalogue.Query<Goal>($"{matching} AND GoalID NOT IN ({open}) ORDER BY RANDOM()", [type, .. TraitsOf(label)]).Find(IsInReach);
    }

    private static string?[] TraitsOf(RecordLabels label) => [label.WorkEthic, label.Artistic, label.Budget, label.Professionalism, label.Management];

    /// <param name="time">Weeks, or 'Permanent'.</param>
    private static void Assign(Goal goal, object time)
    {
        Db.Execute("INSERT INTO AssignedGoals (GoalID, IsActive, TimeRemaining, GoalType, Tag, WeekAssigned) VALUES (?, true, ?, ?, ?, ?)",
            goal.GoalID, time, goal.GoalType, goal.Tag, GameManager.weekTotal);
        hasNewGoal = true;
    }
}
