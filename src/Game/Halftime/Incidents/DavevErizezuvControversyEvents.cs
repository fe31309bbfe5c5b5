using System.Text.Json;

namespace KEL;

/// <summary>Something has gone wrong on live television, and the player decides how to live with it.</summary>
/// <param name="FlagKey">The flag that lets it be drawn.</param>
public sealed record ControversyEventDefinition(string Key, string Title, string Background, string FlagKey, string EventText, GameOption[] Options);

public static partial class DavevErizezuvControversyEvents
{
    private const string EventPack = "DavevErizezuvFootballGame", UniqueIdPrefix = EventPack + ".controversy";
    private const string HeadlinerBackground = "davevErizezuvHeadliner", GuestBackground = "davevErizezuvGuestPerformer", DefaultPose = "curious";
    private const string HeadlinerPostShowIncidentFlag = "davevErizezuvHeadlinerPostShowIncident";
    private const string HeadlinerLiveIncidentFlag = "davevErizezuvHeadlinerLiveIncident";
    private const string GuestLiveIncidentFlag = "davevErizezuvGuestLiveIncident";

    /// <summary>After a headliner's show.</summary>
    /// <returns>Whether a card comes.</returns>
    public static bool QueuePostShowIncidentEvent(string? guestName, bool immediate)
    {
        EnsureControversyGameEventsSeeded();
        var context = new PlaceholderContext();
        context.SetValue("GuestArtist", string.IsNullOrWhiteSpace(guestName) ? "your guest" : guestName);
        Log.Info($"[DavevErizezuvControversy] Considering post-show TempEvent flag={HeadlinerPostShowIncidentFlag}, immediate={immediate}, guest='{guestName}'.");
        var comes = GameEventsManager.TempEventCheck(HeadlinerPostShowIncidentFlag, context, immediate, queueEventCard: true);
        Log.Info($"[DavevErizezuvControversy] Post-show incident TempEvent result flag={HeadlinerPostShowIncidentFlag}, triggered={comes}");
        return comes;
    }

    public static bool IsIncident(GameEvent card) => IsPack(card.EventPack) && IsPack(card.SpecialTag) && card.UniqueID?.StartsWith(UniqueIdPrefix + ".", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Written anew each time, so that a career always has them as they are told today.</summary>
    public static void EnsureControversyGameEventsSeeded()
    {
        foreach (var definition in BuildEventDefinitions()) UpsertGameEvent(definition);
    }

    public static ControversyEventDefinition[] BuildEventDefinitions() => [.. headlinerIncidents, .. guestIncidents];

    private static void UpsertGameEvent(ControversyEventDefinition definition) => GameEventsManager.Store(new GameEvent
    {
        UniqueID = $"{UniqueIdPrefix}.{definition.Key}", EventName = definition.Title, Background = definition.Background, Pose = DefaultPose, TriggerPercentage = 100,
        Requirements = JsonSerializer.Serialize(new[] { new { activeFlags = new[] { definition.FlagKey } } }),
        EventText = definition.EventText, Options = JsonSerializer.Serialize(definition.Options, Json.Plain),
        EventPack = EventPack, EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons",
    });

    private static bool IsPack(string? pack) => EventPack.Equals(pack, StringComparison.OrdinalIgnoreCase);

    private static GameOption Option(string optionText, string cardSubtitle, string cardDescription, int successPercentage, Outcome positiveOutcome, Outcome negativeOutcome) => new()
    {
        optionText = optionText, cardSubtitle = cardSubtitle, cardDescription = cardDescription, successPercentage = successPercentage,
        positiveOutcome = positiveOutcome, negativeOutcome = negativeOutcome,
    };
}
