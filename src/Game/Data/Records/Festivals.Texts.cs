/*
 * Turns the text columns of a festival and its slots into a month number, a rules dictionary and
 * genre lists. The month is tried as a number, then as an English month name, and otherwise falls
 * back to UsualMonth with a warning. The JSON columns go through JsonColumn.Read, which falls back
 * to an empty collection without a log entry. Results are built anew at each call, so changing a
 * returned list leaves the column as it was.
 */
using System.Globalization;
using System.Text.Json;

namespace KEL;

/// <summary>What a festival keeps as text.</summary>
public partial class Festival
{
    private const int UsualMonth = 4;

    /// <summary>The month it begins in, written as a number, a name, or a range of which the first counts.</summary>
    public int GetTypicalMonthAsInt()
    {
        if (string.IsNullOrWhiteSpace(TypicalMonth))
            return UsualMonth;
        var first = TypicalMonth.Split(['-', '\u2011', '\u2013', '\u2014'],
            StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).FirstOrDefault() ?? "";
        // Numbers come first because the name search below turns away text under three characters,
        // which would include "4".
        if (int.TryParse(first, out var number))
            return number;
        // Three letters are the least that tell the months apart: "Ma" fits March and May. "Sept"
        // matches September at index 8, and the index counts from 0, so 9 is returned.
        var month = first.Length < 3 ? -1
            : Array.FindIndex(CultureInfo.InvariantCulture.DateTimeFormat.MonthNames, name => name.StartsWith(first, StringComparison.OrdinalIgnoreCase));
        if (month >= 0)
            return month + 1;
        Log.Warn($"[Festival] Could not parse TypicalMonth '{TypicalMonth}' for festival {FestivalName}, using default month {UsualMonth}");
        return UsualMonth;
    }

    public Dictionary<string, JsonElement> GetEligibilityRulesDictionary() => JsonColumn.Read<Dictionary<string, JsonElement>>(EligibilityRules);

    public List<string> GetPreferredGenresList() => JsonColumn.Read<List<string>>(PreferredGenres);
}

public partial class FestivalLineupSlot
{
    public List<string> GetPreferredGenresList() => JsonColumn.Read<List<string>>(PreferredGenres);
}

internal static class JsonColumn
{
    /// <summary>Empty where the column is, or holds something else.</summary>
    public static T Read<T>(string? text) where T : new()
    {
        try
        {
            // The JSON text null is valid and deserializes to null, hence the second fallback.
            return string.IsNullOrEmpty(text) ? new T() : JsonSerializer.Deserialize<T>(text) ?? new T();
        }
        catch (JsonException)
        {
            return new T();
        }
    }
}
