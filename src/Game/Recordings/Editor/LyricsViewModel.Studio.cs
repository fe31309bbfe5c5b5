using System.Collections;

namespace KEL;

// What connects the song with the studio. Each answer is compared with what it was asked for, and dropped when that has changed.
public sealed partial class LyricsViewModel
{
    private const int LongestStudioTitle = 100;
    private const int SecondsBetweenPolls = 5;
    private const float CareerRetryDelay = 2;

    private DataService? studioDatabase;
    private string studioCareer = "", studioUid = "", studioEnvironment = "";
    private int studioLifetime, studioGeneration;
    private bool studioClosed = true, studioBusy, waitingForCareerSync, refreshLyricsAfterCareerSync;
    private bool audioEnabled, publicRecordingsEnabled, takeListConfirmed;
    private int creditBalance, recordingCost;
    private RecordingCapabilities? studioCapabilities;
    private RecordingRequestJournal? journal;
    private RecordingSubmission? pending;
    private string studioTab = "Lyrics";

    /// <summary>There is a service that could record the song.</summary>
    public bool HasStudio => IsPlayerWritten && CloudAuthManager.CanSignIn;

    public string Heading => HasStudio ? "Song studio" : "Lyrics";

    /// <summary>There is one, but nobody is signed in.</summary>
    public bool ShowSignIn => HasStudio && string.IsNullOrEmpty(SongRecordingService.CurrentUid);

    public bool IsLyricsTab => studioTab == "Lyrics";
    public bool IsRecordingTab => !IsLyricsTab;
    public DelegateCommand ShowLyricsTabCommand => field ??= new(() => SetStudioTab("Lyrics"));
    public DelegateCommand ShowRecordingTabCommand => field ??= new(() => SetStudioTab("Recording"));
    public DelegateCommand RefreshRecordingsCommand => field ??= Command(() => RefreshStudio(true), () => IsStudioCurrent && !studioBusy && !recordingChangeBusy);
    public DelegateCommand SignInCommand => field ??= new(() => HomeScreen.instance?.Settings.OnLoginClicked());

    /// <summary>What the studio does, or what it waits for.</summary>
    public string StudioMessage
    {
        get
        {
            if (RecordingTakes.FirstOrDefault(IsActiveTake) is { } take)
                return take.DisplayStatus + (take.ElapsedAt(DateTimeOffset.UtcNow) is { } elapsed ? $" · {elapsed} elapsed" : "");
            return audioEnabled && !studioBusy && pending is null && RecordingValidationMessage is { } wrong ? wrong : field;
        }
        private set
        {
            field = value;
            OnPropertyChanged();
        }
    } = "Checking recording availability…";

    /// <summary>What is typed still belongs to the career that is open.</summary>
    private bool IsSongContextCurrent =>
        SongId > 0 && studioCareer != "" && Attributes.gameID == studioCareer && studioDatabase is not null && GameManager.PlayerDataService == studioDatabase;

    private bool IsStudioCurrent => !studioClosed && HasStudio && studioUid != "" && IsSongContextCurrent && IsAccountCurrent;
    private bool IsAccountCurrent => (SongRecordingService.CurrentUid ?? "") == studioUid && SongRecordingService.SongCreditEnvironment == studioEnvironment;
    private string? StudioServerCareer => SongRecordingService.Ensure().StudioCareer(studioUid, studioEnvironment, studioCareer);

    public void SetStudioTab(string tab)
    {
        studioTab = tab == "Lyrics" ? tab : "Recording";
        OnPropertiesChanged(nameof(IsLyricsTab), nameof(IsRecordingTab));
    }

    public void LoadStudio()
    {
        var (environment, uid) = (SongRecordingService.SongCreditEnvironment, SongRecordingService.CurrentUid ?? "");
        if ((environment, uid, Attributes.gameID, GameManager.PlayerDataService) != (studioEnvironment, studioUid, studioCareer, studioDatabase))
            (walletBalance, walletStale) = (null, false);
        (studioEnvironment, studioUid, studioCareer, studioDatabase) = (environment, uid, Attributes.gameID, GameManager.PlayerDataService);
        studioLifetime++;
        studioClosed = false;
        studioDatabase?.Saving += KeepTypedLyrics;
        SongCreditRewards.Credited += AskForBalance;
        if (AdsManager.IsInitialized)
            SongCreditRewards.Ensure().OpenShop();
        (RecordingTakes, SelectedTake, requestAnotherRecording, downloadBusy, playbackBusy) = ([], null, false, false, false);
        (IsEditingStudioTitle, StudioCardMessage, coverPickerBusy, studioCapabilities, studioBusy, journal, pending) = (false, "", false, null, false, null, null);
        ForgetLyricsDocument();
        ResetRecordingSelection();
        RefreshStudioSongCard();
        if (!HasStudio)
        {
            RefreshStudioCommands();
            return;
        }
        // Whoever began without a network isn't signed in yet; the watch notices when they are.
        if (studioUid == "")
            SignIn();
        OpenCloudCover();
        UpdateCooldownStatus();
        if (!TryLoadJournal())
            return;
        RefreshStudio(true);
        XamlRoutineRunner.Start(Watch());
    }

    public void RefreshStudio(bool refreshLyrics)
    {
        if (!IsStudioCurrent)
        {
            StudioMessage = "Sign in to create and listen to recordings.";
            RefreshStudioCommands();
            return;
        }
        audioEnabled = publicRecordingsEnabled = takeListConfirmed = false;
        ForgetPolls();
        (creditBalance, recordingCost) = (0, 0);
        var generation = ++studioGeneration;
        studioBusy = true;
        if (GameManager.IsBandSyncInProgress)
        {
            StudioMessage = "Waiting for your career to finish connecting…";
            RefreshStudioCommands();
            refreshLyricsAfterCareerSync = refreshLyrics && (refreshLyricsAfterCareerSync || !waitingForCareerSync);
            if (waitingForCareerSync)
                return;
            waitingForCareerSync = true;
            SongRecordingService.Ensure().Run(WaitForCareerSync());
            return;
        }
        StudioMessage = "Connecting your song to the studio…";
        RefreshStudioCommands();
        AskForBalance();
        if (refreshLyrics && CanSave)
            SaveLyrics();
        if (refreshLyrics && CanSave)
        {
            StopRefresh("Save your lyrics before connecting to the studio.");
            return;
        }
        // While news are told nothing is saved: what they brought waits for the end of them.
        if (FindStudioSong() is not { } song || !KeepSong())
        {
            StopRefresh("Save your song in this career before opening the studio.");
            return;
        }
        SongStudioRefresh.Run(SongRecordingService.Ensure(), studioUid, studioCareer, song, () => IsStudioCurrent && generation == studioGeneration,
            (caps, list) => TakeRefresh(caps, list, refreshLyrics), retry => SongRecordingService.Ensure().Run(Later(retry)));
    }

    internal override void LeaveSlot() => ShutdownStudio();

    /// <summary>Every way out comes by here, some of them twice.</summary>
    public void ShutdownStudio()
    {
        if (studioClosed)
            return;
        if (CanSave)
            SaveLyrics();
        studioClosed = true;
        studioDatabase?.Saving -= KeepTypedLyrics;
        SongCreditRewards.Credited -= AskForBalance;
        if (AdsManager.IsInitialized)
            SongCreditRewards.Ensure().CloseShop();
        studioGeneration++;
        ForgetPolls();
        ForgetLyricsDocument();
        ResetRecordingSelection();
        waitingForCareerSync = audioEnabled = publicRecordingsEnabled = walletLoading = walletStale = false;
        (creditBalance, recordingCost, walletBalance, studioCapabilities) = (0, 0, null, null);
        (RecordingTakes, SelectedTake) = ([], null);
        CloseCloudCover();
        IsEditingStudioTitle = false;
        RefreshStudioCommands();
    }

    /// <summary>What lay over the editor has closed.</summary>
    public override void ComeBack()
    {
        if (studioClosed && IsSongContextCurrent)
            LoadStudio();
    }

    private static void SignIn() => _ = CloudAuthManager.Instance.EnsureSignedIn();

    private static IEnumerator Later(Action action)
    {
        yield return Wait.RealSeconds(CareerRetryDelay);
        action();
    }

    private IEnumerator WaitForCareerSync()
    {
        var lifetime = studioLifetime;
        yield return Wait.Until(() => lifetime != studioLifetime || !IsStudioCurrent || !GameManager.IsBandSyncInProgress);
        if (lifetime != studioLifetime)
            yield break;
        waitingForCareerSync = false;
        if (IsStudioCurrent)
            RefreshStudio(refreshLyricsAfterCareerSync);
    }

    /// <summary>Begins anew when somebody signs in or out; what is typed stays.</summary>
    private IEnumerator Watch()
    {
        var lifetime = studioLifetime;
        for (var second = 1; ; second++)
        {
            if (studioClosed || lifetime != studioLifetime)
                yield break;
            if (!IsSongContextCurrent || !IsAccountCurrent)
            {
                ShutdownStudio();
                if (IsSongContextCurrent)
                    LoadStudio();
                yield break;
            }
            yield return Wait.RealSeconds(1);
            if (HasActiveRecording)
                OnPropertyChanged(nameof(StudioMessage));
            OnPropertiesChanged(nameof(IsPlaybackOn), nameof(OffersSong));
            UpdateCooldownStatus();
            if (second % SecondsBetweenPolls == 0 && !studioBusy)
                PollActiveTakes();
        }
    }

    /// <summary>Whoever quits with the editor open finds the text as it was.</summary>
    private void KeepTypedLyrics()
    {
        if (CanSave && IsSongContextCurrent)
            KeepLyrics();
    }

    private bool TryLoadJournal()
    {
        if (!IsStudioCurrent)
            return true;
        try
        {
            var folder = "MusicRecordingRequests" + (studioEnvironment == "Sandbox" ? "-Sandbox" : "");
            journal = new RecordingRequestJournal(Path.Combine(Folders.Data, folder), studioUid, studioCareer, SongId);
            pending = journal.Load();
            if (pending?.request is { } request)
                recordingVisibility = request.visibility == "public" ? "public" : "private";
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn("[LyricsViewModel] A pending recording can't be read: " + failure.Message);
            StudioMessage = "A pending recording could not be read. Please reopen the studio.";
            studioBusy = true;
            RefreshStudioCommands();
            return false;
        }
    }

    private void StopRefresh(string message)
    {
        studioBusy = false;
        StudioMessage = message;
        RefreshStudioCommands();
    }

    private StudioSyncSong? FindStudioSong()
    {
        RefreshStudioSongCard();
        return ownsStudioSong && !string.IsNullOrWhiteSpace(SongTitle) && SongTitle.Length <= LongestStudioTitle ? new() { song_id = SongId, title = SongTitle } : null;
    }

    /// <summary>A song that a killed game had lost would leave its takes and its cover to another.</summary>
    private bool KeepSong()
    {
        if (!StudioSongMetadata.IsKept(SongId))
            GameManager.SaveGame();
        return StudioSongMetadata.IsKept(SongId);
    }

    private void TakeRefresh(RecordingApiResult<RecordingCapabilities> caps, RecordingApiResult<SongRecordingList>? list, bool refreshLyrics)
    {
        studioBusy = false;
        cloudCover?.Refresh();
        studioCapabilities = caps.Succeeded ? caps.Value : null;
        if (studioCapabilities is not null)
            ApplyStudioCreditBalance(studioCapabilities);
        if (caps.Status == 403 || list?.Status == 403)
            recordingChangesDenied = true;
        audioEnabled = studioCapabilities is { enabled: true, generation_cost: > 0 };
        publicRecordingsEnabled = studioCapabilities is { public_recordings_enabled: true } && studioCapabilities.supported_visibilities?.Contains("public") == true;
        (creditBalance, recordingCost) = (studioCapabilities?.credit_balance ?? 0, studioCapabilities?.generation_cost ?? 0);
        StudioMessage = !audioEnabled ? SongStudioRefresh.Message(studioCapabilities is null || caps.ErrorCode is not null ? caps.ErrorCode : studioCapabilities.reason_code)
            : creditBalance < recordingCost ? SongStudioRefresh.Message("INSUFFICIENT_RECORDING_CREDITS")
            : HasLyrics ? "Your lyrics and sound settings are ready." : "";
        takeListConfirmed = list is { Succeeded: true };
        if (takeListConfirmed)
            TakeList(list!.Value!);
        else if (list is not null)
            StudioMessage = "Couldn’t refresh your recordings. Please try again.";
        if (pending is not null)
            StudioMessage = "A request is pending confirmation. Check it before creating another recording.";
        if (refreshLyrics && studioCapabilities is { missing_lyrics_request_supported: true })
            RefreshServerLyrics();
        RefreshStudioCommands();
        var plays = playActiveAfterRefresh;
        playActiveAfterRefresh = false;
        if (plays)
            PlayActiveRecording();
    }

    /// <summary>Nearly all that is shown depends on what the studio is doing.</summary>
    private void RefreshStudioCommands()
    {
        OnPropertyChanged("");
        foreach (var command in commands.ToArray())
            command.RaiseCanExecuteChanged();
        if (HasStudio)
        {
            foreach (var list in SoundSettings)
                list.AddCommand.RaiseCanExecuteChanged();
        }
    }
}
