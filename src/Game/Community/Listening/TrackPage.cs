/*
 * Runs the page of one recording from the moment it is opened to its detail view. Open puts a new
 * TrackPage into the visit and calls Read, which asks the server for the track; ProblemOf checks
 * the answer and Show builds the detail from it. TrackWay carries how the track was opened and
 * steers playback, comments and further checks. A page counts as shown only while visit.Track is
 * this object, which late answers test before they act. Tick moves on with the queue or passes the
 * frame to the detail.
 */
namespace KEL;

/// <summary>The page of one recording.</summary>
internal sealed class TrackPage : IDisposable
{
    private readonly CommunityVisit visit;
    private readonly ZorezOruziTrack track;
    private readonly TrackWay way;

    /// <summary>Where back leads to, and whose page is read anew there.</summary>
    private readonly (CommunityPage Page, string? Artist) before;

    private TrackPage(CommunityVisit visit, ZorezOruziTrack track, TrackWay way)
    {
        (this.visit, this.track, this.way) = (visit, track, way);
        Follows = way.Plays || way.IsPlaying;
        // While the visit still holds a track page, its way back is inherited: after tracks A, B
        // and C in a row, back leads to where A was opened from, not to B.
        before = visit.Track is { } shown ? shown.before : (visit.Pages.IsEditor ? CommunityPage.Home : visit.Pages.Front, (visit.List as ArtistPage)?.Id);
    }

    public ZorezOruziTrackViewModel? Detail { get; private set; }
    public string Title => Detail?.Title ?? track.title ?? "";

    /// <summary>The page goes on to the next recording with the queue that plays.</summary>
    public bool Follows { get; set; }

    private bool IsShown => visit.IsAlive && visit.Track == this;

    /// <summary>A comment that isn't sent yet. One that waits for an answer is kept.</summary>
    private bool IsWriting => Detail?.Comments is { HasPending: false } comments && !string.IsNullOrWhiteSpace(comments.Draft);

    public static void Open(CommunityVisit visit, ZorezOruziTrack? track, TrackWay way) => visit.Pages.Leave(() =>
    {
        // Tested within the callback, so the answers hold for the moment at which the page is
        // really left.
        if (!visit.IsAlive || track is null || !PlatformId.IsValid(track.track_id))
            return;
        visit.Interrupt();
        var page = new TrackPage(visit, track, way);
        // Comes before Read, whose answer is used only if visit.Track is this page by then.
        visit.Show(page);
        page.Read();
    });

    /// <summary>Opens a track; what plays goes on.</summary>
    public static void OpenDetails(CommunityVisit visit, ZorezOruziTrack? track) => visit.Pages.Leave(() =>
    {
        // Has to reach the present detail before Open replaces its page.
        visit.Track?.Detail?.PreservePlaybackOnNavigation();
        Open(visit, track, new());
    });

    public static (string? Track, string? Version) KeyOf(ZorezOruziTrack track) => (track.track_id, track.recording_version_id);

    /// <summary>It shows this very recording.</summary>
    public bool Shows(ZorezOruziTrack other) => Detail is { NeedsReload: false } && KeyOf(track) == KeyOf(other);

    public void Refresh()
    {
        // Without a detail no read has succeeded yet, so the page is opened afresh in the same
        // way.
        if (Detail is null)
            Open(visit, track, way);
        else
            Detail.RefreshCommand.Execute();
    }

    public void GoBack() => Shell.LeaveWriting(IsWriting, Leave);

    private void Leave()
    {
        visit.Interrupt();
        visit.Loading.Say("");
        if (before.Artist is not null)
            ArtistPage.Open(visit, before.Artist);
        else
            visit.Pages.ReturnTo(before.Page);
    }

    /// <summary>When the queue that plays has gone on to another track, so does the page, unless the player is writing there.</summary>
    public void Tick()
    {
        // The version is compared too, so another version of the same track also moves the page
        // on. The new page bears the key of what plays, so a failed read isn't started again in
        // each frame, and IsPlaying makes it follow the queue in turn.
        if (Follows && !IsWriting && !visit.Loading.IsBusy && SongRecordingService.Instance is { ContinuousPlaybackEnabled: true, CommunityTrack: { } playing } && KeyOf(playing) != KeyOf(track))
            Open(visit, playing, new() { IsPlaying = true });
        else
            Detail?.Tick();
    }

    public void Dispose()
    {
        Detail?.Dispose();
        Detail = null;
    }

    private void Read()
    {
        var isWanted = visit.Loading.Begin("Loading recording…");
        visit.Api.Track(track.track_id!, visit.Uid, answer =>
        {
            // A missing IsReactionCurrent yields null, which isn't false, so the answer counts.
            if (!isWanted() || !IsShown || way.IsReactionCurrent?.Invoke() == false)
                return;
            // The page was opened to accompany what is heard. If the player no longer has this
            // version when the answer comes, the detail isn't built.
            if (way is { IsPlaying: true, Plays: false } && visit.Player.Find(track.track_id, track.recording_version_id) is null)
            {
                visit.Loading.End("Playback moved to another recording. Open its comments again.");
                return;
            }
            var problem = ProblemOf(answer);
            visit.Loading.End(problem);
            if (problem == "")
                Show(answer.Value!);
            else if (way.Reaction is not null)
                ZorezOruziActivityRuntime.Model.Refresh();
        });
    }

    /// <summary>
    /// The first problem found wins, and an empty text means none. The order matters: the value is
    /// read only after success and validity are established. A page opened for version 1 whose
    /// answer brings version 2 reports a changed recording.
    /// </summary>
    private string ProblemOf(RecordingApiResult<ZorezOruziTrack> answer) =>
        !answer.Succeeded || !ZorezOruziTrack.IsValid(answer.Value) || !answer.Value.playback_available || !PlatformId.IsGuid(answer.Value.recording_version_id)
            ? "This recording isn’t available. Go back and refresh ZorezOruzi."
        : KeyOf(answer.Value) != KeyOf(track) ? "This recording changed. Go back and select its current version."
        : way.Reaction is { } reaction && reaction.artist_id != answer.Value.artist!.artist_id ? "This recording is no longer available."
        : "";

    private void Show(ZorezOruziTrack fresh)
    {
        // The fresh track takes the place of the one the page was opened with, so this id is
        // carried over; KeepsPlayback below depends on it.
        fresh.PublishedStudioRecordingId = track.PublishedStudioRecordingId;
        // Held from now on, so that CommentAuthorContext turns false when the player changes to
        // another career.
        var career = Attributes.gameID;
        Detail = new(fresh, visit.Uid, () => IsShown)
        {
            OpenArtist = id => ArtistPage.Open(visit, id), Reload = visit.Pages.GoHome, Updated = visit.TrackCards.Update,
            KeepsPlayback = way.ShowsComments || !way.Plays || visit.Home is CollectionsHome
                || SongRecordingService.Instance is { ContinuousPlaybackEnabled: true } || fresh.PublishedStudioRecordingId is not null,
            PlaybackContext = ZorezOruziViewModel.BuildContext(),
            QueueContext = visit.List?.Queue ?? new() { artist_id = fresh.artist!.artist_id },
            ResolveCommentCareer = done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(visit.Uid, () => IsShown, done),
            CommentAuthorContext = () => IsShown && Attributes.gameID == career,
            FocusCommentsOnOpen = way.ShowsComments,
        };
        visit.Changed();
        Detail.SetVisible(visit.IsVisible);
        Detail.Open(way.Plays);
        if (way.Reaction is { comment_id: { } comment } reaction)
            Detail.FocusActivityComment(comment, reaction.position_seconds);
    }
}

/// <summary>How a track is opened.</summary>
internal sealed record TrackWay
{
    /// <summary>
    /// Handed to Detail.Open, and makes the page follow the queue. Without ShowsComments, what
    /// plays is then kept only for a CollectionsHome, a running queue or a track with a studio id.
    /// </summary>
    public bool Plays { get; init; }
    public bool ShowsComments { get; init; }

    /// <summary>The page opens only if the track is still the one that is heard.</summary>
    public bool IsPlaying { get; init; }

    /// <summary>What somebody did there, and whether the news of it still count.</summary>
    public ZorezOruziActivityNavigation? Reaction { get; init; }
    /// <summary>
    /// Asked when the server's answer arrives, not when the page opens.
    /// </summary>
    public Func<bool>? IsReactionCurrent { get; init; }
}
