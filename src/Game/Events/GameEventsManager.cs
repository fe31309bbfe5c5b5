/*
 * Takes a card from its stored template to the dialog. PlayEvent hands reserved invitations to
 * their own runtime and leaves cards to the main view model while a dialog is open; otherwise it
 * has PrepareEventForCardView fill the placeholders and then shows the card. Filling has two
 * layers: first the values the trigger passed along, then a context drawn from the player's world.
 * The card on screen, its context and its prior context are static state shared with the outcomes,
 * so a card must be prepared before anything reads them, and leaving the career resets all three.
 */
using System.Text.Json;

namespace KEL;

/// <summary>The stories of a career: cards that ask for a decision. Here a card is filled with the player's world and shown.</summary>
public static partial class GameEventsManager
{
    // Other keys of a trigger hold names and titles, which keep their capitals.
    private const string CommonNoun = "activity";

    /// <summary>The values of the card on screen; its outcomes act on them.</summary>
    public static PlaceholderContext context { get; private set; } = new();

    /// <summary>What the card's trigger told about itself.</summary>
    public static PlaceholderContext priorContext { get; private set; } = new();

    /// <summary>
    /// Null until a card has been prepared and again after the career is left, so readers need a
    /// fallback; StartChain, for one, stores an empty name.
    /// </summary>
    public static GameEvent? currentEvent { get; private set; }
    public static PlaceholderReplacementService placeholderReplacementService { get; } = new();

    /// <summary>
    /// Runs once, before the first use of the class, so the reset is registered before any card can
    /// be set.
    /// </summary>
    static GameEventsManager() => GameManager.OnLeaveCareer(LeaveCareer);

    /// <summary>
    /// Without this, the next career would start with the last one's card and people.
    /// </summary>
    public static void LeaveCareer()
    {
        currentEvent = null;
        (context, priorContext) = (new(), new());
    }

    /// <summary>Shows a card, or lets it wait until the open dialog is closed. False when it can't be shown at all.</summary>
    public static bool PlayEvent(GameEvent? gameEvent, PlaceholderContext? prior)
    {
        // This comes before the dialog check, so the runtime gets a reserved invitation even while
        // a dialog is open, and gets it unfilled.
        if (gameEvent?.SpecialTag == TastemakerEventScheduling.ReservationTag)
            return ZorezOruziTastemakerRuntime.DispatchReservedEvent(gameEvent, prior);
        if (gameEvent is not null && XamlManager.MainViewModel is { IsDialogVisible: true } main)
        {
            // The card is passed on unfilled, together with its prior context. Preparing it now
            // would replace currentEvent and context while the open card may still need them for
            // its outcomes.
            main.ShowEventCardDialogQueued(gameEvent, prior);
            return true;
        }
        // A null card also ends here, which is what allows the null-forgiving marks below.
        if (!PrepareEventForCardView(gameEvent, prior))
            return false;
        TryTrackCareerPivotOpportunityShown(gameEvent!);
        return XamlManager.ShowEventCardDialog(gameEvent!);
    }

    /// <summary>The backend counts how often players may choose their path anew.</summary>
    private static void TryTrackCareerPivotOpportunityShown(GameEvent gameEvent)
    {
        // A plain text search in the requirements, without parsing them; a card without
        // requirements isn't counted.
        if (gameEvent.Requirements is not { } flags || !(flags.Contains("careerDecision") || flags.Contains("careerPivotOpportunity")))
            return;
        var career = AchievementManager.playerStats.CareerType;
        // The last argument is the same string for the same career, card and week.
        AnalyticsService.Track("career_decision_event_shown", new
        {
            eventId = $"{gameEvent.Id}",
            careerType = career == "" ? "artist" : career.ToLowerInvariant(),
            careerLevel = LevelsManager.levelValue,
            lockedOptionsCount = 0,
            isPivot = true,
        }, $"career_decision_event_shown-{Attributes.gameID}-{gameEvent.Id}-{GameManager.weekTotal}");
    }

    /// <summary>Fills the card's texts in place and makes it the current one.</summary>
    public static bool PrepareEventForCardView(GameEvent? gameEvent, PlaceholderContext? prior)
    {
        if (gameEvent is null)
        {
            Log.Error("[GameEventsManager] There is no event to prepare.");
            return false;
        }
        try
        {
            // Read before anything is replaced: broken JSON in the options throws here, while the
            // previous card's contexts are still whole.
            var options = ReadOptions(gameEvent.Options);
            priorContext = prior ?? new PlaceholderContext();
            // The trigger's values go in first and therefore win: if the trigger brought its own
            // "Single", [Single] is already gone from the text when the context is applied. The
            // result stays in a local for now, so FillContext still sees the original
            // placeholders.
            var text = FillFromTrigger(gameEvent.EventText ?? "");
            FillContext(gameEvent.EventText ?? "");
            StoryContact.Introduce(gameEvent, context);
            // Has to follow Introduce, which is given the context too, and precede every write to
            // the card. A card that is left out thus keeps its placeholders, though the contexts
            // have already been replaced.
            if (placeholderReplacementService.FindMissing(text + gameEvent.Options + gameEvent.People, context) is { } missing)
            {
                Log.Warn($"[GameEventsManager] {gameEvent.EventName} is left out: there is no {missing} to tell of.");
                return false;
            }
            gameEvent.EventText = placeholderReplacementService.ReplacePlaceholders(text, context);
            foreach (var option in options)
                option.optionText = placeholderReplacementService.ReplacePlaceholders(option.optionText, context);
            gameEvent.Options = WriteOptions(options);
            // Names take the same two layers as the text, trigger first. The other properties of a
            // person are copied unchanged, and a missing name stays null.
            gameEvent.People = gameEvent.People is null ? null : JsonSerializer.Serialize(ReadPeople(gameEvent.People).Select(person =>
                person with
                {
                    Name = person.Name is { } name ? placeholderReplacementService.ReplacePlaceholders(FillFromTrigger(name), context) : null
                }), Json.Plain);
            // Set last, so a card that is left out never becomes the current one.
            currentEvent = gameEvent;
            return true;
        }
        catch (JsonException e)
        {
            Log.Error($"[GameEventsManager] {gameEvent.EventName} is left out: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Blank text and a JSON null both give an empty array; malformed JSON throws a JsonException,
    /// which PrepareEventForCardView catches.
    /// </summary>
    public static GameOption[] ReadOptions(string? options) =>
        string.IsNullOrWhiteSpace(options) ? [] : JsonSerializer.Deserialize<GameOption[]>(options, Json.Plain) ?? [];

    /// <summary>Whom the artist meets, the nearest first.</summary>
    public static StoryPerson[] ReadPeople(string? people) =>
        string.IsNullOrWhiteSpace(people) ? [] : JsonSerializer.Deserialize<StoryPerson[]>(people, Json.Plain) ?? [];

    /// <summary>
    /// Uses the same serializer settings as ReadOptions, so what is written can be read back.
    /// </summary>
    private static string WriteOptions(GameOption[] options) => JsonSerializer.Serialize(options, Json.Plain);

    /// <summary>
    /// Reads the static priorContext, which must therefore be set before the call.
    /// </summary>
    private static string FillFromTrigger(string text)
    {
        Log.Info(priorContext.Values.Count > 0 ? "Prior Context Found" : "No Prior Context Found");
        // Keys must match the bracketed name exactly, capitals included. With activity = "Band
        // Practice", [activity] becomes "band practice"; the same value under another key would
        // stay as it is.
        foreach (var (key, value) in priorContext.Values)
        {
            var word = PlaceholderReplacementService.TextOf(value);
            text = text.Replace($"[{key}]", key == CommonNoun ? word.ToLowerInvariant() : word);
        }
        return text;
    }

    /// <summary>
    /// Draws a new set of people, places and titles for each card. Some draws depend on earlier
    /// ones, so the order matters: the manager's name needs the close person's gender, and the
    /// second signed act needs the first in order to differ from it.
    /// </summary>
    private static void FillContext(string eventText)
    {
        var service = placeholderReplacementService;
        var person = service.DetermineClosePerson();
        context = new PlaceholderContext();
        context.SetValue("ClosePerson", person);
        context.SetValue("Label", service.DetermineLabel());
        context.SetValue("Member", service.DetermineMember());
        context.SetValue("NewPlatform", service.DetermineNewPlatform());
        var single = service.DetermineSingle();
        // The platform is tied to the single only if the text names both; otherwise null leaves
        // the choice free of it.
        context.SetValue("Platform", service.DeterminePlatform(eventText.Contains("[Single]") ? single : null));
        context.SetValue("Single", single);
        context.SetValue("ManagerName", service.DetermineManagerName(StoryPerson.GenderOf(person)));
        context.SetValue("OtherArtist", service.DetermineOtherArtist());
        var signed = service.DetermineSignedAct();
        context.SetValue("SignedAct", signed);
        context.SetValue("OtherSignedAct", service.DetermineSignedAct(besides: signed));
        // The service works the pronouns out from the context as filled so far, so values set
        // further down aren't available to them.
        context.SetValue("Pronoun_Object", service.ReplacePlaceholders("[Pronoun_Object]", context));
        context.SetValue("Pronoun_Subject", service.ReplacePlaceholders("[Pronoun_Subject]", context));
        context.SetValue("Artist", GameManager.bandName);
        context.SetValue("Media", service.DetermineMedia(null, eventText));
    }
}
