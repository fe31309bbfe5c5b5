using SkiaSharp;

namespace KEL.Art;

/// <summary>What others need to show the same person in another way. Colours are six hex digits.</summary>
public sealed record Looks(bool IsBroad, string Skin, string Hair, string Brow, string Eyes, string Haircut, string? Beard, string? Glasses)
{
    /// <summary>How an act's member looks on portraits and covers; none of whom those leave out.</summary>
    public static Looks? Of(Act act, int member) => act.Line?[member] ?? (act.People().ElementAtOrDefault(member) is { } person
        ? new(person.Broad, Hex(person.Skin), Hex(person.Hair), Hex(person.Brow), Hex(person.Iris), person.Cut.Name, person.Beard, person.Glasses)
        : null);

    /// <summary>How an act's first member looks.</summary>
    public static Looks Of(Act act) => Of(act, 0)!;

    private static string Hex(SKColor colour) => $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
}

/// <summary>The looks of an act's members in their order; none for somebody who isn't known.</summary>
public sealed class Line(params Looks?[] people)
{
    public Looks? this[int member] => people.ElementAtOrDefault(member);

    /// <summary>Pictures are kept by this text: the same people have the same.</summary>
    public override string ToString() => string.Join("; ", people.AsEnumerable());
}
