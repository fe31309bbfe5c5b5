/*
 * Holds achievement flags and figures that travel with the saved career without taking part in its
 * counting. PlayerStats and RuveverivAchievements are partial, so these members sit in the same
 * objects as the live counters. The smaller classes group figures by subject, such as charts,
 * tours and videos, and hang off PlayerStats as nested objects. None of them holds logic: flags
 * that imply one another have to be set one by one by the code that writes them.
 */
namespace KEL;

/// <summary>Kept in the file; nothing counts them.</summary>
public partial class PlayerStats
{
    public int SkillPointsEarned { get; set; }
    public float pVal { get; set; }
    public bool FirstTimePlayer { get; set; }
    public int AdsWatchedInterstitial { get; set; }
    public int NumberOfTShirtsReleased { get; set; }
    public bool FirstHoodieReleased { get; set; }
    public bool FirstCassetteReleased { get; set; }
    public bool FirstVinylReleased { get; set; }
    /// <summary>
    /// Starts at 1, not 0. When System.Text.Json reads a file that lacks this property, the
    /// initialiser's 1 stays; a stored 0 replaces it.
    /// </summary>
    public int WebstoreLevel { get; set; } = 1;
    public int ActiveProductLines { get; set; }
    public bool EarnedMoreWithMerchandise { get; set; }
    /// <summary>
    /// Each chart gets an object of its own, so a flag raised for one region can't show up under
    /// another. Starting with an object instead of null lets code set USASinglesChart.ReachedTop10
    /// on a new career straight away.
    /// </summary>
    public ChartAchievements USASinglesChart { get; set; } = new();
    public ChartAchievements USAAlbumsChart { get; set; } = new();
    public ChartAchievements LatinAmericaSinglesChart { get; set; } = new();
    public ChartAchievements UKSinglesChart { get; set; } = new();
    public ChartAchievements UKAlbumsChart { get; set; } = new();
    public ChartAchievements EuropeSinglesChart { get; set; } = new();
    public ChartAchievements EuropeAlbumsChart { get; set; } = new();
    public ChartAchievements CanadaAlbumsChart { get; set; } = new();
    public ChartAchievements CanadaSinglesChart { get; set; } = new();
    public ChartAchievements AfricaAlbumsChart { get; set; } = new();
    public ChartAchievements AfricaSinglesChart { get; set; } = new();
    public ChartAchievements SouthKoreaAlbumsChart { get; set; } = new();
    public ChartAchievements SouthKoreaSinglesChart { get; set; } = new();
    public ChartAchievements JapanSinglesChart { get; set; } = new();
    public ChartAchievements JapanAlbumsChart { get; set; } = new();
    public ChartAchievements OceaniaSinglesChart { get; set; } = new();
    public ChartAchievements OceaniaAlbumsChart { get; set; } = new();
    public SocialMediaAchievements Vediza { get; set; } = new();
    public SocialMediaAchievements DuvAvozi { get; set; } = new();
    public int WeeklyArtistsOnlineChartPosition { get; set; }
    public int WeeklyAlbumsOnlineChartPosition { get; set; }
    public int WeeklySinglesOnlineChartPosition { get; set; }
    public bool SignedFirstRecordContract { get; set; }
    public bool TurnedDownRecordContractOffer { get; set; }
    public bool CompletedFirstRecordContract { get; set; }
    public int NumberOfFriends { get; set; }
    public int NumberOfEnemies { get; set; }
    public TourAchievements Tour { get; set; } = new();
    /// <summary>
    /// The starting value is the word None, so a test for null or an empty string doesn't catch it.
    /// </summary>
    public string HousingType { get; set; } = "None";
    public int NumberOfSongsWritten { get; set; }
    public bool BoughtSongFromSongwriter { get; set; }
    public bool CollaboratedOnSong { get; set; }
    public ReleaseAchievements Releases { get; set; } = new();
    public VideoAchievements Videos { get; set; } = new();
    public bool hasUploadedMetadata { get; set; }
    public bool hasUploadedChartData { get; set; }
}

public class ChartAchievements
{
    /// <summary>
    /// The three flags are independent, and raising one leaves the others as they were. By their
    /// names, a peak of 1 meets all three, a peak of 7 meets the top 10 and top 100, and a peak of
    /// 40 only the top 100.
    /// </summary>
    public bool ReachedNumber1 { get; set; }
    public bool ReachedTop10 { get; set; }
    public bool ReachedTop100 { get; set; }
}

public class SocialMediaAchievements
{
    public int NumberOfPosts { get; set; }
    public bool BlockedUser { get; set; }
    public bool ReportedPost { get; set; }
    public bool PinnedPost { get; set; }
    public bool DeletedPost { get; set; }
}

public partial class RuveverivAchievements
{
    /// <summary>
    /// These flags share one object, PlayerStats.Ruveveriv, with TotalStreams and the monthly
    /// figures of the other half of the class, so a property name can be used in only one of the
    /// halves. They are stored, not derived: a change to TotalStreams doesn't raise any of them.
    /// </summary>
    public bool SingleReachedMillionStreams { get; set; }
    public bool SingleReachedBillionStreams { get; set; }
    public bool TopStreamedArtist { get; set; }
    public bool DedicatedRuveverivPlaylist { get; set; }
    public bool NumberOneOnUSStreamingChart { get; set; }
    public bool NumberOneOnLatinAmericaStreamingChart { get; set; }
    public bool NumberOneOnUKStreamingChart { get; set; }
    public bool NumberOneOnEuropeStreamingChart { get; set; }
    public bool NumberOneOnCanadaStreamingChart { get; set; }
    public bool NumberOneOnAfricaStreamingChart { get; set; }
    public bool NumberOneOnSouthKoreaStreamingChart { get; set; }
    public bool NumberOneOnJapanStreamingChart { get; set; }
    public bool NumberOneOnOceaniaStreamingChart { get; set; }
    public int ConsecutiveWeeksAtNumberOneUS { get; set; }
    public int NumberOfSongsReachedNumberOneUS { get; set; }
}

public class TourAchievements
{
    public bool SoldOutShow { get; set; }
    public bool PlayedInMediumHall { get; set; }
    public bool PlayedInLargeHall { get; set; }
    public bool PlayedInArena { get; set; }
    public int LongestTourWeeks { get; set; }
    public bool NoTicketSoldInPreSale { get; set; }
    public bool SoldOutPreSale { get; set; }
    public bool SoldOutGeorgiaDome { get; set; }
    public bool PlayedAllCoversSetlist { get; set; }
    public bool TappedZuvadaVaziAd { get; set; }
    /// <summary>
    /// Holds a number although the name reads like a yes or no, so it can't be tested as a flag.
    /// </summary>
    public float AverageRatingHigherThanLastAlbum { get; set; }
}

public class ReleaseAchievements
{
    public bool FirstEPReleased { get; set; }
    public bool FirstAlbumReleased { get; set; }
    public bool DeluxeAlbumReleased { get; set; }
    public int NumberOfGenresUnlocked { get; set; }
    public int NumberOfCoverSongs { get; set; }
    public int NumberOfDiamondAlbums { get; set; }
    public bool ReleasedFiveGenreAlbum { get; set; }
    public bool ReleasedSingleSongVersions { get; set; }
}

public class VideoAchievements
{
    public bool ReleasedMusicVideo { get; set; }
    public bool ReleasedLyricVideo { get; set; }
    public bool ReleasedTrackBreakdown { get; set; }
    public bool ReleasedVisualizer { get; set; }
    /// <summary>
    /// A set, so adding a theme again changes nothing and Count gives the number of different
    /// themes. Texts are compared exactly: "Beach" and "beach" would count as two.
    /// </summary>
    public HashSet<string> VideoThemesUsed { get; set; } = [];
    public bool ReleasedAllVideoTypesForSingleSong { get; set; }
    public bool EnabledDarkMode { get; set; }
    public int MaxTagsOnSingleVideo { get; set; }
    /// <summary>
    /// A decimal, while MusicVideoCreated carries its budget as an int. The int converts without a
    /// cast or loss; the way back needs a cast, which drops any fraction.
    /// </summary>
    public decimal HighestVideoBudget { get; set; }
}
