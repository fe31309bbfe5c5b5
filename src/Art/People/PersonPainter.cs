/*
 * Paints one Person onto a canvas from the named parts of the people drawing. The static Draw
 * places and scales the canvas and makes a painter for this one picture; the private Draw then
 * lays down back hair, clothes, ears, face, features, front hair, glasses and hat, one over the
 * other. Parts go through DrawPart, which walks their tree, and DrawPath, which colours a single
 * path by its role. Light comes from the left unless lightFromRight is set; Side, Lit and the
 * mirrored flag together keep the shading consistent where the canvas is flipped.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Draws a person in the units of people.svg: the middle of the face at 0,0, the crown at -108, the chin at 104.</summary>
internal sealed class PersonPainter
{
    private static readonly Drawing parts = Drawing.People;

    private readonly SKCanvas canvas;
    private readonly Person person;
    private readonly Tones tones;
    /// <summary>
    /// Settles prints, patterns and ties in Choose. It starts anew from the person's seed for each
    /// painter, so the same person gets the same ones in another picture as long as the order of
    /// drawing stays.
    /// </summary>
    private readonly Dice dice;
    private readonly bool lightFromRight;
    private readonly string build;
    private readonly SKPath face;

    private PersonPainter(SKCanvas canvas, Person person, bool lightFromRight)
    {
        this.canvas = canvas;
        this.person = person;
        this.lightFromRight = lightFromRight;
        tones = new(person);
        dice = new(person.Seed ^ 0xFACE);
        build = person.Broad ? "broad" : "slim";
        // Reshape reads person, so that field has to be set first.
        face = Reshape(parts["face"].Children[0].Path!);
    }

    public static void Draw(SKCanvas canvas, Person person, float x, float y, float scale, bool lightFromRight = false)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        new PersonPainter(canvas, person, lightFromRight).Draw();
        canvas.Restore();
    }

    private void Draw()
    {
        // The hair at the back takes only .6 of the tilt: with a Tilt of 5 it turns by 3 degrees,
        // the head by 5. Clothes are drawn after Restore and stay upright.
        canvas.Save();
        TurnHead(.6f);
        DrawBackHair();
        canvas.Restore();

        DrawPart(parts[$"{person.Clothes}-{build}"]);

        canvas.Save();
        TurnHead(1);
        if (!person.Cut.HidesEars)
            DrawEars();
        DrawFace();
        DrawFeatures();
        DrawFrontHair();
        // Parts shift with the turn by different amounts, glasses by 8, nose and mouth by 7 and
        // the beard by 5, which gives the head depth.
        if (person.Glasses != null)
            Moved(8 * person.Turn, person.EyeDrop, () => DrawPart(parts["glasses-" + person.Glasses]));
        if (person.Hat != null)
            DrawPart(parts["hat-" + person.Hat]);
        canvas.Restore();
    }

    private void TurnHead(float part)
    {
        canvas.RotateDegrees(person.Tilt * part, 0, 100);
        canvas.Scale(person.Wide, person.High, 0, 60);
    }

    private SKPath Reshape(SKPath path)
    {
        var shaped = new SKPath();
        // Only moves, cubic curves and closings are copied, so the face must be drawn with those.
        // For a cubic, points[0] is where the last step ended and has been moved already.
        using var steps = path.CreateRawIterator();
        Span<SKPoint> points = stackalloc SKPoint[4];
        // Widens by height: with a Jaw of 1.2 the point 60, 80 goes to 72, 80. Between 68 and -78
        // Cheek counts, and the forehead above stays.
        SKPoint Move(SKPoint p) => new(p.X * (p.Y > 68 ? person.Jaw : p.Y > -78 ? person.Cheek : 1), p.Y);
        for (var verb = steps.Next(points); verb != SKPathVerb.Done; verb = steps.Next(points))
        {
            if (verb == SKPathVerb.Move)
                shaped.MoveTo(Move(points[0]));
            else if (verb == SKPathVerb.Cubic)
                shaped.CubicTo(Move(points[1]), Move(points[2]), Move(points[3]));
            else if (verb == SKPathVerb.Close)
                shaped.Close();
        }
        return shaped;
    }

    private void DrawBackHair()
    {
        if (!parts.Has($"hair-{person.Cut.Name}-back"))
            return;
        var back = parts[$"hair-{person.Cut.Name}-back"];
        DrawPart(back);
        if (person.Cut.HasStrands)
            ClippedTo(back.Children[0].Path!, () => DrawPart(parts["strands-back"]));
    }

    private void DrawEars()
    {
        Lit(() =>
        {
            DrawPair(parts["ears"]);
            if (person.Earrings != null)
                DrawPair(parts["ear-" + person.Earrings]);
        });

        void DrawPair(Part pair)
        {
            foreach (var part in pair.Children)
            {
                // Outwards by as much as Cheek moves a point 77 from the middle, about 5.4 at
                // 1.07. Lit may have flipped the canvas, so Side keeps the shift by Turn going the
                // same way in the picture.
                var aside = 77 * (person.Cheek - 1) * Math.Sign(part.Path!.Bounds.MidX) - 4 * person.Turn * Side;
                // Within Lit the light comes from the left whether the canvas is flipped or not,
                // so mirrored is true in both cases.
                Moved(aside, 0, () => DrawPart(part, mirrored: true));
            }
        }
    }

    private void DrawFace()
    {
        canvas.Shape(face, Brush.Fill(tones["skin-shade"]));
        ClippedTo(face, () =>
        {
            DrawPart(parts["face-lit"]);
            Moved(-3 * person.Turn, 0, () => Lit(DrawBlush));
            if (person.Freckles)
                DrawPart(parts["freckles"]);
            // The hair's shadow falls down and away from the light. DrawFrontHair covers most of
            // it later, so that an edge shows below the hair.
            foreach (var piece in FrontHair().Where(_ => person.Cut.Name != "buzz"))
                Moved(4 * Side, 9, () => canvas.Shape(piece.Path!, Brush.Fill(tones["skin-shade"])));
            if (person.Hat != null)
                DrawPart(parts["hat-shadow"]);
            if (person.Beard != null)
                Moved(5 * person.Turn, 0, DrawBeard);
        });
        // Drawn without the clip, which would cut off the outer half of the line.
        canvas.Shape(face, Brush.Line(tones["skin-line"], 2.2f));
        DrawRim(face);
        // Outside the clip too, so it may reach past the face; the same shift as above keeps both
        // pieces of the beard together.
        if (person.Beard == "full")
            Moved(5 * person.Turn, 0, () => DrawPart(parts["beard-full-below"]));
    }

    private void DrawBlush()
    {
        var blush = parts["blush"].Children;
        for (var i = 0; i < blush.Length; i++)
        {
            var opacity = i == 0 && person.Skin.Brightness() < .45f ? .16f : blush[i].Opacity;
            canvas.Shape(blush[i].Path!, Brush.Fill(tones["blush"], opacity).Blur(8));
        }
    }

    private void DrawBeard()
    {
        DrawPart(parts["beard-" + person.Beard]);
        if (person.Beard == "goatee")
            DrawPart(parts["beard-moustache"]);
    }

    private void DrawFeatures()
    {
        var mood = person.Mood;
        Moved(7 * person.Turn, 0, () =>
        {
            DrawPart(parts["nose"]);
            canvas.Save();
            canvas.Scale(person.Broad ? 1.1f : 1, 1);
            // The mood becomes part of a name here, so a new one among a genre's faces needs its
            // own mouth, while eyes and brows fall back to open and calm.
            DrawPart(parts[mood == "grin" && person.Lipstick ? "mouth-grin-lipstick" : "mouth-" + (mood == "closed" ? "calm" : mood)]);
            canvas.Restore();

            var eyes = parts[mood == "closed" ? "eyes-closed" : $"eyes-{(mood is "cool" or "stern" ? "narrow" : "open")}-{build}"];
            var brows = parts[$"brows-{(mood is "cool" or "stern" ? mood : "calm")}-{build}"];
            for (var i = 0; i < 2; i++)
            {
                canvas.Save();
                PlaceEye(i == 0 ? -1 : 1);
                if (person.Lipstick && mood != "closed")
                    DrawPart(parts["eye-paint"].Children[i]);
                DrawPart(eyes.Children[i]);
                DrawPart(brows.Children[i]);
                canvas.Restore();
            }
            if (person.Old)
                DrawPart(parts["age-lines"]);
        });
    }

    /// <summary>The eye on the side that the head turns to is a little smaller and nearer.</summary>
    private void PlaceEye(int side)
    {
        // With a Turn of .5 the eye on the right gets .5: it is 3% smaller and 1 unit nearer the
        // middle. The other gets 0 and keeps its place.
        var far = side * person.Turn > 0 ? Math.Abs(person.Turn) : 0;
        var size = person.EyeSize * (1 - .06f * far);
        canvas.Translate(-2 * side * far, person.EyeDrop);
        canvas.Scale(size, size, 36 * side, 8);
    }

    private Part[] FrontHair()
    {
        var name = person.Cut.Name;
        if (name == "bald")
            return [];
        if (parts.Has($"hair-{name}-front"))
            return parts[$"hair-{name}-front"].Children;
        // Chosen by the seed and not by the dice, because DrawFace and DrawFrontHair both ask and
        // must get the same parting. At least one must exist, or the remainder divides by zero.
        var partings = parts.Names($"hair-{name}-front-").ToArray();
        return parts[partings[(int)(person.Seed % (ulong)partings.Length)]].Children;
    }

    private void DrawFrontHair()
    {
        var name = person.Cut.Name;
        if (name == "buzz")
        {
            canvas.Shape(FrontHair()[0].Path!, Brush.Fill(person.Hair.Mix(person.Skin, .28)));
            return;
        }
        if (parts.Has($"hair-{name}-sides"))
            DrawPart(parts[$"hair-{name}-sides"]);
        foreach (var piece in FrontHair())
        {
            DrawPart(piece);
            var light = person.Cut.IsCurly ? "light-curls" : (person.Seed & 1) == 0 ? "light-1" : "light-2";
            ClippedTo(piece.Path!, () => DrawPart(parts[light]));
        }
        if (parts.Has($"hair-{name}-strands"))
            DrawPart(parts[$"hair-{name}-strands"]);
    }

    /// <summary>
    /// A part is a reference to another, a single path or a group of children, tested in that
    /// order. A reference for which Choose gives null draws nothing.
    /// </summary>
    private void DrawPart(Part part, bool mirrored = false)
    {
        if (part.Uses != null)
        {
            if (Choose(part) is { } chosen)
                DrawPart(parts[chosen], mirrored);
            return;
        }
        if (part.Path != null)
        {
            DrawPath(part, mirrored);
            return;
        }

        canvas.Save();
        // Setting mirrored stops a "lit" group within this one from flipping back, and tells
        // DrawPath that the light now comes from the left in these coordinates.
        if (part.Is("lit") && lightFromRight && !mirrored)
        {
            canvas.Scale(-1, 1);
            mirrored = true;
        }
        if (part.Clip != null)
            canvas.ClipPath(part.Clip, antialias: true);
        // Comes after the clip, which stays in place while the children slide by up to 1.5 within
        // it.
        if (part.Is("gaze"))
            canvas.Translate(1.5f * person.Turn, 0);
        foreach (var child in part.Children)
            DrawPart(child, mirrored);
        canvas.Restore();
    }

    private string? Choose(Part use)
    {
        if (use.Is("maybe"))
            return dice.Chance(.5) ? use.Uses : null;
        if (!use.Is("choice"))
            return use.Uses;
        // The dice hold what may stand in for the named part, null for nothing. A "choice" with a
        // name not listed here ends as a tie or nothing.
        return use.Uses switch
        {
            "print-star" => dice.Pick("print-star", "print-ring", "print-bars", null, null),
            "pattern-flowers" => dice.Pick("pattern-flowers", "pattern-stripes", "pattern-checks", "pattern-checks", null),
            _ => dice.Pick("tie", "tie-bow", null),
        };
    }

    private void DrawPath(Part part, bool mirrored)
    {
        var colour = tones[part.Role];
        if (part.Is("cel"))
        {
            DrawShaded(part, colour, mirrored ? 1 : Side);
            return;
        }
        if (part.Is("fade"))
        {
            var box = part.Path!.Bounds;
            canvas.Shape(part.Path!, Brush.Slope(0, box.Top, 0, box.Bottom, colour.Clear(), colour.Fade(part.Opacity)));
            return;
        }
        var paint = part.IsLine ? Brush.Line(colour, part.Stroke, part.Opacity) : Brush.Fill(colour, part.Opacity);
        if (part.Dashes != null)
            paint.PathEffect = SKPathEffect.CreateDash(part.Dashes, 0);
        if (part.Butt)
            paint.StrokeCap = SKStrokeCap.Butt;
        if (part.Is("blurred"))
            paint.Blur(5);
        canvas.Shape(part.Path!, paint);
    }

    /// <summary>Two flat tones, a rim of light and an outline.</summary>
    private void DrawShaded(Part part, SKColor colour, int side)
    {
        var path = part.Path!;
        // The shade fills the whole shape, then a copy in the full colour moves towards the light:
        // with a Shade of 10 and side 1 by 10 to the left and 3.5 up, which leaves shade along the
        // right and the bottom.
        canvas.Shape(path, Brush.Fill(Tones.Shade(part.Role, colour)));
        ClippedTo(path, () =>
        {
            Moved(-part.Shade * side, -.35f * part.Shade, () => canvas.Shape(path, Brush.Fill(colour)));
            if (!part.Is("norim"))
                DrawOutside(path, side);
        });
        canvas.Shape(path, Brush.Line(Tones.Outline(colour), 2.2f));
    }

    private void DrawRim(SKPath path) => ClippedTo(path, () => DrawOutside(path, Side));

    private void DrawOutside(SKPath path, int side)
    {
        using var outside = new SKPath(path);
        // Inverse filling covers everything but the path and has to follow the path's own rule, or
        // holes would come out differently. It is set on a copy, since a path may belong to the
        // shared parts.
        outside.FillType = path.FillType == SKPathFillType.EvenOdd ? SKPathFillType.InverseEvenOdd : SKPathFillType.InverseWinding;
        // Within the caller's clip only a thin strip is left of this: for side 1 it is 3.6 wide on
        // the right, away from the light, and 1.2 high at the top.
        Moved(-3.6f * side, 1.2f, () => canvas.Shape(outside, Brush.Fill(person.RimLight, .85)));
    }

    private int Side => lightFromRight ? -1 : 1;

    private void Lit(Action draw)
    {
        canvas.Save();
        if (lightFromRight)
            canvas.Scale(-1, 1);
        draw();
        canvas.Restore();
    }

    private void Moved(float x, float y, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        draw();
        canvas.Restore();
    }

    private void ClippedTo(SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }
}
