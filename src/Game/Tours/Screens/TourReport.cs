/*
 * Builds the closing report of a tour from two sources: the shows table for booked tours, and the
 * career's tour diary for money, followers and popularity. Open fills the popup through its setUp
 * callback, adding WhyLessLiked to the message and the lines of FactsOf to Facts. A tour id of 0
 * means small gigs, which get fewer facts and no history button.
 */
namespace KEL;

/// <summary>What a tour has brought, when it is over.</summary>
[PopupTemplate("TourReport", Layer = "Highest")]
public sealed class TourReport : MessagePopup
{
    public const string Kind = "Tour Report";

    /// <summary>Each as "Name: value".</summary>
    public IReadOnlyList<string> Facts { get; private set; } = [];

    /// <summary>
    /// Null until Created has run, which must be before the setUp in Open uses it.
    /// </summary>
    public UiButton History { get; private set; } = null!;

    /// <param name="tour">0 for small gigs.</param>
    public static void Open(int tour, string title, string text) => Shell.Open<TourReport>(setUp: report =>
    {
        (report.Title.Text, report.Message.Text) = (title, text + WhyLessLiked(tour));
        // FactsOf is lazy; spreading it here runs its queries once and keeps the results.
        report.Facts = [.. FactsOf(tour)];
        report.History.Active = tour > 0;
    });

    protected override void Created()
    {
        base.Created();
        History = AddButton(nameof(History), "Tour History");
        History.Clicked.Add(UIMaster.ShowTourHistory);
    }

    /// <summary>Why the tour has cost popularity; empty where it hasn't.</summary>
    internal static string WhyLessLiked(int id)
    {
        if (GameManager.Career.tourDiary.PopularityWon >= 0 || Tours.Find(id) is not { } tour)
            return "";
        var shows = Db.Query<Shows>("SELECT * FROM shows WHERE tourid = ? AND pastEvent = true", id);
        // One value for each show, so a region played twice weighs double. Shows without a region
        // code are left out, and if none remain the average is 0 instead of an exception.
        var popularity = shows.Select(show => Regions.Code(Venues.Find(show.venueid)?.Location))
            .OfType<string>().Select(Attributes.PopularityIn).DefaultIfEmpty().Average();
        return $"\n\nPeople rated the shows {shows.Average(show => show.rating):0}%, and like you less for it. {ShowRating.Missing(tour, popularity)} would help most.";
    }

    private static IEnumerable<string> FactsOf(int tour)
    {
        var diary = GameManager.Career.tourDiary;
        if (tour > 0)
        {
            var shows = Db.Query<Shows>("SELECT * FROM shows WHERE tourid = ? AND pastEvent = true", tour);
            // Seats are added for each show, as visitors are, so a hall played twice counts twice:
            // 4,500 visitors on 6,000 seats are 75%. The sums are long so that they don't overflow
            // an int.
            var seats = shows.Sum(show => (long)Catalogue.ExecuteScalar<int>("SELECT Capacity FROM venues WHERE RecId = ?", show.venueid));
            var visitors = shows.Sum(show => (long)show.attendance);
            yield return $"Shows: {shows.Count}";
            yield return $"Visitors: {visitors:n0} ({(seats == 0 ? 0 : 100f * visitors / seats):n0}% full)";
        }
        else
        {
            yield return $"Shows: {diary.Evenings.Count}";
        }

        // An evening with capacity 0 is named by its day instead of its venue.
        if (diary.Evenings.MaxBy(evening => evening.EarnedInAll) is { } best)
            yield return $"Best evening: {(best.Capacity > 0 ? best.Venue : best.Day)} ({UIMaster.Dollars(best.EarnedInAll)})";
        yield return "Earned: " + UIMaster.Dollars(diary.Evenings.Sum(evening => evening.EarnedInAll));
        // Summed once and kept in paidBack; at zero the line is left out.
        if (diary.Evenings.Sum(evening => evening.PaidBack) is > 0 and var paidBack)
            yield return "Toward your advance: " + UIMaster.Dollars(paidBack);
        if (diary.MerchEarned > 0)
            yield return "Merch sold: " + UIMaster.Dollars(diary.MerchEarned);
        yield return $"New followers at the shows: {diary.Evenings.Sum(evening => (long)evening.Fans):n0}";
        // Small gigs end here, as the booking cost below needs a row in tours.
        if (tour == 0)
            yield break;
        // The three formats are for gain, loss and zero: 3 gives +3, -1.5 stays -1.5, and 0.04
        // rounds to a plain 0.
        yield return $"Popularity: {diary.PopularityWon:+0.#;-0.#;0}";
        yield return "Paid at booking: " + UIMaster.Dollars(Db.ExecuteScalar<int>("SELECT LaunchCost FROM tours WHERE RecId = ?", tour));
    }
}
