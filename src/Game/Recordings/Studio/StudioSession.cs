namespace KEL;

/// <summary>
/// A song's studio from its opening to its closing, for one account and one career: who signs in or out gets another. Each part
/// of it has one job. An answer that comes after the closing is dropped.
/// </summary>
internal sealed class StudioSession
{
    private readonly MainViewModel main;
    private readonly Action changed;
    private string message = "Checking recording availability…";

    /// <param name="changed">Something here is to be shown anew.</param>
    /// <param name="leaveFor">Leaves the editor for another screen.</param>
    public StudioSession(MainViewModel main, EditedSong song, StudioSound sound, Action changed, Action<Action> leaveFor)
    {
        (this.main, Song, Sound, this.changed) = (main, song, sound, changed);
        (Environment, Uid, Career, Database) =
            (SongRecordingService.SongCreditEnvironment, SongRecordingService.CurrentUid ?? "", Attributes.gameID, GameManager.PlayerDataService);
        (Connection, Recorder, Takes, Playback, Download) = (new(this), new(this), new(this), new(this), new(this));
        (Publication, Published, Lyrics, Title, Cover, Wallet) = (new(this), new(this, leaveFor), new(this), new(this), new(this), new(this));
    }

    public EditedSong Song { get; }
    public StudioSound Sound { get; }

    public StudioConnection Connection { get; }
    public StudioRecorder Recorder { get; }
    public StudioTakes Takes { get; }
    public StudioPlayback Playback { get; }
    public TakeDownload Download { get; }
    public StudioPublication Publication { get; }
    public PublishedTake Published { get; }
    public StudioLyrics Lyrics { get; }
    public StudioTitle Title { get; }
    public StudioCover Cover { get; }
    public StudioWallet Wallet { get; }

    public string Environment { get; }
    public string Uid { get; }
    public string Career { get; }
    public DataService? Database { get; }
    public bool IsOpen { get; private set; }

    /// <summary>There is a service that could record the song. What was written for another act is theirs to record.</summary>
    public bool HasService => Title.IsOwned && CloudAuthManager.CanSignIn;

    /// <summary>What is typed still belongs to the career that is open.</summary>
    public bool IsCareerCurrent =>
        Song.Id > 0 && Career != "" && Attributes.gameID == Career && Database is not null && GameManager.PlayerDataService == Database;
    public bool IsAccountCurrent => (SongRecordingService.CurrentUid ?? "") == Uid && SongRecordingService.SongCreditEnvironment == Environment;

    /// <summary>The service can be asked, and its answers still belong here.</summary>
    public bool IsCurrent => IsOpen && HasService && Uid != "" && IsCareerCurrent && IsAccountCurrent;

    /// <summary>What the studio does, or what it waits for.</summary>
    public string Message
    {
        get
        {
            if (Takes.All.FirstOrDefault(StudioTakes.IsActive) is { } take)
                return take.DisplayStatus + (take.ElapsedAt(DateTimeOffset.UtcNow) is { } elapsed ? $" · {elapsed} elapsed" : "");
            return Connection is { Offer.IsOpen: true, IsBusy: false } && Recorder is { Pending: null, Obstacle: { } obstacle } ? obstacle : message;
        }
        set
        {
            message = value;
            Changed();
        }
    }

    /// <summary>Nearly all that is shown depends on what the studio is doing.</summary>
    public void Changed() => changed();

    /// <returns>Whether there is anything to follow from now on.</returns>
    public bool Open()
    {
        IsOpen = true;
        Database?.Saving += KeepTypedLyrics;
        SongCreditRewards.Credited += Wallet.Ask;
        if (AdsManager.IsInitialized)
            SongCreditRewards.Ensure().OpenShop();
        Title.Read();
        Changed();
        if (!HasService)
            return false;
        // Whoever began without a network isn't signed in yet; the editor notices when they are.
        if (Uid == "")
            _ = CloudAuthManager.Instance.EnsureSignedIn();
        Cover.Open();
        if (!Recorder.Open())
            return false;
        Connection.Refresh(true);
        return true;
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        if (Song.CanSave)
            SaveLyrics();
        IsOpen = false;
        Database?.Saving -= KeepTypedLyrics;
        SongCreditRewards.Credited -= Wallet.Ask;
        if (AdsManager.IsInitialized)
            SongCreditRewards.Ensure().CloseShop();
        Published.StopOpening();
        Cover.Close();
        Changed();
    }

    public void SaveLyrics()
    {
        if (!IsCareerCurrent)
            return;
        try
        {
            Song.Save(Database!);
            GameManager.SaveGame();
            main.ShowSuccessToast("Lyrics saved successfully!");
            Lyrics.Send(Song.Text);
        }
        catch (Exception failure)
        {
            Log.Fault("[LyricsViewModel] Error saving lyrics", failure);
            main.ShowErrorToast("Failed to save lyrics. Please try again.");
        }
        Changed();
    }

    /// <summary>A song that a killed game had lost would leave its takes and its cover to another.</summary>
    public bool KeepSong()
    {
        if (!StudioSongMetadata.IsKept(Song.Id))
            GameManager.SaveGame();
        return StudioSongMetadata.IsKept(Song.Id);
    }

    /// <summary>Whoever quits with the editor open finds the text as it was.</summary>
    private void KeepTypedLyrics()
    {
        if (!Song.CanSave || !IsCareerCurrent)
            return;
        Song.Save(Database!);
        Changed();
    }
}
