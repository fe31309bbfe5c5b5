/*
 * Places a sleeve's title and act name on its picture. Set tries the allowed layouts in random
 * order and draws the first whose texts all lie on calm ground with a readable ink. If none
 * passes, SetSmallBlock puts both in the quietest corner, on a plate where needed. Texts become
 * outlines before anything is drawn, so that Ground can test their real boxes.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Which layouts of words a picture allows, and how restless the ground under them may be.</summary>
internal readonly record struct Words(string Layouts, float Unrest = .25f)
{
    /// <summary>The family has set its own words, or wants none.</summary>
    public static Words Done => new("");

    /// <summary>
    /// Lets a string of layout names, parted by blanks, stand for Words with the default unrest.
    /// </summary>
    public static implicit operator Words(string layouts) => new(layouts);
}

/// <summary>Sets title and act on a finished picture, only where they can be read.</summary>
internal sealed class WordSetter(Sleeve sleeve)
{
    private readonly record struct Placed(SKPath Path, SKRect Box);

    private readonly record struct Corner(float X, float Y, float Align)
    {
        /// <summary>
        /// Align 1 makes X the right edge: X 942 and a width of 300 give a box from 642 to 942.
        /// </summary>
        public SKRect Box(float width, float height) => SKRect.Create(X - width * Align, Y, width, height);
    }

    /// <summary>The large layouts come first in six of ten covers.</summary>
    private static readonly string[] large = ["top", "topc", "bot", "botc"];

    public void Set(Words words)
    {
        var layouts = sleeve.Dice.Shuffled(words.Layouts.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        // The sort is stable, so the shuffled order holds within the large layouts and within the
        // others.
        if (sleeve.Dice.Chance(.6))
            layouts = [.. layouts.OrderBy(l => large.Contains(l) ? 0 : 1)];
        // Words.Done ends here, without even the small block.
        if (layouts.Length == 0)
            return;

        foreach (var layout in layouts)
        {
            // Ends the search when its turn comes, so layouts after it aren't tried.
            if (layout == "none")
                return;
            var texts = Layout(layout);
            // The whole layout is tested before its first text is drawn, and one failing text
            // rejects it.
            if (texts.All(t => new Ground(sleeve.Picture, t.Box) is var ground
                && ground.Unrest <= words.Unrest && ground.Contrast(ground.Ink(sleeve.Colours)) > 3))
            {
                foreach (var text in texts)
                    Draw(text);
                return;
            }
        }
        SetSmallBlock(words.Unrest);
    }

    /// <summary>
    /// The ink is chosen for each text on its own ground, so title and act may differ.
    /// </summary>
    private void Draw(Placed text) =>
        sleeve.Write(text.Path, new Ground(sleeve.Picture, text.Box).Ink(sleeve.Colours));

    private Placed[] Layout(string layout)
    {
        switch (layout)
        {
            case "top":
                {
                    var title = Fit(888, 210, 150);
                    var placed = Title(title, 56, 60, 0);
                    // The act's baseline lies 62 below the title's, or 46 below its lowest outline
                    // if that is deeper. A title of height 120 asks for 242, but tails down to 205
                    // push the act to 251.
                    return [placed, Act(42, 56, Math.Max(60 + title.Height + 62, placed.Box.Bottom + 46), 0, 888)];
                }
            case "topc":
                {
                    var title = Fit(860, 200, 140);
                    var placed = Title(title, 500, 74, .5f);
                    return [placed, Act(40, 500, Math.Max(74 + title.Height + 60, placed.Box.Bottom + 44), .5f, 860)];
                }
            case "bot":
                {
                    var title = Fit(888, 260, 170);
                    // Height ends at the last baseline, so the title stands on 940 however many
                    // lines it has, and the act goes 30 above its top.
                    return [Title(title, 56, 940 - title.Height, 0), Act(42, 56, 940 - title.Height - 30, 0, 888)];
                }
            case "botc":
                {
                    var title = Fit(880, 230, 150);
                    return [Title(title, 500, 866 - title.Height, .5f), Act(40, 500, 938, .5f, 860)];
                }
            case "small":
                {
                    var title = Fit(800, 90, 34);
                    return [Title(title, 500, 944 - title.Height, .5f), Act(36, 500, 84, .5f, 860, spaced: true)];
                }
            // Unknown names land here too: title at the lower right, act at the upper left.
            default:
                {
                    var title = Fit(820, 120, sleeve.Type.Face.IsDisplay ? 50 : 40);
                    return [Title(title, 944, 944 - title.Height, 1), Act(40, 56, 92, 0, 860)];
                }
        }
    }

    private TextBlock Fit(float width, float height, float limit) => Fitter.Fit(sleeve.Type, sleeve.Title, width, height, limit);

    private static Placed Title(TextBlock title, float x, float y, float align) => Place(title.At(x, y, align));

    private Placed Act(float size, float x, float baseline, float align, float width, bool spaced = false) =>
        Place(ActName(sleeve, size, x, baseline, align, width, spaced));

    /// <summary>
    /// A text without outlines has no bounds, so it gets a tiny box that Ground can still measure.
    /// </summary>
    private static Placed Place(SKPath path) => new(path, path.IsEmpty ? SKRect.Create(500, 900, 1, 1) : path.TightBounds);

    /// <summary>The act's name in its own font, never broken, shrunk where it is too long.</summary>
    public static SKPath ActName(Sleeve sleeve, float size, float x, float baseline, float align, float width, bool spaced = false)
    {
        var capitals = (spaced || sleeve.ActFace.Name.StartsWith("Bebas", StringComparison.Ordinal)) && !sleeve.ActFace.NeverCapitals;
        var style = new TypeStyle(sleeve.ActFace, capitals ? LetterCase.Capitals : LetterCase.AsWritten, capitals && spaced ? .14f : .02f);
        return Line(style, sleeve.ActName, size, x, baseline, align, width);
    }

    /// <summary>One line of text on a baseline, shrunk to its width.</summary>
    public static SKPath Line(TypeStyle style, string text, float size, float x, float baseline, float align = 0, float width = 900)
    {
        var line = style.Set(text);
        // The line's width is at size 1: one of 25 in a width of 860 is cut from 42 to 34.4. The
        // .01 keeps an empty line from dividing by zero.
        size = Math.Min(size, width / Math.Max(line.Width, .01f));
        var path = new SKPath();
        var place = SKMatrix.CreateScaleTranslation(size, size, x - line.Width * size * align, baseline);
        path.AddPath(line.Path, in place);
        return path;
    }

    /// <summary>For restless pictures: title and act small in the quietest corner, on a label if even that isn't calm.</summary>
    public void SetSmallBlock(float unrest)
    {
        var style = sleeve.Type.Face.IsThin ? new TypeStyle(Typefaces.Get("Inter Display Bold")) : sleeve.Type;
        var title = Fitter.Fit(style, sleeve.Title, 520, 150, 46);
        var act = new TypeStyle(Typefaces.Get("Inter Display Medium"));
        // The act is drawn at size 30 and shrunk to 520 by Line, so the box takes the same cap.
        var actWidth = Math.Min(520, act.Set(sleeve.ActName).Width * 30);
        // The act's baseline, 46 below the title's, is the bottom of the box.
        var (width, height) = (Math.Max(title.Width, actWidth), title.Height + 46);

        var corner = new Corner[] { new(58, 62, 0), new(942, 62, 1), new(58, 938 - height, 0), new(942, 938 - height, 1) }
            .MinBy(c => new Ground(sleeve.Picture, c.Box(width, height)).Unrest);
        var ground = new Ground(sleeve.Picture, corner.Box(width, height));

        var ink = ground.Ink(sleeve.Colours);
        // More lenient than the layouts by .08: at the default unrest of .25, the plate comes in
        // above .33, or where contrast is under 3.
        if (ground.Unrest > unrest + .08f || ground.Contrast(ink) < 3)
        {
            var plate = corner.Box(width, height);
            plate.Inflate(26, 24);
            var label = LabelOn(plate);
            // The first ink was chosen for the picture, so the plate needs one of its own.
            ink = sleeve.Colours.Against(label)[0];
            sleeve.Canvas.Box(plate.Left, plate.Top, plate.Width, plate.Height, Brush.Fill(label));
        }
        sleeve.Write(title.At(corner.X, corner.Y, corner.Align), ink);
        sleeve.Write(Line(act, sleeve.ActName, 30, corner.X, corner.Y + height, corner.Align, 520), ink);
    }

    /// <summary>In the dark or the light colour, if the picture below has none of it: else the label would seem a hole in the picture.</summary>
    private SKColor LabelOn(SKRect plate)
    {
        var (picture, colours) = (sleeve.Picture, sleeve.Colours);
        SKColor[] plain = sleeve.Dice.Chance(.5) ? [colours.Dark, colours.Light] : [colours.Light, colours.Dark];
        // Bright colours come after the plain two, and only if an ink reads well on them.
        var covered = plain.Concat(colours.Bright.Where(c => c.Contrast(colours.Against(c)[0]) > 4.2f))
            .Select(c => (Colour: c, Share: Ground.ShareOf(c, picture, plate))).ToArray();
        // Takes the first colour that less than 6 percent of the picture under the plate
        // resembles, else the one with the least share.
        return covered.FirstOrDefault(c => c.Share < .06f, covered.MinBy(c => c.Share)).Colour;
    }
}
