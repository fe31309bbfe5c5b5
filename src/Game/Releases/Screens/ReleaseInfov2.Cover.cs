namespace KEL;

/// <summary>The cover is drawn until the player chooses a picture of their own.</summary>
public sealed partial class ReleaseInfov2
{
    private const int CoverSide = 800;

    /// <summary>Stands for a picture's hash where the player wants the drawn cover: the picture that the service keeps for its song doesn't come back.</summary>
    private const string Drawn = "drawn";

    /// <summary>The name of the cover's file, of the release that was opened last.</summary>
    public static string CoverId { get; private set; } = "";

    /// <summary>Only for the player's own releases.</summary>
    public UiButton ChooseCover { get; private set; } = null!;

    /// <summary>Whether others know the player's cover; empty where nobody could.</summary>
    public UiText CoverStatus { get; private set; } = null!;

    public void setCoverImage(Discs disc)
    {
        CoverId = "Disc" + disc.DiscID;
        // A cover that has changed since it was last seen is not the one that others know.
        var hash = GetFileHash(GridUtil.GetDiscCoverPath(disc.DiscID));
        if (hash == "" && Db.ExecuteScalar<string>("SELECT last_cover_hash FROM Discs WHERE DiscID = ?", disc.DiscID) == Drawn)
            hash = Drawn;
        Db.Execute("UPDATE Discs SET last_cover_hash = ?1, cover_uploaded = 0 WHERE DiscID = ?2 AND COALESCE(last_cover_hash, '') <> ?1", hash, disc.DiscID);
        CoverImage_Main.setCoverImage(disc);
        ChooseCover.Active = disc.Artist == GameManager.bandName;
        ShowCoverStatus(disc);
        if (hash == "")
        {
            StudioSingleCover.Inherit(disc.DiscID, () =>
            {
                if (IsAlive && gDiscID == disc.DiscID)
                    setCoverImage(disc);
            });
        }
    }

    /// <summary>Lets the player choose a picture.</summary>
    public void CoverButton()
    {
        (ImageController.CurrImage, ImageController.Save) = (ImageController.Cover, true);
        ImageController.PickImage(CoverSide, CoverImage_Main);
        ResetCoverUploadStatus();
    }

    /// <summary>The drawn cover shows again. A single would take its song's picture anew, so that one goes, too.</summary>
    private void UseDrawnCover(Discs disc)
    {
        var songs = disc.DiscFormat == "Single" ? TracksOf(disc) : [];
        foreach (var picture in songs.Select(StudioSongMetadata.CoverPath).Append(GridUtil.GetDiscCoverPath(disc.DiscID)).Where(File.Exists))
            File.Delete(picture);
        Db.Execute("UPDATE Discs SET last_cover_hash = ? WHERE DiscID = ?", Drawn, disc.DiscID);
        OwnCovers.Refresh();
        OnCoverImageChanged();
    }

    /// <summary>A new cover has come, maybe that of a record that was open before: its file tells whose.</summary>
    public void OnCoverImageChanged()
    {
        if (Discs.FindInAll(gDiscID) is not { } disc)
            return;
        setCoverImage(disc);
        OfferNextSteps(disc);
    }

    public void ResetCoverUploadStatus()
    {
        Db.Execute("UPDATE Discs SET cover_uploaded = 0 WHERE DiscID = ?", gDiscID);
        ShowCoverStatus(CoverImage_Main.Disc);
        OfferNextSteps(CoverImage_Main.Disc);
    }

    /// <returns>Changes with the file; empty without one.</returns>
    public static string GetFileHash(string path) =>
        new FileInfo(path) is { Exists: true } file ? $"{file.Length}_{file.LastWriteTime.Ticks}" : "";

    private static bool HasCoverToShow(Discs disc) =>
        CloudAuthManager.CanSignIn && disc.Artist == GameManager.bandName && File.Exists(GridUtil.GetDiscCoverPath(disc.DiscID));

    private static bool IsCoverUploaded(Discs disc) => Db.ExecuteScalar<bool>("SELECT COALESCE(cover_uploaded, 0) FROM Discs WHERE DiscID = ?", disc.DiscID);

    private static bool CanUploadCover(Discs disc) => HasCoverToShow(disc) && !IsCoverUploaded(disc);

    private void ShowCoverStatus(Discs disc) =>
        CoverStatus.Text = !HasCoverToShow(disc) ? "" : IsCoverUploaded(disc) ? "✓ Cover uploaded" : "⚠ Cover not uploaded";

    /// <summary>Other players see the cover from then on.</summary>
    private async Task UploadCoverArt(Discs disc)
    {
        var (career, file) = (Db, GridUtil.GetDiscCoverPath(disc.DiscID));
        var hash = GetFileHash(file);
        // Another career may be open by then, or another cover be chosen.
        if (!await SalesUploader.UploadDiscCoverArt(disc) || career != Db || !career.IsOpen || GetFileHash(file) != hash)
            return;
        career.Execute("UPDATE Discs SET cover_uploaded = 1, last_cover_hash = ? WHERE DiscID = ?", hash, disc.DiscID);
        if (IsAlive && gDiscID == disc.DiscID)
        {
            ShowCoverStatus(disc);
            OfferNextSteps(disc);
        }
        UIMaster.ShowPopupNoPause("Cover Art Uploaded", "Cover art uploaded successfully.");
    }
}
