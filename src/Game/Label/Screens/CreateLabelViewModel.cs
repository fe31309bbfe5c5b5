/*
 * Leads the player through three steps that found a label: its name, its genres and its home, with
 * a logo that is chosen from the start. CurrentStep decides what is visible, the texts and what
 * CanGoNext asks for; GoOn and GoBack move it. Genres, homes and logos are LabelChoice objects
 * that call back into this class, which alone decides what gets selected. On the last step
 * CreateLabel checks all the answers together and founds the label, and Open then saves the game
 * and shows the label's hub.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The player founds a label: its name and logo, its genres, its home.</summary>
public sealed class CreateLabelViewModel : ViewModelBase
{
    /// <summary>
    /// The limit of 3 genres is also written out in StepDescription and in the refusal of
    /// ToggleGenre, so the texts must change with it. Another step would need its own case in the
    /// switches below, whose default now stands for step 3.
    /// </summary>
    private const int MostGenres = 3, TotalSteps = 3;

    private readonly MainViewModel? main;
    private string labelName = "";
    private int currentStep = 1;

    public CreateLabelViewModel(MainViewModel? main)
    {
        this.main = main;
        // Genres call ToggleGenre because several can be on at once. Homes and logos call Select,
        // which leaves exactly one on in its list.
        AvailableGenres = [.. Catalogue.Query<string>("SELECT genre FROM genres ORDER BY genre").Select(genre => new LabelChoice(genre, ToggleGenre))];
        // The first text is more than a caption: it is handed to Found as the label's home, so
        // renaming one changes what is passed on.
        Locations =
        [
            new("USA", Select, description: "High budget, high competition. The largest market."),
            new("Canada", Select, description: "Strong streaming markets. A quarter of the US market."),
            new("Latin America", Select, description: "Growing music scenes. A third of the US market."),
            new("UK", Select, description: "Strong playlists, niche audiences. A quarter of the US market."),
            new("Europe", Select, description: "Diverse markets, festivals. Half the size of the US market."),
            new("Africa", Select, description: "Emerging talent, viral potential. A tenth of the US market."),
            new("Japan", Select, description: "A fifth of the US market."),
            new("South Korea", Select, description: "K-pop influence, tech-savvy fans. A tenth of the US market."),
            new("Oceania", Select, description: "Festival circuits, indie scenes. A tenth of the US market.")
        ];
        // One logo is on from the start, so the player needn't choose. No home is, which keeps
        // CanGoNext false on the last step until one is picked.
        LogoOptions =
        [
            new("Musical Notes", Select, "music") { IsSelected = true },
            new("Vinyl", Select, "record-vinyl"),
            new("Headphones", Select, "headphones"),
            new("Microphone", Select, "microphone"),
            new("CD", Select, "compact-disc")
        ];
        NextStepCommand = new DelegateCommand(GoOn);
        PreviousStepCommand = new DelegateCommand(GoBack);
    }

    public IReadOnlyList<LabelChoice> AvailableGenres { get; }
    public IReadOnlyList<LabelChoice> SelectedGenres { get; private set; } = [];
    public IReadOnlyList<LabelChoice> Locations { get; }
    public LabelChoice? SelectedLocation => Locations.FirstOrDefault(location => location.IsSelected);
    public IReadOnlyList<LabelChoice> LogoOptions { get; }
    public LabelChoice? SelectedLogo => LogoOptions.FirstOrDefault(logo => logo.IsSelected);

    /// <summary>Founds the label on the last step.</summary>
    public ICommand NextStepCommand { get; }

    /// <summary>Leaves on the first one.</summary>
    public ICommand PreviousStepCommand { get; }

    public string LabelName
    {
        get => labelName;
        set
        {
            if (SetProperty(ref labelName, value))
                OnPropertyChanged(nameof(CanGoNext));
        }
    }

    public int CurrentStep
    {
        get => currentStep;
        private set
        {
            currentStep = value;
            // An empty name tells the bindings that every property may have changed. The
            // visibility of the steps, their texts and CanGoNext all follow from the step and
            // raise nothing themselves.
            OnPropertyChanged("");
        }
    }

    public bool IsStep1Visible => CurrentStep == 1;
    public bool IsStep2Visible => CurrentStep == 2;
    public bool IsStep3Visible => CurrentStep == 3;
    public string NextButtonText => CurrentStep == TotalSteps ? "Create Label" : "Next";

    public string StepTitle => CurrentStep switch { 1 => "Name Your Label", 2 => "Choose Your Genres", _ => "Set Your Base" };

    public string StepDescription => CurrentStep switch
    {
        1 => $"Give your music label a memorable name that represents your vision. The label begins with ${PlayerLabelManager.FoundingMoney:N0} and loses money in its first year: a week costs at least ${PlayerLabelManager.CostsAt(level: 0, acts: 0):N0}. Its debts are never yours.",
        2 => "Select up to 3 genres that define your label's musical identity. Scouts only look for these, and you can't change them later.",
        _ => "Choose your headquarters location to complete your label setup. You can't move or close it later. Until level 4, your acts' records only come out there."
    };

    /// <summary>
    /// Covers only what is missing on the current step. Whether the name is taken is asked in GoOn,
    /// so a taken name still gives true here.
    /// </summary>
    public bool CanGoNext => CurrentStep switch
    {
        1 => !string.IsNullOrWhiteSpace(LabelName),
        2 => SelectedGenres.Count > 0,
        _ => SelectedLocation is not null
    };

    private void GoOn()
    {
        // The last step has to be caught first, or the count would go on to 4. Where CanGoNext is
        // false on an earlier step, a press changes nothing and shows no message.
        if (CurrentStep == TotalSteps)
            CreateLabel();
        else if (CurrentStep == 1 && PlayerLabelManager.IsNameTaken(LabelName))
            Refuse("Another label has this name!");
        else if (CanGoNext)
            CurrentStep++;
    }

    private void GoBack()
    {
        // On the first step there is nothing to go back to, so the screen closes; LeaveWriting is
        // told whether a name has been typed that would be lost.
        if (CurrentStep > 1)
            CurrentStep--;
        else
            Shell.LeaveWriting(!string.IsNullOrWhiteSpace(LabelName), () => Shell.Leave(this));
    }

    private void ToggleGenre(LabelChoice genre)
    {
        // Only adding is limited. With three genres chosen, a press on one of them still takes it
        // off.
        if (!genre.IsSelected && SelectedGenres.Count == MostGenres)
        {
            Refuse("You can only select up to 3 genres!");
            return;
        }
        genre.IsSelected = !genre.IsSelected;
        // Reads the flag that was just flipped, so the order of these two lines matters. The list
        // is replaced, not changed, and keeps the order of picking: taking Pop out of Rock, Pop,
        // Jazz leaves Rock, Jazz.
        SelectedGenres = genre.IsSelected ? [.. SelectedGenres, genre] : [.. SelectedGenres.Where(chosen => chosen != genre)];
        OnPropertyChanged("");
    }

    private void Select(LabelChoice chosen)
    {
        // Homes and logos share this handler, and the list that holds the chosen object tells
        // which group to clear. The other group keeps its choice.
        foreach (var choice in LogoOptions.Contains(chosen) ? LogoOptions : Locations)
            choice.IsSelected = choice == chosen;
        OnPropertyChanged("");
    }

    private void CreateLabel()
    {
        // The first check that fails is the only one reported. The patterns also supply the home
        // and the logo that Found needs, and whether the player already owns a label is asked only
        // here. Found comes last, inside DoWhole, so nothing is stored before all the answers have
        // passed.
        if (string.IsNullOrWhiteSpace(LabelName))
        {
            Refuse("Please enter a label name!");
        }
        else if (SelectedGenres.Count == 0)
        {
            Refuse("Please select at least one genre!");
        }
        else if (SelectedLocation is not { } location)
        {
            Refuse("Please select a headquarters location!");
        }
        else if (SelectedLogo is not { } logo)
        {
            Refuse("Please select a logo!");
        }
        else if (Attributes.PlayerOwnsRecordLabel())
        {
            Refuse("You already have a label!");
        }
        else if (PlayerLabelManager.IsNameTaken(LabelName))
        {
            Refuse("Another label has this name!");
        }
        else if (!PlayerLabelManager.Instance.DoWhole("Founding the label",
            () => PlayerLabelManager.Instance.Found(LabelName, SelectedGenres.Select(genre => genre.Name), location.Name, logo.Icon)))
        {
            Refuse("Label Creation Failed. Please try again!");
        }
        else
        {
            Open();
        }
    }

    private void Open()
    {
        // Runs only after the founding has succeeded, so the save already holds the new label.
        GameManager.SaveGame();
        XamlManager.NavigateToLabelHub();
        Shell.Leave(this);
        main?.ShowSuccessToast($"You now own {LabelName}. We’ve added $100,000 to get you started. Add more funds in Finances.");
    }

    private void Refuse(string why) => main?.ShowErrorToast(why, 3000);
}

/// <summary>One of the things that a new label can be or have.</summary>
public sealed class LabelChoice(string name, Action<LabelChoice> select, string icon = "", string description = "") : ViewModelBase
{
    private bool isSelected;

    public string Name => name;
    public string Icon => icon;
    public string Description => description;
    public bool IsSelected { get => isSelected; set => SetProperty(ref isSelected, value); }
    /// <summary>
    /// A choice doesn't switch itself on: it hands itself to its owner, which sets IsSelected and
    /// may refuse or clear others. A new command at each read does no harm, as it keeps no state.
    /// </summary>
    public ICommand SelectCommand => new DelegateCommand(() => select(this));
}
