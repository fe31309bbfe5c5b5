/*
 * Manages the profile picture of a platform, with a preview and the choice of showing the artist
 * in front. SetPlatform loads the stored picture and choice. Picking or removing a picture takes
 * effect on this platform at once, while SaveImage also stores the overlay choice and can copy the
 * picture to all platforms. ShowImage keeps the preview, imagePath and the Remove button in step,
 * and changes redraw an open platform page.
 */
namespace KEL;

/// <summary>The picture behind the player's profile, on one platform or on all.</summary>
[PopupTemplate("ChangeImageUI", Layer = "CreatePlaylist")]
public sealed class ChangeImageUI : SceneComponent
{
    private string platform = "";

    /// <summary>Empty while there is none.</summary>
    private string imagePath = "";

    public UiText PlatformLabel { get; private set; } = null!;
    public PreviewImage PreviewImage { get; private set; } = null!;

    /// <summary>The artist stands before the picture.</summary>
    public UiToggle OverlayCharacterToggle { get; private set; } = null!;

    public UiToggle ApplyAllToggle { get; private set; } = null!;
    public UiButton Pick { get; private set; } = null!;

    /// <summary>Back to the act's own colours.</summary>
    public UiButton Remove { get; private set; } = null!;

    public UiButton SaveButton { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <param name="tag">As <see cref="MarketPlatform.Tag"/>.</param>
    public void SetPlatform(string tag)
    {
        platform = tag;
        PlatformLabel.Text = "Change Image for " + tag;
        var image = PlatformPictures.Find(tag);
        // With no stored picture the artist is shown. Set quietly, since loading is no choice by
        // the player.
        OverlayCharacterToggle.Set(image?.OverlayCharacter ?? true, quietly: true);
        ShowImage(image?.FilePath);
    }

    /// <summary>What is picked counts at once; saving then adds the choices.</summary>
    public void PickNewImage() => PlatformPictures.Pick(platform, path =>
    {
        // The callback may run after this screen has been left; then nothing is saved or shown.
        if (!IsAlive)
            return;
        PlatformPictures.Save(platform, path, OverlayCharacterToggle.IsOn);
        ShowImage(path);
        Scene.First<PlatformPage>()?.OnOpenProfile();
    });

    public void SaveImage()
    {
        // With no picture to store, this platform's entry is removed, so an empty path is never
        // saved.
        if (imagePath == "")
        {
            PlatformPictures.Remove(platform);
        }
        else
        {
            foreach (var tag in ApplyAllToggle.IsOn ? Market.Platforms.Select(known => known.Tag) : [platform])
                PlatformPictures.Save(tag, imagePath, OverlayCharacterToggle.IsOn);
        }

        Scene.First<PlatformPage>()?.OnOpenProfile();
        Shell.Leave(this);
    }

    protected override void Created()
    {
        PlatformLabel = new UiText(nameof(PlatformLabel), Object);
        PreviewImage = new PreviewImage(Object);
        OverlayCharacterToggle = new UiToggle(nameof(OverlayCharacterToggle), Object) { Text = "Show me in the picture" };
        ApplyAllToggle = new UiToggle(nameof(ApplyAllToggle), Object) { Text = "Use it on all platforms" };
        Pick = Object.AddButton(nameof(Pick), "Choose a picture", PickNewImage);
        Remove = Object.AddButton(nameof(Remove), "Remove the picture", RemoveImage);
        SaveButton = Object.AddButton(nameof(SaveButton), "Save", SaveImage);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }

    private void RemoveImage()
    {
        // Removed from storage first, so the page redrawn below no longer finds the picture.
        PlatformPictures.Remove(platform);
        ShowImage(null);
        Scene.First<PlatformPage>()?.OnOpenProfile();
    }

    private void ShowImage(string? path)
    {
        // Load takes a PlayerImage, so the bare path is wrapped in a temporary one that is not
        // stored.
        PreviewImage.Source = PlatformPictures.Load(new PlayerImage { FilePath = path });
        // A path whose picture can't be loaded counts as none. SaveImage relies on this: it saves
        // only a path that gave a preview.
        imagePath = PreviewImage.Source is null ? "" : path!;
        Remove.Active = imagePath != "";
    }
}

/// <summary>
/// Holds the loaded picture for the preview; ShowImage replaces it, with null when there is nothing
/// to show.
/// </summary>
public sealed class PreviewImage(SceneObject screen) : UiElement("PreviewImage", screen)
{
    /// <summary>None shows the act's own colours.</summary>
    public ImageSource? Source { get; internal set => Change(ref field, value); }
}
