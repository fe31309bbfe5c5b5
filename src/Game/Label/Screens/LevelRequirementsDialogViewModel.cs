using System.Windows.Input;

namespace KEL;

/// <summary>Where the own label stands on its ladder, and what the next level asks for.</summary>
public sealed class LevelRequirementsDialogViewModel : ViewModelBase, IDialog
{
    /// <summary>From this level on the whole world counts.</summary>
    private const LabelsLevelManager.LabelLevel Worldwide = LabelsLevelManager.LabelLevel.RespectedPlayer;

    private static LabelsLevelManager Ladder => LabelsLevelManager.instance;

    public LevelRequirementsDialogViewModel()
    {
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        RequirementItems = [.. RequirementItem.Read(Ladder.GetNextLevelRequirements()).Where(item => !LabelsLevelManager.IsWaived(item.Text)).Select(WithProgress)];
        var regions = RegionReputation.All();
        ShowViewAllRegionsButton = Ladder.CurrentLevel < Worldwide;
        ReputationItems = ShowViewAllRegionsButton ? [.. regions.Where(region => region.IsHomeRegion)] : regions;
    }

    public string CurrentLevelName => Ladder.GetLevelString() ?? "Unknown";
    public string CurrentLevelDescription => Ladder.Description;
    public string NextLevelName => Ladder.GetNextLevelString() ?? "Maximum Level Achieved";
    public string Congratulations => IsAtMaxLevel ? "Congratulations! You've reached the highest level possible." : "";
    public bool IsAtMaxLevel => RequirementItems.Count == 0;
    public IReadOnlyList<RequirementItem> RequirementItems { get; }

    public IReadOnlyList<RegionReputation> ReputationItems { get; }
    public bool ShowViewAllRegionsButton { get; }
    public ICommand CloseCommand { get; }
    public ICommand ViewAllRegionsCommand { get; } = new DelegateCommand(() => Shell.Open(new DetailedReputationDialogViewModel()));

    /// <summary>What the next level brings, beside its name.</summary>
    public string Gain { get; } = LabelsLevelManager.GainOf((int)Ladder.CurrentLevel + 1);

    /// <summary>In one line: the next level, and the first thing that it still asks for. A reputation comes with the others.</summary>
    public static string NextStep() => RequirementItem.Read(Ladder.GetNextLevelRequirements()).OrderBy(IsReputation)
        .FirstOrDefault(item => !item.IsCompleted && !LabelsLevelManager.IsWaived(item.Text)) is { } missing
        ? $"To {Ladder.GetNextLevelString()}: {(missing.Text.StartsWith("XP") ? "XP, which you get from your acts' records and from signings" : char.ToLowerInvariant(missing.Text[0]) + missing.Text[1..])}" : "";

    private static bool IsReputation(RequirementItem item) => item.Text.Contains("for at least");

    private static RequirementItem WithProgress(RequirementItem item) => item with
    {
        ProgressText = item.Text.StartsWith("XP") ? $"{LabelManagerHelper.CurrentLabelFromDatabase?.XP ?? 0:N0} XP"
            : IsReputation(item) ? Ladder.Weeks == 1 ? "1 week" : $"{Ladder.Weeks} weeks"
            : null
    };
}

/// <summary>How well the label is known in each part of the world.</summary>
public sealed class DetailedReputationDialogViewModel : ViewModelBase, IDialog
{
    public DetailedReputationDialogViewModel() => CloseCommand = new DelegateCommand(() => Shell.Leave(this));

    public IReadOnlyList<RegionReputation> ReputationItems { get; } = RegionReputation.All();
    public string CurrentLabelSize { get; } = PlayerLabelManager.Instance.GetCurrentLabelSize().ToString();

    /// <summary>Whose opinion makes the label's reputation.</summary>
    public string Explanation => (ReputationItems.All(item => item.IsRelevantForCalculation) ? "Every region counts toward your label's reputation."
        : $"So far, only {Regions.NameInText(ReputationItems.First(item => item.IsHomeRegion).RegionName)} counts toward your label's reputation.")
        + " Your acts' records raise it where they're sold, albums most.";

    public float TotalReputation => ReputationItems.Sum(item => item.Reputation);

    public float AverageReputation => TotalReputation / Regions.Codes.Count;

    /// <summary>What has been reached, as on the label's own page.</summary>
    public int AveragePoints => (int)AverageReputation;
    public ICommand CloseCommand { get; }
}
