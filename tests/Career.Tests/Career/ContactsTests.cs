/*
 * Fills a career with managers, producers, songwriters and relationships, then walks through the
 * contacts as a player would. A manager is hired, a songwriter is made a favorite and asked for a
 * song, and two songwriters are put into a team that is then hired. The same path runs in a narrow
 * and a wide window, and the size suffix both names the pictures and decides where extra steps
 * back are needed.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class ContactsTests
{
    /// <summary>
    /// Producers and songwriters carry fixed ids because the relationship rows and the assertions
    /// refer to them. Managers get theirs from the database, so their traits are selected for
    /// whoever is in the table. Maximiliana has no relationship row. For acts the value is rowid *
    /// 7 % 200 - 100, which stays between -100 and 99: row 1 gives -93 and row 30 gives -90.
    /// </summary>
    private const string People = """
        INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Region, hasMet, Relationship) VALUES
            ('Nadia', 'Osei', 3, 'Female', 12, 2000, 'UK', 1, 68), ('Conrad', 'Vale', 1, 'Male', 5, 1100, 'USA', 1, 12);
        INSERT INTO ManagerTraits (ManagerID, TraitID) SELECT ManagerID, 1 FROM Managers;
        INSERT INTO ManagerTraits (ManagerID, TraitID) SELECT ManagerID, 11 FROM Managers;
        INSERT INTO Producers (ProducerID, FirstName, LastName, Level, Gender, SessionFee, GenreSpecialty, Region, hasMet) VALUES
            (1, 'Teo', 'Brandt', 4, 'Male', 13000, 'Indie', 'Europe', 1), (2, 'Priya', 'Lomax', 2, 'Female', 6000, 'Pop', 'Canada', 1);
        INSERT INTO Songwriters (SongwriterID, FirstName, LastName, Level, Gender, SessionFee, GenreSpecialty, Region, hasMet, LyricsSkill) VALUES
            (1, 'June', 'Castellan', 5, 'Female', 17000, 'Pop', 'USA', 1, 60), (2, 'Rufus', 'Adeyemi', 3, 'Male', 8000, 'Soul', 'Africa', 1, 40),
            (3, 'Maximiliana', 'Featherstonehaugh-Oyelaran', 9, 'Female', 77000, 'Electronic', 'Latin America', 1, 90);
        INSERT INTO relationships (producerRowid, relationValue, isDeleted) VALUES (1, 78, 0), (2, 42, 0);
        INSERT INTO relationships (songwriterRowid, relationValue, isDeleted) VALUES (1, 95, 0), (2, 30, 0);
        INSERT INTO relationships (bandRowid, relationValue, isDeleted) SELECT rowid, rowid * 7 % 200 - 100, 0 FROM bands WHERE performer = 1 ORDER BY rowid LIMIT 40
        """;

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void People_are_found_hired_and_put_into_a_team(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        // Goes in before Contacts is opened, so that the page finds these people when it is built.
        Db.Execute(People);
        player.Press("Profile");
        player.Press("Contacts");
        player.Save("contacts" + size);
        player.Press("Nadia Osei");
        player.Rest();
        player.Save("contacts-manager" + size);
        // The list lies behind the page, where nobody sees what the keys are on.
        for (var tabs = 0; tabs < 12 && size == ""; tabs++)
        {
            // Only the narrow run gets here. Twelve tabs must all land inside the manager's page;
            // focus that slips to the list behind it, or to nothing, gives another title or null
            // and fails.
            player.Strike(Key.Tab);
            Assert.Equal("Nadia Osei", (player.Window.FocusManager.GetFocusedElement() as Visual)?.FindAncestorOfType<Page>()?.Title);
        }
        player.Press("Hire");
        player.Press("Hire");
        // Read from the career after both presses of Hire, so it proves the hiring itself and not
        // just a changed button.
        Assert.Equal("Nadia", Attributes.GetManager()?.FirstName);
        if (size == "")
            player.Press("Back");
        // In the narrow window the manager's page covered the list and had to be closed first; in
        // the wide one the list is still within reach.
        player.Press("Songwriters");
        player.Press("Maximiliana Featherstonehaugh-Oyelaran");
        player.Rest();
        player.Save("contacts-songwriter" + size);
        player.Press("Favorite");
        // Id 3 is Maximiliana in the rows above, so the favorite must have reached the database.
        Assert.Equal(3, Db.ExecuteScalar<int>("SELECT SongwriterID FROM Songwriters WHERE isFavorite = 1"));
        player.Press("Ask for a song");
        // The cast also checks which dialog opened, and the writer whose page was left must
        // already be chosen in it.
        Assert.Equal(3, ((SongwritingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).SelectedSongwriter!.Who.Id);
        player.Press("Back");
        if (size == "")
            player.Press("Back");

        player.Press("Teams");
        player.Save("teams-none" + size);
        player.Press("Create a team");
        player.Type("Team name", "The Night Shift");
        player.Press("June Castellan");
        player.Press("Rufus Adeyemi");
        player.Save("team-new" + size);
        player.Press("Create Team");
        player.Save("teams" + size);
        // The team lists Rufus before June although June was pressed first, so the order shown is
        // not the order of choosing.
        Assert.True(player.Sees("The Night Shift") && player.Sees("Rufus Adeyemi, June Castellan"));
        player.Press("Hire The Night Shift");
        player.Press("Choose a writer");
        player.Save("team-hired" + size);
        Assert.Empty(player.Errors);
    }
}
