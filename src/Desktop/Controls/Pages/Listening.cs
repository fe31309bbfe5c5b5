using Avalonia;

namespace KEL.Desktop;

/// <summary>How a view listens to what outlives it: only while it is in the window. What still called it later would keep its whole page in memory.</summary>
internal static class Listening
{
    public static void WhileOpen(this Visual view, Action begin, Action end)
    {
        view.AttachedToVisualTree += (_, _) => begin();
        view.DetachedFromVisualTree += (_, _) => end();
    }
}
