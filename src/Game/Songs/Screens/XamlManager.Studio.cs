namespace KEL;

/// <summary>Remixes, remasters and the player's own studio.</summary>
public partial class XamlManager
{
    public static void ShowPersonalStudioManagement()
    {
        var studio = new PersonalStudioViewModel();
        studio.Cancelled += (_, _) => Shell.Leave(studio);
        Shell.Open(studio);
    }

    /// <param name="songId">The song to begin with; the player's newest one without it.</param>
    public static void ShowRemixingPopup(int songId = -1)
    {
        var wizard = new RemixingPopupViewModel(songId);
        wizard.Cancelled += (_, _) => Shell.Leave(wizard);
        Shell.Open(wizard);
    }

    public static void ShowRemasteringPopup()
    {
        var wizard = new RemasteringPopupViewModel();
        wizard.Cancelled += (_, _) => Shell.Leave(wizard);
        Shell.Open(wizard);
    }

    /// <summary>Songs with guests are mixed by all who are on them.</summary>
    public static void ShowRecordingResultsFromItem() =>
        ShowResults(new RecordingResultsViewModel(GameManager._Item?.ItemDescription ?? "", GameManager.bandName, GameManager._Item?.tVar ?? 0));

    public static void ShowRemixResultsFromItem()
    {
        if (GameManager.pendingRemixData is { } remix) ShowResults(new RemixResultsViewModel(remix), () => GameManager.pendingRemixData = null);
        else Log.Error("[XamlManager] There is no finished remix.");
    }

    public static void ShowRemasterResultsFromItem()
    {
        if (GameManager.pendingRemasterData is { } remaster) ShowResults(new RemasterResultsViewModel(remaster), () => GameManager.pendingRemasterData = null);
        else Log.Error("[XamlManager] There is no finished remaster.");
    }

    private static void ShowResults(StudioResultsViewModel results, Action? onClosed = null)
    {
        results.Closed += (_, _) =>
        {
            onClosed?.Invoke();
            Shell.Leave(results);
        };
        Shell.Open(results);
    }
}
