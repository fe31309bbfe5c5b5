namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Media;

/// <summary>The days of a running week: the one before and the one after are faint, and new days roll upward.</summary>
public class DayRoll : TemplatedControl
{
    private static readonly string[] Days = ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"];

    public static readonly StyledProperty<string?> DayProperty = AvaloniaProperty.Register<DayRoll, string?>(nameof(Day));

    /// <summary>A line about the day, with tags.</summary>
    public static readonly StyledProperty<string?> NoteProperty = AvaloniaProperty.Register<DayRoll, string?>(nameof(Note));

    public static readonly DirectProperty<DayRoll, string> BeforeProperty = AvaloniaProperty.RegisterDirect<DayRoll, string>(nameof(Before), roll => roll.Before);
    public static readonly DirectProperty<DayRoll, string> AfterProperty = AvaloniaProperty.RegisterDirect<DayRoll, string>(nameof(After), roll => roll.After);

    public string? Day { get => GetValue(DayProperty); set => SetValue(DayProperty, value); }
    public string? Note { get => GetValue(NoteProperty); set => SetValue(NoteProperty, value); }
    public string Before => Days[(Index + 6) % 7];
    public string After => Days[(Index + 1) % 7];

    private int Index => Math.Max(Array.IndexOf(Days, Day), 0);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != DayProperty)
            return;
        RaisePropertyChanged(BeforeProperty, "", Before);
        RaisePropertyChanged(AfterProperty, "", After);
    }
}

/// <summary>The week as seven circles: ticked, lit or still to come.</summary>
public class WeekRow : Control
{
    private const double Circle = 34;

    public static readonly StyledProperty<string?> DayProperty = DayRoll.DayProperty.AddOwner<WeekRow>();

    static WeekRow() => AffectsRender<WeekRow>(DayProperty);

    public string? Day { get => GetValue(DayProperty); set => SetValue(DayProperty, value); }

    protected override Size MeasureOverride(Size room) => new(Math.Min(room.Width, 7 * 48), 60);

    public override void Render(DrawingContext context)
    {
        var step = Bounds.Width / 7;
        var letters = "MTWTFSS";
        var today = Array.FindIndex(Names, name => name == Day);
        for (var day = 0; day < 7; day++)
        {
            var center = new Point(step * (day + 0.5), 60 - Circle / 2);
            var isToday = day == today;
            Write(context, letters[day].ToString(), center.WithY(8), 11, isToday ? "Text" : "Lit", FontFamily.Default);
            var ground = isToday ? Look.Brush("Spotlight") : day < today ? Look.Brush("Glass") : null;
            context.DrawEllipse(ground, day > today ? new Pen(Look.Brush("Glass"), 1.5) : null, center, Circle / 2, Circle / 2);
            if (day < today)
                Write(context, Glyphs.Of("check")!, center, 11, "Text", Look.IconFont);
        }
    }

    private static readonly string[] Names = ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"];

    private static void Write(DrawingContext context, string text, Point center, double size, string token, FontFamily font)
    {
        var written = new FormattedText(text, System.Globalization.CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
            new Typeface(font, weight: font == FontFamily.Default ? FontWeight.SemiBold : FontWeight.Black), size, Look.Brush(token));
        context.DrawText(written, center - new Point(written.Width / 2, written.Height / 2));
    }
}
