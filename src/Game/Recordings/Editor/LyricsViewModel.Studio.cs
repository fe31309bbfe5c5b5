namespace KEL;

public sealed partial class LyricsViewModel
{
    private DataService? studioDatabase;
    private string studioCareer = "";
    private bool studioClosed = true;

    /// <summary>What is typed still belongs to the career that is open.</summary>
    private bool IsSongContextCurrent =>
        SongId > 0 && studioCareer != "" && Attributes.gameID == studioCareer && studioDatabase is not null && GameManager.PlayerDataService == studioDatabase;

    public void LoadStudio()
    {
        (studioDatabase, studioCareer, studioClosed) = (GameManager.PlayerDataService, Attributes.gameID, false);
        studioDatabase?.Saving += KeepTypedLyrics;
        RefreshStudioSongCard();
        RefreshStudioCommands();
    }

    /// <summary>Every way out comes by here, some of them twice.</summary>
    public void ShutdownStudio()
    {
        if (studioClosed) return;
        if (CanSave) SaveLyrics();
        studioClosed = true;
        studioDatabase?.Saving -= KeepTypedLyrics;
    }

    /// <summary>What lay over the editor has closed.</summary>
    public override void ComeBack()
    {
        if (studioClosed && IsSongContextCurrent) LoadStudio();
    }

    /// <summary>Whoever quits with the editor open finds the text as it was.</summary>
    private void KeepTypedLyrics()
    {
        if (CanSave && IsSongContextCurrent) KeepLyrics();
    }

    private void RefreshStudioCommands()
    {
        OnPropertiesChanged(nameof(CanSave), nameof(CanCopyLyrics), nameof(CanEditStudioTitle), nameof(CanChangeStudioCover));
        foreach (var command in (DelegateCommand[])[SaveCommand, CopyLyricsCommand, EditStudioTitleCommand, SaveStudioTitleCommand, ChangeStudioCoverCommand])
            command.RaiseCanExecuteChanged();
    }
}
