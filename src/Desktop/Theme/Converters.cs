using Avalonia;
using Avalonia.Data.Converters;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Turns what view models hand out into what the toolkit draws. Rules stay in the game.</summary>
public static class Converters
{
    public static readonly IValueConverter Any = new FuncValueConverter<object?, bool>(value => !IsNothing(value));
    public static readonly IValueConverter None = new FuncValueConverter<object?, bool>(IsNothing);

    /// <summary>The band is with the player where they deal with nobody else.</summary>
    public static readonly IValueConverter Companions = new FuncValueConverter<object?, Company>(others => others is null ? Company.Together : Company.Alone);

    /// <summary>Whether a value has the name that is the parameter.</summary>
    public static readonly IValueConverter Is = new FuncValueConverter<object?, string?, bool>((value, name) => value?.ToString() == name);

    /// <summary>The picture of a place without its people; a hall's is that of the full one.</summary>
    public static readonly IValueConverter Picture = new FuncValueConverter<string?, string?>(place =>
        place is null ? null : Art.Moment.Of(place, "full") switch { { Front: "" } scene => scene.Back, var scene => $"{scene.Back}+{scene.Front}" });

    /// <summary>For IsVisible.</summary>
    public static readonly IValueConverter Shown = new FuncValueConverter<Visibility, bool>(value => value == Visibility.Visible);

    /// <summary>For Opacity, where a hidden element keeps its place.</summary>
    public static readonly IValueConverter Hidden = new FuncValueConverter<Visibility, double>(value => value == Visibility.Hidden ? 0 : 1);

    /// <summary>For Opacity of a cell that only keeps its place.</summary>
    public static readonly IValueConverter Blank = new FuncValueConverter<bool, double>(isBlank => isBlank ? 0 : 1);

    /// <summary>One of two numbers, "121|254": the first when it is so. An empty one is none.</summary>
    public static readonly IValueConverter Either = new FuncValueConverter<bool, string, double?>((isSo, numbers) =>
        double.TryParse(numbers!.Split('|')[isSo ? 0 : 1], out var number) ? number : null);

    public static readonly IValueConverter Margin = new FuncValueConverter<Insets, Thickness>(
        value => new Thickness(value.Left, value.Top, value.Right, value.Bottom));

    /// <summary>A paint, a colour, or a colour's text with alpha first; drawn no louder than the theme.</summary>
    public static readonly IValueConverter Brush = new FuncValueConverter<object?, IBrush?>(value => value switch
    {
        Paint paint => BrushOf(paint),
        Rgba color => new ImmutableSolidColorBrush(ColorOf(color)),
        string text when Color.TryParse(text, out var color) => new ImmutableSolidColorBrush(Calm.Of(color)),
        _ => null,
    });

    /// <summary>A colour's text as light.</summary>
    public static readonly IValueConverter Light = new FuncValueConverter<object?, Color>(value => ColorOf(value) is { } color ? Calm.Of(color) : default);

    /// <summary>A colour that the player has chosen, as it is.</summary>
    public static readonly IValueConverter Colour =
        new FuncValueConverter<Rgba?, Color?>(color => color is { } own ? new(Byte(own.A), Byte(own.R), Byte(own.G), Byte(own.B)) : null);

    /// <summary>A colour to choose, from its text, as it is.</summary>
    public static readonly IValueConverter Swatch =
        new FuncValueConverter<string?, IBrush?>(text => Color.TryParse(text, out var color) ? new ImmutableSolidColorBrush(color) : null);

    /// <summary>The light of a colour as a dark wall throws it back.</summary>
    public static readonly IValueConverter Wall = new FuncValueConverter<object?, Color>(value => ColorOf(value) is { } color ? Dim(Calm.Of(color)) : default);

    /// <summary>A picture's ground as the deep colour of a curtain behind it, also where the picture is pale.</summary>
    public static readonly IValueConverter Curtain = new FuncValueConverter<object?, Color>(value => Deep(ColorOf(value)));

    /// <summary>A picture's ground as the deep ground of a card.</summary>
    public static readonly IValueConverter Lining = new FuncValueConverter<object?, IBrush?>(value => new ImmutableSolidColorBrush(Deep(ColorOf(value))));

    /// <summary>A tagged text without its tags.</summary>
    public static readonly IValueConverter Plain = new FuncValueConverter<string?, string>(
        text => string.Concat(Markup.Read(text).Select(piece => piece.Sprite is null ? piece.Text : "")).Trim());

    /// <summary>Facts that stand between upright lines, one below the other.</summary>
    public static readonly IValueConverter Lines = new FuncValueConverter<string?, string?>(text => text?.Replace(" | ", "\n"));

    /// <summary>Facts that stand between upright lines, on one line with dots, as a row's second line has them.</summary>
    public static readonly IValueConverter Dots = new FuncValueConverter<string?, string?>(text => text?.Replace(" | ", " • "));

    /// <summary>A post with its hashtags, mentions and the player's name in colour.</summary>
    public static readonly IValueConverter Tagged = new FuncValueConverter<string?, string?>(TextFormatter.FormatPost);

    /// <summary>The act that a tag names.</summary>
    public static readonly IValueConverter Untagged = new FuncValueConverter<string?, string?>(tag => tag?.TrimStart('@'));

    /// <summary>A figure as it stands in a column, where "none" is a dash.</summary>
    public static readonly IValueConverter Figure = new FuncValueConverter<object?, string>(
        value => value?.ToString() is { } text and not ("" or "N/A" or "None" or "-") ? text : "–");

    /// <summary>A state's colour; the usual one has none and is grey.</summary>
    public static readonly IValueConverter OrGrey = new FuncValueConverter<IBrush?, IBrush?>(hue => hue ?? Look.Brush("Muted"));

    /// <summary>A count with two digits at most: "99+".</summary>
    public static readonly IValueConverter Short = new FuncValueConverter<int, string>(count => count > 99 ? "99+" : $"{count}");

    /// <summary>Where somebody stands on a stage who comes nearer, the closer they are: from 0 to 100.</summary>
    public static readonly IValueConverter Near = new FuncValueConverter<double, double?>(closeness => Math.Round(closeness / 10) * 6 - 40);

    /// <summary>How many there are as the last one's index.</summary>
    public static readonly IValueConverter Last = new FuncValueConverter<int, double>(count => Math.Max(count - 1, 0));

    /// <summary>How high a step stands in a row that rises, by its place from 0.</summary>
    public static readonly IValueConverter Rising = new FuncValueConverter<int, double>(step => 8 + 3 * step);

    /// <summary>The corner of the focus ring, which lies 4 outside its control.</summary>
    public static readonly IValueConverter Ring = new FuncValueConverter<CornerRadius, CornerRadius>(corner => new CornerRadius(corner.TopLeft + 4));

    /// <summary>The light on a row whose text begins at its edge reaches a little beyond.</summary>
    public static readonly IValueConverter Beyond = new FuncValueConverter<Thickness, Thickness>(padding => padding.Left > 0 ? default : new Thickness(-8, 0));

    /// <summary>A picture's ground, or a colour's text.</summary>
    private static Color? ColorOf(object? value) => value is ISolidColorBrush brush ? brush.Color
        : Color.TryParse(value as string, out var color) ? color
        : null;

    public static Color ColorOf(Rgba color) =>
        Calm.Of(new(Byte(color.A), Byte(color.R), Byte(color.G), Byte(color.B)));

    private static IBrush BrushOf(Paint paint)
    {
        if (paint.IsSolid)
            return new ImmutableSolidColorBrush(ColorOf(paint.Color));
        var (y, x) = Math.SinCos(paint.Angle * Math.PI / 180);
        return new ImmutableLinearGradientBrush([.. paint.Stops.Select(stop => new ImmutableGradientStop(stop.At, ColorOf(stop.Color)))],
            startPoint: new RelativePoint(0.5 - x / 2, 0.5 - y / 2, RelativeUnit.Relative),
            endPoint: new RelativePoint(0.5 + x / 2, 0.5 + y / 2, RelativeUnit.Relative));
    }

    private static Color Deep(Color? ground) =>
        ground?.ToHsv() is { } own ? new HsvColor(1, own.H, Math.Min(own.S * 2.6, 0.78), Math.Min(own.V, 0.42)).ToRgb() : default;

    private static Color Dim(Color light)
    {
        var (ink, part) = (Look.Color("Ink"), 0.3);
        return Color.FromRgb(Mix(ink.R, light.R), Mix(ink.G, light.G), Mix(ink.B, light.B));

        byte Mix(byte from, byte to) => (byte)(from + (to - from) * part);
    }

    private static byte Byte(float part) => (byte)Math.Round(Math.Clamp(part, 0, 1) * 255);

    private static bool IsNothing(object? value) => value is null or "" or 0 or false;
}
