/*
 * Draws one of three looping animations in code, chosen by Key. Render looks the key up in
 * drawings, hands the chosen method the size and the time since begun, then asks for the next
 * frame; a null or unknown key draws nothing and ends the round until Key changes. The drawing
 * methods keep no state: places, sizes and colours are worked out anew from the time and from Any,
 * whose numbers stay the same from frame to frame.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A drawn animation, known by its name, that goes round for as long as it is seen.</summary>
public sealed class VectorAnimation : Control
{
    public static readonly StyledProperty<string?> KeyProperty = AvaloniaProperty.Register<VectorAnimation, string?>(nameof(Key));

    private static readonly Dictionary<string, Action<DrawingContext, Size, double>> drawings = new()
    {
        ["Halftime Multi Sparkles"] = DrawSparkles,
        ["Halftime Sparks"] = DrawSparks,
        ["Halftime Caro Test"] = DrawDiamonds,
    };

    private static readonly Geometry star = Geometry.Parse("M0,-1 Q0.12,-0.12 1,0 Q0.12,0.12 0,1 Q-0.12,0.12 -1,0 Q-0.12,-0.12 0,-1 Z");
    private static readonly Geometry diamond = Geometry.Parse("M0,-1 L1,0 L0,1 L-1,0 Z");

    private double begun = FrameClock.Real;

    static VectorAnimation() => AffectsRender<VectorAnimation>(KeyProperty);

    public string? Key { get => GetValue(KeyProperty); set => SetValue(KeyProperty, value); }

    public override void Render(DrawingContext context)
    {
        if (Key is null || !drawings.TryGetValue(Key, out var draw))
            return;
        using (context.PushClip(new Rect(Bounds.Size)))
            draw(context, Bounds.Size, FrameClock.Real - begun);
        // Posted, because a visual must not be invalidated during its own render pass. A control
        // that is no longer rendered posts nothing, so the round stops by itself.
        Loop.Post(InvalidateVisual);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // A new drawing starts at time 0 instead of in the middle of a run.
        if (change.Property == KeyProperty)
            begun = FrameClock.Real;
    }

    internal static void DrawSparkles(DrawingContext context, Size size, double time)
    {
        for (var i = 0; i < 28; i++)
        {
            var life = (time * 0.6 + Any(i, 1)) % 1;
            // The sine is 0 at both ends of a life, so the star has no size when life and turn
            // jump back to 0. At life 0.5 it reaches 2 to 7 percent of the width.
            var reach = size.Width * (0.02 + 0.05 * Any(i, 2)) * Math.Sin(life * Math.PI);
            Draw(context, star, Look.Brush(i % 3 == 0 ? "Accent" : "Text"), new(size.Width * Any(i, 3), size.Height * Any(i, 4)), reach, life * 0.8);
        }
    }

    /// <summary>Thrown up from the ground in the middle, they fall back to both sides.</summary>
    private static void DrawSparks(DrawingContext context, Size size, double time)
    {
        for (var i = 0; i < 60; i++)
        {
            var life = (time * 0.7 + Any(i, 1)) % 1;
            var place = At(life);
            // The tail is the spark's place 0.03 of a life ago, held at 0 so that a new spark has
            // no tail from below the ground.
            context.DrawLine(new Pen(new SolidColorBrush(Color.FromRgb(255, (byte)(220 - 130 * life), 90), 1 - life), 3, lineCap: PenLineCap.Round),
                At(Math.Max(life - 0.03, 0)), place);

            // In shares of the size: when Any(i, 3) is 0 the spark peaks at 0.36 of its life, 0.29
            // of the height up; near 1 it flies over the top and is clipped.
            Point At(double since) =>
                new(size.Width * (0.5 + (Any(i, 2) - 0.5) * since), size.Height * (1 - (1.6 + 1.6 * Any(i, 3)) * since + 2.2 * since * since));
        }
    }

    internal static void DrawDiamonds(DrawingContext context, Size size, double time)
    {
        const int across = 8;
        var cell = size.Width / across;
        // Counts the row that is cut off at the bottom too: 800 by 450 gives cells of 100 and rows
        // 0 to 4.
        for (var y = 0; y <= size.Height / cell; y++)
        {
            for (var x = 0; x < across; x++)
                Draw(context, diamond, Look.Brush((x + y) % 2 == 0 ? "Accent" : "Muted"), new((x + 0.5) * cell, (y + 0.5) * cell), cell / 2 * (0.5 + 0.5 * Math.Sin(time * 3 - (x + y) * 0.6)), 0);
        }
    }

    private static void Draw(DrawingContext context, Geometry shape, IBrush brush, Point place, double reach, double turn)
    {
        // The shapes reach 1 from their own middle at 0,0, so they are turned and scaled there and
        // moved last. Moved first, they would swing around the corner.
        using (context.PushTransform(Matrix.CreateRotation(turn) * Matrix.CreateScale(reach, reach) * Matrix.CreateTranslation(place.X, place.Y)))
            context.DrawGeometry(brush, null, shape);
    }

    /// <summary>Between 0 and 1, always the same for the same one.</summary>
    private static double Any(int one, int of) => Math.Abs(Math.Sin(one * 12.9898 + of * 78.233) * 43758.5453) % 1;
}
