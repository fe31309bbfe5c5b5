namespace KEL;

public enum ProfileTab { Posts, Replies, Highlights, Media }

/// <summary>The player's own page: who they are, and what they have posted.</summary>
public sealed class VedizaProfileViewModel : FeedListViewModel
{
    public VedizaProfileViewModel(MainViewModel? main) : base(main)
    {
        GoBackCommand = new(() => Shell.Leave(this));
        EditProfileCommand = new(() => main?.NavigateToVedizaEditProfile(this));
        SwitchToPostsCommand = new(() => ActiveTab = ProfileTab.Posts);
        SwitchToRepliesCommand = new(() => ActiveTab = ProfileTab.Replies);
        SwitchToHighlightsCommand = new(() => ActiveTab = ProfileTab.Highlights);
        SwitchToMediaCommand = new(() => ActiveTab = ProfileTab.Media);
        LoadProfile();
        LoadPosts();
    }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand EditProfileCommand { get; }
    public DelegateCommand SwitchToPostsCommand { get; }
    public DelegateCommand SwitchToRepliesCommand { get; }
    public DelegateCommand SwitchToHighlightsCommand { get; }
    public DelegateCommand SwitchToMediaCommand { get; }

    public string DisplayName { get; set => SetProperty(ref field, value); } = "";
    public string Username { get; set => SetProperty(ref field, value); } = "";
    public string Bio { get; set => SetProperty(ref field, value); } = "";
    public string Location { get; set => SetProperty(ref field, value); } = "";
    public string JoinDate { get; private set => SetProperty(ref field, value); } = "";
    public string FollowersCount { get; private set => SetProperty(ref field, value); } = "0";
    public static string FollowingCount => "1";

    /// <summary>How many are blocked, in words; the way to them.</summary>
    public string BlockedText { get; private set => SetProperty(ref field, value); } = "";
    public bool IsVerified { get; set => SetProperty(ref field, value); }

    public string WebsiteUrl
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(HasWebsite));
        }
    } = "";

    public bool HasWebsite => WebsiteUrl != "";

    /// <summary>The file of the player's own picture; none without one.</summary>
    public string? ProfileImageUrl { get; set => SetProperty(ref field, value); }

    public string BannerImageUrl
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(Banner));
        }
    } = FeedProfile.DefaultBanner;

    /// <summary>None for the one that everybody has at first.</summary>
    public ImageSource? Banner => FeedProfile.BannerPicture(BannerImageUrl);

    /// <summary>Only a service keeps replies and highlights.</summary>
    public static bool HasReplies => !VedizaTurnService.IsLocal;

    public ProfileTab ActiveTab
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                LoadOthers();
        }
    }

    public override bool IsHomeActive => false;

    protected override string Source => ActiveTab == ProfileTab.Replies
        ? $"view-player-replies?game_id={Attributes.gameID}"
        : $"view-posts?game_id={Attributes.gameID}&player=true";

    /// <summary>From the beginning, as when it is opened.</summary>
    public void Refresh()
    {
        LoadProfile();
        LoadPosts();
    }

    protected override VedizaItem2[] Select(VedizaPaginatedResponse answer) => ActiveTab switch
    {
        ProfileTab.Replies => answer.replies ?? [],
        ProfileTab.Highlights => Array.FindAll(answer.posts ?? [], post => post.is_highlighted),
        ProfileTab.Media => Array.FindAll(answer.posts ?? [], post => !string.IsNullOrEmpty(post.image_uris)),
        _ => answer.posts ?? []
    };

    protected override bool GoesOnAfter(int posts) => posts == PostsPerPage;

    private void LoadProfile()
    {
        (DisplayName, Username, Bio, Location) = (FeedProfile.DisplayName, FeedProfile.Username, Attributes.vedizaBio, Attributes.vedizaLocation);
        (WebsiteUrl, IsVerified, JoinDate) = (FeedProfile.Website, UIMaster.VedizaVerified, FeedProfile.JoinDate);
        // A new picture has the old one's name: the views have to let go of that first.
        (ProfileImageUrl, BannerImageUrl) = (null, "");
        (ProfileImageUrl, BannerImageUrl) = (FeedText.OwnPicture, FeedProfile.Banner);
        FollowersCount = NumberFormatter.FormatNumber(Attributes.FollowersWithBots, 1);
        BlockedText = VedizaTurnService.IsLocal && Feed.Blocked().Count is > 0 and var blocked ? $"{blocked} Blocked" : "";
    }
}
