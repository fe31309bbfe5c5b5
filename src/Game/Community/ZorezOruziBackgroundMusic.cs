namespace KEL;

/// <summary>The radio: new releases of the platform, softly, while a career is played.</summary>
public static class ZorezOruziBackgroundMusic
{
    /// <summary>The player wants no radio for now.</summary>
    [Later] public static void DismissForSession() { }
}
