using System.Collections.ObjectModel;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace KEL;

public enum EventRarity { Normal, Special, Legendary }

/// <summary>A story on screen: where it happens, what it tells, and the choices. One model lives for one card.</summary>
public partial class EventCardDialogViewModel : ViewModelBase, IFullScreenDialog
{
    private const int InitialTextLimit = 200;

    /// <summary>Where nobody of a band is without the others.</summary>
    private static readonly string[] bandPlaces = ["tour", "retreat", "rehearsal", "stage", "festival", "arena"];

    /// <summary>Where the band comes along when it is away together.</summary>
    private static readonly string[] placesOnTheWay = ["backstage", "station", "hotel", "radio", "television", "press", "videoshoot"];

    private static readonly Paint defaultIconBackground = new(new Rgba(88 / 255f, 95 / 255f, 108 / 255f));

    private readonly List<EventOption> allOptions = [];
    private string? twoStepPrompt;

    public EventCardDialogViewModel()
    {
        SelectOptionCommand = new DelegateCommand(SelectOption);
        CloseDialogCommand = new DelegateCommand(CloseDialog);
        CancelTriggerCommand = new DelegateCommand(CancelTrigger);
        ToggleInitialTextCommand = new DelegateCommand(() => IsInitialTextCollapsed = !IsInitialTextCollapsed);
    }

    public string EventTitle { get; private set => SetProperty(ref field, value); } = "";
    public string Today => $"{Item.DayInSight:MMMM d}";
    public string Weekday => $"{Item.DayInSight:dddd}";

    public string Description
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsInitialTextLong));
        }
    } = "";

    /// <summary>A long story folds away when its outcome is shown.</summary>
    public bool IsInitialTextLong => Description.Length > InitialTextLimit;

    public bool IsInitialTextCollapsed
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(InitialTextToggleLabel));
            OnPropertyChanged(nameof(IsInitialTextVisible));
        }
    } = true;

    public string InitialTextToggleLabel => IsInitialTextCollapsed ? "Earlier…" : "Hide earlier";
    public bool IsInitialTextVisible => !IsCardChoicesPopupVisible && (!IsFollowUpVisible || !IsInitialTextLong || !IsInitialTextCollapsed);
    public bool IsInitialTextToggleVisible => IsFollowUpVisible && IsInitialTextLong;

    /// <summary>The name of the place behind the card.</summary>
    public string EventBackground { get; private set => SetProperty(ref field, value); } = "";

    public bool? IsNight { get; private set => SetProperty(ref field, value); }

    /// <summary>On the road, at a retreat and where they rehearse the others hear it, too.</summary>
    public Company Company { get; private set => SetProperty(ref field, value); }

    /// <summary>How the player's character stands there.</summary>
    public string CharacterPose { get; private set => SetProperty(ref field, value); } = "";

    public string CharacterName => GameManager.playerName;
    public string CharacterGender => Attributes.gender;

    /// <summary>Who has come to ask for something, or is met there; mostly nobody.</summary>
    public StoryPerson Visitor { get; private set => SetProperty(ref field, value); } = StoryPerson.Nobody;

    /// <summary>Who is there besides.</summary>
    public StoryPerson Second { get; private set => SetProperty(ref field, value); } = StoryPerson.Nobody;

    /// <summary>The artist and one other.</summary>
    public bool IsPair => Visitor.Name != "" && Second.Name == "";

    public string? TraitBadgeImage { get; private set => SetProperty(ref field, value); }
    public string? TraitBadgeName { get; private set => SetProperty(ref field, value); }
    public bool HasTraitBadgeImage => !string.IsNullOrEmpty(TraitBadgeImage);

    /// <summary>The song's trait that the card reveals.</summary>
    public SongTraitViewModel? Trait =>
        HasTraitBadgeImage ? SongTraitViewModel.FromSongTrait(DecayModel.GetRollableTraits().Find(trait => trait.Name == TraitBadgeName)) : null;

    public EventRarity Rarity
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(RarityName));
            OnPropertyChanged(nameof(IsRare));
        }
    }

    public bool IsRare => Rarity != EventRarity.Normal;

    public string RarityName => Rarity.ToString();

    /// <summary>The card tells of a scandal in the halftime show.</summary>
    public bool IsDavevErizezuvControversyReveal { get; private set => SetProperty(ref field, value); }

    /// <summary>The choices on the card; of a two-step story only the one that opens the others.</summary>
    public ObservableCollection<EventOption> Options { get; } = [];

    public ObservableCollection<EventOption> CardChoicesOptions { get; } = [];
    public bool IsTwoStepEvent => !string.IsNullOrEmpty(twoStepPrompt);

    /// <summary>The player came to look: the present career goes on, and a request waits as long as it did before.</summary>
    public bool CanWait { get; private set => SetProperty(ref field, value); }

    public bool OptionsVisible
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(AreOptionsShown));
        }
    } = true;

    public bool AreOptionsShown => OptionsVisible && !IsCardChoicesPopupVisible && !IsWorkRequestInputVisible;
    public bool IsFollowUpVisible { get; private set => SetProperty(ref field, value); }
    public string FollowUpText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>What the outcome has changed, in numbers.</summary>
    public string EffectsText
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(EffectLines));
        }
    } = "";

    public string[] EffectLines => EffectsText.Split('\n');

    /// <summary>A story is only left with its outcome known; one without choices at once.</summary>
    public bool CloseButtonVisible => Options.Count == 0 || IsFollowUpVisible;

    public bool IsCardChoicesPopupVisible
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(AreOptionsShown));
            OnPropertyChanged(nameof(IsInitialTextVisible));
        }
    }

    public string TriggerDialogTitle { get; private set => SetProperty(ref field, value); } = "";
    public string TriggerDialogMessage { get; private set => SetProperty(ref field, value); } = "";

    public DelegateCommand SelectOptionCommand { get; }
    public DelegateCommand CloseDialogCommand { get; }
    public DelegateCommand CancelTriggerCommand { get; }
    public DelegateCommand ToggleInitialTextCommand { get; }

    /// <summary>Fills the card with an event whose texts are filled already.</summary>
    public void SetEventData(GameEvent gameEvent)
    {
        (storyId, CharacterPose) = (gameEvent.Id, gameEvent.Pose ?? "");
        EventTitle = gameEvent.EventName;
        IsDavevErizezuvControversyReveal = DavevErizezuvControversyEvents.IsIncident(gameEvent);
        Description = gameEvent.EventText ?? "";
        // On the road nobody is suddenly at home: what comes there, such as a release, is heard on the way.
        var isAway = GameEventsManager.IsAtHome(gameEvent.Background) && GameManager.IsFlagUp("isTouring");
        var people = gameEvent.SpecialTag == "WorkRequest" ? [new(WorkRequestManager.currentRequest?.RequesterName ?? "")]
            : isAway ? []
            : GameEventsManager.ReadPeople(gameEvent.People);
        Visitor = Met(0, StoryPerson.Nobody);
        Second = Met(1, Visitor);
        IsNight = StoryHour.IsNight(gameEvent.EventName, gameEvent.EventText);
        // A story without a place happens where the week has led the player.
        var here = HomeScreen.instance?.GameView;
        EventBackground = isAway ? "tourbus" : gameEvent.Background switch
        {
            null when here is { Place: { Length: > 0 } place } && place != UIMaster.HomePlace =>
                // After the show there is no crowd.
                place.StartsWith("tour-", StringComparison.Ordinal) ? "backstage" : place,
            null or "home" => UIMaster.RoomAtHome,
            var place => UIMaster.getEventBackground(place) ?? ""
        };
        var isBandThere = gameEvent.Background is null || placesOnTheWay.Contains(EventBackground)
            ? here is { Company: not Company.Alone } : bandPlaces.Any(EventBackground.StartsWith);
        Company = isBandThere && people.Length == 0 ? Company.Together : Company.Alone;
        TraitBadgeImage = GameEventsManager.priorContext.GetValue<string>("traitBadgeImage");
        TraitBadgeName = GameEventsManager.priorContext.GetValue<string>("traitName");
        OnPropertyChanged(nameof(Trait));
        Rarity = ResolveRarity(gameEvent.SpecialTag);
        twoStepPrompt = gameEvent.TwoStepNextEvent;
        CanWait = IsTwoStepEvent || gameEvent.SpecialTag == "WorkRequest";
        AddOptions(gameEvent);
        OrderCareers();
        foreach (var option in IsTwoStepEvent ? allOptions.Take(1) : allOptions)
            Options.Add(option);
        OnPropertyChanged(nameof(IsTwoStepEvent));
        OnPropertyChanged(nameof(CloseButtonVisible));

        StoryPerson Met(int at, StoryPerson besides) => people.ElementAtOrDefault(at)?.In(gameEvent.EventName, at, besides) ?? StoryPerson.Nobody;
    }

    public static string GetOptionText(int position) => position switch { 0 => "Accept", 1 => "Decline", 2 => "Negotiate", _ => $"Option {position}" };

    public static string StripLeadingIcon(string text) => string.IsNullOrWhiteSpace(text) ? text : LeadingIcon().Replace(text, "").TrimStart();

    /// <summary>Six digits are a colour, eight begin with its opacity.</summary>
    public static Paint ResolveCardIconBackground(string? colour)
    {
        var digits = (colour ?? "").Trim();
        if (digits.StartsWith('#'))
            digits = digits[1..];
        if (digits.Length == 8)
            digits = digits[2..] + digits[..2];
        return HexColor.Read(digits) is { } read ? new Paint(read) : defaultIconBackground;
    }

    public static EventRarity ResolveRarity(string? specialTag) => (specialTag ?? "").Trim().ToLowerInvariant() switch
    {
        "legendary" or "legend" => EventRarity.Legendary,
        "special" or "rare" => EventRarity.Special,
        _ => EventRarity.Normal
    };

    [GeneratedRegex(@"^[\p{Cs}\p{So}\p{Sk}\p{Sm}\p{P}\s]+")]
    private static partial Regex LeadingIcon();

    private void AddOptions(GameEvent gameEvent)
    {
        try
        {
            foreach (var (i, option) in GameEventsManager.ReadOptions(gameEvent.Options).Index())
            {
                var label = option.optionText ?? GetOptionText(i);
                allOptions.Add(new EventOption
                {
                    OriginalGameOption = option,
                    Text = IsTwoStepEvent && i == 0 ? StripLeadingIcon(label) : label,
                    Index = i,
                    OriginalIndex = i,
                    CardSubtitle = option.cardSubtitle == label ? "" : option.cardSubtitle,
                    CardDescription = option.cardDescription,
                    CardIconBackground = ResolveCardIconBackground(option.cardIconBackground),
                    OnSelect = HandleOptionSelection
                });
            }
        }
        catch (JsonException e)
        {
            Log.Error("Error parsing Options JSON: " + e.Message);
        }
        if (allOptions.Count == 0)
            Log.Info("No outcomes or options found for event: " + gameEvent.EventName);
    }

    internal override void LeaveSlot() => XamlManager.SetCharacterRenderTextureCameraOwner("EventCardDialog", false);
}
