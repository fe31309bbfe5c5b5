/*
 * Decides which control a random player presses next. It names the page on top, lists the controls
 * that can be pressed there and gives each a key that stays the same when figures change. Choose
 * scores these keys by how seldom they were pressed and by how much novelty lies on the pages they
 * led to, and Learn records where a press ended up. The counts in known and pages are shared by
 * both and grow with each call, so Learn must follow a Choose that returned the same choice.
 */
using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>What can be pressed, and what is worth a press: what it never did, and what leads there.</summary>
public sealed partial class Monkey
{
    /// <summary>
    /// Lists with ten or more items have their rows merged into one key.
    /// </summary>
    private const int ListOfMany = 9;
    /// <summary>
    /// Discount for each page on the way: novelty of 1 counts 0.8 one press away and 0.64 two
    /// presses away.
    /// </summary>
    private const double FarAhead = 0.8;

    /// <summary>
    /// Keyed by page and description together, so the same caption on two pages has two entries.
    /// </summary>
    private readonly Dictionary<string, Known> known = [];
    /// <summary>
    /// How often Choose was called on each page, including calls that found nothing to press.
    /// </summary>
    private readonly Dictionary<string, int> pages = [];

    /// <summary>A control of a page.</summary>
    private sealed class Known
    {
        public required string Page { get; init; }
        public int Pressed { get; set; }
        public int Seen { get; set; }
        /// <summary>
        /// Pages seen after a press, with how often each one followed.
        /// </summary>
        public Dictionary<string, int> To { get; } = [];
    }

    private sealed record Choice(Control Control, string Key, string Name);

    /// <summary>
    /// Takes a figure with its separators as one match, so "1,200.50" becomes a single "#".
    /// </summary>
    [GeneratedRegex("[0-9][0-9.,]*")]
    private static partial Regex Figures { get; }

    private Choice? Choose(string page, bool isAny)
    {
        var choices = Choices(page);
        // During a career the choices that end it are dropped in 29 of 30 calls. If nothing else
        // is left, the result is null.
        if (GameManager.isGameActive && random.Next(30) > 0)
            choices.RemoveAll(Ends);
        pages[page] = pages.GetValueOrDefault(page) + 1;
        // Counted once per key, so that a list with many rows doesn't raise Seen above the page's
        // visits.
        foreach (var choice in choices.DistinctBy(choice => choice.Key))
        {
            if (!known.TryGetValue(choice.Key, out var control))
                known[choice.Key] = control = new Known { Page = page };
            control.Seen++;
        }
        if (choices.Count == 0)
            return null;
        var worth = isAny ? [] : Worth();
        // The random factor lies between 0.7 and 1, so near equals alternate while a clearly
        // better choice still wins. Rows sharing a key draw separately, which makes the row picked
        // a matter of chance.
        var picked = choices.MaxBy(choice => isAny ? random.NextDouble() : Value(known[choice.Key], worth) * (0.7 + 0.3 * random.NextDouble()))!;
        known[picked.Key].Pressed++;
        return picked;
    }

    private void Learn(Choice pressed, string page)
    {
        var to = known[pressed.Key].To;
        to[page] = to.GetValueOrDefault(page) + 1;
    }

    /// <summary>The card or the screen that nothing covers, as the window's own keys see it.</summary>
    private Control? Top() =>
        Window.GetVisualDescendants().OfType<Control>().LastOrDefault(part => part is DialogCard or Slot { Children: [.., { IsVisible: true }] }
            && part.IsEffectivelyVisible) is Slot slot ? slot.Children[^1]
            : Window.GetVisualDescendants().OfType<DialogCard>().LastOrDefault(card => card.IsEffectivelyVisible);

    private bool HasCard() => Window.GetVisualDescendants().OfType<DialogCard>().Any(card => card.IsEffectivelyVisible);

    /// <summary>The last page of what lies on top covers its others.</summary>
    private static Control Part(Control top) =>
        top.GetVisualDescendants().Prepend(top).OfType<Desktop.Page>().LastOrDefault(page => page.IsEffectivelyVisible) ?? top;

    /// <summary>What lies on top, and which of its pages.</summary>
    private string Page()
    {
        // The name is the key for all counts, so it must be the same for the same state. It joins
        // the data context's type, the card's title with figures replaced, the index among sibling
        // pages and, if several pages are visible, their number, as in "+2".
        if (Top() is not { } top)
            return "nothing";
        var part = Part(top);
        var page = part.DataContext?.GetType().Name ?? part.GetType().Name;
        if (top is DialogCard { Title: { Length: > 0 } title })
            page += ":" + Plain(title);
        if (part is Desktop.Page { Parent: Panel parts } && parts.Children.Count > 1)
            page += parts.Children.IndexOf(part);
        return top.GetVisualDescendants().OfType<Desktop.Page>().Count(page => page.IsEffectivelyVisible) is > 1 and var pages ? $"{page}+{pages}" : page;
    }

    private List<Choice> Choices(string page)
    {
        if (Top() is not { } top)
            return [];
        // What home has on the stage, and an open list, belong to it.
        var root = top is Slot { Model: HomeScreen } || top.DataContext is HomeScreen || Window.GetVisualDescendants().OfType<OverlayPopupHost>().Any()
            ? Window : Part(top);
        // With the whole window as root, covered controls are found too, so only those the pointer
        // can reach are kept.
        return [.. root.GetVisualDescendants().OfType<Control>()
            .Where(control => CanBePressed(control) && (root != Window || Aim(control) is not null)).Select(control => Describe(control, page))];
    }

    /// <summary>
    /// Leaves out the inner parts of scroll bars and sliders, and list items that contain a button,
    /// since that button is a choice itself.
    /// </summary>
    private static bool CanBePressed(Control control) =>
        control is Button or TextBox or Slider or ComboBox or ComboBoxItem or ListBoxItem or SignaturePad or KELDressingRoomInput or WaveformStrip
        && control is { IsEffectivelyVisible: true, IsEffectivelyEnabled: true, Bounds: { Width: >= 1, Height: >= 1 }, TemplatedParent: not (ScrollBar or Slider or Track) }
        && control.GetSelfAndVisualAncestors().OfType<Control>().All(part => part.IsHitTestVisible)
        && !(control is ListBoxItem && control.GetVisualDescendants().OfType<Button>().Any());

    /// <summary>The rows of a long list are one thing to press, and so are records and acts; home's doors are each their own.</summary>
    private static Choice Describe(Control control, string page)
    {
        var caption = Caption(control);
        var list = control.FindAncestorOfType<ItemsControl>();
        // Classes starting with a colon are passing states such as pointer-over; keeping them
        // would give one row several keys.
        var what = control.DataContext is not HomeEntry
            && (list is ListBox || list?.ItemCount > ListOfMany
                || list is not null && control.GetVisualDescendants().Any(part => part is CoverView or PortraitView))
            ? $"each {list!.DataContext?.GetType().Name} {control.DataContext?.GetType().Name} {control.GetType().Name} {string.Join('.', control.Classes.Where(name => name[0] != ':'))}"
            : $"{control.GetType().Name} {Plain(caption)}";
        return new(control, $"{page}/{what}", caption);
    }

    /// <summary>
    /// The first source that isn't null wins, from the automation name down to the first visible
    /// words inside, and last the type and name in brackets.
    /// </summary>
    private static string Caption(Control control) =>
        (AutomationProperties.GetName(control) ?? (control as Row)?.Title ?? (control as PickRow)?.Label
            ?? (control as ContentControl)?.Content as string ?? (control as TextBox)?.FindAncestorOfType<Field>()?.Label
                ?? control.GetVisualDescendants().OfType<TextBlock>().Select(text => text.Text).FirstOrDefault(text => !string.IsNullOrWhiteSpace(text))
            ?? $"({control.GetType().Name} {control.Name})").ReplaceLineEndings(" ");

    /// <summary>
    /// Cut to 60 characters after the figures are replaced, so "Week 9" and "Week 10" both give
    /// "Week #".
    /// </summary>
    private static string Plain(string text) => Figures.Replace(text, "#") is var plain && plain.Length > 60 ? plain[..60] : plain;

    private static bool IsThere(Control control) => control.IsEffectivelyVisible && control.FindAncestorOfType<Window>() is not null;

    private Point Center(Control of) => of.TranslatePoint(new Point(of.Bounds.Width / 2, of.Bounds.Height / 2), Window) ?? default;

    /// <summary>Where the pointer hits it: its middle, or another place in it.</summary>
    private Point? Aim(Control control)
    {
        // The middle is tried first, then points towards the four sides, for when something covers
        // the middle.
        foreach (var (x, y) in new[] { (0.5, 0.5), (0.2, 0.5), (0.8, 0.5), (0.5, 0.2), (0.5, 0.8) })
        {
            if (control.TranslatePoint(new Point(control.Bounds.Width * x, control.Bounds.Height * y), Window) is { } place && Hits(control, place))
                return place;
        }
        return null;
    }

    /// <summary>
    /// A button or text box nested inside the control would take the press for itself, so such a
    /// hit doesn't count. Sliders are exempt, as their own template contains buttons.
    /// </summary>
    private bool Hits(Control control, Point place) =>
        Window.InputHitTest(place) is Visual hit && (hit == control || control.IsVisualAncestorOf(hit))
        && hit.GetSelfAndVisualAncestors().TakeWhile(part => part != control).All(part => control is Slider || part is not (Button or TextBox));

    /// <summary>
    /// The larger of its own novelty and what it leads to. Pressed four times, three of them to a
    /// page worth 1 and once staying put, it scores 0.8 × 3 / 4 − 0.008 = 0.592, against a novelty
    /// of 0.04. Staying on the page adds nothing but still counts in the divisor.
    /// </summary>
    private static double Value(Known control, Dictionary<string, double> worth) => Math.Max(Novelty(control),
        FarAhead * control.To.Where(to => to.Key != control.Page).Sum(to => to.Value * worth.GetValueOrDefault(to.Key)) / Math.Max(control.To.Values.Sum(), 1)
            - 0.002 * control.Pressed);

    /// <summary>
    /// Falls with the square: 1 when never pressed, then 1/4, then 1/9.
    /// </summary>
    private static double Novelty(Known control) => 1.0 / (1 + control.Pressed) / (1 + control.Pressed);

    /// <summary>What ends the career is pressed now and then only.</summary>
    private static bool Ends(Choice choice) => choice.Name is "Main Menu" or "Delete Save" or "Delete" or "Quit" or "Quit Game" or "Save & Quit" or "Retire";

    /// <summary>How much that is new can be reached from each page.</summary>
    private Dictionary<string, double> Worth()
    {
        Dictionary<string, double> worth = [];
        // The first turn knows only novelty on the page itself, and each further turn looks one
        // press farther, so six turns reach five pages ahead.
        for (var turn = 0; turn < 6; turn++)
        {
            // Filled from the previous turn's values only, so the order of the controls doesn't
            // influence the result.
            Dictionary<string, double> next = [];
            foreach (var control in known.Values)
            {
                // A control seen in 2 of 10 visits counts a fifth, since it may not be there on
                // arrival.
                var chance = Math.Min((double)control.Seen / Math.Max(pages.GetValueOrDefault(control.Page), 1), 1);
                next[control.Page] = Math.Max(next.GetValueOrDefault(control.Page), chance * Value(control, worth));
            }
            worth = next;
        }
        return worth;
    }
}
