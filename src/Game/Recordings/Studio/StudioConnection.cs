using System.Collections;

namespace KEL;

/// <summary>Makes the song known to the service, and reads what it allows and which takes it has.</summary>
internal sealed class StudioConnection(StudioSession studio)
{
    private const int LongestTitle = 100;
    private const float CareerRetryDelay = 2;

    /// <summary>The latest that was asked for; answers to anything before it are dropped.</summary>
    private object? latest;

    /// <summary>While the career itself is being connected: whether the lyrics are compared afterwards.</summary>
    private bool? comparesAfterSync;

    /// <summary>Nothing else can be begun: the service is being asked, or the song's pending recording can't be read.</summary>
    public bool IsBusy { get; private set; }

    public RecordingCapabilities? Capabilities { get; private set; }

    /// <summary>What the player can have at this moment: nothing while it is being asked.</summary>
    public StudioOffer Offer { get; private set; }

    /// <summary>The account may change nothing here, until the studio is opened again.</summary>
    public bool IsDenied { get; private set; }

    /// <returns>Whether this is still what the studio waits for.</returns>
    public Func<bool> Begin()
    {
        var mine = latest = new();
        IsBusy = true;
        studio.Takes.StopAsking();
        return () => studio.IsCurrent && latest == mine;
    }

    public void End() => IsBusy = false;

    public void End(string message)
    {
        IsBusy = false;
        studio.Message = message;
    }

    /// <summary>Nothing can go on before the studio is opened again.</summary>
    public void Block(string message)
    {
        IsBusy = true;
        studio.Message = message;
    }

    public void Deny()
    {
        IsDenied = true;
        Offer = Offer with { IsOpen = false, IsPublic = false };
    }

    /// <param name="comparesLyrics">Also saves what is typed, and brings the service's lyrics and the song's together.</param>
    public void Refresh(bool comparesLyrics)
    {
        if (!studio.IsCurrent)
        {
            studio.Message = "Sign in to create and listen to recordings.";
            return;
        }
        Offer = default;
        var isLatest = Begin();
        if (GameManager.IsBandSyncInProgress)
        {
            studio.Message = "Waiting for your career to finish connecting…";
            var isWaiting = comparesAfterSync is not null;
            comparesAfterSync = comparesLyrics && comparesAfterSync != false;
            if (!isWaiting)
                SongRecordingService.Ensure().Run(WaitForCareerSync());
            return;
        }
        studio.Message = "Connecting your song to the studio…";
        studio.Wallet.Ask();
        if (comparesLyrics && studio.Song.CanSave)
            studio.SaveLyrics();
        if (comparesLyrics && studio.Song.CanSave)
        {
            End("Save your lyrics before connecting to the studio.");
            return;
        }
        // While news are told nothing is saved: what they brought waits for the end of them.
        if (FindSong() is not { } song || !studio.KeepSong())
        {
            End("Save your song in this career before opening the studio.");
            return;
        }
        SongStudioRefresh.Run(SongRecordingService.Ensure(), studio.Uid, studio.Career, song, isLatest,
            (capabilities, takes) => Take(capabilities, takes, comparesLyrics), retry => SongRecordingService.Ensure().Run(Later(retry)));
    }

    private static IEnumerator Later(Action action)
    {
        yield return Wait.RealSeconds(CareerRetryDelay);
        action();
    }

    private IEnumerator WaitForCareerSync()
    {
        yield return Wait.Until(() => !studio.IsCurrent || !GameManager.IsBandSyncInProgress);
        var comparesLyrics = comparesAfterSync == true;
        comparesAfterSync = null;
        if (studio.IsCurrent)
            Refresh(comparesLyrics);
    }

    private StudioSyncSong? FindSong()
    {
        studio.Title.Read();
        var title = studio.Song.Title;
        return studio.Title.IsOwned && !string.IsNullOrWhiteSpace(title) && title.Length <= LongestTitle
            ? new() { song_id = studio.Song.Id, title = title } : null;
    }

    private void Take(RecordingApiResult<RecordingCapabilities> answer, RecordingApiResult<SongRecordingList>? takes, bool comparesLyrics)
    {
        IsBusy = false;
        studio.Cover.Refresh();
        Capabilities = answer.Succeeded ? answer.Value : null;
        studio.Wallet.Take(Capabilities);
        IsDenied |= answer.Status == 403 || takes?.Status == 403;
        Offer = StudioOffer.Of(Capabilities);
        studio.Message = !Offer.IsOpen
            ? SongStudioRefresh.Message(Capabilities is null || answer.ErrorCode is not null ? answer.ErrorCode : Capabilities.reason_code)
            : Offer.Credits < Offer.Cost ? SongStudioRefresh.Message("INSUFFICIENT_RECORDING_CREDITS")
            : studio.Song.HasText ? "Your lyrics and sound settings are ready." : "";
        studio.Takes.Take(takes);
        if (studio.Recorder.Pending is not null)
            studio.Message = "A request is pending confirmation. Check it before creating another recording.";
        if (comparesLyrics && Capabilities is { missing_lyrics_request_supported: true })
            studio.Lyrics.Compare();
        studio.Changed();
        studio.Publication.PlayChosen();
    }
}

/// <summary>What the service offers for a song.</summary>
/// <param name="IsOpen">The studio records.</param>
/// <param name="IsPublic">Recordings can be heard by everybody.</param>
/// <param name="Cost">Credits for one recording.</param>
internal readonly record struct StudioOffer(bool IsOpen, bool IsPublic, int Credits, int Cost)
{
    public static StudioOffer Of(RecordingCapabilities? known) => known is null ? default : new(known is { enabled: true, generation_cost: > 0 },
        known.public_recordings_enabled && known.supported_visibilities?.Contains("public") == true, known.credit_balance, known.generation_cost);
}
