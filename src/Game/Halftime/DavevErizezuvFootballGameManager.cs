namespace KEL;

/// <summary>The given names of the big game: doors to the objects that do the work. New code asks those.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>How the game is called in texts, in the calendar and in every invitation.</summary>
    public const string GameName = BigGame.GameName;

    public const string EventPack = BigGame.EventPack;

    public static DavevErizezuvGameDate GetDavevErizezuvFootballGameDate(int gameYear) => BigGame.DateIn(gameYear);
    public static int GetNplRelationship() => FootballLeague.Standing;
    public static int GetCurrentNplRelationship() => FootballLeague.Standing;
    public static void EnsureNplRelationshipStatExists() => FootballLeague.CreateStanding();
    public static void ApplyNplRelationshipDelta(int delta) => FootballLeague.ChangeStanding(delta);
    public static int GetPlayerCareerLevel() => LevelsManager.levelValue;
    public static int GetPlayerCareerYears() => AchievementManager.playerStats.YearsAsMusician;
}
