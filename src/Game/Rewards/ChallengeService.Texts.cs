namespace KEL;

/// <summary>Texts and questions about a challenge's time window, which runs in real time.</summary>
public sealed partial class ChallengeService
{
    /// <summary>Empty when there is no such time.</summary>
    public static string FormatTimeRemaining(string endAtIso)
    {
        if (ServerTime.Read(endAtIso) is not { } end)
            return "";
        var left = end - DateTimeOffset.UtcNow;
        if (left <= TimeSpan.Zero)
            return "Expired";
        if (left.Days > 0)
            return $"Ends in {left.Days}d {left.Hours}h";
        return left.Hours > 0 ? $"Ends in {left.Hours}h {left.Minutes}m" : $"Ends in {left.Minutes}m";
    }

    public static bool IsChallengeExpired(string endAtIso) => DateTimeOffset.UtcNow > ServerTime.Read(endAtIso);

    public static bool IsChallengeStarted(string startAtIso) => ServerTime.Read(startAtIso) is not { } start || DateTimeOffset.UtcNow >= start;

    /// <summary>A time of the backend as a date; none when it can't be read.</summary>
    internal static string? FormatDate(string iso, string form) => ServerTime.Read(iso)?.ToString(form);
}
