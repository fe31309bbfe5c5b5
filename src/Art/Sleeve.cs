using SkiaSharp;

namespace KEL.Art;

/// <summary>A cover while it is drawn. Lengths are thousandths of its side.</summary>
internal sealed class Sleeve : IDisposable
{
    public const int Side = Pictures.Side;
    public const float Unit = Side / 1000f;

    public Cover Cover { get; }
    public string Title { get; }
    public string ActName { get; }

    /// <summary>Without words, strips and labels for them are left out too.</summary>
    public bool HasWords { get => field && (Title.Length > 0 || ActName.Length > 0); init; } = true;
    public GenreArt Genre { get; }
    public Palette Colours { get; }
    public Dice Dice { get; }
    public Dice SignDice { get; }
    public TypeStyle Type { get; }
    public Typeface ActFace { get; }

    public SKBitmap Picture { get; }
    public SKCanvas Canvas { get; }

    private Person[]? people;
    public Person[] People => people ??= Cover.Act.People();
    public bool IsSolo => People.Length == 1;

    public Sleeve(Cover cover, GenreArt genre, Palette colours, Dice dice)
    {
        (Cover, Genre, Colours, Dice) = (cover, genre, colours, dice);
        (Title, ActName) = (cover.PlainTitle, cover.Act.Name);
        SignDice = new(cover.Seed ^ 0x5167);
        var choice = (int)(cover.Act.Seed >> 8 & 0xFFFF) % genre.Type.Length;
        (Type, ActFace) = (TitleType(genre, choice, Title), genre.Type[choice].Act);
        Picture = Pixels.New();
        Canvas = new(Picture);
        Canvas.Scale(Unit);
    }

    /// <summary>The act's own font, or the genre's next one that has every letter.</summary>
    private static TypeStyle TitleType(GenreArt genre, int choice, string title)
    {
        for (var i = 0; i < genre.Type.Length; i++)
        {
            var type = genre.Type[(choice + i) % genre.Type.Length].Title;
            if (type.Face.HasAll(type.Apply(title)))
                return type;
        }
        return new(Typefaces.Get("Inter Display Bold"));
    }

    /// <summary>The title's own sign, else one of the genre's.</summary>
    public string Sign => sign ??= Catalogue.SignOf(Title) ?? Genre.Signs[SignDice.Index(Genre.Signs.Length)];
    private string? sign;

    /// <summary>Where words stand, so that nothing is put on them later.</summary>
    public List<SKRect> Written { get; } = [];

    public void Write(SKPath words, SKColor ink, double opacity = 1)
    {
        if (!HasWords)
            return;
        Canvas.Shape(words, Brush.Fill(ink, opacity));
        if (!words.IsEmpty)
            Written.Add(SKMatrix.CreateScale(1 / Unit, 1 / Unit).MapRect(Canvas.TotalMatrix.MapRect(words.TightBounds)));
    }

    /// <summary>An empty canvas of the same size and units, for layers that are worked on before they are laid down.</summary>
    public SKBitmap Layer(Action<SKCanvas> draw)
    {
        var layer = Pixels.New();
        using var canvas = new SKCanvas(layer);
        canvas.Scale(Unit);
        draw(canvas);
        return layer;
    }

    public void Lay(SKBitmap layer, SKPaint? paint = null, SKPoint at = default)
    {
        using var image = SKImage.FromBitmap(layer);
        Canvas.Save();
        Canvas.ResetMatrix();
        Canvas.DrawImage(image, at.X * Unit, at.Y * Unit, new SKSamplingOptions(SKFilterMode.Linear), paint);
        Canvas.Restore();
        paint?.Dispose();
    }

    /// <summary>The act's first member on a clear ground.</summary>
    public SKBitmap Figure(float x, float y, float scale, bool forPrint = false) =>
        Layer(c => PersonPainter.Draw(c, forPrint ? People[0].ForPrint() : People[0], x, y, scale, Dice.Chance(.5)));

    /// <summary>The whole picture blurred and screened over itself.</summary>
    public void Bloom(float deviation, float strength)
    {
        using var before = Picture.Copy();
        Lay(before, new SKPaint
        {
            ImageFilter = SKImageFilter.CreateBlur(deviation * Unit, deviation * Unit, SKShaderTileMode.Clamp),
            BlendMode = SKBlendMode.Screen, Color = SKColors.White.Fade(strength),
        });
    }

    /// <summary>Thousands of small dots in a shape: dense at one end, gone at the other.</summary>
    public void Stipple(SKPath shape, SKColor colour, SKPoint dense, SKPoint gone, int count = 2600, float opacity = .75f)
    {
        var box = shape.TightBounds;
        var way = gone - dense;
        var across = new SKPoint(-way.Y / way.Length, way.X / way.Length);
        var reach = Math.Max(box.Width, box.Height);
        var middle = new SKPoint(box.MidX, box.MidY) - dense;
        var centre = middle.X * across.X + middle.Y * across.Y;

        var dots = new SKPoint[count];
        for (var i = 0; i < count; i++)
        {
            var along = 1 - MathF.Sqrt(1 - Dice.Unit());
            var aside = centre + Dice.Between(-reach, reach) * .75f;
            dots[i] = new(dense.X + way.X * along + across.X * aside, dense.Y + way.Y * along + across.Y * aside);
        }
        Canvas.Save();
        Canvas.ClipPath(shape, antialias: true);
        using var paint = Brush.Line(colour, 2.4f, opacity);
        Canvas.DrawPoints(SKPointMode.Points, dots, paint);
        Canvas.Restore();
    }

    public void Dispose()
    {
        Canvas.Dispose();
        Picture.Dispose();
    }
}
