using System.Windows.Input;

namespace KEL;

/// <summary>One entry of the activity hub.</summary>
public sealed class ActivityItemViewModel(Activity activity, ICommand click)
{
    public string Title { get; } = activity.Label;
    public string Icon => IsHighlighted ? "\uf0ec" : IconOf(activity.Title, ActivityTag);

    public bool IsEnabled => activity.Obstacle is null;

    /// <summary>Why it can't be chosen now.</summary>
    public string LockedMessage => activity.Obstacle ?? "";

    public bool IsHighlighted => activity.Title == ActivityRules.ChooseYourPath;
    public string ActivityTag => activity.Row.Tag;

    /// <summary>Beside a tour's length a sum could be the pay. A holiday's length is chosen after its place.</summary>
    public string CostText => activity.IsFree ? "" : ActivityTag switch
    {
        "Prepare Tour" => "costs " + activity.PriceText,
        "Holiday" when !activity.Row.lastMenu => activity.PriceText + " a week",
        _ => activity.PriceText,
    };

    /// <summary>How long it takes; empty where that is chosen later, or where the title says it.</summary>
    public string DurationText => activity.DurationText.Equals(Title, StringComparison.OrdinalIgnoreCase) ? "" : activity.DurationText;

    /// <summary>What waits there; why it can't be chosen; else time and price.</summary>
    public string Detail => !IsEnabled ? LockedMessage
        : activity.IsFree && activity.Detail is { } waits ? waits
        : Join(DurationText, CostText, activity.Detail);

    /// <summary>The second line of an activity whose price stands in a column of its own.</summary>
    public string DetailBesidePrice => !IsEnabled ? LockedMessage : Join(DurationText, activity.IsFree ? null : activity.Detail);

    /// <summary>The region that it leads to, for its flag; empty for what is none.</summary>
    public string Region { get; } = Regions.Code(activity.Title) ?? "";

    /// <summary>The place that it leads to, for its picture. A region is known by its flag.</summary>
    public string? Place => Region == "" ? activity.Row.Place : null;

    /// <summary>Others lead on: to more of them, or to a screen of their own.</summary>
    public bool BeginsWeek => MenuData.lastMenu && ActivityRules.ScreenOf(activity.Title, ActivityTag, isFinal: true) is null;

    /// <summary>It leads on, and neither costs nor lasts by itself.</summary>
    public bool IsDoor => activity is { IsFree: true, DurationText: "" };

    /// <summary>What it does to the three meters, each with its sign; empty where it leaves one alone.</summary>
    public string HealthText =>
        Signed(activity.Row.Health + (ActivityRules.Ask(activity.Title, ActivityTag, rule => rule.Health)?.Invoke(activity.Row.DaysToIncrease) ?? 0));
    public string CreativityText => Signed(activity.Row.Creativity);
    public string HappinessText { get; } = Signed(activity.Row.Happiness + Math.Min(Attributes.maxHappiness - Attributes.happiness, Loop.Ask(() =>
        ActivityRules.Ask(activity.Title, activity.Row.Tag, rule => rule.Happiness)?.Invoke(activity.Path, activity.Row.DaysToIncrease) ?? 0, without: 0)));

    /// <summary>What will probably reach the player's pocket; empty where nobody is paid.</summary>
    public string EarningsText { get; } = Loop.Ask(() => EarningsOf(activity), without: "");

    public bool HasMeters => HealthText + CreativityText + HappinessText != "";

    public menulevels MenuData => activity.Row;
    public ICommand ClickCommand => click;

    internal Activity Activity => activity;

    private static string Join(params string?[] texts) => string.Join(" • ", texts.Where(text => !string.IsNullOrEmpty(text)));

    private static string EarningsOf(Activity activity) =>
        activity.Earned is { } earned ? earned < 1 ? "earns no cash" : (earned < activity.Price ? "earns only " : "averages ") + UIMaster.Dollars(Roughly(earned)) : "";

    /// <summary>With two figures that count: nobody knows more beforehand.</summary>
    private static float Roughly(float sum)
    {
        var step = MathF.Max(1, MathF.Pow(10, MathF.Floor(MathF.Log10(sum)) - 1));
        return MathF.Round(sum / step) * step;
    }

    private static string Signed(float change) => change.ToString("+0;-0;''");

    private static string IconOf(string title, string tag) => title switch
    {
        "Schedule Release" => "\uf783",
        "Market Analysis" => "\uf201",
        "Request Features for Recorded Songs" => "\uf234",
        "Collaborate on Written Songs" => "\uf500",
        "Remix" => "\uf074",
        "Remaster" => "\ue2ca",
        "Create Sample via ZorezOruzi" => "\uf83e",
        "Delete Songs" => "\uf1f8",
        _ => IconOf(tag),
    };

    internal static string IconOf(string tag) => tag switch
    {
        "Gift" => "\uf06b",
        "Music Videos" => "\uf03d",
        "Writing" => "\uf303",
        "Holiday" => "\uf072",
        "Tour" => "\uf0b1",
        "Relax" => "\uf236",
        "Recording" => "\uf130",
        "Practice" => "\uf44b",
        "Band Retreat" => "\uf6bb",
        "Prepare Tour" => "\uf3c5",
        "Music Video" => "\uf03d",
        "Buy Song" => "\uf290",
        "Personal Studio" => "\uf1de",
        _ => "\uf0c1",
    };
}
