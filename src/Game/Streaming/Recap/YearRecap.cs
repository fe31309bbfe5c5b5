/*
 * Works out the totals, top songs and milestones of the year from the Songs table and the player's
 * statistics. Nothing is cached: each read goes back to its source, so a caller that needs one
 * steady value has to keep it. CalculateSongLength also writes, filling in missing lengths before
 * GetSongLength adds them up. CheckMilestones tests four records independently and returns those
 * reached, each as a Milestone.
 */
using System.Globalization;

namespace KEL;

/// <summary>What the year on Ruveveriv comes to. Only the act's own songs count, not those that the player has written for others.</summary>
public static class YearRecap
{
    /// <summary>
    /// Limits the query for the top songs and also sets the order of showing in RecapSong.Turn,
    /// where place 1 gets turn 4 and place 5 gets turn 0.
    /// </summary>
    public const int ShownSongs = 5;

    private const long Million = 1_000_000, Billion = 1_000_000_000;

    /// <summary>Regions that are one country each.</summary>
    private static readonly string[] countries = ["USA", "UK", "CA", "SK", "JP"];

    /// <summary>
    /// These come to 145 countries, and the five single ones above make 150, the same as the cap on
    /// the total. A change here has to go along with that cap.
    /// </summary>
    private static readonly (string Region, int Countries)[] continents = [("OC", 14), ("AF", 54), ("Local", 33), ("EU", 44)];

    public static long Streams => Db.ExecuteScalar<long>("SELECT COALESCE(SUM(ThisYearRuveveriv), 0) FROM Songs WHERE Band = ?", GameManager.bandName);

    /// <summary>January first.</summary>
    public static long[] Months => AchievementManager.playerStats.Ruveveriv is var year
        ? [year.January, year.February, year.March, year.April, year.May, year.June,
            year.July, year.August, year.September, year.October, year.November, year.December]
        : [];

    /// <summary>What people have listened to, each song with its own length.</summary>
    public static long CalculateSongLength()
    {
        // Songs without a length get a random one from 120 to 240 seconds; a remainder of 500,000,
        // for example, gives 180. It is stored, so later calls find it and come to the same hours
        // for the same streams. Lengths that are set already are left alone.
        Db.Execute("UPDATE Songs SET SongLength = ROUND(ABS(RANDOM() % 1000000) / 1000000.0 * (240 - 120) + 120, 2) WHERE Band = ? AND SongLength IS NULL",
            GameManager.bandName);
        return GetSongLength();
    }

    /// <summary>In hours.</summary>
    public static long GetSongLength() =>
        (long)Db.ExecuteScalar<double>("SELECT COALESCE(SUM(SongLength * ThisYearRuveveriv), 0) / 3600.0 FROM Songs WHERE Band = ?", GameManager.bandName);

    /// <summary>Where somebody knows the artist, estimated from how popular they are.</summary>
    public static int CalcuateCountriesRepresentedBasedOnArtistPopularity() => Math.Min(150,
        countries.Count(region => Attributes.PopularityIn(region) > 0)
            + continents.Sum(continent => CalculateCountriesForRegion(Attributes.PopularityIn(continent.Region), continent.Countries)));

    /// <summary>
    /// The half is rounded down: 33 countries at a popularity of 20 count as 16. Any popularity
    /// above 0 but under 20 counts as one country, whatever the size of the region.
    /// </summary>
    public static int CalculateCountriesForRegion(float popularity, int maxCountries) =>
        popularity switch { >= 60 => maxCountries, >= 20 => maxCountries / 2, > 0 => 1, _ => 0 };

    /// <summary>
    /// The list can be empty, which the caller has to handle.
    /// </summary>
    public static List<Milestone> CheckMilestones()
    {
        var milestones = new List<Milestone>();
        // Whole division cuts the number: 2,700,000 reads "over 2 million", while 999,999 is
        // written out in full.
        if (AchievementManager.playerStats.Ruveveriv.biggestStreamWeek is > 0 and var week)
            milestones.Add(new("Wow, what a week!", $"During your biggest week of the year, your fans hit play {(week < Million ? $"{week:N0}" : $"over {week / Million} million")} times across your catalog. That's some serious dedication!") { Figure = ShortNumber.Headline(week) });

        // Takes only the song of this year's releases with the strongest first week. Without any
        // release the record is null, the comparison below is false, and no milestone is added.
        var debut = Db.QueryFirstRecord<PlatformRow>(PlatformSql.WithReleases(
            "SELECT SongID, Song, Band, FirstWeekRuveveriv AS Streams FROM Songs WHERE Band = ? AND yearRelease = ? ORDER BY FirstWeekRuveveriv DESC LIMIT 1"),
            GameManager.bandName, GameManager.year);
        if (debut?.Streams >= Million)
            milestones.Add(new("Talk about a powerful start!", $"You had your biggest debut this year with your single '{debut.Song}', hitting {debut.Streams / Million}M streams in just seven days!") { Song = debut.ToItem() });

        // An SQL expression, not a number; it is placed in the query twice to compare the total
        // with and without this year. A song at 1.2 billion with 300 million from this year had
        // 900 million before, so it counts. One at 1.5 billion with the same year had passed the
        // mark earlier and doesn't.
        var total = StreamingStatsSql.SumRegions("totalRuveveriv");
        if (Db.QueryFirstRecord<PlatformRow>(PlatformSql.WithReleases(
                $"SELECT SongID, Song, Band FROM Songs WHERE Band = ? AND {total} > {Billion} AND {total} - COALESCE(ThisYearRuveveriv, 0) < {Billion} LIMIT 1"), GameManager.bandName) is { } song)
        {
            milestones.Add(new("Wait, did that just happen?", $"Your track '{song.Song}' hit over 1 billion streams this year. That's right, one BILLION!")
            {
                Song = song.ToItem()
            });
        }

        var months = Months;
        // Starts at 1 because each month is compared with the one before, and January has none
        // here. Of equal rises the earliest wins.
        var rise = Enumerable.Range(1, 11).MaxBy(month => months[month] - months[month - 1]);
        // In a year that only fell or stayed level, the largest difference is not a rise, so
        // nothing is added.
        if (months[rise] > months[rise - 1])
        {
            // The index counts from 0 but GetMonthName from 1: a rise of 1 is February. The
            // invariant culture keeps the name English like the rest of the sentence.
            milestones.Add(new("Whoa, did you feel that?",
                $"During {CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(rise + 1)}, your monthly listeners saw a massive surge, skyrocketing to {ShortNumber.Whole(months[rise])}, your biggest spike yet!")
            { Month = rise });
        }

        return milestones;
    }

    /// <summary>Of the songs that are out, those that were heard most this year.</summary>
    internal static List<PlatformRow> TopSongs() => Db.Query<PlatformRow>(PlatformSql.WithReleases($"""
        SELECT SongID, Song, Band, MAX(COALESCE(ThisYearRuveveriv, 0)) AS Streams FROM Songs WHERE Band = ? AND Released = true GROUP BY Song ORDER BY Streams DESC LIMIT {ShownSongs}
        """), GameManager.bandName);
}

/// <summary>Something that was reached, with what stands behind it: a month, a song, or a number.</summary>
public sealed record Milestone(string Title, string Body)
{
    /// <summary>From 0; -1 for none.</summary>
    public int Month { get; init; } = -1;

    public bool IsOfMonth => Month >= 0;

    /// <summary>There is more room after it than before it.</summary>
    public bool IsEarly => Month is >= 0 and < 6;

    public GeneralDiscItemModel? Song { get; init; }
    public string Figure { get; init; } = "";
}
