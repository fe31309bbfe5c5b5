using System.Collections;

namespace KEL;

/// <summary>Runs routines for view models, which are no scene components.</summary>
public static class XamlRoutineRunner
{
    private sealed class HostBehaviour : SceneComponent;

    private static HostBehaviour? host { get => field.OrNone(); set; }

    public static Routine? Start(IEnumerator? routine)
    {
        if (routine is null)
            return null;
        host ??= Scene.Ensure<HostBehaviour>("RoutineHost");
        return host.Run(routine);
    }
}
