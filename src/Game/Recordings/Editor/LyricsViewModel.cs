namespace KEL;

/// <summary>
/// A song's lyrics, and above them its title and its cover. With a service behind the game the song can be recorded, too: the
/// other parts of this class are the studio.
/// </summary>
public sealed partial class LyricsViewModel(MainViewModel main) : ViewModelBase, IFullScreenDialog
{
    private readonly List<DelegateCommand> commands = [];
    private bool hasChanges;

    public int SongId { get; private set; }
    public string SongTitle { get; private set => SetProperty(ref field, value); } = "";
    public string ArtistName { get; private set; } = "";
    public string Genre { get; private set; } = "";
    public string Subject { get; private set; } = "";
    public string Theme { get; private set; } = "";
    public int SongLengthSeconds { get; private set; }
    public int EnergyLevel { get; private set; }
    public int LyricsQuality { get; private set; }
    public int MelodyQuality { get; private set; }

    /// <summary>The song is the player's own, whoever wrote it.</summary>
    public bool IsPlayerWritten { get; private set; }

    public string LyricsText
    {
        get;
        set
        {
            if (!SetProperty(ref field, value ?? ""))
                return;
            hasChanges = true;
            RefreshStudioCommands();
        }
    } = "";

    /// <summary>An emptied text isn't saved: closing keeps the one before.</summary>
    public bool CanSave => IsPlayerWritten && hasChanges && HasLyrics;
    public bool HasLyrics => !string.IsNullOrWhiteSpace(LyricsText);

    /// <summary>While somebody else writes them, nothing typed can get lost.</summary>
    public bool IsReadOnly => !IsPlayerWritten || IsGenerating;

    public DelegateCommand CloseCommand => field ??= new(Close);
    public DelegateCommand SaveCommand => field ??= Command(SaveLyrics, () => CanSave);
    public DelegateCommand CopyLyricsCommand => field ??= Command(CopyLyrics, () => HasLyrics);

    public void LoadSong(int songId, string title, string artist, string genre, string subject, string theme, int lengthSeconds, int energyLevel,
        int lyricsQuality, int melodyQuality, bool isPlayerWritten, string? existingLyrics, bool initializeRecordings)
    {
        (SongId, SongTitle, ArtistName, Genre, Subject, Theme) = (songId, title, artist, genre, subject, theme);
        (SongLengthSeconds, EnergyLevel, LyricsQuality, MelodyQuality, IsPlayerWritten) = (lengthSeconds, energyLevel, lyricsQuality, melodyQuality, isPlayerWritten);
        LyricsText = existingLyrics ?? "";
        hasChanges = false;
        if (initializeRecordings)
            LoadStudio();
        Log.Info($"[LyricsViewModel] Loaded song: {title} (ID: {songId}, IsPlayerWritten: {isPlayerWritten}, Lyrics: {lyricsQuality}, Melody: {melodyQuality}, Energy: {energyLevel})");
    }

    public void SaveLyrics()
    {
        if (!IsSongContextCurrent)
            return;
        try
        {
            KeepLyrics();
            GameManager.SaveGame();
            main.ShowSuccessToast("Lyrics saved successfully!");
            PushLocalLyricsToStudio(LyricsText);
        }
        catch (Exception failure)
        {
            Log.Error("[LyricsViewModel] Error saving lyrics: " + failure.Message);
            main.ShowErrorToast("Failed to save lyrics. Please try again.");
        }
    }

    public void CopyLyrics() => SongText.Copy(main, LyricsText, nameof(LyricsViewModel));

    public void Close()
    {
        ShutdownStudio();
        Shell.Leave(this);
    }

    protected override void Dispose(bool disposing)
    {
        ShutdownStudio();
        base.Dispose(disposing);
    }

    private void KeepLyrics()
    {
        SongText.Write(studioDatabase!, SongId, LyricsText);
        hasChanges = false;
        RefreshStudioCommands();
    }

    private DelegateCommand Command(Action execute, Func<bool> canExecute)
    {
        var command = new DelegateCommand(() =>
        {
            if (canExecute())
                execute();
        }, canExecute);
        commands.Add(command);
        return command;
    }
}
