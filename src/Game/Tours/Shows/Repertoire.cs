namespace KEL;

/// <summary>Small halls live on people who come again. They do so for something new.</summary>
internal static class Repertoire
{
    /// <summary>So many small tours are good with the same songs, until a year has passed.</summary>
    private const int FreshTours = 3;

    private const int WeeksRemembered = 52;

    /// <summary>Popularity that a week of old songs costs where they are played.</summary>
    private const int LostAWeek = 2;

    /// <summary>Another small tour would find people who have heard it all.</summary>
    public static bool IsWorn => Career.newestSongOnTour == NewestSong()
        && Career.toursSinceNewestSong.Count(week => week > GameManager.weekTotal - WeeksRemembered) >= FreshTours;

    private static Save Career => GameManager.Career;

    /// <summary>Counts a small tour that is over. Where the songs were worn, some people won't come again.</summary>
    /// <returns>They were.</returns>
    public static bool Wear(string region, int weeks)
    {
        var isWorn = IsWorn;
        if (isWorn)
            Attributes.AddToPopularity(region, -LostAWeek * weeks);
        if (NewestSong() is var newest && newest != Career.newestSongOnTour)
            (Career.newestSongOnTour, Career.toursSinceNewestSong) = (newest, []);
        Career.toursSinceNewestSong.Add(GameManager.weekTotal);
        return isWorn;
    }

    private static int NewestSong() => Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM AllSongs WHERE Band = ?", GameManager.bandName);
}
