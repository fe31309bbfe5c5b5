/*
 * Shows a day's name between its two neighbours in the week. Only Day is set from outside; Before
 * and After are worked out from it on each reading and store nothing. When Day changes, the
 * control announces both neighbours to its bindings and then, if it is in a window and the
 * settings allow motion, plays a short roll.
 */
using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Media;
using Avalonia.Styling;

namespace KEL.Desktop;

/// <summary>The days of a running week: the one before and the one after are faint, and new days roll upward.</summary>
public class DayRoll : TemplatedControl
{
    private static readonly string[] days = ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"];

    public static readonly StyledProperty<string?> DayProperty = AvaloniaProperty.Register<DayRoll, string?>(nameof(Day));

    /// <summary>A line about the day, with tags.</summary>
    public static readonly StyledProperty<string?> NoteProperty = AvaloniaProperty.Register<DayRoll, string?>(nameof(Note));

    /// <summary>
    /// Read-only for bindings: there is a getter but no setter, as the value follows from Day.
    /// </summary>
    public static readonly DirectProperty<DayRoll, string> BeforeProperty =
        AvaloniaProperty.RegisterDirect<DayRoll, string>(nameof(Before), roll => roll.Before);
    public static readonly DirectProperty<DayRoll, string> AfterProperty = AvaloniaProperty.RegisterDirect<DayRoll, string>(nameof(After), roll => roll.After);

    public string? Day { get => GetValue(DayProperty); set => SetValue(DayProperty, value); }
    public string? Note { get => GetValue(NoteProperty); set => SetValue(NoteProperty, value); }
    /// <summary>
    /// Adding 6 is one step back without going below zero: Monday, 0, gives 6, Sunday. One step on
    /// from Sunday is 7, which wraps to 0, Monday.
    /// </summary>
    public string Before => days[(Index + 6) % 7];
    public string After => days[(Index + 1) % 7];

    /// <summary>The dates of the week stand close below: the day to come must not cross them.</summary>
    private const double Rise = 12;

    /// <summary>
    /// Only the first frame is given: the control starts 12 lower and faint, then glides to its
    /// normal place and opacity.
    /// </summary>
    private static readonly Animation roll = new()
    {
        Duration = TimeSpan.FromMilliseconds(220),
        Easing = new CubicEaseOut(),
        Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.YProperty, Rise), new Setter(OpacityProperty, 0.2) } } },
    };

    /// <summary>
    /// Null or a name not in the list gives -1, which is raised to 0, so it counts as Monday. Names
    /// must match exactly, including capitals.
    /// </summary>
    private int Index => Math.Max(Array.IndexOf(days, Day), 0);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != DayProperty)
            return;
        // Bindings can't see that these two depend on Day, so without these calls the neighbours
        // would keep their old names.
        RaisePropertyChanged(BeforeProperty, "", Before);
        RaisePropertyChanged(AfterProperty, "", After);
        // Outside a window there is nothing to see, so a day set before the control is shown
        // appears without rolling.
        if (TopLevel.GetTopLevel(this) is not null && !GameManager.ShouldUseStaticCharacterPortraitInMenus)
            _ = roll.RunAsync(this);
    }
}
