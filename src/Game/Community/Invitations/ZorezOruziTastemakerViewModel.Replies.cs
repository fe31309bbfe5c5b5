/*
 * Decides which of the server's answers are acted on. Post gives each successful answer to
 * ValidReply, which picks a rule by the reply's type and compares it with the invitation, session
 * and status in hand; an answer that fails leaves the kept request open. The checks for status,
 * recording and completion also serve on their own where an invitation is applied or shown.
 */
namespace KEL;

/// <summary>What is believed of the server's answers.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    /// <summary>
    /// In seconds. A preview of 15.005 still passes, one of 15.02 doesn't.
    /// </summary>
    private const double ShortestPreview = 10, LongestPreview = 15.01, LeastListening = 5, MostListening = 15;

    public static bool ValidStatus(TastemakerStatus? status) =>
        status is { schema_version: 1, environment: "Production" or "Sandbox", points: >= 0, threshold: > 0, remaining_allowance: >= 0, wallet.available_units: >= 0 }
        && status.wallet.environment == status.environment;

    /// <summary>
    /// For a recording of 200 seconds, a preview from 30 to 45 passes; 30 to 38 is too short, and
    /// 190 to 205 runs past the end.
    /// </summary>
    public static bool ValidRecording(TastemakerAssignment? invitation) =>
        invitation is { recording: { playback_available: true } recording, preview: { start_seconds: >= 0 } preview }
        && PlatformId.IsGuid(recording.track_id) && PlatformId.IsGuid(recording.recording_version_id)
        && double.IsFinite(preview.end_seconds) && preview.Length is >= ShortestPreview and <= LongestPreview
        && preview.end_seconds <= recording.duration_seconds
        && invitation.required_listening_seconds is >= LeastListening and <= MostListening
        && invitation.credited_listening_seconds is >= 0 and < double.PositiveInfinity;

    /// <summary>
    /// The completion must be for the invitation in hand and in the environment of the status. A
    /// granted credit must also be a grant for this very invitation, with a known reason; without a
    /// credit the reason doesn't matter.
    /// </summary>
    private bool ValidCompletion(TastemakerCompletion? completion) =>
        completion is
        {
            schema_version: 1, state: "completed", action: "toot" or "pass" or "comment", wallet.available_units: >= 0,
            reward: { points: >= 0, threshold: > 0, credits_granted: 0 or 1 } reward
        }
        && completion.assignment_id == assignment?.assignment_id && completion.wallet.environment == status?.environment
        && (reward.credits_granted == 0 || (reward.IsGrantFor(completion.assignment_id) && reward.reason is "threshold" or "instant"));

    /// <summary>
    /// The arm for "unavailable" comes first, since IsKnown would reject its missing id. A session
    /// must repeat the bounds of the preview in hand exactly. Evidence may not exceed the preview's
    /// length, nor unlock too early: with 10 seconds required, an unlock at 8 is rejected and one
    /// at 10 accepted.
    /// </summary>
    private bool ValidReply(object? reply) => reply switch
    {
        TastemakerAssignment { schema_version: 1, state: "unavailable", assignment_id: null } => true,
        TastemakerAssignment { schema_version: 1 } found => IsKnown(found) && (!IsPlayable(found) || ValidRecording(found)),
        TastemakerSession { schema_version: 1, credited_listening_seconds: >= 0 and < double.PositiveInfinity, preview: { } preview } opened =>
            IsHeld(opened.assignment_id) && PlatformId.IsGuid(opened.session_id)
            && (preview.start_seconds, preview.end_seconds) == (assignment!.preview?.start_seconds, assignment.preview?.end_seconds),
        TastemakerEvidence { schema_version: 1, credited_listening_seconds: >= 0 } heard =>
            IsHeld(heard.assignment_id) && heard.session_id == session?.session_id && heard.credited_listening_seconds <= assignment!.preview?.Length
            && (!heard.choice_unlocked || heard.credited_listening_seconds >= assignment.required_listening_seconds),
        TastemakerCompletion completion => ValidCompletion(completion),
        TastemakerDismissed { schema_version: 1, state: "dismissed" } dismissed => IsHeld(dismissed.assignment_id),
        _ => false
    };

    private static bool IsPlayable(TastemakerAssignment invitation) => invitation is { state: "active", availability: "available" };

    /// <summary>
    /// Compares with the status in hand, so a status has to be read before an invitation can be
    /// accepted.
    /// </summary>
    private bool IsKnown(TastemakerAssignment invitation) =>
        PlatformId.IsGuid(invitation.assignment_id) && invitation.environment == status?.environment
        && invitation.card_type is TastemakerAssignment.TootOrBoot or TastemakerAssignment.DropACosign;

    /// <summary>
    /// Without the null check, a reply with no id would match when no invitation is in hand.
    /// </summary>
    private bool IsHeld(string? id) => id is not null && id == assignment?.assignment_id;
}
