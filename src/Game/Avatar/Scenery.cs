namespace KEL;

/// <summary>How the player's figure stands at home.</summary>
public static class Scenery
{
    static Scenery() => GameManager.OnLeaveCareer(() => selectedBreathingPose = null);

    /// <summary>What the player has chosen; until they leave the career.</summary>
    public static string? selectedBreathingPose { get; private set; }

    private static string[] Poses => Figures.Plan?.Lists["homeStandingBreathingPoses"] ?? [];

    /// <summary>How the player stands at home. Until they choose, one hand rests on the hip.</summary>
    public static string HomePose => selectedBreathingPose ?? Poses.ElementAtOrDefault(1) ?? "";

    /// <summary>The player comes back from wherever they posed.</summary>
    public static void RestoreHomeBreathingPose()
    {
        if (HomeScreen.instance is { } home)
            home.GameView.Pose = HomePose;
    }

    /// <summary>The player goes to where they are dressed.</summary>
    public static void SendSignal() => UIMaster.OnShowCharacterScreen();

    /// <summary>Another way of standing at home, in turn.</summary>
    public static void CycleHomeCharacterBreathingPose()
    {
        if (!GameManager.ShouldUseStaticCharacterPortraitInMenus && GameManager.isGameActive)
            CyclePreviewCharacterBreathingPose();
    }

    /// <summary>Another way of standing, in turn, wherever the figure is looked at.</summary>
    public static void CyclePreviewCharacterBreathingPose()
    {
        if (Poses is not { Length: > 0 } poses)
            return;
        selectedBreathingPose = poses[(Array.IndexOf(poses, HomePose) + 1) % poses.Length];
        RestoreHomeBreathingPose();
    }
}
