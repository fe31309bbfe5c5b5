namespace KEL;

/// <summary>Looks for shipped pictures by their names, and lowers how many pictures are kept in memory.</summary>
public sealed class ResourceImageCacheTester : DeveloperTool
{
    /// <summary>Names with commas between them.</summary>
    public string TestPaths { get; set; } = "Covers/Default_Cover, Merch/Shirt, KELMaleMuscleDefinition/Texture";

    /// <summary>0 leaves the bound as it is.</summary>
    public int MaxFileImages { get; set; }

    public int MaxGifFrames { get; set; }
    public int MaxUrlImages { get; set; }

    public string SystemMemory => $"{Machine.Device.MemoryMb}MB RAM";

    public void CheckResources()
    {
        foreach (var path in TestPaths.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (Assets.Picture(path) is { } picture) Log.Info($"✅ FOUND: {path} ({picture.Width}x{picture.Height})");
            else Log.Error("❌ MISSING: " + path);
        }
    }

    public void TrimCaches() => ResourceImageConverter.TrimLocalCachesToBudget(Budget(MaxFileImages), Budget(MaxGifFrames), Budget(MaxUrlImages));

    protected override void Frame()
    {
        if (Machine.Device.KeyPressed("T")) TrimCaches();
    }

    private static int? Budget(int most) => most > 0 ? most : null;
}
