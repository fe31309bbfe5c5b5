using System.Globalization;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>What can be typed where money or a share is asked for, and what it means.</summary>
public static partial class NumericInputValidator
{
    /// <summary>None for what is no amount. Commas part thousands; one that can't stands before the cents, as half the world writes them.</summary>
    public static decimal? Read(string? typed)
    {
        var text = (typed ?? "").Trim('$', '%', ' ');
        text = Thousands().IsMatch(text) ? text.Replace(",", "") : text.Replace(',', '.');
        return decimal.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var amount) ? amount : null;
    }

    /// <summary>Judges one letter: commas part digits, so they neither begin a figure nor follow each other. Keyboards of some countries have digits of their own.</summary>
    public static char ValidateInput(string text, int charIndex, char addedChar) =>
        char.IsDigit(addedChar) ? (char)('0' + (int)char.GetNumericValue(addedChar))
        : addedChar is '$' or '%' or '.' || addedChar == ',' && charIndex >= 1 && text[charIndex - 1] != ',' ? addedChar : '\0';

    [GeneratedRegex(@"^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$")]
    private static partial Regex Thousands();
}
