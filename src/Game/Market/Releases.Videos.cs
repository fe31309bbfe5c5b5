/*
 * Turns quality, popularity and age into the week's views of each music video, and derives charts,
 * subscribers and theme fashions. calculateViewsv2 runs once for the player and once for the
 * rivals, and both share the row update in VideoWeek. The charts and subscribers read the ViewsLW
 * it leaves, so they belong after it. MarketPass raises Wks before the views, so the 24 weeks of
 * novelty count from the raised number. updateVideoThemes stands apart: it moves each theme by its
 * present trend and only then rolls the trend for the next run.
 */
namespace KEL;

/// <summary>What the world watches: the week's views of every music video, and what follows from them.</summary>
public static partial class Releases
{
    /// <summary>
    /// Equal views are ranked by rowid, so places are unique. A peak of 0 or NULL means none yet;
    /// otherwise the lower place wins: 12 becomes 7 at place 7 and stays 12 at place 20.
    /// </summary>
    private static readonly string videoCharts = """
        UPDATE musicvideos SET WksChart = WksChart + 1, ChartTW = chart.place,
            ChartPeak = CASE WHEN COALESCE(ChartPeak, 0) = 0 OR ChartPeak > chart.place THEN chart.place ELSE ChartPeak END
        FROM (SELECT rowid AS id, ROW_NUMBER() OVER (ORDER BY ViewsLW DESC, rowid) AS place FROM musicvideos WHERE ViewsLW > 0 ORDER BY place LIMIT 100) chart
        WHERE musicvideos.rowid = chart.id
        """;

    /// <summary>
    /// Quality 80, popularity 50, a maximum of 1,000,000 and weeksMod 1 give 400,000 views before
    /// the mood factors.
    /// </summary>
    private static readonly string playerViews = $"""
        UPDATE musicvideos SET {VideoWeek("""
            ROUND(ROUND(Quality / 100.0 * (now.Popularity / 100.0) * MaxViews / weeksMod) * now.Always
                * CASE WHEN VideoType = 'Music Video' AND Wks <= 24 THEN now.NewSingles ELSE 1 END * CASE WHEN Wks <= 24 THEN now.NewReleases ELSE 1 END
                * CASE WHEN isNonLegacy = 1 OR isNonPrime = 1 THEN now.NonLegacy WHEN isFlop = 1 THEN now.Flop WHEN isViral = 1 THEN now.Viral
                    WHEN isOneHitWonder = 1 THEN now.OneHitWonder ELSE now.NonFlop END)
            """)}
        FROM (SELECT ? AS Popularity, ? AS Always, mood.* FROM {MarketMood.Table("mood")}) now
        WHERE Released = true AND Player = true
        """;

    // A rival's video is watched while its single is on the market; nobody follows those of the archive.
    private static readonly string rivalViews = $"""
        UPDATE musicvideos SET {VideoWeek("ROUND(Quality / 100.0 * (act.Popularity / 100.0) * MaxViews / weeksMod)")}
        FROM (SELECT DiscID AS id, {Market.Sum(r => "Pop" + r)} / 9 AS Popularity FROM Discs) act
        WHERE musicvideos.DiscId = act.id AND COALESCE(VideoType, '') <> 'Reaction Video' AND Released = true AND Player = false;
        UPDATE musicvideos SET {VideoWeek("ROUND(Quality / 100.0 * (Quality / 100.0) * MaxViews / weeksMod)")}
        WHERE VideoType = 'Reaction Video' AND Released = true AND Player = false;
        UPDATE musicvideos SET ViewsLW = 0 WHERE ViewsLW > 0 AND Player = false AND COALESCE(VideoType, '') <> 'Reaction Video' AND DiscId NOT IN (SELECT DiscID FROM Discs);
        """;

    public static void calculateViewsv2(bool player)
    {
        if (!player)
        {
            // Videos tied to a disc go by its mean popularity over nine regions, reaction videos
            // by their quality twice. The last statement clears videos whose disc has left Discs:
            // the join cannot reach them, and their old views would go on charting.
            Db.Execute(rivalViews);
            return;
        }
        // Opinions that also affect sales are left out here. Effects summing to 0.2 give a factor
        // of 1.2, none give 1.
        var always = 1 + PublicOpinionsManager.SumEffects(opinion => opinion is { IsAffectsViews: true, IsAffectsSales: false });
        Db.Execute(playerViews, [(decimal)Attributes.GetTotalPopularity(), (decimal)always, .. MarketMood.ForViews().Values]);
    }

    public static void calculateMusicVideoCharts() => Db.Execute(videoCharts);

    /// <summary>Some of those who watch stay with the channel.</summary>
    public static void updateSubscribers()
    {
        var views = Db.ExecuteScalar<long?>("SELECT SUM(ViewsLW) FROM musicvideos WHERE Player = true");
        // SUM is NULL when there is nothing to add up; videos with 0 views give 0 and go on.
        if (views is null)
        {
            Log.Info("No video data found");
            return;
        }
        var gained = views.Value * 0.0015f;
        // The cast drops the fraction: 1,000 views gain 1.5, of which 1 is kept.
        Attributes.subscribers = (long)(Attributes.subscribers + gained);
        Log.Info("Added subs" + gained);
    }

    /// <summary>Video themes come into fashion and go out of it.</summary>
    public static void updateVideoThemes() => Db.Execute($"""
        UPDATE mvtrends SET {Market.Each(r => $"{r}Pop = MIN(100, {r}Pop + abs(random() % 10))")} WHERE trend = 1;
        UPDATE mvtrends SET {Market.Each(r => $"{r}Pop = MAX(0, {r}Pop - abs(random() % 10))")} WHERE trend = 0;
        UPDATE mvtrends SET trend = abs(random() % 2);
        """);

    /// <summary>
    /// The expression stands twice because ViewsLW on the right is still last week's count. It also
    /// sees the old weeksMod, so the added 0.25 only bites next week: 400,000 views at 1 become
    /// 320,000 at 1.25.
    /// </summary>
    private static string VideoWeek(string views) => $"""
        ChartLW = ChartTW, previousViewsLW = ViewsLW, ViewsLW = {views}, TotalViews = COALESCE(TotalViews, 0) + {views}, weeksMod = weeksMod + 0.25
        """;
}
