namespace KEL;

/// <summary>What the last activity has brought, in one week or more. Home keeps it until the next one begins; a press shows it in full.</summary>
public sealed class WeekResult : UiButton
{
    private const int LinesAtHome = 3, PartsAtHome = 3;

    private const string Home = "Home";

    public WeekResult(SceneObject home) : base("LastWeek", home) => Clicked.Add(() => Shell.Open<WeekUI>());

    /// <summary>"Last week", or "Last 4 weeks".</summary>
    public string Title { get; private set => Change(ref field, value); } = "";

    /// <summary>All that came in and went out, with its sign; nothing where no money moved.</summary>
    public string Money { get; private set => Change(ref field, value); } = "";

    public bool IsLoss { get; private set => Change(ref field, value); }

    /// <summary>The week has brought money and people.</summary>
    public bool WasGood => Active && !IsLoss && GameManager.Career.weekFollowers > 0;

    public IReadOnlyList<WeekPart> Parts { get; private set => Change(ref field, value); } = [];

    /// <summary>The largest sums, and all else in one: home has a line for them.</summary>
    public IReadOnlyList<WeekPart> MainParts { get; private set => Change(ref field, value); } = [];

    public string Followers { get; private set => Change(ref field, value); } = "";

    /// <summary>The best place of a record of the player's.</summary>
    public ChartStanding? Best { get; private set => Change(ref field, value); }

    /// <summary>The weightiest first, and of those the latest.</summary>
    public IReadOnlyList<NewsEntry> Lines { get; private set => Change(ref field, value); } = [];

    /// <summary>The lines for which home has room.</summary>
    public IReadOnlyList<NewsEntry> Highlights { get; private set => Change(ref field, value); } = [];

    /// <summary>All that came in and went out, for one of the weeks that the last activity has taken.</summary>
    internal static float MoneyAWeek => GameManager.Career.weekMoney.Values.Sum() / (GameManager.Career.weeksBehind + 1);

    /// <summary>The home has taken more than all that came in.</summary>
    internal static bool WentIntoHome =>
        GameManager.Career.weekMoney is var parts && -parts.GetValueOrDefault(Home) > parts.Values.Where(amount => amount > 0).Sum();

    public void Refresh()
    {
        var career = GameManager.Career;
        Lines = [.. career.dayLines.AsEnumerable().Reverse().OrderByDescending(line => line.Weight)];
        Highlights = [.. Lines.Where(line => line.Weight != NewsWeight.Sum).Take(LinesAtHome)];
        Active = Lines.Count > 0 || career.weekMoney.Count > 0;
        if (!Active)
            return;
        // In whole dollars, so that the parts make up the sum.
        Parts = [.. career.weekMoney.Select(part => new WeekPart(part.Key, MathF.Round(part.Value)))
            .Where(part => part.Amount != 0).OrderByDescending(part => part.Amount)];
        var main = Parts.OrderByDescending(part => MathF.Abs(part.Amount)).ToList();
        MainParts = main.Count <= PartsAtHome ? main : [.. main[..(PartsAtHome - 1)], new("All else", main.Skip(PartsAtHome - 1).Sum(part => part.Amount))];
        var total = Parts.Sum(part => part.Amount);
        (Title, Money, IsLoss) = (career.weeksBehind == 0 ? "Last week" : $"Last {career.weeksBehind + 1} weeks",
            career.weekMoney.Count > 0 ? WeekPart.Signed(total) : "", total < 0);
        Followers = career.weekFollowers == 0 ? "" : (career.weekFollowers > 0 ? "+" : "-") + ShortNumber.Count(Math.Abs(career.weekFollowers));
        Best = ChartStanding.BestOf(Places());
    }

    /// <summary>The best place of each of the player's records in all these weeks: it may have fallen since.</summary>
    internal static IEnumerable<ChartStanding> Places() => ChartStanding.Best().Values
        .Concat(GameManager.Career.weekPlaces.Select(place => new ChartStanding { DiscID = place.DiscID, Scope = place.Scope, Position = place.Position }))
        .GroupBy(standing => standing.DiscID).Select(ChartStanding.BestOf).OfType<ChartStanding>();

    /// <summary>Another activity begins: what the last one brought is over.</summary>
    internal static void Forget()
    {
        var career = GameManager.Career;
        (career.dayLines, career.weekPlaces, career.weekMoney, career.moneyAhead, career.weekFollowers, career.weeksBehind) =
            ([], [], career.moneyAhead, [], 0, 0);
    }

    /// <summary>Another week of the same activity: most of what days told was for their week, money and people add up.</summary>
    internal static void GoOn()
    {
        GameManager.Career.weeksBehind++;
        GameManager.Career.weekPlaces = [.. Places().Select(best => new ChartPlace { DiscID = best.DiscID, Scope = best.Scope, Position = best.Position })];
        GameManager.Career.dayLines.RemoveAll(line => line.Weight < NewsWeight.Lasting);
        // Those that stand under a weekday are of the week that is over.
        foreach (var line in GameManager.Career.dayLines.Where(line => line.Day.Length == 3))
            line.Day = "Wk " + GameCalendar.DayOf(GameCalendar.Today.AddDays(-1)).Week;
    }

    internal static void Count(MoneyMoved money)
    {
        var from = SourceOf(money.Label, money.Amount < 0);
        var parts = GameManager.currentState == GameManager.State.Loading ? GameManager.Career.weekMoney : GameManager.Career.moneyAhead;
        parts[from] = parts.GetValueOrDefault(from) + money.Amount;
    }

    private static string SourceOf(string? label, bool isCost) => (label, isCost) switch
    {
        (Finances.Album or Finances.Single or Finances.Streaming or Finances.MusicVideo, false) => "Music",
        (Finances.Album or Finances.Single or Finances.MusicVideo or Finances.Session, true) => "Songs and records",
        (Finances.Tour, _) => "Gigs",
        (Finances.Merch, _) => "Merch",
        (Finances.Advance, _) => "Advance",
        (Finances.SigningBonus, _) => "Signing bonus",
        (Finances.Home, _) => Home,
        (Finances.Clothing, true) => "Clothes, gear",
        (Finances.Holiday, true) => "Holidays",
        (Finances.Promotion, true) => "Promotion",
        (Finances.LabelDeposit, _) => "To your label",
        (Finances.LabelWithdrawal, _) => "From your label",
        (Finances.Manager, true) => "Manager",
        _ when Finances.BesideRow(label) is Finances.WorkForOthers or Finances.Samples or "Camps" or "Festivals" or "Commercials" => Finances.BesideRow(label)!,
        (_, true) => "Other costs",
        _ => "Other",
    };
}

/// <summary>Where a part of the week's money came from, or went.</summary>
public sealed record WeekPart(string Name, float Amount)
{
    public string Text => Signed(Amount);
    public bool IsLoss => Amount < 0;

    internal static string Signed(float amount) => amount.ToString("+$#,0;-$#,0;$0");
}
