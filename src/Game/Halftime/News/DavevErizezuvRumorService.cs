/*
 * Produces rumors about the player's part in the big game and closes the season's talk once the
 * game week has come. ProcessWeeklyRumors is the weekly entry: before the game it may roll a
 * rumor, where PickRumorCandidate chooses the role and EmitRumor the text, and from the game week
 * on it calls ResolveSeasonThread. Both ways store a WorldRumors row first and then post it under
 * that row's id. Those rows are also the memory that limits rumors per season, avoids repeated
 * signals and keeps the closing post to one.
 */
namespace KEL;

/// <summary>In the weeks before the big game the world talks about whether the player will be part of it, and afterwards about whether the talk was right.</summary>
public static class DavevErizezuvRumorService
{
    private sealed record Candidate(string Role, int Chance, string? RelatedNpcName);

    /// <summary>
    /// Marks this service's rows in WorldRumors; the counts and lists here filter by it.
    /// </summary>
    private const string Domain = "DavevErizezuv";
    private const int RumorLeadWeeks = 8, MaxRumorsPerSeason = 4, AttendeeChanceSilenceFloor = 12;
    /// <summary>
    /// Stored as TargetRole and used to look up the texts in RumorCopy, so the spelling has to
    /// match there.
    /// </summary>
    private const string Attendee = "Attendee", GuestPerformer = "GuestPerformer", Headliner = "Headliner";

    /// <summary>Off, the world is silent.</summary>
    public static bool RumorsEnabled { get; set; } = true;

    /// <summary>For tests: a rumor comes in any case.</summary>
    public static bool ForceRumorRollForTesting { get; set; }

    /// <param name="currentWeek">The week that ends.</param>
    public static void ProcessWeeklyRumors(int currentWeek, int currentYear)
    {
        // The remote flag has a say once the flags are initialized; until then rumors are let
        // through.
        if (!RumorsEnabled || FeatureFlags.IsInitialized && !FeatureFlags.WorldRumorsEnabled)
            return;
        var weeksLeft = BigGame.DateIn(currentYear).GameWeek - currentWeek;
        // Includes the game week itself: a game in week 6 is resolved from the end of week 6.
        // Later weeks come here too, and ResolveSeasonThread turns repeats away.
        if (weeksLeft <= 0)
        {
            ResolveSeasonThread(currentYear);
            return;
        }
        // Nobody watches an unknown.
        if (weeksLeft > RumorLeadWeeks || LevelsManager.LevelOfCareer == 1 || CountSeasonRumors(currentYear, false) >= MaxRumorsPerSeason)
            return;
        // The chance grows as the game nears: 30 percent at 8 weeks, 50 at 4 and 65 at 1. The
        // candidate is worked out after the roll succeeds, and a forced roll still yields nothing
        // when no role qualifies.
        if ((ForceRumorRollForTesting || Rand.Int(0, 100) < Math.Clamp(70 - 5 * weeksLeft, 30, 65)) && PickRumorCandidate() is { } candidate)
            EmitRumor(candidate, currentYear, weeksLeft);
    }

    /// <summary>
    /// Forces the roll alone: the switches, the lead window, the career level and the season limit
    /// still apply.
    /// </summary>
    public static void ForceProcessForTesting()
    {
        var before = ForceRumorRollForTesting;
        ForceRumorRollForTesting = true;
        try
        {
            ProcessWeeklyRumors(GameManager.week, GameManager.year);
        }
        finally
        {
            // Restored even if processing throws, so a failed test call does not leave every later
            // roll forced.
            ForceRumorRollForTesting = before;
        }
    }

    /// <summary>
    /// The career level also gates rumors but is not printed, so silence is possible while every
    /// line looks open. The resolutions figure is the total of both kinds: three rumors and one
    /// resolution show as 3/4 and 4.
    /// </summary>
    public static string BuildRumorDebugReport()
    {
        var (week, year) = (GameManager.week, GameManager.year);
        var game = BigGame.DateIn(year).GameWeek;
        var attendee = InviteRole.Attendee.Score();
        var guest = InviteRole.GuestPerformer.Score();
        var recent = GetRecentRumors(5);
        return string.Join('\n',
        [
            "[DavevErizezuvRumors] Rumor pipeline debug",
            $"  Enabled: local={RumorsEnabled}, remote={(FeatureFlags.IsInitialized ? $"{FeatureFlags.WorldRumorsEnabled}" : "uninitialized->open")}, forceRoll={ForceRumorRollForTesting}",
            $"  Current date: Year {year}, Week {week} | Game week: {game} | WeeksUntilGame: {game - week}",
            $"  In rumor lead window (<= {RumorLeadWeeks} wks): {game - week is > 0 and <= RumorLeadWeeks}",
            $"  Attendee: score={attendee.Score}, chance={attendee.Chance} (silence floor {AttendeeChanceSilenceFloor})",
            $"  Guest: score={guest.Score}, chance={guest.Chance}, npc={guest.InvitingNpcName}",
            $"  Headliner: eligible={InviteRole.Headliner.Inexperience is null}, chance={HeadlinerChance()}",
            $"  Season rumors: {CountSeasonRumors(year, false)}/{MaxRumorsPerSeason} (+resolutions: {CountSeasonRumors(year, true)})",
            $"  Recent rumors ({recent.Count}):",
            .. recent.Select(rumor => $"    #{rumor.RumorID} y{rumor.GameYear} w{rumor.Week} [{rumor.SignalType}/{rumor.TargetRole}] i{rumor.Intensity} via {rumor.Surfaced}: {rumor.Headline}"),
        ]);
    }

    /// <summary>The latest first.</summary>
    public static List<WorldRumorRecord> GetRecentRumors(int limit) => Db.Query<WorldRumorRecord>(
        "SELECT * FROM WorldRumors WHERE Domain = ? ORDER BY WeekTotal DESC, RumorID DESC LIMIT ?", Domain, Math.Clamp(limit, 1, 100));

    public static void MarkRumorsSeen() => Db.Execute("UPDATE WorldRumors SET Seen = 1 WHERE Domain = ? AND Seen = 0", Domain);

    /// <summary>
    /// With includeResolutions true the last condition holds for every row, so the result is rumors
    /// and resolutions together, not resolutions alone.
    /// </summary>
    public static int CountSeasonRumors(int gameYear, bool includeResolutions) => Db.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM WorldRumors WHERE Domain = ? AND GameYear = ? AND (? OR IsResolution = 0)", Domain, gameYear, includeResolutions);

    public static List<string> GetSeasonSignalTypes(int gameYear) =>
    [
        .. Db.Query<WorldRumorRecord>("SELECT DISTINCT SignalType FROM WorldRumors WHERE Domain = ? AND GameYear = ? AND IsResolution = 0 AND SignalType <> ''",
            Domain, gameYear).Select(rumor => rumor.SignalType)
    ];

    /// <summary>The greatest role that is within reach; none when people have nothing to talk about.</summary>
    private static Candidate? PickRumorCandidate()
    {
        // Scored before the headliner check because a headliner rumor also names the guest role's
        // inviting act.
        var guest = InviteRole.GuestPerformer.Score();
        // Rank goes before likelihood: a headliner chance of 1 wins over a guest chance of 60. A
        // guest needs at least 11 and an attendee at least 12.
        if (HeadlinerChance() is >= 1 and var headlinerChance)
            return new(Headliner, headlinerChance, guest.InvitingNpcName);
        if (guest.Chance is > 10 and var guestChance)
            return new(GuestPerformer, guestChance, guest.InvitingNpcName);
        var attendeeChance = InviteRole.Attendee.Score().Chance;
        return attendeeChance >= AttendeeChanceSilenceFloor ? new(Attendee, attendeeChance, null) : null;
    }

    /// <summary>
    /// A player still too inexperienced counts as 0, which rules the headliner role out.
    /// </summary>
    private static int HeadlinerChance() => InviteRole.Headliner.Inexperience is null ? InviteRole.Headliner.Score().Chance : 0;

    private static void EmitRumor(Candidate candidate, int gameYear, int weeksLeft)
    {
        // The chance sets a base of 1, 2 or 3, and the roll moves it by -1, 0 or 1. A chance of 15
        // ends at 1 or 2, 30 anywhere from 1 to 3, and 60 at 2 or 3.
        var intensity = Math.Clamp(candidate.Chance switch { < 20 => 1, >= 50 => 3, _ => 2 } + Rand.Int(-1, 2), 1, 3);
        var copy = PickCopy(candidate.Role, gameYear);
        var id = InsertRumorRow(copy.Signal, candidate.Role, intensity, Fill(copy.Headline), Fill(copy.Body), gameYear, isResolution: false);
        Post(id, copy.User, Fill(copy.Message), 25, "rumor", candidate.Role, gameYear);
        Log.Info($"[DavevErizezuvRumors] Emitted rumor id={id} role={candidate.Role} signal={copy.Signal} intensity={intensity} chance={candidate.Chance}");

        // The longer patterns must go first, since replacing the bare [Artist] would destroy them.
        // The first one swaps the leading letter of the article for a capital, so "an" becomes
        // "An". Five weeks left reads "5 weeks out", four or fewer speaks of the invite window.
        string Fill(string text) =>
            text.Replace("A [Artist]", "A" + Artist.WithArticle()[1..]).Replace("[Artist]'s", Artist.Possessive()).Replace("[Artist]", Artist)
                .Replace("[When]", weeksLeft > 4 ? $"{weeksLeft} weeks out from the big game" : "with the invite window open")
                .Replace("[Headliner]", string.IsNullOrEmpty(candidate.RelatedNpcName) ? "a major halftime contender" : candidate.RelatedNpcName).WithOneArticle();
    }

    /// <summary>Each kind of sign comes once a season, as long as there is another.</summary>
    private static RumorCopy PickCopy(string role, int gameYear)
    {
        var told = GetSeasonSignalTypes(gameYear);
        var all = RumorCopy.For(role);
        var fresh = all.FindAll(copy => !told.Contains(copy.Signal));
        // Once every signal for the role has been used this season, all texts are open again. The
        // role needs at least one text, or there is nothing to index.
        var choice = fresh.Count > 0 ? fresh : all;
        return choice[Rand.Int(0, choice.Count)];
    }

    private static void ResolveSeasonThread(int gameYear)
    {
        var told = CountSeasonRumors(gameYear, false);
        // Without rumors there is nothing to close. A total above the rumor count means a
        // resolution is already stored: 3 rumors and a total of 4 stop here.
        if (told == 0 || CountSeasonRumors(gameYear, true) > told)
            return;
        // A NULL ResponseStatus does not count as booked, since a comparison with NULL is not true
        // in SQL.
        var isBooked = Db.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE GameYear = ? AND Accepted = 1 AND ResponseStatus <> 'NotSelected'", gameYear) > 0;
        var (signal, intensity, headline, body, user, message, category) = isBooked
            ? ("SeasonConfirmed", 2, "The Whispers Were Right", $"Weeks of Derid Odudazer speculation around {Artist} turned out to be real.", "Halftime Watch",
                $"Every scout sighting and shortlist whisper around {Artist} this season? Real. Receipts matter. #DavevErizezuv", "invite_confirmed")
            : ("SeasonClosed", 1, "League Went Another Way This Year",
                $"The Derid Odudazer buzz around {Artist} cooled off as the league finalized its plans without them.", "League Insider",
                $"The Derid Odudazer halftime chatter around {Artist} has gone quiet. The league finalized its plans, and this wasn't the year. Threads like this have a way of reopening, though.", "invite_missed");
        // The stored resolution is what the check at the top finds the next week, so this ends the
        // season's thread.
        var id = InsertRumorRow(signal, null, intensity, headline, body, gameYear, isResolution: true);
        Post(id, user, message, 100, category, null, gameYear);
        Log.Info($"[DavevErizezuvRumors] Season {gameYear} rumor thread resolved (booked={isBooked}).");
    }

    private static string Artist => string.IsNullOrEmpty(GameManager.bandName) ? "the artist" : GameManager.bandName;

    private static int InsertRumorRow(string signal, string? role, int intensity, string headline, string body, int gameYear, bool isResolution)
    {
        Db.Execute("""
            INSERT INTO WorldRumors (Domain, SignalType, TargetRole, Intensity, Headline, Body, GameYear, Week, WeekTotal, Surfaced, IsResolution) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, 'Feed', ?)
            """, Domain, signal, role, intensity, headline, body, gameYear, GameManager.week, GameManager.weekTotal, isResolution);
        // Has to follow the insert directly, because any other insert on the connection would
        // change the id.
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>
    /// Needs the row to exist already: it moves Surfaced from 'Feed' to 'Vediza' by id. The user
    /// name serves as the display name too.
    /// </summary>
    private static void Post(int rumorId, string user, string message, int chance, string category, string? role, int gameYear)
    {
        GameReports.PostRumor(user, user, message, chance, category, role, gameYear);
        Db.Execute("UPDATE WorldRumors SET Surfaced = 'Vediza', ZeroriziStoryID = 0 WHERE RumorID = ?", rumorId);
    }
}
