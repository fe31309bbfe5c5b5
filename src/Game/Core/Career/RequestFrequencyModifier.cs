namespace KEL;

/// <summary>How much more often, or more seldom, an act asks the player for songs while it remembers the last one.</summary>
public sealed record RequestFrequencyModifier(float FrequencyMultiplier, int WeeksRemaining);
