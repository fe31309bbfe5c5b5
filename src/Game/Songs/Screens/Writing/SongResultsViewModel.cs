/*
 * Backs the card for one written song: its quality with a mood word and colour, advice, traits,
 * and the ways on to selling, recording or lyrics. The constructor works out what the card shows,
 * and starts a polling routine only if lyrics are being written at that moment. ComeBack refreshes
 * what another screen may have changed, and Rate can be called again to take up a new stored
 * quality. Recording, and a sale after which the song can't be sold again, both end in Close,
 * which stops the polling before the card leaves the Shell.
 */
using System.Collections;

namespace KEL;

/// <summary>A song that was just written.</summary>
public class SongResultsData
{
    public string SongTitle { get; set; } = "";
    public int LyricsQuality { get; set; }
    public int MelodyQuality { get; set; }
    /// <summary>
    /// Rate takes this only for a song without an id, and reads the stored quality otherwise.
    /// </summary>
    public int OverallQuality { get; set; }
    public string Theme { get; set; } = "";
    public string Topic { get; set; } = "";
    public string Genre { get; set; } = "";
    public string Songwriter { get; set; } = "";

    /// <summary>Below 1 when the song wasn't found.</summary>
    public int SongId { get; set; }
}

/// <summary>The card of a written song. A running turn waits until it closes.</summary>
public sealed class SongResultsViewModel : ViewModelBase, IDialog
{
    /// <summary>From which quality on these colours and words are used, the weakest first.</summary>
    private static readonly (int From, string[] Colors, string[] Words)[] moods =
    [
        (85, ["#10B981", "#3B82F6", "#8B5CF6", "#EC4899", "#F59E0B"], ["Outstanding", "Brilliant", "Exceptional", "Spectacular", "Masterpiece"]),
        (70, ["#3B82F6", "#10B981", "#06B6D4", "#8B5CF6", "#6366F1"], ["Promising", "Solid", "Quality", "Strong", "Impressive"]),
        (50, ["#6366F1", "#8B5CF6", "#06B6D4", "#3B82F6", "#64748B"], ["Okay", "Fair", "Average", "Standard", "Decent"]),
        (30, ["#64748B", "#06B6D4", "#6366F1", "#8B5CF6", "#475569"], ["Needs Work", "Rough", "Basic", "Simple", "Developing"]),
        (int.MinValue, ["#475569", "#64748B", "#334155", "#1E293B", "#0F172A"], ["Beginning", "Starting Point", "Early Stage", "Rough Draft", "Foundation"]),
    ];

    private const float BetweenLooks = 0.5f;

    private readonly SongResultsData song;
    /// <summary>
    /// Null unless lyrics were being written when the card was made, hence the ?. wherever it is
    /// stopped.
    /// </summary>
    private readonly Routine? polling;

    public SongResultsViewModel(SongResultsData songData)
    {
        ArgumentNullException.ThrowIfNull(songData);
        song = songData;
        // Worked out once, so the remark stays even if ComeBack brings another title. A song
        // without a songwriter gets none, nor does a title that SongIdeas suggests for the topic.
        TitleRemark = song.Songwriter == "" || SongIdeas.IsSuggested(song.SongTitle, song.Topic) ? "" : DynamicText.GetTitleComments();
        Rate();
        Traits = LoadTraits();
        WhyWait = TollNow();
        CloseCommand = new DelegateCommand(Close);
        RecordCommand = new DelegateCommand(Record, () => song.SongId > 0);
        SellCommand = new DelegateCommand(Sell);
        ViewLyricsCommand = new DelegateCommand(() => ViewLyricsRequested?.Invoke(this, song.SongId), () => CanViewLyrics);
        // Has to follow the creation of ViewLyricsCommand, because turning this on calls
        // RaiseCanExecuteChanged on it.
        IsGeneratingLyrics = LyricsService.IsSongGeneratingLyrics(song.SongId);
        if (IsGeneratingLyrics)
            polling = XamlRoutineRunner.Start(WaitForLyrics());
    }

    /// <summary>With the song's id.</summary>
    public event EventHandler<int>? ViewLyricsRequested;

    /// <summary>The song is seen being played.</summary>
    public string Place { get; } = SongwritingPopupViewModel.IsWithBand ? "band-room" : "practice";
    /// <summary>
    /// Place is set once with the card, so the company stays the same even if IsWithBand changes
    /// later.
    /// </summary>
    public Company Company => Place == "band-room" ? Company.Playing : Company.Alone;

    public string SongTitle => song.SongTitle;

    /// <summary>A remark about a title that the player has typed; empty for all others.</summary>
    public string TitleRemark { get; }
    public int LyricsQuality => song.LyricsQuality;
    public int MelodyQuality => song.MelodyQuality;
    public int OverallQuality { get; private set => SetProperty(ref field, value); }
    public string Theme => song.Theme;
    public string Topic => song.Topic;
    public string Genre => song.Genre;
    public string Songwriter => song.Songwriter;
    public string Band => GameManager.bandName;
    public string Credits => Songwriter == "" ? Genre : $"{Genre} • {Maker.Read(Songwriter).Name}";
    public string Subject => $"{Theme} • {Topic}";
    public string MoodColor { get; private set => SetProperty(ref field, value); } = "";
    public Paint MoodColorBrush => ColorToBrushConverter.Convert(MoodColor);
    public string MoodName { get; private set => SetProperty(ref field, value); } = "";
    public IReadOnlyList<SongTraitViewModel> Traits { get; }
    public bool HasTraits => Traits.Count > 0;
    public DelegateCommand CloseCommand { get; }

    /// <summary>What luck did to the song, and what would make the next one better.</summary>
    public string Advice { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>Songwriters live from selling; what is for sale isn't recorded.</summary>
    public bool CanSell => AchievementManager.playerStats.CareerType == CareerKind.Songwriter && SongSale.CanSell(song.SongId);
    public DelegateCommand SellCommand { get; }

    /// <summary>What a recording would lose by now, where it is better put off; else empty.</summary>
    public string WhyWait { get; private set => SetProperty(ref field, value); }

    /// <summary>
    /// The WhyWait setter doesn't announce this, so whoever changes WhyWait has to raise it as
    /// well, as ComeBack does.
    /// </summary>
    public bool IsRecordingNext => !CanSell && WhyWait == "";

    /// <summary>Leads on to the studio, as soon as the week allows it.</summary>
    public DelegateCommand RecordCommand { get; }

    public bool HasLyrics => song.SongId > 0 && SongText.Read(song.SongId) != "";

    /// <summary>Somebody is writing them.</summary>
    public bool IsGeneratingLyrics
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // Both are computed from this flag and have no notification of their own.
            OnPropertiesChanged(nameof(CanViewLyrics), nameof(ViewLyricsButtonText));
            ViewLyricsCommand.RaiseCanExecuteChanged();
        }
    }

    public bool CanViewLyrics => song.SongId > 0 && !IsGeneratingLyrics;
    public string ViewLyricsButtonText => IsGeneratingLyrics ? "Generating..." : HasLyrics ? "View Lyrics" : "Write lyrics";
    public DelegateCommand ViewLyricsCommand { get; }

    /// <summary>The song may have lyrics by now, and another title.</summary>
    public override void ComeBack()
    {
        // Without a title to be found the shown one stays. A new one is written into the
        // SongResultsData that was handed to the constructor.
        song.SongTitle = Songs.TitleOf(song.SongId) ?? song.SongTitle;
        // Comes before the notifications, because IsRecordingNext reads WhyWait.
        WhyWait = TollNow();
        OnPropertiesChanged(nameof(SongTitle), nameof(ViewLyricsButtonText), nameof(CanSell), nameof(IsRecordingNext));
    }

    public void Close()
    {
        polling?.Stop();
        Shell.Leave(this);
    }

    /// <summary>Rates the song as it is by now: samples go in when it is written.</summary>
    public void Rate()
    {
        // MathF.Round takes a midpoint to the even number, so a stored 72.5 becomes 72.
        OverallQuality = song.SongId > 0 ? (int)MathF.Round(Db.ExecuteScalar<float>("SELECT WrittenQuality FROM Songs WHERE SongID = ?", song.SongId))
            : song.OverallQuality;
        // Finds the first band whose From is reached, which needs moods to run from the highest
        // From to the lowest. The int.MinValue in the last band guarantees a match, so the index
        // is never -1.
        var at = Array.FindIndex(moods, mood => OverallQuality >= mood.From);
        // The band reaches up to the From of the one above it. The top band ends at 101, so that
        // 100 still lies inside it, and the lowest starts at 0 instead of int.MinValue.
        var (from, to) = (Math.Max(moods[at].From, 0), at == 0 ? 101 : moods[at - 1].From);
        // Spreads the band evenly over its words. A quality of 78 lies between 70 and 85, so 8 * 5
        // / 15 gives step 2, "Quality". The clamp catches qualities below 0 or above 100.
        var step = Math.Clamp((OverallQuality - from) * moods[at].Words.Length / (to - from), 0, moods[at].Words.Length - 1);
        (MoodColor, MoodName) = (moods[at].Colors[step], moods[at].Words[step]);
        var (luck, next) = SongAdvice.For(song);
        // Either half may be empty; Trim then removes the space left at the edge.
        Advice = $"{luck} {next}".Trim();
        OnPropertyChanged(nameof(MoodColorBrush));
    }

    protected override void Dispose(bool disposing)
    {
        // Also stops the routine for a card that is disposed without going through Close.
        polling?.Stop();
        base.Dispose(disposing);
    }

    private IEnumerator WaitForLyrics()
    {
        // Asks again every BetweenLooks seconds of real time until the service no longer reports
        // the song.
        while (LyricsService.IsSongGeneratingLyrics(song.SongId))
            yield return Wait.RealSeconds(BetweenLooks);
        IsGeneratingLyrics = false;
        // Writing can also end without a text; then the button is freed but no success is
        // announced.
        if (HasLyrics)
            XamlManager.MainViewModel?.ShowSuccessToast("AI lyrics generated! Click 'View Lyrics' to see them.");
    }

    /// <summary>Once the song is for sale, nothing is left to decide.</summary>
    private void Sell()
    {
        var listing = new ListSongDialogViewModel(song.SongId);
        listing.Closed += (_, _) =>
        {
            // CanSell is read anew here, so a dialog closed without listing the song leaves the
            // card open.
            if (!CanSell)
                Close();
        };
        Shell.Open(listing);
    }

    private void Record()
    {
        AfterTurn.Record(song.SongId);
        if (GameManager.currentState != GameManager.State.Running)
            XamlManager.MainViewModel?.ShowInfoToast("You'll get to the studio once this activity is over.");
        Close();
    }

    /// <summary>
    /// Empty while the song can be sold, or when creativity reaches FewIdeas. Otherwise TollAhead
    /// words the loss for this genre at the quality of a recording session.
    /// </summary>
    private string TollNow() => CanSell || Attributes.creativity >= Performance.FewIdeas ? ""
        : Performance.TollAhead([Genre], new SessionPlan("Recording").Quality, "of quality if you record now");

    private List<SongTraitViewModel> LoadTraits()
    {
        try
        {
            // A song without an id or a row has no traits. A trait that rests on another column
            // needs that column in this SELECT.
            return song.SongId > 0 && Db.QueryFirstRecord<Songs>("""
                SELECT isSmashHit, isFlop, isViral, isOneHitWonder, ownsMasters, tBoost FROM Songs WHERE SongID = ?
                """, song.SongId) is { } row ? [.. SongTraitViewModel.FromFlags(row)] : [];
        }
        catch (Exception e)
        {
            // Traits are an extra: a failed read is logged and the card opens without them.
            Log.Fault("[SongResults] Error loading song traits", e);
            return [];
        }
    }
}
