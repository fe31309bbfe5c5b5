/*
 * Compares catalogue rows with the save one at a time and inserts or updates what differs. Each
 * kind has its own key: artists and legends go by name, bands by current or first name, events by
 * UniqueID or name, playlists by recId. The RecordColumns lists decide what is copied, so a column
 * left out of an update list is what protects the career's own progress. The methods can be called
 * one by one; getDiscCompanyIds and generateMaxSizeForStreamingPlatforms instead derive values for
 * the rivals' discs and songs from catalogue figures.
 */
namespace KEL;

/// <summary>
/// Brings content of the installed version into saves that were begun with an older one, and touches nothing that the
/// career has changed. Running any of it twice changes nothing the second time.
/// </summary>
public static partial class Misc
{
    /// <summary>
    /// Used for inserts only, so an artist already in the save is not altered by the catalogue.
    /// </summary>
    private static readonly RecordColumns artistColumns = new("firstName", "lastName", "name", "location", "band", "role", "gender", "genre", "bandId");

    private static readonly RecordColumns bandColumns = new(
        "name", "genre", "company", "whenDate", "whereLocation", "USAPop", "CAPop", "LocalPop", "UKPop", "EUPop", "AFPop", "SKPop", "JPPop", "OCPop",
        "talent", "creativity", "sexappeal", "songwriting", "singing", "rapping", "screaming", "dancing", "popular", "classical", "live", "urban",
        "commercial", "indie", "production", "gender", "members", "directing", "performer", "director", "songwriter", "producer", "originalname",
        "vedizaUsername", "vedizaDisplayName");

    /// <summary>
    /// Status is left out on purpose of the update: a column added here is overwritten for
    /// achievements that the player has already unlocked.
    /// </summary>
    private static readonly RecordColumns achievementColumns = new("Name", "Description", "UnlockCondition", "UnlockReward", "UnlockValue", "Tag", "Emoji");

    /// <summary>
    /// Neither Id nor UniqueID is listed, so an update leaves both as the save has them.
    /// </summary>
    private static readonly RecordColumns eventColumns = new(
        "EventName", "Background", "Pose", "TriggerPercentage", "Requirements", "EventText", "Options", "Filename", "EventPack", "EventVers",
        "SpecialTag", "ChoiceDisplayMode", "TwoStepNextEvent", "People");

    /// <summary>
    /// For playlists new to the save. Weeks, saves and similar columns are set once here and are
    /// not in playlistLook.
    /// </summary>
    private static readonly RecordColumns playlistColumns = new(
        "platform", "recId", "category", "name", "active", "totalWeeks", "weeksLeft", "startWeek", "startYear", "payola", "saves", "style", "location",
        "layout", "backgroundColor", "shapeColor", "pose", "isPermanent", "maxSongs", "charLeft", "charRight", "charBttm", "charTop", "charMaterial",
        "hasTrueShadow", "creator", "coverHasCharacter", "isPlayerCreated", "isCalculated", "hasFrontMask");

    /// <summary>
    /// Serves both the comparison and the update in CheckAndUpdatePlaylists, so a column added here
    /// is checked and written alike. A value that the career itself changes would be reset by it.
    /// </summary>
    private static readonly RecordColumns playlistLook = new(
        "charLeft", "charRight", "charBttm", "charTop", "coverHasCharacter", "isCalculated", "hasFrontMask", "maxSongs");

    private static readonly RecordColumns legendColumns = new(
        "pos", "artist", "points", "salesAlbum", "numOneAlbum", "topTenAlbum", "topFortyAlbum", "salesSingle", "numOneSingle", "topTenSingle",
        "topFortySingle", "legend");

    private static DataService Shipped => Catalogue;

    public static void InsertArtists()
    {
        foreach (var artist in Shipped.Query<Artists>("SELECT * FROM artists"))
        {
            // The name alone decides: an artist of the same name in another band counts as
            // present.
            if (!Exists("artists", "name = ?", artist.name))
                artistColumns.Insert(Db, "artists", artist);
        }
        Log.Info("Complete");
    }

    /// <summary>A band that the career renamed is known by its first name.</summary>
    public static void InsertBands()
    {
        foreach (var band in Shipped.Query<Bands>("SELECT * FROM bands"))
        {
            // Looking at originalname as well keeps a renamed band from being added a second time
            // under its old name.
            if (Exists("bands", "name = ? OR originalname = ?", band.name, band.originalname))
                continue;
            // Built from the name when the catalogue has none: "The Blue Birds" becomes
            // "thebluebirds", while the display name keeps spaces and capitals.
            if (string.IsNullOrEmpty(band.vedizaUsername))
                band.vedizaUsername = band.name.Replace(" ", "").ToLowerInvariant();
            if (string.IsNullOrEmpty(band.vedizaDisplayName))
                band.vedizaDisplayName = band.name;
            bandColumns.Insert(Db, "bands", band);
        }
        Log.Info("Bands insertion complete");
    }

    /// <summary>Texts follow the catalogue; what is unlocked stays unlocked.</summary>
    public static void checkLocalAchievements()
    {
        // The texts come from a database of their own, not from the catalogue behind Shipped.
        foreach (var achievement in GameManager.AchievementDataService.Query<LocalAchievement>("SELECT * FROM LocalMaster"))
        {
            // Inserts a bare, locked row, which the update below fills at once, so new and known
            // achievements get their texts the same way.
            if (!Exists("LocalAchievements", "Name = ?", achievement.Name))
                Db.Execute("INSERT INTO LocalAchievements (Name, Description, UnlockCondition, Status, SaveID) VALUES (?, '', '', 0, 0)", achievement.Name);
            achievementColumns.Update(Db, "LocalAchievements", "Name", achievement.Name, achievement);
        }
        Log.Info("Complete");
    }

    /// <summary>A card keeps the id that it has in the career: the history of what came names it.</summary>
    public static void checkBaseEvents()
    {
        foreach (var card in Shipped.Query<GameEvent>("SELECT * FROM GameEvents"))
        {
            Log.Info($"Checking: {card.EventName} {card.EventVers}");
            // The name is a second key for cards whose UniqueID isn't in the save. Only Id and
            // EventVers are read, which is all that is needed below.
            var known = Db.QueryFirstRecord<GameEvent>(out var exists,
                "SELECT Id, EventVers FROM GameEvents WHERE UniqueID = ? OR EventName = ? LIMIT 1", card.UniqueID, card.EventName);
            // Any difference in version leads to an update, whether the save's is lower or higher.
            if (exists && known!.EventVers == card.EventVers)
            {
                Log.Info("Record already exists for event: " + card.EventName);
                continue;
            }
            // Takes the catalogue's id if it is free in the save. If another event already has it,
            // the inner SELECT gives no row and so NULL, and SQLite assigns an id itself. For
            // example, a card with Id 12 keeps 12 unless the save has an event 12.
            if (!exists)
                Db.Execute("INSERT INTO GameEvents (Id, UniqueID, EventName) VALUES ((SELECT ?1 WHERE NOT EXISTS (SELECT 1 FROM GameEvents WHERE Id = ?1)), ?2, ?3)", card.Id, card.UniqueID, card.EventName);
            // A new card's id is read back because it may not be card.Id. This has to follow the
            // insert directly, since another insert on the connection would change the last row
            // id.
            eventColumns.Update(Db, "GameEvents", "Id", exists ? known!.Id : Db.getLastInsertRowId(), card);
            Log.Info($"{(exists ? "Updated" : "Inserted")}: {card.EventName} {card.EventVers}");
        }
    }

    /// <summary>How a playlist is shown follows the catalogue; its songs, saves and weeks are the career's.</summary>
    public static void CheckAndUpdatePlaylists()
    {
        foreach (var playlist in Shipped.Query<Playlists>("SELECT * FROM playlists"))
        {
            var known = Db.QueryFirstRecord<Playlists>(out var exists, "SELECT * FROM playlists WHERE recId = ? LIMIT 1", playlist.recId);
            Log.Info("Checking Playlist: " + playlist.name);
            if (!exists)
            {
                playlistColumns.Insert(Db, "playlists", playlist);
                Log.Info("Inserted Playlist: " + playlist.name);
            }
            else if (playlistLook.Of(known!).SequenceEqual(playlistLook.Of(playlist)))
            {
                Log.Info("No updates needed for Playlist: " + playlist.name);
            }
            else
            {
                // Reached only when at least one of the columns in playlistLook differs.
                playlistLook.Update(Db, "playlists", "recId", playlist.recId, playlist);
                Log.Info("Updated Playlist: " + playlist.name);
            }
        }
    }

    /// <summary>The all-time greats of the hall of fame.</summary>
    public static void checkPointsLegends()
    {
        Log.Info("Checking points legends");
        foreach (var legend in Shipped.Query<Points>("SELECT * FROM points WHERE legend = 1"))
        {
            // Any entry under the artist's name is enough, whether marked as a legend or not, so
            // points earned in the career aren't overwritten or doubled.
            if (Exists("points", "artist = ?", legend.artist))
                Log.Info("Record already exists for artist: " + legend.artist);
            else
                legendColumns.Insert(Db, "points", legend);
        }
    }

    /// <summary>Gives each rival disc the id of its band's label; one whose band or label is unknown stays as it is.</summary>
    public static void getDiscCompanyIds()
    {
        foreach (var disc in Db.Query<Discs>("SELECT DiscID, Artist FROM Discs WHERE Player = false OR Player IS NULL"))
        {
            // Null for an unknown band; the label query then compares with NULL, finds nothing,
            // and the disc is left alone.
            var company = Db.ExecuteScalar<string>("SELECT company FROM bands WHERE name = ?", disc.Artist);
            // The nullable type tells a label that wasn't found from a real id.
            var label = Shipped.ExecuteScalar<int?>("SELECT rowid FROM recordlabels WHERE Label = ?", company);
            if (label is not null)
                Db.Execute("UPDATE Discs SET RecordCompanyId = ? WHERE DiscID = ?", label, disc.DiscID);
        }
    }

    /// <summary>A look at whether the save's events can hold card choices; it changes nothing.</summary>
    public static void UpdateGameEventsForCardChoices()
    {
        Log.Info("[Misc] Starting UpdateGameEventsForCardChoices...");
        try
        {
            // Counts how many of the two columns the table has, from 0 to 2; only 2 passes the
            // check below.
            var columns = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM pragma_table_info('GameEvents') WHERE name IN ('ChoiceDisplayMode', 'TwoStepNextEvent')");
            if (columns > 1)
                Log.Info("[Misc] Card choice columns verified in GameEvents table");
            else
                Log.Warn($"[Misc] Expected 2 columns but found {columns}");
            Log.Info("[Misc] UpdateGameEventsForCardChoices completed successfully");
        }
        catch (Exception failure)
        {
            Log.Fault("[Misc] Error in UpdateGameEventsForCardChoices", failure);
            // Passed on after logging, so the caller learns of the failure too.
            throw;
        }
    }

    /// <summary>
    /// Table and condition become part of the SQL text, so they must be fixed text from the code;
    /// anything that varies belongs in values, which are bound to the question marks.
    /// </summary>
    private static bool Exists(string table, string condition, params object?[] values) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM {table} WHERE {condition})", values) == 1;

    /// <summary>How far the rivals' songs can come on each platform: its listeners beside those of the first one.</summary>
    public static void generateMaxSizeForStreamingPlatforms()
    {
        foreach (var region in Regions.Codes)
        {
            // A region without a row in locations is passed over, and its columns keep what they
            // had.
            if (Shipped.QueryFirstRecord<Locations>("SELECT * FROM locations WHERE location = ?", Regions.Name(region)) is not { } place)
                continue;
            // A float so that the shares below keep their fractions: 30 million listeners beside
            // 120 million give 0.25, where whole numbers would give 0. Where the divisor is
            // multiplied by 10 or 40, the share shrinks accordingly, so equal audiences give 0.1
            // or 0.025.
            var first = (float)(place.RuveverivFreeSubscribers + place.RuveverivPremiumSubscribers);
            (string Platform, float Share)[] reach =
            [
                ("Ruveveriv", 1),
                ("ZizivEzive", place.RavarPremiumSubscribers / first),
                ("DozuradIvudo", (place.DozuradIvudoFreeSubscribers + place.DozuradIvudoPremiumSubscribers) / first),
                ("RevOdari", (place.RevOdariFreeSubscribers + place.RevOdariPremiumSubscribers) / first),
                ("ZorezOruzi", (place.ZorezOruziFreeSubscribers + place.ZorezOruziPremiumSubscribers) / (10 * first)),
                ("RuvozudaDid", (place.PandoraFreeSubscribers + place.PandoraPremiumSubscribers) / (10 * first)),
                ("Rudido", place.RudidoSubscribers / (40 * first))
            ];
            // The question marks and the values both come from reach in the same order, so they
            // always match. A song with maxStreams of 1000 in the region and a share of 0.25 gets
            // a maximum of 250 there. The platform names are parts of column names and can't be
            // changed alone.
            Db.Execute($"UPDATE songs SET {string.Join(", ", reach.Select(one => $"Max{one.Platform}{region} = ? * maxStreams{region}, isListedOn{one.Platform} = 1"))}, isListedOnZEvova = 1 WHERE Player = 0",
                [.. reach.Select(one => (object)one.Share)]);
        }
    }
}
