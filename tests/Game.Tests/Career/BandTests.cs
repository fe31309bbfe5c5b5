/*
 * Drives the band screen as a player does: spending experience, hiring, renaming and firing. The
 * constructor creates a game and opens the screen through the profile tab, so a test begins with
 * the player as the only member. Actions go through buttons and popups, and the results are
 * checked on the screen, in the static attributes and in the save.
 */
namespace KEL.Tests;

public sealed class BandTests : IDisposable
{
    private readonly TestGame game = new();

    public BandTests()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Press(HomeScreen.instance!.ProfileTab);
        TestGame.Press(HomeScreen.instance.ProfileObjects.Children.OfType<HomeEntry>().Single(entry => entry.Text == "Band"));
        Loop.Tick(0.1);
    }

    public void Dispose()
    {
        // The errors are read before the game is gone and checked only after it is disposed, so a
        // failure here doesn't leave the game behind for the next test.
        var errors = string.Join('\n', game.Errors);
        game.Dispose();
        Assert.Equal("", errors);
    }

    private static BandScreen Band => BandScreen.instance!;

    [Fact]
    public void Points_are_spent_and_taken_back_down_to_where_they_began()
    {
        // One below the top of 100: the first point fills the skill, and Plus closes although two
        // points are left.
        TestGame.Save.Execute("UPDATE bandmembers SET singing = 99");
        Experience.Left = 3;
        OpenProfile("Ana O'Hara");
        var singing = Band.Skills.Rows.Single(row => row.Name == "Singing");
        TestGame.Press(singing.Plus);
        Assert.Equal((100, 2), (singing.Value, Experience.Left));
        Assert.False(singing.Plus.Enabled);
        Assert.Equal((1, 1), (AchievementManager.playerStats.XpPointsSpent, AchievementManager.playerStats.MaxedOutSkillLines.Count));
        TestGame.Press(singing.Minus);
        // Points can be taken back only down to the value the skill had when the profile was
        // opened, here 99.
        Assert.False(singing.Minus.Enabled);
        Assert.Equal((99, 3), (singing.Value, Experience.Left));
        Assert.Equal(99, TestGame.Save.ExecuteScalar<int>("SELECT singing FROM bandmembers WHERE player = 1"));
        Assert.False(Band.FireButton.Active);
    }

    [Fact]
    public void Members_come_for_money_get_another_name_and_go()
    {
        Attributes.money = 100_000;
        TestGame.Save.Execute("UPDATE bandmembers SET USAPop = 80, JPPop = 30, live = 60");
        TestGame.Press(Band.HireButton);
        Loop.Tick(0.1);
        var search = Scene.First<Hire>()!;
        TestGame.Press(search.Search);
        Assert.Equal(90_000, Attributes.money);
        // The newcomer is as popular as the band was, so the averages stay where they were and
        // nobody loses by hiring.
        Assert.Equal((80, 30), (Attributes.UsaPop, Attributes.JPPop));
        Close<PausingPopup>();
        var newcomer = Members().Single(member => !member.player).name;

        // Whoever joins plays as well as the band does: the first point spent on it makes nobody worse.
        Experience.Left = 2;
        OpenProfile(newcomer);
        var live = Band.Skills.Rows.Single(row => row.Name == "Live");
        TestGame.Press(live.Plus);
        TestGame.Press(live.Plus);
        // The band's figure is the average of its members: 60 and 62 give 61. Plus is closed
        // because both points are spent.
        Assert.Equal((62, 61, false), (live.Value, Attributes.Live, live.Plus.Enabled));
        Assert.Equal("0 XP. Spent XP is final once you leave", Band.Skills.Budget.Text);

        // The look is filed under the name, so it is remembered here to see that it moves along
        // with the new one.
        var look = GameManager.LookOf(newcomer);
        // This name belongs to the player already. It is turned down with a popup, and the form
        // stays open for another try.
        Rename("Ana", "O'Hara");
        Close<PausingPopup>();
        var form = Scene.First<ChangeName>()!;
        (form.FirstName.Text, form.LastName.Text) = ("Zoë", "夜");
        TestGame.Press(form.Confirm);
        Assert.Equal("Zoë 夜", Band.ProfileName.Text);
        Assert.Contains(Members(), member => member.name == "Zoë 夜");
        // Renaming another member must leave the player's own name alone.
        Assert.Equal("Ana", GameManager.firstName);
        Assert.Equal(look!.CharID, GameManager.LookOf("Zoë 夜")!.CharID);

        // The 700 are added while two are in the band; after the firing 1,400 stand with the one
        // who remains.
        Attributes.AddToCoreFollowers("Japan", 700);
        // Worked out before the firing, so that the preview can be compared with the talent the
        // band really has afterwards.
        var talent = Attributes.TalentWithout("Zoë 夜");
        // Good chemistry is needed for the question to warn of the bonus that would be lost.
        TestGame.Save.Execute("UPDATE bandmembers SET chemistry = 80");
        TestGame.Press(Band.FireButton);
        Loop.Tick(0.1);
        Assert.EndsWith(" You'll also lose the bonus of up to 20% for good chemistry.", Scene.First<QuestionPopup>()!.Message.Text);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.Equal(talent, Attributes.talent);
        Assert.Equal(["Ana O'Hara"], Members().Select(member => member.name));
        // Who leaves takes none of the followers along.
        Assert.Equal(1_400, TestGame.Save.ExecuteScalar<int>("SELECT CoreFollowersJP FROM bandmembers"));
        Assert.Equal(1, Attributes.memberCount);
    }

    [Fact]
    public void A_player_with_another_name_has_it_in_stories_too()
    {
        OpenProfile("Ana O'Hara");
        Rename("Ida", "Moor");
        // The player's name is kept in three static fields besides the save, and all of them have
        // to follow.
        Assert.Equal(("Ida", "Moor", "Ida Moor"), (GameManager.firstName, GameManager.lastName, GameManager.playerName));
    }

    private static IEnumerable<BandMembers> Members() => Band.Members.Children.OfType<BandMemberPanel>().Select(panel => panel.Member);

    private static void OpenProfile(string name) => TestGame.Press(Band.Members.Children.OfType<BandMemberPanel>().Single(panel => panel.Member.name == name));

    private static void Rename(string first, string last)
    {
        TestGame.Press(Band.RenameButton);
        Loop.Tick(0.1);
        var form = Scene.First<ChangeName>()!;
        (form.FirstName.Text, form.LastName.Text) = (first, last);
        TestGame.Press(form.Confirm);
    }

    /// <summary>
    /// Confirms the first open popup of that type. The tick lets it go before the next one is
    /// looked for.
    /// </summary>
    private static void Close<T>() where T : MessagePopup
    {
        TestGame.Press(Scene.First<T>()!.Yes);
        Loop.Tick(0.1);
    }
}
