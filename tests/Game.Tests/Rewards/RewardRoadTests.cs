/*
 * Plays challenge rewards, account presents and daily rewards through the real screens against a
 * test server, and checks that money arrives exactly once when requests fail midway. Each test
 * arranges an offer, breaks one request for the length of a using block, then claims again without
 * trouble and compares Attributes.money. Claim and ClaimToday act as the player would and let
 * simulated time pass so that answers can arrive. AssertSettled then checks that server and saved
 * preferences agree that nothing is left to confirm.
 */
namespace KEL.Tests;

public sealed class RewardRoadTests : IDisposable
{
    private const int Prize = 1_000;

    private readonly TestServer server = new();
    private readonly TestGame game = new();
    private readonly Backend.Rewards rewards;
    private readonly DailyRewards daily;

    public RewardRoadTests()
    {
        (rewards, daily) = (server.Get<Backend.Rewards>(), server.Get<DailyRewards>());
        game.Create(1, "Ana", "Lee");
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_challenge_pays_once_whichever_answer_is_cut_off()
    {
        string[] steps = ["POST /challenges/{id}/claim", "GET /rewards/pending", "POST /rewards/{id}/redeem"];
        foreach (var step in steps)
        {
            foreach (var kind in (TroubleKind[])[TroubleKind.Refused, TroubleKind.Broken, TroubleKind.Unreachable, TroubleKind.Lost])
            {
                // The id must differ in each round, since a challenge pays only once. Slashes and
                // the placeholder are taken out, so the first round gives "POST challengesclaim
                // Refused".
                var (id, money) = ($"{step} {kind}".Replace("/", "").Replace("{id}", ""), Attributes.money);
                rewards.Offer(id, Prize);
                using (var trouble = kind == TroubleKind.Refused ? server.Fail(step, 503) : server.Trouble(step, kind))
                {
                    Claim(id);
                    // Proves that the claim really reached the broken step; otherwise the round
                    // would pass without testing anything.
                    Assert.True(trouble.Seen > 0, id);
                }
                // The first untroubled claim finishes whatever was cut off, and the second would
                // show a double payment.
                Claim(id);
                Claim(id);
                Assert.True(Attributes.money == money + Prize, $"{id}: {money} became {Attributes.money}");
            }
        }

        AssertSettled();
    }

    [Fact]
    public void An_empty_entry_costs_nobody_the_rest_and_nothing_comes_twice()
    {
        // Only the CASH item can pay. The null item and the one with an empty type must be skipped
        // without failing the whole reward, so three visits all report success but add 1,000 in
        // total.
        var reward = new ChallengeService.PendingRewardData
        {
            reward_id = 77, items = [new() { type = "CASH", quantity = Prize }, null!, new() { type = "", quantity = Prize }]
        };
        var money = Attributes.money;
        for (var visit = 0; visit < 3; visit++)
            Assert.True(RewardApplicationService.TryApplyPendingReward(reward, out _, out var error), error);
        Assert.Equal(money + Prize, Attributes.money);
    }

    [Fact]
    public void A_game_that_ends_before_its_reward_is_confirmed_keeps_the_money_and_tells_later()
    {
        rewards.Offer("late", Prize);
        var money = Attributes.money;
        // The money is booked before the server hears of the redemption, so losing this request
        // delays only the confirmation.
        using (server.Trouble("POST /rewards/{id}/redeem", TroubleKind.Unreachable))
            Claim("late");
        daily.Begin(claims: 0);
        using (server.Trouble("POST /daily-rewards/claims/{id}/confirm", TroubleKind.Unreachable))
            ClaimToday();
        // The challenge brings 1,000 and a first day, with no earlier claims, brings 2,000.
        var afterwards = money + Prize + 2_000;
        Assert.Equal(afterwards, Attributes.money);

        game.Start();
        // No screen is opened here: after a restart the outstanding confirmations must go out by
        // themselves while the loop runs.
        Assert.True(Loop.RunUntil(() => daily.IsTaken && rewards.Granted.TrueForAll(reward => reward.redeemed_at != ""), frames: 200));
        // Loading the career shows that the money was saved with it, and that the late
        // confirmations did not pay again.
        game.Load(1);
        Assert.Equal(afterwards, Attributes.money);
        Claim("late");
        ClaimToday();
        Assert.Equal(afterwards, Attributes.money);
        AssertSettled();
    }

    [Fact]
    public void A_day_pays_once_whichever_answer_is_cut_off()
    {
        string[] steps =
        [
            "GET /daily-rewards/status", "POST /daily-rewards/claim", "POST /daily-rewards/claims/{id}/confirm",
            "POST /daily-rewards/milestones/{key}/claim", "POST /daily-rewards/milestone-claims/{id}/confirm"
        ];
        foreach (var step in steps)
        {
            foreach (var kind in (TroubleKind[])[TroubleKind.Refused, TroubleKind.Broken, TroubleKind.Unreachable, TroubleKind.Lost])
            {
                var money = Attributes.money;
                // Each of the 20 rounds starts the calendar anew with three days claimed, so the
                // next claim is the fourth day and also reaches a milestone.
                daily.Begin(claims: 3);
                using (kind == TroubleKind.Refused ? server.Fail(step, 503) : server.Trouble(step, kind))
                    ClaimToday();
                ClaimToday();
                ClaimToday();
                // The fourth day pays 8,000 and its milestone 50,000, so a round must add 58,000
                // whichever of the five requests failed.
                Assert.True(Attributes.money == money + 8_000 + 50_000, $"{step} {kind}: {money} became {Attributes.money}");
            }
        }

        AssertSettled();
    }

    [Fact]
    public void What_belongs_to_another_career_waits_for_it()
    {
        rewards.Offer("mine", Prize);
        daily.Begin(claims: 0);
        // The claim itself gets through, but the reward cannot be fetched, so it stays owed to
        // career 1.
        using (server.Trouble("GET /rewards/pending", TroubleKind.Unreachable))
            Claim("mine");
        using (server.Trouble("POST /daily-rewards/claims/{id}/confirm", TroubleKind.Unreachable))
            ClaimToday();
        // Taken after the daily claim, whose money is already booked although its confirmation
        // failed. Only the challenge prize is still missing, which is why the last assertion adds
        // nothing else.
        var money = Attributes.money;
        TestGame.Leave();
        game.Create(2, "Bo", "Lee");
        var other = Attributes.money;
        Claim("mine");
        ClaimToday();
        Assert.Equal(other, Attributes.money);
        TestGame.Leave();
        game.Load(1);
        Claim("mine");
        Assert.Equal(money + Prize, Attributes.money);
    }

    [Fact]
    public void A_present_to_the_account_goes_to_one_career()
    {
        rewards.Give(Prize);
        var money = Attributes.money;
        // Opening the hub is enough to receive a present; no challenge has to be claimed. The lost
        // redemption leaves it unconfirmed on the server.
        using (server.Trouble("POST /rewards/{id}/redeem", TroubleKind.Unreachable))
            OpenHub();
        Assert.Equal(money + Prize, Attributes.money);
        TestGame.Leave();
        game.Create(2, "Bo", "Lee");
        money = Attributes.money;
        // The second career's visit must complete the open redemption, as AssertSettled checks,
        // without paying this career too.
        OpenHub();
        Assert.Equal(money, Attributes.money);
        AssertSettled();
    }

    [Fact]
    public void While_days_pass_nothing_is_claimed()
    {
        rewards.Offer("busy", Prize);
        var money = Attributes.money;
        // Loading stands for days that are passing. Both claims must stop before a request is
        // sent, not merely go unpaid.
        GameManager.currentState = GameManager.State.Loading;
        var page = Claim("busy");
        ClaimToday();
        Assert.Equal("Please wait until the days have passed.", page.ClaimStateLabel);
        Assert.Empty(server.Received("POST /challenges/{id}/claim").Concat(server.Received("POST /daily-rewards/claim")));
        Assert.Equal(money, Attributes.money);
    }

    private static void Wait()
    {
        // Thirty ticks of 0.1 make three simulated seconds, in which requests are answered and
        // screens catch up.
        for (var frame = 0; frame < 30; frame++)
            Loop.Tick(0.1);
    }

    private static ChallengesHubViewModel OpenHub()
    {
        XamlManager.NavigateToChallengesHub();
        Wait();
        return (ChallengesHubViewModel)XamlManager.MainViewModel!.CurrentScreen!;
    }

    private static ChallengeDetailViewModel Claim(string id)
    {
        var hub = OpenHub();
        // A challenge claimed earlier may have left the first tab, so a repeated claim looks for
        // it under "Completed". An id that was never offered makes First throw below.
        if (hub.Challenges.All(card => card.BackingData!.challenge_id != id))
            hub.SwitchToTab("Completed");
        Wait();
        hub.Challenges.First(card => card.BackingData!.challenge_id == id).OpenCommand.Execute();
        var page = (ChallengeDetailViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        page.ClaimRewardsCommand.Execute();
        Wait();
        // Also holds after a failed request: the page must not stay locked, or the player could
        // not try again.
        Assert.False(page.IsClaiming);
        XamlManager.MainViewModel.CloseAll();
        Wait();
        return page;
    }

    private static void ClaimToday()
    {
        XamlManager.ShowDailyRewardDialog();
        Wait();
        var dialog = (DailyRewardViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        // On a repeated visit the day may already be taken, so a disabled button is passed over
        // instead of failing the test.
        if (dialog.ClaimCommand.CanExecute())
            dialog.ClaimCommand.Execute();
        Wait();
        // Looked up only after the day's claim had time to finish, because that claim can be what
        // makes a milestone reachable.
        if (dialog.Milestones.FirstOrDefault(row => row.ClaimCommand.CanExecute()) is { } milestone)
            milestone.ClaimCommand.Execute();
        Wait();
        Assert.False(dialog.IsClaiming || dialog.IsClaimingMilestone || dialog.IsLoading);
        XamlManager.MainViewModel.CloseAll();
        Wait();
    }

    private void AssertSettled()
    {
        Assert.All(rewards.Granted, reward => Assert.NotEqual("", reward.redeemed_at));
        // An absent entry reads as "[]" too, so a list that was never written counts as settled.
        Assert.Equal(("[]", "[]"), (Prefs.Text("Rewards.PendingRedeemConfirmations", "[]"), Prefs.Text("DailyRewards.PendingConfirmations", "[]")));
        Assert.Empty(game.Errors);
    }
}
