/*
 * Holds a chosen option back until the player has named the song. HandleOptionSelection asks
 * NeedsSongInput and calls OpenSongInput, which keeps the option in pendingOption and shows the
 * input. ConfirmSongInput checks the fields, hands them to WorkRequestManager and lets
 * ApplyOutcome go on with the option; CloseSongInput drops it, so cancelling brings the choices
 * back with nothing taken. The lists of themes and subjects come from the catalogue, or from
 * SongIdeas when it has none.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Taking a request for a song may ask for its title, theme and subject first.</summary>
public partial class EventCardDialogViewModel
{
    /// <summary>
    /// Set from OpenSongInput until CloseSongInput, and null otherwise.
    /// </summary>
    private EventOption? pendingOption;

    public bool IsWorkRequestInputVisible
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(AreOptionsShown));
        }
    }

    public string WorkRequestInputTitle
    {
        get;
        set
        {
            // A changed title takes the old complaint away, also one about the subject; the next
            // confirmation checks both again.
            if (SetProperty(ref field, value ?? ""))
                WorkRequestInputError = "";
        }
    } = "";

    public string WorkRequestInputError { get; private set => SetProperty(ref field, value); } = "";
    public bool WorkRequestRequiresSubject { get; private set => SetProperty(ref field, value); }
    public bool WorkRequestThemeSelectionEnabled
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(WorkRequestThemeNote));
        }
    } = true;

    public string WorkRequestThemeNote => WorkRequestThemeSelectionEnabled ? "Today's fashion doesn't count here" : "";
    public ObservableCollection<string> WorkRequestThemes { get; } = [];
    public ObservableCollection<string> WorkRequestSubjects { get; } = [];

    public string SelectedWorkRequestTheme
    {
        get;
        set
        {
            // The subjects depend on the theme, so a new theme reloads them before the setter
            // returns; setting the same one again doesn't.
            if (SetProperty(ref field, value ?? ""))
                LoadSubjects();
        }
    } = "";

    public string SelectedWorkRequestSubject { get; set => SetProperty(ref field, value ?? ""); } = "";

    public DelegateCommand ConfirmWorkRequestInputCommand => field ??= new DelegateCommand(ConfirmSongInput);
    public DelegateCommand CancelWorkRequestInputCommand => field ??= new DelegateCommand(CloseSongInput);
    public DelegateCommand RandomizeWorkRequestThemeCommand => field ??= new DelegateCommand(PickTheme);
    public DelegateCommand RandomizeWorkRequestTitleCommand => field ??= new DelegateCommand(PickTitle);

    /// <summary>
    /// Index is the place after OrderCareers, so this asks about the first option on the card, the
    /// one that takes the request.
    /// </summary>
    private static bool NeedsSongInput(EventOption option) => option.Index == 0
        && string.Equals(GameEventsManager.currentEvent?.SpecialTag, "WorkRequest", StringComparison.OrdinalIgnoreCase)
        && WorkRequestManager.CurrentRequestRequiresInput();

    private void OpenSongInput(EventOption option)
    {
        var mode = WorkRequestManager.GetCurrentRequestInputMode();
        WorkRequestRequiresSubject = mode == WorkRequestInputMode.SubjectAndTitleInput;
        WorkRequestThemeSelectionEnabled = mode != WorkRequestInputMode.ThemeChosenTitleInput;
        // The themes are loaded once per card, so a theme picked before cancelling is still
        // selected when the input opens again.
        if (WorkRequestThemes.Count == 0)
            LoadThemes();
        pendingOption = option;
        (WorkRequestInputTitle, WorkRequestInputError) = ("", "");
        IsWorkRequestInputVisible = true;
    }

    private void ConfirmSongInput()
    {
        var (title, theme) = (WorkRequestInputTitle.Trim(), SelectedWorkRequestTheme.Trim());
        var subject = WorkRequestRequiresSubject ? SelectedWorkRequestSubject.Trim() : "";
        // The title is checked first and one complaint is shown at a time. A title of blanks is
        // trimmed to "" and keeps the input open; when nothing is missing, the assignment clears
        // the last complaint.
        WorkRequestInputError = title == "" ? "Enter a song title to continue."
            : WorkRequestRequiresSubject && subject == "" ? "Enter a subject to continue."
            : "";
        if (WorkRequestInputError != "")
            return;
        WorkRequestManager.SetCurrentRequestInput(title, subject, theme);
        // CloseSongInput sets pendingOption to null, so the option has to be taken out before.
        var option = pendingOption;
        CloseSongInput();
        if (option != null)
            ApplyOutcome(option);
    }

    private void CloseSongInput()
    {
        WorkRequestInputError = "";
        IsWorkRequestInputVisible = false;
        pendingOption = null;
    }

    private void LoadThemes()
    {
        Fill(WorkRequestThemes, Catalogue.Query<string>("SELECT ThemeName FROM Themes WHERE TRIM(ThemeName) <> '' ORDER BY ThemeName"), SongIdeas.UsualThemes);
        var theme = WorkRequestManager.GetCurrentRequestTheme();
        // This assignment also fills the subjects through the setter. The request's own theme is
        // selected even if the list doesn't contain it.
        SelectedWorkRequestTheme = string.IsNullOrWhiteSpace(theme) ? WorkRequestThemes[0] : theme;
    }

    /// <summary>A subject that was picked stays, also with another theme.</summary>
    private void LoadSubjects()
    {
        Fill(WorkRequestSubjects, Catalogue.Query<string>("""
            SELECT s.Subject FROM Subjects s JOIN SubjectsThemes st ON st.SubjectID = s.SubjectID JOIN Themes t ON t.ThemeID = st.ThemeID
            WHERE t.ThemeName = ? AND TRIM(s.Subject) <> '' ORDER BY s.Subject
            """, SelectedWorkRequestTheme), SongIdeas.UsualTopics);
        // Only an empty selection gets the first subject, so the selected one may be missing from
        // the list of the present theme.
        if (SelectedWorkRequestSubject == "")
            SelectedWorkRequestSubject = WorkRequestSubjects[0];
    }

    private void PickTheme()
    {
        if (!WorkRequestThemeSelectionEnabled)
            return;
        // The theme has to come first: its setter refills WorkRequestSubjects, from which the
        // subject is then drawn.
        SelectedWorkRequestTheme = WorkRequestThemes[Rand.Int(0, WorkRequestThemes.Count)];
        if (WorkRequestRequiresSubject)
            SelectedWorkRequestSubject = WorkRequestSubjects[Rand.Int(0, WorkRequestSubjects.Count)];
    }

    private void PickTitle() => WorkRequestInputTitle = SongIdeas.AnyTitle(null);

    private static void Fill(ObservableCollection<string> list, List<string> found, string[] usual)
    {
        list.Clear();
        // An empty result falls back to the usual names, because the callers read entry 0 right
        // afterwards. The list is refilled in place, as the properties that hold it have no
        // setter.
        foreach (var name in found.Count > 0 ? found : [.. usual])
            list.Add(name);
    }
}
