/*
 * Books one halftime lineup a year into DavevErizezuvFootballGameLineups and announces it in the
 * league's news. The yearly method first looks for a stored lineup, then for a booking of the
 * player as headliner, then for the act that asked the player to be its guest, and only then ranks
 * the candidates. Guests are chosen after the headliner, because their scores and exclusions
 * depend on it. The stored rows are also the memory from which later years work out how long ago
 * an act last headlined.
 */
namespace KEL;

/// <summary>Who plays the halftime show in a year without the player. Nobody is drawn by lot: the same world books the same acts.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// Equals the upper bound in GetNpcLineupCandidateBands, so a larger number here changes
    /// nothing unless that bound is raised too.
    /// </summary>
    private const int HeadlinerCandidates = 150;
    private const int GuestCandidates = 80;
    /// <summary>
    /// The table has columns for three guests and FormatGuestList names three; a fourth would be
    /// picked but neither stored nor announced.
    /// </summary>
    private const int MostGuests = 3;

    /// <summary>Years in which nobody headlines again while somebody else can.</summary>
    private const int RestYears = 3;

    /// <summary>Books the year's halftime show, once. While no act has a record out, the next week tries again.</summary>
    public static void EnsureAnnualNpcLineupIfPlayerNotHeadliner(int gameYear)
    {
        // A stored row of either kind, the player's or another act's, ends the work, which makes
        // repeated calls harmless.
        if (gameYear < 1 || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameLineups WHERE GameYear = ?", gameYear) > 0)
            return;
        // Comes before any choice of an act, since the marker fills the year's row and so keeps
        // later calls from booking someone else. No lineup news is written on this path.
        if (HasPlayerHeadlinerBookingForYear(gameYear))
        {
            InsertPlayerHeadlinerLineupMarker(gameYear);
            return;
        }
        // Whoever has asked the player into the show is the one who plays it.
        var headliner = FindNpcBandByName(GetSelectedGuestPerformerInviteForYear(gameYear)?.InvitingNpcName);
        // An act without a released record can't headline even if it invited the player, so the
        // choice falls back to the ranking.
        if (headliner is not null && !HasNpcHeadlinerDiscography(headliner))
        {
            Tell($"Guest invite NPC '{headliner.name}' skipped as halftime headliner for Y{gameYear}; no released discography found.");
            headliner = null;
        }
        // Only the ranking looks at the years of rest: the act that invited the player plays even
        // if it headlined last year.
        headliner ??= PickNpcHalftimeHeadliner(gameYear);
        // Returns without writing a row, so the year stays open for the next call.
        if (headliner is null || string.IsNullOrWhiteSpace(headliner.name))
        {
            Warn($"Could not resolve NPC halftime headliner for Y{gameYear}.");
            return;
        }
        var guests = PickNpcHalftimeGuests(gameYear, headliner, MostGuests);
        InsertLineup(gameYear, isPlayer: false, headliner.name, headliner.genre, OutOf100(headliner.USAPop), BandRowId(headliner),
            GetNpcHeadlinerRepeatGap(gameYear, headliner.name), guests);
        InsertNpcLineupNplNews(gameYear, headliner, guests);
        Tell($"Booked NPC halftime lineup Y{gameYear}: headliner={headliner.name}, guests={string.Join(", ", guests.Select(guest => guest.name))}");
    }

    /// <summary>
    /// False sorts before true, so each act that has rested, or never headlined, goes before those
    /// with a gap of 1 to 3 years, whatever their scores. Resting acts stay in the list as a last
    /// resort. The record check comes last because it costs a query for each act and stops at the
    /// first that passes.
    /// </summary>
    public static Bands? PickNpcHalftimeHeadliner(int gameYear) => GetNpcLineupCandidateBands(HeadlinerCandidates)
        .Select(band => (Band: band, Gap: GetNpcHeadlinerRepeatGap(gameYear, band.name)))
        .OrderBy(candidate => candidate.Gap is > 0 and <= RestYears)
        .ThenByDescending(candidate => ScoreNpcHeadlinerCandidate(gameYear, candidate.Band, candidate.Gap))
        .Select(candidate => candidate.Band).FirstOrDefault(HasNpcHeadlinerDiscography);

    /// <summary>
    /// Goes down the ranking and takes whoever fits, so the list can be shorter than asked for, or
    /// empty. Blank names, the player's own act, repeated names and the headliner are passed over.
    /// </summary>
    public static List<Bands> PickNpcHalftimeGuests(int gameYear, Bands? headliner, int maxGuests)
    {
        var guests = new List<Bands>();
        if (maxGuests <= 0)
            return guests;
        foreach (var band in GetNpcLineupCandidateBands(GuestCandidates).OrderByDescending(band => ScoreNpcGuestCandidate(gameYear, band, headliner)))
        {
            if (string.IsNullOrWhiteSpace(band.name) || Same(band.name, GameManager.bandName) || guests.Exists(guest => Same(guest.name, band.name)))
                continue;
            // Compares row and name, since either one alone may give the headliner away.
            if (headliner is not null && (BandRowId(band) == BandRowId(headliner) || Same(band.name, headliner.name)))
                continue;
            guests.Add(band);
            if (guests.Count == maxGuests)
                break;
        }
        return guests;
    }

    /// <param name="repeatGap">Years since the act last headlined, 0 for never.</param>
    public static int ScoreNpcHeadlinerCandidate(int gameYear, Bands candidate, int repeatGap) =>
        3 * OutOf100(candidate.USAPop) + Math.Clamp(candidate.live, 0, 100) + Math.Clamp(candidate.commercial, 0, 100) / 2 + StableRange(gameYear, candidate.name, 21, 0, 30)
        + repeatGap switch { <= 0 => 25, <= RestYears => -500, < 6 => 45 * repeatGap - 270, _ => 0 };

    /// <summary>
    /// Popularity 70, live 60 and the headliner's genre give 140 + 60 + 12 = 212, plus a draw of 0
    /// to 24 that is fixed for the act and year. The draw can reorder acts that are close, but
    /// can't lift one that is 25 points behind. Without a headliner there are no genre points.
    /// </summary>
    public static int ScoreNpcGuestCandidate(int gameYear, Bands candidate, Bands? headliner) =>
        StableRange(gameYear, candidate.name, 31, 0, 25) + 2 * OutOf100(candidate.USAPop) + Math.Clamp(candidate.live, 0, 100) + (IsSameGenre(candidate.genre, headliner?.genre) ? 12 : 0);

    /// <summary>The acts that are best known in the league's country.</summary>
    public static List<Bands> GetNpcLineupCandidateBands(int limit) => Db.Query<Bands>($"""
        SELECT *, rowid AS rowid FROM bands WHERE {RivalActs.Performing} AND name <> '' ORDER BY USAPop DESC, popular DESC LIMIT ?
        """, GameManager.bandName, Math.Clamp(limit, 10, 150));

    /// <summary>
    /// Looks only at earlier years and at shows that weren't the player's. An act that last
    /// headlined in year 3 has a gap of 4 in year 7, which costs it 4 * 45 - 270 = -90 points in
    /// ScoreNpcHeadlinerCandidate. 0 means never, and earns 25.
    /// </summary>
    public static int GetNpcHeadlinerRepeatGap(int gameYear, string? artistName)
    {
        if (string.IsNullOrWhiteSpace(artistName))
            return 0;
        var last = Db.ExecuteScalar<int>("""
            SELECT COALESCE(MAX(GameYear), 0) FROM DavevErizezuvFootballGameLineups WHERE IsPlayerHeadliner = 0 AND HeadlinerName = ? COLLATE NOCASE AND GameYear < ?
            """, artistName, gameYear);
        return last < 1 ? 0 : gameYear - last;
    }

    /// <summary>
    /// One released single, EP or album is enough. A blank name is false without a query.
    /// </summary>
    public static bool HasNpcHeadlinerDiscography(Bands? candidate) => !string.IsNullOrWhiteSpace(candidate?.name) && Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM AllDiscs WHERE Artist = ? COLLATE NOCASE AND Released = 1 AND DiscFormat IN ('Single', 'EP', 'Album'))
        """, candidate.name);

    /// <summary>
    /// Null for a blank name lets the yearly method pass on the inviting act's name even when the
    /// player has no guest spot.
    /// </summary>
    public static Bands? FindNpcBandByName(string? bandName) => string.IsNullOrWhiteSpace(bandName) ? null
        : Db.QueryFirstRecord<Bands>("SELECT *, rowid AS rowid FROM bands WHERE name = ? COLLATE NOCASE AND performer = true LIMIT 1", bandName);

    /// <summary>The show in which the player has a place that year.</summary>
    public static DavevErizezuvFootballGameHistory? GetSelectedGuestPerformerInviteForYear(int gameYear) => Db.QueryFirstRecord<DavevErizezuvFootballGameHistory>("""
        SELECT * FROM DavevErizezuvFootballGameHistory
        WHERE GameYear = ? AND Role = ? AND COALESCE(InvitingNpcName, '') <> '' AND (Accepted = 1 OR ResponseStatus IN ('Selected', 'Performed'))
        ORDER BY HistoryID DESC LIMIT 1
        """, gameYear, GuestPerformerRole);

    /// <summary>The year's show is the player's.</summary>
    public static void InsertPlayerHeadlinerLineupMarker(int gameYear) =>
        InsertLineup(gameYear, isPlayer: true, Or(GameManager.bandName, "Player artist"), Attributes.genre, PlayerPopularity, 0, 0, []);

    /// <summary>
    /// The key holds only the year, so a year has one lineup item whoever plays. Both team keys are
    /// null, as the news concerns no team.
    /// </summary>
    public static void InsertNpcLineupNplNews(int gameYear, Bands? headliner, List<Bands> guests)
    {
        if (headliner is null || string.IsNullOrWhiteSpace(headliner.name))
            return;
        var others = FormatGuestList(guests);
        InsertNplNews($"npc-lineup-{gameYear}", gameYear, "Halftime", null, null, headliner.name + " booked for Derid Odudazer halftime show",
            $"{headliner.name} will headline the {GameName} halftime show" + (others == "" ? ", giving NPL Football its music centerpiece." : $" with {others} joining the broadcast-stage plan."), 75);
    }

    /// <summary>
    /// Blank names are dropped before counting, so three guests with one unnamed read as "A and B".
    /// A null list gives an empty text, on which the news chooses its other ending.
    /// </summary>
    public static string FormatGuestList(List<Bands>? guests) => (guests ?? []).Where(guest => !string.IsNullOrWhiteSpace(guest?.name)).Select(guest => guest.name).ToList() switch
    {
        [] => "",
        [var one] => one,
        [var one, var two] => $"{one} and {two}",
        [var one, var two, var three, ..] => $"{one}, {two}, and {three}"
    };

    /// <summary>
    /// An index past the end gives 0, as GetGuestName gives null, so a short guest list still fills
    /// each column of the row.
    /// </summary>
    public static int GetGuestBandRowId(List<Bands>? guests, int index) => guests?.ElementAtOrDefault(index) is { } guest ? BandRowId(guest) : 0;

    public static string? GetGuestName(List<Bands>? guests, int index) => guests?.ElementAtOrDefault(index)?.name;

    /// <summary>
    /// The rowid is filled only where the query selects it by name; otherwise the act's BandId
    /// stands in.
    /// </summary>
    private static int BandRowId(Bands band) => band.rowid > 0 ? band.rowid : band.BandId;

    /// <summary>
    /// Two missing genres don't count as the same, so acts without one get no bonus for it.
    /// </summary>
    private static bool IsSameGenre(string? one, string? other) => !string.IsNullOrWhiteSpace(one) && !string.IsNullOrWhiteSpace(other) && Same(one, other);

    /// <summary>
    /// The values go by position: the 18 after the statement must keep the order of the columns. If
    /// the table already holds a conflicting row, that row stays and the new one is dropped without
    /// an error. The player's marker comes with band row 0, gap 0 and no guests.
    /// </summary>
    private static void InsertLineup(int gameYear, bool isPlayer, string name, string? genre, int popularity, int bandRowId, int repeatGap, List<Bands> guests)
    {
        var date = GetDavevErizezuvFootballGameDate(gameYear);
        Db.Execute("""
            INSERT OR IGNORE INTO DavevErizezuvFootballGameLineups (GameYear, RealYear, GameWeek, GameDay, EventDateIso, IsPlayerHeadliner,
                HeadlinerBandRowId, HeadlinerName, HeadlinerGenre, HeadlinerPopularity, HeadlinerRepeatGap,
                Guest1BandRowId, Guest1Name, Guest2BandRowId, Guest2Name, Guest3BandRowId, Guest3Name, CreatedWeekTotal)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, gameYear, UIMaster.ConvertGameYearToRealYear(gameYear), date.GameWeek, date.GameDay, date.EventDateIso, isPlayer,
            bandRowId, name, genre, popularity, repeatGap,
            GetGuestBandRowId(guests, 0), GetGuestName(guests, 0), GetGuestBandRowId(guests, 1), GetGuestName(guests, 1), GetGuestBandRowId(guests, 2), GetGuestName(guests, 2),
            Math.Max(GameManager.weekTotal, 0));
    }
}
