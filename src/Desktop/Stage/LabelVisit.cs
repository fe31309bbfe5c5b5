using Avalonia;

namespace KEL.Desktop;

/// <summary>The player has come to see whoever decides at a label: their own, unless another is named.</summary>
public sealed class LabelVisit : Stage
{
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<LabelVisit, string?>(nameof(Label));
    public static readonly StyledProperty<double> LikingProperty = AvaloniaProperty.Register<LabelVisit, double>(nameof(Liking));

    private readonly Actor contact;

    public LabelVisit()
    {
        (Place, Step, Label, Company, IsAlone) = ("acquaintance", "label", Attributes.recordLabel, Company.Together, true);
        Classes.Add("beside");
        contact = new Actor { Who = "contact", [!Actor.PersonProperty] = this[!LabelProperty] };
        Parts.AddRange([new Actor { Who = "visitor", Person = GameManager.playerName, Gender = Attributes.gender }, contact]);
        Parts.Add(In("logo", new LabelLogo { CornerRadius = new CornerRadius(14), [!LabelLogo.LabelProperty] = this[!LabelProperty] }));
    }

    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }

    /// <summary>What the label thinks of the player, up to 100: it is seen before it is read.</summary>
    public double Liking { get => GetValue(LikingProperty); set => SetValue(LikingProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == LikingProperty)
            contact.Pose = Liking switch { >= 75 => "thumbsUp", >= 50 => "Happy1", >= 25 => "curious", _ => "armsCrossed" };
    }
}
