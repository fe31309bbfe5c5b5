namespace KEL;

/// <summary>What the trends ask about the career.</summary>
public static partial class CareerTrendManager
{
    private const int MostSinglesOfWonder = 3;

    private const string Albums = "FROM Discs WHERE Player = true AND DiscFormat = 'Album' AND Released = true AND Artist = ?";

    /// <summary>How far an album may stay behind the one before it and still count as a success.</summary>
    public static float GetRequiredQualityDifference(float previousQuality) => previousQuality switch
    {
        >= 80 and <= 100 => 0.35f,
        >= 60 => 0.3f,
        _ => 0.25f
    };

    private static bool LevelBetween(int least, int most) => LevelsManager.LevelValue >= least && LevelsManager.LevelValue <= most;
    private static bool CareerOlderThan(int years) => AchievementManager.playerStats.YearsAsMusician >= years;

    private static int? LatestAlbumWeek() =>
        Db.QueryFirstRecord<Discs>($"SELECT WkRelease {Albums} ORDER BY WkRelease DESC LIMIT 1", GameManager.bandName)?.WkRelease;

    private static bool NoAlbumInYears(int years) => LatestAlbumWeek() <= GameManager.weekTotal - 52 * years;

    /// <summary>In so many weeks the latest one is too old to keep the fans, or it is already.</summary>
    internal static bool IsAlbumDue(int weeks) =>
        GameManagerAdvancedSettings.AreCareerTrendsEnabled && LatestAlbumWeek() <= GameManager.weekTotal + weeks - 52 * YearsToDormant;

    /// <summary>Whether the latest albums flopped, newest first.</summary>
    private static List<bool> AlbumFlops(int count) =>
        Db.Query<Discs>($"SELECT isFlop {Albums} ORDER BY WkRelease DESC LIMIT ?", GameManager.bandName, count).Select(disc => disc.isFlop).ToList();

    private static bool LatestAlbumsFlopped(int count) => AlbumFlops(count) is var flops && flops.Count == count && flops.All(flop => flop);

    /// <summary>What one more flop would do to the career, as the end of a sentence about the album; else empty.</summary>
    internal static string LossByFlop => !GameManagerAdvancedSettings.AreCareerTrendsEnabled || IsCareerTrendLockedToStable() ? "" : currentTrendName switch
    {
        "Career Slump" => "",
        "Flop Era" => LevelBetween(LevelOfSlump, 10) && LatestAlbumsFlopped(1) ? ", and you would fall back a career stage" : "",
        _ => LevelBetween(LevelOfFlopEra, 10) ? ", and your next records would reach half as many people" : ""
    };

    /// <summary>So many flops one after another, at any time.</summary>
    private static bool HasFlopsInARow(int count)
    {
        var row = 0;
        foreach (var flop in AlbumFlops(int.MaxValue))
        {
            row = flop ? row + 1 : 0;
            if (row == count)
                return true;
        }
        return false;
    }

    /// <summary>What a first smash hit brings, and what the career becomes with it on Sunday, as further sentences; empty where it stays as it is.</summary>
    /// <param name="earlier">How many singles came out before.</param>
    internal static string WarnOfOnlyHit(int earlier) =>
        earlier < MostSinglesOfWonder && GameManagerAdvancedSettings.AreCareerTrendsEnabled && !IsCareerTrendLockedToStable() && currentTrendName == Stable
            ? " Even strangers stream it. Your other songs do half as well until more hits follow." : "";

    private static bool HasOnlyHit()
    {
        const string singles = "SELECT Count(*) FROM Discs WHERE Player = true AND DiscFormat = 'Single' AND Released = true";
        return Db.ExecuteScalar<int>(singles + " AND isSmashHit = true") >= 1 && Db.ExecuteScalar<int>(singles) <= MostSinglesOfWonder;
    }

    private static bool HasFourMoreHits() => Db.ExecuteScalar<int>(
        $"SELECT Count(*) FROM Discs WHERE ({string.Join(" OR ", Regions.Codes.Select(code => $"ChartPeak{code} BETWEEN 1 AND 10"))}) AND Player = true AND DiscFormat = 'Single' AND Released = true AND Artist = ? AND (isSmashHit = false OR isSmashHit IS NULL)",
        GameManager.bandName) >= 4;

    /// <summary>The newest of at most two music videos that has reached 100 million views and isn't known as viral yet; 0 for none.</summary>
    private static int NewViralVideo()
    {
        const string videos = "FROM musicvideos WHERE Player = true AND VideoType = 'Music Video' AND Released = true";
        if (Db.ExecuteScalar<int>("SELECT Count(*) " + videos) is < 1 or > 2)
            return 0;
        return Db.ExecuteScalar<int>($"SELECT CASE WHEN isViral THEN 0 ELSE rowid END {videos} AND TotalViews >= 100000000 ORDER BY Wks LIMIT 1");
    }

    /// <summary>A video makes a sensation once.</summary>
    private static void MarkViralVideo() => Db.Execute("UPDATE musicvideos SET isViral = true WHERE rowid = ?", NewViralVideo());

    /// <summary>An album takes months: whoever is about to be forgotten hears of it in time.</summary>
    private static void WarnOfSilence()
    {
        if (currentTrendName is not ("Dormant" or "Forgotten") && LatestAlbumWeek() + 52 * YearsToDormant - GameManager.weekTotal is (26 or 10) and var weeks)
        {
            TurnNews.TellLine("compact-disc", $"Fans are waiting for your next album. Unless it's out in {weeks} weeks, you'll sell and stream half as much.",
                NewsWeight.Lasting);
        }
    }

    /// <summary>An album is measured by the last success; where there's none yet, the first one becomes it.</summary>
    private static string WayToComeback() =>
        Db.ExecuteScalar<int?>($"SELECT Quality {Albums} AND COALESCE(isFlop, 0) = 0 ORDER BY WkRelease DESC LIMIT 1", GameManager.bandName) is { } quality
            ? $"you release an album with a quality of at least {(int)MathF.Ceiling(LeastQualityAfter(quality))} that doesn't flop"
            : "you release two albums that don't flop";

    private static float LeastQualityAfter(int quality) => quality - GetRequiredQualityDifference(quality) * quality;

    private static bool LatestAlbumHeldUp()
    {
        var albums = Db.Query<Discs>($"SELECT Quality, isFlop {Albums} ORDER BY WkRelease DESC", GameManager.bandName);
        if (albums.Count == 0 || albums[0].isFlop || albums.Skip(1).FirstOrDefault(album => !album.isFlop) is not { } previous)
            return false;
        return albums[0].Quality >= LeastQualityAfter(previous.Quality);
    }
}
