namespace KEL;

/// <summary>Opens the pages of the platforms, one at a time.</summary>
public static partial class Show
{
    private static readonly string[] platforms = ["VorirOvavo", "Ruveveriv"];

    private static bool isPlatformLoading => Popups.Open.Any(popup => platforms.Contains(popup.Template) && !popup.IsVisible);

    /// <param name="discId">The release whose page is shown first; 0 for none.</param>
    /// <param name="onJoined">Tells who opened the store that records are sold from now on.</param>
    public static void ShowVorirOvavo(int discId = 0, Action? onJoined = null)
    {
        if (isPlatformLoading) Log.Info("Platform is loading");
        else Shell.Open<VorirOvavoUI>(setUp: store =>
        {
            store.OpenAt(discId);
            if (onJoined is not null) store.JoinNow.Clicked.Add(onJoined);
        });
    }

    public static void ShowRuveveriv()
    {
        if (isPlatformLoading) Log.Info("Platform is loading");
        else Shell.Open<RuveverivUI>();
    }

    public static void ShowStreamingPlatforms() => Shell.Open<StreamingPlatformUI>("StreamingPlatforms");
}

public partial class UIMaster
{
    public static void ShowStreamingPlatformReleases() => Shell.Open<StreamingPlatformUI>(StreamingPlatformUI.OfRelease);
}
