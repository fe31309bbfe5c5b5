/*
 * Draws eyes, lids, brows and mouths as flat grids of points and lays them on the head. Items
 * yields one Item per entry of the tables; its shape is only drawn when the item's delegate runs.
 * Then Flat draws the plain state and each mood, and stores a mood as the difference between their
 * points. For this, the same item must give the same number of points in the same order in each
 * mood. Eyes, lashes, brows and mouths all go through Band, which sends its points through Point
 * to Lay, where they meet the face.
 */
using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Eyes, lashes and brows: flat outlines laid on the face, so they stay crisp at any size and a mood only moves their points.</summary>
internal static class Features
{
    private const float EyeX = 46.8f, EyeY = -21;

    /// <summary>The opening between the lids; s runs from the inner corner (-1) to the outer (1).</summary>
    private sealed record Opening(float Half, float Upper, float Lower, float Tilt = 4, float Power = 0.62f, float Peak = 0, float Y = 0)
    {
        /// <summary>
        /// 1 is the plain eye, 0 the "Closed" mood; only the upper line depends on it.
        /// </summary>
        public float Open { get; init; } = 1;

        /// <summary>
        /// At s = -1 and 1 the shift by Peak vanishes, so the corners stay at height zero. With a
        /// Peak of 0.12 the top moves to about s = 0.12. Max keeps rounding from handing Pow a
        /// negative base, which would give NaN.
        /// </summary>
        private float Arch(float s, float power)
        {
            // The highest point may lie off the middle.
            var t = s - Peak * (1 - s * s);
            return MathF.Pow(MathF.Max(0, 1 - t * t), power);
        }

        /// <summary>
        /// At Open 0 this uses the very term of Bottom, so a closed eye meets its lower line
        /// without a gap. For "round", fully open, the middle lies at -21 + 20 = -1 and the lower
        /// line at -21 - 12 = -33.
        /// </summary>
        public Vector2 Top(float s) => new(s * Half, EyeY + Y + Tilt * s + Mix(-Lower * Arch(s, 0.75f), Upper * Arch(s, Power), Open));
        public Vector2 Bottom(float s) => new(s * Half, EyeY + Y + Tilt * s - Lower * Arch(s, 0.75f));
    }

    // Lids of one form fit any eyes of the same form.
    private static readonly Dictionary<string, Opening> forms = new()
    {
        ["round"] = new(27.5f, 20, 12),
        ["almond"] = new(28.5f, 16.5f, 10, 5.5f, 0.72f, 0.05f),
        ["calm"] = new(25, 15, 10, 3),
        ["cat"] = new(29, 17, 9, 8, 0.75f, 0.12f),
        ["sleepy"] = new(27, 12.5f, 10.5f, 1.5f, 0.42f, 0, -1),
        ["wide"] = new(27, 22, 14, 2.5f, 0.58f),
        ["narrow"] = new(26.5f, 11.5f, 7.5f, 4.5f, 0.66f),
    };

    private static readonly (string Name, string Form)[] eyes =
    [
        ("eyes1", "round"), ("eyes2", "almond"), ("eyes3", "calm"), ("eyes4", "cat"), ("eyes5", "sleepy"),
        ("eyes6", "wide"), ("eyes7", "narrow"), ("eyes8", "round"), ("eyes9", "calm"),
    ];

    private sealed record Lid(string Form, float Lash, float Wing, float Crease, bool Lower = false);

    /// <summary>
    /// Matches pairs these with the eyes by Form: eyes1 and eyes8 are both "round" and get
    /// eyesbase1, eyesbase6 and eyesbase7. No lid is "cat" or "sleepy", so eyes4 and eyes5 get
    /// empty lists.
    /// </summary>
    private static readonly (string Name, Lid Lid)[] lids =
    [
        ("eyesbase1", new("round", 3.6f, 6, 1)),
        ("eyesbase2", new("almond", 3.4f, 6, 1)),
        ("eyesbase3", new("calm", 2.2f, 0, 1)),
        ("eyesbase4", new("wide", 3.4f, 4, 1)),
        ("eyesbase5", new("narrow", 2.4f, 1.5f, 1.2f)),
        ("eyesbase6", new("round", 4.6f, 10, 1.2f, true)),
        ("eyesbase7", new("round", 2.2f, 0, 0.8f)),
        ("eyesbase8", new("almond", 2.2f, 0, 0.8f)),
        ("eyesbase9", new("calm", 3.2f, 4, 0.8f)),
    ];

    /// <summary>Which lids fit which eyes; "eyes4" and "eyes5" bring their own.</summary>
    public static IEnumerable<(string Eyes, string[] Lids)> Matches() =>
        eyes.Select(e => (e.Name, lids.Where(l => l.Lid.Form == e.Form).Select(l => l.Name).ToArray()));

    private sealed record Brow(float Thick, float Length, float Arch, float Y = 34.5f, float Tilt = 2, float Taper = 0.75f);

    private static readonly (string Name, Brow Brow)[] brows =
    [
        ("eyebrows1", new(3, 52, 5)),
        ("eyebrows2", new(4.6f, 53, 3.5f)),
        ("eyebrows3", new(2.2f, 50, 7, 36)),
        ("eyebrows4", new(5.6f, 55, 3, 33, 1)),
        ("eyebrows5", new(3.4f, 44, 2, 34, 0)),
        ("eyebrows6", new(3.8f, 54, 8, 35, 4)),
        ("eyebrows7", new(4.2f, 48, 1, 32, -1, 0.4f)),
        ("eyebrows8", new(2.6f, 56, 4, 38, 3)),
    ];

    public static IEnumerable<Item> Items()
    {
        foreach (var (name, form) in eyes)
        {
            // These are the forms no entry of lids has. Giving one of them a lid as well would
            // draw its lashes twice.
            var own = form is "cat" or "sleepy";
            var number = name[4..];
            // The order is that of the slots in Eye: white 0, iris 1, pupil 2, and 3 for lashes of
            // its own. "eyes4" takes "Iris4" and "Pupil4".
            string[] materials = ["EyeWhite", "Iris" + number, "Pupil" + number];
            yield return Flat(name, "Irises", 0.0030f, open => Eye(forms[form] with { Open = open }, own),
                1, [("Closed", 0f)], own ? [.. materials, "Lash"] : materials);
        }
        foreach (var (name, lid) in lids)
            yield return Flat(name, "Lids", 0.0036f, open => Lashes(forms[lid.Form] with { Open = open }, lid), 1, [("Closed", 0f)], "Lash");
        foreach (var (name, brow) in brows)
            yield return Flat(name, "Brows", 0.0036f, mood => Eyebrow(brow, mood), "", [("Up", "Up"), ("Down", "Down"), ("Angry", "Angry"), ("Sad", "Sad"), ("Doubt", "Doubt")], "Brow");
        yield return Flat("mouth1", "Mouths", 0.0034f, Mouths.Closed, "",
            [("Smile", "Smile"), ("Small", "Small"), ("Sad", "Sad"), ("Talk", "Talk")], "Lips", "MouthDark", "Teeth");
        yield return Flat("mouth2", "Mouths", 0.0034f, Mouths.Open, "",
            [("Talk", "Talk"), ("Angry", "Angry"), ("Small", "Small"), ("Sad", "Sad")], "Lips", "MouthDark", "Teeth");
    }

    /// <summary>Every mood draws the same points elsewhere.</summary>
    private static Item Flat<T>(string name, string group, float layer, Func<T, Shape> draw,
        T plain, (string Name, T Mood)[] moods, params string[] materials) =>
        new(name, group, () =>
        {
            var shape = draw(plain);
            // Zip pairs points by index and stops at the shorter list, so a mood with fewer points
            // would give a short morph without any error.
            var morphs = moods.Select(m => new Morph(m.Name, [.. draw(m.Mood).Points.Zip(shape.Points, (a, b) => a - b)])).ToArray();
            return Sculpt.On("Head", shape, false, morphs);
        }, materials)
        { Layer = layer, Shadow = false };

    /// <summary>Shot at the face from the front; the further one of the two heads counts.</summary>
    public static Vector3 Lay(float x, float y, float lift)
    {
        // The march starts well in front of the head and goes straight back along Z, so x and y
        // stay as drawn until the lift at the end.
        var p = Body.HeadCentre + new Vector3(x, y, 135);
        float Both(Vector3 q) => MathF.Min(Body.Man.HeadWith(q, false), Body.Woman.HeadWith(q, false));
        for (var i = 0; i < 40 && p.Z > -20; i++)
        {
            var d = Both(p);
            if (d < 0.02f)
                break;
            // Going only 0.8 of the distance keeps the point from passing through the face where
            // the field reports up to a quarter too much. A point beside the head meets nothing
            // and is returned from wherever the loop ended.
            p.Z -= d * 0.8f;
        }
        return p + Normal(Both, p, 6) * lift;
    }

    /// <summary>
    /// The place comes from both heads, but the shading normal from the woman's head alone and with
    /// a wider reach, 16 against 6.
    /// </summary>
    private static int Point(Shape shape, float x, float y, float lift, Vector2 detail)
    {
        var p = Lay(x, y, lift);
        return shape.Add(p, Normal(q => Body.Woman.HeadWith(q, false), p, 16), detail);
    }

    /// <summary>A band of points between a lower and an upper line, on one side or both.</summary>
    public static void Band(Shape shape, int columns, int rows, Func<float, Vector2> low,
        Func<float, Vector2> high, float lift, int slot, bool mirror = false, float bulge = 0)
    {
        // The whole first side is added before the mirrored one, and the "Doubt" brow relies on
        // that when it splits the points in halves.
        for (var side = 0; side < (mirror ? 2 : 1); side++)
        {
            var at = new int[columns + 1, rows + 1];
            for (var i = 0; i <= columns; i++)
            {
                for (var j = 0; j <= rows; j++)
                {
                    float s = -1 + 2f * i / columns, t = (float)j / rows;
                    var p = Vector2.Lerp(low(s), high(s), t);
                    // The bulge is a parabola over t: nothing at both edges, full in the middle.
                    // With a single row there is no middle point, so it has no effect.
                    at[i, j] = Point(shape, side == 0 ? p.X : -p.X, p.Y, lift + bulge * (1 - (2 * t - 1) * (2 * t - 1)), new((s + 1) / 2, t));
                }
            }

            for (var i = 0; i < columns; i++)
            {
                for (var j = 0; j < rows; j++)
                {
                    // Seen from the front, counter-clockwise; the mirrored side runs the other way. Split alike in every mood.
                    var (a, b, c, d) = (at[i, j], at[i + 1, j], at[i + 1, j + 1], at[i, j + 1]);
                    // Negating X turns the triangles round; swapping two corners turns them back
                    // to face the front.
                    if (side == 1)
                        (b, d) = (d, b);
                    shape.Triangles.Add(new(a, b, c, slot));
                    shape.Triangles.Add(new(a, c, d, slot));
                }
            }
        }
    }

    /// <summary>
    /// Adds X only, because Top and Bottom already hold EyeY. The line of a brow adds both by
    /// itself and must not pass through here.
    /// </summary>
    private static Vector2 Out(Vector2 p) => new(p.X + EyeX, p.Y);

    private static Shape Eye(Opening form, bool lashes)
    {
        var shape = new Shape();
        Band(shape, 24, 8, s => Out(form.Bottom(s)), s => Out(form.Top(s)), 0.3f, 0, true);
        // White, iris and pupil share the points: each draws its part of them.
        foreach (var t in shape.Triangles.ToArray())
        {
            // The loop runs over a copy, as adding to a list while walking through it throws.
            for (var slot = 1; slot < 3; slot++)
                shape.Triangles.Add(t with { Slot = slot });
        }

        if (lashes)
            shape.Append(Lashes(form, new("", 3.8f, form.Power < 0.5f ? 2 : 9, 1)), 3);
        return shape;
    }

    private static Shape Lashes(Opening form, Lid lid)
    {
        var shape = new Shape();
        // Grows from 1.2 at the inner corner to the full Lash at s = 0.6, then loses 35% towards
        // the outer one: 3.6 ends at 2.34.
        Vector2 Lash(float s)
        {
            var thick = Mix(1.2f, lid.Lash, Step(-1, 0.6f, s)) * (1 - 0.35f * Step(0.75f, 1, s));
            return form.Top(s) + new Vector2(0.6f * s, thick);
        }
        Band(shape, 24, 1, s => Out(form.Top(s) + new Vector2(0, -0.5f)), s => Out(Lash(s)), 0.8f, 0, true);
        if (lid.Wing > 0)
        {
            var corner = form.Top(1) - new Vector2(1, 0);
            // Both edges run together at s = 1, so the wing ends in a point. A Wing of 6 puts that
            // 6 further out and 3.3 higher than its start.
            Vector2 Wing(float s, float y) => corner + new Vector2((s + 1) / 2 * lid.Wing, (s + 1) / 2 * lid.Wing * 0.55f + y * (1 - s) / 2);
            Band(shape, 4, 1, s => Out(Wing(s, -1.6f)), s => Out(Wing(s, lid.Lash * 0.8f)), 0.8f, 0, true);
        }
        // A fine crease above, and a hint of the lower lid.
        var open = form with { Open = 1 };
        // Built on the open form, so the crease stays in place while the eye closes. The factor 1
        // - s * s thins it to nothing at both ends.
        Vector2 Crease(float s, float y) => open.Top(s * 0.86f) + new Vector2(0, 5.5f + y * (1 - s * s));
        Band(shape, 16, 1, s => Out(Crease(s, -0.1f)), s => Out(Crease(s, 1.1f * lid.Crease)), 0.5f, 0, true);
        var low = lid.Lower ? 1.5f : 0.8f;
        // Covers s from 0.08 to 0.92 of the lower line, the outer half only.
        Vector2 Under(float s, float y) => form.Bottom(0.5f + s * 0.42f) + new Vector2(0, y);
        Band(shape, 12, 1, s => Out(Under(s, -low * (1 - s * s))), s => Out(Under(s, 0.2f)), 0.5f, 0, true);
        return shape;
    }

    private static Shape Eyebrow(Brow brow, string mood)
    {
        // One side goes up, the other one down.
        if (mood == "Doubt")
        {
            var (up, down) = (Eyebrow(brow, "Up"), Eyebrow(brow, "Angry"));
            // A brow has 21 * 3 points a side, 126 in all. The first 63 stay "Up", the last 63
            // come from "Angry". Only Points are exchanged, which is all that Flat reads of a
            // mood.
            down.Points.RemoveRange(0, up.Points.Count / 2);
            up.Points.RemoveRange(up.Points.Count / 2, down.Points.Count);
            up.Points.AddRange(down.Points);
            return up;
        }
        var shape = new Shape();
        Vector2 Line(float s)
        {
            float inner = (1 - s) / 2, outer = (1 + s) / 2;
            // Taking off half the arch leaves the middle as far above the brow's height as the
            // ends are below it, so a stronger arch does not lift the whole brow.
            var y = brow.Y + brow.Tilt * s + brow.Arch * (1 - s * s) - brow.Arch * 0.5f;
            y += mood switch
            {
                "Up" => 6,
                "Down" => -5,
                "Angry" => -10 * inner * inner,
                "Sad" => 7 * inner * inner - 4.5f * outer * outer,
                _ => 0,
            };
            return new(EyeX + 1 + s * brow.Length / 2 + (mood == "Angry" ? -3 * inner : 0), EyeY + y);
        }
        // The outer end tapers: with Thick 3 and Taper 0.75 it comes down to 0.75. The inner step
        // starts before s = -1, so that end stays blunt.
        float Half(float s) => brow.Thick * (1 - brow.Taper * Step(-0.1f, 1, s)) * Step(-1.12f, -0.75f, s);
        Band(shape, 20, 2, s => Line(s) - new Vector2(0, Half(s)), s => Line(s) + new Vector2(0, Half(s)), 0.9f, 0, true);
        return shape;
    }
}
