/*
 * Brings out the records that are due and expects the player's count of released ones to rise by
 * as many as came out.
 */
using System.Collections;

namespace KEL;

/// <summary>Whatever is due comes out; more than three records at once are too many.</summary>
public sealed class NewReleasesTest : CustomTestBase
{
    public override IEnumerator RunTest()
    {
        var before = KELUtil.GetPlayerReleaseCount();
        var due = Item.ReleasesDue();
        Log.Info($"Releases Count: {due.Count}");
        var spam = due.Count >= Releases.SpamReleases;
        // Counting does the releasing: checkReleases runs for each record, and an empty answer
        // means not released.
        var released = due.Count(disc => Releases.checkReleases(disc, spam, due.Count) != "");
        if (spam)
            Item.TellOfTooManyReleases();
        yield return null;
        AssertEqual(before + released, KELUtil.GetPlayerReleaseCount(), "Expected release count does not match.");
        Log.Info("Successfully completed NewReleaseTest");
    }
}
