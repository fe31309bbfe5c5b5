/*
 * Carries what a list row shows as styled properties, so that bindings, styles and a control theme
 * can set and read them, and is pressed like any other button. It overrides no style key, so its
 * theme is looked up under its own type and not under that of a button. Its one piece of logic is
 * its height: each row joins PageFill when it is made, and one with the class "tall" hands its
 * measured size to PageFill while it is laid out.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A row of a list: picture, two lines, figures at the right. Class "card" gives it a ground, "tall" the height that a page has left; "still" keeps its picture as it is where a press adds to the page.</summary>
public class Row : Button
{
    /// <summary>
    /// Typed as object, as are the picture and what is below, so that a control or plain data can
    /// be given; each is null until set.
    /// </summary>
    public static readonly StyledProperty<object?> LeadProperty = AvaloniaProperty.Register<Row, object?>(nameof(Lead));
    public static readonly StyledProperty<object?> PictureProperty = AvaloniaProperty.Register<Row, object?>(nameof(Picture));
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<Row, string?>(nameof(Title));
    public static readonly StyledProperty<string?> DetailProperty = AvaloniaProperty.Register<Row, string?>(nameof(Detail));
    public static readonly StyledProperty<string?> StatusProperty = AvaloniaProperty.Register<Row, string?>(nameof(Status));
    public static readonly StyledProperty<IBrush?> StatusHueProperty = AvaloniaProperty.Register<Row, IBrush?>(nameof(StatusHue));
    public static readonly StyledProperty<string?> ValueProperty = AvaloniaProperty.Register<Row, string?>(nameof(Value));
    public static readonly StyledProperty<string?> UnitProperty = AvaloniaProperty.Register<Row, string?>(nameof(Unit));
    public static readonly StyledProperty<IBrush?> UnitHueProperty = AvaloniaProperty.Register<Row, IBrush?>(nameof(UnitHue));
    public static readonly StyledProperty<object?> BelowProperty = AvaloniaProperty.Register<Row, object?>(nameof(Below));
    public static readonly StyledProperty<bool> ArrowProperty = AvaloniaProperty.Register<Row, bool>(nameof(Arrow));

    /// <summary>
    /// The limit given to PageFill.Fill. Tiles passes the same number for cards that grow.
    /// </summary>
    private const double Tallest = 1.5;

    /// <summary>
    /// Joins whether tall or not: classes are given only after the constructor has run, so it can't
    /// ask for them here.
    /// </summary>
    public Row() => PageFill.Join(this);

    public object? Lead { get => GetValue(LeadProperty); set => SetValue(LeadProperty, value); }
    public object? Picture { get => GetValue(PictureProperty); set => SetValue(PictureProperty, value); }
    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Detail { get => GetValue(DetailProperty); set => SetValue(DetailProperty, value); }
    public string? Status { get => GetValue(StatusProperty); set => SetValue(StatusProperty, value); }
    public IBrush? StatusHue { get => GetValue(StatusHueProperty); set => SetValue(StatusHueProperty, value); }
    public string? Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public string? Unit { get => GetValue(UnitProperty); set => SetValue(UnitProperty, value); }
    public IBrush? UnitHue { get => GetValue(UnitHueProperty); set => SetValue(UnitHueProperty, value); }
    public object? Below { get => GetValue(BelowProperty); set => SetValue(BelowProperty, value); }
    public bool Arrow { get => GetValue(ArrowProperty); set => SetValue(ArrowProperty, value); }

    /// <summary>
    /// The button measures its content first in either case, as PageFill starts from that size. The
    /// class is looked up at each measure, so nothing has to be kept in step with it.
    /// </summary>
    protected override Size MeasureOverride(Size room) =>
        Classes.Contains("tall") ? PageFill.Fill(this, base.MeasureOverride(room), Tallest) : base.MeasureOverride(room);
}
