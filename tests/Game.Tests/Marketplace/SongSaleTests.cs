/*
 * Ties one recorded song to the rest of a career with a line of SQL, then counts the songs that
 * the SongSale.IsFree condition still lets through. Each case starts from its own TestCareer, so
 * one bond is tested at a time, and the empty bond shows the song free by default.
 */
namespace KEL.Tests;

public sealed class SongSaleTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>Whoever sold a song that is still needed would miss it later.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("UPDATE Songs SET Released = 1", false)]
    [InlineData("UPDATE Songs SET Album = 1", false)]
    [InlineData("INSERT INTO songsdiscs (DiscID, SongID) VALUES (1, ?)", false)]
    [InlineData("INSERT INTO tours (SetlistId) VALUES (1); INSERT INTO setlists_songs (SetlistId, SongId) VALUES (1, ?)", false)]
    [InlineData("UPDATE Songs SET RecordCompanyId = 7, ownsMasters = 0", false)]
    [InlineData("INSERT INTO musicvideos (SongId, Player) VALUES (?, 1)", false)]
    [InlineData("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (?, 999)", false)]
    [InlineData("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (999, ?)", true)]
    [InlineData("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (999, ?); INSERT INTO Songs (SongID) VALUES (999)", false)]
    public void Only_a_free_song_can_be_sold(string bond, bool canBeSold)
    {
        var song = TestCareer.RecordedSong("Rain");
        // A question mark in the bond stands for the new song's id; statements without one get no
        // argument.
        if (bond != "")
            Db.Execute(bond, bond.Contains('?') ? [song] : []);
        // Only a count of exactly 1 reads as sellable. The last case adds song 999, so there the
        // query looks at two songs, and neither may bring the count to one.
        Assert.Equal(canBeSold, TestCareer.Read<int>($"SELECT COUNT(*) FROM Songs s WHERE {SongSale.IsFree}") == 1);
    }
}
