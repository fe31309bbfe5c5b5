namespace KEL.Desktop;

using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

/// <summary>
/// Draws the canvas layer: the views that code switches between, and popups in their order. Popups that were opened
/// while the markup layer was in front belong above it, so they have a panel of their own.
/// </summary>
internal sealed class LegacyLayer
{
    private readonly Dictionary<UiElement, Control> _hosts = [];

    public LegacyLayer()
    {
        Popups.Changed += ShowPopups;
        Views.Changed += ShowViews;
    }

    public Panel Below { get; } = new();
    public Panel Above { get; } = new();

    private Panel ViewsPanel { get; } = new();
    private Panel PopupsPanel { get; } = new();

    public void Attach()
    {
        Below.Children.Add(ViewsPanel);
        Below.Children.Add(PopupsPanel);
        ShowViews();
        ShowPopups();
    }

    private void ShowViews()
    {
        foreach (var view in Views.All.Where(view => !_hosts.ContainsKey(view)))
            if (view.Below<SceneComponent>(inactiveToo: true).FirstOrDefault(part => part.Object == view && ViewFinder.Find(part.GetType()) is not null) is { } screen)
                ViewsPanel.Children.Add(_hosts[view] = new ElementHost(view, screen, isDialog: false));
    }

    private void ShowPopups()
    {
        var open = Popups.Open;
        foreach (var gone in _hosts.Keys.OfType<UiPopup>().Except(open).ToArray())
        {
            (_hosts[gone].Parent as Panel)?.Children.Remove(_hosts[gone]);
            _hosts.Remove(gone);
        }
        foreach (var panel in new[] { PopupsPanel, Above })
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
            _hosts[popup] = host = new ElementHost(popup, popup.Screen, isDialog: true);
        return host;
    }
}

/// <summary>One view or popup of the canvas layer, as present as its element is. Its controls exist once it has been shown.</summary>
internal sealed class ElementHost : Panel
{
    private readonly UiElement _element;
    private readonly SceneComponent _screen;
    private readonly bool _isDialog;

    public ElementHost(UiElement element, SceneComponent screen, bool isDialog)
    {
        (_element, _screen, _isDialog) = (element, screen, isDialog);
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
            Children.Add(new Slot { IsDialog = _isDialog, Model = _screen });
    }
}
