/*
 * Opens a song's lyrics as a new screen, either for editing or for reading. Both ways go through
 * OpenSong, which reads the song's row, lets the caller's delegate build the view model and hands
 * that to the Shell. A missing row or an exception ends in a log entry and an error toast, so a
 * caller gets no result and has to look at the active dialog to learn whether the screen opened.
 */
namespace KEL;

/// <summary>A song's lyrics open over whatever led to them, and give it back.</summary>
public partial class MainViewModel
{
    public void ShowSongStudio(int songId) => ShowLyricsView(songId);

    public void ShowLyricsView(int songId) => OpenSong(songId, "editor", song =>
    {
        // An id below 1 means no theme, and an id without a name is treated the same: both give an
        // empty string.
        var theme = song.ThemeID < 1 ? "" : Theme.NameOf(song.ThemeID) ?? "";
        var editor = new LyricsViewModel(this);
        editor.LoadSong(songId, song.Song ?? "", song.Band ?? "", song.Genre ?? "", song.Subject ?? "", theme,
            song.SongLength, song.Energy, song.Lyrics, song.Melody, song.Player, SongText.Read(songId), true);
        return editor;
    });

    public void ShowLyricsViewer(int songId) => OpenSong(songId, "viewer", song =>
    {
        var viewer = new LyricsViewerViewModel(this);
        viewer.LoadSong(song.Song ?? "", song.Band ?? "", song.Genre ?? "", SongText.Read(songId), song.Lyrics, song.Melody);
        return viewer;
    });

    /// <summary>
    /// The delegate runs inside the try, so a failure while it reads the lyrics or loads the view
    /// model is caught before the Shell opens anything.
    /// </summary>
    private void OpenSong(int songId, string screen, Func<Songs, ViewModelBase> create)
    {
        try
        {
            var song = Db.QueryFirstRecord<Songs>(
                "SELECT Song, Band, Genre, Subject, ThemeID, SongLength, Energy, Lyrics, Melody, Player FROM AllSongs WHERE SongID = ?", songId);
            if (song is not null)
            {
                Shell.Open(create(song));
                return;
            }
            Log.Error($"[MainViewModel] Song with ID {songId} not found");
            ShowErrorToast("Failed to load song. Please try again.");
        }
        catch (Exception failure)
        {
            Log.Fault($"[MainViewModel] Error showing the lyrics {screen}", failure);
            ShowErrorToast($"Failed to open lyrics {screen}. Please try again.");
        }
    }
}
