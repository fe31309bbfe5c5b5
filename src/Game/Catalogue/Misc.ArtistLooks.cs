/*
 * Fills the charmodels table so that artists of the save have a look under their name.
 * UpdateMissingArtistModelsFromGameDatatoPlayerData copies catalogue rows that the save lacks, and
 * genPlayerLabelArtistModels makes up looks for artists still without one, so copying first keeps
 * catalogue looks from being replaced by invented ones. Both ask HasLook, which matches on name
 * and on the type Artist. MakeLooks is the common loop for invented looks and learns through its
 * two delegates where to search and how to create.
 */
using System.Diagnostics;

namespace KEL;

/// <summary>Gives every artist of the save a look: the catalogue's, or one made up for those it doesn't know.</summary>
public static partial class Misc
{
    /// <summary>
    /// The same word stands as a literal in the query of HasLook, so the two must change together.
    /// </summary>
    internal const string Artist = "Artist";

    internal static readonly RecordColumns lookColumns = new(
        "CharName", "modelType", "hair", "hairColor", "beard", "eyebrow", "nose", "eyebase", "eyes", "eyeColor", "bodyType", "skinMaterial", "gender",
        "topColor", "bottomColor", "bottomMat");

    /// <summary>Copies the looks that the save lacks. A row that fails costs only itself.</summary>
    public static void UpdateMissingArtistModelsFromGameDatatoPlayerData()
    {
        Log.Info("[UpdateMissingArtistModels] Starting sync from GameData to PlayerData...");
        var (created, skipped, errors) = (0, 0, 0);
        try
        {
            foreach (var look in Shipped.Query<CharModels>("SELECT * FROM charmodels"))
            {
                try
                {
                    // Asked anew for each row, so a second catalogue row with a name that was just
                    // copied is skipped.
                    if (HasLook(Db, look.CharName))
                    {
                        skipped++;
                        continue;
                    }
                    Log.Info($"[UpdateMissingArtistModels] Copying missing character: {look.CharName} ({look.gender}, {look.modelType})");
                    // HasLook finds only this type, so a row copied under another type would be
                    // copied again on each run.
                    look.modelType = Artist;
                    lookColumns.Insert(Db, "charmodels", look);
                    created++;
                }
                catch (DatabaseException failure)
                {
                    Log.Error($"[UpdateMissingArtistModels] Error processing character '{look.CharName}': {failure.Message}");
                    errors++;
                }
            }
        }
        catch (DatabaseException failure)
        {
            // Reached when the catalogue query itself fails; rows that were copied before stay,
            // but no totals are logged.
            Log.Error("[UpdateMissingArtistModels] Fatal error: " + failure.Message);
            return;
        }
        Log.Info($"[UpdateMissingArtistModels] Complete. Created={created}, Skipped={skipped}, Errors={errors}");
    }

    /// <summary>Makes up a look for the artist of this name, or for every artist of the save, where there is none.</summary>
    public static void genPlayerLabelArtistModels(string? artistName = null)
    {
        var watch = Stopwatch.StartNew();
        // An unknown name gives an empty list, and the run then ends with all three counts at 0.
        var artists = artistName is null
            ? Db.Query<Artists>("SELECT * FROM artists")
            : Db.Query<Artists>("SELECT * FROM artists WHERE name = ? LIMIT 1", artistName);
        Log.Info(artistName is null
            ? $"[ArtistModels/Player] Scanning {artists.Count} artists for missing charmodels (PlayerData lookup)..."
            : $"[ArtistModels/Player] Quick lookup for '{artistName}' (PlayerData lookup)...");
        var counts = MakeLooks(artists, "[ArtistModels/Player]", "", name => HasLook(Db, name), UIMaster.newModelDefaultPlayerData);
        var end = artistName is null ? "Complete." : $"Quick lookup complete for '{artistName}'.";
        Log.Info($"[ArtistModels/Player] {end} {counts}, Elapsed={watch.Elapsed.TotalSeconds:0.000}s");
    }

    /// <summary>
    /// Both delegates belong together: hasLook has to search the place where make stores, or the
    /// same looks would be made again on the next run. The result is the text with the three
    /// counts.
    /// </summary>
    private static string MakeLooks(List<Artists> artists, string tag, string place, Func<string, bool> hasLook, Action<string, string, string, string> make)
    {
        var (created, skipped, errors) = (0, 0, 0);
        foreach (var artist in artists)
        {
            try
            {
                if (hasLook(artist.name))
                {
                    skipped++;
                    continue;
                }
                // A gender of null is passed as empty text, while the genre goes on as it is.
                make(artist.name, artist.gender ?? "", Artist, artist.genre);
                Log.Info($"{tag} Created {(place == "" ? "" : "default ")}model{place} → {artist.name} | gender={artist.gender} | genre={artist.genre}");
                created++;
            }
            catch (Exception failure)
            {
                // One artist's failure is counted and logged, and the loop goes on with the next.
                Log.Fault($"{tag} Error while processing '{artist.name}'", failure);
                errors++;
            }
        }
        return $"Created={created}, Skipped={skipped}, Errors={errors}";
    }

    /// <summary>
    /// EXISTS yields 1 or 0, hence the comparison with 1. A row with this name but another
    /// modelType doesn't count as a look.
    /// </summary>
    private static bool HasLook(DataService database, string? name) =>
        database.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM charmodels WHERE CharName = ? AND modelType = 'Artist')", name) == 1;
}
