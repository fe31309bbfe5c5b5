namespace KEL.Engine;

/// <summary>Where files lie. Paths have "/" between their parts and none at the end.</summary>
public static class Folders
{
    /// <summary>The player's data: saves, caches, preferences. BACKLINE_DATA names another folder than the platform's own.</summary>
    public static string Data
    {
        get => field ??= Prepare(Environment.GetEnvironmentVariable("BACKLINE_DATA") is { Length: > 0 } chosen
            ? chosen
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Backline"));
        set => field = Prepare(value);
    }

    /// <summary>What came with the program; read only.</summary>
    public static string Shipped { get => field ??= Clean(Path.Combine(AppContext.BaseDirectory, "content")); set => field = Clean(value); }

    /// <summary>For files that nobody reads any more, but somebody may miss.</summary>
    public static string Aside => Data + "/Deprecated";

    /// <summary>Puts a file aside under a name that no other one there has.</summary>
    /// <returns>Where it lies now.</returns>
    public static string PutAside(string path, string? name = null)
    {
        name ??= Path.GetFileName(path);
        var target = $"{Directory.CreateDirectory(Aside).FullName}/{name}";
        for (var count = 2; Path.Exists(target); count++)
            target = $"{Aside}/{Path.GetFileNameWithoutExtension(name)} ({count}){Path.GetExtension(name)}";
        File.Move(path, target);
        return target;
    }

    private static string Prepare(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Whoever writes into it can tell the player; whoever only asks where it lies can't.
            Log.Error("The data folder can't be made: " + failure.Message);
        }
        return Clean(path);
    }

    private static string Clean(string path) => Path.GetFullPath(path).Replace('\\', '/').TrimEnd('/');
}
