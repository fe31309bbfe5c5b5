/*
 * Runs the page on which a new career's story and home are chosen, and copies the choice into
 * `Attributes`. `Created` builds the controls, `showStoriesPanel` fills them, and each change of
 * the story or the location refreshes the text that depends on it. The dropdown's caption is the
 * only record of the chosen story: `Selected` looks it up in the catalogue whenever it is asked.
 * `resetGame` sets the money, location and profile, and `setupBand` later reads that location, so
 * it has to run first.
 */
namespace KEL;

/// <summary>The start stories: which one a new career begins with, and what it gives.</summary>
public partial class Stories : SceneComponent
{
    /// <summary>
    /// `resetGame` cuts a story's money to this: 250,000 would start as 100,000.
    /// </summary>
    private const float MostMoney = 100_000;

    /// <summary>Stories that only a development build offers: they need its first balance.</summary>
    private static readonly string[] notInReleases = ["Former Band Member", "Rising Star", "Rich Parents", "Competition Show Winner"];

    public static Stories? instance { get => field.OrNone(); private set; }

    /// <summary>What all pages of a new career are seen before.</summary>
    public FirstScene FirstScene { get; } = new();

    /// <summary>
    /// This and the other controls are null until `Created` has run; `null!` only quiets the
    /// compiler.
    /// </summary>
    public UiElement StoriesPanel { get; private set; } = null!;
    public UiDropDown StoriesDropdown { get; private set; } = null!;
    public UiText StoryDesc { get; private set; } = null!;
    public UiText StartingLabel { get; private set; } = null!;
    public UiText StartingHome { get; private set; } = null!;
    public UiText StartingRent { get; private set; } = null!;
    public UiText StartingMoney { get; private set; } = null!;
    public UiChoice Location { get; private set; } = null!;

    /// <summary>Where the career is made, when its home doesn't count for the stages; else empty.</summary>
    public UiText WayAbroad { get; private set; } = null!;

    public UiButton Continue { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// The caption must match a catalogue name exactly, or this throws. Each access is a new query,
    /// so keep the result when several values are needed.
    /// </summary>
    private StartingStories Selected =>
        Catalogue.QueryFirstRecord<StartingStories>("SELECT * FROM stories WHERE Name = ? LIMIT 1", StoriesDropdown.Caption)
        ?? throw new InvalidOperationException($"There is no story \"{StoriesDropdown.Caption}\".");

    /// <summary>
    /// The lists are filled before the texts, because `showDesc` and `ShowWayAbroad` read the
    /// captions of the current choices.
    /// </summary>
    public void showStoriesPanel()
    {
        FirstScene.Begin();
        getStories();
        Location.Options = Catalogue.Query<string>("SELECT location FROM locations ORDER BY rowid");
        ShowWayAbroad();
        showDesc();
    }

    /// <summary>The next career has a story and a home of its own.</summary>
    internal void ForgetChoice() => StoriesDropdown.Selected = Location.Selected = 0;

    public void getStories()
    {
        var names = Catalogue.Query<string>("SELECT Name FROM stories");
        if (GameManager.isProduction)
        {
            Log.Info("Some stories are left out of release builds");
            // Only the comparison ignores trailing blanks. The names stay in the list as the
            // catalogue spells them, since `Selected` searches for the exact caption.
            names.RemoveAll(name => notInReleases.Contains(name.TrimEnd()));
        }
        StoriesDropdown.Options = names;
    }

    /// <summary>
    /// Runs when the panel opens and on each change of the dropdown.
    /// </summary>
    public void showDesc()
    {
        var story = Selected;
        StoryDesc.Text = story.Desc ?? "";
        StartingLabel.Text = story.Label;
        // A missing label, an empty one and the word "None" all mean unsigned, and hide the text.
        StartingLabel.Active = story.Label is not (null or "" or "None");
        StartingHome.Text = story.Home ?? "";
        // The rent is looked up by the text just put into `StartingHome`, so that line has to come
        // first.
        StartingRent.Text = $"{UIMaster.Dollars(ShopItem.RentOf(StartingHome.Text))} a week";
        StartingMoney.Text = "$" + story.Money.ToString("N0");
        FirstScene.Tell(story);
    }

    /// <summary>
    /// Runs when the panel opens and on each change of location; the text is emptied again once a
    /// home that counts is chosen.
    /// </summary>
    private void ShowWayAbroad() => WayAbroad.Text = LevelsManager.RegionsThatCount.Contains(Regions.Code(Location.Caption)) ? ""
        : $"As an artist from {Location.Caption}, you make your name abroad: career stages count fame in {LevelsManager.PlacesThatCount}, "
            + "and tours and records there bring it.";

    /// <summary>Money, home region and social profile of the career that begins.</summary>
    public void resetGame()
    {
        Attributes.money = Math.Min(Selected.Money, MostMoney);
        // `setupBand` turns this into the region code that picks the home columns.
        Attributes.location = Location.Caption;
        Attributes.vedizaDisplayName = GameManager.bandName;
        Attributes.vedizaUsername = "@" + string.Concat(GameManager.bandName.Where(letter => !char.IsWhiteSpace(letter)));
        Attributes.vedizaBio = "";
    }

    protected override void Created()
    {
        // The first live component stays the instance. The check goes through the getter, so one
        // that `OrNone` reports as null is replaced.
        instance ??= this;
        StoriesPanel = new UiElement("StoriesPanel", Object);
        StoriesDropdown = new UiDropDown("Stories Dropdown", StoriesPanel);
        StoriesDropdown.Changed.Add(_ => showDesc());
        StoryDesc = new UiText("Story Desc", StoriesPanel);
        StartingLabel = Value("StartingLabel");
        StartingHome = Value("StartingHome");
        StartingMoney = Value("StartingMoney");
        StartingRent = new UiText(nameof(StartingRent), StoriesPanel);
        Location = new UiChoice("Location", StoriesPanel);
        Location.Changed.Add(_ => ShowWayAbroad());
        WayAbroad = new UiText(nameof(WayAbroad), StoriesPanel);
        Continue = new UiButton("Continue", StoriesPanel);
        // Without a `NewGameScreen` the press does nothing.
        Continue.Clicked.Add(() => NewGameScreen.instance?.ShowNames());
        Back = new UiButton("Back", StoriesPanel);
        Back.Clicked.Add(() => new ScreenTransition("NewGame", "MainMenu").TransitionScreens());

        // Each of these groups has a child named "Value", so the group's name tells them apart.
        // Hiding the text leaves its group in place.
        UiText Value(string group) => new("Value", new UiElement(group, StoriesPanel));
    }
}
