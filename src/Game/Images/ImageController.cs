using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>
/// Pictures that the player brings along: picked on the device, shown, and kept in the career's folder. Who asks for one says
/// first what it is for, and whether it is kept.
/// </summary>
public static partial class ImageController
{
    private enum Asked { ToShow, ForItsPath, ForItself }

    /// <summary>What was last asked for each image.</summary>
    private static readonly ConditionalWeakTable<UiImage, object> wishes = [];

    /// <summary>What the next picture is for; empty again as soon as it is asked for.</summary>
    public static string CurrImage { get; set; } = "";

    /// <summary>The file of the next thumbnail.</summary>
    public static string CurrThumbnail { get; set; } = "";

    /// <summary>The next picture is kept.</summary>
    public static bool Save { get; set; }

    /// <param name="maxSize">The longest side in pixels; larger pictures are made smaller.</param>
    public static void PickImage(int maxSize, UiImage? output, UiImage? image = null) => Pick(Asked.ToShow, maxSize, [output, image]);

    /// <param name="onImagePicked">Hears the path of a picture that is kept.</param>
    public static void PickImage(int maxSize, UiImage? output, Action<string>? onImagePicked) => Pick(Asked.ForItsPath, maxSize, [output], onImagePicked);

    public static void PickImageWithTextureReturned(int maxSize, UiImage? output, Action<string>? onImagePicked, Action<Picture>? onTextureReady) =>
        Pick(Asked.ForItself, maxSize, [output], onImagePicked, onTextureReady);

    public static void SaveToCameralRoll(Picture texture, string album, string fileName) =>
        Machine.Device.SaveToAlbum(Pictures.EncodePng(texture), album, fileName, (isSaved, path) =>
        {
            Log.Info($"Media save result: {isSaved} {path}");
            CardCapture.Tell(isSaved ? CardCapture.FolderOf(path!) : null, "Picture saved!", "Failed to save the picture.");
        });

    /// <summary>A missing or damaged file leaves the element as it is.</summary>
    public static void LoadImage(string path, int maxSize, UiImage output)
    {
        if (!File.Exists(path))
        {
            Log.Info("File does not exist");
            return;
        }
        // Who asks for another one before it has come wants only that.
        var wish = new object();
        wishes.AddOrUpdate(output, wish);
        PictureFile.Read(path, maxSize, picture =>
        {
            if (picture is not null && output.IsAlive && wishes.TryGetValue(output, out var last) && last == wish)
                output.Picture = picture;
        });
    }

    /// <summary>A missing file shows the player's own face.</summary>
    public static void LoadImageSprite(string path, int maxSize, UiImage image)
    {
        if (!File.Exists(path))
            image.Picture = UIMaster.DefaultProfile;
        LoadImage(path, maxSize, image);
    }

    /// <summary>A new career has the player's face taken, for all places beside their name.</summary>
    public static void takeProfilePicture()
    {
        if (File.Exists(ProfilePath))
            return;
        createDefaultDirectories();
        snapper.CreateProfilePicture(ProfilePath, isProfile: true, snap: false);
    }

    private static void Pick(Asked asked, int maxSize, UiImage?[] shown, Action<string>? kept = null, Action<Picture>? ready = null)
    {
        // The game goes on while a picture is chosen and read: another record may be open by then, or another picture be asked for.
        var (career, key, product) = (Db, CurrImage, AddProduct.instance);
        var file = Save ? FileOf(key, asked) : null;
        (CurrImage, Save) = ("", false);
        Machine.Device.PickImage("Choose a picture", path =>
        {
            Log.Info("Image path: " + path);
            if (path is null || career != Db)
                return;
            PictureFile.Read(path, maxSize, picture =>
            {
                if (career != Db)
                    return;
                if (picture is null)
                    UIMaster.ShowPopupNoPause("Change Image", $"This file isn't a picture, or it's larger than {Picture.LargestArea / 1_000_000} megapixels.");
                else
                    Take(path, picture);
            });
        });

        void Take(string path, Picture picture)
        {
            if (file is not null && !Path.HasExtension(file))
                file += IsGif(path) ? ".gif" : ".png";
            if (file is not null && !TryKeep(file, () => IsGif(file) ? File.ReadAllBytes(path) : Pictures.EncodePng(picture)))
                return;
            foreach (var image in shown.OfType<UiImage>().Where(image => image.IsAlive))
            {
                wishes.Remove(image);
                image.Picture = picture;
            }
            if (file is not null)
                kept?.Invoke(PathOf(file));
            ready?.Invoke(picture);
            if (key == MerchLogo)
                product.OrNone()?.UpdateLogo(picture);
            if (key == Cover)
                ReleaseInfov2.instance?.OnCoverImageChanged();
        }
    }

    private static bool TryKeep(string name, Func<byte[]> file)
    {
        try
        {
            Keep(name, file());
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[ImageController] The picture can't be kept: " + failure.Message);
            UIMaster.ShowPopupNoPause("Change Image", "The picture couldn't be saved. Please check that there is free space on your device.");
            return false;
        }
    }

    /// <param name="name">Its folder and name within the career's folder.</param>
    internal static void Keep(string name, byte[] file)
    {
        var path = PathOf(name);
        SafeFile.Write(path, file);
        ResourceImageConverter.InvalidateFileCache(path);
        OwnCovers.Refresh();
    }

    private static bool IsGif(string path) => path.EndsWith(".gif", StringComparison.OrdinalIgnoreCase);
}
