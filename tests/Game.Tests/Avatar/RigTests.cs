/*
 * Tests the pieces that figures are made of: materials shared between renderers, nodes that pass
 * position, turn and scale to their children, the animator's clips, and blinking. Time moves only
 * when a test calls Loop.Tick or Loop.RunUntil, so lengths and counts can be worked out in
 * advance. Loop.Reset at the end clears the static state for the next test.
 */
using System.Numerics;

namespace KEL.Tests;

public class RigTests
{
    [Fact]
    public void A_shared_material_colours_everybody_and_an_own_one_nobody_else()
    {
        var material = new Material("Hair", "Hair");
        material.Set("_AlbedoColor", new Rgba(1, 0, 0));
        var one = new Node("one").Add<SkinnedRenderer>(r => r.Shared = [material]);
        var two = new Node("two").Add<SkinnedRenderer>(r => r.Shared = [material]);

        // Own gives this renderer a material of its own in slot 0, and further calls return that
        // same one. The colour is set as _AlbedoColor or _BaseColor and read as _Color, so the
        // three names must mean one value.
        one.Own(0)!.Set("_BaseColor", new Rgba(0, 1, 0));
        Assert.Same(one.Own(0), one.Own(0));
        Assert.Equal(new Rgba(0, 1, 0), one.Shared[0]!.Color("_Color"));
        Assert.Equal(new Rgba(1, 0, 0), two.Shared[0]!.Color("_Color"));
        Assert.False(material.Has("_Cull"));
        Loop.Reset();
    }

    [Fact]
    public void Nodes_turn_and_carry_what_hangs_on_them()
    {
        var arm = new Node("arm") { Position = new(1, 0, 0), Rotation = Node.Euler(0, 90, 0), Scale = new(2) };
        var hand = new Node("hand", arm) { Position = new(0, 0, 3) };
        // The hand's 3 along Z is doubled by the scale to 6, turned by 90 degrees onto X and added
        // to the arm's 1, which makes 7.
        Near(new(7, 0, 0), hand.WorldPosition);
        hand.WorldPosition = new(1, 4, 0);
        // The way back: (1, 4, 0) less the arm's (1, 0, 0) is 4 along Y, which the turn leaves
        // alone and the scale halves to 2.
        Near(new(0, 2, 0), hand.Position);
        hand.WorldRotation = Quaternion.Identity;
        Near(Vector3.UnitZ, Vector3.Transform(Vector3.UnitZ, hand.WorldRotation));
        Loop.Reset();

        static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} is not {expected}");
    }

    [Fact]
    public void A_clip_runs_in_a_circle_on_scaled_time_and_stands_still_at_speed_0()
    {
        Loop.Reset();
        var rig = RandomFigure.Create(1);
        var animator = rig.Get<Animator>()!;
        Figures.Pose(rig, "breathing");
        var chest = animator.Bone("Chest")!;
        // Read after the pose is set, because the length belongs to the clip that is now running.
        var (rest, length) = (chest.Rotation, animator.Controller!.Length);
        Loop.Tick(length * 0.42);
        Assert.NotEqual(rest, chest.Rotation);
        Loop.Tick(length * 0.58);
        // 0.42 and 0.58 make one full round, so the chest is back at its start. A dot product near
        // 1 means the same rotation, with room for rounding.
        Assert.True(Quaternion.Dot(rest, chest.Rotation) > 0.99999f);
        animator.Speed = 0;
        var held = chest.Rotation;
        Loop.Tick(length * 0.42);
        Assert.Equal(held, chest.Rotation);
        Loop.Reset();
    }

    [Fact]
    public void Eyes_close_now_and_then_and_are_open_on_whoever_stands_still()
    {
        Loop.Reset();
        var rig = RandomFigure.Create(1);
        Moods.React(rig, "breathing");
        rig.Add<Blinking>();
        var eyes = rig.Below<SkinnedRenderer>().First(part => part.Object.Parent!.Name == "Irises");
        float Closed() => eyes.Weights[eyes.Shape("Closed")];
        var blinks = 0;
        // 1800 frames of 1/60 second are 30 seconds. A blink counts once, on the frame where the
        // weight leaves 0, however long the eyes then stay shut.
        for (var (frame, before) = (0, 0f); frame < 1800; frame++)
        {
            Loop.Tick(1 / 60.0);
            if (before == 0 && Closed() > 0)
                blinks++;
            before = Closed();
        }
        Assert.InRange(blinks, 4, 12);

        // Stops in the middle of a blink, so that standing still has to open the eyes within a
        // single frame.
        Assert.True(Loop.RunUntil(() => Closed() > 0, 1 / 60.0));
        rig.Get<Animator>()!.Speed = 0;
        Loop.Tick(1 / 60.0);
        Assert.Equal(0, Closed());

        // Whoever sings with closed eyes doesn't open them.
        rig.Get<Animator>()!.Speed = 1;
        Moods.React(rig, "singer_2");
        // RunUntil returns false if its condition never comes true: for 1200 frames, or 20
        // seconds, the eyes stay at exactly 100.
        Assert.False(Loop.RunUntil(() => Closed() != 100, 1 / 60.0, 1200));
        Loop.Reset();
    }
}
