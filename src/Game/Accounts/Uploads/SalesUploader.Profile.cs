/*
 * Holds what the profile uploads share. RunProfileUpload takes the upload slot, checks that a user
 * is signed in, runs the given steps and frees the slot again. Within the steps, Moment supplies
 * values and paths, Store puts a picture into cloud storage, Note adds its record and Post tells
 * the backend. These helpers fail differently: Post throws, Store returns null and Note only logs,
 * so steps must check what Store returns.
 */
namespace KEL;

/// <summary>What the player shows of the band. None of these uploads fails: the status tells how each went.</summary>
public static partial class SalesUploader
{
    private const string Png = "image/png", MediaRecords = "player_artist_media";

    /// <summary>A run reads the career once, so that all that it stores is of the same moment.</summary>
    private sealed class Moment
    {
        /// <summary>
        /// The initialisers run when the Moment is made, so steps must make it before their first
        /// await. Stamp, GameDate and Folder are worked out from these kept values and stay the
        /// same for the whole run.
        /// </summary>
        private readonly DateTime captured = DateTime.UtcNow;
        private readonly DateTime gameDate = GameCalendar.Today;
        private readonly (int Year, int Week, int Day, int Turn) game = (GameManager.year, GameManager.week, GameManager.day, GameManager.weekTotal);

        public string Game { get; } = Attributes.gameID;
        public string Band { get; } = GameManager.bandName;
        /// <summary>
        /// UTC, to the second: 14:07:09 ends the stamp in _140709. It holds no character that would
        /// split a storage path.
        /// </summary>
        public string Stamp => captured.ToString("yyyyMMdd_HHmmss");
        public string GameDate => StoredDate.Text(gameDate);
        /// <summary>
        /// A slash in the band's name would add a folder level, so Up/Down becomes Up-Down. An
        /// empty name becomes unknown.
        /// </summary>
        public string Folder => $"players/{Game}/{(string.IsNullOrEmpty(Band) ? "unknown" : Band.Replace('/', '-'))}";

        /// <param name="what">What the picture shows, and of whom.</param>
        public Dictionary<string, object?> Record(string kind, string path, string address, params ReadOnlySpan<(string Name, object? Value)> what)
        {
            var record = new Dictionary<string, object?>
            {
                ["game_id"] = Game, ["band_name"] = Band, ["kind"] = kind, ["storage_path"] = path, ["public_url"] = address,
                ["game_year"] = game.Year, ["game_week"] = game.Week, ["game_day"] = game.Day,
                ["game_week_turn"] = game.Turn, ["game_date"] = gameDate, ["game_date_str"] = GameDate,
                ["captured_at"] = captured, ["captured_at_str"] = captured.ToString("o")
            };
            // Written last, so a pair that uses the name of a common field replaces that field.
            foreach (var (name, value) in what)
                record[name] = value;
            return record;
        }

        /// <summary>
        /// file_size_bytes is an int, so a size above int.MaxValue is sent as null instead of
        /// overflowing.
        /// </summary>
        public CoverArtUploadRequest Cover(Discs disc, string path, string address, long size) => new()
        {
            game_id = Game, disc_id = $"{disc.DiscID}", title = disc.Title, disc_format = disc.DiscFormat, band = Band,
            storage_path = path, public_url = address, file_size_bytes = size <= int.MaxValue ? (int)size : null,
            game_year = game.Year, game_week = game.Week, game_day = game.Day, game_week_turn = game.Turn, game_date_str = GameDate
        };
    }

    private static async Task<bool> RunProfileUpload(string start, Func<Task<bool>> steps)
    {
        // A refusal returns before the try; otherwise the finally would end an upload that
        // somebody else has begun.
        if (!TryBeginUpload())
        {
            Log.Warn($"[SalesUploader] {start} blocked: another upload is in progress");
            SetProfileStatus("Upload already in progress");
            return false;
        }
        try
        {
            SetProfileStatus(start);
            // The finally runs before the caller gets this result, so by then the slot has been
            // freed and waiting uploads have had their turn.
            if (Cloud.Accounts.User is not null)
                return await steps();
            SetProfileStatus("Upload failed: Not logged in");
        }
        catch (Exception failure)
        {
            Log.Warn($"[SalesUploader] {start} failed: {failure.Message}");
            SetProfileStatus("Upload failed: " + failure.Message);
        }
        finally
        {
            // Needed on every path after TryBeginUpload has succeeded: without it isUploading
            // would stay true and block later uploads.
            EndUpload();
        }
        return false;
    }

    /// <summary>Fails when the backend refuses.</summary>
    private static async Task Post(string path, object body)
    {
        // The token is asked for anew with each call. Send must have ended before Succeeded and
        // Error are read.
        using var call = CallFor(path, body, await Cloud.Accounts.Token());
        await call.Send();
        if (!call.Succeeded)
            throw new HttpRequestException(call.Error);
    }

    /// <returns>Where everybody can see the picture; none when it couldn't be stored.</returns>
    private static async Task<string?> Store(byte[] picture, string path)
    {
        // Null stands for a failed write as well as a failed address lookup, so the picture may be
        // in storage even then.
        try
        {
            await Cloud.Files.Put(path, picture, Png);
            return await Cloud.Files.Address(path);
        }
        catch (Exception failure)
        {
            Log.Warn($"[SalesUploader] {path} could not be stored: {failure.Message}");
            return null;
        }
    }

    /// <summary>The picture counts also without its record.</summary>
    private static async Task Note(Dictionary<string, object?> record)
    {
        // The warning below reads storage_path, so a record must contain it; Moment.Record puts it
        // in.
        try
        {
            await Cloud.Documents.Add(MediaRecords, record);
        }
        catch (Exception failure)
        {
            Log.Warn($"[SalesUploader] {record["storage_path"]} has no record: {failure.Message}");
        }
    }
}
