/*
 * Passes calls on to FootballLeague for teams, schedule and results, to LeagueNews for news and to
 * HalftimeLineup for the halftime show, under this class's longer names. Each method hands over
 * its arguments unchanged and in the same order and returns the answer as it comes. No state is
 * kept and nothing is checked here, so rules about years, nulls and limits belong to the class
 * called.
 */
namespace KEL;

/// <summary>Doors to <see cref="FootballLeague"/>, its news, and <see cref="HalftimeLineup"/>.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static DavevErizezuvNplTeam? GetNplTeam(string? teamKey) => FootballLeague.Team(teamKey);
    /// <summary>
    /// Takes a null team, so the result of GetNplTeam can be handed on directly, with the key it
    /// was asked for as the fallback.
    /// </summary>
    public static string GetNplTeamDisplayName(DavevErizezuvNplTeam? team, string? fallbackKey) => FootballLeague.NameOf(team, fallbackKey);
    /// <summary>
    /// The upper bound is left out: 0 and 30 give 0 to 29. The salt keeps draws for one year and
    /// key apart, as 21 for headliners and 31 for guests.
    /// </summary>
    public static int StableRange(int year, string? key, int salt, int minInclusive, int maxExclusive) =>
        FootballLeague.StableRange(year, key, salt, minInclusive, maxExclusive);
    public static void EnsureNplGameRow(int gameYear) => FootballLeague.Schedule(gameYear);
    public static DavevErizezuvNplGamePreview? GetNplGamePreview(int gameYear) => FootballLeague.Preview(gameYear);
    /// <summary>
    /// The date isn't looked at here; whether the game is due is for PlayGame to decide.
    /// </summary>
    public static void SimulateNplGameIfDue(int gameYear) => FootballLeague.PlayGame(gameYear);
    public static List<DavevErizezuvNplChampionHistory> GetNplChampionHistory(int limit) => FootballLeague.Champions(limit);
    public static List<DavevErizezuvNplNews> GetNplNewsItems(int gameYear, int limit) => LeagueNews.Of(gameYear, limit);
    /// <summary>
    /// The caller makes the key, and it should name the event and not the call, as "npc-lineup-"
    /// and the year does for the halftime news.
    /// </summary>
    public static void InsertNplNews(string uniqueKey, int gameYear, string newsType,
        string? teamKey, string? relatedTeamKey, string headline, string summary, int sortOrder) =>
        LeagueNews.Add(uniqueKey, gameYear, newsType, teamKey, relatedTeamKey, headline, summary, sortOrder);
    public static void EnsureAnnualNpcLineupIfPlayerNotHeadliner(int gameYear) => HalftimeLineup.Book(gameYear);
    public static Bands? PickNpcHalftimeHeadliner(int gameYear) => HalftimeLineup.PickHeadliner(gameYear);
    public static List<Bands> PickNpcHalftimeGuests(int gameYear, Bands? headliner, int maxGuests) => HalftimeLineup.PickGuests(gameYear, headliner, maxGuests);
    /// <summary>
    /// The gap isn't looked up from the candidate; it has to be that of the same act and year, as
    /// GetNpcHeadlinerRepeatGap gives it.
    /// </summary>
    public static int ScoreNpcHeadlinerCandidate(int gameYear, Bands candidate, int repeatGap) => HalftimeLineup.ScoreHeadliner(gameYear, candidate, repeatGap);
    public static int ScoreNpcGuestCandidate(int gameYear, Bands candidate, Bands? headliner) => HalftimeLineup.ScoreGuest(gameYear, candidate, headliner);
    public static List<Bands> GetNpcLineupCandidateBands(int limit) => HalftimeLineup.Candidates(limit);
    public static int GetNpcHeadlinerRepeatGap(int gameYear, string? artistName) => HalftimeLineup.RepeatGap(gameYear, artistName);
    public static bool HasNpcHeadlinerDiscography(Bands? candidate) => HalftimeLineup.HasRecord(candidate);
    public static Bands? FindNpcBandByName(string? bandName) => HalftimeLineup.Find(bandName);
    public static DavevErizezuvFootballGameHistory? GetSelectedGuestPerformerInviteForYear(int gameYear) => HalftimeLineup.PlayersSpot(gameYear);
    public static void InsertPlayerHeadlinerLineupMarker(int gameYear) => HalftimeLineup.BookPlayer(gameYear);
    public static void InsertNpcLineupNplNews(int gameYear, Bands? headliner, List<Bands> guests) => HalftimeLineup.Announce(gameYear, headliner, guests);
    public static string FormatGuestList(List<Bands>? guests) => HalftimeLineup.ListOf(guests);
    /// <summary>
    /// The index counts from 0, so the first guest is 0.
    /// </summary>
    public static int GetGuestBandRowId(List<Bands>? guests, int index) => HalftimeLineup.RowIdAt(guests, index);
    public static string? GetGuestName(List<Bands>? guests, int index) => HalftimeLineup.NameAt(guests, index);
}
