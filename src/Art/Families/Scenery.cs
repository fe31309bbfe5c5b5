/*
 * Paints one photograph-like scene into a square bitmap from a sleeve's palette and dice. Draw
 * builds a Scenery, whose constructor fixes colours, horizon and the sun's place, then runs one
 * scene method on the shared picture and returns it. Two ways of painting meet in that bitmap:
 * loops write packed pixels by row and column, while canvases from Open draw in sleeve units, 1000
 * to a side. Later paint covers earlier paint, so the order of calls within a scene is the order
 * of its layers.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Photographs that nobody took: sea, clouds, mist, a road and a field, pixel by pixel in a palette's colours.</summary>
internal sealed class Scenery
{
    private const int Side = Sleeve.Side;

    private readonly Dice dice;
    private readonly Noise noise;
    private readonly SKColor dark, light, warm;
    /// <summary>
    /// Used as running from dark to light: the constructor makes dark from entry 0 and light from
    /// entry 4, so at least five entries are needed.
    /// </summary>
    private readonly SKColor[] sorted;
    private readonly SKBitmap picture = Pixels.New();
    /// <summary>
    /// In sleeve units. The horizon stays between 520 and 660, so dividing by horizon or by 1000 -
    /// horizon never meets zero.
    /// </summary>
    private readonly float horizon, sunX;

    private Scenery(Sleeve sleeve)
    {
        dice = sleeve.Dice;
        noise = new(dice);
        sorted = sleeve.Colours.Sorted;
        (dark, light, warm) = (sorted[0].Black(.25), sorted[4].White(.2), sleeve.Colours.Warm);
        (horizon, sunX) = (dice.Between(520, 660), dice.Between(250, 750));
    }

    /// <summary>
    /// An unknown scene name is no error, it gets the field. The bitmap is not disposed here; it
    /// passes to the caller.
    /// </summary>
    public static SKBitmap Draw(Sleeve sleeve, string scene)
    {
        var scenery = new Scenery(sleeve);
        switch (scene)
        {
            case "sea": scenery.DrawSea(); break;
            case "clouds": scenery.DrawClouds(); break;
            case "mist": scenery.DrawMist(); break;
            case "road": scenery.DrawRoad(); break;
            default: scenery.DrawField(); break;
        }
        return scenery.picture;
    }

    /// <summary>What a genre likes to photograph.</summary>
    public static string SceneOf(Sleeve sleeve, params string[] otherwise) => sleeve.Genre.Name switch
    {
        "Country" or "Blues" => sleeve.Dice.Pick("road", "field", "sea"),
        "Ambient" or "Dream pop" => sleeve.Dice.Pick("mist", "clouds", "sea"),
        "Classical" => sleeve.Dice.Pick("mist", "sea"),
        _ => sleeve.Dice.Pick(otherwise),
    };

    /// <summary>
    /// The caller disposes the canvas. Its scale turns sleeve units into the same pixels that the
    /// loops write directly.
    /// </summary>
    private SKCanvas Open()
    {
        var canvas = new SKCanvas(picture);
        canvas.Scale(Sleeve.Unit);
        return canvas;
    }

    /// <summary>Sky from the top to the horizon with long clouds and a sun in its glow.</summary>
    private void DrawSky(float sunY, float sunRadius)
    {
        var sky = Pixels.Ramp(sorted[1].Mix(sorted[2], .3), sorted[2].Mix(light, .2), light);
        var (cloud, glow, white) = (Pixels.Pack(light.Mix(warm, .25)), Pixels.Pack(warm.Mix(light, .45)), Pixels.Pack(light.White(.55)));
        var pixels = Pixels.Of(picture);
        // One row past the horizon, and the very row where DrawSea starts, so sky and water meet
        // without a gap.
        var end = (int)(horizon * Sleeve.Unit) + 1;
        for (var row = 0; row < Math.Min(end, Side); row++)
        {
            for (var column = 0; column < Side; column++)
            {
                float x = column / Sleeve.Unit, y = row / Sleeve.Unit;
                var pixel = sky[(int)(255 * Math.Clamp(y / horizon, 0, 1))];
                var far = MathF.Sqrt((x - sunX) * (x - sunX) + (y - sunY) * (y - sunY));
                // The glow fades with distance: .75 at the sun's middle, about .28 at 230 units.
                pixel = Pixels.Mix(pixel, glow, .75f * MathF.Exp(-far / 230));
                // Dividing x by 420 but y by 105 stretches the noise four times as wide as high,
                // which gives long, flat clouds.
                var clouds = noise.At(x / 420, y / 105, 5);
                pixel = Pixels.Mix(pixel, cloud, Math.Clamp((clouds - .5f) * 3.2f, 0, .75f));
                // The rim is two units soft: with a radius of 50 the disc is full at 49, half at
                // 50 and gone at 51.
                if (far < sunRadius + 2)
                    pixel = Pixels.Mix(pixel, white, Math.Clamp((sunRadius + 1 - far) / 2, 0, 1));
                pixels[row * Side + column] = pixel;
            }
        }
    }

    private void DrawSea()
    {
        DrawSky(horizon - dice.Between(20, 160), 50);
        var water = Pixels.Ramp(light, sorted[2].Mix(light, .2), sorted[1]);
        var (deep, crest) = (Pixels.Pack(dark), Pixels.Pack(light.White(.3)));
        var pixels = Pixels.Of(picture);
        for (var row = (int)(horizon * Sleeve.Unit) + 1; row < Side; row++)
        {
            // Runs from 0 at the horizon to 1 at the bottom edge. Its inverse, distance, falls
            // from about 33 to just under 1, and as it scales the noise below, waves crowd
            // together far away and widen towards the viewer.
            var near = (row / Sleeve.Unit - horizon) / (1000 - horizon);
            var distance = 1 / (near + .03f);
            var ground = Pixels.Mix(water[(int)(255 * Math.Clamp(near * 1.1f, 0, 1))], deep, .26f + .45f * near);
            var path = 45 + 140 * near;
            for (var column = 0; column < Side; column++)
            {
                var x = column / Sleeve.Unit;
                var wave = noise.At((x - 500) * distance / 230 + 50, distance * 9, 3);
                var ripple = noise.At((x - 500) * distance / 60, distance * 26 + 7, 2);
                // Heights below .5 are darkened and those above .56 get a crest; between the two
                // the plain ground colour stays.
                var height = wave * .6f + ripple * .4f;
                var pixel = Pixels.Mix(ground, deep, Math.Clamp((.5f - height) * 1.6f, 0, .5f));
                pixel = Pixels.Mix(pixel, crest, Math.Clamp((height - .56f) * 2.2f, 0, .45f));
                // Distance from the sun's column, measured in path widths, so the band of glints
                // broadens from 45 to 185 units on its way down. Glints are strongest up to .3
                // widths and end at 1.3.
                var off = Math.Abs(x - sunX) / path;
                if (off < 1.6f && height > .49f)
                    pixel = Pixels.Mix(pixel, crest, Math.Clamp((height - .49f) * 9, 0, 1) * Math.Clamp(1.3f - off, 0, 1) * .95f);
                pixels[row * Side + column] = pixel;
            }
        }
    }

    private void DrawClouds()
    {
        var sky = Pixels.Ramp(sorted[1], sorted[2], sorted[3]);
        var lit = Pixels.Ramp(sorted[2].Mix(sorted[1], .35), sorted[2].Mix(warm, .45).Mix(light, .35), light, light.White(.3));
        var pixels = Pixels.Of(picture);
        for (var row = 0; row < Side; row++)
        {
            for (var column = 0; column < Side; column++)
            {
                float x = column / Sleeve.Unit / 330, y = row / Sleeve.Unit / 250;
                // One noise shifts the place where the next is read, which curls the clouds
                // instead of leaving even blobs.
                var bend = noise.At(x * .9f + 30, y * .9f, 2);
                float u = x + bend * 1.1f, v = y + bend * .8f;
                var mass = noise.At(u, v, 5);
                // A second reading about 30 units to the right and 32 up. Where the mass is
                // thicker here than there, the spot faces that way and is lit: equal readings give
                // .42, a difference of .17 nearly full light.
                var beside = noise.At(u + .09f, v - .13f, 4);
                // Hides the field of the same name inside this loop; here it is a number from 0 to
                // 1, not a colour.
                var light = Math.Clamp(.42f + (mass - beside) * 3.4f, 0, 1);
                var cover = Math.Clamp((mass - .40f) * 6, 0, 1);
                // The last factor is a smooth step that softens cloud edges: a cover of .25
                // becomes about .16, while .5 stays .5.
                pixels[row * Side + column] = Pixels.Mix(sky[row * 255 / Side], lit[(int)(light * 255)], cover * cover * (3 - 2 * cover));
            }
        }
    }

    private void DrawMist()
    {
        using var canvas = Open();
        canvas.Paint(Brush.Slope(0, 0, 0, 620, sorted[2].Mix(sorted[3], .4), light));
        canvas.Disc(sunX, 270, 190, Brush.Glow(sunX, 270, 190, light.White(.6).Fade(.7), light.Clear()));
        canvas.Disc(sunX, 270, 70, Brush.Fill(light.White(.6)).Blur(3));
        // Ridges go from the farthest to the nearest, each covering the foot of the one before.
        // The middle height sinks from 340 to 820.
        for (var i = 0; i < 6; i++)
        {
            var t = i / 5f;
            var middle = 340 + 480 * t;
            using var ridge = new SKPath();
            ridge.MoveTo(-10, 1010);
            for (var x = -10f; x <= 1010; x += 4)
            {
                // Folding the noise about its middle makes sharp crests: a reading of .5 gives 1,
                // the highest point, while 0 and 1 both give 0.
                var fold = 1 - Math.Abs(noise.At(x / 260 + i * 31, i * 7, 4) * 2 - 1);
                ridge.LineTo(x, middle + 70 - fold * 150);
            }
            ridge.LineTo(1010, 1010);
            ridge.Close();
            var crest = light.Mix(dark.Mix(sorted[1], .5), .16 + .74 * t);
            // Only the three nearest ridges carry trees, 16, 23 and 30 units high before the dice
            // vary them. They are drawn before their ridge so that it hides their feet.
            if (i >= 3)
                DrawForest(canvas, ridge, crest, 10 + 7 * i - 15);
            // Fading each ridge towards light at its foot makes the mist in the valleys; the
            // nearest one stays almost solid.
            canvas.Shape(ridge, Brush.Slope(0, middle - 70, 0, middle + 210, crest, crest.Mix(light, i == 5 ? .12 : .8)));
        }
    }

    private void DrawForest(SKCanvas canvas, SKPath ridge, SKColor colour, float height)
    {
        using var trees = new SKPath();
        var crest = ridge.Points;
        // Skips the first point and the last two: the outline's bottom corners and the crest point
        // at x = 1010, outside the picture.
        for (var i = 1; i < crest.Length - 2; i++)
        {
            var size = height * dice.Between(.5f, 1.3f);
            trees.AddPoly([new(crest[i].X - size * .22f, crest[i].Y + 3), new(crest[i].X, crest[i].Y - size), new(crest[i].X + size * .22f, crest[i].Y + 3)]);
        }
        canvas.Shape(trees, Brush.Fill(colour));
    }

    private void DrawRoad()
    {
        DrawSky(horizon - dice.Between(60, 220), 34);
        using var canvas = Open();
        var end = dice.Between(420, 580);
        using (var hills = new SKPath())
        {
            hills.MoveTo(-10, horizon + 5);
            for (var x = -10f; x <= 1010; x += 8)
                hills.LineTo(x, horizon - 20 - 70 * noise.At(x / 240, 3, 3));
            hills.LineTo(1010, horizon + 5);
            hills.Close();
            canvas.Shape(hills, Brush.Fill(sorted[1].Mix(light, .25)));
        }
        // Writes pixels from the horizon down, so it must follow the hills, whose foot reaches 5
        // units below the horizon, and precede the road, which it would otherwise erase.
        DrawGrass();

        using var road = new SKPath();
        road.AddPoly([new(end - 5, horizon), new(end + 5, horizon), new(960, 1000), new(40, 1000)]);
        canvas.Shape(road, Brush.Slope(0, horizon, 0, 1000, sorted[1].Mix(light, .3), dark.Mix(sorted[1], .35)));
        // Maps a place on the road to the picture: t runs from the vanishing point (0) to the
        // bottom edge (1), side from -1 to 1 between the road's edges. Side 1 at t = 1 gives x =
        // 960, the road's own corner.
        SKPoint At(float side, float t) => new(end + (500 + side * 460 - end) * t, horizon + (1000 - horizon) * t);
        foreach (var side in new[] { -.92f, .92f })
            Stripe(side, .014f, 0, 1, .75f);
        // Dashes and gaps grow with nearness, as each dash covers 30% of its own t: .03 to .039,
        // then .049 to .063. The eighth and last is cut at 1.02, just below the picture.
        for (var t = .03f; t < 1; t *= 1.62f)
            Stripe(0, .018f, t, Math.Min(1.02f, t * 1.3f), .9f);

        // Poles shrink by .56 each step while x closes in on a point 30 units right of the
        // vanishing point. Seven are drawn before size falls under .03.
        for (float x = 960, size = 1; size > .03f; x = end + 30 + (x - end - 30) * .56f, size *= .56f)
        {
            var (foot, top, width) = (horizon + 190 * size, horizon + 190 * size - 620 * size, 12 * size);
            canvas.Stroke(x, foot, x, top, Brush.Line(dark, width));
            canvas.Stroke(x - 55 * size, top + 45 * size, x + 55 * size, top + 45 * size, Brush.Line(dark, width * .7f));
        }

        void Stripe(float side, float half, float from, float to, float opacity)
        {
            using var stripe = new SKPath();
            stripe.AddPoly([At(side - half, from), At(side + half, from), At(side + half, to), At(side - half, to)]);
            canvas.Shape(stripe, Brush.Fill(light, opacity));
        }
    }

    private void DrawGrass()
    {
        var grass = Pixels.Ramp(dark.Mix(warm, .35), warm.Mix(sorted[1], .3), warm.Mix(light, .4));
        var pixels = Pixels.Of(picture);
        for (var row = (int)(horizon * Sleeve.Unit); row < Side; row++)
        {
            var near = (row / Sleeve.Unit - horizon) / (1000 - horizon);
            var distance = 1 / (near + .05f);
            for (var column = 0; column < Side; column++)
            {
                var tuft = noise.At((column / Sleeve.Unit - 500) * distance / 40, distance * 14, 3);
                // Grass moves from the ramp's light end at the horizon to its middle at the
                // bottom, with tufts as variation. The clamp keeps the index within 0 to 255.
                pixels[row * Side + column] = grass[(int)(255 * Math.Clamp(.95f - near * .55f + (tuft - .5f) * 1.1f, 0, 1))];
            }
        }
    }

    private void DrawField()
    {
        using var canvas = Open();
        canvas.Paint(Brush.Slope(0, 0, 0, 640, sorted[2].Mix(light, .25), light));
        canvas.Disc(sunX, 500, 420, Brush.Glow(sunX, 500, 420, warm.Mix(light, .5).Fade(.8), light.Clear()));
        canvas.Disc(sunX, 500, 62, Brush.Fill(light.White(.6)).Blur(4));
        canvas.Box(0, 640, 1000, 360, Brush.Slope(0, 600, 0, 1000, sorted[2].Mix(warm, .4), dark));
        // Blades go from far to near, so near ones overlap the rest. The last have their feet at
        // about 1060, below the edge, and only their upper parts show.
        for (var i = 0; i < 1500; i++)
        {
            var t = i / 1500f;
            var (x, foot, length) = (dice.Between(-30, 1010), 600 + 460 * t, (20 + 210 * t) * dice.Between(.7f, 1));
            // Nearness to the sun's column, 1 right before it and .37 at 190 units, weakened for
            // near blades; it lifts the colour as if lit from behind.
            var before = MathF.Exp(-Math.Abs(x - sunX) / 190) * (1 - t);
            var colour = Tone.Ramp(sorted, dice.Between(0, .5f) * (1 - t * .6f) + before * .5f).Mix(warm, .3 * (1 - t));
            using var blade = new SKPath();
            blade.MoveTo(x, foot);
            blade.QuadTo(x + length * .08f, foot - length * .7f, x + length * dice.Between(.2f, .5f), foot - length);
            canvas.Shape(blade, Brush.Line(colour, 1.5f + 3 * t));
            if (i % 3 == 0)
                canvas.Disc(x + length * .35f, foot - length, 1.5f + 4 * t, Brush.Fill(colour.Mix(light, .25)));
        }
    }
}
