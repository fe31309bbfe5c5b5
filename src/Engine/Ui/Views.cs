namespace KEL.Engine;

/// <summary>The legacy screens that code switches between, by category and name.</summary>
public static class Views
{
    private sealed class View(UiElement element)
    {
        public UiElement Element => element;
        public bool IsComing { get; set; }
        public bool IsHidden => !IsComing && element.Presence == 0;
    }

    private static readonly Dictionary<ButtonIdentity, View> known = [];

    /// <summary>Registers a view, hidden until it is shown. One element may have several names.</summary>
    public static void Register(string category, string name, UiElement view)
    {
        view.Presence = 0;
        known[new ButtonIdentity(category, name)] = known.Values.FirstOrDefault(known => known.Element == view) ?? new View(view);
    }

    public static void Show(string category, string name) => Fade(Find(category, name), true);

    public static void Hide(string category, string name) => Fade(Find(category, name), false);

    /// <summary>Whether the view has gone completely. One that nobody registered is hidden.</summary>
    public static bool IsHidden(string category, string name) => Find(category, name)?.IsHidden ?? true;

    /// <summary>Goes where a pressed button leads: shows that view and hides the one the button lies in.</summary>
    internal static void Follow(ButtonIdentity identity, UiButton button)
    {
        if (Find(identity.Category, identity.Name) is not { } target)
            return;
        for (SceneObject? above = button; above is not null; above = above.Parent)
        {
            if (known.Values.FirstOrDefault(view => view.Element == above) is { } from && from != target)
            {
                Fade(from, false);
                break;
            }
        }
        Fade(target, true);
    }

    internal static void Reset() => known.Clear();

    private static View? Find(string category, string name) =>
        known.TryGetValue(new ButtonIdentity(category, name), out var view) && view.Element.IsAlive ? view : null;

    private static void Fade(View? view, bool show)
    {
        if (view is null || view.IsComing == show)
            return;
        view.IsComing = show;
        Fading.Start(view.Element, show, static () => { });
    }
}
