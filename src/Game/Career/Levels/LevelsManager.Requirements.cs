/*
 * Answers what the demands in the stage table ask, from the database, from flags in PlayerStats or
 * from peaks kept there. A demand calls its check each time it is tested or listed, so one look at
 * a stage can run several queries. Some checks also write: those for followers, listeners and the
 * current top 10 hit store what they find, so that a later drop doesn't undo a demand.
 */
namespace KEL;

/// <summary>What the stages ask for. Each check is one small query or a look at the career's firsts.</summary>
public static partial class LevelsManager
{
    /// <summary>
    /// Follows a select list, and its one ? takes the band's name. An OR added after it needs
    /// brackets, since AND binds tighter.
    /// </summary>
    private const string PlayerReleases = "FROM Discs d WHERE Player = true AND Released = true AND Artist = ?";

    private static PlayerStats Done => AchievementManager.playerStats;
    private static bool CompleteBarsAndClubsTour(int weeks) =>
        weeks == 2 ? Done.hasCompletedBarsAndClubsTwoWeeks : Done.hasCompletedBarsAndClubsEightWeeks;

    /// <summary>
    /// No home or a Studio fails and any other title passes, so a new kind of home counts here and
    /// for the townhouse at once, but has to be named for the mansion.
    /// </summary>
    internal static bool MoveIntoApartmentOrHigherResidence() => Home() is not (null or "Studio");
    internal static bool MoveIntoTownhouseOrHigherResidence() => Home() is not (null or "Studio" or "Apartment" or "Loft");
    internal static bool MoveIntoMansionOrHigherResidence() => Home() is "Mansion" or "Estate";
    internal static bool MoveIntoEstateOrHigherResidence() => Home() == "Estate";

    private static string? Home() => Db.ExecuteScalar<string>("SELECT ItemTitle FROM Inventory WHERE Category = 'Home' LIMIT 1");

    internal static long AlbumCopies() =>
        Db.ExecuteScalar<long>($"SELECT SUM({Market.Units(ChartPosition.Global)}) {PlayerReleases} AND DiscFormat = 'Album'", GameManager.bandName);

    /// <summary>How near the player's best album is to an award of the USA: no other region's counts.</summary>
    private static string BestAlbum(string level)
    {
        // Only the words of progress come from this; the demand itself is met by hasGoldAlbum or
        // hasPlatinumAlbum.
        var sold = Db.ExecuteScalar<long>($"SELECT MAX({Releases.UnitsIn("USA")}) {PlayerReleases} AND DiscFormat = 'Album'", GameManager.bandName);
        return $"{Abbrev(sold)} of {Abbrev(Certificates.Takes(level).First(award => award.Region == "USA").Copies)} copies in the USA";
    }

    internal static long MerchSold(string productType) =>
        Db.ExecuteScalar<long>("SELECT SUM(unitssold) FROM merchinventory WHERE productType = ?", productType);

    private static bool GoodTermsWithArtist() =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM relationships WHERE bandRowid > 0 AND relationValue >= 25") > 0;

    /// <summary>Invitations are rare. Whoever has been known well enough for as long as the stage asks doesn't wait for luck any longer.</summary>
    internal static bool IsFeatureRequestDue => CurrentLevel == Level.UndergroundArtist && !Done.hasBeenInvitedToCollaborate && Weeks >= WeeksNeeded;

    /// <summary>As many as there ever were.</summary>
    private static long VedizaFollowers() => Done.maxVedizaFollowers = Math.Max(Done.maxVedizaFollowers, Attributes.FollowersWithBots);

    private static long PeakRuveverivMonthlyListeners() =>
        Done.Ruveveriv.MaxMonthlyListeners = Math.Max(Done.Ruveveriv.MaxMonthlyListeners, Releases.getMonthlyListeners(GameManager.bandName));

    /// <summary>
    /// The comparison goes into the SQL as text, such as "&lt;= 10". A row counts once, however
    /// many regions reached that rank.
    /// </summary>
    private static int RadioPeaks(string rank)
    {
        var reached = Any("PeakRank_DIvavEdazu", rank);
        return Db.ExecuteScalar<int>($"SELECT (SELECT COUNT(*) FROM DiscsRadio WHERE isPlayer = true AND ({reached})) + (SELECT COUNT(*) FROM DiscsRadioArchive WHERE isPlayer = true AND ({reached}))");
    }

    private static bool HaveTop10HitSong()
    {
        var has = Db.ExecuteScalar<int>(
            $"SELECT COUNT(*) {PlayerReleases} AND DiscFormat = 'Single' AND ({Any("ChartTW", "BETWEEN 1 AND 10")})", GameManager.bandName) > 0;
        // Keeps the demand met after the single has left the top 10, until the rise into
        // Mainstream Artist clears the flag.
        if (has)
            Done.hasRecentTop10Hit = true;
        return has;
    }

    private static long Streams() =>
        Db.ExecuteScalar<long>($"SELECT SUM({Sum("TotalStreams")}) FROM Songs WHERE Player = true AND Released = true AND Band = ?", GameManager.bandName);

    private static bool ReleaseDeluxeAlbumWithTenBonusTracks() =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) {PlayerReleases} AND DiscFormat = 'Album' AND hasDeluxe = true", GameManager.bandName) > 0;

    /// <summary>
    /// Looks at the peak, not at this week's place, so singles that have left the charts still
    /// count.
    /// </summary>
    private static long Top10Singles() => Db.ExecuteScalar<long>(
        $"SELECT COUNT(*) {PlayerReleases} AND DiscFormat = 'Single' AND ({Any("ChartPeak", "BETWEEN 1 AND 10")})", GameManager.bandName);

    private static long StreamsOfBestSingle() =>
        Db.ExecuteScalar<long>($"SELECT MAX({Sum("TotalStreams")}) {PlayerReleases} AND DiscFormat = 'Single'", GameManager.bandName);

    /// <summary>
    /// In SQL one NULL makes the whole sum NULL, so 5 + NULL + 3 has to become 5 + 0 + 3.
    /// </summary>
    private static string Sum(string column) => string.Join(" + ", Regions.Codes.Select(code => $"IFNULL({column}{code}, 0)"));
    private static string Any(string column, string test) => string.Join(" OR ", Regions.Codes.Select(code => $"{column}{code} {test}"));
}
