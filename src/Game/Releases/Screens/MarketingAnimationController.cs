namespace KEL;

/// <summary>A storyboard of the markup view that a scene can play.</summary>
public sealed record AnimationEntry(string animationName, string targetElement = "", string description = "");

/// <summary>Plays storyboards of the markup view by their place in its list or by name.</summary>
public sealed class MarketingAnimationController : SceneComponent
{
    public AnimationEntry[] animations { get; set; } = [new("FadeInAnimation"), new("SlideFromRightAnimation")];

    /// <summary>Tells what is played.</summary>
    public bool debugMode { get; set; }

    public void TriggerAnimation(int index)
    {
        if (index < 0 || index >= animations.Length)
            Log.Error($"[MarketingAnimationController] Invalid animation index: {index}");
        else
            TriggerAnimation(animations[index].animationName, animations[index].targetElement);
    }

    public void TriggerAnimation(string animationName, string targetElement = "")
    {
        if (string.IsNullOrEmpty(animationName))
        {
            Log.Error("[MarketingAnimationController] Animation name is null or empty!");
            return;
        }
        if (debugMode)
            Log.Info("[MarketingAnimationController] Triggering animation: " + animationName + (targetElement == "" ? "" : " on element: " + targetElement));
        XamlManager.TriggerMarketingAnimation(animationName, targetElement);
    }
}
