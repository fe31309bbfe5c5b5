/*
 * Gives named access to the feature switches stored in the running career, and holds no state
 * itself: every property reads and writes GameManager.Career, so replacing the career changes all
 * the answers at once. ApplyState calls LoadSettingsFromSaveFile after such a replacement to
 * repair the chart frequency. Song traits have their own guarded route,
 * TryUpdateSongTraitsSetting, which enforces a waiting time, while UpdateCurrentSettings writes
 * the other switches directly.
 */
namespace KEL;

/// <summary>The simulation features that the loaded career has switched on.</summary>
public static partial class GameManagerAdvancedSettings
{
    /// <summary>
    /// After a change in week 10, week 61 is still refused with 1 week to go, and week 62 is
    /// accepted.
    /// </summary>
    public const int SongTraitsToggleCooldownWeeks = 52;

    public static bool ClassicModeEnabled
    {
        get => GameManager.Career.advancedSettingsClassicMode;
        set => GameManager.Career.advancedSettingsClassicMode = value;
    }
    public static bool CareerTrendsEnabled
    {
        get => GameManager.Career.advancedSettingsCareerTrends;
        set => GameManager.Career.advancedSettingsCareerTrends = value;
    }
    public static bool PublicOpinionsEnabled
    {
        get => GameManager.Career.advancedSettingsPublicOpinions;
        set => GameManager.Career.advancedSettingsPublicOpinions = value;
    }
    public static bool PrestigeHypeEnabled
    {
        get => GameManager.Career.advancedSettingsPrestigeHype;
        set => GameManager.Career.advancedSettingsPrestigeHype = value;
    }

    /// <summary>Chart results are uploaded in weeks that are multiples of it; 0 means never.</summary>
    public static int ChartUpdateFrequencyWeeks
    {
        get => GameManager.Career.advancedSettingsChartUpdateFrequency;
        set => GameManager.Career.advancedSettingsChartUpdateFrequency = value;
    }

    /// <summary>
    /// The career stores the opposite, a disable flag, so a save in which that flag is false has
    /// song traits on. Both accessors must keep the negation.
    /// </summary>
    public static bool SongTraitsEnabled
    {
        get => !GameManager.Career.advancedSettingsDisableSongTraits;
        set => GameManager.Career.advancedSettingsDisableSongTraits = !value;
    }

    /// <summary>The career's week of the last change of <see cref="SongTraitsEnabled"/>; 0 means never.</summary>
    public static int SongTraitsChangedWeek
    {
        get => GameManager.Career.advancedSettingsSongTraitsChangedWeek;
        set => GameManager.Career.advancedSettingsSongTraitsChangedWeek = value;
    }

    public static bool AreCareerTrendsEnabled => CareerTrendsEnabled;
    public static bool ArePublicOpinionsEnabled => PublicOpinionsEnabled;
    public static bool IsPrestigeHypeEnabled => PrestigeHypeEnabled;

    /// <summary>A loaded career brings its own switches; a frequency that the settings don't offer counts as weekly.</summary>
    public static void LoadSettingsFromSaveFile(Save saveFile)
    {
        // A stored 3, for example, becomes 1. The correction goes into the save passed in, whereas
        // the log line reads the running career, so the caller must already have made this save
        // the current one.
        if (saveFile.advancedSettingsChartUpdateFrequency is not (0 or 1 or 2 or 4))
            saveFile.advancedSettingsChartUpdateFrequency = 1;
        Log.Info($"[GameManagerAdvancedSettings] Loaded settings from save file - ClassicMode: {ClassicModeEnabled}, CareerTrends: {CareerTrendsEnabled}, PublicOpinions: {PublicOpinionsEnabled}, PrestigeHype: {PrestigeHypeEnabled}, ChartFrequency: {ChartUpdateFrequencyWeeks} weeks");
    }

    /// <summary>
    /// Song traits are left out, because they may change only through the method with the waiting
    /// time. The frequency is stored as given; the check against the offered values happens on
    /// loading.
    /// </summary>
    public static void UpdateCurrentSettings(bool classicMode, bool careerTrends, bool publicOpinions, bool prestigeHype, int chartFrequency)
    {
        ClassicModeEnabled = classicMode;
        CareerTrendsEnabled = careerTrends;
        PublicOpinionsEnabled = publicOpinions;
        PrestigeHypeEnabled = prestigeHype;
        ChartUpdateFrequencyWeeks = chartFrequency;
        Log.Info($"[GameManagerAdvancedSettings] Updated current settings - ClassicMode: {classicMode}, CareerTrends: {careerTrends}, PublicOpinions: {publicOpinions}, PrestigeHype: {prestigeHype}, ChartFrequency: {chartFrequency} weeks");
    }

    /// <summary>Song traits can be switched once a year.</summary>
    public static bool TryUpdateSongTraitsSetting(bool enabled, int currentWeek, out string? failReason)
    {
        failReason = null;
        // Asking for the value already set succeeds without starting the waiting time anew.
        if (enabled == SongTraitsEnabled)
            return true;
        var since = currentWeek - SongTraitsChangedWeek;
        // A changed week of 0 means there was no earlier change, so nothing blocks. A current week
        // before the recorded one gives a negative difference, which doesn't block either.
        if (SongTraitsChangedWeek > 0 && since is >= 0 and < SongTraitsToggleCooldownWeeks)
        {
            var weeks = SongTraitsToggleCooldownWeeks - since;
            failReason = $"Song traits can be changed once per year. Try again in {weeks} week(s).".WithPlurals();
            return false;
        }
        // The switch and its week are written together, as the next call measures the waiting time
        // from this week.
        SongTraitsEnabled = enabled;
        SongTraitsChangedWeek = currentWeek;
        Log.Info($"[GameManagerAdvancedSettings] SongTraitsEnabled set to {enabled} at week {currentWeek} (next change allowed in {SongTraitsToggleCooldownWeeks} weeks)");
        return true;
    }

    /// <summary>
    /// The test for a positive frequency comes first and keeps the remainder from dividing by zero.
    /// With a frequency of 4, weeks 4 and 8 upload and week 6 doesn't.
    /// </summary>
    public static bool ShouldUploadChartAnalytics(int currentWeek) =>
        ChartUpdateFrequencyWeeks > 0 && currentWeek % ChartUpdateFrequencyWeeks == 0;

    /// <summary>
    /// Rounds up to the next multiple by integer division, and a week that is a multiple already is
    /// returned itself. With a frequency of 4, week 9 gives 12 / 4 * 4 = 12 and week 8 gives 11 / 4
    /// * 4 = 8. The answer is -1 when uploads are off, which also avoids a division by zero.
    /// </summary>
    public static int GetNextChartAnalyticsWeek(int currentWeek) => ChartUpdateFrequencyWeeks == 0
        ? -1
        : (currentWeek + ChartUpdateFrequencyWeeks - 1) / ChartUpdateFrequencyWeeks * ChartUpdateFrequencyWeeks;
}
