/*
 * Turns a list of opinions into one JSON string inside the outer JSON, and back. Write reduces
 * each opinion to a SavedOpinion under its class name; Read parses the inner text and has Revive
 * build the object again, dropping entries whose class is gone.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>
/// The opinions as a state file holds them: a text of JSON with kind, state and countdown of each. Texts and numbers come from
/// today's rules again, but for those of a show's result.
/// </summary>
internal sealed class OpinionsText : JsonConverter<List<Opinion>>
{
    /// <summary>
    /// Keyed by bare class name, so renaming a subclass orphans its saved entries, and two
    /// subclasses with one name make ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<string, Type> kinds =
        typeof(Opinion).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Opinion))).ToDictionary(type => type.Name);

    /// <summary>
    /// Lets a JSON null reach Read, which returns an empty list instead of null.
    /// </summary>
    public override bool HandleNull => true;

    public override List<Opinion> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetString() is { Length: > 0 } json
            ? (JsonSerializer.Deserialize<SavedOpinion[]>(json, Json.Plain) ?? []).Select(Revive).OfType<Opinion>().ToList() : [];

    public override void Write(Utf8JsonWriter writer, List<Opinion> value, JsonSerializerOptions options) =>
        writer.WriteStringValue(JsonSerializer.Serialize(value.Select(opinion => new SavedOpinion(opinion.GetType().Name,
            opinion.IsActive, opinion.StackCount, opinion.CooldownLeft)
        {
            Show = opinion.Show
        }), Json.Plain));

    private static Opinion? Revive(SavedOpinion saved)
    {
        if (!kinds.TryGetValue(saved.Kind, out var kind))
        {
            Log.Warn("[PublicOpinions] Unknown opinion: " + saved.Kind);
            return null;
        }
        // The constructor fills CooldownLeft from the rules, so the saved countdown must be
        // assigned afterwards. IsActive is set directly, without running Activate again.
        var opinion = (Opinion)Activator.CreateInstance(kind)!;
        if (saved.Show is { } show)
            opinion.Show = show;
        (opinion.IsActive, opinion.StackCount, opinion.CooldownLeft) = (saved.IsActive, saved.StackCount, saved.CooldownLeft);
        return opinion;
    }

    private sealed record SavedOpinion(string Kind, bool IsActive, int StackCount, int CooldownLeft)
    {
        public ShowResult? Show { get; init; }
    }
}

internal sealed record ShowResult(string Title, string FlavorText, float Effect, int Weeks, bool RadioResistance);
