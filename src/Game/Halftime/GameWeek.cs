using System.Collections;

namespace KEL;

/// <summary>The end of each week, and above all of the one with the game: it is played, and everybody has their day.</summary>
internal static class GameWeek
{
    /// <summary>What a week missed is made up for in the next one of the year.</summary>
    /// <param name="week">The week that ends.</param>
    public static IEnumerator End(int week, int year)
    {
        RollInvites();
        if (week < BigGame.DateIn(year).GameWeek)
            yield break;
        yield return null;
        TurnTable.Settle("halftime.game", () => FootballLeague.PlayGame(year));
        TurnTable.Settle("halftime.lineup", () => HalftimeLineup.Book(year));
        yield return null;
        TurnTable.Settle("halftime.attendee", () => StadiumVisit.PlayDue());
        TurnTable.Settle("halftime.guest", () => GuestSpot.PlayDue());
        TurnTable.Settle("halftime.headliner", () => HeadlineShow.LaunchDue(year));
        TurnTable.Settle("halftime.invites", CloseUnanswered);
        TurnTable.Settle("halftime.posts", GameReports.PostUntold);
        TurnTable.Settle("halftime.news", GameReports.WriteUntold);
    }

    public static void RollInvites()
    {
        InviteRole.KeepHighest(GameManager.year);
        Invite();
    }

    public static void Invite()
    {
        var last = Db.ExecuteScalar<int>("SELECT COALESCE(MAX(rowid), 0) FROM Invites");
        foreach (var role in InviteRole.All)
            role.Consider();
        // A higher role has taken back what was offered a moment ago.
        foreach (var invite in Db.Query<int>("SELECT rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?) AND rowid > ?", [.. InviteRole.Types, last]))
            InviteCards.TellOf(invite);
    }

    /// <summary>The game is over, and with it what was offered for it.</summary>
    private static void CloseUnanswered()
    {
        foreach (var title in Db.Query<string>("SELECT String1 FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)", InviteRole.Types))
            TurnNews.TellLine("football", $"The league has stopped waiting for your answer: {title}.");
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Expired', UpdatedAt = CURRENT_TIMESTAMP
            WHERE ResponseStatus = 'Pending' AND InviteRowId IN (SELECT rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?))
            """, InviteRole.Types);
        Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'No Response' WHERE PlayerResponse IS NULL AND InviteType IN (?, ?, ?)",
            InviteRole.Types);
    }
}
