/*
 * Takes a song credit video from reservation to outcome. Watch calls Show, which checks the offer
 * again, saves a recovery record, reserves a session under the record's key and then shows the ad;
 * Follow calls Refresh at once and lets Poll repeat it until a final status reaches Finish, which
 * deletes the record. The account's Recovery is the shared state: while it is set, Busy holds back
 * another video. It is saved before each risky step, so that a later Refresh can go on from there.
 */
using System.Collections;

namespace KEL;

/// <summary>A video for a song credit: reserved, shown, and asked about until the backend knows how it went.</summary>
public sealed partial class SongCreditRewards
{
    private const float SecondsBetweenLooks = 4;
    /// <summary>
    /// With 4 seconds before each look, 8 looks cover about 32 seconds; after that the outcome
    /// waits for another Follow or Refresh.
    /// </summary>
    private const int MostLooks = 8;

    /// <summary>Asks the backend how it stands, and brings a video to its end that was shown before.</summary>
    public async void Refresh()
    {
        Bind();
        var owner = account;
        if (owner.IsChecking || owner.IsWatching || owner.Uid is null || !IsTelephone)
            return;
        // Set before the first await, so that overlapping calls from Follow and Poll leave at the
        // guard above.
        owner.IsChecking = true;
        try
        {
            // Without a session id the reservation was never confirmed here, so it is asked for
            // again under the saved key, not a new one.
            if (owner.Recovery is { session_id: null })
                await Reserve(owner);
            var status = owner.Recovery is { } pending ? await GetSession(owner, pending.session_id!) : await GetStatus(owner);
            AcceptStatus(owner, status);
            // Recovery is read anew, because AcceptStatus may have set it from the backend's
            // pending session.
            if (owner.Recovery is { } recovery && IsFinal(status.status))
            {
                Finish(owner, recovery, status.status);
            }
            else if (owner.Recovery is not null)
            {
                owner.Message = "Pending ad verification. Check again if it takes longer.";
            }
            else if (owner.HasUnreadableRecovery && (!status.eligible || status.pending_session is not null))
            {
                owner.Message = UnreadableText;
            }
            else
            {
                // The unreadable file goes only once the backend reports the player eligible with
                // nothing pending. If deleting throws, the flag stays set and the next check tries
                // again.
                if (owner.HasUnreadableRecovery)
                    File.Delete(PathFor(Pending));
                owner.HasUnreadableRecovery = false;
                owner.Message = Availability(status);
            }
        }
        catch (Exception failure)
        {
            if (!owner.IsCurrent)
                return;
            Trace("refresh failed: " + failure.Message);
            owner.Message = "Couldn't check ad verification. Your saved progress will be checked again.";
        }
        owner.IsChecking = false;
        Tell();
    }

    private async void Watch()
    {
        Bind();
        var owner = account;
        // Repeats the dialog's conditions, since time may have passed before the tap.
        if (owner.Choice is not { songCredit: true, consumed: false } || Busy || owner.IsChecking || !IsTelephone)
            return;
        owner.IsWatching = true;
        Tell();
        try
        {
            owner.Message = await Show(owner);
        }
        catch (Exception failure)
        {
            if (!owner.IsCurrent)
                return;
            Trace("watch failed: " + failure.Message);
            owner.Message = owner.Recovery is null ? "Couldn't check this offer. Try again."
                : "Ad verification is saved. Check again to recover your pending offer.";
        }
        // This ends when Show returns, which needn't be when the video ends; from then on Recovery
        // is what keeps Busy true.
        owner.IsWatching = false;
        Tell();
        if (owner.Recovery is not null)
            Follow();
        else if (Relevant)
            XamlManager.MainViewModel?.ShowSongCreditRewardDialog("Song Credit progress", owner.Message, null);
    }

    /// <returns>What the player is told.</returns>
    private async Task<string> Show(Account owner)
    {
        if (!AdsManager.SongCreditAdReady(Unit))
        {
            AdsManager.LoadSongCreditAd(Unit);
            return "Ad is loading. Try again shortly.";
        }
        var terms = OfferText;
        var status = await GetStatus(owner);
        AcceptStatus(owner, status);
        // AcceptStatus replaces the status that OfferText is built from. If the text changed,
        // nothing is reserved on terms the player hasn't seen.
        if (OfferText != terms)
            return "Your progress changed. Review the updated offer and tap again.";
        if (!IsValidOffer(status) || owner.Recovery is not null)
            return "This offer is no longer available. " + Availability(status);

        // The key is saved before the request, so that a lost answer can be asked for again with
        // it.
        owner.Recovery = new() { uid = owner.Uid!, environment = owner.Environment, key = Guid.NewGuid().ToString("N") };
        SaveRecovery(owner);
        var session = await Reserve(owner);
        // Leaving here keeps the recovery record, so Watch goes on to Follow the reservation.
        // Readiness is tested again because two awaits have passed since the first test.
        if (session.status != "pending_verification" || session.placement?.ad_unit_id != Unit || session.ssv_custom_data == "" || !AdsManager.SongCreditAdReady(Unit))
            return "Ad placement couldn't be confirmed. Checking the reserved offer.";

        // The attempt and the used gift are recorded before the ad opens, so a game that ends
        // during the video finds both when loaded.
        owner.Recovery.displayAttempted = true;
        SaveRecovery(owner);
        ConsumeNormal();
        // Both callbacks merely start another check; neither grants anything.
        return AdsManager.ShowSongCreditAd(Unit, session.ssv_custom_data, () => FollowIf(owner), () => FollowIf(owner))
            ? "Awaiting verified ad completion…" : "Ad couldn't be shown. We'll check your pending ad.";
    }

    private async Task<SongCreditRewardSession> Reserve(Account owner)
    {
        var recovery = owner.Recovery!;
        var session = await CreateSession(owner, recovery.key);
        // Checked before the id is stored: a wrong answer leaves session_id null, and the next
        // Refresh reserves again.
        if (session.environment != owner.Environment || session.session_id == "")
            throw new InvalidDataException("The reservation isn't for this game.");
        recovery.session_id = session.session_id;
        SaveRecovery(owner);
        return session;
    }

    private void Finish(Account owner, RewardRecovery recovery, string outcome)
    {
        owner.Message = outcome switch
        {
            "credited" => "1 Song Credit verified. Refreshing your balance…",
            "progress_recorded" => "Verified ad progress recorded.",
            "expired" => "This ad expired. No reward was added.",
            _ => "This ad could not be verified. No reward was added.",
        };
        if (IsSongCreditOffer)
            ConsumeNormal();
        // The handled mark is saved before Credited is raised. If the game stops before the file
        // is deleted, the reloaded record finishes again without raising the event twice.
        var wasHandled = recovery.terminalHandled;
        recovery.terminalHandled = true;
        SaveRecovery(owner);
        if (outcome == "credited" && !wasHandled)
            Credited?.Invoke();
        File.Delete(PathFor(Pending));
        owner.Recovery = null;
    }

    /// <summary>The backend may know of a video that this device has forgotten.</summary>
    private void AcceptStatus(Account owner, SongCreditRewardStatus status)
    {
        // With session "a" known, an answer about "b" throws, while one with an empty session id
        // passes.
        if (status.environment != owner.Environment || owner.Recovery is { } known && status.session_id != "" && status.session_id != known.session_id)
            throw new InvalidDataException("The answer is about something else.");
        owner.Status = status;
        if (owner.Recovery is not null || status.pending_session is not { session_id: not "" } pending || IsFinal(pending.status))
            return;
        // The new key isn't sent for this record: its session id is already known, so Refresh asks
        // for the session instead of reserving.
        owner.Recovery = new()
        {
            uid = owner.Uid!, environment = owner.Environment, key = Guid.NewGuid().ToString("N"), session_id = pending.session_id, displayAttempted = true
        };
        SaveRecovery(owner);
    }

    /// <summary>
    /// Any other status, even an unknown one, counts as unfinished and keeps the record.
    /// </summary>
    private static bool IsFinal(string status) => status is "credited" or "progress_recorded" or "expired" or "rejected";

    /// <summary>
    /// An ad callback may come after the account has changed, and Follow would then act on the
    /// wrong one.
    /// </summary>
    private void FollowIf(Account owner)
    {
        if (owner == account && owner.IsCurrent)
            Follow();
    }

    /// <summary>Looks now, and again while somebody waits for the outcome.</summary>
    private void Follow()
    {
        Refresh();
        // Read after Refresh, whose Bind may have replaced the account. The flag allows one Poll
        // per account.
        if (account.IsPolling)
            return;
        account.IsPolling = true;
        Run(Poll(account));
    }

    private IEnumerator Poll(Account owner)
    {
        for (var looks = 0; looks < MostLooks && IsWaiting(); looks++)
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            // Asked again after the pause, in which the outcome may have arrived or the screen
            // closed.
            if (IsWaiting())
                Refresh();
        }
        owner.IsPolling = false;

        bool IsWaiting() => owner == account && owner.IsCurrent && owner.Recovery is not null && Relevant;
    }
}
