namespace KEL;

/// <summary>How loudly the record of the release popup is advertised, region by region.</summary>
[PopupTemplate("SetMarketing", Layer = "SecondaryRelease")]
public sealed class SetMarketingUI : SceneComponent
{
    private readonly ReleasePopup? release = ReleasePopup.instance;

    public SetMarketingUI()
    {
        Less = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, -1));
        More = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, 1));
    }

    /// <summary>The release's own, so that every step counts at once.</summary>
    public IReadOnlyList<MarketingCampaign> Campaigns => release?.Campaigns ?? [];

    public DelegateCommand<MarketingCampaign> Less { get; }
    public DelegateCommand<MarketingCampaign> More { get; }

    public UiText? Total => release?.MarketingText;
    public UiText? LabelShare => release?.LabelShareText;
    public string MoneyText => "You have " + UIMaster.Dollars(Attributes.money);
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Close = new UiButton(nameof(Close), Object) { Text = "Done" };
        Close.Clicked.Add(() => Shell.Leave(this));
    }

    private void ChangeLevel(MarketingCampaign campaign, int by)
    {
        campaign.CampaignLevelIndex += by;
        release?.ShowChoices();
    }
}
