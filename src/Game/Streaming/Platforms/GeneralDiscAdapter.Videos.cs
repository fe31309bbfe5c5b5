/*
 * Fills the adapter's rows from the musicvideos table. The player's own videos have a query of
 * their own without a limit, while the latest, top and featured modes share ShowVideos and differ
 * in sort order and in whether rows are ranked. Both queries pass through Themed, which pairs each
 * database row with its item, so that the caller can still write subtitles and figures from the
 * raw numbers.
 */
namespace KEL;

/// <summary>Shelves of music videos.</summary>
public sealed partial class GeneralDiscAdapter
{
    private const int ShownVideos = 10;

    // Sorted by a column that isn't selected, the view would read all songs first.
    public void getMusicVideos() => Fill(Themed(Db.Query<PlatformRow>("""
        SELECT v.DiscId AS DiscID, s.Song, s.Band, s.Genre, s.Song AS Title, v.YearRelease AS yearRelease, v.ThemeID, v.VideoType, v.Wks
        FROM musicvideos v JOIN AllSongs s ON s.SongID = v.SongId WHERE v.Released = 1 AND v.Player = true AND v.VideoType = 'Music Video' ORDER BY v.Wks
        """)).Select(video => video.Item with { Subtitle = video.Row.Year.ToString() }));

    public void getLatestMusicVideos() => ShowVideos("v.Wks", withPlace: false);
    public void getTopMusicVideos() => ShowVideos("v.ViewsLW DESC", withPlace: true);
    public void getFeaturedMusicVideos() => ShowVideos("RANDOM()", withPlace: false);

    private void ShowVideos(string order, bool withPlace)
    {
        // A video is listed if a release with an ID above 0 is found for it, so that a press on
        // its row has something to open.
        var videos = Db.Query<PlatformRow>($"""
            SELECT v.DiscId AS DiscID, {PlatformSql.Release}, COALESCE(d.Artist, a.Artist) AS Band, v.ThemeID, v.VideoType,
                v.TotalViews AS Streams, v.ViewsLW AS LastWeek, v.previousViewsLW AS Before
            FROM musicvideos v {PlatformSql.Of("v.DiscId")}
            WHERE COALESCE(d.DiscID, a.DiscID) > 0 AND v.Released = 1 AND COALESCE(v.VideoType, '') IN ('', 'Music Video') ORDER BY {order} LIMIT {ShownVideos}
            """);
        // Ranked rows show last week's views and a trend: 1200 after 900 compares above 0, so the
        // row is up. Unranked rows carry total views in the subtitle, and Place and Trend stay 0.
        Fill(Themed(videos).Select((video, i) => video.Item with
        {
            Place = withPlace ? i + 1 : 0,
            Subtitle = withPlace ? video.Row.Band : $"{video.Row.Band} • {ShortNumber.OnAxis(video.Row.Streams)} views",
            Value = withPlace ? ShortNumber.OnAxis(video.Row.LastWeek) : "",
            Trend = withPlace ? video.Row.LastWeek.CompareTo(video.Row.Before) : 0
        }), withPlace ? "Views last week" : "");
    }

    private static IEnumerable<(PlatformRow Row, GeneralDiscItemModel Item)> Themed(List<PlatformRow> videos)
    {
        // Read once here, outside the lambda, which runs again for each video.
        var themes = VideoPlan.Themes();
        return videos.Select(video => (video, video.ToItem() with { VideoTheme = VideoPlan.PictureOf(video.VideoType, video.ThemeID, themes) }));
    }
}
