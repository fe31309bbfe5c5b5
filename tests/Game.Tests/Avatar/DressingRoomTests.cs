/*
 * Tries on clothes, hair, colours and shapes in the dressing room of a running game and checks
 * what the character wears, shows and saves. Open creates a career of the wanted sex and leads
 * into the room, and Choose presses an option by its tab and name. Look is the state that would be
 * saved, Seen the parts really shown; comparing both before and after a step reveals a choice that
 * is stored but not displayed, or the reverse. The colour picker is tested by itself.
 */
namespace KEL.Tests;

public sealed class DressingRoomTests : IDisposable
{
    private readonly TestGame game = new();

    private static SaveCharacter Player => SaveCharacter.OfPlayer!;
    /// <summary>
    /// Looked up at each use, because closing the room or loading a career replaces the screen.
    /// </summary>
    private static KELDressingRoomViewModel Room => (KELDressingRoomViewModel)XamlManager.MainViewModel!.CurrentScreen!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Separates_come_back_from_under_a_dress()
    {
        Open(isMale: false);
        Choose("Tops", "Default Shirt");
        var (pants, shoes) = (Player.activePants, Player.activeShoes);
        var dress = Room.Items["Dresses"][1].Name;
        Choose("Dresses", dress);
        // A dress takes the place of top and bottoms under its own name and leaves the shoes
        // alone.
        Assert.Equal((dress, dress, shoes), (Player.activeShirt, Player.activePants, Player.activeShoes));
        Assert.Equal("Covers top and bottoms. Your shoes stay on.", Room.Notice);
        Choose("Dresses", "None");
        Assert.Equal(("Default Shirt", pants, shoes), (Player.activeShirt, Player.activePants, Player.activeShoes));

        var outfit = Room.Items["Full Outfits"][1].Name;
        Choose("Full Outfits", outfit);
        Assert.Equal(outfit, Player.activeShoes);
        Choose("Shoes", "Default Shoes");
        // Choosing shoes ends the full outfit, and the top and bottoms worn before it come back
        // with them.
        Assert.Equal(("Default Shirt", pants, "Default Shoes"), (Player.activeShirt, Player.activePants, Player.activeShoes));
        Choose("Bottoms", "Varsity Skirt");
        Assert.True(Player.Part("fskirt").Active && !Player.Part("Pants1Female").Active);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_look_is_kept_only_when_it_is_saved(bool isMale)
    {
        Open(isMale);
        // The bytes of the save are kept as well, to show that trying things on does not write to
        // the file.
        var (opening, file) = (Look(), File.ReadAllBytes(game.Folder + "/Save 1.kel"));
        Choose("Hairstyle", "Box Braids");
        Choose("Left Arm", "Skull");
        Room.Colors["Hair Color"][0].Options[3].ChooseCommand!.Execute(null);
        Room.Colors["Skin Tone"][0].Options[4].ChooseCommand!.Execute(null);
        Room.ShapeControls["Body Shape"][2].Value = 60;
        Assert.True(Room.IsDirty);
        Assert.Equal(file, File.ReadAllBytes(game.Folder + "/Save 1.kel"));
        Room.RequestResetCommand.Execute();
        // A reset asks first; the primary button confirms it.
        Room.DialogPrimaryCommand.Execute();
        Assert.Equal((opening, false), (Look(), Room.IsDirty));

        Choose("Hairstyle", "Box Braids");
        Room.SaveLookCommand.Execute();
        Loop.Tick(0.1);
        Loop.Tick(0.1);
        var saved = Look();
        Assert.False(Room.IsDirty);
        Assert.True(AchievementManager.playerStats.hasChangedAppearance);
        Choose("Hairstyle", "No hair");
        Room.RequestCloseCommand.Execute();
        Assert.Equal("Save your changes?", Room.DialogTitle);
        // The secondary button leaves without saving, so the character must return to the saved
        // look and not to the hair just tried.
        Room.DialogSecondaryCommand.Execute();
        Assert.Null(XamlManager.MainViewModel!.CurrentScreen);
        Assert.Equal(saved, Look());
        Loop.Tick(0.1);
        // A hundred pictures would stay with it.
        Assert.Null(GameManager.ActiveChar!.Get<KELMainWardrobeEditor>());
        TestGame.Leave();
        game.Load(1);
        Assert.Equal(saved, Look());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_is_chosen_is_seen_again_after_loading(bool isMale)
    {
        Open(isMale);
        // The room is closed while the shop's goods go into the inventory and entered again
        // afterwards, so that it is built with all of them owned.
        Room.CloseRequested!();
        foreach (var item in Catalogue.Query<ShopItems>("SELECT ItemTitle, Category FROM ShopItems WHERE Category <> 'Home'"))
            Db.Execute("INSERT INTO Inventory (ItemTitle, Category) VALUES (?, ?)", item.ItemTitle, item.Category);
        Scenery.SendSignal();
        var opening = Seen();
        // The fixed seed repeats the same 300 choices on each run, so a failure can be reproduced.
        var random = new Random(5);
        for (var step = 0; step < 300; step++)
        {
            var choices = Room.Items.Values.ElementAt(random.Next(Room.Items.Count));
            var choice = choices[random.Next(choices.Count)];
            choice.ChooseCommand!.Execute(null);
            var colours = Room.Colors.Values.ElementAt(random.Next(Room.Colors.Count))[0].Options.Where(colour => !colour.IsCustom).ToArray();
            colours[random.Next(colours.Length)].ChooseCommand!.Execute(null);
            Room.ShapeControls.Values.ElementAt(random.Next(2))[random.Next(3)].Value = random.Next(100);
            Assert.DoesNotContain("couldn't be applied", Room.Notice);
            // A male character may go without a top, but bottoms and footwear are required of
            // both.
            Assert.True(isMale || Player.IsAnyTopActive(), choice.Name);
            Assert.True(Player.IsAnyBottomActive() && Player.IsAnyFootwearActive(), choice.Name);
            var (look, seen) = (Look(), Seen());
            // Capturing and applying at once does what saving and loading would do. Neither the
            // look nor the visible parts may change, and the choice's name is compared along so
            // that a failure tells which one it was.
            Player.Apply(Player.Capture("Player", 1));
            Assert.Equal((choice.Name, look, seen), (choice.Name, Look(), Seen()));
        }
        Room.ResetLookRequested!();
        Assert.Equal((opening, false), (Seen(), Room.IsDirty));
    }

    [Fact]
    public void Eyes_and_their_shapes_fit()
    {
        Open(isMale: false);
        var lids = Figures.Plan!.Lists;
        // The second round starts from what the first has left, so the early options are also
        // tried after the late ones.
        for (var round = 0; round < 2; round++)
        {
            // Where is evaluated as the loop advances, so an option counts as blocked or not
            // according to the choices made just before it.
            foreach (var option in Room.Items["Eyes"].Concat(Room.Items["Eye Shape"]).Where(option => !option.IsBlocked))
            {
                option.ChooseCommand!.Execute(null);
                var (eyes, shape) = (Player.EyeListgo.Single(part => part.Active), Player.EyebaseListgo.SingleOrDefault(part => part.Active));
                // If the eyes have lids, the active shape must be one from their list; with an
                // empty list both sides are false. SingleOrDefault also fails if two shapes are
                // active.
                Assert.Equal(lids["lids of " + eyes.Name].Length > 0, shape is not null && lids["lids of " + eyes.Name].Contains(shape.Name));
            }
        }
    }

    [Fact]
    public void Any_colour_can_be_mixed()
    {
        var picker = new KELDressingCustomColorPicker();
        Rgba? chosen = null;
        picker.Open("Hair", new Rgba(0.5f, 0.25f, 1, 0.3f), colour => chosen = colour);
        // The alpha of 0.3 is dropped. 0.5 and 0.25 become 80 and 40 in hex; blue is highest, so
        // the hue is 60 * (4 + 0.25 / 0.75) = 260, and the saturation is 0.75 / 1.
        Assert.Equal(("#8040FF", "260°", "75%", "100%"), (picker.OriginalColor, picker.HueLabel, picker.SaturationLabel, picker.BrightnessLabel));
        // Five digits are no colour: the preview stays, and Apply neither closes the picker nor
        // reports a choice.
        picker.Hex = "12345";
        picker.ApplyCommand.Execute();
        Assert.Equal((true, "#8040FF"), (picker.IsOpen, picker.PreviewColor));
        picker.Hex = " #ff8000 ";
        Assert.Equal("#FF8000", picker.PreviewColor);
        // The hue stops at 360 instead of wrapping round to 40, and 360 is the same red as 0.
        picker.Hue = 400;
        Assert.Equal((360, "#FF0000"), (picker.Hue, picker.PreviewColor));
        picker.ApplyCommand.Execute();
        Assert.Equal((new Rgba(1, 0, 0), false), (chosen!.Value, picker.IsOpen));
    }

    /// <summary>
    /// The sex has to be set on the new game screen before Create, which makes the character from
    /// it.
    /// </summary>
    private void Open(bool isMale)
    {
        (NewGameScreen.instance!.Male.IsOn, NewGameScreen.instance.Female.IsOn) = (isMale, !isMale);
        game.Create(1, "Ana", "First");
        Scenery.SendSignal();
    }

    private static void Choose(string tab, string name) => Room.Items[tab].Single(option => option.Name == name).ChooseCommand!.Execute(null);

    /// <summary>Every part that is shown, with its materials and shape.</summary>
    private static string Seen() => string.Join('\n', Player.Object.Below<SkinnedRenderer>().Select(part =>
        $"{part.Name} {string.Join(' ', part.Weights)} {string.Join(' ', part.Shared.Select(slot => slot is null ? "" : slot.Name + HexColor.Write(slot.Color("_BaseColor"))))}").Order());

    /// <summary>
    /// As text, two captures can be compared by value.
    /// </summary>
    private static string Look() => System.Text.Json.JsonSerializer.Serialize(Player.Capture("Player", 1));
}
