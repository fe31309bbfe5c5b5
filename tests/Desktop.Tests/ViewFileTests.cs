namespace KEL.Desktop.Tests;

using System.Text.RegularExpressions;
using Avalonia.Headless.XUnit;

public partial class ViewFileTests
{
    /// <summary>A misspelled glyph name would stand on the screen as a word.</summary>
    [AvaloniaFact]
    public void EveryGlyphNameIsInTheFont()
    {
        var unknown =
            from file in Directory.EnumerateFiles(Path.Combine(TestWindow.Root, "src/Desktop"), "*.axaml", SearchOption.AllDirectories)
            from Match match in GlyphName().Matches(File.ReadAllText(file))
            let name = match.Groups["name"].Value
            where !Glyphs.Has(name)
            select Path.GetFileName(file) + ": " + name;
        Assert.Empty(unknown);
    }

    /// <summary>Without a view the player would face an empty screen that can't be closed.</summary>
    [AvaloniaFact]
    public void EveryPopupAndDialogHasAView()
    {
        var shown = typeof(GameScene).Assembly.GetTypes().Where(type => !type.IsAbstract
            && (type.IsDefined(typeof(PopupTemplateAttribute), false) || type.IsSubclassOf(typeof(ViewModelBase)) && type.Name.EndsWith("DialogViewModel")));
        Assert.Empty(shown.Where(type => ViewFinder.Find(type) is null).Select(type => type.Name));
    }

    [GeneratedRegex("""(?:With\.Glyph|PressGlyph|\bGlyph|<ui:Icon[^>]* Text)="(?<name>[a-z][\w-]+)"|Property="Glyph" Value="(?<name>[\w-]+)""")]
    private static partial Regex GlyphName();
}
