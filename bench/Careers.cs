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

    /// <returns>What the second half of it takes, in milliseconds: the band and its world.</returns>
    public static double Create(int seed)
    {
        Rand.Seed(seed);
        GameManager.startGame(1);
        var form = NewGameScreen.instance!;
        (form.FirstNameInputField.Text, form.LastNameInputField.Text) = ("Ana", "Bench");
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
