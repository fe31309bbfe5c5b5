/*
 * Cuts trousers and shorts from one pattern. Sew sets the tailor's widths, box and edges before it
 * calls the tailor's own Sew, and the callers pass the result to Worn of the same tailor. Edges
 * are added to, not replaced, so take a new Tailor for each garment.
 */
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Bottoms
{
    public sealed record Leg(float Off, float Waist = 992, float Hem = 52, float Loose = 0, float Flare = 0);

    /// <summary>
    /// Loose and Flare add to Off down the leg: Wide goes from 8 to 8 + 4 + 34 = 46 at s = 2, folds
    /// aside.
    /// </summary>
    public static readonly Leg Straight = new(8, Loose: 5), Slim = new(6, 998), Wide = new(8, 1000, 44, 4, 34);

    public static Shape Sew(Tailor t, Leg leg)
    {
        t.Off = y => 6 + 1.5f * Step(900, 990, y);
        // A few folds where the knee bends and above the hem.
        t.Leg = s => leg.Off + leg.Loose * Step(0.5f, 1.9f, s) + leg.Flare * Step(0.75f, 2, s)
            + 1.3f * MathF.Sin(s * 30) * (Bell(s, 1.04f, 0.14f) + Bell(s, 1.86f, 0.12f));
        t.Low = new(-260, 0, -200);
        t.High = new(260, 1080, 220);
        t.Edges.AddRange([t.Below(leg.Waist), t.Above(leg.Hem)]);
        return t.Sew();
    }

    public static Sculpt Trousers(bool male, Leg? leg = null)
    {
        var t = new Tailor(male);
        return t.Worn(Sew(t, leg ?? Straight));
    }

    /// <summary>Slot 0 is the cloth, slot 1 the waistband.</summary>
    public static Sculpt Banded(bool male, Leg leg)
    {
        var t = new Tailor(male);
        return t.Worn(Tailor.Divide(Sew(t, leg), p => leg.Waist - 26 - p.Y));
    }

    public static Sculpt Shorts(bool male, float hem)
    {
        var t = new Tailor(male);
        return t.Worn(Sew(t, new(8, 996, hem, male ? 9 : 4, male ? 12 : 2)));
    }
}
