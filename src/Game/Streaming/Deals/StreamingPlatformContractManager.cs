/*
 * Runs a platform's contract offer from choosing terms to signing. SetPlatform must be called once
 * the screen is created: it loads the popularity and weekly income that the limits and estimates
 * rest on, then resets the figures through KTypeChange. Edits to the terms and the signature lead
 * to ValidateContract, which marks refused terms, sets the buttons and rewrites the estimate and
 * the letter. Turn switches between the terms and the letter. SubmitContract first fills an empty
 * signature, and on a later call hands the finished deal to PlatformDeals.Sign.
 */
namespace KEL;

/// <summary>A platform's offer: the player fills in the terms, and signs what the platform accepts.</summary>
[PopupTemplate("StreamingPlatformContractOffer", Layer = "Foremost4")]
public sealed partial class StreamingPlatformContractManager : SceneComponent
{
    /// <summary>From here on a platform pays for having an act to itself.</summary>
    private const int Wanted = 90;

    /// <summary>
    /// Upper limits for the player's own figures. The bonus limit is scaled down by popularity in
    /// MostBonus, while term and share are compared as they are.
    /// </summary>
    private const int HighestBonus = 500_000, LongestTerm = 5, HighestShare = 30;
    private const string All = "All", New = "New", Existing = "Existing";

    /// <summary>
    /// Mean of the popularity over all regions, set by SetPlatform; compared with Wanted and used
    /// as a percentage in MostBonus.
    /// </summary>
    private decimal artistPopularity;

    /// <summary>What the platform pays without a deal.</summary>
    private float weekIncome;

    public MarketPlatform selectedPlatform { get; private set; } = Market.Platforms[0];

    public PlatformTerm KType { get; private set; } = null!;

    /// <summary>Songs to come, songs from before, or both.</summary>
    public PlatformTerm KMaterial { get; private set; } = null!;

    public PlatformTerm signingBonusInput { get; private set; } = null!;
    public PlatformTerm termLengthInput { get; private set; } = null!;
    public PlatformTerm artistPercentageInput { get; private set; } = null!;

    /// <summary>Of the two pages one is shown: the terms, or the letter to sign.</summary>
    public UiElement Terms { get; private set; } = null!;

    public UiElement Letter { get; private set; } = null!;

    /// <summary>What the deal is worth at this moment, and which figures the platform accepts.</summary>
    public UiText Worth { get; private set; } = null!;

    public UiText Limits { get; private set; } = null!;

    /// <summary>Why there is no exclusive deal.</summary>
    public UiText Refusal { get; private set; } = null!;

    public UiButton SignButton { get; private set; } = null!;
    public UiButton SubmitButton { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public UiButton BackToTerms { get; private set; } = null!;
    public UiButton Clean { get; private set; } = null!;
    public Signature signatureBlock { get; private set; } = null!;

    // Whoever owns the label makes the deal alone.
    private static bool isSigned => Attributes.recordLabel != "" && !PlayerLabelManager.Instance.IsPlayerBandSelfSigned();
    /// <summary>
    /// The second test is needed because "Non-Exclusive" also ends with "Exclusive". "Joint
    /// Exclusive" gives true, "Joint Non-Exclusive" false.
    /// </summary>
    private bool isExclusive => KType.Text.EndsWith("Exclusive") && !KType.Text.EndsWith("Non-Exclusive");
    /// <summary>
    /// Popularity 95 allows 500,000 * 95 / 100 = 475,000 and 90 allows 450,000, but 89.9 allows 0.
    /// Fractions are rounded down.
    /// </summary>
    private decimal MostBonus => artistPopularity < Wanted ? 0 : decimal.Floor(HighestBonus * artistPopularity / 100);
    /// <summary>
    /// Reads the flags that ValidateContract stored last and tests nothing itself, so the flags
    /// must be set before this is asked.
    /// </summary>
    private bool isContractValid => new[] { KType, KMaterial, signingBonusInput, termLengthInput, artistPercentageInput }.All(term => !term.IsRefused);

    public void SetPlatform(MarketPlatform platform)
    {
        selectedPlatform = platform;
        artistPopularity = (decimal)(Regions.Codes.Sum(Attributes.GetPopularityForRegion) / Regions.Codes.Count);
        weekIncome = Royalties.WeekIncomeFrom(platform);
        // Goes through KTypeChange and not straight to ValidateContract, so bonus and share return
        // to their starting figures for the new platform.
        KTypeChange();
    }

    public void SubmitContract()
    {
        if (!isContractValid)
            return;
        // An unsigned letter is signed for the player and the method stops; the deal is made on a
        // later call, when the signature is there.
        if (signatureBlock.IsEmpty)
        {
            signatureBlock.Write();
            return;
        }
        var material = KMaterial.Text;
        // "All" sets both material flags, "New" and "Existing" one each. The label fields are
        // filled only for a signed act; a null RecordLabel makes the details screen show length
        // and weeks left instead. A signed act's hidden years field still holds the 3 set in
        // Created.
        PlatformDeals.Sign(selectedPlatform, new StreamingPlatformContracts
        {
            ContractType = KType.Text, isExclusive = isExclusive, SigningBonus = (float)signingBonusInput.Number,
            TermLength = (int)termLengthInput.Number, ArtistPercentage = (float)artistPercentageInput.Number,
            includesNew = material is All or New, includesExisting = material is All or Existing,
            RecordLabel = isSigned ? Attributes.recordLabel : null, RecordLabelContractID = isSigned ? Attributes.recordLabelID : 0
        });
        StreamingPlatformUI.instance?.OnOpen();
        Shell.Leave(this);
    }

    /// <summary>Nobody is exclusive twice.</summary>
    public bool IsContractTypeAcceptable() => !isExclusive || (artistPopularity >= Wanted && PlatformDeals.Exclusive() is null);

    /// <summary>
    /// Below the wanted popularity the limit is 0, so 0 is the one bonus that passes.
    /// </summary>
    public bool IsSigningBonusAcceptable(decimal bonus) => bonus >= 0 && bonus <= MostBonus;

    /// <summary>
    /// Whole years from 1 to 5: 3 passes, while 0, 2.5 and 6 are refused.
    /// </summary>
    public static bool IsTermLengthAcceptable(decimal years) => years is >= 1 and <= LongestTerm && years == decimal.Floor(years);

    /// <summary>A signed act gets what its label has agreed on.</summary>
    public static bool IsArtistPercentageAcceptable(decimal share) => isSigned || share is >= 0 and <= HighestShare;

    protected override void Created()
    {
        // The two pages come first because the elements below are attached to them.
        Terms = new UiElement(nameof(Terms), Object);
        Letter = new UiElement(nameof(Letter), Object) { Active = false };
        // The type has its own handler, since changing it also resets bonus and share. The options
        // depend on isSigned at the moment of creation.
        KType = new PlatformTerm("Deal type", Terms, KTypeChange, isSigned ? ["Joint Non-Exclusive", "Joint Exclusive"] : ["Non-Exclusive", "Exclusive"]);
        KMaterial = new PlatformTerm("Songs", Terms, ValidateContract, Materials());
        signingBonusInput = new PlatformTerm("Signing bonus", Terms, ValidateContract);
        termLengthInput = new PlatformTerm("Years", Terms, ValidateContract) { Active = !isSigned };
        artistPercentageInput = new PlatformTerm("Your share", Terms, ValidateContract);
        // Set writes quietly, so this does not start ValidateContract while the elements created
        // further down are still null.
        termLengthInput.Set("3", canChange: true);
        Worth = new UiText(nameof(Worth), Terms);
        Limits = new UiText(nameof(Limits), Terms);
        Refusal = new UiText(nameof(Refusal), Terms);
        SignButton = Terms.AddButton(nameof(SignButton), "Sign", () => Turn(toLetter: true));
        Close = Terms.AddButton(nameof(Close), "", () => Shell.Leave(this));
        BackToTerms = Letter.AddButton(nameof(BackToTerms), "", () => Turn(toLetter: false));
        signatureBlock = new Signature(nameof(signatureBlock), Letter);
        // Signing or clearing changes the submit button's text and whether Clean shows, so it
        // needs a validation pass too.
        signatureBlock.Changed.Add(ValidateContract);
        Clean = Letter.AddButton(nameof(Clean), "Clear", signatureBlock.Clear);
        SubmitButton = Letter.AddButton(nameof(SubmitButton), "Submit", SubmitContract);
        AddLetter();
    }

    /// <summary>Without the rights to what comes, a signed act can offer only what it owns already.</summary>
    private static List<string> Materials()
    {
        var materials = new List<string>();
        // A signed act without catalogue rights and without eligible songs ends up with an empty
        // list. KMaterial.Text is then "", which ValidateContract refuses, so no deal can be
        // signed.
        if (!isSigned || ContractManager.playerContract.CatalogueRights)
            materials.AddRange([All, New]);
        if (PlatformDeals.EligibleSongs() > 0)
            materials.Add(Existing);
        return materials;
    }

    private void KTypeChange()
    {
        // Only an exclusive deal opens the bonus for editing; otherwise it is locked at $0.
        signingBonusInput.Set(isExclusive ? "$100000" : "$0", canChange: isExclusive);
        // The label contract holds a fraction: 0.125 becomes 12.5 and is shown as "12.5%", locked.
        // An act without a label deal starts at 25% and may edit it.
        var share = isSigned ? ContractManager.playerContract.StreamRoyalties * 100 : 25;
        artistPercentageInput.Set(share.ToString("0.##") + "%", canChange: !isSigned);
        ValidateContract();
    }

    private void ValidateContract()
    {
        // The five flags are set before anything below reads isContractValid; moved later, the
        // buttons would follow the previous state.
        KType.IsRefused = !IsContractTypeAcceptable();
        KMaterial.IsRefused = KMaterial.Text == "";
        signingBonusInput.IsRefused = !IsSigningBonusAcceptable(signingBonusInput.Number);
        termLengthInput.IsRefused = !IsTermLengthAcceptable(termLengthInput.Number);
        artistPercentageInput.IsRefused = !IsArtistPercentageAcceptable(artistPercentageInput.Number);
        SignButton.Enabled = isContractValid;
        TellWorth();
        Clean.Active = !signatureBlock.IsEmpty;
        SubmitButton.Enabled = isContractValid;
        SubmitButton.Text = isContractValid && signatureBlock.IsEmpty ? "Sign on the paper" : "Submit";
        WriteLetter();
    }

    private void TellWorth()
    {
        // A deal for new songs alone adds nothing from before, so the count is not asked for.
        var missing = KMaterial.Text == New ? 0 : PlatformDeals.SongsMissing(selectedPlatform);
        Worth.Text = WorthOfShare() + (missing == 0 ? "" : $" {missing} song(s) of yours will be added to the platform.".WithPlurals());
        // Limits that don't apply become empty strings and are filtered out. A non-exclusive deal
        // without a label reads "a share of 30% and 5 years at most".
        Limits.Text = "They agree to " + string.Join(" and ", new[]
        {
            isExclusive && MostBonus > 0 ? $"a bonus of {UIMaster.Dollars((long)MostBonus)}" : "",
            isSigned ? "" : $"a share of {HighestShare}%", isSigned ? "" : $"{LongestTerm} years"
        }.Where(limit => limit != "")) + " at most.";
        // Hidden when the list above is empty, which happens for a signed act with no bonus to
        // bargain for.
        Limits.Active = !isSigned || isExclusive && MostBonus > 0;
        // Written on each pass, even when nothing is refused; the text has meaning only while
        // KType.IsRefused is true.
        Refusal.Text = artistPopularity < Wanted ? "Only world-famous acts get exclusive deals."
            : $"You already have an exclusive deal with {PlatformDeals.Exclusive()}.";
    }

    private string WorthOfShare()
    {
        var platform = selectedPlatform.Title;
        if (isSigned)
            return $"What you earn on {platform} is split as in your label contract.";
        if (KMaterial.Text == New)
            return $"{platform} pays your share on top of the usual royalties, for songs that come out from now on.";
        // Under one dollar a week an estimate would say nothing, so a sentence without a figure is
        // given.
        if (weekIncome < 1)
            return $"{platform} pays your share on top of the usual royalties. So far nobody listens to you there.";
        // Clamped because refused figures reach this point too: a typed 45 counts as 30, so a
        // weekly income of 2,000 gives about 600.
        var share = Math.Clamp((float)artistPercentageInput.Number, 0, HighestShare) / 100;
        return $"Your share adds about {UIMaster.Dollars((long)(weekIncome * share))} a week.";
    }

    /// <summary>
    /// Both pages are set from one flag, so they can't be shown or hidden together.
    /// </summary>
    private void Turn(bool toLetter) => (Terms.Active, Letter.Active) = (!toLetter, toLetter);
}

/// <summary>A line of the offer: a choice, or a figure to write.</summary>
public sealed class PlatformTerm : UiElement
{
    /// <summary>
    /// Without options the term becomes a text input, with options a choice, so exactly one of
    /// Input and Choice is set. Options are filled before the handler is added, so filling them
    /// does not call onChanged.
    /// </summary>
    public PlatformTerm(string caption, SceneObject terms, Action onChanged, IReadOnlyList<string>? options = null) : base(caption, terms)
    {
        Caption = caption;
        if (options is null)
        {
            Input = new UiInput("Input", this) { MaxLength = 10, Filter = NumericInputValidator.ValidateInput };
            Input.Changed.Add(_ => onChanged());
        }
        else
        {
            Choice = new UiChoice("Choice", this) { Options = options };
            Choice.Changed.Add(_ => onChanged());
        }
    }

    public string Caption { get; }
    public UiInput? Input { get; }
    public UiChoice? Choice { get; }

    /// <summary>The platform doesn't agree.</summary>
    public bool IsRefused { get; internal set => Change(ref field, value); }

    /// <summary>
    /// An empty option list gives "" and the caption is not read.
    /// </summary>
    public string Text => Input?.Text ?? (Choice!.Options.Count > 0 ? Choice.Caption : "");

    /// <summary>What is no number counts as 0.</summary>
    public decimal Number => NumericInputValidator.Read(Text) ?? 0;

    /// <summary>
    /// Only for terms with an Input; on a choice it would throw. The caller validates afterwards,
    /// as KTypeChange does once for both figures.
    /// </summary>
    internal void Set(string text, bool canChange)
    {
        Input!.Set(text, quietly: true);
        Input.Enabled = canChange;
    }
}
