/*
 * Lays a blurred ground of coloured clouds and sets one body in front of it. Draw calls DrawBlots
 * first, because that covers the whole sleeve. If the title has a sign, it may become the body;
 * otherwise dice choose a lit ball, nested discs or a half-shaded moon.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Blurred colours with one body in the light.</summary>
internal static class Glow
{
    public static Words Draw(Sleeve s)
    {
        DrawBlots(s, s.Colours.Ground.Mix(s.Colours.One, .25));

        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var (x, y, radius) = (dice.Between(420, 580), dice.Between(430, 540), dice.Between(190, 270));
        var (a, b) = dice.Chance(.5) ? (colours.One, colours.Two) : (colours.Two, colours.Three);
        // A title without a sign skips this branch and gets one of the discs below, as do about
        // four in ten of the others.
        if (Catalogue.SignOf(s.Title) is { } sign && dice.Chance(.6))
        {
            SignPainter.Draw(canvas, sign, 500, 490, dice.Between(540, 700), new(colours.Light, b, colours.Dark, a, b));
            s.Bloom(27, .45f);
            return "small corner none bot";
        }

        switch (dice.Index(3))
        {
            case 0:
                canvas.Disc(x, y, radius, Brush.Fill(a.Mix(colours.Light, .5), .6).Blur(26));
                // The light sits up and to the left, .6 of the radius from the middle. The far rim
                // is thus 1.6 radii from it, and with a reach of 1.65 the dark end falls just
                // there.
                canvas.Disc(x, y, radius, Brush.Glow(x - radius * .4f, y - radius * .45f, radius * 1.65f, colours.Light, a, b, colours.Dark));
                break;
            case 1:
                for (var i = 0; i < 8; i++)
                {
                    // Sizes shrink from 1.78 to .45 of the radius in steps of .19. The largest
                    // must come first, or it would hide the rest.
                    var size = radius * (1.78f - i * 1.33f / 7);
                    canvas.Disc(x, y, size, i % 2 == 0 ? Brush.Slope(0, y - size, 0, y + size, a, b)
                        : Brush.Slope(0, y - size, 0, y + size, colours.Light, colours.Three));
                }
                break;
            default:
                canvas.Disc(x, y, radius, Brush.Fill(colours.Light, .5).Blur(40));
                canvas.Disc(x, y, radius, Brush.Slope(0, y - radius, 0, y + radius, colours.Light, a));
                canvas.Save();
                using (var disc = new SKPath())
                {
                    disc.AddCircle(x, y, radius);
                    canvas.ClipPath(disc, antialias: true);
                    // The shade is a second disc moved right, cut to the first. Its slope starts
                    // clear at about its own left edge, so no hard line shows on the lit side.
                    canvas.Disc(x + radius * .32f, y + radius * .1f, radius, Brush.Slope(x - radius * .7f, y, x + radius * 1.3f, y, b.Clear(), colours.Dark));
                }
                canvas.Restore();
                break;
        }
        return "small corner none bot";
    }

    /// <summary>Six soft clouds of colour. They are drawn tiny and enlarged: nobody can tell, and it costs a tenth.</summary>
    public static void DrawBlots(Sleeve s, SKColor ground)
    {
        const int small = 64;
        using var blots = new SKBitmap(small, small, SKColorType.Bgra8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(blots))
        {
            canvas.Clear(ground);
            // From here on coordinates are sleeve units from 0 to 1000, and the blur of 95 comes
            // to about 6 of the 64 pixels.
            canvas.Scale(small / 1000f);
            using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(95, 95, SKShaderTileMode.Clamp) };
            canvas.SaveLayer(blur);
            // The layer starts out transparent, so the ground is needed in here too for the clouds
            // to blur into.
            canvas.Paint(Brush.Fill(ground));
            var colours = s.Dice.Shuffled([.. s.Colours.Bright, .. s.Colours.Bright]);
            foreach (var colour in colours)
            {
                using var paint = Brush.Fill(colour);
                canvas.DrawOval(s.Dice.Between(0, 1000), s.Dice.Between(0, 1000), s.Dice.Between(180, 430), s.Dice.Between(140, 360), paint);
            }
            canvas.Restore();
        }
        using var image = SKImage.FromBitmap(blots);
        using var smooth = new SKPaint { IsDither = true };
        // Going 8 over at each side keeps the enlarged picture's edges off the sleeve.
        s.Canvas.DrawImage(image, new SKRect(-8, -8, 1008, 1008), new SKSamplingOptions(SKCubicResampler.Mitchell), smooth);
    }
}
