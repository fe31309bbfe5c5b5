/*
 * Sends the listener's handle or the artist's draft to the server and decides what an answer
 * proves. A clear success goes to TakeListener or TakeSaved, a clear refusal to Fail, and what
 * IsUnclear picks out to CheckListener or CheckProfile, which read the current state. Those open a
 * review by setting reviewResolved to false, and only a usable read sets it to true again. Until
 * then Refresh can repeat the check, and the draft is kept.
 */
namespace KEL;

/// <summary>
/// Saves against the revision that the draft goes out from. When nobody can tell whether it worked, what the server has is read:
/// either that proves it, or the player decides.
/// </summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    public DelegateCommand SaveListenerCommand => field ??= new(SaveListener, () => CanSaveListener);
    public DelegateCommand SaveArtistCommand => field ??= new(SaveArtist, () => CanSaveArtist);

    /// <summary>
    /// A refused handle is certain, even with status 409. Another 409 is unclear, and so is a 2xx
    /// that got here, because its content wasn't usable. A plain 400 that isn't marked uncertain is
    /// a failure.
    /// </summary>
    private static bool IsUnclear<T>(RecordingApiResult<T> answer) where T : class =>
        answer.ErrorCode is not ("HANDLE_TAKEN" or "INVALID_HANDLE") && (answer.Uncertain || answer.Status is 409 or (>= 200 and < 300));

    private void SaveListener()
    {
        if (!CanSaveListener)
            return;
        if (!ZorezOruziHandles.TryCustom(listenerName, out var handle))
        {
            RefuseHandle();
            return;
        }
        // Kept for the answer, which must be about the same listener.
        var listener = identity!.participant_id;
        api.UpdateIdentity(identity.revision, handle!, uid, Begin<RecordingApiResult<ZorezOruziParticipant>>("Saving listener handle…", answer =>
        {
            if (answer.Succeeded && IsValid(answer.Value) && IsSame(answer.Value!.participant_id, listener))
                TakeListener(answer.Value);
            else if (IsUnclear(answer))
                CheckListener(handle!);
            else
                Fail(answer);
        }));
    }

    private void TakeListener(ZorezOruziParticipant saved)
    {
        (identity, listenerName) = (saved, saved.handle ?? "");
        Tell("Listener handle saved.");
    }

    private void CheckListener(string expected)
    {
        var listener = identity!.participant_id;
        (identityReview, reviewResolved) = (true, false);
        api.Me(null, uid, Begin<RecordingApiResult<ZorezOruziIdentity>>("Checking current listener handle…", answer =>
        {
            // The server's listener is taken in either case, so the next save goes out from its
            // revision. If the handle equals the expected one, ignoring case, the save did work
            // and the review closes.
            if (answer is { Succeeded: true, Value.identity: { } known } && IsValid(known) && IsSame(known.participant_id, listener))
            {
                (identity, reviewResolved, identityReview) = (known, true, !IsSame(known.handle, expected));
                if (identityReview)
                    Tell("Your listener handle changed elsewhere. Review the current handle before saving your draft.");
                else
                    TakeListener(known);
            }
            else if (answer.Status is 401 or 403)
            {
                // Fail also closes the profile and forgets the account, so the draft doesn't
                // outlive a lost sign-in.
                Fail(answer);
            }
            else
            {
                Tell("Could not confirm the listener handle. Refresh to check again; your draft is preserved.");
            }
        }));
    }

    private void RefuseHandle()
    {
        HandleError = ZorezOruziHandles.FormatHelp;
        Notify();
    }

    private void SaveArtist()
    {
        if (!CanSaveArtist)
            return;
        // Case doesn't make a rename: "Nova" against "nova" sends no handle. The bio is trimmed
        // here, and this trimmed text is what is checked, sent and compared.
        var (handle, words, isRenamed) = (artistHandle, bio.Trim(), !IsSame(artistHandle, profile!.handle));
        if (isRenamed && !CanEditHandle)
        {
            Tell("Handle editing is unavailable for this profile.");
            return;
        }
        // Replaces handle with the form TryCustom returns, so that the one sent is also the one
        // compared later.
        if (isRenamed && !ZorezOruziHandles.TryCustom(artistHandle, out handle!))
        {
            RefuseHandle();
            return;
        }
        // IsText counts whole characters, so an emoji stored as two UTF-16 units counts as one.
        if (!IsText(words, 0, LongestBio))
        {
            Tell("Use a bio of up to 1,000 characters, without control characters.");
            return;
        }
        // Only what differs is added, so untouched fields aren't overwritten. The revision is
        // always there and tells the server what the draft was based on.
        var changes = new Dictionary<string, object?> { ["revision"] = draftRevision };
        if (isRenamed)
            changes["handle"] = handle;
        if (words != (profile.bio ?? ""))
            changes["bio"] = words;
        if (avatarDraft.IsChanged)
            changes["pfp"] = avatarDraft.Content;
        if (coverDraft.IsChanged)
            changes["banner"] = coverDraft.Content;
        var (id, revision, hasImages) = (profile.artist_id!, draftRevision, avatarDraft.IsChanged || coverDraft.IsChanged);
        // The revision alone means nothing was changed: editing ends as after a save, but without
        // a call.
        if (changes.Count == 1)
        {
            EndEditing();
            EditFinished(id);
            return;
        }
        HandleError = "";
        api.UpdateArtist(id, changes, uid, Begin<RecordingApiResult<ZorezOruziProfile>>("Saving profile…", answer =>
        {
            // A real save raises the revision. If the draft began at 7 and the answer still says
            // 7, it isn't taken as saved, and with a 2xx status the profile is read again.
            if (answer.Succeeded && IsValid(answer.Value) && IsSame(answer.Value!.artist_id, id) && answer.Value.revision > revision)
                TakeSaved(answer.Value);
            // Pictures can't be compared, and after a conflict it was somebody else who wrote.
            else if (IsUnclear(answer))
                CheckProfile(hasImages || answer.Status == 409 || answer.ErrorCode == "REVISION_CONFLICT" ? null : IsWhatWasSent);
            else
                Fail(answer);
        }));

        // True only if the server has moved past the draft's revision and holds both texts. An
        // unchanged bio is compared too, so somebody else's edit of it isn't mistaken for this
        // save.
        bool IsWhatWasSent(ZorezOruziProfile known) => known.revision > revision && (!isRenamed || IsSame(known.handle, handle)) && (known.bio ?? "") == words;
    }

    private void TakeSaved(ZorezOruziProfile saved)
    {
        // Comes before Show, which resets the draft here.
        KeepArtworkChoices();
        Show(saved, keepsDraft: false);
        EndEditing();
        LoadMusic();
        Tell("Profile saved.");
        ZorezOruziCommentUpdates.Publish(uid, null, null);
        EditFinished(saved.artist_id);
    }

    /// <param name="isSaved">Tells by what the server has whether the draft was saved; none where that proves nothing.</param>
    private void CheckProfile(Func<ZorezOruziProfile, bool>? isSaved)
    {
        // A null isSaved means that no reading can prove the save, so a usable answer leads to the
        // comparison.
        var id = profile!.artist_id!;
        (profileReview, reviewResolved) = (true, false);
        api.Artist(id, uid, Begin<RecordingApiResult<ZorezOruziProfile>>("Checking current profile…", answer =>
        {
            if (answer.Succeeded && IsValid(answer.Value) && IsSame(answer.Value!.artist_id, id))
            {
                if (isSaved?.Invoke(answer.Value) == true)
                {
                    TakeSaved(answer.Value);
                    return;
                }
                // Puts the server's details beside the kept draft. Only now is there something to
                // compare, so the review counts as resolved only after this.
                Show(answer.Value, keepsDraft: true);
                reviewResolved = true;
                Tell("This profile changed or the save could not be confirmed. Compare the current details below before saving your draft again.");
            }
            else if (answer.Status is 401 or 403)
            {
                Fail(answer);
            }
            else
            {
                // The review stays unresolved here, and Refresh leads back to this check while the
                // page is still in editing.
                Tell("Could not confirm the saved profile. Refresh to check again; your draft is preserved.");
            }
        }));
    }
}
