/*
 * Weighs what is asked against the label's interest, the act's fame and the label's level, size
 * and budget; Judge calls these checks and stores their verdicts. The checks of advance, bonus and
 * royalties also write limits, which Limit hands out, so they must run before a limit is read.
 * AcceptsAdvance sets advanceBenchmark for AcceptsRoyalty, which sets royaltyBenchmark in return.
 * Neither check runs the other, so the order of calls matters: each sees the other side as it was
 * last judged.
 */
namespace KEL;

/// <summary>What the label accepts.</summary>
public sealed partial class Negotiation
{
    public const int MostBonus = 20_000_000;

    /// <summary>What was last asked, measured by what the label would pay: who asks little of one gets more of the other.</summary>
    private float advanceBenchmark = 1, royaltyBenchmark = 1;

    /// <summary>How much an eager label adds to money.</summary>
    private float Eagerness => Interest switch { >= 80 => 1.65f, >= 60 => 1.45f, >= 40 => 1.25f, >= 20 => 1.15f, _ => 1 };

    private float Generosity => inCareer.Budget switch { "Lavish" => 1.5f, "Frugal" => 0.75f, _ => 1 };

    /// <summary>What the length of the deal does to the advance and to the signing bonus.</summary>
    private (float Advance, float Bonus) LengthFactors => this[Term.KLength] switch
    {
        DealLength.OptionPeriods => Both(
            Number(Term.labelOptions) switch { null or 3 => (1, 1), 4 => (1.3f, 1.5f), >= 5 => (1.5f, 3), _ => (0.75f, 0.75f) },
            Number(Term.albums) switch { null or 3 => (1, 1), 1 => (1.5f, 3), 2 => (1.2f, 1.5f), _ => (0.7f, 0.7f) },
            Number(Term.EPs) switch { 1 => (0.85f, 0.85f), 2 => (0.75f, 0.75f), >= 3 => (0.65f, 0.65f), _ => (1, 1) },
            Number(Term.DeluxeAlbums) switch { 1 => (1.1f, 1.1f), >= 2 => (1.2f, 1.2f), _ => (1, 1) }),
        DealLength.FixedTerm => Number(Term.fixedTerm) switch { null => (1, 1), 3 => (1.3f, 2.5f), 4 => (1.5f, 1.75f), >= 5 => (1.75f, 2), _ => (0.75f, 0.75f) },
        DealLength.AlbumCycles => Both(
            Number(Term.cycleLength) switch { null => (1, 1), 0.5m => (2.5f, 3.5f), 1 => (2, 2), 2 => (0.75f, 0.75f), 3 => (0.5f, 0.5f), _ => (0.45f, 0.45f) },
            Number(Term.albumCycles) switch { null or 3 => (1, 1), 1 => (1.5f, 3), 2 => (1.3f, 1.75f), _ => (0.65f, 0.65f) }),
        _ => (1, 1)
    };

    /// <summary>
    /// Multiplies the factors pairwise. With 4 options, 2 albums, no EPs and 1 deluxe album, the
    /// advance gets 1.3 * 1.2 * 1 * 1.1 = 1.716 and the bonus 1.5 * 1.5 * 1 * 1.1 = 2.475. A figure
    /// that can't be read counts as (1, 1).
    /// </summary>
    private static (float, float) Both(params (float Advance, float Bonus)[] factors) =>
        factors.Aggregate((a, b) => (a.Advance * b.Advance, a.Bonus * b.Bonus));

    private bool AcceptsType() => this[Term.KType] switch
    {
        DealType.ThreeSixty => true,
        DealType.Standard => fame >= 50 && label.LabelLevel >= 2,
        DealType.ProfitSplit => fame >= 70 && label.LabelLevel >= 4,
        DealType.LabelServices => label.Size is "International" or "Global" && fame >= 90 && label.LabelLevel >= 5,
        _ => false
    };

    private bool AcceptsFigure(Term term)
    {
        // A blank counts as 0, which passes for EPs and deluxe albums but fails for albums and
        // terms in years. Fractions are refused throughout.
        var asked = Number(term) ?? 0;
        // As many options as the label offered, or more, are fine. Fewer take a label of at least
        // regional size and more fame the fewer they are: 3 need a fame of 50, 2 need 75.
        return asked % 1 == 0 && term switch
        {
            Term.labelOptions => asked >= (decimal)Offered(term)
                || label.Size is "Regional" or "National" or "International" or "Global" && fame >= asked switch { 4 => 25, 3 => 50, 2 => 75, _ => 90 },
            Term.albums => asked >= 1 && asked <= Interest switch { >= 80 => 5, >= 60 => 4, >= 40 => 3, >= 20 => 2, _ => 1 },
            Term.EPs => asked <= 2,
            Term.DeluxeAlbums => asked <= (Interest >= 40 ? 2 : 0),
            Term.fixedTerm => asked is >= 1 and <= 7,
            Term.albumCycles => asked is >= 1 and <= 6,
            Term.cycleLength => asked is >= 1 and <= 5,
            _ => false
        };
    }

    private bool AcceptsMasters()
    {
        if (this[Term.MastersRights] == No)
            return true;
        // Profit splits and label services skip this test and go straight to the modest advance,
        // as does a standard deal from a fame of 93 on.
        if (this[Term.KType] == DealType.ThreeSixty || this[Term.KType] == DealType.Standard && fame < 93)
            return false;
        return IsModest(0.75f);
    }

    private bool AcceptsReleaseControl() => this[Term.ReleaseControl] == No || IsModest(0.65f);

    /// <summary>A known act that asks for a small advance may have more of a say; a star needn't ask for much less than usual.</summary>
    private bool IsModest(float share)
    {
        // If the act's own advance is 100,000 and the share 0.75, a fame of 75 has to ask for less
        // than 75,000, but a fame of 90 just for less than 90,000.
        var (asked, own) = (Amount(Term.recordAdvance), OwnAdvance());
        return fame >= 75 && asked < share * own || fame >= 90 && asked < 0.9f * own;
    }

    private bool AcceptsAdvance()
    {
        var asked = Amount(Term.recordAdvance);
        // Cleared first, so that the early return below leaves no stale limit behind. That return
        // is reached when the label refused the label services type: JudgeType then doesn't fix
        // the advance at $0, and the typed one still counts.
        limits[Term.recordAdvance] = 0;
        if (this[Term.KType] == DealType.LabelServices && asked > 0)
            return false;

        var usual = (int)(OwnAdvance() * SplitFactor(1.9f));
        if (hasPoorNegotiator)
            usual = (int)(usual * 0.9f);
        var willing = Eagerness * usual * LengthFactors.Advance * Generosity;
        // Asking 25,000 of a willing 100,000 gives 0.25, which raises the royalty limit by a
        // quarter in AcceptsRoyalty. The floor of 1 keeps the division from failing when the label
        // would pay nothing.
        advanceBenchmark = asked / Math.Max(willing, 1);
        // A low royalty lifts the limit: 100,000 becomes 130,000 at a benchmark of 0.5. It never
        // falls below the label's own offer, so that offer stays acceptable.
        var most = Math.Max((int)(willing * royaltyBenchmark switch { <= 0.25f => 1.4f, <= 0.5f => 1.3f, <= 0.75f => 1.1f, _ => 1 }),
            Offered(Term.recordAdvance));
        limits[Term.recordAdvance] = most;
        return asked <= most;
    }

    private bool AcceptsBonus()
    {
        var usual = (int)(OwnBonus() * SplitFactor(1.9f));
        // The label's offer is the floor, and MostBonus caps even that.
        var most = Math.Min(Math.Max((int)(usual * Eagerness * LengthFactors.Bonus * Generosity), Offered(Term.signingBonus)), MostBonus);
        limits[Term.signingBonus] = most;
        return Amount(Term.signingBonus) <= most;
    }

    private bool AcceptsRoyalty(Term term)
    {
        // The record royalty is the base for each kind of royalty; just the range that caps it
        // below belongs to the term itself.
        var most = OwnRoyalty(Term.royaltyRate) * Interest switch { >= 80 => 1.25f, >= 60 => 1.2f, >= 40 => 1.1f, _ => 1 };
        if (this[Term.KType] == DealType.LabelServices)
            most *= 1.5f;
        most *= advanceBenchmark switch { <= 0.25f => 1.25f, <= 0.5f => 1.2f, _ => 1 };
        most = Math.Min(most, RangeOf(term).Most);

        // As exact as the field, in which the label's own figure stands rounded.
        limits[term] = Math.Max(MathF.Round(most * 100, 2), Offered(term));
        // Each royalty judged overwrites this, so the next look at the advance goes by the last
        // one.
        royaltyBenchmark = Percent(term) / limits[term];
        if (hasPoorNegotiator)
            royaltyBenchmark *= 0.9f;
        return Percent(term) <= limits[term];
    }
}
