/*
 * Joins the cover file on this device with the cloud copy that StudioSongCover looks after. Open
 * creates the cloud side, Refresh asks for its state, and Close drops it; without it the cover
 * lives only on this device. A picked picture goes through Take, which stores it here with Keep
 * and then uploads it with Send. News from the cloud arrive in CloudChanged, which decides whether
 * the cloud's picture has to be fetched and shown or kept.
 */
namespace KEL;

/// <summary>The song's cover lies on this device, where everybody finds it. A service keeps a small copy for the song's recordings.</summary>
internal sealed class StudioCover(StudioSession studio)
{
    /// <summary>
    /// LargestInCloud mustn't exceed the limit in StudioSongCover.ValidPng, also 73,728: Select
    /// ignores a larger picture without a message.
    /// </summary>
    private const int LargestPick = 1024, CloudSide = 512, LargestInCloud = 73_728;
    private const string NotSaved = "Couldn’t save the cover. Please try again.";

    private StudioSongCover? cloud;
    private ZorezOruziProfileImageScope? images;

    /// <summary>The cloud's cover that is shown, or being fetched.</summary>
    private string? shown;

    /// <summary>The cloud's cover is the one that is uploaded from here, or shall take the place of this device's.</summary>
    private bool isUploading, takesCloud;

    /// <summary>The player looks for a picture.</summary>
    public bool IsChoosing { get; private set; }

    /// <summary>A cover from another device; none while the song's own shows.</summary>
    public ImageSource? Source { get; private set; }

    public string Status => cloud?.Message ?? "";
    public bool HasConflict => cloud is { Conflict: true };
    /// <summary>
    /// Either a change still waits to be sent, or the cloud is known to have no cover while this
    /// device has one.
    /// </summary>
    public bool OffersSaving => cloud is { Conflict: false } && (cloud.Pending is not null || cloud.Saved is { cover_url: null } && File.Exists(OwnPath));
    public bool OffersReset => cloud is { Saved.cover_url: not null, Pending: null };

    /// <summary>Without the cloud the picture lies only here.</summary>
    public bool OffersDrawn => cloud is null && IsOwn && File.Exists(OwnPath);

    /// <summary>
    /// Outside a current studio, owning the song is enough. Inside one, nothing else may be under
    /// way, and the cloud's state has to be known unless there is no cloud side or the song isn't
    /// kept yet.
    /// </summary>
    public bool CanChoose => IsOwn && !IsChoosing &&
        (!studio.IsCurrent
            || !studio.Connection.IsBusy && studio.Recorder.Pending is null && (cloud is null || IsKnown || !StudioSongMetadata.IsKept(studio.Song.Id)));

    public bool CanSave => IsKnown && cloud is { Conflict: false, Blocked: false } && (cloud.Pending is null || cloud.CanRetry);
    public bool CanReset => OffersDrawn || IsKnown && OffersReset;
    public bool CanSettle => IsKnown && HasConflict;

    /// <summary>For the player of recordings: this device's cover, unless the cloud has one.</summary>
    public string? PlaybackPath => cloud?.Saved is { revision: > 0 } ? null : OwnPath;
    public string? CloudAddress => cloud?.Saved?.cover_url;

    private bool IsOwn => studio.IsCareerCurrent && studio.Title.IsOwned;
    private bool IsKnown => studio.IsCurrent && cloud is { Busy: false, Saved: not null };
    private string OwnPath => StudioSongMetadata.CoverPath(studio.Song.Id);

    public void Open()
    {
        if (!studio.IsCurrent)
            return;
        cloud = new(StudioSongCover.JournalPath(Folders.Data, studio.Uid, studio.Environment, studio.Career, GameManager.savefileNum, studio.Song.Id),
            (method, body, done) => SongRecordingService.Ensure().Cover(method, studio.Career, studio.Song.Id, body, studio.Uid, done),
            () => studio.IsCurrent, CloudChanged);
        // A change left from an earlier session counts as an upload from here, so its picture
        // isn't fetched back once it is accepted.
        isUploading = cloud.Pending is not null;
        images = new(studio.Uid, () => studio.IsCurrent, premultiply: true);
    }

    public void Refresh() => cloud?.Refresh();

    public void Close()
    {
        // With cloud null, CloudChanged and a late answer in Load return without touching the
        // closed studio.
        images?.Dispose();
        (cloud, images, Source) = (null, null, null);
    }

    public void Choose()
    {
        if (Machine.Device.PickerOpen)
            return;
        IsChoosing = true;
        studio.Changed();
        try
        {
            Machine.Device.PickImage("Choose recording cover", path =>
            {
                IsChoosing = false;
                if (path is { Length: > 0 } && IsOwn)
                    Take(path);
                studio.Changed();
            });
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] The picker didn't open: " + failure.Message);
            IsChoosing = false;
            studio.Title.Message = "Image picker is unavailable. Please try again.";
        }
    }

    /// <summary>Sends this device's cover to the cloud.</summary>
    public void Save()
    {
        // A pending change is sent again as it was kept, and the file isn't read anew. Needs a
        // cloud side, which CanSave makes sure of.
        if (cloud!.Pending is not null)
        {
            cloud.Retry();
            return;
        }
        if (!File.Exists(OwnPath))
            return;
        PictureFile.Read(OwnPath, LargestPick, picture =>
        {
            if (!IsOwn)
                return;
            if (picture is not null)
                Send(picture);
            else
                studio.Title.Message = "Couldn’t read the local cover. Choose the image again.";
            studio.Changed();
        });
    }

    /// <summary>The drawn cover shows again, here as on the song's page.</summary>
    public void Reset()
    {
        if (File.Exists(OwnPath))
            File.Delete(OwnPath);
        OwnCovers.Refresh();
        // Does nothing while the cloud's state is unknown or a change is pending; this device's
        // file is gone by then in either case.
        cloud?.Reset();
        studio.Changed();
    }

    public void KeepMine() => cloud!.KeepMine();

    public void UseCloud()
    {
        // Has to be set first: UseCloud reports its change before it returns, and CloudChanged
        // reads the flag then.
        takesCloud = true;
        cloud!.UseCloud();
    }

    private void CloudChanged()
    {
        if (cloud is null || !studio.IsCurrent)
            return;
        // Forgetting the shown address makes the one after the upload count as new. It is then
        // noted but not loaded, since this device has the picture. If another device later changes
        // the address, isUploading is false and the picture is loaded.
        if (cloud.Pending is not null)
        {
            (isUploading, shown, Source) = (true, null, null);
        }
        else if (cloud.Saved is { } saved && saved.cover_url != shown)
        {
            (shown, Source) = (saved.cover_url, null);
            if (shown is not null && (!isUploading || takesCloud))
                Load(shown);
            isUploading = false;
        }
        studio.Changed();
    }

    private void Load(string address) => images!.Load(address, image =>
    {
        // The address may have changed, or a new change may have been chosen, while the picture
        // was loading.
        if (!studio.IsCurrent || shown != address || cloud is not { Pending: null })
            return;
        // The cloud's picture becomes this device's file only when the player chose it or there is
        // no file to lose. Otherwise it is just shown through Source.
        if (image?.Texture is { } picture && (takesCloud || !File.Exists(OwnPath)))
            Keep(StudioSongMetadata.CutCover(picture));
        else
            Source = image?.Source;
        takesCloud = false;
        studio.Changed();
    });

    private void Take(string path) => PictureFile.Read(path, LargestPick, picture =>
    {
        if (!IsOwn)
            return;
        // Kept here before it is sent, so the cover is on this device even if the upload fails.
        if (picture is not null && Keep(StudioSongMetadata.CutCover(picture)))
            Send(picture);
        else
            studio.Title.Message = NotSaved;
        studio.Changed();
    });

    private bool Keep(byte[] png)
    {
        try
        {
            studio.KeepSong();
            StudioSongMetadata.SaveCover(OwnPath, png);
            // Lets the song's own cover show instead of one from the cloud.
            Source = null;
            studio.Title.Message = "";
            OwnCovers.Refresh();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[LyricsViewModel] The cover wasn't kept: " + failure.Message);
            return false;
        }
    }

    private void Send(Picture picture)
    {
        // While the cloud's state is unknown the cover stays on this device. OffersSaving offers
        // it later if the cloud turns out to have none.
        if (cloud?.Saved is null)
            return;
        if (ZorezOruziImageEncoding.Encode(picture, CloudSide, CloudSide, LargestInCloud, 0.5f, 0.5f, 1) is { } png)
            cloud.Select(png);
        else
            studio.Title.Message = NotSaved;
    }
}
