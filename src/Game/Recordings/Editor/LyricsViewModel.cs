namespace KEL;

/// <summary>A song's lyrics, and above them its title and its cover.</summary>
public sealed partial class LyricsViewModel : ViewModelBase, IFullScreenDialog
{
    private readonly MainViewModel main;
    private bool hasChanges;

    public LyricsViewModel(MainViewModel main)
    {
        this.main = main;
        CloseCommand = new DelegateCommand(Close);
        SaveCommand = new DelegateCommand(SaveLyrics, () => CanSave);
        CopyLyricsCommand = new DelegateCommand(CopyLyrics, () => CanCopyLyrics);
        EditStudioTitleCommand = new DelegateCommand(EditStudioTitle, () => CanEditStudioTitle);
        SaveStudioTitleCommand = new DelegateCommand(SaveStudioTitle, () => CanEditStudioTitle && StudioSongMetadata.ValidateTitle(EditedStudioTitle) is null);
        CancelStudioTitleCommand = new DelegateCommand(() => (IsEditingStudioTitle, StudioCardMessage) = (false, ""));
        ChangeStudioCoverCommand = new DelegateCommand(ChangeStudioCover, () => CanChangeStudioCover);
    }

    public int SongId { get; private set => SetProperty(ref field, value); }
    public string SongTitle { get; private set => SetProperty(ref field, value); } = "";
    public string ArtistName { get; private set => SetProperty(ref field, value); } = "";
    public string Genre { get; private set => SetProperty(ref field, value); } = "";
    public string Subject { get; private set => SetProperty(ref field, value); } = "";
    public string Theme { get; private set => SetProperty(ref field, value); } = "";
    public int SongLengthSeconds { get; private set => SetProperty(ref field, value); }
    public int EnergyLevel { get; private set => SetProperty(ref field, value); }
    public int LyricsQuality { get; private set => SetProperty(ref field, value); }
    public int MelodyQuality { get; private set => SetProperty(ref field, value); }

    /// <summary>The song is the player's own, whoever wrote it.</summary>
    public bool IsPlayerWritten { get; private set => SetProperty(ref field, value); }

    public string LyricsText
    {
        get;
        set
        {
            if (!SetProperty(ref field, value ?? "")) return;
            hasChanges = true;
            RefreshStudioCommands();
        }
    } = "";

    /// <summary>An emptied text isn't saved: closing keeps the one before.</summary>
    public bool CanSave => IsPlayerWritten && hasChanges && !string.IsNullOrWhiteSpace(LyricsText);
    public bool CanCopyLyrics => !string.IsNullOrWhiteSpace(LyricsText);

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand SaveCommand { get; }
    public DelegateCommand CopyLyricsCommand { get; }

    public void LoadSong(int songId, string title, string artist, string genre, string subject, string theme, int lengthSeconds, int energyLevel,
        int lyricsQuality, int melodyQuality, bool isPlayerWritten, string? existingLyrics, bool initializeRecordings)
    {
        (SongId, SongTitle, ArtistName, Genre, Subject, Theme) = (songId, title, artist, genre, subject, theme);
        (SongLengthSeconds, EnergyLevel, LyricsQuality, MelodyQuality, IsPlayerWritten) = (lengthSeconds, energyLevel, lyricsQuality, melodyQuality, isPlayerWritten);
        LyricsText = existingLyrics ?? "";
        hasChanges = false;
        if (initializeRecordings) LoadStudio();
        Log.Info($"[LyricsViewModel] Loaded song: {title} (ID: {songId}, IsPlayerWritten: {isPlayerWritten}, Lyrics: {lyricsQuality}, Melody: {melodyQuality}, Energy: {energyLevel})");
    }

    public void SaveLyrics()
    {
        if (!IsSongContextCurrent) return;
        try
        {
            KeepLyrics();
            GameManager.SaveGame();
            main.ShowSuccessToast("Lyrics saved successfully!");
        }
        catch (Exception failure)
        {
            Log.Error("[LyricsViewModel] Error saving lyrics: " + failure.Message);
            main.ShowErrorToast("Failed to save lyrics. Please try again.");
        }
    }

    public void CopyLyrics() => SongText.Copy(main, LyricsText, "LyricsViewModel");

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
}
