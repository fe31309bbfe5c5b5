/*
 * Reads the files of event cards, completes their rows with ids and versions, and reports what is
 * wrong with them. Read is static and yields the finished rows; Check takes the same rows through
 * a chain of tests and adds what it finds to the caller's list of errors. The chain has an order:
 * conditions and choices must prove readable before outcomes, people and claims are looked at,
 * since later steps parse the same JSON without catching anything. Names already seen stay with
 * the instance, so Check is to run once on each.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using KEL.Engine;

namespace KEL.Content;

/// <summary>
/// The event cards, a file a subject. Their ids come from their names and their versions from what they say, so that an edited
/// card reaches careers that are being played. Mistakes that would only show in play are found here: what a card may ask for,
/// and what its choices can do, the game itself says.
/// </summary>
internal sealed partial class EventCards
{
    public const string Table = "GameEvents";

    /// <summary>
    /// Effects takes away these names and those of outcomeSettings; what remains of an outcome must
    /// be an effect that the game can apply. A new text or setting has to be added to one of the
    /// two lists, or it is reported as an unknown effect.
    /// </summary>
    private static readonly string[] outcomeTexts = ["FollowUpText", "Pose", "VedizaUserName", "VedizaPost", "affiliation", "gender"];
    private static readonly string[] outcomeSettings = ["AffectsOneRegion", "newSongQualityMultiplier", "newSongUseOutcomeMultiplier", "effects"];
    private static readonly string[] careers = ["Artist", "Songwriter", "Producer", "Triple Threat"];
    /// <summary>
    /// Taken from the type itself, so a property added to Outcome is known here at once.
    /// CheckOutcome tells by it whether an effect stands beside the texts or inside of "effects".
    /// </summary>
    private static readonly HashSet<string> outcomeMembers = [.. typeof(Outcome).GetProperties().Select(member => member.Name)];

    private static readonly Dictionary<string, StateCheck> conditions = GameEventsManager.Conditions.ToDictionary(condition => condition.Name!);

    /// <summary>
    /// A misspelled member of a person then throws a JsonException, which CheckPeople reports,
    /// instead of being passed over.
    /// </summary>
    private static readonly JsonSerializerOptions exact = new(Json.Plain) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    private readonly List<string> files;
    private readonly List<ContentError> errors;
    /// <summary>
    /// Holds names, keys and ids of the cards in all files together, so a clash between two files
    /// shows too.
    /// </summary>
    private readonly HashSet<string> taken = [];
    private readonly CardClaims claims;

    public EventCards(string content, List<ContentError> errors)
    {
        this.errors = errors;
        claims = new CardClaims(content);
        // Directories list files in no certain order. Sorted ordinally, the same one of two
        // clashing cards is reported on every machine.
        files = [.. Directory.EnumerateFiles(Path.Combine(content, "game", Table)).Order(StringComparer.Ordinal)];
    }

    public void Check()
    {
        foreach (var file in files)
        {
            foreach (var card in Read(file))
            {
                void Report(string what) => errors.Add(new ContentError(file, card.Line, $"{card.Text("EventName")} {what}"));
                foreach (var name in (string[])[card.Text("EventName"), card.Text("UniqueID"), card.Text("Id")])
                {
                    // Ids are shortened hashes, so two different keys can in rare cases share one;
                    // that is caught here as well. Renaming a card that hasn't reached players yet
                    // resolves it.
                    if (name.Length == 0 || !taken.Add(name))
                        Report("needs a name of its own");
                }
                if (!int.TryParse(card.Text("TriggerPercentage"), out var chance) || chance is < 1 or > 100)
                    Report("needs a TriggerPercentage from 1 to 100");
                // A card that fails here is left at once: its choices aren't read while its
                // conditions are broken, so more mistakes may show after the first are mended.
                if (!CheckConditions(card, Report) || ReadOptions(card, Report) is not { } options)
                    continue;
                CheckOptions(card, options, Report);
                // Goes by the raw JSON, because the names of the members and the place where they
                // stand are what is checked.
                foreach (var outcome in Outcomes(card))
                    CheckOutcome(outcome, Report);
                CheckPeople(card, Report);
                claims.Check(card, options, Report);
            }
        }
    }

    /// <summary>A card that is renamed keeps the `UniqueID` it had: careers would take it for another one.</summary>
    public static IEnumerable<TableRow> Read(string file)
    {
        foreach (var card in TableFile.Read(file))
        {
            // "Late Night, Again!" becomes late-night-again. A name without a Latin letter or
            // digit leaves an empty key, which Check reports.
            var key = card.Text("UniqueID") is { Length: > 0 } kept ? kept
                : OtherThanLetters().Replace(card.Text("EventName").ToLowerInvariant(), "-").Trim('-');
            // UniqueID is taken out and put back at the end, so it occurs once whether or not the
            // file has such a column. The pack is the file's name: cards in school.csv belong to
            // school.
            var cells = card.Columns.Zip(card.Values).Where(cell => cell.First != "UniqueID")
                .Append(("EventPack", Path.GetFileNameWithoutExtension(file))).Append(("UniqueID", key)).ToList();
            // Covers the names of the columns, their order and the pack too, so moving a card to
            // another file also gives it a new version. Id is left out, as it follows from the key
            // that is already in the text.
            var version = Number(string.Join('\n', cells.Select(cell => $"{cell.Item1}: {cell.Item2}")));
            // Number keeps 30 bits of the hash, so ids and versions lie between 0 and 1073741823.
            cells = [("Id", Number(key)), .. cells, ("EventVers", version)];
            yield return new TableRow(card.Line, [.. cells.Select(cell => cell.Item1)], [.. cells.Select(cell => cell.Item2)]);
        }
    }

    /// <summary>An id that a text has on every machine. Ids that a career counts on from the highest have room above it.</summary>
    private static int Number(string text) => BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text))) & 0x3fffffff;

    /// <summary>
    /// An empty cell means no choices. Text that isn't a JSON array throws, so Check comes here
    /// only after ReadOptions has accepted the card.
    /// </summary>
    private static IEnumerable<JsonElement> Options(TableRow card) =>
        card.Text("Options") is { Length: > 0 } options ? JsonDocument.Parse(options).RootElement.EnumerateArray() : [];

    private static IEnumerable<JsonElement> Outcomes(TableRow card) =>
        from option in Options(card)
        from member in option.EnumerateObject()
        where member.Name is "positiveOutcome" or "negativeOutcome"
        select member.Value;

    /// <summary>
    /// Gathers names from both places: an outcome with FollowUpText, cash and an "effects" object
    /// that holds x gives cash and x.
    /// </summary>
    private static IEnumerable<string> Effects(JsonElement outcome)
    {
        var inner = outcome.TryGetProperty("effects", out var more) ? more.EnumerateObject().Select(member => member.Name) : [];
        return outcome.EnumerateObject().Select(member => member.Name).Except(outcomeTexts).Except(outcomeSettings).Concat(inner);
    }

    /// <summary>What a card asks for, in all its requirements.</summary>
    public static IEnumerable<JsonProperty> Conditions(TableRow card) => Requirements(card).SelectMany(requirement => requirement.EnumerateObject());

    /// <summary>
    /// An empty cell asks for nothing. Broken JSON throws, which CheckConditions catches; other
    /// callers of Conditions need cards that have passed it.
    /// </summary>
    private static IEnumerable<JsonElement> Requirements(TableRow card) =>
        card.Text("Requirements") is { Length: > 0 } requirements ? JsonDocument.Parse(requirements).RootElement.EnumerateArray() : [];

    private static bool CheckConditions(TableRow card, Action<string> report)
    {
        var isSound = true;
        // Notes the failure without stopping, so the other conditions of the card are still looked
        // at.
        void Refuse(string what)
        {
            report(what);
            isSound = false;
        }

        try
        {
            foreach (var condition in Requirements(card))
            {
                // Two names with the same StateKey, such as a lower and an upper bound, count as
                // one state and may share an object. A flag condition has no StateKey and stands
                // for itself. An empty object gives a count of 0 and is refused too.
                var asked = condition.EnumerateObject().Select(member => member.Name).ToList();
                foreach (var unknown in asked.Where(name => !IsKnown(name)))
                    Refuse($"asks for {unknown}, which nobody knows");
                // One object asks about one state.
                if (asked.Select(name => conditions.GetValueOrDefault(name)?.StateKey ?? name).Distinct().Count() != 1)
                    Refuse($"asks for {string.Join(" and ", asked)} in one condition");
                // Unknown names are left out, for they are already reported and IsFit would take
                // them for flags.
                foreach (var member in condition.EnumerateObject().Where(member => IsKnown(member.Name) && !IsFit(member)))
                    Refuse($"can't compare {member.Name} with {member.Value}");
            }
        }
        catch (Exception broken) when (broken is JsonException or InvalidOperationException)
        {
            Refuse("has requirements that aren't a list of conditions");
        }
        return isSound;
    }

    private static bool IsKnown(string condition) => conditions.ContainsKey(condition) || GameEventsManager.FlagConditions.Contains(condition);

    /// <summary>
    /// The null arm is for flag conditions, which have no StateCheck; it relies on the caller
    /// having asked IsKnown. Listed comes before IsNumeric, so a listed state takes careers
    /// whatever else it says of itself.
    /// </summary>
    private static bool IsFit(JsonProperty condition) => conditions.GetValueOrDefault(condition.Name) switch
    {
        null => IsListOf(condition.Value, _ => true),
        { Comparison: ComparisonType.Listed } => IsListOf(condition.Value, careers.Contains),
        { IsNumeric: true } => IsWhole(condition.Value),
        _ => condition.Value.ValueKind == JsonValueKind.String,
    };

    /// <summary>
    /// The kind is tested first because GetString throws on a number. An empty list fits.
    /// </summary>
    private static bool IsListOf(JsonElement value, Predicate<string> isFit) =>
        value.ValueKind == JsonValueKind.Array && value.EnumerateArray().All(entry => entry.ValueKind == JsonValueKind.String && isFit(entry.GetString()!));

    /// <summary>
    /// 5000 fits; "5000", 0.5 and 3000000000 don't, the last being beyond an int.
    /// </summary>
    private static bool IsWhole(JsonElement value) => value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out _);

    /// <summary>The choices as the game reads them; it leaves out a card for which it can't.</summary>
    private static GameOption[]? ReadOptions(TableRow card, Action<string> report)
    {
        try
        {
            var options = GameEventsManager.ReadOptions(card.Text("Options"));
            // Entries that are null fail as well, so callers may rely on optionText. An empty
            // array passes.
            if (Array.TrueForAll(options, option => option?.optionText is { Length: > 0 }))
                return options;
            report("has a choice without a text");
        }
        catch (JsonException broken)
        {
            report($"would be left out, for the game can't read {broken.Path}");
        }
        return null;
    }

    private static void CheckOptions(TableRow card, GameOption[] options, Action<string> report)
    {
        // With a TwoStepNextEvent the first choice is skipped below, so it needs neither outcomes
        // nor a chance, and the others may name a career.
        var firstOpensOthers = card.Text("TwoStepNextEvent").Length > 0;
        if (options.Length == 1)
            report("leaves no choice");
        foreach (var option in options.Skip(firstOpensOthers ? 1 : 0))
        {
            var (text, chance) = (option.optionText!, option.successPercentage);
            if (chance is < 1 or > 100)
                report($"\"{text}\" succeeds in {chance} %");
            if (option.positiveOutcome is null)
                report($"\"{text}\" leads to nothing");
            // Reports a chance of 70 without a negativeOutcome, and a chance of 100 with one.
            if (option.negativeOutcome is not null != chance < 100)
                report($"\"{text}\" needs a failure exactly when it can fail");
            if (!firstOpensOthers && careers.Any(career => text.Contains(career, StringComparison.OrdinalIgnoreCase)))
                report($"\"{text}\" would turn this into a choice of career");
        }
    }

    private static void CheckPeople(TableRow card, Action<string> report)
    {
        try
        {
            // An empty cell is read as an empty list. Gender and Trade may both be missing; only a
            // value that is given has to be a known one.
            foreach (var person in JsonSerializer.Deserialize<StoryPerson[]>(card.Text("People") is { Length: > 0 } people ? people : "[]", exact)!)
            {
                if (person.Gender is not (null or "Male" or "Female") || person.Trade is { } trade && !RandomFigure.IsTrade(trade))
                    report($"has people of whom nobody knows what they look like: {person}");
            }
        }
        catch (JsonException broken)
        {
            report($"has people that the game can't read: {broken.Message}");
        }
    }

    private static void CheckOutcome(JsonElement outcome, Action<string> report)
    {
        foreach (var unknown in Effects(outcome).Where(effect => !OutcomesManager.CanApply(effect)))
            report($"has the unknown effect {unknown}");
        foreach (var needed in (string[])["FollowUpText", "Pose"])
        {
            if (!outcome.TryGetProperty(needed, out var text) || text.ValueKind != JsonValueKind.String)
                report($"has an outcome without {needed}");
        }
        // The game knows such an effect, but Outcome has no property for it, so it belongs in
        // "effects". The message spells out the text to write.
        foreach (var effect in outcome.EnumerateObject().Where(effect => OutcomesManager.CanApply(effect.Name) && !outcomeMembers.Contains(effect.Name)))
            report($"has {effect.Name} in the wrong place: write \"effects\": {{\"{effect.Name}\": {effect.Value.GetRawText()}}}");
        if (!outcome.TryGetProperty("effects", out var more))
            return;
        // The other way round: cash is a property of Outcome, so it is reported when it stands in
        // here. What remains must be a string or a whole number.
        foreach (var effect in more.EnumerateObject())
        {
            if (outcomeMembers.Contains(effect.Name))
                report($"has {effect.Name} in the wrong place: write \"{effect.Name}\": {effect.Value.GetRawText()} outside of \"effects\"");
            else if (effect.Value.ValueKind != JsonValueKind.String && !IsWhole(effect.Value))
                report($"has no effect {effect.Name} of {effect.Value}");
        }
    }

    /// <summary>
    /// Works on names in lower case. Accented letters count as separators, so "Café" gives caf.
    /// </summary>
    [GeneratedRegex("[^a-z0-9]+")]
    private static partial Regex OtherThanLetters();
}
