namespace KEL;

/// <summary>The posts of the popup "VedizaUI", by the tab in front.</summary>
public sealed class VedizaAdapter(SceneObject parent) : UiElement("VedizaFeedList", parent)
{
    [Later] public void vedizaUpdate() { }

    /// <summary>Puts posts on top.</summary>
    [Later] public void OnDataRetrieved(IReadOnlyList<VedizaItemModel> items) { }
}
