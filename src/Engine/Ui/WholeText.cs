using System.Globalization;
using System.Text;

namespace KEL.Engine;

/// <summary>Text of whole characters: an emoji has several letters, and half of one is another text to every database.</summary>
public static class WholeText
{
    /// <param name="most">For how many letters there is room.</param>
    public static string Whole(this string text, int most = int.MaxValue)
    {
        if (text.Length <= most && !text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF'))
            return text;
        var whole = new StringBuilder();
        foreach (var character in text.Characters())
        {
            if (whole.Length + character.Length > most)
                break;
            whole.Append(character);
        }
        return whole.Length < text.Length ? whole.ToString() : text;
    }

    /// <summary>What a reader takes for one character each; halves are left out.</summary>
    public static IEnumerable<string> Characters(this string text)
    {
        for (var parts = StringInfo.GetTextElementEnumerator(text); parts.MoveNext();)
        {
            var part = parts.GetTextElement();
            if (!HasHalf(part))
                yield return part;
        }
    }

    private static bool HasHalf(string part)
    {
        for (var at = 0; at < part.Length; at++)
        {
            if (char.IsSurrogatePair(part, at))
                at++;
            else if (char.IsSurrogate(part[at]))
                return true;
        }
        return false;
    }
}
