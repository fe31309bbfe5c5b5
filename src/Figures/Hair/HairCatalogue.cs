using System.Numerics;
using static KEL.Figures.Styles;

namespace KEL.Figures;

/// <summary>All hair in the order that saved looks count it. Only ever add at the end.</summary>
internal static class HairCatalogue
{
    private static readonly Vector3 High = Body.HeadCentre + new Vector3(0, 128, -78), Low = Body.HeadCentre + new Vector3(0, -8, -132);

    private static Sculpt Style(Action<Strands> make)
    {
        var hair = new Strands();
        make(hair);
        return Sculpt.OnHead(false, hair.Shape);
    }

    public static IEnumerable<Item> Items()
    {
        (string Name, Action<Strands> Make)[] test =
        [
            ("long", h => Combed(h, new(330))),
            ("bob", h => { Combed(h, new(120, Layers: 2, Point: 0.25f, Radius: 132, Shorter: 0.98f)); Fringe(h, 36); }),
            ("pony", h => { Drawn(h, High); Tail(h, High, 300); }),
            ("buns", h => { var k = Body.HeadCentre + new Vector3(82, 118, -20); Drawn(h, High); Bun(h, k, 42); Bun(h, Fields.Mirror(k), 42); Fringe(h, 36); }),
            ("wolf", h => { Combed(h, new(210, Ragged: 0.35f, Layers: 3, Shorter: 0.6f, Flip: 14)); Fringe(h, 40, 22, 9, 6, 50, 1); }),
            ("afro", h => h.Shape.Append(Coils(Body.HeadCentre + new Vector3(0, 42, -16), new(150, 140, 140), 330, 19, 9, p => p.Z < 96 || p.Y > 1580))),
            ("waves", h => Combed(h, new(300, Wave: 7, Part: 16))),
            ("cap", h => h.Shape.Append(Scalp.Cap(5))),
        ];
        foreach (var (name, make) in test) yield return new("HeadHair_" + name, "Hair", () => Style(make), "Hair");
    }
}
