namespace KEL;

/// <summary>What decides an award: each criterion ranks acts or releases by one measure, and the first one wins.</summary>
public static partial class Awards
{
    /// <summary>Sales of one release, or of all of an act's, from which on more of them count no more.</summary>
    private const int MostSales = 10_000_000;

    // Every ranking is asked with the award's format and gender.
    private const string OfFormat = "DiscFormat = ?1", OfGender = "AND bands.Gender = ?2";

    private const string Release = "Discs.DiscID AS rowid, Discs.DiscID, Discs.Artist, Discs.Title, Discs.DiscFormat, Discs.Genre";
    private const string Act = "bands.name AS Artist";
    private const string Videos = "AllDiscs Discs JOIN musicvideos ON musicvideos.DiscId = Discs.DiscID";
    private const string RecentVideos = "(VideoType = 'Music Video' OR VideoType IS NULL) AND musicvideos.Wks <= 52 AND DiscFormat = 'Single'";

    /// <summary>The act that wins is the best known one; a little luck is part of it.</summary>
    public static void CriteriaBandPopularityOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankActs(tData, nominees, $"{Region(tData)}Pop * 0.9 + ABS(RANDOM() % 100) * 0.1", "bands",
            $"Performer = true AND sortField > 0 {Genre(tData)} {Kind(tData)}");

    public static void CriteriaBandSalesAndPopOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankActs(tData, nominees, SalesAndPopularity(tData, $"SUM({Units(tData, Market.StreamsPerAlbum)})"), "Discs JOIN bands ON bands.name = Discs.Artist",
            $"Performer = true AND Wks <= 52 {Genre(tData)} {Kind(tData)} GROUP BY bands.name");

    public static void CriteriaDiscSalesOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankReleases(tData, nominees, Units(tData, Market.StreamsPerCopy(tData.RecordFormat)), "Discs", $"Released = 1 AND Wks <= 52 AND {OfFormat}");

    public static void CriteriaDiscQualityOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankReleases(tData, nominees, "quality", "Discs", $"Released = 1 AND Wks <= 52 AND {OfFormat}");

    public static void CriteriaMusicVideoViewsOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankReleases(tData, nominees, "musicvideos.TotalViews", Videos + " JOIN bands ON bands.name = Discs.Artist", $"{RecentVideos} {Kind(tData)}");

    public static void CriteriaMusicVideoQualityOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankReleases(tData, nominees, "musicvideos.quality", Videos, RecentVideos);

    public static void CriteriaDiscSalesAndPopOptimized(Awardcategories tData, List<NomineeData> nominees) =>
        RankReleases(tData, nominees, SalesAndPopularity(tData, Units(tData, Market.StreamsPerCopy(tData.RecordFormat))),
            "Discs JOIN bands ON bands.name = Discs.Artist", $"Wks <= 52 AND {OfFormat}");

    private static Action<Awardcategories, List<NomineeData>>? CriterionOf(Awardcategories award) => (award.DbTable, award.Criteria) switch
    {
        ("Bands", "Popularity") => CriteriaBandPopularityOptimized,
        ("Bands", { } weighted) when weighted.StartsWith("Sales/", StringComparison.Ordinal) => CriteriaBandSalesAndPopOptimized,
        ("Discs", "Sales") => CriteriaDiscSalesOptimized,
        ("Discs", "Rating") => CriteriaDiscQualityOptimized,
        ("Discs", "Views") => CriteriaMusicVideoViewsOptimized,
        ("Discs", "Video Quality") => CriteriaMusicVideoQualityOptimized,
        ("Discs", { } weighted) when weighted.StartsWith("Sales/", StringComparison.Ordinal) => CriteriaDiscSalesAndPopOptimized,
        _ => null
    };

    private static void RankActs(Awardcategories award, List<NomineeData> nominees, string score, string from, string where) =>
        Rank(award, nominees, score, $"SELECT {Act}, {score} AS sortField FROM {from} WHERE {where}",
            (act, isWinner) => nominees.Add(NomineeData.OfAct(award, act, isWinner)));

    private static void RankReleases(Awardcategories award, List<NomineeData> nominees, string score, string from, string where) =>
        Rank(award, nominees, score, $"SELECT {Release}, {score} AS sortField FROM {from} WHERE {where} {Genre(award)} {(isBannedfromAwardshow ? "AND COALESCE(Discs.Player, 0) = 0" : "")}", (disc, isWinner) =>
            nominees.Add(award.Criteria == "Rating" ? NomineeData.OfRelease(award, disc, isWinner, [disc.Artist])
                : CreateNomineeData(award, disc, isWinner, disc.sortField, false)));

    /// <summary>A bribe counts unless its entry wins by itself, and takes the place of a nomination that isn't bought. If it wins, nobody else does.</summary>
    private static void Rank(Awardcategories award, List<NomineeData> nominees, string score, string query, Action<Discs, bool> add)
    {
        var bribe = Db.QueryFirstRecord<AwardBribes>("SELECT * FROM awardbribes WHERE Awardshow = ? AND Award = ?", award.Awardshow, award.Award);
        (award.isBribed, award.bribeDiscId) = (bribe?.isBribed ?? false, bribe?.bribeDiscId ?? 0);
        var ranked = Db.Query<Discs>($"{query} ORDER BY sortField DESC LIMIT {award.Noms}", award.RecordFormat, award.Gender);
        NomineeData? bought = null;
        var isBought = ranked.Count > 0 && award.isBribed && !IsBribed(ranked[0]) && checkBribes(award, score + " AS sortField", out bought);
        if (bought is not null)
        {
            nominees.Add(bought);
            ranked.RemoveAll(IsBribed);
        }
        foreach (var (place, contender) in ranked.Index())
        {
            add(contender, place == 0 && !isBought);
            if (contender.Artist == GameManager.bandName)
                isPlayerNominated = true;
        }

        bool IsBribed(Discs contender) => contender.Artist == GameManager.bandName && (award.DbTable == "Bands" || contender.DiscID == award.bribeDiscId);
    }

    /// <summary>Copies sold where the award counts them; streams that make up a copy count as one.</summary>
    private static string Units(Awardcategories award, int streams) =>
        $"(COALESCE(Discs.TotalSales{Region(award)}, 0) + CAST(COALESCE(Discs.TotalStreams{Region(award)}, 0) AS INTEGER) / {streams})";

    /// <param name="units">What was sold, of one release or in sum.</param>
    private static string SalesAndPopularity(Awardcategories award, string units)
    {
        var (sales, popularity) = Weights(award.Criteria!);
        return $"MIN(100.0 * {units} / {MostSales}, 100) * {sales} + bands.{Region(award)}Pop * {popularity}";
    }

    /// <summary>Written as "Sales/0.6,Popularity/0.4".</summary>
    private static (float Sales, float Popularity) Weights(string criteria)
    {
        var weights = criteria.Split(',').Select(part => part.Split('/'))
            .ToDictionary(part => part[0], part => float.Parse(part[1]));
        return (weights["Sales"], weights["Popularity"]);
    }

    private static string Region(Awardcategories award) => Regions.Code(award.WhereLocation) ?? "";

    // The catalogue holds the genre as a condition.
    private static string Genre(Awardcategories award) => string.IsNullOrEmpty(award.Genre) ? "" : $"AND ({award.Genre})";

    /// <summary>Who can win it: women or men, or acts of so many members. An award for a woman is for one.</summary>
    private static string Kind(Awardcategories award) =>
        (string.IsNullOrEmpty(award.Gender) ? "" : OfGender) + (award.Members == 0 ? "" : $" AND bands.Members = {award.Members}");

    /// <summary>Whether the player's act is of the kind that can.</summary>
    internal static bool IsForPlayersKind(Awardcategories award) =>
        (string.IsNullOrEmpty(award.Gender) || award.Gender == GenderOfPlayersAct()) && (award.Members == 0 || award.Members == Attributes.BandMemberCount());
}
