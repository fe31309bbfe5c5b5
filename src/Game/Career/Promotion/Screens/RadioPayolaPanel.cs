/*
 * Sells airplay for a single on a region's radio playlists. The choices form a chain: the region
 * decides the playlists, and the playlist decides the singles, so a change reloads everything
 * below it. Rotation and duration stand apart and only affect the price. Confirm reads the current
 * choices and pays through the base class.
 */
namespace KEL;

/// <summary>Airplay for a single: where, how often and how long.</summary>
public sealed class RadioPayolaPanel : MorPanel
{
    private const int LongestWeeks = 52, Rotations = 4;
    private const string None = "None";

    private List<RadioPlaylists> playlists = [];
    private List<Discs> singles = [];

    public RadioPayolaPanel(MorUI screen) : base(screen, "Radio Payola", "Pay the station")
    {
        Region = new UiDropDown(nameof(Region), this) { Options = [.. Regions.Listed.Select(Regions.Name)] };
        Playlist = new UiDropDown(nameof(Playlist), this);
        Single = new UiDropDown(nameof(Single), this);
        Rotation = new UiDropDown(nameof(Rotation), this) { Options = [.. Enumerable.Range(0, Rotations).Select(UIMaster.GetRotationLevel)] };
        Duration = new UiSlider(nameof(Duration), this) { Max = LongestWeeks, Min = 1, Whole = true };
        DurationText = new UiText(nameof(DurationText), this);
        Region.Changed.Add(_ => OnRegionChange());
        Playlist.Changed.Add(_ => OnRadioPlaylistChange());
        Rotation.Changed.Add(_ => OnValueChange());
        Duration.Changed.Add(_ => OnValueChange());
    }

    public UiDropDown Region { get; }
    public UiDropDown Playlist { get; }
    public UiDropDown Single { get; }
    public UiDropDown Rotation { get; }

    /// <summary>In weeks.</summary>
    public UiSlider Duration { get; }

    public UiText DurationText { get; }

    private int Weeks => (int)Duration.Value;
    /// <summary>
    /// The drop-down counts from 0 but the price from 1: the fourth rotation has index 3 and is
    /// priced as 4. PayRadio is given the plain index.
    /// </summary>
    private int Price => PaidPromotion.CalculateCost(Rotation.Selected + 1, Weeks);

    public void Open()
    {
        // Only the region goes back to the first entry. Rotation and duration keep what was chosen
        // on an earlier visit, so their texts are refreshed from the current values.
        Region.Set(0, quietly: true);
        OnRegionChange();
        OnValueChange();
        Risk.Text = PaidPromotion.Warning(new CheaterOpinion());
    }

    protected override void Confirm()
    {
        // Null when singles is empty and only "None" is on show.
        if (singles.ElementAtOrDefault(Single.Selected) is not { } single)
        {
            Refuse("Single Required", "You must select a single.");
            return;
        }
        if (!IsTooDear(Price))
            Pay(Price, () => PaidPromotion.PayRadio(single, MorUI.GetRegionName(Region.Caption), Rotation.Selected, Weeks));
    }

    private void OnRegionChange()
    {
        playlists = PaidPromotion.RadioPlaylistsIn(MorUI.GetRegionName(Region.Caption));
        Playlist.Options = playlists.ConvertAll(playlist => playlist.playlist ?? "");
        // Set quietly, then followed by a direct call, so the singles are reloaded even when the
        // index was 0 before.
        Playlist.Set(0, quietly: true);
        OnRadioPlaylistChange();
    }

    private void OnRadioPlaylistChange()
    {
        // A region without playlists gives no singles either, which leaves "None" and a page that
        // isn't ready.
        singles = playlists.ElementAtOrDefault(Playlist.Selected) is { } playlist ? PaidPromotion.SinglesForRadio(playlist) : [];
        Single.Options = singles.Count == 0 ? [None] : singles.ConvertAll(single => single.Title);
        Single.Set(0, quietly: true);
        IsReady = singles.Count > 0;
    }

    private void OnValueChange()
    {
        DurationText.Text = Weeks == 1 ? "1 Week" : $"{Weeks} Weeks";
        CostText.Text = "Estimated Costs: " + Money(Price);
    }
}
