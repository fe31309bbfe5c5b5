/*
 * Rolls traits for songs, stores them in PlayerSongTraits and reads them back. RollTrait draws a
 * rarity and then a trait by weight, RollSecondaryTrait may put a hidden one beneath a good first
 * one, and GiveTrait writes the row. RollTraitAtRecording runs these steps for a song in the
 * studio; at release, TraitsAtRelease does so for songs that have no trait yet. Lookups go through
 * one cached list from the catalogue, which is loaded on first use and dropped when Loop resets.
 */
namespace KEL;

/// <summary>The named properties a song may acquire, such as a smash hit or a slow burn.</summary>
public static partial class DecayModel
{
    /// <summary>
    /// Keyed by the hidden second trait; the values are the first traits it may lie beneath. A
    /// trait without a key here can't come second.
    /// </summary>
    private static readonly Dictionary<string, string[]> SecondaryCompatibility = new()
    {
        ["Timeless"] = ["Smash Hit", "Deep Cut", "Collector's Item", "Intricate Lyrics"],
        ["Slow Burn"] = ["Deep Cut", "Intricate Lyrics"],
        ["Sync Magnet"] = ["Deep Cut", "Collector's Item", "Intricate Lyrics"],
    };

    /// <summary>
    /// A trait without an entry has no badge, and GetTraitBadgeResourcePath returns null for it.
    /// Slow Burn gives "SongTraits/Badges/song_trait_slow_burn".
    /// </summary>
    private static readonly Dictionary<string, string> badges = new()
    {
        ["Smash Hit"] = "smash_hit",
        ["Big Splash"] = "big_splash",
        ["Slow Burn"] = "slow_burn",
        ["Timeless"] = "timeless",
        ["Deep Cut"] = "deep_cut",
        ["Intricate Lyrics"] = "intricate_lyrics",
        ["Radio Darling"] = "radio_darling",
        ["Collector's Item"] = "collectors_item",
        ["Sync Magnet"] = "sync_magnet",
        ["Clunker"] = "clunker",
        ["Derivative"] = "derivative",
    };

    private static List<SongTrait>? rollableTraits;
    private static bool traitsLoadAttempted;

    /// <summary>
    /// Both fields have to be cleared together: with the flag left true, GetRollableTraits would go
    /// on returning an empty list and no song would get a trait.
    /// </summary>
    static DecayModel() => Loop.OnReset(() => (rollableTraits, traitsLoadAttempted) = (null, false));

    public static List<SongTrait> GetRollableTraits()
    {
        if (traitsLoadAttempted)
            return rollableTraits ?? [];
        // Set before the query, so a failed load isn't tried again until the next reset. Until
        // then the list is empty and songs go without traits.
        traitsLoadAttempted = true;
        try
        {
            rollableTraits = Catalogue.Query<SongTrait>("SELECT * FROM SongTraits WHERE RollWeight > 0");
        }
        catch (Exception e)
        {
            Log.Fault("DecayModel: SongTraits not available, songs roll decay only", e);
            rollableTraits = [];
        }
        return rollableTraits;
    }

    public static SongTrait? RollTrait(int quality) => RollTrait(quality, GetRollableTraits());

    public static SongTrait? RollTrait(int quality, List<SongTrait> traits)
    {
        if (traits.Count == 0)
            return null;
        // The limits are cumulative: of the range from 0 to 1, Legendary has 0.02, Rare 0.05,
        // Uncommon 0.10 and Common 0.18, up to 1 - 0.65 = 0.35. A draw of 0.05 is Rare, and one of
        // 0.5 gives no trait.
        var rarity = Rand.Real(0, 1) switch
        {
            < 0.02f => "Legendary",
            < 0.07f => "Rare",
            < 0.17f => "Uncommon",
            < 1 - NoTraitChance => "Common",
            _ => null,
        };
        // When no trait of the drawn rarity suits the quality, the result is null; no other rarity
        // is tried in its place.
        return rarity is null ? null : PickByWeight(traits.Where(t => t.Rarity == rarity && Suits(t, quality)));
    }

    public static SongTrait? RollSecondaryTrait(SongTrait? primary, int quality) => RollSecondaryTrait(primary, quality, GetRollableTraits());

    /// <summary>A good trait shown at recording may hide a second one beneath it.</summary>
    public static SongTrait? RollSecondaryTrait(SongTrait? primary, int quality, List<SongTrait> traits)
    {
        if (primary is not { RevealStage: "recording", IsPositive: true })
            return null;
        if (Rand.Real(0, 1) >= SecondaryTraitChance)
            return null;
        return PickByWeight(traits.Where(t => t.RevealStage == "hidden" && Suits(t, quality)
            && SecondaryCompatibility.TryGetValue(t.Name, out var primaries) && primaries.Contains(primary.Name)));
    }

    public static SongTrait? RollTraitAtRecording(int songId, int quality)
    {
        try
        {
            if (!GameManagerAdvancedSettings.SongTraitsEnabled)
                return null;
            // A song that already has a trait isn't rolled again, so recording it once more can't
            // gather further ones.
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerSongTraits WHERE SongID = ?", songId) > 0)
                return null;
            if (RollTrait(quality) is not { } primary)
                return null;

            GiveTrait(songId, primary, null);
            Log.Info($"DecayModel: song {songId} rolled trait '{primary.Name}' at recording (Q{quality})");
            if (RollSecondaryTrait(primary, quality) is { } secondary)
            {
                GiveTrait(songId, secondary, null);
                Log.Info($"DecayModel: song {songId} silently stacked hidden trait '{secondary.Name}' onto '{primary.Name}'");
            }
            // Hands back the first trait only, so the caller doesn't learn of a hidden second one.
            // Null may mean that the setting is off, a trait was there, the roll gave none or
            // something failed.
            return primary;
        }
        catch (Exception e)
        {
            Log.Fault("DecayModel.RollTraitAtRecording failed", e);
            return null;
        }
    }

    public static List<SongTrait> GetSongTraits(int songId)
    {
        // A list of its own, because TraitsAtRelease adds to what it gets, and the cached list
        // must not grow with it.
        var traits = new List<SongTrait>();
        Loop.Call(() =>
        {
            foreach (var row in Db.Query<PlayerSongTraits>("SELECT * FROM PlayerSongTraits WHERE SongID = ?", songId))
            {
                if (GetRollableTraits().Find(t => t.SongTraitID == row.SongTraitID) is { } trait)
                    traits.Add(trait);
            }
        }, "DecayModel.GetSongTraits failed");
        return traits;
    }

    /// <summary>How far what is known about a song speaks for it as a single; 1 where nothing does. One that is loved on albums would miss that.</summary>
    public static float KnownAsSingle(int songId) =>
        Db.Query<int>("SELECT SongTraitID FROM PlayerSongTraits WHERE SongID = ? AND COALESCE(IsRevealed, 0) <> 0", songId)
            .Select(id => GetRollableTraits().Find(trait => trait.SongTraitID == id)).OfType<SongTrait>()
            .Aggregate(1f, (known, trait) => known * (float)trait.MagnitudeModifier
                / (float)(trait is { ConditionType: "single", ConditionAltMagnitude: { } onAlbums } ? onAlbums : 1));

    public static string? GetTraitBadgeResourcePath(SongTrait? trait) =>
        trait is not null && badges.TryGetValue(trait.Name, out var badge) ? "SongTraits/Badges/song_trait_" + badge : null;

    /// <summary>
    /// Both limits are inclusive.
    /// </summary>
    private static bool Suits(SongTrait trait, int quality) => trait.MinQuality <= quality && quality <= trait.MaxQuality;

    private static SongTrait? PickByWeight(IEnumerable<SongTrait> traits)
    {
        var candidates = traits.ToList();
        var total = candidates.Sum(t => t.RollWeight);
        // Covers an empty choice too, whose sum is 0, so the code below can count on at least one
        // candidate.
        if (total <= 0)
            return null;
        // Walks along the weights until the drawn share is used up. With weights 3 and 1, a draw
        // of 0.8 starts at 3.2, leaves 0.2 after the first and falls below 0 at the second, which
        // is picked.
        var left = total * Rand.Real(0, 1);
        foreach (var trait in candidates)
        {
            left -= trait.RollWeight;
            if (left <= 0)
                return trait;
        }
        // Catches a small rest that rounding can leave above 0 after the last weight.
        return candidates[^1];
    }

    private static void GiveTrait(int songId, SongTrait trait, string? acquired)
    {
        // Without a date, the column is left to the table's default.
        if (acquired is null)
            Db.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID) VALUES (?, ?)", songId, trait.SongTraitID);
        else
            Db.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID, AcquiredDate) VALUES (?, ?, ?)", songId, trait.SongTraitID, acquired);
    }
}
