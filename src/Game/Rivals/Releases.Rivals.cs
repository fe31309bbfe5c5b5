/*
 * Creates a finished rival release in one call. AddAIRelease picks a title, an act and a theme,
 * gathers or writes the songs, stores the disc and then links the songs to it. Singles get a video
 * too, and a radio row if the draft has a label. Titles and themes are read from Catalogue, while
 * the new rows go into Career; each new id is read straight after its insert, before another
 * insert can replace it.
 */
namespace KEL;

/// <summary>The rivals' Fridays: new singles and albums that are out at once.</summary>
public static partial class Releases
{
    /// <param name="preferPostAlbumSingle">An act with a recent album goes first, with one of its tracks.</param>
    /// <returns>The disc's id, or 0 when nothing came out.</returns>
    public static int AddAIRelease(string DiscFormat, bool preferPostAlbumSingle = false)
    {
        var title = Catalogue.ExecuteScalar<string>(DiscFormat == "Single" ? "SELECT Title FROM NewSingles ORDER BY RANDOM() LIMIT 1" : "SELECT Title FROM NewAlbums ORDER BY RANDOM() LIMIT 1");
        if (title is null || SelectRivalArtist(DiscFormat, preferPostAlbumSingle) is not { } artist) return 0;
        if (DrawTheme() is not { } theme)
        {
            Log.Warn("Alarmed theme not found");
            return 0;
        }
        var draft = new RivalDraft(artist, DiscFormat, RivalDraft.RollQuality(artist));
        // The songs must come before the disc: RivalSingle can replace the title when it reuses an
        // album track, and RivalTracks sets draft.Quality to the average of its tracks.
        var songs = draft.IsSingle ? [RivalSingle(draft, artist, theme, ref title)] : RivalTracks(draft, title, theme);

        draft.Disc(title, GameManager.weekTotal, GameManager.week, GameManager.year, released: true).InsertInto(Career, "Discs");
        var disc = (int)Career.getLastInsertRowId();
        // Marking waits until the disc is stored, so an act that got no theme keeps its turn.
        MarkNPCReleaseArtistSelected(artist, DiscFormat);
        foreach (var song in songs) Career.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, false)", disc, song);
        FeedReports.TellOfRival(artist, title, DiscFormat, draft.Genre.genre);
        if (!draft.IsSingle) return disc;
        InheritTrack(disc);
        AddRivalVideo(draft, disc);
        if (draft.Label != null) AddToRadio(disc, songs[0]);
        return disc;
    }

    private static int RivalSingle(RivalDraft draft, NPCReleaseArtistCandidate artist, SongTheme theme, ref string title)
    {
        // For a reused album track only the id is returned: no new song row is inserted and
        // nothing goes to the album queue.
        if (TryUseRecentNPCAlbumTrackAsSingle(artist, ref title) is { } track) return track;
        var song = RivalSong(draft, title, theme, draft.Quality);
        song.Add("Single", 1);
        song.InsertInto(Career, "Songs");
        var id = (int)Career.getLastInsertRowId();
        MaybeQueueNPCSingleForAlbumCampaign(artist, title, id);
        return id;
    }

    /// <summary>Eight to twelve tracks; every fourth one opens a new theme.</summary>
    private static List<int> RivalTracks(RivalDraft draft, string albumTitle, SongTheme theme)
    {
        var songs = new List<int>();
        var total = 0;
        // Rand.Int leaves out its upper bound, so 12 is the most. Fewer titles in the table give a
        // shorter album.
        var titles = Catalogue.Query<string>("SELECT Title FROM NewSingles ORDER BY RANDOM() LIMIT ?", Rand.Int(8, 13));
        for (var i = 0; i < titles.Count; i++)
        {
            // Tracks 5 and 9 (i = 4 and 8) switch themes; if none can be drawn, the current one
            // goes on.
            if (i > 0 && i % 4 == 0) theme = DrawTheme() ?? theme;
            var quality = RivalDraft.RollQuality(draft.Act);
            total += quality;
            draft.DrawReviews(quality);
            var song = RivalSong(draft, titles[i], theme, quality);
            song.Add("Album", 1);
            song.Add("AlbumTitle", albumTitle);
            song.InsertInto(Career, "Songs");
            songs.Add((int)Career.getLastInsertRowId());
        }
        // Whole-number average: qualities 70, 75 and 76 sum to 221 and give 73. Without tracks the
        // check avoids a division by zero and the draft keeps the quality it had.
        if (songs.Count > 0) draft.Quality = total / songs.Count;
        return songs;
    }

    /// <summary>
    /// Returns the row without inserting it, so that callers can first add the columns that mark it
    /// as a single or an album track.
    /// </summary>
    internal static RowValues RivalSong(RivalDraft draft, string title, SongTheme theme, float quality)
    {
        var song = new RowValues();
        song.Add("Band", draft.Act.name);
        song.Add("Player", 0);
        song.Add("Song", title);
        song.Add("Genre", draft.Genre.genre);
        song.Add("RecordedQuality", quality);
        song.Add("Weeks", 0);
        song.Add("WeeksModifier", 1);
        song.Add("Released", 1);
        song.Add("Subject", theme.Subject);
        song.Add("ThemeID", theme.Id);
        song.Add("ThemeRating", theme.Rating);
        draft.AddMarket(song);
        return song;
    }

    internal sealed record SongTheme(int Id, string Subject, int Rating);

    internal static SongTheme? DrawTheme()
    {
        var id = Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes WHERE ThemeID > 0 ORDER BY RANDOM() LIMIT 1");
        // The query takes only ids above 0, so 0 means that it found no theme.
        if (id == 0) return null;
        var subject = Catalogue.ExecuteScalar<string>("SELECT Subject FROM Subjects s JOIN SubjectsThemes t ON t.SubjectID = s.SubjectID WHERE t.ThemeID = ? ORDER BY RANDOM() LIMIT 1", id);
        var rating = subject is null ? 0 : Career.ExecuteScalar<int>("SELECT ThemeRating FROM ThemeTrends WHERE ThemeID = ? LIMIT 1", id);
        // A theme without a subject skips the trend lookup and, like one with no positive rating,
        // gets 77.
        return new SongTheme(id, subject ?? "", rating > 0 ? rating : 77);
    }

    private static void AddRivalVideo(RivalDraft draft, int disc)
    {
        // Rand.Int stops at 11 here, so one video in eleven uses the rareViews column.
        var reach = Rand.Int(1, 12) == 9 ? "rareViews" : "normalViews";
        var world = Catalogue.ExecuteScalar<double>($"SELECT SUM({reach}) * AVG(economy) FROM locations");
        // Dividing by 9 gives the average over the regions and by 100 a share of one: averages of
        // 50 and 40 become 0.5 and 0.4, so MaxViews is a fifth of world.
        var popularity = Regions.Codes.Sum(draft.Genre.PopIn) / 9 / 100.0;
        var streams = Regions.Codes.Sum(draft.Genre.StreamsIn) / 9 / 100.0;
        var theme = Catalogue.ExecuteScalar<int>("SELECT recId FROM mvthemes ORDER BY RANDOM() LIMIT 1");
        Career.Execute("INSERT INTO musicvideos (DiscId, Quality, MaxViews, Released, themeID) VALUES (?, ?, ?, 1, ?)",
            disc, RivalDraft.RollQuality(draft.Act), world * popularity * streams, theme);
    }

    /// <summary>A label brings its singles onto every playlist.</summary>
    private static void AddToRadio(int disc, int song)
    {
        var today = StoredDate.Today;
        var row = new RowValues();
        row.Add("DiscID", disc);
        row.Add("SongID", song);
        row.Add("isPlayer", 0);
        // All regions share one row, each with three columns of its own whose names end in the
        // region's code.
        foreach (var region in Regions.Codes)
        {
            row.Add("CurrentRotationLevel_DIvavEdazu" + region, 0);
            row.Add("DateAddedDIvavEdazu" + region, today);
            row.Add("isPlaylistedOnDIvavEdazu" + region, 1);
        }
        row.InsertInto(Career, "DiscsRadio");
    }
}
