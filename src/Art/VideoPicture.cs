/*
 * Paints the picture of a music video, 1000 wide, in layers from back to front: a slope of two
 * colours, a scene, a prop on a string among small stars, and the act's people. Draw looks up the
 * theme for the names of scene, sign and mood; "lyricvideo" and "audio" end early with plain bars
 * on a slope. One Dice made from the theme's name goes through the steps, so an added or dropped
 * draw shifts those after it.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>What a music video looks like: a painted backdrop for its theme, a prop on strings, and who plays before it.</summary>
internal static class VideoPicture
{
    /// <summary>Drawn in thousandths of the width.</summary>
    private const float Width = 1000;

    /// <summary>
    /// High and Low are the top and bottom of the backdrop's slope; several scenes mix Low with
    /// Floor to set nearer layers apart from farther ones.
    /// </summary>
    private sealed record Mood(SKColor High, SKColor Low, SKColor Floor, SKColor Light, SKColor Ink, SKColor Second, SKColor Detail);

    /// <summary>
    /// Scene and Mood must be keys of the two tables below, or Draw throws.
    /// </summary>
    private sealed record Theme(string Scene, string Sign, string Mood);

    private static readonly Dictionary<string, Mood> moods = new()
    {
        ["dusk"] = Of("#4A3390", "#F0989A", "#5B2F6B", "#FFDCA8", "#FFE39A", "#FFFFFF", "#E39A5B"),
        ["night"] = Of("#0D123D", "#3B4BA6", "#10143A", "#A9C1FF", "#F8E7AE", "#B9C8FF", "#D6A84F"),
        ["day"] = Of("#57B6DC", "#F8EBCB", "#5F9A7A", "#FFFFFF", "#FF7A59", "#FFD25E", "#2A4B7C"),
        ["neon"] = Of("#180932", "#7A1C94", "#12061F", "#3DF2E4", "#3DF2E4", "#FF4FC3", "#FFE95C"),
        ["warm"] = Of("#5E2330", "#E07E42", "#3B1520", "#FFD08A", "#FFD46B", "#FFF3DC", "#8A2C35"),
        ["cold"] = Of("#1D3F5E", "#A9D8E2", "#163247", "#F2FFFF", "#F4FBFF", "#7FC4D8", "#2C6C94"),
        ["green"] = Of("#123A34", "#93C27E", "#0E2B25", "#F3F7B8", "#FFE08A", "#F7FFE8", "#C6573B"),
        ["grey"] = Of("#1A1A20", "#8D8D98", "#121217", "#FFFFFF", "#F2F2F5", "#BDBDC8", "#55555F"),
        ["candy"] = Of("#F06CA8", "#FFDDB4", "#B94488", "#FFFFFF", "#FFF6E0", "#7B4FE0", "#FF4D6D"),
        ["gold"] = Of("#2E1B10", "#C58A35", "#1E110A", "#FFE9A8", "#FFDF80", "#FFF7DF", "#8C3B2A"),
    };

    private static readonly Dictionary<string, Action<SKCanvas, float, Mood, Dice>> scenes = new()
    {
        ["city"] = City, ["hills"] = Hills, ["water"] = Water, ["room"] = Room, ["tiles"] = Tiles,
        ["lights"] = Lights, ["trees"] = Trees, ["screens"] = Screens, ["stars"] = Stars,
    };

    /// <summary>
    /// Read once, when a theme other than the two plain ones is first drawn.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Theme>> themes = new(() =>
    {
        using var reader = new StreamReader(Resources.Open("themes.csv"));
        // The heading is skipped, and Trim takes off a carriage return. The last three fields are
        // scene, sign and mood; what stands before them is joined again, so a quoted name may hold
        // commas: "Rain, again",city,star,dusk falls into five parts and gives the name Rain,
        // again. A name that comes twice throws.
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(line => line.Trim().Split(','))
            .ToDictionary(parts => string.Join(",", parts[..^3]).Trim('"'), parts => new Theme(parts[^3], parts[^2], parts[^1]));
    });

    /// <param name="theme">That of the video, "lyricvideo" or "audio"; another name makes a picture of its own.</param>
    /// <param name="height">In thousandths of the width.</param>
    public static void Draw(SKCanvas canvas, string theme, float height, Act? act)
    {
        var dice = new Dice("Video " + theme);
        if (theme is "lyricvideo" or "audio")
        {
            // These two get no prop and no people, even if an act is given.
            var plain = moods[theme == "audio" ? "neon" : "dusk"];
            canvas.Paint(Brush.Slope(0, 0, 0, height, plain.High, plain.Low));
            if (theme == "audio")
                Wave(canvas, height, plain, dice);
            else
                Lines(canvas, height, plain);
            return;
        }
        // A theme missing from the table gets its look from the dice, in the order scene, sign,
        // mood; the sign is drawn by lot only if the catalogue names none. A theme in the table
        // takes no draw here.
        var look = themes.Value.GetValueOrDefault(theme) ?? new(dice.Pick("city", "hills", "water", "room", "lights"),
            Catalogue.SignOf(theme) ?? dice.Pick("star", "heart", "eye"), dice.Pick("dusk", "night", "day", "warm"));
        var mood = moods[look.Mood];
        canvas.Paint(Brush.Slope(0, 0, 0, height, mood.High, mood.Low));
        scenes[look.Scene](canvas, height, mood, dice);
        Hang(canvas, look.Sign, height, mood, dice);
        if (act is not null)
            Perform(canvas, act, height);
    }

    /// <summary>The prop at one side, small ones around it: the middle is for whoever sings.</summary>
    private static void Hang(SKCanvas canvas, string sign, float height, Mood mood, Dice dice)
    {
        var isLeft = dice.Chance(.5);
        // At a height of 560 the prop hangs with its centre at 246 and is 336 large; its string
        // ends 114 above that centre.
        var (x, y, size) = (isLeft ? 215f : 785f, height * .44f, height * .6f);
        var colours = new SignColours(mood.Ink, mood.Second, mood.Detail, mood.Light, mood.High);
        canvas.Box(x - 1.5f, 0, 3, y - size * .34f, Brush.Fill(mood.Light, .55));
        canvas.Disc(x, y, size * .72f, Brush.Glow(x, y, size * .72f, mood.Light.Fade(.42), mood.Light.Clear()));
        // Painted before the prop and shifted right and down, so that it shows as a shadow.
        SignPainter.DrawFlat(canvas, sign, x + 9, y + 12, size, SKColors.Black.Fade(.28));
        SignPainter.Draw(canvas, sign, x, y, size, colours, dice.Between(-7, 7));
        // Places are counted from the prop's side: .40 lies at 400 when the prop is on the left
        // and at 600 when it is on the right. The two nearest the middle hang highest, which
        // leaves room below them.
        foreach (var (across, down) in new[] { (.40f, .2f), (.60f, .13f), (.73f, .5f), (.86f, .26f), (.94f, .62f) })
        {
            var (at, low, small) = (isLeft ? across * Width : Width - across * Width, down * height, dice.Between(.07f, .12f) * height);
            canvas.Box(at - 1, 0, 2, low - small * .3f, Brush.Fill(mood.Light, .35));
            SignPainter.DrawFlat(canvas, "star", at, low, small, mood.Light.Fade(.9), dice.Between(-20, 20));
        }
    }

    /// <summary>Down to the chest, as on portraits, with the light of the backdrop.</summary>
    private static void Perform(SKCanvas canvas, Act act, float height)
    {
        canvas.Save();
        // The people are drawn in a square of 1000 units. At a height of 560 it is scaled by .56
        // and moved by 220, so it spans 220 to 780. Moving comes before scaling, or the shift
        // would shrink too.
        canvas.Translate((Width - height) / 2, height * .01f);
        canvas.Scale(height / 1000);
        Portrait.DrawPeople(canvas, act.People(), lightFromRight: false);
        canvas.Restore();
    }

    private static void City(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        canvas.Disc(500, height * .9f, 520, Brush.Glow(500, height * .9f, 520, mood.Light.Fade(.45), mood.Light.Clear()));
        // The far row goes first, with higher roofs; the near one, closer to the floor colour,
        // covers its lower part.
        foreach (var (shade, top) in new[] { (.35, .42f), (.75, .58f) })
        {
            // Starts left of the edge, so the first house is cut off, and steps in the body
            // because each house has its own width.
            for (var x = -20f; x < Width;)
            {
                var (wide, roof) = (dice.Between(60, 130), height * (top + dice.Between(0, .2f)));
                canvas.Box(x, roof, wide, height - roof, Brush.Fill(mood.Low.Mix(mood.Floor, shade)));
                // Only the near row gets windows, as its shade is above .5.
                for (var row = roof + 18; row < height - 20 && shade > .5; row += 30)
                {
                    // A window is 11 wide and starts more than 18 before the wall, so at least 7
                    // stay free beside it.
                    for (var column = x + 14; column < x + wide - 18; column += 26)
                    {
                        if (dice.Chance(.45))
                            canvas.Box(column, row, 11, 15, Brush.Fill(mood.Ink, .8));
                    }
                }

                x += wide + dice.Between(0, 14);
            }
        }
    }

    private static void Hills(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        canvas.Disc(500, height * .62f, 300, Brush.Glow(500, height * .62f, 300, mood.Light.Fade(.8), mood.Light.Fade(.2), mood.Light.Clear()));
        for (var layer = 0; layer < 3; layer++)
        {
            // Each layer lies .13 of the height lower than the one before, and its random start
            // shifts the wave, so that the ridges don't run alike.
            var (low, swing, start) = (height * (.62f + layer * .13f), height * .07f, dice.Between(0, 6));
            using var hill = new SKPath();
            hill.MoveTo(0, height);
            // Steps of 20 reach the right edge exactly; from there the outline drops to the bottom
            // corner.
            for (var x = 0f; x <= Width; x += 20)
                hill.LineTo(x, low + swing * MathF.Sin(start + x / (150 + layer * 60)));
            hill.LineTo(Width, height);
            canvas.Shape(hill, Brush.Fill(mood.Low.Mix(mood.Floor, .3 + layer * .33)));
        }
    }

    private static void Water(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        var shore = height * .64f;
        // Centred on the shore: the water painted next hides the lower half.
        canvas.Disc(500, shore, 120, Brush.Fill(mood.Light, .85));
        canvas.Box(0, shore, Width, height - shore, Brush.Slope(0, shore, 0, height, mood.High.Mix(mood.Low, .55), mood.Floor));
        for (var y = shore + 12; y < height; y += 17)
        {
            // The glints widen towards the viewer, from 78 at 12 below the shore to 360 at 200
            // below it.
            var wide = 60 + (y - shore) * 1.5f;
            canvas.DrawRoundRect(500 - wide / 2 + dice.Between(-26, 26), y, wide, 5, 3, 3, Brush.Fill(mood.Light, .6));
        }
    }

    private static void Room(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        for (var x = 0f; x < Width; x += 100)
            canvas.Box(x, 0, 50, height, Brush.Fill(mood.Light, .06));
        var floor = height * .78f;
        canvas.Box(0, floor, Width, height - floor, Brush.Fill(mood.Floor));
        canvas.Box(0, floor - 14, Width, 14, Brush.Fill(mood.Floor.White(.18)));
        foreach (var x in new[] { 330f, 590f })
        {
            canvas.DrawRoundRect(x, height * .14f, 84, height * .4f, 42, 42, Brush.Fill(mood.Light, .5));
            // Inset by 8, with a corner radius smaller by 8, so that an even rim of the lighter
            // shape stays visible.
            canvas.DrawRoundRect(x + 8, height * .14f + 8, 68, height * .4f - 16, 34, 34, Brush.Fill(mood.High.Mix(mood.Low, dice.Between(.1f, .5f))));
        }
    }

    private static void Tiles(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        // Sixteen tiles fill the width of 1000 exactly; the lowest row may be cut by the edge.
        const float side = 62.5f;
        for (var y = 0f; y < height; y += side)
        {
            for (var x = 0f; x < Width; x += side)
                canvas.DrawRoundRect(x + 2, y + 2, side - 4, side - 4, 7, 7, Brush.Fill(dice.Chance(.16) ? mood.Second : mood.Light, dice.Between(.05f, .2f)));
        }

        // Starts clear, so the floor fades in over the lowest fifth without an edge.
        canvas.Box(0, height * .8f, Width, height * .2f, Brush.Slope(0, height * .8f, 0, height, mood.Floor.Clear(), mood.Floor));
    }

    private static void Lights(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        // Dims the slope before the beams are laid over it.
        canvas.Paint(Brush.Fill(mood.Floor, .45));
        for (var i = 0; i < 6; i++)
        {
            // The upper ends sit evenly from 90 to 910, while the lower ends fall at random, so
            // beams may cross.
            var (from, to) = (90 + i * 164f, dice.Between(150, 850));
            using var beam = new SKPath();
            beam.AddPoly([new(from - 8, 0), new(from + 8, 0), new(to + 120, height), new(to - 120, height)]);
            var colour = i % 2 == 0 ? mood.Ink : mood.Second;
            canvas.Shape(beam, Brush.Slope(0, 0, 0, height, colour.Fade(.55), colour.Fade(.04)));
        }
        // Comes last, to cover the lower ends of the beams.
        canvas.Box(0, height * .84f, Width, height * .16f, Brush.Fill(mood.Floor));
    }

    private static void Trees(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        for (var layer = 0; layer < 3; layer++)
        {
            // The distance is drawn anew after each tree. From layer to layer the trunks grow
            // wider, 14, 26 and 38, and come closer to the floor colour.
            for (var x = dice.Between(-30, 40); x < Width; x += dice.Between(70, 150))
            {
                var wide = 14 + layer * 12;
                canvas.Box(x, 0, wide, height, Brush.Fill(mood.Low.Mix(mood.Floor, .35 + layer * .3)));
                // The centre lies at most 50 down and the radius is at least 70, so the upper edge
                // cuts every crown.
                canvas.Disc(x + wide / 2, dice.Between(-30, 50), 70 + layer * 16, Brush.Fill(mood.High.Mix(mood.Low, .15 + layer * .12)));
            }
        }

        canvas.Box(0, height * .8f, Width, height * .2f, Brush.Slope(0, height * .8f, 0, height, mood.Floor.Clear(), mood.Floor));
    }

    private static void Screens(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        // The height must be above 112: the inner part of a screen is 28 lower than its cell and
        // would otherwise have no height left.
        var (wide, high) = (Width / 6, height / 4);
        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 6; column++)
            {
                var colour = dice.Pick(mood.Low, mood.High, mood.Second, mood.Ink, mood.Detail);
                canvas.DrawRoundRect(column * wide + 6, row * high + 6, wide - 12, high - 12, 12, 12, Brush.Fill(mood.Floor));
                // The slope spans the screen's own row, so that all rows fade alike; the shape
                // below it stays visible as a rim of 8.
                canvas.DrawRoundRect(column * wide + 14, row * high + 14, wide - 28, high - 28, 8, 8,
                    Brush.Slope(0, row * high, 0, (row + 1) * high, colour.Fade(.55), colour.Fade(.15)));
            }
        }
    }

    private static void Stars(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        for (var i = 0; i < 130; i++)
            canvas.Disc(dice.Between(0, Width), dice.Between(0, height), dice.Between(1, 4), Brush.Fill(mood.Light, dice.Between(.3f, 1)));
        // The radius equals the picture's height and the centre lies .75 of it below the lower
        // edge, so only a curve rises into the lowest quarter.
        canvas.Disc(500, height * 1.75f, height, Brush.Slope(0, height * .75f, 0, height, mood.Second, mood.Floor));
    }

    /// <summary>The line that is being sung is lit.</summary>
    private static void Lines(SKCanvas canvas, float height, Mood mood)
    {
        // Each bar is centred on 500, so the first runs from 240 to 760.
        var wide = new[] { 520f, 700, 610, 430 };
        for (var i = 0; i < wide.Length; i++)
            canvas.DrawRoundRect(500 - wide[i] / 2, height * (.2f + i * .16f), wide[i], height * .085f, 24, 24, Brush.Fill(SKColors.White, i == 1 ? 1 : .38));
    }

    private static void Wave(SKCanvas canvas, float height, Mood mood, Dice dice)
    {
        for (var i = 0; i < 41; i++)
        {
            // The sine is close to 0 at both ends and 1 at the middle bar, i = 20, so the wave
            // swells there. A bar is never lower than .08 of the height nor higher than .7.
            var high = height * (.08f + .62f * MathF.Sin(MathF.PI * (i + 1) / 42) * dice.Between(.25f, 1));
            canvas.DrawRoundRect(100 + i * 20, (height - high) / 2, 11, high, 5.5f, 5.5f, Brush.Fill(i < 17 ? mood.Ink : SKColors.White, i < 17 ? 1 : .45));
        }
    }

    private static Mood Of(params string[] colours)
    {
        // Seven colours are needed, in the order of Mood's parameters. Parse throws on a malformed
        // one, and as this runs while the static fields are set up, the whole class would then be
        // unusable.
        var read = colours.Select(SKColor.Parse).ToArray();
        return new(read[0], read[1], read[2], read[3], read[4], read[5], read[6]);
    }
}
