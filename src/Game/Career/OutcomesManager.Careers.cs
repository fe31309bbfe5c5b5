/*
 * Moves the player from one career type to another and keeps a log of each move. The two public
 * transition methods pass their type to ChangeCareer, which reads the old type and the outcome's
 * bonuses, sets the new type in memory, rewrites it in two tables, adds a log row and then saves
 * the game and asks for a refresh of the header and activities menu. The newest log row in turn
 * decides whether the next move comes too soon to carry bonuses, so the order of reading and
 * writing matters.
 */
namespace KEL;

/// <summary>A change of career: artist, songwriter, producer, or all three.</summary>
public static partial class OutcomesManager
{
    /// <summary>
    /// Keyed by the exact flag text, case included; a flag that isn't listed gives null in
    /// CareerChangeOf and so no message.
    /// </summary>
    private static readonly Dictionary<string, string> careerChanges = new()
    {
        ["careerTransitionSongwriter"] = CareerKind.Songwriter,
        ["careerTransitionProducer"] = CareerKind.Producer,
        ["careerTransitionArtist"] = CareerKind.Artist,
        ["careerTransitionTripleThreat"] = CareerKind.TripleThreat
    };

    public static bool TransitionToSongwriter(EffectData effectData) => ChangeCareer(CareerKind.Songwriter, effectData.outcomeContext!);
    public static bool TransitionToProducer(EffectData effectData) => ChangeCareer(CareerKind.Producer, effectData.outcomeContext!);

    /// <summary>What a flag tells players; none for those that stories only remember.</summary>
    internal static string? CareerChangeOf(object? flag) =>
        flag is string name && careerChanges.TryGetValue(name, out var career) ? "Career Changed to " + career : null;

    public static string GetCurrentCareerType() => AchievementManager.playerStats.CareerType ?? CareerKind.Artist;

    /// <summary>
    /// Looks only at the log row with the highest Id; an empty log counts 0 and gives false. With a
    /// threshold of 10 in week 100, a change in week 91 is recent (9 &lt; 10), one in week 90 is
    /// not.
    /// </summary>
    public static bool HasRecentCareerTransition(int weeksThreshold) => Db.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM (SELECT TotalWeeksAtTime FROM CareerTransitionLogs ORDER BY Id DESC LIMIT 1) WHERE ? - TotalWeeksAtTime < ?",
        GameManager.weekTotal, weeksThreshold) > 0;

    private static bool ChangeCareer(string type, Outcome outcome)
    {
        // Has to be read before the type is overwritten below, or the log would show the new
        // career as the previous one.
        var previous = GetCurrentCareerType();
        var (happiness, creativity) = ExtractBonusesFromOutcome(outcome);
        // This must run before LogCareerTransition: the row written there has the current week, so
        // the check would find this very change and take its bonuses away.
        if ((happiness > 0 || creativity > 0) && HasRecentCareerTransition(CareerChangeRest))
            (happiness, creativity) = (0, 0);

        AchievementManager.playerStats.CareerType = type;
        CareerTrendManager.MarkReleases();
        GoalsManager.FollowCareer();
        // Both spellings of the key are deleted before the insert, so a single row is left for the
        // career in each table.
        Db.Execute("DELETE FROM PlayerStats WHERE StatName IN ('CareerType', 'careerType')");
        Db.Execute("INSERT INTO PlayerStats (StatName, Value) VALUES ('CareerType', ?)", type);
        Db.Execute("DELETE FROM PlayerState WHERE StateKey IN ('CareerType', 'careerType')");
        Db.Execute("INSERT INTO PlayerState (StateKey, StateValue) VALUES ('CareerType', ?)", type);
        LogCareerTransition(previous, type, happiness, creativity, GameEventsManager.currentEvent?.Id, GameEventsManager.currentEvent?.EventName);
        GameManager.SaveGame();
        UIMaster.RequestHeaderRefresh("career-change");
        UIMaster.RequestActivitiesMenuRefresh(UIMaster.currentMenuLevel, "career-change");
        return true;
    }

    private static void LogCareerTransition(string previousType, string newType, int happinessBonus, int creativityBonus, int? eventId, string? eventName)
    {
        Db.Execute("""
            INSERT INTO CareerTransitionLogs (PreviousCareerType, NewCareerType, TransitionWeek, TransitionYear, TransitionDay, TotalWeeksAtTime,
                HappinessBonus, CreativityBonus, EventId, EventName) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, previousType, newType, GameManager.week, GameManager.year, GameManager.day,
            GameManager.weekTotal, happinessBonus, creativityBonus, eventId, eventName);
        Log.Info(
            $"[CareerTransition] Logged: {previousType} -> {newType}, Bonuses: H={happinessBonus}, C={creativityBonus}, WeekTotal={GameManager.weekTotal}");
    }
}
