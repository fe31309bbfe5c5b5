/*
 * Downloads the selected take and reports the outcome in the studio's message. Begin relies on
 * CanBegin having been true, as it uses the selected take without checking it.
 */
namespace KEL;

/// <summary>Saves a copy of the take in front wherever the player wants it.</summary>
internal sealed class TakeDownload(StudioSession studio)
{
    private bool isBusy;

    public bool CanBegin => studio.Playback.CanPlayTake && !isBusy && RecordingDownloadPolicy.ValidId(studio.Takes.Selected!.recording_id);

    /// <summary>Another take is in front.</summary>
    public void Forget() => isBusy = false;

    public void Begin()
    {
        var take = studio.Takes.Selected!;
        isBusy = true;
        studio.Message = "Downloading recording…";
        if (!RecordingDownloadService.Ensure().Download(take.recording_id, studio.Song.Title, take.take_number, studio.Uid, IsWanted, End))
            End("A download is already open. Finish it, then try again.");

        bool IsWanted() => studio.IsCurrent && studio.Takes.Selected?.recording_id == take.recording_id;

        void End(string message)
        {
            // An answer for a take no longer in front is dropped. Forget has cleared isBusy by
            // then, and a newer download may have set it again.
            if (!IsWanted())
                return;
            isBusy = false;
            studio.Message = message;
        }
    }
}
