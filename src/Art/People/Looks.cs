using SkiaSharp;

namespace KEL.Art;

/// <summary>What others need to show the same person in another way. Colours are six hex digits.</summary>
public sealed record Looks(bool IsBroad, string Skin, string Hair, string Brow, string Eyes, string Haircut, string? Beard, bool HasDarkGlasses)
{
    /// <summary>Of an act's first member, as their portraits and covers show them.</summary>
    public static Looks Of(Act act)
    {
        var person = act.People()[0];
        return new(person.Broad, Hex(person.Skin), Hex(person.Hair), Hex(person.Brow), Hex(person.Iris), person.Cut.Name, person.Beard, person.Glasses == "shades");
    }

    private static string Hex(SKColor colour) => $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
}
