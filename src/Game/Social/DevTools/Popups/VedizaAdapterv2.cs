/*
 * Fetches posts, the player's replies or the comments on a post, and shows them as rows. Each
 * public fetch hands Load a request and a function that picks the right array from the answer.
 * Load stops the fetch before it, empties both lists and starts Fetch as a routine, which sends
 * the request and passes the mapped items to OnDataRetrieved. The constructor already starts a
 * first load of posts, so a fetch asked for soon afterwards takes its place.
 */
using System.Collections;

namespace KEL;

/// <summary>Posts, replies or comments of the popup "Vedizav2".</summary>
public sealed class VedizaAdapterv2 : UiElement
{
    private const float LoadingPause = 0.1f;
    private const int MostComments = 10;
    /// <summary>
    /// All in minutes, with a month of 4 weeks (40320) and a year of 52 weeks (524160). A year thus
    /// holds 13 such months: 64800 minutes give "1mo", and 524159 still give "12mo".
    /// </summary>
    private const int Hour = 60, Day = 24 * Hour, Week = 7 * Day, Month = 4 * Week, Year = 52 * Week;

    private Routine? loading;

    public VedizaAdapterv2(string name, SceneObject parent) : base(name, parent)
    {
        // Made before the first load, because a finished load ends in a call on this handler.
        emptyStateHandler = new EmptyStateHandler(this);
        RetrieveDataAndUpdate(false);
    }

    public IReadOnlyList<VedizaItemModelv2> Data { get; private set => Change(ref field, value); } = [];
    public IReadOnlyList<VedizaItemViewsHolder> Rows { get; private set => Change(ref field, value); } = [];
    public EmptyStateHandler emptyStateHandler { get; }

    public void RetrieveDataAndUpdate(bool isPlayerPost) => Load(new("GET",
        VedizaTurnService.AppendAppVersion($"view-posts?game_id={Attributes.gameID}&player={(isPlayerPost ? "true" : "false")}")),
        answer => answer.posts, "vediza data");

    public void FetchPlayerReplies() => Load(new("GET",
        VedizaTurnService.AppendAppVersion("view-player-replies?game_id=" + Attributes.gameID)), answer => answer.replies, "player replies");

    public void FetchCommentsForPost(string vedizaId) => Load(new("POST", "view-post-comments", new
    {
        postId = vedizaId,
        commentCount = MostComments,
        message = "",
        sender = "",
        game_id = Attributes.gameID,
        time = new { GameManager.day, GameManager.week, GameManager.year },
        contextPostTimePassed = 0
    }), answer => answer.replies, "comments");

    /// <summary>Puts posts on top.</summary>
    public void OnDataRetrieved(IReadOnlyList<VedizaItemModelv2> items)
    {
        // Rows is rebuilt from the whole of Data, which keeps both lists in the same order. After
        // Load has emptied Data, the new items are the whole list.
        Data = [.. items, .. Data];
        Rows = [.. Data.Select(RowOf)];
        emptyStateHandler.UpdateEmptyState(items.Count > 0, "There are no posts yet.");
    }

    /// <summary>An age in minutes: "1h 1m", "3d".</summary>
    public static string FormatTimePassed(int minutes) => minutes switch
    {
        <= 0 => "1s",
        < Hour => $"{minutes}m",
        < Day => minutes % Hour == 0 ? $"{minutes / Hour}h" : $"{minutes / Hour}h {minutes % Hour}m",
        < Week => $"{minutes / Day}d",
        < Month => $"{minutes / Week}w",
        < Year => $"{minutes / Month}mo",
        _ => $"{minutes / Year}y"
    };

    /// <summary>What was asked for before isn't waited for any more.</summary>
    private void Load(FeedRequest request, Func<ViewModels.VedizaResponse, VedizaItem2[]?> select, string what)
    {
        // The old routine has to stop first. OnDataRetrieved adds to the list and doesn't replace
        // it, so a late answer to the earlier request would mix with the new one.
        loading?.Stop();
        (Data, Rows) = ([], []);
        loading = XamlRoutineRunner.Start(Fetch(request, select, what));
    }

    private IEnumerator Fetch(FeedRequest request, Func<ViewModels.VedizaResponse, VedizaItem2[]?> select, string what)
    {
        // A routine stopped while it waits leaves the canvas on; the one that replaces it turns it
        // on again and switches it off after its own answer.
        VedizaView.instance?.LoadingCanvas.Active = true;
        yield return Wait.Seconds(LoadingPause);
        yield return request.Send();
        // The element may be gone by the time the answer arrives, and the answer is then dropped.
        if (!IsAlive)
            yield break;
        VedizaView.instance?.LoadingCanvas.Active = false;
        // A failed request and an unreadable answer are only logged: the lists stay empty and the
        // empty state isn't updated. An answer without the wanted array counts as an empty list
        // and does reach the empty state.
        if (!request.Succeeded)
            Log.Error($"[VedizaAdapter] Error fetching {what}: {request.Error}\nResponse code: {request.Status}");
        else if (request.Read<ViewModels.VedizaResponse>() is { } answer)
            OnDataRetrieved([.. (select(answer) ?? []).Select(ItemOf)]);
        else
            Log.Error($"[VedizaAdapter] Error parsing API response for {what}: {request.Text}");
    }

    /// <summary>
    /// The player's own comments come as a separate number and are added here: 4 and 2 show as 6.
    /// An age that isn't a whole number becomes 0, which FormatTimePassed shows as "1s".
    /// </summary>
    private static VedizaItemModelv2 ItemOf(VedizaItem2 post) => new()
    {
        vedizaMessage = FeedText.Content(post.vediza_message), vedizaUser = post.vediza_user ?? "", DisplayName = post.display_name ?? "",
        vedizaType = post.vediza_type ?? "", vedizaPinned = post.pinned, vedizaId = post.vediza_id ?? "",
        vedizaTime = FeedText.GetTimeSince(post.week, post.day, post.year), playerPosted = post.player,
        playerShared = post.player_shares, isFan = post.is_fan, ImageFile = post.image_uris, HasImage = !string.IsNullOrEmpty(post.image_uris),
        Likes = post.likes, Shares = post.shares, Comments = post.comments + post.player_comments,
        timePassed = int.TryParse(post.time_passed, out var minutes) ? minutes : 0
    };

    private static VedizaItemViewsHolder RowOf(VedizaItemModelv2 item)
    {
        // Decides the badge on posts of others: they are verified unless they come from a fan or
        // have "bot" somewhere in the display name, in upper or lower case. The player's own posts
        // follow UIMaster.VedizaVerified instead.
        var isBot = item.DisplayName.Contains("Bot", StringComparison.OrdinalIgnoreCase);
        return new()
        {
            DisplayName = item.DisplayName, User = $"{item.vedizaUser} {FormatTimePassed(item.timePassed)}",
            Message = item.vedizaMessage, IsOwn = item.playerPosted, IsFan = item.isFan,
            IsVerified = item.playerPosted ? UIMaster.VedizaVerified : !item.isFan && !isBot, IsPinned = item.vedizaPinned,
            IsShared = item.playerShared, PostImage = item.HasImage ? ResourceImageConverter.Convert(item.ImageFile, "nullonerror") : null,
            Likes = NumberFormatter.FormatNumber(item.Likes, 1), Reposts = NumberFormatter.FormatNumber(item.Shares, 1),
            Comments = NumberFormatter.FormatNumber(item.Comments, 1),
            Views = NumberFormatter.FormatNumber(FeedText.CalculateViews(item.Likes, item.Shares, item.Comments), 1),
            Open = new(() => VedizaView.instance?.ShowVedizaComments(item.vedizaId, item, true))
        };
    }
}
