namespace KEL;

/// <summary>The view behind the editor in which the artist of a new career gets their looks.</summary>
public sealed partial class CharacterScreen : SceneComponent
{
    public static CharacterScreen? instance { get => field.OrNone(); private set; }

    public BodyShapePicker BodyShapePicker { get; private set; } = null!;

    /// <summary>The artist is made from head to toe; clothes come with the career.</summary>
    public void newGame()
    {
        if (!KELMainWardrobeEditor.TryOpenForNewArtist(OnClickBackButton, GameManager.startGame))
            GameManager.startGame();
    }

    public void OnClickBackButton()
    {
        if (!GameManager.isGameActive)
            GameManager.LeaveNewGame();
        new ScreenTransition("CharacterCreation", GameManager.isGameActive ? "Home" : "Points").TransitionScreens();
    }

    protected override void Created()
    {
        instance ??= this;
        BodyShapePicker = Object.Add<BodyShapePicker>();
    }
}
