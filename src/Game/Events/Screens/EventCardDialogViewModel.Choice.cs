using System.Collections;

namespace KEL;

/// <summary>From the tap on a choice to the moment in which the turn goes on.</summary>
public partial class EventCardDialogViewModel
{
    /// <summary>A story whose second choice leaves the artist in doubt, though its outcomes don't say so.</summary>
    private const int DoubtfulStory = 349;

    private int choiceVersion, storyId;

    /// <summary>Asks the view to play a choice; it runs the action it is given when the animation is over.</summary>
    public event Action<Action>? PlayCinematicChoiceRequested;

    public bool IsChoiceAnimating { get; private set => SetProperty(ref field, value); }
    public string CinematicChoiceText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>Stops a running animation; its choice isn't taken.</summary>
    public void CancelCinematicChoice()
    {
        choiceVersion++;
        IsChoiceAnimating = false;
    }

    private void SelectOption(object? parameter)
    {
        if (IsChoiceAnimating || !OptionsVisible || Item.IsSkipping)
            return;
        if (parameter is not EventOption option)
        {
            Log.Error("[EventCardDialogViewModel] The choice is no option: " + parameter);
            return;
        }
        if (PlayCinematicChoiceRequested is not { } play)
        {
            option.OnSelect(option);
            return;
        }
        CinematicChoiceText = option.Text;
        IsChoiceAnimating = true;
        var version = ++choiceVersion;
        play(() =>
        {
            if (!IsChoiceAnimating || version != choiceVersion)
                return;
            CancelCinematicChoice();
            option.OnSelect(option);
        });
    }

    private void HandleOptionSelection(EventOption option)
    {
        if (IsTwoStepEvent && option.Index == 0)
        {
            ShowCardChoicesPopup();
            return;
        }
        if (NeedsSongInput(option))
        {
            OpenSongInput(option);
            return;
        }
        if (IsTwoStepEvent && !option.IsPresentCareer && GetCareerTypeFromText(option.Text) is { } career)
        {
            var change = career is CareerKind.Songwriter or CareerKind.Producer && AchievementManager.playerStats.IsOnStage ? "You can't book tours any more." : "This changes your career.";
            Shell.Question(career, $"{change} You can change it back later.", "Change it", "Cancel", () => Take(option), isPromise: true);
            return;
        }
        Take(option);
    }

    private void Take(EventOption option)
    {
        IsCardChoicesPopupVisible = false;
        ApplyOutcome(option);
    }

    private void ShowCardChoicesPopup()
    {
        TriggerDialogTitle = "Consider a Different Path";
        TriggerDialogMessage = string.IsNullOrWhiteSpace(twoStepPrompt) ? "Which path calls to you?" : twoStepPrompt;
        CardChoicesOptions.Clear();
        foreach (var option in allOptions.Skip(1))
            CardChoicesOptions.Add(option);
        IsCardChoicesPopupVisible = true;
    }

    /// <summary>Back from the careers to the question, and from there to where the player came from.</summary>
    private void CancelTrigger()
    {
        if (IsCardChoicesPopupVisible)
            IsCardChoicesPopupVisible = false;
        else
            LeaveUnanswered();
    }

    private void LeaveUnanswered()
    {
        CancelCinematicChoice();
        Shell.Leave(this);
    }

    private void ApplyOutcome(EventOption option)
    {
        if (IsTwoStepEvent && option.IsPresentCareer)
        {
            LeaveUnanswered();
            return;
        }
        OutcomesManager.HandlePlayerChoice(option.OriginalIndex);
        var outcome = OutcomesManager.mostRecentSelectedOutcome;
        OptionsVisible = false;
        if (ReactionPose(outcome, option.OriginalIndex) is { } pose)
        {
            CharacterPose = pose;
            if (PlayCinematicChoiceRequested is not null && !GameManager.ShouldUseStaticCharacterPortraitInMenus && Figures.Plan?.Pose(pose) is not null)
            {
                XamlRoutineRunner.Start(RevealAfterReaction(outcome));
                return;
            }
        }
        Reveal(outcome);
    }

    /// <summary>The artist's face tells it first.</summary>
    private IEnumerator RevealAfterReaction(Outcome? outcome)
    {
        yield return Wait.RealSeconds(KELEventCharacterReaction.RevealDelay);
        Reveal(outcome);
    }

    private void Reveal(Outcome? outcome)
    {
        FollowUpText = outcome?.FollowUpText ?? "";
        // Without its end the card could never be closed.
        EffectsText = Loop.Ask(() => GetEffectsText(outcome), without: "");
        IsInitialTextCollapsed = true;
        IsFollowUpVisible = true;
        foreach (var name in (string[])[nameof(IsInitialTextVisible), nameof(IsInitialTextToggleVisible), nameof(CloseButtonVisible)])
            OnPropertyChanged(name);
    }

    private void CloseDialog()
    {
        if (!CloseButtonVisible)
            return;
        CancelCinematicChoice();
        Shell.Leave(this);
    }

    public override void AnswerItself(Func<int, int> choose)
    {
        if (IsWorkRequestInputVisible)
        {
            PickTitle();
            ConfirmSongInput();
        }
        // Of several careers the present one stands last.
        else if (!CloseButtonVisible)
        {
            SelectOption(CardChoicesOptions.LastOrDefault() ?? Options[choose(Options.Count)]);
        }

        CloseDialog();
    }

    /// <summary>The names under which outcomes ask for a pose, where they differ from the pose's own.</summary>
    private string? ReactionPose(Outcome? outcome, int choice) => (outcome?.effects.GetValueOrDefault("Pose") as string)?.Trim() switch
    {
        null or "" when outcome is not null && storyId == DoubtfulStory && choice == 1 => "skeptical",
        null or "" => null,
        var pose => pose.ToLowerInvariant() switch
        {
            "casual" => "neutral",
            "excited" or "cheering3" => "cheering2",
            "happyfinger" => "happyFinger1",
            "angry" => "angry1",
            "surprised" => "shocked",
            _ => pose
        }
    };
}
