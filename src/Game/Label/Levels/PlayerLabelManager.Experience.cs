/*
 * Keeps the label's experience and derives the XP cap, act slots, features and market size from a
 * level. AddXP reads the stored XP, limits it by the ladder's current level, writes it back and
 * then tells listeners; promotion itself happens in LabelsLevelManager.UpdateLevel. Without a
 * loaded _currentLabel, XP reads as 0 and writes do nothing.
 */
namespace KEL;

/// <summary>What the label learns, and what its level gives it.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>Adds experience, up to what the label's level allows. The level itself is the ladder's.</summary>
    public void AddXP(int amount, string reason)
    {
        if (_currentLabel is null)
            return;
        var old = GetCurrentXPFromDatabase();
        var cap = GetXPCapForLevel((int)LabelsLevelManager.instance.CurrentLevel);
        // Adding as long avoids overflow, since the cap at level 10 is int.MaxValue. At level 2,
        // 2,400 plus 300 stops at 2,500: 100 added, 200 lost.
        var xp = (int)Math.Min((long)old + amount, cap);
        if (xp == old)
        {
            DebugLog($"XP already at cap ({cap}) for current level. Ignoring {amount} XP from: {reason}");
            return;
        }
        UpdateXPInDatabase(xp);
        // The held label must match the row before listeners receive it below.
        _currentLabel.XP = xp;
        var added = xp - old;
        DebugLog(amount - added < 1
            ? $"Added {added} XP for: {reason}. Total XP: {xp}"
            : $"XP capped! Tried to add {amount} XP for: {reason}. Added {added} XP (capped {amount - added}). Total XP: {xp} (max: {cap})");
        OnLabelDataChanged?.Invoke(_currentLabel);
    }

    /// <summary>What the label can still learn before its next level.</summary>
    public int XPLeft => GetXPCapForLevel((int)LabelsLevelManager.instance.CurrentLevel) - GetCurrentXPFromDatabase();

    public int GetCurrentXPFromDatabase() =>
        _currentLabel is null ? 0 : Db.ExecuteScalar<int>("SELECT LabelXP FROM recordlabels WHERE isPlayerOwned = 1");

    public void UpdateXPInDatabase(int newXP)
    {
        if (_currentLabel is not null)
            Db.Execute("UPDATE recordlabels SET LabelXP = ? WHERE isPlayerOwned = 1", newXP);
    }

    /// <summary>
    /// Each cap must be no lower than the XP its rung asks for, or UpdateLevel could never promote;
    /// at level 2 both are 2,500.
    /// </summary>
    public static int GetXPCapForLevel(int level) => level switch
    {
        2 => 2_500,
        3 => 5_000,
        4 => 8_000,
        5 => 12_000,
        6 => 17_000,
        7 => 23_000,
        8 => 30_000,
        9 => 40_000,
        10 => int.MaxValue,
        _ => 1_000
    };

    public static int CalculateMaxArtistSlots(int level) => level switch
    {
        3 => 4,
        4 => 8,
        5 => 9,
        6 => 10,
        7 => 12,
        8 => 14,
        9 => 16,
        10 => 20,
        _ => 3
    };

    public static List<string> GetUnlockedFeaturesForLevel(int level)
    {
        List<string> features = ["BasicRecording", "LocalMarketing"];
        if (level >= 5)
            features.Add("AdvancedRecording");
        if (level >= 10)
            features.Add("NationalMarketing");
        if (level >= 15)
            features.Add("InternationalMarketing");
        if (level >= 20)
            features.Add("GlobalMarketing");
        return features;
    }

    /// <summary>
    /// No label counts as Regional. SizeAt takes the first arm that fits, so level 10 with
    /// reputation 50 is International, and with 30 National.
    /// </summary>
    public LabelSize GetCurrentLabelSize() => GetFreshCurrentLabel(notify: false) is { } label ? SizeAt(label.Level, label.Reputation) : LabelSize.Regional;

    /// <param name="reputation">That of a label which everybody knows, unless it is given.</param>
    internal static LabelSize SizeAt(int level, int reputation = 100) => (level, reputation) switch
    {
        ( >= 10, >= 75) => LabelSize.Global,
        ( >= 8, >= 40) => LabelSize.International,
        ( >= 4, _) => LabelSize.National,
        _ => LabelSize.Regional
    };
}
