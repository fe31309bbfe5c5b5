using System.Globalization;

namespace KEL;

/// <summary>Colours as hexadecimal digits, red first and alpha last. Dialects that differ stand in their own readers, over this one.</summary>
public static class HexColor
{
    public static string Write(Rgba colour) => $"{Channel(colour.R):X2}{Channel(colour.G):X2}{Channel(colour.B):X2}";

    public static string WriteWithAlpha(Rgba colour) => $"{Write(colour)}{Channel(colour.A):X2}";

    /// <summary>Reads six digits, or eight with alpha; none for anything else.</summary>
    public static Rgba? Read(string digits)
    {
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return null;
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        return new Rgba((value >> 24) / 255f, (value >> 16 & 0xFF) / 255f, (value >> 8 & 0xFF) / 255f, (value & 0xFF) / 255f);
    }

    private static int Channel(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}
