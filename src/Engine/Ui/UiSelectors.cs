namespace KEL.Engine;

/// <summary>A selection among texts, with a notice when it changes.</summary>
public abstract class UiSelector(string name, SceneObject? parent) : UiElement(name, parent)
{
    private int selected;
    private bool isRefilled;

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            // A copy: callers fill one list again and again.
            field = [.. value];
            isRefilled = true;
            Notify();
            isRefilled = false;
            Set(selected, quietly: true);
            Notify(nameof(Selected));
            Notify(nameof(Caption));
        }
    } = [];

    public int Selected
    {
        get => selected;
        set
        {
            // A list on the screen lets go of its row when it is filled anew: nobody chose that.
            if (!isRefilled)
                Set(value);
        }
    }

    /// <summary>The selected option's text, empty for none.</summary>
    public string Caption => selected >= 0 && selected < Options.Count ? Options[selected] : "";

    public bool Enabled { get; set => Change(ref field, value); } = true;

    public UiEvent<int> Changed { get; } = new();

    public void Set(int value, bool quietly = false)
    {
        if (!Change(ref selected, Bound(value), nameof(Selected)))
            return;
        Notify(nameof(Caption));
        if (!quietly)
            Changed.Raise(selected);
    }

    protected abstract int Bound(int value);
}

/// <summary>A list that opens. -1 is nothing selected, which hides the caption.</summary>
public class UiDropDown(string name = "", SceneObject? parent = null) : UiSelector(name, parent)
{
    protected override int Bound(int value) => Math.Clamp(value, -1, Math.Max(0, Options.Count - 1));
}

/// <summary>One option at a time, with a step to either side that wraps round.</summary>
public class UiChoice(string name = "", SceneObject? parent = null) : UiSelector(name, parent)
{
    public void Next() => Step(1);

    public void Previous() => Step(-1);

    protected override int Bound(int value) => Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));

    private void Step(int by)
    {
        if (Options.Count > 0)
            Selected = (Selected + by + Options.Count) % Options.Count;
    }
}

public class UiSlider(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    private float current;

    public float Value { get => current; set => Set(value); }

    public float Min
    {
        get;
        set
        {
            if (Change(ref field, value))
                Set(current);
        }
    }

    public float Max
    {
        get;
        set
        {
            if (Change(ref field, value))
                Set(current);
        }
    } = 1;

    /// <summary>Whole numbers only.</summary>
    public bool Whole { get; set => Change(ref field, value); }

    public bool Enabled { get; set => Change(ref field, value); } = true;

    public UiEvent<float> Changed { get; } = new();

    public void Set(float value, bool quietly = false)
    {
        value = Math.Min(Math.Max(value, Min), Math.Max(Min, Max));
        if (Whole)
            value = MathF.Round(value);
        if (Change(ref current, value, nameof(Value)) && !quietly)
            Changed.Raise(value);
    }
}
