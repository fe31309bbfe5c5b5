namespace KEL;

/// <summary>
/// All about an activity that its row in <c>menulevels</c> doesn't tell. A feature declares it under the activity's title,
/// or under the tag that all of a kind share; where both tell something, the title's word counts.
/// </summary>
public sealed record ActivityRule
{
    /// <summary>A screen in place of a further choice or a week. Under a tag it is that of the final choices.</summary>
    public Action? Opens { get; init; }

    /// <summary>As <see cref="Opens"/>, and told the title.</summary>
    public Action<string>? OpensFor { get; init; }

    /// <summary>From when on it is listed; always without it.</summary>
    public Func<bool>? IsThere { get; init; }

    /// <summary>Why it can't be chosen now; none when it can.</summary>
    public Func<string?>? Lock { get; init; }

    /// <summary>What the player reads in place of its title.</summary>
    public Func<string, string>? Label { get; init; }

    /// <summary>What waits there now, such as "3 drafts"; none when nothing does.</summary>
    public Func<string?>? Detail { get; init; }

    /// <summary>The title of the activity that this one follows in the menu, where it has no row of its own.</summary>
    public string? Beside { get; init; }

    /// <summary>It comes and goes. The week's list has it below all else: the others keep their places, where the hand finds them.</summary>
    public bool IsPassing { get; init; }

    /// <summary>The tag of one that has no row, and the place where it leads.</summary>
    public string Tag { get; init; } = "";
    public string? Place { get; init; }

    /// <summary>What is asked for its places, by their price in the menu.</summary>
    public Func<int, int>? Price { get; init; }

    /// <summary>What speaks against a final choice at its price; none when nothing does.</summary>
    public Func<int, string?>? Objection { get; init; }

    /// <summary>What should be known of all final choices of a kind, by the way to them; none when there is nothing.</summary>
    public Func<MenuPath, string?>? Notice { get; init; }

    /// <summary>What a press on it decides beside the money, where those around or before it only lead on: said in a question, whatever the price.</summary>
    public Func<string>? Decides { get; init; }

    /// <summary>Goes back from its places to what was chosen before them, where that is no list of the menu.</summary>
    public Action<string>? GoesBack { get; init; }

    /// <summary>How long it takes, where its days alone don't tell.</summary>
    public Func<menulevels, string>? Duration { get; init; }

    /// <summary>What its days do to the player's health, by their number, beside what its row says.</summary>
    public Func<int, float>? Health { get; init; }

    /// <summary>What its days probably do to the player's happiness, by their number, beside what its row says.</summary>
    public Func<MenuPath, int, float>? Happiness { get; init; }

    /// <summary>What it probably earns.</summary>
    public Func<MenuPath, menulevels, float>? Earns { get; init; }

    /// <summary>The category that the books show its price under.</summary>
    public Func<Item, string?>? Expense { get; init; }

    /// <summary>Before the first day, after the first event of its tag has been told.</summary>
    public Action<Item>? FirstDay { get; init; }

    /// <summary>At the end of each day, while the calendar still shows it.</summary>
    public Action<Item>? EachDay { get; init; }

    /// <summary>On the day of its result. Without it the last event of its tag is told.</summary>
    public Action<Item>? Result { get; init; }

    /// <summary>When home offers it in place of planning the week.</summary>
    public DueWeek? Due { get; init; }
}

/// <param name="Order">The lowest goes first where several are due.</param>
/// <param name="Text">What home's button says.</param>
/// <param name="Icon">A name of the icon font.</param>
/// <param name="Days">How long it takes; 0 where its first day decides.</param>
public sealed record DueWeek(int Order, Func<bool> IsDue, string Text, string Icon, int Days = 0);
