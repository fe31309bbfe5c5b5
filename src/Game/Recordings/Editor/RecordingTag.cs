/*
 * Holds one word that can be selected; a press only calls the toggle delegate, and the owner
 * answers through Select, so the rules about limits stay with the owner.
 */
namespace KEL;

/// <summary>One word about how a recording is to sound.</summary>
public sealed class RecordingTag : Observable
{
    public RecordingTag(string label, Action<RecordingTag> toggle)
    {
        Label = label;
        ToggleCommand = new DelegateCommand(() => toggle(this));
    }

    public string Label { get; }
    public bool IsSelected { get; private set; }
    public DelegateCommand ToggleCommand { get; }

    public void Select(bool selected)
    {
        IsSelected = selected;
        Notify(nameof(IsSelected));
    }
}
