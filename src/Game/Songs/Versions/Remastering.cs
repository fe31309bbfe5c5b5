/*
 * Turns the player's remaster settings into an unreleased album whose tracks are improved copies
 * of the chosen songs. Create first refuses a missing album or a second remaster in the same game
 * year, then has WriteRemaster do the writing in one transaction: the album row, each track with
 * its links, and last the album's quality as the mean of its tracks. The SongRemasters rows
 * written on the way are what RemasterManager later reads to find the prepared album and the years
 * already used.
 */
namespace KEL;

/// <summary>Makes the remaster that the player set up: a prepared album of improved copies.</summary>
public static class Remastering
{
    /// <summary>Answers with the prepared album's id, or 0 when a message says why there is none.</summary>
    public static int Create(RemasterTempData remaster)
    {
        var album = Discs.Find(remaster.OriginalAlbumDiscId);
        if (album is null)
        {
            Log.Error("[PlayerActions] Original album not found with DiscID: " + remaster.OriginalAlbumDiscId);
            return PlayerActions.Refuse("Error", "There was an error creating your remaster. Please try again.");
        }
        var realYear = GameCalendar.RealYear(GameManager.year);
        // Compares the game year, which is what remasterYear stores; realYear serves only titles,
        // labels and messages.
        if (RemasterManager.HasAlbumBeenRemasteredInYear(album.DiscID, GameManager.year))
        {
            Log.Warn($"[PlayerActions] Album '{album.Title}' was already remastered in year {GameManager.year}!");
            return PlayerActions.Refuse("Already Remastered",
                $"You've already remastered '{album.Title}' in {realYear}. You can only remaster an album once per year.");
        }

        int discID;
        float average;
        // Problems inside are thrown, not returned, so that a track that fails halfway ends the
        // whole transaction; the player then sees one general message.
        try
        {
            (discID, average) = Db.InTransaction(() => WriteRemaster(remaster, album, realYear));
        }
        catch (Exception e)
        {
            Log.Fault("[PlayerActions] Error creating remastered tracks", e);
            return PlayerActions.Refuse("Error", "There was an error creating your remaster. Please try again.");
        }

        // Waits until the album is written, so a failed remaster doesn't touch the relationship.
        // An id of 0 or less skips it.
        if (remaster.ProducerId > 0)
            PlayerActions.UpdateProducerRelationship(remaster.ProducerId, average);
        Log.Info($"[PlayerActions] Remaster complete: Created album '{album.Title} ({realYear} Remaster)' (DiscID: {discID}) with {remaster.SongIds.Count} tracks (Avg Quality: {remaster.AverageOriginalQuality:F1}% → {average:F1}%). Album is now available in releases.");
        return discID;
    }

    private static (int DiscID, float Quality) WriteRemaster(RemasterTempData remaster, Discs album, int realYear)
    {
        // Thrown before the first insert; without tracks there would be no mean to take below.
        if (remaster.SongIds.Count == 0)
            throw new InvalidOperationException("The album has no tracks to remaster.");
        var discID = InsertPreparedAlbum(album, $"{album.Title} ({realYear} Remaster)");
        for (var i = 0; i < remaster.SongIds.Count; i++)
            RemasterTrack(remaster, remaster.SongIds[i], discID, i + 1, realYear);
        var average = Db.ExecuteScalar<float>("SELECT AVG(RecordedQuality) FROM Songs JOIN songsdiscs USING (SongID) WHERE DiscID = ?", discID);
        // Replaces the quality taken over from the original album. The cast cuts the fraction, so
        // 84.9 is stored as 84, while the caller gets the exact mean.
        Db.Execute("UPDATE Discs SET Quality = ? WHERE DiscID = ?", (int)Math.Clamp(average, 0, 100), discID);
        return (discID, average);
    }

    /// <summary>Without a date, an approval or a place in the market it waits until its tracks are released.</summary>
    private static int InsertPreparedAlbum(Discs album, string title)
    {
        var disc = new RowValues();
        disc.Add("Title", title);
        disc.Add("Artist", album.Artist);
        disc.Add("Genre", album.Genre);
        disc.Add("Quality", album.Quality);
        disc.Add("DiscFormat", album.DiscFormat);
        disc.Add("RecordCompanyId", album.RecordCompanyId);
        disc.Add("AlbumCoverId", album.AlbumCoverId);
        disc.Add("Player", true);
        disc.Add("WkRelease", GameManager.week);
        disc.Add("YearRelease", GameManager.year);
        // Released at 0 with no ReleaseDateString is how RemasterManager recognises a prepared
        // album; setting a date here would hide it from GetPreparedAlbum.
        disc.Add("Released", false);
        disc.Add("isChartEligible", false);
        disc.Add("isApproved", false);
        disc.InsertInto(Db, "Discs");
        // Refers to the latest insert, so no other may come between.
        return (int)Db.getLastInsertRowId();
    }

    private static void RemasterTrack(RemasterTempData remaster, int trackID, int discID, int trackNumber, int realYear)
    {
        var track = Songs.Find(trackID)
            ?? throw new InvalidOperationException($"Album track {trackID} could not be found.");
        // With a mix of 80, studio 60 and production 40 the gain is (9 + 4) * 0.9 = 11.7: a track
        // at 75 rises to 86.7, one at 95 stops at 100.
        var quality = Math.Min(100, track.RecordedQuality + RemasterManager.Gain(remaster.OverallQuality, remaster.StudioQuality, remaster.ProductionSkill));
        var copyID = Remixing.InsertCopy(track, Remixing.FreeTitle($"{track.Song} ({realYear} Remaster)"),
            remaster.ArtistName ?? track.Band, (float)quality, remaster.ProducerId, remaster.ProducerName, track.Energy);
        Db.Execute("UPDATE Songs SET Album = true, AlbumTitle = (SELECT Title FROM Discs WHERE DiscID = ?), AlbumOrder = ? WHERE SongID = ?",
            discID, trackNumber, copyID);
        // This link, not the album title, is what the mean quality and the check for pending
        // tracks go by.
        Db.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (?, ?, ?)", discID, copyID, trackNumber);

        // Ties the copy to its source song and to both albums. The original album's id with the
        // game year is what blocks a second remaster in that year.
        var row = new RowValues();
        row.Add("remasteredSongId", copyID);
        row.Add("originalSongId", trackID);
        row.Add("originalAlbumDiscId", remaster.OriginalAlbumDiscId);
        row.Add("remasteredAlbumDiscId", discID);
        row.Add("productionSkillAtRemaster", remaster.ProductionSkill);
        row.Add("remasterYear", GameManager.year);
        row.Add("remasterWeek", GameManager.week);
        row.Add("remasterLabel", realYear + " Remaster");
        remaster.Fill(row, quality);
        row.InsertInto(Db, "SongRemasters");
    }
}
