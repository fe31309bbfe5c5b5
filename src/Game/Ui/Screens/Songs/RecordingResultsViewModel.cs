/*
 * Presents the songs of a finished recording session with their quality, and offers to go on to
 * the release. LoadRecordingResults takes the qualities of studio and producer, reads the songs
 * from the career database and derives the total, from which the rating and its colour follow.
 * Loading also clears the session marks on the songs, so it changes the database. Both commands
 * end in Close, which raises Closed.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What came of a recording session. The turn waits until it closes.</summary>
public sealed class RecordingResultsViewModel : ViewModelBase
{
    private float studioQuality, producerQuality;

    public RecordingResultsViewModel()
    {
        CloseCommand = new DelegateCommand(Close);
        // The condition reads a collection that fills later, so LoadRecordingResults has to ask
        // for a new check once the songs are in.
        ReleaseCommand = new DelegateCommand(Release, () => RecordedSongs.Count > 0 && !LaterAttribute.Marks(XamlManager.ShowReleaseWizardPopup));
    }

    public event EventHandler? Closed;

    public ObservableCollection<RecordedSongData> RecordedSongs { get; } = [];
    public bool IsVisible { get; private set => SetProperty(ref field, value); }
    public string StudioName { get; private set => SetProperty(ref field, value); } = "";
    public string ProducerName { get; private set => SetProperty(ref field, value); } = "";

    public float OverallStudioQuality
    {
        get => studioQuality;
        private set
        {
            if (SetProperty(ref studioQuality, value)) OnPropertyChanged(nameof(StudioQualityPercent));
        }
    }

    public float OverallProducerQuality
    {
        get => producerQuality;
        private set
        {
            if (SetProperty(ref producerQuality, value)) OnPropertyChanged(nameof(ProducerQualityPercent));
        }
    }

    public float TotalQuality
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value)) return;
            // All of these are computed from TotalQuality and have no notice of their own; a new
            // derived property must be added to this list.
            foreach (var name in (string[])[nameof(TotalQualityPercent), nameof(TotalQualityNumber), nameof(QualityRating), nameof(QualityColor), nameof(QualityColorBrush)]) OnPropertyChanged(name);
        }
    }

    /// <summary>
    /// The cast cuts and doesn't round, so 89.9 shows as 89%.
    /// </summary>
    public string StudioQualityPercent => $"{(int)studioQuality}%";
    public string ProducerQualityPercent => $"{(int)producerQuality}%";
    public string TotalQualityPercent => $"{(int)TotalQuality}%";
    public int TotalQualityNumber => (int)TotalQuality;
    public string Band => GameManager.bandName;
    public string Session => $"{StudioName} • {ProducerName}";
    public string QualityRating => Rating.Word;
    public string QualityColor => Rating.Color;
    public Paint QualityColorBrush => ColorToBrushConverter.Convert(QualityColor);
    public int RecordedSongsCount => RecordedSongs.Count;
    public string RecordedSongsText => $"{RecordedSongsCount} song{(RecordedSongsCount == 1 ? "" : "s")} recorded";
    public DelegateCommand CloseCommand { get; }

    /// <summary>Leads on to the release, as soon as the week allows it.</summary>
    public DelegateCommand ReleaseCommand { get; }

    /// <summary>
    /// Uses the same cut number as the display, so word and percentage agree: 89.9 counts as 89 and
    /// is Excellent. The first arm that fits wins, so the limits must stay in falling order.
    /// </summary>
    private (string Word, string Color) Rating => (int)TotalQuality switch
    {
        >= 90 => ("Exceptional", "#10B981"),
        >= 80 => ("Excellent", "#3B82F6"),
        >= 70 => ("Great", "#8B5CF6"),
        >= 60 => ("Good", "#06B6D4"),
        >= 50 => ("Average", "#FBBF24"),
        >= 40 => ("Below Average", "#F59E0B"),
        _ => ("Poor", "#EF4444"),
    };

    private static DataService Career => GameManager.PlayerDataService;

    /// <summary>
    /// The parameters hide the fields of the same names, so the setters, with their notices, are
    /// what store the values.
    /// </summary>
    public void LoadRecordingResults(string studioName, string producerName, float studioQuality, float producerQuality)
    {
        (StudioName, ProducerName, OverallStudioQuality, OverallProducerQuality) = (studioName, producerName, studioQuality, producerQuality);
        try
        {
            LoadSongs();
        }
        catch (Exception e)
        {
            Log.Error("[RecordingResultsViewModel] Error loading recorded songs: " + e.Message);
        }
        // Songs of 70 and 81 give 75.5. Without songs, also after a failed load, the mean of
        // studio and producer stands in: 60 and 70 give 65.
        TotalQuality = RecordedSongs.Count > 0 ? (float)RecordedSongs.Average(song => song.RecordingQuality) : (studioQuality + producerQuality) / 2;
        OnPropertyChanged(nameof(RecordedSongsCount));
        OnPropertyChanged(nameof(RecordedSongsText));
        ReleaseCommand.RaiseCanExecuteChanged();
    }

    public void Show() => IsVisible = true;

    public void Close()
    {
        // Hidden before the event, so that subscribers find IsVisible already false.
        IsVisible = false;
        Closed?.Invoke(this, EventArgs.Empty);
    }

    private void Release()
    {
        // The wizard is handed to AfterTurn before Close, so that it is in place when the
        // subscribers of Closed run.
        AfterTurn.Do(XamlManager.ShowReleaseWizardPopup);
        Close();
    }

    /// <summary>The songs of the session, which is over with this; without any, those recorded last.</summary>
    private void LoadSongs()
    {
        const string columns = "SELECT SongID, Song, Genre, RecordedQuality FROM Songs WHERE Band = ? AND Recorded = 1";
        // Recording and tempOrder were written by MarkSongs when the session was confirmed, so the
        // songs appear in the order booked, up to 20 of them.
        var songs = Career.Query<Songs>(columns + " AND Recording = 1 ORDER BY tempOrder ASC, SongID DESC LIMIT 20", GameManager.bandName);
        // With no marked songs, up to ten recorded ones with the highest IDs are shown instead.
        if (songs.Count == 0) songs = Career.Query<Songs>(columns + " ORDER BY SongID DESC LIMIT 10", GameManager.bandName);
        if (songs.Count == 0) Log.Warn("[RecordingResultsViewModel] No recorded songs found in database");
        // The quality is cut to a whole number here, before the average is taken: 75.9 counts as
        // 75.
        foreach (var song in songs) RecordedSongs.Add(new RecordedSongData(song.SongID, song.Song ?? "", song.Genre ?? "", (int)song.RecordedQuality));
        // Must follow the first query, which depends on the mark. Loading again after this finds
        // no marked songs and takes the fallback. If a query throws, this line is skipped and the
        // marks remain.
        Career.Execute("UPDATE Songs SET Recording = 0 WHERE Band = ? AND Recording = 1", GameManager.bandName);
    }
}

public sealed record RecordedSongData(int SongId, string SongTitle, string Genre, int RecordingQuality)
{
    public string QualityRating => Rating.Word;
    public string QualityColor => Rating.Color;

    /// <summary>
    /// A single song is rated on a different scale from the session: 82 is Great here but Excellent
    /// as a TotalQuality, so the two tables can't be merged without changing results.
    /// </summary>
    private (string Word, string Color) Rating => RecordingQuality switch
    {
        >= 85 => ("Exceptional", "#10B981"),
        >= 70 => ("Great", "#3B82F6"),
        >= 55 => ("Good", "#FBBF24"),
        >= 40 => ("Fair", "#F59E0B"),
        _ => ("Needs Work", "#EF4444"),
    };
}
