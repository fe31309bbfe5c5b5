using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>Presses what a curious player would press on a screen and on those behind it, and shows each kind of screen once or twice.</summary>
/// <param name="show">Gets the way to a screen, door by door.</param>
/// <param name="deepest">Behind so many doors nothing more is pressed.</param>
public sealed class Explorer(Player player, Action<string> show, int deepest = 4)
{
    private const int MostOfAKind = 2, MostInAList = 12;

    /// <summary>What leads back, asks for a decision or can't be undone.</summary>
    private static readonly string[] passed =
    [
        "Back", "Close", "Cancel", "OK", "Not now", "Home", "World", "Your career: Artist", "Full screen", "Delete", "Delete Save", "Main Menu", "Quit", "Save"
    ];

    private readonly Dictionary<string, int> seen = [];
    private readonly HashSet<string> pressed = [];
    private readonly Stack<string> open = [];

    /// <summary>By Escape. Settings that were changed ask whether to leave them.</summary>
    public void GoHome()
    {
        for (var step = 0; step < 8 && Top()?.DataContext is not HomeScreen; step++)
        {
            if (player.IsOffered("Leave"))
                player.Press("Leave");
            else
                player.Strike(Key.Escape);
        }
    }

    /// <summary>From the screen that is open now; it is open again afterwards, or home is.</summary>
    public void Explore(string way, int depth = 1)
    {
        if (Top() is not { } screen)
            return;
        var kind = NameOf(screen);
        var known = seen[kind] = seen.GetValueOrDefault(kind) + 1;
        if (known > MostOfAKind)
            return;
        show(way);
        if (depth > deepest || known > 1)
            return;
        open.Push(kind);
        PressAll(screen, kind, way, depth);
        open.Pop();
    }

    private void PressAll(Control screen, string kind, string way, int depth)
    {
        foreach (var caption in Choices(screen))
        {
            if (Find(screen, caption) is not { } button || !pressed.Add(kind + caption))
                continue;
            button.BringIntoView();
            player.Rest();
            if (!Click(button))
                continue;
            var next = Top();
            if (GameManager.currentState == GameManager.State.Loading)
            {
                player.PlayUntilHome();
                return;
            }
            if (next is null or { DataContext: HomeScreen })
                return;
            if (NameOf(next) == kind)
                ShowPart(way, button, caption);
            else if (open.Contains(NameOf(next)))
                return;
            else
                Explore($"{way}-{caption}", depth + 1);
            // A screen that is shown again may have been drawn anew.
            for (var step = 0; step < 4 && !IsBack(); step++)
                player.Strike(Key.Escape);
            if (!IsBack())
                return;
            screen = Top()!;

            bool IsBack() => Top() is { } front && NameOf(front) == kind;
        }
    }

    /// <summary>The screen or card that nothing covers.</summary>
    public Control? Top()
    {
        var view = player.Window.GetVisualDescendants().OfType<Slot>()
            .LastOrDefault(slot => slot.View is { IsVisible: true } && slot.IsEffectivelyVisible)?.View;
        return view?.GetVisualDescendants().OfType<Desktop.Page>().LastOrDefault(page => page.IsEffectivelyVisible) ?? view;
    }

    private void ShowPart(string way, Button button, string caption)
    {
        if (button.Classes.Contains("segment") || button.Classes.Contains("tab") || button.Classes.Contains("chip"))
            show($"{way}-{caption}");
    }

    private bool Click(Button button)
    {
        var place = button.TranslatePoint(new Point(button.Bounds.Width / 2, button.Bounds.Height / 2), player.Window) ?? default;
        if (player.Window.InputHitTest(place) is not Visual hit || hit != button && !button.IsVisualAncestorOf(hit))
            return false;
        player.Window.MouseDown(place, MouseButton.Left);
        player.Window.MouseUp(place, MouseButton.Left);
        player.Window.MouseMove(new Point(1, 1));
        player.Rest();
        return true;
    }

    /// <summary>Of a long list only the first row; the main action comes last.</summary>
    private static List<string> Choices(Control screen) =>
        [.. screen.GetVisualDescendants().OfType<Button>()
            .Where(button => button is { IsEffectivelyVisible: true, IsEffectivelyEnabled: true }
                && !button.Classes.Contains("danger") && CaptionOf(button) is { Length: > 0 } caption && !passed.Contains(caption))
            .GroupBy(button => (object?)button.FindAncestorOfType<ItemsControl>() ?? button)
            .SelectMany(list => list.Take(list.Key is ListBox || list.Count() > MostInAList ? 1 : MostInAList))
            .OrderBy(button => button.Classes.Contains("main")).Select(CaptionOf).OfType<string>().Distinct()];

    private static Button? Find(Control screen, string caption) =>
        screen.GetVisualDescendants().OfType<Button>().FirstOrDefault(button => button.IsEffectivelyVisible && CaptionOf(button) == caption);

    private static string NameOf(Control screen) => screen.DataContext?.GetType().Name + (screen.Parent as Panel)?.Children.IndexOf(screen);

    private static string? CaptionOf(Button button) =>
        AutomationProperties.GetName(button) ?? (button as Row)?.Title ?? (button as PickRow)?.Label ?? button.Content as string;
}
