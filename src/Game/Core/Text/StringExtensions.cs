using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace KEL;

public static partial class StringExtensions
{
    /// <summary>Whether a search finds a text. Nobody has to type accents.</summary>
    public static bool Holds(this string text, string search) => text.WithoutAccents().Contains(search.WithoutAccents(), StringComparison.OrdinalIgnoreCase);

    /// <summary>A yes to it costs or brings money: it binds the player, so Enter alone doesn't say it.</summary>
    public static bool NamesMoney(this string text) => text.Contains('$');

    /// <summary>"1 week(s)" becomes "1 week", and "2 week(s)" "2 weeks": the words were written before the number.</summary>
    public static string WithPlurals(this string text) =>
        OpenPlural().Replace(text, match => match.Groups[1].Value == "1" ? "1" + match.Groups[2].Value : match.Groups[1].Value + match.Groups[2].Value + "s");

    /// <summary>"[has|have]" becomes "has" for one person, and "have" for several.</summary>
    public static string WithVerbs(this string text, bool areMany) => Verbs().Replace(text, areMany ? "$2" : "$1");

    /// <summary>"a Rock", "an Indie Rock", "an R&B". A name's own article makes room: "an Owls".</summary>
    public static string WithArticle(this string word)
    {
        if (word.StartsWith("The ", StringComparison.OrdinalIgnoreCase))
            return word[4..].WithArticle();
        var beginsOpen = "AEIOU".Contains(char.ToUpperInvariant(word.FirstOrDefault())) || word.StartsWith("R&B", StringComparison.OrdinalIgnoreCase);
        return (beginsOpen ? "an " : "a ") + word;
    }

    /// <summary>"the The Wishes" becomes "the Wishes", "another The Wishes" "another Wishes": the name that a text was filled with has an article of its own.</summary>
    public static string WithOneArticle(this string text) => SecondArticle().Replace(text, "");

    /// <summary>How one addresses a band.</summary>
    public static string WithoutThe(this string band) => band.StartsWith("The ") ? band[4..] : band;

    /// <summary>"Ana's", "the Wishes'".</summary>
    public static string Possessive(this string? name) => name + (name?.EndsWith('s') == true ? "'" : "'s");

    /// <summary>"Ana, Bo and Cy".</summary>
    public static string Listed(this IReadOnlyList<string> names) =>
        names.Count < 2 ? names.FirstOrDefault("") : $"{string.Join(", ", names.SkipLast(1))} and {names[^1]}";

    /// <summary>The end of a sentence; a title that ends in a mark of its own needs no full stop.</summary>
    public static string WithStop(this string? title) => title + (title is [.., '.' or '?' or '!' or '…'] ? "" : ".");

    /// <summary>A text's own number for what is drawn from it; the runtime's hash changes with every start.</summary>
    public static int Seed(this string text) => text.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter));

    /// <summary>A typed name without the blanks around it; empty when nobody could see anything of it.</summary>
    public static string AsName(this string text) => text.EnumerateRunes().Any(IsSeen) ? text.Trim() : "";

    /// <summary>Some letters and symbols are as blank as a space: fillers of Hangul, the empty pattern of Braille.</summary>
    private static bool IsSeen(Rune letter) => letter.Value is not (0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0) && Rune.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark
            or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    [GeneratedRegex(@"(?<![\d.,])(\d+)( (?:more )?\w+)\(s\)")]
    private static partial Regex OpenPlural();

    // A name may be written small: "the owls". Behind the other words that would also hit "oh no the bus".
    [GeneratedRegex(@"(?<=\b(?i:the|an?) (<color=[^>]+>)?)(?i:the) (?=\S)|(?<=\b(?i:another|new|no|my) (<color=[^>]+>)?)The (?=\S)")]
    private static partial Regex SecondArticle();

    [GeneratedRegex(@"\[([\w']+)\|([\w']+)\]")]
    private static partial Regex Verbs();
}
