/*
 * Builds the cells of the player's discography, each holding either an album with its singles or a
 * lone single. CreateAlbumsWithSinglesFlat reads the releases, lets FetchSinglesForAlbum find the
 * singles of each one that isn't a single itself, and gives the singles left over cells of their
 * own. Chart standings are loaded once and looked up by DiscID for each release.
 * ConvertAlbumsToFlatList works on cells already made and doesn't touch the save.
 */
namespace KEL;

/// <summary>Reads the player's discography from the save.</summary>
public static class GridUtil
{
    /// <summary>From this version on a release knows its songs by their ids, before it by its title.</summary>
    private const int LinkedSongsSince = 8;

    /// <summary>
    /// Shared by three queries, each of which has to call the discs table d.
    /// </summary>
    private static readonly string columns = $"""
        d.DiscID, d.Vers, d.Title, d.Artist, d.Genre, d.DiscFormat, d.Released, d.WkRelease, d.weekRelease, d.yearRelease, d.ReleaseDateUNIX,
        {Market.StreamsOf(ChartPosition.Global)} AS TotalStreams, {Market.SumOf("d.TotalSales")} AS TotalSales
        """;

    /// <summary>Newest first. A single taken from an album lies in the album's cell.</summary>
    public static List<AlbumCellModal> CreateAlbumsWithSinglesFlat()
    {
        var standings = ChartStanding.Best();
        var rows = Db.Query<DiscographyRow>($"""
            SELECT {columns} FROM discs d
            WHERE (player = true AND artist = ?) OR PlayerAppearsOn = true
            ORDER BY WkRelease DESC, DiscID DESC
            """, GameManager.bandName);
        // Ids of singles that already lie in an album. The albums must be done first, or their
        // singles would get cells of their own as well.
        var used = new HashSet<int>();
        var cells = new List<AlbumCellModal>();
        foreach (var row in rows.Where(row => row.DiscFormat != "Single"))
        {
            var singles = FetchSinglesForAlbum(row, standings);
            used.UnionWith(singles.Select(single => single.DiscID));
            cells.Add(new AlbumCellModal(new AlbumModel(row, standings.GetValueOrDefault(row.DiscID), singles), null));
        }
        // Add is test and record in one: it returns false for an id that an album has brought in.
        cells.AddRange(rows.Where(row => row.DiscFormat == "Single" && used.Add(row.DiscID))
            .Select(row => new AlbumCellModal(null, new SingleModel(row, standings.GetValueOrDefault(row.DiscID)))));
        // The sort is stable, so on the same date albums stay ahead of lone singles.
        return [.. cells.OrderByDescending(cell => cell.Release.ReleaseDate)];
    }

    /// <summary>
    /// Only builds the path, for the save that is loaded; it doesn't check that there is a picture.
    /// </summary>
    public static string GetDiscCoverPath(int discId) => $"{Folders.Data}/Save {GameManager.savefileNum}/Covers/Disc{discId}.png";

    /// <summary>The cells without doubles: a single that an album shows has no cell of its own.</summary>
    public static List<AlbumCellModal> ConvertAlbumsToFlatList(IEnumerable<AlbumCellModal> cells)
    {
        var seen = new HashSet<int>();
        var flat = new List<AlbumCellModal>();
        foreach (var cell in cells)
        {
            if (cell.Album is { } album)
                seen.UnionWith(album.Singles.Select(single => single.DiscID));
            // Albums pass without a test. A single passes only the first time its id turns up,
            // counting the singles of albums read before it.
            if (cell.IsAlbum || cell.Single is { } single && seen.Add(single.DiscID))
                flat.Add(cell);
        }
        return flat;
    }

    private static List<SingleModel> FetchSinglesForAlbum(DiscographyRow album, Dictionary<int, ChartStanding> standings)
    {
        // A release with Vers 7 finds its singles by album title and band, one with Vers 8 through
        // the songs they share in songsdiscs. There the release itself is left out by its id. Both
        // group by DiscID, so a single that matches through several songs comes back once.
        var singles = album.Vers < LinkedSongsSince
            ? Db.Query<DiscographyRow>($"""
                SELECT {columns} FROM discs d JOIN songs s ON s.SingleTitle = d.Title AND s.Band = d.Artist
                WHERE d.DiscFormat = 'Single' AND s.player = true AND s.Single = true AND s.Band = ? AND s.AlbumTitle = ? GROUP BY d.DiscID ORDER BY d.DiscID
                """, GameManager.bandName, album.Title)
            : Db.Query<DiscographyRow>($"""
                SELECT {columns} FROM songsdiscs own JOIN discs a ON a.DiscID = own.DiscID JOIN songs s ON s.SongID = own.SongID
                JOIN songsdiscs other ON other.SongID = s.SongID JOIN discs d ON d.DiscID = other.DiscID
                WHERE own.DiscID = ?1 AND a.Artist = ?2 AND s.Single = true AND d.DiscFormat = 'Single' AND d.DiscID <> ?1 GROUP BY d.DiscID
                """, album.DiscID, GameManager.bandName);
        return [.. singles.Select(single => new SingleModel(single, standings.GetValueOrDefault(single.DiscID)))];
    }
}
