/*
 * Turns a release order into a pending disc and charges for it. AddSong takes the order from the
 * open popup and hands it on; without a popup it only records the running session. The overload
 * that takes an order holds the isAddingDisc flag while PlanRelease checks and completes the order
 * and Release writes it, both inside one transaction. A null plan means that the player has
 * already seen a message, and nothing is written or charged. Money and creativity go last, after
 * RecordRows has stored the rows.
 */
namespace KEL;

/// <summary>Turns the player's confirmed choices into a release that waits for its day.</summary>
public static partial class PlayerActions
{
    /// <summary>The creativity that a release takes.</summary>
    public static int ReleaseEffort(bool isSingle) => isSingle ? 15 : 30;

    /// <summary>What a work takes of the player's creativity, at most all that is left; empty when that is nothing.</summary>
    internal static string EffortNote(string work, int effort) => MathF.Round(Math.Min(effort, Attributes.creativity)) is >= 1 and var taken
        ? taken < effort ? $"{work} takes all your creativity." : $"{work} takes {effort} creativity." : "";

    /// <summary>What a release takes, and that there is no way back.</summary>
    internal static string NoteOnRelease(bool isSingle) =>
        EffortNote("A release is final and", ReleaseEffort(isSingle)) is { Length: > 0 } note ? note : "A release is final.";

    /// <summary>A release is being written; a second one is refused meanwhile.</summary>
    public static bool isAddingDisc { get; private set; }

    /// <summary>Releases what the open popup describes; without one, stores what the running week in the studio has brought.</summary>
    public static int AddSong()
    {
        // An open popup wins over a running session, so the session isn't recorded in that call.
        // Recording a session answers 0 as well, since no disc comes of it.
        if (ReleasePopup.instance is { } popup)
            return AddSong(popup.GetOrder());
        if (GameManager._Item?.Session is { } session)
            RecordingSession.Record(session);
        return 0;
    }

    /// <summary>Answers with the new disc's id, or 0 when a message says why there is none. Joins the caller's transaction.</summary>
    public static int AddSong(ReleaseOrder order)
    {
        // A call that arrives while another one runs gets 0 without a message.
        if (isAddingDisc)
            return 0;
        isAddingDisc = true;
        try
        {
            return Db.InTransaction(() => PlanRelease(order) is { } plan ? Release(plan) : 0);
        }
        finally
        {
            // Cleared also when planning or writing throws; a flag left standing would refuse each
            // later release.
            isAddingDisc = false;
        }
    }

    /// <summary>For a record that the player left unnamed.</summary>
    public static string GenerateRecordTitle() => Titles.ForRecord(GameManager.bandName);

    /// <summary>
    /// Checks money, title, date and duplicates in this order, and the first failure ends the plan
    /// with its message. Creativity isn't checked, so a tired player can still release.
    /// </summary>
    private static ReleasePlan? PlanRelease(ReleaseOrder order)
    {
        // Only the player's own share has to be affordable; the label's share is summed separately
        // for the plan.
        var cost = order.Regions.Values.Sum(region => region.Cost);
        if (!Attributes.CanPay(cost))
            return Refused("Not Enough Cash", "You don't have enough cash for your portion of the marketing costs.");

        var songs = RecordingSession.SongsOf(order.SongIDs);
        var type = order.Type;
        // Stays null for albums and EPs, and for a single whose songs weren't found.
        var single = RecordingSession.IsSingleType(type) ? songs.FirstOrDefault() : null;
        if (type == "Single" && single is not null)
            type = DetectAlbumSingle(single);
        // A blank title falls back to the song's name for a single and to a generated one for
        // other records. The refusal below is left for what is still blank, such as a single
        // without a song.
        var title = order.Title.Trim();
        if (title == "" && single is not null)
            title = single.Song;
        if (title == "" && !RecordingSession.IsSingleType(type))
        {
            Log.Info("[PlayerActions] No record title provided, generating one as fallback");
            title = GenerateRecordTitle();
        }
        if (title == "")
            return Refused("Title Required", "The field is blank. You must give the record a title.");
        if (order.Date is not { } date)
            return Refused("Release Date Error", "Please enter the date in the format: 'Jan. 1, 2025'");

        // The type must be settled by now, because the format follows from it and decides which
        // prepared album and which duplicates are found.
        var format = ReleasePlan.FormatOf(type);
        var prepared = RemasterManager.GetPreparedAlbum(order.SongIDs, format);
        // An album and a single may share a title, as the format is compared too. A prepared album
        // already has its row in Discs and must not count as its own duplicate; -1 stands in when
        // there is none.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ? AND Title = ? AND DiscFormat = ? AND DiscID <> ?",
            GameManager.bandName, title, format, prepared?.DiscID ?? -1) > 0)
        {
            Log.Warn($"[AddSong] '{title}' is already a {format} of the band");
            return format == "Single"
                ? Refused("Duplicate Release",
                    $"You already have a {format.ToLowerInvariant()} with the title \"{title}\". Please choose a different title or release a different song.")
                : Refused("Duplicate Title", "You already have a record with this name.");
        }

        // Later steps rely on at least one song: SendToRadio, for one, takes the first.
        if (songs.Count == 0)
            throw new InvalidOperationException($"'{title}' has no songs to release");
        // The week is absolute: in total week 120, a date three weeks ahead gives 123. A session
        // without a quality counts as 0.
        var plan = new ReleasePlan
        {
            Order = order,
            Type = type,
            Title = title,
            Date = date,
            Week = GameManager.weekTotal + GameCalendar.WeeksUntil(date),
            Cost = cost,
            LabelCost = order.Regions.Values.Sum(region => region.LabelCost),
            Deal = RecordDeal.Current(),
            Songs = songs,
            BaseAlbum = type == RecordingSession.DeluxeAlbum
                ? Db.QueryFirstRecord<Discs>("SELECT DiscID, GroupDiscID FROM Discs WHERE DiscID = ?", order.BaseAlbumID) : null,
            Prepared = prepared,
            Quality = GetRecordingQuality(new Performance(order.SessionQuality ?? 0), title, type, songs),
        };
        // Needs the complete plan, so it comes last; WriteCeilings and WriteDisc later read each
        // region's projection.
        ReleaseForecast.ProjectRelease(plan, single);
        return plan;
    }

    /// <summary>
    /// Answers null in the plan's type, so that a check can show its message and leave in one
    /// statement.
    /// </summary>
    private static ReleasePlan? Refused(string title, string message)
    {
        UIMaster.ShowPopupNoPause(title, message);
        return null;
    }

    /// <summary>
    /// The album is asked first: a song that is on both an album and an EP counts as taken from the
    /// album.
    /// </summary>
    private static string DetectAlbumSingle(Songs song)
    {
        if (!song.Album && !song.EP)
            return "Single";
        var (type, record) = song.Album ? ("Single from Album", "album") : ("Single from EP", "EP");
        Log.Info($"[AddSong] The single '{song.Song}' is from the {record} '{song.AlbumTitle}'");
        return type;
    }

    private static int Release(ReleasePlan plan)
    {
        var discID = RecordRows.WriteRelease(plan);
        // Only the player's own label pays here. With 500 from the player and 300 from that label,
        // 300 leaves the label's account and TakeEffort takes the 500 from the player.
        if (plan is { Deal.IsOwnLabel: true, LabelCost: > 0 })
            PlayerLabelManager.Instance.AddToLabelMoney(-plan.LabelCost, $"Marketing campaigns for \"{plan.Title}\"", TransactionCategory.MarketingSpend);
        TakeEffort(plan);
        if (discID > 0)
            Db.WhenKept(() => StudioSingleCover.Inherit(discID, null));
        return discID;
    }

    private static void TakeEffort(ReleasePlan plan)
    {
        if (plan.Cost > 0)
            Attributes.AddToMoney(-plan.Cost, plan.IsSingle ? Finances.Single : Finances.Album);
        // The full 15 or 30 is passed on, even when less is left.
        Attributes.AddToCreativity(-ReleaseEffort(plan.IsSingle));
        GameManager.weekToRelease = plan.Week;
        UIMaster.updateHeaderUI();

        if (plan.Order.AlbumCampaignID > 0)
            return;
        // Skips the refresh only for a plain single with an unrecorded song; one taken from an
        // album or EP has another type and refreshes regardless.
        var wasRecorded = plan.Songs.All(song => song.Recorded);
        if (plan.Type != "Single" || wasRecorded)
            UIMaster.RequestActivitiesMenuRefresh(1, "AddSong");
    }
}
