namespace KEL;

/// <summary>Lists inside a story's row: an entry a line.</summary>
internal static class StoryText
{
    internal static string JoinLines(IEnumerable<string>? values) => string.Join('\n', (values ?? []).Where(value => !string.IsNullOrWhiteSpace(value)));
    internal static List<string> SplitLines(string? value) =>
        [.. (value ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)];

    /// <summary>The first that isn't blank.</summary>
    internal static string Clean(params ReadOnlySpan<string?> values)
    {
        foreach (var value in values)
        {
            if (!string.IsNullOrWhiteSpace(value))
                return value.Trim();
        }

        return "";
    }

    /// <summary>What a record is called within a sentence: "album", "EP".</summary>
    internal static string FormatWord(string? format) => Clean(format, "release") is var word && word == "EP" ? word : word.ToLowerInvariant();

    /// <summary>The week of an issue, as the magazine prints it.</summary>
    internal static string Issue(int week, int year) => $"Week {week}, {(year > 999 ? year : UIMaster.ConvertGameYearToRealYear(year))}";
}
