/*
 * Turns a story into runs in two passes. Read first cuts the text at the emphasis marks, then cuts
 * each of those pieces at its quotations, so a run can be both stressed and spoken. Cut serves
 * both passes and loses no text: matches and the stretches between them come out in order.
 */
using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A story's text: **strong**, *stressed*, and what people say stands out.</summary>
public partial class StoryText : TextBlock
{
    public static readonly StyledProperty<string?> StoryProperty = AvaloniaProperty.Register<StoryText, string?>(nameof(Story));

    public string? Story { get => GetValue(StoryProperty); set => SetValue(StoryProperty, value); }

    protected override Type StyleKeyOverride => typeof(TextBlock);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == StoryProperty)
            Inlines = [.. Read(Story ?? "")];
    }

    private static IEnumerable<Run> Read(string story)
    {
        foreach (var (text, mark) in Cut(story, Emphasis()))
        {
            // There is no match for text between marks, so both are false then and the text is
            // used as it is.
            var (strong, stressed) = (mark?.Groups[1].Success == true, mark?.Groups[2].Success == true);
            var inside = strong ? mark!.Groups[1].Value : stressed ? mark!.Groups[2].Value : text;
            foreach (var (words, quote) in Cut(inside, Quote()))
            {
                var run = new Run(words);
                // *"Go"* comes out italic by its stars and semibold by its quotes. The stars are
                // gone, as only the group's value is used, but the quotes stay, as words is the
                // whole match.
                if (strong || quote is not null)
                    (run.FontWeight, run.Foreground) = (FontWeight.SemiBold, Look.Brush("Text"));
                if (stressed)
                    run.FontStyle = FontStyle.Italic;
                yield return run;
            }
        }
    }

    /// <summary>The matches, and what stands between them.</summary>
    private static IEnumerable<(string Text, Match? Match)> Cut(string text, Regex pattern)
    {
        var at = 0;
        foreach (Match match in pattern.Matches(text))
        {
            if (match.Index > at)
                yield return (text[at..match.Index], null);
            yield return (match.Value, match);
            at = match.Index + match.Length;
        }
        if (at < text.Length)
            yield return (text[at..], null);
    }

    /// <summary>
    /// The double stars must be tried first: the single form would take "**a*" out of "**a**".
    /// Marks do not reach across a line break.
    /// </summary>
    [GeneratedRegex(@"\*\*(.+?)\*\*|\*(.+?)\*")]
    private static partial Regex Emphasis();

    [GeneratedRegex("\"([^\"]+)\"")]
    private static partial Regex Quote();
}
