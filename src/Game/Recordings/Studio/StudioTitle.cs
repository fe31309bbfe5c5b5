/*
 * Reads the song's title and release lock from the save database, and writes a new title back.
 * Read sets the ownership, the title and the lock together, so whether the title can be changed is
 * known only after it has run. Save runs it again after a rename, to show what the database now
 * holds. Setting Message tells the studio to redraw, which is why the methods set it after the
 * state it goes with.
 */
namespace KEL;

/// <summary>The song's title, which can be changed until a record has it.</summary>
internal sealed class StudioTitle(StudioSession studio)
{
    private bool isReleased;

    /// <summary>The song is the player's, in this career.</summary>
    public bool IsOwned { get; private set; }

    public bool IsEditing { get; private set; }

    /// <summary>What the player is told of the title or the cover.</summary>
    public string Message
    {
        get;
        set
        {
            field = value;
            studio.Changed();
        }
    } = "";

    public string Hint => isReleased ? "Released title is locked." : "Set your cover and title before release.";
    public bool IsOpen => IsOwned && !isReleased;
    public bool CanEdit => studio.IsCareerCurrent && IsOpen && !studio.Connection.IsBusy && studio.Recorder.Pending is null && !studio.Cover.IsChoosing;

    public void Read()
    {
        // No row means that the song isn't the player's in this band: IsOwned becomes false and
        // the title shown so far stays.
        var title = studio.Database?.ExecuteScalar<string>("SELECT Song FROM AllSongs WHERE SongID = ? AND Band = ? AND Player = 1",
            studio.Song.Id, GameManager.bandName);
        IsOwned = title is not null;
        studio.Song.Title = title ?? studio.Song.Title;
        isReleased = IsOwned && StudioSongMetadata.IsReleased(studio.Database!, studio.Song.Id);
        // This can close an open editor, but never opens one.
        IsEditing &= IsOpen;
    }

    public void Edit(bool begins) => (IsEditing, Message) = (begins, "");

    public void Save(string typed)
    {
        var title = typed.Trim();
        if (SongIdeas.Refusal(studio.Song.Id, title) is { } refusal)
        {
            Message = refusal;
            return;
        }
        try
        {
            // Anything but one changed row counts as a refusal; the editor then stays open unless
            // Read finds the title locked.
            var isRenamed = StudioSongMetadata.Rename(studio.Database!, studio.Song.Id, GameManager.bandName, title) == 1;
            IsEditing &= !isRenamed;
            Read();
            Message = isRenamed ? "Song title saved." : "This song can no longer be renamed.";
            OwnCovers.Refresh();
            if (studio.HasService)
                studio.Connection.Refresh(true);
        }
        catch (Exception failure)
        {
            Log.Fault("[LyricsViewModel] Error saving the title", failure);
            Message = "Couldn’t save the title. Please try again.";
        }
    }
}
