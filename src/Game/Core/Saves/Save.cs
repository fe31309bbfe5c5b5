using System.Text.Json.Serialization;

namespace KEL;

/// <summary>
/// The part of a career that lives in memory and not in tables: <see cref="GameManager.Career"/>. A state file holds it in this
/// order, under these names. To save one thing more, add a member at the end; a file that lacks it leaves its value from here.
/// </summary>
public sealed class Save
{
    public bool bReal1 { get; set; }
    public string gameID { get; set; } = "";
    public string uniqueBK { get; set; } = "";
    [JsonConverter(typeof(JsonText<PlayerStats>))] public PlayerStats playerStats { get; set; } = new();
    [JsonConverter(typeof(JsonText<PlayerContract>))] public PlayerContract playerContract { get; set; } = new();
    public string CurrentSeasonalTrend { get; set; } = "";
    [JsonConverter(typeof(JsonText<OpinionData>))] public OpinionData opinionData { get; set; } = new();
    [JsonConverter(typeof(OpinionsText))] public List<Opinion> publicOpinions { get; set; } = [];
    public int webUserId { get; set; }
    public long oData { get; set; }
    public string LastKnownUserSave { get; set; } = "";
    [JsonConverter(typeof(ColourText))] public Rgba webstoreColor { get; set; } = Rgba.White;
    public bool webstoreHasColor { get; set; }
    public string VedizaDisplayName { get; set; } = "";
    public string VedizaUsername { get; set; } = "";
    public string VedizaBio { get; set; } = "";
    public string VedizaLocation { get; set; } = "";
    public string VedizaWebsite { get; set; } = "";
    public bool VedizaVerified { get; set; }
    public int currentWebstoreLevel { get; set; }
    public int webstoreLevelsUnlocked { get; set; }
    public string headerImageSpotify { get; set; } = "";
    public string aboutImageSpotify { get; set; } = "";
    public long subscribers { get; set; }
    public string PlayerName { get; set; } = "";
    public string firstName { get; set; } = "";
    public string lastName { get; set; } = "";
    public string genre { get; set; } = "";
    public string job { get; set; } = "";
    public string gender { get; set; } = "";
    public string location { get; set; } = "";
    public string Backstory { get; set; } = "";
    public int memberCount { get; set; }
    public int age { get; set; }
    public int pFlagCount { get; set; }
    public int LoopCount { get; set; }
    public int DaysToIncrease { get; set; }
    public bool isGameLoading { get; set; }
    public int Day { get; set; } = 1;
    public int Week { get; set; } = 1;
    public int Year { get; set; } = 1;
    public int WeekTotal { get; set; } = 1;
    public string BandName { get; set; } = "";
    public int promoTrigger { get; set; }
    public string promoid { get; set; } = "";
    public int TourTrigger { get; set; }
    public bool PromoActive { get; set; }
    public bool TourActive { get; set; }
    public int TourLoss { get; set; }
    public float MaxHealth { get; set; }
    public float MaxCreativity { get; set; }
    public float MaxHappiness { get; set; }
    public float Health { get; set; }
    public float Creativity { get; set; }
    public float Happiness { get; set; }
    public float Talent { get; set; }
    public float MaxTalent { get; set; }
    public float Money { get; set; }
    public float LocalPop { get; set; }
    public float UsaPop { get; set; }
    public float UkPop { get; set; }
    public float EuPop { get; set; }
    public string RecordLabel { get; set; } = "";
    public float Royalties { get; set; }
    public float Advance { get; set; }
    public float AlbumsLeft { get; set; }
    public float LabelReputation { get; set; }
    public string KType { get; set; } = "";
    public bool Masters { get; set; }
    public bool ReleaseControl { get; set; }
    public int RecoupedAdvances { get; set; }
    public int RecoupedAdvancesLeft { get; set; }
    public int RecordLabelID { get; set; }
    public int skillPoints { get; set; }
    public float albumIncome { get; set; }
    public float albumIncomeLY { get; set; }
    public float singleIncome { get; set; }
    public float singleIncomeLY { get; set; }
    public float streamingIncome { get; set; }
    public float streamingIncomeLY { get; set; }
    public float tourIncome { get; set; }
    public float tourIncomeLY { get; set; }
    public float miscIncome { get; set; }
    public float miscIncomeLY { get; set; }
    public float totalIncome { get; set; }
    public float totalIncomeLY { get; set; }
    public float advanceIncome { get; set; }
    public float advanceIncomeLY { get; set; }
    public float merchIncome { get; set; }
    public float merchIncomeLY { get; set; }
    public float albumExpenses { get; set; }
    public float albumExpensesLY { get; set; }
    public float singleExpenses { get; set; }
    public float singleExpensesLY { get; set; }
    public float musicvideoExpenses { get; set; }
    public float musicvideoExpensesLY { get; set; }
    public float homeExpenses { get; set; }
    public float homeExpensesLY { get; set; }
    public float clothingExpenses { get; set; }
    public float clothingExpensesLY { get; set; }
    public float miscExpenses { get; set; }
    public float miscExpensesLY { get; set; }
    public float merchExpenses { get; set; }
    public float merchExpensesLY { get; set; }
    public float tourExpenses { get; set; }
    public float tourExpensesLY { get; set; }
    public float totalExpenses { get; set; }
    public float totalExpensesLY { get; set; }
    public bool advancedSettingsClassicMode { get; set; } = true;
    public bool advancedSettingsCareerTrends { get; set; } = true;
    public bool advancedSettingsPublicOpinions { get; set; } = true;
    public bool advancedSettingsPrestigeHype { get; set; } = true;
    public int advancedSettingsChartUpdateFrequency { get; set; } = 1;
    public bool advancedSettingsDisableSongTraits { get; set; }
    public int advancedSettingsSongTraitsChangedWeek { get; set; }
    public bool useDaririvCharacterModel { get; set; }
    public string characterDisplayMode { get; set; } = GameManager.CharacterDisplayModeAuto;
    public float musicvideoIncome { get; set; }
    public float musicvideoIncomeLY { get; set; }
    public float managerCutPercentage { get; set; }
    public float managerCutPercentageLY { get; set; }
    public float managerSalary { get; set; }
    public float managerSalaryLY { get; set; }

    /// <summary>What an older game took for a recording session that it couldn't go on with; below zero.</summary>
    public float sessionCost { get; set; }

    /// <summary>What the player is still to hear of: <see cref="TurnNews"/>.</summary>
    public List<NewsEntry> news { get; set; } = [];

    /// <summary>What the day view shows of it.</summary>
    public List<NewsEntry> dayLines { get; set; } = [];

    /// <summary>What bills have taken since the last week's end.</summary>
    public float weekCosts { get; set; }

    /// <summary>What the days are being spent on; none between turns.</summary>
    public RunningActivity? activity { get; set; }

    /// <summary>The tour that the player is on, or was on last.</summary>
    public TourDiary tourDiary { get; set; } = new();

    /// <summary>The newest song, by its id, that the player has had on a small tour; 0 for none.</summary>
    public int newestSongOnTour { get; set; }

    /// <summary>Small tours since there was a newer one.</summary>
    public List<SmallTour> toursSinceNewSong { get; set; } = [];

    public List<string> recentTags { get; set; } = [];
    public bool genreLearnedThisWeek { get; set; }
    public int adRewardReset { get; set; }
    public float ageism { get; set; }

    /// <summary>A goal of the label's that the player hasn't looked at.</summary>
    public bool hasNewGoal { get; set; }

    /// <summary>The player follows the act's own video channel.</summary>
    public bool subscribed { get; set; }

    /// <summary>The week in which a template for posts was used last, by its row: the feed doesn't repeat itself.</summary>
    public Dictionary<int, int> postedTemplates { get; set; } = [];

    /// <summary>The start of the career after this one: how the game is played and shown stays as it was chosen last.</summary>
    internal Save Next() => new()
    {
        advancedSettingsClassicMode = advancedSettingsClassicMode,
        advancedSettingsCareerTrends = advancedSettingsCareerTrends,
        advancedSettingsPublicOpinions = advancedSettingsPublicOpinions,
        advancedSettingsPrestigeHype = advancedSettingsPrestigeHype,
        advancedSettingsChartUpdateFrequency = advancedSettingsChartUpdateFrequency,
        advancedSettingsDisableSongTraits = advancedSettingsDisableSongTraits,
        characterDisplayMode = characterDisplayMode,
    };

    /// <summary>Weeks in which no trader of the song market bought anything.</summary>
    public int weeksWithoutPurchase { get; set; }

    /// <summary>Weeks of the running activity that are over, or of the last one before its last week. What they brought stays.</summary>
    public int weeksBehind { get; set; }

    /// <summary>What the running activity has brought and cost, or the last one, by what it came from.</summary>
    public Dictionary<string, float> weekMoney { get; set; } = [];

    /// <summary>Where the player's records stood best in the weeks behind.</summary>
    public List<ChartPlace> weekPlaces { get; set; } = [];

    /// <summary>Money that has moved since the running activity was reckoned up, by what it came from: it belongs to the week to come.</summary>
    public Dictionary<string, float> moneyAhead { get; set; } = [];

    /// <summary>Rows of the finances that have no field of their own: in all, and this year.</summary>
    public Dictionary<string, float> booksBeside { get; set; } = [];

    public Dictionary<string, float> booksBesideLY { get; set; } = [];

    /// <summary>The career and stage whose steps are followed, and those that are done: <see cref="NextStage"/>.</summary>
    public string stepsOf { get; set; } = "";

    public List<string> stepsDone { get; set; } = [];

    /// <summary>What has happened for the first time; none in careers that began before anybody counted.</summary>
    public HashSet<string>? firsts { get; set; }

    /// <summary>How many it has won, or lost below 0.</summary>
    public long weekFollowers { get; set; }

    /// <summary>Codes of the regions that have forgotten the player a little this week.</summary>
    public List<string> weekForgotten { get; set; } = [];

    /// <summary>None before the career's first week has ended.</summary>
    public long? followersLastWeek { get; set; }

    /// <summary>Whom the magazine's latest issues were about, a name a line, by their week.</summary>
    public Dictionary<int, string> issues { get; set; } = [];

    /// <summary>How many percent knew the player last week, by the region's code.</summary>
    public Dictionary<string, float>? knownLastWeek { get; set; }

    /// <summary>The week in which the manager was hired.</summary>
    public int managerSince { get; set; }

    /// <summary>What the promoters of festivals have answered the player last, by their festival.</summary>
    public Dictionary<int, FestivalAnswer> festivalAnswers { get; set; } = [];

    /// <summary>What the own label sends every Sunday, by the act's id; 0 is the player.</summary>
    public Dictionary<int, long> labelTransfers { get; set; } = [];

    /// <summary>The short events that were told last under each tag, the latest at the end: the next one is another.</summary>
    public Dictionary<string, List<int>> toldEvents { get; set; } = [];

    /// <summary>Whether the player has heard that they are in debt.</summary>
    public bool isInDebt { get; set; }

    /// <summary>The week in which the player first looked for the football league's invitations: they are written once a week.</summary>
    public int leagueLook { get; set; }

    /// <summary>What acts remember of the songs that the player made for them, by the act's name.</summary>
    public Dictionary<string, RequestFrequencyModifier> requestFrequencyModifiers { get; set; } = [];

    /// <summary>Posts of others since the turn began that the player hasn't seen.</summary>
    public int newPosts { get; set; }

    /// <summary>The version of the game that has saved last; none of one before 207.</summary>
    public int version { get; set; }

    /// <summary>The week in which the player has last reached a manager by telephone, by the manager's level.</summary>
    public Dictionary<int, int> managerCalls { get; set; } = [];

    /// <summary>Which step stood at home as each of the last turns ended, so that none does so every time: <see cref="NextStage"/>.</summary>
    public Dictionary<int, List<string>> stepsShown { get; set; } = [];
}
