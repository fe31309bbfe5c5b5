/*
 * Stores a planned release in the database and answers with the new disc's id. WriteRelease sets
 * the order: song flags and ceilings first, then the disc, whose id the tracks, the remaster
 * bookkeeping, the radio and the approval need. Editions of one album are tied together through
 * GroupDiscID, found by GroupOfDeluxe or GroupOfRemaster. It opens no transaction of its own;
 * PlayerActions.AddSong wraps the call in one, together with the checks. The disc stays unreleased
 * until its day, when Reception opens it on the market.
 */
namespace KEL;

/// <summary>The rows of a new release: its songs' ceilings, the pending disc, its tracks and the label's approval.</summary>
internal static class RecordRows
{
    /// <summary>
    /// Stamped into Vers of each disc written here.
    /// </summary>
    private const int DiscVersion = 141;

    public static int WriteRelease(ReleasePlan plan)
    {
        // Sets the flag for an EP and clears it for an album; singles leave it alone, because
        // DetectAlbumSingle reads it to tell where a song came from.
        if (!plan.IsSingle)
            Db.Execute($"UPDATE Songs SET EP = ? WHERE SongID IN ({plan.SongIDs})", plan.Type == "EP");
        // Counted before the disc is written, since hasDeluxe depends on it.
        var bonusTracks = plan.Type == RecordingSession.DeluxeAlbum ? MarkDeluxe(plan) : 0;
        WriteCeilings(plan);
        var discID = WriteDisc(plan, plan.Prepared is null ? GroupOfDeluxe(plan) : GroupOfRemaster(plan.Prepared), bonusTracks);
        WriteTracks(plan, discID);
        // Ends recording for each song that has the flag, not just for those on this disc.
        Db.Execute("UPDATE Songs SET Recording = 0 WHERE Recording = 1");
        RemasterManager.LimitReach(discID);
        RemasterManager.CompletePreparedAlbum(plan.Prepared, discID);
        if (plan is { IsSingle: true, Order.SendToRadio: true })
            SendToRadio(plan, discID);
        // The label's approval is asked for in a row of its own. MarketingPaid keeps only the
        // player's share of the campaign, not the label's.
        if (!plan.Deal.IsApproved)
        {
            Db.Execute(
                "INSERT INTO releaseapprovals (DiscID, ApprovalStatus, PlayerNotified, RecordLabelID, WaitPeriod, MarketingPaid) VALUES (?, 0, 0, ?, 1, ?)",
                discID, plan.Deal.LabelID, plan.Cost);
        }

        // Told last, so that a listener can already find the disc and its tracks.
        StatsHooks.Tell(new ReleasePlanned(discID, plan.Title, plan.Type));
        return discID;
    }

    /// <summary>Only what the original doesn't have counts as new.</summary>
    /// <returns>How many songs that are.</returns>
    private static int MarkDeluxe(ReleasePlan plan)
    {
        // With songs 1 to 3 on the base album and 1 to 5 on the deluxe edition, all five are
        // marked as deluxe, but only 4 and 5 get DeluxeCounts, and the answer is 2.
        var originals = RemasterManager.GetAlbumSongs(plan.Order.BaseAlbumID).Select(song => song.SongID).ToHashSet();
        foreach (var song in plan.Songs)
            Db.Execute("UPDATE Songs SET Album = 1, onDeluxe = 1, DeluxeTitle = ?, DeluxeCounts = ? WHERE SongID = ?", plan.Title, !originals.Contains(song.SongID), song.SongID);
        return plan.Songs.Count(song => !originals.Contains(song.SongID));
    }

    /// <summary>All of them came out before: advertising brings them no new listeners.</summary>
    internal static bool AreKnown(IReadOnlyCollection<int> songIDs) => songIDs.Count > 0
        && Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Songs WHERE SongID IN ({string.Join(", ", songIDs)}) AND {Market.HasNoCeilings})") == 0;

    /// <summary>Guests bring their audience to their own songs of a record; a single's projection has it already.</summary>
    private static void WriteCeilings(ReleasePlan plan)
    {
        // A single leaves this list empty, so that its songs all take the plain path with a pull
        // of 1 and guests aren't counted twice.
        var withGuests = plan.IsSingle ? [] : plan.Songs.Where(song => song.FeaturedArtists).ToList();
        // One song at a time, because the pull differs by song and by region.
        foreach (var song in withGuests)
            WriteCeilings(plan, [song], region => ReleaseForecast.GuestPull(song, region));
        WriteCeilings(plan, [.. plan.Songs.Except(withGuests)], _ => 1);
    }

    /// <summary>A song that came out before keeps the ceilings of its first release. One of the player's own gets a label on the day it comes out.</summary>
    private static void WriteCeilings(ReleasePlan plan, IReadOnlyList<Songs> songs, Func<string, float> pullIn)
    {
        // Columns and values are collected in pairs, and the values fill the placeholders in the
        // order of adding.
        var columns = new RowValues();
        columns.Add("isPendingRelease", true);
        columns.Add("ownsMasters", plan.Deal.OwnsMasters);
        foreach (var region in plan.Regions)
        {
            var pull = pullIn(region.Region);
            columns.Add("maxStreams" + region.Region, ReleaseForecast.StreamModifier(region.Projection.Streams, pull));
            columns.Add("hasStreaming" + region.Region, region.HasStreaming);
            columns.Add("maxRuveverivFree" + region.Region, 0);
            // Zip pairs by position and stops at the shorter list, so the projection must keep the
            // order of Market.Platforms. The plan's reduction applies to these ceilings, but not
            // to maxStreams above.
            foreach (var (platform, ceiling) in Market.Platforms.Zip(region.Projection.Platforms))
                columns.Add(platform.Ceiling(region.Region), ReleaseForecast.StreamModifier(ceiling, pull) * plan.ReduceFactor);
        }
        foreach (var (platform, modifier) in Market.Platforms.Zip(plan.StreamModifiers))
        {
            columns.Add(platform.Listed, plan.Order.Platforms.Contains(platform.Name));
            columns.Add(platform.Modifier, modifier);
        }

        // SQL works out the right-hand sides from the row as it was, so the CASE sees ownsMasters
        // before this update changes it. Songs that were the player's get 0; others keep their
        // company or take the deal's label. The label's id goes last because its placeholder
        // follows all the assignments.
        Db.Execute($"""
            UPDATE Songs SET {columns.Assignments}, RecordCompanyId = CASE WHEN ownsMasters = 1 THEN 0 ELSE COALESCE(RecordCompanyId, ?) END
            WHERE SongID IN ({string.Join(", ", songs.Select(song => song.SongID))}) AND {Market.HasNoCeilings}
            """, [.. columns.Values, plan.Deal.LabelID]);
    }

    /// <summary>Every edition of an album carries the id of its main disc, so that the charts count them together.</summary>
    private static int? GroupOfDeluxe(ReleasePlan plan)
    {
        if (plan.Type != RecordingSession.DeluxeAlbum)
            return null;
        // A missing base album doesn't stop the release; the deluxe edition just stays without a
        // group.
        if (plan.BaseAlbum is not { } album)
        {
            Log.Warn($"[PlayerActions] Could not find base album {plan.Order.BaseAlbumID} for deluxe '{plan.Title}'");
            return null;
        }
        // An album without a group becomes the head of its own: with id 40, both it and the deluxe
        // edition carry 40.
        Db.Execute("UPDATE Discs SET GroupDiscID = DiscID WHERE DiscID = ? AND (GroupDiscID IS NULL OR GroupDiscID = 0)", album.DiscID);
        Log.Info($"[PlayerActions] Deluxe ParentDiscID={album.DiscID} for chart aggregation");
        return album.DiscID;
    }

    /// <summary>
    /// Finds the original through its remaster link. A group of 0 counts as none: original 12 with
    /// group 0 gives 12, with group 7 it gives 7. Without a link the answer is null and no row
    /// changes.
    /// </summary>
    private static int? GroupOfRemaster(Discs prepared)
    {
        var group = Db.ExecuteScalar<int?>("""
            SELECT COALESCE(NULLIF(d.GroupDiscID, 0), d.DiscID) FROM Discs d JOIN SongRemasters sm ON sm.originalAlbumDiscId = d.DiscID
            WHERE sm.remasteredAlbumDiscId = ? LIMIT 1
            """, prepared.DiscID);
        if (group is not null)
            Db.Execute("UPDATE Discs SET GroupDiscID = ? WHERE DiscID = ?", group, group);
        return group;
    }

    /// <summary>
    /// Reads the disc back by its id, so the row must be written first.
    /// </summary>
    private static void SendToRadio(ReleasePlan plan, int discID)
    {
        var disc = Discs.Find(discID)!;
        foreach (var region in plan.Regions.Where(region => region.HasStreaming))
            Radio.SendToRadio(disc, plan.Songs[0].SongID, region.Region);
    }

    /// <summary>
    /// Writes the disc as pending, with Released false. OpenOnMarket later overwrites Released, Wks
    /// and the date columns.
    /// </summary>
    private static int WriteDisc(ReleasePlan plan, int? group, int bonusTracks)
    {
        var (week, year, _) = GameCalendar.DayOf(plan.Date);
        var disc = new RowValues();
        disc.Add("Title", plan.Title);
        disc.Add("Genre", plan.Genre);
        disc.Add("Quality", plan.Quality);
        disc.Add("WkRelease", plan.Week);
        disc.Add("Artist", GameManager.bandName);
        disc.Add("DiscFormat", plan.Format);
        disc.Add("Player", true);
        disc.Add("Wks", 1);
        disc.Add("Released", false);
        disc.Add("musicvideo", false);
        disc.Add("weekRelease", week);
        disc.Add("yearRelease", year);
        disc.Add("peakWeek", plan.PeakWeek);
        disc.Add("extraSales", 0);
        disc.Add("SinglefromAlbum", plan.Type == "Single from Album");
        disc.Add("SinglefromEP", plan.Type == "Single from EP");
        // A prepared remaster is flagged as deluxe too, whatever its type.
        disc.Add("isDeluxe", plan.Type == RecordingSession.DeluxeAlbum || plan.Prepared is not null);
        disc.Add("hasDeluxe", bonusTracks >= BonusTracks.Asked);
        disc.Add("Vers", DiscVersion);
        disc.Add("tracks", plan.Songs.Count);
        disc.Add("ContractID", plan.Deal.ContractID);
        disc.Add("isApproved", plan.Deal.IsApproved);
        disc.Add("RecordCompanyId", plan.Deal.LabelID);
        disc.Add("ownsMasters", plan.Deal.OwnsMasters);
        disc.Add("AlbumCampaignID", plan.Order.AlbumCampaignID);
        disc.Add("usesNewDateAPI", true);
        // The same text format as in Reception.DateToday, which replaces this value on the day of
        // release; change both together.
        disc.Add("ReleaseDateString", plan.Date.ToString("yyyy. MM. dd"));
        disc.Add("ReleaseDateUNIX", GameCalendar.ToSeconds(plan.Date));
        // Both columns take the same id, or null for a record that stands alone.
        disc.Add("ParentDiscID", group);
        disc.Add("GroupDiscID", group);
        foreach (var region in plan.Regions)
        {
            disc.Add("max" + region.Region, region.Projection.Sales * plan.ReduceFactor);
            disc.Add("Peak" + region.Region, region.PeakWeek);
            disc.Add("Review" + region.Region, region.Review);
            disc.Add("hasSales" + region.Region, region.HasSales);
        }
        disc.InsertInto(Db, "Discs");
        // Must directly follow the insert: another insert in between would change the id that
        // comes back.
        var discID = (int)Db.getLastInsertRowId();
        Log.Info("[PlayerActions] Last row (discs): " + discID);
        return discID;
    }

    private static void WriteTracks(ReleasePlan plan, int discID)
    {
        // The order of the plan's songs is the track order, numbered from 1.
        for (var i = 0; i < plan.Songs.Count; i++)
        {
            Db.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (?, ?, ?)", discID, plan.Songs[i].SongID, i + 1);
            // Reception.InheritTrack finds a single's song through this second table.
            Db.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, true)", discID, plan.Songs[i].SongID);
        }
        Log.Info($"[PlayerActions] === COMPLETE: Inserted {plan.Songs.Count} songs into SongsDiscs for DiscID {discID} ===");
    }
}
