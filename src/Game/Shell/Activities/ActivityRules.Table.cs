namespace KEL;

/// <summary>What features have declared about activities. Both menus, home and the turn ask here.</summary>
public sealed partial class ActivityRules
{
    internal const string ChooseYourPath = "Choose Your Path";

    /// <summary>What a press decides beside its price.</summary>
    internal const string WholeWeek = "It takes your whole week.";

    private static readonly Dictionary<string, ActivityRule> table = [];
    private static readonly List<(Func<int?> Weeks, string Reason)> appointments = [];
    private static readonly List<Func<int, string>> warnings = [];

    private static readonly HashSet<string> givenUp = [];

    static ActivityRules() => GameManager.OnLeaveCareer(givenUp.Clear);

    /// <param name="name">The activity's title, or the tag of a kind.</param>
    public static void Add(string name, ActivityRule rule) => table.Add(name, rule);

    /// <summary>Something for which the player must be free: activities that last longer are locked.</summary>
    /// <param name="weeks">How many weeks an activity may take; none while nothing is due.</param>
    public static void EndBefore(Func<int?> weeks, string reason) => appointments.Add((weeks, reason));

    /// <summary>A line above a list of activities.</summary>
    /// <param name="warning">What one should know before being busy for so many weeks; empty when there is nothing.</param>
    public static void Warn(Func<int, string> warning) => warnings.Add(warning);

    /// <summary>What takes the place of planning the week; none when the player is free.</summary>
    internal static (Activity Activity, DueWeek Week)? Due() =>
        (from entry in table
         let week = entry.Value.Due
         where week is not null && !givenUp.Contains(entry.Key)
         orderby week.Order
         where Loop.Ask(week.IsDue, without: false)
         select ((Activity, DueWeek)?)(new Activity(new menulevels
         {
             Desc = week.Text, Tag = entry.Key, lastMenu = true, firstevent = true, finalEvent = entry.Value.Result is not null, DaysToIncrease = week.Days
         }), week)).FirstOrDefault();

    /// <summary>It can't begin, and would keep all else from beginning. The next opening of the career tries it again.</summary>
    internal static void GiveUpDue()
    {
        if (Due() is var (due, _))
            givenUp.Add(due.Row.Tag);
    }

    /// <summary>The first press may only want to look, later ones are meant.</summary>
    internal static bool IsNew(string title) => GameManager.Career.firsts?.Contains(title) == false;

    internal static bool IsPassing(string title) => table.TryGetValue(title, out var rule) && rule.IsPassing;

    /// <summary>Why nothing else can begin now; none when the player is free.</summary>
    internal static string? WeekIsTaken => Due() is var (due, _) ? $"Press \"{due.Title}\" at home first." : null;

    /// <summary>Whether home offers activities of this tag by itself.</summary>
    internal static bool IsDue(string tag) => table.TryGetValue(tag, out var rule) && rule.Due is not null;

    /// <summary>Opens the activity's screen. False when it has none: then it leads into a further choice, or into the week.</summary>
    internal static bool Open(string title, string tag, bool isFinal)
    {
        if (ScreenOf(title, tag, isFinal) is not { } open)
            return false;
        if (open is Action<string> openFor)
            openFor(title);
        else
            ((Action)open)();
        return true;
    }

    /// <summary>What the declarations of a title and its tag say, the title's first.</summary>
    internal static T? Ask<T>(string title, string tag, Func<ActivityRule, T?> what) where T : class =>
        (table.TryGetValue(title, out var own) ? what(own) : null) ?? (table.TryGetValue(tag, out var kind) ? what(kind) : null);

    internal static Delegate? ScreenOf(string title, string tag, bool isFinal) =>
        Ask<Delegate>(title, isFinal ? tag : "", rule => (Delegate?)rule.Opens ?? rule.OpensFor);
}
