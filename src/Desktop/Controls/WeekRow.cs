/*
 * Draws the week around Today, Monday to Sunday, in one pass without child controls. Render finds
 * today's place in the week and compares each day with it: earlier days get a filled circle with a
 * check, today a lit one and later days an outline, the last two with their date. Marked adds dots
 * and also decides the height, so it affects measuring as well as drawing.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>The week of a date as seven circles: ticked, lit or still to come.</summary>
public class WeekRow : Control
{
    private const double Circle = 34;
    private const double Tall = 60;
    private const double Below = 10;

    public static readonly StyledProperty<DateTime> TodayProperty = AvaloniaProperty.Register<WeekRow, DateTime>(nameof(Today));

    /// <summary>Days with a dot below them, 1 for Monday.</summary>
    public static readonly StyledProperty<IReadOnlyList<int>?> MarkedProperty = AvaloniaProperty.Register<WeekRow, IReadOnlyList<int>?>(nameof(Marked));

    static WeekRow()
    {
        AffectsRender<WeekRow>(TodayProperty, MarkedProperty);
        AffectsMeasure<WeekRow>(MarkedProperty);
    }

    public IReadOnlyList<int>? Marked { get => GetValue(MarkedProperty); set => SetValue(MarkedProperty, value); }
    public DateTime Today { get => GetValue(TodayProperty); set => SetValue(TodayProperty, value); }

    /// <summary>
    /// At most 48 a day, 336 in all, which also answers an endless width. Only null saves the space
    /// for the dots; an empty list still takes it.
    /// </summary>
    protected override Size MeasureOverride(Size room) => new(Math.Min(room.Width, 7 * 48), Marked is null ? Tall : Tall + Below);

    public override void Render(DrawingContext context)
    {
        // DayOfWeek starts with Sunday as 0; this makes Monday 0 and Sunday 6. Wednesday: (3 + 6)
        // % 7 = 2.
        var (step, today) = (Bounds.Width / 7, ((int)Today.DayOfWeek + 6) % 7);
        for (var day = 0; day < 7; day++)
        {
            // The middle lies at 60 - 17 = 43, so the circle ends exactly at Tall and the dot at
            // 67 falls into the space below.
            var (center, isToday, isOver) = (new Point(step * (day + 0.5), Tall - Circle / 2), day == today, day < today);
            Write(context, "MTWTFSS"[day].ToString(), center.WithY(8), 11, isToday ? "Text" : "Lit");
            var ground = isToday ? Look.Brush("Spotlight") : isOver ? Look.Brush("Glass") : null;
            context.DrawEllipse(ground, isToday || isOver ? null : new Pen(Look.Brush("Glass"), 1.5), center, Circle / 2, Circle / 2);
            // Marked counts from 1, day from 0.
            if (Marked?.Contains(day + 1) == true)
                context.DrawEllipse(Look.Brush("Accent"), null, center.WithY(Tall + Below - 3), 2.5, 2.5);
            // The date comes from AddDays and not from adding to the number, so the day after the
            // 31st shows 1.
            if (isOver)
                Write(context, Glyphs.Of("check")!, center, 11, "Text", Look.IconFont);
            else
                Write(context, Today.AddDays(day - today).Day.ToString(), center, 13, isToday ? "Text" : "Lit");
        }
    }

    private void Write(DrawingContext context, string text, Point center, double size, string token, FontFamily? icons = null)
    {
        var face = new Typeface(icons ?? TextElement.GetFontFamily(this), weight: icons is null ? FontWeight.SemiBold : FontWeight.Black);
        var written = new FormattedText(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight, face, size, Look.Brush(token));
        context.DrawText(written, center - new Point(written.Width / 2, written.Height / 2));
    }
}
