/*
 * Covers the player's own studio, from buying, upgrading and removing it to its upkeep and the
 * lenders, and how sessions choose between it and rented rooms. Purchases go through
 * PersonalStudioManager, while levels that would take long to reach are written into PlayerStudio
 * directly. SessionPlan remembers the last pick across instances, so the tests create a new plan
 * whenever they want to see what is suggested next.
 */
namespace KEL.Tests;

public sealed class PersonalStudioTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void The_studio_grows_as_long_as_the_player_can_pay()
    {
        // One short of the price of 1500. Assert.False on an or demands that both calls fail.
        Attributes.money = 1499;
        Assert.False(PersonalStudioManager.PurchaseStudio() || PersonalStudioManager.UpgradeStudio());
        // Exactly enough for the studio at 1500 and the first upgrade at 10,000.
        Attributes.money = 11_500;
        Assert.True(PersonalStudioManager.PurchaseStudio());
        // 10,000 are left at this point, so the refusal is due to the studio already owned and not
        // to the price.
        Assert.False(PersonalStudioManager.PurchaseStudio());
        Assert.True(PersonalStudioManager.CanAffordNextLevel(out var price) && PersonalStudioManager.UpgradeStudio());
        Assert.False(PersonalStudioManager.UpgradeStudio());

        var studio = PersonalStudioManager.GetPlayerStudio();
        Assert.Equal((10_000, 0, -11_500, 2, 20, 11_500),
            (price, Attributes.money, Finances.albumExpenses, studio.CurrentLevel, studio.Quality, studio.TotalInvested));

        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 10, Quality = 100");
        // With this much money, the highest level is the one reason left to refuse. The price is
        // then reported as 0.
        Attributes.money = 1e9f;
        Assert.False(PersonalStudioManager.CanAffordNextLevel(out price) || PersonalStudioManager.UpgradeStudio() || price != 0);
        Assert.Equal(10, PersonalStudioManager.GetRemixQualityBonus());

        PersonalStudioManager.RemoveStudio();
        Assert.True(PersonalStudioManager.GetRemixQualityBonus() == 0 && PersonalStudioManager.PurchaseStudio());
        // The amount invested starts anew with a second purchase and doesn't carry on from the
        // removed studio.
        Assert.Equal(1500, PersonalStudioManager.GetPlayerStudio().TotalInvested);
    }

    [Fact]
    public void Own_rooms_are_booked_before_worse_ones_and_cost_nothing_in_debt_either()
    {
        var plan = new SessionPlan("Recording");
        plan.PickCommand.Execute(plan.Studio);
        // Picking is what stores the choice. The plan it was picked in says nothing about last
        // time, and the next plan does.
        Assert.Equal(("", "Your choice from last time"), (plan.StudioNote, new SessionPlan("Recording").StudioNote));
        // In debt, even the remembered rooms are out of reach. This sets up the contrast with the
        // player's own, which cost 0 and stay affordable.
        Attributes.money = -40_103;
        Assert.False(new SessionPlan("Recording").IsAffordable);
        // At quality 40 the player's own studio takes precedence over the remembered one, and the
        // note about last time disappears with it.
        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 4, Quality = 40");
        plan = new SessionPlan("Recording");
        Assert.Equal((true, 0, true), (plan.Studio.IsOwn, plan.TotalCost, plan.IsAffordable));
        Assert.Equal("", plan.StudioNote);
        // A new career of the same name has no last time.
        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 0, Quality = 0");
        Attributes.money = 1000;
        // Opening a new career has to clear the remembered choice, which would otherwise pass from
        // one career to the next.
        new SongsFeature().CareerOpened(isNew: true);
        Assert.Equal("", new SessionPlan("Recording").StudioNote);
    }

    [Fact]
    public void A_studio_that_was_bought_is_chosen_until_another_one_is()
    {
        Rent();
        // A new studio is worse than the rented one with more than 30, yet buying it makes it the
        // choice.
        PersonalStudioManager.PurchaseStudio();
        Assert.True(new SessionPlan("Recording").Studio.IsOwn);
        Rent();
        // An upgrade isn't a purchase: the rented rooms picked just before remain chosen.
        PersonalStudioManager.UpgradeStudio();
        Assert.False(new SessionPlan("Recording").Studio.IsOwn);

        static void Rent() => new SessionPlan("Recording").PickCommand.Execute(SessionChoice.LoadStudios().First(studio => studio is { IsOwn: false, Quality: > 30 }));
    }

    [Fact]
    public void Whoever_chooses_a_studio_reads_what_a_better_one_brings()
    {
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, Recorded, Recording) VALUES (?, 1, 'Rain', 'Pop', 60, 0, 0)", TestCareer.Band);
        // The pattern fixes the wording and leaves the numbers open, as they depend on the skills
        // of the career.
        Assert.Matches(@"^With a perfect mix, expect a quality of about \d+ in the cheapest studio, \d+ in the best\. Your skills, creativity and health count more\. They come to \d+ out of 100\.$", Note());
        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 10, Quality = 100");
        Assert.Equal("No studio is better than your own.", Note());

        // Walks to the page with the studio. The note stays empty there until the list of studios
        // is opened.
        static string Note()
        {
            var session = new RecordingPopupViewModel();
            session.Initialize(songId: -1);
            session.NextPageCommand.Execute();
            Assert.Equal("", session.StudioNote);
            session.Plan.ChooseStudioCommand.Execute();
            return session.StudioNote;
        }
    }

    [Fact]
    public void Good_rooms_lift_the_mix_as_long_as_they_are_booked()
    {
        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 10, Quality = 100");
        var remix = new RemixingPopupViewModel(TestCareer.RecordedSong("Rain"));
        var atHome = remix.Board.OverallQuality;
        remix.Plan.PickCommand.Execute(SessionChoice.LoadStudios()[1]);
        // At home the mix includes the bonus of 10 that quality 100 gives. Picking other rooms
        // must take it away from the open board at once, compared to three decimals.
        Assert.Equal(10, atHome - remix.Board.OverallQuality, 3);
    }

    [Fact]
    public void Upkeep_is_paid_weekly_and_halved_by_a_payment_plan()
    {
        // Without a studio, the weekly run takes nothing.
        PersonalStudioManager.ProcessWeeklyMaintenance();
        Assert.Equal(100_000, Attributes.money);

        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 6, MonthlyMaintenanceCost = 10000");
        Attributes.money = 3000;
        PersonalStudioManager.ApplyPaymentPlan(2);
        // A monthly 10,000 is 2500 a week, or 1250 while the plan lasts. 3000 falls to 1750 and
        // 500 in the two weeks of the plan, then to -2000 and -4500 at the full rate.
        float[] left = [1750, 500, -2000, -4500];
        foreach (var money in left)
        {
            PersonalStudioManager.ProcessWeeklyMaintenance();
            Assert.Equal(money, Attributes.money);
        }
        // Two of the four weeks ended below zero.
        Assert.Equal(2, PlayerStatsService.GetInt("finance.consecutiveNegativeBalanceWeeks", 0));
    }

    [Fact]
    public void Lenders_wait_for_the_end_of_a_payment_plan_and_then_come_every_four_weeks()
    {
        TestCareer.Save.Execute("UPDATE PlayerStudio SET CurrentLevel = 4, Quality = 40, MonthlyMaintenanceCost = 4000");
        Attributes.money = -10_000;
        PersonalStudioManager.ApplyPaymentPlan(5);
        // Earlier news would mix with what the ten weeks bring.
        TurnNews.List.Clear();
        for (var week = 1; week <= 10; week++)
            PersonalStudioManager.ProcessWeeklyMaintenance();
        // The plan covers weeks 1 to 5, so the lenders first come in week 6 and count six weeks of
        // debt. The count then starts over and reaches four in week 10.
        Assert.Equal(["6", "4"], TurnNews.List.Where(news => news.Card is not null).Select(news => news.Values["weeks"]));
    }
}
