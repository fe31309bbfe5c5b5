namespace KEL;

/// <summary>Which activities a level of the menu offers, at what price, and which can be chosen: the same in both menus.</summary>
public sealed partial class ActivityRules
{
    private const string AlbumFormat = "Album";

    private readonly int level;
    private readonly string path = GameManager.preMenuVariable1;
    private readonly float cash = Attributes.money;
    private readonly int? weeksUntilTour = WeeksUntilNextTour();

    /// <param name="link">The branch that was entered on the first level.</param>
    public ActivityRules(int level, string link)
    {
        this.level = level;
        foreach (var row in Rows(level, link))
        {
            if (row is { Desc: "Demo", Level: 2 }) AddExtra("Delete Songs", "Recording", "Recording");
            if (!IsListed(row)) continue;
            if (Activities.Count == 0 && IsCountedInWeeks(row) && weeksUntilTour is { } weeks) Notice = $"<sprite=0> Next Tour begins in {weeks} week(s) <sprite=0>";
            Activities.Add(Judge(row));
            AddFollowUp(row);
        }
    }

    public List<Activity> Activities { get; } = [];

    /// <summary>A line above the list; none when there is nothing to say.</summary>
    public string? Notice { get; }

    private static string CareerType => AchievementManager.playerStats.CareerType;

    private static List<menulevels> Rows(int level, string link)
    {
        var open = "(hidden IS NULL OR hidden = 0)" + CareerType switch
        {
            "All" or "JackOfAllTrades" => "",
            "Songwriter" => " AND COALESCE(allowSongwriter, 1) = 1",
            "Producer" => " AND COALESCE(allowProducer, 1) = 1",
            _ => " AND COALESCE(allowArtist, 1) = 1",
        };
        return level < 2
            ? Catalogue.Query<menulevels>($"SELECT * FROM menulevels WHERE Level = ? AND {open} ORDER BY sortID", level)
            : Catalogue.Query<menulevels>($"SELECT * FROM menulevels WHERE FirstLink = ? AND Level = ? AND {open} ORDER BY sortID, minMoney", link, level);
    }

    private bool IsListed(menulevels row)
    {
        if (row.Desc == "Deluxe Album" && !HasDisc("DiscFormat = 'Album' AND (isDeluxe IS NULL OR isDeluxe = 0)")) return false;
        if (row.maxMembers > 0 && Attributes.memberCount > row.maxMembers) return false;
        if (row.minMembers > 0 && Attributes.memberCount < row.minMembers) return false;
        if (row.maxMoneyVisible > 0 && cash >= row.maxMoneyVisible) return false;
        if (row.minMoneyVisible > 0 && cash < row.minMoneyVisible) return false;
        if (level >= 3 && row.Tag == (path == "Buy Songs" ? "Writing" : "Buy Song")) return false;
        if (row.Tag == "Gift" && GameManager.adRewardReset > 0) return false;
        if (row.Tag == "Prepare Tour" && level == 4 && Regions.Code(path) is { } region && Attributes.PopularityIn(region) < row.minPop) return false;
        if (row.minPop > 0 && Regions.Codes.All(code => Attributes.PopularityIn(code) < row.minPop)) return false;
        return row.Desc != "Demo" || Attributes.recordLabel == "";
    }

    private Activity Judge(menulevels row)
    {
        var activity = new Activity(row) { Price = PriceOf(row) };
        if (!activity.IsFree && cash < activity.Price) activity.Obstacle = $"You need {activity.PriceText}.";
        if (weeksUntilTour < WeeksOf(row)) activity.Obstacle = "Your next tour begins before this ends.";
        if (row.Desc is "Remaster" or "Remaster Tracks")
            activity.Obstacle = HasDisc("Player = 1 AND Released = 1 AND DiscFormat IN ('Album', 'EP')") ? null : Lock(row, "You need a released album or EP.");
        if (row.Desc is "Remix" or "Remix Songs" && !HasRecordedSong()) activity.Obstacle = Lock(row, "You need a recorded song.");
        if (row is { Tag: "Music Video", lastMenu: true } && PlayerActions.SingleToFilm() is null) activity.Obstacle = Lock(row, "You need a single with no video.");
        activity.IsToCome = OpensMissingScreen(row);
        if (activity.IsToCome) activity.Obstacle = Lock(row, "Not available yet.");
        return activity;
    }

    private static string Lock(menulevels row, string reason) => string.IsNullOrEmpty(row.lockedMessage) ? reason : row.lockedMessage;

    private int PriceOf(menulevels row)
    {
        var price = row.minMoney;
        if (row is { Tag: "Recording", Level: 3 }) price = StudioDiscount.Apply(price);
        if (level > 2 && path is AlbumFormat or "Deluxe Album") price *= 2;
        if (row.FirstLink == "Holiday" && level == 3 && HolidayPrice() is { } weekly) price = row.DaysToIncrease / 7 * weekly;
        return Math.Max(price, 0);
    }

    /// <summary>A week at the chosen place.</summary>
    private int? HolidayPrice() => Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? LIMIT 1", path)?.minMoney;

    /// <summary>What the player's latest releases make possible beside the row.</summary>
    private void AddFollowUp(menulevels row)
    {
        var title = row.Desc switch
        {
            "Record & Release" when CareerType is not ("Songwriter" or "Producer") && LacksVideo() => "Make a Music Video",
            AlbumFormat when HasDisc("DiscFormat = 'Album'") => "Single from Album",
            "EP" when HasDisc("DiscFormat = 'EP'") => "Single from EP",
            _ => null,
        };
        if (title == "Make a Music Video") AddExtra(title, "Music Video", "Music Videos");
        else if (title is not null) AddExtra(title, "Recording", "Recording");
    }

    private void AddExtra(string title, string link, string tag) =>
        Activities.Add(Judge(new menulevels { Desc = title, FirstLink = link, Tag = tag, Level = level }));

    private static bool IsCountedInWeeks(menulevels row) => row.Desc?.Contains("Week") == true;

    /// <summary>How long the player is busy with it; a tour of small gigs is prepared first.</summary>
    private static int WeeksOf(menulevels row) => !row.lastMenu ? 0 : row.DaysToIncrease / 7 + (row.Tag == "Prepare Tour" ? row.tVar : 0);

    private static int? WeeksUntilNextTour()
    {
        var start = Db.ExecuteScalar<int>("""
            SELECT WeekBegin FROM tours WHERE COALESCE(PastTour, false) = false AND (YearBegin = ?1 AND WeekBegin > ?2 OR YearBegin = ?1 + 1 AND WeekBegin < ?2)
            ORDER BY YearBegin, WeekBegin LIMIT 1
            """, GameManager.year, GameManager.week);
        return start > 0 ? UIMaster.WeeksUntilEvent(start) : null;
    }

    private static bool HasDisc(string condition) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Discs WHERE Artist = ? AND {condition})", GameManager.bandName) == 1;

    private static bool HasRecordedSong() =>
        Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM songs WHERE Band = ? AND Recorded = 1)", GameManager.bandName) == 1;

    /// <summary>Whether the newest single still has no video.</summary>
    private static bool LacksVideo() => Db.QueryFirstRecord<Discs>(
        "SELECT DiscID, musicvideo FROM Discs WHERE Artist = ? AND DiscFormat = 'Single' ORDER BY rowid DESC LIMIT 1", GameManager.bandName) is { musicvideo: false };
}
