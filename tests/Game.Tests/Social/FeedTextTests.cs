/*
 * Checks the helpers that prepare posts for display: cleaning the text, colouring names, choosing
 * an author's sign, passing on quoted pictures, wording ages and repairing addresses. Most need
 * only their arguments, but names and signs are looked up in the bands table and ages are counted
 * from the static game date.
 */
namespace KEL.Tests;

public sealed class FeedTextTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Notes are cut off only where isFan is followed by true or false, in any case, together with
    /// a handle just before it. In the third row it is ordinary text, so only the trailing commas
    /// and blanks go.
    /// </summary>
    [Theory]
    [InlineData("good night isFan: true, tone: happy", "good night")]
    [InlineData("good night @Band ISFAN: False tone: sad ", "good night")]
    [InlineData("isFan: of who? ,,  \n", "isFan: of who?")]
    [InlineData(null, "")]
    public void Writers_notes_are_no_part_of_a_post(string? text, string read) => Assert.Equal(read, FeedText.CleanMessageContent(text));

    [Fact]
    public void A_name_is_in_colour_as_a_whole()
    {
        Db.Execute("INSERT INTO bands (name) VALUES ('Mia Vane'), ('Mia Vane & Co')");
        Assert.Equal("hi <color=#1C9CF0>@Mia Vane & Co</color>, <color=#1C9CF0>@Mia Vane</color> and @Mia Vanes",
            FeedText.MarkNames("hi @Mia Vane & Co, @Mia Vane and @Mia Vanes"));
    }

    [Fact]
    public void An_act_has_a_face_whatever_its_name()
    {
        Db.Execute("INSERT OR IGNORE INTO bands (name) VALUES ('Panic Botany')");
        // Botany begins with Bot, but an act found in the bands table gets no sign, whatever its
        // name contains.
        Assert.Equal([null, "robot", "newspaper"], new[] { "Panic Botany", "Chart Bot", "Zerorizi" }.Select(author => FeedText.Sign(author, isFan: false)));
    }

    [Fact]
    public void A_post_shows_the_picture_and_the_words_that_it_passes_on()
    {
        var post = VedizaPostViewModel.From(new()
        {
            is_repost = true, repost_type = "simple", quoted_content = "look", quoted_has_media = true, quoted_media_url = "https://a.test/b.gif"
        }, null);
        // The picture belongs to the quoted post, so the post's own media stays null.
        Assert.Equal((true, "look", "https://a.test/b.gif", null), (post.HasQuote, post.QuotedContent, post.PlayedQuotedMedia, post.PlayedMedia));
    }

    /// <summary>
    /// Today is week 3, day 4 of year 2. Week 52, day 7 of year 1 is 18 days back and reads 2w;
    /// week 45, day 1 is 73 days back, which makes 2mo at 28 days each.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 2, "1s")]
    [InlineData(3, 2, 2, "2d")]
    [InlineData(2, 4, 2, "1w")]
    [InlineData(2, 7, 2, "4d")]
    [InlineData(52, 7, 1, "2w")]
    [InlineData(45, 1, 1, "2mo")]
    [InlineData(1, 1, 1, "1y")]
    public void Posts_tell_how_old_they_are(int week, int day, int year, string label)
    {
        (GameManager.week, GameManager.day, GameManager.year) = (3, 4, 2);
        Assert.Equal(label, FeedText.GetTimeSince(week, day, year));
    }

    /// <summary>
    /// Where two addresses have run together the first is kept and its space encoded. An address
    /// that already contains %20 and a local path keep their spaces. The GIF check ignores case and
    /// the query.
    /// </summary>
    [Theory]
    [InlineData("https://a.test/x yhttps://b.test/z", "https://a.test/x%20y", false)]
    [InlineData("https://a.test/x%20y z.GIF?size=2", "https://a.test/x%20y z.GIF?size=2", true)]
    [InlineData("/Save 1/Vediza/a b.png", "/Save 1/Vediza/a b.png", false)]
    public void Addresses_of_pictures_are_repaired(string sent, string read, bool isGif) =>
        Assert.Equal((read, isGif), (FeedText.MediaUrl(sent), FeedText.IsGif(sent)));
}
