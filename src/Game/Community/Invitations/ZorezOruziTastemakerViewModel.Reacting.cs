/*
 * Turns the player's choice into a request and the server's completion into a result. The commands
 * that answer an invitation run through AfterObservation, so an open listening report is settled
 * before Complete writes the React request; Accept then takes the result, clears the draft and
 * updates the status. A comment is either typed text or a suggested reaction: choosing one clears
 * the other, and both are saved in device. Commenting also needs an author, set by SetAuthor
 * directly or after Enroll.
 */
using System.Collections.ObjectModel;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>A comment to choose in place of writing one.</summary>
public sealed record TastemakerReactionChoice(string Id, string Text, DelegateCommand Command);

/// <summary>The player's word on what they have heard.</summary>
public sealed partial class ZorezOruziTastemakerViewModel
{
    private const string EnrollmentRequired = "ENROLLMENT_REQUIRED", Toot = "toot", Pass = "pass", Comment = "comment";
    private const int MostChoices = 3, LongestChoice = 120;

    private string? author;
    private bool joining;

    public ObservableCollection<TastemakerReactionChoice> Reactions { get; } = [];
    public DelegateCommand TootCommand { get; private set; } = null!;
    public DelegateCommand PassCommand { get; private set; } = null!;
    public DelegateCommand CommentCommand { get; private set; } = null!;
    public DelegateCommand PlayCommand { get; private set; } = null!;
    public DelegateCommand DismissCommand { get; private set; } = null!;
    public DelegateCommand CloseCommand { get; private set; } = null!;
    public DelegateCommand RetryCommand { get; private set; } = null!;
    public DelegateCommand EnrollCommand { get; private set; } = null!;

    /// <summary>Who comments needs an artist on the platform.</summary>
    public bool NeedsEnrollment { get; private set; }
    public bool IsComment => assignment?.card_type == TastemakerAssignment.DropACosign;
    public bool ChoiceUnlocked => HasAssignment && assignment!.choice_unlocked;
    /// <summary>
    /// An observation on its way doesn't block editing, or the controls would go dead at each
    /// report during playback. Any other open request does, and so does a waiting wish.
    /// </summary>
    public bool CanEdit => IsPresented && Alive && !storageFault && afterObservation is null
        && HasAssignment && device is not null && ((!Busy && device.pending is null) || SendingObservation);
    public bool CanChoose => CanEdit && !IsExpired && foreground && ChoiceUnlocked && IsRested;
    /// <summary>
    /// Needs an author, a position inside the preview, and either a suggested reaction or a draft
    /// that passes CommentRules after normalizing.
    /// </summary>
    public bool CanComment => CanChoose && IsComment && !NeedsEnrollment && !joining && author is not null
        && assignment!.preview!.Holds(device!.position) && (device.reaction is not null || CommentRules.IsBody(CommentRules.Normalize(device.draft)));

    /// <summary>
    /// Null as well when the saved reaction isn't among those offered now.
    /// </summary>
    public TastemakerReactionChoice? SelectedReaction => device?.reaction is { } chosen ? Reactions.FirstOrDefault(choice => choice.Id == chosen) : null;

    public string Draft
    {
        get => device?.draft ?? "";
        set
        {
            // An unchanged value must stop here: after Choose has emptied the draft, a text box
            // writing "" back would otherwise clear the reaction just chosen.
            if (!CanEdit || value == Draft)
                return;
            (device!.draft, device.reaction) = (value ?? "", null);
            Keep();
            Changed();
        }
    }

    /// <param name="id">The player's own artist, if there is one.</param>
    public void SetAuthor(string? id)
    {
        // Parsing brings the id into one form, lower case with hyphens. Anything that isn't a GUID
        // counts as no artist, and enrollment is needed.
        author = Guid.TryParse(id, out var guid) ? $"{guid}" : null;
        NeedsEnrollment = author is null;
        Changed();
    }

    private void AddCommands()
    {
        // The condition is checked when the command is offered, but the action may run only after
        // an answer has come. Complete therefore checks it all again.
        TootCommand = new(() => AfterObservation(() => Complete(Toot)), () => CanChoose && !IsComment && IsAllowed(Toot));
        PassCommand = new(() => AfterObservation(() => Complete(Pass)), () => CanChoose && !IsComment && IsAllowed(Pass));
        CommentCommand = new(() => AfterObservation(() => Complete(Comment)), () => CanComment && IsAllowed(Comment));
        PlayCommand = new(Play, () => CanEdit && foreground && IsRested);
        DismissCommand = new(DismissInvitation, () => CanDismiss);
        CloseCommand = new(CloseInvitation);
        RetryCommand = new(Retry, () => MayAsk);
        EnrollCommand = new(() => AfterObservation(Enroll), () => CanEdit && NeedsEnrollment && !joining && IsRested);
    }

    private bool IsAllowed(string action) => assignment?.available_actions?.Contains(action) == true;

    private void Complete(string action)
    {
        if (!CanChoose || !IsAllowed(action) || (action == Comment && !CanComment))
            return;
        player.Pause();
        var body = new JsonObject { ["action"] = action };
        if (action == Toot)
        {
            // A toot names the revision of the like it was based on, so that the server can refuse
            // it if the like has changed. Without a revision of 0 or more nothing is sent.
            if (assignment!.like is not { revision: >= 0 and { } revision })
            {
                message = "Refresh this recording’s like before submitting.";
                Changed();
                return;
            }
            body["expected_revision"] = revision;
        }
        else if (action == Comment)
        {
            (body["position_seconds"], body["author_profile_id"]) = (device!.position, author);
            // Either the reaction's id with its locale or the normalized text goes into the body,
            // not both.
            if (device.reaction is { } reaction)
                (body["reaction_id"], body["locale"]) = (reaction, PresentationLocale);
            else
                body["text"] = CommentRules.Normalize(device.draft);
        }
        Write(React, ZorezOruziTastemakerApi.Assignment(assignment!.assignment_id) + "/complete", body);
    }

    private void Accept(TastemakerCompletion? completion)
    {
        // Post has checked its reply already, but Apply passes on the result inside an invitation
        // it has read, which is first checked here.
        if (!ValidCompletion(completion))
        {
            message = "This result could not be verified. Refresh the assignment before acting again.";
            return;
        }
        player.Stop();
        (Result, message) = (completion!, "");
        (assignment!.state, assignment.available_actions) = ("completed", []);
        (device!.draft, device.reaction) = ("", null);
        // Reading the invitation again can bring the result of a request whose answer got lost.
        // That request is then settled and must not be sent again.
        if (device.pending?.assignment_id == Result.assignment_id)
            device.pending = null;
        // The two card types take turns: after a comment comes a toot or pass, and the other way
        // round.
        device.next_card = IsComment ? TastemakerAssignment.TootOrBoot : TastemakerAssignment.DropACosign;
        Keep();
        // Shows the new wallet and points at once; ReadStatus then asks the server for the full
        // status.
        var reward = Result.reward!;
        (status!.wallet, status.points, status.threshold, status.remaining_allowance) =
            (Result.wallet, reward.points, reward.threshold, reward.remaining_allowance);
        ReadStatus();
    }

    /// <summary>What was written for another recording doesn't fit this one.</summary>
    private void BindDraft(TastemakerAssignment found)
    {
        if (device is null)
            return;
        var version = found.recording!.recording_version_id;
        // The draft belongs to one invitation and one recording version. If either differs, text,
        // position and reaction are cleared, otherwise they survive a restart or a second reading.
        if ((device.draft_assignment, device.draft_version) != (found.assignment_id, version))
            (device.draft, device.position, device.reaction) = ("", null, null);
        (device.draft_assignment, device.draft_version) = (found.assignment_id, version);
        // For a preview from 30 to 45 seconds, a saved position of 12 becomes 30.
        if (!found.preview!.Holds(device.position))
            device.position = found.preview.start_seconds;
        Keep();
    }

    private void AddReactions(TastemakerAssignment found)
    {
        Reactions.Clear();
        // Keeps the server's order and drops empty and repeated ids. One without a usable text in
        // the player's locale isn't counted: of a, a, b, c, d with no text for b, the choices are
        // a, c and d.
        foreach (var id in (Presentation?.suggested_reaction_ids ?? []).Where(id => !string.IsNullOrEmpty(id)).Distinct())
        {
            if (Reactions.Count == MostChoices)
                break;
            var text = found.reactions?.FirstOrDefault(reaction => reaction?.reaction_id == id)?.translations?.GetValueOrDefault(PresentationLocale);
            if (ZorezOruziDiscoveryLabels.IsText(text, LongestChoice))
                Reactions.Add(new(id, text!, new(() => Choose(id), () => CanEdit)));
        }
    }

    private void Choose(string reaction)
    {
        player.Pause();
        (device!.reaction, device.draft) = (reaction, "");
        Keep();
        Changed();
    }

    private void Enroll()
    {
        // joining blocks a second enrollment until the callback comes, and CanComment is false
        // meanwhile.
        if (!NeedsEnrollment || joining || !MayAsk)
            return;
        joining = true;
        player.Pause();
        enroll(id =>
        {
            if (!Alive)
                return;
            joining = false;
            SetAuthor(id);
            message = author is null ? "Couldn’t confirm enrollment. Your draft is still here."
                : "Profile created. Review your reaction and submit it when ready.";
            // Reads the invitation again, because CommentCommand depends on the actions the server
            // allows, and those in hand date from before the enrollment.
            if (author is not null && assignment?.assignment_id is { } held)
                ReadAssignment(held);
            Changed();
        });
        Changed();
    }
}
