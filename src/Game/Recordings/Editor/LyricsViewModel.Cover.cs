/*
 * Looks after the song's cover file on the device and its smaller copy in the cloud. A picked
 * image goes through ChangeStudioCover, TakeCover and KeepCover, and is offered to the cloud by
 * SelectCloudCover once the file is written. OpenCloudCover sets up the cloud's state, whose
 * changes arrive in CloudCoverChanged; that decides whether LoadCloudCover must fetch a picture to
 * show or to keep. The flags isUploading and takesCloudCover carry the reason for a change across
 * these delayed steps, and CloseCloudCover clears them.
 */
namespace KEL;

// The song's cover lies on this device, where everybody finds it. A service keeps a small copy for the song's recordings.
public sealed partial class LyricsViewModel
{
    private const int CloudCoverSide = 512, LargestCloudCover = 73_728;
    private const string NotSaved = "Couldn’t save the cover. Please try again.";

    private StudioSongCover? cloudCover;
    private ZorezOruziProfileImageScope? coverImages;
    /// <summary>
    /// The address last dealt with, so that a repeated notice about the same cover doesn't load it
    /// again. Null while a choice from here is pending.
    /// </summary>
    private string? displayedCloudCover;

    /// <summary>The cloud's cover is the one that is uploaded from here, or shall take the place of this device's.</summary>
    private bool isUploading, takesCloudCover;

    /// <summary>A cover from another device; none while the song's own shows.</summary>
    public ImageSource? StudioCoverSource { get; private set => SetProperty(ref field, value); }

    /// <summary>
    /// Without a current studio, ownership and a free picker are enough. With one, it must also be
    /// idle with nothing pending, and an existing cloud state must be known unless the song isn't
    /// kept yet.
    /// </summary>
    public bool CanChangeStudioCover => IsSongContextCurrent && ownsStudioSong && !coverPickerBusy &&
        (!IsStudioCurrent || !studioBusy && pending is null && (cloudCover is null || IsCoverKnown || !StudioSongMetadata.IsKept(SongId)));

    public string CoverStatus => cloudCover?.Message ?? "";
    public bool ShowCoverStatus => !HasCoverConflict && CoverStatus != "";
    public bool HasCoverConflict => cloudCover is { Conflict: true };
    /// <summary>
    /// Two cases offer saving: a choice is still pending, or the cloud is known to have no cover
    /// while a file lies on the device.
    /// </summary>
    public bool ShowSaveCover => cloudCover is { Conflict: false } cover && (cover.Pending is not null || cover.Saved is { cover_url: null } && File.Exists(StudioSongMetadata.CoverPath(SongId)));
    public bool ShowResetCover => cloudCover is { Saved.cover_url: not null, Pending: null };
    /// <summary>
    /// From revision 1 on no local path is given. At revision 0, or while the cloud's state is
    /// unknown, it is the path on the device, whether or not a file is there.
    /// </summary>
    public string? StudioPlaybackCoverPath => cloudCover?.Saved is { revision: > 0 } ? null : StudioSongMetadata.CoverPath(SongId);

    public DelegateCommand ChangeStudioCoverCommand => field ??= Command(ChangeStudioCover, () => CanChangeStudioCover);
    /// <summary>
    /// With a choice pending, saving means trying again and needs CanRetry; without one it starts
    /// from the file on the device.
    /// </summary>
    public DelegateCommand SaveCloudCoverCommand => field ??= Command(SaveCloudCover, () => IsCoverKnown && cloudCover is { Conflict: false, Blocked: false } cover && (cover.Pending is null || cover.CanRetry));
    public DelegateCommand ResetCloudCoverCommand => field ??= Command(ResetCloudCover, () => IsCoverKnown && ShowResetCover);
    public DelegateCommand KeepMyCoverCommand => field ??= Command(() => cloudCover!.KeepMine(), () => IsCoverKnown && HasCoverConflict);
    public DelegateCommand UseCloudCoverCommand => field ??= Command(UseCloudCover, () => IsCoverKnown && HasCoverConflict);

    private bool IsCoverKnown => IsStudioCurrent && cloudCover is { Busy: false, Saved: not null };

    private void OpenCloudCover()
    {
        // Closing first disposes the old images and clears both flags, and leaves everything
        // closed if no studio is current.
        CloseCloudCover();
        if (!IsStudioCurrent)
            return;
        var (uid, lifetime, song, career) = (studioUid, studioLifetime, SongId, studioCareer);
        // The lifetime is compared with the copy taken above, so an answer meant for an earlier
        // opening doesn't count, even if a studio is current again.
        bool IsCurrent() => IsStudioCurrent && lifetime == studioLifetime;
        cloudCover = new(StudioSongCover.JournalPath(Folders.Data, uid, studioEnvironment, career, GameManager.savefileNum, song),
            (method, body, done) => SongRecordingService.Ensure().Cover(method, career, song, body, uid, done), IsCurrent, CloudCoverChanged);
        // A choice can be pending as soon as the state is made; it counts as this device's upload
        // from the start.
        isUploading = cloudCover.Pending is not null;
        coverImages = new(uid, IsCurrent, premultiply: true);
    }

    private void CloseCloudCover()
    {
        coverImages?.Dispose();
        (cloudCover, coverImages, displayedCloudCover, StudioCoverSource, isUploading, takesCloudCover) = (null, null, null, null, false, false);
    }

    private void CloudCoverChanged()
    {
        if (cloudCover is not { } cover || !IsStudioCurrent)
            return;
        // The player's own choice is under way, so a picture from the cloud gives place to the
        // song's own cover.
        if (cover.Pending is not null)
        {
            (isUploading, displayedCloudCover, StudioCoverSource) = (true, null, null);
        }
        else if (cover.Saved is { } saved && saved.cover_url != displayedCloudCover)
        {
            (displayedCloudCover, StudioCoverSource) = (saved.cover_url, null);
            // After an upload from here the new address is this device's own picture and needs no
            // loading. A pending choice sets isUploading; when address "B" is then saved, nothing
            // is loaded and the flag falls, so a later "C" is loaded. The flag must therefore be
            // cleared after this check.
            if (saved.cover_url is not null && (!isUploading || takesCloudCover))
                LoadCloudCover(saved.cover_url);
            isUploading = false;
        }
        RefreshStudioCommands();
    }

    private void LoadCloudCover(string url)
    {
        var path = StudioSongMetadata.CoverPath(SongId);
        coverImages!.Load(url, image =>
        {
            // The picture comes later; by then another address may be current or a new choice
            // pending, and this one is out of date.
            if (!IsStudioCurrent || displayedCloudCover != url || cloudCover is not { Pending: null })
                return;
            // The cloud's picture becomes the device's file if the player asked for it or no file
            // exists. Otherwise it is just shown and the file stays; without an image, none is
            // shown from the cloud.
            if (image?.Texture is { } picture && (takesCloudCover || !File.Exists(path)))
                KeepCover(StudioSongMetadata.CutCover(picture));
            else
                StudioCoverSource = image?.Source;
            takesCloudCover = false;
        });
    }

    private void ChangeStudioCover()
    {
        if (Machine.Device.PickerOpen)
            return;
        // Set before the picker opens, so that title and cover stay locked until its callback. The
        // callback clears it for an empty path too, and the catch does so if the picker fails to
        // open.
        coverPickerBusy = true;
        RefreshStudioCommands();
        try
        {
            Machine.Device.PickImage("Choose recording cover", path =>
            {
                coverPickerBusy = false;
                // The picker can stay open for long, so the song and its ownership are checked
                // again.
                if (path is { Length: > 0 } && IsSongContextCurrent && ownsStudioSong)
                    TakeCover(path);
                RefreshStudioCommands();
            });
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The picker didn't open: " + failure.Message);
            (coverPickerBusy, StudioCardMessage) = (false, "Image picker is unavailable. Please try again.");
            RefreshStudioCommands();
        }
    }

    private void TakeCover(string path) => PictureFile.Read(path, LargestPick, picture =>
    {
        if (!IsSongContextCurrent || !ownsStudioSong)
            return;
        // The file comes first: if it can't be kept, nothing is offered to the cloud.
        if (picture is not null && KeepCover(StudioSongMetadata.CutCover(picture)))
            SelectCloudCover(picture);
        else
            StudioCardMessage = NotSaved;
        RefreshStudioCommands();
    });

    private bool KeepCover(byte[] png)
    {
        try
        {
            // Runs before the file is written, so if it throws, no cover is saved.
            KeepSong();
            StudioSongMetadata.SaveCover(StudioSongMetadata.CoverPath(SongId), png);
            (StudioCardMessage, StudioCoverSource) = ("", null);
            OwnCovers.Refresh();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[LyricsViewModel] The cover wasn't kept: " + failure.Message);
            return false;
        }
    }

    private void SelectCloudCover(Picture picture)
    {
        // Without a known cloud state the cover stays on the device alone, and no message is
        // shown.
        if (cloudCover?.Saved is null)
            return;
        if (ZorezOruziImageEncoding.Encode(picture, CloudCoverSide, CloudCoverSide, LargestCloudCover, 0.5f, 0.5f, 1) is { } png)
            cloudCover.Select(png);
        else
            StudioCardMessage = NotSaved;
    }

    private void SaveCloudCover()
    {
        if (cloudCover!.Pending is not null)
        {
            cloudCover.Retry();
            return;
        }
        var path = StudioSongMetadata.CoverPath(SongId);
        try
        {
            // A file that is missing or can't be decoded leaves the cloud's state as it is.
            if (File.Exists(path) && Pictures.Decode(File.ReadAllBytes(path)) is { } picture)
                SelectCloudCover(picture);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[LyricsViewModel] The cover can't be read: " + failure.Message);
            StudioCardMessage = "Couldn’t read the local cover. Choose the image again.";
        }
    }

    /// <summary>The drawn cover shows again, here as on the song's page.</summary>
    private void ResetCloudCover()
    {
        // File.Delete passes over a missing file, so a cover that lies in the cloud alone can be
        // reset as well.
        File.Delete(StudioSongMetadata.CoverPath(SongId));
        OwnCovers.Refresh();
        cloudCover!.Reset();
    }

    private void UseCloudCover()
    {
        // Set before the call, because CloudCoverChanged reads it when the change arrives, which
        // may be within the call.
        takesCloudCover = true;
        cloudCover!.UseCloud();
    }
}
