namespace KEL;

/// <summary>How loudly the record of the release popup is advertised, region by region.</summary>
[PopupTemplate("SetMarketing", Layer = "SecondaryRelease")]
public sealed class SetMarketingUI : SceneComponent
{
    private readonly ReleasePopup? release = ReleasePopup.instance;
    private readonly bool areKnown = RecordRows.AreKnown(ReleasePopup.instance?.Order.SongIDs ?? []);

    public SetMarketingUI()
    {
        Less = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, -1));
        More = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, 1));
    }

    /// <summary>The release's own, so that every step counts at once. Songs that are known have them only where they are sold, or where one has been chosen and can be taken back.</summary>
    public IReadOnlyList<MarketingCampaign> Campaigns => [.. (release?.Campaigns ?? []).Where(campaign =>
        !areKnown || campaign.PlayerCost > 0 || GameManager.hasVorirOvavo() && release!.Distribution[campaign.Region] == RegionOrder.FullRelease)];

    public string Hint => !areKnown ? "Advertising brings more listeners, but it rarely pays for itself."
        : Campaigns.Count > 0 ? "People already know these songs, so advertising only sells copies."
        : "People already know these songs, and the record isn't sold anywhere, so advertising would do nothing.";

    public DelegateCommand<MarketingCampaign> Less { get; }
    public DelegateCommand<MarketingCampaign> More { get; }

    public UiText? Total => release?.MarketingText;
    public UiText? LabelShare => release?.LabelShareText;
    public string MoneyText => "You have " + UIMaster.Dollars((long)Attributes.money);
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
