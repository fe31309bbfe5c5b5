/*
 * Opens the views that the XAML view menu offers, one after another, and checks that they raise no
 * error. The list is taken once; for each view the test clicks, lets three frames pass, gathers
 * the errors and closes what was opened. Failures are told together at the end, so one broken view
 * doesn't hide the next.
 */
namespace KEL.Tests;

public sealed class XamlViewMenuTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_screen_that_the_menu_lists_opens_without_an_error()
    {
        game.Create(1, "Ana", "O'Hara");
        XamlViewMenu.ShowMenu();
        var views = Scene.First<XamlViewMenu>()!.availableViews;
        List<string> wrong = [];
        foreach (var view in views)
        {
            // An earlier view may have taken the menu away, and the click below needs one.
            if (Scene.First<XamlViewMenu>() is null)
                XamlViewMenu.ShowMenu();
            game.Errors.Clear();
            Scene.First<XamlViewMenu>()!.OnViewButtonClicked(view);
            for (var frame = 0; frame < 3; frame++)
                Loop.Tick(0.1);
            // A new career has nothing that some of them are about, and they say so.
            wrong.AddRange(game.Errors.Where(error => !error.Contains("There is no ") && !error.EndsWith("not found"))
                .Select(error => $"{view.method.DeclaringType!.Name}.{view.method.Name}: {error}"));
            CloseAll();
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    private static void CloseAll()
    {
        // Each step closes one layer, dialog before screen before popup. Twenty steps at most keep
        // a window that won't close from hanging the test.
        for (var step = 0; Shell.IsOpen && step < 20; step++)
        {
            if (XamlManager.MainViewModel!.ActiveDialog is not null)
                XamlManager.MainViewModel.ActiveDialog = null;
            else if (XamlManager.MainViewModel.CurrentScreen is { } screen)
                Shell.Leave(screen);
            else if (Popups.Open.LastOrDefault()?.Screen is { } popup)
                Shell.Leave(popup);
            Loop.Tick(0.1);
        }
    }
}
