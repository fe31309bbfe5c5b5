/*
 * Collects what a new career needs in two panels that take turns, the stories and then the names
 * with genre, job and age. Open resets the form and starts with the stories, ShowNames turns to
 * the second panel, and nameCheck validates the names, stores them in GameManager and moves on to
 * the points. Gender, genre, job and age stay in the controls, where GameManager.startNewGame
 * reads them once the points are spent. The flag isStarted ties these steps together: it protects
 * an accepted form from being reset.
 */
namespace KEL;

/// <summary>A new career begins: first a story, then names, genre, job and age; the skill points follow.</summary>
public class NewGameScreen : SceneComponent
{
    /// <summary>
    /// One of these is preselected at random, as far as the genres table has them.
    /// </summary>
    private static readonly string[] favourites = ["Rap", "Pop", "R&B"];

    public static NewGameScreen? instance { get => field.OrNone(); private set; }

    /// <summary>The names were accepted. Until the next career the form keeps what was typed.</summary>
    public bool isStarted { get; private set; }

    /// <summary>The story that was chosen before.</summary>
    public Stories? Story => Stories.instance;

    /// <summary>
    /// The controls are null until Created has run, so other code reaches them through instance.
    /// </summary>
    public UiElement NewGamePanel { get; private set; } = null!;
    public UiInput FirstNameInputField { get; private set; } = null!;
    public UiInput LastNameInputField { get; private set; } = null!;
    public UiInput BandNameInputField { get; private set; } = null!;
    public UiToggle Male { get; private set; } = null!;
    public UiToggle Female { get; private set; } = null!;
    public UiDropDown GenreDropdown { get; private set; } = null!;
    public UiChoice Job { get; private set; } = null!;
    public UiChoice Age { get; private set; } = null!;
    public UiButton Continue { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>What the genre, which is for good, is worth where the career begins.</summary>
    public UiText Appeal { get; private set; } = null!;

    /// <summary>What the new career takes over from the one played before; empty where it has all of the game.</summary>
    public UiText TakenOver { get; private set; } = null!;

    public void ResetIsStarted() => isStarted = false;

    /// <summary>Comes from the main menu with a fresh form and begins with the stories.</summary>
    public static void Open()
    {
        if (instance is not { } form)
            return;
        // This has to be asked before the flag is cleared below. A form that was left before its
        // names were accepted keeps its chosen story.
        if (form.isStarted)
            Stories.instance?.ForgetChoice();
        // Without this, resetScreen would return at once and the old names would stay.
        form.ResetIsStarted();
        form.resetScreen();
        Stories.instance?.showStoriesPanel();
        form.goBackToStories();
        new ScreenTransition("MainMenu", "NewGame").TransitionScreens();
    }

    /// <summary>
    /// Does nothing once the names are accepted, so that coming back from the points doesn't wipe
    /// the form.
    /// </summary>
    public void resetScreen()
    {
        if (isStarted)
            return;
        BandNameInputField.Text = FirstNameInputField.Text = LastNameInputField.Text = "";
        getGenre();
        Job.Options = Catalogue.Query<string>("SELECT Job FROM jobs ORDER BY SortID");
        Job.Selected = 0;
        // The second argument is a count, not an end: 87 ages from 14 run up to 100. Index 4 below
        // is therefore 18.
        Age.Options = [.. Enumerable.Range(14, 87).Select(age => age.ToString())];
        Age.Selected = 4;
        // The note stays empty only if all four settings are on; a single one that is off brings
        // it up.
        TakenOver.Text = GameManagerAdvancedSettings.CareerTrendsEnabled && GameManagerAdvancedSettings.PublicOpinionsEnabled
            && GameManagerAdvancedSettings.PrestigeHypeEnabled && GameManagerAdvancedSettings.SongTraitsEnabled ? ""
            : "Parts of the game are off, as in the career you played last. You can turn them on in Advanced Settings.";
        Dress();
    }

    /// <summary>Shows the artist as they are chosen so far.</summary>
    private void Dress()
    {
        // Genre and job must both be filled. resetScreen sets the genre before the job has its
        // options, so a change that arrives in between is passed over, and the call at its end
        // does the dressing.
        if (GenreDropdown.Caption != "" && Job.Caption != "" && Genres.Find(GenreDropdown.Caption) is { } genre)
            Story?.FirstScene.Dress(Female.IsOn ? "Female" : "Male", genre, Jobs.Find(Job.Caption));
    }

    private void ShowAppeal()
    {
        if (GenreDropdown.Caption is not { Length: > 0 } chosen)
            return;
        // Without a known region for the story's location, the listeners of "Local" count.
        var home = Regions.Code(Story?.Location.Caption) ?? "Local";
        var listeners = Catalogue.Query<Genres>("SELECT * FROM genres").ToDictionary(genre => genre.genre, genre => genre.StreamsIn(home));
        // A chosen genre comes from the same table, so there is at least one row to take the
        // maximum of. The text compares numbers and not names, so a genre that ties for the most
        // also counts as the best. With 30 listeners against 40 it reads 75%.
        var (favourite, most) = listeners.MaxBy(genre => genre.Value);
        Appeal.Text = $"In {Regions.NameInText(home)}, " + (listeners[chosen] == most ? $"no genre finds more listeners than {chosen}."
            : $"{chosen} finds {100f * listeners[chosen] / most:0}% as many listeners as {favourite}.");
    }

    public void getGenre()
    {
        var genres = Catalogue.Query<string>("SELECT genre FROM genres ORDER BY genre");
        // IndexOf gives -1 for a favourite the table lacks, and those are dropped. With the genres
        // Jazz, Pop and Rap the positions are 2 and 1, and one of them is drawn; with no favourite
        // left, the first genre is selected.
        var positions = favourites.Select(genre => genres.IndexOf(genre)).Where(position => position >= 0).ToList();
        GenreDropdown.Options = genres;
        GenreDropdown.Selected = positions.Count == 0 ? 0 : positions[Rand.Int(0, positions.Count)];
    }

    /// <summary>Accepts the names and goes on to the skill points.</summary>
    public void nameCheck()
    {
        var (first, last) = (FirstNameInputField.Text.AsName(), LastNameInputField.Text.AsName());
        if (first == "")
        {
            UIMaster.ShowPopup("Name Blank", "The first name field cannot be left blank.");
            return;
        }
        if (last == "")
        {
            UIMaster.ShowPopup("Name Blank", "The last name field cannot be left blank.");
            return;
        }
        (GameManager.firstName, GameManager.lastName, GameManager.playerName) = (first, last, first + " " + last);
        // An empty band name falls back to the artist's full name, which then has to pass the same
        // check for duplicates.
        GameManager.bandName = BandNameInputField.Text.AsName() is { Length: > 0 } band ? band : GameManager.playerName;
        if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM bands WHERE name = ?)", GameManager.bandName) == 1
            || PlannedNpcLaunchProcessor.IsTaken(GameManager.bandName))
        {
            UIMaster.ShowPopup("Duplicate Band", "There's already a band in the game with this name. Please choose another name.");
            return;
        }
        // The flag is read before it is set: the first acceptance passes false, and a later one
        // for the same career passes true, which keeps the points already spent.
        PointsPanel.instance?.showPointsPanel(keepsSpent: isStarted);
        isStarted = true;
        new ScreenTransition("NewGame", "Points").TransitionScreens();
    }

    public void goBackToStories() => ShowPanel(stories: true);

    public void ShowNames()
    {
        // The story, and with it the home region, may have changed while the genre did not, so the
        // text is worked out again.
        ShowAppeal();
        ShowPanel(stories: false);
        Log.Info("Names are asked for");
    }

    protected override void Created()
    {
        instance ??= this;
        NewGamePanel = new UiElement("NewGamePanel", Object);
        FirstNameInputField = new UiInput("FirstNameInputField", NewGamePanel) { MaxLength = 30 };
        LastNameInputField = new UiInput("LastNameInputField", NewGamePanel) { MaxLength = 30 };
        BandNameInputField = new UiInput("BandNameInputField", new UiElement("Band Name", NewGamePanel)) { MaxLength = 60 };
        Male = new UiToggle("Male", NewGamePanel) { Group = this, IsOn = true };
        Female = new UiToggle("Female", NewGamePanel) { Group = this };
        GenreDropdown = new UiDropDown("Genre Dropdown", NewGamePanel);
        Job = new UiChoice("Jobs Slider", NewGamePanel);
        Age = new UiChoice("Age Slider", NewGamePanel);
        // Dress reads only Female, so Male needs no listener of its own.
        Female.Changed.Add(_ => Dress());
        GenreDropdown.Changed.Add(_ => Dress());
        GenreDropdown.Changed.Add(_ => ShowAppeal());
        Job.Changed.Add(_ => Dress());
        Appeal = new UiText(nameof(Appeal), NewGamePanel);
        TakenOver = new UiText(nameof(TakenOver), NewGamePanel);
        Continue = new UiButton("Continue", NewGamePanel);
        Continue.Clicked.Add(nameCheck);
        Back = new UiButton("Back", NewGamePanel);
        Back.Clicked.Add(goBackToStories);
    }

    private void ShowPanel(bool stories)
    {
        NewGamePanel.Active = !stories;
        if (Stories.instance is not null)
            Stories.instance.StoriesPanel.Active = stories;
    }
}
