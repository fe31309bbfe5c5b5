using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;

namespace KEL.Desktop;

/// <summary>A list to choose from: whatever was scrolled in it before, it opens at what is chosen, or at its beginning.</summary>
public class ChoiceBox : ListBox
{
    protected override Type StyleKeyOverride => typeof(ListBox);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == ItemsSourceProperty && ItemsSource is not null)
            Dispatcher.UIThread.Post(Begin, DispatcherPriority.Background);
    }

    private void Begin()
    {
        Scroll?.Offset = default;
        if (SelectedItem is { } chosen)
            ScrollIntoView(chosen);
    }
}
