namespace KEL;

/// <summary>Characters made by the legacy screens.</summary>
public partial class UIMaster
{
    /// <summary>Clothes are tried on: nothing of it is kept.</summary>
    public static bool previewMode { get; set; }

    /// <summary>The player's figure lives or stands still, as the settings want it; menus have a fresh picture of a still one.</summary>
    public static void SyncPlayerCharacterVisibility()
    {
        if (GameManager.ActiveChar is null)
        {
            Log.Info("[UIMaster] SyncPlayerCharacterVisibility: ActiveChar is null, skipping");
            return;
        }
        PlayerCharacterPortraitCache.EnsureFreshIfStaticPortraitMode("home shown");
        HomeScreen.instance?.GameView.SettleFigure();
    }

    /// <summary>A loaded career has the player's figure as it was set there.</summary>
    public static void ApplyLoadedCharacterDisplayMode(string reason)
    {
        SyncPlayerCharacterVisibility();
        Log.Info($"[UIMaster] Applied loaded character display mode '{GameManager.CharacterDisplayMode}' ({reason})");
    }

    public static void SaveProfilePicButton() => SaveProfilePicToGallery();

    /// <summary>Takes the player's face anew and puts it into their album.</summary>
    public static void SaveProfilePicToGallery() => snapper.CreateProfilePicture(ImageController.ProfilePath, isProfile: true, snap: true);

    /// <summary>The player as they look now, head and shoulders.</summary>
    /// <param name="zoom">How much more is in view than usual.</param>
    public static Picture? RenderPlayerArtistTexture(float zoom = 1, int width = snapper.ARTIST_IMAGE_WIDTH, int height = snapper.ARTIST_IMAGE_HEIGHT) =>
        GameManager.ActiveChar is { } player ? snapper.Take(player, "standing", width, height, isBust: true, zoom) : null;

    /// <summary>Makes up a look for a person whom the player meets. Answers with its id.</summary>
    public static int newModel(string CharName, string gender, string modelType)
    {
        newModelDefaultPlayerData(CharName, gender, modelType, "");
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>Makes up a look and stores it in the save.</summary>
    public static void newModelDefaultPlayerData(string CharName, string gender, string modelType, string genre) =>
        Misc.lookColumns.Insert(Db, "charmodels", RandomizeChar.Draw(CharName, gender, modelType));

    /// <summary>Makes up a look and stores it in the catalogue, where it lasts until the next start.</summary>
    public static void newModelDefault(string CharName, string gender, string modelType, string genre) =>
        Misc.lookColumns.Insert(Catalogue, "charmodels", RandomizeChar.Draw(CharName, gender, modelType));
}
