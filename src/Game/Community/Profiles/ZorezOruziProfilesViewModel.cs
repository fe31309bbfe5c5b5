using System.Buffers;
using System.Text;

namespace KEL;

/// <summary>The player's profile on the platform, and its editor: who they are as a listener, and one artist that was opened.</summary>
public sealed partial class ZorezOruziProfilesViewModel : ViewModelBase
{
    private const int LongestName = 80;

    private readonly ZorezOruziProfilesApi api = new();
    private readonly string? uid;
    private readonly Func<bool> current;

    /// <summary>Rises whenever something else is opened. Answers to an older one are dropped.</summary>
    private int generation;
    private bool busy, disposed;

    /// <summary>Something else is on its way: what is known already isn't shown meanwhile.</summary>
    private bool opening;
    private ZorezOruziParticipant? identity;
    private ZorezOruziIdentityCapabilities? capabilities;

    /// <summary>The artist that was opened; none while the listener is shown.</summary>
    private ZorezOruziProfile? profile;

    /// <summary>Before this real time the server wants to be left alone; 0 for no such time.</summary>
    private double retryAfter;

    /// <param name="current">Whether the page is still shown to this account.</param>
    public ZorezOruziProfilesViewModel(string? uid, Func<bool> current) => (this.uid, this.current) = (uid, current);

    /// <summary>Opens an artist's public page.</summary>
    public required Action<string?> ShowArtist { get; init; }
    public required Func<ZorezOruziTrack, ZorezOruziCard> CardOf { get; init; }

    /// <summary>Gets the artist that was edited.</summary>
    public required Action<string?> EditFinished { get; init; }
    public bool IsBusy => busy;
    public string Message { get; private set; } = "";
    public bool HasMessage => Message != "";
    public bool HasIdentity => identity is not null;
    public string CurrentListenerHandle => ZorezOruziHandles.Label(identity?.handle);
    public bool HasSelectedArtist => profile is not null;

    /// <summary>The listener is shown, with all artists of the account.</summary>
    public bool IsIdentityView => HasIdentity && !HasSelectedArtist && !opening;
    public bool IsLoading => opening && busy;

    /// <summary>There is only the message: nothing could be read.</summary>
    public bool IsBlank => HasMessage && !HasIdentity && !HasSelectedArtist && !IsLoading;
    public bool IsProfileView => HasSelectedArtist && !isEditing;
    public bool IsOwnProfile => profile is { capabilities.edit: true };
    public string CurrentArtistName => profile?.display_name ?? "";
    public string CurrentArtistHandle => ZorezOruziHandles.Label(profile?.handle);
    public string CurrentBio => profile?.bio ?? "";
    public string ProfileVisibility => profile is { publicly_visible: true }
        ? "Visible in the community" : "This profile is private. Join ZorezOruzi to make it visible to other players.";
    public bool CanOpenPublic => profile is { publicly_visible: true };
    public DelegateCommand OpenPublicCommand => field ??= new(() =>
    {
        if (CanOpenPublic && Alive)
            ShowArtist(profile!.artist_id);
    });

    private bool Alive => !disposed && current();
    private bool Ready => Alive && !busy && FrameClock.Real >= retryAfter;

    /// <summary>Ends a time in which the server wanted to be left alone.</summary>
    public void Tick()
    {
        if (!Alive || retryAfter <= 0 || FrameClock.Real < retryAfter)
            return;
        retryAfter = 0;
        Tell("You can try again now.");
    }

    protected override void Dispose(bool disposing)
    {
        if (!disposed && disposing)
        {
            disposed = true;
            generation++;
            DropDraft();
            CloseImageEditor();
            ForgetMusic();
            ForgetImages();
            api.Dispose();
            Artists.Clear();
            (identity, profile) = (null, null);
        }
        base.Dispose(disposing);
    }

    private static bool IsValid(ZorezOruziProfile? one) =>
        one is { revision: > 0 } && PlatformId.IsGuid(one.artist_id) && IsText(one.display_name, 1, LongestName);

    private static bool IsValid(ZorezOruziParticipant? one) =>
        one is { revision: > 0 } && PlatformId.IsGuid(one.participant_id) && IsText(one.display_name, 1, LongestName);

    /// <summary>Whether a text has so many signs, none of which controls anything.</summary>
    private static bool IsText(string? text, int least, int most)
    {
        if (text is null)
            return false;
        var length = 0;
        for (var rest = text.AsSpan(); rest.Length > 0; length++)
        {
            if (Rune.DecodeFromUtf16(rest, out var sign, out var used) != OperationStatus.Done || Rune.IsControl(sign))
                return false;
            rest = rest[used..];
        }
        return length >= least && length <= most;
    }

    private static bool IsSame(string? one, string? other) => string.Equals(one ?? "", other ?? "", StringComparison.OrdinalIgnoreCase);

    /// <summary>Begins a call: until its answer the page waits.</summary>
    private Action<T> Begin<T>(string message, Action<T> done)
    {
        var own = generation;
        busy = true;
        Tell(message);
        return answer =>
        {
            if (!Alive || generation != own)
                return;
            busy = false;
            done(answer);
        };
    }

    private void Tell(string message)
    {
        Message = message;
        opening &= busy;
        Notify();
    }

    /// <summary>Tells the player why a call failed. What they have typed stays, unless it isn't theirs any more.</summary>
    private void Fail<T>(RecordingApiResult<T> answer) where T : class
    {
        if (answer.ErrorCode is "HANDLE_TAKEN" or "INVALID_HANDLE")
            HandleError = answer.ErrorCode == "HANDLE_TAKEN" ? "That handle is already taken." : ZorezOruziHandles.FormatHelp;
        else if (answer.Status == 429)
            retryAfter = FrameClock.Real + Math.Max(1, answer.RetryAfterSeconds);
        else if (answer.Status is 401 or 403)
            LeaveAccount();
        Tell((answer.Status, answer.ErrorCode) switch
        {
            (_, "HANDLE_TAKEN") => "Your edits are still here. Choose another handle.",
            (_, "INVALID_HANDLE") => "Check the handle below.",
            (400, "INVALID_IMAGE") => "That image could not be saved. Try a different image.",
            (429, _) => "Please wait before trying again. Your edits are still here.",
            (413, _) => "These images are too large. Choose smaller images.",
            (401, _) => "Reconnect to ZorezOruzi to open your online profile.",
            (403, _) => "Your online profile is unavailable for this account.",
            (404, _) => "Online profiles are not available yet. Your career and songs are still here.",
            _ => "Could not complete this request. Your edits are still here. Please try again.",
        });
    }

    private void LeaveAccount()
    {
        CloseProfile();
        ForgetIdentity();
    }

    private void Notify()
    {
        NotifyImages();
        OnPropertiesChanged(
            nameof(IsEditing), nameof(IsProfileView), nameof(IsIdentityView), nameof(IsLoading),
            nameof(IsBlank), nameof(IsForm), nameof(IsComparison), nameof(IsUnconfirmed), nameof(DraftHandle),
            nameof(IsDirty), nameof(ShowDiscard), nameof(CanBeginEdit), nameof(CanEditHandle),
            nameof(HasHandleError), nameof(HandleError), nameof(ArtistHandle), nameof(CurrentArtistHandle),
            nameof(CurrentListenerHandle), nameof(LookupHandle), nameof(DraftAvatar), nameof(DraftCover),
            nameof(IsBusy), nameof(HasIdentity), nameof(HasArtists), nameof(HasSelectedArtist),
            nameof(IsOwnProfile), nameof(CanEdit), nameof(CanLoadMore), nameof(CanSaveListener),
            nameof(CanSaveArtist), nameof(HasReview), nameof(CanResolveReview), nameof(HasMessage),
            nameof(Message), nameof(CurrentArtistName), nameof(CurrentBio), nameof(ProfileVisibility),
            nameof(ListenerName), nameof(Bio), nameof(Avatar), nameof(Cover), nameof(CanOpenPublic));
        foreach (var command in (ReadOnlySpan<DelegateCommand>)
            [EditProfileCommand, CancelEditCommand, ResolveHandleCommand, RefreshCommand, LoadMoreCommand,
                SaveListenerCommand, SaveArtistCommand, CloseArtistCommand, UseDraftCommand, UseCurrentCommand])
        {
            command.RaiseCanExecuteChanged();
        }
    }
}
