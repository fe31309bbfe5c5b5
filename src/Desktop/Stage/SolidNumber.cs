/*
 * Draws a text as thick letters standing on the bottom edge and puts a figure on or beside them.
 * Arranging starts the rise and places the figure by the full text; rendering draws the value
 * reached at the current Progress. Both measure with the same Fit, so the figure meets the letters
 * once the count is over.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls.Documents;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>A number so large that one can sit on it: solid letters on the floor, the artist on the last flat one.</summary>
public sealed class SolidNumber : Podium
{
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<SolidNumber, string?>(nameof(Text));

    /// <summary>Signs with a level top to sit on.</summary>
    private const string Flat = "57BMK";

    /// <summary>Where a sitting figure's seat is, as a share of its height from below.</summary>
    private const double Seat = 0.28;

    /// <summary>
    /// Letters are built at size Em and then scaled to the room, so Em doesn't decide how large
    /// they appear. Deep is the thickness as a share of the drawn height.
    /// </summary>
    private const double Em = 100, Deep = 0.05;

    static SolidNumber()
    {
        AffectsRender<SolidNumber>(TextProperty);
        AffectsArrange<SolidNumber>(TextProperty);
    }

    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }

    public override void Render(DrawingContext context)
    {
        if (string.IsNullOrEmpty(Text) || Letters(Text) is not { } letters)
            return;
        var place = Fit(letters.Bounds, Bounds.Size);
        if (Progress < 1 && Letters(Counted(Text)) is { Bounds.Width: > 0 } now)
        {
            // The full text's scale is kept while counting, so the letters don't shrink as digits
            // are added; the shorter text is centred on the same floor.
            var scale = place.Height / letters.Bounds.Height;
            place = new Rect(place.Center.X - now.Bounds.Width * scale / 2,
                place.Bottom - now.Bounds.Height * scale, now.Bounds.Width * scale, now.Bounds.Height * scale);
            letters = now;
        }
        var side = new ImmutableSolidColorBrush(Look.Mix(Hue, Color.Parse("#7A1250"), 0.72));
        var depth = place.Height * Deep;
        // From the back to the front, one unit apart, so that nearer copies cover farther ones: a
        // height of 200 gives offsets 10 to 1, and the face comes last at 0.
        for (var step = depth; step > 0; step -= 1)
            Draw(side, step);
        Draw(Face(), 0);

        void Draw(IBrush brush, double back)
        {
            using (context.PushTransform(Onto(letters.Bounds, place.Translate(new Vector(back, -back)))))
                context.DrawGeometry(brush, null, letters);
        }
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (string.IsNullOrEmpty(Text) || Letters(Text) is not { } letters)
            return size;
        Rise();
        var place = Fit(letters.Bounds, size);
        var scale = place.Width / letters.Bounds.Width;
        var height = Math.Min(place.Height * 1.2, place.Top * 1.5);
        var seat = Text.LastIndexOfAny([.. Flat]);
        if (seat >= 0)
        {
            // Measuring the text up to the sign includes the spacing before it. Going back 0.55 of
            // the sign's width from its right edge lands just left of its middle.
            var before = Letters(Text[..(seat + 1)])!.Bounds.Right;
            var wide = Letters(Text[seat].ToString())!.Bounds.Width;
            Place(new Point(place.Left + (before - letters.Bounds.Left - wide * 0.55) * scale, place.Top + height * Seat), height, "sitting");
        }
        else
        {
            Place(new Point(Math.Min(place.Right + height * 0.2, size.Width - height * 0.2), size.Height), height, "cheering");
        }

        return size;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // The first text has no old value and is left to the arranging; only a later one starts
        // the rise again.
        if (change.Property == TextProperty && change.OldValue is not null)
            Rise(again: true);
    }

    /// <summary>The number on its way up, written like the last one.</summary>
    private string Counted(string text)
    {
        var unit = text.TrimStart([.. "0123456789.,"]);
        var number = text[..^unit.Length];
        // "80K" at half the progress gives "40K"; a point in the number keeps one decimal. Without
        // leading digits nothing parses, and the text stays whole.
        return double.TryParse(number, out var last)
            ? (last * Progress).ToString(number.Contains('.') ? "F1" : "N0") + unit : text;
    }

    /// <summary>On the floor, with room above for whoever sits there.</summary>
    private static Rect Fit(Rect letters, Size room)
    {
        // The tighter limit wins: letters of 300 by 70 in a room of 400 by 400 scale by 1.2, to
        // 360 by 84, with their top at 316.
        var scale = Math.Min(room.Width * 0.9 / letters.Width, room.Height * 0.6 / letters.Height);
        var size = letters.Size * scale;
        return new((room.Width - size.Width) / 2, room.Height - size.Height, size.Width, size.Height);
    }

    /// <summary>
    /// Applied from left to right: to the origin, to size, then into place.
    /// </summary>
    private static Matrix Onto(Rect from, Rect to) =>
        Matrix.CreateTranslation(-from.X, -from.Y) * Matrix.CreateScale(to.Width / from.Width, to.Height / from.Height) * Matrix.CreateTranslation(to.X, to.Y);

    private Geometry? Letters(string text) => new FormattedText(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
        new Typeface(TextElement.GetFontFamily(this), weight: FontWeight.Black), Em, Brushes.White).BuildGeometry(default);
}
