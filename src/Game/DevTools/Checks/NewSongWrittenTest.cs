/*
 * Writes tSongCount songs through PlayerActions, half a second apart, and expects the band to have
 * exactly that many more.
 */
using System.Collections;

namespace KEL;

/// <summary>Each confirmed idea is a song more.</summary>
public sealed class NewSongWrittenTest(int tSongCount) : CustomTestBase
{
    public override IEnumerator RunTest()
    {
        var before = KELUtil.GetPlayerSongCount();
        for (var i = 0; i < tSongCount; i++)
        {
            Log.Info($"Creating song {i + 1}...");
            var theme = RivalReleases.DrawTheme();
            // The title follows the current count, so with 12 songs it is "Test Song 13". Without
            // a theme, the topic is "Life" and the theme that of id 1.
            PlayerActions.NewSongWrittenFromMetadata(new SongwritingMetadata
            {
                Title = $"Test Song {KELUtil.GetPlayerSongCount() + 1}", Genre = Attributes.genre, Songwriter = "",
                GenerateLyricsWithAI = false, Topic = theme?.Subject ?? "Life", Theme = Theme.NameOf(theme?.Id ?? 1)
            });
            yield return Wait.Seconds(0.5f);
        }
        AssertEqual(before + tSongCount, KELUtil.GetPlayerSongCount(), "Expected song count does not match.");
        Log.Info($"{tSongCount} songs have been written");
    }
}
