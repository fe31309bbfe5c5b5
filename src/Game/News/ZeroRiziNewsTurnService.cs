namespace KEL;

public sealed class ZeroRiziEventData
{
    public string? event_type { get; set; }
    public Dictionary<string, object?> event_data { get; set; } = [];
    public VedizaTurnService.TimeData time { get; set; } = new();

    /// <summary>By which a repeated event is recognised.</summary>
    public string? idempotency_key { get; set; }
}

/// <summary>What happens in the game, told to the service that writes the magazine's stories.</summary>
public static class ZeroRiziNewsTurnService
{
    [Later] public static void FireGenerateZeroRiziEvent(ZeroRiziEventData eventData, int percentageChanceEventTriggered) { }
}
