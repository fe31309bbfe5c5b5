using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;
using Avalonia.Threading;

namespace KEL.Desktop;

/// <summary>Brings its place on the page into sight, once for every time that it is wanted.</summary>
public sealed class Reveal : Control
{
    /// <summary>Lists fade at their edges.</summary>
    private static readonly Thickness air = new(0, 32);

    public static readonly StyledProperty<bool> IsWantedProperty =
        AvaloniaProperty.Register<Reveal, bool>(nameof(IsWanted), defaultBindingMode: BindingMode.TwoWay);

    public bool IsWanted { get => GetValue(IsWantedProperty); set => SetValue(IsWantedProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == IsWantedProperty && IsWanted)
            Show();
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        if (IsWanted)
            Show();
    }

    /// <summary>Only what has been laid out has a place.</summary>
    private void Show() => Dispatcher.UIThread.Post(() =>
    {
        if (!IsWanted || TopLevel.GetTopLevel(this) is null)
            return;
        var place = (Control?)Parent ?? this;
        place.BringIntoView(new Rect(place.Bounds.Size).Inflate(air));
        IsWanted = false;
    }, DispatcherPriority.Background);
}
