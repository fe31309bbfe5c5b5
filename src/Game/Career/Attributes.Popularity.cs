/*
 * Reads and changes the popularity columns of bandmembers, one per region code, such as UKPop. The
 * named getters read a region through PopularityIn and leave the result in the matching state
 * property. Gains and losses of the player end in AddPopularity, which changes the whole band's
 * rows, caps gains at 100 and stops losses at 0. The two weekly methods take random losses:
 * popularityChange from the player's band, NPCPopularityChange from the bands table.
 */
namespace KEL;

/// <summary>How known the player is, region by region.</summary>
public static partial class Attributes
{
    private const int MostCopies = 200_000;

    /// <summary>
    /// Reading has a side effect: localPop and its neighbours keep the value of the last read
    /// through these getters, so they can lag behind the database.
    /// </summary>
    public static float LocalPop => localPop = PopularityIn("Local");
    public static float UsaPop => usaPop = PopularityIn("USA");
    public static float UkPop => ukPop = PopularityIn("UK");
    public static float EuPop => euPop = PopularityIn("EU");
    public static float CAPop => caPop = PopularityIn("CA");
    public static float OCPop => ocPop = PopularityIn("OC");
    public static float SKPop => skPop = PopularityIn("SK");
    public static float JPPop => jpPop = PopularityIn("JP");
    public static float AFPop => afPop = PopularityIn("AF");

    /// <summary>
    /// A location without a region code counts as the USA.
    /// </summary>
    public static float GetHomePopularity() => PopularityIn(Regions.Code(location) ?? "USA");

    /// <summary>Reads region names as people and other services write them; anything else means home.</summary>
    public static float GetPopularityForRegion(string? region) => region?.Trim().ToUpperInvariant() switch
    {
        "USA" or "US" or "UNITED STATES" => UsaPop,
        "UK" or "BRITAIN" or "UNITED KINGDOM" => UkPop,
        "EU" or "EUROPE" => EuPop,
        "CA" or "CANADA" => CAPop,
        "OC" or "AU" or "AUSTRALIA" or "OCEANIA" => OCPop,
        "SK" or "KOREA" or "SOUTH KOREA" => SKPop,
        "JP" or "JAPAN" => JPPop,
        "AF" or "AFRICA" => AFPop,
        "LOCAL" or "LATIN AMERICA" or "SOUTH AMERICA" => LocalPop,
        _ => GetHomePopularity()
    };

    /// <summary>
    /// The divisor must equal the number of codes in Regions.Codes, over which the sum runs.
    /// </summary>
    public static float GetTotalPopularity() => GetTotalSumPopularity() / 9;

    /// <summary>
    /// Each column is averaged over the band before the averages are added: two members with 40 and
    /// 60 in UKPop contribute 50.
    /// </summary>
    public static float GetTotalSumPopularity() =>
        Db.ExecuteScalar<float>($"SELECT {string.Join(" + ", Regions.Codes.Select(code => $"AVG({code}Pop)"))} FROM bandmembers");

    /// <summary>How known the player is as a songwriter or producer, from 0 to 100.</summary>
    /// <param name="career">"Songwriter" or "Producer".</param>
    public static float CareerPopularity(string career, string regionCode) =>
        Math.Max(0, Db.ExecuteScalar<float>($"SELECT {career}{regionCode}Pop FROM bandmembers WHERE player = true LIMIT 1"));

    public static void AddToLocalPop(float value) => AddPopularity("Local", value);
    public static void AddToUSAPop(float value) => AddPopularity("USA", value);
    public static void AddToUkPop(float value) => AddPopularity("UK", value);
    public static void AddToEuPop(float value) => AddPopularity("EU", value);

    public static void AddToPopularityAllRegions(float value)
    {
        foreach (var code in Regions.Codes)
            AddPopularity(code, value);
    }

    public static void AddToPopularity(string region, float value)
    {
        // A region without a code changes nothing and is only logged.
        if (Regions.Code(region) is { } code)
            AddPopularity(code, value);
        else
            Log.Warn("Something went wrong with the region switch case");
    }

    /// <summary>The weekly loss: one region in ten forgets a little.</summary>
    public static void popularityChange()
    {
        foreach (var code in Regions.Codes)
        {
            // The upper bound of Rand.Int is exclusive, so one value in ten hits and the loss is 1
            // to 3. Each region rolls for itself: a week can cost several regions or none.
            if (Rand.Int(0, 10) == 3)
                AddPopularity(code, -Rand.Int(1, 4));
        }
    }

    /// <summary>The acts of the player's own label lose popularity with time, too.</summary>
    public static void NPCPopularityChange()
    {
        try
        {
            if (RecordLabel_Player.Own is not { } label)
            {
                Log.Info("Player has no label - skipping NPC popularity changes");
                return;
            }
            var bands = Db.Query<Bands>("SELECT * FROM bands WHERE company = ?", label.Name);
            Log.Info($"Found {bands.Count} NPC bands on player's label '{label.Name}'");
            foreach (var band in bands)
            {
                Log.Info("Applying popularity wane to NPC band: " + band.name);
                foreach (var code in Regions.Codes)
                    ApplyNPCPopularityWane(band.name, code + "Pop");
            }
        }
        catch (Exception e)
        {
            Log.Fault("Error in NPCPopularityChange", e);
        }
    }

    private static void ApplyNPCPopularityWane(string bandName, string popularityField)
    {
        if (Rand.Int(0, 10) != 3)
            return;
        var loss = Rand.Int(1, 4);
        Log.Info($"NPC Band {bandName} - {popularityField} Wane: {loss}");
        // Only a popularity of 20 or more shrinks. With a loss of 3, 21 becomes 18, and the band
        // then loses nothing more in that region until it is back at 20.
        Db.Execute($"UPDATE bands SET {popularityField} = CASE WHEN {popularityField} >= 20 THEN Max({popularityField} - ?, 0) ELSE {popularityField} END WHERE name = ?", loss, bandName);
    }

    /// <summary>
    /// The sign picks the bound: 98 plus 5 ends at 100, 2 minus 3 ends at 0. The code becomes part
    /// of a column name, which an SQL parameter can't supply, so callers pass codes and not free
    /// region names.
    /// </summary>
    private static void AddPopularity(string code, float value) => Db.Execute(value > 0
        ? $"UPDATE bandmembers SET {code}Pop = Min({code}Pop + ?, 100)"
        : $"UPDATE bandmembers SET {code}Pop = Max({code}Pop + ?, 0)", value);
}
