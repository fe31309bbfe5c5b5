/*
 * Turns the invitation card's state into the strings and flags that the view binds to. Most values
 * are computed on reading from status, assignment, device, Result and message, so they follow that
 * state without being stored. The view only learns of a new value when Changed raises the names in
 * shown and asks the commands to check themselves again, so code that alters the state has to call
 * Changed afterwards. The wording turns mainly on two questions: whether the card asks for a
 * comment, and whether a Result has been confirmed.
 */
namespace KEL;

/// <summary>What the card says.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    private const int LongestTitle = 56, LongestPrompt = 240;

    /// <summary>
    /// Changed announces exactly these names. A property that depends on changing state has to be
    /// entered here, or its binding keeps the old value.
    /// </summary>
    private static readonly string[] shown =
    [
        nameof(InvitationLabel), nameof(MeterHeading), nameof(PresentationLocale), nameof(CardTitle), nameof(MeterPercent),
        nameof(MeterCaption), nameof(CardPrompt), nameof(PlaybackCaption), nameof(CommentHint), nameof(Busy), nameof(IsComment),
        nameof(HasAssignment), nameof(ShowPreviewPlayer), nameof(ShowPinnedWaveform), nameof(HasResult), nameof(HasGrant), nameof(Title),
        nameof(TrackTitle), nameof(Artist), nameof(HasCoverSource), nameof(CoverSource), nameof(Message), nameof(HasMessage), nameof(Allowance),
        nameof(RewardText), nameof(RewardDetail), nameof(ChoiceUnlocked), nameof(ListeningLabel), nameof(ReactionLabel), nameof(PositionLabel),
        nameof(PreviewLabel), nameof(PlayLabel), nameof(IsPlaying), nameof(CanEdit), nameof(CanChoose), nameof(CanComment), nameof(NeedsEnrollment),
        nameof(EnrollmentText), nameof(Draft), nameof(Pose), nameof(CanTryAgain)
    ];

    public TastemakerPresentation? Presentation => ZorezOruziDiscoveryLabels.Recognized(assignment?.presentation);
    public string InvitationLabel => ZorezOruziDiscoveryLabels.Invitation(Presentation);
    public string MeterHeading => ZorezOruziDiscoveryLabels.Meter(Presentation);
    public string PresentationLocale => Presentation?.locale ?? "en";

    /// <summary>
    /// CardTitle reads Title only with a result, and Title reads CardTitle only without one, so the
    /// two never call each other in a circle. Keep both conditions opposite when changing either.
    /// </summary>
    public string CardTitle =>
        HasResult ? Title : ZorezOruziDiscoveryLabels.Text(Presentation?.title, LongestTitle, IsComment ? "Drop a Co-Sign" : "Toot or Boot");
    public string Title => !HasResult ? CardTitle : HasGrant ? "Song Credit earned" : "Feedback sent";
    public string CardPrompt => ZorezOruziDiscoveryLabels.Text(Presentation?.prompt, LongestPrompt,
        IsComment ? "Pick a moment in this recording and leave a co-sign." : "Give this recording a listen. Toot or Boot?");

    public bool HasResult => Result is not null;
    /// <summary>
    /// A reward counts as a Song Credit only when IsGrantFor accepts it for the assignment that
    /// this same result names. No result or no reward gives false.
    /// </summary>
    public bool HasGrant => Result is { reward: { } reward } && reward.IsGrantFor(Result.assignment_id);
    public bool ShowPreviewPlayer => HasAssignment && !IsComment;
    public bool ShowPinnedWaveform => HasAssignment && IsComment;

    /// <summary>How the player's own figure takes it.</summary>
    public string Pose => !HasResult ? "curious" : HasGrant ? "cheering2" : Result!.action == Pass ? "skeptical" : "thumbsUp";
    public string Background => UIMaster.getEventBackground("home") ?? "";

    /// <summary>
    /// 30 points with a threshold of 120 give 25, and 150 of 120 stay at 100 instead of overrunning
    /// the meter.
    /// </summary>
    public double MeterPercent => status is null ? 0 : Math.Clamp(status.points * 100.0 / status.threshold, 0, 100);
    /// <summary>
    /// The probability is a fraction, so 0.05 reads "5% instant chance". It is left out once
    /// earning is off or no allowance remains.
    /// </summary>
    public string MeterCaption => status is null ? "Checking Discovery progress…"
        : $"{MeterHeading}: {status.points}/{status.threshold} to Song Credit"
            + (status is { earning_enabled: true, remaining_allowance: > 0 } ? $" · {status.instant_probability * 100:0}% instant chance" : "");
    public string Allowance => status switch
    {
        null => "",
        { remaining_allowance: < 1 } => "Today’s event credit limit reached. Feedback can still be sent.",
        _ => $"{status.remaining_allowance:N0} event credit available today"
    };

    /// <summary>
    /// The order of the cases decides: a confirmed credit hides any points that came with it, and
    /// the nonrewarding reason is read only when there are no points. A reason that isn't listed,
    /// or none, falls back to the neutral confirmation.
    /// </summary>
    public string RewardText => Result switch
    {
        null => "",
        _ when HasGrant => "+1 Song Credit · confirmed",
        { reward.points_added: > 0 and var points } => $"+{points:N0} Discovery points · confirmed",
        _ => Result.reward?.nonrewarding_reason switch
        {
            "DAILY_CAP" => "Feedback sent · today’s credit limit reached",
            "COMMENT_TOO_SHORT" or "COMMENT_FILLER" or "DUPLICATE_REWARD_TEXT" => "Comment posted · no reward progress for this reaction",
            "EARNING_DISABLED" => "Feedback sent · earning is currently unavailable",
            _ => "Feedback confirmed"
        }
    };

    /// <summary>
    /// The null case covers both a missing result and a result without an action.
    /// </summary>
    public string RewardDetail => Result?.action switch
    {
        null => "",
        Pass => "Your feedback is private.",
        Toot => "Your like and co-sign were confirmed.",
        _ => "Your timestamped comment was confirmed."
    };

    /// <summary>
    /// The seconds come from the assignment and not from the player's position. 12.34 of 30 reads
    /// 12.3/30, and because of the rounding 29.96 already reads 30.0 while the choice may still be
    /// locked.
    /// </summary>
    public string ListeningLabel => !HasAssignment ? "" : ChoiceUnlocked ? "Your feedback is unlocked"
        : $"Listen to unlock · {assignment!.credited_listening_seconds:0.0}/{assignment.required_listening_seconds:0} seconds";

    public string ReactionLabel => SelectedReaction is { } chosen ? "Selected: " + chosen.Text : "";
    /// <summary>
    /// The moment is taken from the device state that the journal loaded, so it is unknown until
    /// the journal has been opened.
    /// </summary>
    public string PositionLabel => device?.position is { } position ? PlayTime.Text(position) : "Select a moment in the preview";
    public string PreviewLabel => assignment?.preview is { } preview ? $"{PlayTime.Text(preview.start_seconds)} – {PlayTime.Text(preview.end_seconds)}" : "";
    public string PlaybackCaption => $"{PositionLabel} / {PreviewLabel}";
    public string CommentHint => $"Or type a timestamped comment @ {PositionLabel}…";
    public bool IsPlaying => player.Playing;
    public string PlayLabel => IsPlaying ? "Pause preview" : "Play preview";
    public string TrackTitle => assignment?.recording?.title ?? ZorezOruziDiscoveryLabels.FeatureName;
    /// <summary>
    /// The handle comes first, then the display name, then nothing.
    /// </summary>
    public string Artist => assignment?.recording?.artist is { } artist
        ? string.IsNullOrEmpty(artist.handle) ? artist.display_name ?? "" : ZorezOruziHandles.Label(artist.handle) : "";
    public bool HasCoverSource => CoverSource is not null;
    public string EnrollmentText => joining ? "Creating your profile…" : "Create profile to comment";

    /// <summary>
    /// A kept request must not go unnoticed: when there is nothing else to say and nothing is
    /// running, RecoveryMessage stands in. That also makes HasMessage true, and through it
    /// CanTryAgain, whose retry then sends the kept request.
    /// </summary>
    public string Message => message == "" && device?.pending is not null && !Busy ? RecoveryMessage : message;
    public bool HasMessage => Message != "";

    /// <summary>Something has gone wrong that another attempt may mend.</summary>
    public bool CanTryAgain => HasMessage && !Busy && !HasResult && !storageFault;

    private void Changed()
    {
        OnPropertiesChanged(shown);
        // Commands aren't covered by the property names above. Each must raise its own event
        // before the view asks again whether it can run.
        foreach (var command in (ReadOnlySpan<DelegateCommand>)[TootCommand, PassCommand, CommentCommand, PlayCommand, DismissCommand, CloseCommand, RetryCommand, EnrollCommand])
            command.RaiseCanExecuteChanged();
        foreach (var choice in Reactions)
            choice.Command.RaiseCanExecuteChanged();
    }
}
