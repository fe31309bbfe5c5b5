namespace KEL;

/// <summary>Opens the pages of the platforms, one at a time.</summary>
public static partial class Show
{
    private static readonly string[] platforms = ["VorirOvavo"];

    private static bool isPlatformLoading => Popups.Open.Any(popup => platforms.Contains(popup.Template) && !popup.IsVisible);

    /// <param name="discId">The release whose page is shown first; 0 for none.</param>
    public static void ShowVorirOvavo(int discId = 0)
    {
        if (isPlatformLoading) Log.Info("Platform is loading");
        else UIMaster.Open<VorirOvavoUI>("VorirOvavo", "Foremost4", store => store.OpenAt(discId));
    }
}
