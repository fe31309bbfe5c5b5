namespace KEL;

/// <summary>Invitations for developers: they lead to a ceremony without any nominees.</summary>
public static partial class Awards
{
    public static bool DebugForceAwardPerformanceInvite() => DebugForceAwardInvite("Award Performance");
    public static bool DebugForceAwardNominationAndPerformanceInvite() => DebugForceAwardInvite("Award Nomination and Performance");

    /// <summary>To the next show of the calendar, in the new year if need be.</summary>
    public static bool DebugForceAwardInvite(string inviteType)
    {
        if (Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows ORDER BY Week < ?, Week LIMIT 1", GameManager.week) is not { } show)
        {
            Log.Warn("[Awards] No award shows found in gamedata.");
            return false;
        }
        var year = show.Week < GameManager.week ? GameManager.year + 1 : GameManager.year;
        Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year) VALUES (?, ?, ?, ?, ?)",
            inviteType, show.Awardshow, string.IsNullOrEmpty(show.Day) ? "Wednesday" : show.Day, show.Week, year);
        Log.Info($"[Awards] Debug: Forced {inviteType} invite for {show.Awardshow} (Week {show.Week}, Year {year}). Open Activities to see it.");
        return true;
    }
}
