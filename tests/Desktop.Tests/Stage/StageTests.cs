/*
 * Draws figures into pictures in memory and judges them by their pixels, besides checking the
 * figure files themselves. Look resets the loop and gives a camera with its surface, Turned sets
 * the way a figure faces, and each call of Render brings the surface up to date. The loop and the
 * stage are shared by all tests, so those that place figures by hand reset the loop when they
 * finish, or their figures could turn up in the next picture.
 */
using System.IO.Compression;
using System.Numerics;
using Avalonia.Controls.Primitives;
using Avalonia.Headless.XUnit;
using KEL.Engine;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using Camera = KEL.Engine.Camera;
using Material = KEL.Engine.Material;
using Node = KEL.Engine.Node;

namespace KEL.Desktop.Tests;

/// <summary>Figures are drawn off screen, without a display.</summary>
public class StageTests
{
    /// <summary>
    /// The test framework makes a new instance for each test, so only the first one creates a stage
    /// and the others go on using it.
    /// </summary>
    public StageTests() => Machine.Stage ??= new ToonStage();

    [AvaloniaFact]
    public void Views_show_whole_figures()
    {
        var people = new UniformGrid { Columns = 7 };
        for (var seed = 0; seed < 14; seed++)
            people.Children.Add(new StageView { Seed = seed });
        var window = TestWindow.Show(people, 1260, 760);
        window.Draw("figures");
        window.Close();
    }

    [Fact]
    public void Every_figure_file_is_sound()
    {
        using var files = ZipFile.OpenRead(Figures.File);
        // Entry lengths are those of the unpacked files, so this limits the unpacked total to 40
        // million bytes; the lower bound catches an archive with nothing in it.
        Assert.InRange(files.Entries.Sum(e => e.Length), 1, 40_000_000);
        foreach (var file in files.Entries.Where(e => e.Name.EndsWith(".glb")))
        {
            using var stream = file.Open();
            var bytes = new MemoryStream();
            stream.CopyTo(bytes);
            var model = ModelRoot.ParseGLB(bytes.ToArray(), new ReadSettings { Validation = ValidationMode.Strict });
            // A figure file has either exactly one skin or, without that, exactly two nodes.
            Assert.True(model.LogicalSkins.Count == 1 || model.LogicalNodes.Count == 2, file.Name);
        }
    }

    [AvaloniaFact]
    public void A_picture_is_drawn_anew_only_when_something_moved()
    {
        var (camera, surface) = Look();
        var figure = Turned(RandomFigure.Create(1), 180);
        var drawn = 0;
        surface.Drawn += () => drawn++;
        camera.Render();
        // Kept as the measure for all that follows: the same figure must give these very bytes
        // again, and a new pose must not.
        var first = surface.Read();
        camera.Render();
        Assert.Equal(1, drawn);
        // Every fourth byte is a pixel's alpha. More than 5000 of the 120,000 pixels must be
        // opaque, otherwise the comparisons below could be between empty pictures.
        Assert.True(first.Pixels.Where((_, i) => i % 4 == 3).Count(a => a == 255) > 5000);

        // Cleared by somebody else, it shows the same figure again.
        surface.Clear(default);
        camera.Render();
        Assert.Equal(first.Pixels, surface.Pixels);

        // So it does after the stage has given back what it doesn't need while nobody plays.
        ToonStage.Rest();
        surface.Clear(default);
        camera.Render();
        Assert.Equal(first.Pixels, surface.Pixels);

        Figures.Pose(figure, "waving");
        camera.Render();
        Assert.NotEqual(first.Pixels, surface.Pixels);
        Loop.Reset();
    }

    [AvaloniaFact]
    public void What_moves_while_a_picture_is_drawn_beside_the_game_is_drawn_after_it()
    {
        var (camera, surface) = Look();
        var figure = Turned(RandomFigure.Create(1), 180);
        (camera.Enabled, camera.IsPatient) = (true, true);
        // A patient camera leaves the surface empty at first and has its picture drawn beside the
        // game, which gives the pose below time to change in the meantime.
        camera.Render();
        Assert.DoesNotContain(surface.Pixels, part => part > 0);
        Figures.Pose(figure, "waving");
        PictureStore.Settle();
        // Has to show the new pose already, as it is compared below with a picture drawn at once
        // after the change.
        var later = surface.Read();

        camera.IsPatient = false;
        surface.Clear(default);
        camera.Render();
        // Two empty pictures would be equal as well, so something must have been drawn.
        Assert.Contains(surface.Pixels, part => part > 0);
        Assert.Equal(later.Pixels, surface.Pixels);
        Loop.Reset();
    }

    /// <summary>Skin is painted green here: none may be seen between collar and shoes.</summary>
    [AvaloniaTheory]
    [InlineData("body maleArms", "mshirt3 mpants1 ShoesMale")]
    [InlineData("body maleArms", "mshirt3 mpants1 ShoesMale mBelt")]
    [InlineData("body maleArms", "TuxMale Pants1Male ShoesMale")]
    [InlineData("body maleArms", "mNightshadeTribute")]
    [InlineData("body_female womanArms", "fshirt4 Pants1Female ShoesFemale")]
    [InlineData("body_female womanArms", "fshirt4 Pants1Female ShoesFemale fbelt")]
    [InlineData("body_female womanArms", "fRedMetallicCatsuit")]
    public void Clothes_cover_the_skin_of_every_body_in_every_pose(string body, string clothes)
    {
        var (camera, surface) = Look();
        var rig = Turned(Figures.Plan!.Build("Rig"), 200);
        var green = new Material("Green", "Flat");
        green.Set("_BaseColor", new Rgba(0, 1, 0));
        Figures.Show(rig, body.Split(' ').Concat(clothes.Split(' ')));
        foreach (var part in body.Split(' '))
            Figures.Part(rig, part).Shared = [green];
        // The plain body comes first because the weights set for the second shape are not taken
        // back. Parts without the shape answer with a negative index and stay as they are.
        foreach (var shape in new[] { "", "Obese1" })
        {
            foreach (var part in rig.Below<SkinnedRenderer>())
            {
                if (part.Shape(shape) is >= 0 and var at)
                    part.Weights[at] = 100;
            }

            foreach (var pose in new[] { "standing", "cheering", "armsCrossed", "guitar_1", "injured" })
            {
                Figures.Pose(rig, pose);
                camera.Render();
                // Out of 120,000 pixels at most five may be green, counted anew for each pose.
                Assert.True(Green(rig, surface) < 6, $"{pose} {shape}");
            }
        }
        Loop.Reset();
    }

    /// <summary>Colours change their order on the way into a picture.</summary>
    [AvaloniaFact]
    public void Skin_keeps_its_colour_in_every_picture()
    {
        Loop.Reset();
        var person = new Person(1, "Male", new Likeness("Male", "C98A5E", "2A1A1C", "2A1A1C", "4A3020", "", null, null));
        using var still = Portrayal.Draw(person, new Art.Stand("", 0, 0, 400, "standing"), "standing", StageLight.Home, new(180, 200));
        var face = still.Pixels.Where(pixel => pixel.Alpha == 255).Take(400).ToList();
        // C98A5E has 201 of red and 94 of blue, about 2.1 to 1. With the two exchanged it would be
        // under 0.5, so 1.3 tells the cases apart even when light shifts the colours.
        Assert.True(face.Average(pixel => pixel.Red) > 1.3 * face.Average(pixel => pixel.Blue));
        Loop.Reset();
    }

    [AvaloniaFact]
    public void A_tattoo_is_seen()
    {
        var (camera, surface) = Look();
        var rig = Turned(Figures.Plan!.Build("Rig"), 180);
        Figures.Show(rig, ["body", "maleArms"]);
        camera.Render();
        var bare = surface.Read();
        var skin = Figures.Part(rig, "body");
        // The tattoo goes behind the materials already there, so the skin is still painted under
        // it. One for the chest is chosen, as the figure faces the camera.
        skin.Shared =
        [
            .. skin.Shared, Figures.Plan.Material(Figures.Plan.Lists["allTattoos"].First(name => name.Contains("chest", StringComparison.OrdinalIgnoreCase)))
        ];
        camera.Render();
        Assert.NotEqual(bare.Pixels, surface.Pixels);
        Loop.Reset();
    }

    /// <summary>
    /// Counts green pixels outside three circles around neck and hands. Bones are projected as the
    /// camera from Look sees them: 400 pixels show 1.96 units from a top edge at 0.86 + 0.98 =
    /// 1.84, so a bone at height 1.35 lies in row (1.84 - 1.35) / 1.96 * 400 = 100. The middle
    /// column is 150.
    /// </summary>
    private static int Green(Node rig, Surface surface)
    {
        // Neck and wrists are bare.
        var free = new[] { ("Neck", 34), ("LeftHand", 17), ("RightHand", 17) }.Select(f =>
            (Place: rig.Get<Animator>()!.Bone(f.Item1)!.WorldPosition, Radius: f.Item2)).Select(f =>
            (X: 150 + f.Place.X / 1.96f * 400, Y: (1.84f - f.Place.Y) / 1.96f * 400, f.Radius)).ToArray();
        var count = 0;
        // Begins at the row of the neck, since the head above it is bare and would be counted.
        for (var y = (int)free[0].Y; y < surface.Height; y++)
        {
            for (var x = 0; x < surface.Width; x++)
            {
                var at = (y * surface.Width + x) * 4;
                var (r, g, b) = (surface.Pixels[at], surface.Pixels[at + 1], surface.Pixels[at + 2]);
                // Green must be more than twice both red and blue, which still finds skin in the
                // shade but not grey or yellowish cloth. Values up to 60 are too dark to tell.
                if (g > 60 && g > 2 * r && g > 2 * b && !free.Any(f => (x - f.X) * (x - f.X) + (y - f.Y) * (y - f.Y) < f.Radius * f.Radius))
                    count++;
            }
        }

        return count;
    }

    private static Node Turned(Node figure, float degrees)
    {
        figure.Rotation = Node.Euler(0, degrees, 0);
        return figure;
    }

    /// <summary>
    /// The camera is disabled, so it draws when a test calls Render and not with the loop. Green
    /// repeats the numbers for height, size and surface set here; change them in both places.
    /// </summary>
    private static (Camera, Surface) Look()
    {
        Loop.Reset();
        var surface = new Surface(300, 400);
        var camera = new Node("Camera") { Position = new Vector3(0, 0.86f, -6) }.Add<Camera>(c => c.Enabled = false);
        (camera.Target, camera.Orthographic, camera.OrthographicSize) = (surface, true, 0.98f);
        return (camera, surface);
    }
}
