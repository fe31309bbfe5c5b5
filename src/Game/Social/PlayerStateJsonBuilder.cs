/*
 * Writes the PlayerState table as indented JSON, without the keys in IgnoredKeys and with numeric
 * texts turned into numbers.
 */
using System.Globalization;
using System.Text.Json;

namespace KEL;

/// <summary>The player as those who write about the career know them.</summary>
public static class PlayerStateJsonBuilder
{
    public static readonly IReadOnlySet<string> IgnoredKeys = new HashSet<string>
        { "creativity", "health", "happiness", "cash", "labelRelationship", "careerStage", "week", "day", "year", "bandChemistry" };

    private static readonly JsonSerializerOptions format = new(Json.Plain) { WriteIndented = true };

    public static string BuildPlayerStateJson()
    {
        // Has to stay ahead of the query, which reads the rows as this call leaves them.
        GameEventsManager.GetStateChecks();
        var state = new Dictionary<string, object?>();
        foreach (var row in Db.Query<PlayerStateRow>("SELECT StateKey, StateValue FROM PlayerState"))
        {
            // Should a key come twice, the later row wins.
            if (!IgnoredKeys.Contains(row.StateKey))
                state[row.StateKey] = ValueOf(row.StateValue);
        }

        return JsonSerializer.Serialize(state, format);
    }

    private static object? ValueOf(string? text)
    {
        if (!double.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number) || !double.IsFinite(number))
            return text;
        // "1,250" becomes 1250 and "2.5" stays a fraction; whole numbers beyond an int stop at its
        // limit.
        return text.Contains('.') ? number : int.CreateSaturating(number);
    }
}
