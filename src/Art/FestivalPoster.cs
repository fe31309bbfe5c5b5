/*
 * Renders a festival poster into a new bitmap, working on a sheet 1000 wide and 1451 high that
 * Draw scales to the wanted size. DrawSky paints the picture and the paper below it, then DrawBill
 * sets the names on that paper, so the order matters. Both change their layout when Days is empty:
 * the picture grows, and the bill shrinks to place and dates. The colours come from a look chosen
 * by the festival's name.
 */
using SkiaSharp;

namespace KEL.Art;

/// <param name="Title">The weekday; none for a festival of one day.</param>
/// <param name="Acts">The best known first.</param>
public sealed record PosterDay(string Title, IReadOnlyList<string> Acts);

/// <summary>A festival's poster: its sign before the sun, and who plays. The first day stands in the middle.</summary>
/// <param name="Star">Whose name is pasted over that day in red; none for nobody.</param>
public sealed record FestivalPoster(string Festival, string Where, string Dates, string Sign, string? Star, IReadOnlyList<PosterDay> Days)
{
    /// <summary>Drawn in thousandths of the width.</summary>
    public const float Height = 1451;

    private const float Margin = 60;

    /// <summary>Sky, sun, its rim and water.</summary>
    private static readonly SKColor[][] looks =
    [
        Of("#2A1B5E", "#FFBF3F", "#F2803A", "#1C6E6A"),
        Of("#123B52", "#FFD36B", "#EE6C4D", "#0E5A66"),
        Of("#4A1942", "#FF9F6B", "#E0475B", "#7A2E5D"),
        Of("#1F3D2B", "#FFE08A", "#E58F3C", "#2F6B4F"),
        Of("#3A1A1A", "#FFC857", "#D64933", "#7C3A2D"),
        Of("#14213D", "#F9C6D0", "#E5657E", "#28507A")
    ];

    private static readonly SKColor paper = SKColor.Parse("#F4E7CE"), red = SKColor.Parse("#E5442F");
    private static readonly TypeStyle loud = Style("Inter Display Black", LetterCase.Capitals, -.02f),
        bold = Style("Inter Display Bold"), caps = Style("Inter Display Bold", LetterCase.Capitals, .14f);

    /// <summary>
    /// Gives the sky colour Draw will use, without drawing; both must go through LookOf to agree.
    /// </summary>
    public static SKColor GroundOf(string festival) => LookOf(festival)[0];

    /// <summary>Where the picture ends. Until the first names are known it has nearly all the room.</summary>
    private float Paper => Days.Count == 0 ? 1230 : 640;

    /// <summary>
    /// The caller owns the bitmap and must dispose of it. Width and height scale separately, so a
    /// size off the 1000 to 1451 ratio distorts the picture.
    /// </summary>
    public SKBitmap Draw(int width, int height)
    {
        var picture = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(width / 1000f, height / Height);
        var look = LookOf(Festival);
        DrawSky(canvas, look);
        DrawBill(canvas, look[0], look[3]);
        return picture;
    }

    private void DrawSky(SKCanvas canvas, SKColor[] look)
    {
        var (sky, sun, rim, water) = (look[0], look[1], look[2], look[3]);
        // Without days the sun is half as large again and sits lower, at 950, to fill the taller
        // picture.
        var (shore, size) = Days.Count == 0 ? (950f, 1.5f) : (500, 1);
        canvas.Paint(Brush.Fill(sky));
        Portrait.DrawRays(canvas, 500, shore, 18, 5, Brush.Fill(sky.White(.13)));
        canvas.Disc(500, shore, 262 * size, Brush.Fill(rim));
        canvas.Disc(500, shore, 216 * size, Brush.Fill(sun));
        // Covers the lower half of the sun, which makes it stand on the horizon.
        canvas.Box(0, shore, 1000, Paper - shore, Brush.Fill(water));
        // Rows are 25 apart, an odd step, so the parity of y flips and neighbouring waves start in
        // opposite directions. With the shore at 500 there are five, from 526 to 626, fading from
        // about .55 towards .2.
        for (var y = shore + 26; y < Paper; y += 25)
        {
            using var wave = new SKPath();
            wave.MoveTo(-40 + y % 51, y);
            for (var x = 0; x < 1100; x += 60)
                wave.RQuadTo(15, (int)y % 2 == 0 ? 13 : -13, 60, 0);
            canvas.Shape(wave, Brush.Line(paper, 5, .55 - .35 * (y - shore) / (Paper - shore)));
        }
        SignPainter.Draw(canvas, Sign, 500, shore - 62 * size, 300 * size, new(sky, sky.White(.22), rim, paper, sun));
        // Drawn after waves and sign, so whatever hangs below the picture's edge is hidden.
        canvas.Box(0, Paper, 1000, Height - Paper, Brush.Fill(paper));
        if (Days.Count == 0)
            Write(canvas, loud, Festival, 500, 80, 900, 330, 210, paper);
        else
            Write(canvas, loud, Festival, 500, 54, 900, 178, 150, paper);
    }

    private void DrawBill(SKCanvas canvas, SKColor ink, SKColor second)
    {
        if (Days.Count == 0)
        {
            Write(canvas, bold, Where, 500, 1275, 880, 70, 64, ink);
            Write(canvas, caps, Dates, 500, 1365, 880, 42, 40, second);
            return;
        }
        Write(canvas, bold, Where, 500, 676, 880, 50, 46, ink);
        Write(canvas, caps, Dates, 500, 742, 880, 30, 28, second);

        // At most three days are shown; later ones are ignored.
        var (first, others) = (Days[0], Days.Skip(1).Take(2).ToArray());
        Write(canvas, caps, first.Title, 500, 816, 700, 30, 28, red);
        var acts = first.Acts.AsEnumerable();
        // A star takes the headline's place, so the first act stays in the list below. Without
        // one, that act is the headline and is skipped there.
        if (Star is not null)
        {
            canvas.Box(0, 868, 1000, 190, Brush.Fill(red));
            Write(canvas, loud, Star, 500, 963, 900, 120, 120, SKColor.Parse("#FFF1D8"), isCentred: true);
        }
        else
        {
            Write(canvas, loud, first.Acts.FirstOrDefault() ?? "", 500, 963, 880, 150, 110, ink, isCentred: true);
            acts = acts.Skip(1);
        }
        // A lone day may list nine names in a height of 250. With other days it is four in 76,
        // ending at 1164, above their titles at 1192.
        Write(canvas, bold, string.Join(", ", acts.Take(others.Length == 0 ? 9 : 4)), 500, 1088, 1000 - 2 * Margin, others.Length == 0 ? 250 : 76, 36, ink);

        for (var i = 0; i < others.Length; i++)
        {
            // Two further days become columns from 60 to 470 and 530 to 940; a single one is
            // centred and wider.
            var x = others.Length == 1 ? 500 : 265 + 470 * i;
            var width = others.Length == 1 ? 760 : 410;
            Write(canvas, caps, others[i].Title, x, 1192, width, 28, 26, red);
            Write(canvas, bold, others[i].Acts.FirstOrDefault() ?? "", x, 1236, width, 84, 44, ink);
            // Acts 1 to 3 follow the day's headline at 1334, 1372 and 1410, the last that fit on
            // the sheet.
            for (var act = 1; act < Math.Min(others[i].Acts.Count, 4); act++)
                Write(canvas, bold, others[i].Acts[act], x, 1296 + 38 * act, width, 30, 28, ink);
        }
    }

    /// <summary>As large as it fits, and no larger than the last figure.</summary>
    private static void Write(SKCanvas canvas, TypeStyle style, string text, float x,
        float y, float width, float height, float limit, SKColor ink, bool isCentred = false)
    {
        // Lets callers pass a missing title or act as an empty string.
        if (text == "")
            return;
        var block = Fitter.Fit(style, text, width, height, limit);
        // Here x is the middle of the text; y is its top, or its middle when isCentred is set.
        using var path = block.At(x, isCentred ? y - block.Height / 2 : y, .5f);
        canvas.Shape(path, Brush.Fill(ink));
    }

    /// <summary>
    /// The name seeds the dice, so a festival keeps its look between calls. Changing the prefix or
    /// the number of looks would deal them out anew.
    /// </summary>
    private static SKColor[] LookOf(string festival) => looks[new Dice("festival " + festival).Index(looks.Length)];
    private static SKColor[] Of(params string[] colours) => [.. colours.Select(SKColor.Parse)];
    private static TypeStyle Style(string face, LetterCase letters = LetterCase.AsWritten, float spacing = 0) => new(Typefaces.Get(face), letters, spacing);
}
