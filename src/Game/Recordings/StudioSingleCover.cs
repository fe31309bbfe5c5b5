/*
 * Finds the one song on a single that has no cover yet, and passes SingleCoverInheritance the ways
 * to get that song's studio cover: a lookup at the recording service, the local file and a
 * download. Save, career, slot, band, account and environment are captured at the start. The
 * answers come later, so IsCurrent compares these again before a result is used.
 */
namespace KEL;

/// <summary>A single comes out with the cover that its song was given.</summary>
public static class StudioSingleCover
{
    /// <summary>
    /// The sizes are in bytes, 4 &lt;&lt; 20 being 4,194,304; the side is in pixels.
    /// </summary>
    private const int SmallestFile = 33, LargestFile = 4 << 20, LongestSide = 2048;

    /// <summary>Gives it to a single of the player that has none.</summary>
    /// <param name="completed">Runs once the file is there.</param>
    public static void Inherit(int discId, Action? completed)
    {
        try
        {
            var (save, career, slot, band) = (GameManager.PlayerDataService, Attributes.gameID, GameManager.savefileNum, GameManager.bandName);
            var (uid, environment) = (SongRecordingService.CurrentUid, SongRecordingService.SongCreditEnvironment);
            // Without a save, a career ID in GUID form and a slot from 1 up, there is nothing to
            // look up a cover by.
            if (save is null || !Guid.TryParse(career, out _) || slot < 1)
                return;
            var songs = save.Query<Songs>("""
                SELECT s.SongID, s.Song FROM Discs d JOIN SongsDiscs sd ON sd.DiscID = d.DiscID JOIN Songs s ON s.SongID = sd.SongID
                WHERE d.DiscID = ?1 AND d.Player = 1 AND d.DiscFormat = 'Single' AND d.Artist = ?2 AND COALESCE(d.AlbumCoverId, 0) = 0 AND s.Player = 1 AND s.Band = ?2
                """, discId, band);
            // The join gives one row per song. A single with two of the player's songs gives two
            // and is passed over, as it would be unclear whose cover to take; one that already has
            // a cover gives none.
            if (songs.Count != 1)
                return;
            var song = songs[0].SongID;
            var local = StudioSongMetadata.CoverPath(Folders.Data, slot, career, song);

            SingleCoverInheritance.ResolveStudio(GridUtil.GetDiscCoverPath(discId), IsCurrent, ReadSaved, () => Read(local), Download, ValidImage, () =>
            {
                OwnCovers.Refresh();
                completed?.Invoke();
            });

            void ReadSaved(Action<int, string?> found)
            {
                // Without an account the service isn't asked, and the answer is the same as for a
                // song without a cover: revision 0.
                if (string.IsNullOrEmpty(uid))
                {
                    found(0, null);
                    return;
                }
                // The studio may not have heard of the song since the game was started.
                var studio = SongRecordingService.Ensure();
                // The cover is asked for in the callback of Sync, so that the service knows the
                // song by then.
                studio.Sync(new() { career_id = career, songs = [new() { song_id = song, title = songs[0].Song }] },
                    uid, _ => studio.Cover("GET", career, song, null, uid, answer =>
                    {
                        if (!IsCurrent())
                            return;
                        // A 404 means that there is no cover and gives 0. Other failures give -1,
                        // which keeps "none" apart from "not known".
                        if (answer is { Succeeded: true, Value: { } cover })
                            found(cover.revision, cover.cover_url);
                        else
                            found(answer.Status == 404 ? 0 : -1, null);
                    }));
            }

            void Download(string url, Action<byte[]?> done)
            {
                var images = new ZorezOruziProfileImageScope(uid, IsCurrent);
                images.Load(url, image =>
                {
                    // The picture is encoded before the scope that loaded it is disposed; a failed
                    // load passes on null.
                    var png = image?.Texture is { } picture ? Pictures.EncodePng(picture) : null;
                    images.Dispose();
                    done(png);
                });
            }

            // The query makes sure that the disc is still a single of the player with this song
            // and without a cover, so one chosen in the meantime isn't overwritten.
            bool IsCurrent() =>
                GameManager.PlayerDataService == save && GameManager.savefileNum == slot && Attributes.gameID == career &&
                SongRecordingService.CurrentUid == uid && SongRecordingService.SongCreditEnvironment == environment && save.ExecuteScalar<int>("""
                SELECT COUNT(*) FROM Discs d JOIN SongsDiscs sd ON sd.DiscID = d.DiscID
                WHERE d.DiscID = ? AND sd.SongID = ? AND d.Player = 1 AND d.DiscFormat = 'Single' AND COALESCE(d.AlbumCoverId, 0) = 0
                """, discId, song) == 1;
        }
        catch (Exception failure)
        {
            Log.Warn("Could not inherit Studio single cover: " + failure.Message);
        }
    }

    /// <summary>
    /// The length is tested first, so a file that is too large is never decoded. One that can't be
    /// decoded to a picture fails the pattern as well.
    /// </summary>
    public static bool ValidImage(byte[] file) =>
        file.Length is >= SmallestFile and <= LargestFile && Pictures.Decode(file) is { Width: <= LongestSide, Height: <= LongestSide };

    /// <summary>
    /// A missing or unreadable file gives null, so a local copy that can't be had doesn't end the
    /// search with an exception.
    /// </summary>
    private static byte[]? Read(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
