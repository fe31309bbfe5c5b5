/*
 * Plays six weeks and, after each, checks the artist, record and radio charts against dictionaries
 * kept by the test. Compare both checks a chart and stores it for the next week, so the weeks have
 * to be passed in order and once per chart.
 */
namespace KEL.Tests;

/// <summary>What charts remember of earlier weeks, beside a plain memory of the same weeks.</summary>
public sealed class PlainChartTests : IDisposable
{
    /// <summary>Ten known acts have nothing on the market any more.</summary>
    private const string Departure = """
        DROP TABLE IF EXISTS departed; CREATE TEMP TABLE departed AS SELECT Artist FROM artists_chart WHERE RankGlobal BETWEEN 5 AND 14;
        UPDATE Discs SET isChartEligible = 0 WHERE Artist IN (SELECT Artist FROM departed); UPDATE Songs SET isChartEligible = 0 WHERE Band IN (SELECT Artist FROM departed)
        """;

    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void Charts_remember_their_weeks()
    {
        Dictionary<string, (int Week, int Best, int Last, int Weeks)> artists = [], radio = [], records = [];
        for (var week = 0; week < 6; week++)
        {
            // From the fourth week on, the acts at places 5 to 14 have no eligible record or song,
            // so they have to drop out.
            if (week == 3)
                Db.Execute(Departure);
            TurnTests.Play("Relax", 7);
            Assert.Equal([], Db.Query<string>("SELECT Artist FROM artists_chart WHERE RankGlobal IS NOT NULL AND Artist NOT IN (SELECT Artist FROM Discs WHERE isChartEligible = 1 UNION SELECT Band FROM Songs WHERE isChartEligible = 1)"));
            // A NULL would turn the whole joined text into NULL, hence the 0 for no place last
            // week.
            Compare(week, artists, "SELECT Artist || ' ' || RankGlobal || ' ' || ChartPeak || ' ' || COALESCE(LWPos, 0) || ' ' || WoC FROM artists_chart WHERE RankGlobal IS NOT NULL");
            // The scope in front keeps the two charts of one disc apart in the shared dictionary.
            foreach (var scope in (string[])["UK", ChartPosition.Global])
                Compare(week, records, $"SELECT '{scope} ' || DiscID || ' ' || ChartTW{scope} || ' ' || ChartPeak{scope} || ' ' || COALESCE(ChartLW{scope}, 0) || ' ' || ChartWk{scope} FROM Discs WHERE ChartTW{scope} > 0");
            Compare(week, radio, "SELECT DiscID || ' ' || RankTW_DIvavEdazuUSA || ' ' || PeakRank_DIvavEdazuUSA || ' -1 ' || WoC_DIvavEdazuUSA FROM DiscsRadio WHERE RankTW_DIvavEdazuUSA IS NOT NULL");
        }
        // Without rows Compare would pass unnoticed, so the charts must have been well filled.
        Assert.True(artists.Count > 100 && radio.Count > 20);
        Assert.NotEqual(0, TestCareer.Read<int>("SELECT COUNT(*) FROM artists_chart WHERE RankGlobal IS NULL AND LWPos IS NULL"));
        // Some disc stands below its peak, so a peak that merely copied the current place would be
        // caught.
        Assert.Contains(radio.Values, disc => disc.Best < disc.Last);
    }

    /// <summary>Rows of a name, this week's place, the best one, last week's or -1, and the weeks on the chart or 0 where it doesn't tell.</summary>
    private static void Compare(int week, Dictionary<string, (int Week, int Best, int Last, int Weeks)> known, string chart)
    {
        foreach (var row in Db.Query<string>(chart))
        {
            var parts = row.Split(' ');
            // Names may contain spaces, so the four numbers are taken from the end.
            var name = string.Join(' ', parts[..^4]);
            var (place, best, last, weeks) = (int.Parse(parts[^4]), int.Parse(parts[^3]), int.Parse(parts[^2]), int.Parse(parts[^1]));
            // A name seen for the first time is only stored. After a gap last week's place is 0
            // but peak and weeks go on: peak 2 and 5 weeks, back at place 6, gives 2, 0 and 6.
            if (known.TryGetValue(name, out var before))
                Assert.Equal((name, Math.Min(before.Best, place), last < 0 ? last : before.Week == week - 1 ? before.Last : 0, weeks == 0 ? 0 : before.Weeks + 1), (name, best, last, weeks));
            known[name] = (week, best, place, weeks);
        }
    }
}
