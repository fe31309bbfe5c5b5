/*
 * Checks the layer between the view models and the platform: how refusals, lost answers and
 * account changes reach a caller, how counts are read, and which paths are accepted. Ask fails a
 * test when a call answers twice, so each use of it also checks for a single answer.
 * Server.Received and Seen tell how many requests were really sent.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class TransportTests : PlatformTest
{
    private const string Taxonomy = "GET /zorezoruzi/taxonomy";

    /// <summary>
    /// Only 503 and 408 leave it open whether the request took effect. "120" becomes 120 seconds,
    /// while a negative number, a date in the past, an unreadable word and a missing header all
    /// become 0.
    /// </summary>
    [Theory]
    [InlineData(404, "NOT_FOUND", null, false, 0)]
    [InlineData(503, "BUSY", "120", true, 120)]
    [InlineData(408, "SLOW", "-5", true, 0)]
    [InlineData(429, "TOO_MANY", "Thu, 01 Jan 1998 00:00:00 GMT", false, 0)]
    [InlineData(302, "ELSEWHERE", "soon", false, 0)]
    public void Callers_hear_why_the_platform_refuses_and_how_long_it_wants_to_be_left_alone(int status,
        string code, string? retryAfter, bool isUncertain, double seconds)
    {
        using var api = new ZorezOruziApi();
        using var refusal = Server.Fail(Taxonomy, status, code, retryAfter: retryAfter);
        var result = Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => api.Taxonomy(Uid, done));
        Assert.Equal((false, status, code, isUncertain, seconds),
            (result.Succeeded, result.Status, result.ErrorCode, result.Uncertain, result.RetryAfterSeconds));
        Assert.Null(result.Value);
    }

    [Fact]
    public void A_call_is_sent_once_more_with_a_new_token_and_answers_once()
    {
        using var api = new ZorezOruziApi();
        // The first token is refused, so the call goes out again. Distinct Authorization headers
        // prove that the repeat used a new one.
        Server.Accounts.ExpireTokens();
        Assert.True(Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => api.Taxonomy(Uid, done)).Succeeded);
        Assert.Distinct(Server.Received(Taxonomy).Select(request => request.Header("Authorization")));

        using var refusal = Server.Fail(Taxonomy, 401);
        Assert.Equal("UNAUTHORIZED", Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => api.Taxonomy(Uid, done)).ErrorCode);
        // When every answer is a 401 there are two requests, the first and one repeat, and then
        // the caller is told.
        Assert.Equal(2, refusal.Seen);
    }

    [Fact]
    public void Lost_and_damaged_answers_are_told_apart()
    {
        using var api = new ZorezOruziApi();
        using (Server.Trouble(Taxonomy, TroubleKind.Broken))
        {
            var damaged = Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => api.Taxonomy(Uid, done));
            // A damaged answer did arrive, so it keeps its status 200 and is not uncertain. A lost
            // one has status 0 and is uncertain, because the server may have acted on it.
            Assert.Equal((false, 200, false, null), (damaged.Succeeded, damaged.Status, damaged.Uncertain, damaged.ErrorCode));
        }
        using var lost = Server.Trouble(Taxonomy, TroubleKind.Lost);
        var result = Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => api.Taxonomy(Uid, done));
        Assert.Equal((false, 0, true), (result.Succeeded, result.Status, result.Uncertain));
    }

    [Fact]
    public void Answers_reach_only_those_who_asked_and_still_want_them()
    {
        // Both clients write to the same list, so its final count of 2 also proves that the
        // disposed one was never answered.
        var heard = new List<RecordingApiResult<ZorezOruziTaxonomy>>();
        using var late = Server.Trouble(Taxonomy, TroubleKind.Late);
        using var patient = new ZorezOruziApi();
        var gone = new ZorezOruziApi();
        var first = Uid;
        Loop.Call(() => patient.Taxonomy(first, heard.Add));
        Loop.Call(() => gone.Taxonomy(first, heard.Add));
        Frames(2);
        gone.Dispose();
        // Cancel still answers the caller, with status 0 and uncertain, whereas Dispose drops the
        // callback.
        patient.Cancel();
        Assert.True(Loop.RunUntil(() => heard.Count > 0, sleep: 1, frames: 1000));
        Assert.Equal((0, true), (heard[0].Status, heard[0].Uncertain));

        Loop.Call(() => patient.Taxonomy(first, heard.Add));
        Frames(2);
        // The account changes while the request is under way. The late answer belongs to the
        // former user, so the caller gets a 401 instead of the data.
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        late.Release();
        Assert.True(Loop.RunUntil(() => heard.Count > 1, sleep: 1, frames: 1000));
        Assert.Equal((401, "UNAUTHORIZED"), (heard[1].Status, heard[1].ErrorCode));

        // A call in the name of a user who is no longer signed in is refused on this side: the
        // server's count doesn't move.
        var before = Server.Received(Taxonomy).Count;
        Assert.Equal(401, Ask<RecordingApiResult<ZorezOruziTaxonomy>>(done => patient.Taxonomy(first, done)).Status);
        Assert.Equal((before, 2), (Server.Received(Taxonomy).Count, heard.Count));
    }

    [Fact]
    public void Whoever_watches_the_account_hears_of_another_one_and_of_one_that_came_back()
    {
        var told = new List<string?>();
        var transport = ZorezOruziHttp.Ensure();
        transport.Monitor(this, told.Add);
        Frames(2);
        // Starting to watch tells nothing about the account that is already there.
        Assert.Empty(told);
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        Frames(2);
        transport.ResetAccountContext();
        // Uid is read after the new sign-in, so it means the second account. The reset tells null
        // first and then the same account again, so that a watcher starts over.
        Assert.Equal([Uid, null, Uid], told);
        transport.Unmonitor(this);
        transport.ResetAccountContext();
        Assert.Equal(3, told.Count);

        string? connected = null;
        Loop.Call(() => Server.Accounts.SignOut());
        // Nobody is signed in at this point, so Connect has to bring about an account before it
        // can hand over a uid.
        Loop.Call(() => transport.Connect(this, () => true, uid => connected = uid));
        Assert.True(Loop.RunUntil(() => connected is not null, sleep: 1, frames: 1000));
        Assert.Equal(Uid, connected);
    }

    /// <summary>
    /// A count of -1 marks text that must be refused. 9007199254740993 is 2^53 + 1, beyond what a
    /// double holds exactly, so it is accepted as a string but not as a bare number.
    /// 9007199254740991, which is 2^53 - 1, passes as a number.
    /// </summary>
    [Theory]
    [InlineData("\"9007199254740993\"", 9007199254740993)]
    [InlineData("9007199254740991", 9007199254740991)]
    [InlineData("\"0\"", 0L)]
    [InlineData("null", null)]
    [InlineData("9007199254740993", -1L)]
    [InlineData("\"07\"", -1L)]
    [InlineData("-3", -1L)]
    [InlineData("1.5", -1L)]
    [InlineData("true", -1L)]
    public void Counts_are_read_exactly_or_not_at_all(string written, long? count)
    {
        var track = ApiAnswer.Read<ZorezOruziTrack>($$"""{"human_like_count":{{written}}}""");
        // One unreadable count makes the whole track unreadable, while a written null is a valid
        // value for an unknown count.
        if (count == -1)
            Assert.Null(track);
        else
            Assert.Equal(count, track!.human_like_count);
    }

    [Fact]
    public void A_track_writes_what_is_known_of_its_career_and_nothing_else()
    {
        // A field that was never set is left out, but one that was read as null is written as null
        // again. The two must stay distinguishable.
        Assert.DoesNotContain("career_released", Written(new ZorezOruziTrack { title = "Hinge" }));
        var read = ApiAnswer.Read<ZorezOruziTrack>("""{"career_released":null,"display_play_count":"9007199254740992"}""")!;
        Assert.Contains("\"career_released\":null", Written(read));
        Assert.Contains("\"display_play_count\":\"9007199254740992\"", Written(read));

        static string Written(ZorezOruziTrack track) => JsonSerializer.Serialize(track, Json.Plain);
    }

    [Fact]
    public void Paths_carry_whatever_a_name_holds()
    {
        Assert.EndsWith("/zorezoruzi/tracks/a%20b/audio?session_id=c%2Fd", ZorezOruziHttp.AudioUrl("a b", "c/d"));
        using var api = new ZorezOruziCollectionsApi();
        // Each path breaks the expected form in its own way: a query, a step upwards, another
        // version, an empty segment or an escaped dot. The exception comes straight from the call
        // and not through the callback.
        Assert.All(["/zorezoruzi/v2/collections/a?b", "/zorezoruzi/v2/../me", "/zorezoruzi/v1/collections/a", "/zorezoruzi/v2//a", "/zorezoruzi/v2/a%2e"],
            path => Assert.Equal("Invalid collection path", Assert.Throws<ArgumentException>(() => api.Detail(path, Uid, _ => { })).Message));
        Assert.Throws<ArgumentException>(() => api.Play("/zorezoruzi/collections/a/b/playback-queues", new(), Uid, _ => { }));
        Assert.Throws<ArgumentException>(() => api.Shelf("/zorezoruzi/v2/sections/genres", null, Uid, _ => { }));
    }
}
