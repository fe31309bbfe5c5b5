/*
 * Builds the skill panel of a new career and holds the player's choices until NewGameSkills hands
 * them over as column values. Created makes the rows once; showPointsPanel then fills them from
 * the chosen story, job and genre and sets the free points. The plus and minus buttons move points
 * between a row and Experience.Left, which pointsLeft reads and writes, and refresh the buttons
 * afterwards. The two toggles decide which rows are active, while Sort puts the rows in the order
 * of their weight in the genre.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Skill points of a new career: the story gives the skills and some points to raise them.</summary>
public partial class PointsPanel
{
    /// <summary>Skills that count only in genres which ask for them. "Live" counts in all.</summary>
    private static readonly string[] ofGenres =
        ["Singing", "Rapping", "Screaming", "Dancing", "Songwriting", "Producing", "Commercial", "Urban", "Indie", "Lyrics", "Melody"];

    /// <summary>
    /// The choices behind the values now in the rows. showPointsPanel compares them by value to
    /// tell whether spent points may stay.
    /// </summary>
    private (string? Story, string Job, string Genre) filledFor;

    public static PointsPanel? instance { get => field.OrNone(); private set; }

    /// <summary>
    /// Keyed by the skill's name as Created writes it, with a capital. FillRow, showRelevant and
    /// NewGameSkills look rows up by these exact names.
    /// </summary>
    public Dictionary<string, SkillRow> Rows { get; } = [];

    /// <summary>As they are listed: what counts most in the genre stands first.</summary>
    public ObservableCollection<SkillRow> Sorted { get; } = [];

    public FirstScene? FirstScene => Stories.instance?.FirstScene;
    public UiText PointsValue { get; private set; } = null!;

    public UiToggle ToggleRelevant { get; private set; } = null!;
    public UiToggle ToggleAllOptions { get; private set; } = null!;
    public UiButton Continue { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>Points that the story gives.</summary>
    public int pointsTotal { get; private set; }

    /// <summary>What the player has chosen, by columns of the band's members. The instrument's skill depends on its job.</summary>
    public static Dictionary<string, int> NewGameSkills(string job)
    {
        // Instrument is left out because no column has that name; its value goes to popular or
        // classical below. Without a panel the result holds just those two, both zero.
        var skills = instance?.Rows.Values.Where(row => row.Name != "Instrument").ToDictionary(row => row.Name.ToLowerInvariant(), row => row.Value) ?? [];
        var played = Jobs.Find(job);
        var instrument = instance?.Rows["Instrument"].Value ?? 0;
        // A job that is both popular and classical gets the value in both columns: an instrument
        // at 30 gives popular 30 and classical 30. A job that isn't found gives zero in both.
        skills["popular"] = played is { Popular: true } ? instrument : 0;
        skills["classical"] = played is { Classical: true } ? instrument : 0;
        return skills;
    }

    /// <summary>Fills the panel from the form of the new career.</summary>
    /// <param name="keepsSpent">Points that are spent stay so, unless the choices behind them are others now.</param>
    public void showPointsPanel(bool keepsSpent = false)
    {
        if (NewGameScreen.instance is not { } form)
            return;
        var choices = (Story: Stories.instance?.StoriesDropdown.Caption, Job: form.Job.Caption, Genre: form.GenreDropdown.Caption);
        // Going on to refill would reset the rows and the points, so this return is what keeps
        // spent points when the panel is shown again with the same three choices.
        if (keepsSpent && choices == filledFor)
            return;
        filledFor = choices;
        // A story that isn't found is replaced by a blank one, so the rows are still filled, from
        // its default values.
        var story = Catalogue.QueryFirstRecord<StartingStories>("SELECT * FROM stories WHERE Name = ? LIMIT 1", choices.Story) ?? new StartingStories();
        var job = Jobs.Find(form.Job.Caption);

        FillRow("Singing", story.singing);
        FillRow("Rapping", story.rapping);
        FillRow("Screaming", story.screaming);
        FillRow("Dancing", story.dancing);
        FillRow("Songwriting", story.songwriting);
        FillRow("Producing", story.producing);
        FillRow("Commercial", story.commercial);
        FillRow("Urban", story.urban);
        FillRow("Indie", story.indie);
        FillRow("Live", story.live);
        FillRow("Lyrics", 0);
        FillRow("Melody", 0);
        FillRow("Instrument", job is { Classical: true, Popular: false } ? story.classical : story.popular);
        Rows["Instrument"].VarLabel.Text = job?.Instrument ?? "";
        Rows["Producing"].Meaning = choices.Job == "Producer" ? "for requests" : "";

        // The setter of pointsLeft writes to Experience.Left, the pool that SkillRow spends from,
        // so it has to be set before updatePoints decides which buttons can be pressed.
        pointsTotal = pointsLeft = story.ExtraPoints;
        ToggleRelevant.IsOn = true;
        // Needed after FillRow, which has made each row active. It hides what the genre doesn't
        // ask for and sorts the rows, also when the toggle was on before.
        showRelevant();
        updatePoints();
        FirstScene?.Offer(pointsTotal);

        void FillRow(string skill, int value)
        {
            Rows[skill].Fill(value, shown: true);
            Rows[skill].TellVoice(choices.Job);
        }
    }

    public void goBackToNewGameScreen() => new ScreenTransition("Points", "NewGame").TransitionScreens();

    public void plusButton(SkillRow row)
    {
        // AddPoint has already changed the row and the pool when it returns true. On false nothing
        // has moved, and the first scene isn't told.
        if (!row.AddPoint())
            return;
        updatePoints();
        FirstScene?.Show(row.Name);
    }

    public void minusButton(SkillRow row)
    {
        if (row.TakePoint())
            updatePoints();
    }

    public void updatePoints()
    {
        PointsValue.Text = pointsLeft.ToString();
        // One point concerns the whole panel: spending the last one disables the plus button of
        // every row, and taking one back can enable them again.
        foreach (var row in Rows.Values)
            row.ShowWhatCanBeDone();
    }

    /// <summary>Only what the chosen genre asks for.</summary>
    public void showRelevant()
    {
        // The handler drops the value that Changed passes and looks at the toggle itself, so a
        // call while it is off leaves the rows to the other toggle.
        if (!ToggleRelevant.IsOn)
            return;
        var genre = Genres.Find(NewGameScreen.instance?.GenreDropdown.Caption) ?? new Genres();
        // A weight below 1 hides the row but keeps its value, which NewGameSkills still returns.
        foreach (var skill in SongSkill.All.Where(skill => ofGenres.Contains(skill.Name)))
            Rows[skill.Name].Active = skill.Weight(genre) >= 1;
        ShowInstrument();
        Sort(genre);
    }

    public void showAllOptions()
    {
        if (!ToggleAllOptions.IsOn)
            return;
        // Live needs no line here, because showRelevant never hides it. The order of Sorted stays
        // as it was, as it holds hidden rows too.
        foreach (var skill in ofGenres)
            Rows[skill].Active = true;
        ShowInstrument();
    }

    protected override void Created()
    {
        // One panel serves the new career: while it stands, another that is created builds no rows
        // and leaves the points alone.
        if (instance is not null)
            return;
        instance = this;
        pointsTotal = pointsLeft = 0;
        PointsValue = new UiText("PointsValue", new UiElement("Points_TopFirst", Object));
        ToggleRelevant = new UiToggle("ToggleRelevant", Object) { Group = this };
        ToggleRelevant.Changed.Add(_ => showRelevant());
        ToggleAllOptions = new UiToggle("ToggleAllOptions", Object) { Group = this };
        ToggleAllOptions.Changed.Add(_ => showAllOptions());

        var parent = new UiElement("Points_Parent", Object);
        // Live and Instrument are added here because they aren't in ofGenres, whose skills are
        // shown or hidden by genre.
        foreach (var skill in (string[])[.. ofGenres, "Live", "Instrument"])
        {
            var row = Rows[skill] = new SkillRow(skill, parent);
            row.Plus.Clicked.Add(() => plusButton(row));
            row.Minus.Clicked.Add(() => minusButton(row));
        }
        Continue = new UiButton("Continue", Object);
        Continue.Clicked.Add(GameManager.startNewGame);
        Back = new UiButton("Back", Object);
        Back.Clicked.Add(goBackToNewGameScreen);
    }

    private void Sort(Genres genre)
    {
        var job = Jobs.Find(NewGameScreen.instance?.Job.Caption);
        Sorted.Clear();
        // The sort is stable, so rows of equal weight keep the order in which Rows gives them.
        foreach (var row in Rows.Values.OrderByDescending(Weight))
            Sorted.Add(row);

        // Live comes first through the highest possible number. A voice that belongs to another
        // job weighs nothing: for a Singer in a genre with singing 3 and rapping 5, Singing gets 3
        // and Rapping 0, so Rapping sinks although showRelevant leaves it visible.
        int Weight(SkillRow row) => row.Name switch
        {
            "Live" => int.MaxValue,
            "Instrument" => job is { Classical: true, Popular: false } ? genre.classical : genre.popular,
            _ => row.Voice is null || row.Voice == job?.Job ? SongSkill.All.First(skill => skill.Name == row.Name).Weight(genre) : 0
        };
    }

    private void ShowInstrument() => Rows["Instrument"].Active = HasInstrument(Jobs.Find(NewGameScreen.instance?.Job.Caption));
}
