namespace KEL;

/// <summary>The halls of a tour that is being planned. A press on a date lists the others that could have it.</summary>
[PopupTemplate("VenueSelection", Layer = "ZuvadaVaziWindow")]
public sealed class VenueSelection : SceneComponent
{
    private List<VenueListViewItem> plan = [];
    private bool isForOneDate;

    /// <summary>Holds a <see cref="VenueDate"/> for each show.</summary>
    public UiElement tVenueListView { get; private set; } = null!;

    /// <summary>The halls for one date, while one is changed: a <see cref="VenueChoice"/> each.</summary>
    public UiElement Others { get; private set; } = null!;

    public UiText Title { get; private set; } = null!;

    /// <summary>What halls of the chosen size are like inside.</summary>
    public string Place { get; } = ActivityRules.PlaceOf(ZuvadaVazi.instance?.VenueSize.Caption ?? "") ?? "";

    public UiButton Confirm { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    public void getVenues()
    {
        plan = ZuvadaVazi.instance?.venueList.ConvertAll(date => date.Copy()) ?? [];
        ShowPlan();
    }

    /// <summary>The halls that one date could have. The choice is all that is asked for.</summary>
    public void ShowOthers(int date)
    {
        isForOneDate = true;
        ShowOthers(plan[date]);
    }

    /// <summary>Gives the halls back to the tour.</summary>
    public void getSelectedVenues()
    {
        ZuvadaVazi.instance?.SetVenues(plan);
        Shell.Leave(this);
    }

    protected override void Created()
    {
        Title = new UiText(nameof(Title), Object);
        tVenueListView = new UiElement(nameof(tVenueListView), Object);
        Others = new UiElement(nameof(Others), Object);
        Back = Object.AddButton(nameof(Back), "", GoBack);
        Confirm = Object.AddButton(nameof(Confirm), "Confirm", getSelectedVenues);
        getVenues();
    }

    private void GoBack()
    {
        if (Others.Active && !isForOneDate)
            ShowPlan();
        else
            Shell.Leave(this);
    }

    private void ShowPlan()
    {
        foreach (var row in tVenueListView.Children)
            row.DestroyNow();
        foreach (var date in plan)
            new VenueDate(date, tVenueListView).Clicked.Add(() => ShowOthers(date));
        Title.Text = "Halls";
        (tVenueListView.Active, Confirm.Active, Others.Active) = (true, true, false);
    }

    private void ShowOthers(VenueListViewItem date)
    {
        foreach (var row in Others.Children)
            row.DestroyNow();
        var traits = Attributes.GetManagerTraits();
        foreach (var venue in Catalogue.Query<Venues>(
            "SELECT o.* FROM venues o JOIN venues v ON v.Size = o.Size AND v.Location = o.Location WHERE v.RecId = ? ORDER BY o.Capacity", date.VenueId))
        {
            new VenueChoice(venue, ManagerDiscount.Apply(ShowMoney.Rent(venue), traits), venue.RecId == date.VenueId, Others).Clicked.Add(() =>
            {
                date.MoveTo(venue);
                if (isForOneDate)
                    getSelectedVenues();
                else
                    ShowPlan();
            });
        }

        Title.Text = GameCalendar.ShortText(date.Date);
        (tVenueListView.Active, Confirm.Active, Others.Active) = (false, false, true);
    }
}

public sealed class VenueDate(VenueListViewItem date, SceneObject list) : UiButton(date.Venue, list)
{
    public string Day => GameCalendar.ShortText(date.Date);
    public string Venue => date.Venue;
    public string City => date.City;
    public string Capacity => date.Capacity.ToString("n0");
}

/// <param name="rent">What is due at booking.</param>
public sealed class VenueChoice(Venues venue, int rent, bool isChosen, SceneObject list) : UiButton(venue.Venue ?? "", list)
{
    public string Venue => venue.Venue ?? "";
    public string City => venue.sublocation ?? venue.Region;
    public string Detail => $"{City} • {UIMaster.Dollars(rent)} at booking, {UIMaster.Dollars(OnTheEvening)} on the night";
    private int OnTheEvening => ShowMoney.CostOf(ZuvadaVazi.instance?.Production.Selected ?? 0, ShowMoney.Rent(venue));
    public string Capacity => venue.Capacity.ToString("n0");
    public bool IsChosen => isChosen;
}
