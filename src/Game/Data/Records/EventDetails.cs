namespace KEL;

public partial class EventDetails
{
    public string? eventText { get; set; }
    public string? eventTitle { get; set; }

    /// <summary>What an answer has changed, a line each: read below its text.</summary>
    public string Effects { get; init; } = "";

    public string? eventCategory { get; set; }
    public bool requiresInput { get; set; }
    public string? parentId { get; set; }
    public string? subId { get; set; }
    public string? parentTag { get; set; }
    public string? tString { get; set; }
    public GameEvent? gameEvent { get; set; }
    public PlaceholderContext? priorContext { get; set; }
}
