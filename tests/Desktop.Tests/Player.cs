using System.Reflection;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Layout;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>Plays without a display, as fast as the machine can.</summary>
public sealed class Player : Hand, IDisposable
{
    private static readonly Type headless = typeof(AvaloniaHeadlessPlatform).Assembly.GetType("Avalonia.Headless.IHeadlessWindow", throwOnError: true)!;
    private static readonly PropertyInfo platform = typeof(TopLevel).GetProperty("PlatformImpl",
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!;

    /// <summary>How the player writes their first name, and the line below it: shares of the sheet.</summary>
    private static readonly Point[][] hand =
    [
        [
            new(0.04, 0.8), new(0.06, 0.45), new(0.09, 0.12), new(0.11, 0.4), new(0.14, 0.68), new(0.18, 0.36), new(0.22, 0.08),
            new(0.235, 0.45), new(0.25, 0.74), new(0.28, 0.78), new(0.33, 0.6), new(0.38, 0.46), new(0.34, 0.44), new(0.31, 0.6),
            new(0.325, 0.76), new(0.36, 0.7), new(0.385, 0.48), new(0.39, 0.7), new(0.42, 0.76), new(0.45, 0.6), new(0.465, 0.42),
            new(0.48, 0.5), new(0.515, 0.5), new(0.505, 0.66), new(0.53, 0.77), new(0.58, 0.6), new(0.63, 0.46), new(0.59, 0.44),
            new(0.56, 0.6), new(0.575, 0.76), new(0.61, 0.7), new(0.635, 0.48), new(0.64, 0.7), new(0.68, 0.76), new(0.76, 0.6)
        ],
        [new(0.16, 0.99), new(0.4, 0.94), new(0.62, 0.9), new(0.82, 0.84)]
    ];

    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;
    private readonly string before = Folders.Data;

    /// <param name="from">A data folder to begin with; the game plays on a copy of it.</param>
    public Player(double width = 375, double height = 812, string? from = null)
    {
        Loop.Reset();
        foreach (var file in from is null ? [] : Directory.GetFiles(from))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Folders.Data = folder;
        Log.On = true;
        (FrameClock.IsSteady, StageView.IsCheap) = (true, false);  // else the machine's speed would decide what is late, and whether figures move
        Begin();
        Window = new MainWindow { Width = width, Height = height };
        Motion.Stop();
        Window.Open();
        Window.Frames.Stop();  // the test makes them
        WaitFor(() => GameManager.IsReady, "the start");
        Rest();
    }

    public override MainWindow Window { get; }

    /// <summary>Has no mouse: what is to be pressed is walked to by Tab.</summary>
    public bool IsByKeys { get; init; }

    /// <summary>A player whose career has just begun.</summary>
    public static Player AtHome(double width = 375, double height = 812)
    {
        var player = new Player(width, height);
        try
        {
            player.StartCareer();
            return player;
        }
        catch
        {
            player.Dispose();
            throw;
        }
    }

    /// <summary>At home in the career whose data folder CAREER names, or in a new one.</summary>
    public static Player ToLook()
    {
        var player = new Player(from: Environment.GetEnvironmentVariable("CAREER"));
        if (player.Sees("Play On"))
            player.Press("Play On");
        else
            player.StartCareer();
        player.WaitFor(() => GameManager.isGameActive && player.Sees("Settings"), "home");
        return player;
    }

    public void Resize(double width, double height)
    {
        (Window.Width, Window.Height) = (width, height);
        Rest();
    }

    /// <summary>Gives the window a size for whoever only asks where things would stand: nothing is drawn.</summary>
    public void LayOut(double width, double height)
    {
        (Window.Width, Window.Height) = (width, height);
        Step(isSeen: false);
        Step(isSeen: false);
    }

    /// <summary>Asks for an account, from home.</summary>
    public void Register(string address, string name)
    {
        Press("Settings");
        Press("Log In");
        Press("Create an account");
        Type("Email", address);
        Type("Name", name);
        Type("Password", "secret-1");
        Type("Password again", "secret-1");
        Press("Create Account");
    }

    /// <summary>Drags the knob of a slider to this share of its length, from its low end.</summary>
    public void Slide(string name, double share)
    {
        var slider = Window.GetVisualDescendants().OfType<Slider>()
            .First(slider => slider.IsEffectivelyVisible && AutomationProperties.GetName(slider) == name);
        slider.BringIntoView();
        Rest();
        var knob = slider.GetVisualDescendants().OfType<Thumb>().First();
        var isUpright = slider.Orientation == Orientation.Vertical;
        var from = knob.TranslatePoint(new Point(knob.Bounds.Width / 2, knob.Bounds.Height / 2), Window)!.Value;
        var to = slider.TranslatePoint(isUpright ? new Point(slider.Bounds.Width / 2, slider.Bounds.Height * (1 - share))
            : new Point(slider.Bounds.Width * share, slider.Bounds.Height / 2), Window)!.Value;
        Window.MouseDown(from, MouseButton.Left);
        Window.MouseMove(to);
        Window.MouseUp(to, MouseButton.Left);
        Rest();
    }

    public void Strike(params Key[] keys)
    {
        Look();
        Look();
        Consider();
        foreach (var key in keys)
        {
            Window.KeyPress(key, RawInputModifiers.None, PhysicalKey.None, null);
            Window.KeyRelease(key, RawInputModifiers.None, PhysicalKey.None, null);
            Rest();
        }
    }

    /// <summary>Presses what asks for a picture, and chooses this one.</summary>
    public void Pick(string button, Picture picture)
    {
        var path = Path.Combine(folder, "picked.png");
        File.WriteAllBytes(path, Pictures.EncodePng(picture));
        var device = Machine.Device;
        Machine.Device = new Gallery(path);
        Press(button);
        Assert.True(Loop.RunUntil(() => !PictureFile.IsReading, frames: 5000, sleep: 1));
        Rest();
        Machine.Device = device;
    }

    /// <summary>Presses what puts a picture into the player's album.</summary>
    /// <returns>The album and the file.</returns>
    public string Photograph(string button)
    {
        var device = Machine.Device;
        var gallery = new Gallery("");
        Machine.Device = gallery;
        Press(button);
        WaitFor(() => gallery.Saved != "", "the picture");
        Machine.Device = device;
        return gallery.Saved;
    }

    /// <summary>Writes a name on the sheet in front.</summary>
    public void Sign()
    {
        // The sheet comes with its scene, which is drawn beside the game; the one before lies above it until then.
        WaitFor(() => Sheet() is { } sheet && Window.InputHitTest(Center(sheet)) == sheet, "the sheet to sign");
        var pad = Sheet()!;
        Rest();
        foreach (var stroke in hand)
        {
            Feel("MouseDown", At(stroke[0]), MouseButton.Left, RawInputModifiers.None);
            for (var i = 1; i < stroke.Length; i++)
            {
                for (var part = 1; part <= 3; part++)
                    Feel("MouseMove", At(Between(stroke, i, part / 3.0)), RawInputModifiers.None);
            }

            Feel("MouseUp", At(stroke[^1]), MouseButton.Left, RawInputModifiers.None);
        }
        Rest();

        SignaturePad? Sheet() => Window.GetVisualDescendants().OfType<SignaturePad>().FirstOrDefault(pad => pad.IsEffectivelyVisible && pad.Bounds.Width > 0);

        // The sheet may lie at an angle.
        Point At(Point share) => pad.TranslatePoint(new Point(share.X * pad.Bounds.Width, share.Y * pad.Bounds.Height), Window)!.Value;
    }

    /// <summary>A hand goes round corners.</summary>
    private static Point Between(Point[] stroke, int to, double part)
    {
        var (before, from, next, after) = (stroke[Math.Max(to - 2, 0)], stroke[to - 1], stroke[to], stroke[Math.Min(to + 1, stroke.Length - 1)]);
        return (2 * from + (next - before) * part + (2 * before - 5 * from + 4 * next - after) * part * part
            + (3 * from - before - 3 * next + after) * part * part * part) / 2;
    }

    /// <summary>What was done may have its story at once: answers until it is told.</summary>
    public void HearOut() => WaitFor(() => !TurnNews.Answer(), "the end of the story");

    /// <summary>Lets weeks of rest pass at once, and answers what they bring.</summary>
    public void PlayWeeks(int weeks)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", 7 * weeks, true);
        item.ProcessItem();
        Assert.True(Loop.RunUntil(() =>
        {
            TurnNews.Answer();
            return GameManager.currentState == GameManager.State.Running;
        }, step: 0.5));
        Rest();
    }

    public override void Save(string name)
    {
        if (Window.IsLookedAt())
            Draw(name);
        else
            Window.PassOver(name);
    }

    /// <summary>With SIZES ("1280x800 1920x1080") also as it looks in such windows.</summary>
    public override void Draw(string name)
    {
        Window.Draw(name);
        if (Environment.GetEnvironmentVariable("SIZES") is not { Length: > 0 } sizes)
            return;
        var (width, height) = (Window.Width, Window.Height);
        foreach (var size in sizes.Split(' '))
        {
            var sides = size.Split('x').Select(double.Parse).ToArray();
            Resize(sides[0], sides[1]);
            // Pictures are drawn beside the game.
            for (var moment = 0; moment < 12; moment++)
            {
                Rest();
                Thread.Sleep(20);
            }
            Window.Draw($"{name}-{size}");
        }
        Resize(width, height);
    }

    /// <summary>Lets a tenth of a second pass.</summary>
    public void Look(bool isSeen = true) => Step(isSeen);

    /// <summary>Nobody presses sooner what they have just seen.</summary>
    public void Consider()
    {
        for (var moment = 0; moment < (XamlManager.MainViewModel?.ActiveDialog is null && !Popups.Open.Any(popup => popup.IsHighest) ? 3 : 12); moment++)
            Look(isSeen: false);
    }

    public void Dispose()
    {
        Window.Close();
        // What is still being drawn needs the toolkit that this test ran with.
        PictureStore.Settle();
        Loop.Reset();
        Folders.Data = before;
        // A picture that was still being drawn may be on its way into the folder.
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
                return;
            }
            catch (IOException) when (attempt < 20)
            {
                Thread.Sleep(50);
            }
        }
    }

    protected override void Step(bool isSeen = true)
    {
        Loop.Tick(0.1);
        Motion.Pass(Window, 0.1);
        (Machine.Device as DesktopDevice)?.EndFrame();
        Dispatcher.UIThread.RunJobs();
        if (isSeen)
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();  // the pointer hits what was drawn last
    }

    protected override void Click(Point place)
    {
        if (IsByKeys)
        {
            Reach(place);
            return;
        }
        Consider();
        Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
        Feel("MouseUp", place, MouseButton.Left, RawInputModifiers.None);
        Feel("MouseMove", new Point(1, 1), RawInputModifiers.None);
    }

    private void Reach(Point place)
    {
        var wanted = ((Visual)Window.InputHitTest(place)!).GetSelfAndVisualAncestors().OfType<Control>().First(part => part is Button or TextBox);
        for (var step = 0; !HasKeys(); step++)
        {
            if (step == 300)
                throw new TimeoutException($"Tab doesn't lead to {AutomationProperties.GetName(wanted)} {(wanted as Button)?.Content}");
            Window.KeyPress(Key.Tab, RawInputModifiers.None, PhysicalKey.Tab, null);
            Dispatcher.UIThread.RunJobs();
        }
        if (wanted is Button)
            Strike(Key.Enter);

        // A row of a long list answers for the button in it.
        bool HasKeys() => Window.FocusManager.GetFocusedElement() is Control focused
            && (focused == wanted || focused is ListBoxItem && focused.IsVisualAncestorOf(wanted));
    }

    /// <summary>
    /// Input for the headless window itself. Its public door draws up to twenty frames around each event, for as long as a button
    /// changes its colour: they took most of every test's time.
    /// </summary>
    public void Feel(string input, params object[] how)
    {
        headless.GetMethod(input)!.Invoke(platform.GetValue(Window), how);
        Dispatcher.UIThread.RunJobs();
    }

    protected override void Write(string text) => Window.KeyTextInput(text);

    private sealed class Gallery(string picture) : QuietDevice
    {
        public string Saved { get; private set; } = "";

        public override void PickImage(string title, Action<string?> done, bool orVideo = false) => Loop.Post(() => done(picture));
        public override Picture Screen() => new(1, 1);

        public override void SaveToAlbum(byte[] file, string album, string name, Action<bool, string?> done)
        {
            Saved = $"{album}/{name}";
            done(true, Saved);
        }
    }
}
