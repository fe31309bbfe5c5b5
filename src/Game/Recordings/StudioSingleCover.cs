namespace KEL;

/// <summary>The cover that a song was given in the song studio.</summary>
public static class StudioSingleCover
{
    /// <summary>Gives it to a single that has none.</summary>
    /// <param name="completed">Runs once the file is there.</param>
    [Later] public static void Inherit(int discId, Action? completed) { }
}
