namespace KEL;

/// <summary>Where a video is planned and ordered. What has been chosen stands in the rows.</summary>
public sealed class EditVideo : UiElement
{
    private const string NoSong = "Tap to Select Song", NoTheme = "Tap to Select Video Theme",
        NoWeek = "Tap to Set Release Week", NoBudget = "Tap to Set Budget", NoDirector = "Tap to Hire Director";

    private VideoPlan plan = new() { VideoType = VideoPlan.MusicVideo };

    public EditVideo(SceneObject platform) : base("EditVideoUI", platform)
    {
        instance = this;
        Shown = this;
        Active = false;
        Types = new UiElement("VideoTypeDropdown", this);
        foreach (var (type, icon) in VideoPlan.Types)
            new VideoTypeButton(type, icon, Types) { Group = Types, IsOn = type == VideoType }.Clicked.Add(() => ChooseType(type));
        SelectedSong = AddRow(nameof(SelectedSong), getSongs);
        SelectedTheme = AddRow(nameof(SelectedTheme), ClickVideoThemes);
        SelectedDirector = AddRow(nameof(SelectedDirector), ClickDirectors);
        SelectedRelease = AddRow(nameof(SelectedRelease), getReleaseWeeks);
        SelectedBudget = AddRow(nameof(SelectedBudget), getBudget);
        DirectorCost = new UiText(nameof(DirectorCost), this);
        Tags = new UiInput(nameof(Tags), this) { Placeholder = "indie, rooftop, rain", MaxLength = 120, IsOptional = true };
        Tags.Changed.Add(_ => Notify(nameof(TagList)));
        ChooseBudget = new DelegateCommand<VideoBudget>(budget => BudgetSelected(budget.Text));
        Confirm = this.AddButton(nameof(Confirm), "Film a video", ConfirmVideo);
        Show();
    }

    public static EditVideo? instance { get => field.OrNone(); private set; }

    public string VideoType => plan.VideoType;
    public string tSong { get; private set => Change(ref field, value); } = "";
    public string Band => GameManager.bandName;

    /// <summary>A <see cref="VideoTypeButton"/> for each kind of video.</summary>
    public UiElement Types { get; }

    public UiButton SelectedSong { get; }
    public UiButton SelectedTheme { get; }
    public UiButton SelectedDirector { get; }
    public UiButton SelectedRelease { get; }
    public UiButton SelectedBudget { get; }
    public UiText DirectorCost { get; }
    public UiInput Tags { get; }
    public UiButton Confirm { get; }

    /// <summary>A list to choose from, over the rows; none while they are shown.</summary>
    public ChoiceList? Choice
    {
        get;
        private set
        {
            Shown = (object?)value ?? this;
            Change(ref field, value);
        }
    }

    /// <summary>The rows, or the list over them: whoever has chosen finds the rows as they left them.</summary>
    public object Shown { get; private set => Change(ref field, value); }

    public IReadOnlyList<VideoBudget> Budgets { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<VideoBudget> ChooseBudget { get; }

    /// <summary>What such a video wins, and which songs it is for. Empty for the music video of a single that is sold.</summary>
    public string SalesNote { get; private set => Change(ref field, value); } = "";

    public IReadOnlyList<string> TagList => [.. VideoPlan.TagsIn(Tags.Text)];

    /// <summary>The theme's own name, or what stands for one where nothing is built; empty before it is chosen.</summary>
    public string Backdrop { get; private set => Change(ref field, value); } = "";

    /// <summary>How people like the theme, and whether it comes into fashion.</summary>
    public ThemesModel? Theme { get; private set => Change(ref field, value); }

    /// <summary>Who directs, if anybody does.</summary>
    public IReadOnlyList<string> Crew { get; private set => Change(ref field, value); } = [];

    /// <summary>Empty while nobody is hired.</summary>
    public string FeeText { get; private set => Change(ref field, value); } = "";

    public string DirectorSkill { get; private set => Change(ref field, value); } = "";
    public string ReleaseDate { get; private set => Change(ref field, value); } = "";

    /// <summary>What a higher budget switches on: "1" to "3".</summary>
    public string Lamps { get; private set => Change(ref field, value); } = "1" + Players;

    /// <summary>A band needs a broader picture.</summary>
    private static string Players => Attributes.memberCount > 1 ? ".band" : "";

    /// <summary>What to expect of it, so that nobody pays for what brings nothing; and for which song, whose row may be out of sight.</summary>
    public string QualityText { get; private set => Change(ref field, value); } = "";

    /// <summary>The rows say what is still to be chosen.</summary>
    public bool IsComplete { get; private set => Change(ref field, value); }

    /// <summary>What of the label's rules the video would break; empty when it keeps them.</summary>
    public string HouseRule { get; private set => Change(ref field, value); } = "";

    /// <summary>What the player has, where the video costs more; else empty.</summary>
    public string CashNote { get; private set => Change(ref field, value); } = "";

    /// <summary>This editor while it is open, else none: the film set comes and goes with it.</summary>
    public EditVideo? Opened { get; private set => Change(ref field, value); }

    public bool IsOpen { get => Opened is not null; internal set => Opened = (Active = value) ? this : null; }

    /// <summary>Begins anew with a kind of video.</summary>
    public void Reset(string videoType)
    {
        plan = new VideoPlan { VideoType = videoType };
        Theme = null;
        DirectorSkill = "";
        Tags.Text = "";
        Canceled();
        Show();
    }

    public void getSongs()
    {
        var songs = VideoMaking.SongsForVideo(VideoType);
        if (songs.Count == 0)
            UIMaster.ShowPopupNoPause(VideoType, NothingToFilm());
        else
            Choice = new ChoiceList("Song", songs, tSong, SongSelected, Band);
    }

    private string NothingToFilm() => VideoType switch
    {
        _ when VideoMaking.IsHeldByLabel(VideoType) =>
            "Your former label owns the masters of all songs that could still get a video. Buy them back under Record Labels, or record something new.",
        not VideoPlan.MusicVideo => $"All your recorded songs already have a {VideoType.ToLowerInvariant()}.",
        _ when VideoShoot.NextVideo() is { } date =>
            $"Your video is filmed and comes out on {date:MMMM d}. The next one needs a new single.",
        _ when ReleasesFeature.HasDisc("DiscFormat = 'Single'") => "You need an approved single that has no video yet.",
        _ => "A music video needs a single. Release one first."
    };

    public void getReleaseWeeks() => Choice = new ChoiceList("Release week", VideoMaking.WeeksForVideo().Select(WeekText),
        plan.ReleaseWeek > 0 ? WeekText(plan.ReleaseWeek) : "", WeekSelected,
        value: week => VideoMaking.ReleaseOfVideo(WeekIn(week)).ToString("MMMM d"));

    public void getBudget() =>
        Choice = new ChoiceList("Budget", VideoPlan.Budgets.Select(budget => UIMaster.Dollars(budget.Dollars)), SelectedBudget.Text, BudgetSelected);

    public void SongSelected(string value) => Choose(plan with { Song = value });
    public void WeekSelected(string value) => Choose(plan with { ReleaseWeek = WeekIn(value) });
    public void BudgetSelected(string value) => Choose(plan with { Budget = Dollars(value) });

    public void ThemeSelected(ThemesModel theme)
    {
        Theme = theme;
        Choose(plan with { Theme = theme.theme });
    }

    public void UpdateDirectorCost(string Director, string Cost)
    {
        DirectorSkill = $"Directing {Db.ExecuteScalar<int>("SELECT directing FROM bands WHERE name = ?", Director)}%";
        Choose(plan with { Director = Director, DirectorCost = Dollars(Cost) });
    }

    /// <summary>The director has another name.</summary>
    internal void Rename(string from, string to)
    {
        if (plan.Director == from)
            Choose(plan with { Director = to });
    }

    /// <summary>Nothing was chosen from the list.</summary>
    public void Canceled() => Choice = null;

    public void ClickDirectors() => UIMaster.ShowDirectorsModal();
    public void ClickVideoThemes() => UIMaster.ShowVideoThemes();

    public void ConfirmVideo() => Purse.Own.AskFirst(plan.Song, plan.IsComplete && Attributes.CanPay(plan.Cost) ? plan.Cost : 0, "Film it", Film);

    private void Film()
    {
        if (VideoMaking.FilmVideo(plan with { Tags = string.Join(",", TagList) }) > 0)
            YoutubeUI.instance?.ShowYourChannel();
    }

    /// <summary>What has been chosen stays as far as the other kind of video has it, too.</summary>
    private void ChooseType(string videoType)
    {
        plan = plan with { VideoType = videoType };
        if (!VideoMaking.SongsForVideo(videoType).Contains(plan.Song))
            plan = plan with { Song = "" };
        Canceled();
        Show();
    }

    private void Choose(VideoPlan next)
    {
        plan = next;
        Canceled();
        Show();
    }

    private void Show()
    {
        foreach (var type in Types.Children.OfType<VideoTypeButton>())
            type.Set(type.Text == VideoType, quietly: true);
        tSong = plan.Song;
        SelectedSong.Text = tSong == "" ? NoSong : $"{tSong} - {VideoType}";
        SelectedTheme.Text = plan.Theme == "" ? NoTheme : plan.Theme;
        SelectedDirector.Text = plan.Director == "" ? NoDirector : plan.Director;
        SelectedRelease.Text = plan.ReleaseWeek == 0 ? NoWeek : WeekText(plan.ReleaseWeek);
        SelectedBudget.Text = plan.Budget == 0 ? NoBudget : UIMaster.Dollars(plan.Budget);
        DirectorCost.Text = UIMaster.Dollars(plan.DirectorCost);
        FeeText = plan.Director == "" ? "" : DirectorCost.Text;
        SelectedTheme.Active = SelectedDirector.Active = plan.IsFilmed;
        SelectedBudget.Active = plan.HasBudget;
        ReleaseDate = plan.ReleaseWeek == 0 ? "Release week"
            : VideoMaking.ReleaseOfVideo(plan.ReleaseWeek).ToString("MMMM d, yyyy");
        Backdrop = plan.Picture;
        Crew = plan.IsFilmed && plan.Director != "" ? [plan.Director] : [];
        Budgets = [.. VideoPlan.Budgets.Select((budget, i) => new VideoBudget(UIMaster.Dollars(budget.Dollars), i, budget.Dollars <= plan.Budget))];
        Lamps = plan.BudgetScore switch { >= 95 => "3", >= 45 => "2", _ => "1" } + Players;
        Confirm.Text = plan.Cost > 0 ? $"Film a video for {UIMaster.Dollars(plan.Cost)}" : "Film a video";
        CashNote = Attributes.CanPay(plan.Cost) ? "" : UIMaster.Cash;
        var song = tSong == "" ? "" : $" for \"{tSong}\"";
        QualityText = !plan.IsQualityKnown ? ""
            : $"Expect a quality of about {VideoMaking.UsualVideoQuality(plan):0}{song}.{(VideoType == VideoPlan.MusicVideo ? " Famous directors bring more views." : "")}";
        HouseRule = QualityText == "" ? "" : GoalsManager.Warning(plan.Cost, "FrugalFilm", "LavishFilm");
        SalesNote = VideoType != VideoPlan.MusicVideo ? $"Far fewer people watch a {VideoType.ToLowerInvariant()} than a music video."
            : tSong == "" ? "Only singles get a music video, one each."
            : VideoMaking.IsSingleSold(tSong) ? "" : "This single isn't sold anywhere, so its video wins hardly any new fans.";
        IsComplete = plan.IsComplete;
        Confirm.Enabled = GameManager.currentState == GameManager.State.Running;
    }

    private UiButton AddRow(string name, Action click) => this.AddButton(name, "", click);
    private static string WeekText(int week) => "Week " + week;
    private static int WeekIn(string text) => int.Parse(text.Replace("Week ", ""));
    private static int Dollars(string text) =>
        int.TryParse(text.Replace(",", "").Replace("$", ""), out var dollars) ? dollars : 0;
}

/// <param name="Step">From 0, the cheapest.</param>
/// <param name="IsReached">The chosen budget is no lower.</param>
public sealed record VideoBudget(string Text, int Step, bool IsReached);

/// <summary>A kind of video; one is on.</summary>
public sealed class VideoTypeButton : UiToggle
{
    public VideoTypeButton(string type, string icon, SceneObject parent) : base(type, parent) => (Text, Icon) = (type, icon);

    public string Icon { get; }
}
