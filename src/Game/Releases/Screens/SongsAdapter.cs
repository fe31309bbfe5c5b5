/*
 * Loads the tracks of one release from the database and turns them into rows for a list on screen.
 * The songsUpdate method asks Tracks for the songs, which finds them by disc id for newer releases
 * and by title for older ones. It then wraps each in a SongItemModel and replaces Data in one
 * assignment. Finding no songs is logged and leaves an empty list.
 */
namespace KEL;

/// <summary>A list of songs on a legacy screen.</summary>
public sealed partial class SongsAdapter(string name, SceneObject parent) : UiElement(name, parent)
{
    /// <summary>From this version on a release keeps its tracks by id and number.</summary>
    private const int NumberedTracksSince = 141;

    private static readonly string[] deluxeEndings = [" (Deluxe Edition)", " (Deluxe)", " - Deluxe Edition", " - Deluxe"];

    /// <summary>
    /// Every query here must alias the table as s and gets its total as Streams, the property of
    /// Track that receives it. COALESCE counts a missing figure as 0, since one NULL would make its
    /// whole sum NULL.
    /// </summary>
    private static readonly string columns = $"""
        s.SongID, s.Song, s.Genre, s.Subject, {Market.Sum(r => string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE(s.{platform.Total(r)}, 0)")))} AS Streams
        """;

    public IReadOnlyList<SongItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Shows the tracks of a release with their streams to date; before its first week is over there are none.</summary>
    public void songsUpdate(Discs discData)
    {
        var songs = Tracks(discData);
        if (songs.Count == 0)
            Log.Warn($"[SongsAdapter] No songs found for disc! DiscID: {discData.DiscID}, Title: '{discData.Title}'");
        // A song without a stored number is numbered by its place, so the third row becomes 3.
        Data = [.. songs.Select((song, i) => new SongItemModel(song.AlbumOrder > 0 ? song.AlbumOrder : i + 1,
            song, discData.HasFigures ? FormatNumber(song.Streams) : "", discData.Artist == GameManager.bandName))];
    }

    public static string FormatNumber(long number) => ShortNumber.Streams(number);

    private static List<Track> Tracks(Discs disc)
    {
        if (disc.Vers >= NumberedTracksSince)
        {
            // Grouping gives one row per song even if it is linked twice, under its highest track
            // number.
            return Db.Query<Track>($"""
                SELECT {columns}, MAX(l.TrackNumber) AS AlbumOrder FROM songs s JOIN songsdiscs l ON s.SongID = l.SongID
                WHERE l.DiscID = ? AND s.Band = ? GROUP BY s.SongID ORDER BY MAX(l.TrackNumber)
                """, disc.DiscID, disc.Artist);
        }

        // Older releases are matched by title and artist, so the text on the song must equal that
        // of the disc.
        if (disc.DiscFormat == "Single")
            return Db.Query<Track>($"SELECT {columns} FROM songs s WHERE song = ? AND Band = ?", disc.Title, disc.Artist);
        if (!disc.isDeluxe)
            return Db.Query<Track>($"SELECT {columns}, s.AlbumOrder FROM songs s WHERE albumTitle = ? AND Band = ? ORDER BY AlbumOrder", disc.Title, disc.Artist);

        // A deluxe edition joins the songs of the plain album with its own extras. "Night
        // (Deluxe)" loses its ending and finds songs of album "Night" that have no DeluxeTitle,
        // plus those whose DeluxeTitle is "Night (Deluxe)".
        var title = string.IsNullOrEmpty(disc.DeluxeAlias) ? disc.Title : disc.DeluxeAlias;
        var ending = deluxeEndings.FirstOrDefault(title.EndsWith) ?? "";
        return Db.Query<Track>($"""
            SELECT {columns}, s.AlbumOrder FROM songs s
            WHERE Band = ? AND ((AlbumTitle = ? AND (DeluxeTitle IS NULL OR DeluxeTitle = '')) OR DeluxeTitle = ?) ORDER BY AlbumOrder
            """, disc.Artist, title[..^ending.Length], title);
    }

    private sealed class Track : Songs
    {
        /// <summary>To date, on all platforms.</summary>
        public long Streams { get; set; }
    }
}

/// <param name="IsOwn">The player's songs have pages of their own.</param>
public sealed record SongItemModel(int TrackNo, Songs Song, string Streams, bool IsOwn)
{
    public DelegateCommand Open { get; } = new(() => Shell.Open(main => new SongDetailsViewModel(main, Song.SongID)));

    public string Title => Song.Song ?? "";
    public string Detail => string.Join(" • ", new[] { Song.Genre, Song.Subject }.Where(text => !string.IsNullOrEmpty(text)));
}
