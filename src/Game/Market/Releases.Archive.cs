/*
 * Retires old releases in two stages within one transaction, discs first and then songs. Each
 * stage stores the ids its rule finds in a temporary table, copies those rows to the archive,
 * notes the reason and deletes the live rows. The order of the stages matters, because a song can
 * go only when no live disc links to it, and archiving the discs is what removes those links.
 * Shared helpers do the remembering, copying and noting.
 */
namespace KEL;

/// <summary>Moves rivals' releases that have aged out of the market into the archive, so that the live tables stay small.</summary>
public static partial class Releases
{
    /// <summary>
    /// A disc at 52 weeks stays and one at 53 may go. Position 100 on either global chart holds it
    /// back, while 101, 0 or a missing position doesn't.
    /// </summary>
    private const string OldDiscs = """
        SELECT DiscID FROM Discs WHERE Wks > 52 AND Player = false AND COALESCE(PlayerAppearsOn, 0) = 0 AND COALESCE(isPlayerLabel, 0) = 0 AND Released = true
            AND COALESCE(ChartTWGlobal, 0) NOT BETWEEN 1 AND 100 AND COALESCE(ChartTWGlobalExcUSA, 0) NOT BETWEEN 1 AND 100
        """;

    /// <summary>
    /// At 27 weeks a song with Single = false is old enough, while a single needs 53. An unreleased
    /// song qualifies only through a link to an archived disc. Any live disc link, released video,
    /// remix or remaster keeps the song in place, whichever side of the remix or remaster it is on.
    /// </summary>
    private const string OldSongs = """
        SELECT SongID FROM Songs s WHERE (Weeks > 52 OR (Single = false AND Weeks > 26)) AND Player = false
            AND COALESCE(TrackTWGlobal, 0) NOT BETWEEN 1 AND 100 AND COALESCE(TrackTWGlobalExcUSA, 0) NOT BETWEEN 1 AND 100
            AND (Released = true OR EXISTS (SELECT 1 FROM songsdiscsArchive l WHERE l.SongID = s.SongID)
                OR EXISTS (SELECT 1 FROM songsdiscsNPCsArchive l WHERE l.SongID = s.SongID))
            AND NOT EXISTS (SELECT 1 FROM songsdiscs l WHERE l.SongID = s.SongID)
            AND NOT EXISTS (SELECT 1 FROM songsdiscsNPCs l WHERE l.SongID = s.SongID)
            AND NOT EXISTS (SELECT 1 FROM MusicVideos v WHERE v.SongId = s.SongID AND v.Released = true)
            AND NOT EXISTS (SELECT 1 FROM SongRemixes x WHERE x.originalSongId = s.SongID)
            AND NOT EXISTS (SELECT 1 FROM SongRemixes x WHERE x.remixSongId = s.SongID)
            AND NOT EXISTS (SELECT 1 FROM SongRemasters x WHERE x.originalSongId = s.SongID)
            AND NOT EXISTS (SELECT 1 FROM SongRemasters x WHERE x.remasteredSongId = s.SongID)
        """;

    /// <summary>
    /// The copy brings along the chart positions the song last had, which this clears in the
    /// archive. Only the songs of the current run are touched.
    /// </summary>
    private static readonly string clearArchivedPositions = $"""
        UPDATE SongsArchive SET {Market.Each(r => $"TrackTW{r} = NULL, ChartTW{r} = NULL")}, TrackTWGlobal = NULL, TrackTWGlobalExcUSA = NULL
        WHERE SongID IN temp.archive_songs
        """;

    /// <summary>A song takes over its single's places and weeks, so that it doesn't chart anew as a track.</summary>
    private static readonly string giveBackToSongs = $"""
        UPDATE Songs SET {Market.Each(r => $"RecurrentStatus{r} = d.RecurrentStatus{r}")}, {ChartPosition.Each(ChartPosition.GiveBack)}
        FROM songsdiscsNPCs l JOIN Discs d ON d.DiscID = l.DiscID
        WHERE l.DiscID IN temp.archive_discs AND d.DiscFormat = 'Single' AND Songs.SongID = l.SongID
        """;

    /// <summary>
    /// Swapping the two calls would leave the songs of freshly retired discs behind, since their
    /// live links would still exist when OldSongs is asked.
    /// </summary>
    public static void getRetiredRecordv2()
    {
        Db.InTransaction(() =>
        {
            ArchiveDiscs();
            ArchiveSongs();
        });
    }

    /// <summary>The columns that a table and its archive have in common; either may have been given new ones.</summary>
    public static string GetSharedArchiveColumnList(string sourceTable, string archiveTable)
    {
        // SQLite ignores case in column names, so the comparison does too.
        var archived = Db.Query<string>("SELECT name FROM pragma_table_info(?)", archiveTable).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var shared = Db.Query<string>("SELECT name FROM pragma_table_info(?) ORDER BY cid", sourceTable).Where(archived.Contains);
        var list = string.Join(", ", shared.Select(QuoteSqlIdentifier));
        // A table that doesn't exist yields no columns and ends here as well. The exception leaves
        // Copy before the caller reaches its deletes.
        return list != "" ? list : throw new InvalidOperationException($"No shared columns found between {sourceTable} and {archiveTable}");
    }

    /// <summary>
    /// Doubles inner quotes as SQL requires: a"b becomes "a""b".
    /// </summary>
    public static string QuoteSqlIdentifier(string identifier) => "\"" + identifier.Replace("\"", "\"\"") + "\"";

    private static void ArchiveDiscs()
    {
        // The ids are fixed here, so the later statements all work on the same discs even as links
        // and rows change.
        Remember("archive_discs", OldDiscs);
        Copy("Discs", "DiscsArchive", "DiscID", "archive_discs");
        // Needs the live rows of both Discs and songsdiscsNPCs, so it must run before the deletes
        // below.
        Db.Execute(giveBackToSongs);
        Note("Disc", "archive_discs", "NPC release aged out of active weekly calculations");
        Copy("songsdiscs", "songsdiscsArchive", "DiscID", "archive_discs");
        Copy("songsdiscsNPCs", "songsdiscsNPCsArchive", "DiscID", "archive_discs");
        // Comes last, once the discs and both kinds of links have been copied. Removing the links
        // is also what frees the songs for ArchiveSongs.
        Db.Execute("""
            DELETE FROM songsdiscs WHERE DiscID IN temp.archive_discs;
            DELETE FROM songsdiscsNPCs WHERE DiscID IN temp.archive_discs;
            DELETE FROM Discs WHERE DiscID IN temp.archive_discs;
            """);
    }

    private static void ArchiveSongs()
    {
        Remember("archive_songs", OldSongs);
        Copy("Songs", "SongsArchive", "SongID", "archive_songs");
        // Must follow the copy, because it changes the rows that the copy has just put into the
        // archive.
        Db.Execute(clearArchivedPositions);
        Note("Song", "archive_songs", "NPC song aged out and has no active release links");
        Db.Execute("DELETE FROM Songs WHERE SongID IN temp.archive_songs");
    }

    /// <summary>Keeps the ids that a rule finds, so that it is asked only once.</summary>
    internal static void Remember(string list, string rule) => Db.Execute(
        $"CREATE TEMP TABLE IF NOT EXISTS {list} (id INTEGER PRIMARY KEY); DELETE FROM temp.{list}; INSERT INTO temp.{list} {rule}");

    /// <summary>
    /// Names the columns on both sides, so the two tables may order them differently. A column that
    /// only the live table has is not kept. A row that clashes with a unique key in the archive is
    /// skipped, and the archived one stays as it was.
    /// </summary>
    internal static void Copy(string table, string archive, string id, string list)
    {
        var columns = GetSharedArchiveColumnList(table, archive);
        Db.Execute($"INSERT OR IGNORE INTO {archive} ({columns}) SELECT {columns} FROM {table} WHERE {id} IN temp.{list}");
    }

    /// <summary>
    /// If an entity is noted again under the same key, the newer week and reason replace the old.
    /// The list's name is written into the SQL because a table name can't be bound as a parameter.
    /// </summary>
    private static void Note(string entity, string list, string reason) => Db.Execute(
        $"INSERT OR REPLACE INTO ReleaseArchiveMetadata (EntityType, EntityID, ArchivedWeekTotal, ArchivedYear, ArchivedReason) SELECT ?, id, ?, ?, ? FROM temp.{list}",
        entity, GameManager.weekTotal, GameManager.year, reason);
}
