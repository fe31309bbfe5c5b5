/*
 * Shows a festival bill as a poster of fixed proportions, 1000 wide to FestivalPoster.Height high.
 * Measuring and Fit both keep that shape, and GetSubject turns the bill into a poster, a key and a
 * drawing function.
 */
using Avalonia;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>A festival's poster with its bill.</summary>
public sealed class PosterView : PictureView
{
    public static readonly StyledProperty<FestivalBill?> BillProperty = AvaloniaProperty.Register<PosterView, FestivalBill?>(nameof(Bill));

    public FestivalBill? Bill { get => GetValue(BillProperty); set => SetValue(BillProperty, value); }

    protected override Size MeasureOverride(Size room)
    {
        const double shape = 1000 / FestivalPoster.Height;
        var width = Math.Min(room.Width, room.Height * shape);
        // The tighter side decides: with 300 of width and endless height the poster is 300 wide.
        // Endless room both ways gives no finite width, and so an empty size.
        return double.IsFinite(width) ? new(width, width / shape) : default;
    }

    protected override PixelSize Fit(PixelSize view) => new(view.Width, (int)Math.Round(view.Width * FestivalPoster.Height / 1000));

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == BillProperty)
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (Bill is not { } bill)
            return null;
        var poster = new FestivalPoster(bill.Festival, bill.Where, bill.Dates, bill.Motif,
            bill.Star, [.. bill.Days.Select(day => new PosterDay(day.Title, day.Acts))]);
        // Days and acts go into the key in order, so that another line-up makes another key.
        var names = string.Join('|', poster.Days.Select(day => $"{day.Title}: {string.Join(", ", day.Acts)}"));
        return new($"Poster {bill.Festival}, {bill.Dates}, {bill.Star}, {names}",
            FestivalPoster.GroundOf(bill.Festival), size => poster.Draw(size.Width, size.Height));
    }
}
