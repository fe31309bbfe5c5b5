/*
 * Runs the video platform's popup and switches between its feed, the player's channel and the
 * editor. `Created` builds all three and opens the channel; from then on each button prepares its
 * view and ends in `ShowOnly`, which shows that one and hides the others. `hasComeToFilm` decides
 * whether the close button leaves the platform from the editor or returns to the channel.
 * `VideoChannel` reloads its pictures, totals and videos each time it is opened.
 */
namespace KEL;

/// <summary>The video platform: the feed, the player's channel, and the editor in which videos are ordered.</summary>
[PopupTemplate("DuvAvozi")]
public sealed class YoutubeUI : SceneComponent
{
    /// <summary>
    /// `VideoFeed` compares these texts literally, so a changed one would be searched for as a tag.
    /// The first is the tile that starts switched on.
    /// </summary>
    private static readonly string[] fixedTiles = ["All", "Recently Uploaded", "Lyric Videos", "Music", "Reaction Videos"];

    /// <summary>Who came for the editor alone leaves from it.</summary>
    private bool hasComeToFilm;

    public static YoutubeUI? instance { get => field.OrNone(); private set; }

    /// <summary>Of the three views one is shown.</summary>
    public UiElement DuvAvoziHome { get; private set; } = null!;

    public VideoChannel DuvAvoziChannel { get; private set; } = null!;
    public EditVideo EditVideoUI { get; private set; } = null!;

    public SongsAdapter FeedOSA { get; private set; } = null!;

    /// <summary>A toggle for each filter of the feed.</summary>
    public UiElement TileView { get; private set; } = null!;

    /// <summary>On is the dark look. The app remembers it.</summary>
    public UiToggle Look { get; private set; } = null!;

    public UiButton Home { get; private set; } = null!;
    public UiButton Channel { get; private set; } = null!;
    public UiButton Upload { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void getTagsHome()
    {
        // The tiles are rebuilt on each visit, as the tags may have changed; the old ones go first
        // so none appears twice.
        foreach (var tile in TileView.Children)
            tile.DestroyNow();
        // Sorted by weeks since release, so tags of the newest videos come first, and a tag used
        // again keeps its earliest place.
        var tags = Db.Query<string>("SELECT Tags FROM musicvideos WHERE Player = true AND Tags <> '' ORDER BY Wks").SelectMany(VideoPlan.TagsIn).Distinct();
        foreach (var text in fixedTiles.Concat(tags))
            new UiToggle(text, TileView) { Text = text, Group = TileView, IsOn = text == fixedTiles[0] }.Clicked.Add(() => FeedOSA.callMusicVideosFilter(text));
    }

    public void ShowHome()
    {
        getTagsHome();
        // Loads the unfiltered feed, which agrees with the "All" tile that `getTagsHome` has just
        // switched on.
        FeedOSA.callMusicVideos();
        ShowOnly(DuvAvoziHome);
    }

    public void ShowYourChannel()
    {
        DuvAvoziChannel.openYoutube();
        ShowOnly(DuvAvoziChannel);
    }

    /// <summary>The kind of video is chosen above what the editor asks for.</summary>
    public void ShowUploadVideo() => ShowEditVideo(VideoPlan.MusicVideo);

    /// <param name="single">The one to film; without it the player chooses.</param>
    internal void BeginWithEditor(string single)
    {
        // Has to come before the flag is set: it ends in `ShowOnly`, which clears `hasComeToFilm`.
        FilmSingle(single);
        hasComeToFilm = true;
    }

    internal void FilmSingle(string single)
    {
        // The editor is reset first, or the reset would come after the song was selected.
        ShowUploadVideo();
        // A single that isn't offered for a music video is passed over, and the player chooses in
        // the open editor.
        if (VideoMaking.SongsForVideo(VideoPlan.MusicVideo).Contains(single))
            EditVideoUI.SongSelected(single);
    }

    public void ShowEditVideo(string videoType)
    {
        EditVideoUI.Reset(videoType);
        ShowOnly(EditVideoUI);
    }

    public void goBackButton()
    {
        // Goes back one step at a time: a choice open in the editor is cancelled first, and only
        // the next press leaves the editor. Who came just to film leaves the platform then, others
        // return to their channel. From the feed or the channel it leaves at once.
        if (EditVideoUI is { Active: true, Choice: not null })
            EditVideoUI.Canceled();
        else if (EditVideoUI.Active && !hasComeToFilm)
            ShowYourChannel();
        else
            Shell.Leave(this);
    }

    public void DarkMode()
    {
        // Takes the toggle's state after the press and saves it at once.
        GameManager.darkMode = Look.IsOn;
        GameManager.SaveSettings();
    }

    protected override void Created()
    {
        instance = this;
        DuvAvoziHome = new UiElement(nameof(DuvAvoziHome), Object);
        TileView = new UiElement(nameof(TileView), DuvAvoziHome);
        FeedOSA = new SongsAdapter(nameof(FeedOSA), DuvAvoziHome);
        DuvAvoziChannel = new VideoChannel(Object);
        EditVideoUI = new EditVideo(Object);
        // The stored look is set before the handler is attached, so building the toggle doesn't
        // save the settings.
        Look = new UiToggle(nameof(Look), Object) { IsOn = GameManager.darkMode };
        Look.Clicked.Add(DarkMode);
        Home = Object.AddButton(nameof(Home), "Home", ShowHome);
        Channel = Object.AddButton(nameof(Channel), "Your channel", ShowYourChannel);
        Upload = Object.AddButton(nameof(Upload), "Film a video", ShowUploadVideo);
        Close = Object.AddButton(nameof(Close), "", goBackButton);
        // Needs the views above to exist, since it loads the channel and sets the state of all
        // three.
        ShowYourChannel();
        StatsHooks.Tell(new VideosBrowsed());
    }

    private void ShowOnly(UiElement shown)
    {
        // The editor is opened and closed through `IsOpen`, so only the other two are switched by
        // `Active`.
        foreach (var view in (UiElement[])[DuvAvoziHome, DuvAvoziChannel])
            view.Active = view == shown;
        EditVideoUI.IsOpen = shown == EditVideoUI;
        // Any change of view ends the visit that was for filming alone, so `BeginWithEditor` sets
        // the flag afterwards.
        hasComeToFilm = false;
    }
}

/// <summary>The player's channel: its pictures, who follows it, and its videos.</summary>
public sealed class VideoChannel : UiElement
{
    public VideoChannel(SceneObject platform) : base("DuvAvoziChannel", platform)
    {
        MusicVideosOSA = new SongsAdapter(nameof(MusicVideosOSA), this);
        Subscribe = this.AddButton(nameof(Subscribe), "", changeSubscribed);
        // The lambda reads `ProfileHeader` when pressed, and by then the constructor has assigned
        // it.
        ProfileHeader = this.AddButton(nameof(ProfileHeader), "", () => Pick("DuvAvozi_Header", 1500, ProfileHeader!));
        ProfilePhoto = this.AddButton(nameof(ProfilePhoto), "", () => Pick("DuvAvozi_Profile", 256, ProfilePhoto!));
    }

    /// <summary>The newest first.</summary>
    public SongsAdapter MusicVideosOSA { get; }

    public string BandName => GameManager.bandName;

    /// <summary>A press changes the picture. It has none while the player has chosen none.</summary>
    public UiButton ProfileHeader { get; }

    public UiButton ProfilePhoto { get; }
    public string subscribersANDvideos { get; private set => Change(ref field, value); } = "";
    public string totalViews { get; private set => Change(ref field, value); } = "";

    /// <summary>Everybody's first subscriber may be themselves.</summary>
    public UiButton Subscribe { get; }

    public bool IsSubscribed { get; private set => Change(ref field, value); }

    /// <summary>
    /// Called before each showing of the channel, so the numbers are those of the moment it is
    /// opened.
    /// </summary>
    public void openYoutube()
    {
        ImageController.LoadImage(ImageController.PathOf("DuvAvozi/header.png"), 1500, ProfileHeader);
        ImageController.LoadImage(ImageController.PathOf("DuvAvozi/profile.png"), 256, ProfilePhoto);
        // SUM over no rows is null in SQL; COALESCE makes it 0 for a channel without videos.
        totalViews = Db.ExecuteScalar<long>("SELECT COALESCE(SUM(TotalViews), 0) FROM musicvideos WHERE Player = true")
            .ToString("N0") + " views";
        // Loads the list before `subscribeLayout`, which counts its entries.
        MusicVideosOSA.MusicVideos();
        subscribeLayout();
    }

    /// <summary>
    /// Only the flag is stored; `subscribeLayout` derives the button's text and the count from it.
    /// </summary>
    private void changeSubscribed()
    {
        Attributes.subscribed = !Attributes.subscribed;
        subscribeLayout();
    }

    private void subscribeLayout()
    {
        IsSubscribed = Attributes.subscribed;
        Subscribe.Text = IsSubscribed ? "SUBSCRIBED" : "SUBSCRIBE";
        // The player's own subscription is added for display only: 0 subscribers and a press give
        // "1 subscriber", and `Attributes.subscribers` stays 0.
        var (videos, subscribers) = (MusicVideosOSA.Videos.Count, Attributes.subscribers + (IsSubscribed ? 1 : 0));
        // The no-break space keeps the number of videos on one line with its word.
        subscribersANDvideos =
            $"{ShortNumber.Exact(subscribers)} {(subscribers == 1 ? "subscriber" : "subscribers")} • {videos}\u00A0{(videos == 1 ? "video" : "videos")}";
    }

    private static void Pick(string purpose, int side, UiImage shown)
    {
        (ImageController.CurrImage, ImageController.Save) = (purpose, true);
        // The picker learns what the picture is for from the static fields, so they are set first.
        ImageController.PickImage(side, shown);
    }
}
