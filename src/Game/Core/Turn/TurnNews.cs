namespace KEL;

/// <summary>
/// The one door for what the player is to hear of. Entries wait in a list that is saved; they are shown after the day's
/// save, one after the other, and between turns as soon as no dialog is open. So nothing opens in the middle of a step.
/// </summary>
public static partial class TurnNews
{
    public const string Line = "Line";
    public const string Message = "Message";
    public const string Card = "Card";
    public const string Question = "Question";

    private static readonly Dictionary<string, Action<NewsEntry>> openers = [];
    private static Routine? betweenTurns;

    static TurnNews() => GameManager.OnLeaveCareer(() => betweenTurns?.Stop());

    /// <summary>What hasn't been shown yet, the next one first.</summary>
    public static List<NewsEntry> List => GameManager.Career.news;

    /// <summary>Declares, in a feature's <see cref="Feature.Join"/>, what opens the entries of a kind. The turn goes on when all of it has been closed.</summary>
    public static void Opens(string kind, Action<NewsEntry> open) => openers.Add(kind, open);

    public static void Tell(NewsEntry entry)
    {
        entry.Day = $"{Item.DayInSight:ddd}";
        List.Add(entry);
        ShowSoon();
    }

    /// <summary>An entry of a kind of its own: a festival's day, an award night.</summary>
    public static void Tell(string kind, int id = 0, string title = "", string text = "") =>
        Tell(new NewsEntry { Kind = kind, Id = id, Title = title, Text = text });

    /// <summary>A line in the day view, which asks for nothing: what a day brings.</summary>
    /// <param name="icon">A name of the icon font.</param>
    public static void TellLine(string icon, string text, NewsWeight weight = NewsWeight.Day) =>
        Tell(new NewsEntry { Kind = Line, Icon = icon, Text = text, Weight = weight });

    /// <summary>A message that asks for an OK: a choice or a turning point, nothing that happens every week.</summary>
    /// <param name="weight">Home tells of it, too, if it is worth more than its day.</param>
    public static void TellMessage(string title, string text, string icon = "bell", NewsWeight weight = NewsWeight.Lasting) =>
        Tell(new NewsEntry { Kind = Message, Icon = icon, Title = title, Text = text, Weight = weight });

    /// <summary>A message the first time it happens, and a line from then on.</summary>
    /// <param name="moment">What it is known by.</param>
    /// <param name="why">What the first time means.</param>
    /// <param name="weight">Of the lines that follow.</param>
    public static void TellMoment(string moment, string icon, string text, string title, string why, NewsWeight weight = NewsWeight.Day)
    {
        if (GameManager.Career.firsts?.Add(moment) == true)
            TellMessage(title, $"{text} {why}", icon, NewsWeight.Great);
        else
            TellLine(icon, text, weight);
    }

    public static void TellCard(GameEvent card, PlaceholderContext? context) => Tell(new NewsEntry
    {
        Kind = Card,
        Card = card,
        Values = (context?.Values ?? []).ToDictionary(value => value.Key, value => PlaceholderContext.TextOf(value.Value)),
    });

    /// <summary>What an activity's event has to say; one that asks for input has a kind of its own.</summary>
    public static void Tell(EventDetails? details)
    {
        if (details is null)
            return;
        var entry = new NewsEntry { Kind = Message, Title = details.eventTitle ?? "", Text = details.eventText ?? "" };
        if (details.requiresInput)
        {
            entry.Kind = details.eventCategory == "Random Event" ? Question : details.eventCategory ?? Message;
            if (details.parentTag == "Promo")
                entry.Booking = GameManager.tempBooking;
            foreach (var (name, value) in new[]
            {
                ("SubId", details.subId), ("ParentTag", details.parentTag), ("ParentId", details.parentId), ("Payload", details.tString)
            })
            {
                if (value is not null)
                    entry.Values[name] = value;
            }
        }
        Tell(entry);
    }
}
