using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>A row of a long list has no caption of its own: screen readers say what stands in it.</summary>
internal static class Voice
{
    public static void Give() =>
        InputElement.GotFocusEvent.AddClassHandler<ListBoxItem>((row, _) => AutomationProperties.SetName(row, string.Join(", ", Texts(row))));

    private static IEnumerable<string> Texts(ListBoxItem row) =>
        from block in row.GetVisualDescendants().OfType<TextBlock>()
        where block is not Icon && block.IsEffectivelyVisible
        let text = block.Text ?? block.Inlines?.Text
        where text is { Length: > 0 }
        select text;
}
