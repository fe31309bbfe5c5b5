namespace KEL;

/// <summary>Posts, replies or comments of the popup "Vedizav2".</summary>
public sealed class VedizaAdapterv2(string name, SceneObject parent) : UiElement(name, parent)
{
    [Later] public void RetrieveDataAndUpdate(bool isPlayerPost) { }
    [Later] public void FetchPlayerReplies() { }
    [Later] public void FetchCommentsForPost(string vedizaId) { }
}
