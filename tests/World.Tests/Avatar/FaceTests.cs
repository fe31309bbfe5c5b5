/*
 * Checks that one look reaches the places that draw an artist: the home figure, the picture files,
 * the covers and the avatars of other artists. The first test follows the player's artist through
 * display modes, window sizes and a career without its saved files. The second changes the rig and
 * asks Person what covers would draw, and the third asks the avatar service for people who aren't
 * the player.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class FaceTests
{
    [AvaloniaFact]
    public void The_artist_is_the_same_on_every_picture()
    {
        using var player = Player.AtHome();
        Assert.True(File.Exists(ImageController.ProfilePath));
        // Kept as bytes, because the new look is written to the same path and the old picture
        // would be lost.
        var before = File.ReadAllBytes(ImageController.ProfilePath);
        var rig = SaveCharacter.OfPlayer!;
        // Leaves one haircut active and switches off the others, or two would be worn at once.
        foreach (var hair in rig.HairListgo)
            hair.Active = hair.Name == "KEL_Hair_Head_loose_locs";
        rig.ColourHair(new Rgba(0.2f, 0.12f, 0.14f), new Rgba(0.9f, 0.25f, 0.5f));
        SkinColorSelect.SetDefaultSkinColor(rig.SkinMatList[4]);
        rig.EquipClothing("Red Long Sleeve", "Shirt", false, false);
        player.Rest();
        // Changing the rig is enough to have the profile picture written anew; nothing here asks
        // for it.
        Assert.NotEqual(before, File.ReadAllBytes(ImageController.ProfilePath));
        player.Save("avatar-home");
        rig.EquipClothing("Bass Guitar", "Instrument", false, false);
        player.Press("Change pose");
        player.Rest();
        player.Save("avatar-pose");

        var settings = new GameSettingsServiceImpl();
        foreach (var (mode, isStill) in new[] { ("Static Portrait", true), ("Animated", false) })
        {
            settings.SetCharacterDisplayMode(mode);
            player.Rest();
            // The two go together: a still portrait hides the pose button, and the animated figure
            // shows it.
            Assert.Equal((isStill, !isStill), (HomeScreen.instance!.GameView.IsStill, HomeScreen.instance.GameView.HomePoseButton.IsShown));
            Assert.True(File.Exists(PlayerCharacterPortraitCache.PortraitPath));
            // The portrait stands still because its animator runs at speed zero.
            if (isStill)
                Assert.Equal(0, rig.Object.Get<Animator>()!.Speed);
        }
        player.Window.Width = 1600;
        player.Window.Height = 900;
        player.Rest();
        player.Save("avatar-home-wide");
        player.Window.Width = 375;
        player.Window.Height = 812;
        player.Rest();
        player.Press("Profile");
        player.Save("avatar-profile");
        Assert.Equal("Backline/Profile Picture.png", player.Photograph("Save picture"));

        var story = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = 'The Neighbour''s Divorce'")!;
        GameEventsManager.QueueEvent(story, "Game Event", new PlaceholderContext());
        player.Rest();
        player.Save("avatar-event");
        var card = (EventCardDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        player.Press(card.Options[0].Text);
        // The outcome's Continue comes after the choice has finished its animation.
        player.WaitFor(() => !card.IsChoiceAnimating, "the outcome");
        player.Rest();
        player.Press("Continue");
        player.Press("Settings");
        player.Press("Main Menu");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Create New Save"), "the menu");
        player.Rest();
        player.Save("avatar-menu");

        // A career that is older than looks begins with the face of its artist's portraits.
        foreach (var file in Directory.GetFiles(Folders.Data, "Save 1.kel*"))
            File.Delete(file);
        // The save files are gone but the career's entry in the menu remains, so the look has to
        // be found by other means.
        player.Press("Play On");
        player.WaitFor(() => GameManager.isGameActive, "the career");
        // Single also fails if no haircut or more than one is active, so this checks that exactly
        // one is worn.
        Assert.Equal(Likeness.Of!("Mara Quill", Attributes.gender).HairPart, SaveCharacter.OfPlayer!.HairListgo.Single(hair => hair.Active).Name);
        player.Rest();
        player.Save("avatar-old");
    }

    [AvaloniaFact]
    public void Covers_know_every_look_of_the_artist_and_of_nobody_else()
    {
        using var player = Player.AtHome();
        var rig = SaveCharacter.OfPlayer!;
        // Each haircut of the rig must lead to a cut the covers can draw. A new one without a
        // match fails here, and so does one that falls back to "bald".
        foreach (var worn in rig.HairListgo)
        {
            foreach (var hair in rig.HairListgo)
                hair.Active = hair == worn;
            Assert.Contains(Art.Cut.All, cut => cut.Name != "bald" && cut.Name == Person.LeadOf(GameManager.bandName)!.Haircut);
        }
        rig.ColourHair(RigPlan.Parse("35B8A8"), RigPlan.Parse("35B8A8"));
        rig.BeardListgo[2].Active = true;
        rig.AcccessoriesListgo.Add("Glasses (Black)");
        // The lead is found by the player's name as well as by the band's, and colour, beard and
        // glasses are translated into the covers' own words.
        Assert.True(Person.LeadOf(GameManager.playerName) is { Hair: "35B8A8", Beard: "moustache", Glasses: "shades" });
        // Another act gets no lead from the player's rig, so its covers can't borrow this face.
        Assert.Null(Person.LeadOf("Glass Orchard"));
    }

    [AvaloniaFact]
    public void Any_artist_has_a_picture_made_once()
    {
        using var player = Player.AtHome();
        // Only gender, top and hair vary between requests; the rest is fixed, so two calls with
        // the same three values describe the same picture.
        ArtistAvatarRenderService.AppearanceSnapshot Of(string gender, string top, string hair) => new()
        {
            CharName = "Rita Moss", Transient = true, TextureSize = 384, RequireExactAssets = true,
            Fields = new()
            {
                Gender = gender, BodyType = gender == "Male" ? "body" : "body_female", Hair = hair, HairColor = "A85A28FF", HairColorSecondary = "4A6FE8FF",
                Eyes = "eyes1", Eyebase = "eyesbase1", EyeColor = "3E8A5AFF", SkinMaterial = "skin9",
                Top = top, TopColor = "8A4DFFFF", Bottom = "Default Pants", Shoes = "Default Shoes",
            },
        };
        var pictures = new List<Picture?>();
        var before = SaveCharacter.OfPlayer!.Capture("Player", 1).activeShirt;
        ArtistAvatarRenderService.RequestAvatarTexture(Of("Female", "Savannah Tee", "HeadHair11"), pictures.Add);
        ArtistAvatarRenderService.RequestAvatarTexture(Of("Male", "Red Button-Up", "HeadHair47"), pictures.Add);
        // With exact assets required, an unknown haircut gives null instead of a picture with some
        // other hair.
        ArtistAvatarRenderService.RequestAvatarTexture(Of("Female", "Savannah Tee", "no such hair"), pictures.Add);
        // Pictures arrive later through the callbacks, and the places in the list used below count
        // on their arriving in the order asked.
        player.WaitFor(() => pictures.Count == 3, "the pictures");
        Assert.Null(pictures[2]);
        ArtistAvatarRenderService.RequestAvatarTexture(Of("Female", "Savannah Tee", "HeadHair11"), pictures.Add);
        // The repeated request must have answered at once, since nothing waits for it, and with
        // the very same object: it wasn't drawn again.
        Assert.Same(pictures[0], pictures[3]);
        // Drawing others must not dress the player's own figure.
        Assert.Equal(before, SaveCharacter.OfPlayer.activeShirt);
        // A transient request leaves no row behind for the person it drew.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM charmodels WHERE CharName = 'Rita Moss'"));
    }
}
