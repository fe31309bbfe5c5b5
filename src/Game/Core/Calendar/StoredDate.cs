namespace KEL;

/// <summary>The tables keep dates as "yyyy-MM-dd", which sorts like the days it names.</summary>
internal static class StoredDate
{
    public static string Today => Text(GameCalendar.Today);

    public static string Text(DateTime date) => date.ToString("yyyy-MM-dd");

    /// <summary>None for a text that is no date.</summary>
    public static DateTime? Read(string? text) => DateTime.TryParse(text, out var date) ? date : null;

    /// <summary>As players read it; a text that is no date stays as it is.</summary>
    public static string Show(string? text, string format = "MMM d, yyyy") => Read(text)?.ToString(format) ?? text ?? "";
}
