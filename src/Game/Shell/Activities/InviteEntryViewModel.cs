namespace KEL;

/// <summary>The card of something that waits for the player's answer.</summary>
public sealed class InviteEntryViewModel
{
    public const string UntilNextActivity = "Answer before you go on";

    public required string Title { get; init; }

    /// <summary>The second line.</summary>
    public string Subtitle { get; init; } = "";

    public string Message { get; init; } = "";

    /// <summary>What can be answered; an empty one isn't offered.</summary>
    public string Option1 { get; init; } = "";
    public string Option2 { get; init; } = "";
    public string Option3 { get; init; } = "";

    /// <summary>The row that it is about; -1 for none.</summary>
    public int RowId { get; init; } = -1;

    public string InviteType { get; init; } = "";
    public string InviteCategory { get; init; } = "";

    /// <summary>Whose face the card shows. Without one it shows its picture.</summary>
    public string ArtistName { get; init; } = "";

    /// <summary>Whose trophy it shows.</summary>
    public string Awardshow { get; init; } = "";

    public ImageSource? Picture { get; init; }

    /// <summary>A name of the icon font, for a card that has neither face nor picture.</summary>
    public string Icon { get; init; } = "";

    /// <summary>How long there is time, in words.</summary>
    public string Deadline { get; init; } = UntilNextActivity;

    /// <summary>The last day on which it can be answered; none when no date ends it.</summary>
    public DateTime? LastDay { get; init; }

    /// <summary>It can't be used now; a press says why.</summary>
    public bool IsLocked { get; init; }

    public bool CountsForBadge { get; init; } = true;

    /// <summary>Home has a row of its own for it.</summary>
    public bool IsOnHome { get; init; }

    /// <summary>The year's recap is a present.</summary>
    public bool WantsAnswer => InviteCategory != "Wrapped";

    /// <summary>Lower ones stand further up, equal ones as they came.</summary>
    public int Order { get; init; }

    public required Action<InviteEntryViewModel> Opens { private get; init; }

    public void Open() => Opens(this);
}
