namespace KEL;

/// <summary>How a release did, in four beats: money, chart, streams, and what comes next. What never charted has no beat about it.</summary>
public sealed partial class ResultsReelViewModel : StoryViewModel
{
    /// <summary>From this revenue on the first week is called a surge.</summary>
    private const int Surge = 10_000;

    private const float UsualBeat = 2.6f;

    private readonly bool isDebut;

    /// <param name="weeks">How long it has been out: only the first week is a debut.</param>
    /// <param name="chart">Where it has its place.</param>
    /// <param name="weekStreams">Streams of the last week. A debut's songs may have been heard before, as singles.</param>
    public ResultsReelViewModel(string title, string artist, int peak, long streams,
        float revenue, bool isRemix, int weeks = 1, string chart = "", long weekStreams = 0)
    {
        isDebut = weeks < 2;
        var wasHeardBefore = isDebut && weekStreams > 0 && weekStreams < streams;
        NarrativeSubtitle = isDebut ? "Debut performance snapshot" : "How it does now";
        (SongTitle, PeakPosition, TotalStreams, WeekRevenue) = (title, peak, streams, revenue);
        Beats =
        [
            isDebut
                ? new("Debut Week", "First impressions", RevenueDisplay,
                    revenue >= Surge ? "Week 1 revenue surge" : "Everybody starts small", "#34F0FF", "\uf201")
                : new("Last Week", "What it earned you", RevenueDisplay, $"It has been out for {weeks} weeks", "#34F0FF", "\uf201"),
            .. HasCharted ? [new ResultsReelBeatViewModel(isDebut ? "Chart Entry" : "On the Charts",
                (isDebut ? "Debut position" : "Best place") + (chart == "" ? "" : ", " + chart), PeakPositionDisplay,
                "Highest rank so far", "#FFA6E7", "\uf164")] : Array.Empty<ResultsReelBeatViewModel>(),
            new("Audience", "Total streams", StreamsDisplay,
                wasHeardBefore ? $"{UIMaster.ConvertNumberToShortFormat(weekStreams)} in its first week, the rest before" : "Momentum on streaming",
                "#FFC64C", "\uf001"),
            new("Next Chapter", HasCharted ? "Stay on the charts" : "The charts are still to come",
                "Keep climbing", "Build radio + playlist traction", "#7C5CFF", "\uf0a3")
        ];
        ShareCommand = new DelegateCommand(ShareResults);
    }

    /// <summary>Empty for what never came far and has been out for a while: that peak is no news.</summary>
    public string HeadlineText => PeakPosition switch { < 6 => "TOP 5 HIT", < 11 => "TOP 10 HIT", < 21 => "CHART SUCCESS", _ => isDebut ? "NEW PEAK" : "" };

    public string SongTitle { get; }
    public int PeakPosition { get; }
    public long TotalStreams { get; }

    private bool HasCharted => PeakPosition < ResultsReelData.Uncharted;

    /// <summary>In dollars.</summary>
    public float WeekRevenue { get; }

    public string NarrativeTitle { get; init; } = "ALBUM STORY";
    public string NarrativeSubtitle { get; init; }

    /// <summary>Of the record's reviews, from 0 to 100.</summary>
    public float Quality { get; init; } = 100;

    public float BeatDurationSeconds { get; set; } = UsualBeat;
    public IReadOnlyList<ResultsReelBeatViewModel> Beats { get; init; }
    public DelegateCommand ShareCommand { get; }

    public string PeakPositionDisplay => "#" + PeakPosition;
    public string StreamsDisplay => ShortNumber.Rounded(TotalStreams);
    public string RevenueDisplay => ShortNumber.Balance((long)MathF.Round(WeekRevenue));

    public override string Heading => NarrativeTitle;
    public override string Subheading => NarrativeSubtitle;
    public override string Badge => HasCharted ? HeadlineText : "";
    public override IReadOnlyList<IStoryBeat> Story => Beats;
    public override DelegateCommand Share => ShareCommand;

    public override string Pose => Quality switch { > 50 => "cheering", > 30 => "handOnHip", _ => "sad" };

    protected override float SecondsOfABeat => BeatDurationSeconds > 0 ? BeatDurationSeconds : UsualBeat;

    private void ShareResults() => CardCapture.Save("Results_" + SongTitle, isShown => HasButtons = isShown,
        "Results saved to your photos! \U0001F389", "Failed to save the picture.");
}

public sealed record ResultsReelBeatViewModel(string BeatTitle, string BeatSubtitle, string BeatValue,
    string BeatTagline, string AccentColor = "#7C5CFF", string IconGlyph = "\uf201") : IStoryBeat
{
    string IStoryBeat.Icon => IconGlyph;
    string IStoryBeat.Name => BeatTitle;
    string IStoryBeat.Figure => BeatValue;
    string IStoryBeat.Fact => BeatSubtitle;
    string IStoryBeat.Comment => BeatTagline;
    string IStoryBeat.Hue => AccentColor;
}
