/*
 * Gathers the running figures of one career in a single object that is saved as JSON. CareerType
 * decides which roles the career has, and the three properties after it work that out anew on each
 * read. Streaming figures and the progress through career and label stages live in nested objects,
 * created together with PlayerStats. Nothing here validates or links the values: a total and the
 * flag that belongs to it are separate fields, which the code that updates them has to keep in
 * step.
 */
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>The career's counters and firsts: achievements, goals and trends are judged by them.</summary>
public partial class PlayerStats
{
    public bool PracticedForFirstTime { get; set; }
    /// <summary>
    /// Compared as exact text, so assign only the CareerKind constants. A misspelt value would
    /// still count as on stage, since IsOnStage only rules out two kinds, but it would neither
    /// write nor produce for others.
    /// </summary>
    public string CareerType { get; set; } = CareerKind.Artist;

    /// <summary>Songwriters and producers aren't: others sing what they make.</summary>
    [JsonIgnore] public bool IsOnStage => CareerType is not (CareerKind.Songwriter or CareerKind.Producer);
    /// <summary>
    /// Triple Threat answers yes to all three questions, Artist only to IsOnStage, and Songwriter
    /// only to this one. JsonIgnore keeps these derived answers out of the file, where they would
    /// only repeat CareerType.
    /// </summary>
    [JsonIgnore] public bool WritesForOthers => CareerType is CareerKind.Songwriter or CareerKind.TripleThreat;
    [JsonIgnore] public bool ProducesForOthers => CareerType is CareerKind.Producer or CareerKind.TripleThreat;

    public int TimesPracticed { get; set; }
    public int EPsReleased { get; set; }
    public int LPsReleased { get; set; }
    public int SinglesReleased { get; set; }
    public int MusicVideosReleased { get; set; }
    public int XpPointsSpentForGoal { get; set; }
    public int XpPointsSpent { get; set; }
    public int TurnsTaken { get; set; }
    public int ImagineCount { get; set; }
    public int TimesRelaxedInAYear { get; set; }
    /// <summary>
    /// Sets of numbers: adding one that is already there changes nothing, so Count gives different
    /// entries, not how often something happened.
    /// </summary>
    public HashSet<int> MaxedOutSkillLines { get; set; } = [];
    public HashSet<int> HiredBandMembers { get; set; } = [];
    public HashSet<int> FiredBandMembers { get; set; } = [];
    public HashSet<int> FiredAllBandMembers { get; set; } = [];
    public bool FirstVacation { get; set; }
    public bool NineWeekLongVacationInEastAsia { get; set; }
    public bool RelaxAtHome { get; set; }
    public int AdsWatchedForReward { get; set; }
    public bool MaxBandChemistry { get; set; }
    public bool BandRetreat { get; set; }
    public int YearsAsMusician { get; set; }
    public RuveverivAchievements Ruveveriv { get; set; } = new();
    public RavarAchievements Ridar { get; set; } = new();
    /// <summary>
    /// Decimal adds base-ten fractions exactly, so cents don't drift over a long career.
    /// MoneyMoved.Amount is a float and needs an explicit cast before it can be added.
    /// </summary>
    public decimal TotalEarnings { get; set; }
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
    public bool hasUploadedAvatarMedia { get; set; }
    public bool hasGoldAlbum { get; set; }
    public bool hasPlatinumAlbum { get; set; }
    public bool hasDiamondRelease { get; set; }
    public bool hasBeenOnRuveverivPlaylistLegitimately { get; set; }
    public bool hasChangedAppearance { get; set; }
    /// <summary>
    /// A long, because an int ends at 2,147,483,647.
    /// </summary>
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

/// <summary>What kind of career it is: the values of <see cref="PlayerStats.CareerType"/>, as careers keep and players read them.</summary>
public static class CareerKind
{
    /// <summary>
    /// These texts are stored in careers, so changing one cuts off existing saves: a career kept as
    /// "Songwriter" would no longer match and would suddenly count as on stage.
    /// </summary>
    public const string Artist = "Artist", Songwriter = "Songwriter", Producer = "Producer", TripleThreat = "Triple Threat";
}

public partial class RuveverivAchievements
{
    public long TotalStreams { get; set; }
    public long MaxMonthlyListeners { get; set; }
    public int NumberOfSongsInPlaylist { get; set; }
    /// <summary>
    /// Stored flags, not computed from MaxMonthlyListeners. With a maximum of 12,000,000 the first
    /// two thresholds are passed, but each flag still has to be set on its own.
    /// </summary>
    public bool hasReached1MListeners { get; set; }
    public bool hasReached10MListeners { get; set; }
    public bool hasReached50MListeners { get; set; }
    public bool hasReached100MListeners { get; set; }
    /// <summary>
    /// One slot for each month and no year beside it, so a slot can't tell which year its figure
    /// belongs to.
    /// </summary>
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

/// <summary>
/// Repeats the month slots of RuveverivAchievements without a common base type, so code written for
/// one class doesn't accept the other.
/// </summary>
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

public class LevelsManagerData
{
    /// <summary>
    /// Starts as Unknown, the enum's 0, while levelValue starts at 1. The enum's numbers follow its
    /// declaration and aren't a ranking: OnTheWayOut is 6 and UpAndComer 5, so comparing stages
    /// with &lt; misleads.
    /// </summary>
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
    /// <summary>
    /// Also begins at Unknown with levelValue at 1. SmallStartup is 1 and LegendaryEmpire 10; a
    /// stage inserted between them would shift the numbers of those after it, which matters
    /// wherever the number itself is stored.
    /// </summary>
    public LabelsLevelManager.LabelLevel currentLevel { get; set; }
    public int reputation { get; set; }
    public int weeks { get; set; }
    public int levelValue { get; set; } = 1;
    public int weeksDown { get; set; }
    public bool hasReleasedFirstSingle { get; set; }
    public bool hasReleasedFirstAlbum { get; set; }
}
