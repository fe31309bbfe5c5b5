namespace KEL.Bench;

/// <summary>Creating a career and saving it in the middle of a turn.</summary>
internal static class Careers
{
    public static void Measure()
    {
        Rand.Seed(1);
        GameManager.startGame(1);
        var form = NewGameScreen.instance!;
        (form.FirstNameInputField.Text, form.LastNameInputField.Text) = ("Ana", "Bench");
        form.nameCheck();
        Figure.Print("create.ms", Figure.Time(() =>
        {
            GameManager.startNewGame();
            Loop.RunUntil(() => GameManager.isGameActive);
        }));

        var save = GameManager.PlayerDataService;
        Figure.Print("save.ms", Figure.Median(21, () =>
        {
            save.Execute("UPDATE bandmembers SET live = live + 1; UPDATE GlobalDesk SET weekTotal = weekTotal + 1");
            GameManager.SaveGame();
        }));

        GameManager.ReturnToMainMenu();
        Figure.Print("load.ms", Figure.Time(Open));
    }

    public static void Open()
    {
        GameManager.startGame(1);
        Loop.RunUntil(() => GameManager.isGameActive);
    }
}
