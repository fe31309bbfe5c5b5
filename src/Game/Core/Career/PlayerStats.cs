using System.Text.Json.Serialization;

namespace KEL;

/// <summary>The career's counters and firsts: achievements, goals and trends are judged by them.</summary>
public class PlayerStats
{
    public bool PracticedForFirstTime { get; set; }
    public string CareerType { get; set; } = "Artist";

    /// <summary>Songwriters and producers aren't: others sing what they make.</summary>
    [JsonIgnore] public bool IsOnStage => CareerType is not ("Songwriter" or "Producer");
    [JsonIgnore] public bool WritesForOthers => CareerType is "Songwriter" or "Triple Threat";
    [JsonIgnore] public bool ProducesForOthers => CareerType is "Producer" or "Triple Threat";

    public int SkillPointsEarned { get; set; }
    public int TimesPracticed { get; set; }
    public int EPsReleased { get; set; }
    public int LPsReleased { get; set; }
    public int SinglesReleased { get; set; }
    public int MusicVideosReleased { get; set; }
    public int XpPointsSpentForGoal { get; set; }
    public int XpPointsSpent { get; set; }
    public int TurnsTaken { get; set; }
    public float pVal { get; set; }
    public int ImagineCount { get; set; }
    public int TimesRelaxedInAYear { get; set; }
    public bool FirstTimePlayer { get; set; }
    public HashSet<int> MaxedOutSkillLines { get; set; } = [];
    public HashSet<int> HiredBandMembers { get; set; } = [];
    public HashSet<int> FiredBandMembers { get; set; } = [];
    public HashSet<int> FiredAllBandMembers { get; set; } = [];
    public bool FirstVacation { get; set; }
    public bool NineWeekLongVacationInEastAsia { get; set; }
    public bool RelaxAtHome { get; set; }
    public int AdsWatchedForReward { get; set; }
    public int AdsWatchedInterstitial { get; set; }
    public bool MaxBandChemistry { get; set; }
    public bool BandRetreat { get; set; }
    public int YearsAsMusician { get; set; }
    public int NumberOfTShirtsReleased { get; set; }
    public bool FirstHoodieReleased { get; set; }
    public bool FirstCassetteReleased { get; set; }
    public bool FirstVinylReleased { get; set; }
    public int WebstoreLevel { get; set; } = 1;
    public int ActiveProductLines { get; set; }
    public bool EarnedMoreWithMerchandise { get; set; }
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
    public RuveverivAchievements Ruveveriv { get; set; } = new();
    public RavarAchievements Ridar { get; set; } = new();
    public TourAchievements Tour { get; set; } = new();
    public decimal TotalEarnings { get; set; }
    public string HousingType { get; set; } = "None";
    public int NumberOfSongsWritten { get; set; }
    public bool BoughtSongFromSongwriter { get; set; }
    public bool CollaboratedOnSong { get; set; }
    public ReleaseAchievements Releases { get; set; } = new();
    public VideoAchievements Videos { get; set; } = new();
    public LevelsManagerData LevelsManagerData { get; set; } = new();
    public LabelsLevelManagerData LabelsLevelManagerData { get; set; } = new();
    public bool hasCompletedBarsAndClubsTwoWeeks { get; set; }
    public bool hasCompletedBarsAndClubsEightWeeks { get; set; }
    public bool hasSuccessfulMediaAppearance { get; set; }
    public bool hasSignedRecordDealBefore { get; set; }
    public bool hasPromotedOnVediza { get; set; }
    public bool hasBoughtNewClothing { get; set; }
    public bool hasBeenInvitedToCollaborate { get; set; }
    public bool hasUploadedAvatar { get; set; }
    public bool hasUploadedMetadata { get; set; }
    public bool hasUploadedAvatarMedia { get; set; }
    public bool hasUploadedChartData { get; set; }
    public bool hasGoldAlbum { get; set; }
    public bool hasPlatinumAlbum { get; set; }
    public bool hasDiamondRelease { get; set; }
    public bool hasBeenOnRuveverivPlaylistLegitimately { get; set; }
    public bool hasChangedAppearance { get; set; }
    public long maxVedizaFollowers { get; set; }
    public bool hasCollaboratedWithArtist { get; set; }
    public bool hasRequestedFeatureForSong { get; set; }
    public bool hasReleasedSingleUnderNewGenre { get; set; }
    public bool hasPerformedAtAwardsCeremony { get; set; }
    public bool hasWonAwardAtAwardShow { get; set; }
    public bool hasRecentTop10Hit { get; set; }
    public int CareerGOATYears { get; set; }
    public int CareerNotChanged { get; set; }
    public bool hasReleasedComparableAlbum { get; set; }
}

public class ChartAchievements
{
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

public class RuveverivAchievements
{
    public long TotalStreams { get; set; }
    public bool SingleReachedMillionStreams { get; set; }
    public bool SingleReachedBillionStreams { get; set; }
    public long MaxMonthlyListeners { get; set; }
    public bool TopStreamedArtist { get; set; }
    public int NumberOfSongsInPlaylist { get; set; }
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
    public bool hasReached1MListeners { get; set; }
    public bool hasReached10MListeners { get; set; }
    public bool hasReached50MListeners { get; set; }
    public bool hasReached100MListeners { get; set; }
    public int ConsecutiveWeeksAtNumberOneUS { get; set; }
    public int NumberOfSongsReachedNumberOneUS { get; set; }
    public long January { get; set; }
    public long February { get; set; }
    public long March { get; set; }
    public long April { get; set; }
    public long May { get; set; }
    public long June { get; set; }
    public long July { get; set; }
    public long August { get; set; }
    public long September { get; set; }
    public long October { get; set; }
    public long November { get; set; }
    public long December { get; set; }
    public long biggestStreamWeek { get; set; }
}

public class RavarAchievements
{
    public long January { get; set; }
    public long February { get; set; }
    public long March { get; set; }
    public long April { get; set; }
    public long May { get; set; }
    public long June { get; set; }
    public long July { get; set; }
    public long August { get; set; }
    public long September { get; set; }
    public long October { get; set; }
    public long November { get; set; }
    public long December { get; set; }
    public long biggestStreamWeek { get; set; }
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
    public HashSet<string> VideoThemesUsed { get; set; } = [];
    public bool ReleasedAllVideoTypesForSingleSong { get; set; }
    public bool EnabledDarkMode { get; set; }
    public int MaxTagsOnSingleVideo { get; set; }
    public decimal HighestVideoBudget { get; set; }
}

public class LevelsManagerData
{
    public LevelsManager.Level currentLevel { get; set; }
    public string currentTrendName { get; set; } = "";
    public int popularity { get; set; }
    public int weeks { get; set; }
    public int levelValue { get; set; } = 1;
    public int weeksDown { get; set; }
    public int popularityDown { get; set; }
}

public class LabelsLevelManagerData
{
    public LabelsLevelManager.LabelLevel currentLevel { get; set; }
    public int reputation { get; set; }
    public int weeks { get; set; }
    public int levelValue { get; set; } = 1;
    public int weeksDown { get; set; }
    public bool hasReleasedFirstSingle { get; set; }
    public bool hasReleasedFirstAlbum { get; set; }
}
