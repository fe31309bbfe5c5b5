namespace KEL;

/// <summary>What can be typed where money or a share is asked for.</summary>
public static class NumericInputValidator
{
    /// <summary>Judges one letter: commas part digits, so they neither begin a figure nor follow each other.</summary>
    public static char ValidateInput(string text, int charIndex, char addedChar) =>
        char.IsAsciiDigit(addedChar) || addedChar is '$' or '%' or '.' || addedChar == ',' && charIndex >= 1 && text[charIndex - 1] != ',' ? addedChar : '\0';
}
