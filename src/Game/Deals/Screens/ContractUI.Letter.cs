/*
 * Builds and fills the letter that belongs to the negotiation page. AddLetter creates the texts
 * under the Letter element and has to run before anything is written. WriteLetter then fills them
 * from the offer, the label and the game state, and ends with WriteTerms. WriteTerms touches only
 * the two clauses that depend on negotiated terms, so it can be repeated after a change without
 * rewriting the rest.
 */
namespace KEL;

/// <summary>The letter under which both names stand.</summary>
public sealed partial class ContractUI
{
    /// <summary>
    /// The bracketed words are placeholders that WriteLetter replaces by exact match; a misspelt
    /// one would be printed as it is.
    /// </summary>
    private const string Welcome = """
        Dear [Artist],

        We have listened to you three times: once by accident, twice on purpose. Nobody at this [Adjective] company has asked for it to be turned down. We'd like to make records with you, and put it in writing, because that is how we show affection.
        """;

    private const string Agreement = """
        <b>Agreement.</b> This is made between [LabelName] of [Address], [State] ("Label") and [Artist] ("Artist"), both awake, neither under the influence of the other. Where it says "in perpetuity", it means longer than you think.
        """;

    /// <summary>
    /// The keys must match the deal type strings of the negotiation letter for letter, because the
    /// lookup throws on an unknown key. The profit split and label services texts have no blank for
    /// a rate, so filling it in leaves them unchanged.
    /// </summary>
    private static readonly Dictionary<string, string> royaltyTexts = new()
    {
        ["360 Deal"] = "<b>Royalties.</b> In this 360 Deal, the Artist earns royalties at a rate of [__]% on the net sales of records. This rate applies after recouping any advances. Additionally, the Artist receives a share of revenue from other sources, including live performances, merchandise sales, and endorsements.",
        ["Standard Deal"] = "<b>Royalties.</b> Artist shall earn royalties at rate of [__]% on net sales of records. This rate applies after recouping any advances.",
        ["Profit Split"] = "<b>Profit Split.</b> Under this Profit Split Deal, the Artist is granted an advance and engages in a 50/50 profit sharing arrangement with the Label. Following the recoupment of the advance, income from all sources, including but not limited to record sales, live performances, and merchandise, is divided equally between the Artist and the Label. The Artist retains the ability to negotiate Catalog Rights, which may influence the initial advance amount.",
        ["Label Services"] = "<b>Label Services.</b> This Label Services Deal offers the Artist enhanced autonomy over their creative output and brand. The Label provides specific services, such as marketing and distribution, while the Artist benefits from a higher royalty rate from record sales. The terms of this agreement, including the scope of services and royalty percentages, are subject to negotiation and finalization within the contractual framework."
    };

    public UiText DateText { get; private set; } = null!;
    public UiText ArtistHeader { get; private set; } = null!;
    public UiText AddressText { get; private set; } = null!;
    public UiText WelcomeText { get; private set; } = null!;
    public UiText AgreementText { get; private set; } = null!;
    public UiText KTypeText { get; private set; } = null!;
    public UiText MastersRightsText { get; private set; } = null!;
    public UiText PerkText { get; private set; } = null!;
    public UiText ArtistSignature { get; private set; } = null!;
    public UiText LabelSignature { get; private set; } = null!;

    /// <summary>The label has signed.</summary>
    public UiElement LabelSignatureBlock { get; private set; } = null!;

    /// <summary>
    /// Requires Letter to exist, as it is the parent of nearly all these elements.
    /// </summary>
    private void AddLetter()
    {
        DateText = new UiText(nameof(DateText), Letter);
        ArtistHeader = new UiText(nameof(ArtistHeader), Letter);
        AddressText = new UiText(nameof(AddressText), Letter);
        WelcomeText = new UiText(nameof(WelcomeText), Letter);
        AgreementText = new UiText(nameof(AgreementText), Letter);
        KTypeText = new UiText(nameof(KTypeText), Letter);
        MastersRightsText = new UiText(nameof(MastersRightsText), Letter);
        PerkText = new UiText(nameof(PerkText), Letter);
        ArtistSignature = new UiText(nameof(ArtistSignature), Letter);
        // Created before LabelSignature, which hangs below it, so the block and the name in it can
        // be treated as one.
        LabelSignatureBlock = new UiElement(nameof(LabelSignatureBlock), Letter);
        LabelSignature = new UiText(nameof(LabelSignature), LabelSignatureBlock);
    }

    /// <summary>
    /// Reads label and negotiation as well as the offer, so those must be set first. From the offer
    /// itself it takes only the adjective.
    /// </summary>
    private void WriteLetter(ContractOffersItemModel offer)
    {
        var band = GameManager.bandName;
        // Prints the game's own year number, without converting it to a calendar year.
        DateText.Text = $"<b>Date:</b> Week {GameManager.week}, Year {GameManager.year}";
        ArtistHeader.Text = $"<b>To:</b> {band}";
        AddressText.Text = $"<b>Address:</b> 1 {PlayerActions.GetHome()}";
        // The greeting uses the band name in full, the same as the header above it.
        WelcomeText.Text = Welcome.Replace("[Artist]", band).Replace("[Adjective]", offer.adjective);
        // CountryState is used only if State is null; an empty State stays empty. When neither is
        // there, Replace gets null and drops the placeholder. Square brackets keep the quoted
        // "Artist" and "Label" from being replaced.
        AgreementText.Text = Agreement.Replace("[Address]", label.Address).Replace("[State]", (label.State ?? label.CountryState)?.ToUpperInvariant())
            .Replace("[LabelName]", label.Label).Replace("[Artist]", band);
        // Depends on the label alone, so negotiating doesn't make this text outdated.
        PerkText.Text = PerksInWords();
        (ArtistSignature.Text, LabelSignature.Text) = ($"[{band}]", $"[{label.Label}]");
        WriteTerms();
    }

    /// <summary>
    /// Reads the current values of the negotiation on each call and starts from the untouched
    /// template, so repeated calls don't build on earlier results.
    /// </summary>
    private void WriteTerms()
    {
        // The blank is replaced together with its percent sign, so the inserted value has to bring
        // its own: "15%" gives "at a rate of 15% on the net sales".
        KTypeText.Text = royaltyTexts[negotiation[Term.KType]].Replace("[__]%", negotiation[Term.royaltyRate]);
        // The clause turns on a single comparison: No means that the label owns the masters, and
        // whatever else is stored counts as the artist keeping them.
        MastersRightsText.Text = "<b>Rights and Ownership.</b> " + (negotiation[Term.MastersRights] == Negotiation.No
            ? "The Masters shall be owned by Label in perpetuity throughout the universe. Artist grants Label the exclusive right to use Artist’s name, likeness, and biographical material for promotion and marketing purposes."
            : "Artist shall retain ownership of the Masters, and Label shall have the right to use Artist’s name, likeness, and biographical material for promotion and marketing purposes.");
    }

    /// <summary>
    /// Collects possible perks with a flag and joins those that are given, in the order of the
    /// array. A label of level 2 with national radio gets "Radio/Playlist Eligibility", one of
    /// level 1 only "Radio Eligibility"; with worldwide radio the national line is left out. The
    /// distribution switch stops at its first match, so a label that has both worldwide and
    /// international distribution shows only the former.
    /// </summary>
    private string PerksInWords()
    {
        // The blank takes the reach, "worldwide" or "national".
        const string radio = "The Artist's music will be eligible for {0} radio airplay, offering a significant opportunity for exposure and audience reach.";
        // Takes two words, the kind of network and the reach it ensures; for national distribution
        // these are "national" and "widespread".
        const string distribution = "The Artist's music will benefit from our extensive {0} distribution network, ensuring {1} reach and accessibility.";
        (bool IsGiven, string Title, string Text)[] perks =
        [
            (label.hasRoster, "Label Roster Access", "The Artist will gain privileged access to the label's esteemed roster, a significant asset in elevating their profile in the music industry."),
            (label.LabelLevel > 2, "Dedicated Marketing Teams", "Access to experienced marketing teams to strategize and implement effective promotional campaigns."),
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
        // Each perk ends with a line break of its own, and the one that opens the last sentence
        // adds the empty line between list and closing.
        return "<b>Perks.</b> As part of this agreement, the Artist will gain access to an array of exclusive perks and services provided by the label. These include:\n\n"
            + string.Concat(perks.Where(perk => perk.IsGiven).Select(perk => $"<b>{perk.Title}:</b> {perk.Text}\n"))
            + "\nThese resources are designed to bolster the Artist's career and foster growth within the competitive landscape of the music industry.";
    }
}
