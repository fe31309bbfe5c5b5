/*
 * Holds the title card's state: whether the song is the player's, whether it is released, and the
 * title being edited. RefreshStudioSongCard reads the first two from the database, and the editing
 * properties and commands follow from them. SaveStudioTitle validates, renames and then refreshes,
 * so the card shows what the database says. The coverPickerBusy flag is shared with the cover code
 * and bars title editing while a picture is being picked.
 */
namespace KEL;

// The song's title and cover, which stand above everything else.
public sealed partial class LyricsViewModel
{
    private const int LargestPick = 1024;

    private bool ownsStudioSong, studioSongReleased, coverPickerBusy;

    public string StudioTitleHint => studioSongReleased ? "Released title is locked." : "Set your cover and title before release.";
    public bool ShowStudioTitleEdit => ownsStudioSong && !studioSongReleased;
    public bool CanEditStudioTitle => IsSongContextCurrent && ShowStudioTitleEdit && !studioBusy && pending is null && !coverPickerBusy;

    public bool IsEditingStudioTitle { get; private set => SetProperty(ref field, value); }

    public string EditedStudioTitle
    {
        get;
        set
        {
            // Whether saving is allowed depends on this text, so the command has to ask again
            // after each change.
            if (SetProperty(ref field, value ?? ""))
                SaveStudioTitleCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public string StudioCardMessage { get; private set => SetProperty(ref field, value); } = "";

    public DelegateCommand EditStudioTitleCommand => field ??= Command(() => (EditedStudioTitle, IsEditingStudioTitle, StudioCardMessage) = (SongTitle, true, ""), () => CanEditStudioTitle);
    public DelegateCommand SaveStudioTitleCommand => field ??= Command(SaveStudioTitle, () => CanEditStudioTitle && StudioSongMetadata.ValidateTitle(EditedStudioTitle) is null);
    /// <summary>
    /// Has no condition, unlike its two neighbours, so editing can be left even while the studio is
    /// busy.
    /// </summary>
    public DelegateCommand CancelStudioTitleCommand => field ??= new(() => (IsEditingStudioTitle, StudioCardMessage) = (false, ""));

    private void RefreshStudioSongCard()
    {
        // Null when there is no database or no row for this song, band and player. The song then
        // counts as not owned, and the title shown before stays.
        var title = studioDatabase?.ExecuteScalar<string>("SELECT Song FROM AllSongs WHERE SongID = ? AND Band = ? AND Player = 1", SongId, GameManager.bandName);
        ownsStudioSong = title is not null;
        SongTitle = title ?? SongTitle;
        // An owned song implies an open database, so the check on the left must stay in front of
        // the call.
        studioSongReleased = ownsStudioSong && StudioSongMetadata.IsReleased(studioDatabase!, SongId);
        // Can end editing but not begin it: a released or foreign song closes an open title field.
        IsEditingStudioTitle &= ShowStudioTitleEdit;
    }

    private void SaveStudioTitle()
    {
        var title = EditedStudioTitle.Trim();
        if (SongIdeas.Refusal(SongId, title) is { } refusal)
        {
            StudioCardMessage = refusal;
            return;
        }
        try
        {
            // Exactly one changed row counts as success. With any other number the old title
            // stays, and the refresh below locks the field if the song has been released
            // meanwhile.
            var isRenamed = StudioSongMetadata.Rename(studioDatabase!, SongId, GameManager.bandName, title) == 1;
            if (isRenamed)
                (SongTitle, IsEditingStudioTitle) = (title, false);
            StudioCardMessage = isRenamed ? "Song title saved." : "This song can no longer be renamed.";
            OwnCovers.Refresh();
            RefreshStudioSongCard();
            if (HasStudio)
                RefreshStudio(true);
            else
                RefreshStudioCommands();
        }
        catch (Exception failure)
        {
            Log.Error("[LyricsViewModel] Error saving the title: " + failure.Message);
            StudioCardMessage = "Couldn’t save the title. Please try again.";
        }
    }
}
