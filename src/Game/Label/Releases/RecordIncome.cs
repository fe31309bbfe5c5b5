namespace KEL;

/// <summary>What a record of one of the label's acts brings the label: its songs' streams, and its copies.</summary>
internal sealed class RecordIncome
{
    // A song earns once, for the first record on which it came out, however many it is on.
    private const string FirstOut = """
        (SELECT SongID, DiscId FROM (
            SELECT l.SongID, r.DiscId, ROW_NUMBER() OVER (PARTITION BY l.SongID ORDER BY r.ReleaseDate, r.DiscId) AS Place
            FROM PlayerLabelReleases r JOIN songsdiscsNPCs l ON l.DiscID = r.DiscId AND l.isPlayerLabel = 1)
        WHERE Place = 1)
        """;

    // ShareOf in SQL. An act that has left goes on earning by its last contract.
    private const string LabelShare = "(1 - COALESCE(c.RoyaltyRate, 0.2)) * 0.6";

    // On Sunday night these are the streams of the week before: the market hasn't counted this one's yet.
    private static readonly string ofWeek = Query("StreamsLW", "SalesLW"), inAll = Query("TotalStreams", "TotalSales");

    public int DiscId { get; set; }
    public int BandId { get; set; }
    public string ReleaseDate { get; set; } = "";
    public decimal Streams { get; set; }
    public decimal Copies { get; set; }
    public decimal Sum => Streams + Copies;

    /// <summary>What the act and the sellers leave of a record's income.</summary>
    public static float ShareOf(float royaltyRate) => (1 - royaltyRate) * 0.6f;

    /// <summary>Of all records that are out, on the coming Sunday.</summary>
    public static List<RecordIncome> OfWeek(int labelId) => Db.Query<RecordIncome>(ofWeek, labelId);

    /// <summary>Of all records that are out, as if their acts' terms had always been today's.</summary>
    public static List<RecordIncome> InAll(int labelId) => Db.Query<RecordIncome>(inAll, labelId);

    /// <summary>A sum's parts by what each record brings, in whole dollars that add up to it.</summary>
    public static List<(RecordIncome Record, long Amount)> Divide(long sum, IReadOnlyList<RecordIncome> records, Func<RecordIncome, decimal> income)
    {
        var (parts, all, reached, given) = (new List<(RecordIncome, long)>(), records.Sum(income), 0m, 0L);
        foreach (var record in records)
        {
            reached += income(record);
            var part = (long)Math.Round(sum * reached / all) - given;
            if (part > 0)
                parts.Add((record, part));
            given += part;
        }
        return parts;
    }

    /// <summary>Notes what each record has earned.</summary>
    /// <returns>What it comes to by act.</returns>
    public static Dictionary<int, long> Credit(List<(RecordIncome Record, long Amount)> parts)
    {
        foreach (var (record, amount) in parts)
            Db.Execute("UPDATE PlayerLabelReleases SET Earned = Earned + ? WHERE DiscId = ?", amount, record.DiscId);
        return parts.GroupBy(part => part.Record.BandId).ToDictionary(act => act.Key, act => act.Sum(part => part.Amount));
    }

    /// <summary>What the act was paid in advance for the songs of a record: each song's part of all its advances.</summary>
    public static long AdvanceOf(int discId)
    {
        var band = Db.ExecuteScalar<int>("SELECT BandId FROM PlayerLabelReleases WHERE DiscId = ?", discId);
        var songs = Db.ExecuteScalar<int>(
            $"SELECT COUNT(*) FROM {FirstOut} f JOIN ProposedSongs made ON made.OfficialSongID = f.SongID WHERE f.DiscId = ?", discId);
        var written = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ProposedSongs WHERE BandID = ?", band) + ProposedSongsManager.SongsToCome(band);
        return songs == 0 ? 0
            : (long)Math.Round(Db.ExecuteScalar<decimal>("SELECT SUM(TotalAdvancesPaid) FROM PlayerNPCContracts WHERE BandID = ?", band) * songs / written);
    }

    private static string Query(string streams, string sales) => $"""
        SELECT r.DiscId, r.BandId, r.ReleaseDate, COALESCE(heard.Streams, 0) * 0.02 * {LabelShare} AS Streams, d.Income * {LabelShare} AS Copies
        FROM PlayerLabelReleases r
        JOIN (SELECT DiscID, {Market.SumOf(sales)} * {Royalties.IncomeOfCopy} AS Income FROM Discs WHERE Released = 1) d ON d.DiscID = r.DiscId
        LEFT JOIN (
            SELECT f.DiscId, SUM({Market.SumOf("s." + streams)}) AS Streams FROM {FirstOut} f JOIN Songs s ON s.SongID = f.SongID AND s.Released = 1 GROUP BY f.DiscId
        ) heard ON heard.DiscId = r.DiscId
        LEFT JOIN PlayerNPCContracts c ON c.ContractID = (
            SELECT ContractID FROM PlayerNPCContracts WHERE BandID = r.BandId ORDER BY Status = 'Active' DESC, ContractID DESC LIMIT 1)
        WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0
        ORDER BY r.ReleaseDate, r.DiscId
        """;
}
