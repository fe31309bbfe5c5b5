namespace KEL;

/// <summary>Who the player is in the feed. What they haven't filled in follows from their name and their latest record.</summary>
public static class FeedProfile
{
    public const string DefaultBanner = "Vediza/DefaultBanner";
    public const int PictureSize = 256, BannerSize = 1500;

    /// <summary>Where links to all places that play a record begin.</summary>
    private const string LinkService = "backl.ink";

    public static string DisplayName => FirstOf(Attributes.vedizaDisplayName, GameManager.bandName, "Player");
    public static string Username => FirstOf(Attributes.vedizaUsername, "@" + VedizaMessages.Dense(FirstOf(GameManager.bandName, "player")));

    public static string Website => string.IsNullOrWhiteSpace(Attributes.vedizaWebsite) ? DefaultWebsite() : Attributes.vedizaWebsite;

    /// <summary>The file of the one that the player has chosen; none before.</summary>
    public static string? OwnBanner => ImageController.PathOf("Vediza/header.png") is var file && File.Exists(file) ? file : null;

    public static string Banner => OwnBanner ?? DefaultBanner;

    /// <summary>The title of the newest record that is out.</summary>
    public static string? LatestRecord =>
        Db.ExecuteScalar<string>("SELECT Title FROM Discs WHERE Artist = ? AND Released = true ORDER BY DiscID DESC LIMIT 1", GameManager.bandName);

    /// <summary>None for the one that every profile begins with.</summary>
    public static ImageSource? BannerPicture(string banner) =>
        DefaultBannerVisibilityConverter.Convert(banner) == Visibility.Visible ? ResourceImageConverter.Convert(banner, "nullonerror") : null;

    public static string JoinDate =>
        "Joined " + FirstOf(DatabaseSetting.Read("DateJoinedVediza"), "January " + FirstOf(DatabaseSetting.Read("StartYear"), "2025"));

    /// <summary>With one "@", in front.</summary>
    public static string Handle(string name) => name.StartsWith('@') && name.LastIndexOf('@') == 0 ? name : "@" + name.Replace("@", "");

    public static void Save(string displayName, string username, string bio)
    {
        (Attributes.vedizaDisplayName, Attributes.vedizaUsername, Attributes.vedizaBio) = (displayName, Handle(username), bio);
        GameManager.SaveSettings();
        GameManager.SaveGame();
    }

    /// <param name="website">Left blank, it follows the latest record.</param>
    public static void Save(string displayName, string username, string bio, string location, string website)
    {
        (Attributes.vedizaLocation, Attributes.vedizaWebsite) = (location, string.IsNullOrWhiteSpace(website) ? "" : website);
        Save(displayName, username, bio);
    }

    private static string DefaultWebsite()
    {
        var name = VedizaMessages.Dense(DisplayName).ToLowerInvariant();
        var title = Db.ExecuteScalar<string>("""
            SELECT Title FROM Discs WHERE Artist = ? AND DiscFormat IN ('Single', 'Album') ORDER BY yearRelease DESC, WkRelease DESC, DiscID DESC LIMIT 1
            """, GameManager.bandName);
        return string.IsNullOrEmpty(title) ? name + ".com" : $"{name}.{LinkService}/{string.Concat(title.Where(letter => letter is not (' ' or '\'' or '"')))}";
    }

    private static string FirstOf(params string?[] texts) => texts.First(text => !string.IsNullOrEmpty(text))!;
}
