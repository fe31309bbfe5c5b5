/*
 * Checks that seasons of themes open and close on the right dates and that the songwriting wizard
 * warns of a theme about to be forgotten. Each test starts with ThemesManager.OnStartGame, then
 * moves GameManager.week and year and calls the check for starts, then the check for ends. The
 * date is static state that both checks read, so it has to be set before they are called. Results
 * come from InSeason, from the tables of the save, or from the texts of the view models.
 */
namespace KEL.Tests;

public sealed class SeasonTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>Whoever writes for a season is told when it ends, and what is left of it.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(50)]
    public void A_season_ends_when_it_was_said_to(int week)
    {
        ThemesManager.OnStartGame();
        GameManager.week = week;
        ThemesManager.CheckForSeasonalTrendsStarting();
        // The season that ends first is taken, with the rating its theme is to have afterwards.
        var (theme, (lastDay, after)) = ThemesManager.InSeason().MinBy(season => season.Value.LastDay);
        (GameManager.week, GameManager.year, _) = GameCalendar.DayOf(lastDay);
        ThemesManager.CheckForSeasonalTrendsEnding();
        Assert.True(Rating() > 50);
        // The last day still belongs to the season: the theme stays in and its rating stays above
        // 50.
        Assert.Contains(theme, ThemesManager.InSeason().Keys);
        (GameManager.week, GameManager.year, _) = GameCalendar.DayOf(lastDay.AddDays(1));
        // Only week and year were moved, so the day after must already lie in another week.
        ThemesManager.CheckForSeasonalTrendsEnding();
        Assert.Equal(after, Rating());
        Assert.DoesNotContain(theme, ThemesManager.InSeason().Keys);

        int Rating() => TestCareer.Read<int>("SELECT ThemeRating FROM ThemeTrends WHERE ThemeID = ?", theme);
    }

    [Fact]
    public void A_theme_that_is_forgotten_after_its_season_is_not_recommended()
    {
        ThemesManager.OnStartGame();
        GameManager.week = 3;
        ThemesManager.CheckForSeasonalTrendsStarting();
        using var wizard = new SongwritingPopupViewModel();
        wizard.SelectedTheme = "Snow Day";
        Assert.Equal("Soon 75% fewer streams", wizard.FashionNote);
        // Also of a song that somebody else has written.
        Assert.Equal("Its theme costs it 75% of its streams.", new SongListingDetailsViewModel(new() { Theme = "Snow Day", SellerName = "Odette Lane", Genre = "Pop" }).Fit);
        wizard.SelectedTheme = "Personal Growth";
        wizard.ChooseThemeCommand.Execute();
        // The theme can still be chosen, but only among the last ten options.
        Assert.Contains(wizard.Choice!.Options.TakeLast(10), option => option.Text == "Snow Day");
    }

    /// <summary>However a year's weeks lie. The last Sunday's business still counts on in the old year.</summary>
    [Fact]
    public void Seasons_keep_to_the_calendar()
    {
        ThemesManager.OnStartGame();
        for (GameManager.year = 1; GameManager.year <= 5; GameManager.year++)
        {
            var weeks = GameCalendar.WeeksIn(GameManager.year);
            var halloween = GameCalendar.DayOf(new DateTime(GameCalendar.RealYear(GameManager.year), 10, 31)).Week;
            // The loop runs one week past the end: in a year of 52 weeks from 2 to 53, and in 53
            // the New Year season must already be open.
            for (GameManager.week = 2; GameManager.week <= weeks + 1; GameManager.week++)
            {
                ThemesManager.CheckForSeasonalTrendsStarting();
                ThemesManager.CheckForSeasonalTrendsEnding();
                if (GameManager.week == halloween || GameManager.week > weeks)
                    Assert.Contains(GameManager.week == halloween ? "Halloween" : "New Year Resolutions", Db.Query<string>("SELECT Trend FROM ActiveSeasonalTrends"));
            }
        }
    }
}
