/*
 * Works out past views for videos of singles up to 52 weeks old and stores them in musicvideos.
 * For each single, genMusicVideos takes quality and reach from QualityAndReach and the ceiling
 * from MostViews, adds up the weeks and finally has the charts calculated. It doesn't look for an
 * existing video of a disc, so each call adds rows.
 */
namespace KEL;

/// <summary>Music videos for saves that were begun before there were any.</summary>
public static partial class Misc
{
    /// <summary>
    /// The modulo gives 0 to 133 and the added 1 makes it theme 1 to 134.
    /// </summary>
    private const int VideoThemes = 134;

    /// <summary>Every single of the last year gets a video with the views it would have by now.</summary>
    public static void genMusicVideos()
    {
        foreach (var single in Db.Query<Discs>("SELECT * FROM Discs WHERE DiscFormat = 'Single' AND Wks <= 52"))
        {
            // The player's own single counts only if it was given a video; a rival's counts
            // regardless.
            if (single.Player && !single.musicvideo)
                continue;
            if (QualityAndReach(single) is not var (quality, reach))
                continue;

            var most = MostViews(single.Genre);
            var (total, lastWeek) = (0L, 0L);
            for (var week = 1; week <= single.Wks; week++)
            {
                // Each week brings the first week's views divided by its number. Quality 80, reach
                // 200 and most 1,000,000 give about 400,000, then 200,000, then 133,333. The
                // factor 0.25 turns the sum of four regions into their average.
                lastWeek = (long)(quality / 100 * (reach * 0.25f / 100) * most / week);
                total += lastWeek;
            }
            Db.Execute("INSERT INTO musicvideos (DiscId, Quality, MaxViews, Wks, RandGen, TotalViews, ViewsLW, Player) VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
                single.DiscID, quality, most, single.Wks, true, total, lastWeek, single.Player);
        }
        Releases.calculateMusicVideoCharts();
        Log.Info("Done");
    }

    /// <summary>Releases the rivals' videos, each with a theme of its own.</summary>
    public static void updateNPCMusicVideos() => Db.Execute(
        "UPDATE musicvideos SET themeID = ABS(RANDOM()) % ? + 1, Released = 1 WHERE player = false AND (Released = 0 OR Released IS NULL)", VideoThemes);

    /// <summary>None for a rival whose band is unknown.</summary>
    private static (float Quality, float Reach)? QualityAndReach(Discs single)
    {
        if (single.Player)
            return (single.mvquality, Attributes.LocalPop + Attributes.UsaPop + Attributes.UkPop + Attributes.EuPop);
        if (Bands.Find(single.Artist) is not { } band)
            return null;
        // The upper bound is exclusive, so talent 60 gives 16 to 90, and talent 90 gives 46 to
        // 100. The limits keep the result within 1 to 100 for extreme talents.
        var quality = Rand.Int(Math.Max(band.talent - 45, 0), Math.Min(band.talent + 30, 100)) + 1;
        return (quality, band.LocalPop + band.USAPop + band.UKPop + band.EUPop);
    }

    private static float MostViews(string? genreName)
    {
        // One draw in ten takes the high and one the low end of the columns, the other eight the
        // normal one.
        var column = Rand.Int(0, 10) switch { 0 => "bombViews", 9 => "rareViews", _ => "normalViews" };
        // An unknown genre leads to a video with no views at all.
        if (Genres.Find(genreName) is not { } genre)
            return 0;
        var popularity = (genre.LocalPop + genre.USAPop + genre.UKPop + genre.EUPop) / 4;
        var streams = (genre.LocalStream + genre.USAStream + genre.UKStream + genre.EUStream) / 4;
        var views = Shipped.ExecuteScalar<float>($"SELECT SUM({column}) FROM locations");
        return Shipped.ExecuteScalar<float>("SELECT AVG(economy) FROM locations") * (views * popularity / 100) * (streams / 100f);
    }
}
