namespace KEL;

/// <summary>What people post about the player, from the shipped templates. Some of it waits until it is decided whether it comes out.</summary>
public sealed partial class VedizaMessages
{
    public const string Fan = "fan";

    /// <summary>So many weeks long a template isn't used again while another of its kind is free.</summary>
    private const int Season = 13;

    /// <summary>One of a category's templates; none when it has none.</summary>
    public static Vediza? getVedizaMessageReturn(string eventCategory) => Draw(eventCategory);

    /// <param name="awardType">"Artist" for awards that no song wins.</param>
    public static Vediza? getVedizaMessageReturnAwards(string eventCategory, string awardType) =>
        Draw(eventCategory, awardType == "Artist" ? "eventText NOT LIKE '%[Song]%'" : "true");

    /// <param name="stringToMatch">The decision that the post waits for: "Radio", or an award's show and name with a comma between them; empty until the week's end.</param>
    public static void addToVedizaQueue(string message, string eventCategory, string vedizaUser, bool caught, string stringToMatch) =>
        Db.Execute("INSERT INTO VedizaQueue (message, eventCategory, vedizaUser, caught, stringToMatch) VALUES (?, ?, ?, ?, ?)",
            PlayerActions.PlayerMessageReturn(message), eventCategory, vedizaUser, caught, stringToMatch);

    /// <summary>Somebody says at once what they think.</summary>
    /// <returns>What they say; empty when there are no words for it.</returns>
    public static string getVedizaMessage(string eventCategory, string fromUser, string tString1 = "", string tString2 = "")
    {
        if (Draw(eventCategory) is not { eventText: { } text })
            return "";
        var message = PlayerActions.PlayerMessageReturn(text).Replace("[Song]", tString1).Replace("[Playlist]", tString2);
        newVediza(message, eventCategory, tString1, fromUser, 0, 0);
        return message;
    }

    /// <summary>Somebody says at once what they think of something that was paid for.</summary>
    public static void getVedizaMessage(string eventCategory, string fromUser, string song, string playlist, bool isCaught)
    {
        if (getVedizaMessage(eventCategory, fromUser, song, playlist) is { Length: > 0 } message)
            StatsHooks.Tell(new PayolaNoticed(fromUser, message, isCaught));
    }

    /// <summary>Who has been wronged doesn't wait for any decision.</summary>
    internal static void PostWaiting()
    {
        foreach (var waiting in Db.Query<VedizaQueue>("SELECT * FROM VedizaQueue WHERE stringToMatch = ''"))
            newVediza(waiting.message, waiting.eventCategory, waiting.vedizaUser, Named, 0, 0);
        Db.Execute("DELETE FROM VedizaQueue WHERE stringToMatch = ''");
    }

    /// <param name="condition">SQL that narrows the choice.</param>
    internal static Vediza? Draw(string category, string condition = "true", params object?[] values)
    {
        var templates = Catalogue.Query<Vediza>(
            $"SELECT *, rowid AS rowid FROM vediza WHERE eventCategory = ? AND eventText IS NOT NULL AND {condition}", [category, .. values]);
        if (templates.Count == 0)
            return null;
        var used = GameManager.Career.postedTemplates;
        var free = templates.FindAll(template => GameManager.weekTotal - used.GetValueOrDefault(template.rowid, -Season) >= Season);
        var drawn = free.Count > 0 ? free[Rand.Int(0, free.Count)] : templates.MinBy(template => used[template.rowid])!;
        used[drawn.rowid] = GameManager.weekTotal;
        return drawn;
    }
}
