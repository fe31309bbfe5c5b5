/*
 * Makes the posts that the game itself puts in the feed. For other people, newVediza has Author
 * turn the kind of author into a handle and a name, then fills the text, gives the post its
 * engagement, adds it and counts it as unread unless it was shown at once. For the player,
 * newPlayerPost takes the manager's text or a template that Announcement draws and OfRecord or
 * OfTour fills, and leaves the unread count alone. A missing author, record or tour ends in no
 * post.
 */
namespace KEL;

/// <summary>Posts that the game writes itself.</summary>
public sealed partial class VedizaMessages
{
    /// <summary>Whoever the name belongs to speaks.</summary>
    public const string Named = "FromGameEvent";

    public const string Labelmate = "labelmate", Media = "Media", Charts = "Buzz100", Stations = "DIvavEdazu";
    public const string AwardNews = "Awards";

    private const int UsualFollowers = 1_000_000;

    /// <summary>How many albums are out; a deluxe edition or a remaster is no further one.</summary>
    private const string AlbumCount = """
        SELECT COUNT(*) FROM Discs WHERE Artist = ? AND DiscFormat = 'Album' AND Released = true AND COALESCE(isDeluxe, 0) = 0
            AND NOT EXISTS (SELECT 1 FROM SongRemasters WHERE remasteredAlbumDiscId = DiscID)
        """;

    /// <summary>
    /// The number is kept in the career and not in this class, so it changes with the career that
    /// is open.
    /// </summary>
    public static int newMessages { get => GameManager.Career.newPosts; set => GameManager.Career.newPosts = value; }

    /// <summary>
    /// Runs once, before the class is first used. The lambda is needed because a partial method
    /// without a body can't be turned into a delegate, while a call to it simply drops out.
    /// </summary>
    static VedizaMessages() => GameManager.OnLeaveCareer(() => LeaveScreen());

    /// <summary>A release has no older feed.</summary>
    static partial void LeaveScreen();

    /// <summary>
    /// Whoever implements it sets isSeen when the post is already on the screen, and newVediza then
    /// doesn't count it. Without a body the call drops out and isSeen stays false.
    /// </summary>
    static partial void ShowAtOnce(VedizaEvents post, ref bool isSeen);

    /// <summary>Somebody else posts. Who is banned from the feed hears nothing, and nobody hears whom they have blocked.</summary>
    /// <param name="tString">Who it is, for those who speak under a name.</param>
    /// <param name="tUserType">The kind of author; a magazine or website for any that isn't known.</param>
    /// <param name="tFollowers">0 for the usual number.</param>
    public static void newVediza(string? message, string? category, string? tString, string? tUserType, int tFollowers, int tImportance)
    {
        // The ban is tested first, so that no author is drawn for nothing. The block can only be
        // tested after Author, because it goes by the handle, which for a fan or a magazine is
        // drawn at random.
        if (PublicOpinionsManager.opinionData.VedizaBan || Author(category, tString, tUserType) is not var (handle, name, isFan) || Feed.IsBlocked(handle))
            return;
        var post = new VedizaEvents
        {
            vedizaUser = handle, DisplayName = name, isFan = isFan, vedizaType = category,
            vedizaMessage = DynamicText.Fill(message ?? "").Replace("[Artist]", UIMaster.VedizaTag(GameManager.bandName))
        };
        Feed.Engage(post, tFollowers == 0 ? UsualFollowers : tFollowers);
        Feed.Add(post);
        var isSeen = false;
        ShowAtOnce(post, ref isSeen);
        if (!isSeen)
            newMessages++;
    }

    /// <summary>The player posts, from a template of the category or what the manager has written.</summary>
    /// <param name="tString">A record's title, or a tour's id.</param>
    public static void newPlayerPost(string tCategory, string? tString, bool isManagerPost, string? managerPostContent)
    {
        Log.Info(isManagerPost ? "Manager Post" : "New Post");
        // Only Announcement can give null here, when the record or tour isn't found. A manager's
        // post without content becomes an empty text and is still added.
        if ((isManagerPost ? managerPostContent ?? "" : Announcement(tCategory, tString ?? "")) is not { } text)
            return;
        var post = new VedizaEvents
        {
            Player = true, vedizaUser = Attributes.vedizaUsername, DisplayName = Attributes.vedizaDisplayName, vedizaType = "", vedizaMessage = text
        };
        Feed.Engage(post, Attributes.Followers);
        Feed.Add(post);
    }

    /// <summary>A fan answers a post of the player's.</summary>
    /// <param name="eventCategory">"Reaction: Freestyle", "Reaction: Compliment", "Reaction: Insult" or "Reaction: Promo".</param>
    /// <param name="mainTag">The act that the post was about.</param>
    public static void getReactionPost(string eventCategory, string mainTag, string title, int postId)
    {
        if (Reaction(eventCategory, mainTag, title) is { } text)
            newVediza($"{Attributes.vedizaUsername} {text}", "Reaction", $"{postId}", Fan, 0, 0);
    }

    /// <summary>
    /// The forms with "#" are replaced before the plain ones, because "#[Title]" contains
    /// "[Title]": the other way round, a bare title would stand behind the "#" and the hashtag
    /// would never be built. Null when the category has no template.
    /// </summary>
    internal static string? Reaction(string eventCategory, string mainTag, string title) => Draw(eventCategory)?.eventText?
        .Replace("#[Artist]", HashTag(GameManager.bandName))
        .Replace("[Artist]", UIMaster.VedizaTag(GameManager.bandName)).Replace("[Artist2]", UIMaster.VedizaTag(mainTag))
        .Replace("#[Title]", HashTag(title)).Replace("[Title]", title).Replace("[KING/QUEEN]", Attributes.gender == "Male" ? "KING" : "QUEEN");

    /// <summary>
    /// Takes out all white space, inside the name too: "The Big Act" becomes "TheBigAct", and null
    /// becomes empty. Handles and hashtags both come from here, so they spell a name alike.
    /// </summary>
    internal static string Dense(string? name) => string.Concat((name ?? "").Where(letter => !char.IsWhiteSpace(letter)));

    internal static string HandleOf(string? act) => "@" + Dense(act);

    private static string HashTag(string name) => $"<color={Tone.Name}>#{Dense(name)}</color>";

    private static (string Handle, string Name, bool IsFan)? Author(string? category, string? name, string? type)
    {
        // A type that no case names, null included, falls through to the magazines and websites
        // below.
        switch (type)
        {
            case "" or "fan" or "Fan": return SomeFan();
            case "LabelMate" or Labelmate or Named: return (HandleOf(name), name ?? "", false);
            case Charts: return ("@Buzz100", "Buzz 100 Chart", false);
            case Stations: return ("@DIvavEdazu", "DIvavEdazu Stations", false);
        }
        // Award news keeps the name it was given. For any other category the given name is
        // overwritten by a random magazine or website, and if the table has none, the null name
        // means no author and so no post.
        if (category != AwardNews)
            name = Catalogue.ExecuteScalar<string>("SELECT media FROM media WHERE medium IN ('Magazine', 'Web') ORDER BY RANDOM() LIMIT 1");
        return name is null ? null : ("@" + Dense(name), name, false);
    }

    /// <summary>
    /// About half of the fans go by a first name with a number from 0 to 9998, the others by both
    /// names with one from 0 to 998, as the upper bound of Rand.Int is left out. First and last
    /// name are joined without a space.
    /// </summary>
    private static (string, string, bool) SomeFan()
    {
        var first = SomeName("firstnames");
        if (Rand.Int(0, 2) == 0)
            return ($"@{Dense(first)}{Rand.Int(0, 9999)}", first, true);
        var last = SomeName("lastnames");
        return ($"@{Dense(first + last)}{Rand.Int(0, 999)}", first + last, true);
    }

    /// <summary>
    /// A table's name can't be an SQL parameter, so it goes into the text itself: pass only fixed
    /// names, as SomeFan does.
    /// </summary>
    private static string SomeName(string table) =>
        Catalogue.ExecuteScalar<string>($"SELECT name FROM {table} WHERE origin = 'American' ORDER BY RANDOM() LIMIT 1") ?? "";

    /// <returns>None when what it would tell of is gone.</returns>
    private static string? Announcement(string category, string about)
    {
        // True when the title is one of the player's released albums and neither deluxe nor a
        // remaster. Only then may Draw choose a template with "[AlbumCount]"; for other news the
        // OR fails and those templates drop out.
        var isFurther = Db.ExecuteScalar<int>(AlbumCount + " AND Title = ?", GameManager.bandName, about) > 0;
        var text = Draw(category, "(eventText NOT LIKE '%[AlbumCount]%' OR ?)", isFurther)?.eventText ?? "";
        return category switch
        {
            "New Album" or "New Single" => OfRecord(text, about, category == "New Album" ? "Album" : "Single"),
            "New Tour" or "Presale" => OfTour(text, about),
            _ => text
        };
    }

    private static string? OfRecord(string text, string title, string format)
    {
        // The title may also be a deluxe edition's alias. The format must fit too, so an album's
        // news isn't told of a single with the same title.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ?1 AND (Title = ?2 OR DeluxeAlias = ?2) AND DiscFormat = ?3", GameManager.bandName, title, format) == 0)
            return null;
        var tag = "#" + Dense(title);
        var isAlone = Attributes.memberCount == 1;
        text = text.Replace("[Title]", title).Replace("[TitleCaps]", title.ToUpperInvariant())
            .Replace("[#Title]", tag).Replace("[#TitleCaps]", tag.ToUpperInvariant())
            .Replace("[myour]", isAlone ? "my" : "our").Replace("[myourCaps]", isAlone ? "My" : "Our");
        if (!text.Contains("[AlbumCount]"))
            return text;
        // Counted only when the template asks for it. The new album is already among those
        // released, so the third one passes 3 to AddOrdinal.
        return text.Replace("[AlbumCount]", UIMaster.AddOrdinal(Db.ExecuteScalar<int>(AlbumCount, GameManager.bandName)));
    }

    private static string? OfTour(string text, string id)
    {
        // An id that isn't a number is looked up as null.
        if (Tours.Find(int.TryParse(id, out var row) ? row : null) is not { } tour)
            return null;
        text = text.Replace("[tourname]", tour.Tour).Replace("[#tourname]", "#" + Dense(tour.Tour));
        return text.Contains("[dates]") ? text.Replace("[dates]", Dates(tour.RecId)) : text;
    }

    private static string Dates(int tour)
    {
        // One line for each show, such as " Wk 12 | Region . Venue"; a show whose venue can't be
        // found is left out. The last line break sets the list off from the text that follows.
        var lines = Db.Query<Shows>("SELECT * FROM shows WHERE tourid = ?", tour)
            .Select(show => (Show: show, Venue: Venues.Find(show.venueid)))
            .Where(date => date.Venue is not null)
            .Select(date => $" Wk {date.Show.week} | {date.Venue!.Region} . {date.Venue.Venue}\n");
        return string.Concat(lines) + "\n";
    }
}
