/*
 * Holds a glyph, a hue and a size for a control template, and picks a hue from a fixed row by the
 * tile's place in its list each time it enters the visual tree.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Data;
using Avalonia.Media;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>An icon on its colour. Where none is given it takes one by its place in the list, so that neighbours differ.</summary>
public class Tile : TemplatedControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<Tile, string?>(nameof(Glyph));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Tile, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<double> SizeProperty = AvaloniaProperty.Register<Tile, double>(nameof(Size), 44);

    private static readonly string[] hues = ["Violet", "Rose", "Orange", "Teal", "Blue", "Purple"];

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public double Size { get => GetValue(SizeProperty); set => SetValue(SizeProperty, value); }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        // Style priority lets a Hue set locally win. Place 8 gives 8 % 6 = 2, "Orange".
        SetValue(HueProperty, Look.Brush(hues[Place % hues.Length]), BindingPriority.Style);
    }

    /// <summary>
    /// Climbs to the ancestor that sits directly in the list's panel, since only that one is a
    /// container with an index. Outside a list, or without an index, it is 0.
    /// </summary>
    private int Place =>
        this.FindAncestorOfType<ItemsControl>() is { } list
        && this.GetVisualAncestors().OfType<Control>().FirstOrDefault(above => above.GetVisualParent() == list.ItemsPanelRoot) is { } row
            ? Math.Max(list.IndexFromContainer(row), 0) : 0;
}
