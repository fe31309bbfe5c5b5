namespace KEL;

/// <summary>What a jury would take. Whether it helps, and whether it comes out, is known when the nominees are.</summary>
public readonly record struct BribeFees(float Quality, float Genre, float Payola)
{
    public double Total => (double)Quality + Genre + Payola;
}

public static partial class PaidPromotion
{
    private const float BadWork = 5_000_000, WrongGenre = 5_000_000, TopAward = 25_000_000;

    public static List<string> Awardshows() => Catalogue.Query<string>("SELECT DISTINCT Awardshow FROM awards ORDER BY Awardshow");

    /// <summary>Those that an act like the player's can win.</summary>
    public static List<Awardcategories> AwardsOf(string awardshow) =>
        Catalogue.Query<Awardcategories>("SELECT * FROM awards WHERE Awardshow = ?", awardshow).FindAll(Awards.IsForPlayersKind);

    /// <summary>An award that a release wins, not the act.</summary>
    public static bool IsForReleases(Awardcategories award) => award.DbTable == "Discs";

    /// <summary>The player's releases of the year that could win it, the newest first. For videos their quality takes the place of the record's.</summary>
    public static List<Discs> ReleasesFor(Awardcategories award) => award.Criteria is "Views" or "Video Quality"
        ? Db.Query<Discs>("""
            SELECT d.DiscID, d.Title, d.Genre, v.Quality FROM Discs d JOIN musicvideos v ON v.DiscId = d.DiscID
            WHERE d.Player = true AND d.Artist = ? AND v.Released = true AND (v.VideoType = 'Music Video' OR v.VideoType IS NULL) AND v.Wks <= 52 ORDER BY d.DiscID DESC
            """, GameManager.bandName)
        : Db.Query<Discs>("SELECT DiscID, Title, Genre, Quality FROM Discs WHERE Player = true AND Artist = ? AND Released = true AND DiscFormat = ? AND Wks <= 52 ORDER BY DiscID DESC",
            GameManager.bandName, award.RecordFormat);

    /// <param name="release">None for an award that the act wins, or while there is nothing to win it with.</param>
    public static BribeFees FeesOf(Awardcategories award, Discs? release)
    {
        var payola = award.Prestige / 90f * TopAward;
        if (IsForReleases(award) && release is null)
            return new(0, 0, payola);
        return new((100 - (release?.Quality ?? Attributes.talent)) / 100 * BadWork, Fits(award, release) ? 0 : WrongGenre, payola);
    }

    public static bool IsBribed(Awardcategories award) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM awardbribes WHERE Awardshow = ? AND Award = ? AND isBribed = true)", award.Awardshow, award.Award);

    public static void Bribe(Awardcategories award, Discs? release) => Buy((float)FeesOf(award, release).Total, Finances.Promotion, () =>
    {
        var isCaught = RandomHelper.CheckCaughtChance(RiskOf(award, release));
        var category = isCaught ? "Award Bribe Caught" : "Award Bribe Not Caught";
        if (VedizaMessages.getVedizaMessageReturnAwards(category, release is null ? "Artist" : "Discs") is { eventText: { } text })
            VedizaMessages.addToVedizaQueue(text.Replace("[AwardShow]", award.Awardshow).Replace("[Song]", release?.Title), category, VedizaMessages.Fan, isCaught, $"{award.Awardshow},{award.Award}");
        Db.Execute("INSERT INTO awardbribes (Awardshow, Award, isBribed, bribeDiscId) VALUES (?, ?, true, ?)", award.Awardshow, award.Award, release?.DiscID);
    });

    internal static float RiskOf(Awardcategories award, Discs? release) => Fits(award, release) ? 2 * UsualRisk : 4 * UsualRisk;

    /// <summary>An award's genre is a condition with each name in quotes; without one every genre fits.</summary>
    internal static bool Fits(Awardcategories award, Discs? release) =>
        string.IsNullOrEmpty(award.Genre) || award.Genre.Contains($"'{release?.Genre ?? Attributes.genre}'", StringComparison.Ordinal);
}
