namespace KEL;

/// <summary>
/// The next step, as home shows it: the first that there is of what pays the week's bills, for whoever can't; what earns money, for whoever has none;
/// and whose turn it is (NextStage.Turns.cs) of the errands and the stage's own steps (NextStage.Steps.cs). The week's log tells of each step that is done.
/// </summary>
internal static partial class NextStage
{
    /// <summary>Goes up when a stage gets other steps: what a running career has done of them long ago is no news.</summary>
    private const int Edition = 7;

    /// <summary>Any work pays for a home up to this rent.</summary>
    private const float SmallRent = 500;

    /// <summary>As home showed it last.</summary>
    public static Step? Aim { get; private set; }

    private static PlayerStats Stats => AchievementManager.playerStats;

    private static string Stage => $"{Stats.CareerType} {LevelsManager.StageOfCareer()} {Edition}";

    /// <returns>Whether there is anything left.</returns>
    public static bool Look()
    {
        var steps = Steps();
        BeginStage(steps);
        var open = steps.FindAll(step => !step.IsDone);
        var shortage = Shortage;
        Aim = (shortage == "" ? null : ToPayBills(isMoreOpen: open.Count > 0))
            ?? ToEarn(open)
            ?? InTurn([.. Errands(), .. open])
            ?? (steps.Count == 0 ? null : ToCome());
        if (Aim is null)
            return false;
        // A tour or a camp that is due leaves the week to nothing else.
        if (Aim.TakesTheWeek && ActivityRules.Due() is var (activity, week))
            Aim = new(week.Icon, activity.Title, "", () => HomeScreen.instance?.StartButton.Press(), isDone: false);
        if (shortage != "")
            Aim = Aim with { Beside = shortage };
        else if (Aim.Beside == "")
            Aim = Aim with { Beside = Ahead };
        Remember(Aim);
        return true;
    }

    /// <summary>What all of it is for.</summary>
    private static string Ahead => NameOfNext is { } next ? $"On the way to {next}" : "";

    private static string? NameOfNext => Stats.CareerType switch
    {
        CareerKind.Songwriter => SongwriterLevelsManager.instance.GetNextLevelString(),
        CareerKind.Producer => ProducerLevelsManager.instance.GetNextLevelString(),
        _ => LevelsManager.NameOfNext
    };

    /// <summary>Nothing is left to do. What was planned may still have its day before it.</summary>
    private static Step ToCome() => new("star",
        Demands().FirstOrDefault(demand => !demand.IsMet)?.Text is { } text ? "Still to come: " + text : "All done: your next stage begins next week",
        "", UIMaster.ShowLevelsUI, isDone: false);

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

    /// <summary>The least home that the next stage asks for, where the player has it and it costs more than this; none else.</summary>
    internal static string? HomeAskedFor(float rent) =>
        Demands().FirstOrDefault(demand => demand is { IsMet: true, IsHome: true } && ShopItem.RentOf(demand.Home) > rent)?.Home.ToLowerInvariant();

    /// <summary>Whether the next stage asks for this home, and the player would pay dearly for it until then.</summary>
    internal static bool IsHomeForLater(string home) =>
        ShopItem.RentOf(home) > SmallRent && Demands().Any(demand => !demand.IsMet && demand.Home == home);

    private static IEnumerable<DemandNow> Demands() => Stats.CareerType switch
    {
        CareerKind.Songwriter => SongwriterLevelsManager.instance.Demands(),
        CareerKind.Producer => ProducerLevelsManager.instance.Demands(),
        _ => LevelsManager.Demands()
    };
}
