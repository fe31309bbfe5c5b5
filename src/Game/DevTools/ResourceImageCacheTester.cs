/*
 * Checks picture names from a text and trims the caches of ResourceImageConverter. The commands
 * and the keys L and T lead to the same two methods, with Frame asking for the keys. The switch
 * for the logs belongs to the converter, not to this tool, so it keeps its state when the tool is
 * gone.
 */
namespace KEL;

/// <summary>Looks for shipped pictures by their names, and lowers how many pictures are kept in memory.</summary>
public sealed class ResourceImageCacheTester : DeveloperTool
{
    private const string Tag = "[ResourceImageCacheTester] ";

    /// <summary>Names with commas between them.</summary>
    public string TestPaths { get; set; } = "Covers/Default_Cover, Merch/Shirt, KELMaleMuscleDefinition/Texture";

    /// <summary>0 leaves the bound as it is.</summary>
    public int MaxFileImages { get; set; }

    public int MaxGifFrames { get; set; }
    public int MaxUrlImages { get; set; }

    public string SystemMemory => $"{Machine.Device.MemoryMb}MB RAM";
    public string Instructions => "L = Toggle Logs, T = Trim Caches";

    public void CheckResources()
    {
        Log.Info("=== RESOURCE CHECK ===");
        // Spaces around a name and empty entries are dropped: "A, ,B" checks A and B.
        foreach (var path in TestPaths.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (Assets.Picture(path) is { } picture)
                Log.Info($"✅ FOUND: {path} ({picture.Width}x{picture.Height})");
            else
                Log.Error("❌ MISSING: " + path);
        }
        Log.Info("=== END RESOURCE CHECK ===");
    }

    /// <summary>Whether the pictures' store tells the log what it does.</summary>
    public void ToggleLogs()
    {
        ResourceImageConverter.EnableLogs = !ResourceImageConverter.EnableLogs;
        Log.Info($"{Tag}Logging {(ResourceImageConverter.EnableLogs ? "ENABLED" : "DISABLED")}");
    }

    public void TrimCaches()
    {
        var (files, gifs, urls) = (Budget(MaxFileImages), Budget(MaxGifFrames), Budget(MaxUrlImages));
        Log.Info($"{Tag}Trimming caches - Files: {files}, GIFs: {gifs}, URLs: {urls}");
        ResourceImageConverter.TrimLocalCachesToBudget(files, gifs, urls);
        Log.Info(Tag + "Cache trimming completed");
    }

    protected override void Frame()
    {
        // Each key is tested by itself, so both can act in the same frame.
        if (Machine.Device.KeyPressed("L"))
            ToggleLogs();
        if (Machine.Device.KeyPressed("T"))
            TrimCaches();
    }

    /// <summary>
    /// Zero and negative numbers become null, which stands for no new bound: 50 stays 50, while 0
    /// and -5 give null.
    /// </summary>
    private static int? Budget(int most) => most > 0 ? most : null;
}
