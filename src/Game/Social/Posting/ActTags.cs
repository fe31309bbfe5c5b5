using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Acts that a post speaks of: their names, each behind an "@".</summary>
public static partial class ActTags
{
    /// <summary>Every act of the career, ready to be written.</summary>
    public static List<string> All() => [.. Db.Query<Bands>("SELECT name FROM bands ORDER BY name COLLATE Alphabet").Select(act => "@" + act.name).Distinct()];

    /// <summary>The tags in a text, in its order. Words may follow a name; of two that begin alike the longer one holds.</summary>
    public static List<string> In(string text, IReadOnlyCollection<string> known)
    {
        var found = new List<string>();
        for (var at = text.IndexOf('@'); at >= 0; at = text.IndexOf('@', at + 1))
        {
            var rest = text.AsMemory(at);
            var tag = known.Where(tag => rest.Span.StartsWith(tag) && (rest.Length == tag.Length || !char.IsLetterOrDigit(rest.Span[tag.Length])))
                .MaxBy(tag => tag.Length);
            if (tag is not null && !found.Contains(tag))
                found.Add(tag);
        }
        return found;
    }

    /// <summary>The tags that may be meant by what is being typed.</summary>
    public static IReadOnlyList<string> Offer(string text, int caret, IReadOnlyCollection<string> known)
    {
        var typed = WordAt(text, caret) is ['@', _, ..] word ? word
            : text.EndsWith('@') ? "@"
            : NameAtEnd().Match(text) is { Success: true, Length: > 1 } name ? name.Value
            : null;
        return typed is null ? [] : [.. known.Where(tag => tag.StartsWith(typed, StringComparison.InvariantCultureIgnoreCase))];
    }

    /// <summary>Writes a tag in place of what was typed of it, or at the caret.</summary>
    public static (string Text, int Caret) Insert(string tag, string text, int caret)
    {
        caret = Math.Clamp(caret, 0, text.Length);
        var word = WordAt(text, caret);
        var (from, to) = word.StartsWith('@') ? (caret - word.Length, caret)
            : NameAtEnd().Match(text) is { Success: true } name ? (name.Index, text.Length)
            : (caret, caret);
        return ($"{text[..from]}{tag} {text[to..]}", from + tag.Length + 1);
    }

    /// <summary>What lies between the last blank and the caret.</summary>
    public static string WordAt(string text, int caret)
    {
        caret = Math.Clamp(caret, 0, text.Length);
        var start = caret;
        while (start > 0 && !char.IsWhiteSpace(text[start - 1]))
            start--;
        return text[start..caret];
    }

    [GeneratedRegex(@"@([^@\s]*)$")]
    private static partial Regex NameAtEnd();
}

/// <summary>An act that a post speaks of, and what it thinks of the player.</summary>
public sealed record TaggedAct(string Name, string Relationship)
{
    public static TaggedAct Of(string tag) => new(tag[1..], Bands.Find(tag[1..]) is { } act
        ? RivalActs.TermsOf(act, PlayerActions.getRelationship(act.name)) : UIMaster.getRelationshipStatus(0, false));
}
