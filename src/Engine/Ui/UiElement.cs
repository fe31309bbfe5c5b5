using System.Numerics;

namespace KEL.Engine;

/// <summary>A part of a canvas screen. It knows what it holds; how it looks and where it stands is the view's.</summary>
public class UiElement(string name = "", SceneObject? parent = null) : SceneObject(name, parent)
{
    /// <summary>Set by the view after layout, zero before.</summary>
    public Vector2 Size { get; set => Change(ref field, value); }

    public Rgba Tint { get; set => Change(ref field, value); } = Rgba.White;

    /// <summary>How far a popup or view has faded in: 0 is gone, 1 is fully there.</summary>
    public float Presence { get; internal set => Change(ref field, value); } = 1;

    /// <summary>Fading out: it can't be pressed a second time on its way.</summary>
    public bool IsLeaving { get; internal set; }

    /// <summary>Whether a press gets through to it: shown, faded in, and no group above refuses input.</summary>
    public bool TakesPresses
    {
        get
        {
            if (!IsShown)
                return false;
            for (SceneObject? above = this; above is not null; above = above.Parent)
            {
                if (above is UiElement { Presence: 0 } or UiElement { IsLeaving: true } or UiGroup { TakesInput: false })
                    return false;
                // It lies above the markup layer, for which the groups further up are closed.
                if (above is UiPopup { AboveMarkup: true })
                    return true;
            }
            return true;
        }
    }
}

/// <summary>Transparency and input of a whole branch.</summary>
public class UiGroup(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    public float Alpha { get; set => Change(ref field, value); } = 1;

    /// <summary>Whether the elements below react.</summary>
    public bool TakesInput { get; set => Change(ref field, value); } = true;
}

/// <summary>A text with the tags of rich text left in.</summary>
public class UiText(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    public string Text { get; set => Change(ref field, value ?? ""); } = "";

    public Rgba Color { get; set => Change(ref field, value); } = Rgba.White;
}

public class UiImage(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    public Picture? Picture { get; set => Change(ref field, value); }

    /// <summary>Shown live in place of a picture.</summary>
    public Surface? Surface { get; set => Change(ref field, value); }

    /// <summary>The part that is drawn, 0 to 1.</summary>
    public float Fill { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>The name of a rare cover material or shadow, or nothing.</summary>
    public string Effect { get; set => Change(ref field, value ?? ""); } = "";
}
