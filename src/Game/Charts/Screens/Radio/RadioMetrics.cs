/*
 * Turns one single's radio figures in one region into text for display. SingleInfoPanel calls Read
 * for the region the player selects. The region's status decides whether there is anything to
 * query: if not, the label gives the reason and every figure is a question mark, which makes
 * IsKnown false. Otherwise the figures come from the single's current or archive table.
 */
namespace KEL;

/// <summary>How a region's radio treats a single. What isn't known yet is a question mark.</summary>
public sealed record RadioMetrics(string MetricLabel, string RotationLevel, string Rank, string Peak,
    string AudienceImpressions, string TotalAudienceImpressions, string WeeskOnRadio, string DateAdded)
{
    private const int LastPlace = 100;
    private const string Unknown = "?", None = "N/A";

    /// <summary>For how long the player has paid for it; empty where they haven't.</summary>
    public string Paid { get; private init; } = "";

    /// <summary>There are figures to show.</summary>
    public bool IsKnown => Rank != Unknown;

    /// <summary>
    /// Returns null only when the table has no row for the single, unlike a region without airplay,
    /// which gets a record that says why.
    /// </summary>
    internal static RadioMetrics? Read(RadioSinglesItemModel single, RadioRegionTemplate region)
    {
        if (region.RadioStatus is not ("Accepted" or "Removed"))
            return new(WhyUnheard(region.RadioStatus), Unknown, Unknown, Unknown, Unknown, Unknown, Unknown, Unknown);
        var code = region.RegionName;
        // Table and column names can't be bound as parameters, so they are built into the text,
        // while the ID is bound. The aliases drop the region's code, so one Figures class fits
        // every region.
        if (Db.QueryFirstRecord<Figures>($"""
            SELECT PeakRank_DIvavEdazu{code} AS Peak, CurrentRotationLevel_DIvavEdazu{code} AS CurrentRotationLevel, RankTW_DIvavEdazu{code} AS RankTW, RankLW_DIvavEdazu{code} AS RankLW,
                AudienceImpression_DIvavEdazu{code} AS AudienceImpression, TotalAudienceImpression_DIvavEdazu{code} AS TotalAudience, WoC_DIvavEdazu{code} AS WoC, DateAddedDIvavEdazu{code} AS DateAdded
            FROM {single.Table} WHERE DiscID = ?
            """, single.DiscID) is not { } radio)
        {
            return null;
        }

        // Rank 12 after 15 with some audience reads "12 (15)"; rank 101, no audience or an
        // archived single reads "N/A".
        var isHeard = !single.IsFromArchive && radio.AudienceImpression != 0 && radio.RankTW <= LastPlace;
        // The weeks shown are one fewer than stored and never negative: 5 becomes 4, and 0 stays
        // 0.
        return new($"Performance Metrics for DIvavEdazu ({region.Region})", UIMaster.GetRotationLevel(radio.CurrentRotationLevel),
            isHeard ? $"{radio.RankTW} ({radio.RankLW})" : None,
            radio.TotalAudience > 0 && radio.Peak <= LastPlace ? $"{radio.Peak}" : None,
            single.IsFromArchive ? None : Million(radio.AudienceImpression),
            Million(radio.TotalAudience), $"{Math.Max(radio.WoC - 1, 0)}", radio.DateAdded ?? None)
        {
            Paid = Radio.PaidWeeks(single.DiscID, code)
        };

        static string Million(float audience) => $"{audience}M";
    }

    /// <summary>
    /// Statuses without an arm of their own, such as "Pending", get the last text.
    /// </summary>
    private static string WhyUnheard(string status) => status switch
    {
        "Unsent" => "You haven't sent it to the stations here yet.",
        "Rejected" => "The stations here turned it down.",
        RadioRegionTemplate.Blocked => "It isn't released here, so stations don't play it.",
        _ => "Radio in this region hasn't accepted the song yet..."
    };

    /// <summary>
    /// The property names must match the aliases in the query that fills them.
    /// </summary>
    private sealed class Figures
    {
        public int Peak { get; set; }
        public int CurrentRotationLevel { get; set; }
        public int RankTW { get; set; }
        public int RankLW { get; set; }
        public float AudienceImpression { get; set; }
        public float TotalAudience { get; set; }
        public int WoC { get; set; }
        public string? DateAdded { get; set; }
    }
}
