/*
 * Supplies the upgrade steps from version 76 to 110 for TakeSteps, which runs those above
 * dbVersion in order. OpenLabels and OpenRadio do the larger jobs of steps 76 and 88, and some
 * steps finish what earlier ones left: 78 gives a fixed theme to songs for which 76 and 77 found
 * none, and 92 lists the rivals' songs on the platform that 90 leaves out. Most of the work is SQL
 * put together for each region or platform, so column names must follow the pattern of stem and
 * region code.
 */
namespace KEL;

/// <summary>Versions 76 to 112: labels and themes, the radio, and eight streaming platforms in place of one.</summary>
public partial class UpgradeDatabase
{
    /// <summary>
    /// Each statement reads what the one before it wrote: the subject's name gives its ID, the ID a
    /// random one of its linked themes, and the theme its rating. Subjects and links therefore have
    /// to be in their tables first. Where nothing is found the column becomes NULL, which step 78
    /// looks for in ThemeID.
    /// </summary>
    private const string ThemesOfPlayer = """
        UPDATE songs SET SubjectID = (SELECT SubjectID FROM Subjects s WHERE s.Subject = songs.Subject LIMIT 1) WHERE Player = 1;
        UPDATE songs SET ThemeID = (SELECT ThemeID FROM SubjectsThemes t WHERE t.SubjectID = songs.SubjectID ORDER BY RANDOM() LIMIT 1) WHERE Player = 1;
        UPDATE songs SET ThemeRating = (SELECT ThemeRating FROM themetrends t WHERE t.ThemeID = songs.ThemeID LIMIT 1) WHERE Player = 1
        """;

    private static Step[] LabelsAndThemes() =>
    [
        new(76, "record labels", OpenLabels),
        new(77, "themes and subjects", () =>
        {
            NewGameSetup.AddSubjects();
            NewGameSetup.AddSubjectThemeLinks();
            NewGameSetup.UpdateThemesForExistingSongs();
            NewGameSetup.UpdateRecordCompanyIdsForExistingDiscs();
        }),
        new(78, "songs without a theme", """
            UPDATE bands SET company = 'Scene' WHERE company = 'Scene ';
            UPDATE songs SET ThemeRating = 40, SubjectID = -7, ThemeID = -7 WHERE Player = 1 AND ThemeID IS NULL
            """),
        new(80, "seasons", ThemesManager.EndAllActiveSeasonalTrends),
        new(81, "the career's own name", () =>
        {
            Attributes.gameID = Guid.NewGuid().ToString();
            // The uniqueID is kept if the career has one, while gameID is always new. The copy in
            // uniqueBK is taken after this check, so it is never empty.
            if (string.IsNullOrEmpty(Attributes.uniqueID))
                Attributes.uniqueID = Guid.NewGuid().ToString();
            Attributes.uniqueBK = Attributes.uniqueID;
            GameManager.SaveGlobalSettings();
        }),
        new(82, "names of labels", """
            UPDATE bands SET company = 'Revuv Arov' WHERE company = 'Rurideviz Edeveru';
            UPDATE bands SET company = 'Roruruz Oruvado' WHERE company = 'RoruRUZ Oruvado'
            """),
        new(85, "the hall of fame", Misc.checkPointsLegends),
        new(87, "event cards", "UPDATE GameEvents SET EventVers = 1 WHERE EventVers IS NULL"),
        new(88, "the radio", OpenRadio)
    ];

    /// <summary>
    /// Not static because step 94 calls an instance method. In step 109 AND binds before OR, so
    /// each format of record carries its whole condition in the brackets; INSERT OR IGNORE passes
    /// over pairs that a unique key already holds.
    /// </summary>
    private Step[] Platforms() =>
    [
        new(90, "streaming platforms", () =>
        {
            string Listed(IEnumerable<MarketPlatform> platforms) => string.Join(", ", platforms.Select(platform => platform.Listed + " = 1"));
            // All earlier streams are booked on Ruveveriv, last week's as well as the totals, so
            // its figures start equal to the song's own. The player's songs are listed there
            // alone, the rivals' on every platform except Dudo, which step 92 adds.
            Db.Execute($"""
                DELETE FROM playlists; DELETE FROM songstoplaylists;
                UPDATE DatabaseSettings SET SettingValue = 0 WHERE SettingName = 'hasDigitalSalesUnlocked';
                UPDATE songs SET isListedOnRuveveriv = 1, {Market.Each(r => $"StreamsLWRuveverivPremium{r} = StreamsLW{r}, totalRuveveriv{r} = TotalStreams{r}")};
                UPDATE songs SET {Listed(Market.Platforms.Where(platform => platform.Name != "Dudo"))} WHERE COALESCE(Player, 0) = 0
                """);
            Misc.generateMaxSizeForStreamingPlatforms();
            Misc.updateNPCMusicVideos();
        }),
        new(92, "Dudo", "UPDATE songs SET isListedOnDudo = 1 WHERE Player = 0"),
        new(94, "streams of each platform", () =>
        {
            // Comes before the loop, because once a NULL ceiling has become 0 the regional update
            // no longer finds it.
            UpdateMaxRuveverivForRegions();
            // One statement for each platform, with three columns for each region: total, last
            // week and ceiling. Values that are already there stay.
            foreach (var platform in Market.Platforms)
                Db.Execute(Zero("songs", Regions.Codes.SelectMany(r => new[] { platform.Total(r), platform.Weekly + r, platform.Ceiling(r) })));
        }),
        new(96, "what can enter a chart", "UPDATE songs SET isChartEligible = 1 WHERE Released = 1; UPDATE Discs SET isChartEligible = 1 WHERE Released = 1"),
        new(101, "the artist chart", "DELETE FROM artists_chart"),
        new(103, "songs of singles", """
            DELETE FROM songsdiscs WHERE EXISTS (SELECT 1 FROM Discs d, songs s
                WHERE d.DiscID = songsdiscs.DiscID AND s.SongID = songsdiscs.SongID AND d.DiscFormat = 'Single' AND s.Song <> d.Title)
            """),
        new(106, "bands on the feed", """
            UPDATE bands SET vedizaUsername = lower(replace(name, ' ', '')) || '1', vedizaDisplayName = name WHERE vedizaUsername IS NULL
            """),
        new(109, "songs of the rivals' records", """
            INSERT OR IGNORE INTO songsdiscsNPCs (DiscID, SongID, isPlayer) SELECT d.DiscID, s.SongID, 0 FROM Discs d JOIN songs s ON s.Band = d.Artist
                WHERE d.Player = 0 AND (d.DiscFormat = 'Album' AND d.Title = s.AlbumTitle AND COALESCE(d.isDeluxe, 0) = 0 OR d.DiscFormat = 'Single' AND d.Title = s.Song
                    OR d.DiscFormat = 'EP' AND d.Title = s.AlbumTitle AND s.EP = 1
                    OR d.isDeluxe = 1 AND s.DeluxeCounts = 1 AND (s.DeluxeTitle = d.Title OR s.DeluxeTitle = d.DeluxeAlias AND d.hasDeluxe = 0));
            INSERT OR IGNORE INTO songsdiscsNPCs (DiscID, SongID, isPlayer) SELECT DiscID, SongID, 1 FROM songsdiscs WHERE DiscID IS NOT NULL AND SongID IS NOT NULL
            """),
        new(110, "pictures", "DELETE FROM PlayerImages")
    ];

    /// <summary>A running deal of the old kind ends; what was recorded stays with the label that it was made for.</summary>
    private static void OpenLabels()
    {
        // Labels, subjects and links come first, since the statements below look them up. The
        // insert into songsdiscs further down serves only records that have no songs there yet;
        // its inner query must leave out NULL, as NOT IN with a NULL in the list would accept no
        // record at all.
        NewGameSetup.AddRecordLabels();
        ThemesManager.OnStartGame();
        NewGameSetup.AddSubjects();
        NewGameSetup.AddSubjectThemeLinks();
        Db.Execute(ThemesOfPlayer);
        foreach (var table in (string[])["Discs", "songs"])
        {
            // The label is found by the name in the contract under which the row was made. Without
            // a contract, or with a label that isn't in recordlabels, the row draws company 1 or 2
            // at random.
            Db.Execute($"""
                UPDATE {table} SET ownsMasters = 0, RecordCompanyId = COALESCE(
                    (SELECT l.RecordCompanyId FROM Contracts c JOIN recordlabels l ON l.Name = c.RecordLabel WHERE c.ContractID = {table}.ContractID), ABS(RANDOM()) % 2 + 1) WHERE Player = 1
                """);
        }

        // Nobody had to approve a record before, and each came out everywhere.
        Db.Execute($"""
            UPDATE Discs SET isApproved = 1, {Market.Each(r => $"hasSales{r} = 1")} WHERE Player = 1;
            UPDATE songs SET {Market.Each(r => $"hasStreaming{r} = 1")} WHERE Player = 1;
            UPDATE songs SET StreamsTwoWksAgo = 0, StreamsThreeWksAgo = 0, StreamsFourWksAgo = 0;
            INSERT INTO songsdiscs (DiscID, SongID) SELECT d.DiscID, s.SongID FROM Discs d JOIN songs s ON s.Player = 1 AND CASE d.DiscFormat
                    WHEN 'Single' THEN s.Single = 1 AND s.Song = d.Title
                    WHEN 'EP' THEN s.EP = 1 AND s.AlbumTitle = d.Title
                    WHEN 'Album' THEN s.Album = 1 AND s.AlbumTitle = d.Title
                    WHEN 'Deluxe Album' THEN s.Album = 1 AND (s.AlbumTitle = d.Title OR s.DeluxeTitle = d.Title) END
                WHERE d.Player = 1 AND d.DiscID NOT IN (SELECT DiscID FROM songsdiscs WHERE DiscID IS NOT NULL) ORDER BY d.DiscID, s.AlbumOrder;
            UPDATE Contracts SET Active = 0 WHERE Active = 1
            """);
        // The contracts have just been ended in the table; the contract in memory and the label's
        // attributes are cleared with them, so that both tell the same.
        GameManager.Career.playerContract = new PlayerContract();
        Attributes.recordLabel = "";
        Attributes.recordLabelID = Attributes.recoupedAdvances = Attributes.recoupedAdvancesLeft = 0;
    }

    /// <summary>Every rival's single is on the air.</summary>
    private static void OpenRadio()
    {
        var today = StoredDate.Today;
        // The columns and the values are listed by the same function over the regions, four for
        // each: rotation level 0, today's date, playlisted, and the single's weeks. A change to
        // one list needs the same change in the other. A single whose song can't be found by title
        // and band still gets its row, with NULL as its SongID.
        Db.Execute($"""
            DELETE FROM DiscsSentToRadio; DELETE FROM DiscsRadio; DELETE FROM DiscsRadioArchive; DELETE FROM RadioPayola;
            INSERT INTO DiscsRadio (DiscID, SongID, isPlayer, {Market.Each(r => $"CurrentRotationLevel_DIvavEdazu{r}, DateAddedDIvavEdazu{r}, isPlaylistedOnDIvavEdazu{r}, WoC_DIvavEdazu{r}")})
                SELECT DiscID, (SELECT SongID FROM songs s WHERE s.Song = Discs.Title AND s.Band = Discs.Artist LIMIT 1), 0, {Market.Each(_ => "0, ?1, 1, Wks")}
                FROM Discs WHERE DiscFormat = 'Single' AND Player = 0;
            """, today);
        // Only missing popularity is taken from the band. The line after it sets what is still
        // NULL to 0, as for the player's records or an artist without a row in bands; the other
        // way round, there would be no NULL left to fill from the band.
        Db.Execute(
            $"UPDATE Discs SET {Market.Each(r => $"Pop{r} = COALESCE(Discs.Pop{r}, b.{r}Pop)")} FROM bands b WHERE b.name = Discs.Artist AND Discs.Player = 0");
        Db.Execute(Zero("Discs", InAllRegions("Pop")));
    }
}
