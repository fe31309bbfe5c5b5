/*
 * Walks a headless player through the account pages against a TestServer, finding buttons and
 * fields by their visible text and saving pages by name on the way. WaitFor holds the walk until
 * an expected answer shows, as the server's replies take their time. Where a test keeps both, the
 * server is declared before the player, so that the player is disposed first and doesn't outlive
 * it.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public sealed class AccountWalkTests
{
    private const string Address = "marigold.quillfeather@a-rather-long-domain.test";

    [AvaloniaFact]
    public void A_player_gets_an_account_leaves_it_comes_back_and_deletes_it()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        player.Press("Settings");
        player.Save("account-door");
        player.Press("Log In");
        player.Save("account-login");
        player.Press("Create an account");
        player.Type("Email", Address);
        player.Type("Name", "Marigold Quillfeather-Ashbourne");
        player.Type("Password", "secret-1");
        player.Press("Create Account");
        player.WaitFor(() => player.Sees("Passwords do not match"), "the mistake");
        player.Save("account-register");
        // Only the empty field is filled in; the second try passes because the form has kept the
        // others.
        player.Type("Password again", "secret-1");
        player.Press("Create Account");
        player.WaitFor(() => player.Sees("Marigold Quillfeather-Ashbourne") && player.Sees(Address), "the profile");
        player.Save("account-profile");

        player.Press("Change Name");
        player.Save("account-name");
        player.Press("Close");
        player.Press("Log Out");
        player.Type("Email", Address);
        player.Type("Password", "wrong-1");
        player.Press("Log In");
        player.WaitFor(() => player.Sees("Login failed. Please try again."), "the refusal");
        player.Type("Password", "secret-1");
        // The password is right this time, so the outage alone must give the message, and the form
        // has to keep its entries for the try after it.
        server.IsDown = true;
        player.Press("Log In");
        player.WaitFor(() => player.Sees("Login failed. Please try again."), "the failure");
        server.IsDown = false;
        player.Press("Log In");
        player.WaitFor(() => player.Sees(Address), "the profile");

        // Deleting asks for a recent sign-in. One six minutes old is refused, and the player has
        // to log in again; the new sign-in lets the same two presses pass.
        server.Accounts.LastSignIn = DateTimeOffset.UtcNow.AddMinutes(-6);
        player.Press("Delete Account");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Sign in required"), "the refusal");
        player.Press("OK");
        player.Type("Email", Address);
        player.Type("Password", "secret-1");
        player.Press("Log In");
        player.Press("Delete Account");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Account Deleted"), "the end");
        player.Press("OK");
        player.Press("Back");
        player.WaitFor(() => player.Sees("Log In"), "home");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Without_a_server_settings_have_no_account_and_with_one_they_look_well_in_a_wide_window()
    {
        // This player starts and is disposed before the test has a server, which is what keeps the
        // account out of the settings.
        using (var alone = Player.AtHome())
        {
            alone.Press("Settings");
            Assert.False(alone.Sees("Log In"));
        }
        using var server = new TestServer();
        using var player = Player.AtHome(1280, 800);
        player.Press("Settings");
        player.Press("Log In");
        player.Press("Forgot your password?");
        player.Type("Email", "nobody@home.test");
        player.Press("Send Email");
        player.WaitFor(() => player.Sees("Reset failed. Please try again."), "the refusal");
        player.Save("account-reset-wide");
    }

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_player_shows_others_the_band_and_its_look(int width, int height)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
        player.Register(Address, "Marigold Quillfeather-Ashbourne");
        player.WaitFor(() => player.Sees("Send Your Look"), "the profile");
        player.Press("Send Your Look");
        player.WaitFor(() => player.Sees("Avatar media uploaded successfully!"), "the pictures");
        player.Save($"account-sharing-{width}");
        var look = server.Get<Uploads>().Appearances[(Attributes.gameID, "player")]["appearance"]!.AsObject();
        Assert.Equal((Attributes.gender, SaveCharacter.OfPlayer!.activeShirt), ($"{look["gender"]}", $"{look["top"]}"));
        // Interpolation turns a missing entry into an empty string, so this catches parts that are
        // missing as well as parts that are empty.
        Assert.All(["bodyType", "hair", "hairColor", "eyebrow", "nose", "eyes", "eyeColor", "eyebase", "skinMaterial", "bottom", "shoes"],
            part => Assert.NotEqual("", $"{look[part]}"));
        Assert.NotNull(ZorezOruziAppearanceSync.Capture(look));
        Assert.Equal(2, server.Store.Files.Count);
        player.Press("Send Band Profile");
        // Waits for exactly one request: if two arrived before the first check, the count would
        // never match and the wait would fail.
        player.WaitFor(() => server.Received("POST /bands/meta").Count == 1, "the band");
        Assert.Empty(player.Errors);
    }
}
