namespace KEL;

/// <summary>How much samples add to a song, and how often they backfire.</summary>
public static class SampleBalanceConfig
{
    /// <summary>The most quality points that all samples of a song may add, or take.</summary>
    public static int MaxSampleBoostPerSong { get; set; } = 15;
    public static int MaxSamplePenaltyPerSong { get; set; } = 10;

    /// <summary>The better a song already is, the less a sample helps; this is the exponent.</summary>
    public static float DiminishingReturnsPower { get; set; } = 1;

    public static float BasePenaltyChance { get; set; } = 0.05f;
    public static float IllegalSamplePenaltyChance { get; set; } = 0.2f;
    public static float LowPopularityPenaltyChance { get; set; } = 0.1f;
    public static int LowPopularityThreshold { get; set; } = 40;

    /// <summary>A penalty is this share of the sample's boost, and at least the minimum.</summary>
    public static float PenaltyMagnitudeScale { get; set; } = 0.5f;
    public static int MinPenaltyMagnitude { get; set; } = 3;
}
