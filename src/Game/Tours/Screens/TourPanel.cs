using System.Collections;

namespace KEL;

/// <summary>The day view of a tour: tonight's show as it runs, the evenings before it, and where it goes next.</summary>
public sealed class TourPanel : UiElement
{
    private const int EveningsKept = 3;

    /// <summary>The pictures of a hall as it fills.</summary>
    private static readonly string[] steps = ["quarter", "half", "most", "full"];

    public TourPanel(SceneObject view) : base(nameof(TourPanel), view)
    {
        Active = false;
        TourName = new UiText(nameof(TourName), this);
        BandName = new UiText(nameof(BandName), this);
        Dates = new UiText(nameof(Dates), this);
        NextStop = new UiText(nameof(NextStop), this);
        Hall = new UiText(nameof(Hall), this);
        HallPlace = new UiText(nameof(HallPlace), this);
        Earned = new UiText(nameof(Earned), this);
        Tickets = new UiText(nameof(Tickets), this);
        Brought = new UiText(nameof(Brought), this);
        Counter = new UiElement(nameof(NumberCounter), this).Add<NumberCounter>();
        Counter.Moved.Add(Follow);
        Story = new UiElement(nameof(Story), this).Add<TypeWriterEffect>();
        Evenings = new UiElement(nameof(Evenings), this);
        Skip = this.AddButton(nameof(Skip), "Skip", Hurry);
        ToTheEnd = this.AddButton(nameof(ToTheEnd), "To the end", HurryToTheEnd);
    }

    public UiText TourName { get; }
    public UiText BandName { get; }
    public UiText Dates { get; }
    public UiText NextStop { get; }

    /// <summary>Tonight's hall, and where it is; empty between shows.</summary>
    public UiText Hall { get; }
    public UiText HallPlace { get; }

    /// <summary>What has come in of tonight's money.</summary>
    public UiText Earned { get; }
    public UiText Tickets { get; }
    public UiText Brought { get; }
    public NumberCounter Counter { get; }
    public TypeWriterEffect Story { get; }

    /// <summary>Holds an <see cref="EveningLine"/> for each of the last evenings, the latest first.</summary>
    public UiElement Evenings { get; }

    /// <summary>Brings tonight's count and text to their end.</summary>
    public UiButton Skip { get; }

    /// <summary>Passes the shows that are left. Cards and messages still come.</summary>
    public UiButton ToTheEnd { get; }

    /// <summary>How full the hall is, from 0 to 1, and the days of this week that have a show, 1 for Monday.</summary>
    public float Fill { get; private set => Change(ref field, value); }
    public IReadOnlyList<int> ShowDays { get; private set => Change(ref field, value); } = [];

    /// <summary>How many have come, as the pictures of the hall tell it; empty elsewhere.</summary>
    public string Step { get; internal set => Change(ref field, value); } = "";

    /// <summary>A show is on.</summary>
    public Evening? Tonight { get; private set => Change(ref field, value); }

    /// <summary>Shows the tour as it stands; also when a career goes on in the middle of it.</summary>
    public void Refresh()
    {
        var isOver = Active && !GameManager.tourActive;
        Active = GameManager.tourActive;
        if (isOver)
            HomeScreen.instance?.GameView.Marked = [];
        if (!Active)
            return;
        ToTheEnd.Enabled = !Item.IsHurried;
        ShowDays = Db.Query<int>("SELECT day FROM shows WHERE week = ? AND year = ? AND COALESCE(canceled, false) = false", GameManager.week, GameManager.year);
        HomeScreen.instance?.GameView.Marked = ShowDays;
        if (GameManager._Item is { TourId: > 0 })
            PlayerActions.getNextTour(0);
        else
            (TourName.Text, Dates.Text, NextStop.Text) = ("", GameManager._Item?.Path.Choice ?? "", GameManager._Item?.Path.SecondChoice ?? "");
        if (GameManager.Career.tourDiary is { TourId: 0, HasPlayedToday: true } gigs)
            ShowHall(gigs.Evenings[^1]);
        ShowEvenings();
    }

    /// <summary>Runs an evening by: nobody has to press anything.</summary>
    public IEnumerator Play(Evening evening)
    {
        if (Item.IsHurried)
        {
            ShowRoad(evening);
            yield break;
        }
        Tonight = evening;
        Story.ChangeText("");
        var place = ShowHall(evening);
        (Hall.Text, HallPlace.Text) = (evening.Venue, string.Join(" • ", new[] { evening.Place, evening.Size }.Where(part => part != "")));
        (Brought.Text, Counter.IsHurried) = (string.Join(" • ", new[]
        {
            evening.Fans > 0 ? $"{evening.Fans:n0} new followers" : "",
            evening.PaidBack > 0 ? $"{UIMaster.Dollars(evening.PaidBack)} goes toward your advance" : ""
        }.Where(part => part != "")), false);
        if (evening.Capacity > 0)
        {
            NextStop.Text = $"Playing: {evening.Venue} in {evening.Place}";
            (Counter.Capacity, Counter.Duration) = (evening.Capacity, 2.5f * Item.waitSettings() / 0.75f);
            yield return Counter.CountText(evening.Visitors, evening.Text, evening.Size);
        }
        else
        {
            // Region and size stand above it already.
            var road = (Dates.Text, NextStop.Text);
            (Dates.Text, NextStop.Text, Earned.Text) = ("", "", UIMaster.Dollars(evening.EarnedInAll));
            Story.ChangeText(evening.Text);
            yield return Item.waiter(Item.waitSettings());
            Counter.ResetVenues();
            // A tour stays in halls of one kind, and the artist doesn't stand about in them.
            NumberCounter.GetPose(0);
            (Dates.Text, NextStop.Text) = road;
        }
        Tonight = null;
        Story.ChangeText("");
        if (evening.Capacity > 0)
            ShowPlace(place, Company.Together);
        (Hall.Text, HallPlace.Text, Earned.Text, Tickets.Text, Brought.Text) = ("", "", "", "", "");
        ShowRoad(evening);
    }

    private void Hurry()
    {
        Item.Skip();
        Counter.IsHurried = true;
        Story.Finish();
    }

    private void HurryToTheEnd()
    {
        Item.IsHurried = true;
        ToTheEnd.Enabled = false;
        Hurry();
    }

    /// <summary>Money, tickets and hall run together.</summary>
    private void Follow()
    {
        if (Tonight is not { Capacity: > 0 } show)
            return;
        Step = StepOf(show, Counter.Stage);
        Fill = Counter.value / (float)show.Capacity;
        Earned.Text = UIMaster.Dollars(MathF.Round(show.EarnedInAll * Counter.Part));
        Tickets.Text = $"{Counter.value:n0} of {show.Capacity:n0} tickets";
    }

    /// <summary>A small gig tells only the size of its hall. An unknown one is a medium hall.</summary>
    private static string HallOf(Evening evening) => ActivityRules.PlaceOf(evening.Size == "" ? evening.Venue : evening.Size) ?? "tour-concert-hall";

    private static string StepOf(Evening evening, int stage) => evening is { Capacity: > 0, Visitors: 0 } ? "empty" : steps[stage - 1];

    /// <returns>The place before it.</returns>
    private string ShowHall(Evening evening)
    {
        Step = StepOf(evening, NumberCounter.StageOf(evening.Fill));
        NumberCounter.GetPose(0);
        return ShowPlace(HallOf(evening), Company.Playing);
    }

    /// <returns>The place before it.</returns>
    private static string ShowPlace(string place, Company company)
    {
        if (HomeScreen.instance is not { } home)
            return place;
        var before = home.GameView.Place;
        (home.GameView.Place, home.GameView.Company) = (place, company);
        return before;
    }

    /// <summary>A hall that was just played is no next stop.</summary>
    private void ShowRoad(Evening played)
    {
        if (played.Capacity > 0)
            PlayerActions.getNextTour(0);
        ShowEvenings();
    }

    private void ShowEvenings()
    {
        foreach (var line in Evenings.Children)
            line.DestroyNow();
        foreach (var evening in GameManager.Career.tourDiary.Evenings.AsEnumerable().Reverse().Take(EveningsKept))
            _ = new EveningLine(evening, Evenings);
    }
}

public sealed class EveningLine(Evening evening, SceneObject list) : UiElement(evening.Day, list)
{
    /// <summary>Where there is little room only the last evening stands.</summary>
    public bool IsOlder { get; } = list.Children.Count > 0;

    public string Day => evening.Day[..3];
    public string Venue => evening.Venue;
    public string Summary => evening.Summary();
    public string Earned => UIMaster.Dollars(evening.EarnedInAll);
}
