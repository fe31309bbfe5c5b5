using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Places over the skull. Hair is made for the larger of the two heads, so it fits both.</summary>
internal static class Scalp
{
    private const float Degree = MathF.PI / 180;
    private static readonly Curve line = new((0, 78), (45, 64), (58, 30), (78, -22), (84, -34), (90, 4), (104, 12), (112, -20), (125, -70), (180, -97));

    public static float Skull(Vector3 p) => MathF.Min(Body.Man.HeadWith(p, false), Body.Woman.HeadWith(p, false));

    /// <summary>0 degrees is the face, 180 the back of the head; 90 up is the crown.</summary>
    public static Vector3 At(float around, float up, float lift)
    {
        var d = new Vector3(MathF.Sin(around * Degree) * MathF.Cos(up * Degree), MathF.Sin(up * Degree), MathF.Cos(around * Degree) * MathF.Cos(up * Degree));
        float r = 60;
        for (var i = 0; i < 24; i++)
        {
            var miss = lift - Skull(Body.HeadCentre + d * r);
            if (MathF.Abs(miss) < 0.05f)
                break;
            r += miss * 0.9f;
        }
        return Body.HeadCentre + d * r;
    }

    public static float Around(Vector3 p) => MathF.Atan2(MathF.Abs(p.X), p.Z - Body.HeadCentre.Z) / Degree;

    /// <summary>Above zero where hair grows.</summary>
    public static float Grows(Vector3 p, float lower = 0)
    {
        var around = Around(p);
        return p.Y - Body.HeadCentre.Y - line[around] + lower;
    }

    /// <summary>How a point of hair moves when a hat is put on: what lies above the brim tucks itself in.</summary>
    public static Vector3 Tuck(Vector3 p)
    {
        var q = p - Body.HeadCentre;
        var under = Step(-16, 10, q.Y - HeadWear.Brim(q));
        if (under <= 0 || Skull(p) < 15)
            return default;
        var d = Vector3.Normalize(q);
        var r = q.Length();
        for (var i = 0; i < 8; i++)
        {
            var miss = Skull(Body.HeadCentre + d * r) - 15;
            if (MathF.Abs(miss) < 0.5f)
                break;
            r -= miss * 0.85f;
        }
        return (Body.HeadCentre + d * r - p) * under;
    }

    /// <summary>Closes the gaps between locks, from the hairline to the crown.</summary>
    public static Shape Cap(float lift, float lower = 0, float cell = 11, Func<Vector3, float>? thickness = null)
    {
        float Field(Vector3 p) => Skull(p) - lift * Step(-3, 16, Grows(p, lower)) - (thickness?.Invoke(p) ?? 0);
        var shape = Mesher.Mesh(Field, new(-150, 1380, -160), new(150, 1720, 160), cell, 2, 6);
        shape = shape.Cut(p => Grows(p, lower + 1.5f));
        for (var i = 0; i < shape.Points.Count; i++)
        {
            // Combed from the crown: the material draws fine lines where it finds this pair.
            shape.Detail[i] = Vector2.UnitX;
            shape.Light[i] = 1;
        }
        return shape;
    }
}
