/*
 * Checks the feed as a store and as a writer: the order of posts, pins, reposts and blocks, and
 * the texts made from events, charts, records and tours. Posts enter through Feed.Add, the
 * newVediza and newPlayerPost calls, fired events or whole played weeks, and are read back with
 * Feed.Read, separately for the player and for everybody else. Several tests look for a left-over
 * square bracket, the sign of a placeholder that was not filled in. Errors logged meanwhile are
 * collected, since a failure there need not throw.
 */
namespace KEL.Tests;

public sealed class FeedTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);
    private readonly List<string> errors = [];

    public FeedTests()
    {
        Attributes.gameID = "this-career";
        (Attributes.vedizaUsername, Attributes.vedizaDisplayName) = ("@TheOHaras", TestCareer.Band);
        // The log event is static, so Dispose has to unsubscribe or this object would go on
        // collecting during other tests.
        Log.Written += Collect;
    }

    public void Dispose()
    {
        Log.Written -= Collect;
        career.Dispose();
    }

    private void Collect(LogLevel level, string line)
    {
        // Errors from the shell are left out, as they say nothing about the feed.
        if (level == LogLevel.Error && !line.StartsWith("[Shell]"))
            errors.Add(line);
    }

    /// <summary>Nobody but the game writes, and still the feed reads like people.</summary>
    [Fact]
    public void A_season_of_posts_tells_the_news_in_ever_new_words()
    {
        // 7 * 26 days make 26 weeks, and the check below wants posts in at least that many.
        TurnTests.Play("Relax", 7 * 26);
        var posts = Feed.Read(isPlayers: false);
        Assert.Empty(errors);
        Assert.All(posts.GroupBy(post => (post.Year, post.Week)),
            week => Assert.InRange(week.Count(), week.Key == (1, 1) ? 1 : 3, 12));  // little has happened yet in the first
        Assert.True(posts.GroupBy(post => (post.Year, post.Week)).Count() >= 26);
        Assert.DoesNotContain(posts, post => post.vedizaMessage!.Contains('['));
        // Texts must all differ during the first 13 weeks only; after that a repeat is accepted.
        var texts = posts.Where(post => post.Week <= 13).Select(post => post.vedizaMessage).ToList();
        Assert.Empty(texts.GroupBy(text => text).Where(same => same.Count() > 1).Select(same => same.Key));
    }

    [Fact]
    public void The_own_feed_begins_with_what_is_pinned_then_with_the_latest()
    {
        var mine = Enumerable.Range(1, 3).Select(number => Feed.Add(new() { Player = true, vedizaMessage = $"{number}" })).ToList();
        var (theirs, other) = (Feed.Add(new() { vedizaUser = "@a", vedizaMessage = "a" }), Feed.Add(new() { vedizaUser = "@b", vedizaMessage = "b" }));
        // Only one post can be pinned: pinning 2 releases 1, which falls back to its place by age.
        // The repost of a is newer than 3, hence 2 a 3 1.
        Feed.Pin(mine[0]);
        Feed.Pin(mine[1]);
        Feed.Repost(theirs);
        Assert.Equal("2 a 3 1", Texts(isPlayers: true));
        Assert.Equal("b a", Texts(isPlayers: false));

        Feed.Unpin();
        Feed.UndoRepost(theirs);
        Feed.Block("@b");
        Feed.Delete(mine[2]);
        Assert.Equal("2 1", Texts(isPlayers: true));
        VedizaMessages.newVediza("unheard", null, "b", VedizaMessages.Named, 0, 0);
        Assert.Equal("a", Texts(isPlayers: false));
        Feed.Block("@a");
        Feed.Unblock("@a");
        Assert.Equal(["@b"], Feed.Blocked());
        Assert.Equal("a", Texts(isPlayers: false));
        Feed.UnblockEverybody();
        VedizaMessages.newVediza("c", null, "b", VedizaMessages.Named, 0, 0);
        Assert.NotNull(Feed.Find(other));
        Assert.Equal("c b a", Texts(isPlayers: false));
    }

    [Fact]
    public void Who_is_banned_hears_nothing_and_may_still_speak()
    {
        VedizaMessages.newVediza("[Artist] is [negativeadjective]", null, null, VedizaMessages.Fan, 20_000, 0);
        PublicOpinionsManager.opinionData.VedizaBan = true;
        // While the ban holds, a post by others is dropped and does not raise the count of new
        // messages, which stays at the 1 from before. The player's own post is kept.
        VedizaMessages.newVediza("nobody hears this", null, null, VedizaMessages.Fan, 0, 0);
        VedizaMessages.newPlayerPost("Player", null, true, "hello");
        var post = Assert.Single(Feed.Read(isPlayers: false));
        Assert.Equal((1, true), (VedizaMessages.newMessages, post.isFan));
        Assert.InRange(post.Likes, 0, 20);
        // The placeholder for the artist becomes the band's name in colour, and the adjective
        // follows it.
        Assert.StartsWith($"<color=#0F8CFD>{TestCareer.Band}</color> is ", post.vedizaMessage);
        Assert.Equal("hello", Texts(isPlayers: true));
    }

    /// <summary>
    /// The record was at 14 last week, so place 5 is a rise and place 22 a fall.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(22, false)]
    public void People_cheer_for_the_players_record_while_it_rises(int place, bool isCheered)
    {
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, ChartTWGlobal, ChartLWGlobal, ChartWkGlobal, ChartPeakGlobal, PeakWksGlobal)
            VALUES (?, 1, 'Night Drive', 'Single', 1, ?, 14, 4, 5, 0)
            """, TestCareer.Band, place);
        LocalFeed.WriteWeek();
        // A post may name the record or only tag the band; either counts as cheering, and for the
        // falling record neither may appear.
        Assert.Equal(isCheered, Feed.Read(isPlayers: false).Exists(
            post => post.vedizaMessage!.Contains("Night Drive") || post.vedizaMessage.Contains(UIMaster.VedizaTag(TestCareer.Band))));
    }

    [Fact]
    public void Announcements_tell_of_what_is_there()
    {
        // Night Drive must count as the 2nd album: the deluxe edition of First, the unreleased
        // Next and the remaster are not counted. Of the two shows, just the one in week 12 is
        // expected in the tour posts, with nothing listed after it.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, isDeluxe) VALUES
                (?1, 1, 'First', 'Album', 1, 0), (?1, 1, 'First', 'Album', 1, 1), (?1, 1, 'Night Drive', 'Album', 1, 0), (?1, 1, 'Next', 'Album', 0, 0), (?1, 1, 'Remaster', 'Album', 1, 0);
            INSERT INTO SongRemasters (originalSongId, remasteredSongId, vocalsLevel, guitarLevel, bassLevel, drumsLevel, keysLevel, remasterYear, remasteredAlbumDiscId)
                SELECT 1, 2, 0, 0, 0, 0, 0, 1, DiscID FROM Discs WHERE Title = 'Remaster';
            INSERT INTO tours (RecId, Tour) VALUES (7, 'Long Way Home');
            INSERT INTO shows (tourid, week, venueid) VALUES (7, 12, 1), (7, 13, 999999)
            """, TestCareer.Band);
        // All but the one that counts albums.
        for (var post = 0; post < 7; post++)
            VedizaMessages.newPlayerPost("New Album", "Remaster", false, null);
        VedizaMessages.newPlayerPost("New Album", "Night Drive", false, null);
        for (var post = 0; post < 6; post++)
            VedizaMessages.newPlayerPost("New Tour", "7", false, null);
        VedizaMessages.newPlayerPost("New Single", "Unheard Of", false, null);
        VedizaMessages.newPlayerPost("Presale", "8", false, null);
        var posts = Feed.Read(isPlayers: true).ConvertAll(post => post.vedizaMessage!);
        // 7 for the remaster, 1 for Night Drive and 6 for the tour make 14, so the unknown single
        // and the presale of tour 8 add no text of their own.
        Assert.Equal(14, posts.Distinct().Count());
        Assert.DoesNotContain(posts, text => text.Contains('['));
        Assert.Contains(posts, text => text.Contains("2nd album"));
        Assert.Equal(6, posts.Count(text => text.Contains(" Wk 12 | USA . The Busted Trumpet\n\n")));
    }

    /// <summary>
    /// Each row gives an event two facts, the expected author and a piece of text. An author of
    /// null is not checked, an empty one means a fan, and otherwise the display name must match.
    /// Facts are made readable on the way: the region AF becomes Africa, and a leading @ is dropped
    /// from a name.
    /// </summary>
    [Theory]
    [InlineData("radio_event", "discTitle", "Now", "regions", "USA, AF", "DIvavEdazu Stations", "in new regions: USA, Africa.")]
    [InlineData("award_show", "awardshow", "LEGACY Awards", "announcement", "Best Song: Now", "LEGACY Awards", "Best Song: Now")]
    [InlineData("game_event", "message", "they waved", "vedizaUserName", "@The Man Next Door", "The Man Next Door", "they waved")]
    [InlineData("super_terrific_halftime", "messageHint", "no comment", "suggestedDisplayName", "A Friend", "A Friend", "no comment")]
    [InlineData("super_terrific_halftime", "category", "headliner_result", "receptionScore", 92, "", "O'Haras")]
    [InlineData("festival_performance_result", "festivalName", "Mud Week", "overallRating", 12, "", "Mud Week")]
    [InlineData("new_tour", "tourName", "Long Way Home", "tourId", "7", "", "")]
    [InlineData("new_notable_release", "artist", "Femi Goldcoast", "discTitle", "Juniper", null, "")]
    [InlineData("album_release", "title", "Night Drive", "quality", 80, "", "")]
    public void What_happens_is_told_by_whom_it_concerns(string type, string fact,
        string value, string otherFact, object otherValue, string? author, string text)
    {
        // Rather more often than there are words for it.
        var news = VedizaTurnService.VedizaEventData.Now(type, new() { [fact] = value, [otherFact] = otherValue });
        news.Words = (otherFact == "announcement" ? $"{otherValue}" : "", "");
        for (var time = 0; time < 10; time++)
            VedizaTurnService.FireGenerateVedizaEvent(news, 100);
        var posts = Feed.Read(isPlayers: false);
        // Each firing must yield a post, even when the wordings have run out and have to be used
        // again.
        Assert.Equal(10, posts.Count);
        Assert.All(posts,
            post => Assert.True(post.vedizaMessage is { Length: > 0 } message && !message.Contains('[') && message.Contains(text), post.vedizaMessage));
        Assert.All(posts, post => Assert.True(author is null || (author == "" ? post.isFan : post.DisplayName == author), post.DisplayName));
        Assert.Empty(errors);
    }

    /// <summary>
    /// The same release is announced from label level 3 on but not at level 2.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 1)]
    public void A_label_with_people_for_it_announces_the_players_records(int level, int posts)
    {
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "Latin America", "vinyl");
        // The label manager is a shared instance, so it is reset even when an assertion fails;
        // otherwise the label would reach into other tests.
        try
        {
            Assert.True(PlayerLabelManager.Instance.CreatePlayerAutoContract());
            TestCareer.Save.Execute("UPDATE recordlabels SET LabelLevel = ? WHERE isPlayerOwned = 1", level);
            // The disc must carry the id of the label that the contract has just set, and its own
            // id is the one given to the release event below.
            TestCareer.Save.Execute(
                "INSERT INTO Discs (DiscID, Artist, Player, Title, DiscFormat, RecordCompanyId) VALUES (900000, ?, 1, 'Night Drive', 'Album', ?)",
                TestCareer.Band, Attributes.recordLabelID);
            StatsHooks.OnSongReleased(new SongReleased("Album", "Pop", 900_000, null, null, null) { Title = "Night Drive" });
            Assert.Equal(posts, Feed.Read(isPlayers: true).Count);
        }
        finally
        {
            PlayerLabelManager.Instance.ResetLabelData();
        }
    }

    /// <summary>
    /// Joins the posts in reading order, so that one comparison covers both which posts are there
    /// and their sequence.
    /// </summary>
    private static string Texts(bool isPlayers) => string.Join(' ', Feed.Read(isPlayers).Select(post => post.vedizaMessage));
}
