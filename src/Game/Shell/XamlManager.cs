using System.Collections;

namespace KEL;

/// <summary>
/// Decides which of the two screen layers is in front, and opens markup screens and dialogs for the rest of the game.
/// Its operations are static, so that the simulation can call them whether or not a screen exists.
/// </summary>
public partial class XamlManager : SceneComponent
{
    public enum UIMode { UGUI, Xaml, XamlOverlay }

    private static readonly UiGroup noGroup = new();

    private Routine? layerSwitch;

    public static XamlManager? Instance { get => field.OrNone(); private set; }
    public static UIMode CurrentMode { get; private set; }
    public static bool IsXamlActive { get; private set; }
    public static bool IsAnimating { get; private set; }

    /// <summary>Over the whole legacy layer: it stays drawn behind the markup layer, but takes no input then.</summary>
    public static UiGroup uguiCanvasGroup { get => field.OrNone() ?? noGroup; set; } = noGroup;

    /// <summary>The root view model; none before the markup layer has started.</summary>
    public static MainViewModel? MainViewModel => Machine.Markup.DataContext as MainViewModel;

    public static event Action? OnSwitchToUGUI, OnSwitchToXaml;

    /// <summary>The last request counts: it also calls back a switch to the legacy layer that isn't done yet.</summary>
    public static void SwitchToXaml()
    {
        if (Instance is not { } manager)
            return;
        manager.layerSwitch?.Stop();
        if (CurrentMode == UIMode.Xaml)
        {
            uguiCanvasGroup.TakesInput = false;
            return;
        }
        EnsureXamlVirtualResolutionUpToDate();
        uguiCanvasGroup.TakesInput = false;
        IsAnimating = true;
        manager.layerSwitch = manager.Run(BringMarkupIn());
    }

    /// <summary>The legacy layer takes input at once; the markup layer goes at the end of the frame.</summary>
    /// <param name="skipAnimations">Also clears the markup layer: its screen, dialog and toast.</param>
    public static void SwitchToUGUI(bool skipAnimations = false)
    {
        if (Instance is not { } manager)
            return;
        if (CurrentMode == UIMode.UGUI && !IsAnimating)
            return;
        manager.layerSwitch?.Stop();
        IsAnimating = false;
        uguiCanvasGroup.TakesInput = true;
        manager.layerSwitch = manager.Run(BringLegacyIn(skipAnimations));
    }

    public static void ToggleUIMode()
    {
        if (CurrentMode == UIMode.UGUI)
            SwitchToXaml();
        else
            SwitchToUGUI();
    }

    /// <summary>A switch that lets pending toasts finish first.</summary>
    public static void SmartUITransition(UIMode targetMode, string caller)
    {
        if (Instance is not { } manager)
            return;
        if (MainViewModel is { } main)
            manager.Run(SwitchAfterToasts(targetMode, main));
        else
            PerformImmediateTransition(targetMode);
    }

    /// <summary>While a career is made or opened, what lies behind must not react: a second press would begin it twice.</summary>
    public static void HoldLegacyInput(bool isHeld) => uguiCanvasGroup.TakesInput = !isHeld && CurrentMode == UIMode.UGUI && !IsAnimating;

    public static void ShowGameTransitionOverlay()
    {
        HoldLegacyInput(true);
        if (MainViewModel is { } main)
            main.IsGameTransitionOverlayVisible = true;
        else
            Log.Warn("[XamlManager] ShowGameTransitionOverlay: MainViewModel not found");
    }

    public static void HideGameTransitionOverlay()
    {
        HoldLegacyInput(false);
        if (MainViewModel is { } main)
            main.IsGameTransitionOverlayVisible = false;
    }

    public static void PlayButtonClickSound() => SoundBridge.PlayClickSound?.Invoke();

    protected override void Created()
    {
        if (Instance is null)
        {
            Instance = this;
            (CurrentMode, IsXamlActive, IsAnimating) = (UIMode.UGUI, false, false);
            characterRenderTextureOwners.Clear();
            characterRenderTextureStaticBypassOwners.Clear();
            Popups.Changed += Shell.NoticePopups;
            return;
        }
        Log.Warn("[XamlManager] Multiple XamlManager instances detected. Destroying duplicate.");
        Object.Destroy();
    }

    protected override void Started() => Feature.Ask(feature => feature.Begin());

    private static IEnumerator BringMarkupIn()
    {
        Machine.Markup.Enabled = true;
        yield return null;
        IsAnimating = false;
        CurrentMode = UIMode.Xaml;
        IsXamlActive = true;
        OnSwitchToXaml?.Invoke();
        MainViewModel?.OnUIModeChanged();
    }

    private static IEnumerator BringLegacyIn(bool clear)
    {
        yield return Wait.EndOfFrame;
        Machine.Markup.Enabled = false;
        CurrentMode = UIMode.UGUI;
        IsXamlActive = false;
        if (clear)
            ClearMarkupLayer();
        Shell.GoOn();
        OnSwitchToUGUI?.Invoke();
        if (!clear)
            MainViewModel?.OnUIModeChanged();
    }

    private static void ClearMarkupLayer()
    {
        if (MainViewModel is not { } main)
        {
            Log.Error("[XamlManager] MainViewModel not found");
            return;
        }
        main.CloseAll();
        main.ClearToast();
    }

    private static IEnumerator SwitchAfterToasts(UIMode targetMode, MainViewModel main)
    {
        var screen = main.CurrentScreen;
        yield return null;
        if (main.DeferredToastCount > 0 || main.IsToastVisible)
        {
            for (var polls = 0; polls < 20 && (main.DeferredToastCount > 0 || main.IsToastVisible); polls++)
                yield return Wait.Seconds(0.5f);
            yield return Wait.Seconds(1);
        }
        // While the toasts finished, another dialog or screen may have come.
        var isWanted = main.IsDialogVisible || main.HasQueuedDialogs || main.CurrentScreen is { } now && now != screen;
        if (targetMode == UIMode.UGUI && isWanted)
            yield break;
        PerformImmediateTransition(targetMode);
    }

    private static void PerformImmediateTransition(UIMode targetMode)
    {
        if (targetMode == UIMode.UGUI)
            SwitchToUGUI();
        else
            SwitchToXaml();
    }

    private static void EnsureXamlVirtualResolutionUpToDate()
    {
        try
        {
            GameManager.CheckDeviceAndSetResolution();
        }
        catch (Exception e)
        {
            Log.Warn("[XamlManager] failed to refresh device resolution: " + e.Message);
        }
    }
}
