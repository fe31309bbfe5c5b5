/*
 * Builds the song and milestone modes that Load picks by name. The two song lists share ShowSongs,
 * to which they pass a sort order and a limit, and which numbers the rows and writes their
 * all-time streams. Milestones start from InsightService and look up songs for the cover and the
 * release. Both paths end in Fill, which replaces Data and Unit together.
 */
namespace KEL;

/// <summary>Lists of songs and of what they have reached.</summary>
public sealed partial class GeneralDiscAdapter
{
    private const int ShownSongs = 5;

    /// <summary>An act's songs that were heard most here last week, with what they have been heard in all.</summary>
    public void getTopSongs(string artist) => ShowSongs(artist, "LastWeek DESC", ShownSongs);

    /// <summary>
    /// Sorts the smallest Weeks first, ties by the higher SongID. A limit of -1 lifts the cap.
    /// </summary>
    public void getLatestSongs(string artist, bool showAll) => ShowSongs(artist, "s.Weeks, s.SongID DESC", showAll ? -1 : ShownSongs);

    /// <summary>Milestones of songs, whoever made them.</summary>
    public void getInsights()
    {
        var insights = InsightService.GetAvailableInsights();
        var songs = Db.Query<PlatformRow>(PlatformSql.WithReleases(
            $"SELECT SongID, Song, Band FROM AllSongs WHERE SongID IN ({string.Join(", ", insights.Select(insight => insight.SongID))})"))
            .ToLookup(song => song.SongID);
        // Keeps the order of the insights. One whose song isn't found still gets a row, with
        // DiscId 0, so a press on it opens nothing.
        Fill(insights.Select(insight => (songs[insight.SongID].FirstOrDefault()?.ToItem() ?? new GeneralDiscItemModel()) with
        {
            Title = insight.Description ?? "",
            Subtitle = insight.DateAchieved.ToString("MMMM d, yyyy")
        }));
    }

    private void ShowSongs(string artist, string order, int limit)
    {
        // The alias LastWeek must stay, as getTopSongs sorts by it.
        var songs = Db.Query<PlatformRow>(PlatformSql.WithReleases($"""
            SELECT s.SongID, s.Song, s.Band, {PlatformSql.AllTime(platform)} AS Streams, {PlatformSql.LastWeek(platform)} AS LastWeek
            FROM AllSongs s WHERE s.Band = ? AND s.Released = true AND s.{platform.Listed} = 1 ORDER BY {order} LIMIT ?
            """), artist, limit);
        Fill(songs.Select((song, i) => song.ToItem(isAmongOthers: false) with { Place = i + 1, Value = PlatformFigures.Streams(platform, song.Streams) }),
            "Total " + PlatformFigures.Unit(platform).ToLowerInvariant());
    }
}
