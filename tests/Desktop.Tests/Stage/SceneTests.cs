/*
 * Puts a Stage into a headless window and looks at the scenes, figures and parts that appear in
 * it. Show returns when the stage is ready and at rest; a test that then changes the step calls
 * Wait, which drives jobs, pictures, motion and rendering by hand until a condition holds. Where
 * the state in between matters, a test looks at once or listens to a property instead. The last
 * two tests ask Moment and Ambience directly and need no window.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Art;

namespace KEL.Desktop.Tests;

/// <summary>What pages bring as their stage, to be looked at.</summary>
public class SceneTests
{
    /// <summary>
    /// Taken from Moment itself, so a set added there is drawn here too; sorting keeps the order of
    /// the cases steady.
    /// </summary>
    public static TheoryData<string> Sets => [.. Moment.Sets.Order()];

    /// <summary>With the people who stand there as examples, and without what the game fills in.</summary>
    [AvaloniaTheory]
    [MemberData(nameof(Sets))]
    public void A_set_is_drawn_in_every_window(string set)
    {
        foreach (var (width, height) in new[] { (1280, 800), (375, 812) })
        {
            var stage = new Stage { Place = set, Tall = width < 1000 ? 0.5 : 1 };
            var window = Show(stage, width, height);
            window.Save($"set-{set}-{width}");
            window.Close();
        }
    }

    /// <summary>Also where the scene is asked for before it has a window.</summary>
    [AvaloniaTheory]
    [InlineData(1280, 800, 6)]
    [InlineData(375, 812, 3)]
    public void Nobody_is_seen_by_half(double width, double height, int people)
    {
        // Five names and one actor make the six expected in the wide window. The narrow one has
        // room for three, and the others must be left out whole, not cut off at the edge.
        var stage = new Stage { Place = "company", Tall = 0.5, People = ["Ann", "Ben", "Cleo", "Dan", "Eve"], Parts = { new Actor() } };
        var window = Show(stage, width, height);
        Assert.Equal(people, stage.GetVisualDescendants().OfType<StillFigure>().Count());
        window.Close();
    }

    [AvaloniaTheory]
    [InlineData("Wolverine Ballet", true)]
    [InlineData("Cherry Mechanics", false)]
    public void An_act_has_a_guitar_on_its_stage_if_somebody_plays_it(string act, bool hasGuitar)
    {
        using var player = Player.AtHome();
        var stage = new Stage { Place = "act-stage", People = Db.Query<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId", act) };
        // The members come from the game's database in a fixed order, so the same people are given
        // to the stage in every run.
        var window = Show(stage, 1280, 800);
        Assert.Equal(hasGuitar, stage.GetVisualDescendants().OfType<StillFigure>().Any(figure => figure.Stand!.Pose.StartsWith("guitar")));
        window.Save("set-guitar-" + hasGuitar);
        window.Close();
    }

    [AvaloniaFact]
    public void The_next_step_takes_over_when_it_is_ready()
    {
        var cover = new CoverView { Title = "Window Seat", Act = "Mara Quill" };
        // Ties the cover to the area of that name: it stays hidden in the first step and is seen
        // once the next has taken over.
        Stage.SetArea(cover, "cover");
        var stage = new Stage { Place = "campfire", People = ["Wren Halloran"], Parts = { cover } };
        var window = Show(stage, 1280, 800);
        Assert.Equal(2, Figures().Count());
        Assert.False(cover.IsEffectivelyVisible);
        // Both steps show two figures, so a count can't tell them apart. This one figure leaving
        // the tree is the sign that the old scene is gone.
        var before = Figures().First();

        stage.Step = "sunday";
        Wait(window, () => !Figures().Contains(before));
        Assert.Equal(2, Figures().Count());
        Assert.True(cover.IsEffectivelyVisible);
        window.Save("set-step");
        window.Close();

        IEnumerable<StillFigure> Figures() => stage.GetVisualDescendants().OfType<StillFigure>();
    }

    /// <summary>Who lives is drawn after all others: a band would play without its singer.</summary>
    [AvaloniaFact]
    public void A_scene_comes_with_whoever_lives_in_it()
    {
        StageView.IsCheap = false;
        var seen = new List<bool>();
        // Listens for the moment a scene reaches full opacity, because a look afterwards would
        // miss a live figure that was finished too late. The handler hears every scenery in the
        // process, so it is disposed with the test.
        using var watch = Visual.OpacityProperty.Changed.AddClassHandler<Desktop.Scenery>((scene, change) =>
        {
            if (change.NewValue is 1.0)
                seen.Add(scene.Children.OfType<StageView>().Single().IsComplete);
        });
        var stage = new Stage { Place = "campfire", People = ["Wren Halloran"], Parts = { new Actor { IsLive = true } } };
        var window = Show(stage, 1280, 800);
        // By the third time all other pictures are at hand.
        foreach (var step in (string?[])["sunday", null])
        {
            // Taken before the step changes, so that a scene which takes over quickly is still
            // counted as new.
            var count = seen.Count;
            stage.Step = step;
            Wait(window, () => seen.Count > count);
        }
        Assert.DoesNotContain(false, seen);
        window.Close();
    }

    /// <summary>A guitar needs a wider picture, which takes its time.</summary>
    [AvaloniaFact]
    public void Who_takes_up_a_guitar_keeps_their_shape_until_they_are_seen_with_it()
    {
        StageView.IsCheap = false;
        var artist = new Actor { IsLive = true, Pose = "standing" };
        var window = Show(new Stage { Place = "campfire", Parts = { artist } }, 1280, 800);
        var figure = window.GetVisualDescendants().OfType<StageView>().Single();
        // Both are measured before the pose changes, for comparison with the moment after it.
        var (narrow, covered) = (figure.Bounds.Width, Covered());
        artist.Pose = "guitar_1";
        // Only the layout is run, without Wait, so that the figure is caught between the two
        // poses: its frame is already wider while the new picture may still be under way.
        window.UpdateLayout();
        Assert.True(figure.Bounds.Width > narrow);
        // An old picture stretched to the wider frame would cover clearly more. With 50,000 pixels
        // before, 48,500 to 51,500 are accepted.
        Assert.InRange(Covered(), covered * 0.97, covered * 1.03);
        window.Close();

        // Counts the pixels on which the figure leaves anything at all, drawn alone into an empty
        // bitmap. A pixel is one int of four bytes, hence the row length of 800 * 4.
        double Covered()
        {
            using var seen = new RenderTargetBitmap(new PixelSize(800, 800));
            seen.Render(figure);
            var pixels = new int[800 * 800];
            // The pixels are copied to a bare address, so the array must not be moved by the
            // garbage collector until the copy is done.
            var held = GCHandle.Alloc(pixels, GCHandleType.Pinned);
            seen.CopyPixels(new PixelRect(seen.PixelSize), held.AddrOfPinnedObject(), pixels.Length * 4, 800 * 4);
            held.Free();
            return pixels.Count(pixel => pixel != 0);
        }
    }

    /// <summary>Home's stage and its actors stay as long as the game runs.</summary>
    [AvaloniaFact]
    public void Scenes_that_have_left_are_forgotten()
    {
        var stage = new Stage { Place = "campfire", People = ["Wren Halloran"], Parts = { new Actor() } };
        var window = Show(stage, 1280, 800);
        // Held weakly, as a plain reference would itself keep the scene alive and the test could
        // never pass.
        var first = Scene();
        // The toolkit may hold on to the last one.
        foreach (var step in (string?[])["sunday", null, "sunday"])
        {
            var before = Scene();
            stage.Step = step;
            Wait(window, () => !IsOnStage(before));
        }
        // References can hang on in queued jobs and in the renderer, so both are run before each
        // collection. It stops as soon as the scene is gone and gives up after 50 rounds.
        for (var time = 0; time < 50 && first.IsAlive; time++)
        {
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.False(first.IsAlive);
        window.Close();

        // Kept out of line so that the strong reference ends with this call; inlined, it could
        // live on in the test's own frame and hold the scene.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Scene() => new(stage.GetVisualDescendants().OfType<Desktop.Scenery>().Last());

        // The target is a strong reference for as long as it is compared, so this too must stay in
        // a frame of its own.
        [MethodImpl(MethodImplOptions.NoInlining)]
        bool IsOnStage(WeakReference scene) => stage.GetVisualDescendants().OfType<Desktop.Scenery>().Contains(scene.Target);
    }

    /// <summary>A list that leads to many places asks each for the same step.</summary>
    [Fact]
    public void A_set_without_a_step_stands_as_it_is() =>
        Assert.Same(Moment.Of("tour-bus-stop", hasBand: true), Moment.Of("tour-bus-stop", "empty", hasBand: true));

    /// <summary>People take their light from the place as it is painted, not as it was drawn.</summary>
    [Theory]
    [InlineData("#E0302A", 0)]
    [InlineData("#2E4BFF", 2)]
    public void A_coloured_hall_lights_its_people_in_its_own_colour(string hue, int strongest)
    {
        var hall = Moment.Of("hall-of-covers") with { Chosen = hue };
        var (air, _) = Ambience.Of(hall, PlaceLight.Evening).Around(hall.Figures[^1]);
        byte[] parts = [air.Red, air.Green, air.Blue];
        // Gives the place of the strongest part in red, green, blue: #2E4BFF is strongest in its
        // blue, FF, so 2 is expected.
        Assert.Equal(strongest, Array.IndexOf(parts, parts.Max()));
    }

    /// <summary>
    /// What it returns is ready and has come to rest, so figures can be counted and compared right
    /// away. The caller closes the window.
    /// </summary>
    private static Window Show(Stage stage, double width, double height)
    {
        var window = TestWindow.Show(stage, width, height);
        Wait(window, () => stage.IsReady);
        Motion.Settle(window);
        return window;
    }

    /// <summary>
    /// Each round runs the waiting jobs, takes in finished pictures, moves the motion on by 0.02
    /// and draws once. The 30,000 rounds with their pauses of 2 ms last at least a minute before
    /// the test fails. The condition is asked once more at the end, so it must bear being asked
    /// twice.
    /// </summary>
    private static void Wait(Window window, Func<bool> until)
    {
        for (var wait = 0; wait < 30_000 && !until(); wait++)
        {
            Dispatcher.UIThread.RunJobs();
            PictureStore.Settle();
            // One scene fades in over the other, which would wait for the machine's own time.
            Motion.Pass(window, 0.02);
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            Thread.Sleep(2);
        }
        Assert.True(until());
    }
}
