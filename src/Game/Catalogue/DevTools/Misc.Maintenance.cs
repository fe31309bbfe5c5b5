/*
 * Runs bulk passes over the save's world on demand: they move the market on by a week, add
 * releases, covers, artists and labels, and mend links that are kept by name. Db holds the career,
 * while Shipped supplies ready rows and is itself written to by the cover and act imports.
 * NPC_Releases_Update prepares themes, videos and platform limits and then ends in
 * NPC_Sales_Update, so calling both moves the market on twice. FixMissingArtists and
 * FixMissingArtists3 start from the same list of bands, and genArtistModels leaves the loop over
 * its artists to MakeLooks.
 */
using System.Diagnostics;

namespace KEL;

/// <summary>Repairs and refreshes of a whole world, for developers.</summary>
public static partial class Misc
{
    /// <summary>
    /// Set before the first await of UpdateAlbumCovers and cleared in its finally, so a call that
    /// comes while another waits for the picture service returns at once.
    /// </summary>
    private static bool isUpdatingAlbumCovers;

    /// <summary>Themes, videos, reach, playlists and a week of sales for everything that the rivals have out.</summary>
    public static void NPC_Releases_Update()
    {
        ThemesManager.OnStartGame();
        NewGameSetup.AddSubjects();
        NewGameSetup.AddSubjectThemeLinks();
        NewGameSetup.UpdateThemesForExistingSongs();
        // Marks the rivals' videos as released, which has to come before NPC_Sales_Update, because
        // the week is added only to videos with Released = true.
        updateNPCMusicVideos();
        generateMaxSizeForStreamingPlatforms();
        PlaylistManager.UpdatePlaylists(true, null);
        NPC_Sales_Update();
    }

    /// <summary>The rivals' part of a week on the market, with the seconds that each piece took.</summary>
    public static void NPC_Sales_Update()
    {
        // Shared by the two local functions below; it stands still until Time restarts it for the
        // first step.
        var watch = new Stopwatch();
        Db.InTransaction(() =>
        {
            Time("Stream Sales", Releases.calculateNonPlayerStreamsv2);
            Time("Video Views", () =>
            {
                // The week is added before the views are worked out, so a video released just now
                // enters the calculation with its week already counted.
                Db.Execute("UPDATE musicvideos SET Wks = Wks + 1 WHERE Released = true");
                Releases.calculateViewsv2(true);
                Releases.calculateViewsv2(false);
            });
            Time("AddWeek", () =>
            {
                // Discs grow a week older before the streaming charts are made, and the chart
                // steps run in the order in which Steps gives them.
                Releases.AddWeektoDiscs();
                foreach (var (_, work) in StreamingCharts.Steps())
                    work();
            });
            Time("CalculateSalesv4", Releases.CalculateSalesv4);
            Time("Charts2", Releases.CalculateAlbumCharts120);
            Time("Charts2b", Releases.CalculateSingleCharts120);
            // Restarted as the last act inside the transaction, so that the "Commit" figure covers
            // only the time from the end of the work until InTransaction returns.
            watch.Restart();
        });
        Tell("Commit");

        // Each step starts the watch from zero, so the logged seconds are those of that step and
        // not a running total.
        void Time(string what, Action work)
        {
            watch.Restart();
            work();
            Tell(what);
        }

        void Tell(string what) => Log.Info($"timecheck ({what}): {watch.Elapsed.TotalSeconds}");
    }

    /// <summary>One more week for every disc and video, and the charts of it.</summary>
    public static void getCharts()
    {
        // Ageing and charts share one transaction, and ageing comes first so that the charts are
        // drawn for the new week.
        Db.InTransaction(() =>
        {
            Releases.AddWeektoDiscs();
            // There is no condition on Released here, unlike in NPC_Sales_Update: videos that are
            // not out yet grow older as well.
            Db.Execute("UPDATE musicvideos SET Wks = Wks + 1");
            foreach (var (_, work) in StreamingCharts.Steps().Concat(MarketPass.ChartsBySales()))
                work();
            Releases.calculateMusicVideoCharts();
        });
        Log.Info("Complete");
    }

    /// <summary>151 singles and as many albums of the rivals.</summary>
    public static void genDiscs()
    {
        // The number holds for each format, so one call asks AddAIRelease for 302 releases, the
        // 151 singles before the albums.
        const int each = 151;
        Db.InTransaction(() =>
        {
            foreach (var format in (string[])["Single", "Album"])
            {
                for (var i = 0; i < each; i++)
                    Releases.AddAIRelease(format);
            }
        });
        Log.Info("Complete");
    }

    /// <summary>Brings names of covers that the picture service has got since into the catalogue, where they last until the next start.</summary>
    public static async void UpdateAlbumCovers()
    {
        if (isUpdatingAlbumCovers)
        {
            Log.Info("[UpdateAlbumCovers] Update already in progress.");
            return;
        }
        isUpdatingAlbumCovers = true;
        try
        {
            var found = await FindCovers();
            // FindCovers turns a failure into an empty list, so an unreachable service and an
            // empty answer both end here with nothing written.
            if (found.Count == 0)
            {
                Log.Warn("[UpdateAlbumCovers] No covers were found. The remote images must be built first.");
                return;
            }
            // Ignores case, so a name that differs from a known one only in capitals counts as
            // known.
            var known = Shipped.Query<string>("SELECT name FROM albumcovers").ToHashSet(StringComparer.OrdinalIgnoreCase);
            // Add returns false for a name that is already in the set, which drops repeats within
            // the answer as well as known covers. ToList matters because the filter changes the
            // set: a second pass over the query would find nothing new. With 10 names found, 1 of
            // them empty and 6 known, 3 are inserted and the log gives 7 as present.
            var added = found.Where(name => !string.IsNullOrEmpty(name) && known.Add(name)).ToList();
            foreach (var name in added)
                Shipped.Execute("INSERT INTO albumcovers (name) VALUES (?)", name);
            Log.Info($"[UpdateAlbumCovers] Found {found.Count}, inserted {added.Count}, already present {found.Count - added.Count}");
        }
        catch (Exception failure)
        {
            // An async void method gives its caller no task to watch, so failures have to be
            // caught and logged here.
            Log.Fault("[UpdateAlbumCovers] Failed to sync album covers", failure);
        }
        finally
        {
            // Runs after the early return for an empty answer too; otherwise one fruitless call
            // would block later ones.
            isUpdatingAlbumCovers = false;
        }
    }

    private static async Task<IReadOnlyList<string>> FindCovers()
    {
        try
        {
            // The await has to stay inside the try: if the task were handed back unawaited, a
            // failure of the request would pass this catch by.
            return await Cloud.Pictures.Find("AlbumCovers");
        }
        catch (Exception failure)
        {
            Log.Warn("[UpdateAlbumCovers] " + failure.Message);
            return [];
        }
    }

    /// <summary>Turns acts that the catalogue keeps ready into artists.</summary>
    public static void AddArtists(int tCount)
    {
        for (var i = 0; i < tCount; i++)
        {
            // The scalar is null once no act is left, which ends the loop early, so fewer than
            // tCount artists may be added.
            if (Shipped.ExecuteScalar<string>("SELECT Act FROM NewActs ORDER BY RANDOM() LIMIT 1") is not { } act)
                return;
            Db.Execute("INSERT INTO artists (name) VALUES (?)", act);
            // Takes the act out of the pool, so that the next round can't draw it again.
            Shipped.Execute("DELETE FROM NewActs WHERE Act = ?", act);
        }
    }

    /// <summary>Each unsigned band finds a label of its region.</summary>
    public static void getComputersSigned()
    {
        // Only these two columns are read, so the other properties of the band are not filled from
        // the save.
        foreach (var band in Db.Query<Bands>("SELECT BandId, whereLocation FROM bands WHERE company = 'Unsigned'"))
        {
            // Only labels open to any style are drawn, since the band's genre isn't looked at. A
            // band whose region has no such label stays unsigned.
            if (Shipped.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE AnyStyle = TRUE AND Location = ? ORDER BY RANDOM() LIMIT 1", band.whereLocation) is { } label)
                Db.Execute("UPDATE bands SET company = ? WHERE BandId = ?", label, band.BandId);
        }
    }

    /// <summary>The rivals' singles of the last year are for modern radio; a label of renown brings them to the big stations.</summary>
    public static void getRadioEligible()
    {
        // The comparison is strict: a reputation of 79 is not enough for top 40 radio, 80 is.
        const int renown = 79;
        // A disc whose Player is NULL counts as a rival's.
        foreach (var single in Db.Query<Discs>(
            "SELECT DiscID, RecordCompanyId FROM Discs WHERE Wks <= 52 AND DiscFormat = 'Single' AND (Player = false OR Player IS NULL)"))
        {
            // A single whose RecordCompanyId matches no label gets neither flag; getDiscCompanyIds
            // is what fills that id from the band's company.
            if (Shipped.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Recid = ?", single.RecordCompanyId) is not { } label)
                continue;
            // The CASE keeps an existing top40Radio for labels of less renown, so this pass can
            // grant the big stations but never takes them away.
            Db.Execute("UPDATE Discs SET modernRadio = 1, top40Radio = CASE WHEN ? THEN 1 ELSE top40Radio END WHERE DiscID = ?",
                label.Reputation > renown, single.DiscID);
        }
    }

    /// <summary>Tells of bands whose genre the catalogue doesn't know.</summary>
    public static void bandCheck()
    {
        // The comparison is exact, capitals included, so "pop" would be reported where the
        // catalogue has "Pop".
        var known = Shipped.Query<string>("SELECT genre FROM genres").ToHashSet();
        foreach (var band in Db.Query<Bands>("SELECT name, genre FROM bands").Where(band => !known.Contains(band.genre)))
            Log.Info($"artist: {band.name}, genre: {band.genre}");
        Log.Info("Complete");
    }

    /// <summary>Makes up the members of bands that have none.</summary>
    public static void FixMissingArtists()
    {
        // The list is complete before the first insert, so artists added for one band don't change
        // which bands are visited.
        var empty = BandsWithoutArtists();
        foreach (var band in empty)
        {
            // A band with members at 0 gets nobody and turns up again in the next search.
            for (var i = 0; i < band.members; i++)
            {
                var words = band.name.Split(' ');
                // A solo act lends its own name: "Mary Ann Lee" gives first name Mary and last
                // name Lee, and the middle word is lost. Members of larger bands get a drawn name
                // of the band's gender, or of any gender if there is none for it.
                var first = band.members == 1 ? words[0]
                    : Shipped.ExecuteScalar<string>(
                        "SELECT name FROM firstnames WHERE origin = 'American' AND gender = ? ORDER BY RANDOM() LIMIT 1", band.gender)
                        ?? Shipped.ExecuteScalar<string>("SELECT name FROM firstnames WHERE origin = 'American' ORDER BY RANDOM() LIMIT 1");
                // An act of one word, such as "Nova", keeps it as the first name and draws only
                // the last name.
                var last = band.members == 1 && words.Length > 1 ? words[^1]
                    : Shipped.ExecuteScalar<string>("SELECT name FROM lastnames WHERE origin = 'American' ORDER BY RANDOM() LIMIT 1");
                // The band column holds the band's name and not an id, and that is what
                // BandsWithoutArtists looks for.
                Db.Execute("INSERT INTO artists (firstName, lastName, name, location, band, role, gender, genre) VALUES (?, ?, ?, ?, ?, 'Singer', ?, ?)",
                    first, last, $"{first} {last}", band.whereLocation, band.name, band.gender, band.genre);
            }
        }
        Log.Info("Completed: " + empty.Count);
    }

    /// <summary>A solo artist who went astray comes back to the act of the same name.</summary>
    public static void FixMissingArtists2()
    {
        // An artist whose band is NULL is not found, because NULL <> name is not true in SQL. The
        // match is by name alone and doesn't look at the number of members.
        var strays = Db.Query<string>("SELECT name FROM bands WHERE EXISTS (SELECT 1 FROM artists a WHERE a.name = bands.name AND a.band <> bands.name)");
        foreach (var name in strays)
            Db.Execute("UPDATE artists SET band = ?1 WHERE name = ?1", name);
        Log.Info("Completed: " + strays.Count);
    }

    /// <summary>
    /// Only lists the bands that have no artists and their number; it writes nothing to the save.
    /// </summary>
    public static void FixMissingArtists3()
    {
        var empty = BandsWithoutArtists();
        foreach (var band in empty)
            Log.Info("Completed Missing: " + band.name);
        Log.Info("Completed: " + empty.Count);
    }

    /// <summary>
    /// The inner IS NOT NULL is essential: with a single NULL in that list, NOT IN would be true
    /// for no band and the result would be empty.
    /// </summary>
    private static List<Bands> BandsWithoutArtists() =>
        Db.Query<Bands>("SELECT * FROM bands WHERE name NOT IN (SELECT band FROM artists WHERE band IS NOT NULL)");

    /// <summary>Looks for all artists, in the catalogue, where they last until the next start.</summary>
    public static void genArtistModels()
    {
        var watch = Stopwatch.StartNew();
        var artists = Db.Query<Artists>("SELECT * FROM artists");
        Log.Info($"[ArtistModels] Scanning {artists.Count} artists for missing charmodels (GameData lookup)...");
        // Here a row with the artist's name is enough whatever its modelType, whereas HasLook also
        // demands the type Artist.
        var counts = MakeLooks(artists, "[ArtistModels]", " (GameData)",
            name => Shipped.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM charmodels WHERE CharName = ?)", name) == 1, UIMaster.newModelDefault);
        Log.Info($"[ArtistModels] Complete. {counts}, Elapsed={watch.Elapsed.TotalSeconds:0.000}s");
    }
}
