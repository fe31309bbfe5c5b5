using Avalonia;

namespace KEL.Desktop;

/// <summary>The faces of an act or a person, the same as on their covers.</summary>
public sealed class PortraitView : SquarePictureView
{
    public static readonly StyledProperty<string?> ActProperty = AvaloniaProperty.Register<PortraitView, string?>(nameof(Act));
    public static readonly StyledProperty<string?> GenreProperty = AvaloniaProperty.Register<PortraitView, string?>(nameof(Genre));
    public static readonly StyledProperty<int> MembersProperty = AvaloniaProperty.Register<PortraitView, int>(nameof(Members));
    public static readonly StyledProperty<string?> GendersProperty = AvaloniaProperty.Register<PortraitView, string?>(nameof(Genders));

    public static readonly StyledProperty<string?> PhotoProperty = AvaloniaProperty.Register<PortraitView, string?>(nameof(Photo));

    public PortraitView() => this.WhileOpen(() => snapper.FaceTaken += Renew, () => snapper.FaceTaken -= Renew);

    public string? Act { get => GetValue(ActProperty); set => SetValue(ActProperty, value); }
    public string? Genre { get => GetValue(GenreProperty); set => SetValue(GenreProperty, value); }
    /// <summary>How many they are; 0 = as the career knows it.</summary>
    public int Members { get => GetValue(MembersProperty); set => SetValue(MembersProperty, value); }

    /// <summary>What is known of the members, in order: "Female", "Male,Female" ...</summary>
    public string? Genders { get => GetValue(GendersProperty); set => SetValue(GendersProperty, value); }

    /// <summary>The file of the face that a career has while it isn't open. The running one's own is known.</summary>
    public string? Photo { get => GetValue(PhotoProperty); set => SetValue(PhotoProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property.OwnerType == typeof(PortraitView))
            Renew();
    }

    protected override Subject? GetSubject()
    {
        if (Fetched() is { } fetched)
            return fetched;
        if (string.IsNullOrWhiteSpace(Act))
            return null;
        var act = ActOf(Act, Genre, Members, Genders);
        return Portrait(act, Photo);
    }
}
