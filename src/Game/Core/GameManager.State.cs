namespace KEL;

/// <summary>The state of the running game that every subsystem reads and writes.</summary>
public partial class GameManager
{
    public static DataService GameDataService { get; set; } = null!;
    public static DataService PlayerDataService { get; set; } = null!;
    public static DataService AchievementDataService { get; set; } = null!;
    public static int day { get; set; } = 1;
    public static int week { get; set; } = 1;
    public static int weekTotal { get; set; } = 1;
    public static int year { get; set; } = 1;
    public static int loopCount { get; set; }
    public static int daysToIncrease { get; set; }
    public static bool isGameLoading { get; set; }
    public static bool isProduction { get; set; }
    public static int savefileNum { get; set; }
    public static string bandName { get; set; } = "";
    public static string playerName { get; set; } = "";
    public static string firstName { get; set; } = "";
    public static string lastName { get; set; } = "";
    public static bool darkMode { get; set; }
    public static bool backgroundMusicEnabled { get; set; } = true;
    public static bool soundEffectsEnabled { get; set; } = true;
    public static int hasRatedGame { get; set; }
    public static bool hasClickedLater { get; set; }
    public static bool settingsFileUnreadable { get; set; }
    public static int currentWebstoreLevel { get; set; }
    public static int webstoreLevelsUnlocked { get; set; }
    public static int tourLoss { get; set; }
    public static long oData { get; set; }
    public static bool promoActive { get; set; }
    public static int promoTrigger { get; set; }
    public static string promoid { get; set; } = "";
    public static bool tourActive { get; set; }
    public static int tourTrigger { get; set; }
    public static int finalEventDay { get; set; }
    public static string finalEventTag { get; set; } = "";
    public static float writingTrigger { get; set; }
    public static TempBooking? tempBooking { get; set; }
    public static RemixTempData? pendingRemixData { get; set; }
    public static RemasterTempData? pendingRemasterData { get; set; }
    public static ReleaseTempData? releaseTempData { get; set; }
    public static string tempRecordLabel { get; set; } = "";
    public static string preMenuVariable1 { get; set; } = "";
    public static string preMenuVariable2 { get; set; } = "";
    public static string preMenuVariable3 { get; set; } = "";
    public static bool subeventCheck { get; set; }
    public static bool TextPrintCheck { get; set; }
    public static bool hasDay { get; set; }
    public static string tempColor { get; set; } = "";
    public static string eventMessage { get; set; } = "";
    public static string subid { get; set; } = "";
    public static string parentTag { get; set; } = "";
    public static string parentId { get; set; } = "";
    public static bool hasRequestedInput { get; set; }
    public static List<string> recentTags { get; set; } = [];
    public static bool genreLearnedThisWeek { get; set; }
    public static bool skipPlayerOnLoad { get; set; }
    public static bool skipBandOnLoad { get; set; }
    public static bool takeBandProfilePics { get; set; }
    public static bool newGameStarted { get; set; }
    public static int adRewardReset { get; set; }
    public static int weekToRelease { get; set; }
    public static bool pauseButtonClicked { get; set; }
    public static bool isStreaming { get; set; }
    public static int adWeekReset { get; set; }
    public static string headerImageSpotify { get; set; } = "";
    public static string aboutImageSpotify { get; set; } = "";
    public static string headerImageYoutTube { get; set; } = "";
    public static string profileImageYouTube { get; set; } = "";
    public static string lastKnownUserSave { get; set; } = "";
    public static bool bReal1 { get; set; }
    public static List<Task> pendingBandSyncs { get; set; } = [];

    public static int Day { get => day; set => day = value; }
    public static int Week { get => week; set => week = value; }
    public static int WeekTotal { get => weekTotal; set => weekTotal = value; }
    public static int Year { get => year; set => year = value; }
    public static int LoopCount { get => loopCount; set => loopCount = value; }
    public static int DaysToIncrease { get => daysToIncrease; set => daysToIncrease = value; }
    public static bool IsGameLoading { get => isGameLoading; set => isGameLoading = value; }
    public static bool IsProduction { get => isProduction; set => isProduction = value; }
    public static int SavefileNum { get => savefileNum; set => savefileNum = value; }
    public static string BandName { get => bandName; set => bandName = value; }
    public static string PlayerName { get => playerName; set => playerName = value; }
    public static string FirstName { get => firstName; set => firstName = value; }
    public static string LastName { get => lastName; set => lastName = value; }
    public static bool DarkMode { get => darkMode; set => darkMode = value; }
    public static bool BackgroundMusicEnabled { get => backgroundMusicEnabled; set => backgroundMusicEnabled = value; }
    public static bool SoundEffectsEnabled { get => soundEffectsEnabled; set => soundEffectsEnabled = value; }
    public static int HasRatedGame { get => hasRatedGame; set => hasRatedGame = value; }
    public static bool HasClickedLater { get => hasClickedLater; set => hasClickedLater = value; }
    public static bool SettingsFileUnreadable { get => settingsFileUnreadable; set => settingsFileUnreadable = value; }
    public static int CurrentWebstoreLevel { get => currentWebstoreLevel; set => currentWebstoreLevel = value; }
    public static int WebstoreLevelsUnlocked { get => webstoreLevelsUnlocked; set => webstoreLevelsUnlocked = value; }
    public static int TourLoss { get => tourLoss; set => tourLoss = value; }
    public static long OData { get => oData; set => oData = value; }
    public static bool PromoActive { get => promoActive; set => promoActive = value; }
    public static int PromoTrigger { get => promoTrigger; set => promoTrigger = value; }
    public static string Promoid { get => promoid; set => promoid = value; }
    public static bool TourActive { get => tourActive; set => tourActive = value; }
    public static int TourTrigger { get => tourTrigger; set => tourTrigger = value; }
    public static int FinalEventDay { get => finalEventDay; set => finalEventDay = value; }
    public static string FinalEventTag { get => finalEventTag; set => finalEventTag = value; }
    public static float WritingTrigger { get => writingTrigger; set => writingTrigger = value; }
    public static TempBooking? TempBooking { get => tempBooking; set => tempBooking = value; }
    public static RemixTempData? PendingRemixData { get => pendingRemixData; set => pendingRemixData = value; }
    public static RemasterTempData? PendingRemasterData { get => pendingRemasterData; set => pendingRemasterData = value; }
    public static ReleaseTempData? ReleaseTempData { get => releaseTempData; set => releaseTempData = value; }
    public static string TempRecordLabel { get => tempRecordLabel; set => tempRecordLabel = value; }
    public static string PreMenuVariable1 { get => preMenuVariable1; set => preMenuVariable1 = value; }
    public static string PreMenuVariable2 { get => preMenuVariable2; set => preMenuVariable2 = value; }
    public static string PreMenuVariable3 { get => preMenuVariable3; set => preMenuVariable3 = value; }
    public static bool SubeventCheck { get => subeventCheck; set => subeventCheck = value; }
    public static bool HasDay { get => hasDay; set => hasDay = value; }
    public static string TempColor { get => tempColor; set => tempColor = value; }
    public static string EventMessage { get => eventMessage; set => eventMessage = value; }
    public static string Subid { get => subid; set => subid = value; }
    public static string ParentTag { get => parentTag; set => parentTag = value; }
    public static string ParentId { get => parentId; set => parentId = value; }
    public static bool HasRequestedInput { get => hasRequestedInput; set => hasRequestedInput = value; }
    public static List<string> RecentTags { get => recentTags; set => recentTags = value; }
    public static bool GenreLearnedThisWeek { get => genreLearnedThisWeek; set => genreLearnedThisWeek = value; }
    public static bool SkipPlayerOnLoad { get => skipPlayerOnLoad; set => skipPlayerOnLoad = value; }
    public static bool SkipBandOnLoad { get => skipBandOnLoad; set => skipBandOnLoad = value; }
    public static bool TakeBandProfilePics { get => takeBandProfilePics; set => takeBandProfilePics = value; }
    public static bool NewGameStarted { get => newGameStarted; set => newGameStarted = value; }
    public static int AdRewardReset { get => adRewardReset; set => adRewardReset = value; }
    public static int WeekToRelease { get => weekToRelease; set => weekToRelease = value; }
    public static bool PauseButtonClicked { get => pauseButtonClicked; set => pauseButtonClicked = value; }
    public static bool IsStreaming { get => isStreaming; set => isStreaming = value; }
    public static int AdWeekReset { get => adWeekReset; set => adWeekReset = value; }
    public static string HeaderImageSpotify { get => headerImageSpotify; set => headerImageSpotify = value; }
    public static string AboutImageSpotify { get => aboutImageSpotify; set => aboutImageSpotify = value; }
    public static string HeaderImageYoutTube { get => headerImageYoutTube; set => headerImageYoutTube = value; }
    public static string ProfileImageYouTube { get => profileImageYouTube; set => profileImageYouTube = value; }
    public static string LastKnownUserSave { get => lastKnownUserSave; set => lastKnownUserSave = value; }
    public static bool BReal1 { get => bReal1; set => bReal1 = value; }
    public static List<Task> PendingBandSyncs { get => pendingBandSyncs; set => pendingBandSyncs = value; }
}
