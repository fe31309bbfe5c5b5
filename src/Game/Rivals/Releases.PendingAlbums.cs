/*
 * Turns queued tracks into finished rival albums. ProcessPendingNPCAlbums groups the queue by band
 * and title, keeps one PendingNPCDiscsQueue row per group, and calls ReleaseNPCAlbum once a group
 * is full or has waited too long. That method fills missing tracks with new songs, opens the
 * queued ones, writes the disc with its links, and marks both queues 'processed'. One RivalDraft
 * is passed through these steps and changed on the way, so their order counts.
 */
namespace KEL;

/// <summary>Albums that rivals fill track by track; they come out when they are full or have waited long enough.</summary>
public static partial class Releases
{
    private const int MostWeeksWaiting = 7;

    /// <summary>
    /// One queued album, filled by column name from the grouped query.
    /// </summary>
    private sealed class PendingNPCAlbumGroup
    {
        public string Band { get; set; } = "";
        public string AlbumTitle { get; set; } = "";
        public int TrackCount { get; set; }
    }

    public static void ProcessPendingNPCAlbums()
    {
        foreach (var album in Db.Query<PendingNPCAlbumGroup>(
            "SELECT Band, AlbumTitle, COUNT(*) AS TrackCount FROM PendingNPCSongsQueue WHERE Status = 'queued' GROUP BY Band, AlbumTitle"))
        {
            // Drawn on each run, so the same group can meet a different target next time.
            var target = DetermineTargetTrackCount(album.TrackCount);
            // Follows the target, not the tracks at hand: 8 makes an album, 7 an EP.
            var format = target > 7 ? "Album" : "EP";
            var row = Db.QueryFirstRecord<PendingNPCDiscsQueue>(
                "SELECT * FROM PendingNPCDiscsQueue WHERE Band = ? AND AlbumTitle = ? AND Status = 'queued' LIMIT 1", album.Band, album.AlbumTitle);
            if (row is null)
            {
                Db.Execute("INSERT INTO PendingNPCDiscsQueue (Band, AlbumTitle, DiscFormat, TargetTrackCount, CurrentTrackCount, Status, QueuedDay, QueuedWeek, QueuedYear) VALUES (?, ?, ?, ?, ?, 'queued', ?, ?, ?)",
                    album.Band, album.AlbumTitle, format, target, album.TrackCount, GameManager.day, GameManager.week, GameManager.year);
                // A group seen for the first time is only recorded; it can come out on a later run
                // at the earliest.
                continue;
            }
            Db.Execute("UPDATE PendingNPCDiscsQueue SET CurrentTrackCount = ?, DiscFormat = ? WHERE Id = ?", album.TrackCount, format, row.Id);
            // Today's day is used for the queued date too, so only the weeks between them count.
            var waited = (GameCalendar.Today - GameCalendar.DateOf(row.QueuedWeek, row.QueuedYear, GameManager.day)).Days / 7;
            // Strictly more than 7, so the eighth week is the first to force a release.
            if (album.TrackCount >= target || waited > MostWeeksWaiting)
                ReleaseNPCAlbum(album.Band, album.AlbumTitle, format, target);
        }
    }

    /// <summary>
    /// Below 6 tracks the target is at least 6, so such a group is never full and comes out only by
    /// waiting. From 6 to 9 the draw starts at the present count: 8 tracks never get a target under
    /// 8.
    /// </summary>
    public static int DetermineTargetTrackCount(int currentCount) => currentCount switch
    {
        >= 10 => Rand.Int(10, 13),
        >= 6 => Rand.Int(currentCount, 13),
        _ => Rand.Int(6, 9)
    };

    private static void ReleaseNPCAlbum(string band, string albumTitle, string format, int target)
    {
        // Leaves both queues untouched, so the group comes up again on the next run.
        if (Bands.Find(band) is not { } act)
        {
            Log.Warn("[ReleaseNPCAlbum] Band not found: " + band);
            return;
        }
        // From here title names the finished record, while albumTitle remains the key of the queue
        // rows.
        var title = ResolveNPCAlbumTitle(band, albumTitle);
        // Oldest first, and no more than the target.
        var queued = Db.Query<int>("SELECT SongId FROM PendingNPCSongsQueue WHERE Band = ? AND AlbumTitle = ? AND Status = 'queued' ORDER BY QueuedYear, QueuedWeek, QueuedDay LIMIT ?", band, albumTitle, target);
        var songs = Db.Query<Songs>($"SELECT SongID, RecordedQuality, Player, Released FROM Songs WHERE SongID IN ({string.Join(",", queued)})");
        // One quality for each track short of the target: 4 songs for a target of 6 give two.
        // ToList fixes the rolls; otherwise the average below and the new songs would each roll
        // their own.
        var missing = Enumerable.Range(0, Math.Max(target - songs.Count, 0)).Select(_ => (float)RivalDraft.RollQuality(act)).ToList();
        var draft = new RivalDraft(act, format, songs.Select(song => song.RecordedQuality).Concat(missing).Average(), isPlanned: true);
        var ids = songs.Select(song => (song.SongID, song.Player)).ToList();
        // New songs are written here, as AddRange runs through the list, and none of them is the
        // player's.
        ids.AddRange(missing.Select(quality => (NewAlbumTrack(draft, quality, title), false)));
        OpenQueuedTracks(draft, songs);
        // The track steps above drew reviews on this same draft, so they are drawn again for the
        // record's own quality before the disc is built.
        draft.DrawReviews(draft.Quality);

        var disc = draft.Disc(title, GameManager.weekTotal, GameManager.week, GameManager.year, released: true);
        disc.Add("PlayerAppearsOn", ids.Any(song => song.Player));
        disc.InsertInto(Db, "Discs");
        // Has to follow the insert directly; the link rows below would change the last id.
        var discId = Db.getLastInsertRowId();
        foreach (var (id, isPlayer) in ids)
        {
            Db.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, ?)", discId, id, isPlayer);
            Db.Execute("UPDATE Songs SET Album = 1, AlbumTitle = ? WHERE SongID = ?", title, id);
        }
        GivenSong.CarryStreams(discId);
        // Matches the queued title, not the resolved one. Rows that are no longer 'queued' drop
        // out of the next run's grouping.
        Db.Execute("UPDATE PendingNPCSongsQueue SET Status = 'processed', ProcessedDay = ?, ProcessedWeek = ?, ProcessedYear = ? WHERE Band = ? AND AlbumTitle = ? AND Status = 'queued'",
            GameManager.day, GameManager.week, GameManager.year, band, albumTitle);
        Db.Execute("UPDATE PendingNPCDiscsQueue SET AlbumTitle = ?, Status = 'processed', ProcessedDay = ?, ProcessedWeek = ?, ProcessedYear = ?, ReleaseDay = ?, ReleaseWeek = ?, ReleaseYear = ? WHERE Band = ? AND AlbumTitle = ? AND Status = 'queued'",
            title, GameManager.day, GameManager.week, GameManager.year, GameManager.day, GameManager.week, GameManager.year, band, albumTitle);
        Log.Info($"[ReleaseNPCAlbum] Successfully released {format} '{title}' for {band}");
    }

    private static int NewAlbumTrack(RivalDraft draft, float quality, string albumTitle)
    {
        // Reviews are drawn for this track's quality before AddSong takes the draft.
        draft.DrawReviews(quality);
        return RivalReleases.AddSong(draft, Titles.ForSong(draft.Act.name),
            RivalReleases.DrawTheme() ?? new RivalReleases.SongTheme(1, "Life", 77), quality, albumTitle);
    }

    /// <summary>Tracks that were no single start to stream with the album.</summary>
    private static void OpenQueuedTracks(RivalDraft draft, List<Songs> songs)
    {
        foreach (var song in songs)
        {
            var row = new RowValues();
            // Set for each song, released or not, so the assignments are never empty before the
            // comma in the update.
            row.Add("isPendingRelease", 0);
            // A song already out as a single keeps its weeks and market figures.
            if (!song.Released)
            {
                row.Add("Released", 1);
                row.Add("Weeks", 0);
                row.Add("WeeksModifier", 1);
                draft.DrawReviews(song.RecordedQuality);
                draft.AddMarket(row);
            }
            // A theme rating already there is kept; 77 fills only a null. The song's id goes last,
            // to match the final placeholder.
            Db.Execute($"UPDATE Songs SET {row.Assignments}, ThemeRating = COALESCE(ThemeRating, 77) WHERE SongID = ?", [.. row.Values, song.SongID]);
        }
    }

    private static string ResolveNPCAlbumTitle(string band, string albumTitle)
    {
        // A blank title or the placeholder, in any case, is replaced by a new one.
        if (!string.IsNullOrWhiteSpace(albumTitle) && !albumTitle.Equals(UntitledAlbum, StringComparison.OrdinalIgnoreCase))
            return albumTitle;
        return Titles.ForRecord(band);
    }
}
