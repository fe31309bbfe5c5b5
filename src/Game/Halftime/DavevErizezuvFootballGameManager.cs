namespace KEL;

/// <summary>
/// The big game: once a year the football league plays for its title, and the player may watch, sing in somebody's halftime
/// show, or headline it. Everything is kept in the career's database; in memory stands only the card that is open.
/// </summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>How the game is called in texts, in the calendar and in every invitation.</summary>
    public const string GameName = "Zezev Ivezozev Izurided Irar";

    /// <summary>The pack, the tag and the calendar's kind of all that belongs to the game.</summary>
    public const string EventPack = "DavevErizezuvFootballGame";

    private const string RelationshipStat = "davevErizezuvFootballGame.nplRelationship";

    /// <summary>The row in <c>Invites</c> whose card is open; 0 for none.</summary>
    public static int activeInviteRowId { get; private set; }

    private static string lastInviteResponseFollowUpText = "";

    /// <summary>The week in which somebody last looked for invitations.</summary>
    private static int lastLook;

    static DavevErizezuvFootballGameManager() => GameManager.OnLeaveCareer(() => (activeInviteRowId, lastInviteResponseFollowUpText, lastLook) = (0, "", 0));

    /// <summary>The second Sunday of February.</summary>
    public static DavevErizezuvGameDate GetDavevErizezuvFootballGameDate(int gameYear)
    {
        var first = new DateTime(GameCalendar.RealYear(gameYear), 2, 1);
        var date = first.AddDays((7 - (int)first.DayOfWeek) % 7 + 7);
        var (week, _, day) = GameCalendar.DayOf(date);
        return new DavevErizezuvGameDate { GameYear = gameYear, GameWeek = week, GameDay = day, EventDateIso = StoredDate.Text(date) };
    }

    /// <summary>How the league thinks of the player, 0 to 100.</summary>
    public static int GetNplRelationship()
    {
        EnsureNplRelationshipStatExists();
        return Math.Clamp(PlayerStatsService.GetInt(RelationshipStat, 0), 0, 100);
    }

    public static int GetCurrentNplRelationship() => GetNplRelationship();

    public static void EnsureNplRelationshipStatExists() => EnsureStat(RelationshipStat);

    public static void ApplyNplRelationshipDelta(int delta)
    {
        var before = GetNplRelationship();
        var now = Math.Clamp(before + delta, 0, 100);
        PlayerStatsService.SetStat(RelationshipStat, now);
        Tell($"NPL relationship changed {before} -> {now}");
    }

    public static int GetPlayerCareerLevel() => LevelsManager.levelValue;

    public static int GetPlayerCareerYears() => AchievementManager.playerStats.YearsAsMusician;

    /// <summary>How known the player is, over all regions.</summary>
    private static int PlayerPopularity => OutOf100(Attributes.GetTotalPopularity());

    private static int OutOf100(float value) => Math.Clamp(Round(value), 0, 100);

    /// <summary>Halves go to the even neighbour.</summary>
    private static int Round(float value) => (int)MathF.Round(value);

    private static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    private static string Or(string? text, string otherwise) => string.IsNullOrWhiteSpace(text) ? otherwise : text;

    private static void EnsureStat(string name) => Db.Execute("INSERT OR IGNORE INTO PlayerStats (StatName, Value) VALUES (?, 0)", name);

    private static void Tell(string text) => Log.Info("[DavevErizezuvFootballGame] " + text);

    private static void Warn(string text) => Log.Warn("[DavevErizezuvFootballGame] " + text);
}
