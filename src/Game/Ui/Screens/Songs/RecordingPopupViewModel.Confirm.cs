/*
 * Confirms or cancels the recording session that the rest of the class puts together. Confirming
 * stores the session in GameManager, marks its songs in the career database, and then starts an
 * activity item that carries the cost and the days. The popup hides before either event is raised.
 */
namespace KEL;

/// <summary>Hands the session to the turn, which takes the money and records the songs.</summary>
public sealed partial class RecordingPopupViewModel
{
    private void ExecuteConfirm()
    {
        // Selected builds a new list at each read, so it is read once and songs serves for all the
        // steps below.
        if (Selected is not { Count: > 0 } songs || studio is null || producer is null)
        {
            Log.Warn("[RecordingPopupViewModel] No tracks selected!");
            return;
        }
        // A session without a format is booked under the general name.
        var format = string.IsNullOrEmpty(Format) ? GeneralRecording : Format;
        GameManager.releaseTempData = new ReleaseTempData
        {
            ReleaseType = format,
            StudioName = studio.Name,
            ProducerName = producer.Name,
            ProducerID = producer.ProducerID,
            TotalCost = totalCost,
            SongIDs = songs.ConvertAll(song => song.SongID),
            Genres = [.. songs.Select(song => song.Genre).Where(genre => genre != "")],
            TrackOrders = songs.Select((song, at) => (song.SongID, at)).ToDictionary(entry => entry.SongID, entry => entry.at + 1),
        };
        // The marks must be in the database before ProcessItem starts the activity.
        MarkSongs(songs, producer);
        (GameManager.preMenuVariable1, GameManager.preMenuVariable2, GameManager.preMenuVariable3) = (format, studio.Name, producer.Name);

        UIMaster.ResumeGame();
        UIMaster.ClearActiveItem();
        var item = new SceneObject("ActivityItem", UIMaster.ActiveButton).Add<Item>();
        item.ItemTag = "Recording";
        // The plain mean of both qualities: 70 and 80 give 75.
        item.tVar = (studio.Quality + producer.Quality) * 0.5f;
        // Negative, because the cost is an expense.
        item.ItemCost = -totalCost;
        item.lastMenu = item.finalEvent = true;
        item.messageList = ["Recording"];
        item.DaysToIncrease = 7;
        item.ProcessItem();

        Hide();
        OnRecordingConfirmed?.Invoke(this, new RecordingConfirmedEventArgs
        {
            SelectedTracks = songs,
            RecordingStudio = studio.Entry,
            Producer = producer.Entry,
            ProducerID = producer.ProducerID,
            TotalCost = totalCost,
            CompletionWeek = CompletionWeekNumber,
            CompletionYear = CompletionYear,
        });
    }

    private static void MarkSongs(List<RecordingTrack> songs, SessionChoice producer)
    {
        // Clears the marks of earlier sessions, whatever their band, so that the songs marked
        // below are the only ones. RecordingResultsViewModel later finds the session by Recording
        // = 1 and sorts it by tempOrder.
        Career.Execute("UPDATE Songs SET Recording = 0, tempOrder = 0 WHERE Recording <> 0 OR tempOrder <> 0");
        // The order starts at 1, as in TrackOrders above. A producer whose ID isn't above 0 is
        // stored with a null ID and just the name.
        for (var at = 0; at < songs.Count; at++)
            Career.Execute("UPDATE Songs SET Recording = 1, tempOrder = ?, ProducerID = ?, ProducerName = ? WHERE SongID = ?",
                at + 1, producer.ProducerID > 0 ? producer.ProducerID : null, producer.Name, songs[at].SongID);
    }

    private void ExecuteCancel()
    {
        Log.Info("[RecordingPopupViewModel] Cancel called");
        Hide();
        OnCancelled?.Invoke(this, EventArgs.Empty);
        UIMaster.ResumeGame();
    }
}
