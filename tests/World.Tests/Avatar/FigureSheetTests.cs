/*
 * Draws many figures into contact sheets, so that clothes, hair, poses and builds can be judged by
 * eye. Each test hands Save a list of labels with functions that make or change a figure. Save
 * calls them one at a time and draws each result before asking for the next, which is what lets
 * two shared rigs serve for hundreds of pictures. The only automatic check is that the middle of
 * each picture isn't empty.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;
using SkiaSharp;
using Camera = KEL.Engine.Camera;
using Node = KEL.Engine.Node;

namespace KEL.Desktop.Tests;

/// <summary>Leaves sheets of people, clothes and poses in artifacts, for somebody with an eye.</summary>
public class FigureSheetTests
{
    /// <summary>
    /// Small pictures of 40 by 80 are enough for the check when nobody will look; a viewer gets 200
    /// by 400. The height is computed from the width, so the width must be declared first.
    /// </summary>
    private static readonly int width = TestWindow.HasViewer ? 200 : 40, height = 2 * width;

    /// <summary>
    /// Runs before each test, as xUnit makes a new instance for each: the stage is kept once made,
    /// while the loop starts clean.
    /// </summary>
    public FigureSheetTests()
    {
        Machine.Stage ??= new ToonStage();
        Loop.Reset();
    }

    /// <summary>
    /// The seeds 0 to 39 give four rows of ten, and a number under a picture is the seed that makes
    /// that figure again.
    /// </summary>
    [AvaloniaFact]
    public void Forty_people_nobody_picked() =>
        Save("people", 10, Enumerable.Range(0, 40).Select(seed => ($"{seed}", new Func<Node>(() => RandomFigure.Create(seed)))));

    [AvaloniaFact]
    public void Every_pose_of_both()
    {
        // Sorted by name, so a pose keeps its neighbours when the plan's own order changes.
        var poses = Figures.Plan!.Poses.Select(pose => pose.Name).Order();
        Save("poses", 12, poses.SelectMany(pose => new[] { 5, 6 }.Select(seed => (pose, new Func<Node>(() =>
        {
            // Seed 5 is the woman and seed 6 the man, side by side: twelve columns hold six poses.
            var rig = RandomFigure.Create(seed, seed == 5 ? "Female" : "Male");
            Moods.React(rig, pose);
            return rig;
        })))));
    }

    [AvaloniaFact]
    public void Every_garment_on_both_bodies()
    {
        var rigs = new[] { "Female", "Male" }.ToDictionary(gender => gender, Dressed);
        // Must stay on until Save returns, because the clothes are put on inside Save and not
        // where the list is written.
        UIMaster.previewMode = true;
        var items = rigs["Male"].GetAllClothingItems().OrderBy(item => item.Category).ThenBy(item => item.Name);
        Save("garments", 16, items.SelectMany(item => rigs.Select(one => (item.Name, new Func<Node>(() =>
        {
            // The rig is shared, so the garment before has to come off first.
            one.Value.resetCharacter(false);
            one.Value.EquipClothing(item.Name, item.Category, false, true);
            return (Node)one.Value.Object;
        })))));
        UIMaster.previewMode = false;
    }

    /// <summary>Black hair shows its strands too.</summary>
    [AvaloniaFact]
    public void Every_haircut_and_beard()
    {
        Rgba[] colours = [new(0, 0, 0), new(0.29f, 0.44f, 0.91f), new(0.91f, 0.81f, 0.54f), new(0.48f, 0.23f, 0.13f)];
        var (her, him) = (Dressed("Female"), Dressed("Male"));
        // Decides who wears a cut: the names listed here go on the man, the others on the woman.
        var men = Figures.Plan!.Lists["maleHair"];
        Save("hair", 12, her.HairListgo.Select((hair, at) => (hair.Name, new Func<Node>(() => Wearing(men.Contains(hair.Name) ? him : her, hair.Name, "", at))))
            .Concat(him.BeardListgo.Select((beard, at) => (beard.Name, new Func<Node>(() => Wearing(him, "HeadHair47", beard.Name, at))))), isBust: true);

        Node Wearing(SaveCharacter rig, string hair, string beard, int at)
        {
            // Switches off whatever the last picture wore, in hair and beard alike, before the new
            // parts are coloured.
            foreach (var part in rig.HairListgo.Concat(rig.BeardListgo))
                part.Active = part.Name == hair || part.Name == beard;
            // The four colours take turns: the sixth haircut, at place 5, gets the second colour.
            rig.ColourHair(colours[at % 4], colours[at % 4]);
            return (Node)rig.Object;
        }
    }

    /// <summary>Crossed arms lie before every belly, and cloth covers it.</summary>
    [AvaloniaFact]
    public void Every_build_with_its_arms_crossed()
    {
        // The empty entry is the plain build without any shape. Two rigs with six builds fill a
        // row of twelve, so each row shows one pose.
        string[][] builds = [["Skinny"], [], ["Muscle1"], ["Fat1"], ["Obese1"], ["Fat1", "Obese1"]];
        var rigs = new[] { Dressed("Female"), Dressed("Male") };
        Save("builds", 12, ((string[])["breathingCrossed", "angry1", "handsOnHips"])
            .SelectMany(pose => rigs.SelectMany(rig => builds.Select(build => ($"{pose} {string.Join(' ', build)}", new Func<Node>(() =>
            {
                // Shapes would otherwise add up from one picture to the next, as the rig is the
                // same.
                rig.ResetBodyModifiers();
                foreach (var shape in build)
                    rig.SetShape(shape, 100);
                Moods.React((Node)rig.Object, pose);
                return (Node)rig.Object;
            }))))));
    }

    private static SaveCharacter Dressed(string gender)
    {
        var rig = Figures.Person(gender);
        rig.OwnGender = gender;
        rig.resetCharacter(false);
        return rig;
    }

    private static void Save(string name, int columns, IEnumerable<(string Label, Func<Node> Make)> people, bool isBust = false)
    {
        // The array forces each figure to be drawn once, right after it is made; drawing later
        // would show the shared rigs in their last clothes.
        var pictures = people.Select(one => (one.Label, Draw(one.Make(), isBust))).ToArray();
        // A figure that is missing or out of frame leaves the centre transparent, and the test
        // fails.
        Assert.All(pictures, one => Assert.NotEqual(0, one.Item2.GetPixel(width / 2, one.Item2.Height / 2).Alpha));
        ContactSheet.Save(name, columns, width, pictures, isBust ? width : height);
        Loop.Reset();
    }

    private static SKBitmap Draw(Node figure, bool isBust)
    {
        // A bust is square; a whole figure is twice as high as it is wide.
        var height = isBust ? width : FigureSheetTests.height;
        figure.Rotation = Node.Euler(0, 180, 0);
        var surface = new Surface(width, height, 4);
        // Disabled, so that it draws only when Render is called below and not with the loop's own
        // frames.
        var camera = new Node("Sheet").Add<Camera>(one => one.Enabled = false);
        (camera.Subject, camera.Target) = (figure, surface);
        Figures.Frame(camera, figure, (float)width / height, isBust);
        camera.Render();
        // Removed at once, or each picture would leave a camera behind in the scene.
        camera.Object.DestroyNow();
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // Copied byte for byte, so the surface must have the bitmap's size and its four bytes per
        // pixel in the order red, green, blue, alpha.
        System.Runtime.InteropServices.Marshal.Copy(surface.Pixels, 0, picture.GetPixels(), surface.Pixels.Length);
        return picture;
    }
}
