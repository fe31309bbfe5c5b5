using Avalonia;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>The rehearsal room with the band at its instruments. Whose page is open stands in front.</summary>
public sealed class BandRoom : Stage
{
    public static readonly StyledProperty<IReadOnlyList<SceneObject>?> MembersProperty =
        AvaloniaProperty.Register<BandRoom, IReadOnlyList<SceneObject>?>(nameof(Members));
    public static readonly StyledProperty<string?> FrontProperty = AvaloniaProperty.Register<BandRoom, string?>(nameof(Front));

    // Nobody else is there until the band is known.
    public BandRoom() => (Place, Company, People) = ("band-room", Company.Playing, []);

    /// <summary>The panels of the band's members: the room changes with them.</summary>
    public IReadOnlyList<SceneObject>? Members { get => GetValue(MembersProperty); set => SetValue(MembersProperty, value); }

    /// <summary>The name of the one who has stepped forward.</summary>
    public string? Front { get => GetValue(FrontProperty); set => SetValue(FrontProperty, value); }

    protected internal override string? InFront => string.IsNullOrEmpty(Front) ? null : Front;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != MembersProperty && change.Property != FrontProperty)
            return;
        Step = InFront is not null ? "member" : Members?.Count == 1 ? "alone" : "";
        Build();
    }
}
