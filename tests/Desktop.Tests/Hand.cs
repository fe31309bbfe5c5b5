using System.Diagnostics;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>Plays the game's window as a person does: sees texts, presses what lies under the pointer, types.</summary>
public abstract class Hand
{
    /// <summary>What works beside the frames (pictures, files) may have to share the machine with others.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>For so many frames a button may be on its way; then it is looked for farther down.</summary>
    private const int Glance = 20;

    private readonly List<string> errors = [], pressed = [];

    public abstract MainWindow Window { get; }
    public IReadOnlyList<string> Errors => errors;

    /// <summary>Keeps a picture of the window in artifacts/screens, if anybody wants to look.</summary>
    public virtual void Save(string name) => Draw(name);

    /// <summary>Keeps it in any case.</summary>
    public abstract void Draw(string name);

    /// <summary>Begins the career of Mara Quill in the first empty slot and waits for home.</summary>
    public void StartCareer()
    {
        CreateArtist();
        BeginCareer();
    }

    /// <summary>Comes as far as the dressing room, the last step before home.</summary>
    public void CreateArtist()
    {
        Press("Create New Save");
        Press("Continue");
        Type("First name", "Mara");
        Type("Last name", "Quill");
        Press("Continue");
        Press("Continue");
    }

    public void BeginCareer()
    {
        Press("Start career");
        WaitFor(() => GameManager.isGameActive && Sees("Plan your week"), "home");
        GameManager.Career.firsts!.Add("Practice");
        Rest();
    }

    /// <summary>Presses the topmost button with this caption or name, with the mouse, as soon as it stands still.</summary>
    public void Press(string caption, int index = 0)
    {
        ArgumentException.ThrowIfNullOrEmpty(caption);  // or it would be any button without a name
        for (var attempt = 1; !Hits(Aim(caption, index), caption); attempt++)
        {
            if (attempt == 5)
                throw Failure($"{caption} to be pressed");
        }

        pressed.Add(caption);
        Rest();
    }

    public void Type(string label, string text)
    {
        WaitFor(() => Find() is not null, label);
        var box = Find()!;
        box.BringIntoView();
        Rest();
        for (var attempt = 0; attempt < 3 && box.Text != text; attempt++)  // a display that has just started can lose its first keys
        {
            Click(Center(box));
            box.SelectAll();
            Write(text);
            Rest();
        }

        TextBox? Find() => Window.GetVisualDescendants().OfType<Field>()
            .LastOrDefault(field => field.IsEffectivelyVisible && field.Label == label)?.GetVisualDescendants().OfType<TextBox>().FirstOrDefault();
    }

    public bool Sees(string text) => Window.GetVisualDescendants().OfType<TextBlock>()
        .Any(block => block.IsEffectivelyVisible && (block.Text ?? block.Inlines?.Text)?.Contains(text) == true);

    /// <summary>The figure that a person reads at this word: in the button of this name or beside its label; in a table, where its column meets a row.</summary>
    public string Reads(string word, string? row = null)
    {
        var texts = Window.GetVisualDescendants().OfType<TextBlock>().Where(block => block.IsEffectivelyVisible && TextOf(block) != "").ToList();
        if (row is null)
        {
            var holder = Window.GetVisualDescendants().OfType<Control>()
                .LastOrDefault(part => part.IsEffectivelyVisible
                    && (part is Fact fact && fact.Label == word || part is Button && AutomationProperties.GetName(part) == word))
                ?? throw Failure(word);
            return texts.Where(text => holder.IsVisualAncestorOf(text)).Select(TextOf).First(text => text != word && text.Any(char.IsDigit));
        }
        var column = Place(texts.FirstOrDefault(text => string.Equals(TextOf(text), word, StringComparison.OrdinalIgnoreCase)) ?? throw Failure(word));
        var line = Place(texts.FirstOrDefault(text => TextOf(text) == row) ?? throw Failure(row));
        return TextOf(texts.Where(text => Place(text) is var place && place.Top < line.Bottom && place.Bottom > line.Top && place.Left > line.Left)
            .MinBy(text => Math.Abs(Place(text).Right - column.Right))!);

        static string TextOf(TextBlock block) => block.Text ?? block.Inlines?.Text ?? "";
        Rect Place(TextBlock text) => new(text.TranslatePoint(default, Window) ?? default, text.Bounds.Size);
    }

    /// <summary>Gives up when neither many frames nor much time have helped.</summary>
    public void WaitFor(Func<bool> until, string what)
    {
        var begun = Stopwatch.GetTimestamp();
        for (var frame = 0; frame < 2000 || Stopwatch.GetElapsedTime(begun) < patience; frame++)
        {
            Step();
            if (until())
                return;
            Thread.Sleep(2);
        }
        throw Failure(what);
    }

    /// <summary>Until what comes late has come: a grade, a verdict.</summary>
    public void WaitForAll() =>
        WaitFor(() => Window.GetVisualDescendants().OfType<Rising>().Where(part => part.IsEffectivelyVisible).All(part => part.Opacity == 1),
            "what comes late");

    /// <summary>Lets days pass and answers what they bring, until this text is seen.</summary>
    /// <param name="presses">Buttons to press beside the usual answers.</param>
    public void PlayUntil(string text, params string[] presses) => PlayUntil(() => Sees(text), text, presses);

    /// <summary>Lets days pass and answers what they bring, until the next week can be planned.</summary>
    public void PlayUntilHome(params string[] presses) =>
        PlayUntil(() => TurnNews.List.TrueForAll(news => news.Kind == TurnNews.Line) && IsOffered("Plan your week"), "home", presses);

    /// <summary>Spends weeks with this activity. Ideas that they bring become songs.</summary>
    public void PassWeeks(int count = 1, string activity = "Practice")
    {
        string[] answers = ["Choose a writer", "Write the song", "Not now", "Go ahead"];
        for (; count > 0; count--)
        {
            PlayUntilHome(answers);
            Press("Plan your week");
            Press(activity);
            PlayUntilHome(answers);
        }
    }

    /// <summary>A button of this caption can be pressed now.</summary>
    public bool IsOffered(string caption) =>
        Window.GetVisualDescendants().OfType<Button>().Any(button => button.IsEffectivelyVisible && IsCalled(button, caption) && IsInSight(button));

    /// <summary>Until what moves has come to rest.</summary>
    public void Rest()
    {
        for (var frame = 1; frame <= 8; frame++)
            Step(isSeen: frame > 5);
    }

    /// <summary>From now on the log's errors are kept, and what is left to chance comes out the same each time; SEED names another luck.</summary>
    protected void Begin()
    {
        Rand.Seed(int.TryParse(Environment.GetEnvironmentVariable("SEED"), out var seed) ? seed : 1);
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error)
                errors.Add(line);
        };
    }

    /// <summary>Lets the game and its window go on for a moment.</summary>
    /// <param name="isSeen">Nobody looks at the others, so they needn't be drawn: drawing takes most of the time.</param>
    protected abstract void Step(bool isSeen = true);

    /// <param name="place">In the window.</param>
    protected abstract void Click(Point place);

    /// <summary>Types into the field that has the focus.</summary>
    protected abstract void Write(string text);

    protected Point Center(Visual of) => of.TranslatePoint(new Point(of.Bounds.Width / 2, of.Bounds.Height / 2), Window) ?? default;

    public void PlayUntil(Func<bool> done, string what, params string[] presses)
    {
        for (var days = 0; !done(); days++)
        {
            if (days > 1000)
                throw Failure(what);
            Rest();
            if (done())
                return;
            if (Window.GetVisualDescendants().OfType<Button>().FirstOrDefault(button => button.IsEffectivelyVisible && presses.Contains(button.Content) && IsInSight(button)) is { } wanted)
                Click(Center(wanted));
            else
                Loop.Call(() => TurnNews.Answer());
        }
    }

    /// <summary>Waits for a button that is in sight and doesn't move.</summary>
    private Button Aim(string caption, int index)
    {
        Button? button = null;
        var place = default(Point);
        var missed = 0;
        WaitFor(() =>
        {
            Button[] called = [.. Window.GetVisualDescendants().OfType<Button>().Where(button => button.IsEffectivelyVisible && IsCalled(button, caption))];
            if (called.Length <= index && missed++ >= Glance)
                Browse();
            else if (called.Length > index && !IsInSight(called[index]))
                called[index].BringIntoView();
            var (before, from) = (button, place);
            button = called.Where(IsInSight).ElementAtOrDefault(index);
            place = button is null ? default : Center(button);
            return button is not null && button == before && Point.Distance(from, place) < 1;
        }, caption);
        return button!;
    }

    /// <returns>
    /// Whether the press was felt: the button may have slipped away from under the pointer. In a list that was read anew just then,
    /// another one of this name has taken its place.
    /// </returns>
    private bool Hits(Button button, string caption)
    {
        var isHit = false;
        void Feel(object? sender, RoutedEventArgs e) => isHit |= e.Source is Button felt && (felt == button || IsCalled(felt, caption));
        Window.AddHandler(Button.ClickEvent, Feel, handledEventsToo: true);
        Click(Center(button));
        for (var frame = 0; frame < 100 && !isHit; frame++)  // a display hands on its events when it finds the time
            Step();
        Window.RemoveHandler(Button.ClickEvent, Feel);
        return isHit;
    }

    private TimeoutException Failure(string what)
    {
        var picture = $"waiting-{AppDomain.CurrentDomain.FriendlyName}";
        Draw(picture);
        var inTheWay = string.Join(", ", Window.GetVisualDescendants().OfType<Button>()
            .Where(button => button.IsEffectivelyVisible && IsCalled(button, what)).Select(button => Window.InputHitTest(Center(button))));
        return new($"Waited in vain for {what} after {string.Join(", ", pressed.TakeLast(6))}; see artifacts/screens/{picture}.png. In its place: {inTheWay}. {string.Join('\n', Errors)}");
    }

    /// <summary>Turns long lists on, and back to their start from the end: they only hold the rows that are seen.</summary>
    private void Browse()
    {
        foreach (var list in Window.GetVisualDescendants().OfType<ListBox>().Where(list => list.IsEffectivelyVisible))
        {
            if (new[] { list.Scroll, list.FindAncestorOfType<ScrollViewer>() }.FirstOrDefault(scroll => scroll?.Extent.Height > scroll?.Viewport.Height) is { } scroll)
                scroll.Offset = scroll.Offset.Y + scroll.Viewport.Height >= scroll.Extent.Height - 1 ? default : new Vector(0, scroll.Offset.Y + scroll.Viewport.Height / 2);
        }
    }

    /// <summary>Whether the pointer would hit it there: nothing lies above it.</summary>
    private bool IsInSight(Button button) =>
        Window.InputHitTest(Center(button)) is Visual hit && (hit == button || button.IsVisualAncestorOf(hit));

    private static bool IsCalled(Button button, string caption) => AutomationProperties.GetName(button) == caption
        || button.Content?.ToString() == caption || (button as Row)?.Title == caption || (button as PickRow)?.Label == caption;
}
