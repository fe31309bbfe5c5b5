using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

internal static class Tops
{
    /// <summary>Off the body by so much, hanging loose below the bust.</summary>
    private static Func<float, float> Hanging(float near, float loose, float hem) => y => near + loose * Step(1150, hem, y);

    public static Sculpt Tee(bool male)
    {
        var t = new Tailor(male) { Off = Hanging(8, male ? 12 : 10, 890), Sleeve = s => 11 + 12 * s };
        t.Edges.AddRange([t.Above(male ? 872 : 885), t.SleeveTo(male ? 142 : 128), Tailor.Neck(74, 70)]);
        return t.Worn(t.Sew());
    }
}
