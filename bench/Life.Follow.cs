namespace KEL.Bench;

/// <summary>A player who does only what home's next step says: opens it as a press would, and does there what the page offers.</summary>
internal sealed partial class Life
{
    private const int MostErrands = 12;

    private void Follow()
    {
        errands.AnswerInvitations();
        var said = new HashSet<(string, string, int)>();
        while (said.Count < MostErrands && NextStage.Look() && NextStage.Aim is { } step && said.Add((step.Text, step.Beside, step.Way.Count)))
        {
            chronicle.Follow(step);
            way = [.. step.Way, "Write Songs (solo)", Attributes.location, .. step.Weeks > 4 ? ["Bars & Clubs", "8 Weeks"] : halls, "1 Week", "2 Weeks"];
            step.Open();
            for (var frame = 0; frame < 3; frame++)
                Loop.Tick(0.05);
            if (errands.Do(step))
            {
                Errands.Close();
            }
            else if (XamlManager.MainViewModel is { CurrentScreen: ActivitiesViewModel, IsDialogVisible: false })
            {
                PlayOn();
                return;
            }
            else if (robot.GoOn())
            {
                chronicle.Spend("Recording");
                return;
            }
            robot.GoHome();
        }
        // Home had nothing else: all that is left is to wait.
        way = [];
        PlayOn();
    }

    /// <summary>What the step that is followed names.</summary>
    private object? Told => plan.IsFollowing ? NextStage.Aim?.About : null;

    private void PlayOn()
    {
        robot.PlayWeek();
        chronicle.Spend(robot.Way);
    }
}
