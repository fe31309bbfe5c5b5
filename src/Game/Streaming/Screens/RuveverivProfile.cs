/*
 * Fills the profile of one act with its monthly listeners, world rank, biography and most streamed
 * songs and releases of the current week. Show does the loading: it asks Releases for the figures,
 * runs the two queries below and wraps their rows in StreamedSong and StreamedRelease, which turn
 * them into display text. Until Show is called the texts are empty and the lists have no entries,
 * and a further call replaces the values with those of another act.
 */
using System.Globalization;

namespace KEL;

/// <summary>How an act does on the main streaming service.</summary>
public sealed class RuveverivProfile(string name, SceneObject page) : UiElement(name, page)
{
    private const int ShownSongs = 5, ShownReleases = 3;

    private static readonly string songs = $"""
        SELECT s.SongID, s.Song, s.Band, s.Genre, {StreamingStatsSql.RuveverivCurrentWeek} AS StreamsLW FROM songs s
        WHERE s.Band = ? AND s.Released = true ORDER BY StreamsLW DESC LIMIT {ShownSongs}
        """;

    private static readonly string releases = $"""
        SELECT d.DiscID, d.Title, d.Artist, d.Genre, d.DiscFormat, d.yearRelease,
            (SELECT SUM({StreamingStatsSql.RuveverivCurrentWeek}) FROM songs WHERE SongID IN (SELECT SongID FROM songsdiscsNPCs WHERE DiscID = d.DiscID)) AS tCountLong
        FROM Discs d WHERE d.Artist = ? AND d.Released = true ORDER BY tCountLong DESC LIMIT {ShownReleases}
        """;

    public string ArtistName { get; private set => Change(ref field, value); } = "";
    public string MonthlyListenersText { get; private set => Change(ref field, value); } = "";

    /// <summary>The place in the world, "-" for none.</summary>
    public string RankingText { get; private set => Change(ref field, value); } = "";

    /// <summary>What the player wrote about the act; empty for others.</summary>
    public string AboutText { get; private set => Change(ref field, value); } = "";

    public IReadOnlyList<StreamedSong> PopularSongs { get; private set => Change(ref field, value); } = [];
    public IReadOnlyList<StreamedRelease> PopularReleases { get; private set => Change(ref field, value); } = [];

    private static DataService Career => Db;

    public void Show(string artist)
    {
        // A rank of 0 means that the act has no song in the ranking; it becomes "-" below, as
        // places start at 1.
        var rank = Releases.getWorldRank(artist, out _);
        ArtistName = artist;
        MonthlyListenersText = ListenersOf(artist);
        RankingText = rank < 1 ? "-" : UIMaster.AddOrdinal(rank);
        AboutText = artist == GameManager.bandName ? Career.ExecuteScalar<string>("SELECT BioText FROM PlayerBios WHERE Platform = ?", "Ruveveriv") ?? "" : "";
        // Places are counted from the row order, so the first song gets 1. They hold only as long
        // as the query sorts by streams, highest first.
        PopularSongs = [.. Career.Query<Songs>(songs, artist).Select((song, i) => new StreamedSong(i + 1, song))];
        PopularReleases = [.. Career.Query<Discs>(releases, artist).Select(disc => new StreamedRelease(disc))];
    }

    private static string ListenersOf(string artist)
    {
        var listeners = Releases.getMonthlyListeners(artist);
        // Small audiences are not given exactly: 999 reads "<1000 monthly listeners", 1000 reads
        // "1,000 monthly listeners". The invariant culture keeps the comma whatever the system's
        // language.
        return (listeners < 1000 ? "<1000" : listeners.ToString("N0", CultureInfo.InvariantCulture)) + " monthly listeners";
    }
}

public sealed record StreamedSong(int Place, Songs Song)
{
    public string Streams => SongsAdapter.FormatNumber(Song.StreamsLW);
}

public sealed record StreamedRelease(Discs Disc)
{
    public int Year { get; } = GameCalendar.RealYear(Disc.yearRelease);
    public string Detail => $"{Disc.DiscFormat} • {Year}";
    public string Streams => SongsAdapter.FormatNumber(Disc.tCountLong);
}
