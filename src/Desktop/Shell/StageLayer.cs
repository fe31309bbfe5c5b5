using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Transformation;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// What lies behind the column of a wide window. Pages bring it: the one in front goes before those behind it, and the
/// career's own room and figures are there whenever no page brings any. Before the first scene it shows lamps.
/// </summary>
internal sealed class StageLayer : Panel
{
    /// <summary>How far down the career's figures reach.</summary>
    private const double Shade = 190;

    private readonly List<OnStage> players = [];
    private readonly Backdrop lamps = new() { Lamps = "#FF3D9A #FFFFFF #6A4DFF", Floor = 0.33 };
    private readonly Panel scenes = new()
    {
        Transitions = [new TransformOperationsTransition
        {
            Property = RenderTransformProperty, Duration = TimeSpan.FromMilliseconds(250), Easing = new CubicEaseOut()
        }]
    };
    private readonly Dusk dusk = new();

    /// <summary>Below the career's figures, where a scene is busy or bright.</summary>
    private readonly Border shade = new()
    {
        VerticalAlignment = Avalonia.Layout.VerticalAlignment.Top, Opacity = 0.85,
        Background = new LinearGradientBrush
        {
            StartPoint = RelativePoint.TopLeft, EndPoint = new RelativePoint(0, 1, RelativeUnit.Relative),
            GradientStops =
            [
                new(Look.Color("Ink"), 0), new(Look.Color("Ink"), 0.3), new(new Color(0, Look.Color("Ink").R, Look.Color("Ink").G, Look.Color("Ink").B), 1)
            ]
        }
    };

    private readonly Panel beside = new();
    private bool hasCareer;
    private OnStage? shown;
    private (OnStage? Scene, bool IsReady) kept;

    public StageLayer()
    {
        Children.AddRange([lamps, scenes, shade, dusk, beside]);
        IsVisible = false;

        // The stage stands still while things move in the column over it.
        CacheMode = new BitmapCache();
    }

    public void Enter(OnStage player)
    {
        players.Add(player);
        this.FindAncestorOfType<Layers>()?.Change();
    }

    public void Leave(OnStage player)
    {
        players.Remove(player);
        // A page that goes may come back at once, in another place: its figure waits for that.
        Dispatcher.UIThread.Post(() =>
        {
            if (players.Contains(player))
                return;
            // What is seen stays until the next scene is there; nobody else may tell that it can go.
            if (player == shown)
                this.FindAncestorOfType<Layers>()?.Change();
            else
                player.MoveTo(null);
        });
    }

    /// <param name="open">The screens, the one in front last.</param>
    /// <param name="isBroad">The page in front leaves less room.</param>
    public void Follow(bool isWide, Control[] open, bool isBroad)
    {
        IsVisible = isWide;
        foreach (var player in players)
            player.MoveTo(!isWide ? null : player.IsBeside ? beside : scenes);
        hasCareer = GameManager.isGameActive && (hasCareer || open.Any(IsHome));
        var before = shown;
        if (!isWide)
        {
            shown = null;
            Clear(before);
            return;
        }
        var (scene, figures) = (Front(open, isBeside: false), Front(open, isBeside: true));
        // The scene before stays until the next page has brought its own, and that has its pictures.
        shown = scene is null or Stage { IsReady: false } && before?.Own?.Parent == scenes ? before : scene;
        if (shown != before)
            Clear(before);
        // A broad page's scene leaves no room for them, whatever is in front of it; nor does a full one that is about to leave.
        if (figures is not null && IsRoom(figures) && (isBroad || scene is Stage { IsFull: true } || shown is Stage { IsFull: true } || scene?.FindAncestorOfType<Page>() is { IsBroad: true }))
            figures = null;
        foreach (var player in players)
        {
            player.Own!.IsVisible = player == scene || player == shown || player == figures
                || player.IsTool && open is [.., var page] && page.IsVisualAncestorOf(player);
            player.Own.ZIndex = player == shown ? 1 : 0;
        }
        // What was kept while the new scene couldn't be seen would stay.
        if (kept != (shown, shown is Stage { IsReady: true }))
            (kept, CacheMode) = ((shown, shown is Stage { IsReady: true }), new BitmapCache());
        lamps.IsVisible = shown is null;
        shade.IsVisible = figures is not null && IsRoom(figures) && shown is not null && !IsRoom(shown);
        dusk.IsVisible = shown is not null and not Stage { IsWhole: true };
        var isAtHome = open is [.., var top] && IsHome(top);
        beside.IsHitTestVisible = isAtHome || figures is not null && !IsRoom(figures);
        if (TopLevel.GetTopLevel(this) is { } window)
        {
            window.Classes.Set("away", !isAtHome);
            window.Classes.Set("broad", isBroad);
        }
        scenes.RenderTransform = isBroad ? TransformOperations.Parse($"translateX({-Column.Aside(Bounds.Size)}px)")
            : TransformOperations.Identity;
    }

    protected override Size MeasureOverride(Size room)
    {
        var zoom = Column.Zoom(room);
        shade.Height = Shade * zoom;
        Column.Enlarge(beside, zoom);
        base.MeasureOverride(room);
        beside.Measure(room.WithWidth(Column.In(room).Left) / zoom);
        return room;
    }

    protected override Size ArrangeOverride(Size size)
    {
        base.ArrangeOverride(size);
        lamps.Centre = Column.In(size).Left / 2 / Math.Max(size.Width, 1);
        beside.Arrange(new Rect(size.WithWidth(Column.In(size).Left) / Column.Zoom(size)));
        return size;
    }

    private OnStage? Front(Control[] screens, bool isBeside)
    {
        var able = players.FindAll(player => player.IsBeside == isBeside && player is { IsTool: false } and not Stage { Place: null or "" });
        foreach (var screen in screens.Reverse())
        {
            var here = able.FindAll(player => !IsRoom(player) && screen.IsVisualAncestorOf(player));
            // A page without a scene keeps that of the page before it in the same view.
            if ((here.FindLast(player => player.FindAncestorOfType<Page>() is not { IsVisible: false }) ?? here.Find(player => player == shown) ?? (here is [var only] ? only : null)) is { } front)
                return front;
        }
        return hasCareer ? able.Find(IsRoom) : null;
    }

    /// <summary>Gives a page that has gone its scene back.</summary>
    private void Clear(OnStage? player)
    {
        if (player is not null && !players.Contains(player))
            player.MoveTo(null);
    }

    private static bool IsRoom(OnStage player) => IsHome(player.FindAncestorOfType<Slot>());

    internal static bool IsHome(Control? screen) => screen is Slot { Model: HomeScreen };
}
