namespace KEL;

/// <summary>The player's character, and over it the activity that is running.</summary>
public sealed class GameView : UiElement
{
    public GameView(SceneObject home) : base("GameView", home)
    {
        GameViewActive = new UiElement(nameof(GameViewActive), this);
        DressingRoomButton = new UiButton(nameof(DressingRoomButton), GameViewActive) { Text = "Dressing room" };
        DressingRoomButton.Clicked.Add(Scenery.SendSignal);
        PreviewButton = new UiButton(nameof(PreviewButton), GameViewActive) { Text = "Look at your artist" };
        PreviewButton.Clicked.Add(XamlManager.ShowCharacterPreview);
        GameViewLoading = new UiElement(nameof(GameViewLoading), this) { Active = false };
        HomePoseButton = new UiButton(nameof(HomePoseButton), GameViewActive) { Text = "Change pose" };
        HomePoseButton.Clicked.Add(Scenery.CycleHomeCharacterBreathingPose);
        LoadingIndicator = new UiElement(nameof(LoadingIndicator), GameViewLoading);
        CurrentEventText = new UiText(nameof(CurrentEventText), GameViewLoading);
        Tour = new TourPanel(GameViewLoading);
        CancelTourButton = new UiButton(nameof(CancelTourButton), GameViewLoading) { Text = "Cancel Tour", Active = false };
        CancelTourButton.Clicked.Add(UIMaster.CancelTour);
    }

    /// <summary>The name of the place behind the player: their home, or where the week has led them.</summary>
    public string Place { get; set => Change(ref field, value); } = "";

    /// <summary>The player's own figure; without it one is made up.</summary>
    public Node? Figure => GameManager.ActiveChar;

    /// <summary>The figure doesn't move.</summary>
    public bool IsStill { get; private set => Change(ref field, value); }

    /// <summary>Whose figure stands there.</summary>
    public string Gender { get; set => Change(ref field, value); } = "";

    /// <summary>How the figure stands; it chooses by itself when empty.</summary>
    public string Pose { get; set => Change(ref field, value); } = "";

    public UiElement GameViewActive { get; }

    /// <summary>The player's figure stands differently.</summary>
    public UiButton HomePoseButton { get; }

    public UiButton DressingRoomButton { get; }

    /// <summary>A press on the figure itself.</summary>
    public UiButton PreviewButton { get; }

    public UiElement GameViewLoading { get; }

    /// <summary>Days are passing. It rests while a screen over the turn stops them.</summary>
    public UiElement LoadingIndicator { get; }

    public UiText CurrentEventText { get; }

    /// <summary>What the last days have brought, the newest first.</summary>
    public IReadOnlyList<NewsEntry> Lines { get; set => Change(ref field, value); } = [];

    /// <summary>Takes the place of the day while the player is on tour.</summary>
    public TourPanel Tour { get; }

    public UiButton CancelTourButton { get; }

    public void Show(bool loading)
    {
        if (loading) CancelTourButton.Active = false;
        GameViewActive.Active = !loading;
        SettleFigure();
        DressingRoomButton.Active = PreviewButton.Active = Figure is not null;
        GameViewLoading.Active = loading;
    }

    /// <summary>Follows the settings: a still figure has no other poses.</summary>
    public void SettleFigure()
    {
        IsStill = GameManager.ShouldUseStaticCharacterPortraitInMenus;
        HomePoseButton.Active = Figure is not null && !IsStill;
    }
}
