using Avalonia;

namespace KEL.Desktop;

/// <summary>
/// Tells which presses are meant. Some hands press everything twice, some hold a key too long, and a card may come up by itself under a
/// press. What can be taken back is answered at once; only what decides for good waits. Times are the game's own, which hardly goes on while
/// the machine is held up.
/// </summary>
internal static class PressRules
{
    /// <summary>Seconds: for a look at what has come; for a double click, as systems wait for it; to read what one decides.</summary>
    internal const double Glance = 0.25, DoublePress = 0.5, SecondThought = 1;

    /// <param name="last">The last press that counted and came the same way: of keys, or of the hand that has rested there since.</param>
    /// <returns>Why the press is passed over; nothing if it counts.</returns>
    public static string? WhyNot(Press press, Press? last, Front front) =>
        // Whoever passes a tour's evenings still reads what comes up between them.
        front.IsBetweenEvenings ? "it was meant for the evenings"
        : press.Time < SeenEnough(front, press.IsByKey, isNext: front.Answers == 1 && last?.IsOnCard == true) ? "nobody can have looked yet"
        : last is not null && press.Time - last.Time < PauseBetween(last, press, front) ? $"it may belong to the last one, on \"{last.Name}\""
        : null;

    /// <summary>From when on somebody can mean what lies in front.</summary>
    /// <param name="isNext">Messages come in a row: who has just closed one has the hand there for the next.</param>
    private static double SeenEnough(Front front, bool isByKey, bool isNext) => front switch
    {
        // A page is known from the press that has asked for it: a practised hand is on its way already.
        { Answers: 0, Asked: { } asked } => Math.Max(front.Seen, asked + Glance),
        // Whoever was about to press something else has to see that there is a question, and what it is.
        { Answers: > 1, Asked: null } => front.Seen + SecondThought,
        // Anything else that comes by itself would be gone before it was noticed.
        { Asked: null } when !isNext => front.Seen + DoublePress,
        // Enter closes messages as fast as they come.
        { Answers: 1 } when isByKey => front.Seen,
        _ => front.Seen + Glance,
    };

    /// <summary>How many seconds after the last press the next one is no part of it.</summary>
    private static double PauseBetween(Press last, Press next, Front front) => next.Kind switch
    {
        // Plus counts each press, and a double click chooses a word.
        PressKind.Repeats when last.Kind == PressKind.Repeats && Equals(next.Of, last.Of) => 0,
        // Whoever goes back through pages has seen them before.
        PressKind.LeadsBack when last.Kind == PressKind.LeadsBack => Glance,
        _ when next.IsByKey => Glance,
        // It may have come under the hand since: a dearer studio, the week's own tile.
        PressKind.Decides => Math.Max(0, front.Seen - last.Time) + SecondThought,
        // Who presses "Back" once more where there is none wants to leave, not what lies there.
        _ when last.Kind == PressKind.LeadsBack => SecondThought,
        _ => DoublePress,
    };
}

/// <summary>A press as the player sees it.</summary>
/// <param name="Time">When it began. A key may be held since then.</param>
/// <param name="Place">In the window; a key has none.</param>
/// <param name="Of">The page, card or row that it belongs to.</param>
/// <param name="Name">What is pressed, in words.</param>
/// <param name="IsOnCard">It answers a question or closes a message.</param>
internal sealed record Press(double Time, Point? Place, object? Of, string Name, PressKind Kind, bool IsOnCard = false)
{
    public bool IsByKey => Place is null;
}

/// <summary>Plus, fields and sliders repeat; what pays, promises, begins a week or answers a question decides for good.</summary>
internal enum PressKind { Once, Repeats, LeadsBack, Decides }

/// <summary>What lies in front of all else.</summary>
/// <param name="Seen">Since when.</param>
/// <param name="Asked">When the press counted that has brought it; none if it came by itself.</param>
/// <param name="Answers">How many a card has; a page has none.</param>
/// <param name="IsBetweenEvenings">A card, while the player passes the evenings of a tour.</param>
internal readonly record struct Front(double Seen, double? Asked = null, int Answers = 0, bool IsBetweenEvenings = false);
