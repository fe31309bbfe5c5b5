/*
 * Checks that a career which is broken off and loaded again comes to the same state as one that
 * was played through. The theory plays one activity twice from the same save files, once
 * undisturbed and once with a stop and a reload, and compares the summaries that Play returns. The
 * recording and writing tests stop on a result dialog instead and look at what the reloaded save
 * holds. The game keeps its state in statics, so a reload means game.Start and then game.Load
 * before anything is read.
 */
namespace KEL.Tests;

/// <summary>A game that ends in the middle of a week, in any way, goes on with it as if nothing had happened.</summary>
public sealed class GoingOnTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <param name="stop">The day on which the game is killed, or "card": the window is closed with the first card or question open.</param>
    [Theory]
    [InlineData("Recording", "3"), InlineData("Recording", "card"), InlineData("Prepare Tour", "10"), InlineData("Prepare Tour", "card"),
        InlineData("Launch Tour", "9"), InlineData("Writing", "5"), InlineData("Holiday", "7"), InlineData("Practice", "card")]
    public void An_activity_ends_as_it_would_have(string tag, string stop)
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Save.Execute("""
            INSERT INTO Songs (Band, Player, Song, Genre, Subject, WrittenQuality, Recorded, ThemeRating) VALUES (?, 1, 'Rain', 'Pop', 'Love', 60, 0, 80);
            INSERT INTO tours (RecId, WeekBegin, YearBegin, TourLength, PastTour) VALUES (1, 1, 1, 2, 0);
            INSERT INTO shows (tourid, week, year, day, venueid) VALUES (1, 1, 1, 3, 1), (1, 2, 1, 5, 1);
            """, GameManager.bandName);
        GameManager.SaveGame();
        TestGame.Leave();
        // Copied after the save and after leaving the career, so that both runs begin with the
        // same bytes.
        var files = Directory.GetFiles(game.Folder).ToDictionary(file => file, TestGame.Read);

        var undisturbed = Play(tag, null);
        // The undisturbed run has moved the save on. The copied bytes go back before the second
        // Play loads slot 1, or it would begin where the first one ended.
        game.Start();
        foreach (var (file, content) in files)
            File.WriteAllBytes(file, content);
        Assert.Equal(undisturbed, Play(tag, stop));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_written_song_stands_when_the_game_ends_on_its_result()
    {
        const string songs = "SELECT group_concat(Song || ' ' || WrittenQuality) FROM Songs WHERE Player = 1";
        game.Create(1, "Ana", "O'Hara");
        Begin("Writing");
        // The dialog is looked for before Answer is called, so the songwriting popup stays open
        // for the test to confirm, while whatever comes before it is answered.
        Assert.True(Loop.RunUntil(() =>
        {
            if (XamlManager.MainViewModel!.ActiveDialog is SongwritingPopupViewModel)
                return true;
            TurnNews.Answer();
            return false;
        }));
        // An entry of the same kind that has nothing to do with the written song. After the reload
        // it must be the only "New Song" left: the finished song isn't offered again, and the
        // waiting idea isn't lost with it.
        TurnNews.List.Add(new() { Kind = "New Song", Title = "The next idea" });
        ((SongwritingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).ConfirmCommand.Execute();
        var written = TestGame.Save.ExecuteScalar<string>(songs);
        game.Start();
        game.Load(1);
        Assert.NotNull(written);
        Assert.Equal(written, TestGame.Save.ExecuteScalar<string>(songs));
        Assert.Equal(["The next idea"], TurnNews.List.Where(entry => entry.Kind == "New Song").Select(entry => entry.Title));
    }

    [Fact]
    public void A_recording_stands_when_the_game_ends_on_its_result()
    {
        const string quality = "SELECT RecordedQuality FROM Songs WHERE Song = 'Rain' AND Recorded = 1 AND Recording = 0";
        game.Create(1, "Ana", "O'Hara");
        TestGame.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, Recorded) VALUES (?, 1, 'Rain', 'Pop', 60, 0)", GameManager.bandName);
        Begin("Recording");
        Assert.True(Loop.RunUntil(() =>
        {
            if (XamlManager.MainViewModel!.ActiveDialog is RecordingMixerViewModel)
                return true;
            TurnNews.Answer();
            return false;
        }));
        ((RecordingMixerViewModel)XamlManager.MainViewModel!.ActiveDialog!).ConfirmCommand.Execute();
        Assert.IsType<RecordingResultsViewModel>(XamlManager.MainViewModel.ActiveDialog);
        // Read before the restart, from a row that is already Recorded = 1 and no longer
        // Recording. The later check for more than 0 matters because two zeros would also compare
        // equal.
        var recorded = TestGame.Save.ExecuteScalar<float>(quality);
        game.Start();
        game.Load(1);
        Assert.True(recorded > 0);
        Assert.Equal(recorded, TestGame.Save.ExecuteScalar<float>(quality));
        Assert.DoesNotContain(TurnNews.List, entry => entry.Kind == "New Record");
    }

    [Fact]
    public void Whoever_goes_on_after_a_gig_on_Sunday_has_played_today()
    {
        game.Create(1, "Ana", "O'Hara");
        // The diary's last week is the one before the current, with a gig on its Sunday. With 7 of
        // 14 days done the activity goes on just where one week meets the next, and that Sunday
        // must still count as today.
        GameManager.Career.tourDiary = new() { LastWeek = GameManager.weekTotal - 1, Evenings = [new() { Day = "Sunday" }] };
        TurnNews.TellLine("guitar", "They want you back.");
        Item.GoOn(new() { ItemTag = "Prepare Tour", LoopCount = 7, DaysToIncrease = 14 });
        Assert.True(GameManager.Career.tourDiary.HasPlayedToday);
    }

    [Fact]
    public void Nobody_hurries_into_another_career()
    {
        game.Create(1, "Ana", "O'Hara");
        // The flag is static, so it would outlive the career if leaving didn't clear it.
        Item.IsHurried = true;
        TestGame.Leave();
        Assert.False(Item.IsHurried);
    }

    /// <summary>
    /// Plays one activity from the save in slot 1 to its end and sums up the career. With a stop,
    /// the game is broken off on the way and loaded again; with null it runs through.
    /// </summary>
    private string Play(string tag, string? stop)
    {
        game.Start();
        game.Load(1);
        // Seeded after loading, so both runs draw the same numbers. The stopped run isn't seeded
        // again after its reload, and must reach the same summary all the same.
        Rand.Seed(4);
        Begin(tag);
        if (stop is not null)
        {
            Assert.True(Loop.RunUntil(() =>
            {
                // Tested before Answer, so that a card is still open when the loop ends. A stop of
                // "3" ends it as soon as loopCount is 3.
                if (stop == "card" ? TurnNews.IsHeld : GameManager.loopCount == int.Parse(stop))
                    return true;
                TurnNews.Answer();
                return false;
            }));
            var seen = Seen();
            // Only the card cases quit in an orderly way; on a numbered day the game starts again
            // without it, as after a kill.
            if (stop == "card")
                Loop.Quit();
            game.Start();
            game.Load(1);
            // The activity is still under way after the load: Running comes only at its end, which
            // is what the last loop waits for.
            Assert.Equal(GameManager.State.Loading, GameManager.currentState);
            if (stop == "card")
                Assert.Equal((true, seen), (Loop.RunUntil(() => TurnNews.IsHeld), Seen()));
        }
        Assert.True(Loop.RunUntil(() =>
        {
            TurnNews.Answer();
            return GameManager.currentState == GameManager.State.Running;
        }));
        // One string for all values, so a failed comparison shows side by side which of them
        // differ.
        return $"{GameManager.day}/{GameManager.week} money {Attributes.money}, expenses {Finances.totalExpenses}, health {Attributes.health}, creativity {Attributes.creativity}, followers {Attributes.Followers}, "
            + $"XP {Experience.Left}, songs {TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Player = 1")}, recorded {TestGame.Save.ExecuteScalar<string>("SELECT group_concat(Song || RecordedQuality) FROM Songs WHERE Player = 1 AND Recorded = 1")}";
    }

    /// <summary>The day on screen, where it is spent, what is said of it, and what is asked.</summary>
    private static string Seen() =>
        $"{TurnNews.Current?.Text}{TurnNews.Current?.Card?.EventText} {Item.DayInSight:d} {HomeScreen.instance!.GameView.Place} {HomeScreen.instance.GameView.CurrentEventText.Text}";

    private static void Begin(string tag)
    {
        // Launch Tour is given 0 days, yet its case relies on reaching day 9, so its length
        // doesn't come from this value. The others last 14 days, which puts their stops of 3 to 10
        // well before the end.
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.ItemCost, item.DaysToIncrease, item.lastMenu, item.finalEvent, item.firstEvent) =
            (tag, -85, tag is "Launch Tour" ? 0 : 14, true, true, tag.Contains("Tour") || tag == "Practice");
        (item.AddToHealth, item.AddToCreativity, item.tVar) = (3, 5, 1);
        // The session finds its song by title, so the row for 'Rain' has to be in the save before
        // Begin is called.
        if (tag == "Recording")
            item.Session = new SessionOrder { Kind = RecordingSession.GeneralRecording, SongIDs = TestGame.Save.Query<int>("SELECT SongID FROM Songs WHERE Song = 'Rain'"), Quality = 50 };
        item.Path = new(tag == "Holiday" ? "Europe" : "USA", "Bars & Clubs");
        item.ProcessItem();
    }
}
