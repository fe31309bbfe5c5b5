namespace KEL;

public enum Tab { Home, Profile, World, Lifestyle, Settings }

public partial class HomeScreen
{
    // The groups of the Profile tab.
    public const string Records = "Your music";
    public const string Career = "Your career";
    public const string Legacy = "What you've reached";

    // The groups of the World tab.
    public const string Talk = "News and talk";
    public const string Music = "What people listen to";
    public const string Stages = "Stages and honors";
    public const string Business = "The business";
    public const string Prizes = "Prizes";

    // A group of the Lifestyle tab, below the player's own things.
    public const string Fans = "For your fans";

    private static readonly List<(Tab Tab, HomeDoor Door)> doors = [];

    /// <summary>A feature declares a screen that home leads to.</summary>
    /// <param name="order">The place in its group; groups stand in the order of their first entries.</param>
    /// <param name="icon">A name of the icon font.</param>
    /// <param name="group">Entries of a group stand together, under its name.</param>
    /// <param name="isThere">From when on it is offered; always without it.</param>
    /// <param name="count">How much waits there.</param>
    /// <param name="news">Takes the place of the detail while there is something to tell.</param>
    /// <param name="progress">What is done there, of how much.</param>
    /// <param name="state">In place of the detail and the news, how it stands there.</param>
    public static void Add(Tab tab, int order, string title, string detail, string icon, Action open,
        string group = "", Func<bool>? isThere = null, Func<int>? count = null,
        Func<string>? news = null, Func<HomeProgress>? progress = null, Func<HomeState>? state = null) =>
        doors.Add((tab, new HomeDoor(order, title, detail, icon, open, group, isThere, count, news, progress, state)));
}
