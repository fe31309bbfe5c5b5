namespace KEL;

/// <summary>A label's offer: every term can be asked for anew, and the label answers at once. What both accept is signed by hand.</summary>
[PopupTemplate("ContractFlex", Layer = "Foremost2")]
public sealed partial class ContractUI : SceneComponent
{
    private readonly double opened = FrameClock.Real;
    private readonly List<TermField> fields = [];
    private Negotiation negotiation = null!;
    private RecordLabels label = null!;

    public UiText LabelName { get; private set; } = null!;
    public UiText LabelDetail { get; private set; } = null!;

    /// <summary>How much the label wants the player, in percent.</summary>
    public float Interest => MathF.Round(negotiation.Interest);

    public TermField recordAdvance { get; private set; } = null!;
    public TermField signingBonus { get; private set; } = null!;
    public TermField KType { get; private set; } = null!;
    public TermField KLength { get; private set; } = null!;
    public TermField MastersRights { get; private set; } = null!;
    public TermField ReleaseControl { get; private set; } = null!;

    /// <summary>The shares that the type of deal speaks of.</summary>
    public UiElement Royalties { get; private set; } = null!;

    /// <summary>What the length of the deal is counted in.</summary>
    public UiElement Figures { get; private set; } = null!;

    public IReadOnlyList<string> Perks { get; private set; } = [];

    /// <summary>Of the two pages one is shown: the terms, or the letter to sign.</summary>
    public UiElement Terms { get; private set; } = null!;

    public UiElement Letter { get; private set; } = null!;

    public UiButton SignButton { get; private set; } = null!;
    public UiButton SubmitButton { get; private set; } = null!;
    public UiButton Help { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public UiButton BackToTerms { get; private set; } = null!;
    public Signature Signature { get; private set; } = null!;
    public UiButton Clean { get; private set; } = null!;

    protected override void Created()
    {
        Terms = new UiElement(nameof(Terms), Object);
        Letter = new UiElement(nameof(Letter), Object) { Active = false };
        LabelName = new UiText(nameof(LabelName), Object);
        LabelDetail = new UiText(nameof(LabelDetail), Object);
        Royalties = new UiElement(nameof(Royalties), Terms);
        Figures = new UiElement(nameof(Figures), Terms);
        SignButton = Terms.AddButton(nameof(SignButton), "Sign", () => Turn(toLetter: true));
        Help = Terms.AddButton(nameof(Help), "Help", ShowContractHelp);
        Close = Terms.AddButton(nameof(Close), "", () => Shell.Leave(this));
        BackToTerms = Letter.AddButton(nameof(BackToTerms), "", () => Turn(toLetter: false));
        Signature = new Signature(nameof(Signature), Letter);
        Signature.Changed.Add(CheckSignature);
        Clean = Letter.AddButton(nameof(Clean), "Clear", Signature.Clear);
        SubmitButton = Letter.AddButton(nameof(SubmitButton), "Submit", OnSubmitButtonClicked);
        AddLetter();
    }

    public void SetInitialOffer(ContractOffersItemModel offer)
    {
        label = LabelRows.InCatalogue(offer.companyID) ?? throw new InvalidOperationException($"The catalogue has no label {offer.companyID}.");
        negotiation = new Negotiation(label, LabelRows.InCareer(offer.companyID) ?? throw new InvalidOperationException($"The career has no label {offer.companyID}."));
        LabelName.Text = label.Label;
        LabelDetail.Text = $"{label.Size} • {label.City}, {label.Location}";
        Perks = LabelPerks.Of(label);
        WriteLetter(offer);

        recordAdvance = Field(Term.recordAdvance, "Record advance", Terms);
        KType = Field(Term.KType, "Deal type", Terms, Negotiation.DealTypes);
        Field(Term.royaltyRate, "Record royalty", Royalties);
        Field(Term.royaltyRateStreaming, "Stream royalty", Royalties);
        Field(Term.royaltyRateTouring, "Tour royalty", Royalties);
        Field(Term.royaltyRateMerch, "Merch royalty", Royalties);
        signingBonus = Field(Term.signingBonus, "Signing bonus", Terms);
        MastersRights = Field(Term.MastersRights, "Catalogue rights", Terms, [Negotiation.Yes, Negotiation.No]);
        ReleaseControl = Field(Term.ReleaseControl, "Release control", Terms, [Negotiation.Yes, Negotiation.No]);
        KLength = Field(Term.KLength, "Length", Terms, Negotiation.Lengths);
        Field(Term.albums, "Albums", Figures);
        Field(Term.EPs, "EPs", Figures);
        Field(Term.DeluxeAlbums, "Deluxe albums", Figures);
        Field(Term.labelOptions, "Label options", Figures);
        Field(Term.fixedTerm, "Years", Figures);
        Field(Term.albumCycles, "Album cycles", Figures);
        Field(Term.cycleLength, "Years a cycle", Figures);
        CheckSignature();
    }

    /// <summary>Both sides can sign once the label accepts; what the player has signed can be handed in.</summary>
    public void CheckSignature()
    {
        SignButton.Enabled = LabelSignatureBlock.Active = negotiation.IsSignable;
        Clean.Active = !Signature.IsEmpty;
        SubmitButton.Enabled = negotiation.IsSignable && !Signature.IsEmpty;
    }

    public void ShowContractHelp() => UIMaster.ShowContractHelp();

    public void OnSubmitButtonClicked()
    {
        if (Attributes.recordLabel != "" || !negotiation.IsSignable || Signature.IsEmpty) return;
        ContractManager.Sign(label, negotiation.ToContract(), negotiation.CalculateRelationship(FrameClock.Real - opened));
        SaveSignatureToFile(Signature, "Signature.png");
        UIMaster.updateHeaderUI();
        UIMaster.ShowPopupNoPause("Congratulations", "Congratulations on your new record deal! You have received your first advance from the label.");
        if (ContractOffersUI.instance is { } offers) Shell.Leave(offers);
        Shell.Leave(this);
    }

    /// <summary>Keeps the name under the last deal with the career's pictures. A full disk costs the picture, not the deal.</summary>
    public static void SaveSignatureToFile(Signature signature, string fileName)
    {
        var folder = Path.Combine(Folders.Data, $"Save {GameManager.savefileNum}", "Default");
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllBytes(Path.Combine(folder, fileName), Pictures.EncodePng(signature.ToPicture()));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[Contract] The signature can't be kept: " + failure.Message);
        }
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
        WriteTerms();
        CheckSignature();
    }

    private void Turn(bool toLetter) => (Terms.Active, Letter.Active) = (!toLetter, toLetter);
}
