/*
 * Uploads the artist's appearance and, in a run of its own, pictures of the face and the whole
 * figure. Both runs go through RunProfileUpload and so can't overlap. In the picture run, Add
 * stores each file and collects its address, then a single post hands the addresses to the
 * backend. After a success Remember sets a flag in the player's stats, which UploadResults reads
 * to decide what is still due.
 */
namespace KEL;

/// <summary>Pictures of the artist: the face in the feed, and the whole figure.</summary>
public static partial class SalesUploader
{
    private const string PlayersArtist = "player";

    /// <summary>The button of the profile. The artist's pictures follow.</summary>
    public static void UploadCurrentAppearance()
    {
        if (HasAccount)
            _ = UploadArtistAppearanceAsync(BuildActiveArtistAppearance(Attributes.gameID, GameManager.bandName, PlayersArtist, 1), includeAvatarMedia: true);
    }

    /// <returns>Whether the backend has taken it.</returns>
    public static async Task<bool> UploadArtistAppearanceAsync(ArtistAppearanceRequest payload, bool includeAvatarMedia)
    {
        var isSent = await RunProfileUpload("Uploading appearance...", async () =>
        {
            // Kept before the await, so that Remember can tell afterwards whether the same career
            // is still open.
            var career = Db;
            await Post("/bands/artist-appearance", payload);
            SetProfileStatus("Appearance uploaded successfully!");
            Remember(career, stats => stats.hasUploadedAvatar, stats => stats.hasUploadedAvatar = true);
            return true;
        });
        // The pictures need the upload slot, so they can start only once the run above has given
        // it back. They aren't awaited: the result speaks for the appearance alone.
        if (isSent && includeAvatarMedia)
            _ = UploadAvatarMediaBackupAsync(includeFullBodyRender: true, includeProfilePhoto: true);
        return isSent;
    }

    public static Task UploadAvatarMediaBackupAsync(bool includeFullBodyRender, bool includeProfilePhoto) =>
        RunProfileUpload("Uploading avatar media...", async () =>
        {
            var (career, moment, age) = (Db, new Moment(), Attributes.age);
            var addresses = new Dictionary<string, string> { ["game_id"] = moment.Game };
            // The first path whose file exists wins; if neither does, face is null and Add skips
            // it.
            var face = includeProfilePhoto ? Array.Find([ImageController.PathOf("Vediza/profile.png"), ImageController.ProfilePath], File.Exists) : null;
            var figure = includeFullBodyRender && PlayerCharacterPortraitCache.TryGetOrCreateFullBodyPortraitPath(out var portrait) ? portrait : null;
            await Add("pfp_url", "pfp", "pfp", face);
            await Add("full_body_url", "full_body", "fullbody", figure);
            // game_id is already in, so a count of 1 means that no picture was stored. The
            // exception's text reaches the player through RunProfileUpload. One picture of the two
            // is enough to go on.
            if (addresses.Count == 1)
                throw new InvalidOperationException("There is no picture to show.");
            await Post("/bands/avatar-urls", addresses);
            Remember(career, stats => stats.hasUploadedAvatarMedia, stats => stats.hasUploadedAvatarMedia = true);
            SetProfileStatus("Avatar media uploaded successfully!");
            return true;

            // Adds an address only when the picture was stored. The calls are awaited one after
            // the other, so they never write to the dictionary at the same time.
            async Task Add(string member, string kind, string name, string? file)
            {
                if (file is null)
                    return;
                var path = $"{moment.Folder}/media/{moment.Stamp}/{name}_{moment.Stamp}.png";
                if (await Store(await File.ReadAllBytesAsync(file), path) is not { } address)
                    return;
                addresses[member] = address;
                await Note(moment.Record(kind, path, address, ("artist_key", PlayersArtist), ("age_at_capture", age)));
            }
        });

    /// <summary>Notes a first in the career that it was for; another may be open by now.</summary>
    private static void Remember(DataService career, Func<PlayerStats, bool> isKnown, Action<PlayerStats> note)
    {
        // A flag that is already set ends here too, so the game is saved only when the flag
        // changes.
        if (career != Db || !career.IsOpen || isKnown(AchievementManager.playerStats))
            return;
        note(AchievementManager.playerStats);
        GameManager.SaveGame();
    }
}
