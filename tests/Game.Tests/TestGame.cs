namespace KEL.Tests;

/// <summary>The whole game without a window, in a folder of its own: what a player does between start and quit.</summary>
public sealed class TestGame : IDisposable
{
    private readonly bool ownsFolder;

    public string Folder { get; }

    /// <summary>Error lines of the log since the last start. An exception among them fails the test, unless the test expects it and clears the list.</summary>
    public List<string> Errors { get; } = [];

    public TestGame(string? folder = null)
    {
        ownsFolder = folder is null;
        Folder = folder ?? Directory.CreateTempSubdirectory("backline").FullName;
        Start();
    }

    public static DataService Save => Db;

    /// <summary>Starts the game anew, as after the process has ended in any way.</summary>
    public void Start()
    {
        Loop.Reset();
        Errors.Clear();
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error)
                Errors.Add(line);
        };
        Folders.Data = Folder;
        GameScene.Create();
        Assert.True(Loop.RunUntil(() => GameManager.IsReady, frames: 100), string.Join('\n', Errors));
    }

    public void Dispose()
    {
        Loop.Reset();
        if (ownsFolder)
            Directory.Delete(Folder, recursive: true);
        Assert.Empty(Errors.FindAll(line => line.Contains("\n   at ")));
    }

    public static SlotButton Slot(int number) => Scene.First<MainMenu>()!.Slots[number - 1];

    /// <summary>Presses through the screens of a new career until home is open.</summary>
    public void Create(int slot, string first, string last, string band = "", int seed = 1)
    {
        Rand.Seed(seed);
        Press(Slot(slot));
        Press(Stories.instance!.Continue);
        var form = NewGameScreen.instance!;
        (form.FirstNameInputField.Text, form.LastNameInputField.Text, form.BandNameInputField.Text) = (first, last, band);
        Press(form.Continue);
        Press(PointsPanel.instance!.Continue);
        BeginCareer();
        WaitForHome();
    }

    /// <summary>Keeps the looks that everybody begins with.</summary>
    public static void BeginCareer() => (XamlManager.MainViewModel!.CurrentScreen as KELDressingRoomViewModel)?.BeginCommand.Execute();

    /// <summary>A career that was left in the middle of a week then goes on with it.</summary>
    public void Load(int slot)
    {
        Press(Slot(slot));
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive, frames: 2000), string.Join('\n', Errors));
    }

    /// <summary>Also while the game has the file open.</summary>
    public static byte[] Read(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    public static void Leave()
    {
        GameManager.ReturnToMainMenu();
        Loop.Tick(0.1);
    }

    /// <summary>Turns a slot into the form of the oldest saves: a plain database and a plain state file.</summary>
    public void MakeOld(int slot, Save state)
    {
        using (var data = new DataService(""))
        {
            data.OpenInEditor($"{Folder}/Save {slot}.db", "", GameManager.pData);
            data.Execute("DROP TABLE IF EXISTS SavedState; VACUUM INTO ?", new Uri($"{Folder}/Save {slot}.bytes").AbsoluteUri + "?key=");
        }
        foreach (var file in Directory.GetFiles(Folder, $"Save {slot}.*").Where(file => !file.EndsWith(".bytes")))
            File.Delete(file);
        File.WriteAllText($"{Folder}/Save {slot}.text", System.Text.Json.JsonSerializer.Serialize(state));
    }

    public static void Press(UiButton button)
    {
        Loop.Tick(0.1);
        Assert.True(button.Press(), $"\"{button.Name}\" can't be pressed");
    }

    private void WaitForHome() =>
        Assert.True(Loop.RunUntil(() => GameManager.isGameActive && GameManager.currentState == GameManager.State.Running, frames: 2000),
            string.Join('\n', Errors));
}
