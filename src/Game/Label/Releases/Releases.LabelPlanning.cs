/*
 * Writes a planned record of an act, with all that release day will need. AddPlayerLabelRelease
 * checks the label, moves the date to a Friday and calls CreateScheduledRelease, which writes the
 * disc first because the sales figures, song links and release row all carry its id. The campaigns
 * follow last. The release and its campaigns are stored as 'Scheduled', and
 * CheckPlayerLabelReleases finds the release by that status once its date has come.
 */
using KEL.LabelMode;

namespace KEL;

/// <summary>A record of one of the own label's acts, from the order to the day on which it comes out.</summary>
public static partial class Releases
{
    /// <returns>False when the label may not put it out; nothing has been written then.</returns>
    public static bool AddPlayerLabelRelease(string discFormat, string artistName, int bandId, string genre, int quality,
        int playerLabelId, string[] selectedPlatforms, string[] selectedRegions, IReadOnlyList<SimpleMarketingTier> marketingCampaigns,
        DateTime scheduledReleaseDate, List<int> selectedSongIds, string? title = null)
    {
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels WHERE Recid = ? AND isPlayerOwned = 1", playerLabelId) == 0)
        {
            Log.Error("[AddPlayerLabelRelease] Invalid player label ID: " + playerLabelId);
            return false;
        }
        // Records come out on Fridays, whatever day was chosen.
        var date = GameCalendar.FridayFrom(scheduledReleaseDate);
        var disc = CreateScheduledRelease(discFormat, artistName, bandId, genre, quality, playerLabelId,
            date, selectedPlatforms, selectedRegions, marketingCampaigns, selectedSongIds, title);
        // CreateScheduledRelease returns 0 before its first write, so there is nothing to undo
        // here.
        if (disc == 0)
            return false;
        // The campaigns get the Friday, not the day that was chosen, so that they carry the same
        // date as the release.
        ApplyMarketingCampaigns(disc, bandId, playerLabelId, marketingCampaigns, date);
        return true;
    }

    /// <returns>The disc's id, or 0: the player's own band has a road of its own.</returns>
    public static int CreateScheduledRelease(string discFormat, string artistName, int bandId,
        string genre, int quality, int labelId, DateTime releaseDate, string[] platforms,
        string[] regions, IReadOnlyList<SimpleMarketingTier> campaigns, List<int> selectedSongIds, string? title = null)
    {
        if (string.Equals(artistName, GameManager.bandName, StringComparison.OrdinalIgnoreCase))
        {
            Log.Error("[CreateScheduledRelease] Cannot create label release for player band " + artistName);
            return 0;
        }
        // A single with songs takes the name of its first song, even when a title was given. Other
        // records keep the given title, or get a made-up one when it is null. A missing song
        // throws here, before anything is written.
        title = discFormat == "Single" && selectedSongIds.Count > 0
            ? Songs.TitleOf(selectedSongIds[0]) ?? throw new InvalidOperationException($"Song {selectedSongIds[0]} is gone.")
            : title ?? Titles.ForRecord(artistName);
        var disc = WriteLabelDisc(title, discFormat, artistName, genre, quality, labelId, releaseDate, selectedSongIds.Count);
        // Worked out once, used for the sales figures and stored in the release row, from which
        // release day reads it again.
        var reach = PlayerLabelManager.ReachOn(bandId, releaseDate, discFormat);
        GenerateMaxSalesAndReviews(disc, genre, quality, discFormat, labelId, selectedSongIds, bandId, regions, platforms, reach);
        CreateSongDiscRecords(disc, selectedSongIds, discFormat);

        var release = new RowValues();
        release.Add("DiscId", disc);
        release.Add("BandId", bandId);
        release.Add("DiscFormat", discFormat);
        release.Add("ReleaseDate", StoredDate.Text(releaseDate));
        release.Add("LabelId", labelId);
        release.Add("CreatedDate", TurnManager.GetCurrentGameDate());
        release.Add("Status", "Scheduled");
        release.Add("MarketingCost", campaigns.Sum(campaign => campaign.Cost));
        release.Add("Reach", reach);
        // Platforms that weren't chosen get a false of their own. The names must match those in
        // Market.Platforms exactly, case included.
        foreach (var platform in Market.Platforms)
            release.Add("has" + platform.Name, platforms.Contains(platform.Name));
        // The columns are named by region code, so the chosen regions are mapped to codes before
        // they are compared.
        var chosen = GetRegionMappings(regions);
        foreach (var region in Regions.Codes)
            release.Add($"has{region}Release", chosen.Contains(region));
        release.InsertInto(Db, "PlayerLabelReleases");
        return disc;
    }

    /// <summary>A planned record, which sells, ages and charts only from its release on.</summary>
    private static int WriteLabelDisc(string title, string format, string artist, string genre, int quality, int labelId, DateTime date, int tracks)
    {
        var (week, year, _) = GameCalendar.DayOf(date);
        var disc = new RowValues();
        disc.Add("Title", title);
        disc.Add("Wks", 0);
        disc.Add("Artist", artist);
        disc.Add("Genre", genre);
        disc.Add("Quality", quality);
        disc.Add("DiscFormat", format);
        disc.Add("RecordCompanyId", labelId);
        disc.Add("Player", false);
        // The same day is stored as text, such as "1999. 03. 05", and as seconds on the next line.
        // Both must come from the one date.
        disc.Add("ReleaseDateString", date.ToString("yyyy. MM. dd"));
        disc.Add("ReleaseDateUNIX", GameCalendar.ToSeconds(date));
        disc.Add("Released", false);
        // ActivatePlayerLabelRelease turns this on when the record comes out.
        disc.Add("isChartEligible", false);
        // Counted on the game's running week number: in week 100, a date three weeks off gives
        // 103. The two fields below hold the calendar's week and year instead.
        disc.Add("WkRelease", GameManager.weekTotal + GameCalendar.WeeksUntil(date));
        disc.Add("weekRelease", week);
        disc.Add("yearRelease", year);
        disc.Add("tracks", tracks);
        disc.Add("extraSales", 0);
        disc.Add("isDeluxe", false);
        disc.Add("hasDeluxe", false);
        disc.Add("AlbumCoverId", RivalDraft.CoverFor(genre, Db.ExecuteScalar<string>("SELECT gender FROM bands WHERE name = ?", artist)));
        LabelMending.AddSalesPeaks(disc, format);
        disc.InsertInto(Db, "Discs");
        // This is the id of the connection's latest insert, so no other insert may come between it
        // and the disc's.
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>
    /// Links the songs to the disc in the order of the list, which becomes the track order: the
    /// first song is track 1.
    /// </summary>
    public static void CreateSongDiscRecords(int discId, List<int> selectedSongIds, string discFormat)
    {
        // The mark becomes a column name in the SQL below, so it is limited to these three. Any
        // format other than EP or album counts as a single.
        var mark = discFormat is "EP" or "Album" ? discFormat : "Single";
        for (var i = 0; i < selectedSongIds.Count; i++)
        {
            Db.Execute("INSERT INTO songsdiscsNPCs (SongID, DiscID, TrackNumber, isPlayerLabel) VALUES (?, ?, ?, 1)", selectedSongIds[i], discId, i + 1);
            // A song that is already out doesn't become pending again: Released = 1 gives 0, while
            // 0 or null gives 1.
            Db.Execute($"UPDATE Songs SET {mark} = 1, isPendingRelease = COALESCE(Released, 0) = 0 WHERE SongID = ?", selectedSongIds[i]);
        }
        // Reads the links written by the loop above, so it has to come after them. One song of the
        // player's is enough to set the flag.
        Db.Execute("""
            UPDATE Discs SET PlayerAppearsOn = EXISTS (SELECT 1 FROM songsdiscsNPCs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = ?1 AND s.Player = 1)
            WHERE DiscID = ?1
            """, discId);
    }

    /// <summary>
    /// Stores the campaigns without any effect yet. Release day sets them to 'Active' by the disc's
    /// id and only then adds up their hype.
    /// </summary>
    private static void ApplyMarketingCampaigns(int disc, int bandId, int labelId, IReadOnlyList<SimpleMarketingTier> campaigns, DateTime releaseDate)
    {
        foreach (var campaign in campaigns)
        {
            Db.Execute("""
                INSERT INTO PlayerMarketingCampaigns (DiscId, BandId, LabelId, TierName, RegionName, TierLevel, Cost, HasLabelPerk, ReleaseDate, Status, CreatedDate)
                VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, 'Scheduled', ?)
                """, disc, bandId, labelId, campaign.Name, campaign.RegionName, campaign.TierLevel, campaign.Cost,
                campaign.HasLabelPerk, StoredDate.Text(releaseDate), TurnManager.GetCurrentGameDate());
        }
    }
}
