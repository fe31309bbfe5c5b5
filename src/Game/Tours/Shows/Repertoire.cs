namespace KEL;

/// <summary>Small halls live on people who come again. They do so for something new.</summary>
internal static class Repertoire
{
    /// <summary>So many small tours are good with the same songs.</summary>
    private const int FreshTours = 3;

    /// <summary>Popularity that a week of old songs costs where they are played.</summary>
    private const int LostAWeek = 2;

    /// <summary>Word has got round. These songs still draw people only where the player hasn't been with them.</summary>
    public static bool IsWorn => Career.toursSinceNewSong.Count >= FreshTours && NewestSong() <= Career.newestSongOnTour;

    private static Save Career => GameManager.Career;

    /// <summary>Another small tour there would find people who have heard it all.</summary>
    public static bool IsWornIn(string region) => Career.toursSinceNewSong.Contains(region) && IsWorn;

    /// <summary>Counts a small tour that is over. Where the songs were worn, some people won't come again.</summary>
    /// <returns>They were.</returns>
    public static bool Wear(string region, int weeks)
    {
        var isWorn = IsWornIn(region);
        if (isWorn)
            Attributes.AddToPopularity(region, -LostAWeek * weeks);
        var newest = NewestSong();
        if (newest > Career.newestSongOnTour)
        {
            Career.newestSongOnTour = newest;
            Career.toursSinceNewSong.Clear();
        }
        Career.toursSinceNewSong.Add(region);
        return isWorn;
    }

    /// <summary>By its id. A song that is sold or deleted makes no older one new.</summary>
    private static int NewestSong() => Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM AllSongs WHERE Band = ?", GameManager.bandName);
}
