/*
 * Moves each element's Presence towards 1 or 0 by a share per Step, then hands the fade's callback
 * to Loop. Start, Stop and Clear only change the list that Step walks.
 */
namespace KEL.Engine;

/// <summary>Fades popups and views in and out, on real time.</summary>
internal static class Fading
{
    private sealed record Fade(UiElement Element, bool In, int NotBefore, Action Done);

    private static readonly List<Fade> running = [];

    public static bool IsRunning => running.Count > 0;

    /// <summary>Turns round a fade that still runs. It takes one frame at least.</summary>
    public static void Start(UiElement element, bool @in, Action done)
    {
        // Presence stays where the dropped fade left it, so the new one goes on from there; the
        // dropped one's Done isn't called.
        Stop(element);
        element.IsLeaving = !@in;
        running.Add(new Fade(element, @in, FrameClock.Frame + 1, done));
    }

    public static void Stop(UiElement element) => running.RemoveAll(fade => fade.Element == element);

    public static void Step()
    {
        // With a Fade of 0.5 and a delta of 0.1, Presence moves by 0.2.
        var part = Popups.Fade > 0 ? FrameClock.RealDelta / Popups.Fade : 1;
        // Walks a copy, because finished fades leave the list meanwhile.
        foreach (var fade in running.ToArray())
        {
            if (fade.NotBefore > FrameClock.Frame || !running.Contains(fade))
                continue;
            var presence = fade.Element.Presence + (fade.In ? part : -part);
            fade.Element.Presence = Math.Clamp(presence, 0, 1);
            if (fade.In ? presence >= 1 : presence <= 0)
            {
                running.Remove(fade);
                Loop.Call(fade.Done);
            }
        }
    }

    public static void Clear() => running.Clear();
}
