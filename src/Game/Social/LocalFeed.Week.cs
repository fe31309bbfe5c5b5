/*
 * Finds the week's stories in the chart and trend tables and posts a handful of them. OfCharts
 * gives at most one story for a record and OfWorld at most one of each of its kinds; WriteWeek
 * shuffles, ranks and cuts them, and Post draws a template for each and fills in its tokens. Since
 * the tables are read as they stand, the charts have to be up to date before WriteWeek runs.
 * CatchUp does the same for a career whose feed holds nothing from others yet.
 */
namespace KEL;

/// <summary>What the world talks about on a Sunday: only what really happened on the charts and with the seasons.</summary>
public static partial class LocalFeed
{
    /// <summary>
    /// The least isn't assured: a week with fewer stories, or stories without a fitting template,
    /// brings fewer posts.
    /// </summary>
    private const int LeastPosts = 3, MostPosts = 6;
    /// <summary>
    /// Given to posts that an act writes itself; other authors get 0.
    /// </summary>
    private const int StarFollowers = 40_000_000;

    /// <summary>A record on the world's chart, or one that has just left its first ten.</summary>
    private sealed class Charted
    {
        public string Title { get; set; } = "";
        public string Artist { get; set; } = "";
        public string? Genre { get; set; }
        public bool IsSingle { get; set; }
        public bool Player { get; set; }
        /// <summary>
        /// 0 when it is off the chart.
        /// </summary>
        public int Place { get; set; }
        /// <summary>
        /// Last week's place; 0 when it had none.
        /// </summary>
        public int Before { get; set; }
        public int Weeks { get; set; }

        /// <summary>At its best place, before this one.</summary>
        public int PeakWeeks { get; set; }

        /// <summary>At its best place for the first week.</summary>
        public bool IsNewPeak { get; set; }
    }

    /// <param name="IsBig">Nobody leaves it out.</param>
    private sealed record Story(string Kind, bool IsBig, Charted? Record, params (string Token, string Value)[] Facts);

    /// <summary>A career begins in the middle of a week that people have talked about.</summary>
    internal static void CatchUp()
    {
        // A post with no Player value counts as somebody else's. Once one is there, later calls do
        // nothing.
        if (VedizaTurnService.IsLocal && Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM VedizaEvents WHERE COALESCE(Player, 0) = 0)") == 0)
            Rand.Aside(WriteWeek);
    }

    internal static void WriteWeek()
    {
        // The shuffle comes before the ranking below, whose sort is stable: stories of equal rank
        // stay in this random order. ToList fixes it.
        var stories = OfCharts().Concat(OfWorld()).OrderBy(_ => Rand.Int(0, int.MaxValue)).ToList();
        // With a count of 3 and two debuts, a season and a big player story, the player story
        // ranks first, then one debut and the season; the second debut is left out.
        var count = Rand.Int(LeastPosts, MostPosts + 1);
        // One of each kind, before a second one of any.
        var told = stories.GroupBy(story => story.Kind).SelectMany(kind => kind.Select((story, nth) => (Story: story, Nth: nth)))
            .OrderByDescending(one => one.Nth == 0 && one.Story.IsBig).ThenBy(one => one.Nth).Take(count);
        // Written backwards, so the story that ranks highest is posted last.
        foreach (var (story, _) in told.Reverse())
            Post(story);
    }

    private static IEnumerable<Story> OfCharts()
    {
        // The second half of the condition brings in records that have fallen out of the first 40
        // altogether; without it the deepest falls would go untold.
        var records = Db.Query<Charted>("""
            SELECT Title, Artist, Genre, DiscFormat = 'Single' AS IsSingle, Player, ChartTWGlobal AS Place, ChartLWGlobal AS Before,
                ChartWkGlobal AS Weeks, PeakWksGlobal AS PeakWeeks, ChartTWGlobal = ChartPeakGlobal AND PeakWksGlobal = 0 AS IsNewPeak
            FROM Discs WHERE Released = true AND (ChartTWGlobal BETWEEN 1 AND 40 OR ChartLWGlobal BETWEEN 1 AND 10)
            """);
        foreach (var record in records)
        {
            var (isNew, isTop) = (record.Weeks <= 1, record.Place is >= 1 and <= 10);
            // The first fitting branch wins, so the order matters. A single going from 12 to 1 is
            // a new number one, not a new top ten; from 14 to 7 it is a new top ten, from 8 to 15
            // a fall. An album has a story only at number one when it wasn't there before, or as
            // the player's new peak.
            if (record.Player && record.IsNewPeak)
                yield return new("World: Player", true, record);
            else if (record.Place == 1 && record.Before != 1)
                yield return new(record.IsSingle ? "World: New Number One" : "World: New Top Album", record.IsSingle, record);
            else if (record.Place == 1 && record.IsSingle)
                yield return new("World: Still Number One", false, record);
            else if (record.IsSingle && isTop && record.Before is 0 or > 10)
                yield return new("World: New Top Ten", false, record);
            else if (record.IsSingle && !isTop && record.Before is >= 1 and <= 10)
                yield return new("World: Fall", false, record);
            else if (record.IsSingle && isNew && record.Place > 10)
                yield return new("World: Debut", false, record);
        }
    }

    private static IEnumerable<Story> OfWorld()
    {
        if (One("SELECT Trend FROM ActiveSeasonalTrends") is { } season)
            yield return new("World: Season", false, null, ("[season]", season));
        // Themes rated between 60 and 90 are neither in nor out, and nobody speaks of them.
        if (One("SELECT Theme FROM themetrends WHERE ThemeRating >= 90") is { } popular)
            yield return new("World: Theme In", false, null, ("[theme]", popular));
        if (One("SELECT Theme FROM themetrends WHERE ThemeRating <= 60") is { } unpopular)
            yield return new("World: Theme Out", false, null, ("[theme]", unpopular));
        if (Db.ExecuteScalar<string>("SELECT Artist FROM artists_chart WHERE RankGlobal = 1 LIMIT 1") is { } act)
            yield return new("World: Top Act", false, new() { Artist = act, Player = act == GameManager.bandName });
    }

    /// <summary>
    /// The order and limit are appended, so the query passed in must have neither. Null when no row
    /// fits.
    /// </summary>
    private static string? One(string names) => Db.ExecuteScalar<string>(names + " ORDER BY RANDOM() LIMIT 1");

    private static void Post(Story story)
    {
        var record = story.Record;
        // The player speaks for themselves, and what has left the chart has no place to tell.
        const string fitting = "(COALESCE(mediumCategory, '') <> 'Act' OR NOT ?) AND (eventText NOT LIKE '%[place]%' OR NOT ?)";
        // Stories without a record pass false twice, which rules out no template.
        if (VedizaMessages.Draw(story.Kind, fitting, record?.Player == true, record?.Place == 0) is not { eventText: { } text } template)
            return;
        if (record is not null)
        {
            // PeakWeeks leaves out the current week, hence the 1: three earlier weeks at the top
            // are told as "4".
            text = text.Replace("[act]", UIMaster.VedizaTag(record.Artist)).Replace("[title]", record.Title)
                .Replace("[genre]", record.Genre).Replace("[place]", $"{record.Place}")
                .Replace("[weeks]", $"{record.PeakWeeks + 1}").Replace("[#act]", "#" + VedizaMessages.Dense(record.Artist))
                .Replace("[#title]", "#" + VedizaMessages.Dense(record.Title));
        }

        foreach (var (token, value) in story.Facts)
            text = text.Replace(token, value);
        var isAct = template.mediumCategory == "Act";
        // An act's own post goes out as Named under the record's artist; for others the template's
        // mediumCategory says who speaks.
        VedizaMessages.newVediza(text, "World", record?.Artist, isAct ? VedizaMessages.Named : template.mediumCategory ?? "", isAct ? StarFollowers : 0, 0);
    }
}
