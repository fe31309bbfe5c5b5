using System.Collections;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>What the player can do with a post.</summary>
public sealed partial class VedizaPostViewModel
{
    private const int Brief = 3000, Long = 4000;

    public DelegateCommand OpenContextMenuCommand => new(() => IsContextMenuOpen = !IsContextMenuOpen);
    public DelegateCommand ReplyCommand => new(NavigateToComments);
    public DelegateCommand RetweetCommand => new(CreateRepost);
    public DelegateCommand ViewsCommand => new(NavigateToComments);
    public DelegateCommand LikeCommand => new(() => IsLiked = !IsLiked);
    public DelegateCommand NavigateToCommentsCommand => new(NavigateToComments);
    public DelegateCommand DeletePostCommand => new(DeletePost);
    public DelegateCommand PinPostCommand => new(PinPost);
    public DelegateCommand HighlightPostCommand => new(HighlightPost);
    public DelegateCommand RepostCommand => new(CreateRepost);
    public DelegateCommand QuotePostCommand => new(CreateQuotePost);
    public DelegateCommand UndoRepostCommand => new(() => Change(Feed.UndoRepost, "You no longer share this post"));
    public DelegateCommand ReportCommand => new(Report);
    public DelegateCommand BlockCommand => new(() => Change(_ => Feed.Block(Username), "You blocked posts from " + Username));

    public bool CanPin => IsPlayerPosted || IsPlayerShared;
    public bool CanRepost => !CanPin;

    /// <summary>Only a service keeps what is said to a post.</summary>
    public bool HasThread => !VedizaTurnService.IsLocal;

    /// <summary>Only a service keeps which posts stand out.</summary>
    public bool CanHighlight => IsPlayerPosted && !VedizaTurnService.IsLocal;

    public bool CanQuote => !VedizaTurnService.IsLocal;

    /// <summary>No service takes these; where there is none, the game does.</summary>
    public bool CanUndoRepost => IsPlayerShared && VedizaTurnService.IsLocal;

    public bool CanRefuse => !IsPlayerPosted && VedizaTurnService.IsLocal;

    private static string Game => Attributes.gameID;
    private static string Player => Attributes.vedizaUsername;

    public void CloseContextMenu() => IsContextMenuOpen = false;

    public void SendQuotePostToBackend(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            main?.ShowErrorToast("Please enter your thoughts to quote this post", Long);
        else
            XamlRoutineRunner.Start(Quote(text));
    }

    private void NavigateToComments() => main?.NavigateToVedizaComments(this);

    private void DeletePost()
    {
        CloseContextMenu();
        Shell.Question("Delete Post", "Are you sure you want to delete this post? This action cannot be undone.", "Delete", "Cancel",
            () => XamlRoutineRunner.Start(Ask(new("DELETE", "player-post/" + VedizaId, new { game_id = Game, vedizaUser = Player }),
                "Post deleted successfully", "Failed to delete post", ReloadFeed)), isLoss: true);
    }

    private void PinPost()
    {
        var pinned = !IsPinned;
        XamlRoutineRunner.Start(Ask(new("PATCH", $"player-post/{VedizaId}/pin", new { game_id = Game, vedizaUser = Player, pinned }),
            pinned ? "Post pinned to profile" : "Post unpinned from profile", $"Failed to {(pinned ? "pin" : "unpin")} post", () =>
            {
                IsPinned = pinned;
                ReloadFeed();
            }));
    }

    private void HighlightPost()
    {
        var highlighted = !IsHighlighted;
        XamlRoutineRunner.Start(Ask(new("PATCH", $"player-post/{VedizaId}/highlight", new { game_id = Game, vedizaUser = Player, highlighted }),
            highlighted ? "Post highlighted" : "Highlight removed from post",
            $"Failed to {(highlighted ? "highlight" : "unhighlight")} post", () => IsHighlighted = highlighted));
    }

    private void CreateRepost() => XamlRoutineRunner.Start(Ask(
        new("POST", "repost/" + VedizaId, new
        {
            game_id = Game,
            vedizaUser = Player,
            displayName = Attributes.vedizaDisplayName,
            time = new { GameManager.day, GameManager.week, GameManager.year },
            followerCount = 0
        }), "Post reposted successfully!", "Failed to repost", ReloadFeed, "Cannot repost this post"));

    private void Report()
    {
        CloseContextMenu();
        if (Kept is not { } post)
            return;
        if (post.isReported)
        {
            main?.ShowInfoToast("You've already reported this post.");
            return;
        }
        // The post stays in the list, and the player where they are.
        Feed.Report(post.rowid);
        main?.ShowSuccessToast("You reported this post.", Brief);
    }

    private VedizaEvents? Kept => int.TryParse(VedizaId, out var id) ? Feed.Find(id) : null;

    private void Change(Action<int> change, string done)
    {
        CloseContextMenu();
        if (Kept is not { } post)
            return;
        change(post.rowid);
        main?.ShowSuccessToast(done, Brief);
        ReloadFeed();
    }

    private void CreateQuotePost()
    {
        CloseContextMenu();
        main?.ShowQuoteInputDialog("Quote Post", "Add your thoughts about this post:", "Quote", "Cancel", Tone.Plain, SendQuotePostToBackend);
    }

    private IEnumerator Quote(string text)
    {
        if (JsonNode.Parse(PlayerStateJsonBuilder.BuildPlayerStateJson()) is not JsonObject state)
        {
            main?.ShowErrorToast("Error getting player data", Long);
            yield break;
        }
        yield return Ask(new("POST", "quote/" + VedizaId, new
        {
            game_id = Told("gameId"),
            vedizaUser = Told("vedizaUsername"),
            displayName = Told("vedizaDisplay"),
            vedizaMessage = text,
            fame = Told("CareerLevelString"),
            tone = "neutral",
            followerCount = state["followerCount"] is JsonValue count && count.TryGetValue<int>(out var followers) ? followers : 1000,
            time = VedizaTurnService.TimeData.Now
        }), "Quote post created successfully!", "Failed to create quote post. Please try again.", null);

        string Told(string member) => state[member]?.ToString() ?? "";
    }

    /// <param name="refused">For what can't be done at all; the failure's text without one.</param>
    private IEnumerator Ask(FeedRequest request, string success, string failure, Action? done, string? refused = null)
    {
        CloseContextMenu();
        yield return request.Send();
        if (!request.Succeeded)
        {
            main?.ShowErrorToast(request.Status == 400 && refused is not null ? refused : failure, Long);
            yield break;
        }
        main?.ShowSuccessToast(success, Brief);
        done?.Invoke();
    }

    private void ReloadFeed() => (main?.CurrentScreen as IFeedPage)?.LoadPosts();
}

/// <summary>A screen with posts, which may have changed.</summary>
public interface IFeedPage
{
    void LoadPosts();
}
