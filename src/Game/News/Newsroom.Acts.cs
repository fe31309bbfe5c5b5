/*
 * Writes the issue's stories about acts other than the player's. ActStories picks the acts, by
 * popularity, by whose week it is and by who was told of lately, and StoryOf turns each into a
 * story. The words come from a template where one is found, and otherwise from the Make methods
 * below, which work from the same artist, heat and genre.
 */
namespace KEL;

/// <summary>Acts that everybody talks about.</summary>
internal static partial class Newsroom
{
    /// <summary>So many weeks pass before the same acts have their turn again.</summary>
    private const int Turns = 8;

    /// <summary>
    /// Handed to BuildRenderedList along with the template's own posts; {ArtistName} is one of the
    /// tokens that StoryOf supplies.
    /// </summary>
    private static readonly string[] actPosts =
    [
        "{ArtistName} getting a Zerorizi industry read means the room is paying attention.", "The {ArtistName} momentum check is going to start arguments.",
        "This feels like the setup before a louder release week."
    ];

    private static readonly string[] actHooks =
    [
        "Watch whether the next single turns industry interest into chart pressure.",
        "Track playlist adds, radio response, and Vediza sentiment after the next move."
    ];

    /// <summary>The same acts stay on top for long: they take turns, and each time something else is told of them.</summary>
    /// <param name="told">Who makes room for others.</param>
    private static IEnumerable<ZeroRiziStoryViewModel> ActStories(StoryTemplates templates, HashSet<string> told)
    {
        // Reads enough acts for all the turns, the most popular first and the more talented first
        // among equals, without the player's own.
        var acts = Db.Query<Bands>("SELECT * FROM bands WHERE name <> ? ORDER BY popular DESC, talent DESC LIMIT ?", GameManager.bandName, MostActs * Turns);
        // The place where this week's group begins. If MostActs were 3, week 10 would give 10 % 8
        // * 3 = 6, and week 16 would start at 0 again.
        var first = GameManager.weekTotal % Turns * MostActs;
        // The list is turned so that this week's group leads and the others follow. OrderBy is
        // stable and puts false before true, so acts already told of move to the end but still
        // fill the issue when others run out. With fewer acts than first, Skip gives nothing and
        // the list simply starts from the top.
        return acts.Skip(first).Concat(acts.Take(first)).OrderBy(act => told.Contains(act.name)).Take(MostActs)
            .Select((act, place) => StoryOf(act, templates, place + MostActs * GameManager.weekTotal));
    }

    /// <summary>
    /// The turn counts on from week to week: with 3 acts, week 10 has 30 to 32 and week 11 has 33
    /// to 35, so an act that returns is asked for with another number.
    /// </summary>
    private static ZeroRiziStoryViewModel StoryOf(Bands act, StoryTemplates templates, int turn)
    {
        // Heat is the best of three values, so an act strong in just one of them still counts as
        // hot.
        var (artist, heat) = (StoryText.Clean(act.name, "Unknown Artist"), Math.Max(act.popular, Math.Max(act.talent, act.commercial)));
        var (tone, genre) = (heat > 79 ? Hype : Trade, StoryText.Clean(act.genre, "pop"));
        StoryWords tokens = new(act.members > 1,
            ("ArtistName", artist), ("Heat", $"{heat}"), ("Genre", genre), ("IssueLabel", StoryText.Issue(GameManager.week, GameManager.year)));
        // May be null, which is why each Render below also gets a text to fall back on.
        var template = templates.ResolveTemplate("ArtistWatch", tone, turn);
        return new()
        {
            Category = StoryTemplates.Render(template?.Category, tokens, "INDUSTRY"), ToneTag = tone,
            Headline = StoryTemplates.Render(template?.HeadlineTemplate, tokens, MakeArtistWatchHeadline(artist, heat)),
            ShortSummary = StoryTemplates.Render(template?.SummaryTemplate, tokens, MakeArtistWatchSummary(artist, heat, genre)),
            ArticleBody = StoryTemplates.Render(template?.BodyTemplate, tokens, MakeArtistWatchBody(artist, heat, genre)),
            Byline = "Zerorizi Industry Desk", DateLine = StoryText.Issue(GameManager.week, GameManager.year), PrimaryArtistName = artist,
            StatOneLabel = "HEAT", StatOneValue = $"{heat}", StatTwoLabel = "GENRE", StatTwoValue = StoryText.Clean(act.genre, "Pop"),
            TemplateKey = template?.TemplateKey ?? "", SourceType = "ArtistWatch", SourceID = act.BandId, InvolvedArtists = [artist],
            RelatedSongsAlbums = [StoryText.Clean(act.genre, "Pop"), "Industry momentum"],
            VedizaSeedPosts = StoryTemplates.BuildRenderedList(tokens, [template?.VedizaSeed1, template?.VedizaSeed2, template?.VedizaSeed3], actPosts),
            FollowUpHooks = StoryTemplates.BuildRenderedList(tokens, [template?.FollowUpHook1, template?.FollowUpHook2], actHooks),
            ShouldArchive = heat > 89
        };
    }

    /// <summary>
    /// The first arm that fits wins: 95 takes the top one, 85 the second and 60 the last. The steps
    /// match those in StoryOf, where the tone changes at 80 and archiving starts at 90.
    /// </summary>
    private static string MakeArtistWatchHeadline(string artist, int heat) => heat switch
    {
        >= 90 => artist + " Is Becoming Harder For The Industry To Ignore",
        >= 80 => artist.Possessive() + " Momentum Is Starting To Travel",
        _ => artist + " Draws Label Attention As Momentum Builds"
    };

    /// <summary>
    /// Splits at the same heat as the tone in StoryOf, so words and tone agree. Only the cooler
    /// text states the number.
    /// </summary>
    private static string MakeArtistWatchSummary(string artist, int heat, string genre) => heat > 79
        ? $"{artist.Possessive()} profile is moving beyond core fans, with a {genre} lane that is starting to look useful across the wider market."
        : $"{artist.Possessive()} profile is moving from background noise to boardroom conversation, with popularity at {heat} and a genre lane that keeps widening.";

    /// <summary>
    /// Heat changes only the opening sentence; the rest is shared.
    /// </summary>
    private static string MakeArtistWatchBody(string artist, int heat, string genre) => artist + (heat > 79
            ? " has reached the part of the cycle where attention starts arriving before the official campaign does."
            : " has reached the part of the cycle where every move starts being read as strategy.")
        + $" Strong audience interest, useful {genre} positioning, and enough commercial momentum are giving rivals a reason to plan around them.\n\nSources around the industry are not calling it a coronation yet. They are calling it a warning shot. If the next release matches the visible heat, {artist} could move from rising name to weekly chart problem fast.";
}
