using System.Globalization;
using System.Reflection;

namespace KEL.Tests;

/// <summary>Where the same is written for each year's figure, month or region, one is easily forgotten or mistaken for another.</summary>
public sealed class AllOfAKindTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void ANewYearForgetsEveryFigureOfTheOldOne()
    {
        var figures = typeof(Finances).GetProperties(BindingFlags.Public | BindingFlags.Static);
        foreach (var figure in figures)
            figure.SetValue(null, 7f);
        Finances.yearReset();
        Assert.All(figures, figure => Assert.Equal(figure.Name.EndsWith("LY") ? 0f : 7f, figure.GetValue(null)));
    }

    [Fact]
    public void EachMonthHasItsOwnStreams()
    {
        Db.Execute("INSERT INTO Songs (Band, Song, StreamsLWRuveverivPremiumUSA) VALUES (?, 'Tide', 100)", TestCareer.Band);
        for (var month = 1; month <= 12; month++)
        {
            AchievementManager.playerStats = new PlayerStats();
            (GameManager.week, GameManager.year, GameManager.day) = GameCalendar.DayOf(new DateTime(2025, month, 15));
            RuveverivWrapped.AddCurrentMonthStreams();
            var year = AchievementManager.playerStats.Ruveveriv;
            Assert.Equal(CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month),
                Assert.Single(CultureInfo.InvariantCulture.DateTimeFormat.MonthNames, name => name != "" && Convert.ToInt64(year.GetType().GetProperty(name)!.GetValue(year)) == 100));
        }
    }

    [Fact]
    public void EachRegionHasItsOwnPopularity()
    {
        for (var region = 0; region < Regions.Codes.Count; region++)
            Db.Execute($"UPDATE bandmembers SET {Regions.Codes[region]}Pop = ?", 10 + region);
        Attributes.location = "UK";
        for (var region = 0; region < Regions.Codes.Count; region++)
        {
            var code = Regions.Codes[region];
            Assert.Equal((code, 10f + region, 10f + region), (code, Attributes.GetPopularityForRegion(code), Attributes.GetPopularityForRegion(Regions.Name(code))));
        }
    }
}
