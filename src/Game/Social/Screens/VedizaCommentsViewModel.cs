/*
 * Shows one post with its replies and sends the player's comment. The constructor copies the post
 * and starts two independent requests, one that completes the post and one that lists the replies;
 * a comment that was sent makes the replies load again. Each of the three kinds of request has its
 * own routine field, and Restart lets only one of a kind run. Disposal stops them all and disposes
 * of the copy and the replies.
 */
using System.Collections;
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>One post with what others say to it, and the player's own word.</summary>
public sealed class VedizaCommentsViewModel : ViewModelBase
{
    private const int MostReplies = 50, RepliesPerFrame = 5;

    private readonly MainViewModel? main;
    private Routine? complete, replies, sending;
    private bool isDisposed;

    /// <summary>
    /// A null post gives an empty record with all three flags false. Post has to be set before the
    /// two loads, because both send its VedizaId.
    /// </summary>
    public VedizaCommentsViewModel(MainViewModel? main, VedizaPostViewModel? post)
    {
        this.main = main;
        Post = VedizaPostViewModel.From(post?.Record ?? new(), main);
        (Post.IsLiked, Post.IsPinned, Post.IsHighlighted) = (post?.IsLiked == true, post?.IsPinned == true, post?.IsHighlighted == true);
        GoBackCommand = new(() => Shell.LeaveWriting(!string.IsNullOrWhiteSpace(NewComment), () => Shell.Leave(this)));
        PostCommentCommand = new(PostComment);
        LoadCompletePostData();
        LoadComments();
    }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand PostCommentCommand { get; }

    /// <summary>A copy: the list that it stood in may go.</summary>
    public VedizaPostViewModel Post { get; }

    public ObservableCollection<VedizaPostViewModel> Comments { get; } = [];
    public string NewComment { get; set => SetProperty(ref field, value); } = "";
    public bool IsLoading { get; private set => SetProperty(ref field, value); }
    /// <summary>
    /// It has no setter that tells of a change, so FetchCommentsForPost raises it by hand once the
    /// list is filled.
    /// </summary>
    public bool IsQuiet => !IsLoading && Comments.Count == 0;

    /// <summary>Only a service keeps what is said to a post.</summary>
    public static bool CanReply => !VedizaTurnService.IsLocal;

    public void LoadCompletePostData() => Restart(ref complete, FetchCompletePostData());

    public void LoadComments()
    {
        // Set before the restart: a routine that is stopped midway never reaches the line that
        // clears it, and the new one does so at its end.
        IsLoading = true;
        Restart(ref replies, FetchCommentsForPost());
    }

    private void PostComment()
    {
        if (!string.IsNullOrWhiteSpace(NewComment))
            Restart(ref sending, PostCommentToBackend());
    }

    protected override void Dispose(bool disposing)
    {
        isDisposed = true;
        foreach (var routine in (Routine?[])[complete, replies, sending])
            routine?.Stop();
        foreach (var comment in Comments)
            comment.Dispose();
        Comments.Clear();
        Post.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Stops the routine in the same field first, so that an older answer can't overwrite a newer
    /// one. After disposal nothing is started, which matters for calls that come in late.
    /// </summary>
    private void Restart(ref Routine? running, IEnumerator next)
    {
        running?.Stop();
        if (!isDisposed)
            running = XamlRoutineRunner.Start(next);
    }

    private IEnumerator FetchCompletePostData()
    {
        var path = $"view-posts?game_id={Uri.EscapeDataString(Attributes.gameID)}&postId={Uri.EscapeDataString(Post.VedizaId)}&limit=1";
        var request = new FeedRequest("GET", VedizaTurnService.AppendAppVersion(path));
        yield return request.Send();
        // The answer is searched for the post's own id instead of taking its first entry. An
        // unreadable answer, one without posts and one with another post all end in the warning,
        // and Post stays as it was.
        if (!request.Succeeded)
            Log.Error($"[VedizaCommentsViewModel] Error loading the post: {request.Error}, {request.Status}, {request.Text}");
        else if (Array.Find(request.Read<ViewModels.VedizaResponse>()?.posts ?? [], post => post.vediza_id == Post.VedizaId) is { } found)
            Post.Complete(found);
        else
            Log.Warn("[VedizaCommentsViewModel] The post wasn't found: " + Post.VedizaId);
    }

    private IEnumerator FetchCommentsForPost()
    {
        var request = new FeedRequest("POST", "view-post-comments", new
        {
            postId = Post.VedizaId,
            commentCount = MostReplies,
            message = Post.Content,
            sender = Post.Username,
            game_id = Attributes.gameID,
            time = Now,
            contextPostTimePassed = 0
        });
        yield return request.Send();
        if (!request.Succeeded)
        {
            Log.Error($"[VedizaCommentsViewModel] Error loading replies: {request.Error}, {request.Status}, {request.Text}");
        }
        else if (request.Read<ViewModels.VedizaResponse>() is { } answer)
        {
            // The old replies go only now that a new answer has been read, so a request that fails
            // leaves them on the screen.
            foreach (var old in Comments)
                old.Dispose();
            Comments.Clear();
            var found = answer.replies ?? [];
            for (var i = 0; i < found.Length; i++)
            {
                Comments.Add(VedizaPostViewModel.From(found[i], main));
                // Gives a frame back after the 1st, 6th and 11th reply and so on, so that up to 50
                // of them aren't built in one go.
                if (i % RepliesPerFrame == 0)
                    yield return null;
            }
        }
        else
        {
            Log.Error("[VedizaCommentsViewModel] The replies can't be read: " + request.Text);
        }

        // Reached after success and failure alike. The flag goes first, because IsQuiet is
        // computed from it.
        IsLoading = false;
        OnPropertyChanged(nameof(IsQuiet));
    }

    private IEnumerator PostCommentToBackend()
    {
        // The comment is sent along with the saved state of the world and of the player; without
        // one, no request is made and the text stays.
        if (WorldStateSaver.Current is not { } state)
        {
            main?.ShowErrorToast("Error: No world state data found");
            yield break;
        }
        var request = new FeedRequest("POST", "player-comment", new
        {
            game_id = Attributes.gameID,
            vediza_id = Post.VedizaId,
            vedizaUser = Attributes.vedizaUsername,
            displayName = Attributes.vedizaDisplayName,
            vedizaMessage = NewComment,
            time = Now,
            world_state = state.state_json,
            player_state = state.player_state_json
        });
        yield return request.Send();
        if (request.Succeeded)
        {
            // Emptied only after success, so that the player can try again with the same text. The
            // new comment isn't added here: it comes with the replies that are loaded again.
            NewComment = "";
            LoadComments();
            main?.ShowSuccessToast("Comment posted!");
            yield break;
        }
        Log.Error($"[VedizaCommentsViewModel] Error posting a comment: {request.Error}, {request.Text}");
        main?.ShowErrorToast("Failed to post comment. Please try again.");
    }

    private static object Now => new { GameManager.day, GameManager.week, GameManager.year };
}
