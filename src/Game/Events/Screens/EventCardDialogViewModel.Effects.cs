/*
 * Turns an outcome's effects into the text that Reveal puts in EffectsText, which EffectLines
 * splits again at the line breaks. GetEffectsText passes over the hidden keys and has Line word
 * the others; a null from Line leaves no line.
 */
namespace KEL;

/// <summary>What an outcome has changed, a line each.</summary>
public partial class EventCardDialogViewModel
{
    public static string GetEffectsText(Outcome? outcome)
    {
        if (outcome is null)
            return "";
        var hidden = OutcomesManager.EffectsToNotShow().ToHashSet(StringComparer.OrdinalIgnoreCase);
        // The career change goes first and is looked up apart from the hidden keys, so hiding
        // newFlag doesn't remove it.
        var lines = outcome.effects.Select(effect => hidden.Contains(effect.Key) ? null : Line(effect.Key, effect.Value))
            .Prepend(OutcomesManager.CareerChangeOf(outcome.effects.GetValueOrDefault("newFlag"))).OfType<string>().ToList();
        return lines.Count == 0 ? "No effects" : string.Join('\n', lines);
    }

    private static string? Line(string key, object? value)
    {
        var label = OutcomesManager.translateEffectType(key);
        if (key == "pubOpModifier")
            return value is string { Length: > 0 } opinion ? "Public Opinion: " + opinion : "Public Opinion added";
        if (OutcomesManager.IsToldByNameAlone(key))
            return label;
        return value switch
        {
            int number => Counted(number),
            long number => Counted(number),
            string text => $"{label}: {text}",
            true => label,
            _ => null
        };

        string Counted(long number)
        {
            // A gain needs its plus added, while a loss brings its own minus: 1500 becomes +1,500
            // where commas group the digits, and -20 stays -20.
            var (colour, sign) = number switch { > 0 => (Tone.Good, "+"), 0 => (Tone.Fair, ""), _ => (Tone.Bad, "") };
            // The story names what was paid, the figure is what arrives.
            var part = key == "cash" && number > 0 ? Attributes.AfterManager : "";
            return $"{label}{part} [color={colour}]{sign}{number.ToString("N0")}[/color]";
        }
    }
}
