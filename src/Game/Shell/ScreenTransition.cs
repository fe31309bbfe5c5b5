namespace KEL;

/// <summary>A change from one named legacy view to another.</summary>
public class ScreenTransition(string close, string open)
{
    public string screenToClose { get; } = close;
    public string screenToOpen { get; } = open;

    public void TransitionScreens()
    {
        Log.Info($"Transitioning from {screenToClose} to {screenToOpen}");
        if (screenToClose != "")
            Views.Hide("Main", screenToClose);
        Views.Show("Main", screenToOpen);
    }
}
