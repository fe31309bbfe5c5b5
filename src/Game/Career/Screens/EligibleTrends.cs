namespace KEL;

/// <summary>The trends that the career may take next.</summary>
[PopupTemplate("EligibleTrends", Layer = "Foremost2")]
public sealed class EligibleTrends : SceneComponent
{
    /// <summary>How many steps lead up to where the player stands, of ten.</summary>
    public int Level => LevelsManager.StepsOfCareer;

    public IReadOnlyList<EligibleTrendModel> Data { get; private set; } = [];
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Data = CareerTrendManager.GetEligibleTrends().ConvertAll(trend => new EligibleTrendModel(trend.Name,
            RequirementItem.Read(CareerTrendManager.GetRequirements(trend.Name)), CareerTrendManager.GetEffects(trend.Name)));
        Close = new UiButton(nameof(Close), Object) { Text = "Close" };
        Close.Clicked.Add(() => Shell.Leave(this));
    }
}

public sealed record EligibleTrendModel(string CareerTrend, IReadOnlyList<RequirementItem> Requirements, string Effects);
