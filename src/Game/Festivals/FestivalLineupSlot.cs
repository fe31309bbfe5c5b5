namespace KEL;

public partial class FestivalLineupSlot
{
    /// <summary>What a set there brings beside its fee; nothing where the career does without these figures.</summary>
    internal (int Public, int Industry, int Hype) Fame =>
        GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? (publicPrestigeBonus, industryPrestigeBonus, artistHypeBonus) : default;

    public DateTime Start => DateTime.TryParse(TimeSlot, out var time) ? time : default;

    /// <summary>Main stages are red, second ones blue; quiet ones are amber, those of the night cyan.</summary>
    public string StageColor => StageName?.ToLowerInvariant() switch
    {
        "main stage" => "#ef4444",
        "second stage" or "city stage" => "#3b82f6",
        "folk stage" or "acoustic" or "small stage" => "#f59e0b",
        "vip lounge" => "#ec4899",
        "moonlight stage" => "#06b6d4",
        _ => "#6b7280"
    };
}
