using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using Avalonia.Rendering.Composition;

namespace KEL.Desktop;

/// <summary>What scrolls fades out where it goes on, so that nothing is cut by what stands above or below it.</summary>
public static class Edges
{
    /// <summary>How far from an edge the fading begins; 0 cuts hard.</summary>
    public static readonly AttachedProperty<double> FadeProperty = AvaloniaProperty.RegisterAttached<ScrollViewer, double>("Fade", typeof(Edges));

    /// <summary>What lies behind, where that is one colour: drawing it over the edges costs far less than fading all that scrolls.</summary>
    public static readonly AttachedProperty<IBrush?> GroundProperty =
        AvaloniaProperty.RegisterAttached<Control, IBrush?>("Ground", typeof(Edges), inherits: true);

    private static readonly AttachedProperty<CompositionCustomVisual?> ShadeProperty =
        AvaloniaProperty.RegisterAttached<ScrollViewer, CompositionCustomVisual?>("Shade", typeof(Edges));

    /// <summary>A list of this height has an arrow at its foot as long as it goes on; a lower one is seen to go on anyway.</summary>
    private const double TallList = 300, TallInLowWindow = 200;

    private static readonly ImmutablePen arrow = new(new ImmutableSolidColorBrush(Colors.White, 0.55), 2, lineCap: PenLineCap.Round);

    static Edges()
    {
        foreach (var property in new AvaloniaProperty[] { FadeProperty, GroundProperty, ScrollViewer.OffsetProperty, ScrollViewer.ExtentProperty, ScrollViewer.ViewportProperty })
            property.Changed.AddClassHandler<ScrollViewer>((viewer, _) => Draw(viewer));
    }

    public static double GetFade(ScrollViewer on) => on.GetValue(FadeProperty);
    public static void SetFade(ScrollViewer on, double value) => on.SetValue(FadeProperty, value);
    public static IBrush? GetGround(Control on) => on.GetValue(GroundProperty);
    public static void SetGround(Control on, IBrush? value) => on.SetValue(GroundProperty, value);

    private static void Draw(ScrollViewer viewer)
    {
        if (viewer.Presenter is not { } content)
            return;
        var (fade, isAcross) = (GetFade(viewer), viewer.Extent.Width > viewer.Viewport.Width + 1);
        var (before, room, whole) = isAcross
            ? (viewer.Offset.X, viewer.Viewport.Width, viewer.Extent.Width)
            : (viewer.Offset.Y, viewer.Viewport.Height, viewer.Extent.Height);
        var tall = TopLevel.GetTopLevel(viewer)?.Classes.Contains("low") == true ? TallInLowWindow : TallList;
        var edge = new Edge(Hidden(before, fade), Hidden(whole - room - before, fade), viewer.Viewport, fade, isAcross, HasArrow: !isAcross && room > tall);
        if (room < 3 * fade)
            edge = edge with { First = 0, Last = 0 };
        var ground = (GetGround(viewer) as ISolidColorBrush)?.Color;
        Cover(viewer, edge, ground);
        if (ground is not null || edge is { First: 0, Last: 0 })
            content.OpacityMask = null;
        else if (content.OpacityMask is not Mask mask || mask.Edge != edge)
            content.OpacityMask = new Mask(edge);
    }

    /// <summary>How much of the outermost line is gone: the more lies behind it.</summary>
    private static double Hidden(double behind, double fade) => fade > 0 ? Math.Round(Math.Clamp(behind / fade, 0, 1), 1) : 0;

    private static void Cover(ScrollViewer viewer, Edge edge, Color? ground)
    {
        var shade = viewer.GetValue(ShadeProperty);
        if (shade is null)
        {
            if (ground is null || edge is { First: 0, Last: 0 } || ElementComposition.GetElementVisual(viewer)?.Compositor is not { } compositor)
                return;
            viewer.SetValue(ShadeProperty, shade = compositor.CreateCustomVisual(new Shade()));
            ElementComposition.SetElementChildVisual(viewer, shade);
        }
        shade.Size = new Vector(edge.Room.Width, edge.Room.Height);
        shade.SendHandlerMessage((edge, ground));
    }

    /// <param name="First">How much is gone at the start, 0 to 1.</param>
    /// <param name="Last">How much is gone at the end.</param>
    private readonly record struct Edge(double First, double Last, Size Room, double Fade, bool IsAcross, bool HasArrow)
    {
        public RelativePoint End => new(IsAcross ? 1 : 0, IsAcross ? 0 : 1, RelativeUnit.Relative);
    }

    private sealed class Mask(Edge edge) : ImmutableLinearGradientBrush(Stops(edge), startPoint: RelativePoint.TopLeft, endPoint: edge.End)
    {
        public Edge Edge => edge;

        private static ImmutableGradientStop[] Stops(Edge edge)
        {
            var share = edge.Fade / (edge.IsAcross ? edge.Room.Width : edge.Room.Height);
            return
            [
                new(0, Faded(Colors.White, 1 - edge.First)), new(share, Colors.White),
                new(1 - share, Colors.White), new(1, Faded(Colors.White, 1 - edge.Last))
            ];
        }
    }

    /// <summary>Lies over the viewer and draws the ground across its edges.</summary>
    private sealed class Shade : CompositionCustomVisualHandler
    {
        private (Edge Edge, Color? Ground) now;

        public override void OnMessage(object message)
        {
            if (message is not ValueTuple<Edge, Color?> next || next == now)
                return;
            now = next;
            Invalidate();
        }

        public override void OnRender(ImmediateDrawingContext context)
        {
            if (now is not (var edge, { } ground))
                return;
            var (along, across) = edge.IsAcross ? (new Size(edge.Fade, edge.Room.Height), new Point(edge.Room.Width - edge.Fade, 0))
                : (new Size(edge.Room.Width, edge.Fade), new Point(0, edge.Room.Height - edge.Fade));
            if (edge.First > 0)
                context.FillRectangle(Fall(Faded(ground, edge.First), Faded(ground, 0)), new Rect(along));
            if (edge.Last > 0)
                context.FillRectangle(Fall(Faded(ground, 0), Faded(ground, edge.Last)), new Rect(across, along));
            if (edge is { Last: 1, HasArrow: true })
                Point(context, new Point(edge.Room.Width / 2, edge.Room.Height - 5));

            ImmutableLinearGradientBrush Fall(Color from, Color to) => new([new(0, from), new(1, to)], startPoint: RelativePoint.TopLeft, endPoint: edge.End);
        }
    }

    /// <summary>Draws an arrow that says that more lies below.</summary>
    private static void Point(ImmediateDrawingContext context, Point tip)
    {
        context.DrawLine(arrow, tip + new Point(-6, -5), tip);
        context.DrawLine(arrow, tip, tip + new Point(6, -5));
    }

    private static Color Faded(Color color, double opacity) => new((byte)(255 * opacity), color.R, color.G, color.B);
}
