/*
 * Sets up remote pictures once the component is created. It chooses the bucket by platform and
 * passes it to Cloud.Pictures with the environment and badge, then prepares AlbumCoverLoader, and
 * clears the picture cache last, if asked to.
 */
namespace KEL;

/// <summary>Tells the picture service which content this build shows.</summary>
public sealed class RemoteContentBoot : SceneComponent
{
    public string envName { get; set; } = "production";

    /// <summary>The content of each platform; a service of its own names them.</summary>
    public string bucketIdAndroid { get; set; } = "";

    public string bucketIdIOS { get; set; } = "";
    public string badge { get; set; } = "latest";
    public bool clearCacheOnStart { get; set; }
    public bool forceFallbackOnly { get; set; }

    protected override void Created()
    {
        var platform = Machine.Device.Platform;
        // The comparison is exact: a platform with any other name than "iOS" gets the Android
        // bucket.
        var bucket = platform == "iOS" ? bucketIdIOS : bucketIdAndroid;
        Cloud.Pictures.Choose(envName, bucket, badge);
        Log.Info($"[RemoteContentBoot] {platform}: bucket \"{bucket}\", badge \"{badge}\"");

        AlbumCoverLoader.RegisterExceptionLogger();
        // Set even when false, so that a value left in this static member doesn't carry over.
        AlbumCoverLoader.ForceFallbackOnly = forceFallbackOnly;
        if (forceFallbackOnly)
            Log.Info("[RemoteContentBoot] Remote content is skipped: only the default cover is shown");
        if (!clearCacheOnStart)
            return;
        if (Cloud.Pictures.ClearCache())
            Log.Info("[RemoteContentBoot] The picture cache is cleared");
        else
            Log.Warn("[RemoteContentBoot] The picture cache can't be cleared; it may be in use");
    }
}
