/*
 * Exercises what surrounds the big game: brand offers, the weekly rumors and the incidents told
 * after a show. xUnit builds the class anew for each test case, so the constructor sets up a
 * well-known act in a new career and Dispose ends it. The offer test follows one path from the
 * roll for invitations, through the answer, to the show day that airs and pays the campaign. State
 * lives in the career's database and in static managers such as LevelsManager, GameManager and
 * TurnNews, so tests change it directly and read it back.
 */
using Big = KEL.DavevErizezuvFootballGameManager;
using Brands = KEL.DavevErizezuvCommercialManager;

namespace KEL.Tests;

/// <summary>Brands ask before the big game, and what was signed airs with it.</summary>
public sealed class CommercialTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// Level, years, popularity, prestige and hype are all set high, so that an offer hangs only on
    /// the roll. The beginners' test lowers just the level again, which shows that the level alone
    /// keeps brands away.
    /// </summary>
    public CommercialTests()
    {
        LevelsManager.LevelValue = 7;
        AchievementManager.playerStats.YearsAsMusician = 3;
        Db.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(code => code + "Pop = 90"))}");
        Attributes.AddPublicPrestige(90);
        Attributes.AddIndustryPrestige(90);
        Attributes.AddArtistHype(null, 90);
    }

    public void Dispose() => career.Dispose();

    private static void EndWeek(int week)
    {
        (GameManager.week, GameManager.day) = (week, 8);
        // The show day is handed back as steps, and an iterator does its work only as it is
        // advanced. Without this loop nothing would air or be paid.
        for (var steps = Brands.ProcessShowDayIfDue(week, 1); steps.MoveNext();)
        {
        }
    }

    [Fact]
    public void An_offer_is_signed_aired_and_paid_once()
    {
        // Offers depend on chance, so up to 19 years are tried until two are open. Bad luck then
        // fails the count below instead of looping forever.
        for (var year = 1; Brands.InviteCards().Count() < 2 && year < 20; year++)
        {
            GameManager.year = year;
            Brands.ProcessWeeklyInviteRollsForCurrentWeek();
        }
        // The years only serve as further rolls.
        GameManager.year = 1;
        // Offers may have been made under later years. They are moved to the game of year 1, week
        // 6, or EndWeek(6) would not find them due.
        Db.Execute("UPDATE DavevErizezuvCommercialHistory SET GameYear = 1, GameWeek = 6, GameDay = 7");
        var offers = Brands.InviteCards().ToList();
        Assert.Equal(2, offers.Count);
        var row = Db.QueryFirstRecord<DavevErizezuvCommercialHistory>("SELECT * FROM DavevErizezuvCommercialHistory WHERE InviteRowId = ?", offers[0].RowId)!;
        Assert.Equal((true, "Pending"), (row.AlignmentAtOffer >= 35, row.ResponseStatus));

        Assert.True(Brands.HandleInviteResponse("accept"));  // the newest, as after a restart
        // The hired manager's cut of 10 percent is what turns each thousand into 900 in the payout
        // below.
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Gender, Level, CutPercentage, isHired) VALUES ('Nell', 'Ashby', 'Female', 3, 10, 1)");
        var cash = Attributes.money;
        // The week before the game must pay nothing, although the offer is already signed.
        EndWeek(5);
        Assert.Equal(cash, Attributes.money);
        EndWeek(6);
        var aired = Brands.GetCampaignHistory(9).Single(one => one.ResponseStatus == "Aired");
        Assert.Equal(cash + aired.PayoutFinal, Attributes.money);
        // The offer times the score band's multiplier is rounded to whole thousands before the
        // manager's cut comes off. With 565,000 and a multiplier of 1.2 that would be 678
        // thousands, and 678 * 900 = 610,200.
        Assert.Equal(MathF.Round(CampaignBand.Of(aired.CampaignScore).Multiplier * aired.PayoutOffered / 1000) * 900, aired.PayoutFinal, 1f);
        Assert.Equal((1, 3, 1), (TestCareer.Read<int>("SELECT COUNT(*) FROM ZeroRiziStories WHERE StoryID = ?", aired.ZeroriziStoryID),
            TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaEvents WHERE vedizaType = 'DavevErizezuvCommercial'"),
            TurnNews.List.Count(news => news.Card?.EventPack == Brands.EventPack)));
        Assert.Empty(Brands.InviteCards());
        // The second offer was left open on purpose: it lapses with the game and leaves one line
        // of news.
        Assert.Single(TurnNews.List, news => news.Text.EndsWith("got no answer from you and asked somebody else."));

        // A further show-day pass finds the campaign already aired, so the money stays as it was.
        EndWeek(7);
        Assert.Equal(cash + aired.PayoutFinal, Attributes.money);
    }

    [Fact]
    public void Beginners_are_asked_by_nobody()
    {
        LevelsManager.LevelValue = 4;
        for (var week = 1; week < 6; week++)
            EndWeek(week);
        Assert.Empty(Brands.GetCampaignHistory(9));
        // The year of the last roll stays 0 as well: a beginner's weeks don't use up the year's
        // chance.
        Assert.Equal(0, PlayerStatsService.GetInt("davevErizezuvCommercials.cameoInviteLastRolledYear", 0));
    }

    [Theory]
    [InlineData("Cameo", 4, 60, 565_000)]
    [InlineData("Lead Star", 4, 80, 5_210_000)]
    [InlineData("Cameo", 2, 35, 130_000)]
    public void An_offer_grows_with_the_brand_and_the_fit(string tier, int budget, int alignment, float payout) =>
        Assert.Equal(payout, Brands.CalculateOfferPayout(tier, CommercialBrand.All[0] with { BudgetTier = budget }, alignment));

    [Theory]
    [InlineData("Attended", "SeasonConfirmed"), InlineData("NotSelected", "SeasonClosed")]
    public void Rumors_come_before_the_game_and_end_with_it(string answer, string ending)
    {
        var level = LevelsManager.LevelValue;
        LevelsManager.LevelValue = 1;
        // Even a forced pass tells no rumor at level 1.
        DavevErizezuvRumorService.ForceProcessForTesting();
        Assert.Empty(DavevErizezuvRumorService.GetRecentRumors(100));
        LevelsManager.LevelValue = level;

        for (var season = 1; season < 9; season++)
        {
            for (var week = 1; week < 6; week++)
                DavevErizezuvRumorService.ProcessWeeklyRumors(week, season);
        }

        var told = DavevErizezuvRumorService.GetRecentRumors(100);
        Assert.NotEmpty(told);
        Assert.All(told, rumor => Assert.DoesNotContain("[", rumor.Headline + rumor.Body));
        // Only seasons that had a rumor form a group, so a season without one passes too.
        Assert.All(told.GroupBy(rumor => rumor.GameYear), season => Assert.InRange(season.Count(), 1, 4));

        var last = told[0].GameYear;
        // The booking is written straight into the history. Accepted is 1 in both cases, so it is
        // the status that decides how the rumors end.
        Db.Execute("INSERT INTO DavevErizezuvFootballGameHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Role, ResponseStatus, Accepted) VALUES (1, ?, 6, 7, '', '', ?, 1)", last, answer);
        // Three passes after the game must still yield a single closing rumor.
        for (var week = 6; week < 9; week++)
            DavevErizezuvRumorService.ProcessWeeklyRumors(week, last);
        Assert.Equal(ending, Assert.Single(DavevErizezuvRumorService.GetRecentRumors(100), rumor => rumor.IsResolution).SignalType);
    }

    [Fact]
    public void Each_incident_comes_some_only_with_a_guest_and_is_written_once()
    {
        // A blank guest name leaves three incidents possible and is told as "your guest". The news
        // list isn't cleared between the two calls, so the 5 below counts those three as well.
        Assert.Equal(3, ToldOf(" "));
        Assert.All(TurnNews.List, news => Assert.Equal("your guest", news.Values["GuestArtist"]));
        Assert.Equal(5, ToldOf("Vera Lune"));
        // The 120 queued nights leave five stored events, so a definition is reused once it is
        // written.
        Assert.Equal(5, TestCareer.Read<int>("SELECT COUNT(*) FROM GameEvents WHERE UniqueID LIKE 'DavevErizezuvFootballGame.controversy.%'"));
        Assert.All(DavevErizezuvControversyEvents.BuildEventDefinitions(), incident => Assert.Equal(4, incident.Options.Length));

        static int ToldOf(string guest)
        {
            // Incidents are drawn by chance; 60 nights make it very unlikely that a possible one
            // is missed.
            for (var night = 0; night < 60; night++)
                Assert.True(DavevErizezuvControversyEvents.QueuePostShowIncidentEvent(guest, false));
            return TurnNews.List.Select(news => news.Card!.UniqueID).Distinct().Count();
        }
    }
}
