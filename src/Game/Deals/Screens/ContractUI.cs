using System.Collections;

namespace KEL;

/// <summary>A label's offer: every term can be asked for anew, and the label answers at once. What it accepts is signed by hand.</summary>
[PopupTemplate("ContractFlex", Layer = "Foremost2")]
public sealed class ContractUI : SceneComponent
{
    private readonly double opened = FrameClock.Real;
    private readonly List<TermField> fields = [];
    private Negotiation negotiation = null!;
    private RecordLabels label = null!;
    private ContractOffersItemModel offer = null!;

    public UiText LabelName { get; private set; } = null!;
    public UiText LabelDetail { get; private set; } = null!;

    /// <summary>How far the label carries records, beside having none; empty where that is much the same.</summary>
    public UiText Territory { get; private set; } = null!;

    /// <summary>How much the label wants the player, in percent.</summary>
    public float Interest => MathF.Round(negotiation.Interest);

    /// <summary>What the deal leaves of each $1,000 that the player would earn alone.</summary>
    public UiText Shares { get; private set; } = null!;
    public UiText Streams { get; private set; } = null!;
    public UiText Sales { get; private set; } = null!;
    public UiText Gigs { get; private set; } = null!;

    /// <summary>What else it takes, and how it ends.</summary>
    public UiText Cost { get; private set; } = null!;

    public TermField recordAdvance { get; private set; } = null!;
    public TermField signingBonus { get; private set; } = null!;
    public TermField KType { get; private set; } = null!;
    public TermField KLength { get; private set; } = null!;
    public TermField MastersRights { get; private set; } = null!;
    public TermField ReleaseControl { get; private set; } = null!;

    /// <summary>The shares that the type of deal speaks of.</summary>
    public UiElement Royalties { get; private set; } = null!;

    /// <summary>What catalogue rights and release control mean in a deal of this type.</summary>
    public UiText Rights { get; private set; } = null!;

    /// <summary>What the length of the deal is counted in.</summary>
    public UiElement Figures { get; private set; } = null!;

    /// <summary>What a deal of this length asks for.</summary>
    public UiText Asks { get; private set; } = null!;

    public IReadOnlyList<string> Perks { get; private set; } = [];

    /// <summary>What the label will hold against the player.</summary>
    public IReadOnlyList<string> HouseRules { get; private set; } = [];

    /// <summary>Which of them can't be kept any more by whoever signs today; in sight wherever one has scrolled to.</summary>
    public UiText Broken { get; private set; } = null!;

    /// <summary>What the label's person makes of it all: "refused", "farTooMuch" or "accepted".</summary>
    public UiText Mood { get; private set; } = null!;

    /// <summary>Which terms the label refuses, in sight wherever one has scrolled to; empty when it agrees to all.</summary>
    public UiText Reply { get; private set; } = null!;

    /// <summary>What the label would think of the player who signs this.</summary>
    public UiText Start { get; private set; } = null!;

    public UiButton SignButton { get; private set; } = null!;
    public UiButton Help { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        LabelName = new UiText(nameof(LabelName), Object);
        LabelDetail = new UiText(nameof(LabelDetail), Object);
        Territory = new UiText(nameof(Territory), Object);
        Shares = new UiText(nameof(Shares), Object);
        Streams = new UiText(nameof(Streams), Object);
        Sales = new UiText(nameof(Sales), Object);
        Gigs = new UiText(nameof(Gigs), Object) { Active = AchievementManager.playerStats.IsOnStage };
        Cost = new UiText(nameof(Cost), Object);
        Mood = new UiText(nameof(Mood), Object);
        Reply = new UiText(nameof(Reply), Object);
        Start = new UiText(nameof(Start), Object);
        Broken = new UiText(nameof(Broken), Object);
        Royalties = new UiElement(nameof(Royalties), Object);
        Rights = new UiText(nameof(Rights), Object);
        Figures = new UiElement(nameof(Figures), Object);
        Asks = new UiText(nameof(Asks), Object);
        SignButton = Object.AddButton(nameof(SignButton), "Sign",
            () => Shell.Open<ContractLetter>(setUp: letter => letter.Write(label, negotiation, offer, opened)));
        Help = Object.AddButton(nameof(Help), "Help", UIMaster.ShowContractHelp);
        Close = Object.AddButton(nameof(Close), "Not now", () => Shell.Leave(this));
    }

    public void SetInitialOffer(ContractOffersItemModel offer)
    {
        this.offer = offer;
        label = LabelRows.InCatalogue(offer.companyID) ?? throw new InvalidOperationException($"The catalogue has no label {offer.companyID}.");
        negotiation = new Negotiation(label,
            LabelRows.InCareer(offer.companyID) ?? throw new InvalidOperationException($"The career has no label {offer.companyID}."), offer.offerID);
        (HouseRules, Broken.Text) = (GoalsManager.RulesOf(offer.companyID), GoalsManager.WarningOfDeal(offer.companyID));
        LabelName.Text = label.Label;
        LabelDetail.Text = $"{label.Size} • {label.City}, {label.Location}";
        Territory.Text = negotiation.TerritoryInWords();
        Perks = LabelPerks.Of(label);

        recordAdvance = Field(Term.recordAdvance, "Advance per album", Object);
        KType = Field(Term.KType, "Deal type", Object, Negotiation.DealTypes);
        Field(Term.royaltyRate, "Record royalty", Royalties);
        Field(Term.royaltyRateStreaming, "Stream royalty", Royalties);
        Field(Term.royaltyRateTouring, "Tour royalty", Royalties);
        Field(Term.royaltyRateMerch, "Merch royalty", Royalties);
        signingBonus = Field(Term.signingBonus, "Signing bonus", Object);
        MastersRights = Field(Term.MastersRights, "Catalogue rights", Object, [Negotiation.Yes, Negotiation.No]);
        ReleaseControl = Field(Term.ReleaseControl, "Release control", Object, [Negotiation.Yes, Negotiation.No]);
        KLength = Field(Term.KLength, "Length", Object, Negotiation.Lengths);
        Field(Term.albums, "Albums", Figures);
        Field(Term.EPs, "EPs", Figures);
        Field(Term.DeluxeAlbums, "Deluxe albums", Figures);
        Field(Term.labelOptions, "Label options", Figures);
        Field(Term.fixedTerm, "Years", Figures);
        Field(Term.albumCycles, "Album cycles", Figures);
        Field(Term.cycleLength, "Years per cycle", Figures);
        Answer();
        Run(AnswerAgain());
    }

    /// <summary>Their patience ends whether anything is asked or not, also while the letter lies over this page.</summary>
    private IEnumerator AnswerAgain()
    {
        yield return Wait.RealSeconds(Negotiation.Patience + 1);
        Answer();
        Scene.First<ContractLetter>()?.TellDelay();
    }

    private TermField Field(Term term, string caption, SceneObject parent, IReadOnlyList<string>? options = null)
    {
        var field = new TermField(negotiation, term, caption, parent, Refresh, options);
        fields.Add(field);
        return field;
    }

    private void Refresh()
    {
        fields.ForEach(field => field.Show());
        Answer();
    }

    /// <summary>The label signs once all that counts for it is accepted.</summary>
    private void Answer()
    {
        var refused = fields.FindAll(field => field is { Active: true, IsRefused: true });
        fields.ForEach(field => field.IsGranted = refused.Count > 0 && !field.IsRefused);
        Reply.Text = refused.Count == 0 ? "" : $"They say no to: {string.Join(", ", refused.Select(field => field.Caption))}";
        var seconds = FrameClock.Real - opened;
        (Shares.Text, Streams.Text, Sales.Text, Gigs.Text) = (negotiation.SharesInWords(), negotiation.Streams(), negotiation.Sales(), negotiation.Gigs());
        Cost.Text = negotiation.CostInWords(seconds);
        Start.Text = negotiation.StartInWords(seconds);
        Rights.Text = negotiation.RightsInWords();
        Asks.Text = Negotiation.Explain(negotiation[Term.KLength]) + (negotiation.IsAsOffered ? " They'd accept other lengths, too." : "");
        SignButton.Enabled = negotiation.IsSignable;
        Mood.Text = negotiation.IsSignable ? "accepted" : recordAdvance is { IsRefused: true, Reach: < 0.5f } ? "farTooMuch" : "refused";
    }
}
