using Avalonia;

namespace KEL.Desktop;

/// <summary>The player as the feed knows them: the picture they have chosen, else their own face.</summary>
public sealed class PlayerFace : SquarePictureView
{
    public static readonly StyledProperty<string?> ChosenProperty = AvaloniaProperty.Register<PlayerFace, string?>(nameof(Chosen));

    /// <summary>To be bound where the picture may change while it is seen.</summary>
    public string? Chosen { get => GetValue(ChosenProperty); set => SetValue(ChosenProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == ChosenProperty)
            Renew();
    }

    protected override Subject? GetSubject()
    {
        return FeedText.OwnPicture is { } file && OwnPicture.Of(file) is { } own
            ? Own(own)
            : Portrait(ActOf(GameManager.bandName, null, 0, null));
    }
}
