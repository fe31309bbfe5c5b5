/*
 * Fills a magazine story from editable texts, puts the band's name into them and stores it through
 * Newsroom. TemplateKey and SourceId together mark the story, so that seeding can replace the
 * earlier copy and deleting can find it. Both need a running career, which CanUsePlayerData checks
 * before any row is touched. Seeding deletes and stores within one transaction.
 */
namespace KEL;

/// <summary>Puts one story about the player into the magazine, and takes it out again. "{ArtistName}" stands for the band.</summary>
public sealed class ZeroriziPromoStorySeeder : DeveloperTool
{
    private const string Tag = "[ZeroriziPromoStorySeeder] ";

    /// <summary>
    /// Half of the story's mark, with SourceId. Change either after seeding and the earlier row is
    /// no longer found, neither for replacing nor for deleting.
    /// </summary>
    public string TemplateKey { get; set; } = "promo_bigger_stage_world_watch";
    public string Category { get; set; } = "WORLD WATCH";
    public string ToneTag { get; set; } = "Rumor";
    public string Headline { get; set; } = "Inside {ArtistName}'s Messy Split With Their Inner Circle";

    public string ShortSummary { get; set; } =
        "New industry attention is gathering around {ArtistName}, with broadcast-side interest beginning to move from rumor to possibility.";

    public string ArticleBody { get; set; } = """
        {ArtistName} has reached the part of the cycle where attention is no longer only about songs, streams, or weekly chart motion.

        Multiple industry signals now point toward a larger platform forming around the artist. No one useful is confirming the booking yet, which usually means the room is either quiet because nothing is happening or quiet because something is.

        The important detail is not that a deal is done. It is that the room is starting to behave like one could be.
        """;

    /// <summary>
    /// Each line becomes a post of its own, as SplitLines takes the text apart; a line break here
    /// therefore makes another post.
    /// </summary>
    public string VedizaSeeds { get; set; } = """
        Zerorizi being careful with this {ArtistName} bigger stage wording means something is up.
        not saying halftime but also not not saying halftime.
        {ArtistName} world watch arc begins now.
        """;

    /// <summary>
    /// Split by lines as well, one hook to a line.
    /// </summary>
    public string FollowUpHooks { get; set; } = """
        Watch whether World rumors harden into an invite before the event window closes.
        Track NPL relationship, sponsor attention, and ranking movement for confirmation signals.
        """;

    public string SourceType { get; set; } = "WorldRumor";
    public int SourceId { get; set; } = 990_001;
    public bool IsPlayerStory { get; set; } = true;

    /// <summary>
    /// Read anew at each use, so the texts follow the current band. A null or blank name becomes
    /// "the artist", which also goes into the story's artist fields.
    /// </summary>
    private static string ArtistName => string.IsNullOrWhiteSpace(GameManager.bandName) ? "the artist" : GameManager.bandName;

    public void SeedStory()
    {
        if (!CanUsePlayerData())
            return;
        // Removal and storing belong together: if storing throws, the transaction keeps the
        // earlier story from being lost.
        Db.InTransaction(() =>
        {
            // Goes before the storing, since it would match the new row too. It lets the story be
            // seeded repeatedly without piling up copies.
            DeletePromoStoryRows();
            Newsroom.PersistStory(new ZeroRiziStoryViewModel
            {
                TemplateKey = TemplateKey, SourceType = SourceType, SourceID = SourceId, Category = Category, ToneTag = ToneTag, Headline = Render(Headline),
                ShortSummary = Render(ShortSummary), ArticleBody = Render(ArticleBody), PrimaryArtistName = ArtistName, InvolvedArtists = [ArtistName],
                RelatedSongsAlbums = ["World expansion", "Zerorizi News"], VedizaSeedPosts = StoryText.SplitLines(Render(VedizaSeeds)),
                FollowUpHooks = StoryText.SplitLines(Render(FollowUpHooks)), IsPlayerStory = IsPlayerStory
            });
        });
        Log.Info($"{Tag}Seeded promo story: {Render(Headline)}");
    }

    public void SeedStoryAndOpenZeroriziNews()
    {
        // The news opens even when seeding was refused for want of a career; the warning is then
        // in the log.
        SeedStory();
        XamlManager.NavigateToZeroRiziNews();
    }

    public void DeletePromoStory()
    {
        if (!CanUsePlayerData())
            return;
        DeletePromoStoryRows();
        Log.Info(Tag + "Deleted promo story.");
    }

    private static bool CanUsePlayerData()
    {
        if (GameManager.isGameActive)
            return true;
        Log.Warn(Tag + "PlayerDataService is not ready. Enter Play Mode and load a save first.");
        return false;
    }

    /// <summary>
    /// Both values must match, so stories that share only the template or only the number stay.
    /// </summary>
    private void DeletePromoStoryRows() => Db.Execute("DELETE FROM ZeroRiziStories WHERE TemplateKey = ? AND SourceID = ?", TemplateKey, SourceId);

    /// <summary>
    /// Replaces each exact occurrence, capitals included. For a band called Nova, "Inside
    /// {ArtistName}'s Messy Split" becomes "Inside Nova's Messy Split".
    /// </summary>
    private static string Render(string text) => text.Replace("{ArtistName}", ArtistName);
}
