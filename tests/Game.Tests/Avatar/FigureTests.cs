/*
 * Holds the plan of the built figure, Figures.Plan, to the names and shapes that other data relies
 * on, and checks the rigs made from it. Two of the tests only read the plan, one of them against a
 * name table embedded in the test assembly. The others build rigs and look at which skinned parts
 * are shown, which colours they carry or where bones lie. Those put Loop.Reset before and after
 * their work, because Loop is static and its state would carry over into the next test.
 */
using System.Numerics;

namespace KEL.Tests;

public class FigureTests
{
    private static RigPlan Plan => Figures.Plan!;

    [Fact]
    public void Everything_keeps_its_name_and_its_place()
    {
        // The table has one heading line, which Skip(1) drops, and then lines of the form
        // "list:name name name". A missing resource gives a null stream, and the StreamReader then
        // throws, so the test can't pass without its table.
        using var table = new StreamReader(typeof(FigureTests).Assembly.GetManifestResourceStream("FigureNames.txt")!);
        foreach (var line in table.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1))
        {
            var (list, names) = (line.Split(':')[0], line.Split(':')[1].Split(' ', StringSplitOptions.RemoveEmptyEntries));
            switch (list)
            {
                case "parts":
                    // Except leaves the names that the plan lacks. Order and additional pieces
                    // don't matter here, unlike in the default case, where a name's index in its
                    // list has to stay the same.
                    Assert.Empty(names.Except(Plan.Pieces.Select(p => p.Name)));
                    break;
                case "materials":
                    Assert.Empty(names.Except(Plan.Materials.Select(m => m.Name)));
                    break;
                case "poses":
                    Assert.Empty(names.Except(Plan.Poses.Select(p => p.Name)));
                    break;
                default:
                    // New ones may come behind the old.
                    Assert.Equal(names, Plan.Lists[list].Take(names.Length));
                    break;
            }
        }
        Assert.Equal(66 + 13, Plan.Lists["HairListgo"].Length);
    }

    [Fact]
    public void Skin_and_clothes_follow_the_body_and_hair_follows_the_face()
    {
        string[] builds = ["Skinny", "Fat1", "Muscle1", "Obese1"], faces = ["FatFace", "SkinnyFace", "Angle"];
        foreach (var piece in Plan.Pieces)
        {
            // The "or" pattern binds tighter than &&, so a piece of any of the three groups counts
            // as on the head only if its name contains "Head".
            var onHead = piece.Name.Contains("Head") && piece.Group is "Skin" or "Hair" or "Beards";
            // Body skin, and whatever is tied to no single bone, has to bulge with the body. A
            // piece with a bone outside the Skin group is exempt.
            var worn = piece.Group == "Skin" && !onHead || piece.Bone is null;
            Assert.True(!worn || !builds.Except(piece.Shapes).Any(), piece.Name);
            Assert.True(!onHead || !faces.Except(piece.Shapes).Any(), piece.Name);
            Assert.True(!Plan.Lists["FootwearList"].Contains(piece.Name) || piece.Shapes.Contains("SmallFeet"), piece.Name);
        }
        // The order counts as well as the names: mouth1 must have exactly these four shapes, while
        // mouth2 may have more behind its first two.
        Assert.Equal(["Smile", "Small", "Sad", "Talk"], Plan.Pieces.Single(p => p.Name == "mouth1").Shapes);
        Assert.Equal(["Talk", "Angry"], Plan.Pieces.Single(p => p.Name == "mouth2").Shapes.Take(2));
    }

    [Fact]
    public void A_random_figure_is_complete_and_the_same_for_the_same_seed()
    {
        Loop.Reset();
        for (var seed = 0; seed < 40; seed++)
        {
            var look = Shown(RandomFigure.Create(seed));
            Assert.Equal(look, Shown(RandomFigure.Create(seed)));
            var male = look.Contains("body");
            // Both body lists are joined before the comparison, so a part of the other body fails
            // the test just as a missing one does. Both sides are sorted, since only the set of
            // names matters.
            Assert.Equal(Plan.Lists[male ? "MaleBodyList" : "FemaleBodyList"].Order(),
                look.Intersect(Plan.Lists["MaleBodyList"].Concat(Plan.Lists["FemaleBodyList"])).Order());
            foreach (var list in new[] { "EyeListgo", "NoseListgo", "EyebrowListgo", "HairListgo" })
            {
                Assert.Single(look.Intersect(Plan.Lists[list]));
            }
            AssertDressed(look, $"{seed}");
        }
        Loop.Reset();
    }

    [Fact]
    public void On_stage_people_wear_the_clothes_of_their_portrait()
    {
        Loop.Reset();
        foreach (var kind in new[] { "tee", "tank", "shirt", "leather", "denim", "suit", "hoodie", "dress" })
        {
            // A dress is tried on a woman only; the other kinds are tried on both.
            foreach (var gender in kind == "dress" ? ["Female"] : new[] { "Female", "Male" })
            {
                var rig = RandomFigure.Create(1, like: new(gender, "C98A5E", "2A1A1C", "2A1A1C", "4A3020", "crop", null, null, new(kind, "1FA8A0", "F2EEF6")));
                AssertDressed(Shown(rig), $"{gender} {kind}");
                // It is enough that one active part has a material in 1FA8A0, the first of the
                // garment's two colours. The second, F2EEF6, is not looked for.
                Assert.Contains(rig.Below<SkinnedRenderer>(), part => part.Object.Active && part.Shared.Any(cloth => cloth!.Color("_BaseColor") == RigPlan.Parse("1FA8A0")));
            }
        }
        Loop.Reset();
    }

    [Fact]
    public void Both_bodies_hang_on_the_same_bones_and_hands_keep_clear_of_a_belly()
    {
        Loop.Reset();
        var rig = Plan.Build("Rig");
        var animator = rig.Get<Animator>()!;
        // Shows one of the two bodies, sets its Obese1 weight and only then applies the pose, so
        // that the pose can take body and girth into account. The rig stays in that state after
        // the call, which the code below uses to read other bones.
        Vector3 Hand(string body, float obese)
        {
            foreach (var name in new[] { "body", "body_female" })
            {
                Figures.Part(rig, name).Object.Active = name == body;
            }
            var skin = Figures.Part(rig, body);
            skin.Weights[skin.Shape("Obese1")] = obese;
            Figures.Pose(rig, "handOnHip");
            return animator.Bone("LeftHand")!.WorldPosition;
        }
        // Called for its effect on the rig; the hand's position is not needed here.
        Hand("body", 0);
        var broad = MathF.Abs(animator.Bone("LeftUpperArm")!.WorldPosition.X);
        Hand("body_female", 0);
        // X is the distance from the middle of the body, so the male upper arm has to start 0.015
        // to 0.05 further out than the female one on the same bones.
        Assert.InRange(broad - MathF.Abs(animator.Bone("LeftUpperArm")!.WorldPosition.X), 0.015f, 0.05f);
        // Same body and same pose, once at full girth and once at none: the hand must move
        // visibly, but by no more than 0.3.
        Assert.InRange(Vector3.Distance(Hand("body", 100), Hand("body", 0)), 0.02f, 0.3f);
        Loop.Reset();
    }

    private static string[] Shown(Node rig) => [.. rig.Below<SkinnedRenderer>().Where(r => r.Object.IsShown).Select(r => r.Name).Order()];

    /// <summary>
    /// Asks for at least one shown part from each list, not for three different parts: a name that
    /// stands in several lists counts for all of them.
    /// </summary>
    private static void AssertDressed(string[] look, string who)
    {
        foreach (var list in new[] { "TopList", "BottomList", "FootwearList" })
            Assert.True(look.Intersect(Plan.Lists[list]).Any(), $"{who} lacks {list}");
    }
}
