namespace KEL;

/// <summary>The way from songs chosen on a legacy screen into one of its studios.</summary>
public partial class UIMaster
{
    /// <summary>Waits for the studio that the player chooses.</summary>
    internal static SessionOrder? nextSession;

    /// <summary>The chosen songs aren't recorded yet: leads to the studios among the legacy activities.</summary>
    public static void ShowStudios(SessionOrder session)
    {
        nextSession = session;
        menuLink = "Recording";
        ShowActivities(3, new(session.Kind));
    }

    /// <summary>The session for which the studio was chosen. Its guests and the band do without a producer.</summary>
    public static SessionOrder BookStudio(Item studio)
    {
        var session = nextSession ?? new SessionOrder { Kind = studio.Path.Choice };
        nextSession = null;
        (session.Studio, session.Producer, session.Quality) = (studio.ItemDescription, GameManager.bandName, studio.tVar);
        return session;
    }
}
