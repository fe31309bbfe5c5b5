/*
 * Opens the dialogs for the own studio, remixing and remastering, and shows the results of
 * finished studio work. Each dialog gets its handlers before it becomes main.ActiveDialog, so no
 * ending is missed. A confirmed wizard goes to BeginWeek and back to the game view, a cancelled
 * one to Leave. Results are read from the session of GameManager._Item, which must be set by then.
 */
namespace KEL;

/// <summary>Remixes, remasters and the player's own studio.</summary>
public partial class XamlManager
{
    public static void ShowPersonalStudioManagement() => Open("show Personal Studio", main =>
    {
        var studio = new PersonalStudioViewModel();
        studio.Cancelled += (_, _) => Leave(main, "PersonalStudio-Close");
        main.ActiveDialog = studio;
    });

    /// <param name="songId">The song to begin with; the player's newest one without it.</param>
    public static void ShowRemixingPopup(int songId = -1) => Open("show Remixing Popup", main =>
    {
        Log.Info("[XamlManager] ShowRemixingPopup called for song ID: " + songId);
        var wizard = new RemixingPopupViewModel(songId);
        wizard.Confirmed += (_, _) => BeginWeek(main);
        wizard.Cancelled += (_, _) => Leave(main, "RemixingPopup-Cancel");
        main.ActiveDialog = wizard;
    });

    public static void ShowRemasteringPopup() => Open("show Remastering Popup", main =>
    {
        Log.Info("[XamlManager] ShowRemasteringPopup called");
        var wizard = new RemasteringPopupViewModel();
        wizard.Confirmed += (_, _) => BeginWeek(main);
        wizard.Cancelled += (_, _) => Leave(main, "RemasteringPopup-Cancel");
        main.ActiveDialog = wizard;
    });

    /// <summary>Songs with guests are mixed by all who are on them.</summary>
    public static void ShowRecordingResultsFromItem()
    {
        // Without a session nothing opens and only the log tells; no empty result is made up.
        if (GameManager._Item?.Session is { } session) ShowResults(new RecordingResultsViewModel(session, session.Quality));
        else Log.Error("[XamlManager] There is no finished recording.");
    }

    public static void ShowRemixResultsFromItem()
    {
        // The session alone isn't enough: it must carry a remix, or the error is logged.
        if (GameManager._Item?.Session?.Remix is { } remix) ShowResults(new RemixResultsViewModel(remix));
        else Log.Error("[XamlManager] There is no finished remix.");
    }

    public static void ShowRemasterResultsFromItem()
    {
        if (GameManager._Item?.Session?.Remaster is { } remaster) ShowResults(new RemasterResultsViewModel(remaster));
        else Log.Error("[XamlManager] There is no finished remaster.");
    }

    private static void ShowResults(StudioResultsViewModel results) => Open("show what came of the studio", main =>
    {
        // The type's name tells the closings apart, so a remix passes
        // "RemixResultsViewModel-Close".
        results.Closed += (_, _) => CloseResults(main, results.GetType().Name + "-Close");
        main.ActiveDialog = results;
    });

    /// <summary>The studio's week has begun: home shows it.</summary>
    private static void BeginWeek(MainViewModel main)
    {
        // The dialog goes first, so it doesn't lie over the view that follows. With a screen open,
        // closing the activities is enough; without one, a routine makes the transition to the
        // game view.
        main.ActiveDialog = null;
        if (main.CurrentScreen is not null) CloseActivitiesView();
        else XamlRoutineRunner.Start(TransitionToGameViewAfterUGUI());
    }

    private static void Leave(MainViewModel main, string caller)
    {
        // Cleared before LeaveDialogs runs, which therefore finds this dialog gone already.
        main.ActiveDialog = null;
        LeaveDialogs(main, caller);
    }
}
