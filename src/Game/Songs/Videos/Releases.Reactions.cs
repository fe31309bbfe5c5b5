/*
 * Gives a music video its reaction videos. getReactionVideos goes through the influencers in the
 * catalogue, leaves out those whose popularity limits the band doesn't meet, and rolls a rating
 * for each of the others, which picks pose and bonus from the reactions table. Each reaction
 * scales the reach of the video it is about and adds a video row of its own.
 */
namespace KEL;

/// <summary>Influencers film their reactions to the player's music video, which makes or breaks it.</summary>
public static partial class Releases
{
    /// <summary>By tenths of the reaction: the pose, and what it adds to the video's reach.</summary>
    private static readonly (int Below, string Pose, float Bonus)[] reactions =
    [
        (10, "Anger1", 0.6f), (20, "Anger1", 0.5f), (30, "thumbsDown", 0.4f), (40, "HeadTilt2", 0.3f), (50, "HeadTilt1", 0.2f), (60, "Confused", 0),
        (70, "thumbsUp", 0.2f), (80, "Shocked2", 0.3f), (90, "Happy1", 0.5f), (95, "Shocked", 0.5f), (101, "Shocked", 0.6f),
    ];

    public static void getReactionVideos(int SongId, int DiscId, int ThemeId, MusicVideos mvData)
    {
        var expected = mvData.Quality switch { >= 85 => 1, >= 60 => 0.9f, >= 30 => 0.75f, >= 0 => 0.5f, _ => 0 };
        foreach (var influencer in Catalogue.Query<MediaOutlets>("SELECT * FROM media WHERE medium = ?", "Influencer"))
        {
            // Both limits are inclusive. An influencer whose location has no region code isn't
            // held to them and reacts anyway.
            if (Regions.Code(influencer.location) is { } region
                && Attributes.GetPopularityForRegion(region) is var known && (known < influencer.minPop || known > influencer.maxPop))
            {
                continue;
            }

            if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM charmodels WHERE CharName = ?)", influencer.media) == 0)
                UIMaster.newModel(influencer.media ?? "", influencer.gender ?? "", "Influencer");
            var rating = Rand.Int(0, 101);
            var (_, pose, bonus) = reactions.First(reaction => rating < reaction.Below);
            // The factors of several influencers multiply. With a quality of 70, a rating of 75
            // gives 0.9 + 0.3 = 1.2 and a rating of 55 gives 0.9 + 0, together 1.08 times the
            // reach.
            Db.Execute("UPDATE musicvideos SET MaxViews = MaxViews * ? WHERE rowid = ?", (decimal)(expected + bonus), mvData.rowid);
            Db.Execute("""
                INSERT INTO musicvideos (Influencer, Quality, MaxViews, Player, VideoType, WeekRelease, YearRelease, Released, SongId, DiscId, BgColor, ReactionRating, Pose, ThemeId)
                VALUES (?, ?, ?, false, 'Reaction Video', ?, ?, true, ?, ?, ?, ?, ?, ?)
                """, influencer.media, influencer.popularity, Rand.Int(5_000_000, 30_000_000), GameManager.week, GameManager.year,
                SongId, DiscId, $"{Rand.Int(0, 0x1000000):X6}FF", rating, pose, ThemeId);
        }
    }
}
