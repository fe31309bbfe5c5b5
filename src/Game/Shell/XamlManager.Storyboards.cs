using System.Collections;

namespace KEL;

/// <summary>Named storyboards of the markup layer, and the way back to the game view.</summary>
public partial class XamlManager
{
    /// <summary>A routine: goes back to the game view once the legacy layer is in front.</summary>
    public static IEnumerator TransitionToGameViewAfterUGUI()
    {
        SmartUITransition(UIMode.UGUI, "RecordingPopup-Confirm");
        yield return Wait.Until(() => CurrentMode == UIMode.UGUI && !IsAnimating);
        yield return null;
        Log.Info("[XamlManager] Transitioning from Activities to GameView");
        new ScreenTransition("Activities", "GameView").TransitionScreens();
    }

    /// <param name="targetElement">An element's name; empty for the whole view.</param>
    public static void TriggerMarketingAnimation(string storyboardKey, string targetElement = "")
    {
        if (string.IsNullOrEmpty(storyboardKey)) Log.Error("[XamlManager] Cannot trigger marketing animation - storyboardKey is null or empty!");
        else if (!Machine.Markup.HasStoryboard(storyboardKey))
        {
            Log.Error($"[XamlManager] Storyboard '{storyboardKey}' not found in view resources!");
            Log.Warn("[XamlManager] Make sure MarketingAnimations.xaml is merged into your view's ResourceDictionary.");
        }
        else if (targetElement != "" && !Machine.Markup.HasElement(targetElement)) Log.Error($"[XamlManager] Target element '{targetElement}' not found in view!");
        else Machine.Markup.Begin(storyboardKey, targetElement);
    }

    public static void StopMarketingAnimation(string storyboardKey, string targetElement = "")
    {
        if (!string.IsNullOrEmpty(storyboardKey) && Machine.Markup.HasStoryboard(storyboardKey)) Machine.Markup.Stop(storyboardKey, targetElement);
    }
}
