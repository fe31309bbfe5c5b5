/*
 * Puts together one issue of the magazine and remembers it. Build gathers archived halftime and
 * rumour stories, awards, new records and acts in a fixed order, and the first becomes the lead.
 * Who appeared is kept per week in the career's issues, which ActsOfBothLastIssues reads back so
 * that acts in both earlier issues yield to others. Stories marked for the archive are saved by
 * PersistStory, and that table is also where ArchivedStories reads from. An issue without any
 * story becomes QuietWeek and is neither remembered nor saved.
 */
namespace KEL;

/// <summary>Finds the magazine's stories in what has really happened: who won, what came out, who is talked about.</summary>
internal static partial class Newsroom
{
    private const int MostArchived = 6, MostAwards = 8, MostReleases = 8, MostActs = 5;

    /// <summary>After so many weeks a great night is no news any more: its winners make room, and other stories of it stand behind the new records.</summary>
    private const int WeeksOfNews = 2;

    /// <summary>The whole issue, the lead story first. It has never no story.</summary>
    internal static List<ZeroRiziStoryViewModel> Build()
    {
        // Order matters here: told must be known before the stories are chosen, and the issue is
        // remembered only once it is complete.
        var templates = new StoryTemplates();
        var told = ActsOfBothLastIssues();
        // The lookup reads the archive once and splits it into news and older stories, each still
        // newest first. A key without stories gives an empty sequence, so neither spread below
        // needs a check.
        var nights = ArchivedStories().ToLookup(night => night.IsNews, night => night.Story);
        List<ZeroRiziStoryViewModel> stories = [.. nights[true], .. AwardStories(templates, told), .. ReleaseStories(templates, told), .. nights[false]];
        // Acts come last because they must know who is already in the issue. The names are copied
        // into a new collection, so told itself stays as it was and the list can grow while acts
        // are added.
        stories.AddRange(ActStories(templates, [.. told, .. stories.Select(story => story.PrimaryArtistName)]));
        if (stories.Count == 0)
            return [QuietWeek()];
        RememberIssue(stories);
        Db.InTransaction(() => stories.Where(story => story.ShouldArchive).ToList().ForEach(PersistStory));
        return stories;
    }

    /// <summary>Who was in both last issues makes room for others who have news.</summary>
    private static HashSet<string> ActsOfBothLastIssues() => [.. ActsOf(GameManager.weekTotal - 1).Intersect(ActsOf(GameManager.weekTotal - 2))];

    /// <summary>
    /// A week without an entry, as at the start of a career, yields null here, so SplitLines has to
    /// accept null.
    /// </summary>
    private static List<string> ActsOf(int week) => StoryText.SplitLines(GameManager.Career.issues.GetValueOrDefault(week));

    private static void RememberIssue(List<ZeroRiziStoryViewModel> stories)
    {
        // Keeps just the weeks that are still needed. In week 20 everything below 18 goes; in week
        // 21 the check asks for 20 and 19. ToList copies the keys first, so that the removal
        // doesn't disturb the loop over them.
        var issues = GameManager.Career.issues;
        foreach (var old in issues.Keys.Where(week => week < GameManager.weekTotal - 2).ToList())
            issues.Remove(old);
        // Building again in the same week replaces the entry instead of adding to it, and since
        // told looks only at the two weeks before, a rebuild is judged by the same past issues.
        issues[GameManager.weekTotal] = StoryText.JoinLines(stories.Select(story => story.PrimaryArtistName).Distinct());
    }

    /// <summary>Once each: a story is known by what it is about and its template.</summary>
    internal static void PersistStory(ZeroRiziStoryViewModel story)
    {
        // The arguments are bound by position, 17 for 17 columns, so a new column needs its place
        // in all three lists. A story made without a template has an empty key and is stored under
        // "runtime". Lists are stored as joined lines, which ArchivedStories splits again.
        Db.Execute("""
            INSERT OR IGNORE INTO ZeroRiziStories (TemplateKey, SourceType, SourceID, Category, ToneTag, Headline, ShortSummary, ArticleBody, PrimaryArtistName,
                InvolvedArtists, RelatedSongsAlbums, VedizaSeedPosts, FollowUpHooks, IsPlayerStory, Day, Week, Year)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, StoryText.Clean(story.TemplateKey, "runtime"), story.SourceType, story.SourceID, story.Category, story.ToneTag,
            story.Headline, story.ShortSummary, story.ArticleBody, story.PrimaryArtistName, StoryText.JoinLines(story.InvolvedArtists),
            StoryText.JoinLines(story.RelatedSongsAlbums), StoryText.JoinLines(story.VedizaSeedPosts), StoryText.JoinLines(story.FollowUpHooks),
            story.IsPlayerStory, GameManager.day, GameManager.week, GameManager.year);
        // In SQLite, changes() speaks of the latest insert, update or delete on the connection and
        // is 0 when the insert was ignored. No other write may come between, or a mention of the
        // player could be counted twice or missed.
        if (story.IsPlayerStory && Db.ExecuteScalar<int>("SELECT changes()") > 0)
            PlayerStatsService.RecordZeroriziPlayerMention(story.SourceType, story.ToneTag, GameManager.weekTotal);
    }

    /// <summary>What was written about the halftime show, and rumours from the world.</summary>
    private static IEnumerable<(ZeroRiziStoryViewModel Story, bool IsNews)> ArchivedStories() =>
        from row in Db.Query<ZeroRiziStory>("""
            SELECT * FROM ZeroRiziStories WHERE SourceType IN ('DavevErizezuvFootballGame', 'DavevErizezuv', 'WorldRumor') ORDER BY Year DESC, Week DESC, Day DESC, StoryID DESC LIMIT ?
            """, MostArchived)
        let isRumor = row.SourceType == "WorldRumor"
        let tone = StoryText.Clean(row.ToneTag, "Reaction")
        select (new ZeroRiziStoryViewModel
        {
            Category = StoryText.Clean(row.Category, "SPORTS & MUSIC"), ToneTag = tone,
            Headline = StoryText.Clean(row.Headline, "Zezev Ivezozev Izurided Irar Reaction"),
            ShortSummary = StoryText.Clean(row.ShortSummary, "Zerorizi reacts to the halftime performance."),
            ArticleBody = StoryText.Clean(row.ArticleBody, row.ShortSummary, "The halftime performance is still shaping the week of reaction."),
            Byline = isRumor ? "Zerorizi World Desk" : "Zerorizi Sports & Music Desk",
            DateLine = StoryText.Issue(row.Week, row.Year), PrimaryArtistName = row.PrimaryArtistName ?? "", IsPlayerStory = row.IsPlayerStory,
            StatOneLabel = isRumor ? "SIGNAL" : "EVENT", StatOneValue = isRumor ? "WORLD" : "STFG", StatTwoLabel = "TONE",
            StatTwoValue = tone.ToUpperInvariant(), TemplateKey = row.TemplateKey ?? "", SourceType = row.SourceType,
            SourceID = row.SourceID, BackendStoryID = row.BackendStoryID ?? "", EventType = row.EventType ?? "", IsRead = row.IsRead,
            InvolvedArtists = StoryText.SplitLines(row.InvolvedArtists), RelatedSongsAlbums = StoryText.SplitLines(row.RelatedSongsAlbums),
            VedizaSeedPosts = StoryText.SplitLines(row.VedizaSeedPosts), FollowUpHooks = StoryText.SplitLines(row.FollowUpHooks)
        }, IsNews(row.Week, row.Year, row.Day));

    /// <summary>
    /// The limit is 14 days and excluded: a story 13 days old is still news and stands in front,
    /// one of 14 days moves behind the new records.
    /// </summary>
    private static bool IsNews(int week, int year, int day) => (GameCalendar.Today - GameCalendar.DateOf(week, year, day)).TotalDays < 7 * WeeksOfNews;

    private static ZeroRiziStoryViewModel QuietWeek()
    {
        // The name is cleaned once and then used in the headline, body, posts and artist list, so
        // a career without a band name still reads as whole sentences.
        var name = StoryText.Clean(GameManager.bandName, "Your Artist");
        return new()
        {
            Category = "CHART WATCH", ToneTag = "Chart-Watch Analysis", Headline = name + " Turns A Quiet Week Into A Zerorizi Watch",
            ShortSummary = "A quiet release week still leaves room for movement around the next wave of chart pressure.",
            ArticleBody = name + " is moving through a quieter stretch, but the absence of a major release has not taken the name out of circulation.\n\nIndustry attention is still close enough to matter. A few well-timed appearances, a sharp single choice, or a visible audience surge could turn the current lull into a stronger chart setup.\n\nFor now, the story is patience. The next public move will decide whether this week reads like a pause or the start of another climb.",
            Byline = "Zerorizi Editorial", DateLine = "Launch Brief", PrimaryArtistName = name, IsPlayerStory = true,
            StatOneLabel = "MODE", StatOneValue = "CURATED", StatTwoLabel = "NEXT", StatTwoValue = "HOOKS",
            InvolvedArtists = [name], RelatedSongsAlbums = ["Career momentum", "Upcoming releases"],
            VedizaSeedPosts =
            [
                name + " feels one announcement away from being back in the center of things.",
                "Quiet weeks are only quiet until somebody drops the right single.",
                "Zerorizi putting this on watch makes sense. The timing feels suspicious."
            ],
            FollowUpHooks =
            [
                "Watch whether the next release lands before radio attention cools.",
                "Track whether the current audience interest turns into a chart rebound."
            ]
        };
    }
}
