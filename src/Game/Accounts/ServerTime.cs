using System.Globalization;

namespace KEL;

/// <summary>Moments as the backend writes them.</summary>
internal static class ServerTime
{
    /// <summary>None when it can't be read; without a zone it is UTC.</summary>
    public static DateTimeOffset? Read(string? text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time) ? time : null;

    public static string Text(DateTimeOffset time) => time.UtcDateTime.ToString("MMM d, yyyy h:mm tt 'UTC'");
}
