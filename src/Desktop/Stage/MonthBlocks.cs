/*
 * Draws a row of blocks, one a month, and stands a figure on the marked one. Block alone works out
 * where a block is: Render paints from it and ArrangeOverride places the figure by it, so a change
 * there moves both together. Heights follow the inherited Progress, which lets the row grow into
 * place. Values needs one number a month and at most twelve, since widths and names are counted in
 * twelfths of a year.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls.Documents;
using Avalonia.Data.Converters;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>A year as twelve blocks, as high as each month was. The artist cheers on the one that is marked.</summary>
public sealed class MonthBlocks : Podium
{
    public static readonly StyledProperty<IReadOnlyList<double>?> ValuesProperty =
        AvaloniaProperty.Register<MonthBlocks, IReadOnlyList<double>?>(nameof(Values));
    public static readonly StyledProperty<int> MarkedProperty = AvaloniaProperty.Register<MonthBlocks, int>(nameof(Marked), -1);

    /// <summary>A month's middle as a share of a window's width, for the lamp above it; the window's own for none.</summary>
    public static readonly IValueConverter Above = new FuncValueConverter<int, double>(month => month < 0 ? 0.5 : 0.025 + 0.95 * (month + 0.435) / 12);

    /// <summary>
    /// Least is the share of the room that even a month of zero fills, so no block vanishes; Labels
    /// is the height kept free below for the names.
    /// </summary>
    private const double Least = 0.05, Labels = 30;

    static MonthBlocks()
    {
        // The figure's place is worked out while arranging, so a new value or mark has to arrange
        // again as well as paint.
        AffectsRender<MonthBlocks>(ValuesProperty, MarkedProperty);
        AffectsArrange<MonthBlocks>(ValuesProperty, MarkedProperty);
    }

    /// <summary>In millions, January first.</summary>
    public IReadOnlyList<double>? Values { get => GetValue(ValuesProperty); set => SetValue(ValuesProperty, value); }

    /// <summary>From 0; -1 lights all months alike.</summary>
    public int Marked { get => GetValue(MarkedProperty); set => SetValue(MarkedProperty, value); }

    public override void Render(DrawingContext context)
    {
        for (var month = 0; month < Values?.Count; month++)
        {
            // Unmarked blocks are darkened only while some month is marked. The depth of 0.13 of a
            // block fits the gap to the next: with 100 a month the block is 87 wide, its side
            // 11.3, the gap 13.
            var (block, isMarked) = (Block(month, Bounds.Size), month == Marked);
            var (dark, deep) = (Marked < 0 || isMarked ? 0 : 0.55, block.Width * 0.13);
            var hue = Look.Mix(Hue, Color.Parse("#0C0A13"), dark);
            Draw(context, new ImmutableSolidColorBrush(Look.Mix(hue, Color.Parse("#0C0A13"), 0.45)), block.TopRight, new(deep, -deep), new(0, block.Height));
            Draw(context, new ImmutableSolidColorBrush(Look.Mix(hue, Colors.White, 0.45 - dark * 0.4)), block.TopLeft, new(block.Width, 0), new(deep, -deep));
            context.FillRectangle(isMarked || Marked < 0 ? Face(0.8) : new ImmutableLinearGradientBrush(
                [new(0, hue), new(1, Look.Mix(hue, Color.Parse("#0C0A13"), 0.6))],
                startPoint: RelativePoint.TopLeft, endPoint: new RelativePoint(0, 1, RelativeUnit.Relative)), block);
            Write(context, Label(month, block.Width), new Point(block.Center.X, Bounds.Height - Labels / 2),
                block.Width > 60 ? 13 : 11, isMarked ? Colors.White : Color.Parse("#B0FFFFFF"), isMarked);
            // The number is rounded down, so 3.9 reads 3M, and is left out where the block is too
            // narrow for it.
            if (isMarked && block.Width > 34)
                Write(context, $"{Math.Floor(Values![month])}M", new Point(block.Center.X, block.Top + block.Width * 0.4), Math.Clamp(block.Width * 0.32, 10, 30), Color.Parse("#0C2A2C"), isStrong: true);
        }
    }

    protected override Size ArrangeOverride(Size size)
    {
        // The point follows the block as it grows, but the size is taken from the grown block, so
        // the figure keeps one size all the way up. Without Values the comparison is false and
        // nobody is placed.
        if (Marked >= 0 && Marked < Values?.Count && Block(Marked, size) is var block)
            Place(new Point(block.Center.X, block.Top + 2), Math.Min(Block(Marked, size, isGrown: true).Top * 0.96, size.Height * 0.5), "cheering");
        Rise();
        return size;
    }

    /// <summary>Where the block of a month stands. Blocks grow one after the other, the marked one last.</summary>
    private Rect Block(int month, Size size, bool isGrown = false)
    {
        // The tiny floor keeps a year of zeros from dividing by zero. Values must hold at least
        // one number here; both callers check the month against its count first.
        var (wide, most) = (size.Width / 12, Math.Max(Values!.Max(), 0.000001));
        // A marked month leaves nearly half of the height to the figure: of 600 above the labels
        // the highest block gets 312, otherwise 552.
        var room = (size.Height - Labels) * (Marked < 0 ? 0.92 : 0.52);
        // Unmarked months start a twelfth of a unit apart: January grows while Progress goes from
        // 0 to 0.5, the marked one from 0.5 to 1.
        var grown = isGrown ? 1 : Math.Clamp(Progress * 2 - (month == Marked ? 1 : month / 12.0), 0, 1);
        var height = room * Math.Max(Values![month] / most, Least) * grown;
        return new(month * wide, size.Height - Labels - height, wide * 0.87, height);
    }

    private static string Label(int month, double width)
    {
        // The width is the block's, not the month's whole share. Month must be 0 to 11.
        var names = CultureInfo.InvariantCulture.DateTimeFormat;
        return width > 76 ? names.MonthNames[month] : width > 34 ? names.AbbreviatedMonthNames[month] : names.MonthNames[month][..1];
    }

    private static void Draw(DrawingContext context, IBrush brush, Point corner, Vector across, Vector down)
    {
        var shape = new PolylineGeometry([corner, corner + across, corner + across + down, corner + down], isFilled: true);
        context.DrawGeometry(brush, null, shape);
    }

    private void Write(DrawingContext context, string text, Point middle, double size, Color colour, bool isStrong)
    {
        var line = new FormattedText(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
            new Typeface(TextElement.GetFontFamily(this), weight: isStrong ? FontWeight.Bold : FontWeight.Normal), size, new ImmutableSolidColorBrush(colour));
        context.DrawText(line, middle - new Point(line.Width / 2, line.Height / 2));
    }
}
