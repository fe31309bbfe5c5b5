/*
 * Builds the rows of the older popup's list from the stored feed. A call to vedizaUpdate reads the
 * posts of the tab in front, compares their number with the count kept on the open screen, and
 * turns each post into an item and each item into a row. A row's commands lead back to that
 * screen: they leave the post's row id in SelectedPost and open one of its two menus, whose
 * entries later act on that id.
 */
namespace KEL;

/// <summary>The posts of the popup "VedizaUI", by the tab in front.</summary>
public sealed class VedizaAdapter(SceneObject parent) : UiElement("VedizaFeedList", parent)
{
    /// <summary>
    /// Positions in tContextMenu's children, which follow the order in which VedizaMessages adds
    /// its entries. Moving an entry there means changing these numbers too.
    /// </summary>
    private const int Unpin = 3, Report = 4, Block = 5;

    public IReadOnlyList<VedizaItemModel> Data { get; private set => Change(ref field, value); } = [];
    public IReadOnlyList<VedizaItemViewsHolder> Rows { get; private set => Change(ref field, value); } = [];

    private static VedizaMessages? Screen => VedizaMessages.instance;

    /// <summary>
    /// Replaces the whole list, so a post that OnDataRetrieved put on top is gone after this unless
    /// Feed.Read returns it as well.
    /// </summary>
    public void vedizaUpdate()
    {
        var isOwn = UIMaster.VedizaView == VedizaMessages.YourVedizaTab;
        var posts = Feed.Read(isOwn);
        NoticeNew(posts.Count, isOwn);
        Show([.. posts.Select(ItemOf)]);
    }

    /// <summary>Puts posts on top.</summary>
    public void OnDataRetrieved(IReadOnlyList<VedizaItemModel> items) => Show([.. items, .. Data]);

    private void Show(IReadOnlyList<VedizaItemModel> items) => (Data, Rows) = (items, [.. items.Select(RowOf)]);

    /// <summary>Only on the own tab new posts are pointed out.</summary>
    private static void NoticeNew(int count, bool isOwn)
    {
        if (Screen is not { } screen)
            return;
        // With 12 posts remembered and 15 read, the own tab points out "3". A remembered 0 means
        // that no posts have been shown yet, so the first fill raises no notice. The count is
        // raised only after the comparison, or the difference would be 0.
        screen.vedizaFeedNotifications.Active = isOwn && screen.vedizaFeedMessages > 0 && count > screen.vedizaFeedMessages;
        screen.vedizaFeedMessagesText.Text = $"{count - screen.vedizaFeedMessages}";
        if (screen.vedizaFeedMessages < count)
            screen.vedizaFeedMessages = count;
    }

    private static VedizaItemModel ItemOf(VedizaEvents post) => new()
    {
        vedizaMessage = post.vedizaMessage ?? "", vedizaUser = post.vedizaUser ?? "", DislpayName = post.DisplayName ?? "", vedizaType = post.vedizaType ?? "",
        vedizaPinned = post.Pinned, vedizaRowId = post.rowid, vedizaTime = FeedText.GetTimeSince(post.Week, post.Day, post.Year),
        playerPosted = post.Player, playerShared = post.PlayerShares, isFan = post.isFan, Likes = post.Likes, Shares = post.Shares, Comments = post.Comments
    };

    private static VedizaItemViewsHolder RowOf(VedizaItemModel item) => new()
    {
        DisplayName = item.DislpayName, User = $"{item.vedizaUser} • {item.vedizaTime}", Message = item.vedizaMessage,
        IsOwn = item.playerPosted, IsFan = item.isFan, IsPinned = item.vedizaPinned, IsShared = item.playerShared,
        Likes = Grouped(item.Likes), Reposts = Grouped(item.Shares), Comments = Grouped(item.Comments),
        Menu = new(() => onMenuClick(item)), Repost = new(() => onRepostClick(item))
    };

    private static string Grouped(int count) => count.ToString("n0");

    private static void onMenuClick(VedizaItemModel item)
    {
        if (Screen is not { } screen)
            return;
        // Pin and Close aren't touched here and keep the state they have.
        var entries = Choose(screen, screen.tContextMenu, item);
        (entries[0].Active, entries[Unpin].Active) = (item.playerPosted, item.vedizaPinned);
        entries[Report].Active = entries[Block].Active = !item.playerPosted;
    }

    private static void onRepostClick(VedizaItemModel item)
    {
        if (Screen is not { } screen)
            return;
        var entries = Choose(screen, screen.tRepostMenu, item);
        (entries[0].Active, entries[1].Active) = (!item.playerShared, item.playerShared);
    }

    /// <summary>The menu's entries work on this post from now on.</summary>
    private static IReadOnlyList<SceneObject> Choose(VedizaMessages screen, UiElement menu, VedizaItemModel item)
    {
        screen.SelectedPost = $"{item.vedizaRowId}";
        (screen.tContextMenu.Active, screen.tRepostMenu.Active) = (menu == screen.tContextMenu, menu == screen.tRepostMenu);
        return menu.Children;
    }
}
