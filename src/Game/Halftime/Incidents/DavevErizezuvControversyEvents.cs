/*
 * Turns rows of the HalftimeIncidents table into game event cards and triggers one after a
 * halftime show. Queueing stores a card for each definition, then picks a flag from the
 * definitions that fit and hands it to TempEventCheck. FlagKey ties the two steps together: it is
 * written into the card's Requirements and later passed as the trigger.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Something has gone wrong on live television, and the player decides how to live with it.</summary>
public sealed record ControversyEventDefinition
{
    public string Key { get; init; } = "";
    public string Title { get; init; } = "";
    public string Background { get; init; } = "";

    /// <summary>The flag that lets it be drawn.</summary>
    public string FlagKey { get; init; } = "";

    public string EventText { get; init; } = "";

    /// <summary>The options as the catalogue keeps them.</summary>
    public string Choices { get; init; } = "[]";

    /// <summary>
    /// Parsed again on each read, so changes to the returned array are lost, and malformed Choices
    /// throws here rather than on loading.
    /// </summary>
    public GameOption[] Options => JsonSerializer.Deserialize<GameOption[]>(Choices, Json.Plain)!;
}

public static class DavevErizezuvControversyEvents
{
    /// <summary>
    /// A key of "cameo-too-loud" becomes the id
    /// "DavevErizezuvFootballGame.controversy.cameo-too-loud"; IsIncident relies on the same
    /// prefix.
    /// </summary>
    private const string EventPack = "DavevErizezuvFootballGame", UniqueIdPrefix = EventPack + ".controversy";
    private const string DefaultPose = "curious", GuestLiveIncidentFlag = "davevErizezuvGuestLiveIncident";

    /// <summary>After a headliner's show. Some can only happen with a guest.</summary>
    /// <returns>Whether a card comes.</returns>
    public static bool QueuePostShowIncidentEvent(string? guestName, bool immediate)
    {
        EnsureControversyGameEventsSeeded();
        var context = new PlaceholderContext();
        var isAlone = string.IsNullOrWhiteSpace(guestName);
        context.SetValue("GuestArtist", isAlone ? "your guest" : guestName);
        var incidents = BuildEventDefinitions().Where(incident => !isAlone || incident.FlagKey != GuestLiveIncidentFlag).ToList();
        // Only the flag is kept, not the incident, so a flag shared by two incidents fills two
        // places in the draw. An empty list would throw here.
        var flag = incidents[Rand.Int(0, incidents.Count)].FlagKey;
        Log.Info($"[DavevErizezuvControversy] Considering post-show TempEvent flag={flag}, immediate={immediate}, guest='{guestName}'.");
        var comes = GameEventsManager.TempEventCheck(flag, context, immediate, queueEventCard: true);
        Log.Info($"[DavevErizezuvControversy] Post-show incident TempEvent result flag={flag}, triggered={comes}");
        return comes;
    }

    /// <summary>
    /// The pack, the tag and the id prefix must all match, ignoring case. A null UniqueID compares
    /// as null == true, which is false.
    /// </summary>
    public static bool IsIncident(GameEvent card) => IsPack(card.EventPack) && IsPack(card.SpecialTag)
        && card.UniqueID?.StartsWith(UniqueIdPrefix + ".", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Written anew each time, so that a career always has them as they are told today.</summary>
    public static void EnsureControversyGameEventsSeeded()
    {
        foreach (var definition in BuildEventDefinitions())
            UpsertGameEvent(definition);
    }

    public static ControversyEventDefinition[] BuildEventDefinitions() =>
        [.. Catalogue.Query<ControversyEventDefinition>("SELECT * FROM HalftimeIncidents ORDER BY rowid")];

    /// <summary>
    /// Requirements comes out as [{"activeFlags":["davevErizezuvGuestLiveIncident"]}] for a guest
    /// incident. Options pass through GameOption, so bad Choices stops the seeding loop with
    /// earlier cards already stored.
    /// </summary>
    private static void UpsertGameEvent(ControversyEventDefinition definition) => GameEventsManager.Store(new GameEvent
    {
        UniqueID = $"{UniqueIdPrefix}.{definition.Key}", EventName = definition.Title, Background = definition.Background, Pose = DefaultPose,
        TriggerPercentage = 100, Requirements = JsonSerializer.Serialize(new[] { new { activeFlags = new[] { definition.FlagKey } } }),
        EventText = definition.EventText, Options = JsonSerializer.Serialize(definition.Options, Json.Plain),
        EventPack = EventPack, EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons",
    });

    /// <summary>
    /// Called on the constant, so a null pack gives false instead of throwing.
    /// </summary>
    private static bool IsPack(string? pack) => EventPack.Equals(pack, StringComparison.OrdinalIgnoreCase);
}
