/*
 * Plays the game through its view models without a person. PlayWeek clicks down through the
 * activities until a turn starts, PlayOn then runs frames and answers whatever appears until the
 * game is waiting again, and Close clears the screen for another try when a path leads nowhere.
 * GameManager.currentState is the signal between them: Running means that the player is to choose,
 * and another state means that the turn is under way.
 */
namespace KEL.Tests;

/// <summary>Plays weeks as a player does: opens the activity hub, presses one thing after the other, answers what comes.</summary>
internal sealed class Robot(int seed)
{
    /// <summary>
    /// The same seed makes the same choices as long as the same activities are offered.
    /// </summary>
    private readonly Random choice = new(seed);

    /// <summary>Picks among the open activities of a level; none takes one at random.</summary>
    public Func<List<ActivityItemViewModel>, ActivityItemViewModel?> Wish { get; set; } = _ => null;

    /// <summary>What the last week was spent on.</summary>
    public string Way { get; private set; } = "";

    private static ActivitiesViewModel? Hub => XamlManager.MainViewModel?.CurrentScreen as ActivitiesViewModel;

    /// <summary>From one Monday at home to the next.</summary>
    public void PlayWeek()
    {
        // A path may end in something that can't be done. Each attempt then picks anew, and after
        // 40 the week is reported as stuck with the last path.
        for (var attempt = 0; attempt < 40; attempt++)
        {
            if (Hub is null) XamlManager.NavigateToActivities();
            Loop.Tick(0.05);
            Way = "";
            // The hub is looked up again in each pass, because a click can change the screen or
            // start the turn.
            while (GameManager.currentState == GameManager.State.Running && Hub is { } hub)
            {
                var open = hub.Activities.Where(activity => activity.IsEnabled).ToList();
                if (open.Count == 0 || XamlManager.MainViewModel!.IsDialogVisible) break;
                // Activity levels are walked one click at a time, so Wish is asked again at each
                // of them.
                var chosen = Wish(open) ?? open[choice.Next(open.Count)];
                Way += "/" + chosen.Title;
                hub.ActivityClickCommand.Execute(chosen);
                Loop.Tick(0.05);
                Loop.Tick(0.05);
            }
            Decide();
            if (GameManager.currentState != GameManager.State.Running)
            {
                PlayOn();
                return;
            }
            Close();
        }
        throw new InvalidOperationException($"No way into week {GameManager.week} of year {GameManager.year}; last tried {Way}");
    }

    /// <summary>Until the turn is over.</summary>
    public static void PlayOn()
    {
        // Answering comes before the test of the state, so even the last frame clears what is
        // open. The limit turns a hang into an error that names week, dialog and popups.
        if (!Loop.RunUntil(() =>
        {
            Answer();
            return GameManager.currentState == GameManager.State.Running;
        }, frames: 200_000)) throw new InvalidOperationException($"The turn never ended: week {GameManager.week} of year {GameManager.year}, {XamlManager.MainViewModel?.ActiveDialog}, {string.Join(", ", Popups.Open.Select(popup => popup.Name))}");
    }

    private static void Answer()
    {
        // Works on a copy, since pressing a button can close the popup and change the list.
        foreach (var popup in Popups.Open.ToArray()) popup.Below<UiButton>().FirstOrDefault()?.Press();
        if (XamlManager.MainViewModel is { IsAnswerDialogVisible: true } main) main.CloseAnswerDialogCommand.Execute();
        Decide();
        TestGame.AnswerStory();
    }

    /// <summary>Writes, records and mixes as the screens suggest; what can't be done is given up.</summary>
    private static void Decide()
    {
        // Other kinds of dialog give no command at all and stay as they are.
        var dialog = XamlManager.MainViewModel?.ActiveDialog;
        (DelegateCommand? yes, DelegateCommand? no) = dialog switch
        {
            SongwritingPopupViewModel writing => (writing.ConfirmCommand, writing.CancelCommand),
            RecordingPopupViewModel recording => (recording.ConfirmCommand, recording.CancelCommand),
            RecordingMixerViewModel mixer => (mixer.ConfirmCommand, mixer.CancelCommand),
            RecordingResultsViewModel results => (results.CloseCommand, null),
            _ => (null, (DelegateCommand?)null)
        };
        // Confirm comes first; if the same dialog is still there, it was refused, and cancelling
        // gets out of it.
        yes?.Execute();
        if (XamlManager.MainViewModel?.ActiveDialog == dialog) no?.Execute();
    }

    private static void Close()
    {
        Answer();
        if (XamlManager.MainViewModel is not { } main) return;
        // With the screen gone Hub is null, which makes the next attempt open the activities
        // afresh. The frames afterwards let the change settle.
        main.ActiveDialog = null;
        main.CurrentScreen = null;
        XamlManager.SwitchToUGUI(skipAnimations: true);
        for (var frame = 0; frame < 5; frame++) Loop.Tick(0.05);
    }
}
