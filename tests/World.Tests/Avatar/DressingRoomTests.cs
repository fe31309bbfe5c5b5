/*
 * Takes one artist from creation to the dressing room and the photograph in a single career, so
 * each stage relies on the look left by the one before. The shirt is the measure for leaving
 * without saving, and the hasChangedAppearance flag for saving. Look takes the pictures in both
 * window sizes along the way.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class DressingRoomTests
{
    [AvaloniaFact]
    public void An_artist_is_made_dressed_and_photographed()
    {
        using var player = new Player();
        player.CreateArtist();
        player.Rest();
        player.Save("new-artist");
        // This tone is chosen and then left behind by going back: the artist must still have the
        // default skin on returning.
        player.Press("Tone 4");
        player.Press("Back");
        player.Press("Go back");
        Assert.True(player.Sees("Skills"));
        player.Press("Continue");
        var rig = SaveCharacter.OfPlayer!;
        Assert.Equal(rig.DefaultSkin, rig.currentSkin);
        player.Press("Tone 4");
        player.Press("Face & Hair");
        Look("new-artist-hair");
        player.Press("Box Braids");
        player.Press("Hair Color");
        player.Press("Custom");
        player.Save("dressing-colour");
        player.Press("Cancel");
        player.Press("Red");
        player.BeginCareer();
        // The list counts from zero, so Tone 4 is entry 3.
        Assert.Equal(rig.SkinMatList[3], rig.currentSkin);
        player.Save("dressing-home");

        player.Press("Dressing room");
        player.Rest();
        player.Press("Wardrobe");
        Look("dressing-tops");
        // The rail fills its pictures in over time, so the test waits until one other than the
        // first has its image.
        player.WaitFor(() => player.Window.GetVisualDescendants().OfType<Photo>().Any(hung => Stage.GetArea(hung) == "garment1" && hung.Source is not null),
            "the other clothes on the rail");
        var before = rig.activeShirt;
        player.Press("Red Long Sleeve");
        player.Press("Reset look");
        // Escape answers the question with no: the red shirt stays on, which the next two checks
        // confirm.
        player.Strike(Key.Escape);
        Assert.False(player.Sees("Reset your look?"));
        Assert.NotEqual(before, rig.activeShirt);
        player.Press("Back");
        player.Save("dressing-leave");
        player.Press("Discard changes");
        // Leaving without saving puts the earlier shirt back on the rig itself, not just on the
        // screen.
        Assert.Equal(before, rig.activeShirt);

        player.Press("Dressing room");
        player.Press("Wardrobe");
        player.Press("Red Long Sleeve");
        player.Press("Shoes");
        Look("dressing-shoes");
        player.Press("Tattoos");
        player.Press("Wings");
        Look("dressing-tattoo");
        // Trying clothes and tattoos on doesn't count as a change of appearance; the flag turns
        // only with Save.
        Assert.False(AchievementManager.playerStats.hasChangedAppearance);
        player.Press("Save");
        Assert.True(player.Sees("Saved"));
        Assert.True(AchievementManager.playerStats.hasChangedAppearance);
        player.Press("Back");
        Assert.True(player.Sees("Plan your week"));

        player.Press("Look at your artist");
        Look("photo");
        Assert.StartsWith("Backline/Character_", player.Photograph("Take photo"));
        player.Strike(Key.Escape);
        Assert.True(player.Sees("Plan your week"));
        Assert.Empty(player.Errors);

        void Look(string name)
        {
            // Several rests give pictures that arrive late the time to appear before the screen is
            // saved.
            for (var picture = 0; picture < 8; picture++)
                player.Rest();
            player.Save(name);
            player.Resize(1280, 800);
            player.Save(name + "-wide");
            // Back to the narrow window, since the presses that follow are meant for that layout.
            player.Resize(375, 812);
        }
    }
}
