namespace KEL;

/// <summary>How the next week begins: from the activities, or with what is due.</summary>
public partial class HomeScreen
{
    public UiButton ActivitiesButton { get; private set; } = null!;

    /// <summary>Takes the place of the activities while a tour, a camp or something else is due.</summary>
    public StartButton StartButton { get; private set; } = null!;

    /// <summary>The number of invitations that wait for an answer, over the activities button.</summary>
    public UiImage SpecialIconNotify { get; private set; } = null!;

    public UiText SpecialNotifyText { get; private set; } = null!;
    public ReleaseCard NextRelease { get; private set; } = null!;
    public WeekResult LastWeek { get; private set; } = null!;
    public PromisedDays Promised { get; private set; } = null!;

    /// <summary>Shows the career as it stands. A running turn keeps its buttons.</summary>
    public void Refresh()
    {
        Header.ShowNames();
        GameView.Gender = Attributes.gender;
        if (GameManager.currentState == GameManager.State.Loading)
        {
            Header.Refresh();
        }
        else
        {
            // Weeks end here and careers open here: what can't be shown is reported, and costs neither.
            foreach (var show in (Action[])[() => PlayerActions.SetLocationPhoto("Home"), RefreshEntries, LastWeek.Refresh, ChallengeRow.Refresh])
                Loop.Call(show);
        }
        UpdateInviteNotifications();
    }

    public void UpdateInviteNotifications()
    {
        var waiting = Invitations.Pending().FindAll(invite => invite.CountsForBadge);
        SpecialNotifyText.Text = $"{waiting.Count}";
        SpecialIconNotify.Tint = waiting.Exists(invite => invite.WantsAnswer) ? new Rgba(1, 187 / 255f, 39 / 255f) : new Rgba(0, 179 / 255f, 8 / 255f);
        SpecialIconNotify.Active = waiting.Count > 0;
    }

    /// <summary>A turn begins: home is in front, and what can't be used meanwhile is off.</summary>
    public void EnterTurn()
    {
        HomeTab.IsOn = true;
        Header.HasDoors = false;
        Enable(false);
    }

    public void LeaveTurn()
    {
        Header.HasDoors = true;
        Enable(true);
    }

    private void Enable(bool isEnabled)
    {
        foreach (var button in (UiButton[])[ActivitiesButton, StartButton, Settings.MainMenuButton, Settings.DeleteButton])
            button.Enabled = isEnabled;
    }

    private void AddWeekButtons()
    {
        ActivitiesButton = new UiButton(nameof(ActivitiesButton), HomeObjects) { Text = "Plan your week" };
        ActivitiesButton.Clicked.Add(XamlManager.NavigateToActivities);
        SpecialIconNotify = new UiImage(nameof(SpecialIconNotify), ActivitiesButton) { Active = false };
        SpecialNotifyText = new UiText(nameof(SpecialNotifyText), SpecialIconNotify);
        NextRelease = new ReleaseCard(HomeObjects);
        LastWeek = new WeekResult(HomeObjects);
        Promised = new PromisedDays(HomeObjects);
        StartButton = new StartButton(HomeObjects);
    }

    private void OfferNextWeek()
    {
        StartButton.Offer(ActivityRules.Due());
        ActivitiesButton.Active = !StartButton.Active;
    }
}

/// <summary>Begins the activity that is due.</summary>
public sealed class StartButton : UiButton
{
    private Activity? due;

    public StartButton(SceneObject home) : base(nameof(StartButton), home)
    {
        Active = false;
        Clicked.Add(() => due?.Begin());
    }

    public string Icon { get; private set => Change(ref field, value); } = "";

    /// <summary>The tag of what is due; empty when the player is free.</summary>
    public string Due => due?.Row.Tag ?? "";

    internal void Offer((Activity Activity, DueWeek Week)? offer)
    {
        due = offer?.Activity;
        Active = offer is not null;
        if (offer is var (activity, week))
            (Text, Icon) = (activity.Title, week.Icon);
    }
}
