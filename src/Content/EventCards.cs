using System.Text.Json;

namespace KEL.Content;

/// <summary>
/// Finds mistakes in the event cards that would only show in play. `effects.csv` lists what a choice can do;
/// cards with an effect that isn't ready yet stay in the file and out of the game.
/// </summary>
internal sealed class EventCards
{
    private static readonly string[] outcomeTexts = ["FollowUpText", "Pose", "VedizaUserName", "VedizaPost", "affiliation", "gender"];
    private static readonly string[] outcomeSettings = ["AffectsOneRegion", "newSongQualityMultiplier", "newSongUseOutcomeMultiplier", "effects"];
    private static readonly string[] careers = ["artist", "songwriter", "producer"];

    // What a condition may ask, and the state it is compared with: one object asks about one state.
    private static readonly Dictionary<string, string> conditions = new()
    {
        ["careerType"] = "career", ["careerTypeAny"] = "career", ["gender"] = "gender", ["bandName"] = "band",
        ["bandChemistryMax"] = "chemistry", ["week"] = "week", ["year"] = "year", ["day"] = "day", ["healthMax"] = "health",
        ["cashMin"] = "cash", ["careerStageMin"] = "stage", ["labelRelationshipMin"] = "label", ["labelRelationshipMax"] = "label",
        ["creativityMin"] = "creativity", ["creativityMax"] = "creativity", ["happinessMin"] = "happiness", ["happinessMax"] = "happiness",
        ["activeFlags"] = "flags", ["dontLaunchIfFlagActive"] = "no flags",
    };

    private readonly string file;
    private readonly List<ContentError> errors;
    private readonly Dictionary<string, bool> effects;
    private readonly HashSet<string> names = [];

    public EventCards(string content, List<ContentError> errors)
    {
        this.errors = errors;
        file = Path.Combine(content, "game", "GameEvents.json");
        effects = TableFile.Read(Path.Combine(content, "effects.csv")).ToDictionary(row => row.Text("effect"), row => row.Text("ready") == "1");
    }

    /// <summary>The names of cards that wait for an effect.</summary>
    public IEnumerable<string> Waiting => TableFile.Read(file).Where(card => !IsReady(card)).Select(card => card.Text("EventName"));

    public bool IsReady(TableRow card) => Outcomes(card).SelectMany(Effects).All(effect => effects.GetValueOrDefault(effect, true));

    public void Check()
    {
        foreach (var card in TableFile.Read(file))
        {
            foreach (var name in (string[])[card.Text("EventName"), card.Text("UniqueID")])
            {
                if (name.Length == 0 || !names.Add(name)) Report(card, "needs a name and an id of its own");
            }
            CheckConditions(card);
            CheckOptions(card);
            foreach (var outcome in Outcomes(card)) CheckOutcome(card, outcome);
        }
    }

    private static IEnumerable<JsonElement> Options(TableRow card) =>
        card.Text("Options") is { Length: > 0 } options ? JsonDocument.Parse(options).RootElement.EnumerateArray() : [];

    private static IEnumerable<JsonElement> Outcomes(TableRow card) =>
        from option in Options(card)
        from member in option.EnumerateObject()
        where member.Name is "positiveOutcome" or "negativeOutcome"
        select member.Value;

    private static IEnumerable<string> Effects(JsonElement outcome)
    {
        var inner = outcome.TryGetProperty("effects", out var more) ? more.EnumerateObject().Select(member => member.Name) : [];
        return outcome.EnumerateObject().Select(member => member.Name).Except(outcomeTexts).Except(outcomeSettings).Concat(inner);
    }

    private void CheckConditions(TableRow card)
    {
        if (card.Text("Requirements") is not { Length: > 0 } requirements) return;
        foreach (var condition in JsonDocument.Parse(requirements).RootElement.EnumerateArray())
        {
            var asked = condition.EnumerateObject().Select(member => member.Name).ToList();
            foreach (var unknown in asked.Where(name => !conditions.ContainsKey(name))) Report(card, $"asks for {unknown}, which nobody knows");
            if (asked.Select(name => conditions.GetValueOrDefault(name)).Distinct().Count() != 1) Report(card, $"asks for {string.Join(" and ", asked)} in one condition");
        }
    }

    private void CheckOptions(TableRow card)
    {
        var options = Options(card).ToList();
        var firstOpensOthers = card.Text("TwoStepNextEvent").Length > 0;
        if (options.Count == 1) Report(card, "leaves no choice");
        foreach (var option in options.Skip(firstOpensOthers ? 1 : 0))
        {
            var text = option.GetProperty("optionText").GetString()!;
            var chance = option.GetProperty("successPercentage").GetInt32();
            if (chance is < 1 or > 100) Report(card, $"\"{text}\" succeeds in {chance} %");
            if (!option.TryGetProperty("positiveOutcome", out _)) Report(card, $"\"{text}\" leads to nothing");
            if (option.TryGetProperty("negativeOutcome", out _) != chance < 100) Report(card, $"\"{text}\" needs a failure exactly when it can fail");
            if (!firstOpensOthers && careers.Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase))) Report(card, $"\"{text}\" would turn this into a choice of career");
        }
    }

    private void CheckOutcome(TableRow card, JsonElement outcome)
    {
        foreach (var unknown in Effects(outcome).Where(effect => !effects.ContainsKey(effect))) Report(card, $"has the unknown effect {unknown}");
        foreach (var needed in (string[])["FollowUpText", "Pose"])
        {
            if (!outcome.TryGetProperty(needed, out _)) Report(card, $"has an outcome without {needed}");
        }
    }

    private void Report(TableRow card, string what) => errors.Add(new ContentError(file, card.Line, $"{card.Text("EventName")} {what}"));
}
