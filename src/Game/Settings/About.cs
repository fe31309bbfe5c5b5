using System.Text;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>The version, and the licences of all that the game is made with.</summary>
[PopupTemplate("About", Layer = "Foremost2")]
public sealed class About : SceneComponent
{
    public UiText Version { get; private set; } = null!;

    /// <summary>A text file each, named after what it is about.</summary>
    public IReadOnlyList<string> Licences { get; private set; } = [];

    public DelegateCommand<string> Read { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Version = new UiText(nameof(Version), Object) { Text = "Version " + Machine.Device.Version };
        var folder = Path.Combine(Folders.Shipped, "resources", "Licences");
        if (Directory.Exists(folder))
            Licences = [.. Directory.GetFiles(folder, "*.txt").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.OrdinalIgnoreCase)];
        Read = new DelegateCommand<string>(name => Shell.Open<LicenceText>(setUp: text => text.Show(name)));
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}

[PopupTemplate("Licence", Layer = "Foremost3")]
public sealed partial class LicenceText : SceneComponent
{
    /// <summary>A line that was broken because it was full has at least so many letters.</summary>
    private const int ShortestFull = 50;

    public UiText Title { get; private set; } = null!;
    public IReadOnlyList<string> Paragraphs { get; private set; } = [];
    public UiButton Close { get; private set; } = null!;

    public void Show(string name)
    {
        Title.Text = name;
        if (Assets.Bytes("Licences/" + name) is { } text)
            Paragraphs = ParagraphsOf(Encoding.UTF8.GetString(text));
    }

    /// <summary>Without the marks of a source file around them, and with lines as long as the window lets them be.</summary>
    internal static string[] ParagraphsOf(string text)
    {
        var told = new StringBuilder();
        var before = "";
        foreach (var line in text.ReplaceLineEndings("\n").Split('\n')
            .Select(line => line.Trim(' ', '\t', '/', '#', '*', '=', '-', '.') == "" ? "" : line.Trim().TrimStart('/', '#', '*').TrimStart()))
        {
            told.Append(before.Length > ShortestFull && line != "" && !Heading().IsMatch(line) ? ' ' : '\n').Append(line);
            before = line;
        }
        return told.ToString().Split("\n\n", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }

    /// <summary>"Copyright: 2016 ..."</summary>
    [GeneratedRegex(@"^[\w-]+:\s")]
    private static partial Regex Heading();

    protected override void Created()
    {
        Title = new UiText(nameof(Title), Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
