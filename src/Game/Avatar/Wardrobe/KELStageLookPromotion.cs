/*
 * Decides whether the stage offer runs and writes what it gives into the career's Inventory table.
 * GrantToCurrentCareer is the guarded way in: it grants the running offer first, then, if asked,
 * whatever stage items the player is wearing. Both steps end in GrantItems, which adds only rows
 * that are missing, so repeated calls add nothing new. IsHairAvailable reads the same rows back
 * for the ponytail.
 */
using System.Globalization;

namespace KEL;

/// <summary>While the offer runs everybody may wear the stage looks and keeps them. What is worn when it ends stays too.</summary>
public static class KELStageLookPromotion
{
    /// <summary>
    /// Has to equal the id that KELNewHairCatalog makes from "high-swing-ponytail". Hair is stored
    /// under this id, garments under their item name.
    /// </summary>
    public const string PonytailId = "kel.hair.high-swing-ponytail.v1";
    public const string HairCategory = "Hair";

    /// <summary>
    /// Whole seconds or exactly seven decimals, both ending in Z; three decimals fit neither.
    /// </summary>
    private static readonly string[] moments = ["yyyy-MM-dd'T'HH:mm:ss'Z'", "yyyy-MM-dd'T'HH:mm:ss.fffffff'Z'"];

    /// <summary>
    /// A text that doesn't parse means no offer, not an endless one. The end itself is already
    /// outside. ToUniversalTime takes a time of unspecified kind as local, so pass one marked as
    /// UTC.
    /// </summary>
    public static bool IsOfferActive(KELStageLookCatalog? catalog, DateTime utcNow) => catalog is { freeForAllPlayers: true }
        && (string.IsNullOrWhiteSpace(catalog.freeUntilUtc)
            || DateTime.TryParseExact(catalog.freeUntilUtc, moments, CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var end) && utcNow.ToUniversalTime() < end);

    /// <summary>
    /// Entries that don't match the fixed table are passed over, so an altered catalogue can't
    /// grant other items.
    /// </summary>
    public static IEnumerable<(string Title, string Category)> Items(KELStageLookCatalog? catalog) =>
        from look in catalog?.entries ?? []
        where look is not null && KELStageLookCatalog.MatchesContract(look.stableId, look.itemName, look.category)
        select (look.itemName, look.category);

    /// <returns>How many things the career didn't own yet.</returns>
    public static int Grant(DataService connection, KELStageLookCatalog? catalog, DateTime utcNow) =>
        IsOfferActive(catalog, utcNow) ? GrantItems(connection, [.. Items(catalog), (PonytailId, HairCategory)]) : 0;

    public static int GrantItems(DataService connection, IEnumerable<(string Title, string Category)> items)
    {
        ArgumentNullException.ThrowIfNull(connection);
        // Distinct is needed because ownership is read before any insert: a pair given twice would
        // be missing twice and get two rows.
        var missing = items.Distinct().Where(item => !IsOwned(connection, item.Title, item.Category)).ToArray();
        if (missing.Length > 0)
        {
            connection.InTransaction(() =>
            {
                foreach (var (title, category) in missing)
                    connection.Execute("INSERT INTO Inventory (ItemTitle, Category) VALUES (?, ?)", title, category);
            });
        }

        return missing.Length;
    }

    public static bool IsHairOwned(DataService? connection, string stableId) => connection is { IsOpen: true } && IsOwned(connection, stableId, HairCategory);

    /// <summary>Only one style has to be owned, or worn, once the offer has ended.</summary>
    public static bool IsHairAvailable(SceneObject? hair)
    {
        // The database is asked only about an inactive ponytail outside the offer. No hair, any
        // other style and a ponytail already worn all pass here.
        if (hair.OrNone()?.Get<KELNewHairMetadata>()?.stableId != PonytailId || hair!.Active || IsOfferActive(KELStageLookCatalog.Load(), DateTime.UtcNow))
            return true;
        try
        {
            return IsHairOwned(Db, PonytailId);
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[Stage Look Offer] Could not read hairstyle ownership: " + failure.Message);
            // A failed read counts as not owned, so the style stays locked.
            return false;
        }
    }

    /// <param name="preserveEquipped">What the player wears is theirs, whether the offer runs or not.</param>
    public static void GrantToCurrentCareer(bool preserveEquipped)
    {
        if (GameManager.savefileNum < 1 || Db is not { IsOpen: true } career || KELStageLookCatalog.Load() is not { } catalog)
            return;
        try
        {
            Grant(career, catalog, DateTime.UtcNow);
            if (!preserveEquipped || SaveCharacter.OfPlayer is not { } rig)
                return;
            string[] worn = [.. rig.AcccessoriesListgo, rig.activeShirt, rig.activePants, rig.activeShoes];
            // Worn things are matched by title alone; the category to store comes from the
            // catalogue.
            var kept = Items(catalog).Where(item => worn.Contains(item.Title)).ToList();
            // Recognised by its mark, so KELNewHairInstaller must have been over this rig.
            if (rig.HairListgo.Exists(hair => hair.Active && hair.Get<KELNewHairMetadata>()?.stableId == PonytailId))
                kept.Add((PonytailId, HairCategory));
            GrantItems(career, kept);
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[Stage Look Offer] Unlocks could not be recorded: " + failure.Message);
        }
    }

    private static bool IsOwned(DataService connection, string title, string category) =>
        connection.ExecuteScalar<int>("SELECT COUNT(*) FROM Inventory WHERE ItemTitle = ? AND Category = ?", title, category) > 0;
}
