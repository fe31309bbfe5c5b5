/*
 * Decides who plays a year's halftime show and stores it as one line-up row. Book takes the player
 * if the headliner role is booked, then the act that invited the player as a guest, and otherwise
 * the best candidate from PickHeadliner. PickGuests fills the remaining places, Insert saves the
 * row and Announce passes it to the league news. The stored rows feed back into later years
 * through RepeatGap, which holds recent headliners back. Scores take their spread from
 * FootballLeague.StableRange, so equal data gives equal choices.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>Who plays the halftime show in a year without the player. Nobody is drawn by lot: the same world books the same acts.</summary>
internal static class HalftimeLineup
{
    /// <summary>
    /// Matches the upper limit in Candidates, so raising this number alone would bring no further
    /// acts.
    /// </summary>
    private const int HeadlinerCandidates = 150;
    private const int GuestCandidates = 80;

    /// <summary>Years in which nobody headlines again while somebody else can.</summary>
    private const int RestYears = 3;

    /// <summary>This year's line-up of the halftime show, or the last one before it.</summary>
    public static DavevErizezuvFootballGameLineup? Latest => Db.QueryFirstRecord<DavevErizezuvFootballGameLineup>(
        "SELECT * FROM DavevErizezuvFootballGameLineups WHERE GameYear <= ? ORDER BY GameYear DESC LIMIT 1", GameManager.year);

    /// <summary>Books the year's halftime show, once. While no act has a record out, the next week tries again.</summary>
    public static void Book(int gameYear)
    {
        // A year that has its row is finished, which also keeps the picking and the news from
        // running again.
        if (gameYear < 1 || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameLineups WHERE GameYear = ?", gameYear) > 0)
            return;
        if (HeadlinerRole.IsBooked(gameYear))
        {
            // The player's row gets row id 0, repeat gap 0 and no guests, and this path writes no
            // league news.
            BookPlayer(gameYear);
            return;
        }
        // Whoever has asked the player into the show is the one who plays it.
        var headliner = Find(PlayersSpot(gameYear)?.InvitingNpcName);
        // An inviting act must have a released record like any other headliner. Without one it is
        // dropped here, and the normal choice below takes over.
        if (headliner is not null && !HasRecord(headliner))
        {
            Tell($"Guest invite NPC '{headliner.name}' skipped as halftime headliner for Y{gameYear}; no released discography found.");
            headliner = null;
        }
        // Runs when nobody invited the player, the inviter was not found, or it was just dropped.
        headliner ??= PickHeadliner(gameYear);
        if (headliner is null || string.IsNullOrWhiteSpace(headliner.name))
        {
            Warn($"Could not resolve NPC halftime headliner for Y{gameYear}.");
            return;
        }
        var guests = PickGuests(gameYear, headliner, ShowGuests.MostGuests);
        Insert(gameYear, isPlayer: false, headliner.name, headliner.genre, OutOf100(headliner.USAPop), BandRowId(headliner),
            RepeatGap(gameYear, headliner.name), guests);
        Announce(gameYear, headliner, guests);
        Tell($"Booked NPC halftime lineup Y{gameYear}: headliner={headliner.name}, guests={string.Join(", ", guests.Select(guest => guest.name))}");
    }

    /// <summary>
    /// Acts with a gap of 1 to 3 years sort behind all others whatever their score, because false
    /// orders before true. HasRecord queries the database, so it is checked last and in order,
    /// stopping at the first act that passes. Equal scores keep the order of Candidates. The result
    /// is null when no candidate has a record out.
    /// </summary>
    public static Bands? PickHeadliner(int gameYear) => Candidates(HeadlinerCandidates)
        .Select(band => (Band: band, Gap: RepeatGap(gameYear, band.name)))
        .OrderBy(candidate => candidate.Gap is > 0 and <= RestYears)
        .ThenByDescending(candidate => ScoreHeadliner(gameYear, candidate.Band, candidate.Gap))
        .Select(candidate => candidate.Band).FirstOrDefault(HasRecord);

    /// <summary>
    /// Walks the candidates from the best score down and may return fewer than maxGuests, even an
    /// empty list. Unlike headliners, guests are not asked for a released record.
    /// </summary>
    public static List<Bands> PickGuests(int gameYear, Bands? headliner, int maxGuests)
    {
        var guests = new List<Bands>();
        if (maxGuests <= 0)
            return guests;
        foreach (var band in Candidates(GuestCandidates).OrderByDescending(band => ScoreGuest(gameYear, band, headliner)))
        {
            // Skips the player's own act and a name that is already on the list, so two bands
            // sharing a name cannot both appear.
            if (string.IsNullOrWhiteSpace(band.name) || Same(band.name, GameManager.bandName) || guests.Exists(guest => Same(guest.name, band.name)))
                continue;
            // Compared by row id and by name, so the headliner is also kept out when one of the
            // two differs.
            if (headliner is not null && (BandRowId(band) == BandRowId(headliner) || Same(band.name, headliner.name)))
                continue;
            guests.Add(band);
            if (guests.Count == maxGuests)
                break;
        }
        return guests;
    }

    /// <param name="repeatGap">Years since the act last headlined, 0 for never.</param>
    public static int ScoreHeadliner(int gameYear, Bands candidate, int repeatGap) =>
        3 * OutOf100(candidate.USAPop) + Math.Clamp(candidate.live, 0, 100)
        + Math.Clamp(candidate.commercial, 0, 100) / 2 + FootballLeague.StableRange(gameYear, candidate.name, 21, 0, 30)
        + repeatGap switch { <= 0 => 25, <= RestYears => -500, < 6 => 45 * repeatGap - 270, _ => 0 };

    /// <summary>
    /// Popularity counts double, and a shared genre is worth as much as six points of it.
    /// Popularity 60, live 70, luck 10 and the same genre make 120 + 70 + 10 + 12 = 212.
    /// </summary>
    public static int ScoreGuest(int gameYear, Bands candidate, Bands? headliner) => FootballLeague.StableRange(gameYear, candidate.name, 31, 0, 25)
        + 2 * OutOf100(candidate.USAPop) + Math.Clamp(candidate.live, 0, 100) + (IsSameGenre(candidate.genre, headliner?.genre) ? 12 : 0);

    /// <summary>The acts that are best known in the league's country.</summary>
    public static List<Bands> Candidates(int limit) => Db.Query<Bands>($"""
        SELECT *, rowid AS rowid FROM bands WHERE {RivalActs.Performing} AND name <> '' ORDER BY USAPop DESC, popular DESC LIMIT ?
        """, GameManager.bandName, Math.Clamp(limit, 10, 150));

    /// <summary>
    /// Looks at earlier years with a non-player headliner. Last in year 7 and asked for year 10
    /// gives 3, which still falls in the rest years. In ScoreHeadliner a gap of 4 costs 90 points,
    /// 5 costs 45 and 6 or more nothing, while 0 earns 25.
    /// </summary>
    public static int RepeatGap(int gameYear, string? artistName)
    {
        if (string.IsNullOrWhiteSpace(artistName))
            return 0;
        var last = Db.ExecuteScalar<int>("""
            SELECT COALESCE(MAX(GameYear), 0) FROM DavevErizezuvFootballGameLineups WHERE IsPlayerHeadliner = 0 AND HeadlinerName = ? COLLATE NOCASE AND GameYear < ?
            """, artistName, gameYear);
        return last < 1 ? 0 : gameYear - last;
    }

    /// <summary>
    /// A record counts once it is released as a single, EP or album. Artists are matched by name,
    /// ignoring case.
    /// </summary>
    public static bool HasRecord(Bands? candidate) => !string.IsNullOrWhiteSpace(candidate?.name) && Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM AllDiscs WHERE Artist = ? COLLATE NOCASE AND Released = 1 AND DiscFormat IN ('Single', 'EP', 'Album'))
        """, candidate.name);

    /// <summary>
    /// The row must also be marked as a performer, so a known name can still give null.
    /// </summary>
    public static Bands? Find(string? bandName) => string.IsNullOrWhiteSpace(bandName) ? null
        : Db.QueryFirstRecord<Bands>("SELECT *, rowid AS rowid FROM bands WHERE name = ? COLLATE NOCASE AND performer = true LIMIT 1", bandName);

    /// <summary>The show in which the player has a place that year.</summary>
    public static DavevErizezuvFootballGameHistory? PlayersSpot(int gameYear) => Db.QueryFirstRecord<DavevErizezuvFootballGameHistory>("""
        SELECT * FROM DavevErizezuvFootballGameHistory
        WHERE GameYear = ? AND Role = ? AND COALESCE(InvitingNpcName, '') <> '' AND (Accepted = 1 OR ResponseStatus IN ('Selected', 'Performed'))
        ORDER BY HistoryID DESC LIMIT 1
        """, gameYear, InviteRole.GuestPerformer.Name);

    /// <summary>The year's show is the player's.</summary>
    public static void BookPlayer(int gameYear) =>
        Insert(gameYear, isPlayer: true, Or(GameManager.bandName, "Player artist"), Attributes.genre, PlayerPopularity, 0, 0, []);

    public static void Announce(int gameYear, Bands? headliner, List<Bands> guests)
    {
        if (headliner is null || string.IsNullOrWhiteSpace(headliner.name))
            return;
        // Empty when there are no named guests, and the summary then needs its other ending.
        var others = ListOf(guests);
        LeagueNews.Add($"npc-lineup-{gameYear}", gameYear, "Halftime", null, null, headliner.name + " booked for Derid Odudazer halftime show",
            $"{headliner.name} will headline the {GameName} halftime show"
                + (others == "" ? ", giving NPL Football its music centerpiece." : $" with {others} joining the broadcast-stage plan."), 75);
    }

    /// <summary>
    /// Blank names are dropped before counting, so a list of two names and a blank reads "X and Y".
    /// From the fourth name on the rest is left out, in step with the three guest places of the
    /// stored row.
    /// </summary>
    public static string ListOf(List<Bands>? guests) =>
        (guests ?? []).Where(guest => !string.IsNullOrWhiteSpace(guest?.name)).Select(guest => guest.name).ToList() switch
        {
            [] => "",
            [var one] => one,
            [var one, var two] => $"{one} and {two}",
            [var one, var two, var three, ..] => $"{one}, {two}, and {three}"
        };

    /// <summary>
    /// A place without a guest gives 0 here and null in NameAt, so Insert can fill its guest
    /// columns for any list length.
    /// </summary>
    public static int RowIdAt(List<Bands>? guests, int index) => guests?.ElementAtOrDefault(index) is { } guest ? BandRowId(guest) : 0;

    public static string? NameAt(List<Bands>? guests, int index) => guests?.ElementAtOrDefault(index)?.name;

    /// <summary>
    /// SQLite leaves an implicit rowid out of SELECT *, which is why the queries here name it.
    /// BandId steps in when a band was loaded without it.
    /// </summary>
    private static int BandRowId(Bands band) => band.rowid > 0 ? band.rowid : band.BandId;

    /// <summary>
    /// The values are bound by position, so a new column needs its name, its question mark and its
    /// argument at the same place.
    /// </summary>
    private static void Insert(int gameYear, bool isPlayer, string name, string? genre, int popularity, int bandRowId, int repeatGap, List<Bands> guests)
    {
        var date = DateIn(gameYear);
        Db.Execute("""
            INSERT OR IGNORE INTO DavevErizezuvFootballGameLineups (GameYear, RealYear, GameWeek, GameDay, EventDateIso, IsPlayerHeadliner,
                HeadlinerBandRowId, HeadlinerName, HeadlinerGenre, HeadlinerPopularity, HeadlinerRepeatGap,
                Guest1BandRowId, Guest1Name, Guest2BandRowId, Guest2Name, Guest3BandRowId, Guest3Name, CreatedWeekTotal)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, gameYear, UIMaster.ConvertGameYearToRealYear(gameYear), date.GameWeek, date.GameDay, date.EventDateIso, isPlayer,
            bandRowId, name, genre, popularity, repeatGap,
            RowIdAt(guests, 0), NameAt(guests, 0), RowIdAt(guests, 1), NameAt(guests, 1), RowIdAt(guests, 2), NameAt(guests, 2),
            Math.Max(GameManager.weekTotal, 0));
    }
}
