namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Presenters;
using Avalonia.Controls.Primitives;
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

    /// <summary>A lower list than this share of the page is one of its parts.</summary>
    private const double Part = 0.3;

    private readonly Page page;
    private readonly Control? scene, under, top;
    private readonly ScrollViewer? whole;
    private readonly Dictionary<Control, TranslateTransform> moved = [];
    private TextBlock? title;
    private ScrollViewer? list;
    private double room;

    public Lead(Page page, INameScope parts)
    {
        (this.page, scene, under) = (page, parts.Find<Control>("PART_Scene"), parts.Find<Control>("PART_Under"));
        (top, whole) = (parts.Find<Control>("Top"), parts.Find<ScrollViewer>("PART_Scroll"));
        page.AddHandler(ScrollViewer.ScrollChangedEvent, (_, _) => Follow());
        // Another list of the page may have come to the front.
        page.LayoutUpdated += (_, _) =>
        {
            if (room > 0 && !IsMain(list))
                Follow();
        };
    }

    /// <summary>As much of what it scrolls is room for a scene.</summary>
    public static double Of(ScrollViewer viewer) => viewer.Presenter is { } inside ? inside.Padding.Top - viewer.Padding.Top : 0;

    public void Give(double height)
    {
        room = height;
        if (room > 0 || list is not null)
            Follow();
    }

    private void Follow()
    {
        if (room == 0)
        {
            Take(null);
            return;
        }
        if (!IsMain(list))
            Take(page.GetVisualDescendants().OfType<ScrollViewer>().Where(IsMain).MaxBy(viewer => viewer.Bounds.Height) ?? whole);
        if (list?.Presenter is not { } inside)
            return;
        inside.Padding = list.Padding + new Thickness(0, room, 0, 0);
        var passed = Math.Max(list.Offset.Y, 0);
        var left = Math.Max(room - passed, 0);
        Move(scene, -passed);
        Move(under, left);
        Lower(left);
        for (Visual on = list; on.GetVisualParent() is { } around and not Ample; on = around)
        {
            foreach (var part in around is Panel ? around.GetVisualChildren().OfType<Control>().Where(part => part != on && part.Bounds.Top <= on.Bounds.Top) : [])
                Move(part, part is Notice ? Math.Clamp(around.Bounds.Height - part.Bounds.Bottom, left / 2, left) : left);
        }
    }

    private bool IsMain(ScrollViewer? viewer) =>
        viewer is { IsEffectivelyVisible: true, VerticalScrollBarVisibility: not ScrollBarVisibility.Disabled, TemplatedParent: not TextBox } && viewer.IsAttachedToVisualTree() && viewer.Bounds.Height > page.Bounds.Height * Part;

    /// <summary>Puts everything back around the list before. What doesn't scroll just stands below the scene.</summary>
    private void Take(ScrollViewer? next)
    {
        if (next == list)
            return;
        list?.Presenter?.ClearValue(ContentPresenter.PaddingProperty);
        foreach (var place in moved.Values)
            place.Y = 0;
        Lower(0);
        list = next;
    }

    /// <summary>The title.</summary>
    private void Lower(double by)
    {
        title ??= top?.GetVisualDescendants().OfType<TextBlock>().FirstOrDefault(text => text.TemplatedParent == top);
        if (title is null)
            return;
        var size = by == 0 ? 1 : 1 + Math.Clamp((page.Bounds.Width - 2 * Edge) / Math.Max(title.Bounds.Width, 1) - 1, 0, Larger) * by / room;
        title.RenderTransform = by == 0 ? null : new MatrixTransform(Matrix.CreateScale(size, size) * Matrix.CreateTranslation(0, by));
    }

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
