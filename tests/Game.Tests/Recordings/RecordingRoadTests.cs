/*
 * Follows a recording request and its lyrics through refusals, expired tokens, a change of
 * account, failed syncs and damaged files. A request is first written to a journal on disk under a
 * key, then sent, and stays pending until it is acknowledged with that key. Preparing again while
 * one is pending gives back the same request, which keeps a repeated attempt from becoming a
 * second order. The tests set the server's state by hand and read the answers through Ask, which
 * waits for the callback.
 */
namespace KEL.Tests;

/// <summary>The wish for a recording, and its lyrics, when something goes wrong on the way.</summary>
public sealed class RecordingRoadTests : StudioTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("requests").FullName;

    /// <summary>As after a restart: everything comes from the disk.</summary>
    private RecordingRequestJournal Journal => new(folder, Uid, Career, Song);

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_refusal_ends_the_wish_and_costs_nothing()
    {
        Refresh();
        // Taken away on the server after the refresh, so the refusal comes from there.
        Studio.Credits = 0;
        var pending = Journal.Prepare(Order(), null);
        var answer = Ask<RecordingApiResult<SongRecordingTake>>(done => Service.Create(pending, Uid, done));
        // Rejected and not uncertain: the server surely began nothing, so the wish may be ended.
        // An uncertain answer would have to keep its key for another try.
        Assert.Equal((true, false, "You need more Song Credits. Refresh your balance or get more credits."),
            (answer.Rejected, answer.Uncertain, SongStudioRefresh.Message(answer.ErrorCode)));
        Journal.Acknowledge(pending.key!);
        // The same order gets a new key, because the old wish is over.
        Assert.NotEqual(pending.key, Journal.Prepare(Order(), null).key);
    }

    [Fact]
    public void Lyrics_from_another_device_are_never_lost_unseen()
    {
        Refresh();
        (Studio[Song].Lyrics, Studio[Song].LyricsRevision) = ("From the other device", 4);
        // Without leave to overwrite, the write is refused. The answer brings the other device's
        // text along, so the player can see it, and the revision stays at 4.
        var refused = Write("Mine", useLatestLocal: false);
        Assert.Equal(("LYRICS_VERSION_CONFLICT", "From the other device", 4), (refused.ErrorCode, refused.Value!.lyrics, Studio[Song].LyricsRevision));
        // Now the local text wins in spite of its outdated revision 2, and the server counts on
        // from its own: 4 becomes 5.
        Assert.True(Write("Mine", useLatestLocal: true, revision: 2).Succeeded);
        Assert.Equal(("Mine", 5), (Studio[Song].Lyrics, Studio[Song].LyricsRevision));
    }

    [Fact]
    public void A_token_that_has_run_out_is_renewed_once_and_an_answer_for_somebody_else_is_dropped()
    {
        Assert.True(Refresh().Succeeded);
        // The caller notices nothing of the expired token: the balance of 3 comes back as if it
        // had been valid.
        Server.Accounts.ExpireTokens();
        Assert.Equal(3, Ask<RecordingApiResult<SongCreditBalance>>(done => Service.GetCreditBalance(Uid, done)).Value!.credit_balance);

        using var late = Server.Trouble("GET /iap/song-credits", TroubleKind.Late, times: 1);
        RecordingApiResult<SongCreditBalance>? answer = null;
        Service.GetCreditBalance(Uid, found => answer = found);
        // The account has to change before the answer is released; the other way round it would
        // arrive in time and be accepted.
        Server.Accounts.SignInAnonymously();
        late.Release();
        Assert.True(Loop.RunUntil(() => answer is not null, sleep: 1));
        // The callback still comes, so nobody waits forever, but it carries no balance of the
        // earlier account.
        Assert.Equal((false, null), (answer!.Succeeded, answer.Value));
        Assert.Equal("UNAUTHORIZED", Ask<RecordingApiResult<SongCreditBalance>>(done => Service.GetCreditBalance("uid-1", done)).ErrorCode);
    }

    /// <summary>
    /// The first two rows are turned into an uncertain 503, which leaves the request open until the
    /// right account is there. The third has the same 404 as the second and passes unchanged, so
    /// here the code decides and not the status.
    /// </summary>
    [Theory]
    [InlineData(403, "FORBIDDEN", 503, "CONTEXT_CHANGED")]
    [InlineData(404, "CAREER_NOT_FOUND", 503, "CONTEXT_CHANGED")]
    [InlineData(404, "STUDIO_CLOSED", 404, "STUDIO_CLOSED")]
    public void A_career_of_another_account_asks_for_that_account_first(int status, string code, int reported, string reason)
    {
        Server.Fail("POST /music/recordings/connect", status, code);
        var answer = Ask<RecordingApiResult<StudioSyncResponse>>(done => Service.Sync(new() { career_id = Career, songs = [] }, Uid, done));
        Assert.Equal((reported, reason, reported == 503), (answer.Status, answer.ErrorCode, answer.Uncertain));
    }

    [Fact]
    public void A_career_is_there_with_all_its_songs_or_not_at_all()
    {
        using (Server.Fail("POST /music/recordings/sync", 500))
            Assert.True(Sync().IsFaulted);
        Assert.True(Sync().IsCompletedSuccessfully);
        Assert.Equal("Rooftops", Studio[Song].Title);

        // Waits without rethrowing, so the caller can look at a faulted task instead of catching
        // its exception.
        static Task Sync()
        {
            var all = Service.SyncCurrentCareer(Uid);
            Assert.True(Loop.RunUntil(() => all.IsCompleted, sleep: 1));
            return all;
        }
    }

    [Fact]
    public void A_pending_request_that_was_damaged_blocks_its_song_at_most_once()
    {
        var first = Journal.Prepare(Order(), null);
        var file = Directory.GetFiles(folder).Single();
        // The file remains readable JSON with one word changed, and yet loading fails, so the
        // content itself is checked. The next Prepare gets past it with a new key.
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"warm\"", "\"cold\""));
        Assert.Throws<InvalidDataException>(() => Journal.Load());
        Assert.NotEqual(first.key, Journal.Prepare(Order(), null).key);
        // Cut after 40 characters the file can't be read as a request, and loading treats it as
        // none.
        File.WriteAllText(file, File.ReadAllText(file)[..40]);
        Assert.Null(Journal.Load());

        var pending = Journal.Prepare(Order(), null);
        // Other words don't replace a pending request: its key and its first lyrics come back.
        var again = Journal.Prepare(Order("Other words"), null);
        Assert.Equal((pending.key, "One by one"), (again.key, again.request!.lyrics));
        Assert.Throws<InvalidOperationException>(() => Journal.Acknowledge($"{Guid.NewGuid()}"));
        var (take, other) = ($"{Guid.NewGuid()}", $"{Guid.NewGuid()}");
        // Written by hand as the note that this key was accepted with a certain take.
        // Acknowledging it with another take is then an error, while the noted one clears the
        // request.
        File.WriteAllText($"{file}.accepted.{pending.key}", take);
        Assert.Throws<InvalidOperationException>(() => Journal.Acknowledge(pending.key!, other));
        Journal.Acknowledge(pending.key!, take);
        Assert.Null(Journal.Load());
    }

    private RecordingApiResult<StudioLyricsDocument> Write(string text, bool useLatestLocal, int? revision = null) =>
        Ask<RecordingApiResult<StudioLyricsDocument>>(done => SongStudioLyricsWrite.Run(Service,
            Uid, Career, Song, text, revision, () => true, done, useLatestLocal));
}
