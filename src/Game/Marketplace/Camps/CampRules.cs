namespace KEL;

/// <summary>What a camp asks of whom, and how the camp screens name things.</summary>
public static class CampRules
{
    private const float LeastFee = 100;
    private const string ByTheLake = "retreat", Kind = "Songwriting Camp";

    /// <summary>The player's stage on the ladder of their own career.</summary>
    public static int Stage => LevelsManager.LevelOfCareer;

    /// <summary>The further somebody has come, the dearer the company.</summary>
    public static float Fee(SongwritingCamp camp, int stage)
    {
        var times = Math.Max(stage <= 2 ? stage * 1.5f + 1 : 2 * stage * stage, 1);
        return Math.Max(camp.BaseFee * times * (camp.TalentStrength / 100f + 1), LeastFee);
    }

    /// <summary>The least that a camp asks which is open to the player this year; 0 when none is left.</summary>
    public static float Cheapest() => Open().Select(camp => Fee(camp, Stage)).DefaultIfEmpty().Min();

    /// <summary>Where a songwriter earns most this year, of all that they can pay and have time for; none that hardly brings its fee back.</summary>
    internal static SongwritingCamp? BestPaid() => Open()
        .Where(camp => Fee(camp, Stage) is var fee && Attributes.CanPay(fee) && CampManager.ExpectedPay(camp) >= 2 * fee)
        .OrderByDescending(CampManager.ExpectedPay).FirstOrDefault(camp => !IsBusyDuring(camp));

    /// <summary>The next one that the player can pay and has time for; none when this year has no other.</summary>
    internal static SongwritingCamp? Soonest() =>
        Open().Where(camp => Attributes.CanPay(Fee(camp, Stage))).OrderBy(camp => camp.FirstDay).FirstOrDefault(camp => !IsBusyDuring(camp));

    private static List<SongwritingCamp> Open() => Db.Query<SongwritingCamp>(
        "SELECT * FROM SongwritingCamps WHERE YearNumber = ? AND WeekNumber > ? AND MinCareerStage <= ?", GameManager.year, GameManager.week, Stage);

    /// <summary>The player has promised its days to somebody already.</summary>
    public static bool IsBusyDuring(SongwritingCamp camp) => Conflict(camp) is not null;

    /// <summary>What stands in the way of a camp: of all that is booked, only another camp can be called off.</summary>
    internal static string? Conflict(SongwritingCamp camp) => Promises.Obstacle(camp.FirstDay, camp.LastDay) switch
    {
        null => null,
        { Kind: Kind } => "You already have an activity scheduled for this week. Cancel it first before scheduling this camp.",
        var promise => $"{promise.Name} clashes with this camp."
    };

    internal static IEnumerable<Promise> Booked() => Db.Query<SongwritingCamp>("""
        SELECT * FROM SongwritingCamps WHERE CampID IN (SELECT CampID FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress'))
        """).Select(camp => new Promise(Kind, camp.CampName, camp.FirstDay, camp.LastDay));

    internal static int? WeeksUntilNext() =>
        Booked().Select(camp => GameCalendar.WeeksUntil(camp.From)).Where(weeks => weeks > 0).Select(weeks => (int?)weeks).Min();

    public static int Stars(int value) => value switch { > 80 => 5, > 60 => 4, > 40 => 3, > 20 => 2, _ => 1 };

    public static string TalentTier(int talent) =>
        talent switch { > 80 => "Elite hitmakers", > 60 => "Established professionals", > 40 => "Developing writers", _ => "Entry-level songwriters" };

    /// <summary>A character of the icon font.</summary>
    public static string FocusIcon(string? focus) => focus switch
    {
        "Hooks & Melody" => "\uf001",
        "Lyrics & Storytelling" => "\uf56b",
        "Mood & Atmosphere" => "\uf0c2",
        "Energy & Flow" => "\uf0e7",
        _ => "\uf040"
    };

    public static string Change(int relationship) => relationship switch { > 0 => $"+{relationship} ↑", 0 => "No change", _ => $"{relationship} ↓" };

    /// <summary>The backdrop of where a camp is; the others are by a lake.</summary>
    public static string Backdrop(string? location) => location switch
    {
        "Nashville, TN" => "party-2",
        "Los Angeles, CA" => "videoshoot",
        "Brooklyn, NY" => "home3",
        "Atlanta, GA" => "studio-premier",
        "Seattle, WA" => "rehearsal",
        "Liverpool" => "lodge",
        "Berlin" => "station",
        "Seoul" => "lanterns",
        "Lagos" => "party",
        "Medellín" => "street-2",
        "Manchester" => "club-2",
        "Yokohama" => "yacht",
        "Alice Springs" => "desert",
        "Ibiza" => "home6",
        "Reykjavík" => "spa",
        "London" => "arena",
        "Stockholm" => "home5",
        "Miami, FL" => "club",
        "Rio de Janeiro" => "festival",
        "Geneva" => "theatre",
        "Jeju" => "holiday",
        _ => ByTheLake
    };

    public static string BackdropOf(string? camp) => Backdrop(Db.ExecuteScalar<string>("SELECT LocationName FROM SongwritingCamps WHERE CampName = ?", camp));

    /// <summary>The set with everybody who comes; by the lake they sit around a fire.</summary>
    public static string Scene(string? location) => Backdrop(location) is var backdrop && backdrop == ByTheLake ? "campfire" : $"camp:{backdrop}";

    /// <summary>The Monday of a camp's week.</summary>
    public static string Date(int week, int year) => $"{GameCalendar.DateOf(week, year, 1):MMMM d, yyyy}";
}
