using System.Collections;

namespace KEL;

/// <summary>What came of a week in the studio. The turn waits until it closes.</summary>
public abstract class StudioResultsViewModel : ViewModelBase, IDialog
{
    private const float BetweenLooks = 0.5f;

    private readonly Routine? polling;

    protected StudioResultsViewModel()
    {
        CloseCommand = new DelegateCommand(Close);
        ReleaseCommand = new DelegateCommand(Release, () => RecordedSongs.Count > 0);
        polling = XamlRoutineRunner.Start(WaitForLyrics());
    }

    public string Band => GameManager.bandName;
    public string StudioName { get; protected init; } = "";
    public string ProducerName { get; protected init; } = "";
    public string Session => $"{StudioName} • {ProducerName}";
    public SessionScene Scene => field ??= SessionScene.Of(StudioName, ProducerName, TotalQuality);
    public IReadOnlyList<GeneralDiscItemModel> Sleeves =>
        [.. RecordedSongs.Select(song => new GeneralDiscItemModel { CoverTitle = song.SongTitle, Artist = Band, Genre = song.Genre })];

    /// <summary>The songs as they are now.</summary>
    public IReadOnlyList<RecordedSongData> RecordedSongs { get; protected set => SetProperty(ref field, value); } = [];

    /// <summary>0 to 100.</summary>
    public float TotalQuality { get; protected init; }

    public virtual int TotalQualityNumber => (int)MathF.Round(TotalQuality);
    public string QualityLabel => RecordedSongs.Count > 1 ? "Average song quality" : "Song quality";
    public string QualityRating => Rating.Word;
    public Paint QualityColorBrush => ColorToBrushConverter.Convert(Rating.Color);
    public virtual string RecordedSongsText => $"{RecordedSongs.Count} song(s) recorded".WithPlurals();

    /// <summary>What else changed; empty when nothing did.</summary>
    public string Notes { get; protected init; } = "";

    public DelegateCommand CloseCommand { get; }

    /// <summary>Leads on to the release, as soon as the week allows it.</summary>
    public DelegateCommand ReleaseCommand { get; }

    protected abstract (string Word, string Color) Rating { get; }

    /// <summary>What the songs are to come out as, and which of them: the best leads.</summary>
    protected virtual (string Format, IEnumerable<int> Songs) NextRelease =>
        ("Single", RecordedSongs.OrderByDescending(song => song.RecordingQuality * DecayModel.KnownAsSingle(song.SongId)).Take(1).Select(song => song.SongId));

    /// <summary>How a version made of an earlier recording is rated.</summary>
    protected (string, string) VersionRating => TotalQuality switch
    {
        >= 90 => ("Masterpiece", Tone.Good),
        >= 75 => ("Excellent", Tone.Good),
        >= 60 => ("Good", Tone.Plain),
        >= 45 => ("Average", Tone.Waiting),
        _ => ("Poor", Tone.Bad),
    };

    /// <summary>A song may bear another title by now.</summary>
    public override void ComeBack() => RecordedSongs =
        [.. RecordedSongs.Select(song => song with { SongTitle = Songs.TitleOf(song.SongId) ?? song.SongTitle })];

    public void Close() => Shell.Leave(this);

    protected override void Dispose(bool disposing)
    {
        polling?.Stop();
        base.Dispose(disposing);
    }

    /// <summary>With its lyrics a song opens.</summary>
    private IEnumerator WaitForLyrics()
    {
        yield return null;
        if (!RecordedSongs.Any(song => song.IsGeneratingLyrics))
            yield break;
        while (RecordedSongs.Any(song => song.IsGeneratingLyrics))
            yield return Wait.RealSeconds(BetweenLooks);
        ComeBack();
    }

    private void Release()
    {
        var (format, songs) = NextRelease;
        AfterTurn.Do(() => XamlManager.ShowReleaseWizardFor(format, songs));
        Close();
    }
}

/// <param name="OriginalQuality">Of the recording that this one was made from; none for a first one.</param>
public sealed record RecordedSongData(int SongId, string SongTitle, string Genre, int RecordingQuality, int? OriginalQuality = null)
{
    public string QualityRating => OriginalQuality is { } before ? $"{(RecordingQuality >= before ? "+" : "")}{RecordingQuality - before}" : Rating.Word;
    public string QualityColor => OriginalQuality is { } before ? RecordingQuality >= before ? Tone.Good : Tone.Bad : Rating.Color;

    /// <summary>What the quality is made of; the genre where that isn't known.</summary>
    public string Detail { get; init; } = Genre;

    /// <summary>Somebody is writing the song's lyrics: until then its studio stays closed.</summary>
    public bool IsGeneratingLyrics => LyricsService.IsSongGeneratingLyrics(SongId);

    public string? Status => IsGeneratingLyrics ? "Lyrics on their way" : null;

    public DelegateCommand OpenStudioCommand { get; } = new(() => XamlManager.MainViewModel?.ShowSongStudio(SongId),
        () => !LyricsService.IsSongGeneratingLyrics(SongId));

    private (string Word, string Color) Rating => RecordingQuality switch
    {
        >= 85 => ("Exceptional", Tone.Good),
        >= 70 => ("Great", Tone.Plain),
        >= 55 => ("Good", Tone.Fair),
        >= 40 => ("Fair", Tone.Waiting),
        _ => ("Needs Work", Tone.Bad),
    };
}
