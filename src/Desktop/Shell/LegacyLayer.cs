namespace KEL.Desktop;

using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

/// <summary>
/// Draws the canvas layer: the screens on the canvas, and popups in their order. Popups that were opened while the
/// markup layer was in front belong above it, so they have a panel of their own.
/// </summary>
internal sealed class LegacyLayer
{
    private readonly Dictionary<UiElement, Control> _hosts = [];
    private readonly Panel _screens = new();
    private readonly Panel _popups = new();

    public LegacyLayer() => Below.Children.AddRange([_screens, _popups]);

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
        foreach (var element in canvas.Children.OfType<UiElement>().Where(element => element is not UiPopup && !_hosts.ContainsKey(element)))
            if (element.Below<SceneComponent>(inactiveToo: true).Where(part => part.Object == element && ViewFinder.Find(part.GetType()) is not null).ToArray() is { Length: > 0 } parts)
                _screens.Children.Add(_hosts[element] = new ElementHost(element, parts, isDialog: false));
    }

    private void ShowPopups()
    {
        var open = Popups.Open;
        foreach (var gone in _hosts.Keys.OfType<UiPopup>().Except(open).ToArray())
        {
            (_hosts[gone].Parent as Panel)?.Children.Remove(_hosts[gone]);
            _hosts.Remove(gone);
        }
        foreach (var panel in new[] { _popups, Above })
            Arrange(panel, open.Where(popup => popup.AboveMarkup == (panel == Above)));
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
        if (!_hosts.TryGetValue(popup, out var host))
            _hosts[popup] = host = new ElementHost(popup, [popup.Screen], isDialog: true);
        return host;
    }
}

/// <summary>One view or popup of the canvas layer, as present as its element is. Its controls exist once it has been shown.</summary>
internal sealed class ElementHost : Panel
{
    private readonly UiElement _element;
    private readonly SceneComponent[] _parts;
    private readonly bool _isDialog;

    public ElementHost(UiElement element, SceneComponent[] parts, bool isDialog)
    {
        (_element, _parts, _isDialog) = (element, parts, isDialog);
        element.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName is nameof(UiElement.Presence) or nameof(SceneObject.IsShown))
                Follow();
        };
        Follow();
    }

    private void Follow()
    {
        IsVisible = _element.IsShown && _element.Presence > 0;
        Opacity = _element.Presence;
        IsHitTestVisible = _element.Presence > 0.5;
        RenderTransform = _element.Presence < 1 ? new TranslateTransform(0, 16 * (1 - _element.Presence)) : null;
        if (IsVisible && Children.Count == 0)
            Children.AddRange(_parts.Select(part => new Slot { IsDialog = _isDialog, Model = part }));
    }
}
