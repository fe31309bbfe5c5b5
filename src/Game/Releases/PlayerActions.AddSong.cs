using System.Globalization;

namespace KEL;

/// <summary>Turns the player's confirmed choices into a release that waits for its day.</summary>
public static partial class PlayerActions
{
    private static readonly string[] releaseTypes = ["Single", "Single from Album", "Single from EP", "EP", "Album", DeluxeAlbum];
    private static readonly string[] dateFormats = ["MMM. d, yyyy", "MMM d, yyyy", "MMMM d, yyyy", "yyyy. MM. dd"];

    private static ReleaseData? tempReleaseData;

    /// <summary>The creativity that a release takes.</summary>
    public static int ReleaseEffort(bool isSingle) => isSingle ? 15 : 30;

    /// <summary>A release is being written; a second one is refused meanwhile.</summary>
    public static bool isAddingDisc { get; private set; }

    /// <summary>Answers with the new disc's id, or 0 when a message says why there is none.</summary>
    public static int AddSong(ReleaseData releaseData)
    {
        tempReleaseData = releaseData;
        try
        {
            return AddSong();
        }
        finally
        {
            tempReleaseData = null;
        }
    }

    /// <summary>Finishes a recording activity, or creates the release that was described before or that the release popup shows. Joins the caller's transaction.</summary>
    public static int AddSong()
    {
        if (isAddingDisc) return 0;
        isAddingDisc = true;
        var isOwnTransaction = Career.BeginTransaction();
        try
        {
            mostRecentSongCount = 0;
            var type = GameManager.preMenuVariable1;
            var plan = releaseTypes.Contains(type) ? PlanRelease(type, tempReleaseData ?? ReleasePopup.instance?.GetReleaseData() ?? new ReleaseData()) : RecordOnly(type);
            var discID = plan is null ? 0 : WriteRelease(plan);
            if (plan is not null && plan.Deal.IsOwnLabel && plan.Choices.LabelCost > 0) ChargeOwnLabel(plan.Choices.LabelCost);

            if (isOwnTransaction && (discID > 0 || !releaseTypes.Contains(type))) Career.Commit();
            else if (isOwnTransaction) Career.Rollback();
            if (plan is not null) AfterRelease(plan);
            return discID;
        }
        catch
        {
            if (isOwnTransaction) Career.Rollback();
            throw;
        }
        finally
        {
            GameManager.releaseTempData = null;
            isAddingDisc = false;
        }
    }

    /// <summary>A title of the catalogue that the band has not used yet, for a record that the player left unnamed.</summary>
    public static string GenerateRecordTitle()
    {
        try
        {
            var used = Career.Query<Discs>("SELECT Title FROM Discs WHERE (DiscFormat = 'Album' OR DiscFormat = 'EP') AND Artist = ?", GameManager.bandName)
                .Select(disc => disc.Title).ToHashSet();
            var titles = Catalogue.Query<Discs>("SELECT Title FROM NewAlbums ORDER BY RANDOM() LIMIT 20").Select(row => row.Title).ToList();
            return titles.Find(title => !used.Contains(title)) ?? titles.FirstOrDefault() ?? "Untitled Album";
        }
        catch (Exception e)
        {
            Log.Warn("[PlayerActions] No record title could be generated: " + e.Message);
            return "Untitled Album";
        }
    }

    private static ReleasePlan? RecordOnly(string type)
    {
        GetRecordingQuality(ProvisionalQuality(type), "", out _);
        if (type == CollaborateOnWrittenSongs) Attributes.AddToCreativity(-5);
        return null;
    }

    private static ReleasePlan? PlanRelease(string type, ReleaseData choices)
    {
        if (choices.Cost > 0 && Attributes.money < choices.Cost)
            return Refused("Not Enough Cash", "You don't have enough cash for your portion of the marketing costs.");

        var single = IsSingleType(type) ? SongToRelease() : null;
        if (type == "Single" && single is not null) type = DetectAlbumSingle(single);
        var title = (choices.RecordTitle ?? "").Trim();
        if (title == "" && single is not null) title = single.Song;
        if (title == "" && !IsSingleType(type))
        {
            Log.Info("[PlayerActions] No record title provided, generating one as fallback");
            title = GenerateRecordTitle();
        }
        if (title == "") return Refused("Title Required", "The field is blank. You must give the record a title.");

        if (string.IsNullOrWhiteSpace(choices.SelectedReleaseDate) || !TryReadDate(choices.SelectedReleaseDate, out var date))
            return Refused("Release Date Error", "Please enter the date in the format: 'Jan. 1, 2025'");
        if (date == DateTime.MinValue)
        {
            Log.Error("[AddSong] Invalid release date - DateTime.MinValue detected. This should not happen for release types that require dates.");
            return Refused("Release Date Error", "A valid release date is required.");
        }

        var format = ReleasePlan.FormatOf(type);
        var prepared = RemasterManager.GetPreparedAlbum(GameManager.releaseTempData?.SongIDs ?? [], format);
        if (Career.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ? AND Title = ? AND DiscFormat = ? AND DiscID <> ?",
            GameManager.bandName, title, format, prepared?.DiscID ?? -1) > 0)
        {
            Log.Warn($"[AddSong] '{title}' is already a {format} of the band");
            return format == "Single"
                ? Refused("Duplicate Release", $"You already have a {format.ToLowerInvariant()} with the title \"{title}\". Please choose a different title or release a different song.")
                : Refused("Duplicate Title", "You already have a record with this name.");
        }

        var quality = GetRecordingQuality(ProvisionalQuality(type), title, out var songIDs);
        if (songIDs.Count == 0) throw new InvalidOperationException($"'{title}' has no songs to release");
        GameManager.weekToRelease = GameManager.weekTotal + WeeksUntil(date);
        var plan = new ReleasePlan
        {
            Type = type,
            Title = title,
            Date = date,
            Choices = choices,
            Deal = RecordDeal.Current(),
            SongIDs = songIDs,
            Prepared = prepared,
            Quality = quality,
        };
        ProjectRelease(plan, single);
        return plan;
    }

    private static ReleasePlan? Refused(string title, string message)
    {
        UIMaster.ShowPopupNoPause(title, message);
        return null;
    }

    private static Songs? SongToRelease() => GameManager.releaseTempData is { SongIDs: [var first, ..] }
        ? Career.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ? AND Band = ?", first, GameManager.bandName)
        : Career.QueryFirstRecord<Songs>("SELECT * FROM Songs Where Band = ? AND recording = true  Limit 1", GameManager.bandName);

    private static string DetectAlbumSingle(Songs song)
    {
        if (!song.Album && !song.EP) return "Single";
        var (type, record) = song.Album ? ("Single from Album", "album") : ("Single from EP", "EP");
        GameManager.preMenuVariable1 = type;
        Log.Info($"[AddSong] Auto-detected single '{song.Song}' is from {record} '{song.AlbumTitle}', changed PreMenuVariable1 to '{type}'");
        return type;
    }

    private static bool TryReadDate(string text, out DateTime date) =>
        DateTime.TryParseExact(text.Trim(), dateFormats, CultureInfo.InvariantCulture, DateTimeStyles.None, out date)
        || DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    private static int WeeksUntil(DateTime date)
    {
        var monday = WeekCalculatorHelper.ConvertToDateTime(GameManager.week, GameManager.year, 1);
        var weeks = (int)Math.Floor((date - monday).TotalDays / 7);
        Log.Info($"[AddSong] Calculated weeksToAdd: {weeks} (Current: Week {GameManager.week} Year {GameManager.year}, Release: {date:yyyy-MM-dd})");
        return weeks;
    }

    private static void ChargeOwnLabel(int cost)
    {
        Career.Execute("UPDATE recordlabels SET Finances = Finances - ? WHERE Name = ? AND isPlayerOwned = 1", cost, Attributes.recordLabel);
        Log.Info($"Label paid {cost} for marketing costs");
    }

    /// <summary>What lives in memory changes last: no rollback gives it back.</summary>
    private static void AfterRelease(ReleasePlan plan)
    {
        var cost = plan.Choices.Cost;
        if (cost > 0) Attributes.AddToMoney(-cost);
        Attributes.CheckFinanceRecord(plan.IsSingle ? "Single" : "Album", true, -cost);
        Attributes.AddToCreativity(-ReleaseEffort(plan.IsSingle));
        UIMaster.updateHeaderUI();

        if (plan.Choices.AlbumCampaignID < 1)
        {
            if (plan.Type != "Single" || UIMaster.songsRecordedAlready) UIMaster.RequestActivitiesMenuRefresh(1, "AddSong");
            if (plan.Type == "Single" || (!plan.IsSingle && UIMaster.songsRecordedAlready)) GameManager.subeventCheck = true;
        }
        UIMaster.songsRecordedAlready = false;
        ReleasePopup.instance?.Close();
    }
}
