namespace KEL;

/// <summary>The pictures that the player has given the video channel. They lie in the career's folder.</summary>
internal static class ChannelPictures
{
    public const string Header = "header", Profile = "profile";

    public static string Thumbnail(int video) => "Music Video " + video;

    /// <returns>None while the player has chosen none.</returns>
    public static ImageSource? Load(string name) => PlatformPictures.Load(Place(name));

    public static void Pick(string name, int side, Action done) => PlatformPictures.Pick(() => Place(name), side, _ => done());

    private static string Place(string name) => $"/DuvAvozi/{name}.png";
}
