using System.Collections;

namespace KEL;

/// <summary>One method for each markup screen and dialog that the rest of the game opens.</summary>
public partial class XamlManager
{
    public static void NavigateToActivities() => Open("navigate to Activities", main => main.NavigateToActivities());
    public static void NavigateToZeroRiziCharts() => Open("navigate to ZeroRizi charts", main => main.NavigateToZeroRiziCharts());
    public static void NavigateToPlayerChartHistory(int discId) => Open("navigate to the chart history of a release", main => main.NavigateToPlayerChartHistory(discId));
    public static void ShowGameSettingsDialog() => Open("show Game Settings dialog", main => main.ShowGameSettingsDialog());

    public static void ShowArtistFeatureRequestDialog(int inviteRowId) => Open("show feature request dialog", main => main.ShowArtistFeatureRequestDialog(inviteRowId));

    public static void CloseActivitiesView()
    {
        Log.Info("[XamlManager] CloseActivitiesView called");
        CloseActivitiesViewImmediate();
    }

    /// <summary>Goes on one frame later, when the legacy layer is in front again.</summary>
    public static void CloseActivitiesViewThen(Action? onClosed)
    {
        Log.Info("[XamlManager] CloseActivitiesViewThen called");
        CloseActivitiesViewImmediate();
        Instance?.Run(RunAfterActivitiesViewClosed());

        IEnumerator RunAfterActivitiesViewClosed()
        {
            yield return null;
            onClosed?.Invoke();
        }
    }

    /// <summary>Shows the card when the dialogs before it have closed. False without a markup layer: nobody will see it.</summary>
    public static bool ShowEventCardDialogQueued(GameEvent gameEvent, PlaceholderContext? priorContext = null)
    {
        if (MainViewModel is not { } main) return false;
        main.ShowEventCardDialogQueued(gameEvent, priorContext);
        return true;
    }

    /// <summary>Shows a card whose texts are filled. False without a markup layer.</summary>
    public static bool ShowEventCardDialog(GameEvent gameEvent)
    {
        if (MainViewModel is not { } main)
        {
            Log.Info("[XamlManager] Nobody can see the event card " + gameEvent.EventName);
            return false;
        }
        Log.Info("[XamlManager] ShowEventCardDialog called for event: " + gameEvent.EventName);
        SwitchToXaml();
        var card = new EventCardDialogViewModel();
        card.SetEventData(gameEvent);
        main.ActiveDialog = card;
        return true;
    }

    [Later] public static void NavigateToCreateLabel() { }
    [Later] public static void NavigateToLabelHub() { }
    [Later] public static void NavigateToMarketplace() { }
    [Later] public static void NavigateToZorezOruzi() { }

    /// <summary>The wizard closes by itself; over the activity menu that menu stays behind it. The newest song is chosen already.</summary>
    public static void ShowReleaseWizardPopup() => Open("show Release Wizard Popup", main =>
    {
        Log.Info("[XamlManager] ShowReleaseWizardPopup called");
        if (main.CurrentScreen is not ActivitiesViewModel) main.ClearScreenForDialog();
        var wizard = new ReleaseWizardPopupViewModel(main);
        if (wizard.AvailableTracks.FirstOrDefault() is { } newest) newest.IsSelected = true;
        main.ActiveDialog = wizard;
    });

    /// <summary>Takes the place of the open dialog and gives it back.</summary>
    public static void ShowCalendarPopup(Action<DateTime>? onDateSelected, DayOfWeek? filterDay, Action? onCancel) => Open("show Calendar Popup", main =>
    {
        Log.Info($"[XamlManager] ShowCalendarPopup called (filter: {filterDay})");
        var parent = main.ActiveDialog;
        var calendar = new CalendarPopupViewModel();
        calendar.Show(date => GiveBack(() => onDateSelected?.Invoke(date)), filterDay, () => GiveBack(onCancel));
        main.ActiveDialog = calendar;

        void GiveBack(Action? answer)
        {
            answer?.Invoke();
            main.ActiveDialog = parent;
        }
    });

    /// <summary>Brings the markup layer to the front, and its root view model to the screen.</summary>
    private static void Open(string what, Action<MainViewModel> show)
    {
        SwitchToXaml();
        if (MainViewModel is { } main) show(main);
        else Log.Error($"[XamlManager] MainViewModel not found. Cannot {what}.");
    }

    private static void CloseActivitiesViewImmediate()
    {
        if (MainViewModel is { } main)
        {
            main.CurrentScreen = null;
            if (main.ActiveDialog is { } dialog)
            {
                Log.Info("[XamlManager] CloseActivitiesViewImmediate: keeping Xaml mode because active dialog is " + dialog.GetType().Name);
                return;
            }
        }
        SwitchToUGUI(skipAnimations: true);
    }
}
