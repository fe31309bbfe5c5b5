/*
 * Keeps one portrait file and decides when it must be taken again. A picture counts as usable only
 * if the file exists, the save slot's dirty flag is off and the stored source mark equals the
 * present one. Changes of look call MarkPortraitDirty; the next request for the path captures a
 * new picture, and only a successful write clears the flag.
 */
namespace KEL;

/// <summary>The player's whole figure as a file, for menus that show a still picture. It is taken anew when the look has changed.</summary>
public static class PlayerCharacterPortraitCache
{
    public const string DirectoryName = "Player_Images", FileName = "CharacterPortrait.png";

    /// <summary>
    /// The source value is stored with each capture, so changing it makes every portrait taken
    /// under the old value unusable.
    /// </summary>
    private const string DirtyPlayerPrefsKey = "CharacterPortraitDirty",
        SourcePlayerPrefsKey = "CharacterPortraitSource", SourceCharRenderTexture = "CharRenderTextureV3";
    private const int Width = 600, Height = 1000;

    public static string PortraitPath => ImageController.PathOf($"{DirectoryName}/{FileName}");

    /// <summary>
    /// Flags are kept per save slot; a negative slot number shares the keys of slot 0.
    /// </summary>
    private static string SaveScopedPlayerPrefsKey(string key) => $"{key}_Save{Math.Max(GameManager.savefileNum, 0)}";

    public static void MarkPortraitDirty(string reason)
    {
        // Already marked: spares another save and log entry, so only the first reason is logged.
        if (IsPortraitDirty())
            return;
        Prefs.Set(SaveScopedPlayerPrefsKey(DirtyPlayerPrefsKey), 1);
        Prefs.Save();
        Log.Info("[PlayerCharacterPortraitCache] Marked static portrait dirty: " + reason);
    }

    public static bool IsPortraitDirty() => Prefs.Int(SaveScopedPlayerPrefsKey(DirtyPlayerPrefsKey), 0) != 0;

    public static bool HasUsableCachedPortrait() =>
        File.Exists(PortraitPath) && !IsPortraitDirty() && Prefs.Text(SaveScopedPlayerPrefsKey(SourcePlayerPrefsKey), "") == SourceCharRenderTexture;

    /// <returns>False where no picture can be taken.</returns>
    public static bool TryGetOrCreateFullBodyPortraitPath(out string portraitPath)
    {
        // Set even when the result is false, so the path alone doesn't prove that a file is there.
        portraitPath = PortraitPath;
        return HasUsableCachedPortrait() || TryCaptureFullBodyPortrait();
    }

    public static bool RefreshFullBodyPortrait(out string portraitPath)
    {
        // With the file gone the cache can't be usable, which forces a capture whatever the flag
        // says. If that fails, the old picture is lost too.
        DeleteCachedPortrait();
        return TryGetOrCreateFullBodyPortraitPath(out portraitPath);
    }

    /// <summary>Only who looks at still pictures waits for a new one.</summary>
    public static void EnsureFreshIfStaticPortraitMode(string reason)
    {
        // Does not mark anything dirty itself: a changed look must be marked first, or the old
        // picture still counts as fresh.
        if (GameManager.ShouldUseStaticCharacterPortraitInMenus && !TryGetOrCreateFullBodyPortraitPath(out _))
            Log.Warn("[PlayerCharacterPortraitCache] Static portrait refresh failed after " + (reason == "" ? "appearance changed" : reason) + ".");
    }

    public static void DeleteCachedPortrait()
    {
        File.Delete(PortraitPath);
        ResourceImageConverter.InvalidateFileCache(PortraitPath);
    }

    private static bool TryCaptureFullBodyPortrait()
    {
        // Slots start at 1 here; without a slot, a player or a snapshot nothing is written and the
        // flags stay as they are.
        if (GameManager.savefileNum < 1 || GameManager.ActiveChar is not { } player || snapper.Take(player, "standing", Width, Height, isBust: false) is not { } picture)
            return false;
        try
        {
            GameManager.EnsureSaveSlotDirectoryExists(GameManager.savefileNum);
            SafeFile.Write(PortraitPath, Pictures.EncodePng(picture));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[PlayerCharacterPortraitCache] Failed to capture character portrait: " + failure.Message);
            // The dirty flag is untouched, so a later request tries again.
            return false;
        }
        // Only after the write, or a failed one would pass for a fresh portrait.
        Prefs.Set(SaveScopedPlayerPrefsKey(DirtyPlayerPrefsKey), 0);
        Prefs.Set(SaveScopedPlayerPrefsKey(SourcePlayerPrefsKey), SourceCharRenderTexture);
        Prefs.Save();
        // The path is the same as before, so a picture already loaded from it would otherwise go
        // on being shown.
        ResourceImageConverter.InvalidateFileCache(PortraitPath);
        return true;
    }
}
