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

/// <summary>One thing that the next stage of a career asks for.</summary>
/// <param name="Text">May hold tags.</param>
/// <param name="ProgressText">The count over its target, where the text tells one.</param>
public sealed record RequirementItem(string Text, bool IsCompleted, string? ProgressText)
{
    private const string Met = "<sprite index=0>", Open = "<sprite index=1>";

    /// <summary>Reads bullets that end in a met or open mark. The sentence that ends a ladder holds none. A count stays on one line.</summary>
    public static List<RequirementItem> Read(string? requirements) =>
        [.. from piece in (requirements ?? "").Split(['\n', '•'], StringSplitOptions.RemoveEmptyEntries)
            let text = piece.Replace(Met, "").Replace(Open, "").Trim().Replace(" / ", "\u00A0/\u00A0")
            where text != "" && !text.Contains("highest level")
            select new RequirementItem(text, piece.Contains(Met), text.Split(' ').FirstOrDefault(word => word.Contains('/')))];
}
