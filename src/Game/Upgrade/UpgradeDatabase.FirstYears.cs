/*
 * Builds the upgrade steps from version 3 to 75, each a version number with the SQL or code that
 * brings a career's rows up to it. TakeSteps joins these arrays with the later ones, drops the
 * steps that aren't above dbVersion and runs the rest in array order, so versions have to rise
 * from entry to entry. Steps 4 and 15 read the followers field, which SettleOldTables must have
 * set before and sets for versions below 15. From step 70 on, regional figures are first derived
 * from popularity and quality, and what is still NULL becomes 0 afterwards.
 */
namespace KEL;

/// <summary>Versions 2 to 75: stream totals, videos, the feed, tours, and nine regions in place of four.</summary>
public partial class UpgradeDatabase
{
    /// <summary>
    /// Divides whole numbers, so a remainder is dropped: 1,003 followers give 250 subscribers, and
    /// 3 give none.
    /// </summary>
    private const int FollowersPerSubscriber = 4;

    /// <summary>
    /// Not static, unlike NineRegions, because steps 4 and 15 read the followers field. They read
    /// it when they run, not when the array is built.
    /// </summary>
    private Step[] FirstYears() =>
    [
        new(3, "stream totals of records", () =>
        {
            // Later steps join bands by name. Without a row under the player's own act, the
            // player's songs and records are passed over where popularity is copied from bands.
            Db.Execute("DELETE FROM bands WHERE name = ?", GameManager.bandName);
            // A record gets the sum of the songs by its artist that name it as their album or
            // share its title. A song "A" with 500 streams on album "B" thus adds 500 to the
            // single "A" and 500 to the album "B", but a song that meets both conditions for one
            // record counts once there. Records that aren't released or have no matching song
            // don't appear in the sums and keep what they had.
            Db.Execute($"""
                UPDATE Discs SET {Each(r => $"TotalStreams{r} = COALESCE(sums.{r}, 0)")} FROM (
                    SELECT d.DiscID, {Each(r => $"SUM(s.TotalStreams{r}) AS {r}")} FROM Discs d JOIN songs s ON s.Band = d.Artist
                    WHERE d.Released = 1 AND (s.AlbumTitle = d.Title OR s.Song = d.Title) GROUP BY d.DiscID) sums
                WHERE sums.DiscID = Discs.DiscID
                """);

            // Leaves out the five newer regions, whose totals step 73 sets to 0 where they are
            // NULL.
            static string Each(Func<string, string> term) => string.Join(", ", Regions.Codes.Except(newerRegions).Select(term));
        }),
        new(4, "music videos", () =>
        {
            Misc.genMusicVideos();
            Attributes.subscribers = followers / FollowersPerSubscriber;
        }),
        new(5, "how long a video is watched", "UPDATE musicvideos SET weeksMod = CASE WHEN Wks = 0 THEN 1 ELSE Wks END"),
        new(10, "gender and members of bands", () => TakeFromCatalogue(("gender", band => band.gender), ("members", band => band.members))),
        new(15, "the feed", OpenFeed),
        new(19, "deluxe editions", Zero("Discs", ["isDeluxe", "hasDeluxe"])),
        new(28, "themes of videos, and what a band can do", () => Db.Execute("""
            UPDATE musicvideos SET Released = 1 WHERE Wks > 0;
            UPDATE musicvideos SET SongId = (SELECT s.SongID FROM Discs d JOIN songs s ON s.Song = d.Title AND s.Band = d.Artist WHERE d.DiscID = musicvideos.DiscId LIMIT 1)
                WHERE SongId IS NULL;
            UPDATE musicvideos SET VideoType = 'Music Video', ThemeID = ABS(RANDOM()) % ?1 + 1 WHERE Player = 1 AND ThemeID IS NULL;
            UPDATE bands SET directing = 0, performer = 1, director = 0, songwriter = 0, producer = 0 WHERE performer IS NULL
            """, Catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM mvthemes"))),
        new(30, "hype", """
            UPDATE songs SET Hype = CASE WHEN Player = 0 OR Single = 1 THEN 1 WHEN Album = 1 THEN (ABS(RANDOM()) % 15 + 75) / 100.0 ELSE Hype END WHERE Player IS NOT NULL
            """),
        new(31, "tracks of records", """
            UPDATE Discs SET Vers = 1, tracks = (SELECT COUNT(*) FROM songs s WHERE s.Band = Discs.Artist AND CASE
                WHEN Discs.DiscFormat = 'Single' THEN s.Song = Discs.Title
                WHEN COALESCE(Discs.isDeluxe, 0) = 0 THEN s.AlbumTitle = Discs.Title
                WHEN Discs.hasDeluxe = 1 THEN s.DeluxeTitle = Discs.Title
                ELSE s.DeluxeTitle = Discs.DeluxeAlias END) WHERE Player = 1
            """),
        new(39, "tours begin anew", "DELETE FROM setlists; DELETE FROM setlists_songs; DELETE FROM shows; DELETE FROM tours"),
        new(44, "playing live", "UPDATE bandmembers SET live = ABS(RANDOM()) % 39 + 1"),
        new(46, "uploads", () =>
        {
            GameManager.Career.oData = 0;
            Db.Execute("UPDATE Discs SET oData = 0 WHERE Player = 1");
        }),
        new(47, "limits of hype", "UPDATE songs SET Hype = 2 WHERE Hype > 2"),
        new(48, "covers", () =>
        {
            // The join skips records whose artist has no row in bands, and the comparison with 1
            // skips those where Player is NULL. Only the three selected columns are filled in the
            // objects, so nothing else of a disc may be read in the loop.
            foreach (var disc in Db.Query<Discs>("SELECT d.DiscID, d.Genre, b.gender AS Gender FROM Discs d JOIN bands b ON b.name = d.Artist WHERE d.Player <> 1"))
                Db.Execute("UPDATE Discs SET AlbumCoverId = ? WHERE DiscID = ?", RivalDraft.CoverFor(disc.Genre ?? "", disc.Gender), disc.DiscID);
        }),
        new(50, "labels of bands", () => TakeFromCatalogue(("company", band => band.company))),
        new(52, "labels of the rivals' records", Misc.getDiscCompanyIds),
        new(53, "first names of bands", () => TakeFromCatalogue(("originalname", band => band.originalname))),
        new(65, "the age of a career", () => AchievementManager.playerStats.YearsAsMusician = GameManager.year - 1),
        new(66, "songs that aren't out",
            "UPDATE songs SET StreamsLWLocal = 0, StreamsLWUSA = 0, StreamsLWUK = 0, StreamsLWEU = 0 WHERE Released = 0 AND Player = 0"),
        new(67, "the career ladder", CareerTrendManager.BugFix)
    ];

    /// <summary>
    /// The order matters: step 70 writes reviews and popularity, step 73 turns the NULLs that
    /// remain into 0, and only then do 74 and 75 round the reviews and add up last week's streams.
    /// </summary>
    private static Step[] NineRegions() =>
    [
        new(70, "nine regions", OpenRegions),
        new(73, "sums in all regions", string.Join("; ",
            Zero("Discs", InAllRegions("TotalStreams", "StreamsLW", "TotalSales", "SalesLW", "Review", "Peak", "max", "extra")),
            Zero("songs", InAllRegions("TotalStreams", "StreamsLW", "maxStreams", "extra", "Pop", "Review")))),
        new(74, "whole reviews", $"UPDATE songs SET {Market.Each(r => $"Review{r} = ROUND(Review{r})")}"),
        new(75, "the week before", $"UPDATE songs SET StreamsLastWk = {Market.SumOf("StreamsLW")}")
    ];

    /// <summary>
    /// Puts the region's code behind each stem, so "Peak" gives PeakCA, PeakJP and so on. Columns
    /// of bands such as JPPop have the code in front and can't be named with it.
    /// </summary>
    private static IEnumerable<string> InAllRegions(params string[] stems) => from stem in stems from region in Regions.Codes select stem + region;

    /// <summary>
    /// Each statement feeds the next: bands get their popularity, songs and records take it over,
    /// and the ceilings are a percentage of it. A popularity of 40 in JP gives 400,000 streams and
    /// 40,000 copies. The division is by 100.0 because whole numbers would be cut to 0 below 100.
    /// </summary>
    private static void OpenRegions()
    {
        // How many streams, and copies, the most popular act could reach in a week.
        (string Region, int Streams, int Copies)[] markets =
        [
            ("OC", 700_000, 70_000), ("CA", 1_000_000, 100_000), ("JP", 1_000_000, 100_000), ("SK", 400_000, 40_000), ("AF", 3_000_000, 300_000)
        ];
        // Covers just the five newer regions, where the function of the same name in FirstYears
        // leaves them out.
        string Each(Func<string, string> term) => string.Join(", ", newerRegions.Select(term));

        // A song keeps a popularity that it has already, while a record's is overwritten in these
        // five regions. Hype is limited to 4.5, with 1 for NULL, before it is copied to the
        // regions. In mvtrends a row is drawn anew only if its five values add up to 0; a single
        // NULL among them makes the sum NULL and leaves the row alone.
        Db.Execute($"""
            UPDATE mvtrends SET {Each(r => $"{r}Pop = ABS(RANDOM() % 100)")} WHERE {string.Join(" + ", newerRegions.Select(r => r + "Pop"))} = 0;
            UPDATE bands SET JPPop = ASPop, AFPop = ABS(RANDOM()) % 101, SKPop = ABS(RANDOM()) % 101;
            UPDATE songs SET {Market.Each(r => $"Pop{r} = COALESCE(songs.Pop{r}, b.{r}Pop)")} FROM bands b WHERE b.name = songs.Band;
            UPDATE songs SET {string.Join(", ", markets.Select(m => $"maxStreams{m.Region} = {m.Streams} * (Pop{m.Region} / 100.0)"))};
            UPDATE songs SET Hype = MIN(COALESCE(Hype, 1), 4.5);
            UPDATE songs SET {Market.Each(r => $"Review{r} = RecordedQuality, Hype{r} = Hype")};
            UPDATE Discs SET {string.Join(", ", markets.Select(m => $"Pop{m.Region} = b.{m.Region}Pop, max{m.Region} = {m.Copies} * (b.{m.Region}Pop / 100.0)"))} FROM bands b WHERE b.name = Discs.Artist;
            UPDATE Discs SET {Market.Each(r => $"Review{r} = Quality")} WHERE Player = 0
            """);
    }

    /// <summary>
    /// Writes the catalogue's values over those of the career's bands with the same name; bands
    /// that the catalogue doesn't have stay as they are. The placeholders and their values come
    /// from the same array in the same order, with the name last for the WHERE. Column names go
    /// into the SQL as text and must be names from the code.
    /// </summary>
    private static void TakeFromCatalogue(params (string Column, Func<Bands, object?> Value)[] columns)
    {
        foreach (var band in Catalogue.Query<Bands>("SELECT * FROM bands"))
            Db.Execute($"UPDATE bands SET {string.Join(", ", columns.Select(column => column.Column + " = ?"))} WHERE name = ?", [.. columns.Select(column => column.Value(band)), band.name]);
    }

    /// <summary>The player joins the social network with a first post.</summary>
    private void OpenFeed()
    {
        Attributes.vedizaDisplayName = GameManager.bandName;
        Attributes.vedizaUsername = "@" + string.Concat(GameManager.bandName.Where(letter => !char.IsWhiteSpace(letter)));
        Attributes.vedizaBio = "";
        Feed.AddFirst(followers);
    }
}
