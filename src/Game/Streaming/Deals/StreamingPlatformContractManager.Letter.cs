/*
 * Writes the contract letter that the player signs on the second page of the offer. AddLetter
 * creates the text elements once, under Letter, and WriteLetter fills them from the band, the
 * platform and the terms as they stand in the inputs. ValidateContract calls WriteLetter at the
 * end of each pass, so the letter follows the terms page. The agreement, revenue and term
 * paragraphs have two wordings, chosen by isSigned: one with the record label as a party, one for
 * an act that deals for itself.
 */
namespace KEL;

/// <summary>The letter under which both names stand.</summary>
public sealed partial class StreamingPlatformContractManager
{
    /// <summary>
    /// The bracketed names are placeholders that WriteLetter replaces by exact text, so a changed
    /// spelling here must be changed there too.
    /// </summary>
    private const string Welcome = """
        Dear [Artist],

        You have come up in our data. The data blushed. [Platform] would like to carry your songs, and has prepared this letter, which four lawyers and one listener have read to the end. The listener cried at the second verse; the lawyers are still deciding.
        """;

    /// <summary>
    /// Used only when isSigned is false; the wording with a label is built directly in WriteLetter.
    /// </summary>
    private const string Agreement = """
        <b>Agreement.</b> This is made between [Platform], a corporation organized under the laws of [State], and [Artist Name] ("Artist"), who has promised to read it and has since looked out of the window twice.
        """;

    public UiText EffectiveDateText { get; private set; } = null!;
    public UiText ToArtistText { get; private set; } = null!;
    public UiText AddressText { get; private set; } = null!;
    public UiText WelcomeText { get; private set; } = null!;
    public UiText AgreementText { get; private set; } = null!;
    public UiText RevenueSplitsText { get; private set; } = null!;
    public UiText TermLengthText { get; private set; } = null!;
    public UiText ArtistSignatureText { get; private set; } = null!;
    public UiText PlatformSignatureText { get; private set; } = null!;

    /// <summary>
    /// Needs Letter to exist already, and must run before the first ValidateContract, because
    /// WriteLetter sets these texts without a null check.
    /// </summary>
    private void AddLetter()
    {
        EffectiveDateText = new UiText(nameof(EffectiveDateText), Letter);
        ToArtistText = new UiText(nameof(ToArtistText), Letter);
        AddressText = new UiText(nameof(AddressText), Letter);
        WelcomeText = new UiText(nameof(WelcomeText), Letter);
        AgreementText = new UiText(nameof(AgreementText), Letter);
        RevenueSplitsText = new UiText(nameof(RevenueSplitsText), Letter);
        TermLengthText = new UiText(nameof(TermLengthText), Letter);
        ArtistSignatureText = new UiText(nameof(ArtistSignatureText), Letter);
        PlatformSignatureText = new UiText(nameof(PlatformSignatureText), Letter);
    }

    private void WriteLetter()
    {
        // The percent sign is cut off because the sentences add their own: "25%" becomes "25" and
        // is printed as "25%" again.
        var (band, platform, share) = (GameManager.bandName, selectedPlatform.Title, artistPercentageInput.Text.TrimEnd('%'));
        EffectiveDateText.Text = $"<b>Date:</b> Week {GameManager.week}, {GameCalendar.RealYear(GameManager.year)}";
        ToArtistText.Text = $"<b>To:</b> {band}";
        AddressText.Text = $"<b>Address:</b> 1 {PlayerActions.GetHome()}";
        // The greeting is replaced first because it takes the name as WithoutThe returns it. Were
        // the plain placeholder replaced first, "Dear [Artist]" would no longer be found and the
        // full name would stay.
        WelcomeText.Text = Welcome.Replace("Dear [Artist]", "Dear " + band.WithoutThe())
            .Replace("[Artist]", band).Replace("[Platform]", platform);
        AgreementText.Text = isSigned
            ? $"This Agreement is entered into by and between <b>{platform}</b>, a corporation organized under the laws of DELAWARE, <b>{band}</b> (“Artist”), and <b>{Attributes.recordLabel}</b> (\"Record Label\") collectively referred to as the \"Parties\"."
            : Agreement.Replace("[State]", "DELAWARE").Replace("[Platform]", platform).Replace("[Artist Name]", band);
        // Share is the typed text and not the parsed number, so the letter repeats a refused
        // figure as well; signing is held back by isContractValid, not here.
        RevenueSplitsText.Text = isSigned
            ? $"<b>Revenue Splits.</b> According to the Record Label Agreement, the Artist will receive {share}% of net streaming revenue generated on {platform}. All revenue will be paid to the Record Label, which is responsible for distributing the Artist's share."
            : $"<b>Revenue Splits.</b> The Artist will receive {share}% of net streaming revenue generated from streams on {platform}. This is paid directly to the Assigned Party or Parties{(isExclusive ? " with" : ", with no")} restrictions on simultaneous earnings from other platforms.";
        // The years are named only for an act without a label deal; otherwise the term follows the
        // recording agreement and the hidden years field is not mentioned.
        TermLengthText.Text = isSigned
            ? "<b>Term.</b> The Agreement remains effective for the duration of the Artist's exclusive recording agreement with the Record Label."
            : $"<b>Term.</b> The Agreement lasts {termLengthInput.Text} year(s). An Artist who leaves earlier gives back the signing bonus; afterwards anybody may go, and most stay out of habit.".WithPlurals();
        (ArtistSignatureText.Text, PlatformSignatureText.Text) = ($"[{band}]", $"[{platform}]");
    }
}
