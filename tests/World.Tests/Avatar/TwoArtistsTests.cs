/*
 * Plays two careers in one running game by pressing its buttons, and checks that each save keeps
 * its own look. Create walks through the new-save screens to the start of a career, Leave returns
 * to the main menu, and Look turns the current player character into JSON so that two looks
 * compare as plain text. The first look is taken only after the wardrobe change has been saved,
 * and must come back when that save is reopened.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class TwoArtistsTests
{
    [AvaloniaFact]
    public void Two_careers_have_two_artists()
    {
        using var player = new Player();
        Create("Female", "Mara", "Quill", "Tone 4", "Box Braids");
        player.Press("Dressing room");
        player.Press("Wardrobe");
        player.Press("Bottoms");
        player.Press("Corduroy Pants");
        player.Press("Save");
        player.WaitFor(() => player.Sees("Saved"), "the look");
        player.Press("Back");
        var hers = Look();
        player.Press("Profile");
        KEL.Engine.Loop.Call(() => Show.ShowVorirOvavo());
        player.Rest();
        player.Press("Join now");
        player.Press("Profile");
        player.Rest();
        player.Save("two-store");
        player.Press("Back");
        player.Press("Back");
        Leave();

        Create("Male", "Bo", "Tanner", "Tone 2", null);
        // The two texts have to differ here, or the equality checked after reloading would prove
        // nothing.
        Assert.NotEqual(hers, Look());
        Assert.Equal("Male", Attributes.gender);
        player.Save("two-him");
        Leave();
        player.Save("two-slots");

        player.Press("Mara Quill");
        player.WaitFor(() => GameManager.isGameActive && player.Sees("Plan your week"), "home");
        player.Rest();
        player.Save("two-her");
        Assert.Equal(hers, Look());
        Assert.Empty(player.Errors);

        void Create(string gender, string first, string last, string tone, string? hair)
        {
            player.Press("Create New Save");
            player.Press("Continue");
            player.Press(gender);
            player.Type("First name", first);
            player.Type("Last name", last);
            player.Press("Continue");
            player.Press("Continue");
            player.Press(tone);
            // Null skips the Face & Hair step, as for the second artist.
            if (hair is not null)
            {
                player.Press("Face & Hair");
                player.Press(hair);
            }
            player.BeginCareer();
        }

        void Leave()
        {
            player.Press("Settings");
            player.Press("Main Menu");
            player.Press("Yes");
            player.WaitFor(() => player.Sees("Create New Save"), "the menu");
            player.Rest();
        }

        // SaveCharacter.OfPlayer is static, so the text describes whichever career is loaded at
        // the moment of the call.
        static string Look() => System.Text.Json.JsonSerializer.Serialize(SaveCharacter.OfPlayer!.Capture("Player", 1));
    }
}
