namespace KEL;

// The song's title and cover, which stand above everything else.
public sealed partial class LyricsViewModel
{
    private const int LargestPick = 1024;

    private bool studioSongOwned;
    private bool studioSongReleased;
    private bool coverPickerBusy;

    public string StudioTitleHint => studioSongReleased ? "Released title is locked." : "Set your cover and title before release.";
    public bool ShowStudioTitleEdit => studioSongOwned && !studioSongReleased;
    public bool CanEditStudioTitle => IsSongContextCurrent && ShowStudioTitleEdit && !coverPickerBusy;
    public bool CanChangeStudioCover => IsSongContextCurrent && studioSongOwned && !coverPickerBusy;

    public bool IsEditingStudioTitle { get; private set => SetProperty(ref field, value); }

    public string EditedStudioTitle
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? "")) SaveStudioTitleCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public string StudioCardMessage { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>None while the drawn cover shows.</summary>
    public ImageSource? StudioCoverSource { get; private set => SetProperty(ref field, value); }

    public DelegateCommand EditStudioTitleCommand { get; }
    public DelegateCommand SaveStudioTitleCommand { get; }
    public DelegateCommand CancelStudioTitleCommand { get; }
    public DelegateCommand ChangeStudioCoverCommand { get; }

    private void RefreshStudioSongCard()
    {
        studioSongOwned = IsPlayerWritten;
        studioSongReleased = StudioSongMetadata.IsReleased(studioDatabase!, SongId);
        if (studioSongReleased) IsEditingStudioTitle = false;
        OnPropertiesChanged(nameof(StudioTitleHint), nameof(ShowStudioTitleEdit));
    }

    private void EditStudioTitle()
    {
        if (!CanEditStudioTitle) return;
        (EditedStudioTitle, IsEditingStudioTitle, StudioCardMessage) = (SongTitle, true, "");
    }

    private void SaveStudioTitle()
    {
        if (!CanEditStudioTitle) return;
        if (StudioSongMetadata.ValidateTitle(EditedStudioTitle) is { } wrong)
        {
            StudioCardMessage = wrong;
            return;
        }
        var title = EditedStudioTitle.Trim();
        if (title != SongTitle && SongIdeas.Refusal(SongId, title) is { } refusal)
        {
            StudioCardMessage = refusal;
            return;
        }
        try
        {
            var isRenamed = StudioSongMetadata.Rename(studioDatabase!, SongId, GameManager.bandName, title) == 1;
            if (isRenamed) (SongTitle, IsEditingStudioTitle) = (title, false);
            StudioCardMessage = isRenamed ? "Song title saved." : "This song can no longer be renamed.";
            OwnCovers.Refresh();
            RefreshStudioSongCard();
        }
        catch (Exception failure)
        {
            Log.Error("[LyricsViewModel] Error saving the title: " + failure.Message);
            StudioCardMessage = "Couldn’t save the title. Please try again.";
        }
    }

    private void ChangeStudioCover()
    {
        if (!CanChangeStudioCover || Machine.Device.PickerOpen) return;
        coverPickerBusy = true;
        RefreshStudioCommands();
        try
        {
            Machine.Device.PickImage("Choose recording cover", path =>
            {
                coverPickerBusy = false;
                if (path is { Length: > 0 } && IsSongContextCurrent) SaveCover(path);
                RefreshStudioCommands();
            });
        }
        catch (Exception failure)
        {
            Log.Error("[LyricsViewModel] The picker didn't open: " + failure.Message);
            (coverPickerBusy, StudioCardMessage) = (false, "Image picker is unavailable. Please try again.");
            RefreshStudioCommands();
        }
    }

    /// <summary>The career is saved first: a song that a killed game had lost would leave its cover to another.</summary>
    private void SaveCover(string path)
    {
        try
        {
            if (Pictures.Decode(File.ReadAllBytes(path), LargestPick) is not { } picture) throw new InvalidDataException("No picture");
            GameManager.SaveGame();
            StudioSongMetadata.SaveCover(StudioSongMetadata.CoverPath(SongId), StudioSongMetadata.CutCover(picture));
            OwnCovers.Refresh();
            StudioCardMessage = "";
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warn("[LyricsViewModel] The cover wasn't saved: " + failure.Message);
            StudioCardMessage = "Couldn’t save the cover. Please try again.";
        }
    }
}
