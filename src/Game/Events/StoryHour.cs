using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Half of the stories happen by day, unless they say when.</summary>
public static partial class StoryHour
{
    /// <returns>False by day, nothing in the evening.</returns>
    public static bool? IsNight(string name, string? text) =>
        !Evening().IsMatch($"{name} {text}") && (Day().IsMatch($"{name} {text}") || name.Seed() % 2 == 0) ? false : null;

    [GeneratedRegex(@"night|evening|\b(dark|candles?|street lamps|dinner|bar|concert|show|(two|three|four) in the morning)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Evening();

    [GeneratedRegex(@"\b(noon|sun|breakfast|lunch|afternoon|(this|every) morning)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Day();
}
