namespace KEL;

/// <summary>
/// Puts recorded songs out: what (step 1), where (2), how loudly (3) and when (4). Nothing is written before the
/// confirmation.
/// </summary>
public sealed partial class ReleaseWizardPopupViewModel : ViewModelBase, IFullScreenDialog
{
    private const int LastStep = 4;

    private readonly MainViewModel? main;
    private int currentStep = 1;
    private string selectedFormat = "Single";
    private string albumVariant = "Standard";

    public ReleaseWizardPopupViewModel(MainViewModel? main)
    {
        this.main = main;
        NextCommand = new DelegateCommand(Next, () => CanGoNext);
        BackCommand = new DelegateCommand(() => Go(-1), () => CurrentStep > 1);
        GoBackCommand = new DelegateCommand(GoBack);
        SkipToFinalCommand = new DelegateCommand(() =>
        {
            AutoSkipToFinal = true;
            Next();
            AutoSkipToFinal = false;
        }, () => CanSkip);
        SelectFormatCommand = new DelegateCommand<string>(format => ChooseFormat(format, () => SelectedFormat = format));
        SelectAlbumVariantCommand = new DelegateCommand<string>(variant => ChooseFormat(variant, () => AlbumVariant = variant));
        SelectAllTracksCommand = new DelegateCommand(() => SelectAll(true));
        DeselectAllTracksCommand = new DelegateCommand(() => SelectAll(false));
        ToggleTrackCommand = new DelegateCommand<ReleaseTrack>(ToggleTrack);
        MoveTrackUpCommand = new DelegateCommand<ReleaseTrack>(track => Move(track, -1));
        MoveTrackDownCommand = new DelegateCommand<ReleaseTrack>(track => Move(track, 1));
        GenerateRandomTitleCommand = new DelegateCommand(GenerateRandomTitle);
        ToggleRegionCommand = new DelegateCommand<ReleaseRegion>(region =>
        {
            region.IsSelected = !region.IsSelected;
            Refresh();
        });
        IncreaseCampaignCommand = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, 1));
        DecreaseCampaignCommand = new DelegateCommand<MarketingCampaign>(campaign => ChangeLevel(campaign, -1));
        ConfirmCommand = new DelegateCommand(Confirm, () => CanConfirm);
        CancelCommand = new DelegateCommand(Cancel);
        RecordCommand = new DelegateCommand(() =>
        {
            Cancel();
            XamlManager.ShowRecordingPopup();
        });
        ChangeDateCommand = new DelegateCommand(ChangeDate);
        Show();
        SetDefaultReleaseDate();
    }

    public DelegateCommand NextCommand { get; }
    public DelegateCommand BackCommand { get; }

    /// <summary>The arrow beside the title: a step back, and out of the wizard from the first one.</summary>
    public DelegateCommand GoBackCommand { get; }

    /// <summary>Takes the usual choices of the steps between.</summary>
    public DelegateCommand SkipToFinalCommand { get; }

    public DelegateCommand<string> SelectFormatCommand { get; }
    public DelegateCommand<string> SelectAlbumVariantCommand { get; }
    public DelegateCommand SelectAllTracksCommand { get; }
    public DelegateCommand DeselectAllTracksCommand { get; }
    public DelegateCommand<ReleaseTrack> ToggleTrackCommand { get; }
    public DelegateCommand<ReleaseTrack> MoveTrackUpCommand { get; }
    public DelegateCommand<ReleaseTrack> MoveTrackDownCommand { get; }
    public DelegateCommand GenerateRandomTitleCommand { get; }
    public DelegateCommand<ReleaseRegion> ToggleRegionCommand { get; }
    public DelegateCommand<MarketingCampaign> IncreaseCampaignCommand { get; }
    public DelegateCommand<MarketingCampaign> DecreaseCampaignCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>The way on where no song is ready.</summary>
    public DelegateCommand RecordCommand { get; }
    public DelegateCommand ChangeDateCommand { get; }

    public IReadOnlyList<ReleaseFormatType> Formats { get; } =
    [
        new()
        {
            Name = "Single", Icon = "\uf001", MinTracks = 1, MaxTracks = 1, IsSelected = true,
            Description = $"Select [color={Tone.Marked}]1 song[/color] to release as a single. Singles are ideal for radio promotion and quick releases."
        },
        new()
        {
            Name = "EP", Icon = "\uf0ca", MinTracks = Songs.LeastForEP, MaxTracks = 8,
            Description = $"Select [color={Tone.Marked}]4-8 songs[/color] for an Extended Play. EPs are great for showcasing multiple tracks without a full album commitment."
        },
        new()
        {
            Name = "Album", Icon = "\uf008", MinTracks = Songs.LeastForAlbum,
            Description = $"Select [color={Tone.Marked}]8+ songs[/color] for a full album. Albums establish your artistic vision and maximize streaming revenue."
        }
    ];

    public int CurrentStep
    {
        get => currentStep;
        private set
        {
            currentStep = Math.Clamp(value, 1, LastStep);
            if (currentStep == LastStep)
            {
                TrackSearchQuery = "";
                Renumber();
            }
            Refresh();
        }
    }

    /// <summary>Marketing is left out, and isn't counted, where the player can't pay for any.</summary>
    public int StepCount => IsMarketingInReach ? LastStep : LastStep - 1;

    public int ShownStep => Math.Min(CurrentStep, StepCount);
    public string PageIndicator => $"Step {ShownStep} of {StepCount}";
    public bool IsStep1Visible => CurrentStep == 1;
    public bool IsStep2Visible => CurrentStep == 2;
    public bool IsStep3Visible => CurrentStep == 3;
    public bool IsStep4Visible => CurrentStep == 4;

    /// <summary>The place that is seen behind the step.</summary>
    public string Scene => CurrentStep switch { 2 => "shipping", 3 => "poster-street", _ => "record-shop" };
    public string Mood => CurrentStep switch { 1 => "curious", LastStep => "excited", _ => "" };

    public bool IsBeforeLastStep => CurrentStep < LastStep;
    public string NextDisplay => CurrentStep switch { 1 => "Choose regions", 2 when IsMarketingInReach => "Choose marketing", _ => "Choose the date" };

    /// <summary>The next press on "next" leads to the last step at once.</summary>
    public bool AutoSkipToFinal { get; set; }

    public string SelectedFormat
    {
        get => selectedFormat;
        set
        {
            if (value == selectedFormat || Formats.FirstOrDefault(format => format.Name == value) is not { } chosen)
                return;
            selectedFormat = value;
            if (value != "Album")
                albumVariant = "Standard";
            if (value == "Single")
                ReleaseTitle = "";
            foreach (var format in Formats)
                format.IsSelected = format == chosen;
            LoadTracks();
            foreach (var campaign in MarketingCampaigns)
                campaign.SelectedFormat = value;
            Refresh();
        }
    }

    /// <summary>"Standard" or "Deluxe".</summary>
    public string AlbumVariant
    {
        get => albumVariant;
        set
        {
            if (value == albumVariant)
                return;
            albumVariant = value;
            if (IsDeluxe)
                LoadBaseAlbums();
            LoadTracks();
            Refresh();
        }
    }

    public bool ShowAlbumVariantSelection => SelectedFormat == "Album";
    public bool IsSingleFormat => SelectedFormat == "Single";
    public bool CanSelectMultipleTracks => !IsSingleFormat;
    public bool IsStandardAlbum => !IsDeluxe;
    public bool IsDeluxeAlbum => IsDeluxe;
    public bool ShowTitleInput => !IsSingleFormat && !ShowNoBaseAlbumsMessage;
    public string TitleInputHint => IsDeluxe ? "Editable title for your deluxe edition" : "Enter a title for your album or EP";
    public string TitleActionButtonToolTip => IsDeluxe ? "Reset to default" : "Generate Random Title";

    /// <summary>What the chosen format takes, with its amount coloured.</summary>
    public string FormatRequirementText => IsDeluxe
        ? $"Select [color={Tone.Gold}]10+ songs[/color] for a deluxe album. Includes original album tracks plus at least {BonusTracks.Least} bonus tracks that haven't been on an album yet."
        : Format.Description;

    /// <summary>The songs and the title are what the format asks for.</summary>
    public bool CanGoNext => CurrentStep == 1 ? HasTracks && MissingDisplay == "" : CurrentStep < LastStep;

    public bool CanSkip => CurrentStep == 1 && CanGoNext;

    private bool IsDeluxe => albumVariant == "Deluxe";

    /// <summary>The format as orders and deals name it.</summary>
    private string Type => IsDeluxe ? "Deluxe Album" : SelectedFormat;

    private ReleaseFormatType Format => Formats.First(format => format.Name == selectedFormat);

    /// <summary>Reads songs, regions and platforms anew.</summary>
    public void Show()
    {
        LoadTracks();
        LoadDistributionRegions();
        LoadStreamingPlatforms();
        LoadMarketingCampaigns();
    }

    /// <summary>Each format has its own songs to choose from. A typed title stays, but a single has none, and a deluxe edition that of its album.</summary>
    private void ChooseFormat(string name, Action choose)
    {
        if (name != SelectedFormat && name != AlbumVariant && (AreSongsChosen || IsTitleTyped && name is "Single" or "Deluxe"))
            Shell.Question("Change the format?", "Your choices will be lost.", "Change it", "Stay", Begin, isLoss: true);
        else
            Begin();

        void Begin()
        {
            choose();
            SuggestTitle();
        }
    }

    private void GoBack()
    {
        if (CurrentStep > 1)
            BackCommand.Execute();
        else if (IsWorkToRepeat)
            Shell.Question("Leave this release?", "Your choices will be lost.", "Leave", "Stay", Cancel, isLoss: true);
        else
            Cancel();
    }

    private void Next()
    {
        if (!CanGoNext || (CurrentStep == 1 && !ValidateContractForRelease()))
            return;
        if (AutoSkipToFinal && CurrentStep == 1)
        {
            foreach (var region in DistributionRegions)
                region.IsSelected = true;
            LoadMarketingCampaigns();
            CurrentStep = LastStep;
            return;
        }
        if (CurrentStep == 2)
            LoadMarketingCampaigns();
        Go(1);
    }

    /// <summary>Past the marketing, where the player can't pay for any.</summary>
    private void Go(int way) => CurrentStep += CurrentStep + way == 3 && !IsMarketingInReach ? 2 * way : way;

    /// <summary>Most of what is shown hangs together, so a change tells of everything.</summary>
    private void Refresh()
    {
        OnPropertyChanged("");
        foreach (var command in new[] { NextCommand, BackCommand, SkipToFinalCommand, ConfirmCommand })
            command.RaiseCanExecuteChanged();
    }
}
