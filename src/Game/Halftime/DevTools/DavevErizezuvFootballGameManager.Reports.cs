/*
 * Prints what the career's database holds on the big game, and explains how invitations are
 * scored. The table reports run inside Section, which supplies the heading and turns an exception
 * into one line of text, and BuildAllDbChecksReport joins them. The three invitation reports work
 * out the current score and chance with the feature's own methods, then hand them to InviteReport
 * for a common layout. Those three don't go through Section, so an exception there reaches the
 * caller.
 */
using System.Text;
using static KEL.BigGame;

namespace KEL;

/// <summary>A row of the calendar, as the report lists it.</summary>
public sealed class DavevErizezuvCalendarEventRow
{
    /// <summary>
    /// The property names are those of the columns in the calendar query, which is how values find
    /// their place; rename both together.
    /// </summary>
    public int EventID { get; set; }
    /// <summary>
    /// Kept in seconds; the calendar report turns it into a date with GameCalendar.FromSeconds.
    /// </summary>
    public long EventDate { get; set; }
    public string? EventType { get; set; }
    public string? EventName { get; set; }
    /// <summary>
    /// For rows of this feature the report shows it as the history row's number, and ThirdPartyType
    /// as the role.
    /// </summary>
    public int ThirdPartyID { get; set; }
    public string? ThirdPartyType { get; set; }
    public string? Purpose { get; set; }
}

/// <summary>For developers: what the feature has in the career's database, as text.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    private const string Header = "[DavevErizezuvFootballGame][DB] ";

    /// <summary>
    /// A section that worked ends with a line break of its own, so joining leaves a blank line
    /// after it; a failed one has none. The empty last item ends the whole text with a line break.
    /// </summary>
    public static string BuildAllDbChecksReport() => string.Join(Environment.NewLine,
        BuildVersionAndIntegrityDbCheckReport(), BuildHistoryDbCheckReport(), BuildPreparationDbCheckReport(),
        BuildAftermathDbCheckReport(), BuildZeroriziDbCheckReport(), BuildCalendarDbCheckReport(), BuildLineupDbCheckReport(), "");

    public static string BuildVersionAndIntegrityDbCheckReport() => Section("Version and integrity", "Version/integrity", add =>
    {
        add("  DatabaseVersion=" + DatabaseSetting.Read("DatabaseVersion"));
        // SQLite answers "ok" when it finds nothing wrong. The quick check skips comparing indexes
        // with their tables, so it can pass where the full check below does not.
        add("  quick_check=" + Db.ExecuteScalar<string>("PRAGMA quick_check"));
        add("  integrity_check=" + Db.ExecuteScalar<string>("PRAGMA integrity_check"));
    });

    /// <summary>
    /// The total counts the whole table, while the list stops at the ten highest HistoryIDs, which
    /// is the order of adding and not of game years.
    /// </summary>
    public static string BuildHistoryDbCheckReport() => Section("Latest history rows", "History", add =>
    {
        add("  total=" + Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory"));
        foreach (var row in Db.Query<DavevErizezuvFootballGameHistory>("SELECT * FROM DavevErizezuvFootballGameHistory ORDER BY HistoryID DESC LIMIT 10"))
        {
            add($"  #{row.HistoryID} Y{row.GameYear} W{row.GameWeek} role={NullDash(row.Role)} status={NullDash(row.ResponseStatus)} grade={NullDash(row.ResultGrade)} reception={row.ReceptionScore} "
                + $"controversy={row.ControversyTriggered} streams={row.StreamsBoost:N0} streamMod={row.StreamingModifier:0.##}x/{row.StreamingModifierWeeks}w "
                + $"fallout={NullDash(row.NegativeFalloutType)}/{row.NegativeFalloutWeeks}w radio={row.RadioResistanceModifier:0.##} meme={row.MemeBacklashTriggered}");
        }
    });

    /// <summary>
    /// Preparations, songs and guests share one Section, so a failure in the guest query also drops
    /// the two lists before it from the text.
    /// </summary>
    public static string BuildPreparationDbCheckReport() => Section("Latest preparation rows", "Preparation", add =>
    {
        foreach (var row in Db.Query<DavevErizezuvFootballGamePreparation>(
            "SELECT * FROM DavevErizezuvFootballGamePreparation ORDER BY PreparationID DESC LIMIT 10"))
        {
            add($"  prep=#{row.PreparationID} history=#{row.HistoryID} Y{row.GameYear} W{row.GameWeek} D{row.GameDay} status={NullDash(row.Status)} choice={NullDash(row.PrepChoice)} "
                + $"spend={row.RehearsalSpend:N0} riskMod={row.RiskModifier} receptionMod={row.ReceptionModifier}");
        }

        add("  setlist:");
        // The limit of 30 is for the songs of all preparations together, so the oldest preparation
        // shown may be cut off in the middle of its setlist.
        foreach (var row in Db.Query<DavevErizezuvFootballGameSetlistSong>("SELECT * FROM DavevErizezuvFootballGameSetlistSongs ORDER BY PreparationID DESC, SortOrder ASC LIMIT 30"))
            add($"    prep=#{row.PreparationID} order={row.SortOrder} song=#{row.SongID} \"{NullDash(row.SongTitle)}\" genre={NullDash(row.SongGenre)} quality={row.QualityScore}");
        add("  guests:");
        foreach (var row in Db.Query<DavevErizezuvFootballGameGuest>(
            "SELECT * FROM DavevErizezuvFootballGameGuests ORDER BY PreparationID DESC, SortOrder ASC LIMIT 30"))
        {
            add($"    prep=#{row.PreparationID} order={row.SortOrder} npc=#{row.BandRowId} {NullDash(row.ArtistName)} genre={NullDash(row.Genre)} rel={row.RelationshipAtSelection} pop={row.PopularityAtSelection} "
                + $"sameGenre={row.SameGenre} synergy={row.GenreSynergy} reliable={row.ReliabilityScore} upstage={row.UpstageRisk} controversy={row.ControversyRisk}");
        }
    });

    public static string BuildAftermathDbCheckReport() => Section("Aftermath effects", "Aftermath", add =>
    {
        // Weeks here are running totals, not weeks of a year. This number lets a reader judge the
        // ranges below: at 120, an effect of 112-118 is over, whatever its active flag says.
        add("  currentWeekTotal=" + GameManager.weekTotal);
        foreach (var row in Db.Query<DavevErizezuvFootballGameAftermathEffect>(
            "SELECT * FROM DavevErizezuvFootballGameAftermathEffects ORDER BY EffectID DESC LIMIT 30"))
        {
            add($"  effect=#{row.EffectID} history=#{row.HistoryID} type={NullDash(row.EffectType)} scope={NullDash(row.TargetScope)} mult={row.Multiplier:0.##} flat={row.FlatBoost:N0} "
                + $"weeks={row.StartWeekTotal}-{row.EndWeekTotal} active={row.IsActive}");
        }

        add("  song stream markers:");
        // Looks for any end week above 0 and not for one still ahead, so markers that have run out
        // are listed too. Only the named columns are read; use no other property of the row here
        // without adding its column.
        foreach (var row in Db.Query<Songs>("""
            SELECT SongID, Song, Weeks, DavevErizezuvStreamModifier, DavevErizezuvStreamBoostUntilWeekTotal, DavevErizezuvStreamBoostScope
            FROM Songs WHERE DavevErizezuvStreamBoostUntilWeekTotal > 0 ORDER BY SongID DESC LIMIT 30
            """))
        {
            add($"    song=#{row.SongID} \"{NullDash(row.Song)}\" weeks={row.Weeks} mod={row.DavevErizezuvStreamModifier:0.##}x untilWT={row.DavevErizezuvStreamBoostUntilWeekTotal} scope={NullDash(row.DavevErizezuvStreamBoostScope)}");
        }

        add("  disc radio markers:");
        // Works as for the songs: radio markers whose end week has passed stay in the list as long
        // as the stored number is above 0.
        foreach (var row in Db.Query<Discs>("""
            SELECT DiscID, Title, DiscFormat, Wks, DavevErizezuvRadioModifier, DavevErizezuvRadioResistanceUntilWeekTotal, DavevErizezuvRadioResistanceScope
            FROM Discs WHERE DavevErizezuvRadioResistanceUntilWeekTotal > 0 ORDER BY DiscID DESC LIMIT 30
            """))
        {
            add($"    disc=#{row.DiscID} \"{NullDash(row.Title)}\" format={NullDash(row.DiscFormat)} weeks={row.Wks} mod={row.DavevErizezuvRadioModifier:0.##}x "
                + $"untilWT={row.DavevErizezuvRadioResistanceUntilWeekTotal} scope={NullDash(row.DavevErizezuvRadioResistanceScope)}");
        }
    });

    public static string BuildZeroriziDbCheckReport() => Section("Zerorizi story rows", "Zerorizi", add =>
    {
        // Stories belong to this feature when their SourceType equals EventPack. The count and the
        // list must use the same filter, or the total won't match the rows.
        add("  total=" + Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ZeroRiziStories WHERE SourceType = ?", EventPack));
        foreach (var row in Db.Query<ZeroRiziStory>(
            "SELECT StoryID, SourceType, SourceID, Headline, ShortSummary, Day, Week, Year FROM ZeroRiziStories WHERE SourceType = ? ORDER BY StoryID DESC LIMIT 10", EventPack))
        {
            add($"  story=#{row.StoryID} source=#{row.SourceID} Y{row.Year} W{row.Week} D{row.Day} headline=\"{NullDash(row.Headline)}\"");
            add("    " + NullDash(row.ShortSummary));
        }
    });

    public static string BuildCalendarDbCheckReport() => Section("Calendar rows", "Calendar", add =>
    {
        add("  total=" + Db.ExecuteScalar<int>("SELECT COUNT(*) FROM CalendarEvents WHERE EventType = ?", EventPack));
        // The latest event date comes first, so games still ahead stand above past ones; EventID
        // settles the order of rows with the same date.
        foreach (var row in Db.Query<DavevErizezuvCalendarEventRow>("""
            SELECT EventID, EventDate, EventType, EventName, ThirdPartyID, ThirdPartyType, Purpose FROM CalendarEvents WHERE EventType = ? ORDER BY EventDate DESC, EventID DESC LIMIT 20
            """, EventPack))
        {
            add($"  event=#{row.EventID} {GameCalendar.FromSeconds(row.EventDate):yyyy-MM-dd} type={NullDash(row.EventType)} role={NullDash(row.ThirdPartyType)} history=#{row.ThirdPartyID} "
                + $"name=\"{NullDash(row.EventName)}\" purpose={NullDash(row.Purpose)}");
        }
    });

    public static string BuildLineupDbCheckReport() => Section("Latest annual lineups", "Lineup", add =>
    {
        add("  total=" + Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameLineups"));
        foreach (var row in Db.Query<DavevErizezuvFootballGameLineup>("SELECT * FROM DavevErizezuvFootballGameLineups ORDER BY GameYear DESC LIMIT 10"))
        {
            // Blank names are dropped before joining, so a lineup with guests in the first and
            // third places prints two names and a single comma.
            add($"  Y{row.GameYear} playerHeadliner={row.IsPlayerHeadliner} headliner={NullDash(row.HeadlinerName)} pop={row.HeadlinerPopularity} repeatGap={row.HeadlinerRepeatGap} "
                + $"guests={NullDash(string.Join(", ", new[] { row.Guest1Name, row.Guest2Name, row.Guest3Name }.Where(name => !string.IsNullOrWhiteSpace(name))))}");
        }
    });

    public static string BuildAttendeeInviteDebugReport()
    {
        // Scored once, and the chance is taken from that same result, so the two figures printed
        // together belong together.
        var score = CalculateAttendeeInviteScore();
        return InviteReport("Attendee", AttendeeRole, InviteRole.Attendee.RollStat,
            HasRolledAttendeeInviteThisYear(GameManager.year), score, CalculateAttendeeInviteChance(score.Score),
            [$"  Popularity: {score.Popularity}", $"  Previous accepted: {score.PreviousAcceptedInvites}, previous declined: {score.PreviousDeclinedInvites}"],
            "  Accepted awaiting attendance: " + GameHistory.Count("Role = 'Attendee' AND Accepted = 1 AND ResponseStatus = 'Accept'"));
    }

    public static string BuildGuestPerformerInviteDebugReport()
    {
        var score = CalculateGuestPerformerInviteScore();
        return InviteReport("Guest performer", GuestPerformerRole, InviteRole.GuestPerformer.RollStat, HasRolledGuestPerformerInviteThisYear(GameManager.year),
            score, CalculateGuestPerformerInviteChance(score), [$"  Inviting NPC: {score.InvitingNpcName}, relationship={score.NpcRelationship}",
                $"  Genre: player={score.PlayerGenre}, npc={score.InvitingNpcGenre}, same={score.SameGenre}, synergy={score.GenreSynergy}"],
            "  Prior guest performer invites: " + GameHistory.Count("Role = 'Guest Performer'"));
    }

    public static string BuildHeadlinerInviteDebugReport()
    {
        var score = CalculateHeadlinerInviteScore();
        return InviteReport("Headliner", HeadlinerRole, InviteRole.Headliner.RollStat, HasRolledHeadlinerInviteThisYear(GameManager.year),
            score, CalculateHeadlinerInviteChance(score), [$"  Popularity: {score.Popularity}",
                $"  Previous attended: {score.PreviousAttendedInvites}, selected guest: {score.PreviousSelectedGuestInvites}, declined attendee: {score.PreviousDeclinedInvites}"],
            "  Prior headliner invites: " + GameHistory.Count("Role = 'Headliner'"));
    }

    private static string InviteReport(string name, string role, string rollStat,
        bool isRolled, AttendeeInviteScore score, int chance, string[] facts, string past)
    {
        var game = GetDavevErizezuvFootballGameDate(GameManager.year);
        return string.Join(Environment.NewLine,
        [
            $"[DavevErizezuvFootballGame] {name} invite debug",
            $"  Current game date: Year {GameManager.year}, Week {GameManager.week}, Day {GameManager.day}",
            $"  Event date: Year {game.GameYear}, Week {game.GameWeek}, Day {game.GameDay}, RealDate {game.EventDateIso}",
            $"  Invite window: Weeks {Math.Max(1, game.GameWeek - InviteRole.WeeksBeforeGame)}-{game.GameWeek - 1}, inWindow={IsInAttendeeInviteWindow(GameManager.year, GameManager.week)}",
            $"  Score: {score.Score}, chance={chance}, reason={score.InviteReason}",
            $"  NPL relationship: {score.NplRelationship}",
            .. facts,
            $"  Last rolled year: {PlayerStatsService.GetInt(rollStat, 0)}, rolledThisYear={isRolled}",
            $"  Pending {name.ToLowerInvariant()} invites: {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL", GetInviteTypeForRole(role))}",
            past
        ]);
    }

    /// <summary>One broken table doesn't hide the others.</summary>
    private static string Section(string title, string name, Action<Action<string>> write)
    {
        var text = new StringBuilder().AppendLine(Header + title);
        try
        {
            write(line => text.AppendLine(line));
            return text.ToString();
        }
        catch (Exception e)
        {
            return $"{Header}{name} check failed: {e.Message}";
        }
    }

    private static string NullDash(string? text) => Or(text, "-");
}
