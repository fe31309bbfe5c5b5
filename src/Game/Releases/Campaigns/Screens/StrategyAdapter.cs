namespace KEL;

/// <summary>What can be done for the album in a phase, as long as it is allowed again.</summary>
public sealed class StrategyAdapter : UiElement
{
    private readonly AlbumStrategy screen;

    public StrategyAdapter(AlbumStrategy screen, SceneObject panel) : base(nameof(StrategyAdapter), panel)
    {
        this.screen = screen;
        Confirm = new DelegateCommand<StrategyItemModel>(OnItemSelected);
    }

    /// <summary>The phase that the player looks at, not always the campaign's own.</summary>
    public string Phase { get; set; } = AlbumCampaignManager.PreRelease;

    public IReadOnlyList<StrategyItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<StrategyItemModel> Confirm { get; }

    public void FetchMethod() =>
        Data = [.. AlbumCampaignManager.StrategiesToUse(screen.AlbumCampaignID, Phase).Select(strategy => new StrategyItemModel(strategy))];

    public void OnItemSelected(StrategyItemModel item)
    {
        if (!screen.HasRoom())
            return;
        // A fresh row: what a strategy brings is worked out on it.
        if (Catalogue.QueryFirstRecord<CampaignStrategy>("SELECT * FROM CampaignStrategies WHERE StrategyID = ?", item.StrategyID) is { } strategy)
            Purse.Own.AskFirst(item.StrategyName, AlbumCampaignManager.IsOutOfReach(strategy) ? 0 : strategy.MinCost, "Do it", () => screen.HandleStrategy(strategy));
        else
            Log.Warn($"No strategy found for ID: {item.StrategyID}");
    }
}

public sealed class StrategyItemModel(CampaignStrategy row)
{
    public int StrategyID => row.StrategyID;
    public string StrategyName => row.StrategyName ?? "";
    public string Description => row.Description ?? "";
    public string ButtonText => row.ButtonText ?? "";
    public string HypeText => $"Hype: +{row.HypeMin} - {row.HypeMax}";
    public string CostText => row.MinCost == 0 ? "Free" : "Cost: " + UIMaster.Dollars(row.MinCost);

    /// <summary>A name of the icon font: done at once, or on a day to come.</summary>
    public string Icon => row.StrategyType == "instant" ? "bolt" : "calendar-day";

    public bool CanConfirm { get; } = AlbumStrategy.CanPlan;
}
