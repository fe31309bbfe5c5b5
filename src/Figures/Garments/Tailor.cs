using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>
/// A piece of clothing: the body's own surface moved outwards, joined with a shape of its own, cut open along lines.
/// </summary>
internal sealed class Tailor(bool male)
{
    public Body Body { get; } = Body.Of(male);
    public bool Male { get; } = male;

    /// <summary>How far the cloth stands off the torso at a height.</summary>
    public Func<float, float> Off { get; set; } = _ => 8;
    public Stand? Sleeve { get; set; }
    public Stand? Leg { get; set; }
    /// <summary>A skirt, a hood, a lapel: joined over so many millimetres.</summary>
    public Field? Own { get; set; }
    public float Join { get; set; } = 12;
    /// <summary>Cloth is kept where all of these are above zero; hems run where one is zero.</summary>
    public List<Field> Edges { get; } = [];
    public float Cell { get; set; } = 15;
    public float Bend { get; set; } = 5;
    public int Smooth { get; set; }
    public bool Hands { get; set; }
    public bool Feet { get; set; }
    public Vector3 Low { get; set; } = new(-470, -10, -190);
    public Vector3 High { get; set; } = new(470, 1400, 200);

    public float Field(Vector3 p)
    {
        var d = Body.Torso(p) - Off(p.Y);
        if (Sleeve is not null)
            d = Smin(d, Body.Arm(p, Sleeve), 34);
        if (Leg is not null)
            d = Smin(d, Body.Leg(p, Leg), 50);
        // What hangs over the hips has the thighs below it too.
        else if (p.Y < 1020)
            d = Smin(d, Body.Leg(p, _ => 7), 50);
        return Own is null ? d : Smin(d, Own(p), Join);
    }

    /// <summary>Millimetres along the arm; far beyond any hem where the torso is nearer.</summary>
    public float AlongArm(Vector3 p)
    {
        var (along, distance) = Body.OnArm(p);
        return Body.Torso(p) < distance - Body.ArmRadius(along) ? -400 : along < 1 ? along * 232 : 232 + (along - 1) * 208;
    }

    public Field Above(float y) => p => p.Y - y;
    public Field Below(float y) => p => y - p.Y;
    public Field SleeveTo(float length) => p => length - AlongArm(p);
    public static Field Neck(float wide, float deep, float y = 1333, float high = 52) =>
        p => MathF.Min(Egg(p - new Vector3(0, y, -8), new(wide, high, deep)), y - 4 - p.Y);

    /// <summary>Leaves the shoulder free: the hem runs round the arm's root.</summary>
    public Field Armhole(float from, float reach = 46) => p =>
    {
        var joint = Body.Skeleton.At("LeftUpperArm") + new Vector3(from, 0, 0);
        p.X = MathF.Abs(p.X);
        var (along, distance) = Body.OnArm(p);
        var torsoNearer = distance - Body.ArmRadius(along) - Body.Torso(p);
        return MathF.Min(Egg(p - joint, new(reach, reach * 1.5f, reach * 1.75f)), torsoNearer + 9);
    };

    public Shape Sew()
    {
        var shape = Mesher.Mesh(Field, Low, High, Cell, 3, 5);
        foreach (var edge in Edges.SkipLast(1))
            shape = shape.Cut(edge, true);
        shape = shape.Cut(Edges[^1], true);
        return Bend > 0 ? shape.Hemmed(Bend) : shape;
    }

    public Sculpt Worn(Shape shape)
    {
        // Patterns run round a skirt, not round each leg below it.
        if (Smooth > 0)
        {
            for (var i = 0; i < shape.Detail.Count; i++)
                shape.Detail[i] = Vector2.UnitX;
        }

        var worn = Sculpt.Worn(Male, shape, Rigging.Of(Male).Clothes(shape, Smooth, Hands, Feet));
        return Smooth == 0 ? worn : worn with { Morphs = [.. worn.Morphs, Dresses.Sit(Body, shape)] };
    }

    /// <summary>What a long top hangs over gives way below it: drawn in to the body, from a height upwards.</summary>
    public Sculpt Tucked(Sculpt worn, float off, float from) => DrawnIn(worn, "UnderTop", off, p => Step(from - 12, from + 18, p.Y));

    /// <summary>A long top that goes into the trousers as soon as a belt is worn.</summary>
    public Sculpt Belted(Sculpt worn) => DrawnIn(worn, Wardrobe.Belted, -24, p => AlongArm(p) < 0 ? Step(1022, 990, p.Y) : 0);

    private Sculpt DrawnIn(Sculpt worn, string shape, float off, Field amount)
    {
        float Close(Vector3 p) => Smin(Body.Torso(p), Body.Leg(p), 50) - off;
        var moves = worn.Shape.Points.Select(p =>
        {
            var much = amount(p);
            if (much == 0 || Close(p) <= 0)
                return default;
            var q = p;
            for (var i = 0; i < 5; i++)
                q = Mesher.Onto(Close, q, 20);
            return (q - p) * much;
        });
        return worn with { Morphs = [.. worn.Morphs, new Morph(shape, [.. moves])] };
    }

    /// <summary>Gives everything where c is below zero another slot.</summary>
    public static Shape Divide(Shape shape, Field c, int above = 0, int below = 1)
    {
        var result = new Shape();
        result.Append(shape.Cut(c), above);
        result.Append(shape.Cut(p => -c(p)), below);
        return result;
    }
}
