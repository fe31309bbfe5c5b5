/*
 * Walks through the developers' screens with keys and presses, and keeps pictures on the way. The
 * first test covers the menu, its panel and tools in two window sizes, the second the making of
 * store pictures, the third animations, video, character and moving picture. Where no button is
 * pressed, screens are opened through the engine's loop, followed by a rest so that the window
 * catches up. The steps share one running game, so a screen left open would be in the way of the
 * next.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

public class DevToolTests
{
    /// <summary>
    /// The suffix keeps the pictures of the wide window from replacing those of the narrow one.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void The_menu_of_developers_opens_screens_plays_cards_and_runs_tools(double width, double height, string suffix)
    {
        using var player = Player.AtHome(width, height);
        player.Strike(Key.F1);
        player.Save("dev-menu" + suffix);
        player.Press("Activities");
        player.Press("Back");

        player.Strike(Key.F1);
        player.Press("Panel");
        player.Press("Band editor");
        player.Type("Band name", "The Kettle Drums");
        var band = (DevInternalPlayerBandEditorViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        // Set past the top on purpose: after saving, the attribute must read 100 and not 150.
        band.USAPop = 150;
        player.Save("dev-band" + suffix);
        player.Press("Save");
        Assert.Equal((100, "The Kettle Drums"), (Attributes.UsaPop, GameManager.bandName));
        player.Press("Back");

        player.Press("Event trigger");
        var cards = (DevInternalEventTriggerViewModel)XamlManager.MainViewModel.CurrentScreen!;
        var card = cards.EventItems[0];
        // Another card is chosen first, so that the second press has to replace a choice. What
        // plays must be the card pressed last.
        player.Press(cards.EventItems[2].DisplayName);
        player.Press(card.DisplayName);
        player.Save("dev-events" + suffix);
        player.Press("Play");
        player.Save("dev-event" + suffix);
        Assert.Equal(card.Id, GameEventsManager.currentEvent?.Id);
        // The dialog is taken away directly, without an answer to the card, and on the engine's
        // loop as the game's state belongs to it.
        KEL.Engine.Loop.Call(() => XamlManager.MainViewModel!.ActiveDialog = null);
        player.Rest();

        KEL.Engine.Loop.Call(XamlManager.NavigateToDevTools);
        player.Rest();
        player.Save("dev-tools" + suffix);
        player.Press("Song Trait Debugger");
        player.Press("Test Roll Distribution");
        player.Save("dev-tool" + suffix);
        player.Press("Back");

        player.Press("Xaml Manager Example");
        // From here the way leads to the song catalogue, with the left key to the activities, and
        // with F4 out to the home screen, where the profile tab must be on.
        player.Press("Load Next Xaml Page");
        Assert.IsType<SongsCatalogViewModel>(XamlManager.MainViewModel.CurrentScreen);
        player.Strike(Key.Left);
        Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel.CurrentScreen);
        player.Strike(Key.F4);
        Assert.True(HomeScreen.instance!.ProfileTab.IsOn && !XamlManager.IsXamlActive);
        // Tab has to bring the developers' screens back, or there would be no way back to press on
        // the next two lines.
        player.Strike(Key.Tab);
        player.Press("Back");
        player.Press("Back");

        player.Press("Invite Tester");
        player.Press("Feature Request");
        player.Press("Show Latest Invite");
        player.Save("dev-invite" + suffix);
        player.Press("Accept Offer");
        player.Press("OK");
        // Asks the database and not the screen, so the answer must have been stored.
        Assert.Equal("Accept Offer", Db.ExecuteScalar<string>("SELECT PlayerResponse FROM Invites"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Pictures_for_a_store_are_made_of_what_is_on_the_screen()
    {
        using var player = Player.AtHome();
        player.Strike(Key.F12);
        // Nothing has been captured yet, so the designer must answer with a message instead of a
        // picture.
        player.Press("Composite Preview");
        Assert.Equal("Capture a screen first!", Designer().Status);
        player.Press("Capture Screen");
        // Looks up to 20 times for the designer to return after the capture. The loop itself
        // doesn't fail when that is too few; the steps after it do, as they need the designer.
        for (var wait = 0; wait < 20 && XamlManager.MainViewModel!.CurrentScreen is not ScreenshotDesignerViewModel; wait++)
            player.Look();
        player.Rest();
        player.Press("Capture Character");
        player.Save("dev-screenshots-character");
        (Designer().IsElectric, Designer().IsOutlined, Designer().AccentColor) = (true, true, "#22D3EE");
        player.Press("Composite Preview");
        player.Rest();
        player.Save("dev-screenshots");
        player.Press("Export PNG");
        // The path is what follows the 13 characters of "Exported to: ". It is read before the
        // next press can change the status.
        var file = Designer().Status["Exported to: ".Length..];
        // Drawing the window gives the path of its picture, and the store's picture is put into
        // the same folder.
        File.Copy(file, Path.Combine(Path.GetDirectoryName(player.Window.Draw("dev-screenshots"))!, "dev-store.png"), overwrite: true);
        // A file that can't be decoded counts as 0 by 0, so it fails the comparison instead of
        // throwing.
        Assert.Equal((1290, 2796), KEL.Engine.Pictures.Decode(File.ReadAllBytes(file)) is { } picture ? (picture.Width, picture.Height) : default);
        player.Press("Phone Only");
        player.Save("dev-screenshots-phone");
        // The key that opened the designer also closes it, leaving no screen.
        player.Strike(Key.F12);
        Assert.Null(XamlManager.MainViewModel!.CurrentScreen);
        Assert.Empty(player.Errors);

        // Looked up anew at each call, because the current screen changes during a capture. The
        // cast fails if another screen is shown.
        static ScreenshotDesignerViewModel Designer() => (ScreenshotDesignerViewModel)XamlManager.MainViewModel!.CurrentScreen!;
    }

    [AvaloniaFact]
    public void Animations_effects_and_the_character_can_be_looked_at()
    {
        using var player = Player.AtHome();
        KEL.Engine.Loop.Call(XamlManager.NavigateToVectorAnimation);
        player.Rest();
        // The step to the right follows the last picture too, so the first Add below takes the
        // animation that three steps lead to.
        foreach (var animation in new[] { "sparkles", "sparks", "diamonds" })
        {
            player.Save($"dev-animation-{animation}");
            player.Strike(Key.Right);
        }
        player.Press("Add");
        player.Press("Next");
        player.Press("Add");
        player.Press("Play");
        var animations = (VectorAnimationTestViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        // The sequence holds the two added animations in their order, and playing stands at its
        // beginning, index 0.
        Assert.Equal(("Halftime Multi Sparkles, Halftime Sparks", 0), (animations.SequenceKeysText, animations.CurrentIndex));
        player.Press("Back");
        KEL.Engine.Loop.Call(XamlManager.NavigateToTestVideo);
        player.Rest();
        player.Press("Play");
        player.Strike(Key.M);
        player.Save("dev-video");
        Assert.True(((TestVideoViewModel)XamlManager.MainViewModel!.CurrentScreen!).IsMuted);
        player.Press("Back");
        KEL.Engine.Loop.Call(XamlManager.ShowRenderTextureTest);
        player.Rest();
        player.Save("dev-character");
        player.Press("Close");

        KEL.Engine.Loop.Call(XamlManager.NavigateToDevTools);
        player.Rest();
        player.Press("Xaml Gif Player");
        player.Rest();
        // There may be no picture at first, which counts as not yet. The log is waited for
        // separately, as the picture alone doesn't prove that it is written.
        player.WaitFor(() => ((DevToolViewModel)XamlManager.MainViewModel!.CurrentScreen!).Image?.Width == 240, "the moving picture");
        player.WaitFor(() => player.Sees("Successfully decoded"), "its log");
        player.Save("dev-gif");
        Assert.Empty(player.Errors);
    }
}
