/*
 * Orders a record from the band's free songs and expects one more of its format. The base class
 * does all the work, and the two checks differ only in the format and the counting method they
 * pass to it. That method runs before the order and again one step after it.
 */
using System.Collections;

namespace KEL;

/// <summary>All songs that no album or EP has yet make one album; singles may come along.</summary>
public sealed class SongSelectionAndAlbumCreationTest() : ReleaseCreationTest("Album", KELUtil.GetPlayerAlbumCount);

/// <summary>The first free song makes one single.</summary>
public sealed class NewSongSelectionAndSingleCreationTest() : ReleaseCreationTest("Single", KELUtil.GetPlayerSingleCount);

/// <summary>A record of free songs, due today.</summary>
public abstract class ReleaseCreationTest(string format, Func<int> count) : CustomTestBase
{
    private const float Studio = 70;

    public override IEnumerator RunTest()
    {
        var before = count();
        // Null and 0 both mean that a song is on no such record. An album takes every song found,
        // even one already on a single; a single takes just the one with the lowest id.
        var songs = Db.Query<int>($"""
            SELECT SongID FROM Songs WHERE Band = ? AND COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0 {(format == "Single" ? "AND COALESCE(Single, 0) = 0 ORDER BY SongID LIMIT 1" : "ORDER BY SongID")}
            """, GameManager.bandName);
        Log.Info($"Creating {format.ToLowerInvariant()}...");
        // With two albums so far, this one is "Test Album 3"; a single is ordered without a title.
        PlayerActions.AddSong(new ReleaseOrder
        {
            Type = format, SongIDs = songs, Title = format == "Single" ? "" : $"Test Album {before + 1}", Date = GameCalendar.Today, SessionQuality = Studio,
            Platforms = [.. Market.Platforms.Select(platform => platform.Name)],
            Regions = MarketingRegion.All.ToDictionary(region => region.Code, region => new RegionOrder(RecordDeal.Current().ReleaseTypeIn(region)))
        });
        yield return null;
        AssertEqual(before + 1, count(), $"Expected {format.ToLowerInvariant()} count does not match.");
        Log.Info("Successfully created " + format.ToLowerInvariant());
    }
}
