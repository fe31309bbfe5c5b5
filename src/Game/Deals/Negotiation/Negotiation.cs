namespace KEL;

/// <summary>
/// The haggling over one contract, without a screen: a text for each term goes in, the label's verdict comes out at once.
/// What is asked for the advance moves what is paid in royalties, and the other way round, as of the last look at the other.
/// </summary>
public sealed partial class Negotiation
{
    public const string Yes = "Yes", No = "No";

    /// <summary>The seconds after which the label grows tired of haggling.</summary>
    public const int Patience = 300;

    /// <summary>What a label thinks of an act that asks for another advance or record royalty.</summary>
    private const int PoorStart = 25;

    private const int ManyChanges = 10;

    /// <summary>By how much less a label likes somebody who has taken longer, or has asked for this and that.</summary>
    private const int CostOfDelay = 15, CostOfChanges = 5;

    public static readonly string[] DealTypes = [DealType.Standard, DealType.ThreeSixty, DealType.ProfitSplit, DealType.LabelServices];
    public static readonly string[] Lengths = [DealLength.OptionPeriods, DealLength.FixedTerm, DealLength.AlbumCycles];

    private static readonly Term[] royalties = [Term.royaltyRate, Term.royaltyRateMerch, Term.royaltyRateStreaming, Term.royaltyRateTouring];

    private readonly RecordLabels label;
    private readonly RecordLabels inCareer;
    private readonly bool hasPoorNegotiator = Attributes.GetManagerTraits().Contains("Poor Negotiator");

    private readonly Dictionary<Term, string> texts = new()
    {
        [Term.KType] = DealTypes[0], [Term.KLength] = Lengths[0], [Term.MastersRights] = No, [Term.ReleaseControl] = No
    };
    private readonly Dictionary<Term, bool> verdicts = [];
    private readonly Dictionary<Term, float> limits = [];

    /// <summary>What the deal type leaves no choice in. What was asked before comes back with another type.</summary>
    private Dictionary<Term, string> given = [];

    private (float Advance, float Royalty) opening;
    private int changes;

    /// <param name="label">The catalogue's row.</param>
    /// <param name="offerID">An offer stays the same however often it is looked at.</param>
    public Negotiation(RecordLabels label, RecordLabels inCareer, int offerID = 0)
    {
        (this.label, this.inCareer) = (label, inCareer);
        Interest = InterestManager.CalculateTotalInterest(label, InterestManager.Player);
        strength = Weigh(PopularityOf(label, Regions.Code(label.Location)), Regions.Codes.Sum(region => PopularityOf(label, region)));
        fame = Weigh(InterestManager.getLocationBasedPopularityForArtist(label), Attributes.GetTotalSumPopularity());
        Open(Lengths[offerID % Lengths.Length]);
    }

    public float Interest { get; }

    public string this[Term term] => given.GetValueOrDefault(term) ?? texts.GetValueOrDefault(term, "");

    public bool IsAcceptable(Term term) => verdicts.GetValueOrDefault(term);
    public bool IsFixed(Term term) => given.ContainsKey(term);

    /// <summary>The figure that the player asks for.</summary>
    public float Asked(Term term) => Percent(term);

    /// <summary>The most that the label would pay, in dollars or percent, as of the last look; 0 where there is no such figure.</summary>
    public float Limit(Term term) => limits.GetValueOrDefault(term);

    /// <summary>Whether a contract of this type and length speaks of it.</summary>
    public bool IsPartOfDeal(Term term) => term switch
    {
        Term.royaltyRateTouring or Term.royaltyRateMerch => this[Term.KType] is DealType.ThreeSixty or DealType.ProfitSplit,
        Term.albums or Term.EPs or Term.DeluxeAlbums or Term.labelOptions => this[Term.KLength] == DealLength.OptionPeriods,
        Term.fixedTerm => this[Term.KLength] == DealLength.FixedTerm,
        Term.albumCycles or Term.cycleLength => this[Term.KLength] == DealLength.AlbumCycles,
        _ => true
    };

    /// <summary>The label would sign this. Its views on the bonus and the masters don't keep it from that.</summary>
    public bool IsSignable => Enum.GetValues<Term>().All(term => term is Term.signingBonus or Term.MastersRights || !IsPartOfDeal(term) || IsAcceptable(term));

    /// <summary>The player asks for something else.</summary>
    public void Ask(Term term, string text)
    {
        if (IsFixed(term) || texts[term] == text)
            return;
        texts[term] = text;
        changes++;
        Judge(term);
    }

    /// <summary>What the label will think of the player who signs this.</summary>
    /// <param name="seconds">How long the player has haggled.</param>
    public int CalculateRelationship(double seconds)
    {
        var start = inCareer.hasRelationship ? (int)inCareer.Relationship : IsContractUnchanged ? ContractManager.GoodStart : PoorStart;
        if (seconds > Patience)
            start -= CostOfDelay;
        if (changes >= ManyChanges)
            start -= CostOfChanges;
        return Math.Clamp(start, 0, 100);
    }

    public bool IsContractUnchanged => (Amount(Term.recordAdvance), Percent(Term.royaltyRate)) == opening;

    private void Judge(Term term)
    {
        switch (term)
        {
            case Term.recordAdvance: JudgeAdvance(); break;
            case Term.signingBonus: JudgeBonus(); break;
            case Term.MastersRights: JudgeMasters(); break;
            case Term.ReleaseControl: verdicts[term] = AcceptsReleaseControl(); break;
            case Term.KType: JudgeType(); break;
            case Term.KLength: JudgeLength(); break;
            case Term.royaltyRate or Term.royaltyRateStreaming or Term.royaltyRateTouring or Term.royaltyRateMerch:
                verdicts[term] = AcceptsRoyalty(term);
                break;
            case Term.fixedTerm or Term.albumCycles or Term.cycleLength:
                verdicts[term] = AcceptsFigure(term);
                JudgeAdvance();
                break;
            default:
                verdicts[term] = AcceptsFigure(term);
                JudgeAdvance();
                JudgeBonus();
                break;
        }
    }

    private void JudgeAdvance(bool withMasters = true)
    {
        if (Amount(Term.recordAdvance) != opening.Advance)
            changes++;
        verdicts[Term.recordAdvance] = AcceptsAdvance();
        Judge(Term.ReleaseControl);
        JudgeBonus();
        if (withMasters && !IsFixed(Term.MastersRights))
            JudgeMasters();
    }

    private void JudgeBonus() => verdicts[Term.signingBonus] = AcceptsBonus();

    private void JudgeMasters()
    {
        verdicts[Term.MastersRights] = AcceptsMasters();
        JudgeAdvance(withMasters: false);
    }

    private void JudgeLength()
    {
        verdicts[Term.KLength] = true;
        foreach (var term in (Term[])[Term.albums, Term.EPs, Term.DeluxeAlbums, Term.labelOptions, Term.fixedTerm, Term.albumCycles, Term.cycleLength])
        {
            if (IsPartOfDeal(term))
                Judge(term);
        }
    }

    /// <summary>A refused type changes nothing but its own verdict.</summary>
    private void JudgeType()
    {
        var isAccepted = verdicts[Term.KType] = AcceptsType();
        if (!isAccepted)
            return;
        given = this[Term.KType] switch
        {
            DealType.LabelServices => new() { [Term.recordAdvance] = "$0" },
            DealType.ProfitSplit => royalties.ToDictionary(term => term, _ => "50%"),
            DealType.ThreeSixty => new() { [Term.MastersRights] = No },
            _ => []
        };
        JudgeMasters();
        foreach (var term in royalties)
        {
            if (IsFixed(term))
                verdicts[term] = true;
            else if (IsPartOfDeal(term))
                Judge(term);
        }

        JudgeAdvance();
    }

    /// <summary>What isn't a number counts as 0.</summary>
    private int Amount(Term term) => (int)Math.Min(Number(term) ?? 0, int.MaxValue);

    private float Percent(Term term) => (float)(Number(term) ?? 0);

    private decimal? Number(Term term) => NumericInputValidator.Read(this[term]);
}
