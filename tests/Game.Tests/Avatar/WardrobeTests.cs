/*
 * Exercises what a figure wears, from the list of garments down to the meshes and materials that
 * draw them. The tests build a person with Figures, change its state, and let a frame pass with
 * Loop.Tick or call the component's own update directly. The mesh tests hang a bridge under the
 * person that draws a replacement mesh while the rig's own renderer is forced off, and the muscle
 * test works on materials that belong to this figure. The loop is shared state, so it is reset
 * before a test begins and again at its end.
 */
namespace KEL.Tests;

public class WardrobeTests
{
    public WardrobeTests() => Loop.Reset();

    [Fact]
    public void A_wardrobe_begins_with_the_basic_clothes_and_takes_packs_once()
    {
        var person = Figures.Person("Person");
        Loop.Tick(0.02);
        // The Add variant is compared by what it returns: nothing for the costume pack, whose
        // seven pieces are found under the name without "Pack", and 43 for the bundle. Those 43
        // are the last part of the 119 counted below.
        var basic = person.GetClothingItemsAdd("PoisonPinkCostumePack");
        Assert.Empty(basic);
        Assert.Equal(7, person.GetClothingItems("PoisonPinkCostume").Count);
        Assert.Equal(43, person.GetClothingItemsAdd("ClothingBundle").Count);
        var all = person.GetAllClothingItems();
        // With the garments for the stage.
        Assert.Equal(71 + 5 + 43, all.Count);
        Assert.Equal(["Default Shoes", "No Shirt", "Default Shirt"], all.Take(3).Select(i => i.Name));
        // The garment's name is passed as the message, so a failure tells which one lacks a
        // skinned renderer. The male and female variants may be empty, but the scene objects may
        // not.
        Assert.All(all, i => Assert.True(i.SceneObjects.Count > 0
            && i.SceneObjects.Concat(i.MaleVariant).Concat(i.FemaleVariant).All(o => o.Get<SkinnedRenderer>() is not null), i.Name));
        // Every slot that a garment colours is there.
        Assert.All(all, i => Assert.True(i.SceneObjects.Max(o => o.Get<SkinnedRenderer>()!.Mesh!.Slots) >= (i.Materials?.Count ?? 0), i.Name));
        // A name that is already in the wardrobe is refused, even with empty lists and a known
        // category.
        Assert.Throws<ArgumentException>(() => person.AddClothingItem("No Shirt", [], null, "Shirt", false, null, null, null, null, "Basic", false, false));
        Loop.Reset();
    }

    /// <summary>
    /// The rows mix upper and lower case because the category is matched without regard to it,
    /// while Category keeps the spelling it was given. A word that belongs to no group ends as
    /// "Unknown".
    /// </summary>
    [Theory]
    [InlineData("SHIRT", "Top (shirt)", true, false, false, false)]
    [InlineData("Full Body", "Full Body", true, true, true, false)]
    [InlineData("tuxedo", "Top And Bottom (dress, tuxedo, suit)", true, true, false, false)]
    [InlineData("accessories", "Unknown", false, false, false, true)]
    public void A_category_tells_what_a_garment_replaces(string category, string group, bool shirt, bool pants, bool shoes, bool accessory)
    {
        var person = Figures.Person("Person");
        person.AddClothingItem("default thing", [], null, category, false, null, null, null, null, "Basic", false, false);
        var item = person.GetAllClothingItems()[0];
        Assert.Equal((category, group, accessory, true), (item.Category, item.UmbrellaCategory, item.IsAccessory, item.isDefault));
        Assert.Equal((shirt, pants, shoes), (item.needsShirtOnReplacement, item.needsPantsOnReplacement, item.needsShoesOnReplacement));
        // The replacement flags follow the category as it is now, not as it was when the garment
        // was added, so the rows that began with true turn false here.
        item.Category = "Hat";
        Assert.False(item.needsShirtOnReplacement);
        Loop.Reset();
    }

    [Fact]
    public void A_fitted_mesh_is_drawn_for_the_rigs_own_and_follows_it()
    {
        var person = Figures.Person("Person");
        SkinnedRenderer body = Part("body"), shirt = Part("Shirt1Male");
        body.Object.Active = true;
        // Six indices are two triangles, which is why exactly six are missing from the output once
        // the shirt is shown.
        var covered = body.Mesh!.Data.SubMeshes[0][..6];
        // The entries are set in the callback of Add, and the bridge has its output at once,
        // without a call to Initialize. Entries set after Add need that call, as the next test
        // shows.
        var bridge = new Node("Fit", person.Object).Add<LiveWardrobeRendererBridge>(b => b.entries =
        [
            new()
            {
                stableId = "torso", source = body, expectedMesh = body.Mesh,
                replacementMesh = body.Mesh.Copy(), coverageTrigger = shirt, hiddenTriangles = covered
            },
        ]);
        var output = bridge.OutputFor(body)!;
        Assert.True(body.ForceOff && !output.ForceOff && output.Object.IsShown);
        // Measured while the shirt is still hidden, since the trigger would already have cut the
        // covered triangles out.
        var whole = output.Mesh!.Data.SubMeshes[0].Length;

        shirt.Object.Active = true;
        // Shape weights and colour overrides are set on the rig's renderer only. The frame has to
        // carry them to the output, or the drawn body would keep its old build and colour.
        body.Weights[body.Shape("Fat1")] = 60;
        body.Overrides(0, true)!.Set("_BaseColor", new Rgba(0, 1, 0));
        Loop.Tick(0.02);
        Assert.Equal(whole - 6, output.Mesh.Data.SubMeshes[0].Length);
        Assert.Equal(60, output.Weights[output.Shape("Fat1")]);
        Assert.Equal(new Rgba(0, 1, 0), output.From(0, output.Shared[0]!, "_BaseColor").Color("_BaseColor"));

        // The same corners in another order are another triangle.
        Assert.True(bridge.RegisterCoverage(body, shirt, [covered[1], covered[2], covered[0]]));
        // Registering the same triangles for the same trigger again is accepted, so callers may
        // repeat themselves. Other triangles for that pair throw. The entry's own hiddenTriangles
        // don't count as an earlier registration, or the first call would have thrown too.
        Assert.True(bridge.RegisterCoverage(body, shirt, [covered[1], covered[2], covered[0]]));
        Assert.Equal("Conflicting additive coverage for Shirt1Male.",
            Assert.Throws<InvalidOperationException>(() => bridge.RegisterCoverage(body, shirt, covered)).Message);
        // The shirt is no entry's source, so there is nothing to cover and the answer is false
        // instead of an exception.
        Assert.False(bridge.RegisterCoverage(shirt, body, covered));

        // While the source wears a mesh other than the expected one, the bridge steps aside and
        // lets the rig draw itself. It takes over again once the expected mesh is back.
        var mesh = body.Mesh;
        body.Mesh = shirt.Mesh;
        Loop.Tick(0.02);
        Assert.True(!body.ForceOff && !output.Object.Active);
        body.Mesh = mesh;
        Loop.Tick(0.02);
        Assert.True(body.ForceOff && output.Object.Active);

        bridge.Enabled = false;
        Loop.Tick(0.02);
        Assert.False(body.ForceOff);
        Assert.Null(person.Object.Child("Skin/Modular torso"));

        // Four indices make no whole number of triangles. Initialize reports this through its
        // result and names the entry by its stableId.
        bridge.entries[0].hiddenTriangles = [1, 2, 3, 4];
        Assert.False(bridge.Initialize(out var error));
        Assert.Equal("Invalid triangle coverage data: torso", error);
        Loop.Reset();

        SkinnedRenderer Part(string name) => Figures.Part((Node)person.Object, name);
    }

    [Fact]
    public void A_fit_that_cannot_be_read_leaves_the_rig_as_it_was()
    {
        var person = Figures.Person("Person");
        SkinnedRenderer body = Figures.Part((Node)person.Object, "body"), shirt = Figures.Part((Node)person.Object, "Shirt1Male");
        // The loader throws only when the mesh data is read, so the damage comes to light inside
        // Initialize and not here.
        var damaged = new Mesh("damaged", [], 1, () => throw new InvalidDataException("The file is damaged"));
        var bridge = new Node("Fit", person.Object).Add<LiveWardrobeRendererBridge>();
        // The sound entry stands first on purpose: when the second fails, the first must be undone
        // as well, or the body would stay hidden with nothing drawn in its place.
        bridge.entries =
        [
            new() { stableId = "torso", source = body, expectedMesh = body.Mesh, replacementMesh = body.Mesh!.Copy() },
            new() { stableId = "shirt", source = shirt, expectedMesh = shirt.Mesh, replacementMesh = damaged },
        ];
        Assert.False(bridge.Initialize(out var error));
        Assert.Equal("The file is damaged", error);
        Assert.False(body.ForceOff);
        Assert.Null(bridge.OutputFor(body));

        // A mesh that is gone is no mesh: what drew in its place goes too.
        body.Mesh = body.Mesh.Copy();
        // The entry still expects the first mesh while the body now wears a copy of it, and the
        // bridge accepts that. Destroying the copy below leaves the rig's own mesh intact.
        bridge.entries = bridge.entries[..1];
        Assert.True(bridge.Initialize(out _));
        Assert.True(body.ForceOff);
        body.Mesh.Destroy();
        bridge.Synchronize();
        Assert.False(body.ForceOff || bridge.OutputFor(body)!.Object.Active);
        Loop.Reset();
    }

    [Fact]
    public void Normals_are_worked_out_anew_when_several_builds_are_strong()
    {
        var person = Figures.Person("Person");
        var body = Figures.Part((Node)person.Object, "body");
        body.Object.Active = true;
        var bridge = new Node("Fit", person.Object).Add<LiveWardrobeRendererBridge>(b => b.entries =
            [new() { stableId = "torso", source = body, expectedMesh = body.Mesh, replacementMesh = body.Mesh!.Copy() }]);
        var normals = bridge.Object.Add<KELCombinedShapeNormals>(n => n.bridge = bridge);
        var data = bridge.OutputFor(body)!.Mesh!.Data;
        // The array itself is kept, because Assert.Same asks for this very object: going back to
        // weak shapes must return the mesh's own normals and not an equal set worked out again.
        var plain = data.Normals;

        Shape(60, 40);
        Assert.Same(plain, data.Normals);
        Shape(60, 50);
        Assert.NotEqual(plain, data.Normals);
        // With what the shapes add they are of length one again.
        var fat = data.Shapes.Single(s => s.Name == "Fat1").Normals;
        var muscle = data.Shapes.Single(s => s.Name == "Muscle1").Normals;
        // A shape adds its normals times its weight divided by 100, hence 0.6 and 0.5 for weights
        // of 60 and 50. The stored normals must allow for that, so they needn't be of length one
        // themselves.
        Assert.All(Enumerable.Range(0, 200), i => Assert.InRange((data.Normals[i] + fat[i] * 0.6f + muscle[i] * 0.5f).Length(), 0.999f, 1.001f));
        Shape(60, 40);
        Assert.Same(plain, data.Normals);
        // Disabled while both shapes are at their strongest, so the plain normals can only come
        // back through the disabling.
        Shape(100, 100);
        normals.Enabled = false;
        Assert.Same(plain, data.Normals);
        Loop.Reset();

        void Shape(float fat, float muscle)
        {
            (body.Weights[body.Shape("Fat1")], body.Weights[body.Shape("Muscle1")]) = (fat, muscle);
            // The order matters: the bridge first brings the body's new weights to the drawn mesh,
            // and only then are its normals refreshed.
            bridge.Synchronize();
            normals.Refresh();
        }
    }

    /// <summary>
    /// The strength follows the curve x * x * (3 - 2x) with x = muscle / 100, held at 1. For 25
    /// that is 0.0625 * 2.5 = 0.15625, and 150 gives 1. A shirt or a female figure gives 0 whatever
    /// the muscle.
    /// </summary>
    [Theory]
    [InlineData(50, "No Shirt", "Male", 0.5f)]
    [InlineData(25, "No Shirt", "Male", 0.15625f)]
    [InlineData(150, "No Shirt", "Male", 1)]
    [InlineData(50, "Default Shirt", "Male", 0)]
    [InlineData(50, "No Shirt", "Female", 0)]
    public void Bare_skin_shows_muscles_on_materials_of_its_own_only(float muscle, string shirt, string gender, float strength)
    {
        const string Much = "_BaseMapStackingLayer1MasterStrength";
        var person = Figures.Person("Person");
        Material own = Figures.Part((Node)person.Object, "body").Own(0)!, arms = Figures.Part((Node)person.Object, "maleArms").Own(0)!;
        // The gender is static and outlives the person, so it is put back at the end.
        var before = Attributes.gender;
        (Attributes.gender, person.muscle, person.activeShirt) = (gender, muscle, shirt);
        var muscles = person.Object.Add<KELMaleMuscleDefinition>();
        // With only the arms' material listed, one renderer is taken on. The second call lists the
        // body's too, and from then on the arms get 0.6 of the body's strength.
        muscles.Configure(person, [arms]);
        Assert.Equal(1, muscles.ConfiguredRendererCount);
        muscles.Configure(person, [own, arms]);
        muscles.Synchronize();
        Assert.Equal((strength, strength * 0.6f, strength), (own.Number(Much), arms.Number(Much), muscles.AppliedStrength));
        Assert.Equal(strength > 0, own.Keyword("_BASEMAP_STACKING_LAYER1") && own.Picture("_BaseMapStackingLayer1Tex") is not null);
        muscles.Enabled = false;
        Assert.Equal((0, false), (own.Number(Much), own.Keyword("_BASEMAP_STACKING_LAYER1")));
        Attributes.gender = before;
        Loop.Reset();
    }
}
