/*
 * Pins down the order of work inside one tick of the loop and the life of scene objects around it.
 * Recorder writes the names of its callbacks into the static steps list, and the tests compare the
 * joined names. Further tests cover destruction, scaled against real time, and awaited work that
 * returns to the loop's thread.
 */
using System.Collections;

namespace KEL.Tests;

public class FrameTests : EngineTest
{
    /// <summary>
    /// Static so that a Recorder, which is made by Add and knows no test, can reach it; the
    /// constructor empties it for each test.
    /// </summary>
    private static readonly List<string> steps = [];

    public FrameTests() => steps.Clear();

    private sealed class Recorder : SceneComponent
    {
        protected override void Created() => steps.Add("created");
        protected override void Enabling() => steps.Add("enabling");
        protected override void Started() => steps.Add("started");
        protected override void Frame() => steps.Add("frame");
        protected override void LateFrame() => steps.Add("late");
        protected override void Disabling() => steps.Add("disabling");
        protected override void Destroyed() => steps.Add("destroyed");
    }

    private sealed class Faulty : SceneComponent
    {
        protected override void Frame() => throw new InvalidOperationException("frame broke");
    }

    [Fact]
    public void A_frame_runs_its_steps_in_order()
    {
        var view = new UiElement("View");
        view.PropertyChanged += (_, change) => steps.Add(change.PropertyName!);
        Views.Register("Main", "View", view);
        Views.Show("Main", "View");
        // What registering and showing may already have reported doesn't belong to the tick under
        // test.
        steps.Clear();
        new SceneObject("Broken").Add<Faulty>();
        var thing = new SceneObject("Thing");
        var recorder = thing.Add<Recorder>();
        recorder.Run(Waiting());
        Loop.Post(() => steps.Add("posted"));
        Loop.BeforeDraw += () => steps.Add("before draw");
        // Destroy before the tick still leaves the thing a full frame: it starts, runs and reaches
        // the end of the frame before it is torn down.
        thing.Destroy();
        Assert.Equal("created enabling", string.Join(' ', steps));

        steps.Clear();
        Loop.Tick(0.1);

        // The fault in Broken's Frame is logged and stops nobody else; "never" is missing because
        // the routine dies with its object.
        Assert.Equal("posted started frame routine Presence late before draw end of frame disabling destroyed", string.Join(' ', steps));
        Assert.Contains("frame broke", Assert.Single(Errors));
        Assert.False(recorder.IsAlive);

        static IEnumerator Waiting()
        {
            yield return null;
            steps.Add("routine");
            yield return Wait.EndOfFrame;
            steps.Add("end of frame");
            yield return Wait.EndOfFrame;
            steps.Add("never");
        }
    }

    [Fact]
    public void Hidden_things_start_when_they_are_first_shown()
    {
        var parent = new SceneObject("Parent") { Active = false };
        var child = new SceneObject("Child", parent);
        child.Add<Recorder>();
        Frames(2);
        // Under an inactive parent a component is created but neither enabled nor started.
        Assert.Equal("created", string.Join(' ', steps));
        Assert.Null(Scene.Find("Child"));
        Assert.Same(child, Scene.Find("Child", inactiveToo: true));
        Assert.Same(child, parent.Child("Child"));

        parent.Active = true;
        Frames(1);
        parent.Active = false;
        parent.Active = true;
        Frames(1);

        // Going off and on between the ticks gives disabling and enabling, but no second started.
        Assert.Equal("created enabling started frame late disabling enabling frame late", string.Join(' ', steps));
    }

    [Fact]
    public void Destroyed_things_are_found_until_the_frame_ends_and_count_as_none_after()
    {
        var thing = new SceneObject("Thing");
        var part = new SceneObject("Part", thing);
        thing.Destroy();
        Assert.Same(thing, Scene.Find("Thing").OrNone());
        Frames(1);
        Assert.Null(Scene.Find("Thing"));
        Assert.Null(part.OrNone());
    }

    [Fact]
    public void Scaled_time_stands_still_while_real_time_goes_on()
    {
        Frames(2, 0.5);
        FrameClock.Scale = 0;
        Frames(2, 0.5);
        // Two ticks of 0.5 make 1 second; the two at scale 0 count as frames and as real time but
        // add no scaled time.
        Assert.Equal((1f, 0f, 4), (FrameClock.Time, FrameClock.Delta, FrameClock.Frame));
        Assert.True(FrameClock.Real >= 2);

        var inside = 0.0;
        // Real also moves within a frame, unlike a value taken once per tick.
        Loop.Post(() =>
        {
            var before = FrameClock.Real;
            Thread.Sleep(2);
            inside = FrameClock.Real - before;
        });
        Frames(1);
        Assert.True(inside > 0);
    }

    [Fact]
    public void Awaited_work_comes_back_to_a_frame_on_the_main_thread()
    {
        int thread = Environment.CurrentManagedThreadId, resumedOn = 0, frame = 0;
        Loop.Call(async () =>
        {
            await Task.Run(() => Thread.Sleep(5));
            (resumedOn, frame) = (Environment.CurrentManagedThreadId, FrameClock.Frame);
        });
        // RunUntil ends with the tick that ran the continuation, so the frame noted there is still
        // the current one.
        Assert.True(Loop.RunUntil(() => resumedOn != 0, sleep: 1));
        Assert.Equal(thread, resumedOn);
        Assert.Equal(FrameClock.Frame, frame);
    }
}
