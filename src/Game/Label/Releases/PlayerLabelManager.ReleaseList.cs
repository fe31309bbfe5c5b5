namespace KEL;

/// <summary>What the label has put out, and what it still can.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>For so long people hear an album before they have ears for the act's next one.</summary>
    internal const int WeeksBetweenAlbums = 17;

    /// <summary>The least part of its listeners that a record reaches, however soon it comes out.</summary>
    private const float LeastReach = 0.05f;

    /// <summary>Newest first.</summary>
    /// <param name="activeOnly">Only those still to come.</param>
    /// <param name="playerArtistOnly">Only the player's own, only the other acts', or all.</param>
    public List<PlayerLabelReleaseData> GetPlayerLabelReleases(bool activeOnly = false, bool? playerArtistOnly = null) => Db.Query<PlayerLabelReleaseData>("""
        SELECT r.*, COALESCE(d.Title, a.Title) AS Title, COALESCE(d.Artist, a.Artist) AS Artist, b.name AS BandName FROM PlayerLabelReleases r
        LEFT JOIN Discs d ON d.DiscID = r.DiscId LEFT JOIN DiscsArchive a ON a.DiscID = r.DiscId LEFT JOIN bands b ON b.BandId = r.BandId
        WHERE r.LabelId = ?1 AND (?2 = 0 OR r.Status = 'Scheduled') AND (?3 IS NULL OR r.isPlayerArtist = ?3) ORDER BY r.ReleaseDate DESC
        """, GetCurrentLabelId(), activeOnly, playerArtistOnly);

    /// <summary>The first Friday from a date on which people have ears for the act again: a known one's records are heard for longer, and an album for four months: an act still delivers all that its contract asks for.</summary>
    public static DateTime NextReleaseDate(int bandId, DateTime from, string format)
    {
        var date = GameCalendar.FridayFrom(from);
        foreach (var (other, pause) in Records(bandId, format))
        {
            if ((date - other).Duration() < pause)
                date = GameCalendar.FridayFrom(other + pause);
        }
        return date;
    }

    /// <summary>What part of its listeners a record reaches on a Friday: the nearer the act's records before and after it, the fewer.</summary>
    public static float ReachOn(int bandId, DateTime friday, string format)
    {
        var (before, after) = (1f, 1f);
        foreach (var (other, pause) in Records(bandId, format))
        {
            var part = (float)((friday - other).Duration() / pause);
            if (other <= friday)
                before = Math.Min(before, part);
            else
                after = Math.Min(after, part);
        }
        return Math.Max(before * after, LeastReach);
    }

    /// <summary>For so long people hear a record of the act before they have ears for another one.</summary>
    internal static int WeeksBetweenRecords(int bandId) =>
        (Bands.Find(bandId) is { } act ? Regions.Codes.Max(act.PopIn) : 0) switch { >= 50 => 12, >= 20 => 8, _ => 4 };

    /// <summary>The act's records by date, and how long a pause each asks for.</summary>
    private static IEnumerable<(DateTime Date, TimeSpan Pause)> Records(int bandId, string format)
    {
        var weeks = WeeksBetweenRecords(bandId);
        foreach (var record in Db.Query<PlayerLabelReleaseData>(
            "SELECT ReleaseDate, DiscFormat FROM PlayerLabelReleases WHERE BandId = ? ORDER BY ReleaseDate", bandId))
        {
            if (StoredDate.Read(record.ReleaseDate) is { } date)
                yield return (date, TimeSpan.FromDays(7 * (format == "Album" && record.DiscFormat == "Album" ? WeeksBetweenAlbums : weeks)));
        }
    }

    /// <summary>Whether all of them are still this act's.</summary>
    public static bool AreSongsAvailableForRelease(IReadOnlyCollection<int> songIds, string artistName) =>
        songIds.Count > 0 && songIds.Count == Db.ExecuteScalar<int>(
            $"SELECT COUNT(*) FROM Songs WHERE Band = ? AND SongID IN ({string.Join(", ", songIds.Select(_ => "?"))})", [artistName, .. songIds]);
}
