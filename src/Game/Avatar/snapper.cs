namespace KEL;

/// <summary>Takes pictures of the player's own figure.</summary>
public static class snapper
{
    /// <param name="filepath">Where the picture is kept.</param>
    /// <param name="isProfile">It becomes the player's face everywhere.</param>
    /// <param name="snap">The player's album gets a copy.</param>
    [Later] public static void CreateProfilePicture(string filepath, bool isProfile, bool snap) { }
}
