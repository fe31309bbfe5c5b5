/*
 * Dresses, recolours and moves the flat figure on a puppet skeleton that has slots, bones and
 * skins but no art. Pictures are named after their skin, so a test can read from a slot which skin
 * dressed it, and the bones hold whatever pose the code under test gives them. The tests go from
 * the switcher alone, through colours found by title and the look stored in the database, to
 * leaning and waving, and end with the character editor driving the switcher.
 */
namespace KEL.Tests;

/// <summary>The flat figure, played by a skeleton without art.</summary>
public class FlatFigureTests
{
    /// <summary>
    /// The position in this array is the slot's index. Of files each attachment under it, so a part
    /// missing here would get index -1 and fit no slot.
    /// </summary>
    private static readonly string[] slots = ["head", "hair_front", "eye_iris_l", "top_front", "torso_pelvis", "LogoExample"];

    /// <summary>
    /// Stands in the place of a real skeleton animation. Applying animations changes nothing, so a
    /// bone moves only when a component writes its pose.
    /// </summary>
    private sealed class Puppet : SceneComponent, ISkeletonAnimation
    {
        public Skeleton? Skeleton { get; } = new()
        {
            Slots = [.. slots.Select(name => new SkeletonSlot(name, name))],
            Bones = [.. "main_ctrl pelvis spine_01 spine_02 spine_03 head arm_upper_back".Split(' ').Select(name => new SkeletonBone(name, new(0, 10, 90)))],
            DefaultSkin = Of("default", "head", "LogoExample"),
            Skins =
            [
                Of("base/male_base", "head"), Of("tops/default_male_shirt", "top_front"),
                Of("tops/default_female_shirt", "top_front"), Of("bottoms/unisex_pants", "torso_pelvis"),
                Of("hair/male_hair1", "hair_front"), Of("face/default_male_eyes", "eye_iris_l"), Of("full_body/male_suit1", "head", "top_front"),
            ],
        };

        public List<string> Played { get; } = [];

        public bool Prepare() => true;
        public bool HasAnimation(string name) => name != "Sing1";
        public void Play(int track, string animation, bool loops) => Played.Add($"{track} {animation}");
        public void ApplyAnimations() { }
        public void UpdateBones(bool withPhysics) { }
        public void RefreshMesh() { }
        /// <summary>
        /// The with expression makes a copy, so the attachment kept in the skin does not change its
        /// picture.
        /// </summary>
        public SkeletonAttachment WithPicture(SkeletonAttachment part, Picture picture) => part with { Picture = picture };

        public SkeletonSlot Slot(string name) => Skeleton!.FindSlot(name)!;

        private static SkeletonSkin Of(string name, params string[] parts)
        {
            var skin = new SkeletonSkin(name);
            foreach (var part in parts)
                skin.Attachments[(Array.IndexOf(slots, part), part)] = new SkeletonAttachment(part) { Picture = new Picture(1, 1) { Name = name } };
            return skin;
        }
    }

    [Fact]
    public void A_look_is_put_together_and_tinted()
    {
        Loop.Reset();
        var figure = new SceneObject("DaririvPlayerChar");
        // The puppet has to be on the object before the switcher, which is expected to have
        // dressed it as soon as it is added.
        var puppet = figure.Add<Puppet>();
        var switcher = figure.Add<DaririvSkinSwitcher>();
        Assert.Equal("base/male_base", puppet.Slot("head").Attachment!.Picture!.Name);
        Assert.Equal((switcher.skinToneColor, switcher.hairColor, switcher.eyeColor),
            (puppet.Slot("head").Color, puppet.Slot("hair_front").Color, puppet.Slot("eye_iris_l").Color));
        // No clothes colour has been chosen yet, so these are the reds of the default shirt and
        // trousers.
        Assert.Equal((0.78f, 0.55f), (puppet.Slot("top_front").Color.R, puppet.Slot("torso_pelvis").Color.R));

        switcher.SetChestLogo(new Picture(2, 2), 0.5f);
        Assert.Equal(0.5f, puppet.Slot("LogoExample").Attachment!.Scale.X);
        switcher.SetPantsColor(new Rgba(1, 0, 0));
        // The chest logo does not outlast a change of the trousers' colour: its slot is empty
        // afterwards.
        Assert.Null(puppet.Slot("LogoExample").Attachment);
        Assert.Equal(new Rgba(1, 0, 0), puppet.Slot("torso_pelvis").Color);

        // A suit keeps its own colours on what it covers, and takes no shirt's.
        switcher.SetOutfitTop("");
        switcher.SetOutfitExtra("full_body/male_suit1");
        Assert.Equal((Rgba.White, Rgba.White), (puppet.Slot("head").Color, puppet.Slot("top_front").Color));
        switcher.SetBodyVisible(false, showPantsOnly: true);
        // Hidden parts keep their slot and get an alpha of 0, while the trousers stay at 1.
        Assert.Equal((0, 1), (puppet.Slot("head").Color.A, puppet.Slot("torso_pelvis").Color.A));
        Loop.Reset();
    }

    /// <summary>
    /// Null means that no colour was found. Trousers and shirts are looked up separately: "White
    /// Pants" gives 0.90 for one and 0.95 for the other, and "Blue Jeans" only a shirt colour. "The
    /// Red One" gives neither, so a colour word alone is not enough.
    /// </summary>
    [Theory]
    [InlineData("Blue Jeans", null, 0.23f)]
    [InlineData("Zebra Striped Joggers", 0.75f, null)]
    [InlineData("White Pants", 0.90f, 0.95f)]
    [InlineData("Empire (Yellow)", null, 0.94f)]
    [InlineData("The Red One", null, null)]
    public void Clothes_without_a_colour_have_that_of_their_title(string title, float? pants, float? shirt)
    {
        Assert.Equal(pants, DaririvSkinSwitcher.TryGetPantsColor(title, out var ofPants) ? ofPants.R : null);
        Assert.Equal(shirt, DaririvSkinSwitcher.TryGetShirtColor(title, out var ofShirt) ? ofShirt.R : null);
    }

    [Fact]
    public void The_look_is_kept_under_its_present_names()
    {
        using var career = new TestCareer();
        var switcher = new SceneObject("DaririvPlayerChar").Add<DaririvSkinSwitcher>();
        // Kept for the comparison below, since an unreadable colour must leave the figure's tone
        // as it was.
        var tone = switcher.skinToneColor;
        DaririvAppearanceService.Save(new()
        {
            OutfitTopSkin = "", OutfitBottomSkin = " Default_Shorts ", HairSkin = "",
            SkinToneColor = "no colour", HairColor = "##FF0000", ShirtColor = "no colour"
        });
        // Saving what was loaded has to replace the row, so the count stays 1, and names already
        // brought up to date must survive a second pass.
        DaririvAppearanceService.Save(DaririvAppearanceService.Load());
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM player_daririv_appearance"));
        DaririvAppearanceService.ApplyToSwitcher(DaririvAppearanceService.Load(), switcher);
        // An empty top is a choice and stays empty, while empty hair falls back to a default. "
        // Default_Shorts " is found despite its spaces and capitals.
        Assert.Equal(("", "bottoms/unisex_pants", "hair/male_hair1"), (switcher.outfitTopSkin, switcher.outfitBottomSkin, switcher.hairSkin));
        // "no colour" is ignored, but "##FF0000" is still read as red in spite of the doubled
        // sign.
        Assert.Equal((tone, new Rgba(1, 0, 0)), (switcher.skinToneColor, switcher.hairColor));
        Assert.Equal("bottoms/unisex_pants", DaririvAppearanceService.MigrateSkinName("DEFAULT_SHORTS2", ""));
    }

    [Fact]
    public void A_figure_leans_after_the_finger_and_waves()
    {
        Loop.Reset();
        var figure = new SceneObject("Figure");
        var puppet = figure.Add<Puppet>();
        // The idle movement is off, so that it does not mix into the angles measured below.
        var lean = figure.Add<SkeletonDragLean>(one => (one.inputMode, one.idle2d5) = (SkeletonDragLean.InputMode.UI, false));
        lean.OnBeginDrag(new(100, 100));
        lean.OnDrag(new(500, 0));
        // Two seconds of frames give the lean time to settle before it is measured.
        for (var frame = 0; frame < 120; frame++)
            Loop.Tick(1 / 60.0);
        // The puppet's bones start at a rotation of 90, so this is the turn away from rest.
        float Turned(string bone) => puppet.Skeleton!.FindBone(bone)!.Pose.Rotation - 90;
        Assert.Equal(3, Turned("head"), 0.01f);
        // Crouched by half.
        Assert.Equal(7, puppet.Skeleton!.FindBone("main_ctrl")!.Pose.Y, 0.01f);
        // Half of the -5 degrees is -2.5 and a quarter of the 8 is 2, so spine_01 ends at -0.5
        // from rest.
        Assert.Equal(0.5f * -5 + 0.5f * 0.5f * 8, Turned("spine_01"), 0.01f);
        lean.OnEndDrag(default);
        lean.PlayDudo();
        for (var frame = 0; frame < 60; frame++)
            Loop.Tick(1 / 60.0);
        // After one second the arm is fully raised; two seconds later it must be back at rest, so
        // the wave ends by itself.
        Assert.Equal(100, Turned("arm_upper_back"), 0.5f);
        for (var frame = 0; frame < 120; frame++)
            Loop.Tick(1 / 60.0);
        Assert.Equal(0, Turned("arm_upper_back"), 0.01f);
        Loop.Reset();
    }

    [Fact]
    public void An_editor_dresses_the_flat_figure()
    {
        using var server = new TestServer();
        // The outfit is registered before anyone signs in, so the editor finds it when it asks for
        // the player's attire.
        server.Get<Rewards>().Attire.Add(new() { attire_id = "daririv_suit" });
        using var career = new TestCareer();
        server.SignIn();
        Attributes.gender = "Male";
        var figure = new SceneObject("DaririvPlayerChar");
        figure.Add<Puppet>();
        var switcher = figure.Add<DaririvSkinSwitcher>();
        var controller = new SceneObject("CharacterEditorController").Add<CharacterEditorController>();
        var editor = new CharacterEditorViewModel(null, requestCameraOwnership: false);
        controller.Initialise(editor);
        Assert.Equal("Medium", editor.SkinToneOptions[editor.SelectedSkinToneIndex].Name);
        editor.SelectHairCommand.Execute(2);
        // Options count from 0 and the skins from 1, so index 2 is male_hair3.
        Assert.Equal("hair/male_hair3", switcher.hairSkin);
        // The outfits come from the server some frames after the editor has opened; until then
        // there is at most one option.
        Assert.True(Loop.RunUntil(() => editor.OutfitOptions.Count > 1, frames: 300));
        Assert.Equal(["Default", "Suit"], editor.OutfitOptions.Select(outfit => outfit.Name));
        editor.SelectOutfitCommand.Execute(1);
        // The suit empties the top, and choosing trousers afterwards takes the suit off again.
        Assert.Equal(("full_body/male_suit1", ""), (switcher.outfitExtraSkin, switcher.outfitTopSkin));
        editor.SelectPantsCommand.Execute(0);
        Assert.Equal(("", "bottoms/unisex_pants"), (switcher.outfitExtraSkin, switcher.outfitBottomSkin));
        controller.Cleanup();
        editor.SelectHairCommand.Execute(0);
        // After Cleanup the editor's choices no longer reach the switcher, so the hair stays as it
        // was.
        Assert.Equal("hair/male_hair3", switcher.hairSkin);
    }
}
