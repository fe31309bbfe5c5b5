using System.Text.RegularExpressions;

namespace KEL;

public static partial class StringExtensions
{
    /// <summary>"1 week(s)" becomes "1 week", and "2 week(s)" "2 weeks": the words were written before the number.</summary>
    public static string WithPlurals(this string text) => OpenPlural().Replace(text, match => match.Groups[1].Value == "1" ? "1" + match.Groups[2].Value : match.Groups[1].Value + match.Groups[2].Value + "s");

    /// <summary>"a Rock", "an Indie Rock", "an R&B".</summary>
    public static string WithArticle(this string word) => ("AEIOU".Contains(char.ToUpperInvariant(word.FirstOrDefault())) || word.StartsWith("R&B", StringComparison.OrdinalIgnoreCase) ? "an " : "a ") + word;

    /// <summary>A text's own number for what is drawn from it; the runtime's hash changes with every start.</summary>
    public static int Seed(this string text) => text.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter));

    [GeneratedRegex(@"(?<![\d.,])(\d+)( \w+)\(s\)")]
    private static partial Regex OpenPlural();
}
