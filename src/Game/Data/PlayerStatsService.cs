/*
 * Keeps counters in the table PlayerStats and sets of ids in StatSets, both in the running
 * career's database. Writers check the name first and then leave the arithmetic to one SQL
 * statement, so a counter needs no separate creation. GetInt reads a counter back and falls back
 * to the caller's default when there is no usable number. RecordZeroriziPlayerMention builds on
 * these writers and on the key methods, which turn free text into counter names.
 */
namespace KEL;

/// <summary>Named counters and sets of distinct ids of the loaded career. A new counter is just a new name.</summary>
public static class PlayerStatsService
{
    /// <summary>
    /// These names are stored in saves: with another prefix, counting would start again in new
    /// rows.
    /// </summary>
    private const string Mentions = "zerorizi.playerMentions.";

    public static void IncrementStat(string statName, int amount)
    {
        // An amount of 0 leaves before the insert, so it doesn't create a counter, and GetInt
        // still answers with its default.
        if (IsNamed(statName, "IncrementStat", "statName") && amount != 0)
            Add(statName, amount);
    }

    public static void AddToStat(string statName, float amount)
    {
        // A counter can hold a fraction this way; GetInt cuts it off when reading.
        if (IsNamed(statName, "AddToStat", "statName") && amount != 0)
            Add(statName, amount);
    }

    public static void SetStat(string statName, int value)
    {
        if (!IsNamed(statName, "SetStat", "statName"))
            return;
        Db.Execute("INSERT INTO PlayerStats (StatName, Value) VALUES (?, ?) ON CONFLICT (StatName) DO UPDATE SET Value = excluded.Value", statName, value);
        Log.Info($"[PlayerStatsService] SetStat('{statName}') = {value}");
    }

    /// <summary>Creates the counter with 1; one that exists keeps its value, even 0.</summary>
    public static void SetFlag(string statName)
    {
        if (IsNamed(statName, "SetFlag", "statName"))
            Db.Execute("INSERT OR IGNORE INTO PlayerStats (StatName, Value) VALUES (?, 1)", statName);
    }

    /// <summary>True when the id wasn't in the set before.</summary>
    public static bool AddToSet(string key, int itemId)
    {
        if (!IsNamed(key, "AddToSet", "key"))
            return false;
        Db.Execute("INSERT OR IGNORE INTO StatSets (Key, ItemId) VALUES (?, ?)", key, itemId);
        // changes() reports on the latest insert of this connection, so no other write may come
        // between the two calls. An ignored duplicate gives 0.
        return Db.ExecuteScalar<int>("SELECT changes()") > 0;
    }

    public static int GetInt(string statName, int defaultValue)
    {
        if (!IsNamed(statName, "GetInt", "statName"))
            return defaultValue;
        try
        {
            // Counting first tells a missing row from one whose Value is NULL; both end in the
            // default, with different warnings.
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerStats WHERE StatName = ?", statName) < 1)
            {
                Log.Warn($"[PlayerStatsService] Stat '{statName}' not found in database, returning default value {defaultValue}");
                return defaultValue;
            }
            var value = Db.ExecuteScalar<object>("SELECT Value FROM PlayerStats WHERE StatName = ?", statName);
            if (value is null)
            {
                Log.Warn($"[PlayerStatsService] Stat '{statName}' has NULL value, returning default value {defaultValue}");
                return defaultValue;
            }
            if (ToInt(value) is not { } number)
            {
                Log.Error($"[PlayerStatsService] Could not convert value '{value}' (type: {value.GetType().Name}) to int for stat '{statName}'");
                return defaultValue;
            }
            Log.Info($"[PlayerStatsService] GetInt('{statName}') = {number} (rawValue={value}, type={value.GetType().Name})");
            return number;
        }
        catch (Exception failure)
        {
            // A failed read costs the caller just the stored value, while failures in the writing
            // methods are passed on.
            Log.Fault($"[PlayerStatsService] Error getting stat '{statName}'", failure);
            return defaultValue;
        }
    }

    /// <summary>Counts one news story about the player, by its tone and its source.</summary>
    public static void RecordZeroriziPlayerMention(string? sourceType, string? toneTag, int weekTotal)
    {
        IncrementStat(Mentions + "total", 1);
        SetStat(Mentions + "lastWeekTotal", weekTotal);
        // An unknown tone is left out here but is in the total, so the tones may add up to less
        // than the total.
        if (GetZeroriziToneStatKey(toneTag) is { } tone)
            IncrementStat(tone, 1);
        IncrementStat(GetZeroriziSourceStatKey(sourceType), 1);
    }

    public static string? GetZeroriziToneStatKey(string? toneTag)
    {
        var tone = (toneTag ?? "").Trim().ToLowerInvariant();
        // " Positive " becomes "zerorizi.playerMentions.positive"; an empty or unlisted tone gives
        // null.
        return tone is "announcement" or "positive" or "mixed" or "controversial" or "rumor" ? Mentions + tone : null;
    }

    public static string GetZeroriziSourceStatKey(string? sourceType)
    {
        var source = (sourceType ?? "").Trim();
        // The switch binds tighter than the plus, so the prefix goes before whichever arm is
        // chosen. "Chart-Week 3" matches none and ends in "source.chartweek3"; null ends in
        // "source.unknown".
        return Mentions + source.ToLowerInvariant() switch
        {
            "daveverizezuvfootballgame" => "davevErizezuv",
            "release" => "release",
            "awards" or "legacyawards" or "zeroriziawards" => "awards",
            "artistwatch" => "artistWatch",
            _ => "source." + SanitizeZeroriziStatSegment(source, "unknown"),
        };
    }

    /// <summary>A text's letters and digits in lower case, or the fallback when it has none.</summary>
    public static string SanitizeZeroriziStatSegment(string? value, string fallback)
    {
        var segment = string.Concat((value ?? "").Where(char.IsLetterOrDigit)).ToLowerInvariant();
        return segment.Length > 0 ? segment : fallback;
    }

    /// <summary>
    /// The amount is an object so that whole and fractional amounts share one statement.
    /// </summary>
    private static void Add(string statName, object amount) => Db.Execute(
        "INSERT INTO PlayerStats (StatName, Value) VALUES (?, ?) ON CONFLICT (StatName) DO UPDATE SET Value = Value + excluded.Value", statName, amount);

    /// <summary>
    /// Fractions are cut towards zero and large values stop at the limits of int: 2.9 gives 2, and
    /// 3,000,000,000.0 gives 2,147,483,647. Other types give null, which GetInt answers with its
    /// default.
    /// </summary>
    private static int? ToInt(object value) => value switch
    {
        int number => number,
        float or double => int.CreateSaturating(Convert.ToDouble(value)),
        _ => null,
    };

    private static bool IsNamed(string? name, string operation, string argument)
    {
        if (!string.IsNullOrWhiteSpace(name))
            return true;
        Log.Warn($"PlayerStatsService.{operation} called with empty {argument}.");
        return false;
    }
}
