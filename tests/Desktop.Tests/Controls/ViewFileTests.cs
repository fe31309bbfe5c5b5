/*
 * Finds names that would only fail on the screen. Two tests read views and game sources as text,
 * take names out with the generated patterns and look them up; the third goes through the types of
 * the game's assembly and asks for their views. They gather what is missing and expect nothing, so
 * a failure lists the culprits.
 */
using System.Text.RegularExpressions;
using Avalonia.Headless.XUnit;
using Avalonia.Media;

namespace KEL.Desktop.Tests;

public partial class ViewFileTests
{
    /// <summary>A misspelled glyph name would stand on the screen as a word.</summary>
    [AvaloniaFact]
    public void Every_glyph_name_is_in_the_font()
    {
        var unknown =
            from file in Directory.EnumerateFiles(Path.Combine(TestWindow.Root, "src/Desktop"), "*.axaml", SearchOption.AllDirectories)
            from Match match in GlyphName().Matches(File.ReadAllText(file))
            let name = match.Groups["name"].Value
            where !Glyphs.Has(name)
            select Path.GetFileName(file) + ": " + name;
        Assert.Empty(unknown);
    }

    /// <summary>The game names icons by their code; one that the font lacks would be an empty box.</summary>
    [AvaloniaFact]
    public void Every_icon_of_the_game_is_in_the_font()
    {
        Assert.True(FontManager.Current.TryGetGlyphTypeface(new Typeface(Look.IconFont, weight: FontWeight.Black), out var font));
        var missing =
            from file in Directory.EnumerateFiles(Path.Combine(TestWindow.Root, "src/Game"), "*.cs", SearchOption.AllDirectories)
            from Match match in IconCode().Matches(File.ReadAllText(file))
            let code = Convert.ToInt32(match.Groups["code"].Value, 16)
            where !font.CharacterToGlyphMap.TryGetGlyph(code, out _)
            select $"{Path.GetFileName(file)}: {code:x4}";
        Assert.Empty(missing.Distinct());
    }

    /// <summary>Without a view the player would face an empty screen that can't be closed.</summary>
    [AvaloniaFact]
    public void Every_popup_and_dialog_has_a_view()
    {
        // The attribute must stand on the type itself, as inherited ones aren't asked for. Without
        // it, a type counts only if it is both a view model and named as a dialog's.
        var shown = typeof(GameScene).Assembly.GetTypes().Where(type => !type.IsAbstract
            && (type.IsDefined(typeof(PopupTemplateAttribute), false) || type.IsSubclassOf(typeof(ViewModelBase)) && type.Name.EndsWith("DialogViewModel")));
        Assert.Empty(shown.Where(type => ViewFinder.Find(type) is null).Select(type => type.Name));
    }

    /// <summary>
    /// Both alternatives fill the same group. A binding is passed over, because its opening brace
    /// fits neither pattern.
    /// </summary>
    [GeneratedRegex("""(?:With\.Glyph|PressGlyph|\bGlyph|<ui:Icon[^>]* Text)="(?<name>[a-z][\w-]+)"|Property="Glyph" Value="(?<name>[\w-]+)""")]
    private static partial Regex GlyphName();

    [GeneratedRegex(@"(?:\\u|&#x)(?<code>f[0-8][0-9a-f]{2})", RegexOptions.IgnoreCase)]
    private static partial Regex IconCode();
}
