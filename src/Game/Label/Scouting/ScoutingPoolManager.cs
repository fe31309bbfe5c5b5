/*
 * Refills and thins the pool of scouted acts held in the ScoutedBands and ScoutedArtists tables.
 * GenerateWeeklyScouts leads the way: it turns the label's size and home into a list of regions,
 * has acts made from it, saves each with its members, deletes those kept too long, takes some
 * waiting ones off the market and writes down the week. The two stat methods at the end touch no
 * table; they fit a range to the label's size and draw a figure from it.
 */
namespace KEL;

/// <summary>The acts that the label's scouts have found. The pool changes only when somebody looks for more.</summary>
public static partial class ScoutingPoolManager
{
    /// <summary>
    /// Both are ages in game weeks, compared with a strict "less than": an act found 24 weeks ago
    /// is still kept and goes at 25, and one found 8 weeks ago still counts as fresh.
    /// </summary>
    private const int WeeksKept = 24, WeeksFresh = 8;
    /// <summary>
    /// The log line in AgeExistingPool spells this share out as 15%, so the two have to change
    /// together.
    /// </summary>
    private const float ShareThatAges = 0.15f;

    /// <summary>
    /// ScoutedBandID is left out, since the database gives it on insert and SaveScoutedBand reads
    /// it back for the members.
    /// </summary>
    private static readonly RecordColumns actColumns = new("BandName", "BandType", "Genre", "Region", "TierLetter", "TierColor", "TierTextColor", "Popularity",
        "PotentialRating", "SigningCost", "AvatarUrl", "DateScouted", "WeekScouted", "IsAvailable", "RequiredLabelSize", "MemberCount");
    private static readonly RecordColumns memberColumns = new("ScoutedBandID", "FirstName", "LastName", "Age", "Gender", "Role", "TalentMin", "TalentMax",
        "CreativityMin", "CreativityMax", "HealthMin", "HealthMax", "HappinessMin", "HappinessMax", "SingingMin", "SingingMax", "RappingMin", "RappingMax",
        "ScreamingMin", "ScreamingMax", "DancingMin", "DancingMax", "SongwritingMin", "SongwritingMax", "ProducingMin", "ProducingMax",
        "LivePerformanceMin", "LivePerformanceMax", "CommercialAffinity", "UrbanAffinity", "IndieAffinity", "ClassicalAffinity", "PopularAffinity");

    /// <summary>Adds new acts within the label's reach, then lets old ones go.</summary>
    public static void GenerateWeeklyScouts(LabelSize labelSize, string labelLocation, int scoutCount, IReadOnlyCollection<string>? labelGenres = null)
    {
        var regions = GetAllowedRegions(labelSize, labelLocation);
        Log.Info($"[ScoutingPoolManager] Generating {scoutCount} scouts for {labelSize} label in {labelLocation}");
        var acts = GenerateRandomScouts(regions, labelSize, scoutCount, labelGenres);
        foreach (var act in acts)
            SaveScoutedBand(act);
        // Deleting comes before ageing, so that the share in AgeExistingPool is reckoned only from
        // acts that stay in the table.
        RemoveExpiredScouts();
        AgeExistingPool();
        // Written last: if a step above throws, the former week still stands.
        DatabaseSetting.Write("LastScoutingRefreshWeek", GameManager.weekTotal.ToString());
        Log.Info($"[ScoutingPoolManager] Generated {acts.Count} new scouted bands");
    }

    /// <summary>Where a label finds its acts. A name that stands twice comes twice as often.</summary>
    public static List<string> GetAllowedRegions(LabelSize labelSize, string labelLocation) => labelSize switch
    {
        LabelSize.National => GetNationalRegions(labelLocation),
        LabelSize.International => GetInternationalRegions(labelLocation),
        LabelSize.Global => ["Local", "USA", "UK", "Europe", "Canada", "Latin America", "Africa", "Japan", "South Korea", "Oceania"],
        _ => [labelLocation]
    };

    public static List<string> GetNationalRegions(string labelLocation) =>
        labelLocation == "Canada" ? ["Local", "Canada", "USA"] : ["Local", labelLocation];

    /// <summary>
    /// USA, UK and Europe need arms of their own, because the last arm would name them twice and so
    /// double their chance. A label in Japan falls to that arm and gets Local, Japan, USA, UK and
    /// Europe.
    /// </summary>
    public static List<string> GetInternationalRegions(string labelLocation) => labelLocation switch
    {
        "USA" => ["Local", "USA", "Canada", "Latin America", "UK", "Europe"],
        "UK" => ["Local", "UK", "Europe", "USA", "Canada"],
        "Europe" => ["Local", "Europe", "UK", "Africa", "USA"],
        "Canada" => ["Local", "Canada", "USA", "Latin America", "UK", "Europe"],
        "Latin America" => ["Local", "Latin America", "USA", "Canada"],
        _ => ["Local", labelLocation, "USA", "UK", "Europe"]
    };

    private static void SaveScoutedBand(ScoutedBand act)
    {
        actColumns.Insert(Db, "ScoutedBands", act);
        // Must be read before any member is inserted, because each insert replaces the last row
        // id.
        var id = (int)Db.getLastInsertRowId();
        foreach (var member in act.Members)
        {
            member.ScoutedBandID = id;
            memberColumns.Insert(Db, "ScoutedArtists", member);
        }
    }

    private static void RemoveExpiredScouts()
    {
        Db.Execute("DELETE FROM ScoutedBands WHERE WeekScouted < ?", GameManager.weekTotal - WeeksKept);
        // Members carry no week of their own; they go once their act's row is gone, so this has to
        // run after the delete above.
        Db.Execute("DELETE FROM ScoutedArtists WHERE ScoutedBandID NOT IN (SELECT ScoutedBandID FROM ScoutedBands)");
    }

    /// <summary>Others sign some of those who have been waiting for long.</summary>
    private static void AgeExistingPool()
    {
        // Shared by the count and the update, so that both look at the same rows. Its placeholder
        // takes the cutoff, which therefore comes before the limit in the update's arguments.
        const string waiting = "FROM ScoutedBands WHERE WeekScouted < ? AND IsAvailable = 1";
        var cutoff = GameManager.weekTotal - WeeksFresh;
        // Rounding spares a small pool: 3 waiting acts give 0.45 and none leaves, 4 give 0.6 and
        // one does, 20 give 3.
        var leaving = (int)MathF.Round(Db.ExecuteScalar<int>("SELECT COUNT(*) " + waiting, cutoff) * ShareThatAges);
        if (leaving < 1)
            return;
        // The row is only marked as taken; it stays in the table until RemoveExpiredScouts finds
        // it too old.
        Db.Execute(
            $"UPDATE ScoutedBands SET IsAvailable = 0 WHERE ScoutedBandID IN (SELECT ScoutedBandID {waiting} ORDER BY RANDOM() LIMIT ?)", cutoff, leaving);
        Log.Info($"[ScoutingPoolManager] Aged out {leaving} artists (15% of those older than {WeeksFresh} game weeks)");
    }

    /// <summary>A small label finds less in an act than it might have.</summary>
    public static (int Min, int Max) GetStatRangeForLabelSize(LabelSize labelSize, int baseMin, int baseMax)
    {
        var factor = labelSize switch { LabelSize.Regional => 0.7f, LabelSize.National => 0.85f, LabelSize.International => 0.95f, _ => 1 };
        var (min, max) = ((int)Math.Max(1, factor * baseMin), (int)Math.Min(100, factor * baseMax));
        // Keeps at least ten points between the ends, unless 100 cuts them short. For a regional
        // label 50 to 60 shrinks to 35 to 42, a gap of 7, and is widened to 35 to 45.
        return (min, max - min <= 9 ? Math.Min(100, min + 10) : max);
    }

    /// <summary>
    /// Cuts the range from GetStatRangeForLabelSize at its whole-number middle and draws from one
    /// of the halves, so 35 to 45 is parted at 40.
    /// </summary>
    public static int GenerateStatForLabelSize(LabelSize labelSize, int baseMin, int baseMax)
    {
        var (min, max) = GetStatRangeForLabelSize(labelSize, baseMin, baseMax);
        var middle = (min + max) / 2;
        var lowerHalf = labelSize switch { LabelSize.Regional => 0.3f, LabelSize.International => 0.7f, _ => 0.5f };
        return Rand.Real(0, 1) < lowerHalf ? Rand.Int(min, middle) : Rand.Int(middle, max + 1);
    }
}
