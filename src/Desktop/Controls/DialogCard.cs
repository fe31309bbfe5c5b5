namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;

/// <summary>A message or question; its buttons stand side by side, the one that acts at the right.</summary>
public class DialogCard : ContentControl
{
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<DialogCard, string?>(nameof(Title));
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<DialogCard, string?>(nameof(Text));
    public static readonly StyledProperty<object?> ButtonsProperty = AvaloniaProperty.Register<DialogCard, object?>(nameof(Buttons));

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public object? Buttons { get => GetValue(ButtonsProperty); set => SetValue(ButtonsProperty, value); }
}
