using System.Collections;
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What people post, a page at a time: everybody's, or the player's own.</summary>
public sealed partial class VedizaHomeViewModel : ViewModelBase, IFeedPage, IFeedNavigation
{
    private const string On = "#1D9BF0", Off = "#6B7280";
    private const int PostsPerPage = 20, PostsPerFrame = 5;
    private const float Patience = 15;

    private readonly MainViewModel? main;
    private readonly int mostPosts;

    /// <summary>Posts that have been listed since the list was empty: none comes twice.</summary>
    private readonly HashSet<string> listed = [];

    private Routine? activeRoutine;
    private bool isDisposed;

    /// <summary>How many posts lie before the topmost one.</summary>
    private int postsAbove;

    public VedizaHomeViewModel(MainViewModel? main)
    {
        this.main = main;
        mostPosts = MostPosts();
        LoadMoreCommand = new(LoadMorePosts, () => CanLoadMore);
        LoadEarlierCommand = new(LoadEarlierPosts, () => CanLoadEarlier);
        PostCommand = new(CreatePost, () => !string.IsNullOrWhiteSpace(NewPostText));
        GoBackCommand = new(() => Shell.Leave(this));
        SwitchToForYouCommand = new(() => IsForYouTabActive = true);
        SwitchToFollowingCommand = new(() => IsForYouTabActive = false);
        RefreshCommand = new(RefreshPosts);
        NavigateToHomeCommand = new(() => { });
        NavigateToProfileCommand = new(() => main?.NavigateToVedizaProfile(null), () => main is not null && !LaterAttribute.Marks(main.NavigateToVedizaProfile));
        NavigateToNewPostCommand = new(() => main?.NavigateToVedizaNewPost(), () => main is not null && !LaterAttribute.Marks(main.NavigateToVedizaNewPost));
        LoadPosts();
    }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand SwitchToForYouCommand { get; }
    public DelegateCommand SwitchToFollowingCommand { get; }
    public DelegateCommand PostCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand LoadMoreCommand { get; }
    public DelegateCommand LoadEarlierCommand { get; }
    public DelegateCommand NavigateToHomeCommand { get; }
    public DelegateCommand NavigateToProfileCommand { get; }
    public DelegateCommand NavigateToNewPostCommand { get; }

    public ObservableCollection<VedizaPostViewModel> Posts { get; } = [];

    public bool IsLoading { get; private set => Set(ref field, value); }
    public bool IsLoadingMore { get; private set => Set(ref field, value); }
    public bool IsLoadingEarlier { get; private set => Set(ref field, value); }
    public bool HasFailed { get; private set => Set(ref field, value); }
    public bool HasMorePosts { get => field && !isDisposed; private set => Set(ref field, value); } = true;
    public bool HasEarlierPosts => postsAbove > 0 && !isDisposed;
    public bool CanLoadMore => HasMorePosts && !IsLoading && !IsLoadingMore;
    public bool CanLoadEarlier => HasEarlierPosts && !IsLoading && !IsLoadingMore && !IsLoadingEarlier;
    public bool ShowEndOfPosts => !HasMorePosts && Posts.Count > 0 && !IsLoading && !IsLoadingMore && ScrollPercentage >= 0.7;
    public bool IsEmpty => Posts.Count == 0 && !IsLoading && !HasFailed;
    public int CurrentPage { get; private set; }
    public int TotalPostsLoaded => Posts.Count;
    public string LoadMoreButtonText => IsLoadingMore ? "Loading..." : $"Load More ({PostsPerPage} more posts)";
    public string LoadEarlierButtonText => IsLoadingEarlier ? "Loading..." : $"Load Earlier Posts ({PostsPerPage} older posts)";

    /// <summary>How far down the list is, 0 to 1.</summary>
    public double ScrollPercentage
    {
        get;
        set
        {
            if (Math.Abs(field - value) <= 0.01) return;
            field = value;
            OnPropertyChanged();
            OnPropertyChanged(nameof(ShowEndOfPosts));
        }
    }

    /// <summary>Else the player's own posts are shown.</summary>
    public bool IsForYouTabActive
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var name in (string[])[nameof(IsForYouTabActive), nameof(ForYouTabBorderBrush), nameof(ForYouTextColor), nameof(ForYouFontWeight),
                nameof(FollowingTabBorderBrush), nameof(FollowingTextColor), nameof(FollowingFontWeight)]) OnPropertyChanged(name);
            // An answer for the other tab is none for this one.
            activeRoutine?.Stop();
            IsLoading = IsLoadingMore = IsLoadingEarlier = false;
            ClearAllPosts();
            LoadPosts();
        }
    } = true;

    public string ForYouTabBorderBrush => IsForYouTabActive ? On : "Transparent";
    public string FollowingTabBorderBrush => IsForYouTabActive ? "Transparent" : On;
    public string ForYouTextColor => IsForYouTabActive ? "#FFFFFF" : Off;
    public string FollowingTextColor => IsForYouTabActive ? Off : "#FFFFFF";
    public int ForYouFontWeight => IsForYouTabActive ? 700 : 400;
    public int FollowingFontWeight => IsForYouTabActive ? 400 : 700;
    public bool IsHomeActive => true;
    public bool IsProfileActive => false;
    public string HomeIconColor => On;
    public string ProfileIconColor => Off;

    public string NewPostText
    {
        get;
        set
        {
            if (!SetProperty(ref field, value)) return;
            OnPropertyChanged(nameof(ShowPlaceholder));
            OnPropertyChanged(nameof(PostButtonOpacity));
            PostCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public bool ShowPlaceholder => string.IsNullOrEmpty(NewPostText);
    public double PostButtonOpacity => ShowPlaceholder ? 0.5 : 1;

    /// <summary>Begins again with the newest.</summary>
    public void LoadPosts()
    {
        if (IsLoading || isDisposed) return;
        (CurrentPage, HasMorePosts, postsAbove) = (0, true, 0);
        IsLoading = true;
        activeRoutine = XamlRoutineRunner.Start(LoadPage());
    }

    public void LoadMorePosts()
    {
        if (!CanLoadMore) return;
        CurrentPage++;
        IsLoadingMore = true;
        activeRoutine = XamlRoutineRunner.Start(LoadPage());
    }

    public void LoadEarlierPosts()
    {
        if (!CanLoadEarlier) return;
        IsLoadingEarlier = true;
        activeRoutine = XamlRoutineRunner.Start(LoadAbove());
    }

    public void RefreshPosts() => LoadPosts();

    public override void ComeBack() => VedizaMessages.newMessages = 0;

    protected override void Dispose(bool disposing)
    {
        isDisposed = true;
        activeRoutine?.Stop();
        ClearAllPosts();
        base.Dispose(disposing);
    }

    /// <summary>It stands on this screen only, until the list begins anew.</summary>
    private void CreatePost()
    {
        Posts.Insert(0, new(null)
        {
            Username = "You", DisplayName = "You", Content = NewPostText, TimeStamp = "now", ViewCount = 1, VedizaId = $"{Guid.NewGuid()}", IsPlayerPosted = true, AvatarUrl = FeedText.OwnPicture
        });
        NewPostText = "";
        main?.ShowSuccessToast("Post created successfully!");
        Notify();
    }

    private void Set<T>(ref T stored, T value, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        if (SetProperty(ref stored, value, name)) Notify();
    }

    private void Notify()
    {
        foreach (var name in (string[])[nameof(HasEarlierPosts), nameof(CanLoadMore), nameof(CanLoadEarlier), nameof(ShowEndOfPosts), nameof(IsEmpty), nameof(TotalPostsLoaded),
            nameof(CurrentPage), nameof(LoadMoreButtonText), nameof(LoadEarlierButtonText)]) OnPropertyChanged(name);
        LoadMoreCommand.RaiseCanExecuteChanged();
        LoadEarlierCommand.RaiseCanExecuteChanged();
    }
}

/// <summary>The bar that leads from one page of the feed to the others.</summary>
public interface IFeedNavigation
{
    bool IsHomeActive { get; }
    bool IsProfileActive { get; }
    DelegateCommand NavigateToHomeCommand { get; }
    DelegateCommand NavigateToNewPostCommand { get; }
    DelegateCommand NavigateToProfileCommand { get; }
}
