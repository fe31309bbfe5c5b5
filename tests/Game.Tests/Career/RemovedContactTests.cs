/*
 * Plays through the relationships screen the way a player would: hire, fire and delete contacts,
 * then look for a new manager. The contacts are written straight into the save before the screen
 * opens, and every command waits for a question that Confirm answers. The steps build on each
 * other, as each one depends on who is left in the list.
 */
using KEL.Engine;

namespace KEL.Tests;

public sealed class RemovedContactTests : IDisposable
{
    private readonly TestGame game = new();

    public RemovedContactTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_is_removed_is_gone_for_good_and_a_beginner_finds_another_manager()
    {
        TestGame.Save.Execute("""
            INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, hasMet) VALUES ('Nadia', 'Osei', 1, 'Female', 12, 1500, 1), ('Conrad', 'Vale', 3, 'Male', 13, 15000, 1);
            INSERT INTO Songwriters (FirstName, LastName, hasMet) VALUES ('June', 'Castellan', 1);
            INSERT INTO Teams (TeamName, TeamType) VALUES ('Night Shift', 'Songwriter');
            INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID) SELECT TeamID, 'Songwriter', SongwriterID FROM Teams, Songwriters WHERE FirstName = 'June'
            """);
        XamlManager.NavigateToRelationships();
        var screen = Assert.IsType<RelationshipsViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        screen.HireFireCommand.Execute(screen.Contacts[0]);
        Confirm();
        Assert.Equal("Nadia", Attributes.GetManager()?.FirstName);
        // With Nadia hired, she can be fired but not deleted, and Conrad offers no button at all.
        Assert.Equal((true, false, false), (screen.Contacts[0].ShowFireButton, screen.Contacts[0].ShowDeleteButton, screen.Contacts[1].ShowActionButton));

        screen.HireFireCommand.Execute(screen.Contacts[0]);
        Confirm();
        Assert.False(Attributes.hasManager());
        // Once she is fired, Conrad can be hired. No new manager can be looked for while Nadia is
        // still a contact; after her deletion Conrad alone doesn't prevent it.
        Assert.True(screen.Contacts[1].ShowHireButton && !screen.CanFindManager);
        foreach (var name in (string[])["Nadia Osei", "June Castellan"])
        {
            screen.DeleteContactCommand.Execute(screen.Contacts.First(contact => contact.Name == name));
            Confirm();
        }
        Assert.Equal((1, true), (screen.TotalCount, screen.CanFindManager));
        // June was the one member of "Night Shift", so the team must vanish from the choice of
        // writers together with her.
        Assert.DoesNotContain(SongwriterOption.LoadAll(), writer => writer.Who.Name.StartsWith("June", StringComparison.Ordinal) || writer.Who.Name == "Night Shift");
        screen.FindManagerCommand.Execute();
        Assert.Equal((2, 1, true), (screen.ManagersCount, screen.SelectedContact!.Level, screen.IsDetailsPanelVisible));

        // Who doesn't like the one who has answered waits a week for another.
        screen.DeleteContactCommand.Execute(screen.SelectedContact);
        Confirm();
        screen.FindManagerCommand.Execute();
        // The search brings nobody in the same week, which leaves Conrad. One week later it finds
        // a second manager.
        Assert.Equal(1, screen.ManagersCount);
        GameManager.weekTotal++;
        screen.FindManagerCommand.Execute();
        Assert.Equal(2, screen.ManagersCount);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Presses Yes and then runs five ticks of 0.1, half a second of game time, so that what
    /// follows the answer has happened before the caller checks it.
    /// </summary>
    private static void Confirm()
    {
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        for (var i = 0; i < 5; i++)
            Loop.Tick(0.1);
    }
}
