namespace KEL;

/// <summary>One thing that a turn has to tell, as plain data: it is saved with the career, and shown whenever its time has come.</summary>
public sealed class NewsEntry
{
    /// <summary>What it is, and so what opens it: <see cref="TurnNews.Opens"/>.</summary>
    public string Kind { get; set; } = "";

    public string Title { get; set; } = "";
    public string Text { get; set; } = "";

    /// <summary>The weekday on which it was told, as "Tue", and later its week, as "Wk 9".</summary>
    public string Day { get; set; } = "";

    /// <summary>Of a line in the day view: a name of the icon font.</summary>
    public string Icon { get; set; } = "";

    public NewsWeight Weight { get; set; } = NewsWeight.Day;

    public NewsSound Sound { get; set; }

    /// <summary>The row that it is about; 0 for none.</summary>
    public int Id { get; set; }

    /// <summary>Whatever else its kind needs: values of placeholders, names of rows.</summary>
    public Dictionary<string, string> Values { get; set; } = [];

    /// <summary>The appearance in the media that a question is about.</summary>
    public TempBooking? Booking { get; set; }

    /// <summary>The story of a card, its texts not yet filled.</summary>
    public GameEvent? Card { get; set; }
}

/// <summary>What a line has to say for its place when home tells of the last activity, in one week or more: the weightiest comes first.</summary>
public enum NewsWeight
{
    /// <summary>Sums up the week: where the week's figures stand it says nothing new.</summary>
    Sum,

    /// <summary>Worth knowing in its week.</summary>
    Day,

    /// <summary>Worth knowing when the activity ends, also weeks later.</summary>
    Lasting,

    /// <summary>A moment of the career.</summary>
    Great
}
