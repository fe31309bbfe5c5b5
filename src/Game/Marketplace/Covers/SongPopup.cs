/*
 * Collects title, genre, theme and subject for a song that is already paid for, and hands them to
 * the songwriting wizard as defaults. Created builds the controls, then Initialize fills them:
 * genres come from Db, themes and subjects from Catalogue. The subject list depends on the theme,
 * so a change of theme loads it anew through GetSubjects. The popup stays open behind the wizard
 * and leaves only when a song came about or the player lets it go.
 */
namespace KEL;

/// <summary>A song that somebody writes for the player: what it is called and about. The wizard takes it from there.</summary>
[PopupTemplate("NewSongPopup", Layer = "Foreground")]
public sealed class SongPopup : SceneComponent
{
    public static SongPopup? instance { get => field.OrNone(); private set; }

    /// <summary>Whose work it is, in the story's words.</summary>
    public string Idea { get; private set; } = "";
    public string Heading { get; private set; } = "";

    public UiInput songTitleInput { get; private set; } = null!;
    public UiDropDown genreCombobox { get; private set; } = null!;
    public UiDropDown themeCombobox { get; private set; } = null!;
    public UiDropDown subjectCombobox { get; private set; } = null!;
    public UiButton RandomTitle { get; private set; } = null!;
    public UiButton RandomTheme { get; private set; } = null!;
    public UiButton LastUsedTheme { get; private set; } = null!;
    public UiButton confirmButton { get; private set; } = null!;
    public UiButton cancelButton { get; private set; } = null!;

    /// <summary>
    /// Confirm passes Idea to the wizard and AskToCancel puts Heading over its question. Both read
    /// them at the press, so a call after Created still counts there.
    /// </summary>
    internal void Tell(string title, string message) => (Heading, Idea) = (title, message);

    protected override void Created()
    {
        instance = this;
        confirmButton = Object.AddButton(nameof(confirmButton), "Go on", Confirm);
        songTitleInput = new UiInput(nameof(songTitleInput), Object) { Placeholder = "Title", MaxLength = SongIdeas.LongestTitle };
        genreCombobox = new UiDropDown(nameof(genreCombobox), Object);
        themeCombobox = new UiDropDown(nameof(themeCombobox), Object);
        subjectCombobox = new UiDropDown(nameof(subjectCombobox), Object);
        RandomTitle = Object.AddButton(nameof(RandomTitle), "Another title", GetRandomSongTitle);
        RandomTheme = Object.AddButton(nameof(RandomTheme), "Surprise me", GetRandomThemeAndSubject);
        LastUsedTheme = Object.AddButton(nameof(LastUsedTheme), "As last time", GetLastUsedTheme);
        cancelButton = Object.AddButton(nameof(cancelButton), "Back", AskToCancel);
        // Comes last, since it fills the dropdowns and the title box made above.
        Initialize();
    }

    private void Initialize()
    {
        // The player's own genre goes first, and Distinct drops its repeat among the learned ones:
        // with Rock as own genre, and Pop and Rock learned, the list is Rock, Pop.
        List<string> genres = [.. Db.Query<string>("SELECT genre FROM learnedgenres WHERE canUse = true").Prepend(Attributes.genre).Where(genre => !string.IsNullOrEmpty(genre)).Distinct()];
        genreCombobox.Options = genres;
        themeCombobox.Options = Catalogue.Query<string>("SELECT ThemeName FROM Themes ORDER BY ThemeName");
        themeCombobox.Changed.Add(_ => GetSubjects());
        GetSubjects();
        GetRandomThemeAndSubject();
        // Needs the genres in place, since the title is drawn for the genre shown.
        GetRandomSongTitle();
    }

    private void GetSubjects()
    {
        subjectCombobox.Options = Catalogue.Query<string>("""
            SELECT DISTINCT s.Subject FROM Subjects s JOIN SubjectsThemes st ON st.SubjectID = s.SubjectID JOIN Themes t ON t.ThemeID = st.ThemeID WHERE t.ThemeName = ? ORDER BY s.Subject
            """, themeCombobox.Caption);
        subjectCombobox.Selected = 0;
    }

    private void GetRandomThemeAndSubject() => Choose(SongIdeas.AnyTheme());

    private void GetRandomSongTitle() => songTitleInput.Text = SongIdeas.AnyTitle(genreCombobox.Caption);

    private void GetLastUsedTheme()
    {
        // The highest SongID stands for the newest song. An ID without a theme name leads to a
        // random choice instead.
        var last = Db.ExecuteScalar<int>("SELECT ThemeID FROM Songs WHERE Player = true AND Band = ? ORDER BY SongID DESC LIMIT 1", GameManager.bandName);
        if (Theme.NameOf(last) is { } theme)
            Choose(theme);
        else
            GetRandomThemeAndSubject();
    }

    private void Choose(string theme)
    {
        // IndexOf gives -1 for a theme that isn't listed, and Max turns that into 0, the first
        // entry. The subject below is treated alike.
        themeCombobox.Selected = Math.Max(themeCombobox.Options.ToList().IndexOf(theme), 0);
        // Must run before the subject is looked up, or it would be sought among the former theme's
        // subjects.
        GetSubjects();
        subjectCombobox.Selected = Math.Max(subjectCombobox.Options.ToList().IndexOf(SongIdeas.SelectRandomTopicForTheme(theme)), 0);
    }

    /// <summary>Whoever turns back in the wizard finds this popup as it was.</summary>
    private void Confirm() => XamlManager.ShowSongwritingPopup(song =>
    {
        var id = PlayerActions.NewSongWrittenFromMetadata(song);
        // An id of 0 or less means that no song came about, so the popup stays.
        if (id > 0)
            Shell.Leave(this);
        return id;
    }, idea: Idea, defaults: new SongwritingMetadata { Title = songTitleInput.Text.Trim(), Genre = genreCombobox.Caption, Theme = themeCombobox.Caption, Topic = subjectCombobox.Caption });

    /// <summary>The song is paid for: one press doesn't throw it away.</summary>
    private void AskToCancel()
    {
        if (XamlManager.MainViewModel is { } main)
            main.ShowConfirmationDialogDirect(Heading, "The song is paid for. Do you really want to let it go?", "Let it go", "Keep it", Tone.Danger, () => Shell.Leave(this), null);
        else
            Shell.Leave(this);
    }
}
