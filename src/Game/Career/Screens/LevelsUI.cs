namespace KEL;

/// <summary>The artist's career stage, and what the next one asks for.</summary>
[PopupTemplate("Levels", Layer = "Foremost2")]
public sealed class LevelsUI : SceneComponent
{
    public UiText CareerStageText { get; private set; } = null!;
    public UiText CareerLevelText { get; private set; } = null!;
    public UiText FlavorText { get; private set; } = null!;
    public UiText NextLevelRequirementsText { get; private set; } = null!;
    public UiText NextLevelRequirementsLabel { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>There is no stage above: its page shines.</summary>
    public bool IsSuperstar => LevelsManager.CurrentLevel == LevelsManager.Level.Superstar;

    /// <summary>How many steps lead up to where the artist stands, of ten.</summary>
    public int Level => LevelsManager.StepsOfCareer;

    /// <summary>The requirements one by one; none where a sentence tells how things stand.</summary>
    public IReadOnlyList<RequirementItem> Requirements { get; private set; } = [];

    protected override void Created()
    {
        var isPermanent = LevelsManager.IsPermanent;
        var isOnTop = LevelsManager.LevelValue >= 10;
        CareerStageText = Text(nameof(CareerStageText), LevelsManager.GetLevelString());
        CareerLevelText = Text(nameof(CareerLevelText), isPermanent ? "Permanent Stage" : "Career Stage lvl " + LevelsManager.LevelValue);
        // The words follow the best region, also one that doesn't count for the stage.
        FlavorText = Text(nameof(FlavorText),
            LevelsManager.Describe(LevelsManager.GetLevelFlavorString(), Regions.Codes.Max(Attributes.PopularityIn), LevelsManager.RisesAbove));
        NextLevelRequirementsLabel = Text(nameof(NextLevelRequirementsLabel), isPermanent ? "" : isOnTop ? "Maintain Level:" : "For the next level:");
        Requirements = isOnTop || isPermanent ? [] : RequirementItem.Read(LevelsManager.GetNextLevelRequirements());
        NextLevelRequirementsText = Text(nameof(NextLevelRequirementsText), isPermanent ? "This career stage is permanent."
            : isOnTop ? "Make sure to keep your popularity above 90 to maintain this level." : "");
        Close = new UiButton(nameof(Close), Object) { Text = "Close" };
        Close.Clicked.Add(() => Shell.Leave(this));
    }

    private UiText Text(string name, string text) => new(name, Object) { Text = text };
}
