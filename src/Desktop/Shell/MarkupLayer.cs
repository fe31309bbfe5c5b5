/*
 * Shows the view that ViewFinder finds for the data context and plays animations on it by resource
 * key and control name. A new data context replaces both this view and the one in AboveAll. Begin
 * records a cancellation source for each pair of storyboard and element, which Stop uses to end
 * that run.
 */
using Avalonia.Animation;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Draws the markup layer: the view of the root view model, shown while that layer is in front.</summary>
internal sealed class MarkupLayer : Decorator, IMarkupLayer
{
    private readonly Dictionary<(string, string), CancellationTokenSource> running = [];

    public MarkupLayer() => IsVisible = false;

    /// <summary>What the player must see whichever layer is in front: toasts, and that the game is busy.</summary>
    public Decorator AboveAll { get; } = new();

    public bool Enabled
    {
        get => IsVisible;
        set
        {
            // Set before the event, so that handlers read the new state; the event is raised even
            // if the value is unchanged.
            IsVisible = value;
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        }
    }

    public bool HasStoryboard(string key) => this.FindResource(key) is Animation;

    public bool HasElement(string name) => Element(name) is not null;

    public void Begin(string storyboard, string element)
    {
        // Must come before the new entry overwrites the old source, or the earlier run could no
        // longer be cancelled.
        Stop(storyboard, element);
        // An empty element name means the whole view.
        if (this.FindResource(storyboard) is not Animation animation || (element == "" ? Child : Element(element)) is not { } target)
            return;
        var running = this.running[(storyboard, element)] = new CancellationTokenSource();
        _ = animation.RunAsync(target, running.Token);
    }

    public void Stop(string storyboard, string element)
    {
        if (this.running.Remove((storyboard, element), out var running))
            running.Cancel();
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        Child = DataContext is null ? null : ViewFinder.For(DataContext);
        AboveAll.Child = DataContext is null ? null : ViewFinder.Named("AboveAllView", DataContext);
    }

    private Control? Element(string name) => this.GetVisualDescendants().OfType<Control>().FirstOrDefault(control => control.Name == name);
}
