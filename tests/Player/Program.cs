using KEL;

// Plays slot 1 without end, so that a test can kill it at any moment. A line says how far the career is saved.
(Folders.Data, Folders.Shipped) = (args[0], args[1]);
GameScene.Create();
Wait(() => GameManager.IsReady);

while (true)
{
    GameManager.startGame(1);
    if (!ProgressBarControllerUpgradeDb.instance!.isLoading)
        Create();
    Wait(() => GameManager.isGameActive);
    Console.WriteLine("home");
    for (var i = 0; i < 40; i++)
        PlayDay();
    GameManager.ReturnToMainMenu();
}

static void Create()
{
    var form = NewGameScreen.instance!;
    (form.FirstNameInputField.Text, form.LastNameInputField.Text) = ("Ana", "Last");
    form.nameCheck();
    GameManager.startNewGame();
    (XamlManager.MainViewModel?.CurrentScreen as KELDressingRoomViewModel)?.BeginCommand.Execute();
}

// State in memory and rows change together; they must come back together.
static void PlayDay()
{
    Wait(() => GameManager.isGameActive);
    var day = PlayerStatsService.GetInt("days", 0) + 1;
    Db.BeginTransaction();
    PlayerStatsService.SetStat("days", day);
    GameManager.SaveGame();
    Db.Execute("INSERT INTO SongLyrics (LyricsText) VALUES (hex(randomblob(20000)))");
    GameManager.oData = day;
    Db.Commit();
    Console.WriteLine(Db.IsLost ? "lost" : day);
    Loop.Tick(0.1);
}

static void Wait(Func<bool> done)
{
    if (!Loop.RunUntil(done, frames: 5000))
        throw new TimeoutException();
}
