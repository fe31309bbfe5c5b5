namespace KEL.Tests;

public sealed class RivalSingleTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    /// <summary>The slots of a Friday that are kept for album tracks bring some; the others go by turn.</summary>
    [Fact]
    public void Albums_give_their_singles()
    {
        GameManager.weekTotal = TestCareer.Read<int>("SELECT MAX(WkRelease) + 2 FROM Discs");
        var disc = Releases.AddAIRelease("Single", preferPostAlbumSingle: true);
        Assert.True(TestCareer.Read<bool>("""
            SELECT EXISTS (SELECT 1 FROM songsdiscsNPCs single JOIN songsdiscsNPCs album ON album.SongID = single.SongID JOIN Discs d ON d.DiscID = album.DiscID
                WHERE single.DiscID = ? AND d.DiscFormat IN ('Album', 'EP'))
            """, disc));
        // It goes on with what the track has achieved.
        Assert.True(TestCareer.Read<bool>("SELECT d.TotalStreamsUSA = s.TotalStreamsUSA AND s.TotalStreamsUSA > 0 FROM Discs d, songsdiscsNPCs l, Songs s WHERE d.DiscID = ?1 AND l.DiscID = ?1 AND s.SongID = l.SongID", disc));
    }
}
