namespace KEL;

/// <summary>What only the road knows of the latest tour: it is told again at its end, and no evening's words come twice while others fit.</summary>
public sealed class TourDiary
{
    /// <summary>0 for small gigs.</summary>
    public int TourId { get; set; }

    public List<Evening> Evenings { get; set; } = [];
    public float MerchEarned { get; set; }
    public float PopularityWon { get; set; }

    /// <summary>How good the setlist is to the public of this turn; none before its first show.</summary>
    public float? SetlistQuality { get; set; }

    public int Warnings { get; set; }

    /// <summary>How the player was when asked whether to cancel; none before that.</summary>
    public float? HealthWhenAsked { get; set; }

    /// <summary>The career's week of the last evening; none before the first.</summary>
    public int? LastWeek { get; set; }

    /// <summary>Whether there was a show on the day that players see.</summary>
    internal bool HasPlayedToday => LastWeek == Item.WeekInSight && Evenings.LastOrDefault()?.Day == $"{Item.DayInSight:dddd}";

    /// <summary>The story of an evening: one that wasn't told yet, or else the one that lies back furthest.</summary>
    internal int Choose(IReadOnlyList<int> fitting)
    {
        var fresh = fitting.Where(story => Evenings.All(evening => evening.Story != story)).ToList();
        return fresh.Count > 0 ? fresh[Rand.Int(0, fresh.Count)] : fitting.MinBy(story => Evenings.FindLastIndex(evening => evening.Story == story));
    }
}

/// <summary>A show, or a gig of a small tour, as it is remembered.</summary>
public sealed class Evening
{
    public string Day { get; set; } = "";

    /// <summary>The hall; of a small gig only its kind is known.</summary>
    public string Venue { get; set; } = "";
    public string Place { get; set; } = "";
    public string Size { get; set; } = "";

    /// <summary>0 where nobody has counted.</summary>
    public int Visitors { get; set; }
    public int Capacity { get; set; }

    /// <summary>How full a small gig was, from 0 to 1.</summary>
    public float Fill { get; set; }

    /// <summary>What has reached the player's pocket.</summary>
    public float Earned { get; set; }

    /// <summary>What went towards the advance of a deal that shares tour income.</summary>
    public float ToAdvance { get; set; }

    /// <summary>What the evening's merch paid towards the advance.</summary>
    public float MerchToAdvance { get; set; }

    internal float EarnedInAll => Earned + ToAdvance;
    internal float PaidBack => ToAdvance + MerchToAdvance;

    /// <summary>How many more follow the band. Whoever likes it follows each of its members.</summary>
    public int Fans { get; set; }

    /// <summary>The row of the text.</summary>
    public int Story { get; set; }
    public string Text { get; set; } = "";

    public string Summary() => string.Join(" • ", new[]
    {
        Visitors > 0 ? Count(Visitors, "visitor") : "", PaidBack > 0 ? $"${PaidBack:n0} toward your advance" : Count(Fans, "new follower")
    }.Where(part => part != ""));

    private static string Count(int number, string what) => $"{number:n0} {what}{(number == 1 ? "" : "s")}";
}

/// <summary>Where a small tour was, and the career's week in which it ended.</summary>
public sealed record SmallTour(string Region = "", int Week = 0);
