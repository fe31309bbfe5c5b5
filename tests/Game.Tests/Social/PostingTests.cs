/*
 * Drives the post composer, the home feed and the profile through their view models on a test
 * career, then reads feed, relationships and sales back from the database. Post runs through Write
 * and Type, executes PostCommand and turns the loop until the post is stored, so asserts after it
 * see finished state. The constructor picks four acts that the tests use as people to mention. The
 * web handler and the service address are shared by the whole process, so a test that sets them
 * relies on Dispose to put them back.
 */
using System.Net;

namespace KEL.Tests;

public sealed class PostingTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);
    private readonly MainViewModel main;
    private readonly List<string> acts;

    public PostingTests()
    {
        Machine.Markup.DataContext = main = new MainViewModel();
        (Attributes.gameID, Attributes.vedizaUsername, Attributes.vedizaDisplayName) = ("this-career", "@TheOHaras", TestCareer.Band);
        // Four acts without a relationship row, so scores start at 0 and a change is due to the
        // post alone. Names with a space are chosen because a mention then has to be matched
        // against known names instead of ending at the first blank. Sorting by name gives the same
        // four on each run.
        acts = [.. Db.Query<Bands>("SELECT name FROM bands WHERE name LIKE '% %' AND rowid NOT IN (SELECT bandRowid FROM relationships) ORDER BY name LIMIT 4")
            .Select(act => act.name)];
    }

    /// <summary>
    /// Handler and address are shared state, and the next test would talk to this test's service if
    /// they stayed.
    /// </summary>
    public void Dispose()
    {
        (WebCall.Handler, VedizaTurnService.Instance.baseUrl) = (null, "");
        career.Dispose();
    }

    [Fact]
    public void Compliments_make_friends_and_two_of_them_a_name()
    {
        // The comma right behind the name must not keep the mention from being recognised.
        Post("Flatter", $"@{acts[0]}, that last record is on repeat!");
        Assert.InRange(PlayerActions.getRelationship(acts[0]), 8, 16);
        var before = PlayerActions.getRelationship(acts[0]);
        // Praising the same act again may add at most 8, where the first time brought at least 8.
        // It doesn't count as a second friend either, so the opinion stays inactive.
        Post("Flatter", $"Still on repeat @{acts[0]}");
        Assert.InRange(PlayerActions.getRelationship(acts[0]) - before, 0, 8);
        Assert.False(PublicOpinionsManager.IsOpinionActive<FriendlyOpinion>());

        // An @ inside a word, as in nobody@else, is no mention.
        Post("Flatter", $"@{acts[1]} @{acts[2]} and nobody@else");
        Assert.True(PublicOpinionsManager.IsOpinionActive<FriendlyOpinion>());
        // acts[0] and acts[1] are the two different acts that bring the opinion about, and their
        // events are used up by it. acts[2] comes after that and is the first entry of a new
        // count.
        Assert.Equal([acts[2]], PublicOpinionsManager.opinionData.complimentEvents.Select(said => said.artist));

        Post("Insult", $"@{acts[3]}");
        Assert.InRange(PlayerActions.getRelationship(acts[3]), -16, -8);
        Assert.Equal($"@{acts[3]}", Feed.Read(isPlayers: true)[0].vedizaMessage);
        // The four posts hold five mentions, 1 + 1 + 2 + 1. Four replies therefore fit one for
        // each post, where one for each mention would make five.
        Assert.Equal((4, 4), (Feed.Read(isPlayers: true).Count, Feed.Read(isPlayers: false).Count(post => post.vedizaMessage!.StartsWith("@TheOHaras "))));
    }

    [Fact]
    public void A_record_that_is_promoted_sells_more_once()
    {
        // Both singles have the same values except for the title, so a later difference in sales
        // can come from the promotion alone.
        Db.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, isChartEligible, Genre, yearRelease, Wks) VALUES
                (?1, 1, 'Night Drive', 'Single', 1, 1, 'Pop', 1, 5), (?1, 1, 'Sleeper', 'Single', 1, 1, 'Pop', 1, 5);
            INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) VALUES ('hasDigitalSalesUnlocked', '1')
            """, TestCareer.Band);
        // Builds one SQL sum over the extra column of each region, since a promotion may land in
        // any of them.
        var extra = string.Join(" + ", Regions.Codes.Select(code => "extra" + code));
        var sales = new List<float>();
        for (var post = 0; post < 2; post++)
        {
            Post("Promote", "Out now!", composer =>
            {
                // The text is typed by now, so what still blocks the command is the missing
                // record. The callback runs between typing and posting for this reason.
                Assert.False(composer.PostCommand.CanExecute());
                composer.SelectedRecord = composer.AvailableRecords.Single(record => record.Title == "Night Drive");
            });
            sales.Add(TestCareer.Read<float>($"SELECT {extra} FROM Discs WHERE Title = 'Night Drive' AND Player = 1"));
        }
        Assert.True(sales[0] > 0);
        // The second promotion is posted and stored like the first, but leaves the extra sales
        // where they were.
        Assert.Equal(sales[0], sales[1]);
        Assert.Equal((75, true, 2), ((int)Attributes.creativity, AchievementManager.playerStats.hasPromotedOnVediza, Feed.Read(isPlayers: true).Count));

        // Reviews, peaks and limits are made equal for both records in each region, which leaves
        // the promotion as the one thing that differs.
        Db.Execute($"UPDATE Discs SET {Market.Each(region => $"Review{region} = 70, Peak{region} = 5, max{region} = 1000")} WHERE Player = 1");
        Releases.CalculateSalesv4();
        var sold = Db.Query<Discs>(
            $"SELECT Title, {Market.Sum(region => "COALESCE(SalesLW" + region + ", 0)")} AS SalesLW FROM Discs WHERE Player = 1 ORDER BY Title");
        // Sorted by title, index 0 is Night Drive, the promoted one, and index 1 is Sleeper.
        Assert.True(sold[0].SalesLW > sold[1].SalesLW, $"{sold[0].SalesLW} > {sold[1].SalesLW}");
    }

    [Fact]
    public void Names_are_offered_while_they_are_typed()
    {
        var composer = new VedizaNewPostViewModel(main);
        var name = acts[0];
        // Two lower-case letters must find the act, so matching ignores case.
        Type(composer, "so @" + name[..2].ToLowerInvariant());
        Assert.Contains("@" + name, composer.TagSuggestions);
        composer.SelectTagFromPopupCommand.Execute("@" + name);
        // Choosing a name replaces the typed fragment including its @, adds a space and puts the
        // caret behind it, so that typing can go on at once.
        Assert.Equal(($"so @{name} ", $"so @{name} ".Length, false), (composer.PostContent, composer.CaretIndex, composer.IsSuggestionPopupOpen));
        Type(composer, composer.PostContent + "@");
        // A bare @ has nothing to filter by and offers the complete list.
        Assert.Equal(composer.AvailableArtists, composer.TagSuggestions);
        composer.HandleKeyPress("Escape");
        // Closing the list leaves a lone @ in the text, which adds no tag to the one already
        // there.
        Assert.Equal((false, $"@{name}"), (composer.IsSuggestionPopupOpen, Assert.Single(composer.ArtistTags)));

        // Both edges of the permitted length: empty text is refused, 280 characters pass and 281
        // don't.
        foreach (var (length, canPost) in new[] { (0, false), (280, true), (281, false) })
        {
            Type(composer, new string('a', length));
            Assert.Equal(canPost, composer.PostCommand.CanExecute());
        }
    }

    [Fact]
    public void What_the_service_refuses_changes_nothing()
    {
        // ThreadTests shows that an answer isn't sent before a world state has been saved. Saving
        // first keeps a missing state from being the reason that nothing changes here.
        WorldStateSaver.SaveCurrentWorldState(false, false);
        VedizaTurnService.Instance.baseUrl = "https://feed.test/vediza/";
        // Three ways to fail: an error status, valid JSON without an object, and a body that can't
        // be parsed. The last two arrive with status OK, so checking the status isn't enough.
        foreach (var (status, answer) in new[] { (HttpStatusCode.InternalServerError, "{}"), (HttpStatusCode.OK, "null"), (HttpStatusCode.OK, "not JSON") })
        {
            WebCall.Handler = new Service(status, answer);
            var composer = Write("Flatter", $"@{acts[0]}");
            composer.PostCommand.Execute();
            Assert.True(Loop.RunUntil(() => !composer.IsLoading));
            // The text has to survive a failure, or the player would have to type it again.
            Assert.Equal($"@{acts[0]}", composer.PostContent);
        }
        var feed = new VedizaHomeViewModel(main) { NewPostText = "hello" };
        feed.PostCommand.Execute();
        Assert.True(Loop.RunUntil(() => feed.NewPostText == "hello"));
        Assert.Empty(Feed.Read(isPlayers: true));
        // The compliment was refused each time, so its effect on the relationship must be missing
        // as well as the post.
        Assert.Equal(0, PlayerActions.getRelationship(acts[0]));

        // The same view model with the same text now succeeds, which shows that the earlier
        // failures left it usable.
        VedizaTurnService.Instance.baseUrl = "";
        feed.PostCommand.Execute();
        Assert.True(Loop.RunUntil(() => feed.Posts.Any(post => post.Content == "hello")));
        Assert.Equal("hello", Assert.Single(Feed.Read(isPlayers: true)).vedizaMessage);
    }

    [Fact]
    public void A_profile_fills_itself_in()
    {
        Attributes.vedizaWebsite = " ";
        Assert.Equal("theo'haras.com", FeedProfile.Website);
        // Year counts before week: the single of year 2, week 3 is newer than the album of year 1,
        // week 40. The EP is the newest of the three and is still passed over. Blanks, quotes and
        // the apostrophe drop out of the title.
        Db.Execute("INSERT INTO Discs (Artist, Title, DiscFormat, yearRelease, WkRelease) VALUES (?1, 'Old', 'Album', 1, 40), (?1, 'It''s \"Us\"', 'Single', 2, 3), (?1, 'Both', 'EP', 3, 1)", TestCareer.Band);
        Assert.EndsWith("/ItsUs", FeedProfile.Website);
        foreach (var (typed, kept) in new[] { ("ana", "@ana"), ("@ana", "@ana"), ("an@a@", "@ana"), ("@@ana", "@ana") })
            Assert.Equal(kept, FeedProfile.Handle(typed));
    }

    /// <summary>
    /// The caret goes behind the last character, where it would be after real typing.
    /// </summary>
    private static void Type(VedizaNewPostViewModel composer, string text) => (composer.PostContent, composer.CaretIndex) = (text, text.Length);

    private VedizaNewPostViewModel Write(string type, string text)
    {
        var composer = new VedizaNewPostViewModel(main);
        Shell.Open(composer);
        composer.ChangePostTypeCommand.Execute(type);
        Type(composer, text);
        return composer;
    }

    /// <summary>
    /// Posting finishes later than Execute returns. Waiting for a higher count as well as for the
    /// profile screen makes sure that the post is stored and the composer has been left.
    /// </summary>
    private void Post(string type, string text, Action<VedizaNewPostViewModel>? choose = null)
    {
        var (composer, before) = (Write(type, text), Feed.Read(isPlayers: true).Count);
        choose?.Invoke(composer);
        composer.PostCommand.Execute();
        Assert.True(Loop.RunUntil(() => Feed.Read(isPlayers: true).Count > before && main.CurrentScreen is VedizaProfileViewModel));
    }

    private sealed class Service(HttpStatusCode status, string answer) : HttpMessageHandler
    {
        /// <summary>
        /// Each request gets a response of its own, because a response and its content may be
        /// disposed after use.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop) =>
            Task.FromResult(new HttpResponseMessage(status) { Content = new StringContent(answer) });
    }
}
