/*
 * Shows the feed in two tabs and lets the player post straight from it. The tab decides the query
 * in Source, and changing it empties the list and loads it anew through the base class, which does
 * all the paging. A post goes from CreatePost to Send, which puts it on top of the list if it was
 * kept and else gives the text back.
 */
using System.Collections;

namespace KEL;

/// <summary>What people post: everybody's, or the player's own.</summary>
public sealed class VedizaHomeViewModel : FeedListViewModel
{
    public VedizaHomeViewModel(MainViewModel? main) : base(main)
    {
        PostCommand = new(CreatePost, () => !string.IsNullOrWhiteSpace(NewPostText));
        GoBackCommand = new(() => Shell.LeaveWriting(!string.IsNullOrWhiteSpace(NewPostText), () => Shell.Leave(this)));
        SwitchToForYouCommand = new(() => IsForYouTabActive = true);
        SwitchToFollowingCommand = new(() => IsForYouTabActive = false);
        LoadPosts();
    }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand SwitchToForYouCommand { get; }
    public DelegateCommand SwitchToFollowingCommand { get; }
    public DelegateCommand PostCommand { get; }

    public override bool IsHomeActive => true;
    /// <summary>
    /// The end is announced only to someone who has scrolled at least 70 % of the way down.
    /// </summary>
    public override bool ShowEndOfPosts => base.ShowEndOfPosts && ScrollPercentage >= 0.7;

    /// <summary>How far down the list is, 0 to 1.</summary>
    public double ScrollPercentage
    {
        get;
        set
        {
            // Skips steps of up to 0.01, measured from the last value that was stored. From 0.50,
            // a move to 0.505 is ignored, but one to 0.515 is taken, so slow scrolling still adds
            // up.
            if (Math.Abs(field - value) <= 0.01)
                return;
            field = value;
            OnPropertyChanged();
            OnPropertyChanged(nameof(ShowEndOfPosts));
        }
    }

    /// <summary>Whether the posts of all are shown; else the player's own.</summary>
    public bool IsForYouTabActive
    {
        get;
        set
        {
            // Choosing the tab that is already in front must not empty the list and load it again.
            if (field == value)
                return;
            field = value;
            OnPropertyChanged();
            LoadOthers();
        }
    } = true;

    public string NewPostText
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            PostCommand.RaiseCanExecuteChanged();
        }
    } = "";

    protected override string Source => $"view-posts?game_id={Attributes.gameID}&player={(IsForYouTabActive ? "false" : "true")}";

    public override void ComeBack()
    {
        if (VedizaMessages.newMessages > 0)
            LoadPosts();
        VedizaMessages.newMessages = 0;
    }

    protected override void TellFailure(string message) => Main?.ShowErrorToast(message);

    private void CreatePost()
    {
        var text = NewPostText;
        // Emptied before sending, which also disables PostCommand, so a second press can't send
        // the same text twice.
        NewPostText = "";
        XamlRoutineRunner.Start(Send(text));
    }

    private IEnumerator Send(string text)
    {
        var post = new PlayerPost(text);
        yield return post.Send();
        if (post.Kept is not { } kept)
        {
            // Given back only while the box is empty, so that what the player has typed meanwhile
            // isn't lost.
            if (NewPostText == "")
                NewPostText = text;
            TellFailure(post.Failure);
            yield break;
        }
        Main?.ShowSuccessToast("Post created successfully!");
        Posts.Insert(0, VedizaPostViewModel.From(LocalFeed.Item(kept), VedizaTurnService.IsLocal ? Main : null));
        // Adding to Posts doesn't raise what is computed from its count, such as IsEmpty, so that
        // is told here.
        Notify();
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
