namespace KEL;

/// <summary>Takes pictures of figures. Where nothing draws them there is no picture.</summary>
public static class snapper
{
    public const int ARTIST_IMAGE_WIDTH = 512, ARTIST_IMAGE_HEIGHT = 512;

    private static bool willRenew;

    /// <summary>The player has a new face.</summary>
    public static event Action? FaceTaken;

    static snapper() => Loop.OnReset(() => willRenew = false);

    /// <summary>Takes the player's face as they look now.</summary>
    /// <param name="filepath">Where the picture is kept.</param>
    /// <param name="isProfile">The picture becomes the player's face everywhere.</param>
    /// <param name="snap">The player's album gets a copy.</param>
    public static void CreateProfilePicture(string filepath, bool isProfile, bool snap)
    {
        if (GameManager.ActiveChar is not { } player || Take(player, "standing", ARTIST_IMAGE_WIDTH, ARTIST_IMAGE_HEIGHT, isBust: true) is not { } picture)
            return;
        try
        {
            SafeFile.Write(filepath, Pictures.EncodePng(picture));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[snapper] The player's picture could not be kept: " + failure.Message);
            return;
        }
        ResourceImageConverter.InvalidateFileCache(filepath);
        if (isProfile)
            FaceTaken?.Invoke();
        if (isProfile && snap)
            ImageController.SaveToCameralRoll(picture, "Backline", "Profile Picture.png");
    }

    /// <summary>The player looks different: their face is taken anew, once for all that changes in this frame.</summary>
    internal static void RenewFace()
    {
        if (willRenew)
            return;
        willRenew = true;
        var slot = GameManager.savefileNum;
        Loop.Post(() =>
        {
            willRenew = false;
            if (slot != GameManager.savefileNum || slot < 1)
                return;
            CreateProfilePicture(ImageController.ProfilePath, isProfile: true, snap: false);
            PlayerCharacterPortraitCache.EnsureFreshIfStaticPortraitMode("character appearance saved");
        });
    }

    /// <summary>A picture of somebody in a pose. The figure itself stays as it is.</summary>
    /// <param name="zoom">How much more is in view than usual.</param>
    public static Picture? Take(Node figure, string pose, int width, int height, bool isBust, float zoom = 1)
    {
        if (Machine.Stage is null)
            return null;
        var model = Figures.Copy(figure);
        try
        {
            return Shoot(model, pose, width, height, isBust, zoom);
        }
        finally
        {
            model.DestroyNow();
        }
    }

    /// <summary>A picture of a model that stands there for it.</summary>
    /// <param name="zoom">How much more is in view than usual.</param>
    internal static Picture? Shoot(Node model, string pose, int width, int height, bool isBust, float zoom = 1)
    {
        var surface = new Surface(width, height, 4);
        var camera = new Node("Preview Camera").Add<Camera>(preview => preview.Enabled = false);
        try
        {
            Moods.React(model, pose);
            (camera.Subject, camera.Target) = (model, surface);
            Figures.Frame(camera, model, (float)width / height, isBust, zoom);
            camera.Render();
            return HasVisiblePixels(surface) ? surface.Read() : null;
        }
        finally
        {
            camera.Object.DestroyNow();
        }
    }

    /// <summary>Something stands in the picture.</summary>
    public static bool HasVisiblePixels(Surface surface)
    {
        var visible = 0;
        for (var at = 3; at < surface.Pixels.Length; at += 4)
        {
            if (surface.Pixels[at] > 12 && ++visible > surface.Width * surface.Height / 100)
                return true;
        }

        return false;
    }
}
