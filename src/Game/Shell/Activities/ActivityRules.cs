/*
 * Builds the list of activities for one level of the menu, complete once the constructor returns.
 * Each row of the catalogue passes through Offer, which asks IsListed whether it shows at all and
 * then has Judge set its price, detail and obstacle. Activities without a row come from the
 * declared rules and are placed beside a row or at the end. Money, the next tour, appointments and
 * a taken week are read once at construction, so an instance is a snapshot: after any of them
 * changes, a new one is needed.
 */
namespace KEL;

/// <summary>Which activities a level of the menu offers, at what price, and which can be chosen: the same in both menus.</summary>
public sealed partial class ActivityRules
{
    private const string AlbumFormat = "Album";

    private readonly int level;
    private readonly MenuPath path;
    private readonly float cash = Attributes.money;
    private readonly int? weeksUntilTour = Loop.Ask(WeeksUntilNextTour, without: null);
    private readonly string? taken = WeekIsTaken;
    private readonly (int? Weeks, string Reason)[] ends = [.. appointments.Select(next => (Loop.Ask(next.Weeks, without: null), next.Reason))];

    /// <param name="link">The branch that was entered on the first level.</param>
    /// <param name="path">What was chosen below it; none when nothing was.</param>
    public ActivityRules(int level, string link, MenuPath? path = null)
    {
        (this.level, this.path) = (level, path ?? new());
        foreach (var row in Rows(level, link))
        {
            // Count is 1 just after the first activity was added, so the tour notice depends on
            // that one having "Week" in its title.
            if (Offer(row, () => IsListed(row)) && Activities.Count == 1 && IsCountedInWeeks(row) && weeksUntilTour is { } weeks)
                Notice = $"<sprite=0> Next Tour begins in {weeks} week(s) <sprite=0>".WithPlurals();
            // Runs even when the row itself was not listed: an extra depends on its own IsThere,
            // not on its neighbour's limits.
            OfferExtras(extra => extra.Beside == row.Desc);
        }
        if (level < 2)
            OfferExtras(extra => extra.IsPassing);

        void OfferExtras(Predicate<ActivityRule> areHere)
        {
            foreach (var (title, extra) in table)
            {
                // IsListed is not asked here. A rule without IsThere gives null, which differs
                // from false, so it is offered.
                if (areHere(extra))
                    Offer(new menulevels { Desc = title, FirstLink = link, Tag = extra.Tag, Place = extra.Place, Level = level }, () => extra.IsThere?.Invoke() != false);
            }
        }
    }

    public List<Activity> Activities { get; } = [];

    /// <summary>A line above the list; none when there is nothing to say.</summary>
    public string? Notice { get; }

    /// <summary>What the kind of activity that can begin here says of itself.</summary>
    public string? NoticeOfKind => Activities.Find(activity => activity.Row.lastMenu) is { } final
        ? Loop.Ask(() => Ask(final.Title, final.Row.Tag, rule => rule.Notice)?.Invoke(path), without: null) : null;

    /// <summary>What should be known before the longest of them that can begin.</summary>
    public IEnumerable<string> Warnings
    {
        get
        {
            // Locked activities don't count: with 1 and 4 weeks open and 8 locked, the warnings
            // are asked about 4. With nothing open it is 0.
            var weeks = Activities.Where(activity => activity.Obstacle is null).Select(activity => WeeksOf(activity.Row)).DefaultIfEmpty().Max();
            return warnings.Select(warning => Loop.Ask(() => warning(weeks), without: ""));
        }
    }

    /// <summary>Where a choice of this title leads; none when that is no place.</summary>
    public static string? PlaceOf(string title) =>
        Catalogue.ExecuteScalar<string>("SELECT Place FROM menulevels WHERE Desc = ? AND Place IS NOT NULL LIMIT 1", title);

    private static string CareerType => GameManager.Career.playerStats.CareerType;

    private static List<menulevels> Rows(int level, string link)
    {
        // COALESCE makes an empty allow column count as allowed, so a row has to exclude a career
        // explicitly.
        var open = "(hidden IS NULL OR hidden = 0)" + CareerType switch
        {
            "All" or "JackOfAllTrades" => "",
            CareerKind.Songwriter => " AND COALESCE(allowSongwriter, 1) = 1",
            CareerKind.Producer => " AND COALESCE(allowProducer, 1) = 1",
            _ => " AND COALESCE(allowArtist, 1) = 1",
        };
        return level < 2
            ? Catalogue.Query<menulevels>($"SELECT * FROM menulevels WHERE Level = ? AND {open} ORDER BY sortID", level)
            : Catalogue.Query<menulevels>($"SELECT * FROM menulevels WHERE FirstLink = ? AND Level = ? AND {open} ORDER BY sortID, minMoney", link, level);
    }

    /// <summary>One that can't be judged isn't offered, and stops no other: without activities no week begins.</summary>
    private bool Offer(menulevels row, Func<bool> isThere) => Loop.Ask(() =>
    {
        if (!isThere())
            return false;
        // Judge finishes before Add is called, so a failure leaves no half-judged entry in the
        // list.
        Activities.Add(Judge(row));
        return true;
    }, without: false);

    private bool IsListed(menulevels row)
    {
        if (Ask(row.Desc ?? "", row.Tag, rule => rule.IsThere)?.Invoke() == false)
            return false;
        if (row.maxMembers > 0 && Attributes.memberCount > row.maxMembers)
            return false;
        if (row.minMembers > 0 && Attributes.memberCount < row.minMembers)
            return false;
        // The upper limit is exclusive and the lower one inclusive: at exactly 1000, a row up to
        // 1000 gives way to one from 1000. Zero means no limit.
        if (row.maxMoneyVisible > 0 && cash >= row.maxMoneyVisible)
            return false;
        if (row.minMoneyVisible > 0 && cash < row.minMoneyVisible)
            return false;
        if (level >= 3 && row.Tag == (path.Choice == "Buy Songs" ? "Writing" : "Buy Song"))
            return false;
        // On a tour the chosen region itself must be popular enough; elsewhere the last check is
        // content with any one region.
        if (row.Tag == "Prepare Tour" && level == 4 && Regions.Code(path.Choice) is { } region && Attributes.PopularityIn(region) < row.minPop)
            return false;
        return row.minPop == 0 || Regions.Codes.Any(code => Attributes.PopularityIn(code) >= row.minPop);
    }

    private Activity Judge(menulevels row)
    {
        // The price comes first because the detail and the money check use it. Each later check
        // overwrites Obstacle, so the last one that applies is what the player reads.
        var activity = new Activity(row, path) { Price = PriceOf(row) };
        activity.Detail = Loop.Ask(() => DetailOf(activity), without: null);
        if (!activity.IsFree && cash < activity.Price)
            activity.Obstacle = cash <= -1 ? UIMaster.Cash : $"You need {activity.PriceText}.";
        // The last day counts as well: 3 weeks end 20 days after today.
        if (row.Tag == "Prepare Tour" && row.lastMenu && Promises.Obstacle(GameCalendar.Today, GameCalendar.Today.AddDays(7 * WeeksOf(row) - 1)) is { } promise)
            activity.Obstacle = $"Clashes with {promise.Name}.";
        // A tour in 2 weeks still allows 2 weeks and locks 3. Without a tour the comparison with
        // null is false.
        if (weeksUntilTour < WeeksOf(row))
            activity.Obstacle = "Your next tour begins before this ends.";
        foreach (var (weeks, appointment) in ends)
        {
            if (weeks < WeeksOf(row))
                activity.Obstacle = appointment;
        }
        if (taken is not null && WeeksOf(row) > 0)
            activity.Obstacle = taken;

        // A title's own Lock replaces its tag's entirely, even when it returns null. The row's
        // lockedMessage, where filled, replaces the reason.
        if (Ask(activity.Title, row.Tag, rule => rule.Lock)?.Invoke() is { } reason)
            activity.Obstacle = Lock(row, reason);
        return activity;
    }

    private static string? DetailOf(Activity activity)
    {
        var row = activity.Row;
        // The first answer counts: an objection to a final choice, then the detail declared for
        // the title, then the cheapest price below a free activity that opens no screen.
        return (row.lastMenu ? Ask(activity.Title, row.Tag, rule => rule.Objection)?.Invoke(activity.Price) : null)
            ?? table.GetValueOrDefault(activity.Title)?.Detail?.Invoke()
            ?? (activity.IsFree && ScreenOf(activity.Title, row.Tag, row.lastMenu) is null ? LeastBelow(row) : null);
    }

    private static string Lock(menulevels row, string reason) => string.IsNullOrEmpty(row.lockedMessage) ? reason : row.lockedMessage;

    private int PriceOf(menulevels row)
    {
        // The steps build on each other: a declared price is doubled for albums too, so 500
        // becomes 1000.
        var price = row.minMoney;
        if (row.Level == 3 && Ask(row.Desc ?? "", row.Tag, rule => rule.Price) is { } ask)
            price = ask(price);
        if (level > 2 && path.Choice is AlbumFormat or "Deluxe Album")
            price *= 2;
        // Replaces what was worked out before. Whole weeks count: 14 days at 800 a week cost 1600,
        // and 10 days cost 800. If the place has no row, the earlier price stays.
        if (row.FirstLink == "Holiday" && level == 3 && HolidayPrice() is { } weekly)
            price = row.DaysToIncrease / 7 * weekly;
        return Math.Max(price, 0);
    }

    /// <summary>What the cheapest choice costs that it leads to.</summary>
    private static string? LeastBelow(menulevels row) =>
        Catalogue.ExecuteScalar<int>("SELECT MIN(minMoney) FROM menulevels WHERE FirstLink = ? AND Level = ? AND COALESCE(hidden, 0) = 0",
            row.FirstLink, row.Level + 1) is > 0 and var least
            ? $"from {UIMaster.Dollars(least)}" : null;

    /// <summary>A week at the chosen place.</summary>
    private int? HolidayPrice() => Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? LIMIT 1", path.Choice)?.minMoney;

    private static bool IsCountedInWeeks(menulevels row) => row.Desc?.Contains("Week") == true;

    /// <summary>How long the player is busy with it; a tour of small gigs is prepared first.</summary>
    internal static int WeeksOf(menulevels row) => !row.lastMenu ? 0 : row.DaysToIncrease / 7 + (row.Tag == "Prepare Tour" ? row.tVar : 0);

    private static int? WeeksUntilNextTour()
    {
        // Looks ahead less than a year, so the week number alone identifies the start. In week 50
        // it finds week 51 of this year before week 2 of the next; a tour beginning this week is
        // left out.
        var start = Db.ExecuteScalar<int>("""
            SELECT WeekBegin FROM tours WHERE COALESCE(PastTour, false) = false AND (YearBegin = ?1 AND WeekBegin > ?2 OR YearBegin = ?1 + 1 AND WeekBegin < ?2)
            ORDER BY YearBegin, WeekBegin LIMIT 1
            """, GameManager.year, GameManager.week);
        return start > 0 ? UIMaster.WeeksUntilEvent(start) : null;
    }
}
