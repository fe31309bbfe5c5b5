/*
 * Opens the full-screen reel that tells how a record did: from figures already read, for a
 * record's first week, or for the player's newest released album or EP. The newest-album route
 * finds the record, reads its figures for one chart scope, holds them against optional demands and
 * opens the reel only when nothing is missing. Each route ends in Tell, which opens the story and
 * then sets it going.
 */
namespace KEL;

/// <summary>Records tell how they did.</summary>
public partial class XamlManager
{
    private const string NotReady = "Results reel not ready";

    /// <summary>Long enough to read a beat in full.</summary>
    private const float SecondsToRead = 30;

    public static void ShowResultsReel(ResultsReelData data, bool isRemix = false)
    {
        // The best standing of the album's edition comes before the place that was read. Without
        // one, both the place and the chart's name fall back to what the data holds.
        var best = ChartStanding.BestEver(SalesAdapter.EditionOf(data.Album));
        Tell(new ResultsReelViewModel(data.Title, data.Artist, best?.Peak ?? data.PeakPosition, data.TotalStreams,
            Royalties.GetWeekIncome(data.Album.DiscID), isRemix, data.Album.Wks, best?.Chart ?? data.Chart, data.WeekStreams)
        {
            Album = data.Album, Quality = Releases.GetDiscScore(data.Album.DiscID)
        });
    }

    /// <summary>The first figures that a record has, as the week's log tells them.</summary>
    internal static void ShowFirstWeek(int discId)
    {
        if (Discs.Find(discId) is not { } disc)
            return;
        var (data, quality) = (ResultsReelData.Read(disc, ChartPosition.Global), Releases.GetDiscScore(discId));
        // Without a standing the peak becomes 999, and the reel then leaves out its chart beat.
        // The weeks stay at their default of 1, so the reel is told as a debut.
        var best = ChartStanding.BestEver(discId);
        Tell(new ResultsReelViewModel(data.Title, data.Artist, best?.Peak ?? ResultsReelData.Uncharted, data.TotalStreams,
            Royalties.GetWeekIncome(discId), false, chart: best?.Chart ?? "", weekStreams: data.WeekStreams)
        {
            Album = disc, Quality = quality, NarrativeTitle = $"YOUR FIRST {disc.DiscFormat.ToUpperInvariant()}",
            NarrativeSubtitle = $"The first week • Reviews: {GameManager.getReviews(quality)}", BeatDurationSeconds = SecondsToRead,
        });
    }

    /// <param name="area">"Global", "Global Excl. USA" or a region.</param>
    public static void ShowResultsReelForLatestAlbum(string area = ChartPosition.Global) => TryShowResultsReelForLatestAlbum(null, area, showToast: true);

    public static bool TryShowResultsReelForLatestAlbum(ResultsReelPrereq? prereq, string area, bool showToast)
    {
        var check = EvaluateResultsReelForLatestAlbum(area, prereq);
        if (check.Data is { } data)
            ShowResultsReel(data);
        else if (showToast)
            MainViewModel?.ShowToast(check.FailureReason ?? NotReady, "\uf06a", Tone.Bad, 3000);
        return check.IsEligible;
    }

    public static ResultsReelCheckResult EvaluateResultsReelForLatestAlbum(string area, ResultsReelPrereq? prereq)
    {
        if (TryGetLatestPlayerAlbum() is not { } album)
            return new(null, "No album found");
        // A known scope is taken as it is; another area is first turned into one.
        var data = ResultsReelData.Read(album, ChartPosition.Scopes.Contains(area) ? area : ChartPosition.ScopeOf(area));
        // A null prereq demands nothing, whereas a new ResultsReelPrereq with nothing set still
        // demands a player album.
        return prereq?.MissingIn(data) is { } missing ? new(null, missing) : new(data);
    }

    /// <summary>An EP counts, too.</summary>
    public static Discs? TryGetLatestPlayerAlbum() => Db.QueryFirstRecord<Discs>("""
        SELECT * FROM discs WHERE Released = true AND player = true AND DiscFormat IN ('Album', 'EP') ORDER BY yearRelease DESC, WkRelease DESC, DiscID DESC LIMIT 1
        """);

    private static void Tell(StoryViewModel story)
    {
        Shell.Open(story);
        story.Play();
    }
}
