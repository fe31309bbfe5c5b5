/*
 * Turns formulas over the face into beard meshes. Each table entry gives a function that is above
 * zero where its hair grows, and Items offers the entries as items that are only built when their
 * callback runs. Grow then clips that region to the front of the head, pushes the head's surface
 * out inside it, meshes the result and cuts away the bare skin.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Beards are the face's own surface, further out inside a drawn region.</summary>
internal static class Beards
{
    /// <summary>Parts of the face, in millimetres from the middle of the head: above zero where hair grows.</summary>
    private static float Cheeks(Vector3 q, float up) => -66 + up + 0.62f * MathF.Max(0, MathF.Abs(q.X) - 34) - q.Y;
    private static float Lips(Vector3 q) => Egg(q with { Z = 0, Y = q.Y + 86 }, new(27, 10.5f, 1000));
    /// <summary>Two wings from below the nose, thinning out at the corners of the mouth.</summary>
    private static float Moustache(Vector3 q)
    {
        // The midline sags from -71.5 under the nose to -79.6 at x = 30. Past x = 35 the last term
        // keeps the value below zero, where the midline alone would give 0.
        float x = MathF.Abs(q.X), middle = -71.5f - 0.009f * x * x;
        return 6.6f * MathF.Pow(MathF.Max(0, 1 - x / 35), 0.55f) * (1 - 0.35f * Bell(x, 0, 4)) - MathF.Abs(q.Y - middle) + (x > 35 ? 35 - x : 0);
    }
    /// <summary>Half an ellipse: it narrows towards the chin.</summary>
    private static float Chin(Vector3 q, float wide)
    {
        // Runs from 0 at height -100 to 1 at -142. At -121 it is 0.5, so a width of 27 has shrunk
        // to about 23.4.
        var down = (-100 - q.Y) / 42;
        return MathF.Min(wide * MathF.Sqrt(MathF.Max(0, 1 - down * down)) - MathF.Abs(q.X), -100 - q.Y);
    }
    private static float Jaw(Vector3 q, float high) => -118 + high + 0.85f * MathF.Max(0, MathF.Abs(q.X) - 30) - q.Y;
    private static float Ring(Vector3 q) => MathF.Min(Egg(q with { Z = 0, Y = q.Y + 86 }, new(34, 26, 1000)) * -1, Lips(q));

    private sealed record Beard(float Thick, Func<Vector3, float> Grows, float Drop = 0, string Surface = "Hair");

    /// <summary>
    /// Max joins two areas and Min keeps their overlap. Position gives the name, so a new entry in
    /// the middle would rename those after it.
    /// </summary>
    private static readonly Beard[] all =
    [
        new(8, q => MathF.Max(MathF.Min(Cheeks(q, 0), Lips(q)), Moustache(q))),
        new(1.4f, q => MathF.Max(MathF.Min(Cheeks(q, -5), Lips(q)), Moustache(q)), Surface: "Stubble"),
        new(6.5f, Moustache),
        new(6, q => MathF.Max(Moustache(q), MathF.Max(Ring(q), Chin(q, 27)))),
        new(6.5f, q => Chin(q, 20)),
        new(5, q => Jaw(q, 4)),
        new(14, q => MathF.Max(MathF.Min(Cheeks(q, -2), Lips(q)), Moustache(q)), 46),
        new(9, q => MathF.Max(Moustache(q with { X = q.X * 0.72f }) + 1.5f, Chin(q, 16))),
    ];

    public static IEnumerable<Item> Items()
    {
        for (var i = 0; i < all.Length; i++)
        {
            // The callback runs later, so it captures this local and not i, which would have moved
            // on by then.
            var beard = all[i];
            yield return new("HeadBeard" + (i + 1), "Beards", () => Grow(beard), beard.Surface) { Layer = 0.0045f, Shadow = false };
        }
    }

    private static Sculpt Grow(Beard beard)
    {
        float Region(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            var side = MathF.Min(102 - MathF.Abs(q.X) + 0.2f * MathF.Max(0, -q.Y - 60), q.Z + 20 - 0.35f * MathF.Max(0, -q.Y - 90));
            return MathF.Min(beard.Grows(q), side);
        }
        float Surface(Vector3 p)
        {
            var q = p - Body.HeadCentre;
            // Thickness fades in across the border, so the beard rises out of the skin without a
            // step.
            var thick = beard.Thick * Step(-1, 9, Region(p));
            var d = Body.Man.HeadWith(p, false) - thick;
            return beard.Drop == 0 ? d : Smin(d, Egg(q - new Vector3(0, -132, 52), new(52, 26 + beard.Drop, 40)), 26);
        }
        // The cut at -0.5 lies where the thickness has almost faded out, which keeps the rim thin.
        var shape = Mesher.Mesh(Surface, new(-130, 1290, -60), new(130, 1500, 170), 6.5f, 2, 6).Cut(p => Region(p) + 0.5f);
        for (var i = 0; i < shape.Points.Count; i++)
        {
            shape.Light[i] = Mix(1, shape.Light[i], 0.4f);
            // Combed, as the scalp is.
            shape.Detail[i] = Vector2.UnitX;
        }
        return Sculpt.OnHead(true, shape);
    }
}
