/*
 * Sends the results of one particular show to the news service as a single event. The year's
 * Nominees rows are loaded once and joined in memory with their catalogue categories; winners,
 * snubs, the upset and the player's share are all derived from that list. The helpers rely on the
 * order the query gives it. Nothing is sent for another show or while no winner is stored.
 */
namespace KEL;

/// <summary>The magazine hears of the biggest night.</summary>
public static partial class Awards
{
    private const string LegacyAwards = "LEGACY Awards";

    public static void FireLegacyAwardsZeroRiziRecap(Awardshows aData)
    {
        if (!string.Equals(aData.Awardshow, LegacyAwards, StringComparison.OrdinalIgnoreCase))
            return;
        // Award names have to be unique within the show, since ToDictionary throws on a repeated
        // key.
        var categories = Catalogue.Query<Awardcategories>("SELECT * FROM awards WHERE Awardshow = ?", aData.Awardshow).ToDictionary(award => award.Award ?? "");
        // GroupBy keeps this order, so the helpers meet awards by name and, within each, the
        // winner first and then the highest rating.
        var rows = Db.Query<LegacyAwardsZeroRiziRow>("SELECT * FROM Nominees WHERE Awardshow = ? AND Year = ? ORDER BY Award, Winner DESC, Rating DESC",
            aData.Awardshow, GameManager.year);
        // An award the catalogue doesn't hold gets a blank category, so the sorting and the
        // prestige figures below need no null check.
        foreach (var row in rows)
            row.Category = categories.GetValueOrDefault(row.Award) ?? new();
        // The sort is stable: winners with the same ShowOrder stay in order of award name.
        var winners = rows.Where(row => row.Winner).OrderBy(row => row.Category.ShowOrder).ToList();
        // Without this, First() on the grouped winners below would throw.
        if (winners.Count == 0)
            return;
        var mine = rows.Where(row => row.IsPlayers).ToList();
        // The key is the same for every call in one game and year. The biggest winner is counted
        // by the whole credit, so an act's win alone and its win with a guest fall into different
        // groups; on equal counts the ordinally first name is taken.
        ZeroRiziNewsTurnService.FireGenerateZeroRiziEvent(new()
        {
            event_type = "award_show",
            time = VedizaTurnService.TimeData.Now,
            idempotency_key = $"{Attributes.gameID}:award_show:legacy_awards_results:{LegacyAwards}:{GameManager.year}",
            event_data = new()
            {
                ["category"] = "legacy_awards_results",
                ["awardshow"] = LegacyAwards,
                ["year"] = GameManager.year,
                ["winners"] = winners.ConvertAll(row => new
                {
                    awardName = row.Award,
                    awardCategory = row.Award,
                    artistName = row.Artist,
                    releaseTitle = row.DiscTitle,
                    releaseType = row.ReleaseType,
                    isPlayerWinner = row.IsPlayers
                }),
                ["majorWinners"] = winners.ConvertAll(row => row.Won),
                ["playerWins"] = winners.Where(row => row.IsPlayers).Select(row => row.Won).ToList(),
                ["playerNominations"] = mine.Select(row => $"{row.Artist} was nominated for {row.Award}").Distinct().ToList(),
                ["biggestWinner"] = winners.GroupBy(row => row.Artist, StringComparer.OrdinalIgnoreCase)
                    .OrderByDescending(wins => wins.Count()).ThenBy(wins => wins.Key, StringComparer.Ordinal).First().Key,
                ["biggestUpset"] = BuildLegacyAwardsUpset(rows),
                ["snubs"] = BuildLegacyAwardsSnubs(mine),
                ["prestige"] = winners.Max(row => row.Category.Prestige),
                ["industryPrestige"] = winners.Max(row => row.Category.IndustryPrestige),
                ["publicPrestige"] = winners.Max(row => row.Category.PublicPrestige),
                ["messageHint"] = "The night reshaped the industry conversation around top-tier legacy artists."
            }
        }, 100);
    }

    /// <summary>
    /// An award with two entries of the player is left out as soon as one of them wins. Of four
    /// lost awards, the first three by name are told.
    /// </summary>
    private static List<string> BuildLegacyAwardsSnubs(List<LegacyAwardsZeroRiziRow> mine) => [.. mine.GroupBy(row => row.Award)
        .Where(award => !award.Any(row => row.Winner)).Take(3).Select(award => $"{GameManager.bandName} left without a win for {award.Key}")];

    /// <summary>The first award, by name, that didn't go to the favourite.</summary>
    private static string BuildLegacyAwardsUpset(List<LegacyAwardsZeroRiziRow> rows)
    {
        foreach (var award in rows.GroupBy(row => row.Award))
        {
            // MaxBy keeps the first of equal ratings, and the winner is sorted first, so a tie at
            // 80 is no upset. A bought release that wins at 80 against a rival at 90 is one.
            // Nominees are compared, so an act can't upset itself with another release.
            if (award.FirstOrDefault(row => row.Winner) is { } winner && award.MaxBy(row => row.Rating) is { } favourite && !string.Equals(winner.Nominee, favourite.Nominee, StringComparison.OrdinalIgnoreCase))
                return $"{winner.Artist} beat {favourite.Artist} for {award.Key}";
        }

        return "";
    }

    /// <summary>
    /// Filled by the query through the names of the columns, except Category, which the caller sets
    /// afterwards.
    /// </summary>
    private sealed class LegacyAwardsZeroRiziRow
    {
        public string Award { get; set; } = "";
        public string Nominee { get; set; } = "";
        public bool Winner { get; set; }
        public float Rating { get; set; }
        public string DiscTitle { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public string Collaborators { get; set; } = "";
        public Awardcategories Category { get; set; } = new();

        /// <summary>Everybody on the record, as its row names them.</summary>
        public string Artist => Collaborators == "" ? Nominee : Collaborators;

        public string Won => $"{Artist} won {Award}";
        /// <summary>
        /// The release's own format comes first, then the one the category asks for; an award for
        /// an act has neither and gives "artist".
        /// </summary>
        public string ReleaseType => (DiscFormat != "" ? DiscFormat : Category.RecordFormat is { Length: > 0 } format ? format : "artist").ToLowerInvariant();

        /// <summary>
        /// The commas around the name make it match whole: "Ann" is found in ",Ann,Bo," but not in
        /// ",Annie,Bo,".
        /// </summary>
        public bool IsPlayers => string.Equals(Nominee, GameManager.bandName, StringComparison.OrdinalIgnoreCase)
            || Collaborators.Contains($",{GameManager.bandName},", StringComparison.OrdinalIgnoreCase);
    }
}
