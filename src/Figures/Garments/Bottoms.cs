using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Bottoms
{
    public static Sculpt Trousers(bool male)
    {
        var t = new Tailor(male) { Off = y => 6 + 1.5f * Step(900, 990, y), Leg = s => 8 + 5 * Step(0.6f, 2, s), High = new(220, 1080, 200), Low = new(-220, 0, -190) };
        t.Edges.AddRange([t.Below(992), t.Above(52)]);
        return t.Worn(t.Sew());
    }
}
