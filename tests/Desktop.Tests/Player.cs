namespace KEL.Desktop.Tests;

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

/// <summary>Plays the real window as a person does: sees texts, presses what lies under the pointer, types.</summary>
public sealed class Player : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("backline").FullName;
    private readonly string _before = Folders.Data;
    private readonly List<string> _errors = [];

    public Player(double width = 375, double height = 812)
    {
        Loop.Reset();
        Folders.Data = _folder;
        Log.On = true;
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error)
                _errors.Add(line);
        };
        Window = new MainWindow { Width = width, Height = height };
        Window.Show();
        Dispatcher.UIThread.RunJobs();
        Window.Frames.Stop();  // the test makes them
        WaitFor(() => GameManager.IsReady, "the start");
        Rest();
    }

    public MainWindow Window { get; }
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>Begins the career of Mara Quill in the first empty slot and waits for home.</summary>
    public void StartCareer()
    {
        Press("Create New Save");
        Press("Continue");
        Type("First name", "Mara");
        Type("Last name", "Quill");
        Press("Continue");
        Press("Continue");
        WaitFor(() => GameManager.isGameActive && Sees("Plan your week"), "home");
        Rest();
    }

    /// <summary>Presses the topmost button with this caption or name, with the mouse.</summary>
    public void Press(string caption, int index = 0)
    {
        Button[] found = [];
        WaitFor(() =>
        {
            Button[] called = [.. Window.GetVisualDescendants().OfType<Button>().Where(button => button.IsEffectivelyVisible && IsCalled(button, caption))];
            if (called.Length <= index) Browse();
            else if (!IsInSight(called[index])) called[index].BringIntoView();
            return (found = [.. called.Where(IsInSight)]).Length > index;
        }, caption);
        var button = found[index];
        Click(button);
        Rest();
    }

    /// <summary>Drags the knob of a slider to this share of its length, from its low end.</summary>
    public void Slide(string name, double share)
    {
        var slider = Window.GetVisualDescendants().OfType<Slider>().First(slider => slider.IsEffectivelyVisible && AutomationProperties.GetName(slider) == name);
        var knob = slider.GetVisualDescendants().OfType<Thumb>().First();
        var isUpright = slider.Orientation == Orientation.Vertical;
        var from = knob.TranslatePoint(new Point(knob.Bounds.Width / 2, knob.Bounds.Height / 2), Window)!.Value;
        var to = slider.TranslatePoint(isUpright ? new Point(slider.Bounds.Width / 2, slider.Bounds.Height * (1 - share)) : new Point(slider.Bounds.Width * share, slider.Bounds.Height / 2), Window)!.Value;
        Window.MouseDown(from, MouseButton.Left);
        Window.MouseMove(to);
        Window.MouseUp(to, MouseButton.Left);
        Rest();
    }

    public void Type(string label, string text)
    {
        var field = Window.GetVisualDescendants().OfType<Field>().Last(field => field.IsEffectivelyVisible && field.Label == label);
        var box = field.GetVisualDescendants().OfType<TextBox>().First();
        Click(box);
        box.SelectAll();
        Window.KeyTextInput(text);
        Rest();
    }

    public bool Sees(string text) =>
        Window.GetVisualDescendants().OfType<TextBlock>().Any(block => block.IsEffectivelyVisible && (block.Text ?? block.Inlines?.Text)?.Contains(text) == true);

    public void WaitFor(Func<bool> until, string what)
    {
        for (var frame = 0; frame < 2000; frame++)
        {
            Step();
            if (frame % 10 == 0)
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            if (until())
                return;
            Thread.Sleep(2);
        }
        Window.Save("waiting");
        var inTheWay = string.Join(", ", Window.GetVisualDescendants().OfType<Button>().Where(button => button.IsEffectivelyVisible && IsCalled(button, what)).Select(button => Window.InputHitTest(Center(button))));
        throw new TimeoutException($"Waited in vain for {what}; see artifacts/screens/waiting.png. In its place: {inTheWay}. {string.Join('\n', Errors)}");
    }

    /// <summary>Lets days pass and answers what they bring, until this text is seen.</summary>
    /// <param name="presses">Buttons to press beside the usual answers.</param>
    public void PlayUntil(string text, params string[] presses)
    {
        while (!Sees(text))
        {
            Button? answer = null;
            WaitFor(() => Sees(text) || (answer = Window.GetVisualDescendants().OfType<Button>().FirstOrDefault(button => IsAnswer(button, presses))) is not null, text);
            if (answer is not null)
                Click(answer);
            Rest();
        }
    }

    /// <summary>Until what moves has come to rest.</summary>
    public void Rest()
    {
        for (var frame = 0; frame < 8; frame++)
            Step();
    }

    public void Dispose()
    {
        Window.Close();
        Loop.Reset();
        Folders.Data = _before;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Turns long lists on, and back to their start from the end: they only hold the rows that are seen.</summary>
    private void Browse()
    {
        foreach (var list in Window.GetVisualDescendants().OfType<ListBox>().Where(list => list.IsEffectivelyVisible))
            if (list.Scroll is { } scroll)
                scroll.Offset = scroll.Offset.Y + scroll.Viewport.Height >= scroll.Extent.Height - 1 ? default : new Vector(0, scroll.Offset.Y + scroll.Viewport.Height / 2);
    }

    private static void Step()
    {
        Loop.Tick(0.1);
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();  // the pointer hits what was drawn last
    }

    private void Click(Visual on)
    {
        var place = Center(on);
        Window.MouseDown(place, MouseButton.Left);
        Window.MouseUp(place, MouseButton.Left);
        Window.MouseMove(new Point(1, 1));
    }

    /// <summary>Whether the pointer would hit it there: nothing lies above it.</summary>
    private bool IsInSight(Button button) =>
        Window.InputHitTest(Center(button)) is Visual hit && (hit == button || button.IsVisualAncestorOf(hit));

    private Point Center(Visual of) => of.TranslatePoint(new Point(of.Bounds.Width / 2, of.Bounds.Height / 2), Window) ?? default;

    private bool IsAnswer(Button button, string[] presses) =>
        button.IsEffectivelyVisible && (button.Classes.Contains("choiceRow") || button.Content is "OK" or "Continue" or "Yes" || presses.Contains(button.Content)) && IsInSight(button);

    private static bool IsCalled(Button button, string caption) =>
        AutomationProperties.GetName(button) == caption || button.Content?.ToString() == caption || (button as Row)?.Title == caption || (button as PickRow)?.Label == caption;
}
