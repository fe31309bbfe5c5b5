/*
 * Keeps the page that is shown and works out the flags, the title and the blank state from it.
 * SetPage changes the page: it first closes what belongs to the page being left, then tells the
 * view. Going home or to the profile drops a running load, clears busy and forgets the collection
 * before SetPage, and loads last. Commands that could lose unsaved profile changes go through
 * LeaveOnlineProfile, so their action may run later than the press. Refresh and GoBack test what
 * lies in front first.
 */
namespace KEL;

/// <summary>The pages, and the ways between them.</summary>
public sealed partial class ZorezOruziViewModel
{
    /// <summary>
    /// Home stands first and is therefore the default of a Page field, so the constructor can load
    /// the home without calling SetPage.
    /// </summary>
    private enum Page { Home, Collection, Section, Track, Profile, OnlineProfile }

    private Page page;

    /// <summary>The home is read anew when the player comes back to it.</summary>
    private bool mayHavePublished;

    /// <summary>Whose tracks the collection page shows, where it shows an artist.</summary>
    private string? publicArtist;

    public bool IsHome => page == Page.Home;
    public bool IsCollection => page == Page.Collection;
    public bool IsSection => page == Page.Section;
    public bool IsTrack => page == Page.Track;
    public bool IsProfile => page == Page.Profile;
    public bool IsOnlineProfile => page == Page.OnlineProfile;

    /// <summary>The collection page shows tracks, not an artist.</summary>
    public bool ShowsCollection => IsCollection && !IsPublicArtist;
    /// <summary>
    /// A null or empty artist means the collection page shows tracks; ShowsCollection is then true
    /// instead.
    /// </summary>
    public bool IsPublicArtist => IsCollection && !string.IsNullOrEmpty(publicArtist);

    /// <summary>Where the pages were scrolled to when the player left them.</summary>
    public double HomeScrollOffset { get; set => SetProperty(ref field, value); }
    /// <summary>
    /// BeginSection puts this back to 0 when another section is opened, but keeps it when the same
    /// one is read again.
    /// </summary>
    public double SectionScrollOffset { get; set => SetProperty(ref field, value); }
    public double CollectionScrollOffset { get; set => SetProperty(ref field, value); }

    /// <summary>The page has only its message: nothing is there, or nothing could be read.</summary>
    public bool IsBlank => !busy && Message != "" && page switch
    {
        Page.Home => !HasHome,
        Page.Section => SectionCollections.Count + DiscoverySectionArtists.Count + DiscoverySectionTracks.Count == 0,
        Page.Collection => IsPublicArtist ? PublicArtistCatalog is null : CollectionTracks.Count == 0,
        Page.Track => TrackDetail is null,
        _ => false,
    };

    /// <summary>
    /// On a track page without its recording, Refresh repeats the whole visit, hence the other
    /// wording.
    /// </summary>
    public string BlankPress => IsTrack ? "Try again" : "Refresh";

    /// <summary>The game's own page of the platform: what it has played of the player's songs.</summary>
    public DelegateCommand FiguresCommand => field ??= new(Show.ShowZorezOruzi);

    /// <summary>
    /// Blocked while busy; SetBusy raises the change for this command. Profile and Back stay usable
    /// during a load, because they cancel it themselves.
    /// </summary>
    public DelegateCommand HomeCommand => field ??= new(() => LeaveOnlineProfile(GoHome), () => !busy);
    public DelegateCommand ProfileCommand => field ??= new(() => LeaveOnlineProfile(GoToProfile));
    public DelegateCommand BackCommand => field ??= new(GoBack);
    public DelegateCommand RefreshCommand => field ??= new(Refresh, () => !busy);
    public DelegateCommand LoadMoreCommand => field ??= new(() => LoadCollection(isNew: false), () => CanLoadMore);
    public DelegateCommand CreateCommand => field ??= new(() => LeaveOnlineProfile(Publish));
    public DelegateCommand SampleCommand => field ??= new(() => LeaveOnlineProfile(MakeSample));

    /// <summary>The page's state, by which others find out what else has changed with it.</summary>
    private void SetPage(Page next)
    {
        // These three run while page still holds the old value. Opening a track from a track
        // doesn't close the old one here, so Open calls CloseTrack itself.
        if (next != Page.Track)
            CloseTrack();
        if (next != Page.OnlineProfile)
            CloseEditor();
        if (next != Page.Collection)
            ClearPublicArtist();
        // Must come before the notifications, since the flags and the title are read from it when
        // the view asks again.
        page = next;
        DiscoverySectionChanged();
        BrowseChanged();
        // These properties have no setter that could raise a change, so one that newly depends on
        // the page has to be announced too.
        OnPropertiesChanged(nameof(IsTrack), nameof(IsOnlineProfile), nameof(IsHome), nameof(HasMessage), nameof(IsProfile), nameof(IsCollection), nameof(IsPublicArtist), nameof(ShowsCollection), nameof(Title), nameof(IsBlank), nameof(BlankPress));
    }

    /// <summary>What stands over the page.</summary>
    public string Title => IsActivityOpen ? "Activity" : page switch
    {
        Page.Section => SectionTitle,
        Page.Collection => CollectionTitle,
        Page.Profile or Page.OnlineProfile => "Your profile",
        Page.Track => TrackDetail?.Title ?? opened.Track.title ?? "",
        _ => "Zorez Oruzi",
    };

    /// <summary>Shows a page as it was left. Covers that were still on their way then are fetched.</summary>
    private void ReturnTo(Page left)
    {
        // Comes first because IsHome and IsSection below read the new page.
        SetPage(left);
        if (IsHome || IsSection)
            RestoreCardArtwork();
        RestoreCollectionHeroCover();
        // The home is kept as it was unless it has nothing to show or the song picker was opened
        // from here.
        if (IsHome && (!HasHome || mayHavePublished))
            LoadHome();
    }

    private void GoHome()
    {
        InvalidateBrowse();
        ForgetCollection();
        // An answer that is no longer wanted returns before it clears busy, so whoever drops the
        // load has to clear it.
        SetBusy(false);
        SetPage(Page.Home);
        LoadHome();
    }

    private void GoToProfile()
    {
        InvalidateBrowse();
        ForgetCollection();
        ForgetPublicCatalog();
        SetBusy(false);
        SetMessage("");
        SetPage(Page.Profile);
        LoadOwnArtistCatalog();
    }

    private void GoBack()
    {
        // The order is from the top layer down: activity, report, track, picture editor, profile
        // editor, then the page itself. With both editors open, one press cancels just the
        // pictures.
        if (Activity.IsOpen)
            Activity.CloseCommand.Execute();
        else if (IsReportVisible)
            CloseReport();
        else if (IsTrack)
            BackFromTrack();
        else if (IsOnlineProfile && OnlineProfile is { IsImageEditor: true } pictures)
            pictures.CancelImageCommand.Execute();
        else if (IsOnlineProfile && OnlineProfile is { IsEditing: true } editor)
            editor.CancelEditCommand.Execute();
        else if (IsOnlineProfile)
            ProfileCommand.Execute();
        else if (IsHome || careerDisc > 0 || (!HasHome && IsProfile))
            Close();
        else
            BackFromBrowse();
    }

    private void Refresh()
    {
        if (Activity.IsOpen)
            Activity.RefreshCommand.Execute();
        else if (string.IsNullOrEmpty(uid))
            Connect();
        else if (IsTrack && TrackDetail is null)
            Open(opened.Track, opened.Visit);
        else if (IsTrack)
            TrackDetail!.RefreshCommand.Execute();
        else if (IsOnlineProfile)
            OnlineProfile?.RefreshCommand.Execute();
        else if (IsDiscoverySection)
            RefreshDiscoverySection();
        else if (IsSection)
            OpenSection(sectionId, sectionPath, SectionTitle, SectionDescription);
        else if (IsProfile)
            LoadOwnArtistCatalog();
        else if (IsPublicArtist)
            OpenArtist(publicArtist);
        else if (IsCollection && careerDisc > 0)
            LoadCareerRelease();
        else if (IsCollection)
            LoadCollection(isNew: true);
        else
            LoadHome();
    }

    private void Publish()
    {
        if (!Alive() || ZorezOruziGuestRecoveryRuntime.BlocksWrites)
            return;
        // Set when the picker opens, not when a song is published, so the home is read again even
        // after the player cancels.
        mayHavePublished = true;
        main?.ShowPublishSongPicker();
    }

    private void MakeSample()
    {
        if (Alive())
            main?.ShowSampleCreationDialog(-1, "", "", 0);
    }

    private void Close()
    {
        InvalidateBrowse();
        SetBusy(false);
        Shell.Leave(this);
    }

    /// <summary>Unsaved changes of the player's profile are asked for first.</summary>
    private void LeaveOnlineProfile(Action next)
    {
        // RequestLeave gets the way out as an action and decides when it runs. What was checked
        // before the call can be outdated by then, so such actions check it again inside.
        if (IsOnlineProfile && OnlineProfile is { } editor)
            editor.RequestLeave(next);
        else
            next();
    }
}
