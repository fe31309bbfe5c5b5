/*
 * Turns loosely typed values into colours and paints, where the paint converter relies on the
 * colour converter, so unreadable input ends as clear in both.
 */
namespace KEL;

/// <summary>Reads "#RGB" and "#RRGGBB"; anything else is clear.</summary>
public static class StringToColorConverter
{
    /// <summary>The markup layer's transparent is white.</summary>
    private static readonly Rgba clear = new(1, 1, 1, 0);

    public static Rgba Convert(object? value)
    {
        if (value?.ToString() is not ['#', .. var digits] || digits.Length is not (3 or 6))
            return clear;
        // Doubles each digit, so "#1AF" is read as 11AAFF.
        if (digits.Length == 3)
            digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        return HexColor.Read(digits) ?? clear;
    }
}

public static class ColorToBrushConverter
{
    private static readonly Paint transparent = new(StringToColorConverter.Convert(null));

    public static Paint Convert(object? value) => StringToColorConverter.Convert(value) is { A: > 0 } color ? new Paint(color) : transparent;
}
