using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>Goes to the end of its page whenever something has been added there, as in a talk.</summary>
public sealed class LatestInSight : Control
{
    public static readonly StyledProperty<int> CountProperty = AvaloniaProperty.Register<LatestInSight, int>(nameof(Count));

    public int Count { get => GetValue(CountProperty); set => SetValue(CountProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == CountProperty)
            Dispatcher.UIThread.Post(() => this.FindAncestorOfType<ScrollViewer>()?.ScrollToEnd(), DispatcherPriority.Background);
    }
}
