/*
 * Offers the strategies that suit an album's phase and carries out the one chosen. StrategiesToUse
 * filters the catalogue, and HandleStrategy applies the special rules of each handle, after which
 * most go through Process for hype, cost and the campaign's event row. Singles and tours first
 * open their own window and reach HandleStrategy from its callback, with the chosen date. The
 * event rows are the shared record: they count towards the limit and each strategy's allowance,
 * and CheckStrategyEvents later runs those that are still scheduled.
 */
namespace KEL;

/// <summary>What the player can do for an album: each strategy costs money and stirs up hype.</summary>
public static partial class AlbumCampaignManager
{
    /// <summary>
    /// Counted in event rows of one campaign: with 11 stored another strategy is accepted, with 12
    /// it is refused.
    /// </summary>
    public const int StrategyLimit = 12;

    private const string Billboard = "billboard_teaser";

    public static readonly string FullText =
        $"You have already used {StrategyLimit} strategies. You can only use {StrategyLimit} strategies per album campaign.";

    private static readonly HashSet<string> surpriseShows =
    [
        "street_performance", "college_show", "record_store", "radio_surprise", "popup_show", "beach_show", "flash_concert", "mall_show",
        "rooftop_show", "local_venue", "subway_show",
    ];

    /// <summary>Billboards are paid in cash; for all else the player may go into debt.</summary>
    internal static bool IsOutOfReach(CampaignStrategy strategy) => strategy.StrategyHandle == Billboard && !Attributes.CanPay(strategy.MinCost);

    /// <summary>What came of a strategy, in words for the player.</summary>
    public readonly record struct StrategyResult(bool IsDone, string Message);

    /// <summary>Carries a strategy out.</summary>
    /// <param name="songID">The song of a snippet or single.</param>
    /// <param name="date">The day of a single or tour that was planned for the strategy.</param>
    public static StrategyResult HandleStrategy(AlbumCampaign campaign, CampaignStrategy strategy, int songID = 0, DateTime? date = null)
    {
        // This comes before the switch because several cases write to the database before they
        // reach Process.
        if (IsFull(campaign))
            return new(false, FullText);
        var album = Discs.Find(campaign.DiscID)!;
        var song = songID == 0 ? "" : Songs.TitleOf(songID);
        switch (strategy.StrategyHandle)
        {
            case "unveil_cover": return Process("The album cover has been unveiled!");
            case "presave": return Process("The pre-save campaign has started!");
            case "announce_tour": return Process("The tour announcement went live!");
            case "announce_album":
                Db.Execute("UPDATE Discs SET isAnnounced = 1 WHERE DiscID = ?", album.DiscID);
                return Process("The album announcement went live!");
            case "reveal_tracks":
                // Eleven songs or more raise the range: 20 to 30 becomes 30 to 45. The passed
                // strategy itself is changed, and Process reads the new values from it.
                if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM songsdiscs WHERE DiscID = ?", album.DiscID) > 10)
                {
                    strategy.HypeMin += 10;
                    strategy.HypeMax += 15;
                }
                return Process("The track list has been revealed to fans!");
            case "cryptic_teasers":
                // This step is recorded only later, in Process, so it can't count as its own
                // forerunner. An earlier teaser turns a range of 15 to 25 into 10 to 17.
                if (EventsOf(campaign.AlbumCampaignID).Any(step => step.CampaignEventName.Contains("Teaser", StringComparison.OrdinalIgnoreCase)))
                    ScaleHype(strategy, 0.7m);
                return Process("Mysterious symbols and codes have been posted, creating intrigue among fans!");
            case "countdown_timer":
                // A year of 0 stands for no release date. The refusal comes before Process, so
                // nothing is charged or recorded.
                return album.yearRelease == 0 ? new(false, "Please set an album release date first!")
                    : Process("A mysterious countdown has appeared on your website!");
            case Billboard:
                // The funds are checked before anything is changed, so a refused billboard leaves
                // no trace.
                if (IsOutOfReach(strategy))
                    return new(false, "Insufficient funds for billboard campaign!");
                if (album.isAnnounced)
                    ScaleHype(strategy, 1.2m);
                return Process(album.isAnnounced
                    ? "Mysterious billboards promoting your album have appeared in major cities!"
                    : "Cryptic billboards have appeared, sparking curiosity among the public!");
            case "song_snippet":
                // The count is raised before it is read, so that the first snippet divides by 1. A
                // maximum hype of 30 gives 30, then 15, then 10 for further snippets of the same
                // song. Math.Max keeps the divisor from being 0 if no song was updated.
                Db.Execute("UPDATE Songs SET ReleasedSnippets = COALESCE(ReleasedSnippets, 0) + 1 WHERE SongID = ?", songID);
                var snippets = Math.Max(Db.ExecuteScalar<int>("SELECT ReleasedSnippets FROM Songs WHERE SongID = ?", songID), 1);
                strategy.HypeMin /= snippets;
                strategy.HypeMax /= snippets;
                return Process($"A snippet of '{song}' was shared, generating hype!");
            case "leadsingle":
                // The flag opens the strategies that require a lead single; TakeBack clears it if
                // the record is withdrawn.
                Db.Execute("UPDATE AlbumCampaigns SET hasLeadSingle = 1 WHERE AlbumCampaignID = ?", campaign.AlbumCampaignID);
                // The single's DiscID goes into the event, so a scheduled step waits until that
                // record is out, not just for its date.
                return Process($"The lead single '{song}' has been selected and is ready for release!", SingleOf(songID));
            case "single_from_album": return Process($"The single '{song}' has been selected and is ready for release!", SingleOf(songID));
            case "schedule_tour":
                // The flag opens the strategies that require a tour. CheckStrategyEvents clears it
                // again when the tour turns out not to be booked.
                Db.Execute("UPDATE AlbumCampaigns SET hasTour = 1 WHERE AlbumCampaignID = ?", campaign.AlbumCampaignID);
                return Process("Tour has been scheduled!");
            case "album_launch_party":
                // The party is set for the album's release day and tied to its disc. The stored
                // 100 is a fallback: when the step comes due, CheckStrategyEvents draws the hype
                // from the strategy's range if the catalogue has it.
                Record(campaign, strategy, "Album Launch Party", GameCalendar.FromSeconds(album.ReleaseDateUnix), 100, album.DiscID);
                return new(true, $"The Album Launch Party has been scheduled for {album.ReleaseDateString}!");
            case { } show when surpriseShows.Contains(show):
                if (strategy.requiresAnnounced && !album.isAnnounced)
                    return new(false, "This strategy requires the album to be announced first!");
                // Raised before Process, as Record stores PopularityMin in the event. The cast
                // cuts off the fraction: 5 becomes 7.
                if (strategy.HasGlobalImpact)
                    strategy.PopularityMin = (int)(strategy.PopularityMin * 1.5f);
                return Process($"The {strategy.StrategyName} was a success!");
            default:
                Log.Warn($"Strategy '{strategy.StrategyHandle}' is not implemented.");
                return new(false, "");
        }

        // The common end of most strategies. It runs after the cases have adjusted the strategy,
        // because the hype drawn and the values recorded are read from it here.
        StrategyResult Process(string message, int? disc = null)
        {
            Log.Info(message);
            // Other types get their hype from CheckStrategyEvents once their day has come; adding
            // it here too would count it twice.
            if (strategy.StrategyType == "instant")
                AddHype(campaign.AlbumCampaignID, Rand.Int(strategy.HypeMin, strategy.HypeMax + 1));
            // This keeps the campaign's own total, apart from the player's money, which is taken
            // below. COALESCE is needed because adding to NULL gives NULL in SQL.
            Db.Execute("UPDATE AlbumCampaigns SET TotalCost = COALESCE(TotalCost, 0) + ? WHERE AlbumCampaignID = ?",
                strategy.MinCost, campaign.AlbumCampaignID);
            Record(campaign, strategy, strategy.StrategyName ?? "", date ?? GameCalendar.Today, strategy.HypeMin, disc);
            Attributes.AddToMoney(-strategy.MinCost, Finances.Album);
            return new(true, message);
        }
    }

    /// <summary>Releases a song of the album as a single. The strategy counts once the single is on its way.</summary>
    public static void ReleaseSingle(AlbumCampaign campaign, CampaignStrategy strategy, int songID, Action<StrategyResult> onDone)
    {
        // HandleStrategy answers with the refusal, so the player learns of the limit before a
        // release is planned that couldn't count.
        if (IsFull(campaign))
        {
            onDone(HandleStrategy(campaign, strategy, songID));
            return;
        }
        var isLead = strategy.StrategyHandle == "leadsingle";
        // The strategy is handled in the callback because SingleOf looks for the single's disc in
        // the database. If it found none, the step would wait for its date alone. The order names
        // the campaign for a lead single and has 0 for any other.
        UIMaster.ShowPopupRelease(
            new ReleaseOrder { Type = isLead ? "Single" : "Single from Album", SongIDs = [songID], AlbumCampaignID = isLead ? campaign.AlbumCampaignID : 0 },
            date => onDone(HandleStrategy(campaign, strategy, songID, date)));
    }

    /// <summary>Books a tour for the album. The strategy counts once it is booked.</summary>
    public static void ScheduleTour(AlbumCampaign campaign, CampaignStrategy strategy, Action<StrategyResult> onDone)
    {
        // The date is read when the tour is confirmed, not when the window opens, so it is the day
        // the player settled on. CheckStrategyEvents later looks for the tour by that date.
        if (IsFull(campaign))
            onDone(HandleStrategy(campaign, strategy));
        else
            Shell.Open<ZuvadaVazi>(setUp: app => app.OnTourDetailsConfirmed = () => onDone(HandleStrategy(campaign, strategy, date: app.selectedDate)));
    }

    /// <summary>The album's songs that a strategy can be used for.</summary>
    public static List<Songs> SongsFor(AlbumCampaign campaign, CampaignStrategy strategy)
    {
        // These fixed texts go straight into the query below. A lead single must be unreleased,
        // while a later single may be a song that is already out with the album. Other strategies
        // take every song of the player's on the album.
        var which = strategy.StrategyHandle switch
        {
            "leadsingle" => "s.Single = 0 AND s.Recorded = 1 AND s.Released = 0",
            "single_from_album" => "s.Single = 0 AND s.Recorded = 1",
            _ => "true",
        };
        // Just these columns are read, so the other properties of the returned songs hold defaults
        // and mustn't be relied on or saved back.
        return Db.Query<Songs>($"""
            SELECT s.SongID, s.Song, s.Genre, s.ownsMasters, s.RecordCompanyId FROM Songs s JOIN songsdiscs l ON l.SongID = s.SongID
            WHERE l.DiscID = ? AND s.Player = 1 AND {which} ORDER BY l.TrackNumber
            """, campaign.DiscID);
    }

    /// <summary>An appearance that was booked for the album, beside the strategies.</summary>
    public static void AddAppearance(AlbumCampaign campaign, string name, DateTime date, int hype) => Db.Execute(
        "INSERT INTO CampaignEvents (CampaignEventName, AlbumCampaignID, StrategyID, Status, ScheduledDate, Hype, Rating) VALUES (?, ?, -1, 'Scheduled', ?, ?, 0)",
        name, campaign.AlbumCampaignID, StoredDate.Text(date), hype);

    /// <summary>What the campaign may still use of a phase's strategies. Those done at once wait for their phase, and none comes after it.</summary>
    /// <param name="phase">The one that the player looks at.</param>
    public static List<CampaignStrategy> StrategiesToUse(int albumCampaignID, string phase)
    {
        if (Db.QueryFirstRecord<AlbumCampaign>("SELECT * FROM AlbumCampaigns WHERE AlbumCampaignID = ?", albumCampaignID) is not { } campaign)
            return Missing("AlbumCampaign not found");
        if (Discs.Find(campaign.DiscID) is not { } album)
            return Missing("Disc not found");
        var current = GetCurrentPhase(album);
        // Appearances are stored with StrategyID -1 and so don't use up the allowance of a
        // strategy. One that was never used counts as 0: with an allowance of 1 it is offered once
        // and then no more.
        var used = EventsOf(albumCampaignID).CountBy(step => step.StrategyID).ToDictionary();
        // A phase that ends in * is fetched whichever phase the player looks at; the star is
        // trimmed before the phases are compared. The announcement rule works both ways: an
        // announced album loses what requires secrecy, an unannounced one what requires the
        // announcement.
        return Catalogue.Query<CampaignStrategy>("SELECT * FROM CampaignStrategies WHERE Phase = ? OR Phase LIKE '%*'", phase).FindAll(strategy =>
            (strategy.StrategyType != "instant" || strategy.Phase == current)
            && !IsBefore(strategy.Phase?.TrimEnd('*'), current)
            && used.GetValueOrDefault(strategy.StrategyID) < strategy.Allowance
            && !(album.isAnnounced ? strategy.requiresUnannounced : strategy.requiresAnnounced)
            && (campaign.hasLeadSingle || !strategy.requiresLeadSingle) && (campaign.hasTour || !strategy.requiresTour));

        // Lets a missing campaign or album end in a log entry and an empty list, so callers
        // needn't handle null.
        static List<CampaignStrategy> Missing(string message)
        {
            Log.Error(message);
            return [];
        }
    }

    /// <summary>Whether a phase of the album's campaign has passed.</summary>
    public static bool IsOver(int discID, string phase) =>
        Discs.Find(discID) is not { } album || IsBefore(phase, GetCurrentPhase(album));

    /// <summary>
    /// Every row counts, whether scheduled or completed, and appearances too. When a tour that was
    /// called off or a withdrawn single has its row deleted, that place is free again.
    /// </summary>
    public static int StrategiesUsed(int albumCampaignID) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM CampaignEvents WHERE AlbumCampaignID = ?", albumCampaignID);

    private static bool IsFull(AlbumCampaign campaign) => StrategiesUsed(campaign.AlbumCampaignID) >= StrategyLimit;

    /// <summary>
    /// The casts cut off fractions: 15 × 0.7 = 10.5 becomes 10. Decimal holds such factors exactly,
    /// so 25 × 1.2 is 30 and can't fall just short of it and become 29.
    /// </summary>
    private static void ScaleHype(CampaignStrategy strategy, decimal factor) =>
        (strategy.HypeMin, strategy.HypeMax) = ((int)(strategy.HypeMin * factor), (int)(strategy.HypeMax * factor));

    /// <summary>
    /// Used for strategies done at once and, from CheckStrategyEvents, for steps that come due.
    /// Both totals must rise by the same amount.
    /// </summary>
    private static void AddHype(int albumCampaignID, int hype)
    {
        Db.Execute("UPDATE AlbumCampaigns SET TotalHype = TotalHype + ?, RecentHype = RecentHype + ? WHERE AlbumCampaignID = ?", hype, hype, albumCampaignID);
        Log.Info("Hype increased by: " + hype);
    }

    /// <param name="disc">The record that it waits for.</param>
    private static void Record(AlbumCampaign campaign, CampaignStrategy strategy, string name, DateTime date, int hype, int? disc) => Db.Execute("""
        INSERT INTO CampaignEvents (CampaignEventName, AlbumCampaignID, StrategyID, Status, ScheduledDate, Hype, Popularity, Rating, DiscID)
        VALUES (?, ?, ?, ?, ?, ?, ?, 0, ?)
        """, name, campaign.AlbumCampaignID, strategy.StrategyID, strategy.StrategyType == "instant" ? "Completed" : "Scheduled",
        StoredDate.Text(date), hype, strategy.PopularityMin, disc);

    /// <summary>
    /// If the song is on several singles, the highest DiscID is taken. With none, MAX gives NULL,
    /// hence the nullable result: the event is then tied to no record.
    /// </summary>
    private static int? SingleOf(int song) =>
        Db.ExecuteScalar<int?>("SELECT MAX(DiscID) FROM songsdiscs JOIN Discs USING (DiscID) WHERE SongID = ? AND DiscFormat = 'Single'", song);
}
