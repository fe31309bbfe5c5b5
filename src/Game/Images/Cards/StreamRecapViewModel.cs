using System.Globalization;

namespace KEL;

/// <summary>How a release was heard last week, track by track, to be kept as a picture.</summary>
public class StreamRecapViewModel : CardViewModel
{
    private const int MostSingles = 10;

    private static readonly string weekly = Market.Each(r => Market.WeekStreams(r, "s."), " + ");
    private static readonly string total =
        Market.Each(r => string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE(s.{platform.Total(r)}, 0)")), " + ");

    /// <summary>One song at a time: over both tables of songs a join would read them all.</summary>
    private static readonly string track =
        $"SELECT s.Song AS Title, s.AlbumOrder, {total} AS TotalStreams, {weekly} AS WeeklyStreams, COALESCE(s.AllStreamsLastWk, 0) AS PrevWeekly FROM AllSongs s WHERE s.SongID = ?";

    private static readonly string ownStreams = Market.Sum(r => $"MAX(COALESCE(TotalStreams{r}, 0), 0)");

    public StreamRecapViewModel(int discId)
    {
        DownloadRecapCommand = new DelegateCommand(() => Save("StreamRecap_" + (DiscTitle == "" ? "Recap" : DiscTitle),
            "Recap image saved!", "Failed to save recap image."));
        if (Discs.FindInAll(discId) is not { } disc)
        {
            Log.Warn($"[StreamRecap] Disc not found: {discId}");
            return;
        }
        (Disc, DateBar) = (disc, BuildDateBar(disc));
        var tracks = TracksOf(discId);
        Tracks = [.. tracks.Select((row, place) => new StreamFigures(row, place + 1))];
        var all = new StreamRecapRow().Add(tracks);
        if (all.TotalStreams < 1)
            all.TotalStreams = Db.ExecuteScalar<long>($"SELECT {ownStreams} FROM AllDiscs WHERE DiscID = ?", discId);
        Figures = new StreamFigures(all);
        if (IsSingle)
            PreviousSingles = [.. SinglesBefore(disc).Select(row => new StreamFigures(row))];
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

    /// <summary>June Week 25, 2024. A year's last Friday may already be the next one's.</summary>
    public static string BuildDateBar(Discs disc)
    {
        var (week, year) = (Math.Max(disc.weekRelease, 1), GameCalendar.RealYear(disc.yearRelease));
        var friday = GameCalendar.DateOf(week, disc.yearRelease, 5);
        return $"{CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(friday.Year > year ? 12 : friday.Month)} Week {week}, {year}";
    }

    private static List<StreamRecapRow> TracksOf(int disc) =>
    [
        .. Db.Query<int>("SELECT SongID FROM AllSongsDiscs WHERE DiscID = ? ORDER BY SongID", disc)
            .Select(song => Db.QueryFirstRecord<StreamRecapRow>(track, song)).OfType<StreamRecapRow>()
            .OrderBy(row => row.AlbumOrder)
    ];

    private static List<StreamRecapRow> SinglesBefore(Discs disc) => Db.Query<StreamRecapRow>($"""
        SELECT DiscID, Title, Artist, Genre, yearRelease FROM AllDiscs
        WHERE DiscFormat = 'Single' AND Artist = ?1 AND Released = 1 AND (yearRelease < ?2 OR yearRelease = ?2 AND weekRelease < ?3)
        ORDER BY yearRelease DESC, weekRelease DESC LIMIT {MostSingles}
        """, disc.Artist, disc.yearRelease, disc.weekRelease).ConvertAll(single => single.Add(TracksOf(single.DiscID)));
}

/// <summary>A single has room for those before it.</summary>
public sealed class StreamRecapSingleViewModel(int discId) : StreamRecapViewModel(discId);

public sealed class StreamRecapRow
{
    public int DiscID { get; set; }
    public int AlbumOrder { get; set; }
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";
    public int yearRelease { get; set; }
    public long TotalStreams { get; set; }
    public long WeeklyStreams { get; set; }

    /// <summary>Of the week before the last one.</summary>
    public long PrevWeekly { get; set; }

    /// <summary>Adds the streams of a record's tracks. Counts below 0, as damaged rows have them, are left out.</summary>
    internal StreamRecapRow Add(IReadOnlyCollection<StreamRecapRow> tracks)
    {
        TotalStreams += tracks.Sum(track => Math.Max(track.TotalStreams, 0));
        WeeklyStreams += tracks.Sum(track => Math.Max(track.WeeklyStreams, 0));
        PrevWeekly += tracks.Sum(track => Math.Max(track.PrevWeekly, 0));
        return this;
    }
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

    private static string Text(long count) => count.ToString("N0");
}
