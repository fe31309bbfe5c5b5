namespace KEL;

/// <summary>Remembers on the device whether the player has earned the alternative character model.</summary>
public sealed class DaririvUnlockService : IDaririvUnlockService
{
    private const string PrefKey = "DaririvUnlocked";

    private static readonly string[] badges = ["daririv_badge", "crossover_king_badge"];
    private static readonly string[] challenges = ["daririv_001", "off_the_wall_001"];

    public static DaririvUnlockService Instance { get; } = new();

    /// <summary>Whether claiming a challenge earns the model.</summary>
    public static bool IsEarnedBy(string challengeId) => challenges.Contains(challengeId, StringComparer.OrdinalIgnoreCase);

    public bool IsDaririvUnlockedCached() => Prefs.Int(PrefKey) == 1;

    public void SetDaririvUnlockedCached(bool value)
    {
        Prefs.Set(PrefKey, value ? 1 : 0);
        Prefs.Save();
    }

    /// <summary>Asks the account for the badges that earn it. What was earned once stays.</summary>
    public void RefreshDaririvUnlockStatus(Action<bool>? onComplete) => ChallengeService.Instance.GetBadges(answer =>
    {
        var isEarned = answer.badges.Exists(badge => badges.Contains(badge.badge_id, StringComparer.OrdinalIgnoreCase));
        if (isEarned)
            SetDaririvUnlockedCached(true);
        onComplete?.Invoke(isEarned);
    }, _ => onComplete?.Invoke(IsDaririvUnlockedCached()));

    public void ClearCache()
    {
        Prefs.Delete(PrefKey);
        Prefs.Save();
    }
}
