/*
 * Brings out one rival release per call to Add and writes it through Db. Add picks an act, a title
 * and a theme, then a RivalDraft settles what the release has in common. Songs are inserted first,
 * the disc second and the links between them last, since a link needs both ids. The draft changes
 * on the way: the tracks of an album redraw its reviews and set its quality, so the disc's row
 * must be built after them. Only a single goes on to get a video and, if its act has a label, a
 * place on the radio.
 */
namespace KEL;

/// <summary>The rivals' Fridays: new singles and albums that are out at once.</summary>
public static class RivalReleases
{
    /// <param name="preferPostAlbumSingle">An act with a recent album goes first, with one of its tracks.</param>
    /// <returns>The disc's id, or 0 when nothing came out.</returns>
    public static int Add(string DiscFormat, bool preferPostAlbumSingle = false)
    {
        if (Releases.SelectRivalArtist(DiscFormat, preferPostAlbumSingle) is not { } artist)
            return 0;
        var title = DiscFormat == "Single" ? Titles.ForSong(artist.name) : Titles.ForRecord(artist.name);
        if (DrawTheme() is not { } theme)
        {
            Log.Warn("Alarmed theme not found");
            return 0;
        }
        var draft = new RivalDraft(artist, DiscFormat, RivalDraft.RollQuality(artist));
        // Both branches leave something for the disc's row below: a single may swap the title for
        // that of an album track, and an album's tracks set the draft's quality.
        var songs = draft.IsSingle ? [RivalSingle(draft, artist, theme, ref title)] : RivalTracks(draft, title, theme);

        draft.Disc(title, GameManager.weekTotal, GameManager.week, GameManager.year, released: true).InsertInto(Db, "Discs");
        // Read before anything else is inserted, because the last row id belongs to the latest
        // insert, and the links below are rows of their own.
        var disc = (int)Db.getLastInsertRowId();
        Releases.MarkNPCReleaseArtistSelected(artist, DiscFormat);
        foreach (var song in songs)
            Db.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, false)", disc, song);
        FeedReports.TellOfRival(artist, title, DiscFormat, draft.Genre.genre);
        if (!draft.IsSingle)
            return disc;
        Reception.InheritTrack(disc);
        AddVideo(draft, disc);
        // A single has exactly one song, new or reused, so the first is the one to play.
        if (draft.Label != null)
            AddToRadio(disc, songs[0]);
        return disc;
    }

    /// <summary>
    /// The title is passed by reference because a reused album track brings its own, which the disc
    /// and the feed must then show.
    /// </summary>
    private static int RivalSingle(RivalDraft draft, NPCReleaseArtistCandidate artist, SongTheme theme, ref string title)
    {
        if (Releases.TryUseRecentNPCAlbumTrackAsSingle(artist, ref title) is { } track)
            return track;
        // Reached only when no album track was reused; the reused one has its row already and
        // needs no second.
        var id = AddSong(draft, title, theme, draft.Quality);
        Releases.MaybeQueueNPCSingleForAlbumCampaign(artist, title, id);
        return id;
    }

    /// <summary>Eight to twelve tracks; every fourth one opens a new theme.</summary>
    private static List<int> RivalTracks(RivalDraft draft, string albumTitle, SongTheme theme)
    {
        var songs = new List<int>();
        var total = 0;
        var titles = Titles.ForSongs(draft.Act.name, Rand.Int(8, 13));
        for (var i = 0; i < titles.Count; i++)
        {
            // With twelve tracks, the fifth and the ninth draw anew and the first four keep the
            // theme passed in. If no theme can be drawn, the previous one goes on.
            if (i > 0 && i % 4 == 0)
                theme = DrawTheme() ?? theme;
            var quality = RivalDraft.RollQuality(draft.Act);
            total += quality;
            // Must come before AddSong, which hands the draft's AddMarket to the song and so
            // writes the reviews as they stand then.
            draft.DrawReviews(quality);
            songs.Add(AddSong(draft, titles[i], theme, quality, albumTitle));
        }
        // The disc is as good as its average track, without the fraction: 400 over 9 tracks gives
        // 44. Without titles nothing is divided, and the quality rolled for the draft stays.
        if (songs.Count > 0)
            draft.Quality = total / songs.Count;
        return songs;
    }

    /// <summary>In seconds; the longest are twice as long.</summary>
    private const int ShortestSong = 130;

    /// <summary>A song that is out at once.</summary>
    /// <param name="album">None for a single.</param>
    internal static int AddSong(RivalDraft draft, string title, SongTheme theme, float quality, string? album = null) => new NewSong
    {
        Band = draft.Act.name, Player = false, Song = title, Genre = draft.Genre.genre, Subject = theme.Subject, ThemeID = theme.Id,
        ThemeRating = theme.Rating, RecordedQuality = quality, SongLength = ShortestSong + title.Sum(letter => letter) % ShortestSong,
        Single = album is null, Album = album is not null, AlbumTitle = album, Released = true, Weeks = 0, WeeksModifier = 1, Market = draft.AddMarket,
    }.Add();

    internal sealed record SongTheme(int Id, string Subject, int Rating);

    /// <summary>
    /// Draws a random theme of the catalogue and then a random subject that belongs to it; null
    /// means that there is no theme at all.
    /// </summary>
    internal static SongTheme? DrawTheme()
    {
        // The query leaves out ids below 1, so that 0 can only mean that no row was found.
        var id = Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes WHERE ThemeID > 0 ORDER BY RANDOM() LIMIT 1");
        if (id == 0)
            return null;
        var subject = Catalogue.ExecuteScalar<string>(
            "SELECT Subject FROM Subjects s JOIN SubjectsThemes t ON t.SubjectID = s.SubjectID WHERE t.ThemeID = ? ORDER BY RANDOM() LIMIT 1", id);
        // The trend is looked up only for a theme with a subject. Without a subject, or with a
        // stored rating of 0 or less, the rating becomes 77; a stored 12 stays 12.
        var rating = subject is null ? 0 : Db.ExecuteScalar<int>("SELECT ThemeRating FROM ThemeTrends WHERE ThemeID = ? LIMIT 1", id);
        return new SongTheme(id, subject ?? "", rating > 0 ? rating : 77);
    }

    private static void AddVideo(RivalDraft draft, int disc)
    {
        // Rand.Int leaves out its upper end, so one video in eleven is measured by rareViews. A
        // column can't be a query parameter, which is why the name is put into the text.
        var reach = Rand.Int(1, 12) == 9 ? "rareViews" : "normalViews";
        var world = Catalogue.ExecuteScalar<double>($"SELECT SUM({reach}) * AVG(economy) FROM locations");
        // Turns the sum over the regions into a factor: 450 gives 0.5. With 0.4 for the streams,
        // the video can reach a fifth of the world's views.
        var popularity = Regions.Codes.Sum(draft.Genre.PopIn) / 9 / 100.0;
        var streams = Regions.Codes.Sum(draft.Genre.StreamsIn) / 9 / 100.0;
        var theme = Catalogue.ExecuteScalar<int>("SELECT recId FROM mvthemes ORDER BY RANDOM() LIMIT 1");
        Db.Execute("INSERT INTO musicvideos (DiscId, Quality, MaxViews, Released, themeID) VALUES (?, ?, ?, 1, ?)",
            disc, RivalDraft.RollQuality(draft.Act), world * popularity * streams, theme);
    }

    /// <summary>A label brings its singles onto every playlist.</summary>
    public static void AddToRadio(int disc, int song)
    {
        var today = StoredDate.Today;
        var row = new RowValues();
        row.Add("DiscID", disc);
        row.Add("SongID", song);
        row.Add("isPlayer", 0);
        // One row covers the world with three columns for each region, so the column names here
        // depend on the region codes.
        foreach (var region in Regions.Codes)
        {
            row.Add("CurrentRotationLevel_DIvavEdazu" + region, 0);
            row.Add("DateAddedDIvavEdazu" + region, today);
            row.Add("isPlaylistedOnDIvavEdazu" + region, 1);
        }
        row.InsertInto(Db, "DiscsRadio");
    }
}
