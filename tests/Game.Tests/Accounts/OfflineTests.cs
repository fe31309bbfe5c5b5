/*
 * Plays a career with nothing behind the network layer and checks that a turn, a reload and the
 * song editor still work while no request goes out. The test class is itself the message handler:
 * WebCall is pointed at it, and SendAsync notes each address and answers with an empty response.
 * The list of addresses is therefore the proof, and it is read last, after every step that might
 * have called out.
 */
namespace KEL.Tests;

public sealed class OfflineTests : HttpMessageHandler
{
    private readonly List<string> sent = [];

    [Fact]
    public void A_game_without_online_services_sends_nothing_and_misses_nothing()
    {
        WebCall.Handler = this;
        try
        {
            using var game = new TestGame();
            game.Create(1, "Ana", "Lee");
            var song = TestCareer.RecordedSong("Rooftops");
            var month = new SceneObject("Activity").Add<Item>();
            (month.ItemTag, month.DaysToIncrease, month.lastMenu) = ("Relax", 35, true);
            month.ProcessItem();
            // News is answered at each check, so a question raised during the 35 days cannot keep
            // the state from returning to Running.
            Assert.True(Loop.RunUntil(() =>
            {
                TurnNews.Answer();
                return GameManager.currentState == GameManager.State.Running;
            }, step: 0.5));
            TestGame.Leave();
            game.Load(1);

            var home = HomeScreen.instance!;
            var closed = home.ProfileObjects.Children.Concat(home.WorldObjects.Children)
                .OfType<HomeEntry>().Where(entry => !entry.Active).Select(entry => entry.Text);
            // Except leaves the names that are not closed, so an empty result means that all five
            // are; further closed entries would not matter.
            Assert.Empty(new[] { "Publish a song", "Online charts", "Player rankings", "Challenges", "Daily reward" }.Except(closed));
            Assert.False(home.Settings.LoginButton.Active);
            XamlManager.MainViewModel!.ShowSongStudio(song);
            var editor = Assert.IsType<LyricsViewModel>(XamlManager.MainViewModel.ActiveDialog);
            Assert.False(editor.HasStudio);
            editor.LyricsText = "One by one";
            editor.Close();
            Assert.Equal("One by one", SongText.Read(song));
            Assert.Empty(game.Errors);
            Assert.Empty(sent);
        }
        finally
        {
            // The handler is static and would outlive the test, so it is cleared even when an
            // assertion throws.
            WebCall.Handler = null;
        }
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        sent.Add($"{request.RequestUri}");
        return Task.FromResult(new HttpResponseMessage());
    }
}
