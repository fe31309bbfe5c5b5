/*
 * Lets the player choose a recorded song of the current band and takes them to its studio. The
 * account, career and band are captured when the picker opens, and the local functions compare
 * them with the running game before they act, because the picker may still be open when these
 * change. Songs go from the database into the picker at once, while their recording status follows
 * from a coroutine. A choice comes back through Select, and the empty state's button through
 * StartActivity.
 */
using System.Collections;

namespace KEL;

/// <summary>From a recorded song to the community: the picker opens the song's studio, and waits below it.</summary>
public partial class MainViewModel
{
    public void ShowPublishSongPicker()
    {
        if (ActiveDialog is PublishSongPickerViewModel || GameManager.PlayerDataService is not { } career)
            return;
        var (uid, gameId, band) = (SongRecordingService.CurrentUid, Attributes.gameID, GameManager.bandName);
        // Declared before it is built because the close callback captures the variable itself.
        PublishSongPickerViewModel picker = null!;
        picker = new(Songs(), band, Select, () => Shell.Leave(picker), StartActivity);
        picker.CameBack += () =>
        {
            // In the studio somebody may have signed in.
            uid = SongRecordingService.CurrentUid;
            picker.Offer(Songs());
            XamlRoutineRunner.Start(LoadStatus());
        };
        Shell.Open(picker);
        XamlRoutineRunner.Start(LoadStatus());

        // Songs that are not recorded yet are read as well: the picker tells from them whether to
        // suggest recording or writing.
        List<Songs> Songs() =>
            career.Query<Songs>("SELECT SongID, Song, Band, Genre, Player, Recorded FROM AllSongs WHERE Band = ? AND Player = 1 ORDER BY SongID DESC", band);
        bool IsSameCareer() => SongRecordingService.CurrentUid == uid && Attributes.gameID == gameId
            && GameManager.PlayerDataService == career && GameManager.bandName == band;
        // False while the studio lies over the picker, so late answers do not touch it then.
        bool IsWanted() => ActiveDialog == picker && IsSameCareer();

        // The studio knows the songs' recordings only once it knows the career.
        IEnumerator LoadStatus()
        {
            if (string.IsNullOrEmpty(uid))
                yield break;
            // The sync takes time, so the picker is checked again after it, and the same check
            // goes along for the answers still to come.
            yield return Wait.For(SongRecordingService.Ensure().SyncCurrentCareer(uid));
            if (IsWanted())
                picker.LoadRecordingStatus(SongRecordingService.Ensure(), uid, gameId, IsWanted);
        }

        // Gives true only when the studio really is on top, since ShowLyricsView reports a failure
        // by toast alone. The picker stays locked after true and can be used again after false.
        bool Select(int songId)
        {
            if (!IsSameCareer())
                return Refuse("Your career changed. Please reopen Publish a Song.");
            // The list may be older than the database, so the song is looked up once more before
            // it opens.
            if (career.QueryFirstRecord<Songs>("SELECT SongID FROM AllSongs WHERE SongID = ? AND Recorded = 1 AND Player = 1 AND Band = ?", songId, band) is null)
                return Refuse("Choose a recorded song from your current career.");
            ShowLyricsView(songId);
            (ActiveDialog as LyricsViewModel)?.SetStudioTab("Recording");
            return ActiveDialog is LyricsViewModel;
        }

        void StartActivity(string tag)
        {
            if (!IsSameCareer())
            {
                Refuse("Your career changed. Please reopen Publish a Song.");
                return;
            }
            Shell.Leave(picker);
            var activities = new ActivitiesViewModel();
            Shell.Open(activities);
            var entry = activities.Activities.FirstOrDefault(entry => entry.ActivityTag == tag);
            // If the activity is missing, disabled or has lastMenu set, nothing is clicked and the
            // player stays on the Activities screen.
            if (entry is { IsEnabled: true, MenuData.lastMenu: false })
                activities.ActivityClickCommand.Execute(entry);
        }

        bool Refuse(string message)
        {
            ShowErrorToast(message);
            return false;
        }
    }
}
