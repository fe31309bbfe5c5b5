namespace KEL;

/// <summary>What an act has been at the yearly halftime show, in words.</summary>
internal static class HalftimeNote
{
    /// <summary>The player was this act's guest, so the act led the show.</summary>
    private const string Headlined = """
        SELECT GameYear FROM DavevErizezuvFootballGameLineups WHERE IsPlayerHeadliner = 0 AND HeadlinerName = ?1 COLLATE NOCASE
        UNION SELECT GameYear FROM DavevErizezuvFootballGameHistory WHERE Role = 'Guest Performer' AND ResponseStatus = 'Performed' AND InvitingNpcName = ?1 COLLATE NOCASE
        """;

    /// <summary>Guests of other headliners, and of the player's own show.</summary>
    private const string Guested = """
        SELECT GameYear FROM DavevErizezuvFootballGameLineups WHERE ?1 COLLATE NOCASE IN (Guest1Name, Guest2Name, Guest3Name)
        UNION SELECT p.GameYear FROM DavevErizezuvFootballGameGuests g JOIN DavevErizezuvFootballGamePreparation p ON p.PreparationID = g.PreparationID
            JOIN DavevErizezuvFootballGameHistory h ON h.HistoryID = p.HistoryID
            WHERE g.ArtistName = ?1 COLLATE NOCASE AND h.Role = 'Headliner' AND h.ResponseStatus = 'HeadlinerCompleted'
        """;

    /// <summary>Empty for an act that was never there.</summary>
    public static string Of(string act) => (Years(Headlined, act), Years(Guested, act)) switch
    {
        (0, 0) => "",
        (0, var guest) => FormatCountPrefix(guest) + "Derid Odudazer halftime guest performer",
        (var headliner, 0) => FormatCountPrefix(headliner) + "Former Derid Odudazer halftime headliner",
        var (headliner, guest) => $"{FormatCountPrefix(headliner)}Former Derid Odudazer halftime headliner; {FormatCountPrefix(guest)}guest performer"
    };

    private static int Years(string query, string act) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM ({query})", act);

    private static string FormatCountPrefix(int count) => count < 2 ? "" : count + "x ";
}
