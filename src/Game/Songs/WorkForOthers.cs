namespace KEL;

/// <summary>The player's songs that other acts sing: what became of them.</summary>
public static class WorkForOthers
{
    /// <summary>Of a row of songs, here "s"; ?1 is the player's act.</summary>
    internal const string IsWork = "s.Band <> ?1 AND (s.PlayerWritten = 1 OR s.WrittenForOther = 1 OR s.ProducerName = ?1)";

    /// <summary>The releases of other acts that hold such a song.</summary>
    internal const string Discs = $"SELECT l.DiscID FROM Songs s JOIN songsdiscsNPCs l ON l.SongID = s.SongID WHERE {IsWork}";

    public sealed class Work
    {
        public string Song { get; set; } = "";
        public string Band { get; set; } = "";
        public long Streams { get; set; }
    }

    /// <summary>The one that is heard most; none while nothing is out.</summary>
    public static Work? Best() => Db.QueryFirstRecord<Work>(
        $"SELECT s.Song, s.Band, {Market.SumOf("TotalStreams")} AS Streams FROM AllSongs s WHERE s.Released = 1 AND {IsWork} ORDER BY Streams DESC LIMIT 1",
        GameManager.bandName);

    /// <summary>By title and act, as charts name them: such songs, and the releases that hold one.</summary>
    public static HashSet<(string Title, string Act)> OnCharts() => [.. Db.Query<Work>(
        $"SELECT s.Song, s.Band FROM Songs s WHERE s.Released = 1 AND {IsWork} UNION SELECT Title, Artist FROM Discs WHERE DiscID IN ({Discs})",
        GameManager.bandName).Select(work => (work.Song, work.Band))];

    /// <summary>The song of the player's on somebody else's release.</summary>
    public static string? On(int disc) => Db.ExecuteScalar<string>(
        $"SELECT s.Song FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = ?2 AND {IsWork} LIMIT 1", GameManager.bandName, disc);
}
