/*
 * Plays the recovery of a guest account whose career is on this machine while another guest is
 * signed in. The constructor registers the career under its first owner, marks it as lost on the
 * server, and then signs in a new guest. The tests start recovery through a refused connection or
 * through Recover, and check who is signed in and whether writes are blocked.
 */
namespace KEL.Tests;

public sealed class GuestRecoveryTests : StudioTest
{
    private const string Recovery = "POST /zorezoruzi/recovery";

    private readonly string owner;

    /// <summary>The game was installed anew: the career is there, but somebody else is signed in.</summary>
    public GuestRecoveryTests()
    {
        // The career must be registered under the first account before the lookup below, and the
        // uid must be read before the new sign-in replaces it.
        Refresh();
        owner = Uid;
        var studio = Service.StudioCareer(owner, SongRecordingService.SongCreditEnvironment, Career)!;
        Server.Get<People>().Enroll(owner, studio, TestCareer.Band);
        Server.Get<People>().Lost[Career] = (owner, studio);
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        Pass(0.2);
    }

    [Fact]
    public void A_guest_gets_back_the_account_of_their_career()
    {
        using (Server.Fail("POST /music/recordings/connect", 404, "CAREER_NOT_FOUND", times: 1))
            Refresh();
        Assert.True(Loop.RunUntil(() => !ZorezOruziGuestRecoveryRuntime.Busy, step: 0.02, frames: 5000, sleep: 1));
        Assert.Equal((owner, 1, false), (Uid, ZorezOruziGuestRecoveryRuntime.IdentityRevision, ZorezOruziGuestRecoveryRuntime.BlocksWrites));
        Assert.True(Refresh().Succeeded);
    }

    [Fact]
    public void An_interrupted_recovery_goes_on_where_it_was()
    {
        // The account has already been switched when this request fails, so the uid is the owner's
        // but writes stay blocked until recovery is complete.
        using (Server.Fail("GET /zorezoruzi/me", 503))
            Assert.False(Recover());
        Assert.Equal((owner, true), (Uid, ZorezOruziGuestRecoveryRuntime.BlocksWrites));
        // The server answers again, yet an immediate attempt still fails. It succeeds after six
        // ticks of 60 seconds, and without a second recovery request.
        Assert.False(Recover());
        Pass(1);
        for (var minute = 0; minute < 6; minute++)
            Loop.Tick(60);
        Assert.True(Recover());
        Assert.Single(Server.Received(Recovery));
        Assert.False(ZorezOruziGuestRecoveryRuntime.BlocksWrites);
    }

    [Fact]
    public void A_career_that_is_not_theirs_stays_closed_to_this_guest_only()
    {
        Server.Get<People>().Lost.Clear();
        Assert.False(Recover());
        // The refusal is remembered for this guest, so the second attempt sends nothing.
        Assert.False(Recover());
        Assert.Single(Server.Received(Recovery));
        Assert.True(ZorezOruziGuestRecoveryRuntime.BlocksWrites);
        // A different account is not blocked by that refusal, though Recover still returns false
        // and sends no request for it.
        Loop.Call(() => _ = Server.Accounts.Create("ana@home.test", "secret-1"));
        Assert.False(ZorezOruziGuestRecoveryRuntime.BlocksWrites);
        Assert.False(Recover());
        Assert.Single(Server.Received(Recovery));
    }

    private static bool Recover()
    {
        Task<bool> recovery = null!;
        Loop.Call(() => recovery = ZorezOruziGuestRecoveryRuntime.TryRecover());
        Assert.True(Loop.RunUntil(() => recovery.IsCompleted, step: 0.02, frames: 5000, sleep: 1));
        return recovery.Result;
    }
}
