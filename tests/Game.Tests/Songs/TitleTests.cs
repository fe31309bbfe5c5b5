/*
 * Asks for two thousand titles for the act with the most archived songs and checks them for
 * repeats, for songs on the market or in that act's archive, and for a leftover square bracket.
 */
namespace KEL.Tests;

public sealed class TitleTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void No_act_gets_a_title_again_nor_one_that_is_on_the_market()
    {
        var act = TestCareer.Read<string>("SELECT Band FROM SongsArchive GROUP BY Band ORDER BY COUNT(*) DESC LIMIT 1");
        var titles = Titles.ForSongs(act, 2_000);
        Assert.Equal(titles.Count, titles.Distinct().Count());
        Assert.Empty(titles.Intersect(TestCareer.Save.Query<string>("SELECT Song FROM Songs UNION SELECT Song FROM SongsArchive WHERE Band = ?", act)));
        Assert.DoesNotContain(titles, title => title.Contains('['));
    }
}
