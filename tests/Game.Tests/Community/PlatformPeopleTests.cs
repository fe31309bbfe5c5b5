namespace KEL.Tests;

public sealed class PlatformPeopleTests : PlatformTest
{
    [Fact]
    public void An_artist_is_made_of_a_career_and_changed_by_nobody_else()
    {
        using var api = new ZorezOruziProfilesApi();
        var career = $"{Guid.NewGuid()}";
        var artist = Ask<RecordingApiResult<ZorezOruziProfile>>(done => api.Create(career, Uid, done)).Value!;
        Assert.True(ZorezOruziEnrollment.ValidResult(artist, career.ToUpperInvariant()));
        Assert.False(ZorezOruziEnrollment.ValidResult(artist, $"{Guid.NewGuid()}"));
        Assert.Equal(artist.artist_id, Assert.Single(Ask<RecordingApiResult<ZorezOruziIdentity>>(done => api.Me(null, Uid, done)).Value!.artists!).artist_id);

        Assert.Equal("HANDLE_TAKEN", Change(artist, "dashiellbright").ErrorCode);
        Assert.Equal("night_jar", Change(artist, "night_jar").Value!.handle);
        Assert.Equal("REVISION_CONFLICT", Change(artist, "night_owl").ErrorCode);
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        Assert.Equal(403, Change(artist, "night_owl").Status);

        RecordingApiResult<ZorezOruziProfile> Change(ZorezOruziProfile known, string handle) =>
            Ask<RecordingApiResult<ZorezOruziProfile>>(done => api.UpdateArtist(known.artist_id!, new { known.revision, handle }, Uid, done));
    }

    [Fact]
    public void Only_a_confirmed_block_counts_and_nobody_blocks_themselves()
    {
        var changes = new List<(string, bool)>();
        using var blocks = new ZorezOruziBlocks(new ZorezOruziProfilesApi(), Uid, () => true) { OwnParticipantId = People.Listener(Uid).participant_id };
        blocks.Changed += (id, isBlocked) => changes.Add((id, isBlocked));
        var other = People.Comments.First(comment => comment.author_kind == "human").author!.participant_id!;
        Assert.Equal("INVALID_INPUT", Set(blocks.OwnParticipantId!, true).ErrorCode);
        using (Server.Trouble("PUT /zorezoruzi/blocks/{id}", TroubleKind.Broken))
            Set(other, true);
        Assert.False(blocks.IsKnownBlocked(other));
        Set(other, true);
        Set(other, false);
        Assert.Equal([(other, true), (other, false)], changes);

        RecordingApiResult<ZorezOruziBlockResult> Set(string id, bool isBlocked) =>
            Ask<RecordingApiResult<ZorezOruziBlockResult>>(done => blocks.SetBlocked(id, isBlocked, done));
    }

    [Theory]
    [InlineData("Night_Jar", true)]
    [InlineData("ab", false)]
    [InlineData("_night", false)]
    [InlineData("night jar", false)]
    [InlineData("nightjar\n", false)]
    [InlineData("frère", false)]
    [InlineData("L_0123456789ABCDEF0123456789abcdef", false)]
    public void Handles_are_short_plain_and_not_the_servers_own(string handle, bool isAllowed) =>
        Assert.Equal(isAllowed, ZorezOruziHandles.TryCustom(handle, out _));

    [Fact]
    public void A_comment_whose_answer_was_lost_is_posted_once_also_after_a_restart()
    {
        var track = Platform.Tracks[2];
        var write = new ZorezOruziCommentWrite { recording_version_id = track.recording_version_id, body = "Again!", position_seconds = 12.5 };
        var outbox = new ZorezOruziCommentOutbox();
        outbox.Save(Uid, track.track_id!, write);
        Assert.ThrowsAny<IOException>(() => outbox.Save(Uid, track.track_id!, new() { recording_version_id = track.recording_version_id, body = "Another" }));
        using (Server.Trouble("POST /zorezoruzi/tracks/{id}/comments", TroubleKind.Lost))
            Assert.True(Post(write).Uncertain);

        var kept = new ZorezOruziCommentOutbox().Load(Uid, track.track_id!, track.recording_version_id!)!;
        Assert.Equal(write.idempotency_key, kept.idempotency_key);
        Assert.Null(outbox.Load("somebody else", track.track_id!, track.recording_version_id!));
        var answer = Post(kept);
        Assert.Equal(("Again!", 12.5), (answer.Value!.comment!.body, answer.Value.comment.position_seconds));
        Assert.Single(People.Comments, comment => comment.body == "Again!");
        outbox.Clear(Uid, track.track_id!, track.recording_version_id!);
        Assert.Null(outbox.Load(Uid, track.track_id!, track.recording_version_id!));

        RecordingApiResult<ZorezOruziCommentCreated> Post(ZorezOruziCommentWrite comment) =>
            Ask<RecordingApiResult<ZorezOruziCommentCreated>>(done => new ZorezOruziCommentsApi().Create(track.track_id!, comment, Uid, done));
    }

    [Fact]
    public void Comments_come_by_page_and_by_moment()
    {
        using var api = new ZorezOruziCommentsApi();
        var track = Platform.Tracks[0];
        for (var i = 0; i < 25; i++)
            People.Say(track, "Juno Falk", $"{i}", 25);
        var page = Ask<RecordingApiResult<ZorezOruziCommentPage>>(done => api.List(track.track_id!, track.recording_version_id!, null, Uid, done)).Value!;
        var rest = Ask<RecordingApiResult<ZorezOruziCommentPage>>(done => api.List(track.track_id!,
            track.recording_version_id!, page.next_cursor, Uid, done)).Value!;
        Assert.Equal((20, 15, false), (page.comments!.Length, rest.comments!.Length, rest.has_more));
        var window = Ask<RecordingApiResult<ZorezOruziCommentPage>>(done => api.Window(track.track_id!,
            track.recording_version_id!, 4, 7.5, null, Uid, done)).Value!;
        Assert.Equal([7.0, 4.5], window.comments!.Select(comment => comment.position_seconds!.Value).OrderDescending());
        Assert.Equal(25, Ask<RecordingApiResult<ZorezOruziCommentMarkers>>(done => api.Markers(track.track_id!,
            track.recording_version_id!, Uid, done)).Value!.markers!.Max(marker => marker.count));
        Assert.Throws<ArgumentException>(() => api.Window(track.track_id!, track.recording_version_id!, 5, 4, null, Uid, _ => { }));
    }
}
