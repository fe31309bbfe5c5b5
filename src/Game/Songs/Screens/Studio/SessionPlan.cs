namespace KEL;

/// <summary>Where and with whom a week in the studio takes place, and what it costs. Beginning it starts the turn.</summary>
public sealed class SessionPlan : ViewModelBase
{
    private static readonly string[] purposes = ["Recording", "Remixing", "Remastering"];

    private readonly string lastStudioKey, lastProducerKey, endOfDeal;
    private readonly List<SessionChoice> studios = SessionChoice.LoadStudios();
    private readonly List<SessionChoice> producers;

    /// <param name="purpose">Each kind of session remembers its own studio and producer; until one is chosen, the best who works for nothing is proposed.</param>
    /// <param name="teamFee">What a producer team takes; null where teams aren't to be had.</param>
    public SessionPlan(string purpose, int? teamFee = SessionChoice.TeamFee)
    {
        producers = SessionChoice.LoadProducers(teamFee);
        (lastStudioKey, lastProducerKey) = KeysOf(purpose);
        // Remixes and remasters stay the player's.
        endOfDeal = purpose == "Recording" ? ContractManager.WarnOfRecording() : "";
        ChooseStudioCommand = new DelegateCommand(() => Choices = studios);
        ChooseProducerCommand = new DelegateCommand(() => Choices = producers);
        PickCommand = new DelegateCommand<SessionChoice>(Pick);
        Studio = studios.Find(entry => entry.Entry == Prefs.Text(lastStudioKey) && Attributes.CanPay(entry.Cost)) ?? studios[0];
        var team = TeamData.Active(ContactType.Producer)?.Who;
        Producer = producers.Find(entry => entry.Who!.Is(team) && Attributes.CanPay(Studio.Cost + entry.Cost))
            ?? producers.Find(entry => entry.Name == Prefs.Text(lastProducerKey) && Attributes.CanPay(Studio.Cost + entry.Cost))
            ?? producers.Where(entry => entry.Cost == 0).MaxBy(entry => entry.Quality) ?? producers[0];
        // Nobody pays for less than their own rooms give.
        if (studios[0].IsOwn && studios[0].Quality >= Studio.Quality)
            Studio = studios[0];
        StudioNote = Studio.Cost > 0 && Studio.Entry == Prefs.Text(lastStudioKey) ? "Your choice from last time" : "";
        var week = GameManager.week + 1;
        var weeks = GameCalendar.WeeksIn(GameManager.year);
        CompletionWeekNumber = week > weeks ? week - weeks : week;
        UpdateCost();
    }

    public SessionChoice Studio { get; private set; }

    /// <summary>A studio stays chosen even if no session came of it: whoever only looked at an expensive one reads why it's there.</summary>
    public string StudioNote { get; private set; }

    public SessionChoice Producer { get; private set; }
    public SessionScene Scene => new(Studio, Producer);

    public float Quality => Performance.RoomOf(Studio.Quality, Producer.Quality);

    /// <summary>What good rooms of one's own add to the mix of another version.</summary>
    public double MixBonus { get; private set; }

    /// <summary>The studios or producers, while one of them is chosen.</summary>
    public IReadOnlyList<SessionChoice>? Choices
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(IsChoosing));
            OnPropertyChanged(nameof(ChoiceTitle));
            OnPropertyChanged(nameof(Chosen));
        }
    }

    /// <summary>Which of the choices is booked now.</summary>
    public SessionChoice Chosen => Choices == producers ? Producer : Studio;

    public bool IsChoosing => Choices is not null;
    public bool HasOtherProducers => producers.Count > 1;
    public string ProducerDetail => HasOtherProducers ? Producer.Detail : "You meet other producers by chance";
    public string ChoiceTitle => Choices == studios ? "Choose a studio" : "Choose a producer";

    /// <summary>How often the studio has to be paid.</summary>
    public int Takes
    {
        get;
        set
        {
            field = value;
            UpdateCost();
        }
    } = 1;

    public int TotalCost { get; private set; }

    /// <summary>What of the label's rules the session would break, and whether the label may keep what comes of it.</summary>
    public string HouseRule => $"{GoalsManager.Warning(TotalCost, "FrugalRecord", "LavishRecord")}\n{endOfDeal}".Trim();

    public int CompletionWeekNumber { get; }
    public string StudioCostDisplay => Takes > 1 && Studio.Cost > 0 ? $"{Takes} × {Studio.CostText}" : Studio.CostText;
    public string MoneyDisplay => UIMaster.Dollars(Attributes.money);

    /// <summary>The player's manager gets a better price.</summary>
    public bool IsDiscounted { get; } = ManagerDiscount.IsGiven;
    public string Discount => ManagerDiscount.Text;

    public string CompletionDisplay => $"Week {CompletionWeekNumber}";
    public bool IsAffordable => Attributes.CanPay(TotalCost);

    /// <summary>How much is missing, in whole dollars.</summary>
    public int Shortfall => TotalCost - (int)Attributes.money;

    public DelegateCommand ChooseStudioCommand { get; }
    public DelegateCommand ChooseProducerCommand { get; }
    public DelegateCommand<SessionChoice> PickCommand { get; }

    /// <summary>A button's text with the price behind it.</summary>
    public string PriceOf(string what) => TotalCost == 0 ? what + " for free" : $"{what} for {UIMaster.Dollars(TotalCost)}";

    public void CloseChoices() => Choices = null;

    public void Hire(Maker who) => Pick(producers.Find(entry => entry.Who!.Is(who)) ?? Producer);

    /// <summary>A new career doesn't begin with the choices of an older one of the same name.</summary>
    public static void ForgetChoices()
    {
        foreach (var (_, producer) in purposes.Select(KeysOf))
            Prefs.Delete(producer);
        ForgetStudios();
    }

    /// <summary>The player's own studio is proposed again, if there is one.</summary>
    internal static void ForgetStudios()
    {
        foreach (var (studio, _) in purposes.Select(KeysOf))
            Prefs.Delete(studio);
        Prefs.Save();
    }

    /// <summary>Whether the week is free for a session; the player hears why not.</summary>
    public static bool CanBegin()
    {
        if (ActivityRules.WeekIsTaken is not { } reason)
            return true;
        XamlManager.MainViewModel?.ShowErrorToast(reason);
        return false;
    }

    /// <summary>The turn takes the money when it begins, and makes the record when the week is over.</summary>
    public void Begin(SessionOrder session, params string[] messages)
    {
        (session.Studio, session.Producer, session.ProducerSkill) = (Studio.Name, Producer.Name, Producer.Quality);
        UIMaster.ClearActiveItem();
        var item = new SceneObject("ActivityItem", UIMaster.ActiveButton).Add<Item>();
        item.ItemTag = "Recording";
        item.Session = session;
        item.tVar = session.Quality;
        item.ItemCost = -TotalCost;
        item.lastMenu = item.finalEvent = true;
        item.messageList = [.. messages];
        item.DaysToIncrease = 7;
        item.ProcessItem();
    }

    private static (string Studio, string Producer) KeysOf(string purpose) =>
        ($"{purpose}Studio_LastSelected_{GameManager.bandName}", $"{purpose}Producer_LastSelected_{GameManager.bandName}");

    private void Pick(SessionChoice choice)
    {
        if (choice.IsStudio)
        {
            (Studio, StudioNote) = (choice, "");
            Prefs.Set(lastStudioKey, choice.Entry);
        }
        else
        {
            Producer = choice;
            Prefs.Set(lastProducerKey, choice.Name);
        }

        Prefs.Save();
        Choices = null;
        UpdateCost();
    }

    private void UpdateCost()
    {
        TotalCost = ManagerDiscount.Apply(Studio.Cost * Takes + Producer.Cost);
        // Kept, as whoever listens may be told of a new window after the career is closed.
        MixBonus = Studio.IsOwn ? PersonalStudioManager.GetRemixQualityBonus() : 0;
        OnPropertiesChanged(nameof(Studio), nameof(StudioNote), nameof(Producer), nameof(ProducerDetail), nameof(Scene),
            nameof(StudioCostDisplay), nameof(TotalCost), nameof(HouseRule));
    }
}
