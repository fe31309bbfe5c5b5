/*
 * Releases one finished video: Publish looks up its song and single, applies the effects of its
 * type, marks the row as released, reports it to the statistics and returns the message. A music
 * video goes through PremiereVideo, which turns quality, the director's fame and the single's
 * reach into extra sales, followers and popularity. Visualizers and lyric videos can only win some
 * popularity through PleaseListeners, and a track breakdown only gets its message.
 */
namespace KEL;

/// <summary>Puts out the player's music videos on their day.</summary>
public static class VideoRelease
{
    /// <summary>Answers with the message for the player; empty when there is nothing to tell.</summary>
    public static string Publish(MusicVideos videoData)
    {
        var song = Songs.Find(videoData.SongId);
        var single = Discs.Find(videoData.DiscId);
        string message;
        // A type whose song or single can't be found falls to the default, which returns before
        // the update, so the row stays unreleased and nothing is reported.
        switch (videoData.VideoType)
        {
            case VideoPlan.MusicVideo when single is not null:
                PremiereVideo(videoData, single);
                message = $"Your music video for '{single.Title}' has just been released!";
                break;
            case VideoPlan.Visualizer when song is not null:
                PleaseListeners(videoData, 25);
                message = $"Your visualizer for '{song.Song}' has just been released!";
                break;
            case VideoPlan.LyricVideo when song is not null:
                PleaseListeners(videoData, 16);
                message = $"Your lyric video for '{song.Song}' has just been released!";
                break;
            case VideoPlan.TrackBreakdown when song is not null:
                message = $"Your track breakdown for '{song.Song}' has just been released!";
                break;
            default:
                return "";
        }
        Db.Execute("UPDATE musicvideos SET Released = true WHERE rowid = ?", videoData.rowid);
        StatsHooks.Tell(new MusicVideoReleased(videoData.SongId, videoData.VideoType, videoData.Quality));
        return message;
    }

    private static void PremiereVideo(MusicVideos video, Discs single)
    {
        var sold = Reception.FlaggedRegions("Discs", "hasSales", "DiscID", single.DiscID);
        var reach = Attention.ReachOn(GameCalendar.FromSeconds(single.ReleaseDateUnix), single.DiscID);
        var pull = DirectorPull(video.DirectorID) * reach;
        // One gain per region in the order of Regions.Codes, zero where the single isn't sold. The
        // updates below bind these by position, so Market.Each must name the regions in that same
        // order.
        var gains = Regions.Codes.Select(region => sold.Contains(region) ? FirstAudience(video.Quality, region) * pull : 0).ToArray();
        Db.Execute("UPDATE musicvideos SET MaxViews = MaxViews * ? WHERE rowid = ?", pull, video.rowid);
        // Without COALESCE a column that is still NULL would stay NULL and lose the gain.
        Db.Execute($"UPDATE Discs SET {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + ?")} WHERE DiscID = ?", [.. gains.Cast<object>(), single.DiscID]);
        Db.Execute($"UPDATE Songs SET {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + 2 * ?")} WHERE SongID = ?",
            [.. gains.Cast<object>(), video.SongId]);

        var mood = PublicOpinionsManager.FollowerGain();
        // Quality 73 gives 7.3, rounded up to 8, as the upper bound of the popularity draw below.
        var most = video.Quality is > 0 and <= 100 ? (int)Math.Ceiling(video.Quality / 10) : 1;
        foreach (var (region, gain) in Regions.Codes.Zip(gains))
        {
            // The gain is zero here anyway, but the popularity draw below isn't, so the region has
            // to be skipped.
            if (!sold.Contains(region))
                continue;
            Attributes.AddToCoreFollowers(Regions.Name(region), gain * mood);
            Attributes.AddToPopularity(Regions.Name(region), reach * Rand.Int(1, Math.Max(most, 2)));
        }

        if (sold.Count == 0 && Rand.Int(0, 4) == 0)
        {
            // Drawn once, so that every streaming region gets the same points.
            var points = Rand.Int(1, 3);
            foreach (var region in Reception.FlaggedRegions("Songs", "hasStreaming", "SongID", video.SongId))
                Attributes.AddToPopularity(Regions.Name(region), reach * points);
        }
        if (Attributes.GetTotalPopularity() >= 60 || Attributes.GetHomePopularity() >= 80)
            Releases.getReactionVideos(video.SongId, video.DiscId, video.ThemeID, video);
        AchievementManager.playerStats.MusicVideosReleased++;
    }

    /// <summary>
    /// The arms are tried from the top: quality 60 fails the first two, then draws from 1,000 to
    /// 2,500 in "Local" and from 2,500 to 10,000 elsewhere.
    /// </summary>
    private static float FirstAudience(float quality, string region) => (quality, region) switch
    {
        ( >= 75, "Local") => Rand.Int(2_500, 5_000),
        ( >= 75, _) => Rand.Int(5_000, 20_000),
        ( >= 50, "Local") => Rand.Int(1_000, 2_500),
        ( >= 50, _) => Rand.Int(2_500, 10_000),
        ( >= 25, "Local") => Rand.Int(500, 1_000),
        ( >= 25, _) => Rand.Int(1_250, 5_000),
        (_, "Local") => Rand.Int(100, 500),
        _ => Rand.Int(250, 1_000),
    };

    /// <summary>A well-known director draws a crowd.</summary>
    private static float DirectorPull(int directorID)
    {
        var popularity = Regions.Codes.Select(r => Db.ExecuteScalar<float>($"SELECT {r}Pop FROM bands WHERE rowid = ?", directorID)).ToList();
        var best = popularity.Max();
        // The best region counts for half and the average of the others for the rest; dividing by
        // 8 presumes nine region codes. A best of 80 with 320 among the others gives 40 + 20 = 60,
        // hence 1.6. The cast drops fractions, so 59.9 still gets 1.4.
        return (int)(0.5f * best + 0.5f * (popularity.Sum() - best) / 8) switch
        {
            >= 90 => 2,
            >= 80 => 1.75f,
            >= 60 => 1.6f,
            >= 40 => 1.4f,
            >= 20 => 1,
            _ => 0.8f,
        };
    }

    /// <summary>Now and then a fine video wins over a few of those who stream the song.</summary>
    private static void PleaseListeners(MusicVideos video, int oneIn)
    {
        // Quality of exactly 80 isn't enough, and only a draw of 0 goes on, so a larger oneIn
        // makes success rarer.
        if (video.Quality <= 80 || Rand.Int(0, oneIn) != 0)
            return;
        foreach (var region in Reception.FlaggedRegions("Songs", "hasStreaming", "SongID", video.SongId))
            Attributes.AddToPopularity(Regions.Name(region), Rand.Int(0, 2));
    }
}
