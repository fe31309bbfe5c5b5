namespace KEL;

/// <summary>The pictures that the player has chosen for the platforms. They lie in the career's folder, so they move with it.</summary>
public static class PlatformPictures
{
    public const int Side = 400;

    private static string Folder => GameManager.GetSaveSlotDirectoryPath(0);

    /// <param name="tag">As <see cref="MarketPlatform.Tag"/>.</param>
    public static PlayerImage? Find(string tag) => Db.QueryFirstRecord<PlayerImage>("SELECT * FROM PlayerImages WHERE Platform = ?", tag);

    /// <returns>None where there is no picture, or its file has gone.</returns>
    public static ImageSource? Load(PlayerImage? image) => Load(image?.FilePath);

    internal static ImageSource? Load(string? place) =>
        place is { Length: > 0 } path && File.Exists(Folder + path) ? ResourceImageConverter.Convert(Folder + path, "nullonerror") : null;

    /// <summary>Asks the player for a picture and keeps a small copy. Answers with its path, later; never when none is chosen.</summary>
    public static void Pick(string tag, Action<string> done)
    {
        (ImageController.CurrImage, ImageController.Save) = (tag.ToLowerInvariant(), true);
        ImageController.PickImage(Side, null, path => done(path[Folder.Length..]));
    }

    public static void Save(string tag, string path, bool overlayCharacter)
    {
        if (Find(tag) is null)
            Db.Execute("INSERT INTO PlayerImages (Platform, FilePath, OverlayCharacter) VALUES (?, ?, ?)", tag, path, overlayCharacter);
        else
            Db.Execute("UPDATE PlayerImages SET FilePath = ?, OverlayCharacter = ? WHERE Platform = ?", path, overlayCharacter, tag);
    }

    public static void Remove(string tag) => Db.Execute("DELETE FROM PlayerImages WHERE Platform = ?", tag);
}
