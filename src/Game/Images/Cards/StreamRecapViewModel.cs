using System.Globalization;

namespace KEL;

/// <summary>How a release was heard last week, track by track, to be kept as a picture.</summary>
public class StreamRecapViewModel : CardViewModel
{
    private const float WeeksOfAMonth = 4.3f;
    private const int MostSingles = 10;

    private static readonly string weekly = Market.Each(r => Market.WeekStreams(r, "s."), " + ");
    private static readonly string total = Market.Each(r => string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE(s.{platform.Total(r)}, 0)")), " + ");
    private static readonly string figures = $"SUM({total}) AS TotalStreams, SUM({weekly}) AS WeeklyStreams, SUM(COALESCE(s.AllStreamsLastWk, 0)) AS PrevWeekly";
    private static readonly string ownStreams = Market.Sum(r => $"MAX(COALESCE(TotalStreams{r}, 0), 0)");

    public StreamRecapViewModel(int discId)
    {
        DownloadRecapCommand = new DelegateCommand(() => Save("StreamRecap_" + (DiscTitle == "" ? "Recap" : DiscTitle), "Recap image saved!", "Failed to save recap image."));
        if (Db.QueryFirstRecord<Discs>("SELECT * FROM AllDiscs WHERE DiscID = ?", discId) is not { } disc)
        {
            Log.Warn($"[StreamRecap] Disc not found: {discId}");
            return;
        }
        (Disc, DateBar) = (disc, BuildDateBar(disc));
        Tracks = [.. TracksOf(disc).Select((row, place) => new StreamFigures(row, place + 1))];
        var all = new StreamRecapRow
        {
            TotalStreams = Tracks.Sum(track => track.Total), WeeklyStreams = Tracks.Sum(track => track.Weekly), PrevWeekly = Tracks.Sum(track => track.Weekly - track.Change)
        };
        if (all.TotalStreams < 1) all.TotalStreams = Db.ExecuteScalar<long>($"SELECT {ownStreams} FROM AllDiscs WHERE DiscID = ?", discId);
        Figures = new StreamFigures(all);
        if (IsSingle) PreviousSingles = [.. SinglesBefore(disc).Select(row => new StreamFigures(row))];
    }

    public Discs Disc { get; } = new();
    public int Year => GameCalendar.RealYear(Disc.yearRelease);
    public string DiscTitle => Disc.Title;
    public string ArtistName => Disc.Artist;

    /// <summary>When it came out.</summary>
    public string DateBar { get; } = "";

    public bool IsSingle => Disc.DiscFormat == "Single" || Disc.tracks == 1;
    public StreamFigures Figures { get; } = new(new StreamRecapRow());
    public IReadOnlyList<StreamFigures> Tracks { get; } = [];

    /// <summary>The artist's singles before this one, the newest first.</summary>
    public IReadOnlyList<StreamFigures> PreviousSingles { get; } = [];

    public DelegateCommand DownloadRecapCommand { get; }

    /// <summary>June Week 25, 2024.</summary>
    public static string BuildDateBar(Discs disc)
    {
        var week = Math.Max(disc.weekRelease, 1);
        var month = Math.Clamp((int)MathF.Ceiling(week / WeeksOfAMonth), 1, 12);
        return $"{CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month)} Week {week}, {GameCalendar.RealYear(disc.yearRelease)}";
    }

    private static List<StreamRecapRow> TracksOf(Discs disc) => Db.Query<StreamRecapRow>($"""
        SELECT s.Song AS Title, {figures} FROM AllSongsDiscs l JOIN AllSongs s ON s.SongID = l.SongID WHERE l.DiscID = ? GROUP BY s.SongID ORDER BY s.AlbumOrder, s.SongID
        """, disc.DiscID);

    private static List<StreamRecapRow> SinglesBefore(Discs disc) => Db.Query<StreamRecapRow>($"""
        SELECT d.Title, d.Artist, d.Genre, d.yearRelease, {figures} FROM AllDiscs d JOIN AllSongsDiscs l ON l.DiscID = d.DiscID JOIN AllSongs s ON s.SongID = l.SongID
        WHERE d.DiscFormat = 'Single' AND d.Artist = ?1 AND d.Released = 1 AND (d.yearRelease < ?2 OR d.yearRelease = ?2 AND d.weekRelease < ?3)
        GROUP BY d.DiscID ORDER BY d.yearRelease DESC, d.weekRelease DESC LIMIT {MostSingles}
        """, disc.Artist, disc.yearRelease, disc.weekRelease);
}

/// <summary>A single has room for those before it.</summary>
public sealed class StreamRecapSingleViewModel(int discId) : StreamRecapViewModel(discId);

public sealed class StreamRecapRow
{
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";
    public int yearRelease { get; set; }
    public long TotalStreams { get; set; }
    public long WeeklyStreams { get; set; }

    /// <summary>Of the week before the last one.</summary>
    public long PrevWeekly { get; set; }
}

/// <summary>A line of the recap: heard in all, last week, and how much more or less that was than before.</summary>
public sealed class StreamFigures(StreamRecapRow row, int index = 0)
{
    public int Index => index;
    public StreamRecapRow Row => row;
    public string Title => row.Title;
    public int Year => GameCalendar.RealYear(row.yearRelease);
    public long Total => Math.Max(0, row.TotalStreams);
    public long Weekly => Math.Max(0, row.WeeklyStreams);
    public long Change => Weekly - Math.Max(0, row.PrevWeekly);
    public string TotalStreamsFormatted => Text(Total);
    public string WeeklyStreamsFormatted => Text(Weekly);
    public string ChangeFormatted => Text(Change);
    public bool HasFallen => Change < 0;

    private static string Text(long count) => count.ToString("N0", CultureInfo.InvariantCulture);
}
