/*
 * Shows a song's lyrics and details without letting them be edited, where LoadSong fills the
 * properties, their setters notify the view, and the text can be copied while there is any.
 */
namespace KEL;

/// <summary>A song's lyrics, to be read.</summary>
public sealed class LyricsViewerViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel main;

    public LyricsViewerViewModel(MainViewModel main)
    {
        this.main = main;
        CloseCommand = new DelegateCommand(Close);
        // The condition is read anew whenever the LyricsText setter raises CanExecuteChanged. The
        // command must exist before LoadSong runs, because that setter calls it.
        CopyLyricsCommand = new DelegateCommand(CopyLyrics, () => HasLyrics);
    }

    public string SongTitle { get; private set => SetProperty(ref field, value); } = "";
    public string ArtistName { get; private set => SetProperty(ref field, value); } = "";
    public string Genre { get; private set => SetProperty(ref field, value); } = "";
    public int LyricsQuality { get; private set => SetProperty(ref field, value); }
    public int MelodyQuality { get; private set => SetProperty(ref field, value); }

    public string LyricsText
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // Both are computed from LyricsText and raise nothing themselves, so the view learns
            // of them only here. An unchanged text ends before this.
            OnPropertiesChanged(nameof(HasLyrics), nameof(HasNoLyrics));
            CopyLyricsCommand.RaiseCanExecuteChanged();
        }
    } = "";

    /// <summary>
    /// A text of nothing but spaces or line breaks counts as no lyrics, which also disables
    /// copying.
    /// </summary>
    public bool HasLyrics => !string.IsNullOrWhiteSpace(LyricsText);
    public bool HasNoLyrics => !HasLyrics;
    public DelegateCommand CloseCommand { get; }
    public DelegateCommand CopyLyricsCommand { get; }

    public void LoadSong(string songTitle, string artistName, string genre, string? lyricsText, int lyricsQuality, int melodyQuality)
    {
        (SongTitle, ArtistName, Genre, LyricsText) = (songTitle, artistName, genre, lyricsText ?? "");
        (LyricsQuality, MelodyQuality) = (lyricsQuality, melodyQuality);
    }

    public void CopyLyrics() => SongText.Copy(main, LyricsText, "LyricsViewerViewModel");
    public void Close() => Shell.Leave(this);
}
