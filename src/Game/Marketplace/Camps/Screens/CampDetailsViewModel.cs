/*
 * Backs the screen of a single camp, for a visitor deciding whether to book as well as for a
 * player who has booked. The camp, its guests and the booking are read once in the constructor,
 * while cost, requirements and obstacles are worked out from the player's present state at each
 * read. Refusal is the one gate for booking: it sets the button's text and is asked again when the
 * button is pressed. Start begins the week's activity, but the rewards come from CampManager when
 * the weeks turn.
 */
namespace KEL;

/// <summary>One camp: what it is about, who comes, and what it asks. On its Monday it begins here.</summary>
public sealed class CampDetailsViewModel : NotifyPropertyChanged
{
    private readonly SongwritingCamp camp;
    /// <summary>
    /// Null means not booked. It is set once, so a booking made from this screen shows only in a
    /// new view model.
    /// </summary>
    private readonly int? attendanceID;

    /// <param name="attendanceID">The player's booking, if there is one.</param>
    public CampDetailsViewModel(int campID, int? attendanceID = null)
    {
        this.attendanceID = attendanceID;
        // Fails at once for an unknown ID, so the members below can use camp without a null check.
        camp = SongwritingCamp.Find(campID) ?? throw new ArgumentException($"Camp with ID {campID} not found", nameof(campID));
        Participants = Db.Query<CampParticipant>("SELECT * FROM CampParticipants WHERE CampID = ? ORDER BY IsFeatured DESC, SkillLevel DESC", campID)
            .ConvertAll(guest => new ParticipantViewModel(guest));
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ScheduleCampCommand = new DelegateCommand(Schedule);
        // CanStart guards the command; Start itself doesn't check it again.
        StartCampCommand = new DelegateCommand(Start, () => CanStart);
    }

    public string CampName => camp.CampName;
    public string Place => $"{camp.LocationName} • {camp.GenreFocus}";
    public string Scene => CampRules.Scene(camp.LocationName);
    public string Description => camp.Description ?? "";
    public string WritingFocus => camp.WritingFocus ?? "Hooks & Melody";
    public string WritingFocusIcon => CampRules.FocusIcon(camp.WritingFocus);
    public string FormattedDate => CampRules.Date(camp.WeekNumber, camp.YearNumber);
    public DateTime Monday => GameCalendar.DateOf(camp.WeekNumber, camp.YearNumber, 1);
    public string TalentTier => CampRules.TalentTier(camp.TalentStrength);
    public int TalentStars => CampRules.Stars(camp.TalentStrength);

    /// <summary>Around the fire, the announced ones first.</summary>
    public IReadOnlyList<ParticipantViewModel> Participants { get; }
    /// <summary>
    /// Filtered anew on each read and keeps the order of Participants, so the most skilled come
    /// first.
    /// </summary>
    public IReadOnlyList<ParticipantViewModel> FeaturedParticipants => [.. Participants.Where(guest => guest.IsFeatured)];
    public bool HasFeaturedParticipants => FeaturedParticipants.Count > 0;
    public IReadOnlyList<string> People => [.. Participants.Select(guest => guest.Name)];
    public string Others => string.Join(", ", Participants.Where(guest => !guest.IsFeatured).Select(guest => guest.Name));

    /// <summary>
    /// The stage also drives the price: by CampRules.Fee, a base fee of 100 at talent 50 is 600 at
    /// stage 2 and 2700 at stage 3.
    /// </summary>
    public int PlayerCareerStage => CampRules.Stage;

    /// <summary>Who hasn't come far enough yet will pay what is asked of those who have.</summary>
    public float PlayerCost => CampRules.Fee(camp, Math.Max(PlayerCareerStage, camp.MinCareerStage));
    /// <summary>
    /// One stage is weighed as 10 points of talent. At stage 5 a camp of talent 60 is above the
    /// player, while one of talent 50 already counts as at their level.
    /// </summary>
    public string CostHelper => (PlayerCareerStage * 10 < camp.TalentStrength, IsSongwriter) switch
    {
        (true, true) => "Invest in expanding your network and finding quality artists to write for.",
        (true, false) => "Invest in your songwriting skills and expand your network.",
        (false, true) => "This camp is at or below your level, but great for finding artist clients.",
        _ => "This camp is at or below your level, but still valuable for networking."
    };

    /// <summary>What the week is good for, before it is paid.</summary>
    public string Gives =>
        PlayerCareerStage < camp.MinCareerStage ? $"This camp is open from career stage {camp.MinCareerStage} on. You're at {PlayerCareerStage}."
        : IsSongwriter ? GivesSongwriter
        : $"You take home a song{(Lessons(100) is { Length: > 0 } lessons ? $" and some practice: {lessons} at best" : "")}. {Performance.Compare(camp.GenreFocus)}".Trim();

    /// <summary>
    /// Weighs the expected pay against the fee. Pay that covers it needs no further argument;
    /// otherwise the practice has to justify the loss, and if every skill is full the text says
    /// that nothing is gained.
    /// </summary>
    private string GivesSongwriter
    {
        get
        {
            // Uses the same formulas as the camp itself, so the promise matches the result as long
            // as the player's skills stay as they are. The pay is already less the manager's part.
            var (quality, pay) = (CampManager.CalculateSongQualityForCamp(camp.TalentStrength), CampManager.ExpectedPay(camp));
            var job = $"You'd be paid ${pay:N0}{Attributes.AfterManager}";
            return pay >= PlayerCost ? job + "."
                : Lessons(quality) is { Length: > 0 } lessons ? $"{job}, less than the fee. The difference buys you practice: {lessons}."
                : job + ", less than the fee, and you have nothing left to learn about writing.";
        }
    }

    /// <summary>
    /// A songwriter's quality can be forecast and is passed in. A performer's can't be known here,
    /// so Gives asks with 100, hence its "at best".
    /// </summary>
    private string Lessons(int quality) => CampManager.Lessons(CampManager.CalculateSkillGains(quality, camp.TalentStrength));

    /// <summary>
    /// Lists all three conditions, met or not, whereas Refusal stops at the first that fails. A new
    /// condition belongs in both, or the list and the button will disagree.
    /// </summary>
    public IReadOnlyList<CampRequirement> Requirements =>
    [
        new($"Career Stage {camp.MinCareerStage}", PlayerCareerStage >= camp.MinCareerStage),
        new($"Entry Fee ${PlayerCost:N0}", Attributes.CanPay(PlayerCost)),
        new("A free week", !CampRules.IsBusyDuring(camp)),
    ];

    public bool IsBooked => attendanceID is not null;
    public bool CanBook => !IsBooked;
    /// <summary>
    /// A booked camp is never open, even if nothing else stands in the way.
    /// </summary>
    public bool IsOpen => CanBook && Refusal(camp) is null;

    /// <summary>What it costs, or what stands in the way: a press tells more.</summary>
    public string BookText => Refusal(camp)?.Title ?? $"Book for ${PlayerCost:N0}";

    /// <summary>The camp's week is here, and no activity runs.</summary>
    public bool CanStart => IsBooked && (camp.WeekNumber, camp.YearNumber) == (GameManager.week, GameManager.year)
        && GameManager.currentState == GameManager.State.Running;

    /// <summary>
    /// A visitor, and a player who can start now, read what the camp will bring. A booked player
    /// who can't start yet reads the date.
    /// </summary>
    public string Note => CanStart || !IsBooked
        ? IsSongwriter ? "You'll be matched with an artist and paid for your songwriting services." : "You'll receive results at the end of the week."
        : $"You're scheduled to attend on {FormattedDate}.";

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand ScheduleCampCommand { get; }
    public DelegateCommand StartCampCommand { get; }

    /// <summary>
    /// The same test by which ProcessCampResults chooses its branch, so the texts here describe the
    /// outcome that will follow.
    /// </summary>
    internal static bool IsSongwriter => AchievementManager.playerStats.CareerType == CareerKind.Songwriter;

    private void Schedule()
    {
        if (IsBooked)
            return;
        // This pattern with two names matches only a refusal that isn't null, unlike a plain var.
        // Money or bookings may have changed since the screen opened, so the question is asked
        // again here.
        if (Refusal(camp) is var (title, message))
            UIMaster.ShowPopupNoPause(title, message);
        else
            Shell.Open(new CampScheduleConfirmViewModel(camp, () => Shell.Leave(this)));
    }

    /// <summary>The first thing that stands in the way.</summary>
    internal static (string Title, string Message)? Refusal(SongwritingCamp camp)
    {
        // Uses the player's true stage, while PlayerCost raises it to the camp's minimum. The two
        // differ only for somebody below that minimum, and they are turned away by the stage check
        // before the fee is mentioned.
        var fee = CampRules.Fee(camp, CampRules.Stage);
        if (CampRules.Stage < camp.MinCareerStage)
            return ("Career Stage Too Low", $"You need to reach Career Stage {camp.MinCareerStage} to attend this camp.");
        if (!Attributes.CanPay(fee))
            return ("Not Enough Money", $"You need ${fee:N0} to attend this camp, but you only have {UIMaster.Dollars((long)Attributes.money)}.");
        // Comes last, so a clash of dates is reported only to a player who could otherwise book.
        return CampRules.Conflict(camp) is { } conflict ? ("Schedule Conflict", conflict) : null;
    }

    private void Start()
    {
        // Marks the booking InProgress before the activity begins. It changes only Scheduled rows
        // that are due, so it does no harm if the weekly turn has done it already.
        CampManager.CheckCampsStarting(GameManager.week, GameManager.year);
        Shell.Leave(this);
        // Passes the camp's seven days. No reward is given here; OnWeekChanged settles the camp
        // once its weeks have elapsed.
        new Activity(new menulevels { Desc = CampName, Tag = "Start Camp", lastMenu = true, firstevent = true, DaysToIncrease = 7 }).Begin();
    }
}

/// <summary>Somebody who comes to a camp.</summary>
public sealed class ParticipantViewModel(CampParticipant guest) : NotifyPropertyChanged
{
    public string Name => guest.ParticipantName;
    public string Genre => guest.GenreSpecialty ?? "";
    /// <summary>
    /// The limits are exclusive: a skill of 80 has 4 stars and 81 has 5.
    /// </summary>
    public int Stars => CampRules.Stars(guest.SkillLevel);
    public bool IsFeatured => guest.IsFeatured;
}

/// <summary>What a camp asks, and whether the player has it.</summary>
public sealed record CampRequirement(string Text, bool IsMet)
{
    public string Icon => IsMet ? "\uf00c" : "\uf00d";
    public string Color => IsMet ? Tone.Good : Tone.Bad;
}
