namespace KEL.Engine;

/// <summary>One instance of a popup template. Hiding it destroys it.</summary>
public sealed class UiPopup : UiElement
{
    private enum Phase { Hidden, Coming, Visible, Going }

    private Phase phase;
    private UiPopup? below;

    internal UiPopup(string template, string objectName, SceneObject? parent) : base(objectName, parent)
    {
        Template = template;
        Presence = 0;
    }

    /// <summary>The name it is registered under.</summary>
    public string Template { get; }

    /// <summary>The template's own component, which the view binds to.</summary>
    public SceneComponent Screen { get; internal set; } = null!;

    /// <summary>Shown while the markup layer was in front, or over such a popup: it lies above that layer and takes input.</summary>
    public bool AboveMarkup
    {
        get;
        set
        {
            if (Change(ref field, value) && phase != Phase.Hidden)
                Popups.Sort();
        }
    }

    /// <summary>The sorting layer.</summary>
    public string Layer
    {
        get;
        set
        {
            if (Change(ref field, value) && phase != Phase.Hidden)
                Popups.Sort();
        }
    } = "Foreground";

    /// <summary>Fully shown.</summary>
    public bool IsVisible => phase == Phase.Visible;

    public bool IsHidden => phase == Phase.Hidden;

    /// <summary>Its layer's height, but never below the popup that was on top when it was shown.</summary>
    internal int Height => Math.Max(Popups.Height(Layer), Floor);

    private int Floor => below switch
    {
        null => -1,
        { IsHighest: true } => below.Floor,
        _ => below.Height,
    };

    /// <summary>A message, which stays above all screens.</summary>
    public bool IsHighest => Popups.IsHighest(Layer);

    /// <summary>Sets the labels in their order, captions of buttons included. The rest keep theirs.</summary>
    public void SetTexts(params string[] texts)
    {
        var labels = Below<UiElement>(inactiveToo: true)
            .Where(static element => element is UiText || element is UiButton && !element.Below<UiText>(true).Any());
        foreach (var (label, text) in labels.Zip(texts).ToArray())
        {
            if (label is UiText line)
                line.Text = text;
            else if (label is UiButton button)
                button.Text = text;
        }
    }

    /// <summary>Adds to each button, in their order, what happens after its own action.</summary>
    public void SetEvents(params UiEvent?[] clicks)
    {
        foreach (var (button, click) in Below<UiButton>(inactiveToo: true).Zip(clicks).ToArray())
        {
            if (click is not null)
                button.Clicked.Add(click.Raise);
        }
    }

    public void Show()
    {
        if (phase is Phase.Coming or Phase.Visible || !IsAlive)
            return;
        if (phase == Phase.Hidden)
        {
            below = Popups.Open.LastOrDefault(static popup => !popup.IsHighest);
            AboveMarkup = Machine.Markup.Enabled || below is { AboveMarkup: true };
            Popups.Add(this);
        }
        Enter(Phase.Coming);
        Fading.Start(this, true, () => Enter(Phase.Visible));
    }

    /// <summary>Shows it after those queued before it have closed.</summary>
    public void ShowFromQueue(string queue = "Default") => Popups.Queue(this, queue);

    public void Hide(bool instantly = false)
    {
        if (instantly || phase == Phase.Hidden)
        {
            Presence = 0;
            Gone();
            return;
        }
        if (phase != Phase.Going)
        {
            Enter(Phase.Going);
            Fading.Start(this, false, Gone);
        }
    }

    protected override void Dying()
    {
        Fading.Stop(this);
        phase = Phase.Hidden;
        Popups.Remove(this);
    }

    private void Gone()
    {
        Fading.Stop(this);
        Enter(Phase.Hidden);
        Destroy();
    }

    private void Enter(Phase next)
    {
        phase = next;
        Notify(nameof(IsVisible));
        Notify(nameof(IsHidden));
    }
}
