using System.Text.RegularExpressions;
using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>What a machine can tell about a screen: that a text is cut or lies on another, a control is out of reach, or a figure was never made for people.</summary>
internal static partial class Faults
{
    /// <summary>Letters reach over the line that holds them, and never fill it.</summary>
    private const double Air = 0.25;

    /// <param name="of">The screen in front.</param>
    /// <param name="names">May be as long as they like, and end in dots.</param>
    public static IEnumerable<string> Of(Control of, Window window, IReadOnlyCollection<string> names)
    {
        var texts = of.GetVisualDescendants().OfType<TextBlock>()
            .Where(text => text.IsEffectivelyVisible && IsOpaque(text) && !string.IsNullOrWhiteSpace(TextOf(text)))
            .Select(text => (Text: text, Place: LettersOf(text, window))).Where(each => each.Place is { Width: > 2, Height: > 2 }).ToList();
        foreach (var (text, _) in texts)
        {
            if (IsCut(text) && !TextOf(text).StartsWith('@') && !names.Any(TextOf(text).Contains))
                yield return $"cut: {TextOf(text)}";
            if (Raw().IsMatch(TextOf(text)))
                yield return $"raw: {TextOf(text)}";
        }
        for (var i = 0; i < texts.Count; i++)
        {
            for (var j = i + 1; j < texts.Count; j++)
            {
                if (texts[i].Place.Intersect(texts[j].Place) is { Width: > 3, Height: > 3 })
                    yield return $"over each other: {TextOf(texts[i].Text)} | {TextOf(texts[j].Text)}";
            }
        }
        foreach (var button in of.GetVisualDescendants().OfType<Button>()
            .Where(button => button.IsEffectivelyVisible && IsOpaque(button) && button.Bounds.Width > 0 && !CanScroll(button)))
        {
            var place = button.GetTransformedBounds() is { } bounds ? bounds.Bounds.TransformToAABB(bounds.Transform) : default;
            if (place.Left < -1 || place.Top < -1 || place.Right > window.ClientSize.Width + 1 || place.Bottom > window.ClientSize.Height + 1)
                yield return $"outside: {button.Content ?? button.Name ?? button.GetType().Name} at {place}";
        }
    }

    private static string TextOf(TextBlock text) => text.Text ?? text.Inlines?.Text ?? "";

    /// <summary>Where letters are seen; nothing of what is scrolled away or lies under something else.</summary>
    private static Rect LettersOf(TextBlock text, Window window)
    {
        if (text.GetTransformedBounds() is not { } bounds)
            return default;
        var layout = text.TextLayout;
        var left = text.TextAlignment switch
        {
            Avalonia.Media.TextAlignment.Center => (text.Bounds.Width - layout.Width) / 2,
            Avalonia.Media.TextAlignment.Right => text.Bounds.Width - layout.Width,
            _ => text.Padding.Left
        };
        var line = layout.TextLines.Count == 0 ? 0 : layout.TextLines[0].Height;
        var letters = new Rect(left, text.Padding.Top + line * Air, layout.Width, Math.Max(layout.Height - 2 * line * Air, 0));
        return letters.TransformToAABB(bounds.Transform).Intersect(bounds.Clip);
    }

    private static bool IsOpaque(Visual part) => part.GetSelfAndVisualAncestors().All(each => each.Opacity > 0.05);

    private static bool CanScroll(Visual part) => part.FindAncestorOfType<ScrollViewer>() is not null;

    private static bool IsCut(TextBlock block) => block.TextLayout.TextLines.Any(line => line.HasCollapsed
        || line.WidthIncludingTrailingWhitespace > block.Bounds.Width + block.Bounds.Width * 0.02 + 1 && block.ClipToBounds);

    /// <summary>A fraction that nobody rounded, the result of a division by nothing, a type's name, a place that nothing filled.</summary>
    [GeneratedRegex(@"\d\.\d{3,}|\bNaN\b|∞|Infinity|\bKEL\.|\{\d|\[[a-z]\w+\]")]
    private static partial Regex Raw();
}
