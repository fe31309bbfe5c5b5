namespace KEL.Engine;

/// <summary>The full-screen markup view.</summary>
public interface IMarkupLayer
{
    object? DataContext { get; set; }

    /// <summary>Whether it is in front and takes input.</summary>
    bool Enabled { get; set; }

    bool HasStoryboard(string key);
    bool HasElement(string name);

    /// <param name="element">An element's name; empty for the whole view.</param>
    void Begin(string storyboard, string element);
}

/// <summary>The markup layer of a game without a window.</summary>
public sealed class QuietMarkup : IMarkupLayer
{
    public object? DataContext { get; set; }
    public bool Enabled { get; set; }

    public bool HasStoryboard(string key) => false;

    public bool HasElement(string name) => false;

    public void Begin(string storyboard, string element)
    {
    }
}
