/*
 * Stands in for a list without entries: it starts hidden, and UpdateEmptyState shows or hides it
 * by whether there are items.
 */
namespace KEL;

/// <summary>What a list shows while it is empty.</summary>
public sealed class EmptyStateHandler : UiElement
{
    public const string defaultMessage = "There is nothing here yet.";

    public EmptyStateHandler(SceneObject parent) : base("EmptyState", parent)
    {
        Active = false;
        emptyMessageText = new UiText(nameof(emptyMessageText), this);
    }

    public UiText emptyMessageText { get; }

    /// <summary>
    /// Only null brings the default message; an empty text is shown as it is.
    /// </summary>
    public void ShowEmpty(string? customMessage) => (emptyMessageText.Text, Active) = (customMessage ?? defaultMessage, true);

    public void HideEmpty() => Active = false;

    public void UpdateEmptyState(bool hasItems, string? customMessage)
    {
        if (hasItems)
            HideEmpty();
        else
            ShowEmpty(customMessage);
    }
}
