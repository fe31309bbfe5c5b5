/*
 * Builds the music magazine from a career with rivals and checks which stories appear, in what
 * order and wording, and which ones the online service adds. Most tests set the week or change
 * tables, then call Newsroom.Build and inspect the issue. Building the same issue again must
 * change neither its stories nor the counted mentions. The tests of the service put a handler in
 * place of the network, and the game's loop has to run before its answer is stored.
 */
using System.Net;

namespace KEL.Tests;

public sealed class NewsTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public NewsTests() => Attributes.gameID = "this-career";

    /// <summary>
    /// Handler and address are static, so they are cleared here, or the next test would still talk
    /// to this one's service.
    /// </summary>
    public void Dispose()
    {
        (WebCall.Handler, ZeroRiziNewsTurnService.BaseApiUrl) = (null, "");
        career.Dispose();
    }

    [Theory]
    [InlineData(1, 1, 30, 0, "", "npc_chart_milestone", 92)]
    [InlineData(2, 4, 50, 0, "", "npc_breakout_release", 84)]
    [InlineData(1, 0, 30, 60_000, "", "rumor", 83)]
    [InlineData(1, 0, 30, 0, "", null, 0)]
    [InlineData(3, 1, 60, 0, "flop", "npc_major_flop", 88)]
    [InlineData(3, 1, 60, 0, "", null, 0)]
    [InlineData(1, 30, 80, 0, "smash", "npc_breakout_release", 72)]
    public void A_rivals_record_is_a_story_or_none(int weeks, int peak, int popularity, int sales, string fate, string? category, int importance)
    {
        // A peak of 0 in the cases becomes 999, which stands for a record without a chart place.
        var row = new NpcMusicWorldDiscRow
        {
            Wks = weeks, Peak = peak == 0 ? 999 : peak, Popularity = popularity, SalesLW = sales,
            IsFlop = fate == "flop", IsSmashHit = fate == "smash", Genre = "Jazz"
        };
        var story = NpcMusicWorldZeroRiziService.BuildCandidate(row, "Pop");
        // No story at all reads as importance 0, so a case without a category expects both null
        // and 0.
        Assert.Equal((category, importance), (story?.Category, story?.ImportanceScore ?? 0));
    }

    /// <summary>
    /// There is one more nomination than there are wins. Three wins from 2025 on are listed one by
    /// one; nine are told as 2025 and 2033. Without a win that part is left out.
    /// </summary>
    [Theory]
    [InlineData(0, "1 nomination")]
    [InlineData(3, "4 nominations • won in 2025, 2026, 2027")]
    [InlineData(9, "10 nominations • first won in 2025, last in 2033")]
    public void The_encyclopedia_names_three_years_of_wins_or_the_first_and_the_last(int wins, string told) =>
        Assert.Equal(told, new WikiAwardsModel("LEGACY Awards", [.. Enumerable.Range(2025, wins)], wins + 1).NominationsText);

    [Fact]
    public void Winners_have_the_cover_after_their_night_and_no_story_before_it()
    {
        var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = 'LEGACY Awards'")!;
        (GameManager.week, GameManager.day) = (show.NomWeek, 7);
        Awards.getNominees(show);
        // The collaborators are stored between commas, and two of these names hold a comma
        // themselves. A plain split would tear "10,000 Others" and "Salt, Ash & Co." apart.
        Db.Execute("UPDATE Nominees SET Nominee = '10,000 Others', Collaborators = ',10,000 Others,Salt, Ash & Co.,' || ? || ',' WHERE Award = 'LEGACY Album of the Year' AND Winner = 1", TestCareer.Band);
        Db.Execute("UPDATE Nominees SET Nominee = ? WHERE Award = 'LEGACY Song of the Year' AND Winner = 1", TestCareer.Band);
        // The winners are already marked in the table when the nominees are drawn, so the magazine
        // must hold them back until the show's week.
        Assert.DoesNotContain(Newsroom.Build(), story => story.SourceType == "LegacyAwards");

        GameManager.week = show.Week;
        for (var reading = 0; reading < 2; reading++)
            Assert.True(Newsroom.Build()[0] is { IsPlayerStory: true, ToneTag: "Player Milestone", Category: "LEGACY AWARDS" } story && story.ArticleBody.Contains("10,000 Others & Salt, Ash & Co. & " + TestCareer.Band));
        // The player won two awards, and the issue was built twice. The count is 2 and not 4,
        // because reading again adds nothing.
        Assert.Equal(2, TestCareer.Read<int>("SELECT Value FROM PlayerStats WHERE StatName = 'zerorizi.playerMentions.awards'"));
        // Who stayed at home held no speech.
        Assert.All(Newsroom.Build().FindAll(story => story.IsPlayerStory), story => Assert.EndsWith("Into A Zerorizi Signal", story.Headline));

        var later = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = 'BRIT Choice Awards'")!;
        Awards.getNominees(later);
        GameManager.week = later.Week;
        Assert.Equal("Awards", Newsroom.Build()[0].SourceType);

        // In a week far from both nights, the awards have to leave the issue and a release leads
        // it.
        GameManager.week = 30;
        var issue = Newsroom.Build();
        Assert.DoesNotContain(issue, story => story.SourceType is "Awards" or "LegacyAwards");
        Assert.Equal("Release", issue[0].SourceType);
        Assert.Distinct(issue.Where(story => story.SourceType == "ArtistWatch").Select(story => story.TemplateKey));
        // Braces and bars belong to the templates; one left in a text means that a placeholder or
        // a choice was not filled in.
        Assert.All(issue, story => Assert.DoesNotMatch("[{}|]", story.Headline + story.ShortSummary
            + story.ArticleBody + string.Concat(story.VedizaSeedPosts) + string.Concat(story.FollowUpHooks)));
    }

    /// <summary>
    /// A bracket holds the singular first and the plural second, and the act decides between them.
    /// A name that ends in s takes only the apostrophe, so "The Wishes's" must not appear.
    /// </summary>
    [Theory]
    [InlineData("Ana", false, "Ana's label says that Ana hasn't rung, and is out.")]
    [InlineData("The Wishes", true, "The Wishes' label says that The Wishes haven't rung, and are out.")]
    public void Verbs_agree_with_the_act(string act, bool areMany, string story) => Assert.Equal(story, StoryTemplates.Render(
        "{ArtistName}'s label says that {ArtistName} [hasn't|haven't] rung, and [is|are] out.", new(areMany, ("ArtistName", act))));

    [Fact]
    public void What_has_not_sold_yet_is_a_story_without_sales()
    {
        string[] figures = ["TotalSales", "SalesLW", "PhysicalTotal", "PhysicalSales", "TotalStreams", "StreamsLW"];
        var none = Market.Each(region => string.Join(", ", figures.Select(figure => $"{figure}{region} = 0")));
        // Odd disc ids become flops and even ones do not, so wordings for both are tried with
        // sales of zero.
        Db.Execute($"UPDATE Discs SET {none}, isFlop = DiscID % 2, isViral = 1");
        var releases = Newsroom.Build().FindAll(story => story.SourceType == "Release");
        // Assert.All passes on an empty list, so the number of stories is fixed first.
        Assert.Equal(8, releases.Count);
        Assert.All(releases, story => Assert.DoesNotMatch(@"\b0 |\bearly tracked", story.Headline + story.ShortSummary + story.ArticleBody));
    }

    [Fact]
    public void Nobody_stands_in_three_issues_running_while_others_have_news()
    {
        var issues = new List<HashSet<string>>();
        for (var week = 0; week < 6; week++)
        {
            GameManager.weekTotal++;
            issues.Add([.. Newsroom.Build().Select(story => story.PrimaryArtistName)]);
            // Read again, an issue stays as it is.
            Assert.Equal(issues[week], [.. Newsroom.Build().Select(story => story.PrimaryArtistName)]);
        }
        // The second argument of Range is a count, so this covers weeks 2 to 5, each with the two
        // issues before it. A name in all three would break the rule.
        Assert.All(Enumerable.Range(2, 4), week => Assert.Empty(issues[week].Intersect(issues[week - 1]).Intersect(issues[week - 2])));
        // Thin or empty issues would meet the rule too easily, hence at least five acts in each.
        Assert.All(issues, acts => Assert.True(acts.Count >= 5));
    }

    [Fact]
    public void The_best_known_acts_stand_in_for_a_chart_that_is_not_out_yet()
    {
        TestCareer.Save.Execute("DELETE FROM artists_chart");
        // A rival gets the player's name in capitals and the highest popularity. It would lead the
        // list unless names are compared without regard to case and the player is left out.
        TestCareer.Save.Execute("UPDATE bands SET name = ?, USAPop = 100 WHERE rowid = (SELECT MIN(rowid) FROM bands)", TestCareer.Band.ToUpperInvariant());
        var magazine = new ZeroRiziNewsViewModel();
        magazine.OpenArtist100Command.Execute(null);
        Assert.Equal(Enumerable.Range(1, 10), magazine.ChartHighlights.Select(act => act.Rank));
        Assert.All(magazine.ChartHighlights,
            act => Assert.True(act.IsArtist && act.UnitsDisplay.EndsWith(" USA HEAT") && act.Title != TestCareer.Band.ToUpperInvariant()));
    }

    [Fact]
    public void The_services_stories_are_kept_once_nothing_open_can_take_them_along()
    {
        var service = new Service();
        (WebCall.Handler, ZeroRiziNewsTurnService.BaseApiUrl) = (service, "https://news.test/zerorizi/");
        // The second story has a blank headline and must not be kept. The first has no body, so
        // its summary has to serve as one.
        service.Answer = """
            {"stories":[{"id":"s1","headline":"One","short_summary":"It is one.","is_player_story":true,"tone_tag":"positive","source_id":"42","metadata":{"a":1}},{"id":"s2","headline":" "}]}
            """;
        for (var request = 0; request < 2; request++)
        {
            service.Url = "";
            // The answer arrives while a transaction is open. Stored at once, the story would
            // vanish with the rollback, so it has to wait until the transaction is over.
            Db.BeginTransaction();
            ZeroRiziNewsTurnService.FireFetchLatestStories(500);
            Assert.True(Loop.RunUntil(() => service.Url != ""));
            Db.Rollback();
            // Twenty frames of 0.05 make one second of game time in which the waiting story can be
            // written.
            for (var frame = 0; frame < 20; frame++)
                Loop.Tick(0.05);
        }
        // The requested 500 is cut to 100, and the slash at the end of the address is not doubled.
        Assert.StartsWith("https://news.test/zerorizi/view-stories?game_id=this-career&limit=100&offset=0", service.Url);
        // Single also proves that the second request did not store the same story again.
        Assert.Equal(("One", "It is one.", 42), Db.Query<ZeroRiziStory>("SELECT * FROM ZeroRiziStories WHERE SourceType = 'Backend'")
            .ConvertAll(story => (story.Headline, story.ArticleBody, story.SourceID)).Single());
        Assert.Equal(1, TestCareer.Read<int>("SELECT Value FROM PlayerStats WHERE StatName = 'zerorizi.playerMentions.total'"));
        ZeroRiziNewsTurnService.FireMarkRead("s1", true);
        Assert.Equal(1, TestCareer.Read<int>("SELECT IsRead FROM ZeroRiziStories WHERE BackendStoryID = 's1'"));
    }

    /// <summary>
    /// A positive number is kept. Other text is hashed from 23, times 31 plus the character's code:
    /// "0" gives 23 x 31 + 48 = 761. .NET's own string hash differs between runs and could not give
    /// a lasting number.
    /// </summary>
    [Theory]
    [InlineData("123", 123)]
    [InlineData("0", 761)]
    [InlineData("-5", 23551)]
    [InlineData("abc", 781547)]
    [InlineData("backend_story", 652230867)]
    public void A_source_has_always_the_same_number(string source, int number) => Assert.Equal(number, ZeroRiziNewsTurnService.ToStableSourceId("", source));

    /// <summary>
    /// Answers requests with the set text and status 200, and keeps the last address, which also
    /// tells a test that a request has gone out.
    /// </summary>
    private sealed class Service : HttpMessageHandler
    {
        public string Answer { get; set; } = "";
        public string Url { get; set; } = "";

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            Url = $"{request.RequestUri}";
            return Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(Answer) });
        }
    }
}
