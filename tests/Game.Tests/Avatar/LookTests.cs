/*
 * Follows the looks of the player and of other people through equipping, saving, leaving and
 * loading, and checks the look file itself. A test usually creates a career in a numbered slot,
 * changes the look through SaveCharacter, saves, leaves and loads again. Whole looks are compared
 * as the JSON text that Now makes of a capture, single parts through the scene. The game state is
 * static, so a career has to be left before the next one is created or loaded, and gender is set
 * before the character is reset.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class LookTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each case has its own game,
    /// which Dispose ends.
    /// </summary>
    private readonly TestGame game = new();

    /// <summary>
    /// Looked up anew at each use, because the player's character may be another object after a
    /// career is left and loaded.
    /// </summary>
    private static SaveCharacter Player => SaveCharacter.OfPlayer!;
    /// <summary>
    /// The look file of slot 1. The name hides System.IO.File within this class, which is why calls
    /// on that type are written with their namespace.
    /// </summary>
    private string File => game.Folder + "/Save 1.kel";

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false, "Heather Long Sleeve", "Corduroy Pants", "Storm Rider Boots", "Studded Belt")]
    [InlineData(true, "Red Button-Up", "Casual Blue Jeans", "Steel Glide Boots", "Gold Buckle Belt")]
    public void A_look_stays_with_its_career(bool isMale, string shirt, string pants, string shoes, string belt)
    {
        // The switches have to be set before Create, which takes the new career's gender from
        // them.
        NewGameScreen.instance!.Male.IsOn = isMale;
        NewGameScreen.instance.Female.IsOn = !isMale;
        game.Create(1, "Ana", "First");
        Assert.Equal(isMale ? "Male" : "Female", Attributes.gender);
        var first = Now();
        // The starting clothes must be owned as well as worn, and a count of 1 also rules out a
        // garment that was handed out twice.
        Assert.All([Player.activeShirt, Player.activePants, Player.activeShoes], garment =>
            Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Inventory WHERE ItemTitle = ?", garment)));

        // Exactly one hair piece stays active; the rest are switched off by the same comparison.
        foreach (var hair in Player.HairListgo)
            hair.Active = hair.Name == "KEL_Hair_Head_loose_locs";
        Player.ColourHair(new Rgba(1, 0, 0.2f), new Rgba(0, 0, 1));
        SkinColorSelect.SetDefaultSkinColor(Player.SkinMatList[4]);
        Player.SetShape("Fat1", 40);
        Player.SetShape("Angle", 60);
        Player.GrantPack("ClothingBundle");
        foreach (var (garment, place) in new[] { (shirt, "Shirt"), (pants, "Pants"), (shoes, "Shoes"), (belt, "Accessories") })
            Assert.True(Player.EquipClothing(garment, place, false, false), garment);
        Player.WearTattoo((isMale ? "m" : "f") + "_LeftArm_Skull (Instance)");
        Player.save();
        var styled = Now();
        // Without this check, the comparison after loading would also pass if none of the changes
        // above had reached the capture.
        Assert.NotEqual(first, styled);
        TestGame.Leave();

        game.Create(2, "Bo", "Second");
        // Hair, colours, shapes and clothes of the first career must not show in the second, which
        // has to begin just as the first one did.
        Assert.Equal(first, Now());
        Assert.Empty(Player.AcccessoriesListgo);
        // A second material on this body part would be something left over from the first career.
        Assert.Single(Player.BodyParts[1].Get<SkinnedRenderer>()!.Shared);
        TestGame.Leave();
        game.Load(1);
        Assert.Equal(styled, Now());
        // The capture only tells what is remembered; this looks at the belt in the scene. The two
        // cases use different parts, fbelt for the woman and mBelt for the man.
        Assert.True(Player.Part(belt == "Studded Belt" ? "fbelt" : "mBelt").IsShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Clothes_make_room_for_each_other_and_nobody_stays_bare()
    {
        game.Create(1, "Ana", "First");
        Attributes.gender = "Female";
        // Comes after the gender is set, so that the figure is reset to the female body and its
        // default clothes.
        Player.resetCharacter(true);
        Assert.True(Player.EquipClothing("Cyber Diva Ensemble", "Full Body", false, false));
        // A full-body outfit fills all three places under its one name. Putting on a shirt below
        // breaks it up, and the two places left empty fall back to the defaults instead of staying
        // bare.
        Assert.Equal(("Cyber Diva Ensemble", "Cyber Diva Ensemble", "Cyber Diva Ensemble"), (Player.activeShirt, Player.activePants, Player.activeShoes));
        Assert.True(Player.EquipClothing("Bassline Crop Top", "Shirt", false, false));
        Assert.Equal(("Bassline Crop Top", "Default Pants", "Default Shoes"), (Player.activeShirt, Player.activePants, Player.activeShoes));
        Assert.False(Player.Part("fCyberDivaEnsemble").Active);
        Assert.True(Player.Part("Pants1Female").Active && Player.Part("ShoesFemale").Active && !Player.Part("Pants1Male").Active);

        // One of a kind: the second takes the first one's place, and goes when it is pressed again.
        Player.EquipClothing("Pink Cat Earphones", "Accessories", false, false);
        Player.EquipClothing("Gold Cat Earphones", "Accessories", false, false);
        Assert.Equal(["Gold Cat Earphones"], Player.AcccessoriesListgo);
        // Both earphones use the same part and differ only in its material, so the material's name
        // tells which pair is on.
        Assert.Equal("GoldCatEarphones", Player.Part("fheadphones").Get<SkinnedRenderer>()!.Shared[0]!.Name);
        Player.EquipClothing("Gold Cat Earphones", "Accessories", false, false);
        Assert.Empty(Player.AcccessoriesListgo);

        // Hands that a pose needs come back to the instrument afterwards.
        Player.EquipClothing("Bass Guitar", "Instrument", false, false);
        Moods.React((Node)Player.Object, "thumbsUp");
        Assert.False(Player.Part("bassGuitar").Active);
        Moods.React((Node)Player.Object, "breathing");
        Assert.True(Player.Part("bassGuitar").Active);
        // The guitar was hidden for the pose but never taken off, so the stage gear still names
        // it.
        Assert.Equal("guitar", Player.StageGear);

        // A headset needs none, and is on every picture.
        Player.EquipClothing("Pop Headset", "Instrument", false, false);
        var copy = Figures.Copy((Node)Player.Object);
        // The copy is made while the headset is worn and has to behave like the player: the pose
        // that hid the guitar leaves the headset visible. The guitar stays off because the headset
        // has taken its place as the instrument.
        foreach (var figure in (Node[])[copy, (Node)Player.Object])
        {
            Moods.React(figure, "thumbsUp");
            Assert.True(Figures.Part(figure, "popHeadset").Object.Active && !Figures.Part(figure, "bassGuitar").Object.Active);
        }

        Assert.True(Player.EquipClothing("Silver Halter Mini Dress", "Dress", false, false));
        Attributes.gender = "Male";
        // A garment for the other gender is refused with false, and so is an unknown title;
        // neither throws.
        Assert.False(Player.EquipClothing("Silver Halter Mini Dress", "Dress", false, false));
        Assert.False(Player.EquipClothing("No such thing", "Shirt", false, false));

        // Half a suit is none, also after loading.
        Buy("Black Tuxedo", "Tuxedo");
        Buy("Blue Jeans", "Pants");
        // Trousers over the tuxedo also remove its upper half, and the default shirt steps in. The
        // next lines try it the other way round, with a shirt that sends the trousers back to the
        // default.
        Assert.Equal(("Default Shirt", "Blue Jeans", true), (Player.activeShirt, Player.activePants, Player.IsAnyTopActive()));
        Buy("Black Tuxedo", "Tuxedo");
        Buy("Red T-Shirt", "Shirt");
        Assert.Equal("Default Pants", Player.activePants);
        // Earlier careers were saved with the suit's trousers.
        Player.activePants = "Black Tuxedo";
        Player.save();
        TestGame.Leave();
        game.Load(1);
        Assert.Equal(("Red T-Shirt", "Default Pants", false), (Player.activeShirt, Player.activePants, Player.Part("TuxMale").Active));

        static void Buy(string garment, string category) => Assert.True(Player.EquipClothing(garment, category, true, false));
    }

    [Theory]
    [InlineData("Glasses (Black)", "Glasses (Red)")]
    [InlineData("Moonlight Hat", "Santa Hat")]
    public void What_lies_in_one_place_is_worn_once(string first, string second)
    {
        game.Create(1, "Ana", "First");
        Player.GrantPack("ClothingBundle");
        // The later of two rivals wins, so the first item drops out although it leads the list.
        // The two chains don't compete with each other or with the rivals, and the order of what
        // remains is kept.
        Player.BeginIn([first, "Gold Chain", "Multiple Gold Chains", second]);
        Assert.Equal(["Gold Chain", "Multiple Gold Chains", second], Player.AcccessoriesListgo);
        Assert.True(IsSeenOnlyIn(second));

        // Earlier careers wore both.
        Player.AcccessoriesListgo.Insert(0, first);
        Player.save();
        TestGame.Leave();
        game.Load(1);
        Assert.Equal(["Gold Chain", "Multiple Gold Chains", second], Player.AcccessoriesListgo);
        Assert.True(IsSeenOnlyIn(second));
        // Equipping an accessory that is already worn takes it off.
        Player.EquipClothing(second, "Accessories", false, false);
        Assert.Equal(["Gold Chain", "Multiple Gold Chains"], Player.AcccessoriesListgo);

        // Looks at the two rivals alone: the one named must be seen and the other must not.
        bool IsSeenOnlyIn(string shown) => Player.GetAllClothingItems()
            .FindAll(item => item.Name == first || item.Name == second).TrueForAll(item => IsSeen(item) == (item.Name == shown));

        // Two garments can share one scene object, so an active part is not proof enough. If the
        // item has materials of its own, the renderer must carry the same ones in the same order.
        static bool IsSeen(ClothingItem item) =>
            item.SceneObjects.Exists(part => part.Active && (item.Materials is null || part.Get<SkinnedRenderer>()!.Shared.SequenceEqual(item.Materials)));
    }

    [Fact]
    public void A_career_opens_without_its_look_and_a_damaged_one_is_put_aside()
    {
        game.Create(1, "Ana", "First");
        TestGame.Leave();
        // The pattern also catches the backup beside the file, so nothing is left from which the
        // look could be recovered.
        foreach (var file in Directory.GetFiles(game.Folder, "Save 1.kel*"))
            System.IO.File.Delete(file);
        game.Load(1);
        Assert.True(System.IO.File.Exists(File));
        TestGame.Leave();

        // Cuts the file to its first 200 bytes, which needs it to be at least that long. After
        // loading, a longer file must stand in its place, and the cut one must still exist byte
        // for byte somewhere below the game folder.
        var damaged = System.IO.File.ReadAllBytes(File)[..200];
        System.IO.File.WriteAllBytes(File, damaged);
        game.Load(1);
        Assert.True(new FileInfo(File).Length > damaged.Length);
        Assert.Contains(Directory.GetFiles(game.Folder, "*", SearchOption.AllDirectories), file => TestGame.Read(file).SequenceEqual(damaged));
    }

    [Theory]
    [InlineData("Male")]
    [InlineData("Female")]
    public void Whatever_the_shop_sells_can_be_worn(string gender)
    {
        game.Create(1, "Ana", "First");
        Attributes.gender = gender;
        Player.resetCharacter(true);
        foreach (var item in Catalogue.Query<ShopItems>(
            "SELECT * FROM ShopItems WHERE category IN ('Shirt', 'Pants', 'Shoes', 'Dress', 'Tuxedo', 'Accessories', 'Instrument')"))
        {
            // Nothing is reset between items, so each is put on over whatever the ones before it
            // left, and the mixtures are tested too.
            Assert.True(Player.EquipClothing(item.ItemTitle!, item.Category!, false, false), item.ItemTitle);
            // && binds tighter than ||: only a man who wears "No Shirt" may lack a top, while
            // bottoms and footwear are required of everybody.
            Assert.True((Player.IsAnyTopActive() || gender == "Male" && Player.activeShirt == "No Shirt") && Player.IsAnyBottomActive() && Player.IsAnyFootwearActive(), item.ItemTitle);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_strong_bare_chest_shows_it_and_a_shirt_hides_it()
    {
        game.Create(1, "Ana", "First");
        Attributes.gender = "Male";
        Player.resetCharacter(true);
        Player.SetShape("Muscle1", 80);
        // Muscle alone doesn't create the fit object; it appears after the shirt is off and the
        // loop has ticked.
        Assert.Null(Player.Object.Child("Character Wardrobe Fit"));
        Player.EquipClothing("No Shirt", "Shirt", false, false);
        Loop.Tick(0.1);
        var fit = Player.Object.Child("Character Wardrobe Fit")!;
        Assert.True(fit.Get<KELMaleMuscleDefinition>()!.AppliedStrength > 0.5f);
        // The strength of 80 set on the player must arrive unchanged at the output that the bridge
        // keeps for the body's renderer.
        Assert.Equal(80, fit.Get<KELCharacterFit>()!.Bridge.OutputFor(Player.Part("body").Get<SkinnedRenderer>())!.Weights.Max());
        Player.EquipClothing("Default Shirt", "Shirt", false, false);
        Loop.Tick(0.1);
        // Both must be false: the fit object has to go, and the body's own renderer must no longer
        // be forced off, or there would be no body under the shirt.
        Assert.False(fit.Active || Player.Part("body").Get<SkinnedRenderer>()!.ForceOff);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void People_get_looks_that_stay_theirs()
    {
        game.Create(1, "Ana", "First");
        var id = UIMaster.newModel("Rita Moss", "Female", "Producer");
        Assert.Equal("Rita Moss", Db.ExecuteScalar<string>("SELECT CharName FROM charmodels WHERE CharID = ?", id));
        var before = Now();
        GameManager.LoadGameModel("Rita Moss", null, "ArtistModel", id);
        var rita = Scene.Find("ArtistModel")!.Get<SaveCharacter>()!;
        // Two claims in one: a single hair piece is active, and it is the one stored in the
        // person's row.
        Assert.Equal(Db.ExecuteScalar<string>("SELECT hair FROM charmodels WHERE CharID = ?", id), Assert.Single(rita.HairListgo, hair => hair.Active).Name);
        Assert.True(rita.Part("womanHead").IsShown && rita.Part("ShoesFemale").IsShown && !rita.Part("maleHead").Active);
        // Loading somebody else must leave the player's look as it was.
        Assert.Equal(before, Now());

        // The row names no CharID, as if saved before band members had looks; loading the career
        // has to give it one.
        Db.Execute("INSERT INTO bandmembers (name, gender, player) VALUES ('Bo Old', 'Male', 0)");
        TestGame.Leave();
        game.Load(1);
        Assert.True(Db.ExecuteScalar<int>("SELECT CharID FROM bandmembers WHERE name = 'Bo Old'") > 0);
    }

    [Fact]
    public void The_file_keeps_other_looks_and_its_last_version()
    {
        var look = Player.Capture("Player", 1);
        AppearanceSaveStore.WritePlayer(File, look);
        // The file is a run of looks one after another, so a second person can simply be appended.
        // The entry tries a list that is null and a name beyond ASCII, both of which must come
        // back unchanged.
        using (var file = System.IO.File.Open(File, FileMode.Append))
            LookFormat.Write(file, new() { charReference = "Friend", tattooObjects = null, accessoriesObjects = ["Hat", "Änne"] });
        // Marks the second version. The new file must hold -12.5 and the backup still 0, while the
        // friend's look survives the rewriting.
        look.angleHead = -12.5f;
        AppearanceSaveStore.WritePlayer(File, look);
        var looks = AppearanceSaveStore.Read(File);
        Assert.Equal(["Player", "Friend"], looks.Select(l => l.charReference));
        Assert.Equal(JsonSerializer.Serialize(look), JsonSerializer.Serialize(looks[0]));
        Assert.Equal(["Hat", "Änne"], looks[1].accessoriesObjects!);
        Assert.Null(looks[1].tattooObjects);
        Assert.Equal(0, AppearanceSaveStore.Read(File + ".bak")[0].angleHead);

        // The sound looks must pass first, so that the failures below come from the one thing
        // spoilt in each.
        AppearanceSaveStore.ValidatePlayer(looks, Player);
        Fails("Invalid body shape value.", l => l.fat = float.NaN);
        Fails("Incompatible legacy eyes list.", l => l.eyesObjects = null);
        Fails("Incompatible legacy hair list.", l => l.hairObjects!.Add(true));

        using (var file = System.IO.File.Open(File, FileMode.Append))
            LookFormat.Write(file, look);
        var before = System.IO.File.ReadAllBytes(File);
        Assert.Throws<InvalidDataException>(() => AppearanceSaveStore.WritePlayer(File, look));
        Assert.Equal(before, System.IO.File.ReadAllBytes(File));
        Assert.Equal(2, Directory.GetFiles(game.Folder, "Save 1.kel*").Length);

        // Spoils a copy made by way of JSON, so that the shared look stays intact for the next
        // case. The change comes after the round trip, because JSON can't carry NaN by default.
        // Type and message of the exception must both match exactly.
        void Fails(string message, Action<SaveObjects> spoil)
        {
            var spoilt = JsonSerializer.Deserialize<SaveObjects>(JsonSerializer.Serialize(look))!;
            spoil(spoilt);
            Assert.Equal(message, Assert.Throws<InvalidDataException>(() => AppearanceSaveStore.ValidatePlayer([spoilt], Player)).Message);
        }
    }

    /// <summary>
    /// The whole captured look as text, so that two moments can be compared with one string
    /// comparison and a failure shows where they differ.
    /// </summary>
    private static string Now() => JsonSerializer.Serialize(Player.Capture("Player", 1));

    [Fact]
    public void Sleeves_of_earlier_careers_keep_dark_glasses()
    {
        var kept = """{"Gender":"Male","Skin":"8C573D","Hair":"5A2C20","Brow":"5A2C20","Eyes":"3F7FB8","Haircut":"crop","Beard":null,"HasDarkGlasses":true}""";
        var look = Json.Read<Likeness>(kept)!;
        // The old yes-or-no flag becomes the named glasses "shades". Written again and read back,
        // the likeness must be equal to the converted one.
        Assert.Equal("shades", look.Glasses);
        Assert.Equal(look, Json.Read<Likeness>(JsonSerializer.Serialize(look, Json.Plain)));
    }

    /// <summary>Rows of earlier careers name parts that are gone, and colours that no portrait has.</summary>
    [Theory]
    [InlineData("HeadHair2", true)]
    [InlineData("oldHair01", false)]
    public void Looks_of_earlier_careers_show_the_face_of_the_portraits(string hair, bool isKnown)
    {
        game.Create(1, "Ana", "First");
        var like = new Likeness("Female", "8C573D", "5A2C20", "5A2C20", "3F7FB8", "puffs", null, null);
        // Gives everybody the same portrait. The delegate is static, so the finally block clears
        // it even after a failure, or later tests would see this face.
        Likeness.Of = (_, _) => like;
        try
        {
            Db.Execute("INSERT INTO charmodels (CharName, modelType, gender, hair, hairColor, nose, bodyType) VALUES ('Old Friend', 'Artist', 'Female', ?, '00FF00FF', 'nose2', 'body_female')", hair);
            var look = GameManager.LookOf("Old Friend")!;
            // Hair, colours and gender come from the portrait in both cases; the row's green
            // 00FF00FF is dropped. The portrait's six digits gain FF at the end.
            Assert.Equal((like.HairPart, "5A2C20FF", "3F7FB8FF", "Female"), (look.hair, look.hairColor, look.eyeColor, look.gender));
            Assert.Equal(Db.getLastInsertRowId(), look.CharID);
            // With a hair part that still exists, the row's other features stay as stored: nose2,
            // and no eyes, since the row names none. With an unknown one they don't both stay.
            Assert.Equal(isKnown, look.nose == "nose2" && look.eyes is null);
        }
        finally
        {
            Likeness.Of = null;
        }
    }
}
