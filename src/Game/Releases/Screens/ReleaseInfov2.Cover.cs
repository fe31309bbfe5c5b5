using System.Globalization;

namespace KEL;

/// <summary>The cover is drawn until the player chooses a picture of their own.</summary>
public sealed partial class ReleaseInfov2
{
    private const int CoverSide = 800;

    /// <summary>The name of the cover's file, of the release that was opened last.</summary>
    public static string CoverId { get; private set; } = "";

    /// <summary>Only for the player's own releases.</summary>
    public UiButton ChooseCover { get; private set; } = null!;

    public void setCoverImage(Discs disc)
    {
        CoverId = "Disc" + disc.DiscID;
        // A cover that has changed since it was last seen is not the one that others know.
        var hash = GetFileHash(GridUtil.GetDiscCoverPath(disc.DiscID));
        Career.Execute("UPDATE Discs SET last_cover_hash = ?1, cover_uploaded = 0 WHERE DiscID = ?2 AND COALESCE(last_cover_hash, '') <> ?1", hash, disc.DiscID);
        CoverImage_Main.setCoverImage(disc);
        ChooseCover.Active = disc.Artist == GameManager.bandName;
        if (hash == "") StudioSingleCover.Inherit(disc.DiscID, () =>
        {
            if (IsAlive && gDiscID == disc.DiscID) setCoverImage(disc);
        });
    }

    /// <summary>Lets the player choose a picture.</summary>
    public void CoverButton()
    {
        (ImageController.CurrImage, ImageController.Save) = (ImageController.Cover, true);
        ImageController.PickImage(CoverSide, CoverImage_Main);
        ResetCoverUploadStatus();
    }

    public void OnCoverImageChanged()
    {
        ResetCoverUploadStatus();
        if (Disc(gDiscID) is { } disc) setCoverImage(disc);
    }

    public void ResetCoverUploadStatus() => Career.Execute("UPDATE Discs SET cover_uploaded = 0 WHERE DiscID = ?", gDiscID);

    /// <returns>Changes with the file; empty without one.</returns>
    public static string GetFileHash(string path) =>
        new FileInfo(path) is { Exists: true } file ? string.Create(CultureInfo.InvariantCulture, $"{file.Length}_{file.LastWriteTime.Ticks}") : "";
}
