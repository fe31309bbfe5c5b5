namespace KEL;

/// <summary>
/// Finds the picture behind the key that a view binds to: a shipped resource, a file of a save, an address on the web, or
/// the player's live character. What it has found once is kept, and handed out again.
/// </summary>
public static partial class ResourceImageConverter
{
    private const string CharacterKey = "render_textures/character";
    private const string ResourceRoot = "Assets/Resources/";

    /// <summary>Whether it tells the log what it keeps and fetches; what fails is always told.</summary>
    public static bool EnableLogs { get; set; } = true;

    /// <param name="parameter">"gray" shows it without colour; "nullonerror" gives none in place of the picture for missing ones;
    /// "badge" does too, and asks again for one that couldn't be fetched.</param>
    public static ImageSource? Convert(object? value, string? parameter = null)
    {
        if (value is ImageSource ready)
            return ready;
        var isBadge = HasFlag("badge") || HasFlag("attire");
        var isQuiet = isBadge || HasFlag("nullonerror") || HasFlag("nullonload");
        var missing = isQuiet ? null : ErrorPlaceholder;
        if (value is not string { Length: > 0 } key)
            return missing;
        if (key.Contains("render_texture", StringComparison.OrdinalIgnoreCase))
            return FindLive(key) ?? missing;
        var isGray = HasFlag("gray");
        if (IsHttp(key))
            return FindOnWeb(key, isGray, isBadge, isQuiet);
        return IsFilePath(key) ? FindFile(NormalizeLocalPath(key), isGray) ?? ErrorPlaceholder : FindResource(key, isGray) ?? missing;

        bool HasFlag(string flag) => parameter?.Contains(flag, StringComparison.OrdinalIgnoreCase) == true;
    }

    /// <summary>A path from another installation leads to the same file of the save in this one.</summary>
    public static string NormalizeLocalPath(string path)
    {
        const string scheme = "file://";
        if (path.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
            path = path[scheme.Length..];
        if (File.Exists(path))
            return path;
        var save = Math.Max(path.IndexOf("/Save ", StringComparison.OrdinalIgnoreCase), path.IndexOf("\\Save ", StringComparison.OrdinalIgnoreCase));
        return save < 0 ? path : Folders.Data + path[save..].Replace('\\', '/');
    }

    private static void Tell(string message)
    {
        if (EnableLogs)
            Log.Info("[ResourceImageConverter] " + message);
    }

    private static ImageSource? ErrorPlaceholder =>
        FindResource("ZovoRidira/error_placeholder", isGray: false) ?? FindResource("ZovoRidira/general_news", isGray: false);

    private static bool IsHttp(string key) =>
        key.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || key.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    private static bool IsFilePath(string key) => key.StartsWith('/') || key.StartsWith('\\') || Path.IsPathRooted(key) ||
        key.StartsWith("file://", StringComparison.OrdinalIgnoreCase) ||
        key.Contains("/Save ", StringComparison.OrdinalIgnoreCase) || key.Contains("\\Save ", StringComparison.OrdinalIgnoreCase);

    /// <summary>Showing the character keeps its camera running.</summary>
    private static ImageSource? FindLive(string key)
    {
        var isCharacter = key.Equals(CharacterKey, StringComparison.OrdinalIgnoreCase);
        if (isCharacter && GameManager.ShouldUseStaticCharacterPortraitInMenus && PlayerCharacterPortraitCache.TryGetOrCreateFullBodyPortraitPath(out var still))
            return FindFile(still, isGray: false) ?? (PlayerCharacterPortraitCache.RefreshFullBodyPortrait(out still) ? FindFile(still, isGray: false) : null);
        if (isCharacter)
            XamlManager.SetCharacterRenderTextureCameraOwner("XamlCharacterImage", active: true);
        return Assets.Surface(key.ToLowerInvariant()) is { } surface ? Keep(key, () => new ImageSource(surface)) : null;
    }

    private static ImageSource? FindResource(string key, bool isGray)
    {
        if (key.StartsWith(ResourceRoot, StringComparison.OrdinalIgnoreCase))
            key = key[ResourceRoot.Length..];
        if (Known(key, isGray) is { } known)
            return known;
        return Spellings(key).Select(Assets.Picture).FirstOrDefault(picture => picture is not null) is { } picture ? SourceOf(key, picture, isGray) : null;
    }

    /// <summary>File names differ in case from the keys that rows hold.</summary>
    private static IEnumerable<string> Spellings(string key)
    {
        var name = key.LastIndexOf('/') + 1;
        yield return key;
        if (name == key.Length)
            yield break;
        var first = key[name];
        yield return key[..name] + (char.IsLower(first) ? char.ToUpperInvariant(first) : char.ToLowerInvariant(first)) + key[(name + 1)..];
        yield return key[..name] + System.Globalization.CultureInfo.InvariantCulture.TextInfo.ToTitleCase(key[name..].ToLowerInvariant());
    }

    private static ImageSource? FindFile(string path, bool isGray)
    {
        if (Known(path, isGray) is { } known)
            return known;
        var cache = CacheOf(path);
        if (unreadable.Contains(path) || (cache.Find(path) ?? PictureFile.Begin(path, isWhole => Arrive(path, isWhole))) is not { } picture)
            return null;
        cache.Add(path, picture);
        return SourceOf(path, picture, isGray);
    }

    /// <summary>Who has copied the picture, or must do without it, asks again.</summary>
    private static void Arrive(string path, bool isWhole)
    {
        if (!isWhole)
        {
            unreadable.Add(path);
            CacheOf(path).Remove(path);
        }
        else if (CacheOf(path).Find(path) is { } picture && Known(path, isGray: true)?.Picture is { } gray)
        {
            picture.DuplicateGray().Pixels.CopyTo(gray.Pixels, 0);
            gray.Apply();
        }
        OnImageLoaded?.Invoke(path);
    }
}
