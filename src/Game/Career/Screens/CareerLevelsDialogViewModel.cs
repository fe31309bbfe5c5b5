namespace KEL;

/// <summary>Where the player stands in a side career, and what the next stage asks for.</summary>
public abstract class CareerLevelsDialogViewModel(string? level, string? flavor, float popularity,
    int? risesAbove, string? next, string? requirements, Action onClose) : ViewModelBase, IDialog
{
    public string CurrentLevelName => level ?? "Unknown";
    public string CurrentLevelDescription => LevelsManager.Describe(flavor, popularity, risesAbove);
    public float CurrentPopularity => popularity;

    public string Meter => $"{AchievementManager.playerStats.CareerType} popularity";
    public string PopularityText => LevelsManager.Percent(popularity, risesAbove + 1 ?? 0);

    /// <summary>How many steps lead up to where the player stands, of ten.</summary>
    public int Level => LevelsManager.StepsOfCareer;

    public string NextLevelName => IsAtMaxLevel ? "Maximum Level Achieved" : next ?? "Unknown";
    public bool IsAtMaxLevel => RequirementItems.Count == 0;
    public IReadOnlyList<RequirementItem> RequirementItems { get; } = RequirementItem.Read(requirements);
    public DelegateCommand CloseCommand { get; } = new(onClose);
}

public sealed class SongwriterLevelRequirementsDialogViewModel(Action onClose) : CareerLevelsDialogViewModel(
    Ladder.GetLevelString(), Ladder.GetLevelFlavorString(), Ladder.ReturnPopularity(),
    Ladder.RiseAbove, Ladder.GetNextLevelString(), Ladder.GetNextLevelRequirements(), onClose)
{
    private static SongwriterLevelsManager Ladder => SongwriterLevelsManager.instance;
}

public sealed class ProducerLevelRequirementsDialogViewModel(Action onClose) : CareerLevelsDialogViewModel(
    Ladder.GetLevelString(), Ladder.GetLevelFlavorString(), Ladder.ReturnPopularity(),
    Ladder.RiseAbove, Ladder.GetNextLevelString(), Ladder.GetNextLevelRequirements(), onClose)
{
    private static ProducerLevelsManager Ladder => ProducerLevelsManager.instance;
}
