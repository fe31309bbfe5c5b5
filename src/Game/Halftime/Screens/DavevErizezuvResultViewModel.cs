/*
 * Turns the result of a finished show into the texts, coloured lines and sound of a result card.
 * The constructor does nearly all the work: it takes a text that the result brings along, or else
 * builds one from the figures. Lines then cuts the texts at each "|" into ResultEffectLine
 * records, coloured by ColorOf, which split themselves into figure, name and note. The displayed
 * values are fixed after that, and closing the card is the only action left.
 */
namespace KEL;

/// <summary>A line of what a show has changed, coloured by its sign.</summary>
public sealed record ResultEffectLine(string Text, string Foreground)
{
    /// <summary>The figure in it, what that counts, and what is added to it. Without a figure all of it is the name.</summary>
    public string Value => Figure < 0 ? "" : Words[Figure];
    /// <summary>
    /// "+3 USA pop" has its figure first, giving the value "+3" and the name "USA pop". "Reception
    /// 72/100" has it second, giving the name "Reception" and the value "72/100". Words after a
    /// figure become the note only when a name stands before it.
    /// </summary>
    public string Name => Figure < 0 ? Text : string.Join(' ', Figure == 0 ? Words[1..] : Words[..Figure]);
    public string Note => Figure < 1 ? "" : string.Join(' ', Words[(Figure + 1)..]).TrimStart('-', ' ');

    private string[] Words => Text.Split(' ');
    /// <summary>
    /// The first word that is exactly "none" or starts with a digit once its signs are removed; -1
    /// if there is none. An empty word, as left by a double space, doesn't match.
    /// </summary>
    private int Figure => Array.FindIndex(Words, word => word == "none" || char.IsDigit(word.TrimStart('+', '-').FirstOrDefault()));
}

/// <summary>A finished appearance at the big game, told on one card.</summary>
public class DavevErizezuvResultViewModel : ViewModelBase, IFullScreenDialog
{
    private readonly DavevErizezuvFootballGameResult? result;

    public DavevErizezuvResultViewModel(DavevErizezuvFootballGameResult? result)
    {
        this.result = result;
        // An empty result replaces a missing one, so the lines below need no null checks of it.
        // CueOf still gets the parameter itself, because it has a sound of its own for null.
        var shown = result ?? new DavevErizezuvFootballGameResult();
        Headline = shown.Headline ?? "Derid Odudazer Halftime Complete";
        EventDateText = shown.EventDateText ?? "";
        // The override replaces the whole text here and the lone letter below. With neither
        // override nor grade they read "Grade -" and "-".
        GradeText = Or(shown.GradeTextOverride, "Grade " + (shown.Grade ?? "-"));
        Grade = Or(shown.GradeTextOverride, shown.Grade ?? "-");
        IsCelebrated = shown.ReceptionScore >= LiveEventViewModel.Celebrated;
        ReceptionText = $"{Or(shown.MetricLabel, "Reception")} {shown.ReceptionScore}/100";
        ScoreBreakdownText = Or(shown.ScoreBreakdownText, $"Setlist {shown.SetlistScore} | Guests {shown.GuestScore} | Production {shown.ProductionModifier}");
        // This format writes 0 as "+0", which ColorOf recognises as no change. The hype part
        // disappears altogether when its setting is off.
        EffectsText = Or(shown.EffectsText,
            (GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? $"{shown.HypeGain:+0;-0} hype | " : "")
                + $"{shown.PopularityGain:+0;-0} USA pop | {shown.NplRelationshipGain:+0;-0} NPL | {shown.StreamsText}");
        EffectItems = Lines(EffectsText);
        // Reads two properties set above, so it can't move before them. The reception becomes the
        // first line.
        ScoreItems = Lines($"{ReceptionText}|{ScoreBreakdownText}");
        Summary = shown.Summary ?? "";
        ControversyText = Or(shown.ControversyText,
            (shown.ControversyTriggered ? "Controversy triggered. " : "No major controversy. ") + $"Risk was {shown.ControversyRisk}/100.");
        CloseCommand = new DelegateCommand(Close);
        SoundBridge.PlayDavevErizezuvCue?.Invoke(CueOf(result));
    }

    public string Headline { get; }
    public string EventDateText { get; }
    public string GradeText { get; }

    /// <summary>The letter of the grade alone, to be seen from afar.</summary>
    public string Grade { get; }

    /// <summary>The stadium still celebrates.</summary>
    public bool IsCelebrated { get; }

    public string StageStep => IsCelebrated ? "end" : "quietEnd";
    public string ReceptionText { get; }
    public string ScoreBreakdownText { get; }
    public string EffectsText { get; }
    public string Summary { get; }
    public string ControversyText { get; }
    public IReadOnlyList<ResultEffectLine> EffectItems { get; }

    /// <summary>How the score came about.</summary>
    public IReadOnlyList<ResultEffectLine> ScoreItems { get; }

    public string?[] StagePeople { get; } = StadiumStage.People(guest: null);

    public DelegateCommand CloseCommand { get; }

    /// <summary>
    /// The first match wins. A controversy matters only up to a score of 59: with one, 59 sounds
    /// like a backfire, 65 gets the light negative cue and 90 still gets the chime. The
    /// "Visibility" label goes before all scores.
    /// </summary>
    internal static string CueOf(DavevErizezuvFootballGameResult? result) => result switch
    {
        null => DavevErizezuvSoundCue.ReactionTextAlert,
        _ when string.Equals(result.MetricLabel, "Visibility", StringComparison.OrdinalIgnoreCase) => DavevErizezuvSoundCue.ReactionTextAlert,
        { ControversyTriggered: true, ReceptionScore: <= 59 } => DavevErizezuvSoundCue.ReactionRiskBackfire,
        { ReceptionScore: >= 85 } => DavevErizezuvSoundCue.ReactionMagicChime,
        { ReceptionScore: >= 70 } => DavevErizezuvSoundCue.ReactionGreat,
        _ => DavevErizezuvSoundCue.ReactionLightNegative,
    };

    private void Close()
    {
        Shell.Leave(this);
        XamlManager.MainViewModel?.RefreshActivitiesInvites();
    }

    /// <summary>
    /// Parts are trimmed and empty ones dropped, so a missing text between two bars leaves no blank
    /// line.
    /// </summary>
    private static ResultEffectLine[] Lines(string text) =>
        [.. text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(line => new ResultEffectLine(line, ColorOf(line)))];

    /// <summary>
    /// "+0 " has to be tested before the plain plus, or no change would look like a gain. A minus
    /// after a space outweighs a leading plus, so "+3 hype -2" is coloured as bad.
    /// </summary>
    private static string ColorOf(string line) =>
        line.StartsWith("+0 ") ? Tone.Quiet : line.StartsWith('-') || line.Contains(" -") ? Tone.Bad : line.StartsWith('+') ? Tone.Good : Tone.Text;
    /// <summary>
    /// Blank text counts as missing, just like null.
    /// </summary>
    private static string Or(string? text, string otherwise) => string.IsNullOrWhiteSpace(text) ? otherwise : text;
}
