namespace KEL;

/// <summary>
/// The next step, as home shows it: the first that there is of what pays the week's bills, for whoever can't; what earns money, for whoever has none;
/// and whose turn it is (NextStage.Turns.cs) of the errands and the stage's own steps (NextStage.Steps.cs). The week's log tells of each step that is done.
/// </summary>
internal static partial class NextStage
{
    /// <summary>Goes up when a stage gets other steps: what a running career has done of them long ago is no news.</summary>
    private const int Edition = 8;

    static NextStage() => GameManager.OnLeaveCareer(() => Aim = null);

    /// <summary>As home showed it last.</summary>
    public static Step? Aim { get; private set; }

    private static PlayerStats Stats => AchievementManager.playerStats;

    private static string Stage => $"{Stats.CareerType} {LevelsManager.StageOfCareer()} {Edition}";

    /// <summary>Looks anew for the next step.</summary>
    /// <returns>Whether there is any left.</returns>
    public static bool Look()
    {
        Aim = Next();
        if (Aim is null)
            return false;
        Remember(Aim);
        return true;
    }

    private static Step? Next()
    {
        var steps = Steps();
        BeginStage(steps);
        var open = steps.FindAll(step => !step.IsDone);
        var shortage = Shortage;
        var next = (shortage == "" ? null : ToPayBills(isMoreOpen: open.Count > 0))
            ?? ToEarn(open)
            ?? InTurn([.. Errands(), .. open])
            ?? (steps.Count == 0 ? null : ToCome());
        if (next is null)
            return null;
        // A tour or a camp that is due leaves the week to nothing else.
        if (next.TakesTheWeek && ActivityRules.Due() is var (activity, week))
            next = new(week.Icon, activity.Title, () => HomeScreen.instance?.StartButton.Press());
        return next with { Beside = shortage != "" ? shortage : next.Beside != "" ? next.Beside : Ahead(next.IsNeeded) };
    }

    /// <summary>What all of it is for.</summary>
    private static string Ahead(bool isNeeded) => LevelsManager.NextOfCareer is not { } next ? ""
        : isNeeded ? $"Needed to become {next.WithArticle()}" : $"On the way to {next}";

    /// <summary>Nothing is left to do. What was planned may still have its day before it.</summary>
    private static Step ToCome() => new("star",
        LevelsManager.DemandsOfCareer().FirstOrDefault(demand => !demand.IsMet)?.Text is { } text ? "Still to come: " + text : "All done: your next stage begins next week",
        UIMaster.ShowLevelsUI);

    /// <summary>Each step is told once.</summary>
    internal static void TellOfDone()
    {
        var steps = Steps();
        BeginStage(steps);
        string[] done = [.. steps.Where(step => step is { IsDone: true, Did: not "" }).Select(step => step.Did).Except(GameManager.Career.stepsDone)];
        if (done.Length == 0)
            return;
        GameManager.Career.stepsDone.AddRange(done);
        TurnNews.TellLine("check", $"Done: {string.Join(", ", done)}.", NewsWeight.Lasting);
    }

    /// <summary>What a new stage asks for may have been done long ago: that is no news.</summary>
    private static void BeginStage(List<Step> steps)
    {
        if (GameManager.Career.stepsOf == Stage)
            return;
        (GameManager.Career.stepsOf, GameManager.Career.stepsDone) = (Stage, [.. steps.Where(step => step.IsDone).Select(step => step.Did)]);
    }
}
