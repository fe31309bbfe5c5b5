/*
 * Draws the balance of a tour over time as a curved road with a lamp at each evening, and a card
 * for the evening nearest to the pointer. PlaceOf and HeightOf turn dates and money into pixels,
 * and both the drawing and the pointer search go through PlaceOf, so lamps and search agree.
 * Pointer events only set the chosen evening through Choose, which asks for a redraw; Render then
 * draws everything from the properties and that one field. Both helpers need at least one evening,
 * in order of date.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Input;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A tour as a road: its height is money, a lamp is a show, and where it crosses the line the tour has paid for itself.</summary>
public sealed class TourRoad : Control
{
    /// <summary>
    /// LeadIn is a share of the width, the others are pixels.
    /// </summary>
    private const double LeadIn = 0.14, Top = 34, Foot = 18, Wide = 14, Near = 24;

    public static readonly StyledProperty<IReadOnlyList<PlannedEvening>?> EveningsProperty =
        AvaloniaProperty.Register<TourRoad, IReadOnlyList<PlannedEvening>?>(nameof(Evenings));

    /// <summary>What the tour has cost before it begins, below zero.</summary>
    public static readonly StyledProperty<float> StartProperty = AvaloniaProperty.Register<TourRoad, float>(nameof(Start));

    private PlannedEvening? chosen;

    static TourRoad() => AffectsRender<TourRoad>(EveningsProperty, StartProperty);

    public IReadOnlyList<PlannedEvening>? Evenings { get => GetValue(EveningsProperty); set => SetValue(EveningsProperty, value); }
    public float Start { get => GetValue(StartProperty); set => SetValue(StartProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // The chosen evening belongs to the old list, and its card would be placed by the dates
        // and balances of the new one.
        if (change.Property == EveningsProperty)
            chosen = null;
    }

    /// <summary>The nearest lamp tells of its evening.</summary>
    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        var pointer = e.GetPosition(this);
        // Only the horizontal distance counts, so the pointer may be far above or below the road.
        // An empty list gives null, which chooses nothing.
        Choose(Evenings?.MinBy(evening => Math.Abs(PlaceOf(evening).X - pointer.X)));
    }

    protected override void OnPointerExited(PointerEventArgs e)
    {
        base.OnPointerExited(e);
        Choose(null);
    }

    public override void Render(DrawingContext context)
    {
        // Pointer events reach a control only where it has drawn something, so the clear fill
        // makes the whole area answer.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        if (Evenings is not { Count: > 0 } evenings)
            return;
        // The road runs level at the starting cost before the first evening and level at the last
        // balance after the final one.
        Point[] stops =
        [
            new(0, HeightOf(Start)), new(Bounds.Width * LeadIn, HeightOf(Start)),
            .. evenings.Select(PlaceOf), new(Bounds.Width, HeightOf(evenings[^1].Balance))
        ];
        var (road, ground) = (Way(stops, isClosed: false), Way(stops, isClosed: true));
        context.DrawGeometry(new SolidColorBrush(Look.Color("Violet"), 0.16), null, ground);
        context.DrawLine(new Pen(Look.Brush("Faint"), 1, new DashStyle([2, 4], 0)), new(0, HeightOf(0)), new(Bounds.Width, HeightOf(0)));
        context.DrawGeometry(null, new Pen(Look.Brush("Faint"), Wide + 2, lineJoin: PenLineJoin.Round), road);
        context.DrawGeometry(null, new Pen(Look.Brush("Line"), Wide, lineJoin: PenLineJoin.Round), road);
        context.DrawGeometry(null, new Pen(Look.Brush("Creativity"), 1.5, new DashStyle([5, 5], 0)), road);
        Write(context, "$0", new(4, HeightOf(0) - 15), "Muted");
        Write(context, PlannedEvening.Signed(Start), new(4, HeightOf(Start) + Wide), "Text");
        // Lamps grow with the hall: half of the largest capacity gives a radius of 3.75, the
        // largest itself 5.
        var most = evenings.Max(evening => evening.Show.Capacity);
        foreach (var evening in evenings)
            Lamp(context, PlaceOf(evening), 2.5 + 2.5 * evening.Show.Capacity / most, evening == chosen);
        // Told after all lamps, so that the card lies over them.
        if (chosen is not null)
            Tell(context, chosen);
    }

    private static void Lamp(DrawingContext context, Point at, double size, bool isChosen)
    {
        var light = Look.Color(isChosen ? "Accent" : "Creativity");
        context.DrawEllipse(new SolidColorBrush(light, 0.25), null, at, size * 2.2, size * 2.2);
        context.DrawEllipse(isChosen ? Look.Brush("Accent") : Look.Brush("Text"), isChosen ? new Pen(Look.Brush("Text"), 2) : null, at, size, size);
    }

    private void Tell(DrawingContext context, PlannedEvening evening)
    {
        var at = PlaceOf(evening);
        var text = Text($"{evening.Day} • {evening.Venue}  {PlannedEvening.Signed(evening.Earned)}", "Text");
        // The card is centred on its lamp but kept within the control: at X 10 with a text 100
        // wide it would begin at -50 and is moved to 0. The inner Max keeps Clamp from throwing
        // where the card is wider than the control.
        var card = new Rect(Math.Clamp(at.X - text.Width / 2 - 10, 0, Math.Max(Bounds.Width - text.Width - 20, 0)), 0, text.Width + 20, 28);
        context.DrawLine(new Pen(Look.Brush("Accent"), 1.5), at, new(at.X, card.Bottom));
        context.DrawRectangle(Look.Brush("Raised"), null, card, 9, 9);
        context.DrawText(text, card.Position + new Point(10, (card.Height - text.Height) / 2));
    }

    private void Choose(PlannedEvening? evening)
    {
        if (evening == chosen)
            return;
        chosen = evening;
        InvalidateVisual();
    }

    private void Write(DrawingContext context, string text, Point at, string token) => context.DrawText(Text(text, token), at);

    private FormattedText Text(string text, string token) => new(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
        new Typeface(TextElement.GetFontFamily(this), weight: FontWeight.SemiBold), 12, Look.Brush(token));

    private Point PlaceOf(PlannedEvening evening)
    {
        var (first, last) = (Evenings![0].Show.Date, Evenings[^1].Show.Date);
        // With a single date the span would be zero, so a day stands in and the lamp goes to the
        // left end. At a width of 1000 the lamps lie between 164 and 976, and an evening halfway
        // through the tour at 570.
        var part = (evening.Show.Date - first) / (last > first ? last - first : TimeSpan.FromDays(1));
        return new(Bounds.Width * LeadIn + Near + part * (Bounds.Width * (1 - LeadIn) - 2 * Near), HeightOf(evening.Balance));
    }

    /// <summary>A tour that never earns its costs stays below the line to its end.</summary>
    private double HeightOf(double money)
    {
        // Zero is always within the scale, so the line of break-even can be drawn. With a height
        // of 200, a start of -1000 and a best balance of 1000, the lowest money lies at 168, zero
        // at 101 and the best at 34. Max avoids a division by zero when nothing was spent or
        // earned.
        var (low, high) = (Math.Min(Start, Evenings!.Min(evening => evening.Balance)), Math.Max(0, Evenings!.Max(evening => evening.Balance)));
        var room = Bounds.Height - Top - Foot - Wide;
        return Top + room * (1 - (money - low) / Math.Max(high - low, 1));
    }

    /// <summary>Level at each stop, so that the road climbs without corners.</summary>
    private StreamGeometry Way(Point[] stops, bool isClosed)
    {
        var way = new StreamGeometry();
        using var pen = way.Open();
        pen.BeginFigure(stops[0], isFilled: isClosed);
        foreach (var (from, to) in stops.Zip(stops.Skip(1)))
        {
            // Both control points lie halfway across, one at the height of each end, which makes
            // the curve level where it meets a stop.
            var middle = (from.X + to.X) / 2;
            pen.CubicBezierTo(new(middle, from.Y), new(middle, to.Y), to);
        }
        if (isClosed)
        {
            // Down to both lower corners, so that the fill covers all the ground beneath the road.
            pen.LineTo(new(Bounds.Width, Bounds.Height));
            pen.LineTo(new(0, Bounds.Height));
        }
        pen.EndFigure(isClosed);
        return way;
    }
}
