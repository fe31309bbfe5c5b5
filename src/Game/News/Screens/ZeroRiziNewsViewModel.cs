/*
 * Runs the magazine screen, with SelectedStory as its centre: the cover, the lists below it and
 * sharing all derive from it. Newsroom.Build supplies the stories, LoadStories takes them in when
 * their signature has changed, and Select puts one on the cover and refreshes the bindings.
 * OpenStory and OnBack move between front page and article by IsArticleOpen alone. The static
 * StoriesMirrored event brings later issues until Dispose.
 */
namespace KEL;

/// <summary>The magazine: its lead story as a cover, more stories below it, the tops of three charts, and each story in full.</summary>
public sealed partial class ZeroRiziNewsViewModel : ViewModelBase
{
    private const string LightModePrefsKey = "ZeroRiziNewsLightMode";
    private const int TopArticles = 2, LatestStories = 50;

    private string loadedStorySignature = "";
    private bool hasShared;

    public ZeroRiziNewsViewModel()
    {
        BackCommand = new DelegateCommand(OnBack);
        OpenStoryCommand = new DelegateCommand<ZeroRiziStoryViewModel>(OpenStory);
        ShareSelectedToVedizaCommand = new DelegateCommand(ShareSelectedToVediza, () => CanShare);
        ToggleThemeCommand = new DelegateCommand(ToggleTheme);
        OpenHot100Command = new DelegateCommand(() => SelectChartFamily("singles"));
        OpenZerorizi200Command = new DelegateCommand(() => SelectChartFamily("albums"));
        OpenArtist100Command = new DelegateCommand(() => SelectChartFamily("artists"));
        // Subscribed before the fetch is fired, so that its answer can't be missed. LoadStories
        // runs in between because SelectedStory is null until then, and CanShare reads it.
        ZeroRiziNewsTurnService.StoriesMirrored += LoadStories;
        LoadStories();
        ZeroRiziNewsTurnService.FireFetchLatestStories(LatestStories);
    }

    /// <summary>The whole issue.</summary>
    public IReadOnlyList<ZeroRiziStoryViewModel> Stories { get; private set; } = [];

    /// <summary>What is on the cover: the lead story, then the one that was read last.</summary>
    public ZeroRiziStoryViewModel SelectedStory { get; private set; } = null!;

    public IReadOnlyList<ZeroRiziStoryViewModel> TopArticleStories => [.. Secondary.Take(TopArticles)];
    public IReadOnlyList<ZeroRiziStoryViewModel> MoreArticleStories => [.. Secondary.Skip(TopArticles)];
    public bool IsArticleOpen { get; private set; }
    public bool IsFrontPageVisible => !IsArticleOpen;

    /// <summary>Once for each story.</summary>
    public bool CanShare => !hasShared && !PublicOpinionsManager.opinionData.VedizaBan && SelectedStory.VedizaSeedPosts.Count > 0;

    /// <summary>
    /// Taken once, when the screen is made.
    /// </summary>
    public string IssueLabel { get; } = StoryText.Issue(GameManager.week, GameManager.year);

    /// <summary>A large screen begins in the dark: beside the lit cover a white page would be the brightest thing.</summary>
    public bool IsLightMode { get; private set; } = Prefs.Int(LightModePrefsKey, CurrentDeviceType == DeviceType.AndroidTablet ? 0 : 1) == 1;

    public MagazineTheme Theme => IsLightMode ? MagazineTheme.Light : MagazineTheme.Dark;

    public DelegateCommand BackCommand { get; }
    public DelegateCommand<ZeroRiziStoryViewModel> OpenStoryCommand { get; }
    public DelegateCommand ShareSelectedToVedizaCommand { get; }
    public DelegateCommand ToggleThemeCommand { get; }
    public DelegateCommand OpenHot100Command { get; }
    public DelegateCommand OpenZerorizi200Command { get; }
    public DelegateCommand OpenArtist100Command { get; }

    /// <summary>
    /// Compares by reference, so it follows whatever is on the cover. With stories A, B, C, D and C
    /// on the cover, A and B are the top articles and D is among the rest.
    /// </summary>
    private IEnumerable<ZeroRiziStoryViewModel> Secondary => Stories.Where(story => story != SelectedStory);

    protected override void Dispose(bool disposing)
    {
        // The event is static and would otherwise keep this screen alive and reloading after it
        // has closed.
        ZeroRiziNewsTurnService.StoriesMirrored -= LoadStories;
        base.Dispose(disposing);
    }

    /// <summary>An issue that hasn't changed stays as it is, with what is open in it.</summary>
    private void LoadStories()
    {
        var stories = Newsroom.Build();
        // U+001F parts the stories, U+001E the fields within one. IsRead isn't among those fields,
        // so reading a story doesn't make the issue look new.
        var signature = string.Join('\u001f', stories.Select(story => story.Signature));
        if (signature == loadedStorySignature)
            return;
        (loadedStorySignature, Stories) = (signature, stories);
        // Needs at least one story from Newsroom.Build; an empty list would throw here.
        Select(stories[0]);
        LoadChartHighlights();
    }

    private void Select(ZeroRiziStoryViewModel story)
    {
        (SelectedStory, hasShared) = (story, false);
        // An empty name tells bindings to read every property again, computed ones such as
        // TopArticleStories included. The command keeps its own state and has to be told
        // separately.
        OnPropertyChanged("");
        ShareSelectedToVedizaCommand.RaiseCanExecuteChanged();
    }

    private void OpenStory(ZeroRiziStoryViewModel story)
    {
        // Stories raise no change events, so IsRead and IsArticleOpen are set before Select, whose
        // refresh then shows both.
        story.IsRead = true;
        ZeroRiziNewsTurnService.FireMarkRead(story.BackendStoryID, true);
        IsArticleOpen = true;
        Select(story);
    }

    /// <summary>What a reader says of the story goes to the feed.</summary>
    private void ShareSelectedToVediza()
    {
        // Also guards the index below: CanShare is false for a story without seed posts.
        if (!CanShare)
            return;
        VedizaMessages.newVediza(SelectedStory.VedizaSeedPosts[0], "Zerorizi", SelectedStory.Headline, VedizaMessages.Fan, 0, 0);
        hasShared = true;
        ShareSelectedToVedizaCommand.RaiseCanExecuteChanged();
        XamlManager.MainViewModel?.ShowSuccessToast("Posted to Vediza");
    }

    private void ToggleTheme()
    {
        IsLightMode = !IsLightMode;
        Prefs.Set(LightModePrefsKey, IsLightMode ? 1 : 0);
        Prefs.Save();
        OnPropertyChanged(nameof(IsLightMode));
        OnPropertyChanged(nameof(Theme));
    }

    private void OnBack()
    {
        // The first Back closes the article and leaves its story on the cover; the next one leaves
        // the screen.
        if (!IsArticleOpen)
        {
            Shell.Leave(this);
            return;
        }
        IsArticleOpen = false;
        OnPropertyChanged("");
        LoadChartHighlights();
    }
}
