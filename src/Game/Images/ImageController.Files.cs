namespace KEL;

/// <summary>Where the player's pictures lie in the career's folder.</summary>
public static partial class ImageController
{
    public const string Cover = "Cover", MerchLogo = "Add Merch Logo";

    /// <summary>The player's face.</summary>
    public static string ProfilePath => PathOf("Default/profile.png");

    public static void createDefaultDirectories() => CreateFolder("Default");

    /// <param name="file">Its folder and name within the career's folder.</param>
    public static string PathOf(string file) => $"{GameManager.GetSaveSlotDirectoryPath(0)}/{file}";

    /// <summary>
    /// What has no name of its own gets a new one, in a folder named by its key. That one has no extension yet, as it may be a moving
    /// picture. None for what can only be shown.
    /// </summary>
    private static string? FileOf(string key, Asked asked) => (key, asked) switch
    {
        (Cover, _) => $"Covers/{ReleaseInfov2.CoverId}.png",
        ("Merch_Thumbnail", _) => $"Merch/{CurrThumbnail}.png",
        ("Vediza_Header", _) => "Vediza/header.png",
        ("Vediza_Profile", not Asked.ForItsPath) or ("Vediza", Asked.ForItsPath) => "Vediza/profile.png",
        ("Vediza_Post", not Asked.ToShow) => $"Vediza/{Guid.NewGuid()}",
        ("DuvAvozi_Header", Asked.ToShow) => "DuvAvozi/header.png",
        ("DuvAvozi_Profile", Asked.ToShow) => "DuvAvozi/profile.png",
        ("DuvAvozi_Thumbnail", Asked.ToShow) => "DuvAvozi/" + CurrThumbnail,
        ("Webstore_Header", Asked.ToShow) => "Merch/header.png",
        ("Webstore_BG", Asked.ToShow) => "Merch/background.png",
        (_, Asked.ToShow) => null,
        _ => $"{key}/{Guid.NewGuid()}"
    };

    private static void CreateFolder(string name)
    {
        GameManager.EnsureSaveSlotDirectoryExists(GameManager.savefileNum);
        Directory.CreateDirectory(PathOf(name));
    }
}
