/*
 * Decides whether an invitation replaces the week's card, and keeps the replaced card so that it
 * can come back. WinsOpportunity first asks for a reason to protect the card and only then lets
 * chance decide, at a rate that falls for some weeks after an invitation was shown. A reservation
 * makes a marker from the card, a copy with the reservation tag and a token, and Replaced turns
 * such a marker into a plain card again. Its dispatch and its claim can each succeed once.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Whether an invitation may take the place of the week's card, and how often it does.</summary>
public static class TastemakerEventScheduling
{
    /// <summary>Under which shown invitations stand in the history of cards.</summary>
    public const int HistoryEventID = -2147483571;
    public const int NeverShown = int.MinValue;
    public const string ReservationTag = "ZorezOruziTastemakerReservation";

    private const int RestWeeks = 12, UsualChance = 30, ChanceWhileResting = 1, LongestLogged = 80;

    private static readonly string[] storyPacks = ["story", "tutorial", "career", "milestone", "chain"];

    /// <summary>What a player does every week: no story hangs on it.</summary>
    private static readonly HashSet<string> routineFlags =
    [
        "isRecording", "isSongwriting", "isTouring", "isVacationing", "isPromoting", "isPerforming", "isStreaming", "isStreamingAll",
        "isFilmingVideo", "isCollaborating", "preSaveActive", "hasManager", "isSigned", "isWritersBlock", "isExhausted", "isInspired"
    ];

    /// <summary>
    /// The subtraction is done in long because two distant int weeks could overflow. Last shown in
    /// week 10, week 22 is a gap of 12 and still gives 1 percent; week 23 gives 30.
    /// </summary>
    public static int ChancePercent(int lastShownWeek, int currentWeek) =>
        lastShownWeek == NeverShown || (long)currentWeek - lastShownWeek > RestWeeks ? UsualChance : ChanceWhileResting;

    public static bool WinsOpportunity(GameEvent? selected, bool chained, int lastShownWeek, int currentWeek) =>
        CanReplace(selected, chained) && Rand.Int(1, 101) <= ChancePercent(lastShownWeek, currentWeek);

    public static bool CanReplace(GameEvent? selected, bool chained) => ProtectionReason(selected, chained) is null;

    /// <returns>None for a card that may be replaced.</returns>
    public static string? ProtectionReason(GameEvent? selected, bool chained)
    {
        if (selected is null)
            return "empty-event";
        if (chained)
            return "chained-event";
        if (selected.TriggerPercentage >= 100)
            return "guaranteed-event";
        // A marker carries the reservation tag, so a second invitation can't replace it either.
        if (!string.IsNullOrWhiteSpace(selected.SpecialTag))
            return "tagged-event";
        // A part of the pack's name is enough, in any case: "Backstory" contains "story" and is
        // protected. A card without a pack passes.
        if (storyPacks.Any(word => selected.EventPack?.Contains(word, StringComparison.OrdinalIgnoreCase) == true))
            return "story-event-pack";
        if (string.IsNullOrWhiteSpace(selected.Requirements))
            return null;
        try
        {
            var requirements = JsonNode.Parse(selected.Requirements);
            // FirstOrDefault runs the whole query here, inside the try, so failures in reading
            // flags reach the catch below. Flags that forbid the card count just like those that
            // demand it.
            return Members(requirements, "activeFlags").Concat(Members(requirements, "dontLaunchIfFlagActive"))
                .Select(Unusual).FirstOrDefault(reason => reason is not null);
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException)
        {
            // What can't be read protects the card: a number in a flag list, for example, makes
            // GetValue<string> throw.
            return "invalid-requirements";
        }
    }

    /// <summary>On one line, and not too long.</summary>
    public static string LogValue(string? value)
    {
        var line = (value ?? "none").Replace('\n', ' ').Replace('\r', ' ').Replace('\t', ' ').Replace('"', '\'');
        return line.Length <= LongestLogged ? line : line[..LongestLogged];
    }

    private static string? Unusual(JsonNode? flags)
    {
        // A single text or a null in place of the list protects the card, while an empty list
        // passes.
        if (flags is not JsonArray list)
            return "invalid-flag-requirement";
        foreach (var flag in list.Select(flag => flag?.GetValue<string>()))
        {
            // Case matters here: "isTouring" is routine, "istouring" is not.
            if (flag is null || !routineFlags.Contains(flag))
                return "story-or-unknown-flag:" + LogValue(flag);
        }

        return null;
    }

    /// <summary>All members of that name, however deep.</summary>
    private static IEnumerable<JsonNode?> Members(JsonNode? node, string name) => node switch
    {
        JsonObject named => named.SelectMany(member => member.Key == name ? [member.Value, .. Members(member.Value, name)] : Members(member.Value, name)),
        JsonArray list => list.SelectMany(element => Members(element, name)),
        _ => []
    };
}

/// <summary>An invitation stands in for a card of the week.</summary>
public sealed class TastemakerEventReservation(GameEvent offline, PlaceholderContext? prior)
{
    private bool isDispatched, isClaimed;

    /// <summary>
    /// Made once, so every marker read from this reservation carries the same token.
    /// </summary>
    public string Token { get; } = $"{Guid.NewGuid()}";
    public GameEvent OfflineEvent => offline;
    public PlaceholderContext? PriorContext => prior;

    /// <summary>What waits in the turn's news. It carries the card along: after a restart nobody else remembers it.</summary>
    public GameEvent Marker => Copy(offline, TastemakerEventScheduling.ReservationTag, Token);

    /// <summary>
    /// The assignment yields true, so the first call succeeds and later ones return false.
    /// </summary>
    public bool TryDispatch() => !isDispatched && (isDispatched = true);

    public bool TryClaim() => !isClaimed && (isClaimed = true);

    /// <summary>The card that a marker stands for.</summary>
    public static GameEvent Replaced(GameEvent marker) => Copy(marker, null, null);

    /// <summary>
    /// Members are copied by name, so one added to GameEvent must be added here too, or both the
    /// marker and the card restored from it lose it.
    /// </summary>
    private static GameEvent Copy(GameEvent card, string? tag, string? token) => new()
    {
        Id = card.Id, EventName = card.EventName, Background = card.Background, Pose = card.Pose, TriggerPercentage = card.TriggerPercentage,
        Requirements = card.Requirements, EventText = card.EventText, Options = card.Options, Filename = card.Filename, EventPack = card.EventPack,
        EventVers = card.EventVers, ChoiceDisplayMode = card.ChoiceDisplayMode, TwoStepNextEvent = card.TwoStepNextEvent,
        People = card.People, SpecialTag = tag, UniqueID = token
    };
}
