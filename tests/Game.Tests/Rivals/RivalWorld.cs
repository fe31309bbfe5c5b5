/*
 * Fills the song and disc tables with a broad mix of rows straight from SQL. Songs come first,
 * then discs made from the even songs, then the links between them, and each step reads what the
 * one before has written. Kinds and flags follow from the song's number by remainder and are the
 * same in each run, while figures such as streams and reviews are drawn at random.
 */
namespace KEL.Tests;

/// <summary>Releases of many ages and kinds, the player's among them, as a career of some years leaves them.</summary>
internal static class RivalWorld
{
    private static DataService Save => TestCareer.Save;

    /// <summary>
    /// Even for zero it writes one song, since the recursion starts with 1 before it tests the
    /// limit.
    /// </summary>
    public static void Fill(int songs)
    {
        // Must be followed by a number: with 60 it gives 0 to 59. Each place it is pasted into
        // draws anew for each row.
        const string some = "abs(random()) % ";
        string Each(Func<string, string> term) => Market.Each(term);
        // The order of the columns by region and platform has to match that of the values below.
        // Of each 50 songs number 7 is unreleased, and number 8 is released but not eligible for
        // the charts. The streaming flag is 0, 1 or NULL, so that a missing value occurs too.
        Save.Execute($"""
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < ?)
            INSERT INTO Songs (SongID, Band, Player, Song, Genre, Single, Released, isChartEligible, Weeks, WeeksModifier, RecordedQuality, ThemeRating,
                PostRampDecayFactor, DecayFactor, FloorCap, RampWeeksLeft, AlbumHype, tBoost, isFlop, isViral, isSmashHit, isNonPrime, isOneHitWonder,
                {Each(r => $"Pop{r}, Review{r}, Hype{r}, extra{r}, hasStreaming{r}, TrackTW{r}, ChartTW{r}")}, TrackTWGlobal,
                {Platforms(p => string.Join(", ", p.Listed, p.Modifier, Each(r => p.Ceiling(r)), Each(r => p.Weekly + r)))})
            SELECT i, CASE WHEN i % 20 = 0 THEN ? ELSE 'Act ' || i % 60 END, i % 20 = 0 OR i % 97 = 0, 'Song ' || i, 'Pop', i % 3 = 0, i % 50 <> 7, i % 50 NOT IN (7, 8),
                {some}60, 1 + {some}30 / 7.0, 20 + {some}80, 25 + {some}75,
                CASE WHEN i % 9 <> 0 THEN 1 + {some}40 / 100.0 END, 1.09, 3 + {some}40, {some}3, CASE WHEN i % 4 = 0 THEN 1.25 END, i % 11 = 0,
                i % 7 = 0, i % 8 = 0, i % 9 = 0, i % 31 = 0, i % 13 = 0,
                {Each(_ => $"{some}100, {some}100, ({some}150) / 100.0, {some}5000, CASE {some}3 WHEN 0 THEN 0 WHEN 1 THEN 1 END, {some}200, NULL")}, {some}400,
                {Platforms(p => $"{some}2, 0.5 + {some}75 / 100.0, {Each(_ => $"{some}900000")}, {Each(_ => p.Name == "Dudo" ? "NULL" : some + "90000")}")}
            FROM n
            """, songs, TestCareer.Band);
        // A disc takes the number of its song and copies its flags, reviews and popularity, so
        // both agree: song 8 gives album 8, song 10 gives single 10.
        Save.Execute($"""
            INSERT INTO Discs (DiscID, Title, Artist, Player, DiscFormat, Released, isChartEligible, Wks, ChartTWGlobal, AlbumHype, DigitalPriceModifier, isFlop, isViral, isSmashHit,
                isNonPrime, isOneHitWonder, PlayerAppearsOn, {Each(r => $"max{r}, Peak{r}, Review{r}, Pop{r}, extra{r}, hasSales{r}, PhysicalSales{r}, ChartTW{r}")})
            SELECT SongID, Song, Band, Player, CASE SongID % 4 WHEN 0 THEN 'Album' WHEN 1 THEN 'EP' ELSE 'Single' END, Released, isChartEligible, Weeks, {some}200,
                AlbumHype, CASE WHEN SongID % 5 = 0 THEN 1 + {some}90 / 100.0 END, isFlop, isViral, isSmashHit, isNonPrime, isOneHitWonder, SongID % 77 = 0,
                {Each(r => $"{some}90000, 1 + {some}12, Review{r}, Pop{r}, extra{r}, hasStreaming{r}, {some}90, {some}200")}
            FROM Songs WHERE SongID % 2 = 0
            """);
        // Album 8 gets songs 8 and 9, album 4 only song 5, and single 14 none. Song 15 is a remix
        // of song 3, itself a remix of song 9. These fixed numbers point to real songs only from
        // 23 songs up.
        Save.Execute("""
            INSERT INTO songsdiscsNPCs (DiscID, SongID) SELECT DiscID, DiscID FROM Discs WHERE DiscID % 10 <> 4;
            INSERT INTO songsdiscsNPCs (DiscID, SongID) SELECT DiscID, DiscID + 1 FROM Discs WHERE DiscFormat <> 'Single' AND DiscID + 1 IN (SELECT SongID FROM Songs);
            INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) SELECT DiscID, SongID, 1 FROM songsdiscsNPCs WHERE DiscID % 3 = 0;
            INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (3, 9), (15, 3);
            INSERT INTO musicvideos (SongId, Released) VALUES (21, 1), (23, 0);
            """);
    }

    private static string Platforms(Func<MarketPlatform, string> term) => string.Join(", ", Market.Platforms.Select(term));
}
