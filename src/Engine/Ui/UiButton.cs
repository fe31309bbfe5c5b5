using System.Windows.Input;

namespace KEL.Engine;

/// <summary>Where a press leads: to the view registered under the same category and name.</summary>
public sealed record ButtonIdentity(string Category, string Name);

public class UiButton(string name = "", SceneObject? parent = null) : UiImage(name, parent), ICommand
{
    public string Text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>A button that isn't enabled stays visible and can't be pressed.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (Change(ref field, value))
                CanExecuteChanged?.Invoke(this, EventArgs.Empty);
        }
    } = true;

    public UiEvent Clicked { get; } = new();

    public ButtonIdentity? Identity { get; set => Change(ref field, value); }

    public event EventHandler? CanExecuteChanged;

    /// <summary>Presses the button as the player does; false when that isn't possible now.</summary>
    public bool Press()
    {
        if (!Enabled || !TakesPresses)
            return false;
        // A listener may lead the next press elsewhere.
        var leadsTo = Identity;
        OnPressed();
        Clicked.Raise();
        if (leadsTo is not null)
            Views.Follow(leadsTo, this);
        return true;
    }

    /// <summary>What the button itself does before its listeners hear of the press.</summary>
    protected virtual void OnPressed()
    {
    }

    bool ICommand.CanExecute(object? parameter) => Enabled;

    void ICommand.Execute(object? parameter) => Press();
}

public static class UiButtons
{
    /// <summary>A new button below this object that does one thing.</summary>
    public static UiButton AddButton(this SceneObject parent, string name, string text, Action click)
    {
        var button = new UiButton(name, parent) { Text = text };
        button.Clicked.Add(click);
        return button;
    }
}

/// <summary>A button that stays on or off. Of those with the same group object at most one is on.</summary>
public class UiToggle(string name = "", SceneObject? parent = null) : UiButton(name, parent)
{
    private bool isOn;

    public bool IsOn { get => isOn; set => Set(value); }

    public UiEvent<bool> Changed { get; } = new();

    public object? Group { get; set => Change(ref field, value); }

    public void Set(bool value, bool quietly = false)
    {
        if (!Change(ref isOn, value, nameof(IsOn)))
            return;
        if (value && Group is { } group)
        {
            foreach (var other in Scene.All<UiToggle>(inactiveToo: true).Where(toggle => toggle != this && Equals(toggle.Group, group)).ToArray())
                other.Set(false, quietly);
        }
        if (!quietly)
            Changed.Raise(value);
    }

    /// <summary>One of a group goes off only when another goes on.</summary>
    protected override void OnPressed() => IsOn = !IsOn || Group is not null;
}
