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
    public string Place
    {
        get;
        set
        {
            Change(ref field, value);
            IsInHall = value.StartsWith("tour-", StringComparison.Ordinal);
            IsBandInHall = IsInHall && Bandmate.All.Count > 0;
            // A place outside the halls would take a tour's step for one of its own.
            if (!IsInHall)
                Tour.Step = "";
        }
    } = "";

    /// <summary>The player is in front of an audience, and stands as tall as the stage: the career's figures make room.</summary>
    public bool IsInHall { get; private set => Change(ref field, value); }

    /// <summary>The others are there too, and all of them are smaller than one alone.</summary>
    public bool IsBandInHall { get; private set => Change(ref field, value); }

    /// <summary>A week passes as a day does: it begins in the light and ends at night. Between weeks it is evening.</summary>
    public bool? IsNight { get; private set => Change(ref field, value); }

    /// <summary>Whether the player's band is there, too.</summary>
    public Company Company { get; set => Change(ref field, value); }

    /// <summary>The record that still comes out this week, and when. Empty for most weeks.</summary>
    public string Ahead { get; private set => Change(ref field, value); } = "";

    /// <summary>The days on which something is due, 1 for Monday.</summary>
    public IReadOnlyList<int> Marked { get; internal set => Change(ref field, value); } = [];

    /// <summary>What is being recorded.</summary>
    public Songs? Song { get; internal set => Change(ref field, value); }

    /// <summary>Who else is there.</summary>
    public object[]? People { get; internal set => Change(ref field, value); }

    /// <summary>The player's own figure; without it one is made up.</summary>
    public Node? Figure => GameManager.ActiveChar;

    /// <summary>The figure doesn't move.</summary>
    public bool IsStill { get; private set => Change(ref field, value); }

    /// <summary>The gender of the figure that stands there.</summary>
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

    /// <summary>A day begins.</summary>
    internal void LookAhead()
    {
        var (monday, sunday) = (GameCalendar.Today.AddDays(1 - GameManager.day), GameCalendar.Today.AddDays(7 - GameManager.day));
        var due = Db.QueryFirstRecord<Discs>("""
            SELECT Title, ReleaseDateUNIX FROM Discs
            WHERE Player = true AND Artist = ? AND isApproved = 1 AND COALESCE(Released, 0) = 0 AND ReleaseDateUNIX BETWEEN 1 AND ? ORDER BY ReleaseDateUNIX
            """, GameManager.bandName, GameCalendar.ToSeconds(sunday));
        var day = due is null ? 0 : (ReleasesFeature.DayOf(due.ReleaseDateUnix) - monday).Days + 1;
        var isThisWeek = day is >= 1 and <= 7;
        Ahead = isThisWeek ? $"{due!.Title} comes out on {UIMaster.DayOfWeek(day)}" : "";
        Marked = isThisWeek ? [day] : [];
    }

    internal void Follow(DateTime day) => IsNight = !GameViewLoading.Active || Tour.Active ? null
        : day.DayOfWeek switch
        {
            DayOfWeek.Monday or DayOfWeek.Tuesday or DayOfWeek.Wednesday => false,
            DayOfWeek.Saturday or DayOfWeek.Sunday => true,
            _ => null
        };

    public void Show(bool loading)
    {
        if (loading)
            CancelTourButton.Active = false;
        GameViewActive.Active = !loading;
        SettleFigure();
        DressingRoomButton.Active = PreviewButton.Active = Figure is not null;
        GameViewLoading.Active = loading;
        if (loading)
            return;
        IsNight = null;
        CurrentEventText.Text = "";
    }

    /// <summary>Follows the settings: a still figure has no other poses.</summary>
    public void SettleFigure()
    {
        IsStill = GameManager.ShouldUseStaticCharacterPortraitInMenus;
        HomePoseButton.Active = Figure is not null && !IsStill;
    }
}
