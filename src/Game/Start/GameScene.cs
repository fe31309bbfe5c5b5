/*
 * Builds the objects the game runs with: the canvas and popups, the long-lived components, the
 * views and, after them, GameManager. The order of the calls matters, since later steps use what
 * earlier ones made: views hang on the canvas and are registered in the "Main" group, by whose
 * names transitions find them. The artist's figure and its camera are made only when there is a
 * plan for figures.
 */
namespace KEL;

/// <summary>The one scene of the game, made before its first frame.</summary>
public static class GameScene
{
    public static void Create()
    {
        CloudBootstrap.Init();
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
        // One element gets two names here: AddView registers it as "Home", and this call registers
        // it again as "GameView".
        Views.Register("Main", "GameView", AddView<HomeScreen>("Home"));
        AddView<ActivityMenu>("Activities");
        new UiElement("Loading", canvas).Add<ProgressBarControllerUpgradeDb>();

        AddView<CharacterScreen>("CharacterCreation");
        if (Figures.Plan is not null)
            AddPlayer();

        if (Cloud.Attribution.IsConfigured)
            new SceneObject("Attribution").Add<AdRevenueReporter>().Object.Add<PartnerAdsManager>();

        // The menu has to be registered above before it can be shown by name.
        Views.Show("Main", "MainMenu");
        new SceneObject("GameManager").Add<GameManager>();
        AppBootstrap.Init();

        static void AddPlayer()
        {
            var player = GameManager.ActiveChar = Figures.Player(new Node("CharParent"));
            // The camera starts disabled, with the player as its subject and a texture as its
            // target.
            XamlManager.characterViewportCamera = new Node("Character Viewport").Add<Camera>(camera =>
                (camera.Enabled, camera.Subject, camera.Target) = (false, player, Assets.Surface("render_textures/character")));
            Figures.Frame(XamlManager.characterViewportCamera, player, 0.75f);
        }

        UiElement AddView<T>(string name) where T : SceneComponent, new()
        {
            var view = new UiElement(name, canvas);
            view.Add<T>();
            Views.Register("Main", name, view);
            return view;
        }
    }
}
