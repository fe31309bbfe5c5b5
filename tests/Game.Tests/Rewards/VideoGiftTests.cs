/*
 * Checks the gifts a player gets for watching videos: cash, or progress towards a song credit.
 * Start installs fake ads and a fake device before it builds the game, and the tests end each
 * video by hand or, for the song credit, let the server report the result. Rest plays a week so
 * that a new turn can offer gifts again. Cloud.Ads and Machine.Device are static, so Dispose puts
 * both back once the game is gone.
 */
namespace KEL.Tests;

public sealed class VideoGiftTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestAds ads = new();
    private readonly (IAds, IDevice) before = (Cloud.Ads, Machine.Device);
    private TestGame? game;

    private static RewardButton Button => HomeScreen.instance!.Header.WatchAdForRewardButton;

    public void Dispose()
    {
        game?.Dispose();
        (Cloud.Ads, Machine.Device) = before;
        server.Dispose();
    }

    [Fact]
    public void Without_videos_nothing_is_offered_and_nothing_given()
    {
        game = new TestGame();
        game.Create(1, "Ana", "Lee");
        var money = Attributes.money;
        // Asks for the gift directly, past the hidden button, to show that the label alone brings
        // no money.
        PlayerActions.ReceiveGift("Watch Ad for $100,000");
        Wait();
        Assert.Equal(money, Attributes.money);
        Assert.False(Button.IsShown);
        Assert.DoesNotContain(new ActivityRules(1, "").Activities, activity => activity.Row.Tag == "Gift");
        Assert.DoesNotContain(AchievementManager.Listed(), row => row.Tag == "RewardAds");
    }

    [Fact]
    public void A_turn_gives_one_gift_after_its_video_was_watched()
    {
        Start("Linux");
        var money = Attributes.money;
        PlayerActions.ReceiveGift("Watch Ad for $10,000");
        ads.Showing!.End(isWatched: false);
        Wait();
        // A video that was broken off uses nothing up: the four gifts are still listed and can be
        // tried again.
        Assert.Equal((money, 4), (Attributes.money, Gifts().Count));

        PlayerActions.ReceiveGift("Watch Ad for $10,000");
        ads.Showing!.End(isWatched: true);
        Wait();
        // The amount paid is the one named in the label, and only the watched video is counted.
        Assert.Equal((money + 10_000, 1), (Attributes.money, AchievementManager.playerStats.AdsWatchedForReward));
        Assert.Empty(Gifts());
        Assert.False(Button.IsShown);

        Rest();
        Assert.True(Button.IsShown);
        Assert.Equal(4, Gifts().Count);
        TestGame.Press(Button);
        // Unlike a gift chosen from the list, the header button disappears even when its video was
        // not watched to the end.
        ads.Showing!.End(isWatched: false);
        Wait();
        Assert.False(Button.IsShown);
    }

    [Fact]
    public void A_video_for_a_song_credit_is_followed_to_its_end_even_after_the_game_was_closed()
    {
        Start("Android");
        Rest();
        var credits = server.Get<SongCredits>();
        Assert.Equal("Watch ad for song credit 2/3", Button.Text);
        Assert.All(Gifts().TakeLast(2), gift => Assert.Equal("Watch an ad to earn 1 Song Credit\n2 of 3 completed", gift.Label));

        TestGame.Press(Button);
        Wait();
        ((SongCreditRewardDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!).ConfirmCommand.Execute();
        Wait();
        var session = Assert.Single(credits.Sessions).Key;
        Assert.Equal("data-" + session, ads.Showing!.CustomData);
        // The game restarts while the session is still open, so the new run has to pick it up
        // again. The fake video never reports an end; only the server's state changes to
        // "credited".
        game!.Start();
        ads.Showing = null;
        credits.Sessions[session] = "credited";
        var credited = 0;
        SongCreditRewards.Credited += () => credited++;
        Assert.True(Loop.RunUntil(() => credited == 1, frames: 300), SongCreditRewards.Ensure().Message);
        Assert.False(SongCreditRewards.Ensure().Busy);
        // Still one session: the restarted game followed the old one instead of opening another.
        Assert.Single(credits.Sessions);
        Assert.Empty(game.Errors);
    }

    private void Start(string platform)
    {
        (Cloud.Ads, Machine.Device) = (ads, new Telephone(platform));
        // A probability of 1 takes chance out of the offer, so the tests see the same result on
        // each run.
        server.Flags.Remote["song_credit_reward_offer_probability"] = "1";
        game = new TestGame();
        AdsManager.RewardedUnit = SongCredits.Unit;
        game.Create(1, "Ana", "Lee");
        Wait();
    }

    private static List<Activity> Gifts() => new ActivityRules(2, "Gifts").Activities;

    /// <summary>A week at home.</summary>
    private static void Rest()
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", 7, true);
        item.ProcessItem();
        Assert.True(Loop.RunUntil(() =>
        {
            // News that comes up during the week is answered at each step, so that the turn can
            // get back to Running.
            TurnNews.Answer();
            return GameManager.currentState == GameManager.State.Running;
        }, step: 0.5));
        Wait();
    }

    private static void Wait()
    {
        for (var frame = 0; frame < 30; frame++)
            Loop.Tick(0.1);
    }

    private sealed class Telephone(string platform) : QuietDevice
    {
        public override string Platform => platform;
        public override int MemoryMb => 8000;
    }
}
