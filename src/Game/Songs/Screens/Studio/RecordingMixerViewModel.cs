namespace KEL;

/// <summary>
/// Closes a recording session: the player looks for the level at which each part sounds right.
/// The mix counts in place of the studio, and the songs are recorded with it.
/// </summary>
public sealed class RecordingMixerViewModel : ViewModelBase, IDialog
{
    private SessionOrder session = new();
    private Performance performance = new(0);
    private int producerSkill;
    private List<Songs> songs = [];

    /// <summary>How good the songs are without a mix, and whether a fader has moved.</summary>
    private float unmixed;
    private bool isMixed;

    public RecordingMixerViewModel()
    {
        ConfirmCommand = new DelegateCommand(Confirm);
        CancelCommand = new DelegateCommand(Skip);
    }

    /// <summary>How good the song has become.</summary>
    public event Action<float>? OnMixingComplete;

    public string MixerTitle => "RECORDING MIXER PRO";
    public string SkipText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>What the faders are worth as they stand.</summary>
    public string FinishText { get; private set => SetProperty(ref field, value); } = "Finish the mix";

    /// <summary>The one that is heard.</summary>
    public Songs? Song { get; private set => SetProperty(ref field, value); }

    public object[] AtDesk => SessionScene.AtDesk(session);
    public MixBoard Board { get; private set => SetProperty(ref field, value); } = new("", "", []);
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <param name="producerSkill">A better producer forgives more.</param>
    public void Initialize(SessionOrder session, int producerSkill)
    {
        (this.session, this.producerSkill, performance) = (session, producerSkill, new Performance(session.Quality));
        LoadSongs();
        Song = songs.FirstOrDefault();
        if (songs.Count > 0)
            SkipText = $"Skip the mix (quality {unmixed = Quality:0})";
        Board = new MixBoard("MIX QUALITY", $"{songs.Count} song(s) • {session.Studio}".WithPlurals(), BuildTracks());
        Board.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName != nameof(Board.OverallQuality))
                return;
            isMixed = true;
            Listen();
        };
        Listen();
    }

    /// <summary>How good the songs would be now.</summary>
    private float Quality => songs.Average(song => RecordingSession.QualityOf(song, performance.In(song.Genre)));

    private float MixValue => Performance.ValueOf((float)Board.OverallQuality, session.Quality, producerSkill);

    /// <summary>Until a fader has moved, the better of the faders and no mix counts.</summary>
    private void Listen()
    {
        performance.Mix = MixValue;
        if (songs.Count == 0)
            return;
        if (!isMixed && Quality < unmixed)
            performance.Mix = null;
        FinishText = $"Finish the mix (quality {Quality:0})";
    }

    public override void AnswerItself(Func<int, int> choose) => Confirm();

    private void LoadSongs()
    {
        Loop.Call(() => songs = RecordingSession.SongsOf(session.SongIDs), "[RecordingMixerViewModel] Error loading recorded songs");
        if (songs.Count == 0)
            Log.Warn("[RecordingMixerViewModel] No recorded songs to mix!");
    }

    private List<MixerTrackItem> BuildTracks()
    {
        if (songs.Count == 0)
            return [];
        var genre = songs.GroupBy(song => song.Genre ?? "Pop").MaxBy(group => group.Count())!.Key.ToLowerInvariant();
        var difficulty = Math.Clamp((150 - songs.Average(song => song.WrittenQuality)) / 100, 0.5, 1.5);
        var crucial = CrucialPart();
        return [.. PartsOf(genre).Select(part => new MixerTrackItem
        {
            TrackName = part,
            IsCrucialPart = part == crucial,
            DesiredValue = Rand.Int(30, 71),
            Tolerance = (part == crucial ? 3 : 7) * difficulty * (1 + producerSkill / 200.0),
        })];
    }

    private static string[] PartsOf(string genre)
    {
        bool Is(params string[] names) => names.Any(genre.Contains);
        return Is("rock", "metal", "punk") ? ["Vocals", "Guitar", "Bass", "Drums", "Keys"]
            : Is("hip", "rap", "trap") ? ["Vocals", "808s", "Bass", "Synth", "FX"]
            : Is("electronic", "edm", "house") ? ["Vocals", "Synth", "Drums", "Bass", "FX"]
            : Is("country", "folk") ? ["Vocals", "Guitar", "Fiddle", "Drums", "Bass"]
            : Is("jazz", "soul", "r&b") ? ["Vocals", "Piano", "Bass", "Drums", "Horns"]
            : ["Vocals", "Guitar", "Bass", "Drums", "Keys"];
    }

    /// <summary>What a song is about decides which part counts most.</summary>
    private string CrucialPart()
    {
        var theme = Theme.NameOf(songs[0].ThemeID)?.ToLowerInvariant() ?? "";
        bool Is(params string[] names) => names.Any(theme.Contains);
        return Is("love", "emotion") ? "Vocals"
            : Is("party", "dance") ? Rand.Int(0, 2) == 0 ? "Bass" : "Drums"
            : Is("rock", "rebel") ? "Guitar"
            : "Vocals";
    }

    private void Confirm() => Finish(performance.Mix ?? session.Quality);

    /// <summary>A song is recorded once: a better mix isn't lost to a slip.</summary>
    private void Skip()
    {
        if (isMixed && songs.Count > 0 && Quality >= unmixed + 1)
        {
            Shell.Question("Skip the mix?", $"Your mix will be lost: the quality will be {unmixed:0}, not {Quality:0}.",
                "Skip it", "Keep mixing", Cancel, isLoss: true);
        }
        else
        {
            Cancel();
        }
    }

    /// <summary>Without a mix it sounds as the band played and the studio allowed.</summary>
    private void Cancel()
    {
        performance.Mix = null;
        Finish(session.Quality);
    }

    private void Finish(float finalQuality)
    {
        RecordingSession.Record(session, performance);
        OnMixingComplete?.Invoke(finalQuality);
    }
}
