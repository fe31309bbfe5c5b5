/*
 * Builds the older popup and carries out what its buttons and menus ask for. Created adds the
 * elements, fills the profile and loads the list; later actions change the stored feed, and those
 * that alter the list call vedizaUpdate to show the result. Menu entries don't know their post: a
 * row's command first puts its id into SelectedPost, and the entry reads it back through Selected.
 * The tab in front is kept in UIMaster.VedizaView, from which both the list and the tab marks take
 * it.
 */
namespace KEL;

/// <summary>The older feed, in one popup: the player's profile above two lists, and what can be done with a post.</summary>
[PopupTemplate("VedizaUI", Layer = "Foreground")]
public sealed partial class VedizaMessages : SceneComponent
{
    public const string YourVedizaTab = "Your Vediza", VedizaFeedTab = "Vediza Feed";

    private const int HeaderSide = 1500, ProfileSide = 256;
    private const string Verified = " <sprite=0>";

    /// <summary>
    /// Created assigns this with ??=, which goes through the getter: a new screen takes over only
    /// when OrNone yields null.
    /// </summary>
    public static VedizaMessages? instance { get => field.OrNone(); private set; }

    /// <summary>
    /// The choice of tab is static and would outlast the popup, so it is put back for the next
    /// opening.
    /// </summary>
    static partial void LeaveScreen() => UIMaster.VedizaView = VedizaFeedTab;

    /// <summary>
    /// Through isSeen the caller learns whether a screen was there to take the post. The item gets
    /// no row id, so that stays 0, and it lasts only until the next vedizaUpdate, which reads the
    /// list anew from the feed.
    /// </summary>
    static partial void ShowAtOnce(VedizaEvents post, ref bool isSeen)
    {
        isSeen = instance is not null;
        instance?.VedizaFeedList.OnDataRetrieved([new()
        {
            vedizaMessage = post.vedizaMessage ?? "", vedizaUser = "@VedizaUser", vedizaType = post.vedizaType ?? ""
        }]);
    }

    public UiText BandName { get; private set; } = null!;
    public UiText ChatterUsername { get; private set; } = null!;
    public UiText Followers { get; private set; } = null!;
    public UiText VedizaDisplayName { get; private set; } = null!;
    public UiText VedizaBio { get; private set; } = null!;
    public UiImage ProfileHeader { get; private set; } = null!;
    public UiImage ProfilePhoto { get; private set; } = null!;

    /// <summary>The row of the post whose menu was opened last.</summary>
    public string SelectedPost { get; set; } = "";

    public VedizaAdapter VedizaFeedList { get; private set; } = null!;

    /// <summary>Its entries: delete, pin, close, unpin, report, block.</summary>
    public UiElement tContextMenu { get; private set; } = null!;

    /// <summary>Its entries: repost, and take it back.</summary>
    public UiElement tRepostMenu { get; private set; } = null!;

    /// <summary>The player's own posts, and everybody else's.</summary>
    public UiChoice Tabs { get; private set; } = null!;

    /// <summary>How many posts the list held when it was shown last.</summary>
    public int vedizaFeedMessages { get; set; }

    public UiText vedizaFeedMessagesText { get; private set; } = null!;
    public UiElement vedizaFeedNotifications { get; private set; } = null!;
    public UiButton Write { get; private set; } = null!;
    public UiButton EditProfile { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// "17" gives 17; the empty text from before any menu was opened gives 0.
    /// </summary>
    private int Selected => int.TryParse(SelectedPost, out var id) ? id : 0;

    /// <summary>Marks the tab in front.</summary>
    public void getTabColors() => Tabs.Set(UIMaster.VedizaView == YourVedizaTab ? 0 : 1, quietly: true);

    /// <summary>Its texts are light on dark, or dark on light.</summary>
    public void DarkModeLayout()
    {
        var (first, second, bio) = UIMaster.VedizaDarkmode ? ("#FFFFFF", "#CDCDCD", "#007EFF") : ("#0C0C0C", "#575757", "#161C54");
        (BandName.Color, Followers.Color, ChatterUsername.Color, VedizaBio.Color) = (Colour(first), Colour(first), Colour(second), Colour(bio));

        static Rgba Colour(string text) => MainViewModel.ParseHexColor(text);
    }

    public void RefreshProfile()
    {
        DarkModeLayout();
        VedizaDisplayName.Text = GameManager.bandName + (UIMaster.VedizaVerified ? Verified : "");
        ChatterUsername.Text = Attributes.vedizaUsername;
        // A blank bio is replaced for display only; Attributes.vedizaBio isn't written, so each
        // refresh may make up another one.
        VedizaBio.Text = string.IsNullOrWhiteSpace(Attributes.vedizaBio) ? MadeUpBio() : Attributes.vedizaBio;
        // Without a banner of the player's own, the header keeps the picture it has.
        if (FeedProfile.OwnBanner is { } header)
            ImageController.LoadImage(header, HeaderSide, ProfileHeader);
        ImageController.LoadImage(ImageController.PathOf("Vediza/profile.png"), ProfileSide, ProfilePhoto);
    }

    public void PinPost()
    {
        Feed.Pin(Selected);
        Log.Info("post pinned" + SelectedPost);
        VedizaFeedList.vedizaUpdate();
    }

    /// <summary>
    /// Feed.Unpin takes no id, so the chosen post plays no part; Change is used for the refresh
    /// that follows.
    /// </summary>
    public void UnpinPost() => Change(_ => Feed.Unpin());

    public void ReportPost()
    {
        // Does nothing when the id no longer fits a post. The list isn't read again, as only a
        // message tells of the report.
        if (Feed.Find(Selected) is not { } post)
            return;
        if (post.isReported)
        {
            UIMaster.ShowPopupNoPause("Already reported", "You've already reported this post.");
            return;
        }
        Feed.Report(post.rowid);
        UIMaster.ShowPopupNoPause("Post reported", "You reported this post.");
    }

    public void BlockUser()
    {
        // Matches only a post that is found and has an author, since blocking goes by the name and
        // not by the post. The list is read again afterwards to follow the change.
        if (Feed.Find(Selected) is not { vedizaUser: { } author })
            return;
        Feed.Block(author);
        UIMaster.ShowPopupNoPause("User Blocked", "You blocked posts from " + author);
        VedizaFeedList.vedizaUpdate();
    }

    /// <summary>
    /// Ends on the player's own tab, whose Show also refreshes the list. UndoRepost refreshes too,
    /// but stays on the tab in front.
    /// </summary>
    public void Repost()
    {
        Feed.Repost(Selected);
        YourVediza();
    }

    public void UndoRepost() => Change(Feed.UndoRepost);
    public void DeletePost() => Change(Feed.Delete);
    public void YourVediza() => Show(YourVedizaTab);
    public void VedizaFeed() => Show(VedizaFeedTab);
    public void ShowVedizaPost() => UIMaster.ShowVedizaPost();
    public void ShowEditProifle() => UIMaster.ShowVedizaEditProfile();

    protected override void Created()
    {
        instance ??= this;
        newMessages = 0;
        // Must come before the lines below, which write to elements that are null until then.
        AddElements();
        BandName.Text = GameManager.bandName + (UIMaster.VedizaVerified ? Verified : "");
        Followers.Text = ShortNumber.Audience(Attributes.FollowersWithBots);
        getTabColors();
        RefreshProfile();
        GoalsManager.MarkGoalAsCompleted("BrowseVediza");
        // vedizaFeedMessages is still 0 in a new screen, so this first fill sets the count without
        // pointing out new posts.
        VedizaFeedList.vedizaUpdate();
    }

    private void AddElements()
    {
        UiText Text(string name) => new(name, Object);
        (BandName, ChatterUsername, Followers) = (Text(nameof(BandName)), Text(nameof(ChatterUsername)), Text(nameof(Followers)));
        (VedizaDisplayName, VedizaBio) = (Text(nameof(VedizaDisplayName)), Text(nameof(VedizaBio)));
        (ProfileHeader, ProfilePhoto) = (new(nameof(ProfileHeader), Object), new(nameof(ProfilePhoto), Object));
        vedizaFeedNotifications = new UiElement(nameof(vedizaFeedNotifications), Object) { Active = false };
        vedizaFeedMessagesText = new UiText(nameof(vedizaFeedMessagesText), vedizaFeedNotifications);
        Tabs = new UiChoice(nameof(Tabs), Object) { Options = [YourVedizaTab, VedizaFeedTab] };
        // Show ends in getTabColors, which sets the same choice again; it does so quietly to keep
        // this handler from being run for it.
        Tabs.Changed.Add(tab => Show(Tabs.Options[tab]));
        Write = Object.AddButton(nameof(Write), "New post", ShowVedizaPost);
        EditProfile = Object.AddButton(nameof(EditProfile), "Edit profile", ShowEditProifle);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        // VedizaAdapter reaches the entries by position, so their order matters: Delete is 0, Pin
        // 1, Close 2, Unpin 3, Report 4 and Block 5. The repost menu relies on its order in the
        // same way.
        tContextMenu = new UiElement(nameof(tContextMenu), Object) { Active = false };
        AddEntry(tContextMenu, "Delete", DeletePost);
        AddEntry(tContextMenu, "Pin", PinPost);
        AddEntry(tContextMenu, "Close", () => { });
        AddEntry(tContextMenu, "Unpin", UnpinPost);
        AddEntry(tContextMenu, "Report", ReportPost);
        AddEntry(tContextMenu, "Block", BlockUser);
        tRepostMenu = new UiElement(nameof(tRepostMenu), Object) { Active = false };
        AddEntry(tRepostMenu, "Repost", Repost);
        AddEntry(tRepostMenu, "Undo repost", UndoRepost);
        VedizaFeedList = new VedizaAdapter(Object);
    }

    private static void AddEntry(UiElement menu, string text, Action act) => menu.AddButton(text, text, () =>
    {
        // Hiding comes first, so the menu is gone before the action opens a popup or reloads the
        // list. It is also all that "Close" needs, whose own action is empty.
        menu.Active = false;
        act();
    });

    private void Show(string tab)
    {
        // Stored before the refresh, because vedizaUpdate chooses the posts by this value.
        UIMaster.VedizaView = tab;
        VedizaFeedList.vedizaUpdate();
        getTabColors();
    }

    private void Change(Action<int> change)
    {
        change(Selected);
        VedizaFeedList.vedizaUpdate();
    }

    /// <summary>About the latest record; it is shown and not kept.</summary>
    private static string MadeUpBio()
    {
        // Without a record there is nothing to speak of, and the bio stays empty.
        if (FeedProfile.LatestRecord is not { } title)
            return "";
        var tag = "#" + Dense(title);
        // For the tag "#NightDrive", a drawn "Hear [#TitleCaps]" becomes "Hear #NIGHTDRIVE". The
        // closing bracket keeps the first replacement from touching the second mark. If no text is
        // drawn, the result is "#NightDrive available now".
        return Draw("Vediza Bio")?.eventText is { } text
            ? text.Replace("[#Title]", tag).Replace("[#TitleCaps]", tag.ToUpperInvariant()) : tag + " available now";
    }
}
