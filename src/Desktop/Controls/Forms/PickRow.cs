using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>A row of a form: name at the left, the choice at the right, and what a press does to it as a glyph.</summary>
public class PickRow : Button
{
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<PickRow, string?>(nameof(Label));
    public static readonly StyledProperty<string?> ValueProperty = AvaloniaProperty.Register<PickRow, string?>(nameof(Value));
    public static readonly StyledProperty<string?> NoteProperty = AvaloniaProperty.Register<PickRow, string?>(nameof(Note));
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<PickRow, string?>(nameof(Glyph), "chevron-right");

    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }
    public string? Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }

    /// <summary>What is to be said of the choice, in small letters below it.</summary>
    public string? Note { get => GetValue(NoteProperty); set => SetValue(NoteProperty, value); }

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
}
