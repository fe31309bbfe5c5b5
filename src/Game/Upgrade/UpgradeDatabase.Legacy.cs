/*
 * Translates what old careers stored into figures and names that today's game uses.
 * SettleOldTables takes the estimate of followers from here for versions below 15, step 94 the
 * song ceilings, and FollowNames the player's genre. Both genre methods share one table of aliases
 * and compare in the same plain form: trimmed, in lower case, with blanks for hyphens.
 */
namespace KEL;

/// <summary>Figures and names of old careers in today's terms.</summary>
public partial class UpgradeDatabase
{
    /// <summary>
    /// Retired names must stand in that plain form, or nothing matches them: "Hip-Hop" is looked up
    /// as "hip hop" and gives "Rap". They are also pasted between single quotes into SQL, so an
    /// apostrophe would break the statement.
    /// </summary>
    private static readonly (string Retired, string Today)[] genreAliases =
    [
        ("hip hop", "Rap"), ("alternative", "Alternative Rock"), ("country pop", "Pop Country"), ("electronic pop", "Dance Pop"),
        ("gospel/r&b", "Gospel"), ("indie", "Indie Rock"), ("punk", "Punk Rock"), ("synth pop", "Electronic")
    ];

    /// <summary>How many people followed the band before followers were counted: its core, and the more the better it is known.</summary>
    public static long GetFollowersForLegacyMigration()
    {
        var columns = ColumnNames("bandmembers");
        // Regional columns take precedence; the single CoreFollowers column counts only where none
        // of them exists, so nobody is counted twice.
        var core = Regions.Codes.Select(region => "CoreFollowers" + region).Where(columns.Contains).ToList();
        if (core.Count == 0 && columns.Contains("CoreFollowers"))
            core.Add("CoreFollowers");

        var sum = core.Count == 0 ? 0f
            : Db.ExecuteScalar<long>($"SELECT COALESCE(SUM({string.Join(" + ", core.Select(column => $"COALESCE({column}, 0)"))}), 0) FROM bandmembers");
        foreach (var region in Regions.Codes.Where(region => columns.Contains(region + "Pop")))
        {
            var popularity = Db.ExecuteScalar<float>($"SELECT COALESCE(AVG({region}Pop), 0) FROM bandmembers");
            // The switch binds before the multiplication and picks the size by popularity. An
            // average of 50 gives 0.5 * 1,234,567, about 617,284 followers, and one of 20 gives
            // 0.2 * 123,456, about 24,691.
            sum += popularity / 100 * popularity switch { >= 75 => 2_345_678, >= 50 => 1_234_567, >= 25 => 567_891, _ => 123_456 };
        }
        return Math.Max((long)MathF.Round(sum), 0);
    }

    /// <summary>A song's reach on the first platform is the one that it had before there were others. A region that fails costs only itself.</summary>
    public void UpdateMaxRuveverivForRegions()
    {
        // Only NULLs are filled, so it can be repeated without harm, but it has to come before
        // anything that turns those NULLs into 0, as step 94 does with its ceilings.
        foreach (var region in Regions.Codes)
        {
            try
            {
                Db.Execute($"UPDATE songs SET MaxRuveveriv{region} = maxStreams{region} WHERE MaxRuveveriv{region} IS NULL");
                Log.Info($"Updated MaxRuveveriv{region} for region {region}");
            }
            catch (DatabaseException failure)
            {
                // With the connection lost, the entry in ErrorLog couldn't be written either, so
                // the upgrade stops here.
                if (Db.IsLost)
                    throw;
                Log.Error($"Error executing query for region {region}: {failure.Message}");
                Db.Execute("INSERT INTO ErrorLog (ErrorMessage, VersionNumber) VALUES (?, ?)", failure.Message, "92-93");
            }
        }
    }

    /// <summary>
    /// Without a match the default tuple's Today is null, and the genre comes back exactly as it
    /// was given, neither trimmed nor in lower case.
    /// </summary>
    private static string TodaysGenre(string genre) =>
        genreAliases.FirstOrDefault(alias => alias.Retired == genre.Trim().Replace('-', ' ').ToLowerInvariant()).Today ?? genre;

    public static void NormalizeStoredGenreAliases(string tableName, string columnName)
    {
        if (!Exists(tableName))
            return;
        // The same plain form as in TodaysGenre, in SQL. The WHERE below must list the same names
        // as the CASE, which has no ELSE and would set any other genre to NULL. Table and column
        // go in as text and must be names from the code.
        var plain = $"lower(replace(trim({columnName}), '-', ' '))";
        Db.Execute($"""
            UPDATE {tableName} SET {columnName} = CASE {plain} {string.Join(" ", genreAliases.Select(alias => $"WHEN '{alias.Retired}' THEN '{alias.Today}'"))} END
            WHERE {plain} IN ({string.Join(", ", genreAliases.Select(alias => $"'{alias.Retired}'"))})
            """);
    }
}
