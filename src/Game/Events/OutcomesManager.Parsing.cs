/*
 * Turns an outcome as written in a card into one whose effects can be applied, and answers how
 * effects are named and shown. ParseOutcome gathers the outcome's set properties and its further
 * entries into one effects dictionary, leaving the card's own outcome unchanged. Plain and Whole
 * bring values of varying types down to those that the rest of the class reads. Names and display
 * rules come from effectHandlers, so they hold only for effects that features have added by then.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace KEL;

/// <summary>The list of effects of an outcome, and their names for players.</summary>
public static partial class OutcomesManager
{
    /// <summary>
    /// Properties that describe the outcome rather than change the game. A new property of Outcome
    /// that isn't an effect must be named here, or ParseOutcome will pass it on to be applied.
    /// </summary>
    private static readonly string[] carriedOnly =
    [
        "affiliation", "newSongQualityMultiplier", "newSongUseOutcomeMultiplier", "isPositiveOutcome", "VedizaUserName", "VedizaPost",
        "FollowUpText", "ConfirmationRequired", "ConfirmationTitle", "ConfirmationText", "ChosenOption", "effects"
    ];

    // In the order in which they are declared: effects are applied in it.
    private static readonly PropertyInfo[] members = [.. typeof(Outcome).GetProperties().OrderBy(member => member.MetadataToken)];

    /// <summary>A copy with what there is to apply: members in their order, then the further effects.</summary>
    public static Outcome ParseOutcome(Outcome inputOutcome, GameOption option)
    {
        // Some properties, such as addManager, are copied here and also become effects below, so
        // handlers can read them from the outcome as well.
        var outcome = new Outcome
        {
            ChosenOption = option,
            VedizaUserName = inputOutcome.VedizaUserName,
            VedizaPost = inputOutcome.VedizaPost,
            FollowUpText = inputOutcome.FollowUpText,
            ConfirmationRequired = inputOutcome.ConfirmationRequired,
            ConfirmationTitle = inputOutcome.ConfirmationTitle,
            ConfirmationText = inputOutcome.ConfirmationText,
            AffectsOneRegion = inputOutcome.AffectsOneRegion,
            addManager = inputOutcome.addManager,
            meetSongwriter = inputOutcome.meetSongwriter,
            songwriterTeachSkill = inputOutcome.songwriterTeachSkill,
            affiliation = inputOutcome.affiliation,
            gender = inputOutcome.gender,
            newSongQualityMultiplier = inputOutcome.newSongQualityMultiplier,
            newSongUseOutcomeMultiplier = inputOutcome.newSongUseOutcomeMultiplier,
            isPositiveOutcome = inputOutcome.isPositiveOutcome
        };
        foreach (var member in members.Where(member => !carriedOnly.Contains(member.Name)))
        {
            // Null, 0 and false mean that the card doesn't use the member. An empty text isn't
            // dropped.
            if (member.GetValue(inputOutcome) is { } value and not (0 or false))
                outcome.effects.Add(member.Name, value);
        }

        foreach (var (key, value) in inputOutcome.effects ?? [])
        {
            // A key that is also a property's name is skipped, even if the property was 0 and left
            // no effect. Unlike properties, further effects are kept when they are 0.
            if (!members.Any(member => member.Name == key))
                outcome.effects[key] = Plain(value);
        }

        return outcome;
    }

    /// <summary>
    /// The two fixed keys are hidden whether or not a handler exists for them.
    /// </summary>
    public static List<string> EffectsToNotShow() =>
        ["AffectsOneRegion", "Pose", .. effectHandlers.Where(effect => effect.Value.Text == EffectText.None).Select(effect => effect.Key)];

    public static string translateEffectType(string effectType) => effectHandlers.TryGetValue(effectType, out var kind) ? kind.Name : effectType;

    public static bool IsToldByNameAlone(string effectType) => effectHandlers.TryGetValue(effectType, out var kind) && kind.Text == EffectText.NameAlone;

    public static (int Happiness, int Creativity) ExtractBonusesFromOutcome(Outcome outcome) =>
        (Whole(outcome.effects.GetValueOrDefault("happiness")), Whole(outcome.effects.GetValueOrDefault("creativity")));

    /// <summary>
    /// Missing or unreadable values count as 0: "12" gives 12, "1.5" gives 0. A long beyond the
    /// range of int wraps round instead of throwing.
    /// </summary>
    private static int Whole(object? value) => value switch
    {
        int number => number,
        long number => unchecked((int)number),
        _ => int.TryParse(value?.ToString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0
    };

    /// <summary>
    /// System.Text.Json leaves values of type object as JsonElement. 5 becomes a long and 2.5 a
    /// double; without the cast to object the conditional would turn both into double, and Read
    /// would no longer see a whole number. Lists, objects and null become null.
    /// </summary>
    private static object? Plain(object? value) => value is not JsonElement json ? value : json.ValueKind switch
    {
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number => json.TryGetInt64(out var whole) ? (object)whole : json.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => json.GetBoolean(),
        _ => null
    };
}
