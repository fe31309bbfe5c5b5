/*
 * Sums up the band's career from the database while the view model is built. The property
 * initialisers run first and fetch the name, stage and totals; the constructor then ranks albums
 * and singles through Best, scales the album bars and counts certifications and chart hits.
 * CardRow carries a ranked release from the query to the two item classes, which pair it with its
 * formatted figure. The figures aren't queried again, so a card shows the career as it stood when
 * it was opened.
 */
namespace KEL;

/// <summary>The whole career on one card.</summary>
public sealed class ShareCardViewModel : CardViewModel
{
    private const int Most = 10, MostBeside = 4;
    private const double LowestBar = 30, HighestBar = 120;

    /// <summary>
    /// Holds one placeholder, so the band's name has to come before the format in the arguments,
    /// and AllDiscs needs the alias d.
    /// </summary>
    private const string Own = "d.Artist = ? AND d.Player = 1";

    private static readonly string units = Market.Units(ChartPosition.Global);
    private static readonly string streams = Market.StreamsOf(ChartPosition.Global);

    public ShareCardViewModel()
    {
        DownloadShareCardCommand = new DelegateCommand(() => Save("ShareCard_" + ArtistName,
            "Share card saved to your photos!", "Failed to save share card. Please try again."));
        Albums = [.. Best("Album", units).Select(row => new AlbumItemViewModel(row, ShortNumber.Count(row.Amount)))];
        // Without albums DefaultIfEmpty gives 0, where Max alone would throw.
        var highest = Albums.Select(album => album.Row.Amount).DefaultIfEmpty().Max();
        // Bars grow from 30 to 120 with the share of the best seller: if that has 200, an album
        // with 100 gets 0.5 * 90 + 30 = 75. With a highest below 1 each gets 30, which also avoids
        // dividing by zero. The cast keeps the fraction that whole numbers would lose.
        foreach (var album in Albums)
            album.BarHeight = highest < 1 ? LowestBar : (double)album.Row.Amount / highest * (HighestBar - LowestBar) + LowestBar;
        TopSongs = [.. Best("Single", streams).Select(row => new SongItemViewModel(row, ShortNumber.Count(row.Amount)))];
        CountCertifications();
        CountHits();
    }

    public string ArtistName { get; } = GameManager.bandName;
    public string ArtistStatus { get; } = LevelsManager.StageOfCareer().ToUpperInvariant();
    public string TotalAlbumSales { get; } = Total("Album", units) + " Total Sales";
    public string TotalSongStreams { get; } = Total("Single", streams) + " Total Streams";
    public string DiamondCertifications { get; private set; } = "0";
    public string PlatinumCertifications { get; private set; } = "0";
    public string GoldCertifications { get; private set; } = "0";
    public string NumberOneHits { get; private set; } = "0";
    public string TopTenHits { get; private set; } = "0";
    public string TotalSongs { get; private set; } = "0";

    /// <summary>The best-selling first.</summary>
    public IReadOnlyList<AlbumItemViewModel> Albums { get; }

    /// <summary>Albums that stand beside the artist; places without an album are empty.</summary>
    public AlbumItemViewModel?[] Pillars => [.. Enumerable.Range(0, MostBeside).Select(Albums.ElementAtOrDefault)];

    /// <summary>The player's singles, the most streamed first.</summary>
    public IReadOnlyList<SongItemViewModel> TopSongs { get; }

    public DelegateCommand DownloadShareCardCommand { get; }

    /// <summary>
    /// Unlike Best it counts unreleased discs too and has no limit, so a total can exceed what the
    /// card lists. COALESCE makes 0 of the sum over no discs.
    /// </summary>
    private static string Total(string format, string amount) => ShortNumber.Count(Db.ExecuteScalar<long>(
        $"SELECT COALESCE(SUM({amount}), 0) FROM AllDiscs d WHERE {Own} AND d.DiscFormat = ?", GameManager.bandName, format));

    /// <summary>All editions of an album are one.</summary>
    private static List<CardRow> Best(string format, string amount) => Db.Query<CardRow>($"""
        SELECT MIN(d.DiscID) AS DiscID, d.Title, d.Artist, d.Genre, d.DiscFormat, d.yearRelease, SUM({amount}) AS Amount FROM AllDiscs d
        WHERE {Own} AND d.DiscFormat = ? AND d.Released = 1 GROUP BY COALESCE(NULLIF(d.ParentDiscID, 0), d.DiscID) ORDER BY Amount DESC, DiscID LIMIT {Most}
        """, GameManager.bandName, format);

    private void CountCertifications()
    {
        // Read once for the three levels. Rows whose CertType falls under the same level are added
        // up: counts of 2 and 3 give 5.
        var levels = WikiCertsAdapter.Read();
        DiamondCertifications = CountOf(Certificates.Diamond);
        GoldCertifications = CountOf(Certificates.Gold);
        PlatinumCertifications = CountOf(Certificates.Platinum);

        string CountOf(string level) => Text(levels.Where(row => Certificates.LevelOf(row.CertType) == level).Sum(row => row.RecordCount));
    }

    /// <summary>A single and the song on it chart by themselves.</summary>
    private void CountHits()
    {
        var singles = $"SELECT {Best("d.ChartPeak")} AS Peak FROM AllDiscs d WHERE {Own} AND d.DiscFormat = 'Single' AND d.Released = 1";
        var songs = $"SELECT {Best("s.TrackPeak")} FROM AllSongs s WHERE s.Band = ? AND s.Player = 1 AND s.Released = 1";
        // UNION ALL keeps equal peaks apart, where UNION would merge two number ones into one.
        // Each half has its own placeholder, hence the name twice.
        var peaks = Db.Query<int>($"{singles} UNION ALL {songs}", GameManager.bandName, GameManager.bandName);
        NumberOneHits = Text(peaks.Count(peak => peak == 1));
        // A number one counts here as well.
        TopTenHits = Text(peaks.Count(peak => peak <= 10));
        TotalSongs = Text(Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllSongs WHERE Band = ? AND Player = 1 AND Released = 1", GameManager.bandName));

        // The best peak of a row, with 999 for one that is 0 or missing, so that it can't pass for
        // a hit: 0, 4 and 12 become 999, 4 and 12, which gives 4.
        static string Best(string column) => $"MIN({Market.Each(r => $"CASE WHEN {column}{r} > 0 THEN {column}{r} ELSE 999 END")})";
    }

    private static string Text(int count) => count.ToString();
}

/// <summary>A release of the card with what it is ranked by.</summary>
public sealed class CardRow : IHasCover
{
    public int DiscID { get; set; }
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";
    public string DiscFormat { get; set; } = "";
    public int yearRelease { get; set; }
    /// <summary>
    /// Units for an album, streams for a single, summed over the editions that Best groups.
    /// </summary>
    public long Amount { get; set; }
    public int Year => GameCalendar.RealYear(yearRelease);
    string IHasCover.Format => DiscFormat;
}

public sealed class AlbumItemViewModel(CardRow row, string sales)
{
    public CardRow Row => row;
    public string AlbumName => row.Title;
    public string SalesFormatted => sales;

    /// <summary>Against the best seller of the card.</summary>
    public double BarHeight { get; set; }
}

public sealed class SongItemViewModel(CardRow row, string streams)
{
    public CardRow Row => row;
    public string SongName => row.Title;
    public string StreamsFormatted => streams;
}
