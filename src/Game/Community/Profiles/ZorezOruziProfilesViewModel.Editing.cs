namespace KEL;

/// <summary>What the player changes lives in a draft until it is saved: the listener's handle, or the artist that is open.</summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    private const int LongestBio = 1000;

    private bool isEditing;
    private string listenerName = "", artistHandle = "", bio = "";

    /// <summary>The state of the profile that the draft goes out from.</summary>
    private long draftRevision;

    /// <summary>What the server has differs from what was to be saved: the player decides before anything more is written.</summary>
    private bool profileReview, identityReview;

    /// <summary>What the server has was read again, so the player can decide.</summary>
    private bool reviewResolved = true;

    public bool IsEditing => isEditing;
    public bool IsForm => isEditing && !IsImageEditor && !profileReview;
    public bool IsDirty => isEditing && profile is not null && (artistHandle != (profile.handle ?? "")
        || bio != (profile.bio ?? "") || avatarDraft.IsChanged || coverDraft.IsChanged || HasImagePreview);
    public bool CanBeginEdit => Ready && IsOwnProfile && !isEditing;
    public bool CanEdit => Ready && IsOwnProfile && isEditing && !profileReview && !IsImageEditor;
    public bool CanEditHandle => CanEdit && profile is { capabilities.edit_handle: true };
    public bool CanSaveArtist => CanEdit && IsDirty;
    public bool CanSaveListener => Ready && profile is null && identity is not null && !identityReview && capabilities is { edit_profile: true };
    public bool HasReview => profile is null ? identityReview : profileReview;

    /// <summary>What the server has of the artist stands beside the draft.</summary>
    public bool IsComparison => HasSelectedArtist && profileReview;

    /// <summary>Nobody knows yet whether the draft was saved.</summary>
    public bool IsUnconfirmed => IsComparison && !reviewResolved;
    public string DraftHandle => ZorezOruziHandles.Label(artistHandle);
    public bool CanResolveReview => HasReview && reviewResolved && Ready;

    /// <summary>What is wrong with the handle that was typed.</summary>
    public string HandleError { get; private set; } = "";
    public bool HasHandleError => HandleError != "";
    public string ListenerName { get => listenerName; set => Type(ref listenerName, value, isHandle: true); }
    public string ArtistHandle { get => artistHandle; set => Type(ref artistHandle, value, isHandle: true); }
    public string Bio { get => bio; set => Type(ref bio, value, isHandle: false); }

    public DelegateCommand EditProfileCommand => field ??= new(() =>
    {
        if (CanBeginEdit)
            LoadForEditing(profile!.artist_id!, null);
    }, () => CanBeginEdit);

    public DelegateCommand CancelEditCommand => field ??= new(() => RequestLeave(() =>
    {
        var artist = profile?.artist_id;
        EndEditing();
        EditFinished(artist);
    }), () => Alive && !busy && isEditing);

    /// <summary>What was typed is kept, over whatever the server has.</summary>
    public DelegateCommand UseDraftCommand => field ??= new(() =>
    {
        if (!CanResolveReview)
            return;
        (profileReview, identityReview, draftRevision) = (false, false, profile?.revision ?? 0);
        Tell("Your draft is ready. Save when you have reviewed it.");
    }, () => CanResolveReview);

    /// <summary>What the server has takes the place of what was typed.</summary>
    public DelegateCommand UseCurrentCommand => field ??= new(() =>
    {
        if (!CanResolveReview)
            return;
        if (profileReview)
            ResetDraft();
        if (identityReview)
            listenerName = identity?.handle ?? "";
        (profileReview, identityReview) = (false, false);
        Tell("");
    }, () => CanResolveReview);

    private bool IsListenerDirty => profile is null && identity is not null && listenerName != (identity.handle ?? "");

    private void Type(ref string draft, string? text, bool isHandle)
    {
        if (draft == (text ?? ""))
            return;
        draft = text ?? "";
        if (isHandle)
            HandleError = "";
        Notify();
    }

    /// <param name="career">To which the artist must belong; none for the one that is open.</param>
    private void LoadForEditing(string id, string? career)
    {
        const string changed = "Your career profile changed. Refresh to check it again.";
        var selected = career ?? profile?.career_id;
        api.Artist(id, uid, Begin<RecordingApiResult<ZorezOruziProfile>>("Loading current profile…", answer =>
        {
            if (!answer.Succeeded)
            {
                Fail(answer);
                return;
            }
            if (!IsValid(answer.Value) || !IsSame(answer.Value!.artist_id, id)
                || (career is not null && !string.IsNullOrEmpty(answer.Value.career_id) && !IsSame(answer.Value.career_id, career)))
            {
                Tell(changed);
                return;
            }
            if (string.IsNullOrEmpty(answer.Value.career_id))
                answer.Value.career_id = selected;
            Show(answer.Value, keepsDraft: false);
            isEditing = IsOwnProfile;
            Tell(isEditing ? "" : "This profile is read-only for the signed-in player.");
            if (isEditing && MayEditImages)
                FetchImageOptions(avatarDraft, _ => { });
        }));
    }

    private void ResetDraft()
    {
        DropDraft();
        (artistHandle, bio, draftRevision, HandleError) = (profile?.handle ?? "", profile?.bio ?? "", profile?.revision ?? 0, "");
    }

    private void DropDraft()
    {
        avatarDraft.Drop();
        coverDraft.Drop();
    }

    private void EndEditing()
    {
        if (profile is null)
            (listenerName, identityReview) = (identity?.handle ?? "", false);
        CloseImageEditor();
        ResetDraft();
        (isEditing, ShowDiscard, profileReview, pendingLeave, reviewResolved) = (false, false, false, null, true);
        Tell("");
    }
}
