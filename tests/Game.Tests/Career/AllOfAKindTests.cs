/*
 * Guards code that repeats the same thing for many figures, months or regions. The tests go
 * through all of a kind and give each its own value or its own turn, so that one left out or
 * swapped for another shows up. They write to the career's save and to static state, run the real
 * calculation, and look for the result under the expected name.
 */
using System.Globalization;
using System.Reflection;

namespace KEL.Tests;

/// <summary>Where the same is written for each year's figure, month or region, one is easily forgotten or mistaken for another.</summary>
public sealed class AllOfAKindTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_new_year_forgets_every_figure_of_the_old_one()
    {
        // Found by reflection, so a figure added later is tested without a change here.
        var figures = typeof(Finances).GetProperties(BindingFlags.Public | BindingFlags.Static);
        foreach (var figure in figures)
            figure.SetValue(null, 7f);
        Finances.CountBeside("Holiday", 7);
        Finances.yearReset();
        // Only the figures whose names end in "LY" go back to 0; the others must keep their 7. The
        // same split holds for the two books kept beside them.
        Assert.All(figures, figure => Assert.Equal(figure.Name.EndsWith("LY") ? 0f : 7f, figure.GetValue(null)));
        Assert.Equal((1, 0), (GameManager.Career.booksBeside.Count, GameManager.Career.booksBesideLY.Count));
    }

    [Fact]
    public void Each_month_has_its_own_streams()
    {
        Db.Execute("INSERT INTO Songs (Band, Song, StreamsLWRuveverivPremiumUSA) VALUES (?, 'Tide', 100)", TestCareer.Band);
        for (var month = 1; month <= 12; month++)
        {
            // New statistics for each month, or the 100 streams of earlier months would still be
            // there and Assert.Single would fail.
            AchievementManager.playerStats = new PlayerStats();
            (GameManager.week, GameManager.year, GameManager.day) = GameCalendar.DayOf(new DateTime(2025, month, 15));
            RuveverivWrapped.AddCurrentMonthStreams();
            var year = AchievementManager.playerStats.Ruveveriv;
            // MonthNames has a thirteenth, empty entry, which is skipped. Just one month may hold
            // the streams, and it must be the one on the calendar.
            Assert.Equal(CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month),
                Assert.Single(CultureInfo.InvariantCulture.DateTimeFormat.MonthNames,
                    name => name != "" && Convert.ToInt64(year.GetType().GetProperty(name)!.GetValue(year)) == 100));
        }
    }

    [Fact]
    public void Each_region_has_its_own_popularity()
    {
        // Each region gets another number, 10, 11 and so on, so that a mix-up can't go unseen. It
        // is then read by code and by name.
        for (var region = 0; region < Regions.Codes.Count; region++)
            Db.Execute($"UPDATE bandmembers SET {Regions.Codes[region]}Pop = ?", 10 + region);
        Attributes.location = "UK";
        for (var region = 0; region < Regions.Codes.Count; region++)
        {
            var code = Regions.Codes[region];
            Assert.Equal((code, 10f + region, 10f + region),
                (code, Attributes.GetPopularityForRegion(code), Attributes.GetPopularityForRegion(Regions.Name(code))));
        }
    }

    /// <summary>On the charts as in a record's own figures.</summary>
    [Fact]
    public void The_world_without_the_USA_lacks_nobody_else()
    {
        string[] formats = ["Single", "Album"];
        // One record per region and format, sold in that region alone and titled with its code, so
        // the title tells whose sales are missing.
        foreach (var (format, code) in formats.SelectMany(format => Regions.Codes.Select(code => (format, code))))
            Db.Execute($"INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, isChartEligible, SalesLW{code}, TotalSales{code}) VALUES (?, ?, 1, ?, 1, 1, 900, 900)", code, TestCareer.Band, format);
        // The chart columns are filled only by running these steps, first streaming, then sales.
        foreach (var (_, work) in StreamingCharts.Steps().Concat(MarketPass.ChartsBySales()))
            work();
        var figures = new SalesAdapter(new SceneObject());
        foreach (var format in formats)
        {
            var discs = Db.Query<Discs>("SELECT * FROM Discs WHERE DiscFormat = ?", format);
            // A position of 0 counts as the very last, because it means no place on the chart.
            // Either way the record sold only in the USA must come out at the bottom.
            Assert.Equal("USA", discs.MaxBy(disc => disc.ChartTWGlobalExcUSA == 0 ? int.MaxValue : disc.ChartTWGlobalExcUSA)!.Title);
            Assert.Equal(["USA"], discs.Where(disc =>
            {
                // The rows are rebuilt for this record before they are read.
                figures.SalesInfoUpdate(disc);
                return figures.Data.Single(row => row.Standing.Scope == ChartPosition.GlobalExcUSA).Sales == "0";
            }).Select(disc => disc.Title));
        }
    }
}
