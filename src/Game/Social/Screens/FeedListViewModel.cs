using System.Collections.ObjectModel;
using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>A screen that lists posts. Pages come and go at both ends, so that the list never gets long.</summary>
public abstract partial class FeedListViewModel : ViewModelBase, IFeedPage, IFeedNavigation
{
    protected const string On = "#1D9BF0", Off = Tone.Quiet;
    protected const int PostsPerPage = 20;

    private readonly int mostPosts = MostPosts();

    /// <summary>Posts that have been listed since the list was empty: none comes twice.</summary>
    private readonly HashSet<string> listed = [];

    private Routine? activeRoutine;
    private bool isDisposed;

    /// <summary>How many posts lie before the topmost one.</summary>
    private int postsAbove;

    protected FeedListViewModel(MainViewModel? main)
    {
        Main = main;
        LoadMoreCommand = new(LoadMorePosts, () => CanLoadMore);
        LoadEarlierCommand = new(LoadEarlierPosts, () => CanLoadEarlier);
        RefreshCommand = new(LoadPosts);
        NavigateToHomeCommand = new(() => main?.NavigateToVedizaHome());
        NavigateToProfileCommand = new(() => main?.NavigateToVedizaProfile(null));
        NavigateToNewPostCommand = new(() => main?.NavigateToVedizaNewPost());
    }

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
    public virtual bool ShowEndOfPosts => !HasMorePosts && Posts.Count > 0 && !IsLoading && !IsLoadingMore;
    public bool IsEmpty => Posts.Count == 0 && !IsLoading && !HasFailed;
    public int CurrentPage { get; private set; }

    public abstract bool IsHomeActive { get; }
    public bool IsProfileActive => !IsHomeActive;

    protected MainViewModel? Main { get; }

    /// <summary>The last answer held others, too: what is left may be too short to be scrolled on.</summary>
    private bool IsSparse { get; set; }

    /// <summary>Begins again with the newest.</summary>
    public void LoadPosts()
    {
        if (IsLoading || isDisposed)
            return;
        (CurrentPage, HasMorePosts, postsAbove) = (0, true, 0);
        IsLoading = true;
        activeRoutine = XamlRoutineRunner.Start(LoadPage());
    }

    public void LoadMorePosts()
    {
        if (!CanLoadMore)
            return;
        CurrentPage++;
        IsLoadingMore = true;
        activeRoutine = XamlRoutineRunner.Start(LoadPage());
    }

    public void LoadEarlierPosts()
    {
        if (!CanLoadEarlier)
            return;
        IsLoadingEarlier = true;
        activeRoutine = XamlRoutineRunner.Start(LoadAbove());
    }

    /// <summary>Another tab lists other posts. An answer for the tab before is none for this one.</summary>
    protected void LoadOthers()
    {
        activeRoutine?.Stop();
        IsLoading = IsLoadingMore = IsLoadingEarlier = false;
        ClearAllPosts();
        LoadPosts();
    }

    /// <summary>Which posts the list is of: the service's path with its query.</summary>
    protected abstract string Source { get; }

    /// <summary>The posts of an answer that belong to the list.</summary>
    protected virtual VedizaItem2[] Select(VedizaPaginatedResponse answer) => answer.posts ?? [];

    /// <summary>Whether more follow, where the answer itself doesn't tell.</summary>
    protected virtual bool GoesOnAfter(int posts) => posts > 0;

    protected virtual void TellFailure(string message) { }

    protected override void Dispose(bool disposing)
    {
        isDisposed = true;
        activeRoutine?.Stop();
        ClearAllPosts();
        base.Dispose(disposing);
    }

    protected void Notify()
    {
        foreach (var name in (string[])[nameof(HasEarlierPosts), nameof(CanLoadMore), nameof(CanLoadEarlier), nameof(ShowEndOfPosts), nameof(IsEmpty),
            nameof(CurrentPage)])
        {
            OnPropertyChanged(name);
        }

        LoadMoreCommand.RaiseCanExecuteChanged();
        LoadEarlierCommand.RaiseCanExecuteChanged();
    }

    private void Set<T>(ref T stored, T value, [CallerMemberName] string name = "")
    {
        if (SetProperty(ref stored, value, name))
            Notify();
    }
}
