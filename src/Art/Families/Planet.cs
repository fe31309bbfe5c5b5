/*
 * Paints a night sky and sets one of three things in it: a globe that may have rings, the upper
 * edge of a huge globe, or an eclipse. DrawClouds must run first because it overwrites the
 * sleeve's pixels; stars, body and bloom then build on it. The globe is worked out pixel by pixel
 * in a bitmap of its own and laid over the sky, while the rings are strokes drawn in two halves
 * around it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A ringed planet, one seen from near, or an eclipse.</summary>
internal static class Planet
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var space = colours.Dark.Black(.55);
        DrawClouds(s, space);
        DrawStars(s);

        // Case 0 stands in the list twice, which doubles its chance.
        switch (dice.Pick(0, 0, 1, 2))
        {
            case 0:
                var (x, y, radius) = (dice.Around(500, 50), dice.Around(490, 40), dice.Between(200, 290));
                var ringed = dice.Chance(.75);
                if (ringed)
                    radius = Math.Min(radius, 235);
                var tilt = dice.Around(0, 28);
                // The far half goes under the globe and the near half over it; both calls need the
                // same tilt and radius to meet.
                if (ringed)
                    DrawRings(s, x, y, radius, tilt, behind: true);
                DrawGlobe(s, x, y, radius, tilt, 1);
                if (ringed)
                    DrawRings(s, x, y, radius, tilt, behind: false);
                break;
            case 1:
                // The middle lies below the sleeve, so only a cap shows, its top at 1180 - 720 =
                // 460.
                DrawGlobe(s, 500, 1180, 720, dice.Around(0, 20), 0);
                break;
            default:
                var size = dice.Between(200, 270);
                canvas.Disc(500, 480, size * 2,
                    Brush.Glow(500, 480, size * 2, colours.Light, colours.Light.Fade(.85), colours.One.Fade(.35), colours.One.Clear()));
                // Slightly larger than the dark disc and moved up and left, so the bright rim is
                // thicker on that side.
                canvas.Disc(500 - size * .03f, 480 - size * .04f, size * 1.02f, Brush.Fill(colours.Light.White(.5)).Blur(8));
                canvas.Disc(500, 480, size, Brush.Fill(space.Black(.5)));
                break;
        }
        s.Bloom(20, .3f);
        return "small top corner none";
    }

    private static void DrawClouds(Sleeve s, SKColor space)
    {
        var noise = new Noise(s.Dice);
        var (one, two, ground) = (Pixels.Pack(s.Colours.Sorted[2]), Pixels.Pack(s.Colours.One), Pixels.Pack(space));
        var pixels = Pixels.Of(s.Picture);
        for (var i = 0; i < pixels.Length; i++)
        {
            float x = i % Sleeve.Side / 150f, y = i / Sleeve.Side / 150f;
            // Noise up to .5 leaves the sky bare; .7 gives .38 of the colour, and .5 is the cap.
            // The second layer reads the noise at another place, so its clouds do not follow the
            // first.
            var first = Math.Clamp((noise.At(x + y * .4f, y, 4) - .5f) * 1.9f, 0, .5f);
            var second = Math.Clamp((noise.At(x + 40, y - x * .4f + 20, 4) - .52f) * 1.9f, 0, .45f);
            pixels[i] = Pixels.Mix(Pixels.Mix(ground, one, first), two, second);
        }
    }

    private static void DrawStars(Sleeve s)
    {
        for (var i = 0; i < 170; i++)
        {
            var (x, y) = (s.Dice.Between(0, 1000), s.Dice.Between(0, 1000));
            // The ninth power keeps nearly all stars close to 1.2: .9 gives about 2.9. Size 4,
            // where the cross begins, needs a draw above about .95.
            var size = 1.2f + 4.4f * MathF.Pow(s.Dice.Unit(), 9);
            s.Canvas.Disc(x, y, size, Brush.Fill(s.Colours.Light.White(.6), s.Dice.Between(.4f, 1)));
            if (size < 4)
                continue;
            s.Canvas.Stroke(x - size * 4, y, x + size * 4, y, Brush.Line(SKColors.White, 1.4f, .7));
            s.Canvas.Stroke(x, y - size * 4, x, y + size * 4, Brush.Line(SKColors.White, 1.4f, .7));
        }
    }

    /// <summary>Bands of noise (1) or continents (0) on a lit ball.</summary>
    private static void DrawGlobe(Sleeve s, float middleX, float middleY, float radius, float tilt, int banded)
    {
        var noise = new Noise(s.Dice);
        var colours = s.Colours;
        var surface = Pixels.Ramp(colours.One.Black(.25), colours.Sorted[2], colours.One, colours.Light);
        var shine = Pixels.Pack(colours.One.White(.35));
        var (cos, sin) = (MathF.Cos(tilt * MathF.PI / 180), MathF.Sin(tilt * MathF.PI / 180));
        var side = s.Dice.Pick(-1, 1) * .55f;
        using var globe = Pixels.New();
        var pixels = Pixels.Of(globe);
        for (var i = 0; i < pixels.Length; i++)
        {
            // Turns a pixel into canvas units, then into ball units where the rim is at distance
            // 1.
            float x = (i % Sleeve.Side / Sleeve.Unit - middleX) / radius, y = (i / Sleeve.Side / Sleeve.Unit - middleY) / radius;
            var off = x * x + y * y;
            if (off > 1)
                continue;
            // Height towards the viewer: 1 in the middle, 0 at the rim. With x and y it forms the
            // surface normal that the light below needs.
            var z = MathF.Sqrt(1 - off);
            float u = x * cos + y * sin, v = y * cos - x * sin;
            // Bands vary fast across v and slowly along u, which draws stripes, and a second noise
            // bends them. Continents divide by z + .6, so the pattern tightens from about 3 in the
            // middle to 8 at the rim, as on a round body.
            var height = banded == 1
                ? noise.At(u * .9f + 5, v * 6 + noise.At(u * 3, v * 4, 2) * 1.4f, 4)
                : noise.At(u * 5 / (z + .6f), v * 5 / (z + .6f), 5);
            // The jump at .52 makes a coast: a height of .52 gives a tone near .35, while .6 gives
            // .83.
            var tone = banded == 1 ? (height - .5f) * 2.2f + .5f : height > .52f ? .75f + (height - .52f) : .25f + height * .2f;
            var light = Math.Clamp((x * side - y * .6f + z * .58f) * 1.25f + .1f, 0, 1);
            var pixel = Pixels.Mix(0xFF000000, surface[(int)(255 * Math.Clamp(tone, 0, 1))], light);
            // The cube keeps this haze to the rim, and the light factor makes it stronger on the
            // lit side.
            pixel = Pixels.Mix(pixel, shine, MathF.Pow(1 - z, 3) * (light + .12f) * .9f);
            // Distance to the rim in pixels, capped at 1, so just the outermost pixel is softened.
            var edge = Math.Clamp((1 - MathF.Sqrt(off)) * radius * Sleeve.Unit, 0, 1);
            pixels[i] = edge >= 1 ? pixel : Faded(pixel, edge);
        }
        s.Canvas.Disc(middleX, middleY, radius * 1.02f, Brush.Fill(colours.One, .5).Blur(radius * .04f));
        s.Lay(globe);
    }

    /// <summary>
    /// Scales the colour channels along with alpha, as premultiplied pixels need: at .5 alpha is
    /// 127 and a channel of 200 becomes 99. The pixel's own alpha is ignored, so it must come in
    /// opaque.
    /// </summary>
    private static uint Faded(uint pixel, float part)
    {
        var alpha = (uint)(part * 255);
        return alpha << 24 | (pixel >> 16 & 255) * alpha / 255 << 16 | (pixel >> 8 & 255) * alpha / 255 << 8 | (pixel & 255) * alpha / 255;
    }

    private static void DrawRings(Sleeve s, float x, float y, float radius, float tilt, bool behind)
    {
        var canvas = s.Canvas;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(tilt);
        // Set after the turn, so the cut between the halves follows the tilt through the globe's
        // middle.
        canvas.ClipRect(behind ? new SKRect(-1000, -1000, 1000, 0) : new SKRect(-1000, 0, 1000, 1000));
        // Flattens circles to ellipses and thins their strokes at front and back, which makes the
        // rings seem to lie flat.
        canvas.Scale(1, .22f);
        for (var i = 0; i < 7; i++)
        {
            var colour = s.Colours.One.Mix(s.Colours.Light, .25 + i * .09);
            // The fourth ring is nearly clear and reads as a gap.
            canvas.Disc(0, 0, radius * (1.42f + .09f * i), Brush.Line(colour, radius * .065f, i == 3 ? .2 : .85));
        }
        canvas.Restore();
    }
}
