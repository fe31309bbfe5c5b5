using System.ComponentModel;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>
/// Draws the canvas layer: the screens on the canvas, and popups in their order. Popups that were opened while the
/// markup layer was in front belong above it, so they have a panel of their own.
/// </summary>
internal sealed class LegacyLayer
{
    private readonly Dictionary<UiElement, ElementHost> hosts = [];
    private readonly Panel screens = new();
    private readonly Panel popups = new();

    public LegacyLayer() => Below.Children.AddRange([screens, popups]);

    public Panel Below { get; } = new();
    public Panel Above { get; } = new();

    /// <summary>Begins to follow the game's scene.</summary>
    public void Attach(SceneObject canvas)
    {
        canvas.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(SceneObject.Children))
                ShowScreens(canvas);
        };
        Popups.Changed += ShowPopups;
        ShowScreens(canvas);
        ShowPopups();
    }

    private void ShowScreens(SceneObject canvas)
    {
        foreach (var element in canvas.Children.OfType<UiElement>().Where(element => element is not UiPopup && !hosts.ContainsKey(element)))
        {
            if (element.Below<SceneComponent>(inactiveToo: true).Where(part => part.Object == element && ViewFinder.Find(part.GetType()) is not null).ToArray() is { Length: > 0 } parts)
                screens.Children.Add(hosts[element] = new ElementHost(element, parts, isDialog: false));
        }
    }

    private void ShowPopups()
    {
        var open = Popups.Open;
        foreach (var gone in hosts.Keys.OfType<UiPopup>().Except(open).ToArray())
        {
            (hosts[gone].Parent as Panel)?.Children.Remove(hosts[gone]);
            hosts[gone].Leave();
            hosts.Remove(gone);
        }
        // One that changes its side leaves the other first.
        foreach (var (popup, host) in hosts)
        {
            if (popup is UiPopup { AboveMarkup: var isAbove } && host.Parent is Panel from && from != (isAbove ? Above : popups))
                from.Children.Remove(host);
        }

        foreach (var panel in new[] { popups, Above })
            Arrange(panel, open.Where(popup => popup.AboveMarkup == (panel == Above)));
        Below.RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
    }

    private void Arrange(Panel panel, IEnumerable<UiPopup> popups)
    {
        var order = popups.Select(Host).ToArray();
        if (panel.Children.SequenceEqual(order))
            return;
        panel.Children.Clear();
        panel.Children.AddRange(order);
    }

    private Control Host(UiPopup popup)
    {
        if (!hosts.TryGetValue(popup, out var host))
            hosts[popup] = host = new ElementHost(popup, [popup.Screen], isDialog: true);
        return host;
    }
}

/// <summary>One view or popup of the canvas layer, as present as its element is. Its controls exist once it has been shown.</summary>
internal sealed class ElementHost : Panel
{
    private readonly UiElement element;
    private readonly SceneComponent[] parts;
    private readonly bool isDialog;

    public ElementHost(UiElement element, SceneComponent[] parts, bool isDialog)
    {
        (this.element, this.parts, this.isDialog) = (element, parts, isDialog);
        element.PropertyChanged += Follow;
        Follow();
    }

    /// <summary>A closed screen may be known to the game for long; its controls and pictures needn't stay.</summary>
    public void Leave()
    {
        element.PropertyChanged -= Follow;
        Children.Clear();
    }

    private void Follow(object? sender, PropertyChangedEventArgs change)
    {
        if (change.PropertyName is nameof(UiElement.Presence) or nameof(SceneObject.IsShown))
            Follow();
    }

    private void Follow()
    {
        var wasVisible = IsVisible;
        IsVisible = element.IsShown && element.Presence > 0;
        Opacity = element.Presence;
        IsHitTestVisible = element.Presence > 0.5;
        RenderTransform = element.Presence < 1 ? new TranslateTransform(0, 16 * (1 - element.Presence)) : null;
        if (IsVisible && Children.Count == 0)
            Children.AddRange(parts.Select(part => new Slot { IsDialog = isDialog, Model = part }));
        if (IsVisible != wasVisible)
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
    }
}
