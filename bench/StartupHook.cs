/// <summary>The runtime calls it before the game's own beginning, when the bench has started the game.</summary>
internal static class StartupHook
{
    public static void Initialize() => _ = Task.Run(KEL.Bench.Window.Watch);
}
