namespace KEL.Bench;

/// <summary>Plays weeks as a player does: opens the activity hub, presses one thing after the other, answers what comes.</summary>
public sealed class Robot(int seed)
{
    private readonly Random choice = new(seed);

    /// <summary>Picks among the open activities of a level; none takes one at random.</summary>
    public Func<List<ActivityItemViewModel>, ActivityItemViewModel?> Wish { get; set; } = _ => null;

    /// <summary>What the last week was spent on.</summary>
    public string Way { get; private set; } = "";

    /// <summary>The dialog or popup in front, before it is answered. A question that nobody answers is a yes.</summary>
    public Action<object> Choose { get; set; } = AtRandom(new(seed));

    private static MainViewModel Main => XamlManager.MainViewModel!;
    private static bool IsAtHome => GameManager.currentState == GameManager.State.Running;

    private static Action<object> AtRandom(Random coin) => screen =>
    {
        if (screen is QuestionPopup question && coin.Next(2) == 0)
            question.No.Press();
    };

    /// <summary>From one Monday at home to the next.</summary>
    public void PlayWeek()
    {
        for (var attempt = 0; attempt < 40; attempt++)
        {
            if (HomeScreen.instance?.StartButton is { Active: true } due)
            {
                // A page that a step has opened can still lie over home.
                if (!due.Press())
                    ActivityRules.Due()?.Activity.Begin();
                for (var answer = 0; answer < 5 && IsAtHome; answer++)
                    Answer();
                if (!IsAtHome)
                {
                    PlayOn();
                    return;
                }
            }
            if (Main.CurrentScreen is not ActivitiesViewModel)
                XamlManager.NavigateToActivities();
            Loop.Tick(0.05);
            Way = "";
            while (IsAtHome && Popups.Open.Count == 0 && Main is { CurrentScreen: ActivitiesViewModel hub, IsDialogVisible: false })
            {
                var open = hub.Activities.Where(activity => activity.IsEnabled).ToList();
                if (open.Count == 0)
                    break;
                var chosen = Wish(open) ?? open[choice.Next(open.Count)];
                Way += "/" + chosen.Title;
                hub.ActivityClickCommand.Execute(chosen);
                for (var frame = 0; frame < 3; frame++)
                    Loop.Tick(0.05);
            }
            if (GoOn())
                return;
            GoHome();
        }
        throw new InvalidOperationException(
            $"No way into week {GameManager.week} of year {GameManager.year}; last tried {Way}, open: {string.Join(", ", Popups.Open.Select(popup => popup.Name))}");
    }

    /// <summary>Answers what is open. If that begins a week, plays it to its end.</summary>
    /// <returns>Whether a week has passed.</returns>
    public bool GoOn()
    {
        for (var answer = 0; answer < 20 && IsAtHome && (Main.IsDialogVisible || Popups.Open.Count > 0); answer++)
            Answer();
        if (IsAtHome)
            return false;
        PlayOn();
        return true;
    }

    /// <summary>Until the turn is over.</summary>
    public void PlayOn()
    {
        var frame = 0;
        if (Loop.RunUntil(() =>
        {
            // Frames fly by here: what is done beside the game gets its turn, too.
            if (++frame % 1000 == 0)
                Thread.Sleep(1);
            Answer();
            return IsAtHome;
        }, frames: 200_000))
        {
            return;
        }

        throw new InvalidOperationException($"The turn never ended: week {GameManager.week} of year {GameManager.year}, day {GameManager.day}, {GameManager.currentState}, {Way}, {(Main.HasQueuedDialogs ? "a dialog waits" : "")} {TurnNews.List.FirstOrDefault()?.Kind} {TurnNews.List.FirstOrDefault()?.Title}, {Main.CurrentScreen}, {Main.ActiveDialog}, {string.Join(", ", Popups.Open.Select(popup => popup.Name))}");
    }

    public void GoHome()
    {
        Main.ActiveDialog = null;
        Main.CurrentScreen = null;
        XamlManager.SwitchToUGUI(skipAnimations: true);
        for (var frame = 0; frame < 5; frame++)
            Loop.Tick(0.05);
        for (var answer = 0; answer < 20 && Popups.Open.Count > 0; answer++)
            Answer();
    }

    /// <summary>Presses what lets the game go on.</summary>
    public void Answer()
    {
        if (Popups.Open.LastOrDefault(popup => popup.TakesPresses)?.Screen is { } screen)
            Choose(screen);
        else if ((Main.ActiveDialog ?? Main.CurrentScreen) is { } dialog)
            Choose(dialog);
        if (TurnNews.Answer(choice.Next))
            Loop.Tick(0.05);
    }
}
