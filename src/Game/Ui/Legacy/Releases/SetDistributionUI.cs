namespace KEL;

/// <summary>How the record of the release popup comes out, region by region.</summary>
[PopupTemplate("SetDistribution")]
public sealed class SetDistributionUI : SceneComponent
{
    /// <summary>Holds a <see cref="RegionSlider"/> for each region.</summary>
    public UiElement Sliders { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Sliders = new UiElement(nameof(Sliders), Object);
        Close = new UiButton(nameof(Close), Object) { Text = "Done" };
        Close.Clicked.Add(() => Object.Get<UiPopup>()?.Hide());
        if (ReleasePopup.instance is { } release)
            foreach (var region in MarketingRegion.All) _ = new RegionSlider(region, release, Sliders);
    }
}

/// <summary>What is chosen goes to the release at once. An earlier choice that is no longer offered gives way to the last option.</summary>
public sealed class RegionSlider : UiChoice
{
    public RegionSlider(MarketingRegion region, ReleasePopup release, SceneObject parent) : base(region.Name, parent)
    {
        Options = release.OptionsFor(region);
        var chosen = Options.ToList().IndexOf(release.Distribution[region]);
        Selected = chosen < 0 ? Options.Count - 1 : chosen;
        Choose();
        Changed.Add(_ => Choose());

        void Choose()
        {
            release.Distribution[region] = Caption;
            release.ShowChoices();
        }
    }

    public bool HasChoice => Options.Count > 1;
}
