/*
 * Turns one song into a planned disc of a rival act. Release checks the act, has ResolveSong make
 * sure that the act owns a row of the song, then writes the disc, its links to the song and the
 * streams it starts with. ReleaseForClient sits in front of it for songs made on request and
 * chooses by release type between queueing for an album and a single. The song's id travels by
 * reference, since a copy gets a new one, and later steps must use that.
 */
namespace KEL;

/// <summary>One given song as a coming release of one given rival.</summary>
public static class GivenSong
{
    /// <param name="SongID">Becomes another one when the song had to be copied for the act.</param>
    /// <returns>The disc's id, or 0 when nothing was scheduled.</returns>
    public static int Release(string Band, string DiscFormat, string TitleName, float recordQuality, ref long SongID, bool playerAppearsOn)
    {
        if (Band == GameManager.bandName)
        {
            Log.Info("Cant be release from your band");
            return 0;
        }
        if (Bands.Find(Band) is not { } act)
        {
            Log.Warn("[AddAISpecificIRelease] Band not found: " + Band);
            return 0;
        }
        // From here on SongID is a row of the act's own in Songs, perhaps a fresh copy, so the
        // updates below don't touch another act's song.
        if (!ResolveSong(act, DiscFormat, ref SongID))
            return 0;
        // The song now belongs to the act, yet the result is 0, because no disc was made.
        if (RivalActs.IsOfOwnLabel(act))
        {
            // It waits among the act's songs until the label puts it out.
            Db.Execute("UPDATE Songs SET Single = 0, isPendingRelease = 0 WHERE SongID = ?", SongID);
            return 0;
        }

        var draft = new RivalDraft(act, DiscFormat, recordQuality, isPlanned: true);
        var song = new RowValues();
        draft.AddMarket(song);
        // The values are bound in the order of the assignments, with the id last. A theme rating
        // that is already there is kept; only a missing one becomes 77.
        Db.Execute($"UPDATE Songs SET {song.Assignments}, ThemeRating = COALESCE(ThemeRating, 77) WHERE SongID = ?", [.. song.Values, SongID]);

        var weeksToAdd = Rand.Int(1, 4);
        // The week goes to a date and back, so that a sum beyond the year's last week comes out as
        // a week of the next year. The running weekTotal needs no such turn.
        var (week, year, _) = GameCalendar.DayOf(GameCalendar.DateOf(GameManager.week + weeksToAdd, GameManager.year, 5));
        var disc = draft.Disc(TitleName, GameManager.weekTotal + weeksToAdd, week, year, released: false);
        disc.Add("PlayerAppearsOn", playerAppearsOn);
        disc.InsertInto(Db, "Discs");
        // Read before the link rows go in, as each insert changes the last row id.
        var id = (int)Db.getLastInsertRowId();
        Db.Execute("INSERT INTO songsdiscs (DiscID, SongID) VALUES (?, ?)", id, SongID);
        Db.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, false)", id, SongID);
        // Sums over songsdiscsNPCs, so the link above has to exist first; without it the disc
        // would start at zero.
        CarryStreams(id);
        Log.Info($"[AddAISpecificIRelease] Release complete - Band: {Band}, Disc: {id}, Song: {SongID}, Title: {TitleName}, Format: {DiscFormat}");
        return id;
    }

    /// <summary>How a song that the player wrote or produced for an act comes out.</summary>
    /// <returns>The disc's id, or 0 when there is none yet.</returns>
    public static int ReleaseForClient(string bandName, string? releaseType, string titleName, float recordQuality, long songId, string? albumTitle)
    {
        // Case and outer spaces don't count: " Lead_Single " is taken as lead_single.
        switch (releaseType?.Trim().ToLowerInvariant())
        {
            case null or "" or "demo":
                return 0;
            case "album_track":
                var album = string.IsNullOrEmpty(albumTitle) ? Releases.UntitledAlbum : albumTitle;
                // Only marks the song as pending and queues it for the album; no disc exists yet,
                // hence the 0.
                Db.Execute("UPDATE Songs SET Album = 1, Single = 0, AlbumTitle = ?, isPendingRelease = 1 WHERE SongID = ?", album, songId);
                Releases.QueueForAlbum(songId, bandName, album, "album_track", "work_request");
                Log.Info($"[Releases] Enqueued album track '{titleName}' for {bandName} album '{album}'.");
                return 0;
            case "single":
                return Release(bandName, "Single", titleName, recordQuality, ref songId, playerAppearsOn: false);
            case "lead_single":
                var disc = Release(bandName, "Single", titleName, recordQuality, ref songId, playerAppearsOn: false);
                // Uses the id that Release may have replaced, so the hype lands on the act's own
                // copy. It only ever rises: 0.8 becomes 1.1, while 1.5 stays.
                Db.Execute("UPDATE Songs SET Hype = MAX(COALESCE(Hype, 0), 1.1) WHERE SongID = ?", songId);
                return disc;
            default:
                Log.Warn("[Releases] Unknown work request release type: " + releaseType);
                return 0;
        }
    }

    /// <summary>A disc starts with what its songs were streamed before it.</summary>
    public static void CarryStreams(long disc) => Db.Execute($"""
        UPDATE Discs SET {Market.Each(r => $"TotalStreams{r} = sums.{r}")}
        FROM (SELECT {Market.Each(r => $"COALESCE(SUM(s.TotalStreams{r}), 0) AS {r}")} FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = ?1) sums
        WHERE DiscID = ?1
        """, disc);

    /// <summary>The act's own row of the song, copied from another act's or from the market.</summary>
    private static bool ResolveSong(Bands act, string format, ref long songId)
    {
        // Songs is looked at before the market, so an id that exists in both means the row in
        // Songs.
        var existing = Db.QueryFirstRecord<Songs>("SELECT SongID, Band FROM Songs WHERE SongID = ?", songId);
        // The act has the song already; no copy is made and the id stays.
        if (existing?.Band == act.name)
            return true;
        if (existing is null && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SongsMarketplace WHERE SongID = ?", songId) == 0)
        {
            Log.Warn($"[AddAISpecificIRelease] SongID {songId} not found in Songs or SongsMarketplace tables");
            return false;
        }
        // The caller's id changes here. No row in Songs means that the song was found on the
        // market, and the copy is read from there.
        songId = CopySongFor(act.name, songId, isOnMarket: existing is null, format == "Single");
        return true;
    }

    /// <param name="isOnMarket">The id is one of the market's, which has numbers of its own.</param>
    internal static long CopySongFor(string act, long songId, bool isOnMarket, bool isSingle)
    {
        // The two tables differ: the market calls the name Title and keeps its theme as a word, so
        // the theme's number is looked up first and put into the SQL as a literal. From Songs both
        // are plain columns.
        var (source, title, theme) = isOnMarket ? ("SongsMarketplace", "Title", ThemeOfListing(songId).ToString()) : ("Songs", "Song", "ThemeID");
        return new NewSong
        {
            Band = act, Player = false, ThemeRating = 77, PlayerWritten = false,
            PlayerProduced = false, Single = isSingle, Released = false, Weeks = 0, WeeksModifier = 1,
        }.AddLike(source, songId, ("Song", title), ("Genre", "COALESCE(Genre, '')"), ("Subject", "COALESCE(Subject, '')"),
            ("ThemeID", theme), ("Energy", "Energy"), ("SongLength", "SongLength"), ("WrittenQuality", "WrittenQuality"),
            ("RecordedQuality", "CASE WHEN COALESCE(RecordedQuality, 0) < 1 THEN WrittenQuality ELSE RecordedQuality END"),
            ("Lyrics", "Lyrics"), ("Melody", "Melody"), ("SongwriterName", "COALESCE(SongwriterName, '')"), ("ProducerName", "COALESCE(ProducerName, '')"));
    }

    private static int ThemeOfListing(long songId)
    {
        var name = Db.ExecuteScalar<string>("SELECT Theme FROM SongsMarketplace WHERE SongID = ?", songId);
        // A result below 1 is raised to 1, so the copy gets a theme id of at least 1.
        return Math.Max(Theme.IdOf(name), 1);
    }
}
