/*
 * Turns the rivals' newest records into finished magazine stories. ReleaseStories runs one query,
 * drops the player's records, keeps one per artist and hands at most eight to StoryOf. StoryOf
 * prepares a record's figures once as tokens, asks for a template by tone and, since that can be
 * null, pairs each templated text with copy written here. The tone from PickReleaseTone therefore
 * steers both the template and the house copy. The sequence is lazy: the query runs only when
 * Build spreads it into the issue.
 */
namespace KEL;

/// <summary>New records: what the rivals have brought out lately.</summary>
internal static partial class Newsroom
{
    /// <summary>
    /// A tone is more than a label: it goes to ResolveTemplate, is compared in StoryOf and
    /// MakeReleaseBody, and is stored with an archived story as its ToneTag. Rewording one changes
    /// what is looked up and saved.
    /// </summary>
    private const string Trade = "Industry Trade Report", Hype = "Fan-Service Hype Piece", Gossip = "Snarky Rumor Blog", Charts = "Chart-Watch Analysis";

    /// <summary>
    /// With MostReleases at 8 this fetches up to 32 rows, spare ones because ReleaseStories still
    /// drops the player's records and an artist's second ones. Newest first matters, as DistinctBy
    /// keeps the first row it meets for an artist. The aliases must keep matching the properties of
    /// NewRelease.
    /// </summary>
    private static readonly string newestReleases = $"""
        SELECT DiscID, Title, Artist, DiscFormat, Genre, Player, weekRelease, yearRelease, isFlop, isViral, isSmashHit,
            {ChartPosition.BestEver(ChartPosition.OfDisc)} AS ChartPeak,
            {Market.SumOf("TotalSales", "PhysicalTotal")} AS TotalSales,
            {Market.SumOf("SalesLW", "PhysicalSales")} AS SalesLW,
            {Market.SumOf("StreamsLW")} AS StreamsLW, {Market.SumOf("TotalStreams")} AS TotalStreams
        FROM Discs WHERE Released = true ORDER BY yearRelease DESC, weekRelease DESC, DiscID DESC LIMIT {4 * MostReleases}
        """;

    /// <summary>
    /// Plain strings, not interpolated ones: the braces are filled later from the tokens of
    /// StoryOf, so a new placeholder needs a token of that name there.
    /// </summary>
    private static readonly string[] releasePosts =
    [
        "{ArtistName} getting a full Zerorizi write-up for \"{Title}\" feels like a moment.",
        "Not Zerorizi calling \"{Title}\" the industry temperature check this week.",
        "The numbers are cute, but the discourse around {ArtistName} is louder."
    ];

    private static readonly string[] releaseHooks =
    [
        "Watch whether the second-week drop turns this into a real era or a front-loaded spike.",
        "If radio catches up, expect a chart-watch follow-up next cycle."
    ];

    /// <summary>
    /// False sorts before true and OrderBy is stable, so artists outside told come first and each
    /// group stays newest first. With five fresh artists and six told ones, the five get in and the
    /// three newest of the six fill up. The sort has to precede Take, or told artists could use up
    /// the places.
    /// </summary>
    private static IEnumerable<ZeroRiziStoryViewModel> ReleaseStories(StoryTemplates templates, HashSet<string> told) =>
        Db.Query<NewRelease>(newestReleases).Where(record => !record.Player && record.Artist != GameManager.bandName).DistinctBy(record => record.Artist)
            .OrderBy(record => told.Contains(record.Artist ?? "")).Take(MostReleases).Select(record => StoryOf(record, templates));

    private static ZeroRiziStoryViewModel StoryOf(NewRelease record, StoryTemplates templates)
    {
        // Cleaned once here, so the tokens, the house copy, the headline and Record all name the
        // same artist and title, even where the row has none.
        var (artist, title, tone) = (StoryText.Clean(record.Artist, "Unknown Artist"), StoryText.Clean(record.Title, "Untitled"), PickReleaseTone(record));
        var (units, format) = (record.Units < 1 ? "early" : ShortNumber.Streams(record.Units), StoryText.FormatWord(record.DiscFormat));
        // Peak and PeakRead say the same thing for different spots in a sentence. A peak of 0
        // means no chart place yet, so both switch to words rather than print #0.
        StoryWords tokens = new(new Lineup(artist).People.Count > 1,
            ("ArtistName", artist), ("Title", title), ("Format", format), ("Metric", units),
            ("Peak", record.ChartPeak < 1 ? "still forming" : $"currently peak #{record.ChartPeak}"),
            ("PeakRead", record.ChartPeak < 1 ? "a chart read still taking shape" : $"a peak of #{record.ChartPeak}"),
            ("TotalSales", ShortNumber.Streams(record.TotalSales)), ("IssueLabel", StoryText.Issue(GameManager.week, GameManager.year)));
        // Names the tokens that have no real figure behind them, for the template choice. Total
        // sales of 0 with 40 units from streams gives only TotalSales; nothing at all gives both.
        // Sales above 0 need no look at Units, which falls back on those same totals.
        string[] missing = record.TotalSales > 0 ? [] : record.Units > 0 ? ["TotalSales"] : ["TotalSales", "Metric"];
        var template = templates.ResolveTemplate("Release", tone, record.DiscID, missing);
        return new()
        {
            Category = StoryTemplates.Render(template?.Category, tokens, record.DiscFormat switch { "Album" => "ALBUMS", "EP" => "RELEASES", _ => "SINGLES" }),
            ToneTag = tone, Headline = StoryTemplates.Render(template?.HeadlineTemplate, tokens, MakeReleaseHeadline(artist, title, record)),
            ShortSummary = StoryTemplates.Render(template?.SummaryTemplate, tokens, MakeReleaseSummary(artist, title, record)),
            ArticleBody = StoryTemplates.Render(template?.BodyTemplate, tokens, MakeReleaseBody(artist, title, record, format, tone)),
            Byline = tone == Gossip ? "Zerorizi Blind Items" : "Zerorizi Music Desk",
            DateLine = StoryText.Issue(record.weekRelease, record.yearRelease), PrimaryArtistName = artist,
            StatOneLabel = record.Units > 0 ? "UNITS" : "TRACKING", StatOneValue = record.Units > 0 ? units : "EARLY", StatTwoLabel = "PEAK",
            StatTwoValue = record.ChartPeak < 1 ? "NEW" : "#" + record.ChartPeak, TemplateKey = template?.TemplateKey ?? "",
            SourceType = "Release", SourceID = record.DiscID, InvolvedArtists = [artist], RelatedSongsAlbums = [title],
            VedizaSeedPosts = StoryTemplates.BuildRenderedList(tokens, [template?.VedizaSeed1, template?.VedizaSeed2, template?.VedizaSeed3], releasePosts),
            FollowUpHooks = StoryTemplates.BuildRenderedList(tokens, [template?.FollowUpHook1, template?.FollowUpHook2], releaseHooks),
            Record = new Discs { Title = title, Artist = artist, Genre = record.Genre ?? "", DiscFormat = record.DiscFormat ?? "" }, Peak = record.ChartPeak,
            ShouldArchive = record.isFlop || record.isViral || record.isSmashHit || record.ChartPeak is >= 1 and <= 5
        };
    }

    /// <summary>
    /// The order decides: a flop that also went viral is gossip, and a smash hit is hype wherever
    /// it charts. Without any flag, peak 7 is chart news, while peak 11 or 0 is trade news.
    /// </summary>
    private static string PickReleaseTone(NewRelease record) =>
        record.isFlop ? Gossip : record.isViral || record.isSmashHit ? Hype : record.ChartPeak is >= 1 and <= 10 ? Charts : Trade;

    /// <summary>
    /// Its cases are narrower than the tones: only peaks 1 to 5 get the chart headline, the same
    /// range that StoryOf archives. A record at peak 7 has the chart tone but takes the last
    /// headline.
    /// </summary>
    private static string MakeReleaseHeadline(string artist, string title, NewRelease record) => record switch
    {
        { isFlop: true } => $"What Went Sideways With {artist.Possessive()} \"{title}\"?",
        { isViral: true } => $"{artist.Possessive()} \"{title}\" Is Turning Into A Fan Stampede",
        { ChartPeak: >= 1 and <= 5 } => $"{artist} Crashes The Top Five With \"{title}\"",
        _ => $"{artist} Makes A Clean Industry Play With \"{title}\""
    };

    private static string MakeReleaseSummary(string artist, string title, NewRelease record) => record.Units < 1
        ? $"{artist} turns {title} into one of the week's early conversation points while first-cycle tracking is still forming."
        : $"{artist} turns {title} into the week's biggest conversation with {ShortNumber.Streams(record.Units)} tracked units and a sharper industry read than the early chatter suggested.";

    private static string MakeReleaseBody(string artist, string title, NewRelease record, string format, string tone)
    {
        var opening = tone == Gossip
            ? $"The polite version is that {artist.Possessive()} new {format}, \"{title}\", has become a conversation piece. The less polite version is that everyone has a theory and nobody is whispering."
            : $"{artist.Possessive()} new {format}, \"{title}\", has moved from release calendar entry to industry talking point.";
        var sales = ShortNumber.Streams(record.TotalSales);
        // Uses the same bound as the tokens in StoryOf, so body, stat box and template agree on
        // when a record counts as charted.
        var chart = record.ChartPeak < 1 ? $"The chart read is still forming, with {sales} total sales logged so far."
            : $"The chart read is currently peak #{record.ChartPeak}, with {sales} total sales logged.";
        return $"{opening}\n\n{chart} The split between fan enthusiasm, retail demand, and the early Vediza debate is already defining the release.\n\n"
            + "For rival teams, the takeaway is simple: the marketplace is reacting, and the next strategic move will tell us whether this is momentum or a one-week weather pattern.";
    }

    /// <summary>
    /// Filled by newestReleases, column by column under the same names; Units is worked out from
    /// those figures on each read.
    /// </summary>
    private sealed class NewRelease
    {
        public int DiscID { get; set; }
        public string? Title { get; set; }
        public string? Artist { get; set; }
        public string? DiscFormat { get; set; }
        public string? Genre { get; set; }
        public bool Player { get; set; }
        public int weekRelease { get; set; }
        public int yearRelease { get; set; }
        public bool isFlop { get; set; }
        public bool isViral { get; set; }
        public bool isSmashHit { get; set; }

        /// <summary>The best place on any chart; 0 while there is none.</summary>
        public int ChartPeak { get; set; }

        public long TotalSales { get; set; }
        public long SalesLW { get; set; }
        public long StreamsLW { get; set; }
        public long TotalStreams { get; set; }

        /// <summary>Of the last week; of all time for a record that has none.</summary>
        public long Units => Of(SalesLW, StreamsLW) is > 0 and var week ? week : Of(TotalSales, TotalStreams);

        /// <summary>
        /// Streams are turned into copies by whole-number division before sales are added. If a
        /// copy took 100 streams, 250 sales and 1,999 streams would make 250 + 19 = 269. Fewer
        /// streams than one copy takes add nothing, so a week with only a few can count as 0 and
        /// send Units to the all-time figures.
        /// </summary>
        private long Of(long sales, long streams) => sales + streams / Market.StreamsPerCopy(DiscFormat);
    }
}
