/*
 * Turns a sleeve into another edition by drawing over it, through three separate entries:
 * StickLive, Remix and Deluxe. Remix chooses one of four layouts, which read from a copy of the
 * picture because they draw over the sleeve itself. Positions are in sleeve units, 1000 to a side,
 * but the four layouts run under a scale that makes them pixels. StickLive and Deluxe roll no
 * dice; Remix takes its choices from the sleeve's dice, so the order of those draws decides the
 * result.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What turns a record's sleeve into that of its live, remix or deluxe edition.</summary>
internal static class Editions
{
    /// <summary>
    /// Dark and light stops alternate, which gives the frames and the lettering of Deluxe a
    /// metallic sheen.
    /// </summary>
    private static readonly SKColor[] gold = [.. new[] { "#8A6424", "#F6E2A0", "#B88A3A", "#FFF2C0", "#9A7230", "#E8CE84" }.Select(SKColor.Parse)];

    public static void StickLive(Sleeve sleeve)
    {
        var corners = new[] { new SKPoint(144, 144), new(856, 144), new(144, 856), new(856, 856) };
        static SKRect Place(SKPoint middle) => SKRect.Create(middle.X - 100, middle.Y - 100, 200, 200);
        // The calmest corner wins, and each piece of writing that its square touches costs 2 on
        // top of the unrest. On a tie the earlier corner in the list is taken.
        var middle = corners.MinBy(c => new Ground(sleeve.Picture, Place(c)).Unrest + sleeve.Written.Count(w => w.IntersectsWith(Place(c))) * 2);
        var ground = new Ground(sleeve.Picture, Place(middle));
        // The contrast is measured against the chosen corner alone, so the disc stands out from
        // what lies under it there.
        var colour = new[] { sleeve.Colours.One, sleeve.Colours.Two, sleeve.Colours.Three, sleeve.Colours.Ink }.MaxBy(ground.Contrast);
        var ink = sleeve.Colours.Against(colour)[0];

        sleeve.Canvas.Disc(middle.X, middle.Y, 96, Brush.Fill(colour));
        sleeve.Canvas.Disc(middle.X, middle.Y, 82, Brush.Line(ink, 4));
        sleeve.Canvas.Save();
        // The tilt turns about the disc's middle, so the word stays centred in it.
        sleeve.Canvas.RotateDegrees(-10, middle.X, middle.Y);
        var bebas = new TypeStyle(Typefaces.Get("Bebas Neue Bold"), Spacing: .02f);
        sleeve.Write(WordSetter.Line(bebas, "LIVE", 72, middle.X, middle.Y + 25, .5f), ink);
        sleeve.Canvas.Restore();
    }

    public static void Remix(Sleeve sleeve, bool mirrors)
    {
        // Kinds 1 and 2, the discs and the mirror, come up only when mirrors is true; otherwise it
        // is strips or four prints.
        var kind = mirrors ? sleeve.Dice.Index(4) : sleeve.Dice.Pick(0, 3);
        if (kind < 3)
            Recolour(sleeve.Picture, sleeve.Colours, .72f, sleeve.Dice.Index(3));
        // Copied after Recolour, so that kinds 0 to 2 rearrange the new colours. Kind 3 gets the
        // old ones and recolours its prints itself.
        using var original = SKImage.FromBitmap(sleeve.Picture.Copy());
        sleeve.Canvas.Save();
        // Undoes the canvas's unit scale: the layouts below place the image pixel for pixel.
        sleeve.Canvas.Scale(1 / Sleeve.Unit);
        switch (kind)
        {
            case 0: ShiftStrips(sleeve, original); break;
            case 1: TurnDiscs(sleeve, original); break;
            case 2: Mirror(sleeve, original); break;
            default: Repeat(sleeve, original); break;
        }
        sleeve.Canvas.Restore();

        var (ground, ink) = (sleeve.Colours.Light, sleeve.Colours.Dark);
        // Covers the lowest 120 units, whatever the layout left there, so the title and the word
        // have an even ground.
        sleeve.Canvas.Box(0, 880, 1000, 120, Brush.Fill(ground));
        var bebas = new TypeStyle(Typefaces.Get("Bebas Neue Bold"));
        sleeve.Canvas.Shape(WordSetter.Line(sleeve.Type, sleeve.Title, 64, 44, 962, 0, 690), Brush.Fill(ink));
        sleeve.Canvas.Shape(WordSetter.Line(bebas, "REMIX", 60, 956, 962, 1), Brush.Fill(ink));
    }

    /// <summary>The palette's colours in another order: one of the three bright ones leads.</summary>
    private static void Recolour(SKBitmap picture, Palette colours, float part, int leader)
    {
        var bright = colours.Bright;
        var (lead, second) = (bright[leader % 3], bright[(leader + 1) % 3]);
        // Leaders 0 to 2 give four tones from dark to light, with the next bright colour,
        // whitened, after the leading one. Leader 3 gives three tones around Two, as (3 + 1) % 3
        // is 1.
        Pixels.Map(picture, part, leader == 3 ? [colours.Dark, second, colours.Light] : [colours.Dark.Mix(lead, .12), lead, second.White(.35), colours.Light]);
    }

    /// <summary>
    /// Cuts the picture into 3 to 7 equal strips and slides neighbours in opposite directions, by
    /// 50 to 210 units.
    /// </summary>
    private static void ShiftStrips(Sleeve sleeve, SKImage original)
    {
        const float side = Sleeve.Side;
        var (count, upright) = (3 + sleeve.Dice.Index(5), sleeve.Dice.Chance(.5));
        for (var i = 0; i < count; i++)
        {
            var shift = sleeve.Dice.Between(50, 210) * Sleeve.Unit * (i % 2 == 0 ? 1 : -1);
            sleeve.Canvas.Save();
            sleeve.Canvas.ClipRect(upright ? SKRect.Create(i * side / count, 0, side / count, side) : SKRect.Create(0, i * side / count, side, side / count));
            // Copies one side before and one after fill the gap that the shift opens. Moved by 100
            // units, a strip gets its first 100 from the end of the copy before it.
            for (var copy = -1; copy <= 1; copy++)
                sleeve.Canvas.DrawImage(original, upright ? 0 : shift + copy * side, upright ? shift + copy * side : 0);
            sleeve.Canvas.Restore();
        }
    }

    /// <summary>A few rings, turned against each other like records.</summary>
    private static void TurnDiscs(Sleeve sleeve, SKImage original)
    {
        const float middle = Sleeve.Side / 2f;
        var (count, turn) = (3 + sleeve.Dice.Index(3), sleeve.Dice.Pick(35, -50, 90));
        for (var i = 1; i <= count; i++)
        {
            using var disc = new SKPath();
            // Radii shrink from 460 units, so each smaller disc lies on the one before: with four
            // they are 460, 360, 260 and 160. The middle is 460 units down, so the largest touches
            // the top edge.
            disc.AddCircle(middle, middle * .92f, (460 - (i - 1) * 400f / count) * Sleeve.Unit);
            sleeve.Canvas.Save();
            sleeve.Canvas.ClipPath(disc, antialias: true);
            // Odd discs are turned and even ones upright, so neighbouring rings differ.
            sleeve.Canvas.RotateDegrees(i % 2 * turn, middle, middle * .92f);
            sleeve.Canvas.DrawImage(original, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
            sleeve.Canvas.Restore();
        }
    }

    /// <summary>One half of the picture and its mirror image.</summary>
    private static void Mirror(Sleeve sleeve, SKImage original)
    {
        const float half = Sleeve.Side / 2f;
        var left = sleeve.Dice.Chance(.5);
        sleeve.Canvas.Save();
        sleeve.Canvas.ClipRect(SKRect.Create(left ? half : 0, 0, half, Sleeve.Side));
        // The clip is set before the flip and so stays where it was named. With left, the right
        // half is covered by the left one reversed; the other half keeps what the canvas already
        // shows.
        sleeve.Canvas.Scale(-1, 1, half, 0);
        sleeve.Canvas.DrawImage(original, 0, 0);
        sleeve.Canvas.Restore();
    }

    /// <summary>Four prints of the whole picture, each in inks of its own.</summary>
    private static void Repeat(Sleeve sleeve, SKImage original)
    {
        const float half = Sleeve.Side / 2f;
        for (var i = 0; i < 4; i++)
        {
            // A fresh bitmap for each print, or the recolourings would add up.
            using var print = SKBitmap.FromImage(original);
            Recolour(print, sleeve.Colours, .9f, i);
            using var image = SKImage.FromBitmap(print);
            var (x, y) = (i % 2 * half, i / 2 * half * .88f);
            // Cutting 6% off the top and bottom keeps the proportions in cells of 500 by 440
            // units. Two rows end at 880, where the title's band begins.
            sleeve.Canvas.DrawImage(image, new SKRect(0, Sleeve.Side * .06f, Sleeve.Side, Sleeve.Side * .94f),
                new SKRect(x, y, x + half, y + half * .88f), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    public static void Deluxe(Sleeve sleeve)
    {
        // The copy must come before the paint below, which covers the whole picture.
        using var original = SKImage.FromBitmap(sleeve.Picture.Copy());
        var canvas = sleeve.Canvas;
        canvas.Paint(Brush.Fill(sleeve.Colours.Dark.Black(.45)));
        canvas.DrawImage(original, new SKRect(130, 110, 870, 850), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        // Leaves 20 units around the picture, which spans 130 to 870 across and 110 to 850 down.
        // The thin frame follows 16 units farther out.
        Frame(110, 90, 780, 8);
        Frame(94, 74, 812, 3);
        var didot = new TypeStyle(Typefaces.Get("GFS Didot"), Spacing: .26f);
        canvas.Shape(WordSetter.Line(didot, "DELUXE EDITION", 44, 500, 946, .5f), Brush.Slope(100, 900, 900, 950, gold));

        void Frame(float x, float y, float side, float width)
        {
            using var paint = Brush.Slope(x, y, x + side, y + side, gold);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = width;
            canvas.DrawRect(x, y, side, side, paint);
        }
    }
}
