/*
 * Rates guests for a headline show, one by one and as a group. Apply scores a candidate from
 * relationship, popularity and genre measured against the player. Of averages the booked guests of
 * one preparation, after Backfill has run those without scores through the same formulas and saved
 * them. The labels are read from the finished scores, so they have to be set last.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>What a guest is worth to a headliner: charm, and risks. An act of another genre opens more ears, and is the greater risk.</summary>
internal static class GuestScoring
{
    public static void Apply(DavevErizezuvFootballGameGuestOption? guest)
    {
        if (guest is null)
            return;
        // The answer is stored on the guest as well as used here, because RiskOf reads it from
        // there.
        var isSame = guest.SameGenre = IsSameGenre(guest.Genre, Attributes.genre);
        // Cross-genre with relationship 40, popularity 72 and a player at 50 gives reliability 22
        // + 35 - 4 = 53, upstage risk 72 + 8 - 50 = 30 and controversy risk 35 - 10 + 10 = 35. The
        // score is then 28 + 24 + 18 - 6 - 5 = 59.
        guest.GenreSynergy = isSame ? 18 : 28;
        guest.ReliabilityScore = Math.Clamp(Round(0.55f * guest.RelationshipScore) + 35 + (isSame ? 10 : -4), 0, 100);
        guest.UpstageRisk = Math.Clamp(guest.PopularityScore + (isSame ? -6 : 8) - PlayerPopularity, 0, 100);
        guest.ControversyRisk = Math.Clamp(35 - Round(0.25f * guest.RelationshipScore) + (isSame ? -6 : 10), 0, 100);
        // Needs the four values set above, and RiskOf in turn needs this score.
        guest.GuestScore = ScoreOf(guest.GenreSynergy, guest.ReliabilityScore, guest.PopularityScore, guest.UpstageRisk, guest.ControversyRisk);
        guest.RiskLabel = RiskOf(guest);
    }

    /// <summary>All of a show's guests together.</summary>
    public static DavevErizezuvFootballGameGuestScore Of(int preparationId)
    {
        var guests = new ShowGuests(preparationId).All;
        // Leaves before the averages, which would otherwise divide by zero.
        if (guests.Count == 0)
            return new DavevErizezuvFootballGameGuestScore { ReadinessLabel = "No guests" };
        guests.ForEach(Backfill);
        // The cast keeps the fraction for rounding: a sum of 200 over 3 guests gives 67, where
        // whole-number division would give 66.
        int Average(Func<DavevErizezuvFootballGameGuest, int> value) => Round((float)guests.Sum(value) / guests.Count);
        var score = new DavevErizezuvFootballGameGuestScore
        {
            SelectedGuestCount = guests.Count, SameGenreCount = guests.Count(guest => guest.SameGenre),
            CrossGenreCount = guests.Count(guest => !guest.SameGenre),
            AverageGuestScore = Average(guest => ScoreOf(guest.GenreSynergy, guest.ReliabilityScore,
                guest.PopularityAtSelection, guest.UpstageRisk, guest.ControversyRisk)),
            AverageReliability = Average(guest => guest.ReliabilityScore), AverageUpstageRisk = Average(guest => guest.UpstageRisk),
            AverageControversyRisk = Average(guest => guest.ControversyRisk)
        };
        score.ReadinessLabel = ReadinessOf(score);
        return score;
    }

    /// <summary>Guests who were booked before they were scored are scored now.</summary>
    public static void Backfill(DavevErizezuvFootballGameGuest guest)
    {
        // A guest counts as unscored only if all four values are below 1. Apply sets synergy to 18
        // or 28, so a scored guest is never scored again.
        if (guest is not { GenreSynergy: < 1, ReliabilityScore: < 1, UpstageRisk: < 1, ControversyRisk: < 1 })
            return;
        // Relationship and popularity are those from the time of booking, while Apply compares
        // them with the player's present genre and popularity.
        var option = new DavevErizezuvFootballGameGuestOption
        {
            BandRowId = guest.BandRowId, ArtistName = guest.ArtistName, Genre = guest.Genre,
            RelationshipScore = guest.RelationshipAtSelection, PopularityScore = guest.PopularityAtSelection, IsSelected = true
        };
        Apply(option);
        (guest.SameGenre, guest.GenreSynergy, guest.ReliabilityScore) = (option.SameGenre, option.GenreSynergy, option.ReliabilityScore);
        (guest.UpstageRisk, guest.ControversyRisk) = (option.UpstageRisk, option.ControversyRisk);
        // Score and label are not saved; Of works the score out again from the saved parts.
        Db.Execute("UPDATE DavevErizezuvFootballGameGuests SET SameGenre = ?, GenreSynergy = ?, ReliabilityScore = ?, UpstageRisk = ?, ControversyRisk = ? WHERE GuestID = ?",
            guest.SameGenre, guest.GenreSynergy, guest.ReliabilityScore, guest.UpstageRisk, guest.ControversyRisk, guest.GuestID);
    }

    /// <summary>
    /// Warnings come first: an average upstage risk of 55 or more hides every later label, however
    /// good the score. "High upside" takes at least one cross-genre guest and an average score of
    /// 65 or more.
    /// </summary>
    public static string ReadinessOf(DavevErizezuvFootballGameGuestScore score) => score switch
    {
        { SelectedGuestCount: 0 } => "No guests",
        { AverageUpstageRisk: > 54 } => "Upstage risk",
        { AverageControversyRisk: > 44 } => "Volatile",
        { CrossGenreCount: > 0, AverageGuestScore: > 64 } => "High upside",
        { AverageReliability: < 70 } => "Balanced",
        _ => "Reliable"
    };

    /// <summary>
    /// Uses the same limits and order as ReadinessOf, but for a single candidate.
    /// </summary>
    public static string RiskOf(DavevErizezuvFootballGameGuestOption guest) => guest switch
    {
        { UpstageRisk: > 54 } => "Upstage risk",
        { ControversyRisk: > 44 } => "Controversy risk",
        { SameGenre: false, GuestScore: > 64 } => "High upside",
        { ReliabilityScore: < 70 } => "Balanced",
        _ => "Safe pick"
    };

    /// <summary>
    /// Each share is rounded before the sum, and the two risks count against the guest.
    /// </summary>
    private static int ScoreOf(int synergy, int reliability, int popularity, int upstage, int controversy) =>
        Math.Clamp(synergy + Round(0.45f * reliability) + Round(0.25f * popularity) - Round(0.2f * upstage) - Round(0.15f * controversy), 0, 100);
}
