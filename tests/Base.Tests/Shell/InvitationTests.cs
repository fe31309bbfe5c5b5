/*
 * Checks how invitations are gathered, ordered, counted, declined and shown. The static
 * constructor adds one source of cards and one listener for ActivityBegun, and the tests steer
 * both through the static fields parties, isBroken and whenBegun. Dispose empties these fields,
 * because they outlive the test instance.
 */
namespace KEL.Tests;

public sealed class InvitationTests : IDisposable
{
    private static readonly List<InviteEntryViewModel> parties = [];
    private static bool isBroken;
    private static Action? whenBegun;
    private readonly TestGame game = new();

    /// <summary>
    /// A static constructor runs once, whatever the number of tests. Registered for each test, the
    /// source would list each party several times.
    /// </summary>
    static InvitationTests()
    {
        Invitations.Add(() => isBroken ? throw new InvalidOperationException("The post is lost.") : parties);
        StatsHooks.On<ActivityBegun>(_ => whenBegun?.Invoke());
    }

    public InvitationTests()
    {
        game.Create(1, "Ana", "O'Hara");
        TestGame.Save.Execute("DELETE FROM FestivalInstances");  // nobody else has news
    }

    public void Dispose()
    {
        parties.Clear();
        isBroken = false;
        whenBegun = null;
        game.Dispose();
    }

    private static InviteEntryViewModel Party(string title, bool counts = true, int order = 0,
        DateTime? lastDay = null, Action<InviteEntryViewModel>? opens = null) =>
        new()
        {
            Title = title, InviteType = "Party", RowId = parties.Count, CountsForBadge = counts,
            Order = order, LastDay = lastDay, Opens = opens ?? (_ => { })
        };

    private static List<string> Titles() => Invitations.Pending().ConvertAll(card => card.Title);

    private static void PlayWeeks(int weeks)
    {
        UIMaster.HomeUI();
        TurnTests.Play("Relax", weeks * 7);
    }

    [Fact]
    public void What_nobody_answers_is_declined_by_the_next_activity_or_stays_open()
    {
        // Four cards come from five entries, because the unknown type gives none. Order puts the
        // parties first and last, so titles[1..3] are the two requests.
        TestGame.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', 'The Rest', 1, 1), ('Feature Request', 'The Others', 1, 1), ('Unheard Of', 'Nobody', 1, 1)");
        parties.AddRange([Party("Afterwards", order: 2), Party("First of all", counts: false, order: -1)]);
        var titles = Titles();
        Assert.Equal((4, "First of all", "Afterwards"), (titles.Count, titles[0], titles[3]));
        // Looking again must change neither the cards nor their order.
        for (var look = 0; look < 20; look++)
            Assert.Equal(titles, Titles());
        UIMaster.HomeUI();
        // Four cards are pending, but the first does not count for the badge.
        Assert.Equal("3", HomeScreen.instance!.SpecialNotifyText.Text);

        // A source that throws costs only its own cards; the requests from the save remain.
        isBroken = true;
        Assert.Equal(titles[1..3], Titles());
        isBroken = false;

        PlayWeeks(1);
        Assert.Equal(["First of all", "Afterwards"], Titles().Where(title => !titles[1..3].Contains(title)));
        // The requests are declined in the save, while the row of unknown type keeps its null.
        Assert.Equal(["No Response", "No Response", null],
            TestGame.Save.Query<Invites>("SELECT * FROM Invites WHERE Week = 1 AND Year = 1 AND String1 IN ('The Rest', 'The Others', 'Nobody')")
                .Select(invite => invite.PlayerResponse));
        // This test broke a source on purpose, so what was noted is dropped before the game is
        // disposed.
        game.Errors.Clear();
    }

    [Fact]
    public void An_invitation_that_would_run_out_during_a_long_activity_is_shown_before()
    {
        var shown = new List<string>();
        // Days are counted from the first day of the career. Three weeks cover days 0 to 20, so 20
        // is still inside and 21 is not.
        void Arrive(string title, int days)
        {
            parties.Add(Party(title, lastDay: GameCalendar.DateOf(1, 1, 1).AddDays(days),
                opens: card => shown.Add($"{card.Title}, week {GameManager.weekTotal}")));
            Invitations.Tell(parties[^1]);
        }
        Arrive("Before anything begins", 10);
        whenBegun = () =>
        {
            Arrive("Soon", 10);
            Arrive("On the last Sunday", 20);
            Arrive("When all is over", 21);
        };
        PlayWeeks(3);
        // All come up in week 1, before the time passes in which they would run out. The one with
        // day 21 stays unshown.
        Assert.Equal(["Soon, week 1", "On the last Sunday, week 1", "Before anything begins, week 1"], shown);
    }
}
