namespace KEL;

/// <summary>What people post about the player, from the shipped templates. Some of it waits until it is decided whether it comes out.</summary>
public static partial class VedizaMessages
{
    public const string Fan = "fan";

    /// <summary>One of a category's templates; none when it has none.</summary>
    public static Vediza? getVedizaMessageReturn(string eventCategory) =>
        Catalogue.QueryFirstRecord<Vediza>("SELECT * FROM vediza WHERE eventCategory = ? AND eventText IS NOT NULL ORDER BY RANDOM() LIMIT 1", eventCategory);

    /// <param name="awardType">"Artist" for awards that no song wins.</param>
    public static Vediza? getVedizaMessageReturnAwards(string eventCategory, string awardType) => awardType == "Artist"
        ? Catalogue.QueryFirstRecord<Vediza>("SELECT * FROM vediza WHERE eventCategory = ? AND eventText NOT LIKE '%[Song]%' ORDER BY RANDOM() LIMIT 1", eventCategory)
        : getVedizaMessageReturn(eventCategory);

    /// <param name="stringToMatch">The decision that the post waits for: "Radio", or an award's show and name with a comma between them.</param>
    public static void addToVedizaQueue(string message, string eventCategory, string vedizaUser, bool caught, string stringToMatch) =>
        Db.Execute("INSERT INTO VedizaQueue (message, eventCategory, vedizaUser, caught, stringToMatch) VALUES (?, ?, ?, ?, ?)",
            PlayerActions.PlayerMessageReturn(message), eventCategory, vedizaUser, caught, stringToMatch);

    /// <summary>Somebody tells at once what they think of something that was paid for.</summary>
    public static void getVedizaMessage(string eventCategory, string fromUser, string song, string playlist, bool isCaught)
    {
        if (getVedizaMessageReturn(eventCategory) is not { eventText: { } text }) return;
        StatsHooks.Tell(new PayolaNoticed(fromUser, PlayerActions.PlayerMessageReturn(text).Replace("[Song]", song).Replace("[Playlist]", playlist), isCaught));
    }
}
