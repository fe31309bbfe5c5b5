/*
 * Gives callers one entry point for recording, remixes, remasters, videos, gigs, tours, promotion
 * and lyrics, while the work is done in a class for each. Every method here passes its arguments
 * on unchanged and returns what it gets, so a change in behaviour belongs in the class that is
 * called.
 */
using System.Collections;

namespace KEL;

/// <summary>What the player does with songs, releases and people.</summary>
public static partial class PlayerActions
{
    /// <summary>
    /// Leaving out played hands null to RecordingSession.Perform, which therefore has to cope
    /// without it.
    /// </summary>
    public static float GetRecordingQuality(Performance performance, string DiscTitle,
        string type, IReadOnlyList<Songs> songs, Dictionary<int, float>? played = null) =>
        RecordingSession.Perform(performance, DiscTitle, type, songs, played);

    public static int CreateRemixSong(RemixTempData remix) => Remixing.Create(remix);

    public static int CreateRemasterSong(RemasterTempData remaster) => Remastering.Create(remaster);

    public static string AddMusicVideo() => VideoShoot.Film();

    public static string checkMusicVideoReleases(MusicVideos videoData) => VideoRelease.Publish(videoData);

    public static int CalculateMoneyEarned(float showRevenue, float regionPopularity, float playerShare) =>
        Gigs.MoneyEarned(showRevenue, regionPopularity, playerShare);

    public static void UpdateRegionStats(int showRevenue, int moneyEarned, string regionName, float regionPopularityGain, float currentPopularity) =>
        Gigs.CountInRegion(showRevenue, moneyEarned, regionName, regionPopularityGain, currentPopularity);

    public static void CancelTour() => TourBreak.Cancel();

    public static string promoEventV2(CalendarEvent mData, out MediaAction? mediaAction, out MediaOutlets? tData, out float performanceRating) =>
        MediaPromotion.Appear(mData, out mediaAction, out tData, out performanceRating);

    /// <summary>
    /// Hands back the enumerator without stepping through it; the caller has to drive it for the
    /// work in its steps to happen.
    /// </summary>
    public static IEnumerator GenerateAndSaveLyrics(int songId, string title, string theme,
        string topic, string genre, EnergyLevel energy, SongLengthOption songLength) =>
        LyricsOrder.Write(songId, title, theme, topic, genre, energy, songLength);
}
