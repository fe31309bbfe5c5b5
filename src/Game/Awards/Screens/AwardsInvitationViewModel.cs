/*
 * Presents one row of Invites as a dialog with its captions, date, place and answers. The
 * constructor sets the row id and show name first, since SortOptions looks up the invitation by
 * the one and LoadEventDetails the show by the other. The three answer commands run through
 * Answer, which can turn a press away before it records anything; CloseCommand leaves without an
 * answer. The date that LoadEventDetails finds is used again in Answer, to check for other
 * promises and to word the confirmation.
 */
namespace KEL;

/// <summary>An award show wants the player there: in the hall, on its stage, or both.</summary>
public sealed class AwardsInvitationViewModel : ViewModelBase, IDialog
{
    private const float ShortestLook = 0.1f;

    /// <summary>Of an evening less than so many days away the date is told, not "a few weeks".</summary>
    private const int Soon = 14;

    private readonly double shownAt = FrameClock.Real;
    /// <summary>
    /// Null when the show isn't in the catalogue or its weekday can't be read; Answer then skips
    /// the check for promises.
    /// </summary>
    private DateTime? evening;
    private bool isAnswered;

    public AwardsInvitationViewModel(int rowId, string awardShowName, string message, params string[] options)
    {
        (InviteRowId, AwardShowName, Message) = (rowId, awardShowName, message);
        SortOptions(options);
        LoadEventDetails();
        AcceptCommand = new DelegateCommand(() => Answer(true, AcceptText));
        DeclineCommand = new DelegateCommand(() => Answer(false, DeclineText));
        Option3Command = new DelegateCommand(() => Answer(true, Option3Text));
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public int InviteRowId { get; }
    public string AwardShowName { get; }
    public string Message { get; }
    public string EventDateText { get; private set; } = "Date TBD";
    public string EventLocationText { get; private set; } = "Location TBD";

    /// <summary>What the player would leave for the evening; empty for who is at home.</summary>
    public string Journey { get; private set; } = "";

    public string AcceptText { get; private set; } = "Accept Invitation";
    public string DeclineText { get; private set; } = "Decline";

    /// <summary>To sing as well; empty where nobody asks for that.</summary>
    public string Option3Text { get; private set; } = "";

    /// <summary>On the stage, or before it.</summary>
    public string Place => Option3Text == "" ? "awards_nomination" : "awards_performance";

    public DelegateCommand AcceptCommand { get; }
    public DelegateCommand DeclineCommand { get; }
    public DelegateCommand Option3Command { get; }

    /// <summary>Leaves the answer for later.</summary>
    public DelegateCommand CloseCommand { get; }

    /// <summary>The night's date: next year's when its week has passed.</summary>
    public static string FormatEventDate(int eventWeek, string? eventDay) =>
        EveningOf(eventWeek, eventDay)?.ToString("dddd, MMMM d, yyyy") ?? "Date TBD";

    /// <summary>
    /// DayOfWeek counts from Sunday as 0, while the calendar gets Monday as 1: Sunday becomes (0 +
    /// 6) % 7 + 1 = 7 and Wednesday (3 + 6) % 7 + 1 = 3. In week 40 a show of week 5 falls in next
    /// year, but one of week 40 still in this year.
    /// </summary>
    private static DateTime? EveningOf(int week, string? weekday) => Enum.TryParse<DayOfWeek>(weekday, ignoreCase: true, out var day)
        ? GameCalendar.DateOf(week, GameManager.year + (week < GameManager.week ? 1 : 0), ((int)day + 6) % 7 + 1) : null;

    /// <summary>Each caption says by its words which answer it is.</summary>
    private void SortOptions(string[] options)
    {
        var (accept, decline, third) = ("", "", "");
        // "Perform" is tested first, so that "Accept and Perform" becomes the third answer and not
        // the plain acceptance. Captions without a known word fill the free places in order: "Yes"
        // and "No" become accept and decline.
        foreach (var option in options.Take(2).Where(option => !string.IsNullOrWhiteSpace(option)))
        {
            if (Says(option, "Perform"))
                third = option;
            else if (Says(option, "Accept") || Says(option, "Attend"))
                accept = option;
            else if (Says(option, "Decline"))
                decline = option;
            else if (accept == "")
                accept = option;
            else if (decline == "")
                decline = option;
        }
        // A third caption that isn't blank wins over a "Perform" found among the first two.
        if (options.ElementAtOrDefault(2) is { } last && !string.IsNullOrWhiteSpace(last))
            third = last;
        var hasStage = Db.ExecuteScalar<string>("SELECT InviteType FROM Invites WHERE rowid = ?", InviteRowId) is "Award Performance"
            or "Award Nomination and Performance";
        // Option3Command accepts, so for a stage invitation a missing or declining third caption
        // gives way to "Perform". Option3Text also decides Place, so this picks the stage picture
        // too.
        if (hasStage && (third == "" || Says(third, "Decline")))
            third = "Perform";
        // Without a caption of its own, each of these two keeps the default text of its property.
        if (accept != "")
            AcceptText = accept;
        if (decline != "")
            DeclineText = decline;
        Option3Text = third;

        static bool Says(string text, string word) => text.Contains(word, StringComparison.OrdinalIgnoreCase);
    }

    private void LoadEventDetails()
    {
        if (Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = ?", AwardShowName) is not { } show)
        {
            Log.Warn($"[AwardsInvitationViewModel] Award show '{AwardShowName}' not found in gamedata");
            return;
        }
        EventDateText = FormatEventDate(show.Week, show.Day);
        evening = EveningOf(show.Week, show.Day);
        // A promise that takes up just an evening adds no journey; it is Answer that checks for
        // clashes on the night.
        if (evening is { } day && Promises.Obstacle(day, day) is { IsEvening: false } promise)
            Journey = $"You'll be away then ({promise.Name}), but you can come for the evening.";
        if (!string.IsNullOrWhiteSpace(show.WhereLocation))
            EventLocationText = show.WhereLocation;
    }

    /// <summary>The press that has opened the dialog doesn't answer it.</summary>
    private void Answer(bool accepts, string response)
    {
        if (isAnswered || FrameClock.Real - shownAt < ShortestLook)
            return;
        // A clash returns before isAnswered is set, so the dialog stays open and the player can
        // still decline. Declining skips this check.
        if (accepts && evening is { } day && Promises.On(day) is { } promise)
        {
            XamlManager.MainViewModel?.ShowAnswerDialog("Another promise", $"You're already booked that evening: {promise.Name}.");
            return;
        }
        // Set before the answer is recorded, so that a second press can't record another.
        isAnswered = true;
        Invites.Answer(InviteRowId, accepts, response);
        Shell.Leave(this);
        UIMaster.RefreshInviteNotifications();
        XamlManager.MainViewModel?.RefreshActivitiesInvites();
        // With 13 days left the date is told, with 14 the general text. An unknown evening makes
        // the comparison false and gets the general text as well.
        if (accepts)
            XamlManager.MainViewModel?.ShowAnswerDialog("Invitation Accepted", (evening - GameCalendar.Today)?.Days < Soon ? $"They expect you on {EventDateText}." : "The award show is just a few weeks away!");
    }
}
