/*
 * Lists the hair styles as items and builds their meshes on demand. A style is a callback that
 * fills a fresh Strands; Grow runs it, puts the shape on the head and adds the morph that tucks
 * hair under a hat, and Dip recolours the ends of chosen styles afterwards. The scene table is
 * named by position and the later table by its own names. Items walks the first and then the
 * second, and Fit depends on that same order to match each name with its style.
 */
using System.Numerics;
using static KEL.Figures.Styles;

namespace KEL.Figures;

/// <summary>All hair in the order that saved looks count it. Only ever add at the end.</summary>
internal static class HairCatalogue
{
    /// <summary>
    /// Both is 1 + 2, so HasFlag finds either single flag in it and Fit offers the style to both
    /// heads.
    /// </summary>
    [Flags]
    private enum For { Her = 1, Him = 2, Both = 3 }

    /// <summary>
    /// Whom is only read when styles are filtered, while Make writes its locks into the Strands it
    /// is handed and returns nothing.
    /// </summary>
    private sealed record Style(For Whom, Action<Strands> Make)
    {
        /// <summary>A cloud of coils stands out so far that its shadow would be a patch on the forehead.</summary>
        public bool Shadow { get; init; } = true;
    }

    /// <summary>
    /// This must stay above the anchors below, because static fields are set in the order they are
    /// written and those add to it. Most style callbacks name their Strands parameter h as well,
    /// which hides this field, so they write HairCatalogue.h when they mean the head's centre.
    /// </summary>
    private static readonly Vector3 h = Body.HeadCentre;
    /// <summary>
    /// Anchors for tails, buns and puffs, as offsets from the middle of the head: Y is up and
    /// negative Z lies towards the back of the head. Moving one shifts every style tied there, in
    /// both tables.
    /// </summary>
    private static readonly Vector3 high = h + new Vector3(0, 128, -78), back = h + new Vector3(0, 40, -138),
        low = h + new Vector3(0, -62, -112), top = h + new Vector3(0, 158, -12);

    private static Vector3 Side(float x, float y, float z) => h + new Vector3(x, y, z);

    private static Style Hers(Action<Strands> make) => new(For.Her, make);
    private static Style His(Action<Strands> make) => new(For.Him, make);
    private static Style Either(Action<Strands> make) => new(For.Both, make);

    private static Style Round(Action<Strands> make) => new(For.Both, make) { Shadow = false };

    /// <summary>
    /// The callback runs once for each side and builds real geometry both times; nothing is
    /// reflected afterwards. Anything with a direction must therefore be turned by the caller, as
    /// the tails do with MathF.Sign(p.X) * 34, which pushes one tail to 34 and the other to -34.
    /// </summary>
    private static void Pair(Vector3 at, Action<Vector3> one)
    {
        one(at);
        one(Fields.Mirror(at));
    }

    /// <summary>
    /// One size drives the whole cloud: as it grows, the centre moves up and back and the radii
    /// widen, most of all sideways. Size 74 gives a centre 45.8 above the middle of the head and
    /// radii of about 150, 147 and 145. The test passed to Coils accepts places down to 6 below the
    /// hairline, measured after X and Z are scaled by 0.82.
    /// </summary>
    private static Shape Afro(float size, float ball, int count, int seed = 5) =>
        Coils(h + new Vector3(0, 34 + size * 0.16f, -14 - size * 0.1f), new(104 + size * 0.62f, 114 + size * 0.45f, 108 + size * 0.5f),
            count, ball, ball * 0.52f, p => Scalp.Grows(p with { X = p.X * 0.82f, Z = p.Z * 0.82f }) > -6, seed);

    /// <summary>
    /// The first entry becomes HeadHair1, the next HeadHair2 and so on, and dipped refers to those
    /// numbers: HeadHair53 is the combed style of length 130 among the short ones. An entry
    /// inserted or removed in the middle would shift the names after it and move the dyed tips to
    /// other styles. The callbacks only run when a style is grown, so filling this table builds no
    /// mesh.
    /// </summary>
    private static readonly Style[] scene =
    [
        // Long
        Hers(h => Combed(h, new(330, Point: 0.55f, Ragged: 0.07f))),
        Hers(h => { Combed(h, new(335, Point: 0.55f, Ragged: 0.07f)); Fringe(h, 36); }),
        Hers(h => Combed(h, new(300, Wave: 8, Part: 22, Point: 0.6f, Ragged: 0.07f))),
        Hers(h => { Combed(h, new(250, Layers: 3, Flip: 16, Point: 0.6f, Ragged: 0.07f)); Fringe(h, 30, 24, 8, 26, 46, 0.9f); }),
        Hers(h => { Combed(h, new(345, Point: 0.2f, Shorter: 0.97f, Front: 0.42f)); Fringe(h, 34, 28, 9, 0, 50, 0.15f); }),
        Hers(h => Ringlets(h, 240)),
        Hers(h => { Ringlets(h, 170, 15, 48, 8, 2, 19); Fringe(h, 28, 20, 8, 14, 46, 1); }),
        Hers(h => Combed(h, new(330, Part: 30, Wave: 12, Lift: 18, Radius: 134, Point: 0.6f, Ragged: 0.07f))),
        // To the shoulder and shorter
        Hers(h => Combed(h, new(175, Point: 0.5f, Shorter: 0.9f))),
        Hers(h => { Combed(h, new(118, Point: 0.25f, Radius: 132, Shorter: 0.98f)); Fringe(h, 36); }),
        Hers(h => Combed(h, new(112, Point: 0.25f, Radius: 132, Shorter: 0.98f, Part: 26))),
        Hers(h => { Combed(h, new(140, Wave: 9, Flip: 12, Part: 18, Lift: 18)); }),
        Hers(h => { Combed(h, new(96, Point: 0.3f, Radius: 134, Shorter: 0.96f, Flip: -16)); Fringe(h, 40, 28, 9, 0, 56, 0.2f); }),
        Hers(h => { Combed(h, new(205, Ragged: 0.3f, Layers: 3, Shorter: 0.62f, Flip: 16)); Fringe(h, 42, 22, 9, 8, 50, 1); }),
        Either(h => { Combed(h, new(150, Ragged: 0.3f, Layers: 3, Shorter: 0.55f, Front: 0.5f, Flip: 10)); Fringe(h, 36, 20, 10, -8, 54, 1, 8); }),
        Hers(h => Layered(h, new(Front: 58, Side: 66, Back: 92, Sweep: 24, Seed: 3))),
        Hers(h => Layered(h, new(Front: 50, Side: 78, Back: 98, Sweep: -30, Width: 30, Messy: 0.2f, Seed: 5))),
        // Tied
        Hers(h => { Drawn(h, high); Tail(h, high, 300); }),
        Hers(h => { Drawn(h, high); Tail(h, high, 290, wave: 14); Fringe(h, 36); }),
        Hers(h => { Drawn(h, back); Tail(h, back, 260, back: 30); }),
        Either(h => { Drawn(h, low); Tail(h, low, 190, 30, 6, 0, 18); }),
        Hers(h => { Drawn(h, high); Tail(h, high, 300, plait: true); }),
        Hers(h => { Drawn(h, back); Tail(h, back, 300, back: 34, plait: true); Fringe(h, 28, 22, 7, 24, 42, 0.9f); }),
        Hers(h => { var k = Side(112, 30, -60); Drawn(h, HairCatalogue.h + new Vector3(0, 60, -120)); Pair(k, p => Tail(h, p, 250, 30, 6, 8, 14, MathF.Sign(p.X) * 34)); }),
        Hers(h => { var k = Side(104, -48, -50); Drawn(h, back); Pair(k, p => Tail(h, p, 220, 28, 6, 0, 4, MathF.Sign(p.X) * 12, true)); Fringe(h, 34); }),
        Hers(h => { Drawn(h, high); Pair(Side(82, 118, -20), p => Bun(h, p, 42)); Fringe(h, 36); }),
        Hers(h => { Drawn(h, top); Bun(h, top, 50); }),
        Hers(h => { Drawn(h, low); Bun(h, low + new Vector3(0, 6, -4), 46); Fringe(h, 26, 24, 7, 28, 42, 0.9f); }),
        Hers(h => { Combed(h, new(290, Layers: 1)); Drawn(h, high, 8, 28, 17); Bun(h, high + new Vector3(0, 8, 4), 36); }),
        Hers(h => { Combed(h, new(310, Layers: 1)); Drawn(h, high, 8, 28, 17); Tail(h, high + new Vector3(0, 8, 0), 220, 28, 5); }),
        // Coils, locs and braids
        Round(h => h.Shape.Append(Afro(74, 19, 330))),
        Round(h => h.Shape.Append(Afro(40, 16, 380, 7))),
        Round(h => h.Shape.Append(Afro(16, 12, 520, 9))),
        Hers(h => { h.Shape.Append(Scalp.Cap(8)); Pair(Side(96, 116, -24), p => h.Shape.Append(Coils(p, new(58, 56, 56), 90, 15, 8))); }),
        Hers(h => { h.Shape.Append(Scalp.Cap(8)); h.Shape.Append(Coils(top + new Vector3(0, 28, -8), new(78, 66, 74), 130, 17, 9)); }),
        Hers(h => Corded(h, 330, 7.5f, true, 11)),
        Either(h => Corded(h, 150, 7.5f, true, 11)),
        Either(h => Corded(h, 220, 10, false, 9)),
        Either(h => Corded(h, 90, 10, false, 9, 2, 130)),
        Hers(h => { h.Shape.Append(Rows()); Tail(h, back, 300, back: 26, plait: true); }),
        Either(h => h.Shape.Append(Rows())),
        Hers(h => { Corded(h, 60, 8, true, 9, 1); Bun(h, top, 54); }),
        // Short
        His(h => Layered(h, new(Front: 50, Side: 50, Back: 78, Width: 30))),
        His(h => Layered(h, new(Front: 56, Side: 44, Back: 72, Width: 26, Sweep: 26, Messy: 0.2f, Seed: 2))),
        His(h => { Layered(h, new(Front: 30, Side: 46, Back: 74, Lift: 8, Width: 30)); Swept(h, 34); }),
        His(h => { Layered(h, new(Front: 26, Side: 46, Back: 74, Lift: 7, Width: 30)); Swept(h, 10, 74, 28, 10, 60); }),
        His(h => { Layered(h, new(Front: 30, Side: 46, Back: 74, Lift: 7)); Swept(h, 22, 46, 30, 9, 50, 48); }),
        His(h => { h.Shape.Append(Scalp.Cap(6)); Spikes(h, 46); }),
        His(h => { h.Shape.Append(Scalp.Cap(4)); Spikes(h, 30, 22, 66, 4, 12, 9); }),
        His(h => { h.Shape.Append(Scalp.Cap(3)); Swept(h, 42, 66, 30, 7, 40); }),
        His(h => { h.Shape.Append(Scalp.Cap(3)); Layered(h, new(Front: 48, Side: 22, Back: 26, Width: 30, Lift: 15, Messy: 0.2f, Seed: 6)); }),
        His(h => { Combed(h, new(60, Layers: 2, Radius: 122, Front: 0.5f, Flip: 8, Lift: 17, Width: 32)); }),
        His(h => { Combed(h, new(130, Layers: 2, Flip: 10, Front: 0.7f, Lift: 18, Part: 14)); }),
        His(h => { Layered(h, new(Front: 28, Side: 60, Back: 112, Lift: 10, Width: 28, Messy: 0.2f)); Swept(h, 24, 52, 28, 9, 54); }),
        His(h => { Drawn(h, high, 12, 30, 7); Bun(h, high + new Vector3(0, 0, -8), 30, null, 2); }),
        Either(h => h.Shape.Append(Scalp.Cap(5))),
        Either(h => h.Shape.Append(Scalp.Cap(2.5f))),
        His(h => h.Shape.Append(FlatTop(46))),
        His(h => h.Shape.Append(FlatTop(86))),
        Either(h => { h.Shape.Append(Scalp.Cap(2.5f)); for (var i = 0; i < 8; i++) { float up = 40 + i * 14; h.Lock([Turned(0, up, 0), Turned(0, up + 4, 44), Turned(0, up + 15, 88)], new(40, 20, 1, 1, 6, 16), p => Vector3.UnitX); } }),
        His(h => { h.Shape.Append(Scalp.Cap(3)); h.Shape.Append(Coils(HairCatalogue.h + new Vector3(0, 96, -4), new(84, 66, 88), 220, 14, 7.5f)); }),
        His(h => Layered(h, new(Front: 42, Side: 58, Back: 92, Width: 24, Thick: 14, Messy: 0.34f, Tips: 12, Around: 20, Seed: 12))),
        // Somewhere in between
        Either(h => Layered(h, new(Front: 62, Side: 62, Back: 80, Point: 0.25f, Messy: 0.03f, Width: 36, Seed: 4))),
        Hers(h => { Layered(h, new(Front: 28, Side: 44, Back: 70, Lift: 8)); Swept(h, 30, 40, 32, 8, 48, 62); }),
        Hers(h => { Combed(h, new(260, Layers: 1, Part: 34)); h.Shape.Append(Rows(5, 15)); }),
        Either(h => { Spikes(h, 64, 30, 82, 5, 34, 14); Fringe(h, 34, 20, 8, 12, 50, 1, 5); h.Shape.Append(Scalp.Cap(10)); }),
    ];

    /// <summary>Long enough to be dyed at the tips.</summary>
    private static readonly string[] dipped =
    [
        "HeadHair1", "HeadHair3", "HeadHair6", "HeadHair11", "HeadHair12", "HeadHair18", "HeadHair26", "HeadHair53",
        "KEL_Hair_Head_layered_wolf_cut", "KEL_Hair_Head_high_swing_ponytail", "KEL_Hair_Head_box_braids", "KEL_Hair_Head_loose_locs",
    ];

    /// <summary>The later styles; their names and order are fixed for good.</summary>
    private static readonly (string Name, string Shown, Style Style)[] later =
    [
        ("coil_taper", "Coil Taper",
            Either(h => { h.Shape.Append(Scalp.Cap(3)); h.Shape.Append(Coils(HairCatalogue.h + new Vector3(0, 92, 2), new(92, 62, 94), 260, 12, 6.8f, seed: 11)); })),
        ("crown_loc_bun", "Crown Loc Bun", Either(h => { Corded(h, 40, 9, false, 9, 1); Loops(h); })),
        ("asymmetric_bob", "Asymmetric Bob",
            Hers(h => { h.Sides((s, side) => Half(s, side > 0 ? 175 : 92)); h.Shape.Append(Scalp.Cap(9)); Fringe(h, 38, 28, 8, 22, 46, 0.3f); })),
        ("layered_wolf_cut", "Layered Wolf Cut",
            Either(h => { Combed(h, new(215, Ragged: 0.35f, Layers: 3, Shorter: 0.55f, Front: 0.6f, Flip: 18)); Fringe(h, 40, 20, 10, 4, 54, 1, 21); })),
        ("twin_curl_buns", "Twin Curl Buns", Hers(
            h => { Drawn(h, high); Pair(Side(88, 116, -22), p => h.Shape.Append(Coils(p, new(42, 42, 42), 56, 14, 7.5f))); Fringe(h, 30, 18, 8, 10, 46, 1); })),
        ("high_swing_ponytail", "High Swing Ponytail",
            Hers(h => { Drawn(h, top + new Vector3(0, -6, -30)); Tail(h, top + new Vector3(0, -6, -30), 380, 36, 8, 18, 70); })),
        ("straight_back_cornrows", "Straight-Back Cornrows", Either(h => { h.Shape.Append(Rows(8, 19)); Nape(h); })),
        ("box_braids", "Box Braids", Either(h => Corded(h, 280, 8, true, 12, 2, 126, 31))),
        ("braided_ponytail", "Braided Ponytail", Hers(h => { h.Shape.Append(Rows(6, 15)); Tail(h, high, 330, plait: true); })),
        ("loose_locs", "Loose Locs", Either(h => Corded(h, 190, 9.5f, false, 10, 2, 130, 33))),
        ("rounded_afro", "Rounded Afro", Round(h => h.Shape.Append(Afro(58, 18, 360, 13)))),
        ("high_afro_puff", "High Afro Puff",
            Either(h => { h.Shape.Append(Scalp.Cap(7)); h.Shape.Append(Coils(top + new Vector3(0, 34, -20), new(88, 72, 82), 150, 17, 9, seed: 15)); })),
        ("buzz_cut", "Buzz Cut", Either(h => h.Shape.Append(Scalp.Cap(3.5f)))),
    ];

    /// <summary>
    /// Yields the scene styles first and the later ones after them. Fit zips these names with the
    /// two tables joined in the same order, so a change of order or a skipped entry here must be
    /// made there too, or names would be paired with the wrong styles.
    /// </summary>
    public static IEnumerable<Item> Items()
    {
        for (var i = 0; i < scene.Length; i++)
        {
            var style = scene[i];
            yield return Of($"HeadHair{i + 1}", style);
        }
        foreach (var (name, _, style) in later)
            yield return Of("KEL_Hair_Head_" + name, style);
    }

    /// <summary>
    /// The name is compared in full, so an entry in dipped needs the same prefix and underscores
    /// that Items puts together. A match adds a second surface, HairTips, which the triangles that
    /// Dip puts in slot 1 use. Both branches carry the style's shadow setting over.
    /// </summary>
    private static Item Of(string name, Style style) => dipped.Contains(name)
        ? new(name, "Hair", () => Dip(Grow(style)), "Hair", "HairTips") { Shadow = style.Shadow }
        : new(name, "Hair", () => Grow(style), "Hair") { Shadow = style.Shadow };

    /// <summary>The lowest part gets a colour of its own.</summary>
    private static Sculpt Dip(Sculpt hair)
    {
        var points = hair.Shape.Points;
        // The border lies 36 percent of the way up from the lowest point to the highest. Hair
        // reaching from 1200 to 1700 changes colour at 1380. Min and Max throw on an empty list,
        // so a dipped style must have made at least one point.
        float low = points.Min(p => p.Y), line = low + (points.Max(p => p.Y) - low) * 0.36f;
        // A triangle goes to one slot as a whole, by the mean height of its corners, so the colour
        // border follows the mesh edges. Only the triangles are replaced; the points keep their
        // number and order, which the UnderHat morph made earlier in Grow relies on.
        hair.Shape.Triangles = [.. hair.Shape.Triangles.Select(t => t with { Slot = (points[t.A].Y + points[t.B].Y + points[t.C].Y) / 3 < line ? 1 : 0 })];
        return hair;
    }

    /// <summary>
    /// Zip pairs by position and stops at the shorter list without an error, so a mismatch would
    /// show up only as wrong choices. Reading the names builds no hair, since each item merely
    /// holds its callback.
    /// </summary>
    public static string[] Fit(bool male) => [.. Items().Select(i => i.Name).Zip(scene.Concat(later.Select(l => l.Style)))
        .Where(h => h.Second.Whom.HasFlag(male ? For.Him : For.Her)).Select(h => h.First)];

    /// <summary>Stable names and what the dressing room shows.</summary>
    public static string[] LaterNames => [.. later.Select(l => $"{l.Name.Replace('_', '-')}|{l.Shown}")];

    private static Sculpt Grow(Style style)
    {
        var hair = new Strands();
        // This has to run before the shape is used below, as the Strands starts out empty and the
        // style fills it.
        style.Make(hair);
        var sculpt = Sculpt.OnHead(false, hair.Shape);
        // The morph holds one offset for each point, in the order of the shape's points, so points
        // must not be added, dropped or reordered after this. Scalp.Tuck gives zero for hair below
        // the brim or already within 15 of the skull, so those points stay where they are.
        return sculpt with { Morphs = [.. sculpt.Morphs, new Morph("UnderHat", [.. hair.Shape.Points.Select(Scalp.Tuck)])] };
    }

    /// <summary>
    /// Combs one side only and takes no sign, because Strands.Sides mirrors the second side itself.
    /// The asymmetric bob passes 175 for the first side and 92 for the mirrored one.
    /// </summary>
    private static void Half(Strands s, float length) => CombedSide(s, new(length, Point: 0.2f, Radius: 132, Shorter: 0.97f));

    private static void Loops(Strands h)
    {
        // The fixed seed gives the same bun on each build. The draws are taken in turn, two for
        // each loop, so one more draw would change the loops that follow.
        var random = new Random(9);
        for (var i = 0; i < 12; i++)
        {
            // The loops stand 30 degrees apart, and r lies between 30 and 38.
            float a = MathF.Tau * i / 12, r = 30 + 8 * random.NextSingle();
            Vector3 P(float out_, float up) => top + new Vector3(MathF.Cos(a) * out_, up, MathF.Sin(a) * out_);
            // Each cord starts close to the middle and below the anchor, climbs, bends over and
            // comes back down further out. With r = 34 it swings out to about 58 before returning
            // to about 31.
            h.Cord([P(12, -10), P(r * 0.8f, 34), P(r * 1.5f, 46 + 10 * random.NextSingle()), P(r * 1.7f, 14), P(r * 0.9f, -8)], 9.5f, false, 0.9f);
        }
        Tie(h, top, 34);
    }

    private static void Nape(Strands h)
    {
        for (var i = -4; i <= 4; i++)
        {
            // Nine roots, 13 degrees apart, run from 128 to 232 degrees around the back of the
            // head. By the angles Scalp.At uses, a positive i lands on the positive X side, so the
            // i * 1.5f below spreads the ends away from the middle, by up to 6.
            var root = Turned(180 - i * 13, -28, 3);
            h.Cord([root, root + new Vector3(0, -36, -10), root + new Vector3(i * 1.5f, -92, -6)], 6.5f, true);
        }
    }
}
