/*
 * Plays event cards through the running game loop and checks what the player sees and what the
 * game keeps. The tests start from a created career, put a card on screen by playing or queueing
 * it, and then tick the loop, since dialogs change over frames. They read the card through one
 * property that looks at the active dialog, so it follows whatever is on screen at that moment.
 * The last test mixes random cards, answers and interruptions to check that the turn waits for
 * them and still ends.
 */
using System.Text.RegularExpressions;

namespace KEL.Tests;

/// <summary>Stories on screen, as a player meets them while the turn waits.</summary>
public sealed partial class EventCardTests : IDisposable
{
    private readonly TestGame game = new();

    public EventCardTests() => game.Create(1, "Ana", "Lund", "The Ferns", seed: 5);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Null as soon as another kind of dialog is active, so it has to be read again after each step
    /// that may change the dialog.
    /// </summary>
    private static EventCardDialogViewModel? Card => XamlManager.MainViewModel?.ActiveDialog as EventCardDialogViewModel;

    /// <summary>What the triggers of all cards tell.</summary>
    private static PlaceholderContext Told()
    {
        // One filler serves for all keys, as the test only looks for placeholders that stayed
        // open, not for what replaced them.
        var context = new PlaceholderContext();
        foreach (var key in (string[])["activity", "length", "HolidayLocation", "x", "songTitle", "traitName", "traitDescription", "traitEffect",
            "weeksCharting", "originalArtist", "originalSong", "settlementAmount", "weeks", "debt"])
        {
            context.SetValue(key, "Something");
        }

        return context;
    }

    /// <summary>
    /// Matches a placeholder still in brackets, such as "[Single]", and the fallback words that
    /// would show a value was missing.
    /// </summary>
    [GeneratedRegex(@"\[\w+\]|Default [A-Z]|No Member|No Other Artist|No Act")]
    private static partial Regex Unfilled();

    [Fact]
    public void Another_career_is_chosen_in_the_hub()
    {
        TestGame.Press(HomeScreen.instance!.ActivitiesButton);
        Loop.Tick(0.1);
        var hub = Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        hub.CareerDecisionCommand.Execute();
        var card = Card!;
        card.SelectOptionCommand.Execute(card.Options[0]);
        // Choosing the first option doesn't finish the card: it fills a second list of choices,
        // whose order the indexes below rely on. The career starts as an Artist, so that entry, at
        // index 3, says "No change".
        Assert.Equal(["Songwriter", "Producer", "Triple Threat", "Artist"], card.CardChoicesOptions.Select(option => option.Text));
        Assert.Equal("No change", card.CardChoicesOptions[3].CardSubtitle);
        card.SelectOptionCommand.Execute(card.CardChoicesOptions[1]);
        // The choice of a career takes effect only through this question, so the card can't be
        // closed before it is answered.
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        card.CloseDialogCommand.Execute();
        Loop.Tick(0.1);
        Assert.Equal((XamlManager.UIMode.Xaml, "Producer"), (XamlManager.CurrentMode, hub.CurrentCareerPath));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// An outcome's own pose wins: "Excited" shows as "cheering2". Without one, story 349 gives
    /// "skeptical" for the second choice, while its first choice, and the second choice of story
    /// 348, keep the "shocked" that the card was made with.
    /// </summary>
    [Theory]
    [InlineData(349, 0, null, "shocked")]
    [InlineData(349, 1, null, "skeptical")]
    [InlineData(349, 1, "Excited", "cheering2")]
    [InlineData(348, 1, null, "shocked")]
    public void The_artist_reacts_to_the_outcome(int story, int choice, string? asked, string pose)
    {
        var outcome = new Outcome { cash = 5, Pose = asked };
        // Both choices share one outcome that is certain to succeed, so only the index of the
        // choice can make the pose differ.
        GameOption[] options = [.. Enumerable.Range(0, 2)
            .Select(i => new GameOption { optionText = "Choice " + i, successPercentage = 100, positiveOutcome = outcome })];
        var told = GameEventsManager.CreateTemporaryWorkRequestEvent("A Story", "Something has happened.", options, "street", "shocked");
        told.Id = story;
        GameEventsManager.PlayEvent(told, null);
        Loop.Tick(0.1);
        Card!.SelectOptionCommand.Execute(Card.Options[choice]);
        Assert.Equal((pose, true), (Card.CharacterPose, Card.IsFollowUpVisible));
    }

    [Fact]
    public void An_answer_stands_whoever_closes_the_window_on_its_outcome()
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", 7, true);
        item.ProcessItem();
        // Answer is called on each frame to work off the news of the turn; the turn counts as over
        // only when nothing was left to answer and the loop count has reached 2.
        Assert.True(Loop.RunUntil(() => !TurnNews.Answer() && GameManager.loopCount == 2));
        GameOption[] options = [new() { optionText = "Bet", successPercentage = 100, positiveOutcome = new Outcome { cash = -500, FollowUpText = "Lost." } }];
        GameEventsManager.QueueEvent(GameEventsManager.CreateTemporaryWorkRequestEvent("A Bet", "Heads or tails?", options, "street", "casual"),
            "Game Event", null);
        Assert.True(Loop.RunUntil(() => Card is not null));
        Card!.SelectOptionCommand.Execute(Card.Options[0]);
        // Taken after the choice but before its window is closed: the 500 is already gone here.
        var money = Attributes.money;

        // Starting and loading again stands for a player who quits while the outcome is still on
        // screen. The money must be the same, so the bet is neither undone nor paid twice.
        game.Start();
        game.Load(1);
        Assert.Equal(money, Attributes.money);
        Assert.True(Loop.RunUntil(() =>
        {
            // Checked on each frame until the turn runs again, so the answered card can't come
            // back even for a moment.
            Assert.NotEqual("A Bet", Card?.EventTitle);
            return !TurnNews.Answer() && GameManager.currentState == GameManager.State.Running;
        }));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// "Noon" in the title makes it day. The second row gives null, neither day nor night, although
    /// its text speaks of midnight.
    /// </summary>
    [Theory]
    [InlineData("A Duel at Noon", "He stands by the pond.", false)]
    [InlineData("Breakfast", "You haven't slept, and it's midnight again.", null)]
    public void A_story_says_when_it_happens(string name, string text, bool? isNight) => Assert.Equal(isNight, StoryHour.IsNight(name, text));

    [Fact]
    public void Whom_a_story_tells_of_is_there()
    {
        var told = new PlaceholderContext();
        told.SetValue("OtherArtist", "\"Mo\" Finn");
        // The first name is filled from the context. The second person has no gender in the data,
        // yet "aunt" is shown as Female.
        Show("""[{"Name": "[OtherArtist]"}, {"Name": "aunt"}]""");
        Assert.Equal(("\"Mo\" Finn", "aunt", "Female"), (Card!.Visitor.Name, Card.Second.Name, Card.Second.Gender));
        // Two people without names must not be given the same one.
        Show("""[{"Gender": "Male"}, {"Gender": "Male"}]""");
        Assert.NotEqual(Card.Visitor.Name, Card.Second.Name);

        // On a tour the band is there in place of whoever stands in the kitchen. It is rehearsed for at home.
        GameManager.tourActive = true;
        // An active tour isn't enough: until the isTouring flag is up, the card keeps the player
        // alone.
        Show("""[{"Gender": "Male"}]""");
        Assert.Equal(Company.Alone, Card.Company);
        GameManager.CreateNewFlag("isTouring");
        Show("""[{"Gender": "Male"}]""");
        // With the flag, the kitchen of the card gives way to the tour bus, the visitor's name is
        // empty and the band is there together.
        Assert.Equal(("tourbus", "", Company.Together), (Card.EventBackground, Card.Visitor.Name, Card.Company));
        Assert.Empty(game.Errors);

        void Show(string people)
        {
            // The earlier card has to leave first, or the assertions could still be reading that
            // one.
            if (Card is { } before)
                Shell.Leave(before);
            GameEventsManager.PlayEvent(new GameEvent { EventName = "Soup", EventText = "It boils over.", Background = "kitchen", People = people }, told);
            Loop.Tick(0.1);
        }
    }

    [Fact]
    public void Hundred_random_cards_are_closed_answered_and_ignored()
    {
        // The seed differs from run to run, so it is written out to tell which draws a failure
        // came from.
        var seed = Environment.TickCount;
        TestContext.Current.TestOutputHelper!.WriteLine($"Seed {seed}");
        Rand.Seed(seed);
        var (shown, asked, answered) = (0, 0, 0);
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", 14, true);
        item.ProcessItem();
        foreach (var card in TestGame.Save.Query<GameEvent>("SELECT * FROM GameEvents ORDER BY RANDOM() LIMIT 100"))
            GameEventsManager.QueueEvent(card, "Game Event", Told());

        Ask();  // before the first card
        EventCardDialogViewModel? open = null;
        // Runs once a frame and plays a restless user. False keeps the loop going; true comes only
        // when no dialog handled here is open and the game is running again.
        var ended = Loop.RunUntil(() =>
        {
            // Walks a copy, because hiding a popup may change the list of open ones.
            foreach (var popup in Popups.Open.ToArray())
                popup.Hide(true);
            if (XamlManager.MainViewModel!.ActiveDialog is SongResultsViewModel results)
                results.Close();
            if (XamlManager.MainViewModel.ActiveDialog is ConfirmationDialogViewModel question)
            {
                // A question may come up only when no card was open or the last one could already
                // be closed; otherwise an unanswered card would have been lost.
                Assert.True(open is null or { CloseButtonVisible: true }, "A question replaced a card");
                // Answered in about one frame of forty, so questions stay open long enough to get
                // in the way of cards.
                if (Rand.Int(0, 40) == 0)
                    question.ConfirmCommand.Execute();
                return false;
            }
            if (Card is not { } card)
                return GameManager.currentState == GameManager.State.Running;
            // Reached on many frames for the same card; only a new one is counted and has its
            // texts checked.
            if (card != open)
            {
                Assert.True(open is null or { CloseButtonVisible: true }, "A card replaced another one");
                Assert.DoesNotMatch(Unfilled(), card.Description + string.Join('\n', card.Options.Select(option => option.Text)));
                (open, shown) = (card, shown + 1);
            }
            Assert.Equal(GameManager.State.Loading, GameManager.currentState);
            // Draws 0 to 5. A 5, or a case whose condition fails, leaves the card alone for this
            // frame.
            switch (Rand.Int(0, 6))
            {
                // Tried whether or not the card may be closed. If one went away too early, the
                // checks on the next card or question would fail.
                case 0: card.CloseDialogCommand.Execute(); break;
                case 1 when card.Options.Count > 0: card.SelectOptionCommand.Execute(card.Options[Rand.Int(0, card.Options.Count)]); break;
                case 2 when card.IsCardChoicesPopupVisible:
                    card.SelectOptionCommand.Execute(card.CardChoicesOptions[Rand.Int(0, card.CardChoicesOptions.Count)]);
                    // Whoever chooses the career that they have is done.
                    if (XamlManager.MainViewModel.ActiveDialog is null)
                        open = null;
                    // This choice can end the card without its close button ever showing, so it is
                    // forgotten here to keep the replacement checks from failing.
                    break;
                case 3 when asked < 40: Ask(); break;
                case 4: XamlManager.SmartUITransition(XamlManager.UIMode.UGUI, "Somebody closes a screen"); break;
            }
            return false;
        }, frames: 200_000);

        Assert.True(ended, "The turn never ended");
        // A hundred cards are queued, but the count leaves room for some that aren't shown and for
        // a few that the turn brings itself.
        Assert.InRange(shown, 50, 110);
        // The callback of each question must have run by the end, including the one asked before
        // the first card.
        Assert.Equal(asked, answered);
        Assert.Equal((XamlManager.UIMode.UGUI, 1f), (XamlManager.CurrentMode, FrameClock.Scale));
        Assert.Empty(game.Errors);

        void Ask()
        {
            asked++;
            XamlManager.MainViewModel!.ShowAcknowledgementDialog("Cake", "There is cake.", "", () => answered++);
        }
    }
}
