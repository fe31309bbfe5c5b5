/*
 * Walks a player through reporting a problem, reading and answering support threads, and the
 * question whether they enjoy the game, against a TestServer. The walks press buttons by visible
 * text, but some fields are set on the view model of the current screen, so that screen must be
 * open first. Failures are switched on for a using block and end with it, after which the same
 * request is tried again.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public sealed class SupportWalkTests
{
    /// <summary>
    /// Typed into the report and later looked for in the portal, so it has to survive the way to
    /// the server and back.
    /// </summary>
    private const string Story = "My drummer stands on his head since the show in Gothenburg. I changed his shoes twice.";

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void A_player_reports_a_problem_and_talks_to_the_support_team(double width, double height, string suffix)
    {
        using var server = new TestServer();
        // Not AtHome here, because the start page is saved before StartCareer runs.
        using var player = new Player(width, height);
        player.Save("support-start" + suffix);
        player.StartCareer();
        CommunityAddresses.Current = new()
        {
            networks = [new("The Backline Yard", "Join our community server", "comments", "#5865F2", "yard.example/backline")],
            storePage = "https://store.example/backline"
        };
        player.Press("Settings");
        player.Press("Community");
        player.Save("support-community" + suffix);
        player.Press("Submit Bug Report");
        // Sent empty, the report must stay on screen: Report() below casts the current screen and
        // throws on any other.
        player.Press("Send report");
        player.Save("support-report-empty" + suffix);
        Report().IssueType = "Display";
        player.Type("What happened?", Story);
        player.Pick("Add a screenshot", new Picture(300, 600));
        player.Press("Attach this career");
        player.Save("support-report" + suffix);
        player.Press("Send report");
        player.WaitFor(() => player.Sees("Support Portal"), "the way back");

        using (server.Fail("GET /bug-reports", 503))
        {
            player.Press("Support Portal");
            player.WaitFor(() => player.Sees("Support requests could not be loaded."), "the failure");
            player.Save("support-failed" + suffix);
        }
        player.Press("Try again");
        // Display is the report sent above, listed by its issue type. The threads Sound and Lost
        // progress aren't written by this test; they come with the test server.
        player.WaitFor(() => player.Sees("Display"), "the reports");
        player.Save("support-list" + suffix);
        player.Press("Sound");
        player.WaitFor(() => GifStore.Count > 0, "the moving picture");
        player.Save("support-moving" + suffix);
        player.Press("Back");
        player.Press("Lost progress");
        player.WaitFor(() => player.Sees("We have it, and can see the missing weeks."), "the thread");
        Portal().ReplyBody = "Thank you!";
        player.Pick("Add a file", new Picture(400, 300));
        player.Save("support-thread" + suffix);
        player.Press("Send");
        // The typed text may be seen in the reply box already, so the emptied box is needed to
        // show that it was sent.
        player.WaitFor(() => player.Sees("Thank you!") && Portal().ReplyBody == "", "the reply");
        player.Rest();
        player.Save("support-reply" + suffix);
        player.Press("Back");
        player.Press("Display");
        player.WaitFor(() => player.Sees(Story), "the own report");
        player.Save("support-own" + suffix);
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        Assert.Empty(player.Errors);

        static BugReportViewModel Report() => (BugReportViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        static SupportPortalViewModel Portal() => (SupportPortalViewModel)XamlManager.MainViewModel!.CurrentScreen!;
    }

    [AvaloniaFact]
    public void Who_has_left_their_career_says_which_one_the_problem_is_about()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        // Read while the career is open, to compare with what is sent from the main menu.
        var career = Attributes.gameID;
        Loop.Call(GameManager.ReturnToMainMenu);
        player.Rest();
        player.Press("Report a Problem");
        player.Press("Attach this career");
        player.Save("support-report-menu");
        var report = (BugReportViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        (report.IssueType, report.BugDescription) = ("Crash or freeze", "It closes when I press my career.");
        using (server.Trouble("POST /saves", TroubleKind.Unreachable))
        {
            player.Press("Send report");
            player.WaitFor(() => player.Sees("Failed to submit. Please try again."), "the failure");
        }
        player.Press("Send report");
        player.WaitFor(() => player.IsOffered("Report a Problem") && player.IsOffered("Create New Save"), "the main menu");
        // Single also proves that the unreachable attempt stored nothing. The save itself is left
        // out, and the other parts are looked up as text by their names.
        var sent = server.Get<Support>().Saves.Single().Where(part => part.Name != "save").ToDictionary(part => part.Name, part => part.Text);
        Assert.Equal(("1", career), (sent["save_slot"], sent["game_id"]));
        player.Press("Play On");
        player.WaitFor(() => GameManager.isGameActive, "the career");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Players_are_asked_once_what_they_think()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        Loop.Call(GameManager.ReturnToMainMenu);
        player.Rest();
        Loop.Call(() => GameManager.startGame(1));
        player.WaitFor(() => player.Sees("Are you enjoying Backline?"), "the question");
        player.Save("support-rating");
        player.Press("I like it");
        Assert.Equal((1, true), (GameManager.hasRatedGame, GameManager.AskedforReview));
        // The answer has to be remembered: with both values above set, another load may not bring
        // the question back.
        Assert.False(ReviewPromptManager.ShouldAskForReviewAfterLoad());
        Assert.Empty(player.Errors);
    }
}
