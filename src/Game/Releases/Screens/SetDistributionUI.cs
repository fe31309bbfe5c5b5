namespace KEL;

/// <summary>How the record of the release popup comes out, region by region.</summary>
[PopupTemplate("SetDistribution", Layer = "SecondaryRelease")]
public sealed class SetDistributionUI : SceneComponent
{
    /// <summary>Holds a <see cref="RegionSlider"/> for each region.</summary>
    public UiElement Sliders { get; private set; } = null!;

    /// <summary>What is sold, what a choice decides for good, or who decides in the player's place.</summary>
    public string Hint
    {
        get
        {
            var sale = GameManager.hasVorirOvavo() ? "A full release is sold and streamed."
                : "The record only streams unless you join the digital store before it comes out.";
            var choices = Sliders.Children.OfType<RegionSlider>().Where(slider => slider.HasChoice).ToList();
            if (choices.Count == 0)
                return sale + " Your label decides where it comes out.";
            var isForGood = choices.Exists(slider => slider.Options.Contains(RegionOrder.NoRelease)) && !RecordRows.AreKnown(ReleasePopup.instance?.Order.SongIDs ?? []);
            return $"{sale}{(isForGood ? $" These songs will never stream where you choose \"{RegionOrder.NoRelease}\"." : "")}";
        }
    }

    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Sliders = new UiElement(nameof(Sliders), Object);
        Close = new UiButton(nameof(Close), Object) { Text = "Done" };
        Close.Clicked.Add(() => Shell.Leave(this));
        if (ReleasePopup.instance is { } release)
        {
            foreach (var region in MarketingRegion.All)
                _ = new RegionSlider(region, release, Sliders);
        }
    }
}

/// <summary>What is chosen goes to the release at once.</summary>
public sealed class RegionSlider : UiChoice
{
    public RegionSlider(MarketingRegion region, ReleasePopup release, SceneObject parent) : base(region.Name, parent)
    {
        Options = release.OptionsFor(region);
        Selected = Options.ToList().IndexOf(release.Distribution[region]);
        Changed.Add(_ =>
        {
            release.Distribution[region] = Caption;
            release.ShowChoices();
        });
    }

    public bool HasChoice => Options.Count > 1;
    public string Glyph => HasChoice ? "repeat" : "";
}
