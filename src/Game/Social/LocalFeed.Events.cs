/*
 * Turns one event into posts for the feed. WriteAbout chooses by event_type whether the text comes
 * from a drawn template, is put together here or is simply the event's own message; WriteAsPlayer
 * does the same for posts in the player's name. Fact and Figure read the event's details and give
 * an empty text or 0 for a missing one, so the branches can test for emptiness instead of null.
 * Finished texts go to VedizaMessages, and a notable release takes the way of the weekly stories
 * through Post.
 */
namespace KEL;

/// <summary>Posts about what has just happened, as the service would write them.</summary>
public static partial class LocalFeed
{
    private const string Halftime = "super_terrific_halftime";

    /// <summary>Somebody else posts.</summary>
    internal static void WriteAbout(VedizaTurnService.VedizaEventData news)
    {
        switch (news.event_type)
        {
            case "single_release" or "album_release" or "ep_release":
                Say(VedizaMessages.Reaction("Reaction: Promo", "", Fact(news, "title")), "Reaction");
                break;
            case "new_tour" or "presale_tour":
                // Tours have no rating, so 0 is passed: only templates without a minRating, or
                // whose range takes in 0, can be drawn.
                React(news.event_type == "new_tour" ? "Reaction: New Tour" : "Reaction: Presale", 0, ("[tourname]", Fact(news, "tourName")));
                break;
            case "festival_performance_result": React("Reaction: Festival", Figure(news, "overallRating"), ("[festival]", Fact(news, "festivalName"))); break;
            case "radio_event": Announce(news); break;
            // Place stays 0 in this record, so Post leaves out templates that speak of a place.
            // The "true" for IsBig changes nothing here, as only WriteWeek ranks by it.
            case "new_notable_release": Post(new("World: Out Now", true, new() { Artist = Fact(news, "artist"), Title = Fact(news, "discTitle") })); break;
            case "award_nominees" or "award_show": TellOfAwards(news); break;
            case Halftime: TellOfHalftime(news); break;
            default: Repeat(news); break;
        }
    }

    /// <summary>The player posts: in words of the manager's, or from a template.</summary>
    internal static void WriteAsPlayer(VedizaTurnService.VedizaEventData news)
    {
        // Tours take their subject from Source, not from the event's details. The empty category
        // marks events without a template, which need a message of their own.
        var (category, about) = news.event_type switch
        {
            "album_release" => ("New Album", Fact(news, "title")),
            "single_release" => ("New Single", Fact(news, "title")),
            "new_tour" => ("New Tour", $"{news.Source}"),
            "presale_tour" => ("Presale", $"{news.Source}"),
            _ => ("", "")
        };
        if (category != "")
            VedizaMessages.newPlayerPost(category, about, false, null);
        else if (Fact(news, "message") is { Length: > 0 } message)
            VedizaMessages.newPlayerPost("Player", message, true, message);
    }

    /// <summary>What the event brings along is the post.</summary>
    private static void Repeat(VedizaTurnService.VedizaEventData news)
    {
        var (message, by) = (Fact(news, "message"), Fact(news, "vedizaUserName"));
        if (message == "")
            return;
        if (by != "")
            VedizaMessages.newVediza(message, news.event_type, by.TrimStart('@'), VedizaMessages.Named, 0, 0);
        else
            VedizaMessages.newVediza(message, news.event_type, "", VedizaMessages.Fan, 0, 0);
    }

    private static void Announce(VedizaTurnService.VedizaEventData news)
    {
        // Names must be parted by a comma and a blank: "a, b" gives two regions, "a,b" only one.
        var regions = Fact(news, "regions").Split(", ").Select(Regions.Name);
        VedizaMessages.newVediza($"📣 {UIMaster.VedizaTag(GameManager.bandName.Possessive())} single \"{Fact(news, "discTitle")}\" has been added to DIvavEdazu in new regions: {string.Join(", ", regions)}. 🎶 Tune in and enjoy! #NewMusic #DIvavEdazu",
            news.event_type, "", VedizaMessages.Stations, 0, 0);
    }

    /// <summary>The show names names. What people make of it, a fan says.</summary>
    private static void TellOfAwards(VedizaTurnService.VedizaEventData news)
    {
        if (news.Words.Announcement != "")
            VedizaMessages.newVediza(news.Words.Announcement, VedizaMessages.AwardNews, Fact(news, "awardshow"), VedizaMessages.Named, 0, 0);
        // Independent of the announcement: an event may bring both, one or neither, and Say drops
        // an empty line.
        Say(news.Words.Line, VedizaMessages.AwardNews);
    }

    private static void TellOfHalftime(VedizaTurnService.VedizaEventData news)
    {
        const string type = "DavevErizezuvFootballGame";
        // A suggested name means that somebody speaks for themselves, in the words of messageHint.
        // Otherwise a template is drawn for the matter and the score, and that post goes out as
        // "Reaction", not under the type above.
        if (Fact(news, "suggestedDisplayName") is { Length: > 0 } name)
            VedizaMessages.newVediza(Fact(news, "messageHint"), type, name, VedizaMessages.Named, 0, 0);
        else
            React("Halftime: " + HalftimeMatter(news), Figure(news, "receptionScore"), ("[game]", Fact(news, "gameTitle")));
    }

    /// <summary>A song in somebody else's show isn't the show, and a seat is no stage: nobody notices who turns one down.</summary>
    private static string HalftimeMatter(VedizaTurnService.VedizaEventData news) => (Fact(news, "category"), GameReports.RoleWord(Fact(news, "role"))) switch
    {
        ("invite_confirmed", "guest") => "guest_appearance",
        ("invite_confirmed", "attendee") => "seat",
        ("invite_missed", "attendee") => "",
        var (category, _) => category
    };

    /// <param name="rating">Chooses the template, where the category asks for one.</param>
    private static void React(string category, double rating, (string Token, string Value) about)
    {
        // The range is half open, so neighbouring templates don't overlap: with bounds 50 and 70,
        // a rating of 50 fits and 70 doesn't. The rating is passed twice, once for each question
        // mark.
        var template = VedizaMessages.Draw(category, "(minRating IS NULL OR ? >= minRating AND ? < maxRating)", rating, rating);
        // The token is replaced last, so PlayerMessageReturn doesn't see the inserted name.
        // Without a template the text is empty and nothing is posted.
        Say(PlayerActions.PlayerMessageReturn(template?.eventText ?? "").Replace(about.Token, about.Value), "Reaction");
    }

    private static void Say(string? message, string category)
    {
        if (!string.IsNullOrEmpty(message))
            VedizaMessages.newVediza(message, category, "", VedizaMessages.Fan, 0, 0);
    }

    private static string Fact(VedizaTurnService.VedizaEventData news, string name) =>
        Convert.ToString(news.event_data.GetValueOrDefault(name)) ?? "";

    /// <summary>
    /// What is missing or no number counts as 0, which then chooses the template for the lowest
    /// ratings.
    /// </summary>
    private static double Figure(VedizaTurnService.VedizaEventData news, string name) =>
        double.TryParse(Fact(news, name), out var figure) ? figure : 0;
}
