/*
 * Builds the whole scene in one call: first the canvas that the views hang on, then the service
 * objects, then the views, which AddView creates and registers by name. The main menu is shown
 * once all views are registered, and GameManager is added last, so its start-up finds the
 * interface in place.
 */
namespace KEL;

/// <summary>The one scene of the game, made before its first frame.</summary>
public static class GameScene
{
    public static void Create()
    {
        var canvas = new UiGroup("MainCanvas");
        XamlManager.uguiCanvasGroup = canvas;
        Popups.Canvas = new UiElement("Popups", canvas);
        PopupTemplateAttribute.RegisterAll();
        new SceneObject("RemoteContentBoot").Add<RemoteContentBoot>();
        new SceneObject("KELSoundManager").Add<KELSoundManager>();
        new SceneObject("UIMaster").Add<UIMaster>();
        new SceneObject("XamlManager").Add<XamlManager>();
        new SceneObject("UIRootController").Add<UIRootController>();

        AddView<MainMenu>("MainMenu");
        AddView<NewGameScreen>("NewGame").Add<Stories>();
        AddView<PointsPanel>("Points");
        // The same element is registered twice, as Home by AddView and as GameView here, so either
        // name leads to it.
        Views.Register("Main", "GameView", AddView<HomeScreen>("Home"));
        AddView<ActivityMenu>("Activities");
        // Not registered with Views, so it can't be shown by name as the others are.
        new UiElement("Loading", canvas).Add<ProgressBarControllerUpgradeDb>();

        AddView<CharacterScreen>("CharacterCreation");
        if (Figures.Plan is not null) GameManager.ActiveChar = Figures.Player(new Node("CharParent"));

        Views.Show("Main", "MainMenu");
        new SceneObject("GameManager").Add<GameManager>();

        UiElement AddView<T>(string name) where T : SceneComponent, new()
        {
            var view = new UiElement(name, canvas);
            view.Add<T>();
            Views.Register("Main", name, view);
            return view;
        }
    }
}
