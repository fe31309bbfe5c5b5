/*
 * Publishes a release's cover: the file goes to storage, a media record is noted, and
 * /bands/cover-art is told the address. The order matters, because the later steps need the
 * address that Store returns. A missing file, a failed Store and a refused post each end the run
 * with a status text of their own; other exceptions are left to RunProfileUpload.
 */
namespace KEL;

/// <summary>How the backend learns of a cover that the player has chosen.</summary>
public sealed record CoverArtUploadRequest
{
    public string game_id { get; init; } = "";
    public string disc_id { get; init; } = "";
    public string? title { get; init; }
    public string? disc_format { get; init; }
    public string band { get; init; } = "";
    public string storage_path { get; init; } = "";
    public string public_url { get; init; } = "";
    public int? file_size_bytes { get; init; }
    public int? game_year { get; init; }
    public int? game_week { get; init; }
    public int? game_day { get; init; }
    public int? game_week_turn { get; init; }
    public string game_date_str { get; init; } = "";
}

public static partial class SalesUploader
{
    /// <summary>The button of a release: who has no account is told so.</summary>
    /// <returns>Whether the cover is known now.</returns>
    public static Task<bool> UploadDiscCoverArt(Discs disc)
    {
        if (HasAccount)
            return UploadCoverArtAsync(disc);
        UIMaster.ShowPopupNoPause("Not logged in", "You need to be logged in to upload cover art.");
        return Task.FromResult(false);
    }

    /// <returns>Whether the picture is stored and the backend knows it.</returns>
    public static Task<bool> UploadCoverArtAsync(Discs disc) => RunProfileUpload("Uploading cover art...", async () =>
    {
        // Read before the first await, so that path, record and request carry the same band and
        // game week even if the game goes on meanwhile.
        var (moment, file) = (new Moment(), GridUtil.GetDiscCoverPath(disc.DiscID));
        if (!File.Exists(file))
            return Tell("No cover art file found");
        var (picture, path) = (await File.ReadAllBytesAsync(file), $"{moment.Folder}/covers/Disc{disc.DiscID}_{moment.Stamp}.png");
        if (await Store(picture, path) is not { } address)
            return Tell("Failed to upload cover to storage");
        // Note swallows its own failures, so a missing record doesn't keep the backend from
        // learning of the cover.
        await Note(moment.Record("cover_art", path, address, ("disc_id", $"{disc.DiscID}"), ("title", disc.Title), ("disc_format", disc.DiscFormat)));
        if (!await UpdateCoverArtRecord(moment.Cover(disc, path, address, picture.Length)))
            return Tell("Failed to update cover art record");
        SetProfileStatus("Cover art uploaded successfully!");
        return true;

        // Returning false instead of throwing keeps this text, as RunProfileUpload would put its
        // general failure text in its place.
        static bool Tell(string failure)
        {
            SetProfileStatus(failure);
            return false;
        }
    });

    private static async Task<bool> UpdateCoverArtRecord(CoverArtUploadRequest payload)
    {
        try
        {
            // A refusal arrives as an HttpRequestException and becomes false here; exceptions of
            // other types pass on to RunProfileUpload.
            await Post("/bands/cover-art", payload);
            return true;
        }
        catch (HttpRequestException failure)
        {
            Log.Warn("[SalesUploader] The cover is unknown to the backend: " + failure.Message);
            return false;
        }
    }
}
