/*
 * Tests how Run drives IEnumerator routines: what runs at once, how long waits take, and how
 * stopping and failing spread to children and waiters. The Host made in the constructor carries
 * the routines, Frames or RunUntil moves them on, and steps records the order in which their
 * bodies act. A yielded IEnumerator runs as a child, a yielded Routine is waited for, and the Wait
 * objects hold a routine until their condition is met.
 */
using System.Collections;

namespace KEL.Tests;

public class RoutineTests : EngineTest
{
    private readonly List<string> steps = [];
    private readonly Host host;

    public RoutineTests() => host = new SceneObject("Host").Add<Host>();

    private string Seen => string.Join(' ', steps);

    [Fact]
    public void The_first_steps_of_a_routine_and_of_its_child_run_at_once()
    {
        var routine = host.Run(Parent());
        // Run goes through Parent into Child up to the first null, before a tick has passed.
        Assert.Equal("parent child", Seen);
        Frames(1);
        // One tick finishes both: the finished routine, the true condition and the completed task
        // at the end of Parent cost no extra frame.
        Assert.Equal("parent child child2 parent2", Seen);
        Assert.False(routine.IsRunning);
        Assert.False(host.Run(Instant()).IsRunning);

        IEnumerator Parent()
        {
            steps.Add("parent");
            yield return Child();
            steps.Add("parent2");
            yield return host.Run(Instant());
            yield return Wait.Until(() => true);
            yield return Wait.For(Task.CompletedTask);
        }

        IEnumerator Child()
        {
            steps.Add("child");
            yield return null;
            steps.Add("child2");
        }

        IEnumerator Instant()
        {
            yield break;
        }
    }

    /// <summary>Another thread would step it while the game does.</summary>
    [Fact]
    public async Task Only_the_games_thread_begins_a_routine()
    {
        Frames(1);
        // LongRunning asks for a thread of its own, so this isn't the one that ticks the loop. The
        // refusal must come before the first step, which is why steps stays empty.
        await Assert.ThrowsAsync<InvalidOperationException>(() => Task.Factory.StartNew(() => host.Run(Idle()), TaskCreationOptions.LongRunning));
        Assert.Empty(steps);

        IEnumerator Idle()
        {
            steps.Add("idle");
            yield return null;
        }
    }

    /// <summary>Frames of 0.1 seconds until a wait made long before is over.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.1, 1)]
    [InlineData(0.14, 1)]
    [InlineData(0.16, 2)]
    [InlineData(1, 10)]
    public void A_wait_counts_from_its_yield_and_ends_in_the_nearest_frame(float seconds, int frames)
    {
        // Both waits are made five frames early, yet count from their yield. At 0.1 seconds a
        // frame, 0.14 ends after 1 frame and 0.16 after 2, as the nearest frame is taken; a wait
        // of 0 still costs one.
        object wait = Wait.Seconds(seconds), real = Wait.RealSeconds(seconds);
        Frames(5);
        var scaled = host.Run(One(wait));
        var unscaled = host.Run(One(real));
        var begun = FrameClock.Frame;
        Assert.True(Loop.RunUntil(() => !scaled.IsRunning, frames: 50));
        Assert.Equal(frames, FrameClock.Frame - begun);
        Assert.False(unscaled.IsRunning);

        static IEnumerator One(object wait)
        {
            yield return wait;
        }
    }

    [Fact]
    public void A_condition_is_tested_at_once_then_once_a_frame_until_it_holds()
    {
        var tests = 0;
        var open = true;
        var routine = host.Run(Steps());
        open = false;
        Frames(1);
        // The first test passes inside Run, and the second comes in this tick, right after "past".
        Assert.Equal(("past", 2), (Seen, tests));
        Frames(2);
        open = true;
        Frames(1);
        // Two closed frames add tests 3 and 4; the fifth finds it open and ends the routine in the
        // same tick.
        Assert.Equal((false, 5), (routine.IsRunning, tests));

        IEnumerator Steps()
        {
            yield return Wait.Until(IsOpen);
            yield return null;
            steps.Add("past");
            yield return Wait.Until(IsOpen);
        }

        bool IsOpen()
        {
            tests++;
            return open;
        }
    }

    [Fact]
    public void A_paused_game_holds_scaled_waits_only()
    {
        FrameClock.Scale = 0;
        var scaled = host.Run(One(Wait.Seconds(0.2f)));
        var real = host.Run(One(Wait.RealSeconds(0.2f)));
        Frames(20);
        // 20 frames make 2 real seconds, but scaled time doesn't move at scale 0.
        Assert.Equal((true, false), (scaled.IsRunning, real.IsRunning));

        static IEnumerator One(object wait)
        {
            yield return wait;
        }
    }

    [Fact]
    public void A_stopped_routine_ends_its_innermost_part_first_and_lets_its_waiter_go_on()
    {
        var routine = host.Run(Guarded("outer", Guarded("inner", null)));
        host.Run(Waiting(routine));
        Frames(2);
        routine.Stop();
        // Stop runs the finally blocks at once, child before parent; the waiter follows in the
        // next tick.
        Assert.Equal("inner outer", Seen);
        Frames(1);
        Assert.Equal("inner outer waiter", Seen);

        host.Run(Guarded("last", null));
        // Hiding the host leaves the routine unfinished; destroying the host ends it and runs its
        // finally.
        host.Object.Active = false;
        Frames(2);
        Assert.Equal("inner outer waiter", Seen);
        host.Object.DestroyNow();
        Assert.Equal("inner outer waiter last", Seen);

        IEnumerator Guarded(string name, IEnumerator? child)
        {
            try
            {
                while (true)
                {
                    yield return child;
                }
            }
            finally
            {
                steps.Add(name);
            }
        }

        IEnumerator Waiting(Routine other)
        {
            yield return other;
            steps.Add("waiter");
        }
    }

    [Fact]
    public void A_routine_that_stops_itself_runs_on_to_its_next_wait()
    {
        Routine? self = null;
        self = host.Run(Steps());
        Frames(3);
        Assert.Equal("stopped end", Seen);
        Assert.False(self.IsRunning);

        IEnumerator Steps()
        {
            // The variable self is assigned when Run returns, so the routine must wait once before
            // it can use it.
            yield return null;
            try
            {
                // Stop from inside can't interrupt running code: it takes hold at the next yield,
                // where finally runs and "never" is skipped.
                self!.Stop();
                steps.Add("stopped");
                yield return null;
                steps.Add("never");
            }
            finally
            {
                steps.Add("end");
            }
        }
    }

    [Fact]
    public void A_failure_ends_those_who_wait_for_it_and_nothing_else()
    {
        var other = host.Run(Counting());
        var failing = host.Run(Failing());
        var waiting = host.Run(Waiting(failing));
        var trying = host.Run(Trying());
        Frames(3);

        Assert.Equal((false, false, true), (failing.IsRunning, waiting.IsRunning, other.IsRunning));
        // The failure passes to the waiting routine as its Error, but is logged once, under the
        // name of the one that threw.
        Assert.Equal("broke", waiting.Error?.Message);
        Assert.Equal("caught broke, went on", Seen);
        Assert.Null(trying.Error);
        Assert.Contains("Host.", Assert.Single(Errors));
        Assert.Contains("Failing", Assert.Single(Errors));

        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("broke");
        }

        IEnumerator Waiting(Routine child)
        {
            yield return child;
            steps.Add("never");
        }

        IEnumerator Trying()
        {
            // Try catches a failure from two levels down, hands it to the callback and lets the
            // routine go on without an Error.
            yield return Wait.Try(Nested(), error => steps.Add($"caught {error.Message},"));
            steps.Add("went on");
        }

        IEnumerator Nested()
        {
            yield return Failing();
        }

        IEnumerator Counting()
        {
            while (true)
            {
                yield return null;
            }
        }
    }
}
