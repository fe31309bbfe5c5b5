/*
 * Walks through the ZorezOruzi screen as a listener would, from the home to sections, collections,
 * tracks and artists and back, against a test platform whose content and failures each test can
 * change. Screen opens the view model at its first use, so whatever the first load should meet has
 * to be set up before that. Do runs a command and waits until the screen is no longer busy; Until
 * waits for things that arrive on their own, such as playback or comments.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class BrowsingTests : PlatformTest
{
    private ZorezOruziViewModel? screen;

    /// <summary>
    /// Opened on first use and then kept, so a test can change the platform or make the server fail
    /// before the home is loaded.
    /// </summary>
    private ZorezOruziViewModel Screen => screen ??= Open();

    public override void Dispose()
    {
        // Goes through the field, since the property would open a screen just to close it. The
        // screen is closed before the platform under it.
        screen?.Dispose();
        base.Dispose();
    }

    [Fact]
    public void The_home_leads_to_collections_sections_and_back()
    {
        Assert.Equal(["fresh-releases", "genres", "new-artists", "fan-favorites", "moods"], Screen.DiscoverySections.Select(row => row.Id));
        Assert.True(Screen.DiscoverySections[0] is { IsFeatured: true, Items.Count: > 2 });
        Assert.Equal((8, 8), (Screen.DiscoverySections[2].Artists.Count, Screen.DiscoverySections[3].Favorites.Count));

        Do(Screen.DiscoverySections[1].SeeAllCommand);
        Assert.Equal(("Genres", 3, ""), (Screen.Title, Screen.SectionCollections.Count, Screen.Message));
        Do(Screen.SectionCollections[0].OpenCommand);
        Assert.True(Screen is { IsCollection: true, Title: "Hip-hop", ShowShufflePlay: true, CollectionTracks.Count: > 5 });
        // Back undoes one step at a time: from the collection to the section it was opened from,
        // then home.
        Do(Screen.BackCommand);
        Assert.True(Screen is { IsSection: true, Title: "Genres" });
        Do(Screen.BackCommand);
        Assert.True(Screen.IsHome);
    }

    [Fact]
    public void Tracks_come_page_by_page_and_a_forgotten_place_begins_the_list_anew()
    {
        Do(Screen.DiscoverySections[0].Items.Single(card => card.Title == "New releases").OpenCommand);
        var first = Screen.CollectionTracks.Count;
        Assert.True(Screen.CanLoadMore);
        Do(Screen.LoadMoreCommand);
        Assert.True(Screen.CollectionTracks.Count > first);
        // The second page must not repeat tracks of the first.
        Assert.Distinct(Screen.CollectionTracks.Select(card => card.TrackId));

        Do(Screen.RefreshCommand);
        // The server forgets the place in the list once. The screen then loads the first page
        // again, without a message, so the count is back at its start.
        using (Server.Fail("GET /zorezoruzi/v2/collections/{id}/tracks", 410, times: 1))
            Do(Screen.LoadMoreCommand);
        Assert.Equal((first, ""), (Screen.CollectionTracks.Count, Screen.Message));

        Do(Screen.HomeCommand);
        Do(Screen.DiscoverySections[3].SeeAllCommand);
        // The home's eight, and the page after them.
        Assert.Equal(28, Screen.DiscoverySectionTracks.Count);
        // A refused cursor also starts the list anew, now with the server's own first page of 20
        // and without the home's eight.
        using (Server.Fail("GET /zorezoruzi/v2/sections/{id}", 400, "INVALID_CURSOR", times: 1))
            Do(Screen.LoadMoreDiscoveryCommand);
        Assert.Equal((20, true), (Screen.DiscoverySectionTracks.Count, Screen.CanLoadMoreDiscovery));
        // This failure lasts, so starting anew fails too. The 20 rows stay, and no more are
        // offered.
        using (Server.Fail("GET /zorezoruzi/v2/sections/{id}", 410))
            Do(Screen.LoadMoreDiscoveryCommand);
        Assert.Equal((20, false), (Screen.DiscoverySectionTracks.Count, Screen.CanLoadMoreDiscovery));
    }

    [Fact]
    public void A_server_without_collections_has_the_older_home()
    {
        // Has to come before the first use of Screen, which decides on the home it loads.
        Platform.HasCollections = false;
        Assert.Equal(("new-releases", 10), (Screen.Sections[0].CollectionId, Screen.Sections[0].Tracks.Count));
        Frames(5);
        Assert.Equal("rap", Screen.Sections.Single(shelf => shelf.CollectionId == "hip-hop").Artwork);
        Do(Screen.Sections[0].OpenCommand);
        // The first page has 20 tracks; the next one brings the rest of the platform's tracks and
        // ends the list.
        Assert.Equal((20, true), (Screen.CollectionTracks.Count, Screen.CanLoadMore));
        Do(Screen.LoadMoreCommand);
        Assert.Equal((Platform.Tracks.Count, false), (Screen.CollectionTracks.Count, Screen.CanLoadMore));
        Do(Screen.BackCommand);
        Assert.True(Screen is { IsHome: true, Sections.Count: > 3 });
    }

    [Fact]
    public void Of_what_the_server_lists_only_that_is_shown_which_makes_sense()
    {
        var releases = Platform.Tracks.DistinctBy(track => track.artist!.artist_id).Take(3).Select(Release).ToArray();
        // The second release now leads to another track than its own, so it must be left out.
        releases[1].navigation!.track_id = $"{Guid.NewGuid()}";
        Platform.Home = new
        {
            schema_version = 2,
            sections = new object?[]
            {
                new
                {
                    // One of these five entries survives: the others are null, a repeated id, an
                    // id with a space and an unknown item type. The second "genres" and the empty
                    // section are dropped as well.
                    section_id = "genres",
                    items = new object?[]
                    {
                        Collection("pop"), null, Collection("pop"), Collection("no way"), new { item_type = "video", collection_id = "video" }
                    }
                },
                new { section_id = "genres", items = new[] { Collection("rock") } }, new { section_id = "empty", items = Array.Empty<object>() }, null,
                new
                {
                    section_id = "fresh-releases",
                    release_layout = "two-up",
                    release_items = (object[])[.. releases, Collection("late")],
                    items = new[] { Collection("other") }
                },
            },
        };
        // Fresh releases come first although the server lists them last. Their cards are taken
        // from release_items, so "other" from items doesn't appear.
        Assert.Equal(["fresh-releases", "genres"], Screen.DiscoverySections.Select(row => row.Id));
        Assert.Equal([releases[0].title, releases[2].title, "late"], Screen.DiscoverySections[0].Items.Select(card => card.Title));
        Assert.Equal(["pop"], Screen.DiscoverySections[1].Items.Select(card => card.Title));
        Assert.False(Screen.DiscoverySections[1].ShowSeeAll);

        // Collections without sections or a layout are shown as one flat list.
        Platform.Home = new { schema_version = 2, collections = new[] { Collection("pop") } };
        Do(Screen.RefreshCommand);
        Assert.True(Screen is { ShowFlatCollections: true, Collections.Count: 1 });
        // A home that announces sections but brings none counts as a failed load, not as a flat
        // list.
        Platform.Home = new { schema_version = 2, home_layout = "sections", collections = new[] { Collection("pop") } };
        Do(Screen.RefreshCommand);
        Assert.Equal("Couldn’t load ZorezOruzi. Refresh to try again.", Screen.Message);
    }

    [Theory]
    [InlineData(401, "UNAUTHORIZED", "Your connection expired. Reopen ZorezOruzi to try again.")]
    [InlineData(429, "SLOW_DOWN", "ZorezOruzi is busy. Please wait a moment, then refresh.")]
    [InlineData(503, "ZOREZORUZI_DISABLED", "ZorezOruzi is unavailable right now.")]
    [InlineData(404, "NOT_FOUND", "This collection is no longer available. Go back and refresh.")]
    [InlineData(500, "OOPS", "Couldn’t load ZorezOruzi. Refresh to try again.")]
    public void Failures_are_told_and_a_busy_server_is_left_alone(int status, string code, string text)
    {
        // The failure is in place before Screen is first used, so it hits the opening load.
        using (Server.Fail("GET /zorezoruzi/v2/home", status, code, retryAfter: status == 429 ? "2" : null))
            Assert.Equal((text, true), (Screen.Message, Screen.IsBlank));
        Do(Screen.RefreshCommand);
        // The server answers again by now, so a refresh fills the screen. Only after a 429 is it
        // held back until the 2 of retryAfter have passed, which the 60 frames below see to.
        Assert.Equal(status == 429, Screen.IsBlank);
        Frames(60);
        Do(Screen.RefreshCommand);
        Assert.False(Screen.IsBlank);
    }

    [Theory]
    [InlineData("gone", "This recording isn’t available. Go back and refresh ZorezOruzi.")]
    [InlineData("silent", "This recording isn’t available. Go back and refresh ZorezOruzi.")]
    [InlineData("recorded anew", "This recording changed. Go back and select its current version.")]
    [InlineData("there", "")]
    public void A_track_is_read_again_before_it_opens(string now, string message)
    {
        Do(Screen.DiscoverySections[1].Items[0].OpenCommand);
        var card = Screen.CollectionTracks[1];
        // The track is changed after its card was loaded. The card still holds the old state, so
        // the change can only be noticed by asking the server again.
        var track = Platform[card.Title!];
        if (now == "gone")
            Platform.Remove(track);
        if (now == "silent")
            track.playback_available = false;
        if (now == "recorded anew")
            track.recording_version_id = $"{Guid.NewGuid()}";
        Do(card.DetailsCommand);
        // The track page opens even on failure, with the message in place of the details, so that
        // Back has somewhere to return from.
        Assert.Equal((true, message, message == ""), (Screen.IsTrack, Screen.Message, Screen.TrackDetail is not null));
        Do(Screen.BackCommand);
        Assert.True(Screen is { IsCollection: true, Title: "Hip-hop", TrackDetail: null, CollectionTracks.Count: > 5 });
    }

    [Fact]
    public void An_artist_is_opened_from_a_track_and_forgotten_on_the_way_home()
    {
        Do(Screen.DiscoverySections[3].Favorites[0].ArtistCommand);
        Assert.True(Screen.IsPublicArtist);
        Assert.Equal(Screen.DiscoverySections[3].Favorites[0].ArtistName, Screen.Title);
        // The picture arrives after the page itself, when the screen is no longer busy.
        Assert.True(Loop.RunUntil(() => Screen.PublicAvatar is not null, sleep: 1, frames: 3000));
        Do(Screen.BackCommand);
        Assert.True(Screen is { IsHome: true, PublicAvatar: null });
        // A collection that fails to load leaves a blank page and doesn't keep showing the home.
        using (Server.Fail("GET /zorezoruzi/v2/collections/{id}", 500))
            Do(Screen.DiscoverySections[1].Items[0].OpenCommand);
        Assert.True(Screen.IsBlank);
    }

    [Fact]
    public void New_releases_play_one_after_the_other()
    {
        Do(Screen.PlayNewReleasesCommand);
        Assert.True(Screen is { IsCollection: true, Title: "New releases" });
        Assert.True(Loop.RunUntil(() => SongRecordingService.Instance is { ContinuousPlaybackEnabled: true, CommunityTrack: not null, IsPlaying: true },
            sleep: 1, frames: 3000));

        // The page goes along with them, but never away from a comment that is being written.
        var service = SongRecordingService.Instance!;
        Do(Screen.MiniDetailsCommand);
        // Comments become editable some time after the track is shown, and a draft needs that.
        Until(() => Screen.TrackDetail is { Comments.CanEditDraft: true });
        var page = Screen.TrackDetail!;
        Loop.Call(() => page.Comments.Draft = "That bridge!");
        service.SkipZorezOruziTrack();
        // Waits for the next song to really play before checking that the page stayed, since an
        // earlier look would prove nothing.
        Until(() => service.IsPlaying && service.CommunityTrackId != page.TrackId);
        Frames(5);
        Assert.Equal((page, "That bridge!"), (Screen.TrackDetail, page.Comments.Draft));
        // With the draft gone nothing holds the page, and it catches up with the song being
        // played.
        Loop.Call(() => page.Comments.Draft = "");
        Until(() => Screen.TrackDetail?.TrackId == service.CommunityTrackId);

        // The older home has no shuffle playback, so the same command now ends in a message.
        Platform.HasCollections = false;
        Do(Screen.HomeCommand);
        Do(Screen.PlayNewReleasesCommand);
        Assert.Equal("Shuffle playback is unavailable. Choose a song to play.", Screen.Message);
    }

    [Fact]
    public void Somebody_else_sees_nothing_of_what_was_open()
    {
        Do(Screen.DiscoverySections[1].Items[0].OpenCommand);
        // Keeps a refresh of the first user's collection under way while the account changes.
        var late = Server.Trouble("GET /zorezoruzi/v2/collections/{id}", TroubleKind.Late);
        // Not through Do, which would wait for the very answer that is being held back.
        Loop.Call(() => Screen.RefreshCommand.Execute());
        Frames(3);
        var before = Uid;
        Loop.Call(() => Cloud.Accounts.SignOut());
        // Signing out leads to another uid, and the screen has to be home and idle under it
        // without the late answer.
        Assert.True(Loop.RunUntil(() => SignedCalls.CurrentUid is { } uid && uid != before && Screen is { IsBusy: false, IsHome: true },
            sleep: 1, frames: 3000));
        // The old answer may arrive now. It belongs to the former user and must not bring the
        // collection back.
        late.Dispose();
        Frames(5);
        Assert.True(Screen is { IsHome: true, CollectionTracks.Count: 0, DiscoverySections.Count: 5 });
    }

    private static object Collection(string id) => new { item_type = "collection", collection_id = id, title = id };

    /// <summary>
    /// A release whose navigation agrees with its track in both id and recording version, which
    /// tests can then spoil.
    /// </summary>
    private static ZorezOruziCollection Release(ZorezOruziTrack track) => new()
    {
        item_type = "track", collection_id = "track-" + track.track_id, title = track.title, track = track,
        navigation = new() { screen = "zorezoruzi_track", track_id = track.track_id, recording_version_id = track.recording_version_id },
    };

    private static ZorezOruziViewModel Open()
    {
        ZorezOruziViewModel? opened = null;
        // Built on the loop, where its first load begins; the wait below lets that load end, well
        // or badly.
        Loop.Call(() => opened = new(null));
        Assert.True(Loop.RunUntil(() => !opened!.IsBusy, sleep: 1, frames: 3000));
        return opened!;
    }

    /// <summary>
    /// Fails the test if the condition isn't met within 3,000 frames.
    /// </summary>
    private static void Until(Func<bool> done) => Assert.True(Loop.RunUntil(done, sleep: 1, frames: 3000));

    /// <summary>
    /// Callers may pass a command that is missing, and the test then fails at Execute. Work that
    /// doesn't set IsBusy isn't waited for.
    /// </summary>
    private void Do(System.Windows.Input.ICommand? command)
    {
        Loop.Call(() => command!.Execute(null));
        Assert.True(Loop.RunUntil(() => !Screen.IsBusy, sleep: 1, frames: 3000));
    }
}
