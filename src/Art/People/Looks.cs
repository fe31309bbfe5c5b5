using SkiaSharp;

namespace KEL.Art;

/// <summary>What others need to show the same person in another way. Colours are six hex digits.</summary>
/// <param name="Clothes">What they wear on their portrait; none for whom the career dresses.</param>
public sealed record Looks(bool IsBroad, string Skin, string Hair, string Brow, string Eyes, string Haircut, string? Beard, string? Glasses, Clothes? Clothes = null)
{
    /// <summary>How an act's member looks on portraits and covers; none of whom those leave out.</summary>
    public static Looks? Of(Act act, int member) => act.Line?[member] ?? (act.People().ElementAtOrDefault(member) is { } person
        ? new(person.Broad, Hex(person.Skin), Hex(person.Hair), Hex(person.Brow), Hex(person.Iris), person.Cut.Name, person.Beard, person.Glasses,
            new(person.Clothes, Hex(person.Cloth), Hex(person.Cloth2)))
        : null);

    /// <summary>How an act's first member looks.</summary>
    public static Looks Of(Act act) => Of(act, 0)!;

    private static string Hex(SKColor colour) => $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
}

/// <param name="Kind">"tee", "suit", "hoodie" ...</param>
/// <param name="Second">The colour of what is below a jacket, or of what stands out from the cloth.</param>
public sealed record Clothes(string Kind, string Cloth, string Second);

/// <summary>The looks of an act's members in their order; none for somebody who isn't known.</summary>
public sealed class Line(params Looks?[] people)
{
    public Looks? this[int member] => people.ElementAtOrDefault(member);

    /// <summary>Pictures are kept by this text: the same people have the same.</summary>
    public override string ToString() => string.Join("; ", people.AsEnumerable());
}
