using System.Text.RegularExpressions;

namespace KEL;

/// <summary>How the feed's screens read what a post record holds.</summary>
public static partial class FeedText
{
    private const int Longest = 2000;
    private const int Hour = 60, Day = 24 * Hour, Week = 7 * Day, Month = 4 * Week, Year = 52 * Week;

    public const string FanPicture = "Vediza/DefaultProfileVediza", BotPicture = "Vediza/DefaultProfileBot", OrganisationPicture = "Vediza/DefaultProfileOrg";

    /// <summary>The picture that the player has chosen for the feed; none without one.</summary>
    public static string? OwnPicture => ImageController.PathOf("Vediza/profile.png") is var file && File.Exists(file) ? file : null;

    /// <summary>Without the notes that writers leave at the end.</summary>
    public static string CleanMessageContent(string? message)
    {
        if (string.IsNullOrEmpty(message))
            return "";
        return Note().Replace(SignedNote().Replace(message, ""), "").TrimEnd(' ', ',', '\n', '\r');
    }

    /// <summary>Ready to be read.</summary>
    public static string Content(string? message)
    {
        var text = CleanMessageContent(message);
        return MessageFormatter.FormatMessage(text.Length > Longest ? text.Whole(Longest) + "..." : text);
    }

    /// <summary>With the acts that it names in colour. A name of one word gets it anyway.</summary>
    public static string MarkNames(string text)
    {
        if (!text.Contains('@'))
            return text;
        var names = Db.Query<Bands>("SELECT name FROM bands WHERE name LIKE '% %' AND instr(?, '@' || name) > 0", text).ConvertAll(act => act.name);
        if (names.Count == 0)
            return text;
        // Of two that begin alike the longer one holds.
        var tags = string.Join('|', names.OrderByDescending(name => name.Length).Select(Regex.Escape));
        return Regex.Replace(text, $@"@({tags})(?![\p{{L}}\p{{N}}])", $"<color=#{HexColor.Write(TextFormatter.HashtagColor)}>$0</color>");
    }

    public static string? GetAvatarUrl(VedizaItem2 post)
    {
        if (post.player)
            return OwnPicture;
        if (post.display_name?.Contains("Bot", StringComparison.OrdinalIgnoreCase) == true)
            return BotPicture;
        return post.is_fan ? FanPicture : OrganisationPicture;
    }

    public static string? GetQuotedAvatarUrl(string? kind) => kind switch
    {
        "player_avatar" => OwnPicture,
        "fan_avatar" => FanPicture,
        "org_avatar" => OrganisationPicture,
        _ => null
    };

    public static int CalculateViews(int likes, int shares, int comments) => int.CreateSaturating(likes * 4.5 + shares * 2.0 + comments * 2.0);

    /// <summary>Stations, magazines and machines have a sign, everybody else a face: also an act called "The Robots".</summary>
    public static string? Sign(string author, bool isFan) =>
        isFan || Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM bands WHERE name = ?)", author) == 1 ? null
        : author.Contains("Bot", StringComparison.OrdinalIgnoreCase) ? "robot"
        : author.Contains("Stations") ? "tower-broadcast"
        : author.Contains("Chart") ? "ranking-star"
        : "newspaper";

    public static long MinutesSince(int week, int day, int year) => (long)(GameCalendar.Today - GameCalendar.DateOf(week, year, day)).TotalMinutes;

    /// <summary>How long ago a game day was: "1s" for today.</summary>
    public static string GetTimeSince(int week, int day, int year)
    {
        var minutes = MinutesSince(week, day, year);
        return minutes switch
        {
            < 1 => "1s",
            < Hour => $"{minutes}m",
            < Day => $"{minutes / Hour}h",
            < Week => $"{minutes / Day}d",
            < Month => $"{minutes / Week}w",
            < Year => $"{minutes / Month}mo",
            _ => $"{minutes / Year}y"
        };
    }

    /// <summary>Some addresses come run together, or with blanks.</summary>
    public static string MediaUrl(string? url)
    {
        const string scheme = "https://";
        if (string.IsNullOrEmpty(url) || !url.StartsWith("http://", StringComparison.OrdinalIgnoreCase) && !url.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
            return url ?? "";
        if (url.IndexOf(scheme, scheme.Length, StringComparison.Ordinal) >= 0)
        {
            var pieces = url.Split(scheme, StringSplitOptions.RemoveEmptyEntries);
            Log.Error("[Vediza] A post's picture has several addresses; the first one is shown: " + string.Join(' ', pieces));
            url = scheme + pieces[0];
        }
        return url.Contains("%2F") || url.Contains("%20") ? url : url.Replace(" ", "%20");
    }

    /// <summary>None for a picture that stands still.</summary>
    public static string? Played(string url) => IsGif(url) ? url : null;

    public static bool IsGif(string? url) => url?.Split('?')[0].EndsWith(".gif", StringComparison.OrdinalIgnoreCase) == true;

    [GeneratedRegex(@"\s*@\w+\s+isFan:\s*(true|false),?\s*tone:\s*\w+\s*$", RegexOptions.IgnoreCase)]
    private static partial Regex SignedNote();

    [GeneratedRegex(@"\s*isFan:\s*(true|false),?\s*tone:\s*\w+\s*$", RegexOptions.IgnoreCase)]
    private static partial Regex Note();
}
