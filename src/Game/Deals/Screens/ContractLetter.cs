/*
 * Shows the finished deal as a letter and turns the player's signature into a contract. Created
 * builds the elements; Write must then run once before anything else, because the delay text and
 * the submit click read the label, negotiation and start time it stores. Changes to the signature
 * lead to CheckSignature, which keeps the buttons in step with the paper. Submitting signs through
 * ContractManager, stores the picture, opens the deal screen and then leaves the screens of the
 * negotiation. TellDelay is also called from ContractUI, whose timer keeps running while the
 * letter is open.
 */
namespace KEL;

/// <summary>The letter under which both names stand. The label has signed already.</summary>
[PopupTemplate("ContractLetter", Layer = "Foremost3")]
public sealed class ContractLetter : SceneComponent
{
    /// <summary>
    /// The words in square brackets are filled in by Write through plain text replacement, so a
    /// changed spelling here must be changed there too, or the bracket stays visible in the letter.
    /// </summary>
    private const string Welcome = """
        Dear [Artist],

        We have listened to you three times: once by accident, twice on purpose. Nobody at this [Adjective] company has asked for it to be turned down. We'd like to make records with you, and put it in writing, because that is how we show affection.
        """;

    /// <summary>
    /// Only the bracketed words are replaced. The quoted "Label" and "Artist" have no brackets and
    /// stay as the names that the other clauses use.
    /// </summary>
    private const string Agreement = """
        <b>Agreement.</b> This is made between [LabelName] of [Address], [State] ("Label") and [Artist] ("Artist"), both awake, neither under the influence of the other. Where it says "in perpetuity", it means longer than you think.
        """;

    /// <summary>
    /// Looked up by the negotiated deal type, so a type without an entry here makes Write throw.
    /// Only the 360 and standard texts hold the blank [__]; the other two name no rate and pass
    /// through the filling unchanged.
    /// </summary>
    private static readonly Dictionary<string, string> royaltyTexts = new()
    {
        [DealType.ThreeSixty] = "<b>Royalties.</b> In this 360 Deal, the Artist earns royalties at a rate of [__]% on the net sales of records. This rate applies after recouping any advances. Additionally, the Artist receives a share of revenue from other sources, including live performances, merchandise sales, and endorsements.",
        [DealType.Standard] = "<b>Royalties.</b> Artist shall earn royalties at rate of [__]% on net sales of records. This rate applies after recouping any advances.",
        [DealType.ProfitSplit] = "<b>Profit Split.</b> Under this Profit Split Deal, the Artist is granted an advance and engages in a 50/50 profit sharing arrangement with the Label. Following the recoupment of the advance, income from all sources, including but not limited to record sales, live performances, and merchandise, is divided equally between the Artist and the Label. The Artist retains the ability to negotiate Catalog Rights, which may influence the initial advance amount.",
        [DealType.LabelServices] = "<b>Label Services.</b> This Label Services Deal offers the Artist enhanced autonomy over their creative output and brand. The Label provides specific services, such as marketing and distribution, while the Artist benefits from a higher royalty rate from record sales. The terms of this agreement, including the scope of services and royalty percentages, are subject to negotiation and finalization within the contractual framework."
    };

    /// <summary>What counts, beside the sheet.</summary>
    private static readonly (Term Term, string Name)[] shown =
    [
        (Term.signingBonus, "Signing bonus"), (Term.royaltyRate, "Record royalty"), (Term.royaltyRateStreaming, "Stream royalty"),
        (Term.royaltyRateTouring, "Tour royalty"), (Term.royaltyRateMerch, "Merch royalty"), (Term.albums, "Albums"),
        (Term.labelOptions, "Label options"), (Term.fixedTerm, "Years"), (Term.albumCycles, "Album cycles"), (Term.cycleLength, "Years per cycle")
    ];

    /// <summary>
    /// Null until Write has run, as is the negotiation.
    /// </summary>
    private RecordLabels label = null!;
    /// <summary>
    /// The same object that ContractUI negotiates with, not a copy. The texts are taken from it in
    /// Write, while the contract itself is drawn from it at the moment of submitting.
    /// </summary>
    private Negotiation negotiation = null!;
    /// <summary>
    /// A reading of FrameClock.Real taken when ContractUI was created, so the time counted against
    /// the player includes the haggling and not just the reading of the letter.
    /// </summary>
    private double opened;

    public UiText LabelName { get; private set; } = null!;
    public UiText AdvanceText { get; private set; } = null!;
    public UiText Summary { get; private set; } = null!;
    /// <summary>
    /// Holds only the terms that belong to this deal, in the order of the table above; empty until
    /// Write has run.
    /// </summary>
    public IReadOnlyList<ContractTerm> Terms { get; private set; } = [];
    public UiText DateText { get; private set; } = null!;
    public UiText ArtistHeader { get; private set; } = null!;
    public UiText AddressText { get; private set; } = null!;
    public UiText WelcomeText { get; private set; } = null!;
    public UiText AgreementText { get; private set; } = null!;
    public UiText KTypeText { get; private set; } = null!;

    /// <summary>The line about royalties, with the form's blank filled in.</summary>
    public string RoyaltyOnPaper { get; private set; } = "";

    public UiText MastersRightsText { get; private set; } = null!;
    public UiText PerkText { get; private set; } = null!;

    /// <summary>What taking long has cost; empty while it has cost nothing.</summary>
    public UiText Delay { get; private set; } = null!;

    public UiText ArtistSignature { get; private set; } = null!;
    public UiText LabelSignature { get; private set; } = null!;

    public Signature Signature { get; private set; } = null!;
    public UiButton Clean { get; private set; } = null!;
    public UiButton SubmitButton { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <param name="opened">When the haggling began, in real seconds.</param>
    public void Write(RecordLabels label, Negotiation negotiation, ContractOffersItemModel offer, double opened)
    {
        (this.label, this.negotiation, this.opened) = (label, negotiation, opened);
        var band = GameManager.bandName;
        LabelName.Text = label.Label;
        DateText.Text = $"<b>Date:</b> Week {GameManager.week}, {GameCalendar.RealYear(GameManager.year)}";
        ArtistHeader.Text = $"<b>To:</b> {band}";
        AddressText.Text = $"<b>Address:</b> 1 {PlayerActions.GetHome()}";
        // The greeting has to be replaced first, since the general [Artist] replacement would
        // otherwise take its placeholder and the form from WithoutThe would never appear. As the
        // text stands, the greeting holds its only [Artist], so the second replacement finds
        // nothing.
        WelcomeText.Text = Welcome.Replace("Dear [Artist]", "Dear " + band.WithoutThe()).Replace("[Artist]", band).Replace("[Adjective]", offer.adjective);
        // CountryState steps in only when State is null, not when it is empty. If both are null,
        // Replace receives null and simply removes [State], leaving the comma before it.
        AgreementText.Text = Agreement.Replace("[Address]", label.Address).Replace("[State]", (label.State ?? label.CountryState)?.ToUpperInvariant())
            .Replace("[LabelName]", label.Label).Replace("[Artist]", band);
        // Keeps the blank [__] in view; the filled version goes to RoyaltyOnPaper.
        KTypeText.Text = royaltyTexts[negotiation[Term.KType]];
        // The form already prints a percent sign after the blank, so the one from the negotiation
        // is cut off: "15%" becomes "<b>15</b>%" rather than "15%%".
        RoyaltyOnPaper = KTypeText.Text.Replace("[__]", $"<b>{negotiation.OnPaper(Term.royaltyRate).TrimEnd('%')}</b>");
        // Only the exact answer No gives the masters to the label; any other value prints the
        // clause in which the artist keeps them.
        MastersRightsText.Text = "<b>Rights and Ownership.</b> " + (negotiation[Term.MastersRights] == Negotiation.No
            ? "The Masters shall be owned by Label in perpetuity throughout the universe. Artist grants Label the exclusive right to use Artist’s name, likeness, and biographical material for promotion and marketing purposes."
            : "Artist shall retain ownership of the Masters, and Label shall have the right to use Artist’s name, likeness, and biographical material for promotion and marketing purposes.");
        PerkText.Text = PerksInWords();
        (ArtistSignature.Text, LabelSignature.Text) = ($"[{band}]", $"[{label.Label}]");
        (AdvanceText.Text, Summary.Text) = (negotiation.OnPaper(Term.recordAdvance), $"{label.Label} • {negotiation[Term.KType]}");
        // The list is built here and not refreshed later, so it shows the terms as they stood when
        // the letter was opened.
        Terms = [.. from term in shown where negotiation.IsPartOfDeal(term.Term) select new ContractTerm(term.Name, negotiation.OnPaper(term.Term))];
        // Needs the negotiation and start time stored at the top of this method.
        TellDelay();
        // Replaces the caption given in Created, so that an unsigned letter asks for a signature
        // from the start.
        CheckSignature();
    }

    /// <summary>The label's patience also runs out while the letter is read.</summary>
    internal void TellDelay() => Delay.Text = negotiation.DelayInWords(FrameClock.Real - opened);

    /// <summary>A contract can be handed in once it is signed.</summary>
    public void CheckSignature()
    {
        // Runs at the end of Write and whenever the signature changes. With nothing on the paper
        // there is nothing to clear, and the caption tells which of its two jobs the submit button
        // will do next.
        Clean.Active = !Signature.IsEmpty;
        SubmitButton.Text = Signature.IsEmpty ? "Sign on the paper" : "Submit";
    }

    /// <summary>
    /// One button serves two steps: on an empty paper it starts the signature, and a later click
    /// hands the contract in. The recordLabel check comes first, so when it stops a click, no
    /// signature is written, no deal is made and no screen is left.
    /// </summary>
    public void OnSubmitButtonClicked()
    {
        if (Attributes.recordLabel != "")
            return;
        if (Signature.IsEmpty)
        {
            // Returns without signing the deal, so the player has to click again to submit.
            Signature.Write();
            return;
        }
        // The deal is made before the picture is stored, so a failed write can't prevent it. The
        // relationship is calculated from the seconds passed up to this click, not up to the
        // opening of the letter.
        ContractManager.Sign(label, negotiation.ToContract(), negotiation.CalculateRelationship(FrameClock.Real - opened));
        // Must come before this screen is left, as the picture is drawn from its own Signature.
        SaveSignatureToFile(Signature, "Signature.png");
        // Takes over the advance and summary exactly as Write put them on the letter.
        Shell.Open(new RecordDealViewModel(label.Label ?? "", AdvanceText.Text, Summary.Text));
        // Closes the list of offers, then the negotiation, then this letter. Scene.First may find
        // no such screen, which is why null entries are passed over.
        foreach (var screen in new SceneComponent?[] { Scene.First<ContractOffersUI>(), Scene.First<ContractUI>(), this })
        {
            if (screen is not null)
                Shell.Leave(screen);
        }
    }

    /// <summary>Keeps the name under the last deal with the career's pictures. A full disk costs the picture, not the deal.</summary>
    public static void SaveSignatureToFile(Signature signature, string fileName)
    {
        // For save number 3 this ends in "Save 3", then "Default", so careers with different
        // numbers keep separate signatures.
        var folder = Path.Combine(Folders.Data, $"Save {GameManager.savefileNum}", "Default");
        // Only input/output and access errors are logged and swallowed; any other failure while
        // drawing or encoding reaches the caller.
        try
        {
            SafeFile.Write(Path.Combine(folder, fileName), Pictures.EncodePng(signature.ToPicture()));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[Contract] The signature can't be kept: " + failure.Message);
        }
    }

    /// <summary>
    /// Elements take their names from the properties, so renaming a property renames its element as
    /// well.
    /// </summary>
    protected override void Created()
    {
        LabelName = new UiText(nameof(LabelName), Object);
        AdvanceText = new UiText(nameof(AdvanceText), Object);
        Summary = new UiText(nameof(Summary), Object);
        DateText = new UiText(nameof(DateText), Object);
        ArtistHeader = new UiText(nameof(ArtistHeader), Object);
        AddressText = new UiText(nameof(AddressText), Object);
        WelcomeText = new UiText(nameof(WelcomeText), Object);
        AgreementText = new UiText(nameof(AgreementText), Object);
        KTypeText = new UiText(nameof(KTypeText), Object);
        MastersRightsText = new UiText(nameof(MastersRightsText), Object);
        PerkText = new UiText(nameof(PerkText), Object);
        Delay = new UiText(nameof(Delay), Object);
        ArtistSignature = new UiText(nameof(ArtistSignature), Object);
        LabelSignature = new UiText(nameof(LabelSignature), Object);
        // Has to exist before the next two lines, which subscribe to it and bind its Clear method
        // to the button.
        Signature = new Signature(nameof(Signature), Object);
        Signature.Changed.Add(CheckSignature);
        Clean = Object.AddButton(nameof(Clean), "Clear", Signature.Clear);
        SubmitButton = Object.AddButton(nameof(SubmitButton), "Submit", OnSubmitButtonClicked);
        // Leaves only the letter; the negotiation page stays, with its terms as they were.
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
    }

    /// <summary>
    /// Lists candidates with a flag and prints those whose flag is true. Levels add up: level 3
    /// brings marketing teams, level 4 also market analysis. Radio and distribution give one line
    /// at most, for the widest reach: worldwide radio suppresses national, and the switch tries
    /// worldwide, then international, then national. A label with none of the three distribution
    /// flags gets a false entry, which is filtered out.
    /// </summary>
    private string PerksInWords()
    {
        const string radio = "The Artist's music will be eligible for {0} radio airplay, offering a significant opportunity for exposure and audience reach.";
        const string distribution = "The Artist's music will benefit from our extensive {0} distribution network, ensuring {1} reach and accessibility.";
        (bool IsGiven, string Title, string Text)[] perks =
        [
            (label.hasRoster, "Label Roster Access",
                "The Artist will gain privileged access to the label's esteemed roster, a significant asset in elevating their profile in the music industry."),
            (label.LabelLevel > 2, "Dedicated Marketing Teams",
                "Access to experienced marketing teams to strategize and implement effective promotional campaigns."),
            (label.hasRadioW, "Radio/Playlist Eligibility", string.Format(radio, "worldwide")),
            (!label.hasRadioW && label.hasRadioL, label.LabelLevel > 1 ? "Radio/Playlist Eligibility" : "Radio Eligibility", string.Format(radio, "national")),
            (label.LabelLevel > 3, "Market Analysis", "In-depth market analysis services to guide the Artist's career decisions and track industry trends."),
            label switch
            {
                { hasWorldWideDistribution: true } => (true, "Worldwide Distribution", string.Format(distribution, "worldwide", "global")),
                { hasInternationalDistribution: true } => (true, "International Distribution", string.Format(distribution, "international", "international")),
                _ => (label.hasNationalDistribution, "National Distribution", string.Format(distribution, "national", "widespread"))
            }
        ];
        // The opening and closing sentences are printed even if no perk is given.
        return "<b>Perks.</b> As part of this agreement, the Artist will gain access to an array of exclusive perks and services provided by the label. These include:\n\n"
            + string.Concat(perks.Where(perk => perk.IsGiven).Select(perk => $"<b>{perk.Title}:</b> {perk.Text}\n"))
            + "\nThese resources are designed to bolster the Artist's career and foster growth within the competitive landscape of the music industry.";
    }
}
