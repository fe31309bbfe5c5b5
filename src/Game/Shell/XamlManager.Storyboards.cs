namespace KEL;

/// <summary>Named storyboards of the markup layer, and the way back to the game view.</summary>
public partial class XamlManager
{
    /// <param name="targetElement">An element's name; empty for the whole view.</param>
    public static void TriggerMarketingAnimation(string storyboardKey, string targetElement = "")
    {
        if (string.IsNullOrEmpty(storyboardKey))
        {
            Log.Error("[XamlManager] Cannot trigger marketing animation - storyboardKey is null or empty!");
        }
        else if (!Machine.Markup.HasStoryboard(storyboardKey))
        {
            Log.Error($"[XamlManager] Storyboard '{storyboardKey}' not found in view resources!");
            Log.Warn("[XamlManager] Make sure MarketingAnimations.xaml is merged into your view's ResourceDictionary.");
        }
        else if (targetElement != "" && !Machine.Markup.HasElement(targetElement))
        {
            Log.Error($"[XamlManager] Target element '{targetElement}' not found in view!");
        }
        else
        {
            Machine.Markup.Begin(storyboardKey, targetElement);
        }
    }
}
