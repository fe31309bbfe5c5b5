/*
 * Compares the team keys in the database with TeamLogo.Teams, then lays out a crest for each team
 * and three wider marks in one window and saves its picture.
 */
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class TeamLogoTests
{
    [AvaloniaFact]
    public void Teams_have_their_crests()
    {
        // Compared as sets, so order and repeats do not matter, but a key found on only one side
        // fails.
        using (Player.AtHome())
            Assert.Equal(Db.Query<string>("SELECT TeamKey FROM DavevErizezuvNplTeams").ToHashSet(), TeamLogo.Teams.ToHashSet());

        string[] names =
        [
            .. TeamLogo.Teams.Select(team => team + "-logo"), "npl-football-wordmark",
            "super-terrific-football-game-logo-transparent", "super-terrific-halftime-show-logo-transparent"
        ];
        var sheet = new UniformGrid { Columns = 6 };
        foreach (var name in names)
            sheet.Children.Add(new TeamLogo { Source = "NPLTeams/" + name, Margin = new(12) });
        var window = TestWindow.Show(sheet, 900, 340);
        window.Save("team-logos");
        window.Close();
    }
}
