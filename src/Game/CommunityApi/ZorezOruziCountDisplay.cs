/*
 * Turns counts into the texts shown for them and decides whether a track's plays may be told. The
 * play texts all rest on Count, whose null means unknown and whose 0 is shown as fewer than 1000,
 * not as none. Other counts are formatted by ZorezOruziCountDisplay, which treats null and
 * negative values alike as unknown.
 */
namespace KEL;

/// <summary>Plays, likes and tracks as the platform writes them.</summary>
public static class ZorezOruziCountDisplay
{
    public const string Unknown = "—";

    public static string CompactTotal(decimal value) => value < 0 ? Unknown : ShortNumber.Listeners(value);

    public static string Compact(long? count) => count is >= 0 ? CompactTotal(count.Value) : Unknown;

    public static string Exact(long? count) => count is >= 0 ? count.Value.ToString("N0") : Unknown;

    /// <summary>For screen readers, and where there is room.</summary>
    public static string ExactLabel(long? count, string unit) => count is >= 0 ? $"{Exact(count)} {unit}" : unit + " unavailable";
}

/// <summary>How often a track was played, where that may be told.</summary>
public static class ZorezOruziPlayCountDisplay
{
    /// <summary>
    /// Without career metadata the human count is used, with negatives raised to 0. With it, only
    /// the two named sources and a nonnegative display count are accepted: "online" with 5200 gives
    /// 5200, another source gives null.
    /// </summary>
    public static long? Count(ZorezOruziTrack? track) => track switch
    {
        null => null,
        { HasCareerPlayMetadata: false } => Math.Max(0, track.human_play_count),
        { play_count_source: "career_zorezoruzi" or "online", display_play_count: >= 0 } => track.display_play_count,
        _ => null,
    };

    public static string Text(ZorezOruziTrack? track) => Count(track) switch
    {
        0 => "<1000 plays",
        { } count => ZorezOruziCountDisplay.ExactLabel(count, "plays"),
        null => ZorezOruziCountDisplay.Unknown,
    };

    public static string CompactText(ZorezOruziTrack? track) =>
        Count(track) is var count && count == 0 ? "<1000 plays" : ZorezOruziCountDisplay.Compact(count) + " plays";

    public static string AccessibilityText(ZorezOruziTrack? track) =>
        Count(track) is var count && count == 0 ? "Fewer than 1000 plays" : ZorezOruziCountDisplay.ExactLabel(count, "plays");

    public static string DetailText(ZorezOruziTrack? track) => Text(track);
}
