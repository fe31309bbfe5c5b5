/*
 * Opens the windows for the player's studio, for remixes and remasters, and for what came of a
 * session. The two wizards open only while the week is free. The result windows take their data
 * from the session on GameManager._Item, so that item must still be in place when they are called;
 * without it they log an error and open nothing.
 */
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

    /// <param name="songId">The song whose mix it begins with; without it the player chooses one first.</param>
    public static void ShowRemixingPopup(int songId = -1)
    {
        // CanBegin has already told the player the reason, so this can return without a word.
        if (!SessionPlan.CanBegin())
            return;
        var wizard = new RemixingPopupViewModel(songId);
        wizard.Cancelled += (_, _) => Shell.Leave(wizard);
        Shell.Open(wizard);
    }

    public static void ShowRemasteringPopup()
    {
        if (!SessionPlan.CanBegin())
            return;
        var wizard = new RemasteringPopupViewModel();
        wizard.Cancelled += (_, _) => Shell.Leave(wizard);
        Shell.Open(wizard);
    }

    /// <summary>Songs with guests are mixed by all who are on them.</summary>
    public static void ShowRecordingResultsFromItem()
    {
        if (GameManager._Item?.Session is { } session)
            Shell.Open(new RecordingResultsViewModel(session, session.Quality));
        else
            Log.Error("[XamlManager] There is no finished recording.");
    }

    public static void ShowRemixResultsFromItem()
    {
        // A session of another kind has no Remix and ends in the error too, not in an empty
        // window.
        if (GameManager._Item?.Session?.Remix is { } remix)
            Shell.Open(new RemixResultsViewModel(remix));
        else
            Log.Error("[XamlManager] There is no finished remix.");
    }

    public static void ShowRemasterResultsFromItem()
    {
        if (GameManager._Item?.Session?.Remaster is { } remaster)
            Shell.Open(new RemasterResultsViewModel(remaster));
        else
            Log.Error("[XamlManager] There is no finished remaster.");
    }
}
