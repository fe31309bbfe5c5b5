/*
 * Builds the feed popup and moves the player between its five pages, one of which is shown at a
 * time. Created sets everything up in a fixed order: the pages and their elements, then the
 * composer and the profile editor that sit on two of them, then the first page and the profile's
 * texts. Every change of page goes through Switch, which keeps CurrentView in step with what is
 * visible. ViewBeforePost holds the page that the composer returns to, so it has to be saved
 * before Switch overwrites CurrentView. The lists, the replies and the editor do their own loading
 * when a Show method calls them.
 */
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>The feed in one popup with five pages, of which one is shown at a time.</summary>
[PopupTemplate("Vedizav2", Layer = "Foreground")]
public sealed partial class VedizaView : SceneComponent
{
    public const string FeedPage = "VedizaFeed", ProfilePage = "VedizaProfile",
        EditProfilePage = "VedizaEditProfile", CommentsPage = "VedizaComments", PostPage = "VedizaPost";

    private const int HeaderSide = 1500, ProfileSide = 256;
    private const string NoPostToAnswer = "No vedizaId set for reply";

    /// <summary>
    /// Filled once by AddElements, with the page constants as keys. Feed, Profile, Comments,
    /// Composer and Editor read from it and throw if they are used earlier.
    /// </summary>
    private readonly Dictionary<string, UiElement> pages = [];

    /// <summary>
    /// Set at the start of Created, so it already points to this popup while its elements are still
    /// being built. It can be null, and callers have to check.
    /// </summary>
    public static VedizaView? instance { get => field.OrNone(); private set; }

    /// <summary>
    /// The start value needn't be one of the five pages: Switch looks up the page to hide with
    /// TryGetValue and hides nothing if there is none.
    /// </summary>
    public string CurrentView { get; private set; } = VedizaMessages.YourVedizaTab;

    /// <summary>Where the composer and the comments lead back to.</summary>
    public string ViewBeforePost { get; set; } = "";

    /// <summary>
    /// From here on, "null!" only quiets the compiler: these elements are null until AddElements
    /// has run.
    /// </summary>
    public UiElement Navbar { get; private set; } = null!;
    public UiButton PostBtn { get; private set; } = null!;
    public UiButton FeedBtn { get; private set; } = null!;
    public UiButton ProfileBtn { get; private set; } = null!;
    public UiButton EditProfileBtn { get; private set; } = null!;

    /// <summary>Posts and replies of the player.</summary>
    public UiChoice ProfileTabs { get; private set; } = null!;

    public UiImage PlayerProfileImage { get; private set; } = null!;
    public UiImage PlayerPostPfp { get; private set; } = null!;
    public UiImage ProfileHeader { get; private set; } = null!;
    public VedizaAdapterv2 VedizaProfileList { get; private set; } = null!;
    public VedizaAdapterv2 VedizaFeedList { get; private set; } = null!;
    public VedizaAdapterv2 VedizaCommentsList { get; private set; } = null!;
    public VedizaReplies Replies { get; private set; } = null!;
    public UiText DisplayName { get; private set; } = null!;
    public UiText Username { get; private set; } = null!;
    public UiText Link { get; private set; } = null!;
    public UiText Joined { get; private set; } = null!;
    public UiText Location { get; private set; } = null!;
    public UiText Followers { get; private set; } = null!;
    public UiText Following { get; private set; } = null!;
    public UiText Bio { get; private set; } = null!;
    public UiElement VerifiedBadge { get; private set; } = null!;
    public UiInput VedizaInputField { get; private set; } = null!;
    public UiElement LoadingCanvas { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    public UiElement Feed => pages[FeedPage];
    public UiElement Profile => pages[ProfilePage];
    public UiElement Comments => pages[CommentsPage];
    public UiElement Composer => pages[PostPage];
    public UiElement Editor => pages[EditProfilePage];

    /// <summary>
    /// Reads the player's state anew on each call and writes it into the elements, so a change to
    /// the profile shows only after another call. Created and ShowProfile make one.
    /// </summary>
    public void RefreshProfile()
    {
        var state = JsonNode.Parse(PlayerStateJsonBuilder.BuildPlayerStateJson())!.AsObject();
        (DisplayName.Text, Username.Text, Bio.Text) = (Told("vedizaDisplay"), Told("vedizaUsername"), Told("vedizaBio"));
        (VerifiedBadge.Active, Bio.Active) = (Told("VedizaVerified") == "Verified", Bio.Text != "");
        // A missing or unreadable count becomes 0.
        Followers.Text = NumberFormatter.FormatNumber(float.TryParse(Told("followerCountWithBots"), out var followers) ? followers : 0, 1);
        Following.Text = NumberFormatter.FormatNumber(1, 1);
        Link.Text = FeedProfile.Website;
        (Location.Text, Location.Active) = (Attributes.vedizaLocation, !string.IsNullOrEmpty(Attributes.vedizaLocation));
        // Without a stored date the text falls back to January of the calendar's first year.
        Joined.Text = "Joined " + (Told("DateJoinedVediza") is { Length: > 0 } date ? date : "January " + GameCalendar.FirstYear);
        // One picture file serves two places: the profile page and the composer.
        var file = ImageController.PathOf("Vediza/profile.png");
        ImageController.LoadImageSprite(file, ProfileSide, PlayerProfileImage);
        ImageController.LoadImageSprite(file, ProfileSide, PlayerPostPfp);
        // Without a banner of the player's own the header keeps the image it has.
        if (FeedProfile.OwnBanner is { } header)
            ImageController.LoadImageSprite(header, HeaderSide, ProfileHeader);

        // A member that is missing or null in the JSON gives an empty text, which the lines above
        // rely on: an empty bio, for example, hides its element.
        string Told(string member) => state[member]?.ToString() ?? "";
    }

    /// <summary>
    /// Does nothing when the feed is already shown, so pressing the button again doesn't load the
    /// list anew.
    /// </summary>
    public void ShowFeed()
    {
        if (CurrentView == FeedPage)
            return;
        Switch(FeedPage);
        VedizaFeedList.RetrieveDataAndUpdate(false);
    }

    /// <summary>
    /// Opens on the posts tab even if the replies were shown last, because OnProfilePostsBtnClick
    /// sets the tab back to 0.
    /// </summary>
    public void ShowProfile()
    {
        if (CurrentView == ProfilePage)
            return;
        Switch(ProfilePage);
        RefreshProfile();
        OnProfilePostsBtnClick();
    }

    public void ShowEditProfile()
    {
        if (CurrentView == EditProfilePage)
            return;
        Switch(EditProfilePage);
        ProfileEditor.OnOpen();
    }

    /// <summary>
    /// Runs from ShowProfile as well as from the tabs. The Changed handler in AddElements calls
    /// this method, so the tab is set quietly to keep it from coming back here.
    /// </summary>
    public void OnProfilePostsBtnClick()
    {
        ProfileTabs.Set(0, quietly: true);
        VedizaProfileList.RetrieveDataAndUpdate(true);
    }

    public void OnProfileRepliesBtnClick()
    {
        ProfileTabs.Set(1, quietly: true);
        VedizaProfileList.FetchPlayerReplies();
    }

    /// <summary>
    /// PostBtn hangs on the popup itself and not on the navbar, so it has to be switched along with
    /// it.
    /// </summary>
    public void HideNavbar() => Navbar.Active = PostBtn.Active = false;
    public void ShowNavbar() => Navbar.Active = PostBtn.Active = true;

    /// <param name="model">The post itself, where the caller has it.</param>
    public void ShowVedizaComments(string? vedizaId, VedizaItemModelv2? model, bool changeViewBefore)
    {
        // Has to come before Switch, which overwrites CurrentView. With false the older way back
        // stays: from the feed into one thread and on to another, it still names the feed.
        if (changeViewBefore)
            ViewBeforePost = CurrentView;
        Switch(CommentsPage);
        SetReplyToVedizaId(vedizaId);
        // Without a model only the id and the list of comments are set; Replies isn't told to open
        // a post.
        if (model is not null)
            Replies.OnOpenCalled(model);
        VedizaCommentsList.FetchCommentsForPost(vedizaId ?? "");
    }

    public void SetReplyToVedizaId(string? vedizaId)
    {
        if (string.IsNullOrEmpty(vedizaId))
            Log.Error(NoPostToAnswer);
        else
            Replies.ReplyToVedizaId = vedizaId;
    }

    public void ShowPost()
    {
        // Saved before Switch changes CurrentView: opened from VedizaProfile, the composer closes
        // to VedizaProfile.
        ViewBeforePost = CurrentView;
        Switch(PostPage);
        // Each opening starts with an empty field; a draft left by closing isn't kept.
        VedizaInputField.Text = "";
        OpenComposer();
    }

    /// <summary>
    /// Needs ViewBeforePost to name one of the five pages. Its initial empty text isn't a key, and
    /// Switch would throw.
    /// </summary>
    public void ClosePost() => Switch(ViewBeforePost);

    /// <summary>Keeps the text as it was typed. No service hears of it.</summary>
    public void Post()
    {
        // The post is stored before the lists reload below, so that they can find it.
        VedizaMessages.newPlayerPost("Player", VedizaInputField.Text, true, VedizaInputField.Text);
        ClosePost();
        foreach (var list in (VedizaAdapterv2[])[VedizaFeedList, VedizaProfileList])
        {
            // Comes after ClosePost, when the page returned to is active again; a list that isn't
            // shown is left alone.
            if (list.IsShown)
                list.RetrieveDataAndUpdate(true);
        }
    }

    public void PostReply()
    {
        if (string.IsNullOrEmpty(Replies.ReplyToVedizaId))
            Log.Error(NoPostToAnswer);
        else
            Replies.PostReply();
    }

    /// <summary>A turn that waits for it goes on.</summary>
    public void CloseVediza() => Shell.Leave(this);

    /// <summary>
    /// The order matters: AddComposer and AddProfileEditor need the pages from AddElements, and
    /// RefreshProfile writes into its texts and images.
    /// </summary>
    protected override void Created()
    {
        instance = this;
        VedizaMessages.newMessages = 0;
        AddElements();
        AddComposer();
        AddProfileEditor();
        LoadingCanvas.Active = true;
        Switch(FeedPage);
        RefreshProfile();
        LoadingCanvas.Active = false;
    }

    private void AddElements()
    {
        // The pages come first because nearly all that follows takes one of them as its parent.
        // Each starts hidden until Switch shows it.
        foreach (var page in (string[])[FeedPage, ProfilePage, EditProfilePage, CommentsPage, PostPage])
            pages[page] = new UiElement(page, Object) { Active = false };
        UiText Text(string name) => new(name, Profile);
        (DisplayName, Username, Link, Joined) = (Text(nameof(DisplayName)), Text(nameof(Username)), Text(nameof(Link)), Text(nameof(Joined)));
        (Location, Followers, Following, Bio) = (Text(nameof(Location)), Text(nameof(Followers)), Text(nameof(Following)), Text(nameof(Bio)));
        VerifiedBadge = new UiElement(nameof(VerifiedBadge), Profile);
        (ProfileHeader, PlayerProfileImage) = (new(nameof(ProfileHeader), Profile), new(nameof(PlayerProfileImage), Profile));
        ProfileTabs = new UiChoice(nameof(ProfileTabs), Profile) { Options = ["Posts", "Replies"] };
        // The index follows the order of Options: 0 for posts, 1 for replies.
        ProfileTabs.Changed.Add(tab =>
        {
            if (tab == 0)
                OnProfilePostsBtnClick();
            else
                OnProfileRepliesBtnClick();
        });
        EditProfileBtn = Profile.AddButton(nameof(EditProfileBtn), "Edit profile", ShowEditProfile);
        PlayerPostPfp = new UiImage(nameof(PlayerPostPfp), Composer);
        VedizaInputField = new UiInput(nameof(VedizaInputField), Composer) { Placeholder = "What's happening?" };
        Navbar = new UiElement(nameof(Navbar), Object);
        FeedBtn = Navbar.AddButton(nameof(FeedBtn), "Feed", ShowFeed);
        ProfileBtn = Navbar.AddButton(nameof(ProfileBtn), "Profile", ShowProfile);
        PostBtn = Object.AddButton(nameof(PostBtn), "New post", ShowPost);
        // One button serves all five pages; GoBack decides by CurrentView what it does.
        Back = Object.AddButton(nameof(Back), "", GoBack);
        LoadingCanvas = new UiElement(nameof(LoadingCanvas), Object) { Active = false };
        Replies = Comments.Add<VedizaReplies>();
        VedizaFeedList = new VedizaAdapterv2(nameof(VedizaFeedList), Feed);
        VedizaProfileList = new VedizaAdapterv2(nameof(VedizaProfileList), Profile);
        VedizaCommentsList = new VedizaAdapterv2(nameof(VedizaCommentsList), Comments);
    }

    /// <summary>
    /// Hides before it shows, so switching to the current page leaves it visible. An unknown name
    /// throws at the second lookup, after the old page has been hidden and with CurrentView
    /// unchanged.
    /// </summary>
    private void Switch(string page)
    {
        if (pages.TryGetValue(CurrentView, out var before))
            before.Active = false;
        pages[page].Active = true;
        CurrentView = page;
    }

    /// <summary>
    /// Each page has its own way back: the comments leave it to Replies, the editor returns to a
    /// refreshed profile, and the feed and the profile close the popup.
    /// </summary>
    private void GoBack()
    {
        if (CurrentView == PostPage)
            ClosePost();
        else if (CurrentView == CommentsPage)
            Replies.GoBack();
        else if (CurrentView == EditProfilePage)
            ShowProfile();
        else
            CloseVediza();
    }
}
