namespace KEL;

/// <summary>A line of what a show has changed, coloured by its sign.</summary>
public sealed record ResultEffectLine(string Text, string Foreground);

/// <summary>A finished appearance at the big game, told on one card.</summary>
public class DavevErizezuvResultViewModel : ViewModelBase, IFullScreenDialog
{
    private readonly DavevErizezuvFootballGameResult? result;

    public DavevErizezuvResultViewModel(DavevErizezuvFootballGameResult? result)
    {
        this.result = result;
        var shown = result ?? new DavevErizezuvFootballGameResult();
        Headline = shown.Headline ?? "Derid Odudazer Halftime Complete";
        EventDateText = shown.EventDateText ?? "";
        GradeText = Or(shown.GradeTextOverride, "Grade " + (shown.Grade ?? "-"));
        ReceptionText = $"{Or(shown.MetricLabel, "Reception")} {shown.ReceptionScore}/100";
        ScoreBreakdownText = Or(shown.ScoreBreakdownText, $"Setlist {shown.SetlistScore} | Guests {shown.GuestScore} | Production {shown.ProductionModifier}");
        EffectsText = Or(shown.EffectsText, $"+{shown.HypeGain} hype | +{shown.PopularityGain} USA pop | +{shown.NplRelationshipGain} NPL | +{ShortNumber.Count(shown.StreamsBoost)} streams");
        EffectItems = [.. EffectsText.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(line => new ResultEffectLine(line, ColorOf(line)))];
        Summary = shown.Summary ?? "";
        ControversyText = Or(shown.ControversyText, (shown.ControversyTriggered ? "Controversy triggered. " : "No major controversy. ") + $"Risk was {shown.ControversyRisk}/100.");
        CloseCommand = new DelegateCommand(Close);
        SoundBridge.PlayDavevErizezuvCue?.Invoke(CueOf(result));
    }

    public string Headline { get; }
    public string EventDateText { get; }
    public string GradeText { get; }
    public string ReceptionText { get; }
    public string ScoreBreakdownText { get; }
    public string EffectsText { get; }
    public string Summary { get; }
    public string ControversyText { get; }
    public string? EventBackgroundImage { get; } = UIMaster.getEventBackground("home");
    public IReadOnlyList<ResultEffectLine> EffectItems { get; }
    public DelegateCommand CloseCommand { get; }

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

    private static string ColorOf(string line) => line.StartsWith('-') || line.Contains(" -") ? "#F87171" : line.StartsWith('+') ? "#4ADE80" : "#E5E7EB";
    private static string Or(string? text, string otherwise) => string.IsNullOrWhiteSpace(text) ? otherwise : text;
}
