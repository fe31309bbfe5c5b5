namespace KEL;

/// <summary>The football league's title game, once a year. What all parts of the feature say the same way stands here.</summary>
internal static class BigGame
{
    /// <summary>How the game is called in texts, in the calendar and in every invitation.</summary>
    public const string GameName = "Zezev Ivezozev Izurided Irar";

    /// <summary>The pack, the tag and the calendar's kind of all that belongs to the game.</summary>
    public const string EventPack = "DavevErizezuvFootballGame";

    /// <summary>How known the player is, over all regions.</summary>
    public static int PlayerPopularity => OutOf100(Attributes.GetTotalPopularity());

    /// <summary>The second Sunday of February.</summary>
    public static DavevErizezuvGameDate DateIn(int gameYear)
    {
        var first = new DateTime(GameCalendar.RealYear(gameYear), 2, 1);
        var date = first.AddDays((7 - (int)first.DayOfWeek) % 7 + 7);
        var (week, _, day) = GameCalendar.DayOf(date);
        return new DavevErizezuvGameDate { GameYear = gameYear, GameWeek = week, GameDay = day, EventDateIso = StoredDate.Text(date) };
    }

    public static DateTime DayIn(int gameYear)
    {
        var date = DateIn(gameYear);
        return GameCalendar.DateOf(date.GameWeek, date.GameYear, date.GameDay);
    }

    public static int OutOf100(float value) => Math.Clamp(Round(value), 0, 100);

    /// <summary>Halves are rounded to the even number.</summary>
    public static int Round(float value) => (int)MathF.Round(value);

    public static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    public static bool IsSameGenre(string? one, string? other) => !string.IsNullOrWhiteSpace(one) && !string.IsNullOrWhiteSpace(other) && Same(one, other);

    public static string Or(string? text, string otherwise) => string.IsNullOrWhiteSpace(text) ? otherwise : text;

    public static void Play(string cue) => SoundBridge.PlayDavevErizezuvCue?.Invoke(cue);

    public static void Tell(string text) => Log.Info("[DavevErizezuvFootballGame] " + text);

    public static void Warn(string text) => Log.Warn("[DavevErizezuvFootballGame] " + text);
}
