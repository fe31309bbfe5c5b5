namespace KEL;

/// <summary>Rows that earlier versions of the game wrote in another way.</summary>
public partial class UpgradeDatabase
{
    private static void MendRows()
    {
        MendDates();
        MendWeeks();
        LabelMending.CompleteLabelRecords();
        Sleeves.KeepEarlier();
        FestivalManager.CancelLostSets();
        MendStudioUpkeep();
        EarlierShows.Complete();

        // A campaign that had faded once held its album back.
        Db.Execute("UPDATE Discs SET AlbumHype = NULL WHERE AlbumHype < 1; UPDATE Songs SET AlbumHype = NULL WHERE AlbumHype < 1");

        // Remixes once had a chart entry of their own.
        Db.Execute("""
            UPDATE SongRemixes SET countsTowardOriginal = 1, isSeparateChartEntry = 0, chartTreatment = ?, chartTreatmentReason = 'Version of the same song'
            WHERE COALESCE(countsTowardOriginal, 0) <> 1
            """, RemixChartingService.CountsTowardOriginal);

        // A song with guests once told only by the title of which song it is a version.
        Db.Execute("""
            UPDATE Songs SET OriginalSongRowid = o.SongID FROM Songs o
            WHERE Songs.Player = 1 AND Songs.FeaturedArtists = 1 AND Songs.OriginalSongRowid IS NULL AND o.Band = Songs.Band AND o.Song = Songs.OriginalTitle AND o.SongID < Songs.SongID
            """);

        // The player stands on a song under the act's name, also on those of others: an earlier version gave these away.
        foreach (var table in (string[])["Songs", "SongsArchive"])
        {
            Db.Execute($"""
                UPDATE {table} SET ProducerName = ?1 WHERE ProducerName <> ?1 AND (PlayerProduced = true AND Band <> ?1 OR Player = true AND ProducerName IN (SELECT name FROM bandmembers WHERE player = true))
                """, GameManager.bandName);
        }

        // And whoever sang it first on a cover.
        Db.Execute("""
            UPDATE Songs SET SongwriterName = Band WHERE Player = true AND PlayerWritten = true AND COALESCE(SongwriterName, '') = '';
            UPDATE Songs SET SongwriterName = (SELECT Band FROM AllSongs o WHERE o.SongID = Songs.OriginalSongRowid) WHERE Player = true AND Cover = true AND COALESCE(SongwriterName, '') = ''
            """);

        // Festivals came later than the first careers.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM FestivalInstances") == 0)
            FestivalManager.GenerateFestivalInstances();
    }

    /// <summary>A studio keeps the upkeep of the day on which it was built. Those that cost less by now do so for everybody.</summary>
    private static void MendStudioUpkeep()
    {
        foreach (var level in Catalogue.Query<StudioUpgradeLevel>("SELECT * FROM StudioUpgradeLevels"))
            Db.Execute("UPDATE PlayerStudio SET MonthlyMaintenanceCost = ?1 WHERE CurrentLevel = ?2 AND MonthlyMaintenanceCost > ?1", level.MonthlyMaintenanceCost, level.Level);
    }
}
