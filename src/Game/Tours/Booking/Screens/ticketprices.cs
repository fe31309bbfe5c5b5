/*
 * Edits ticket prices one hall area at a time, with the price field's text as the only working
 * copy. Choosing an area first stores the typed price under the old selection, then loads the new
 * area's price from ZuvadaVazi. The plus and minus buttons change only the text, so nothing is
 * stored until the area changes or the popup closes. Closing is refused while the price is not
 * above zero.
 */
namespace KEL;

/// <summary>The price of each part of the halls.</summary>
[PopupTemplate("TicketPrices", Layer = "ZuvadaVaziWindow")]
public sealed class ticketprices : SceneComponent
{
    /// <summary>
    /// Tier is the index into TicketTiers. Balcony and lower can share 1 because no hall size has
    /// both.
    /// </summary>
    private static readonly Dictionary<string, (string Heading, int Tier)> areas = new()
    {
        ["floor"] = ("Set General Admission Floor Ticket Prices", 0),
        ["balcony"] = ("Set Balcony Level Ticket Prices", 1),
        ["lower"] = ("Set Lower Floor Level Ticket Prices", 1),
        ["upper"] = ("Set Upper Floor Level Ticket Prices", 2)
    };

    /// <summary>Holds a toggle for each part of the hall that has tickets of its own.</summary>
    public UiElement Areas { get; private set; } = null!;

    public UiText TicketText { get; private set; } = null!;
    public UiInput PriceInput { get; private set; } = null!;

    /// <summary>What people gladly pay.</summary>
    public UiText Worth { get; private set; } = null!;
    public UiButton Plus { get; private set; } = null!;
    public UiButton Minus { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>"floor", "balcony", "lower" or "upper".</summary>
    public string currentSelection { get; private set; } = "";

    /// <summary>
    /// Unreadable text counts as 0, which UpdateZuvadaVazi refuses. Writing rounds to cents: 14.999
    /// becomes "$15".
    /// </summary>
    private float Typed
    {
        get => (float)(NumericInputValidator.Read(PriceInput.Text) ?? 0);
        set => PriceInput.Text = Dollars(value);
    }

    public void selectArea(string area)
    {
        // Must run before currentSelection changes, or the old area's price would land in the new
        // tier. A refused price is dropped here, and the stored one stays.
        UpdateZuvadaVazi();
        currentSelection = area;
        if (!areas.TryGetValue(area, out var chosen) || ZuvadaVazi.instance is not { } app)
            return;
        (TicketText.Text, Typed) = (chosen.Heading, app.TicketTiers[chosen.Tier]);
    }

    public void plusButton() => Typed++;

    public void minusButton()
    {
        // Keeps the result above zero: 1.5 drops to 0.5, but 1 stays.
        if (Typed > 1)
            Typed--;
    }

    /// <summary>What is typed counts, without another press.</summary>
    public void hideVenues()
    {
        if (UpdateZuvadaVazi())
            Shell.Leave(this);
        else
            UIMaster.ShowPopupNoPause("Input", "Price set must be greater than zero");
    }

    /// <returns>Whether it is a price.</returns>
    public bool UpdateZuvadaVazi()
    {
        if (Typed <= 0)
            return false;
        if (areas.TryGetValue(currentSelection, out var area))
            ZuvadaVazi.instance?.SetPrice(area.Tier, Typed);
        return true;
    }

    protected override void Created()
    {
        Areas = new UiElement(nameof(Areas), Object);
        var layout = HallSize.Of(ZuvadaVazi.instance?.VenueSize.Selected ?? 0).Areas;
        foreach (var area in layout)
            new UiToggle(area, Areas) { Text = char.ToUpperInvariant(area[0]) + area[1..], Group = Areas, IsOn = area == layout[0] }.Clicked.Add(() => selectArea(area));
        Areas.Active = layout.Length > 1;
        TicketText = new UiText(nameof(TicketText), Object);
        PriceInput = new UiInput(nameof(PriceInput), Object);
        Worth = new UiText(nameof(Worth), Object) { Text = ZuvadaVazi.instance?.Worth.Text ?? "" };
        Minus = Object.AddButton(nameof(Minus), "Less", minusButton);
        Plus = Object.AddButton(nameof(Plus), "More", plusButton);
        Close = Object.AddButton(nameof(Close), "Done", hideVenues);
        // Comes last because it fills TicketText and PriceInput, which must exist by then.
        selectArea(layout[0]);
    }

    private static string Dollars(float price) => "$" + price.ToString("0.##");
}
