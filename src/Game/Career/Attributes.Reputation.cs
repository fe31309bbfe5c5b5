/*
 * Keeps hype and prestige as named rows of PlayerStats, one hype row per region code and one row
 * for each kind of prestige. Readers create missing rows with 0, and the changing methods rely on
 * that, because an UPDATE without a matching row does nothing. Changes are clamped to 0 to 100 in
 * SQL and are skipped while the prestige and hype setting is off. HypePrestigeChanges applies the
 * weekly losses through the same adding methods, with negative amounts.
 */
namespace KEL;

/// <summary>Artist hype by region, and public and industry prestige.</summary>
public static partial class Attributes
{
    /// <summary>
    /// The quoted row names for the IN clauses, built once from the region codes.
    /// </summary>
    private static readonly string hypeRows = string.Join(", ", Regions.Codes.Select(code => $"'ArtistHype{code}'"));

    /// <param name="region">A region code; without one the average of all nine.</param>
    public static int GetArtistHype(string? region = null)
    {
        EnsureHypeRows();
        // The cast cuts off decimals: an average of 33.9 is reported as 33.
        return region is null
            ? (int)Db.ExecuteScalar<float>($"SELECT AVG(Value) as Value FROM PlayerStats WHERE StatName IN ({hypeRows})")
            : (int)Db.ExecuteScalar<float>("SELECT Value FROM PlayerStats WHERE StatName = ?", "ArtistHype" + region);
    }

    /// <summary>
    /// Returns the amount asked for, not the change that was stored: adding 5 at 98 stores 100 and
    /// returns 5. With the setting off it returns 0.
    /// </summary>
    public static int AddArtistHype(string? region, int amount)
    {
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            return 0;
        EnsureHypeRows();
        if (region is null)
        {
            Db.Execute($"UPDATE PlayerStats SET Value = MIN(MAX(Value + ?, 0), 100) WHERE StatName IN ({hypeRows})", amount);
            Log.Info($"Added {amount} artist hype to all regions (clamped 0-100)");
            return amount;
        }
        ChangeStat("ArtistHype" + region, amount);
        Log.Info($"Added {amount} artist hype to ArtistHype{region} (clamped 0-100)");
        return amount;
    }

    public static int GetPublicPrestige() => Prestige("PublicPrestige");
    public static int GetIndustryPrestige() => Prestige("IndustryPrestige");

    public static void AddPublicPrestige(int amount)
    {
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            return;
        // Called for its side effect: it inserts the row if there is none, so that the update
        // below has something to change.
        GetPublicPrestige();
        ChangeStat("PublicPrestige", amount);
        Log.Info($"Added {amount} public prestige");
    }

    public static void AddIndustryPrestige(int amount)
    {
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            return;
        GetIndustryPrestige();
        ChangeStat("IndustryPrestige", amount);
        Log.Info($"Added {amount} industry prestige");
    }

    /// <summary>What others judge the player by. A career that does without these figures leaves them as they were, so everybody counts as average.</summary>
    internal static (int Hype, int Public, int Industry) Reputation => GameManagerAdvancedSettings.IsPrestigeHypeEnabled
        ? (GetArtistHype(), GetPublicPrestige(), GetIndustryPrestige()) : (50, 50, 50);

    /// <summary>The weekly loss of hype and prestige.</summary>
    public static void HypePrestigeChanges()
    {
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            return;
        foreach (var code in Regions.Codes)
            WaneHype(code, GetArtistHype(code));

        var known = GetPublicPrestige();
        // Values 0 to 6 hit, so the chance is 7 in 100. The loss is 2 or 3 from 80 up, 1 or 2 from
        // 50 up, and otherwise 1.
        if (known > 0 && Rand.Int(0, 100) <= 6)
        {
            var loss = known switch { >= 80 => Rand.Int(2, 4), >= 50 => Rand.Int(1, 3), _ => 1 };
            AddPublicPrestige(-loss);
            Log.Info($"Public prestige waning: -{loss} (was {known})");
        }
        var respected = GetIndustryPrestige();
        // Values 0 to 2 hit: 3 chances in 100.
        if (respected > 0 && Rand.Int(0, 100) <= 2)
        {
            AddIndustryPrestige(-1);
            Log.Info($"Industry prestige waning: -1 (was {respected})");
        }
    }

    private static void WaneHype(string code, int hype)
    {
        if (hype <= 0)
            return;
        // Higher hype fades more often and faster. At 80 the chance is 23 in 100 and the loss 4 to
        // 8; at 10 it is 7 in 100 and 1 or 2.
        var (chance, least, most) = hype switch
        {
            >= 75 => (23, 4, 8),
            >= 50 => (20, 1, 5),
            >= 25 => (13, 1, 3),
            _ => (7, 1, 2)
        };
        if (Rand.Int(0, 100) >= chance)
            return;
        var loss = Rand.Int(least, most + 1);
        AddArtistHype(code, -loss);
        Log.Info($"Hype waning in {code}: -{loss} (was {hype})");
    }

    private static void EnsureHypeRows()
    {
        // The Local row stands for the whole set, so the hype rows must be created and removed
        // together.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerStats WHERE StatName = 'ArtistHypeLocal'") > 0)
            return;
        foreach (var code in Regions.Codes)
            Db.Execute("INSERT INTO PlayerStats (StatName, Value) VALUES (?, ?)", "ArtistHype" + code, 0);
    }

    private static int Prestige(string name)
    {
        if (Db.QueryFirstRecord<PlayerStatsTable>("SELECT * FROM PlayerStats WHERE StatName = ?", name) is { } row)
            return (int)row.Value;
        Db.Execute("INSERT INTO PlayerStats (StatName, Value) VALUES (?, ?)", name, 0);
        return 0;
    }

    private static void ChangeStat(string name, int amount) =>
        Db.Execute("UPDATE PlayerStats SET Value = MIN(MAX(Value + ?, 0), 100) WHERE StatName = ?", amount, name);
}
