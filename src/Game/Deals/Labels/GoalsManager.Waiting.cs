namespace KEL;

/// <summary>Goals that the player can't meet any more through no fault of theirs, after a change of career above all: they wait, and cost nothing.</summary>
public static partial class GoalsManager
{
    private const string Waiting = "isActive = false AND isCompleted IS NULL";

    /// <summary>What the career doesn't offer any more makes room for what it does.</summary>
    internal static void FollowCareer()
    {
        LayAside();
        CheckGoals();
    }

    /// <summary>A deal has ended or begun: nothing of the one before is asked for.</summary>
    internal static void Forget() => Db.Execute($"DELETE FROM AssignedGoals WHERE isActive = true OR {Waiting}; DELETE FROM AssignedLabelNotes");

    private static void LayAside()
    {
        foreach (var assigned in Active(LongTerm).Concat(Active(ShortTerm)))
        {
            if (GoalOf(assigned) is not { } goal)
            {
                End(assigned, isCompleted: false);
                continue;
            }
            if (IsOffered(assigned.Tag))
                continue;
            Db.Execute("UPDATE AssignedGoals SET isActive = false WHERE AssignmentID = ?", assigned.AssignmentID);
            TurnNews.TellLine("building",
                $"{Attributes.recordLabel} puts this goal on hold while you can't meet it: \"{GoalsUI.Describe(goal, goal.XAmount)}\" It costs you nothing.",
                NewsWeight.Lasting);
        }
    }

    /// <summary>With the time that it had left: another career is no way round a goal.</summary>
    private static bool TakeUpAgain(string type)
    {
        if (Db.Query<AssignedGoal>($"SELECT * FROM AssignedGoals WHERE GoalType = ? AND {Waiting} ORDER BY AssignmentID", type).Find(goal => IsOffered(goal.Tag)) is not { } assigned || GoalOf(assigned) is not { } goal)
            return false;
        Db.Execute("UPDATE AssignedGoals SET isActive = true WHERE AssignmentID = ?", assigned.AssignmentID);
        TurnNews.TellLine("building",
            $"{Attributes.recordLabel} asks for this goal again: \"{GoalsUI.Describe(goal, goal.XAmount)}\" You have {assigned.TimeRemaining} week(s) left for it.".WithPlurals(),
            NewsWeight.Lasting);
        hasNewGoal = true;
        return true;
    }
}
