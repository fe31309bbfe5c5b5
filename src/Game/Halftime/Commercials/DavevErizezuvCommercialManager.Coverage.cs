/*
 * Writes the press review and the fan posts for a commercial that has just been scored.
 * ResolveCampaign calls both inside its transaction, after the history row is updated. The texts
 * come from the score's band and are filled with artist, brand and score by CampaignBand.Fill. The
 * review is linked back to the campaign's history row, while the posts go straight to the feed.
 */
namespace KEL;

/// <summary>What is written about a commercial on the morning after, and posted while it airs.</summary>
public static partial class DavevErizezuvCommercialManager
{
    /// <summary>
    /// Together with the history id this identifies a campaign's story, so the insert and the later
    /// lookup have to use the same value.
    /// </summary>
    private const string ZeroriziSourceType = "DavevErizezuvCommercial";

    /// <summary>
    /// Paired by position with the band's three posts: the first viewer always says Post1.
    /// </summary>
    private static readonly (string User, string DisplayName)[] viewers =
    [
        ("AdBowlLive", "Ad Bowl Live"), ("BigGameSnacks", "Big Game Snacks"), ("CommercialBreakdown", "Commercial Breakdown")
    ];

    /// <summary>One review a campaign.</summary>
    private static void GenerateZeroriziReviewStory(DavevErizezuvCommercialHistory row, CommercialBrand brand, CampaignBand band, int score)
    {
        var artist = ArtistOr("the artist");
        Db.Execute("""
            INSERT OR IGNORE INTO ZeroRiziStories (TemplateKey, SourceType, SourceID, Category, ToneTag, Headline, ShortSummary, ArticleBody, PrimaryArtistName, InvolvedArtists,
                RelatedSongsAlbums, VedizaSeedPosts, FollowUpHooks, IsPlayerStory, Day, Week, Year)
            VALUES (?, ?, ?, 'BRANDS & MUSIC', ?, ?, ?, ?, ?, ?, ?, ?, ?, 1, ?, ?, ?)
            """, band.TemplateKey, ZeroriziSourceType, row.HistoryID, band.Tone,
            $"{artist.Possessive()} {brand.DisplayName}{band.Headline}", Fill(band.ShortSummary), Fill(band.Article), artist, artist,
            brand.DisplayName + " Big Game commercial", string.Join("\n", band.Posts.Select(Fill)),
            "Watch whether the campaign changes the artist's endorsement market and brand-offer quality next cycle.\nTrack whether the ad clip keeps circulating after Big Game week.",
            GameManager.day, GameManager.week, GameManager.year);
        // SQLite's changes() speaks of the latest write, so this must directly follow the insert.
        // An ignored insert gives 0, and the mention is not counted a second time.
        if (Db.ExecuteScalar<int>("SELECT changes()") > 0)
            PlayerStatsService.RecordZeroriziPlayerMention(ZeroriziSourceType, band.Tone, GameManager.weekTotal);
        // The story is looked up by its source and template instead of by the last inserted id,
        // because the insert may have been ignored and the story be an older one.
        Db.Execute("""
            UPDATE DavevErizezuvCommercialHistory SET ZeroriziStoryID = (SELECT StoryID FROM ZeroRiziStories WHERE SourceType = ? AND SourceID = ? AND TemplateKey = ?), UpdatedAt = CURRENT_TIMESTAMP
            WHERE HistoryID = ?
            """, ZeroriziSourceType, row.HistoryID, band.TemplateKey, row.HistoryID);

        string Fill(string text) => CampaignBand.Fill(text, artist, brand.DisplayName, score);
    }

    private static void GenerateVedizaAirNightDudo(CommercialBrand brand, CampaignBand band, int score)
    {
        // Zip ends with the shorter list, so a new viewer stays silent until the band has a post
        // for them.
        foreach (var ((user, displayName), post) in viewers.Zip(band.Posts))
            InsertLocalVedizaPost(user, displayName, CampaignBand.Fill(post, ArtistOr("the artist"), brand.DisplayName, score), score);
    }

    private static void InsertLocalVedizaPost(string user, string displayName, string message, int score)
    {
        // Scores up to 35 count as 35, so the factor runs from 0.5 to about 1.43 at score 100.
        // With 100,000 followers a score of 70 reaches 100,000, which gives some 150 to 600 likes.
        var reach = Math.Clamp(Math.Max(score, 35) / 70f, 0.5f, 1.6f) * Math.Max(Attributes.Followers, 1000);
        Feed.Add(new VedizaEvents
        {
            vedizaUser = user, DisplayName = displayName, vedizaType = "DavevErizezuvCommercial", vedizaMessage = message, isFan = true,
            Likes = Part(0.0015f, 0.006f, 10), Comments = Part(0.0004f, 0.0018f, 2), Shares = Part(0.0002f, 0.0012f, 1),
        });

        // Every count has its own draw, cut to a whole number. At the lowest reach of 500, likes
        // would come to 3 at best and are raised to 10.
        int Part(float from, float to, int least) => Math.Max(least, (int)(reach * Rand.Real(from, to)));
    }
}
