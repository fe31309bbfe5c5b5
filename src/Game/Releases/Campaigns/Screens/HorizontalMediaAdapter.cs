namespace KEL;

/// <summary>The outlets at which the player can appear for the album. Before them the way to adverts, which is always there.</summary>
public sealed class HorizontalMediaAdapter : UiElement
{
    private readonly AlbumStrategy screen;
    private readonly ManagerHub hub;

    public HorizontalMediaAdapter(AlbumStrategy screen, ManagerHub hub, SceneObject panel) : base(nameof(HorizontalMediaAdapter), panel)
    {
        (this.screen, this.hub) = (screen, hub);
        Select = new DelegateCommand<MediaItemModel>(OnMediaSelected);
        Advertising = this.AddButton(nameof(Advertising), "Advertising Channels", screen.ShowAdvertisingModal);
    }

    public IReadOnlyList<MediaItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<MediaItemModel> Select { get; }
    public UiButton Advertising { get; }

    /// <summary>A phase that has passed has no room for appearances.</summary>
    public void FetchMethod() => Data = AlbumCampaignManager.IsOver(screen.DiscID, screen.strategyAdapter.Phase) ? [] : Media.Offers();

    public void OnMediaSelected(MediaItemModel outlet)
    {
        if (screen.HasRoom())
            hub.SetBookingScreenActive(outlet, true);
    }
}
