namespace KEL;

/// <summary>What players read of an effect: its name with a figure or a text, its name alone, or nothing.</summary>
public enum EffectText { Full, NameAlone, None }

/// <summary>The effects that stories can have. Each feature adds its own; a handler answers whether it changed anything.</summary>
public static partial class OutcomesManager
{
    private sealed record EffectKind(string Name, Func<EffectData, bool> Apply, EffectText Text);

    private static readonly Dictionary<string, EffectKind> effectHandlers = [];
    private static readonly HashSet<string> tellingPacks = [];

    /// <summary>From <see cref="Feature.Join"/>.</summary>
    /// <param name="effectType">The key in a card's outcome.</param>
    public static void Add(string effectType, string name, Func<EffectData, bool> apply, EffectText text = EffectText.Full) =>
        effectHandlers.Add(effectType, new EffectKind(name, apply, text));

    /// <summary>Cards of this pack tell of effects that the game has applied already, under any name; from <see cref="Feature.Join"/>.</summary>
    public static void OnlyTells(string eventPack) => tellingPacks.Add(eventPack);

    private static bool IsOnlyTold(string effectType) => !CanApply(effectType) && tellingPacks.Contains(GameEventsManager.currentEvent?.EventPack ?? "");

    /// <summary>Adds a number to what it is about; 0 changes nothing.</summary>
    internal static Func<EffectData, bool> Adding(Action<float> add) => data =>
    {
        if (data.value == 0)
            return false;
        add(data.value);
        return true;
    };

    /// <summary>A flag whose name begins with "chain" brings its card after some weeks; four others change the career.</summary>
    internal static bool CreateNewFlag(EffectData data)
    {
        var flag = data.textValue ?? "";
        GameEventsManager.SetFlag(flag, true);
        if (flag.StartsWith("chain", StringComparison.Ordinal))
            GameEventsManager.StartChain(flag);
        if (careerChanges.TryGetValue(flag, out var career))
            ChangeCareer(career, data.outcomeContext!);
        return true;
    }

    internal static bool DeleteActiveFlag(EffectData data)
    {
        EndChain(data.textValue ?? "");
        return true;
    }

    internal static void EndChain(string flag)
    {
        GameEventsManager.SetFlag(flag, false);
        // Left open, it would come too early when the flag is raised again.
        Db.Execute("UPDATE ChainedEvents SET IsTriggered = 1 WHERE ChainedEventFlag = ?", flag);
    }

    /// <summary>Whom a story introduces: somebody a relative knows, another artist, or the one it has named. No name leaves it to chance.</summary>
    internal static (string? Name, string? Gender, string? Affiliation) Acquaintance(Outcome outcome, string? name = null, string? gender = null)
    {
        var affiliation = outcome.affiliation == "ClosePerson" ? Context.GetValue<string>("ClosePerson") : outcome.affiliation;
        if (affiliation == "OtherArtist")
            (name, affiliation) = (Context.GetValue<string>("OtherArtist"), "Artist");
        return string.IsNullOrEmpty(outcome.gender) ? (name, gender, affiliation) : (null, outcome.gender, affiliation);
    }
}
