/*
 * Builds each nose by melting a cone and two wings into the woman's face and meshing the joined
 * surface. Make then cuts out the patch round the nose and fades its normals and light into those
 * of the face. Items hands out one delayed Make for each entry of the table.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>A nose is the face's own surface with a nose joined to it, cut out just where it meets the plain face.</summary>
internal static class Noses
{
    private sealed record Nose(float Bridge = 6, float Tip = 8, float Wing = 6, float Spread = 9, float Out = 13, float Low = -49, float Top = 4);

    /// <summary>
    /// The place in this table gives the name, the first being "nose1", so an entry put in the
    /// middle renames those after it.
    /// </summary>
    private static readonly Nose[] all =
    [
        new(),
        new(5, 7, 5, 7.5f, 12, -46),
        new(7, 9.5f, 7.5f, 11.5f, 13, -50),
        new(7, 8, 6, 9, 17, -50, 8),
        new(5, 7.5f, 5, 8, 14, -43),
        new(6.5f, 8.5f, 7, 10.5f, 10, -48),
        new(6, 6.5f, 5, 7.5f, 16, -52, 8),
        new(8, 10, 7, 11, 15, -52, 6),
    ];

    public static IEnumerable<Item> Items()
    {
        for (var i = 0; i < all.Length; i++)
        {
            // The delegate runs after the loop has moved on, when all[i] would use a later i.
            var nose = all[i];
            yield return new("nose" + (i + 1), "Noses", () => Make(nose), "DefaultSkin") { Layer = 0.0016f, Shadow = false };
        }
    }

    private static Sculpt Make(Nose nose)
    {
        float Face(Vector3 p) => Body.Woman.HeadWith(p, false);
        Vector3 On(float x, float y, float front) => Features.Lay(x, y, 0) + new Vector3(0, 0, front);
        var top = On(0, nose.Top, -5);
        // Out less the radius Tip, so the foremost point stands Out before the face: 13 - 8 + 8 =
        // 13.
        var tip = On(0, nose.Low, nose.Out - nose.Tip);
        var wing = On(nose.Spread, nose.Low - 1, -1);
        float Own(Vector3 p)
        {
            // Folding X makes the one wing serve both sides.
            p.X = MathF.Abs(p.X);
            var d = Cone(p, top, tip, nose.Bridge, nose.Tip);
            return Smin(d, Egg(p - wing, new(nose.Wing, nose.Wing * 0.85f, nose.Wing * 1.2f)), 5);
        }
        float Both(Vector3 p) => Smin(Face(p), Own(p), 14);
        var shape = Mesher.Mesh(Both, new(-38, Body.HeadCentre.Y - 80, 60), new(38, Body.HeadCentre.Y + 30, 160), 2.8f, 2, 2);
        // Keeps what is positive. 13.6 lies just inside the blend of 14, where the joined surface
        // is almost the plain face again.
        shape = shape.Cut(p => MathF.Min(13.6f - Own(p), p.Z - 66));
        for (var i = 0; i < shape.Points.Count; i++)
        {
            // Away from the nose the normals are the face's, or a ring would show.
            var own = Step(11, 2, Own(shape.Points[i]));
            shape.Normals[i] = Vector3.Normalize(Vector3.Lerp(Normal(Face, shape.Points[i], 16), shape.Normals[i], own));
            shape.Light[i] = Mix(1, shape.Light[i], own);
        }
        return Sculpt.On("Head", shape);
    }
}
