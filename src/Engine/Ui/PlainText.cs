using System.Text;

namespace KEL.Engine;

/// <summary>Names as players look for them. Without culture data the system knows no accents, and puts "Ámbar" behind "Zoe".</summary>
public static class PlainText
{
    /// <summary>Each letter in front stands for those behind it.</summary>
    private static readonly Dictionary<char, char> letters =
        (from line in (string[])["aàáâãäåāăąạ", "cçćč", "dďđð", "eèéêëēėęěẹ", "gğģ", "iìíîïīįıị", "kķ", "lĺļľł", "nñńņň", "oòóôõöøōőọ", "rŕř",
            "sśşšșṣ", "tţťț", "uùúûüūůűųụ", "yýÿ", "zźżž"]
         from letter in line[1..]
         select (letter, line[0])).ToDictionary();

    /// <summary>The order of a list by name.</summary>
    public static IComparer<string?> Alphabet { get; } = Comparer<string?>.Create(Compare);

    public static string WithoutAccents(this string text) =>
        Ascii.IsValid(text) ? text : string.Concat(text.Select(letter => letters.GetValueOrDefault(char.ToLowerInvariant(letter), letter)));

    private static int Compare(string? one, string? other)
    {
        var order = string.Compare(one?.WithoutAccents(), other?.WithoutAccents(), StringComparison.OrdinalIgnoreCase);
        return order != 0 ? order : string.CompareOrdinal(one, other);
    }
}
