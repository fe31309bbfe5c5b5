/*
 * Prepares what a dialog shows about a side career: the present stage, the popularity and the
 * requirements of the next stage. The base class does all the work through the CareerLadder it is
 * given, and the two classes below merely choose the ladder.
 */
namespace KEL;

/// <summary>Where the player stands in a side career, and what the next stage asks for.</summary>
public abstract class CareerLevelsDialogViewModel(CareerLadder career, Action onClose) : ViewModelBase, IDialog
{
    public string CurrentLevelName => career.GetLevelString() ?? "Unknown";
    public string CurrentLevelDescription => LevelsManager.Describe(career.GetLevelFlavorString(), CurrentPopularity, career.RiseAbove);
    /// <summary>
    /// Read once when the dialog is made, like RequirementItems, whereas the texts ask the ladder
    /// on each reading.
    /// </summary>
    public float CurrentPopularity { get; } = career.ReturnPopularity();

    public string Meter => $"{AchievementManager.playerStats.CareerType} popularity";
    /// <summary>
    /// The addition binds before the ??, so a RiseAbove of 40 gives 41 and null gives 0.
    /// </summary>
    public string PopularityText => LevelsManager.Percent(CurrentPopularity, career.RiseAbove + 1 ?? 0);

    /// <summary>How many steps lead up to where the player stands, of ten.</summary>
    public int Level => LevelsManager.StepsOfCareer;

    public string NextLevelName => IsAtMaxLevel ? "Maximum Level Achieved" : career.GetNextLevelString() ?? "Unknown";
    /// <summary>
    /// An empty list of requirements is what marks the highest stage.
    /// </summary>
    public bool IsAtMaxLevel => RequirementItems.Count == 0;
    public IReadOnlyList<RequirementItem> RequirementItems { get; } = RequirementItem.Read(career.GetNextLevelRequirements());
    public DelegateCommand CloseCommand { get; } = new(onClose);
}

public sealed class SongwriterLevelRequirementsDialogViewModel(Action onClose) : CareerLevelsDialogViewModel(SongwriterLevelsManager.instance, onClose);

public sealed class ProducerLevelRequirementsDialogViewModel(Action onClose) : CareerLevelsDialogViewModel(ProducerLevelsManager.instance, onClose);
