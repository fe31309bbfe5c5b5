/*
 * Loads gallery pages by name, shows them in a window of the given size and keeps their pictures.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Markup.Xaml;

namespace KEL.Desktop.Tests;

/// <summary>Every shared control in its states, to be looked at.</summary>
public class GalleryTests
{
    [AvaloniaTheory]
    [InlineData("Buttons", 840)]
    [InlineData("Forms", 1180)]
    [InlineData("Lists", 1480)]
    [InlineData("Messages", 1190)]
    [InlineData("Stage", 812)]
    [InlineData("Home", 812)]
    [InlineData("Scene", 812)]
    [InlineData("Scene", 800, 1280)]
    public void Is_drawn(string page, double height, double width = 375)
    {
        var view = (Control)AvaloniaXamlLoader.Load(new Uri($"avares://Desktop.Tests/Gallery/{page}.axaml"));
        var window = TestWindow.Show(view, width, height);
        // Focus is given as if by the Tab key, so that the mark for keyboard users is drawn. Pages
        // without a control of this name go without.
        view.FindControl<Control>("Focused")?.Focus(NavigationMethod.Tab);
        // A file of 5000 bytes or less is taken for a page on which too little was drawn.
        Assert.True(new FileInfo(window.Draw($"gallery-{page.ToLowerInvariant()}{(width > 375 ? "-wide" : "")}")).Length > 5000);
    }
}
