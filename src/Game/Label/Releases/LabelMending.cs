namespace KEL;

/// <summary>Records of the label's acts that earlier versions of the game planned, without what the market asks for.</summary>
internal static class LabelMending
{
    internal static void CompleteLabelRecords()
    {
        // The label's own row didn't say which label it is.
        Db.Execute("""
            UPDATE recordlabels SET RecordCompanyId = Recid
            WHERE isPlayerOwned = 1 AND RecordCompanyId IS NULL AND Recid NOT IN (SELECT RecordCompanyId FROM recordlabels WHERE RecordCompanyId IS NOT NULL)
            """);
        BringBackArchived();
        GiveSalesPeaks();
        // Songs made for the label once counted as planned before they were on any record.
        Db.Execute("""
            UPDATE Songs SET isPendingRelease = 0 WHERE isPendingRelease = 1 AND Player = 0 AND COALESCE(Released, 0) = 0
                AND NOT EXISTS (SELECT 1 FROM songsdiscsNPCs l WHERE l.SongID = Songs.SongID)
                AND SongID NOT IN (SELECT SongId FROM PendingNPCSongsQueue WHERE Status = 'queued' AND SongId IS NOT NULL)
            """);
        const string silent = "SELECT l.SongID FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = r.DiscId";
        foreach (var release in Db.Query<PlayerLabelReleaseData>(
            $"SELECT r.* FROM PlayerLabelReleases r JOIN bands b ON b.BandId = r.BandId WHERE EXISTS ({silent} AND {Market.HasNoCeilings})"))
        {
            if (Discs.Find(release.DiscId) is not { } disc)
                continue;
            var songs = Db.Query<int>("SELECT SongID FROM songsdiscsNPCs WHERE DiscID = ?", disc.DiscID);
            Releases.GenerateMaxSalesAndReviews(disc.DiscID, disc.Genre ?? "", (int)disc.Quality, release.DiscFormat,
                release.LabelId ?? 0, songs, release.BandId ?? 0, [.. release.SelectedRegions.Select(Regions.Name)]);
        }
    }

    /// <summary>After a year they went to the archive, where nobody hears them and nothing is earned.</summary>
    private static void BringBackArchived() => Db.InTransaction(() =>
    {
        Releases.Remember("archive_discs", "SELECT DISTINCT DiscId FROM PlayerLabelReleases WHERE DiscId IN (SELECT DiscID FROM DiscsArchive)");
        Releases.Remember("archive_songs",
            "SELECT DISTINCT SongID FROM songsdiscsNPCsArchive WHERE DiscID IN temp.archive_discs AND SongID IN (SELECT SongID FROM SongsArchive)");
        Releases.Copy("DiscsArchive", "Discs", "DiscID", "archive_discs");
        Releases.Copy("songsdiscsNPCsArchive", "songsdiscsNPCs", "DiscID", "archive_discs");
        Releases.Copy("SongsArchive", "Songs", "SongID", "archive_songs");
        Db.Execute("""
            UPDATE Discs SET isPlayerLabel = 1 WHERE DiscID IN temp.archive_discs;
            DELETE FROM DiscsArchive WHERE DiscID IN temp.archive_discs;
            DELETE FROM songsdiscsNPCsArchive WHERE DiscID IN temp.archive_discs;
            DELETE FROM SongsArchive WHERE SongID IN temp.archive_songs
            """);
    });

    /// <summary>A record without a week in which it sells best sells nothing, and has then lost its sums.</summary>
    private static void GiveSalesPeaks()
    {
        foreach (var disc in Db.Query<Discs>(
            "SELECT DiscID, DiscFormat FROM Discs WHERE PeakUSA IS NULL AND DiscID IN (SELECT DiscId FROM PlayerLabelReleases)"))
        {
            var row = new RowValues();
            AddSalesPeaks(row, disc.DiscFormat ?? "");
            Db.Execute($"""
                UPDATE Discs SET {row.Assignments}, {Market.Each(r => $"SalesLW{r} = COALESCE(SalesLW{r}, 0), TotalSales{r} = COALESCE(TotalSales{r}, 0)")},
                    isChartEligible = CASE WHEN Released = 1 THEN isChartEligible ELSE 0 END
                WHERE DiscID = ?
                """, [.. row.Values, disc.DiscID]);
        }
    }

    public static void AddSalesPeaks(RowValues disc, string format)
    {
        disc.Add("peakWeek", RivalDraft.RollPeakWeek(format));
        foreach (var region in Regions.Codes)
            disc.Add("Peak" + region, RivalDraft.RollPeakWeek(format));
    }
}
