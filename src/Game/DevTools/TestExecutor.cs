/*
 * Runs checks as routines inside the live career, and sets review scores and the career trend
 * straight away. A single check goes through Play; the longer stories are iterators that hand one
 * check after another to the same runner and wait for each before the next step. Between checks
 * they rewrite review scores in the database, so the order of writing songs, making an album,
 * scoring it and releasing it decides what each release is judged by.
 */
using System.Collections;

namespace KEL;

/// <summary>Plays checks in the running career, alone or as the story of a career that rises or falls. All they do stays.</summary>
public sealed class TestExecutor : DeveloperTool
{
    private readonly CustomTestRunner runner = new();

    public int SongCount { get; set; } = 8;

    /// <summary>What critics are made to say, 0 to 100.</summary>
    public int Score { get; set; } = 90;

    public string CareerTrend { get; set; } = "Stable";

    public void RunNewSongWrittenTest() => Play(new NewSongWrittenTest(SongCount));
    public void RunCreateAlbumTest() => Play(new SongSelectionAndAlbumCreationTest());
    public void RunCreateSingleTest() => Play(new NewSongSelectionAndSingleCreationTest());
    public void RunReleaseTest() => Play(new NewReleasesTest());
    public void RunEventsTest() => Play(new GameEventChoicesTriggerTest());

    public void RunTestFlopEra() => Run(FlopEra());
    public void RunTestCareerSlump() => Run(CareerSlump());
    public void RunTestStable() => Run(Stable());
    public void RunTestComebackFromFlopEra4() => Run(Stable());

    public void TestFunctionSetScore() => SetReviewScoreForUnreleasedAlbums(Score);
    public void TestFunctionSetScoreAll() => SetReviewScoreAll(Score);
    public void TestSetCareerTrend() => CareerTrendManager.SetTrend(CareerTrend);

    /// <summary>
    /// The 90 is set after the first release and reaches every reviewed record of the band. The
    /// second album is made after that, so the 50 touches it while it's still unreleased and leaves
    /// the 90 on what is out.
    /// </summary>
    private IEnumerator FlopEra()
    {
        CareerTrendManager.SetTrend("Stable");
        yield return runner.RunTest(new NewSongWrittenTest(8));
        for (var single = 0; single < 3; single++)
            yield return runner.RunTest(new NewSongSelectionAndSingleCreationTest());
        yield return runner.RunTest(new SongSelectionAndAlbumCreationTest());
        yield return runner.RunTest(new NewReleasesTest());
        SetReviewScoreAll(90);
        yield return runner.RunTest(new NewSongWrittenTest(8));
        yield return runner.RunTest(new SongSelectionAndAlbumCreationTest());
        SetReviewScoreForUnreleasedAlbums(50);
        yield return runner.RunTest(new NewReleasesTest());
    }

    /// <summary>
    /// With no yield of its own this is a plain method: the trend is set at the call, before the
    /// routine takes its first step.
    /// </summary>
    private IEnumerator CareerSlump()
    {
        CareerTrendManager.SetTrend("Flop Era");
        return AlbumWithScore(15);
    }

    private IEnumerator Stable() => AlbumWithScore(50);

    private IEnumerator AlbumWithScore(int score)
    {
        yield return runner.RunTest(new NewSongWrittenTest(8));
        // Levels the band's existing records at 50 before the new album exists; the wanted score
        // is then given only to unreleased albums.
        SetReviewScoreAll(50);
        yield return runner.RunTest(new SongSelectionAndAlbumCreationTest());
        SetReviewScoreForUnreleasedAlbums(score);
        yield return runner.RunTest(new NewReleasesTest());
    }

    private void Play(CustomTestBase check) => Run(runner.RunTest(check));

    /// <summary>
    /// A Released of NULL counts as not released.
    /// </summary>
    private static void SetReviewScoreForUnreleasedAlbums(int score) => SetReviews(score, "COALESCE(Released, 0) = 0 AND DiscFormat = 'Album'");
    /// <summary>
    /// The condition "1" is true for every row, so only the player and the band name limit the
    /// update.
    /// </summary>
    private static void SetReviewScoreAll(int score) => SetReviews(score, "1");

    /// <summary>A region without a review stays without one.</summary>
    private static void SetReviews(int score, string which)
    {
        Log.Info($"[TestExecutor] Setting to score: {score}");
        // Builds one assignment per region, all sharing ?1 for the score. With a score of 90, a
        // review of 40 becomes 90 and a 0 stays 0. The condition is pasted in as SQL, so it must
        // remain fixed text.
        Db.Execute($"UPDATE Discs SET {Market.Each(region => $"Review{region} = CASE WHEN Review{region} > 0 THEN ?1 ELSE Review{region} END")} WHERE Player = true AND Artist = ?2 AND {which}", score, GameManager.bandName);
    }
}
