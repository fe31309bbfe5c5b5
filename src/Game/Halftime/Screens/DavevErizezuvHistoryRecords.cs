/*
 * Puts stored history rows into words for the screen, one wrapper for invitations and shows and
 * one for commercials. Each text is worked out from the record whenever it is read, and nothing is
 * stored or announced. IsPerformanceResult and IsAired decide whether a row speaks of scores and
 * outcome or only of the offer and its answer.
 */
namespace KEL;

/// <summary>An invitation, or what came of it.</summary>
public sealed class DavevErizezuvHistoryRecordViewModel(DavevErizezuvFootballGameHistory record)
{
    private const string OfferSuffix = " Offer", RecapStart = "Reception ", RecapEnd = "Guests ";

    /// <summary>
    /// A reception of 0 means that nothing has been played yet; scores and grade then show a dash.
    /// </summary>
    public bool IsPerformanceResult => record.ReceptionScore > 0;
    public bool HasControversy => ControversyText != "";
    public string YearText => $"{UIMaster.ConvertGameYearToRealYear(record.GameYear)}";
    public string RoleText => Or(record.Role, "Unknown role");
    public string FooterRoleText => "Role: " + RoleText;
    public string DateText => Or(record.EventDateIso, $"Week {record.GameWeek}, Day {record.GameDay}");
    public string StatusText => Or(record.ResponseStatus, "Pending");

    /// <summary>
    /// Compared in lower case; a status that isn't listed is shown as it is stored.
    /// </summary>
    public string FooterStatusText => StatusText.ToLowerInvariant() switch
    {
        "headlinercompleted" => "Completed",
        "guestcompleted" => "Performed",
        "attendeecompleted" => "Attended",
        "accept" or "acceptedwithcreativecontrol" => "Accepted",
        "notselected" => "Not chosen",
        "superseded" => "Gave way to a better offer",
        _ => StatusText
    };

    public string InviteTitle
    {
        get
        {
            var title = Or(record.InviteTitle, "NPL Football");
            // Once the show is over it is no longer an offer: "Halftime Show Offer" becomes
            // "Halftime Show". Before that the title stays whole.
            return IsPerformanceResult && title.EndsWith(OfferSuffix, StringComparison.OrdinalIgnoreCase) ? title[..^OfferSuffix.Length] : title;
        }
    }

    /// <summary>
    /// Without a score, an unanswered invitation is an update and an answered one a decision,
    /// whichever way it went. The role matters only after a performance.
    /// </summary>
    public string HistoryTypeText => !IsPerformanceResult ? record.Accepted is null ? "History Update" : "Offer Decision" : RoleText.ToLowerInvariant() switch
    {
        "headliner" => "Halftime Show Recap",
        "guest" or "guest performer" => "Guest Performance Recap",
        "attendee" => "Game Day Visit",
        _ => "Game Day Result"
    };

    /// <summary>
    /// The first bound that fits wins: 85 is excellent, 84 and 70 are strong, 69 and 55 solid, and
    /// 54 is mixed.
    /// </summary>
    public string OutcomeText => IsPerformanceResult
        ? record.ReceptionScore switch { > 84 => "Excellent reception", >= 70 => "Strong reception", >= 55 => "Solid reception", _ => "Mixed reception" }
            + (record.ControversyTriggered ? ", controversy triggered" : ", clean finish")
        : record.Accepted switch { true => "Accepted NPL opportunity", false => "Declined NPL opportunity", _ => "NPL history recorded" };

    public string ResultText =>
        IsPerformanceResult ? $"Reception {record.ReceptionScore}/100 | Setlist {record.SetlistScore}/100 | Guests {record.GuestScore}/100"
        : record.Accepted switch { true => "Accepted", false => "Declined", _ => "No result yet" };

    public string ReceptionStatText => Stat(record.ReceptionScore);
    public string SetlistStatText => Stat(record.SetlistScore);
    public string GuestStatText => Stat(record.GuestScore);
    public string GradeText => IsPerformanceResult ? Or(record.ResultGrade, "-") : "-";

    /// <summary>Whether the grade is a letter; else it is a word that says as what the player was there.</summary>
    public bool IsGraded => IsPerformanceResult && GradeText.Length <= 2;
    /// <summary>
    /// Told apart by length alone: "A+" is a grade, a longer word such as "Attended" a visit. A
    /// performance without a stored grade shows "-", which is short enough to count as graded.
    /// </summary>
    public bool IsVisit => IsPerformanceResult && !IsGraded;

    public string DetailText
    {
        get
        {
            // Without a summary the inviter is named, then the invitation's type, and only then
            // the fixed sentence.
            if (record.ResultSummary is not { Length: > 0 } summary)
                return !string.IsNullOrEmpty(record.InvitingNpcName) ? "Connected through " + record.InvitingNpcName : Or(record.InviteType, "Recorded NPL Football history.");
            if (!IsPerformanceResult || !summary.StartsWith(RecapStart, StringComparison.OrdinalIgnoreCase))
                return summary;
            // The scores stand in the row already.
            var guests = summary.IndexOf(RecapEnd, StringComparison.OrdinalIgnoreCase);
            // Looks for the end of the sentence that holds the guests' score. "Reception 80/100.
            // Guests 70/100. The crowd roared." leaves "The crowd roared."
            var end = guests < 0 ? -1 : summary.IndexOf(". ", guests, StringComparison.Ordinal);
            // If that sentence isn't found or nothing follows it, the whole summary is shown
            // rather than an empty text.
            return end < 0 || end + 2 >= summary.Length ? summary : summary[(end + 2)..];
        }
    }

    /// <summary>
    /// A controversy that broke out comes before a mere risk. With a risk below 1 the text is
    /// empty, and HasControversy goes by that.
    /// </summary>
    public string ControversyText => record.ControversyTriggered ? $"Controversy Triggered · Risk {record.ControversyRisk}/100"
        : record.ControversyRisk >= 1 ? $"Controversy risk {record.ControversyRisk}/100" : "";

    private string Stat(int score) => IsPerformanceResult ? $"{score}" : "-";
    private static string Or(string? text, string otherwise) => string.IsNullOrEmpty(text) ? otherwise : text;
}

/// <summary>A brand's offer, or the commercial it became.</summary>
public sealed class DavevErizezuvCommercialRecordViewModel(DavevErizezuvCommercialHistory record)
{
    private const float Million = 1_000_000;

    public bool IsAired => string.Equals(record.ResponseStatus, "Aired", StringComparison.OrdinalIgnoreCase);
    public string YearText => $"{UIMaster.ConvertGameYearToRealYear(record.GameYear)}";
    public string BrandText => Or(record.BrandName, "Unknown brand");
    public string TierText => Or(record.Tier, "Cameo");
    public string TitleText => $"{BrandText} — {TierText}";
    /// <summary>
    /// The campaign's band counts only once the commercial has aired; until then the answer
    /// decides, and null means that none was given.
    /// </summary>
    public string StatusText =>
        IsAired ? Or(record.CampaignBand, "Aired") : record.Accepted switch { true => "Signed", false => "Declined", _ => "Offer Pending" };
    public string BandText => Or(record.CampaignBand, "-");
    public string ScoreText => IsAired ? $"{record.CampaignScore}/100" : "-";
    public string AlignmentText => $"{record.AlignmentAtOffer}/100";
    /// <summary>
    /// The final payout counts after airing, the offered one before. 1,500,000 is shown as $1.5M
    /// and 250,000 as $250K; zero or less gives a dash.
    /// </summary>
    public string PayoutText => (IsAired ? record.PayoutFinal : record.PayoutOffered) switch
    {
        <= 0 => "-",
        >= Million and var money => $"${money / Million:0.##}M",
        var money => $"${money / 1000:0}K"
    };
    public string DetailText => Or(record.ResultSummary, $"Brand fit {record.AlignmentAtOffer}/100 at the time of the offer.");

    private static string Or(string? text, string otherwise) => string.IsNullOrEmpty(text) ? otherwise : text;
}
