namespace KEL.Bench;

/// <summary>Creating a career and saving it in the middle of a turn.</summary>
internal static class Careers
{
    public static void Measure()
    {
        Figure.Print("create.ms", Create(seed: 1));

        var save = Db;
        Figure.Print("save.ms", Figure.Median(21, () =>
        {
            save.Execute("UPDATE bandmembers SET live = live + 1; UPDATE GlobalDesk SET weekTotal = weekTotal + 1");
            GameManager.SaveGame();
        }));

        GameManager.ReturnToMainMenu();
        Figure.Print("load.ms", Figure.Time(Open));
    }

    /// <param name="home">Where the player lives; "" for the first that is offered.</param>
    /// <param name="story">The one that the career begins with, likewise.</param>
    /// <param name="genre">The player's; "" for one that is proposed.</param>
    /// <returns>What the second half of it takes, in milliseconds: the band and its world.</returns>
    public static double Create(int seed, string home = "", string story = "", string genre = "")
    {
        Rand.Seed(seed);
        GameManager.startGame(1);
        if (home != "")
            Stories.instance!.Location.Set(Stories.instance.Location.Options.ToList().IndexOf(home));
        if (story != "")
            Stories.instance!.StoriesDropdown.Set(Stories.instance.StoriesDropdown.Options.ToList().IndexOf(story));
        var form = NewGameScreen.instance!;
        (form.FirstNameInputField.Text, form.LastNameInputField.Text) = ("Ana", "Bench");
        if (genre != "")
            form.GenreDropdown.Set(form.GenreDropdown.Options.ToList().IndexOf(genre));
        form.nameCheck();
        return Figure.Time(() =>
        {
            GameManager.startNewGame();
            (XamlManager.MainViewModel?.CurrentScreen as KELDressingRoomViewModel)?.BeginCommand.Execute();
            Loop.RunUntil(() => GameManager.isGameActive);
        });
    }

    public static void Open()
    {
        GameManager.startGame(1);
        Loop.RunUntil(() => GameManager.isGameActive);
    }
}
