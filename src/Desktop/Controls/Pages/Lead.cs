namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Presenters;
using Avalonia.Controls.Primitives;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.VisualTree;

/// <summary>
/// A scene that leads into a page of a narrow window. It stands above what the page scrolls and goes up with its first lines.
/// The title lies at the scene's foot, and goes up with what is below it as far as the way back.
/// </summary>
internal sealed class Lead
{
    /// <summary>How much larger the title is below the scene, as far as the window lets it.</summary>
    private const double Larger = 0.3, Edge = 20;

    /// <summary>A list of rows reaches a little over what stands above it.</summary>
    private const double Overlap = 4;

    /// <summary>In a lower window a word would lie over what stands below it.</summary>
    private const double Least = 700;

    private readonly Page page;
    private readonly Control? scene, under, top;
    private readonly Dictionary<Control, TranslateTransform> moved = [];
    private TextBlock? title;
    private ScrollViewer? list;
    private double room;
    private bool isOn;

    public Lead(Page page, INameScope parts)
    {
        (this.page, scene, under, top) = (page, parts.Find<Control>("PART_Scene"), parts.Find<Control>("PART_Under"), parts.Find<Control>("Top"));
        page.AddHandler(ScrollViewer.ScrollChangedEvent, (_, _) => Follow());
        page.AddHandler(Control.RequestBringIntoViewEvent, (_, wish) => Bring(wish), handledEventsToo: true);
        // Another list of the page may have come to the front.
        page.LayoutUpdated += (_, _) =>
        {
            if (room > 0 && page.IsEffectivelyVisible && !IsSeen(list))
                Follow();
        };
    }

    /// <summary>As much of what it scrolls is room for a scene.</summary>
    public static double Of(ScrollViewer viewer) => viewer.Presenter is { } inside ? inside.Padding.Top - viewer.Padding.Top : 0;

    public void Give(double height)
    {
        room = height;
        Follow();
    }

    private void Follow()
    {
        if (room == 0 && !isOn)
            return;
        if (room == 0 || !IsSeen(list))
        {
            PutBack();
            list = Lists().FirstOrDefault(IsSeen);
        }
        isOn = room > 0;
        if (!isOn)
            return;
        if (list?.Presenter is not { } inside)
        {
            Stay();
            return;
        }
        inside.Padding = list.Padding + new Thickness(0, room, 0, 0);
        var passed = Math.Max(list.Offset.Y, 0);
        var left = Math.Max(room - passed, 0);
        Move(scene, -passed);
        Move(under, left);
        MoveTitle(left);
        MoveAbove(list, left);
    }

    /// <summary>What the page holds above a part of it.</summary>
    private void MoveAbove(Visual part, double left)
    {
        for (var on = part; on.GetVisualParent() is { } around and not Ample; on = around)
        {
            foreach (var near in around is Panel ? around.GetVisualChildren().OfType<Control>().Where(near => near != on && (near is Notice || near.Bounds.Top <= on.Bounds.Top + Overlap)) : [])
                Move(near, near is Notice { VerticalAlignment: not VerticalAlignment.Top } ? left / 2 : left);
        }
    }

    /// <summary>Nothing scrolls. Below the scene there is room for a word that there is nothing yet, but for nothing larger.</summary>
    private void Stay()
    {
        Notice[] notices = page.Bounds.Height < Least ? [] : [.. page.GetVisualDescendants().OfType<Notice>().Where(notice => notice.IsEffectivelyVisible)];
        scene?.Opacity = notices.Length > 0 ? 1 : 0;
        if (notices.Length == 0)
            return;
        Move(under, room);
        MoveTitle(room);
        foreach (var notice in notices)
        {
            MoveAbove(notice, room);
            Move(notice, room);
        }
    }

    private void MoveTitle(double left)
    {
        title ??= top?.GetVisualDescendants().OfType<TextBlock>().FirstOrDefault(text => text.TemplatedParent == top);
        if (title is null)
            return;
        var size = 1 + Math.Clamp((page.Bounds.Width - 2 * Edge) / Math.Max(title.Bounds.Width, 1) - 1, 0, Larger) * left / room;
        title.RenderTransform = left > 0 ? new MatrixTransform(Matrix.CreateScale(size, size) * Matrix.CreateTranslation(0, left)) : null;
    }

    /// <summary>The list itself doesn't count the room above it, and would leave what is wanted so far beside its view.</summary>
    private void Bring(RequestBringIntoViewEventArgs wish)
    {
        if (room == 0 || list?.Presenter?.Child is not { } inside || wish.TargetObject is not { } wanted || !inside.IsVisualAncestorOf(wanted) || wanted.TransformToVisual(inside) is not { } way)
            return;
        var place = wish.TargetRect.TransformToAABB(way).Translate(new Vector(0, room));
        var from = Math.Min(Math.Max(list.Offset.Y, place.Bottom - list.Viewport.Height), place.Top);
        // A value of its own would come back with the next layout.
        list.SetCurrentValue(ScrollViewer.OffsetProperty, list.Offset.WithY(from));
    }

    /// <summary>Everything stands where the page has it; the next list may have other things above it.</summary>
    private void PutBack()
    {
        foreach (var place in moved.Values)
            place.Y = 0;
        list?.Presenter?.ClearValue(ContentPresenter.PaddingProperty);
        title?.RenderTransform = null;
        scene?.Opacity = 1;
    }

    /// <summary>What another part has taken the place of would still call itself visible.</summary>
    private static bool IsSeen(ScrollViewer? viewer) => viewer is { IsEffectivelyVisible: true } && viewer.IsAttachedToVisualTree();

    private IEnumerable<ScrollViewer> Lists() => page.GetVisualDescendants().OfType<ScrollViewer>().Where(viewer => viewer is { VerticalScrollBarVisibility: not ScrollBarVisibility.Disabled, TemplatedParent: not TextBox });

    private void Move(Control? part, double by)
    {
        if (part is null)
            return;
        if (!moved.TryGetValue(part, out var place))
        {
            if (by == 0)
                return;
            part.RenderTransform = moved[part] = place = new TranslateTransform();
            // What it comes to lie over is pressed through it otherwise.
            part.ZIndex = part == scene ? 0 : 1;
        }
        place.Y = by;
    }
}
