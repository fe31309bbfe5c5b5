/*
 * Decides which scouted acts the label is shown and which it may sign. GetAvailableScoutedArtists
 * reads the stored pool, has it refilled when no act is available, and filters it by genre, region
 * and tier. Signing is judged separately by CanSignTier and CanSignArtist, so an act on the list
 * isn't necessarily one the label can sign.
 */
namespace KEL;

/// <summary>The found acts that the label may see and sign.</summary>
public sealed partial class PlayerLabelManager
{
    private const int ActsInBatch = 5, WeeksOnOffer = 12, MostBeyondReach = 10;

    // A small label may look further than it may sign.
    private static readonly string[] regionalView = ["Local", "USA", "UK", "Europe", "Canada", "Latin America"], regionalTiers = ["D", "C", "B"];

    public static List<string> GetAllowedRegionsForLabel(LabelSize labelSize, string labelLocation) =>
        ScoutingPoolManager.GetAllowedRegions(labelSize, labelLocation);

    public static string[] GetAllowedTiersForLabel(LabelSize labelSize) => [.. ScoutingTier.For(labelSize).Select(tier => tier.Letter).Reverse()];

    public bool CanSignTier(string tierLetter) => GetAllowedTiersForLabel(GetCurrentLabelSize()).Contains(tierLetter);

    /// <param name="memberCount">The places wanted; an act takes one, however many they are.</param>
    public bool CanSignArtist(int memberCount) => _currentLabel is { } label && label.MaxArtistSlots >= memberCount + GetSignedArtists().Count;

    /// <summary>The acts on offer in the label's genres, the most promising first. When nobody is left, scouts look for new ones.</summary>
    public List<ScoutedBands> GetAvailableScoutedArtists()
    {
        if (GetFreshCurrentLabel(notify: false) is not { } label)
            return [];
        var size = GetCurrentLabelSize();
        // Looks at the whole pool, whatever the genre. Acts that are available but don't fit the
        // label's genres therefore prevent a refill.
        if (!HasScoutedArtists())
            GenerateWeeklyScoutingPool();

        string[] regions = size == LabelSize.Regional ? [.. regionalView, label.HeadquartersLocation]
            : [.. GetAllowedRegionsForLabel(size, label.HeadquartersLocation)];
        var tiers = size == LabelSize.Regional ? regionalTiers : GetAllowedTiersForLabel(size);
        // A label without genres sees them all. The order by potential survives the filters below.
        List<ScoutedBands> acts = [.. Db.Query<ScoutedBands>("SELECT * FROM ScoutedBands WHERE IsAvailable = 1 ORDER BY PotentialRating DESC")
            .Where(act => label.Genres.Count == 0 || label.Genres.Contains(act.Genre, StringComparer.OrdinalIgnoreCase))];
        List<ScoutedBands> within = [.. acts.Where(act => regions.Contains(act.Region) && tiers.Contains(act.TierLetter))];
        // When no act fits both region and tier, the ten most promising of the label's genres are
        // shown instead.
        return within.Count > 0 ? within : [.. acts.Take(MostBeyondReach)];
    }

    public void GenerateWeeklyScoutingPool()
    {
        if (_currentLabel is null)
            return;
        var size = GetCurrentLabelSize();
        DoWhole("Scouting", () =>
        {
            RemoveOldScoutedArtists();
            ScoutingPoolManager.GenerateWeeklyScouts(size, _currentLabel.HeadquartersLocation, ActsInBatch, _currentLabel.Genres);
        });
    }

    /// <summary>
    /// In week 100, acts found in week 87 or earlier go and those of week 88 stay. The rows are
    /// kept, so their names remain taken for new acts.
    /// </summary>
    public void RemoveOldScoutedArtists() =>
        Db.Execute("UPDATE ScoutedBands SET IsAvailable = 0 WHERE WeekScouted < ? AND IsAvailable = 1", GameManager.weekTotal - WeeksOnOffer);

    private static bool HasScoutedArtists() => Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM ScoutedBands WHERE IsAvailable = 1)");
}
