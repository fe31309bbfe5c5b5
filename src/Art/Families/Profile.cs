/*
 * Shows a picture through the outline of one or two heads seen from the side. Filling makes the
 * picture first, partly by painting on the sleeve itself; Draw then covers the sleeve with a light
 * ground, clips to the heads and lays the picture. Head joins face and hair into one path around
 * 0,0, and Placed moves, scales and mirrors it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A head seen from the side, filled with a picture.</summary>
internal static class Profile
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var kind = dice.Index(6);
        // Must come before the ground: kinds 4 and 5 use the sleeve as scratch space, and the
        // ground paint below wipes it.
        using var filling = Filling(s, kind);

        var ground = colours.Ground.Brightness() > .55f ? colours.Ground : colours.Light;
        canvas.Paint(Brush.Slope(0, 0, 0, 1000, ground, ground.Mix(colours.Two, .22)));
        var right = dice.Chance(.5);
        if (dice.Chance(.33))
            canvas.Disc(right ? 780 : 220, 330, 150, Brush.Fill(colours.One));

        // Two reads a second person, so a solo act must take the first branch.
        using var head = s.IsSolo || dice.Chance(.4)
            ? Placed(s.People[0], 500, dice.Between(430, 480), dice.Between(2.9f, 3.5f), right)
            : Two(s, dice.Chance(.6));
        canvas.Save();
        canvas.ClipPath(head, antialias: true);
        s.Lay(filling);
        canvas.Restore();
        return "corner small top bot";
    }

    /// <summary>Eye to eye, or back to back.</summary>
    private static SKPath Two(Sleeve s, bool facing)
    {
        // The facing pair stands further apart than the pair back to back; where outlines do
        // overlap, the union makes them one shape.
        var aside = facing ? 292 : 165;
        using var left = Placed(s.People[0], 500 - aside, 520, 2.15f, facing);
        using var right = Placed(s.People[1], 500 + aside, 520, 2.15f, !facing);
        return left.Op(right, SKPathOp.Union);
    }

    private static SKPath Placed(Person person, float x, float y, float scale, bool looksRight)
    {
        var head = Head(person);
        // A negative x scale mirrors the head: with scale 3 at x 500, a nose at 100 lands on 800,
        // or on 200 when looking left. Op in Head gives a new path, so the transform leaves the
        // stored drawing alone.
        var place = SKMatrix.CreateScaleTranslation(looksRight ? scale : -scale, scale, x, y);
        head.Transform(in place);
        return head;
    }

    /// <summary>
    /// Returns a bitmap that the caller must dispose. Kinds 0 to 3 are tinted landscapes, 4 is a
    /// bed of flowers, and 5 a glow with specks.
    /// </summary>
    private static SKBitmap Filling(Sleeve s, int kind)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        if (kind < 4)
        {
            var picture = Scenery.Draw(s, kind switch { 0 => "mist", 1 => "sea", 2 => "clouds", _ => "field" });
            // Weighs contrast with Light by saturation, so a strong colour beats a dull dark one:
            // 3 at .8 scores 3.3, 4 at .1 scores 1.6.
            var tint = colours.Bright.MaxBy(c => c.Contrast(colours.Light) * (.3f + c.Saturation()));
            using var canvas = new SKCanvas(picture);
            // This canvas counts in pixels, so it is scaled to the 1000 units the brush uses.
            canvas.Scale(Sleeve.Unit);
            canvas.Paint(Brush.Slope(0, 40, 0, 760, tint.Fade(.72), tint.Fade(.3), colours.Dark.Fade(.25)));
            return picture;
        }
        s.Canvas.Paint(Brush.Fill(kind == 4 ? colours.Three.Mix(colours.Dark, .45) : colours.Dark.Black(.35)));
        if (kind == 4)
        {
            for (var i = 0; i < 17; i++)
                Flowers.DrawBloom(s, dice.Between(140, 860), dice.Between(60, 860), dice.Between(90, 200), dice.Pick(8, 10, 12));
        }
        else
        {
            s.Canvas.Paint(Brush.Glow(520, 420, 480, colours.One.Fade(.6), colours.One.Clear()));
            for (var i = 0; i < 260; i++)
                s.Canvas.Disc(dice.Between(0, 1000), dice.Between(0, 1000), 1.5f + 5 * MathF.Pow(dice.Unit(), 6), Brush.Fill(colours.Light, dice.Between(.5f, 1)));
        }
        // A copy, because the sleeve is painted over before the filling is laid.
        return s.Picture.Copy();
    }

    /// <summary>Head and hair in one outline, looking right, its middle at 0,0.</summary>
    public static SKPath Head(Person person)
    {
        // Groups the cuts under seven outlines; a name not listed gets the short one, so a new cut
        // works but may need its own entry.
        var hair = person.Cut.Name switch
        {
            "afro" or "puffs" or "ringlets" or "taper" => "profile-curls",
            "topbun" or "buns" => "profile-bun",
            "pony" => "profile-pony",
            "mohawk" => "profile-mohawk",
            "long" or "wavy" or "braids" or "locs" or "side" or "fringe" or "wolf" => "profile-long",
            "bob" or "asym" or "curtain" or "bowl" => "profile-bob",
            _ => "profile-short",
        };
        return Drawing.People["profile-head"].Children[0].Path!.Op(Drawing.People[hair].Children[0].Path!, SKPathOp.Union);
    }
}
