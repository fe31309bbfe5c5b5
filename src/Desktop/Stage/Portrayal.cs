using Avalonia;
using Avalonia.Threading;
using KEL.Art;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

using IStage = KEL.Engine.IStage;

/// <summary>How figures of a scene are looked at and lit.</summary>
internal static class Portrayal
{
    /// <summary>How much of the air's colour a figure takes on.</summary>
    private const float InAir = 0.22f;

    /// <summary>How wide the lit edge is, as a share of the figure; those who stand nearer than the highest have no wider one.</summary>
    private const float EdgeWidth = 0.0045f, Highest = 600;

    /// <summary>
    /// The scene's own light: on the figure's edges, in the air around it and on the floor. To be called beside the
    /// window's thread, as it may have to draw the scene.
    /// </summary>
    public static StageLight Light(Moment moment, PlaceLight light, Stand stand)
    {
        var scene = Ambience.Of(moment, light);
        var ((left, right), (air, floor)) = (scene.On(stand), scene.Around(stand));
        return StageLight.Home with
        {
            Left = Edge(left, right),
            Right = Edge(right, left),
            Edge = EdgeWidth * Math.Min(1, Highest / stand.Height),
            Tone = moment.HasAir ? Part(air, 1 - InAir, InAir) : new(1, 1, 1),
            Floor = Part(floor, 0, floor.Alpha / 255f),
        };

        // A little white keeps the edge brighter than the cloth below it.
        static Rgba Edge(SKColor side, SKColor other) => Part(side, 0.25f, 0.75f) with { A = Math.Min(Strength(side.Alpha / 255f, other.Alpha / 255f), 0.85f) };
        static Rgba Part(SKColor colour, float white, float of) =>
            new(white + colour.Red / 255f * of, white + colour.Green / 255f * of, white + colour.Blue / 255f * of);
    }

    /// <summary>A lamp draws a line at its own side only. Light from both sides alike draws hardly any, or it would run all round the figure.</summary>
    private static float Strength(float side, float other)
    {
        var even = MathF.Pow(Math.Min(side, other) / Math.Max(Math.Max(side, other), 0.01f), 4);
        return side * (side < other ? even : 1) * (1 - 0.85f * even);
    }

    /// <summary>Somebody of a band, for a picture of all of them.</summary>
    public static SKBitmap Bust(Person person, float turn) =>
        Draw(person, new("", 0, 0, 0, "", turn), "standing", StageLight.Studio, new(640, 640), KEL.Art.Pictures.AroundPeople);

    /// <summary>A still picture of somebody. Drawn beside the window's thread, which only puts the figure together.</summary>
    /// <param name="bust">None shows the whole figure, 1 head and shoulders, more so much of what is around them.</param>
    public static SKBitmap Draw(Person person, Stand stand, string pose, StageLight light, PixelSize size, float? bust = null)
    {
        var surface = new Surface(size.Width, size.Height, 4);
        var camera = Dispatcher.UIThread.Invoke(() =>
        {
            Machine.Stage ??= new ToonStage();
            var figure = person.Build(stand.Trade);
            figure.Rotation = Node.Euler(0, 180 + stand.Turn, 0);
            Moods.React(figure, pose);
            figure.Get<Animator>()!.Enabled = false;
            var camera = new Node("Still").Add<Camera>(still => still.Enabled = false);
            (camera.Subject, camera.Target, camera.Light) = (figure, surface, light);
            Figures.Frame(camera, figure, (float)size.Width / size.Height, isBust: bust is not null, bust ?? 1);
            return camera;
        });
        camera.Render();
        Dispatcher.UIThread.Post(() =>
        {
            camera.Subject!.DestroyNow();
            camera.Object.DestroyNow();
        });
        return Shade(surface, stand);
    }

    /// <summary>People farther away are darker, and bluer.</summary>
    private static unsafe SKBitmap Shade(Surface surface, Stand stand)
    {
        var picture = new SKBitmap(surface.Width, surface.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        var from = surface.Pixels;
        var to = new Span<byte>((void*)picture.GetPixels(), from.Length);
        var (red, green, blue) = (1 - stand.Shade, 1 - 0.96f * stand.Shade, 1 - 0.8f * stand.Shade);
        for (var row = 0; row < surface.Height; row++)
        {
            for (var column = 0; column < surface.Width; column++)
            {
                var at = (row * surface.Width + column) * 4;
                var on = stand.Mirrored ? (row * surface.Width + surface.Width - 1 - column) * 4 : at;
                (to[on], to[on + 1], to[on + 2], to[on + 3]) =
                    ((byte)(from[at + 2] * blue), (byte)(from[at + 1] * green), (byte)(from[at] * red), from[at + 3]);
            }
        }

        return picture;
    }
}
