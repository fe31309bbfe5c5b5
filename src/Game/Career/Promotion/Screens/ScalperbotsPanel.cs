/*
 * Hires bots that resell the unsold tickets of a tour at a markup. Open loads the tours in general
 * sale; choosing one has PaidPromotion.Unsold work out the tickets, buyers and cost. The last two
 * are kept in fields, which the outlook text and Confirm share, so moving the markup slider only
 * rewrites texts and needs no new query.
 */
namespace KEL;

/// <summary>Buys up what is left of a tour, to be sold on for more.</summary>
public sealed class ScalperbotsPanel : MorPanel
{
    private const float UsualMarkup = 200, HighestMarkup = 300;
    private const string None = "None", Nobody = "Nobody would buy a ticket from them.";

    private List<Tours> tours = [];
    /// <summary>
    /// Belongs to the selected tour, like tourCost, and is 0 without one. Only OnTourChange writes
    /// the two, so they must be refreshed whenever the selection changes.
    /// </summary>
    private int buyers;
    private float tourCost;

    public ScalperbotsPanel(MorUI screen) : base(screen, "Scalper Bots", "Hire them")
    {
        TourChoice = new UiDropDown(nameof(TourChoice), this);
        UnsoldText = new UiText(nameof(UnsoldText), this);
        Outlook = new UiText(nameof(Outlook), this);
        MarkupText = new UiText(nameof(MarkupText), this);
        MarkupSlider = new UiSlider(nameof(MarkupSlider), this) { Max = HighestMarkup, Whole = true };
        TourChoice.Changed.Add(_ => OnTourChange());
        MarkupSlider.Changed.Add(_ => OnMarkupChange());
    }

    public UiDropDown TourChoice { get; }
    public UiText UnsoldText { get; }

    /// <summary>What they can sell on, and what the player gets of it, with them and without.</summary>
    public UiText Outlook { get; }
    public UiSlider MarkupSlider { get; }
    public UiText MarkupText { get; }

    /// <summary>There is something to sell on.</summary>
    public bool HasTour { get; private set => Change(ref field, value); }

    private Tours? Tour => tours.ElementAtOrDefault(TourChoice.Selected);

    public void Open()
    {
        tours = PaidPromotion.ToursOnSale();
        TourChoice.Options = tours.Count == 0 ? [None] : tours.ConvertAll(tour => tour.Tour ?? "");
        TourChoice.Set(0, quietly: true);
        // Set before OnTourChange, which ends by writing the markup and outlook texts from the
        // slider.
        MarkupSlider.Set(UsualMarkup, quietly: true);
        OnTourChange();
        Risk.Text = PaidPromotion.Warning(new GreedyOpinion());
    }

    protected override void Confirm()
    {
        if (Tour is not { } tour)
        {
            Refuse("Tour Required", "You must select a tour that's active in its general sale period.");
            return;
        }
        // Looks at the tour as loaded by Open, which runs at each visit from the home page.
        if (tour.isScalped && Refuse("Already Purchased", "You've already purchased a scalperbot package for this tour."))
            return;
        // Else they would cost nothing today and sell dearly as soon as the player is known.
        if (buyers == 0 && Refuse("No Buyers", Nobody) || IsTooDear(tourCost))
            return;
        Pay(tourCost, () => PaidPromotion.HireScalpers(tour, tourCost, MarkupSlider.Value));
    }

    private void OnMarkupChange()
    {
        MarkupText.Text = $"Scalped Tickets Markup: ({MarkupSlider.Value:0}%)";
        // Without a tour there is nothing to say; with a tour but no buyers the text says so
        // instead of showing sums of zero.
        Outlook.Text = !HasTour ? "" : buyers == 0 ? Nobody : WhatTheyBring();
    }

    private string WhatTheyBring()
    {
        // What remains of the ticket money after the tour share and the manager's part.
        var usual = tourCost * Gigs.TourShare() * (1 - Attributes.ManagersPart());
        // The markup comes on top of the usual price: at 200 percent, 40,000 becomes 40,000 * (1 +
        // 2) = 120,000, three times as much.
        var scalped = usual * (1 + MarkupSlider.Value / 100);
        return $"Fans will buy {buyers:n0} of these tickets, and you only pay for the tickets that sell. "
            + $"With this markup, the tickets bring you {UIMaster.Dollars(scalped)}. Sold without the bots, they'd bring {UIMaster.Dollars(usual)}."
            + (ShowMoney.TowardsAdvance(1) > 0 ? " Either way, that money pays back your advance first." : "");
    }

    private void OnTourChange()
    {
        // True for any chosen tour, even one without buyers; those are judged by the buyers field.
        HasTour = Tour is not null;
        (var tickets, buyers, tourCost) = Tour is { } tour ? PaidPromotion.Unsold(tour) : (0, 0, 0);
        UnsoldText.Text = $"Unsold Tickets: {tickets:n0}";
        CostText.Text = "Scalpbot Cost: " + Money(tourCost);
        IsReady = buyers > 0;
        // Has to follow the lines above, because the outlook is built from HasTour, buyers and
        // tourCost.
        OnMarkupChange();
    }
}
