namespace KEL;

/// <summary>What happens in the game, told to the service that writes people's posts about it.</summary>
public static class VedizaTurnService
{
    public sealed class TimeData
    {
        public int week { get; set; } = 1;
        public int year { get; set; } = 1;
        public int day { get; set; } = 1;

        public static TimeData Now => new() { week = GameManager.week, year = GameManager.year, day = GameManager.day };
    }

    public sealed class VedizaEventData
    {
        public string? event_type { get; set; }
        public Dictionary<string, object?> event_data { get; set; } = [];
        public TimeData time { get; set; } = new();
    }

    [Later] public static void FireGenerateVedizaEvent(VedizaEventData eventData, int PercentageChanceEventTriggered) { }
}
