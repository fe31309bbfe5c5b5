using System.Runtime.CompilerServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>A screen that another one lay over comes back with a new view: what it lists stands where the player left it.</summary>
internal static class Bookmarks
{
    /// <param name="Row">The first in sight, of a list that makes its rows as they are seen: how long it is, it only guesses.</param>
    /// <param name="Part">How much of that row had gone.</param>
    private sealed record Place(double Passed, int Row, double Part);

    private static readonly ConditionalWeakTable<object, Place[]> places = [];

    public static void Leave(object screen, Control view) => Keep(KeyOf(screen, view), view);

    /// <summary>A view turns to something else, which the player may have left before: it goes on where they were.</summary>
    public static void Turn(Page page, object left, object shown)
    {
        Keep(left, page);
        foreach (var list in Lists(page))
            list.ScrollToHome();
        page.Lead.Begin();
        Return(shown, page);
    }

    public static void Return(object screen, Control view)
    {
        var key = KeyOf(screen, view);
        if (places.TryGetValue(key, out var left) && Array.Exists(left, place => place.Passed > 0))
            Dispatcher.UIThread.Post(Stand, DispatcherPriority.Loaded);

        void Stand()
        {
            // The player may have gone on meanwhile.
            if (KeyOf(screen, view) != key)
                return;
            var lists = Lists(view).ToArray();
            // The view shows something else by now.
            if (lists.Length != left.Length)
                return;
            (view as Page ?? view.FindDescendantOfType<Page>())?.Lead.Leave();
            foreach (var (list, place) in lists.Zip(left))
            {
                if (place.Row < 0)
                    list.Offset = list.Offset.WithY(place.Passed);
                else if (Rows(list) is { } rows && place.Row < rows.ItemCount)
                    Begin(list, rows, place);
            }
        }
    }

    private static void Keep(object key, Control view) => places.AddOrUpdate(key, [.. Lists(view).Select(PlaceOf)]);

    private static Place PlaceOf(ScrollViewer list)
    {
        var row = FirstRow(list);
        return new(list.Offset.Y, row, Rows(list)?.ContainerFromIndex(row) is { } first ? list.Offset.Y - first.Bounds.Top : 0);
    }

    private static object KeyOf(object screen, Control view) => (view as Page)?.Shown ?? screen;

    private static void Begin(ScrollViewer list, ItemsControl rows, Place place)
    {
        rows.ScrollIntoView(place.Row);
        if (rows.ContainerFromIndex(place.Row) is { } row)
            list.Offset = list.Offset.WithY(row.Bounds.Top + place.Part);
    }

    private static int FirstRow(ScrollViewer list) => Rows(list) is { } rows
        ? rows.GetRealizedContainers().Where(row => row.Bounds.Bottom > list.Offset.Y).Select(rows.IndexFromContainer).DefaultIfEmpty(-1).Min()
        : -1;

    private static ItemsControl? Rows(ScrollViewer list) => list.TemplatedParent as ListBox;

    private static IEnumerable<ScrollViewer> Lists(Control view) => view.GetVisualDescendants().OfType<ScrollViewer>().Where(list =>
        list is { IsEffectivelyVisible: true, TemplatedParent: not TextBox, VerticalScrollBarVisibility: not ScrollBarVisibility.Disabled } and not KeptScroll);
}
