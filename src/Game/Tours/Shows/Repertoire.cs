namespace KEL;

/// <summary>How many people come to a small tour that repeats the songs of earlier ones.</summary>
internal static class Repertoire
{
    /// <summary>So many small tours are good with the same songs, until a year has passed.</summary>
    private const int FreshTours = 3;

    private const int WeeksRemembered = 52;

    /// <summary>The part of the crowd that comes however often it has heard the songs.</summary>
    private const float LeastPart = 0.25f;

    /// <summary>The same songs have been on too many small tours: now they only draw people where the player hasn't played them.</summary>
    public static bool IsWorn => Remembered.Count() >= FreshTours && NewestSong() <= Career.newestSongOnTour;

    private static IEnumerable<SmallTour> Remembered => Career.toursSinceNewSong.Where(tour => tour.Week > GameManager.weekTotal - WeeksRemembered);

    private static Save Career => GameManager.Career;

    /// <summary>How often they have had the songs there since these were worn.</summary>
    private static int TimesHeard(string region) => IsWorn ? Math.Min(Remembered.Count(tour => tour.Region == region), Remembered.Count() - FreshTours + 1) : 0;

    /// <summary>Whether another small tour in the region would find people who have heard it all.</summary>
    public static bool IsWornIn(string region) => TimesHeard(region) > 0;

    /// <summary>How many come once more, of those who came for new songs: each time half stay away.</summary>
    public static float PartThatComes(string region) => Math.Max(LeastPart, MathF.Pow(0.5f, TimesHeard(region)));

    /// <summary>How many stay away because they have heard it all, to begin a sentence with; none where nobody does.</summary>
    public static string? WhoIsTired(string region) => PartThatComes(region) switch { >= 1 => null, >= 0.5f => "Half", _ => "Most" };

    /// <summary>Counts a small tour that is over.</summary>
    /// <returns>Whether its songs were worn there already.</returns>
    public static bool Wear(string region)
    {
        var isWorn = IsWornIn(region);
        var newest = NewestSong();
        if (newest > Career.newestSongOnTour)
            (Career.newestSongOnTour, Career.toursSinceNewSong) = (newest, []);
        Career.toursSinceNewSong.Add(new(region, GameManager.weekTotal));
        return isWorn;
    }

    /// <summary>By its id. A song that is sold or deleted makes no older one new.</summary>
    private static int NewestSong() => Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM AllSongs WHERE Band = ?", GameManager.bandName);
}
