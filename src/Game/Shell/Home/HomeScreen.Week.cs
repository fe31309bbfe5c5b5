/*
 * Decides which button starts the next week and keeps home in step with the career. AddWeekButtons
 * creates the buttons, and OfferNextWeek shows one of the three: a due tour goes before a due
 * camp, and the activities are left for every other week. Refresh updates header, upkeep and badge
 * at any time, but the offers, entries and next release only outside a turn. EnterTurn and
 * LeaveTurn belong together: the second gives back what the first has locked.
 */
namespace KEL;

/// <summary>How the next week begins: from the activities, or with the tour or the camp that is due.</summary>
public partial class HomeScreen
{
    public UiButton ActivitiesButton { get; private set; } = null!;
    public UiButton StartTourButton { get; private set; } = null!;
    public UiButton StartCampButton { get; private set; } = null!;

    /// <summary>The number of invitations that wait for an answer, over the activities button.</summary>
    public UiImage SpecialIconNotify { get; private set; } = null!;

    public UiText SpecialNotifyText { get; private set; } = null!;
    public ReleaseCard NextRelease { get; private set; } = null!;

    /// <summary>Shows the career as it stands. A running turn keeps its buttons.</summary>
    public void Refresh()
    {
        Header.Refresh();
        Header.ShowNames();
        ShowUpkeep();
        GameView.Gender = Attributes.gender;
        if (GameManager.currentState != GameManager.State.Loading)
        {
            PlayerActions.SetLocationPhoto("Home");
            OfferNextWeek();
            RefreshEntries();
            NextRelease.Refresh();
        }
        // Comes after OfferNextWeek, since it does nothing while a tour or camp has taken the
        // place of the activities button.
        UpdateInviteNotifications();
    }

    private void ShowUpkeep()
    {
        // ToList takes a snapshot, so destroying cards can't disturb the loop. Other children of
        // LifestyleObjects stay.
        foreach (var card in LifestyleObjects.Children.OfType<UpkeepCard>().ToList()) card.DestroyNow();
        foreach (var title in Db.Query<string>("SELECT ItemTitle FROM Inventory"))
            if (Catalogue.QueryFirstRecord<ShopItems>("SELECT * FROM ShopItems WHERE ItemTitle = ? AND WeekCost = 1", title) is { } item)
                _ = new UpkeepCard(item, LifestyleObjects);
    }

    public void UpdateInviteNotifications()
    {
        // The badge is a child of this button, so there is nothing to show without it.
        if (!ActivitiesButton.Active) return;
        var count = Invitations.Pending().Count(invite => invite.CountsForBadge);
        SpecialNotifyText.Text = $"{count}";
        SpecialIconNotify.Active = count > 0;
    }

    /// <summary>A turn begins: home is in front, and what can't be used meanwhile is off.</summary>
    public void EnterTurn()
    {
        HomeTab.IsOn = true;
        // LeaveTurn must name the same buttons, or one of them would stay locked after the turn.
        ActivitiesButton.Enabled = StartTourButton.Enabled = StartCampButton.Enabled = Settings.MainMenuButton.Enabled = Settings.DeleteButton.Enabled = false;
    }

    /// <summary>The pressed button carried the turn, and stood under the hub's holder until now.</summary>
    public void LeaveTurn()
    {
        // OfferNextWeek uses these two again for later weeks, so they are moved back, not made
        // anew. One that never left is skipped.
        foreach (var button in (UiButton[])[StartTourButton, StartCampButton])
            if (button.Parent != HomeObjects) button.MoveTo(HomeObjects);
        ActivitiesButton.Enabled = StartTourButton.Enabled = StartCampButton.Enabled = Settings.MainMenuButton.Enabled = Settings.DeleteButton.Enabled = true;
    }

    private void AddWeekButtons()
    {
        ActivitiesButton = new UiButton(nameof(ActivitiesButton), HomeObjects) { Text = "Plan your week" };
        ActivitiesButton.Clicked.Add(XamlManager.NavigateToActivities);
        // The f suffix matters: 187 / 255 in whole numbers would be 0 instead of about 0.73.
        SpecialIconNotify = new UiImage(nameof(SpecialIconNotify), ActivitiesButton) { Active = false, Tint = new Rgba(1, 187 / 255f, 39 / 255f) };
        SpecialNotifyText = new UiText(nameof(SpecialNotifyText), SpecialIconNotify);
        NextRelease = new ReleaseCard(HomeObjects);
        StartTourButton = AddStarter(nameof(StartTourButton));
        StartCampButton = AddStarter(nameof(StartCampButton));
        // Relies on AddStarter having added the Item.
        var camp = StartCampButton.Get<Item>()!;
        (camp.lastMenu, camp.DaysToIncrease) = (true, 7);
    }

    private UiButton AddStarter(string name)
    {
        // Hidden until OfferNextWeek has given it a text and its Item a tag.
        var button = new UiButton(name, HomeObjects) { Active = false };
        var item = button.Add<Item>();
        button.Clicked.Add(item.ProcessItem);
        return button;
    }

    private void OfferNextWeek()
    {
        // Starts from the ordinary week, so a button left over from an earlier tour or camp
        // disappears.
        ActivitiesButton.Active = true;
        StartTourButton.Active = StartCampButton.Active = false;
        // For a tour the text is also the Item's tag. A camp keeps one text, while its tag tells
        // starting from continuing. If both are due, the camp isn't even looked up.
        if (TourDue() is { } tour) Replace(StartTourButton, tour, tour);
        else if (CampDue() is { } camp) Replace(StartCampButton, "Attend Songwriting Camp", camp);

        void Replace(UiButton button, string text, string tag)
        {
            button.Text = text;
            button.Get<Item>()!.ItemTag = tag;
            ActivitiesButton.Active = false;
            button.Active = true;
        }
    }

    private static string? TourDue()
    {
        // A tour that begins this week wins over shows still to come. A missing PastTour counts as
        // not past.
        if (Db.ExecuteScalar<int>("SELECT Count(*) FROM tours WHERE WeekBegin = ? AND YearBegin = ? AND COALESCE(PastTour, false) = false", GameManager.week, GameManager.year) > 0) return "Launch Tour";
        // Only later days count: on day 3, a show on day 3 is left out and one on day 4 gives
        // "Continue Tour".
        var shows = Db.ExecuteScalar<int>("SELECT Count(*) FROM Shows WHERE Day > ? AND Week = ? AND Year = ? AND (Canceled IS NULL OR Canceled = false)",
            GameManager.day, GameManager.week, GameManager.year);
        return shows > 0 ? "Continue Tour" : null;
    }

    /// <summary>
    /// No matching row gives null, so no camp is due. The query lets only two states through, so
    /// the last case can only be 'InProgress'.
    /// </summary>
    private static string? CampDue() => Db.ExecuteScalar<string>("""
        SELECT Status FROM SongwritingCampAttendance
        WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress') AND ScheduledWeek = ? AND ScheduledYear = ? LIMIT 1
        """, GameManager.week, GameManager.year) switch
    {
        null => null,
        "Scheduled" => "Start Camp",
        _ => "Continue Camp",
    };
}
