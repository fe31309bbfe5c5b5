namespace KEL;

/// <summary>The acts of a live show, each with its one moment. A choice's three numbers are crowd, momentum and risk.</summary>
internal static class LiveActs
{
    private const string Microphone = "\uF130", Music = "\uF001", Group = "\uF0C0", Person = "\uF007", Bolt = "\uF0E7", Trophy = "\uF091", Star = "\uF005", Camera = "\uF03D";

    [Flags]
    private enum Dress { None, Pyro = 1, Beams = 2, Confetti = 4, Sparks = 8 }

    /// <param name="guest">Without one the artist fills the middle alone.</param>
    public static IEnumerable<LiveEventActViewModel> Halftime(string game, string matchup, DavevErizezuvFootballGameSongOption? opener, DavevErizezuvFootballGameSongOption? best, DavevErizezuvFootballGameSongOption? closer, string? guest)
    {
        yield return Act("Opening", "Broadcast Opening", $"{game} finds you at midfield as the stadium lights snap into place.", Microphone, "Opening", Dress.Beams, 7, 1,
            Moment("BroadcastOpen", "The Broadcast Is Live", $"{matchup} is watching your first move.", Camera,
                Choice("Command the stage", "lights", 5, 5), Choice("Light the fuse", "pyro", 8, 3, 4)));
        yield return With(opener, Act("FirstSong", Titled("Open with ", opener, "Opening Number"),
            Titled(opener, " hits first, carrying the set into the national broadcast.", "The first song hits and the crowd starts to decide what kind of night this is."), Music, "Energetic", Dress.Beams | Dress.Sparks, 9, 0.9f,
            Moment("FirstSongLift", "The First Hook Lands", "The stadium starts singing. How do you push the moment?", Group,
                Choice("Let the crowd sing", "lights", 6, 6), Choice("Push the vocals", "sparks", 5, 8, 2))));
        yield return guest is null
            ? Act("SoloSpotlight", "Solo Spotlight", "No guests join the set. The broadcast stays locked on you.", Person, "Intimate", Dress.Beams, 7, 0.95f,
                Moment("SoloSpotlight", "Own The Stage", "Without a guest reveal, the middle of the show needs a personal spark.", Star,
                    Choice("Go intimate", "lights", 3, 7), Choice("Overpower the moment", "pyro", 6, 3, 5)))
            : Act("GuestMoment", "Guest Reveal: " + guest, $"{guest} is announced to the broadcast as the crowd reaction spikes.", Group, "Intimate", Dress.Confetti | Dress.Sparks, 8, 1.05f,
                Moment("GuestEntry", "Guest Spotlight", $"{guest} joins the show. The cameras are watching the chemistry.", Star,
                    Choice("Share the spotlight", "confetti", 7, 6), Choice("Turn it into a duel", "all", 10, 4, 6)));
        yield return With(best, Act("BigMoment", Titled("Big Moment: ", best, "The Big Moment"),
            Titled(best, " becomes the section the broadcast will replay.", "The show reaches the moment the broadcast will replay."), Bolt, "Peak", Dress.Beams, 8, 1.15f,
            Moment("ClimaxMoment", "The Viral Shot", "The cameras move in. You can play this clean or make it risky.", Bolt,
                Choice("Hit the clean peak", "lights", 7, 8), Choice("Go for spectacle", "all", 11, 6, 8))));
        yield return With(closer, Act("Finale", Titled("Finale: ", closer, "The Finale"),
            Titled(closer, " closes the halftime set under the stadium lights.", "The halftime set closes under the stadium lights."), Trophy, "Finale", Dress.Beams, 9, 1,
            Moment("FinalMoment", "Final Broadcast Image", "The last shot will define the show recap.", Trophy,
                Choice("Lead the singalong", "confetti", 6, 8), Choice("End in fireworks", "pyro", 9, 5, 4))));
    }

    /// <summary>For a show that nobody has prepared.</summary>
    public static IEnumerable<LiveEventActViewModel> Fallback(string game, string matchup)
    {
        yield return Act("Opening", "Broadcast Opening", game + " begins.", Microphone, "Opening", Dress.Beams, 0, 1,
            Moment(null, "The Broadcast Is Live", matchup + " is waiting for your first move.", MomentCardDefinition.DefaultIcon, Choice("Take the stage", "lights", 8, 5)));
    }

    public static IEnumerable<LiveEventActViewModel> Generic(string? guest)
    {
        yield return Act("Opening", "The Entrance", "You step into a stadium of lights as the world watches.", Star, "Opening", Dress.Pyro | Dress.Beams | Dress.Sparks, 8, 1.2f,
            Moment("AfterEntrance", "First Impression!", "The crowd is watching your every move...", Star, Choice("Dudo to the crowd", "lights", 5), Choice("Strike a pose", "pyro", 8)));
        yield return Act("FirstSong", "Opening Number", "The first note hits and the crowd rises to meet you.", Music, "Energetic", Dress.Beams | Dress.Sparks, 10, 1,
            Moment("MidSong", "The crowd wants more!", "They're singing along - what do you do?", Group, Choice("Extend the solo", null, 10, 5), Choice("Move to the next verse", null, 3, 8)));
        if (!string.IsNullOrEmpty(guest))
            yield return Act("GuestMoment", "Special Guest: " + guest, "A surprise joins you on stage and the roar grows louder.", Group, "Intimate", Dress.Confetti | Dress.Sparks, 8, 1.3f,
                Moment("GuestEntry", "Surprise Reveal!", guest + " joins you on stage!", Star, Choice("Embrace them warmly", "confetti", 12), Choice("Dramatic handshake", "lights", 8)));
        yield return Act("BigMoment", "The Big Moment", "This is the moment the broadcast will replay forever.", Bolt, "Peak", Dress.Pyro | Dress.Beams | Dress.Confetti | Dress.Sparks, 6, 1.5f,
            Moment("ClimaxMoment", "Now or Never!", "This is your chance to make history!", Bolt, Choice("Go for the high note", "pyro", 15, 10), Choice("Epic stage presence", "all", 20, 5)));
        yield return Act("Finale", "The Finale", "You close with a thunderous finish and a stadium-wide singalong.", Trophy, "Finale", Dress.Pyro | Dress.Beams | Dress.Confetti | Dress.Sparks, 10, 1.2f,
            Moment("FinalMoment", "Take Your Bow!", "The performance is over - how do you exit?", Trophy, Choice("Humble bow", null, 5, 3), Choice("Victory pose", "pyro", 10)));
    }

    private static LiveEventActViewModel Act(string type, string title, string description, string icon, string lighting, Dress dress, float seconds, float multiplier, MomentCardDefinition moment) => new()
    {
        ActType = type, ActTitle = title, ActDescription = description, ActIcon = icon, LightingTheme = lighting, DurationSeconds = seconds, CrowdImpactMultiplier = multiplier,
        ShowPyro = dress.HasFlag(Dress.Pyro), ShowLightBeams = dress.HasFlag(Dress.Beams), ShowConfetti = dress.HasFlag(Dress.Confetti), ShowSparks = dress.HasFlag(Dress.Sparks),
        RequiresPlayerInput = true, PossibleMoments = [moment],
    };

    /// <summary>An act that has room for a song is judged by it; without one it counts as a middling song.</summary>
    private static LiveEventActViewModel With(DavevErizezuvFootballGameSongOption? song, LiveEventActViewModel act)
    {
        (act.SongId, act.SongTitle, act.SongGenre, act.SongPopularity) = song is null ? (0, null, null, 50) : (song.SongID, song.SongTitle, song.SongGenre, song.QualityScore);
        return act;
    }

    private static MomentCardDefinition Moment(string? trigger, string title, string description, string icon, params MomentChoice[] choices) =>
        new() { TriggerCondition = trigger, Title = title, Description = description, Icon = icon, Choices = choices };

    private static MomentChoice Choice(string text, string? effect, int crowd, int momentum = 0, int risk = 0) =>
        new() { Text = text, Effect = effect, CrowdImpact = crowd, MomentumImpact = momentum, RiskImpact = risk };

    private static string Titled(string before, DavevErizezuvFootballGameSongOption? song, string without) => song is null ? without : before + song.SongTitle;
    private static string Titled(DavevErizezuvFootballGameSongOption? song, string after, string without) => song is null ? without : song.SongTitle + after;
}
