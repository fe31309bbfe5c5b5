/*
 * Backs the lyrics editor with properties and commands and passes the work on to a StudioSound, a
 * LyricsWriter and a StudioSession, which all share one EditedSong. LoadSong fills that song and
 * can open a studio; when a helper reports a change, ShowAnew has the view read everything again.
 * Watch runs beside an open session, asks about its takes and replaces it when the account
 * changes. Closing ends the session but not this object, which can begin another in ComeBack.
 */
using System.Collections;

namespace KEL;

/// <summary>
/// A song's lyrics, and above them its title and its cover. With a service behind the game the song can be recorded, too: a
/// <see cref="StudioSession"/> does what the buttons here say.
/// </summary>
public sealed partial class LyricsViewModel : ViewModelBase, IFullScreenDialog
{
    private const int SecondsBetweenQuestions = 5;

    private readonly MainViewModel main;
    /// <summary>
    /// Filled by Command when a command property is first read; ShowAnew goes through it to refresh
    /// the buttons.
    /// </summary>
    private readonly List<DelegateCommand> commands = [];
    private readonly EditedSong song = new();
    private readonly StudioSound sound;
    private readonly LyricsWriter writer;
    private StudioSession studio;

    public LyricsViewModel(MainViewModel main)
    {
        this.main = main;
        sound = new(song, () => CanEditRecordingSettings, ShowAnew);
        // The studio doesn't exist yet and is replaced later, so the writer gets a function that
        // reads the field at the time of use.
        writer = new(main, song, () => studio!, ShowAnew);
        // Comes last because NewStudio hands on song and sound, which must both be set.
        studio = NewStudio();
    }

    public int SongId => song.Id;
    public string SongTitle => song.Title;
    public string ArtistName { get; private set; } = "";
    public string Genre => song.Genre;
    public string Subject => song.Subject;
    public string Theme => song.Theme;
    public int SongLengthSeconds => song.Seconds;
    public int EnergyLevel => song.Energy;
    public int LyricsQuality { get; private set; }
    public int MelodyQuality { get; private set; }
    public bool IsPlayerWritten => song.IsOwn;

    public string LyricsText
    {
        get => song.Text;
        set
        {
            // Null is taken as an empty text. The view is refreshed only if Type returns true.
            if (song.Type(value ?? ""))
                ShowAnew();
        }
    }

    public bool CanSave => song.CanSave;
    public bool HasLyrics => song.HasText;
    public bool IsGenerating => song.IsBeingWritten;

    /// <summary>While somebody else writes them, nothing typed can get lost.</summary>
    public bool IsReadOnly => !IsPlayerWritten || IsGenerating;

    public bool ShowGenerateAIButton => IsPlayerWritten && CloudAuthManager.CanSignIn;
    public bool CanGenerateAI => ShowGenerateAIButton && !IsGenerating && !IsOnCooldown();
    public string GenerateText => IsGenerating ? "Generating..." : "Write them for me";
    public string CooldownRemainingText => writer.Remaining;
    public bool ShowCooldownMessage => CooldownRemainingText != "";

    public DelegateCommand CloseCommand => field ??= new(Close);
    public DelegateCommand SaveCommand => field ??= Command(SaveLyrics, () => CanSave);
    public DelegateCommand CopyLyricsCommand => field ??= Command(CopyLyrics, () => HasLyrics);
    public DelegateCommand GenerateAILyricsCommand => field ??= Command(GenerateAILyrics, () => CanGenerateAI);

    public static string GetEnergyString(int energy) => $"{SongEnergy.LevelOf(energy)}";

    public void LoadSong(int songId, string title, string artist, string genre, string subject, string theme, int lengthSeconds, int energyLevel,
        int lyricsQuality, int melodyQuality, bool isPlayerWritten, string? existingLyrics, bool initializeRecordings)
    {
        (song.Id, song.Title, song.Genre, song.Subject, song.Theme) = (songId, title, genre, subject, theme);
        (song.Seconds, song.Energy, song.IsOwn) = (lengthSeconds, energyLevel, isPlayerWritten);
        (ArtistName, LyricsQuality, MelodyQuality) = (artist, lyricsQuality, melodyQuality);
        // The song is filled completely before LoadStudio, because the session works on this same
        // object.
        song.Show(existingLyrics ?? "");
        if (initializeRecordings)
            LoadStudio();
        Log.Info($"[LyricsViewModel] Loaded song: {title} (ID: {songId}, IsPlayerWritten: {isPlayerWritten}, Lyrics: {lyricsQuality}, Melody: {melodyQuality}, Energy: {energyLevel})");
    }

    public void SaveLyrics() => studio.SaveLyrics();
    public void CopyLyrics() => SongText.Copy(main, LyricsText, nameof(LyricsViewModel));
    public void GenerateAILyrics() => writer.Write();
    public bool IsOnCooldown() => writer.IsOnCooldown;

    public void LoadStudio()
    {
        // Each opening gets a new session. An earlier Watch holds on to its own session and ends
        // when that one is closed.
        studio = NewStudio();
        // Without a studio there is still the wait until lyrics can be asked for again.
        if (studio.Open() || !HasStudio && ShowGenerateAIButton)
            XamlRoutineRunner.Start(Watch(studio));
    }

    /// <summary>Every way out comes by here, some of them twice.</summary>
    public void ShutdownStudio() => studio.Close();

    public void Close()
    {
        ShutdownStudio();
        Shell.Leave(this);
    }

    /// <summary>What lay over the editor has closed.</summary>
    public override void ComeBack()
    {
        // A session that is still open goes on untouched. A closed one is replaced only in the
        // same career, as the loaded song belongs to that.
        if (!studio.IsOpen && studio.IsCareerCurrent)
            LoadStudio();
    }

    internal override void LeaveSlot() => ShutdownStudio();

    protected override void Dispose(bool disposing)
    {
        ShutdownStudio();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Song and sound are handed from session to session, which is why typed text and chosen
    /// settings outlast a change of account.
    /// </summary>
    private StudioSession NewStudio() => new(main, song, sound, ShowAnew, LeaveFor);

    /// <summary>The picker that led here has done its work, too.</summary>
    private void LeaveFor(Action open)
    {
        Close();
        // Looked up after Close, when the editor no longer lies on top. The call to open comes
        // last, so that neither step closes what it shows.
        if (main.ActiveDialog is PublishSongPickerViewModel picker)
            Shell.Leave(picker);
        open();
    }

    /// <summary>Begins anew when somebody signs in or out; what is typed stays.</summary>
    private IEnumerator Watch(StudioSession watched)
    {
        // Follows the session it was given and not the studio field, so closing that session ends
        // the loop even if a new one has taken its place.
        for (var second = 1; watched.IsOpen; second++)
        {
            if (!watched.IsCareerCurrent || !watched.IsAccountCurrent)
            {
                // The old session is closed in either case, but only a change of account in the
                // same career opens another. LoadStudio starts a Watch of its own, so this one has
                // to end.
                ShutdownStudio();
                if (watched.IsCareerCurrent)
                    LoadStudio();
                yield break;
            }
            yield return Wait.RealSeconds(1);
            // These can change as time passes without anybody calling ShowAnew, so they are
            // announced every second.
            OnPropertiesChanged(nameof(StudioMessage), nameof(IsPlaybackOn), nameof(OffersSong), nameof(CooldownRemainingText), nameof(ShowCooldownMessage));
            GenerateAILyricsCommand.RaiseCanExecuteChanged();
            // Counting starts at 1, so the questions fall on seconds 5, 10, 15. If the connection
            // is busy, that turn is skipped and the next comes five seconds later.
            if (second % SecondsBetweenQuestions == 0 && !watched.Connection.IsBusy)
                watched.Takes.Ask();
        }
    }

    private DelegateCommand Command(Action execute, Func<bool> canExecute)
    {
        // Checks the condition again on execution, as the state may have changed since the button
        // was last refreshed.
        var command = new DelegateCommand(() =>
        {
            if (canExecute())
                execute();
        }, canExecute);
        commands.Add(command);
        return command;
    }

    /// <summary>Nearly all that is shown depends on what the studio is doing.</summary>
    private void ShowAnew()
    {
        // An empty name tells the bindings that any property may have changed.
        OnPropertyChanged("");
        // Goes through a copy, because a view that reads a command property for the first time
        // meanwhile adds to the list.
        foreach (var command in commands.ToArray())
            command.RaiseCanExecuteChanged();
        foreach (var list in SoundSettings)
            list.AddCommand.RaiseCanExecuteChanged();
    }
}
