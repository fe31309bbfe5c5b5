namespace KEL;

/// <summary>What the label offers by itself.</summary>
public sealed partial class Negotiation
{
    /// <summary>How well known the label is, and the player where the label works.</summary>
    private readonly float strength, fame;

    /// <summary>Nothing of this is refused when the player asks for it.</summary>
    private Dictionary<Term, string> offered = [];

    /// <summary>The player asks for nothing else, but perhaps for another length: the label stands by its offer whatever that is.</summary>
    public bool IsAsOffered => texts.All(term => term.Key == Term.KLength || term.Value == offered[term.Key]);

    private void Open(string length)
    {
        texts[Term.recordAdvance] = UIMaster.Dollars(OwnAdvance());
        texts[Term.royaltyRate] = Percents(OwnRoyalty(Term.royaltyRate));
        texts[Term.labelOptions] = label.Size switch { "National" or "Global" => "4", "International" => "3", _ => "5" };
        texts[Term.signingBonus] = UIMaster.Dollars(OwnBonus());
        foreach (var term in (Term[])[Term.royaltyRateStreaming, Term.royaltyRateTouring, Term.royaltyRateMerch])
            texts[term] = Percents(OwnRoyalty(term));
        texts[Term.fixedTerm] = Interest switch { >= 80 => "3", >= 60 => "2", _ => "1" };
        texts[Term.albumCycles] = texts[Term.albums] = Interest switch { >= 60 => "3", >= 40 => "2", _ => "1" };
        texts[Term.cycleLength] = Interest >= 60 ? "2" : "1";
        texts[Term.EPs] = Interest <= 10 ? "2" : Interest <= 20 || label.Size == "Regional" ? "1" : "0";
        texts[Term.DeluxeAlbums] = "0";
        texts[Term.KType] = fame >= 65 && label.LabelLevel >= 2 ? DealType.Standard : DealType.ThreeSixty;
        offered = new(texts);

        foreach (var term in (Term[])
            [
                Term.recordAdvance, .. royalties, Term.signingBonus, Term.albums, Term.EPs, Term.DeluxeAlbums,
                Term.MastersRights, Term.ReleaseControl, Term.KType, Term.KLength, Term.labelOptions
            ])
        {
            Judge(term);
        }

        opening = (Amount(Term.recordAdvance), Percent(Term.royaltyRate));
        texts[Term.KLength] = length;
        Judge(Term.KLength);
        changes = 0;
    }

    /// <summary>The advance that the label thinks of by itself, for the type and the masters that are asked for.</summary>
    private int OwnAdvance() => (int)(strength / 100 * fame * Urgency * label.BaseValue * SplitFactor(1.9f));

    /// <summary>What of an offer stands: money is offered for a deal of its type.</summary>
    private float Offered(Term term) =>
        term is Term.recordAdvance or Term.signingBonus && this[Term.KType] != offered.GetValueOrDefault(Term.KType) ? 0
        : (float)(NumericInputValidator.Read(offered.GetValueOrDefault(term, "")) ?? 0);

    private int OwnBonus() => (int)(strength / 100 * fame * (label.BaseValue / 11) * SplitFactor(1.3f));

    private float OwnRoyalty(Term term)
    {
        var (least, most) = RangeOf(term);
        return Math.Clamp(fame / 100 * most * Urgency * strength / 100, least, most);
    }

    /// <summary>What a label offers at least, and pays at most.</summary>
    private static (float Least, float Most) RangeOf(Term royalty) => royalty switch
    {
        Term.royaltyRateStreaming => (0.1f, 0.3f),
        Term.royaltyRateTouring => (0.15f, 0.3f),
        Term.royaltyRateMerch => (0.2f, 0.4f),
        _ => (0.04f, 0.32f)
    };

    /// <summary>A label that others have turned down lately pays more.</summary>
    private float Urgency => inCareer.RecentDeclines switch { <= 0 => 1, 1 => 1.25f, 2 => 1.35f, 3 => 1.45f, _ => 1.5f };

    /// <summary>Who splits the profit is paid more for the masters, and less for keeping them.</summary>
    private float SplitFactor(float withMasters) => this[Term.KType] != DealType.ProfitSplit ? 1 : this[Term.MastersRights] == No ? withMasters : 0.75f;

    /// <summary>Home alone counts for a small label, the world too for a large one.</summary>
    private float Weigh(float home, float sum)
    {
        var world = (sum - home) * 0.125f;
        return label.Size switch
        {
            "Regional" or "National" => home,
            "International" => 0.75f * home + 0.25f * world,
            "Global" => 0.6f * home + 0.4f * world,
            _ => 0
        };
    }

    private static float PopularityOf(RecordLabels label, string? region) => region switch
    {
        "Local" => label.PopLocal,
        "USA" => label.PopUSA,
        "UK" => label.PopUK,
        "EU" => label.PopEU,
        "CA" => label.PopCA,
        "OC" => label.PopOC,
        "SK" => label.PopSK,
        "JP" => label.PopJP,
        "AF" => label.PopAF,
        _ => 0
    };

    private static string Percents(float share) => (share * 100).ToString("0.##") + "%";
}
