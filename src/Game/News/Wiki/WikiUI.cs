/*
 * Fills one encyclopedia page about the player's act from the game's attributes, statistics and
 * the band member table. Created makes the texts, tabs and list adapters in one go, so the short
 * texts show the career as it was when the page opened. The biography is the exception: a routine
 * writes it into its empty text through a callback, and Destroyed stops that routine.
 */
namespace KEL;

/// <summary>The player's act in the encyclopedia: who they are, what they have brought out, won and broken.</summary>
[PopupTemplate("Ruzorurez", Layer = "Foremost")]
public sealed class WikiUI : SceneComponent
{
    /// <summary>
    /// Null until the last statement of Created has run, which is why Destroyed stops it with a
    /// null check.
    /// </summary>
    private Routine? writing;

    public UiText artistNameText { get; private set; } = null!;

    /// <summary>Nationality and trade.</summary>
    public UiText artistSubtitleText { get; private set; } = null!;

    public UiText artistBioText { get; private set; } = null!;
    public UiText birthPlaceText { get; private set; } = null!;

    /// <summary>Who is in the band; empty for who plays alone.</summary>
    public UiText membersText { get; private set; } = null!;

    public UiText genreText { get; private set; } = null!;
    public UiText yearsActiveText { get; private set; } = null!;
    public UiText recordLabelText { get; private set; } = null!;
    public UiToggle LifeTab { get; private set; } = null!;
    public UiToggle AlbumsTab { get; private set; } = null!;
    public UiToggle SinglesTab { get; private set; } = null!;
    public UiToggle AwardsTab { get; private set; } = null!;
    public WikiDiscsAdapter wikiDiscsAlbumsAdapter { get; private set; } = null!;
    public WikiDiscsAdapter wikiDiscsSinglesAdapter { get; private set; } = null!;
    public WikiAwardsAdapter wikiAwardsAdapter { get; private set; } = null!;
    public WikiCertsAdapter wikiCertsAdapter { get; private set; } = null!;
    public WikiAchievementsAdapter wikiAchievementsAdapter { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        var origin = Attributes.location;
        // Rows with the highest player value come first, then the others by position, and the
        // members' text keeps this order. One row or none counts as a solo act.
        var people = Db.Query<string>("SELECT name FROM bandmembers ORDER BY player DESC, bandpos");
        var isBand = people.Count > 1;
        artistNameText = Text(nameof(artistNameText), GameManager.bandName);
        // On stage the trade is the genre plus " band" for two or more members, or the job for a
        // solo act: genre "Rock" with three members ends in "Rock band". Off stage the career type
        // stands there, however many members there are.
        artistSubtitleText = Text(nameof(artistSubtitleText),
            $"{WikiBiography.GetNationalityFromOrigin(origin)} {(AchievementManager.playerStats.IsOnStage ? isBand ? Attributes.genre + " band" : Attributes.job : AchievementManager.playerStats.CareerType)}");
        birthPlaceText = Text(nameof(birthPlaceText), isBand ? origin : $"{origin} ({Attributes.age})");
        membersText = Text(nameof(membersText), isBand ? string.Join(", ", people) : "");
        genreText = Text(nameof(genreText), Attributes.genre);
        yearsActiveText = Text(nameof(yearsActiveText), $"{UIMaster.ConvertGameYearToRealYear(1)}-Present");
        recordLabelText = Text(nameof(recordLabelText), StoryText.Clean(Attributes.recordLabel, "Unsigned"));
        // Has to exist before the routine below starts, since the routine's callback writes into
        // it.
        artistBioText = Text(nameof(artistBioText), "");
        // Serves as nothing but a shared identity for the four toggles. Each page makes its own,
        // so two pages don't share a group.
        var tabs = new object();
        LifeTab = new UiToggle(nameof(LifeTab), Object) { Text = "Life", Group = tabs, IsOn = true };
        AlbumsTab = new UiToggle(nameof(AlbumsTab), Object) { Text = "Albums", Group = tabs };
        SinglesTab = new UiToggle(nameof(SinglesTab), Object) { Text = "Singles", Group = tabs };
        AwardsTab = new UiToggle(nameof(AwardsTab), Object) { Text = "Awards", Group = tabs };
        wikiDiscsAlbumsAdapter = new WikiDiscsAdapter(Object, "Album");
        wikiDiscsSinglesAdapter = new WikiDiscsAdapter(Object, "Single");
        wikiAwardsAdapter = new WikiAwardsAdapter(Object);
        wikiCertsAdapter = new WikiCertsAdapter(Object);
        wikiAchievementsAdapter = new WikiAchievementsAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
        writing = Run(WikiBiography.GenerateBioAsync(GameManager.bandName, text => artistBioText.Text = text));
    }

    /// <summary>
    /// Without this the routine could go on writing into the text of a page that is gone.
    /// </summary>
    protected override void Destroyed() => writing?.Stop();

    private UiText Text(string name, string text) => new(name, Object) { Text = text };
}
