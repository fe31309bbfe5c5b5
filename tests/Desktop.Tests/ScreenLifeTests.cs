/*
 * Opens and closes the same screens three times, then checks through weak references that the
 * closed ones can be collected. The references are gathered in a method of their own, so the test
 * itself holds no control, and survivors are counted by the type name of their data context.
 */
namespace KEL.Desktop.Tests;

using System.Runtime.CompilerServices;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

public class ScreenLifeTests
{
    /// <summary>What a closed screen leaves behind would grow with every week.</summary>
    [AvaloniaFact]
    public void ClosedScreensAreForgotten()
    {
        using var player = new Player();
        player.StartCareer();
        var screens = Enumerable.Range(0, 3).SelectMany(_ => OpenAndClose(player)).ToList();
        // Three rounds with three notes each; without this check an empty list would pass the
        // test.
        Assert.True(screens.Count >= 9);
        // Objects with finalizers are freed only by a collection after these have run, so one
        // round wouldn't do.
        for (var frame = 0; frame < 5; frame++)
        {
            player.Rest();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        var alive = screens.Where(screen => screen.Control.IsAlive).Select(screen => screen.Name).GroupBy(name => name).Select(group => $"{group.Count()} {group.Key}");

        // The last one of a kind may still be held by an animation or a focus.
        Assert.DoesNotContain(alive, text => !text.StartsWith("1 "));
    }

    /// <summary>
    /// Inlined, its locals could become part of the test's frame and keep controls alive during the
    /// collections.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<(string Name, WeakReference Control)> OpenAndClose(Player player)
    {
        var screens = new List<(string, WeakReference)>();
        player.Press("Plan your week");
        Note();
        player.Press("Back");
        player.Press("Profile");
        player.Press("Band");
        Note();
        player.Press("Back");
        player.Press("Settings");
        player.Press("Game Settings");
        Note();
        player.Press("Cancel");
        player.Press("Home");
        return screens;

        // AddRange runs the query at once, while the screen is still open. Only the name and a
        // weak reference are kept, since a strong one to the control would spoil the result.
        void Note() => screens.AddRange(player.Window.GetVisualDescendants().OfType<Control>()
            .Where(control => control is Desktop.Page or DialogCard && control.IsEffectivelyVisible)
            .Select(control => (control.DataContext!.GetType().Name, new WeakReference(control))));
    }
}
