using System.Globalization;

namespace KEL;

/// <summary>One skill of the points panel: its value, and a button to either side.</summary>
public sealed class SkillRow : UiElement
{
    public SkillRow(string skill, SceneObject panel) : base(skill, panel)
    {
        VarLabel = new UiText("VarLabel", this) { Text = skill };
        VarValue = new UiText("VarValue", this) { Text = "0" };
        Minus = new UiButton("Minus", this);
        Plus = new UiButton("Plus", this);
    }

    public UiText VarLabel { get; }
    public UiText VarValue { get; }
    public UiButton Minus { get; }
    public UiButton Plus { get; }

    /// <summary>Points can be taken back down to here.</summary>
    public int Floor { get; private set; }

    public int Value
    {
        get => int.TryParse(VarValue.Text, CultureInfo.InvariantCulture, out var value) ? value : 0;
        set => VarValue.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    public void Fill(int value, bool shown)
    {
        Value = Floor = value;
        Active = shown;
    }
}
