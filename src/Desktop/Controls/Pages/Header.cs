using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>The top line of a screen: the way back, its title, and at the right what it holds as content.</summary>
public class Header : ContentControl
{
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<Header, string?>(nameof(Title));
    public static readonly StyledProperty<ICommand?> BackProperty = AvaloniaProperty.Register<Header, ICommand?>(nameof(Back));

    /// <summary>Lies on a lit backdrop.</summary>
    public static readonly StyledProperty<bool> LitProperty = AvaloniaProperty.Register<Header, bool>(nameof(Lit));

    /// <summary>How far below its line the title stands, at the foot of a scene. It is larger there.</summary>
    public static readonly StyledProperty<double> LoweredProperty = HeaderPanel.LoweredProperty.AddOwner<Header>();

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public ICommand? Back { get => GetValue(BackProperty); set => SetValue(BackProperty, value); }
    public bool Lit { get => GetValue(LitProperty); set => SetValue(LitProperty, value); }
    public double Lowered { get => GetValue(LoweredProperty); set => SetValue(LoweredProperty, value); }
}
