namespace KEL.Desktop;

using Avalonia;

/// <summary>The player has come to see whoever decides at a label: their own, unless another is named.</summary>
public sealed class LabelVisit : Stage
{
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<LabelVisit, string?>(nameof(Label));

    public LabelVisit()
    {
        (Place, Step, Label, IsAlone) = ("acquaintance", "label", Attributes.recordLabel, true);
        Classes.Add("beside");
        Parts.Add(new Actor { Who = "visitor", Person = GameManager.playerName, Gender = Attributes.gender });
        Parts.Add(new Actor { Who = "contact", [!Actor.PersonProperty] = this[!LabelProperty] });
    }

    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }
}
