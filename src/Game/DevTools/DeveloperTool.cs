namespace KEL;

/// <summary>
/// A tool for those who make the game, with a page of its own: its public properties are the settings there, its public
/// methods without parameters the commands. It lives as long as that page, and tells what it finds in the log.
/// </summary>
public abstract class DeveloperTool : SceneComponent
{
    /// <summary>The tool has another picture to show, without a command.</summary>
    public event Action? ImageChanged;

    protected void TellImage() => ImageChanged?.Invoke();
}
