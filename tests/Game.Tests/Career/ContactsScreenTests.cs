/*
 * Checks the contacts and teams screens and what rests on them: hiring, proposals for a session
 * and feature requests. The constructor fills every test's save with the same few managers,
 * songwriters, producers and relations, and tests change those rows by SQL before they build a
 * view model. View models are driven through commands and properties as the screen would do it,
 * and results are read from their lists or from the save. After direct changes to the tables, a
 * new view model is built to see them.
 */
namespace KEL.Tests;

public sealed class ContactsScreenTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// Field initialisers run before the constructor body, so the career exists when these rows are
    /// written. Several rows are edge cases: names with stray spaces, a manager without a name, one
    /// not met yet, a region given as a number, a missing relation, one above 100 and one marked as
    /// deleted.
    /// </summary>
    public ContactsScreenTests() => TestCareer.Save.Execute("""
        INSERT INTO Managers (ManagerID, FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Region, hasMet, Relationship) VALUES
            (1, ' Nadia', 'Osei ', 1, 'Female', 12.5, 1500, '3', 1, NULL), (2, 'Conrad', 'Vale', 3, 'Male', 13.5, 15000, 'UK', 1, 74.9), (3, '', ' ', 1, 'Male', 5, 1000, '', 1, 0), (4, 'Not', 'Met', 2, 'Male', 5, 1000, '', 0, 0);
        INSERT INTO ManagerTraits (ManagerID, TraitID) VALUES (2, 3);
        INSERT INTO Songwriters (SongwriterID, FirstName, LastName, Level, SessionFee, GenreSpecialty, hasMet, LyricsSkill) VALUES (1, 'June', 'Castellan', 2, 999, 'Pop', 1, 60), (2, 'Rufus', 'Adeyemi', 9, 0, 'Soul', 1, 40), (3, 'Ada', 'Quist', 3, 2500000, NULL, 1, 20);
        INSERT INTO Producers (ProducerID, FirstName, LastName, Level, SessionFee, GenreSpecialty, hasMet, ProducingSkill) VALUES (1, 'Teo', 'Brandt', 4, 0, 'Indie', 1, 80), (2, 'Priya', 'Lomax', 3, 6000, 'Pop', 1, 60);
        INSERT INTO relationships (bandRowid, relationValue) SELECT rowid, -30 FROM bands WHERE performer = 1 ORDER BY rowid LIMIT 1;
        INSERT INTO relationships (songwriterRowid, relationValue, isDeleted) VALUES (1, 130, 0), (2, 12, 1)
        """);

    public void Dispose() => career.Dispose();

    [Fact]
    public void Contacts_are_found_by_kind_and_by_whatever_is_known_of_them()
    {
        var screen = new RelationshipsViewModel(null);
        // Two of the four managers count, since one has no name and one hasn't been met. With 3
        // songwriters, 2 producers and the one act that has a relation, this makes 8.
        Assert.Equal((8, 2, 3, 2, 1), (screen.TotalCount, screen.ManagersCount, screen.SongwritersCount, screen.ProducersCount, screen.ArtistsCount));
        // A manager's cost is four weekly salaries: 1,500 gives $6,000. Names are trimmed and the
        // region '3' reads Canada. A missing relation counts as 0 for a manager and 50 for a
        // songwriter, the deleted relation of 12 is ignored and reads 50 too, and 130 is cut to
        // 100.
        Assert.Equal(
            [
                "Nadia Osei|Manager • Canada|$6,000|12%|0 ", "Conrad Vale|Manager • UK|$60,000|24%|75 ",
                "June Castellan|Songwriter • Pop|$999|0%|100 Best Friend",
                "Rufus Adeyemi|Songwriter • Soul|$0|0%|50 Friend", "Ada Quist|Songwriter • Unknown|$2.5M|0%|50 Friend"
            ],
            screen.Contacts.Take(5).Select(contact =>
                $"{contact.Name}|{contact.Detail}|{contact.CostFormatted}|{contact.CutPercentageFormatted}|{contact.Closeness:F0} {contact.ClosenessText}"));

        screen.SearchText = " POP ";
        // The search ignores case and outer spaces and finds these two by genre. Superset only
        // demands that both are among the results, because the act may match as well.
        Assert.Superset(new HashSet<string> { "June Castellan", "Priya Lomax" }, screen.Contacts.Select(contact => contact.Name).ToHashSet());
        screen.FilterByTypeCommand.Execute("songwriter");
        // The kind narrows the search result and doesn't replace it: Priya Lomax matches the text
        // but is a producer.
        Assert.Equal("June Castellan", Assert.Single(screen.Contacts).Name);
        screen.FilterByTypeCommand.Execute("plumber");
        // An unknown kind leaves the chosen filter as it was, and TotalCount goes on counting all
        // contacts, whatever is filtered.
        Assert.True(screen.IsSongwritersFilterSelected && screen.TotalCount == 8);

        // A manager and a songwriter share the number.
        screen.RefreshContactCloseness(ContactType.Songwriter, 1, 20);
        // Search and kind are both cleared so that positions 0 and 2 are again Nadia Osei and June
        // Castellan, who both have the number 1.
        screen.ClearSearchCommand.Execute();
        screen.ClearTypeFilterCommand.Execute();
        Assert.Equal((0, 20), (screen.Contacts[0].Closeness, screen.Contacts[2].Closeness));
    }

    [Fact]
    public void Who_has_stayed_is_paid_by_the_session_and_a_partner_not_at_all()
    {
        TestCareer.Save.Execute("""
            UPDATE Managers SET isHired = 1 WHERE ManagerID = 2;
            UPDATE Producers SET SessionFee = 9000, isHired = 1 WHERE ProducerID = 1;
            UPDATE Producers SET isPartner = 1 WHERE ProducerID = 2
            """);
        // A hired manager shows the cost of four weeks, a hired producer the fee for a session in
        // short form, and a partner is free despite a stored fee of 6,000. Contacts without a
        // status are left out.
        Assert.Equal(["Conrad Vale: HIRED, $60,000", "Teo Brandt: WORKS WITH YOU, $9K", "Priya Lomax: PARTNER, Free"],
            new RelationshipsViewModel(null).Contacts.Where(contact => contact.HasStatus)
                .Select(contact => $"{contact.Name}: {contact.StatusBadgeText}, {contact.CostFormatted}"));
    }

    [Fact]
    public void Whoever_has_come_far_finds_a_manager_for_campaigns()
    {
        // Leaves only managers of level 1, one of them hired, so a better one has to be found.
        TestCareer.Save.Execute("DELETE FROM Managers WHERE Level > 1; UPDATE Managers SET isHired = 1 WHERE ManagerID = 1");
        LevelsManager.LevelValue = 1;
        Assert.False(new RelationshipsViewModel(null).CanFindManager);
        // At stages 2 and 3 a manager of just that level can be found, once per stage. The new one
        // is selected but can't be hired yet, because the place is taken by manager 1.
        for (var stage = 2; stage < 4; stage++)
        {
            LevelsManager.LevelValue = stage;
            var screen = new RelationshipsViewModel(null);
            Assert.True(screen.CanFindManager);
            screen.FindManagerCommand.Execute();
            Assert.Equal((stage, true, false), (screen.SelectedContact!.Level, screen.SelectedContact.IsPlaceTaken, screen.CanFindManager));
            Assert.Contains(screen.SelectedContact.Name, ManagerHiring.WhereToFind(stage));
        }

        // Dismissing manager 1 frees the place, and only a newly built screen is asked for the
        // hire button.
        ManagerHiring.Fire(1);
        Assert.True(new RelationshipsViewModel(null).Contacts.First(contact => contact.Level == 3).ShowHireButton);
    }

    [Fact]
    public void A_team_works_lives_with_its_members_and_leaves_nothing_behind()
    {
        (AchievementManager.playerStats.CareerType, GameManager.playerName) = ("Producer", "Ana");
        var teams = new TeamsViewModel(null);
        Assert.True(Create("The Night Shift", "Songwriter", "June Castellan", "Rufus Adeyemi"));
        // Names are compared without case and outer spaces, so this is a duplicate. The next
        // attempt fails because one member alone is no team.
        Assert.False(Create(" the night SHIFT ", "Songwriter", "June Castellan", "Ana"));
        Assert.False(Create("Alone", "Songwriter", "Ana"));
        Assert.True(Create("Desk", "Producer", "Teo Brandt", "Ana"));
        Assert.Equal(["Desk: Teo Brandt, Ana, 3250, Indie, Pop", "The Night Shift: Rufus Adeyemi, June Castellan, 22499, Pop, Soul"],
            teams.Teams.Select(team => $"{team.TeamName}: {team.Names}, {team.TotalCost}, {team.PrimaryGenre}"));
        // The player stands there anyway.
        Assert.Equal(["Teo Brandt"], teams.Gathered.Select(member => member.Name));
        // All band members get a producing skill of 20, so the player brings 20 and Teo Brandt 80:
        // the team's skill is the average, 50.
        TestCareer.Save.Execute("UPDATE bandmembers SET producing = 20");
        Assert.Equal(50, XamlManager.GetProducerSkill("Desk (Team)"));

        // The team keeps its own name in other letters, and turns to what its members do now.
        var edit = new CreateTeamViewModel(teams, teams.Teams[1]);
        // Teams[1] is The Night Shift by the order checked above, and the editor opens with its
        // two members already chosen.
        Assert.Equal(2, edit.SelectedCount);
        edit.TeamName = "THE NIGHT SHIFT";
        edit.CreateTeamCommand.Execute();
        var contacts = new RelationshipsViewModel(null);
        // The contact has to be opened first, since the genre chosen next is applied to the
        // selected one. With June Castellan on Soul, both writers share it, and the team's stored
        // genre follows.
        contacts.ViewDetailsCommand.Execute(contacts.Contacts.First(contact => contact.Name == "June Castellan"));
        contacts.SelectedGenreForChange = "Soul";
        Assert.Equal("THE NIGHT SHIFT: Soul", TestCareer.Read<string>("SELECT TeamName || ': ' || PrimaryGenre FROM Teams WHERE TeamType = 'Songwriter'"));

        // An act's production team, which the player belongs to.
        TestCareer.Save.Execute("""
            INSERT INTO Teams (TeamID, TeamName, TeamType, IsActive) VALUES (90, 'Desk of Others', 'Producer', 1);
            INSERT INTO PlayerTeams (TeamID, RequesterName) SELECT 90, band FROM artists WHERE band IS NOT NULL GROUP BY band ORDER BY COUNT(*) DESC LIMIT 1
            """);
        // The rows were written past the view model, so it is built again to read them.
        teams = new TeamsViewModel(null);
        var joined = Assert.Single(teams.PlayerTeams);
        // The act's own members count plus one for the player, who belongs to the team without a
        // row in artists.
        Assert.Equal(TestCareer.Read<int>("SELECT COUNT(*) + 1 FROM artists WHERE band = ?", joined.RequesterName), joined.MemberCount);
        Assert.DoesNotContain(teams.Teams, team => team.TeamId == 90);
        // The team is marked as active in its own row, but that doesn't make it the player's
        // active team.
        Assert.False(joined.IsActive);

        // ToList takes a copy first, because deleting changes the list that would otherwise still
        // be running.
        foreach (var team in teams.Teams.Append(joined).ToList())
            teams.DeleteTeam(team);
        // Adds up the rows of three tables, so a member or link left over from a deleted team
        // shows here.
        Assert.Equal(0, TestCareer.Read<int>("SELECT (SELECT COUNT(*) FROM Teams) + (SELECT COUNT(*) FROM TeamMembers) + (SELECT COUNT(*) FROM PlayerTeams)"));

        // Builds a team as the dialog does and returns whether the list grew, which is how a
        // refusal is noticed. A member who isn't offered makes First throw, so a wrong name can't
        // pass for a refusal.
        bool Create(string name, string type, params string[] members)
        {
            var team = new CreateTeamViewModel(teams, null) { TeamName = name };
            team.SelectTypeCommand.Execute(type);
            foreach (var member in members)
                team.ToggleSelectionCommand.Execute(team.AvailableMembers.First(candidate => candidate.Name == member));
            var before = teams.Teams.Count;
            team.CreateTeamCommand.Execute();
            return teams.Teams.Count > before;
        }
    }

    [Fact]
    public void The_active_team_is_proposed_wherever_it_can_be_paid()
    {
        TestCareer.Save.Execute("""
            INSERT INTO Teams (TeamID, TeamName, TeamType, IsActive) VALUES (1, 'Early Birds', 'Songwriter', 1), (2, 'The Night Shift', 'Songwriter', 0), (3, 'Desk', 'Producer', 0);
            INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID) VALUES (1, 'Songwriter', 1), (2, 'Songwriter', 2), (3, 'Producer', 1)
            """);
        (string, string) Proposed() => (new SongwritingPopupViewModel().SelectedSongwriter!.Who.Text, new SessionPlan("Recording").Producer.Name);
        // Who produces when no producer team is active, kept for comparison with the later
        // proposals.
        var alone = new SessionPlan("Recording").Producer.Name;
        Assert.Equal(("Early Birds (Team)", alone), Proposed());

        var teams = new TeamsViewModel(null);
        foreach (var name in (string[])["The Night Shift", "Desk"])
            teams.ToggleActiveCommand.Execute(teams.Teams.First(team => team.TeamName == name));
        // Activating The Night Shift switches Early Birds off, while Desk becomes active beside
        // it: there is one active team per type.
        Assert.Equal(["Desk", "The Night Shift"], teams.Teams.Where(team => team.IsActive).Select(team => team.TeamName));
        Assert.Equal(("The Night Shift (Team)", "Desk (Team)"), Proposed());
        // With money for exactly one team fee, the writers' team is still proposed, but the
        // producer falls back to the one without a team.
        Attributes.money = SessionChoice.TeamFee;
        Assert.Equal(("The Night Shift (Team)", alone), Proposed());
        // Having chosen to write alone overrules the active team, and the player is proposed.
        GameManager.Career.activity = new() { Choice = "Write Songs (solo)" };
        Assert.Equal(TestCareer.Read<string>("SELECT name FROM bandmembers WHERE player = 1"), Proposed().Item1);
    }

    [Fact]
    public void A_team_of_the_band_alone_writes_with_the_bands_skills()
    {
        TestCareer.Save.Execute("""
            INSERT INTO Teams (TeamID, TeamName, TeamType) VALUES (1, 'Us', 'Songwriter');
            INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID) VALUES (1, 'Artist', 0)
            """);
        // The team's only member is an 'Artist' with the number 0, which refers to no row in
        // Songwriters, so its skills have to equal those of the option "You".
        Assert.Equal(SongwriterOption.LoadAll().First(writer => writer.Kind == "You").Skills,
            SongwriterOption.LoadAll().First(writer => writer.Kind == "Team").Skills);
    }

    [Fact]
    public void An_act_who_also_writes_pays_as_a_friend_does_and_a_full_address_book_takes_nobody_in()
    {
        // Popularity is set to 0 in every region so that it doesn't tell the two fees apart. Both
        // acts are alike except for the name: June Castellan is also songwriter 1, whose relation
        // is at the top, and Jane is unknown.
        TestCareer.Save.Execute($"""
            UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(code => code + "Pop = 0"))};
            INSERT INTO bands (name, genre, company) VALUES ('June Castellan', 'Pop', ''), ('Jane Castellan', 'Pop', '');
            INSERT INTO Invites (InviteType, String1) VALUES ('Feature Request', 'June Castellan'), ('Feature Request', 'Jane Castellan')
            """);
        // The two newest invitations are put back in the order of insertion, June first. She pays
        // 7,500 where a stranger pays 10,000, a quarter less.
        Assert.Equal([7_500, 10_000], TestCareer.Save.Query<int>("SELECT rowid FROM Invites ORDER BY rowid DESC LIMIT 2")
            .Order().Select(invite => FeatureRequest.Load(invite)!.Fee));
        // However often it is read, it stays the same.
        var invitation = TestCareer.Read<int>("SELECT MAX(rowid) FROM Invites");
        // Twelve loads of one invitation must shrink to a single distinct result, so nothing in
        // song, fee or quality may be drawn anew on reading.
        Assert.Single(Enumerable.Range(0, 12).Select(_ => FeatureRequest.Load(invitation)!)
            .Select(request => (request.Song, request.Fee, request.ExpectedQuality)).Distinct());

        // Three songwriters are in the save already, so a limit of 3 means full: the effect
        // reports false and tells the player why. At 4 there is room for one more.
        ContactLimitHelper.SetSongwriterLimit(3);
        Assert.False(OutcomesManager.ApplyEffect(new EffectData { effectType = "meetSongwriter", value = 1 }));
        Assert.Contains("address book is full", Assert.Single(TurnNews.List).Text);
        ContactLimitHelper.SetSongwriterLimit(4);
        Assert.True(OutcomesManager.ApplyEffect(new EffectData { effectType = "meetSongwriter", value = 1 }));
    }
}
