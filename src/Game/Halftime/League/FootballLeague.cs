/*
 * Schedules, previews and plays one title game per game year and stores it in the database, next
 * to a 0 to 100 standing for the player kept in PlayerStats. Preview and PlayGame both reach the
 * row through Game, which calls Schedule first, so merely asking about a year can create its row
 * and a matchup news item. PlayGame turns season wins and StableRange numbers into a score, marks
 * the row as simulated and raises the two teams' totals. Champions then reads the simulated rows.
 * StableRange stands in for a random generator, with a different salt for each use.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>The league: eight teams, one title game a year. Nothing in it is left to chance, so every career that reaches a year sees the same game.</summary>
internal static class FootballLeague
{
    /// <summary>
    /// A saved standing is found by this exact text, so a changed key would start the player at 0
    /// again.
    /// </summary>
    private const string StandingStat = "davevErizezuvFootballGame.nplRelationship";
    /// <summary>
    /// Added to the home side's strength in PlayGame, where it weighs as much as one more season
    /// win.
    /// </summary>
    private const int HomeAdvantage = 3;
    public const int MostItems = 20;

    /// <summary>
    /// Schedule picks teams by their place in this array. Reordering it or changing its length
    /// changes the pairing of years that have no row yet, while rows already stored keep their team
    /// keys.
    /// </summary>
    private static readonly NplTeamSeed[] teams =
    [
        new("metro-sharks", "Metro City", "Sharks", "East"),
        new("bayfront-comets", "Bayfront", "Comets", "West"),
        new("lakeview-wolves", "Lakeview", "Wolves", "North"),
        new("canyon-kings", "Canyon", "Kings", "West"),
        new("motor-city-iron", "Motor City", "Iron", "North"),
        new("sun-coast-stingrays", "Sun Coast", "Stingrays", "South"),
        new("liberty-hawks", "Liberty", "Hawks", "East"),
        new("desert-valley-rattlers", "Desert Valley", "Rattlers", "South")
    ];

    /// <summary>How the league thinks of the player, 0 to 100.</summary>
    public static int Standing
    {
        get
        {
            // Reading can write: the row is made here if it is missing, so that later updates find
            // one.
            CreateStanding();
            return Math.Clamp(PlayerStatsService.GetInt(StandingStat, 0), 0, 100);
        }
    }

    /// <summary>
    /// OR IGNORE leaves an existing value alone, which rests on StatName being unique in the table.
    /// </summary>
    public static void CreateStanding() => Db.Execute("INSERT OR IGNORE INTO PlayerStats (StatName, Value) VALUES (?, 0)", StandingStat);

    /// <summary>
    /// The change is cut off at the ends and the excess is lost: 95 with +10 gives 100, and a
    /// following -10 gives 90.
    /// </summary>
    public static void ChangeStanding(int delta)
    {
        var before = Standing;
        var now = Math.Clamp(before + delta, 0, 100);
        PlayerStatsService.SetStat(StandingStat, now);
        Tell($"NPL relationship changed {before} -> {now}");
    }

    /// <summary>
    /// A null or empty key gives null without a query, so callers can pass an unset winner key.
    /// </summary>
    public static DavevErizezuvNplTeam? Team(string? teamKey) => string.IsNullOrEmpty(teamKey) ? null
        : Db.QueryFirstRecord<DavevErizezuvNplTeam>("SELECT * FROM DavevErizezuvNplTeams WHERE TeamKey = ? LIMIT 1", teamKey);

    public static string NameOf(DavevErizezuvNplTeam? team, string? fallbackKey) =>
        team is null ? Or(fallbackKey, "NPL team") : $"{team.City} {team.TeamName}";

    /// <summary>A number that is always the same for the same year, key and salt.</summary>
    public static int StableRange(int year, string? key, int salt, int minInclusive, int maxExclusive)
    {
        // The hash may wrap around for long keys, which is harmless here as long as it wraps the
        // same way each time.
        unchecked
        {
            var hash = (key ?? "").Aggregate(salt + year * 31 + 16337, (sum, letter) => sum * 31 + letter);
            // The remainder is taken before Abs, because Abs throws on the lowest int. Year 2000,
            // an empty key and salt 4 give 78341, and over the range 0 to 6 the remainder is 5.
            // maxExclusive must be above minInclusive, as an empty range would divide by zero.
            return minInclusive + Math.Abs(hash % (maxExclusive - minInclusive));
        }
    }

    /// <summary>The year's title game, as soon as anybody asks for it.</summary>
    public static void Schedule(int gameYear)
    {
        // The stored row decides, so repeated calls leave a year's pairing and records as they
        // are.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvNplGames WHERE GameYear = ?", gameYear) > 0)
            return;
        var date = DateIn(gameYear);
        var year = UIMaster.ConvertGameYearToRealYear(gameYear);
        // Week 6 of real year 2001 gives 2007 % 8 = 7 for the away place and 6014 % 8 = 6 for the
        // home place.
        var awayPlace = Math.Abs(date.GameWeek + year) % teams.Length;
        var homePlace = Math.Abs(date.GameWeek + 3 * year + 5) % teams.Length;
        if (homePlace == awayPlace)
            homePlace = (awayPlace + 1) % teams.Length;
        var (away, home) = (teams[awayPlace], teams[homePlace]);
        // Luck runs from 0 to 5 and is used for both wins and losses, so a season adds up to 17
        // games: luck 3 makes 13-4, and the range is 10-7 to 15-2.
        var (awayLuck, homeLuck) = (StableRange(year, away.TeamKey, 4, 0, 6), StableRange(year, home.TeamKey, 5, 0, 6));
        Db.Execute("""
            INSERT INTO DavevErizezuvNplGames (GameYear, RealYear, GameWeek, GameDay, EventDateIso, AwayTeamKey, HomeTeamKey,
                AwaySeasonWins, AwaySeasonLosses, HomeSeasonWins, HomeSeasonLosses)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, gameYear, year, date.GameWeek, date.GameDay, date.EventDateIso, away.TeamKey,
            home.TeamKey, awayLuck + 10, 7 - awayLuck, homeLuck + 10, 7 - homeLuck);
        LeagueNews.Add($"matchup-reveal-{gameYear}", gameYear, "Matchup", home.TeamKey, away.TeamKey,
            $"{home.City} {home.TeamName} draw {away.City} {away.TeamName} in NPL title game",
            $"The NPL title game is set for Sunday, Week {date.GameWeek}, with {homeLuck + 10}-{7 - homeLuck} {home.TeamName} facing {awayLuck + 10}-{7 - awayLuck} {away.TeamName}.", 40);
    }

    /// <summary>
    /// Goes through Game, so a preview of an unscheduled year schedules it. WinnerTeam stays null
    /// until the game is simulated.
    /// </summary>
    public static DavevErizezuvNplGamePreview? Preview(int gameYear) => Game(gameYear) is not { } game ? null : new DavevErizezuvNplGamePreview
    {
        GameYear = game.GameYear, RealYear = game.RealYear, GameWeek = game.GameWeek, GameDay = game.GameDay, EventDateIso = game.EventDateIso,
        AwayTeam = Team(game.AwayTeamKey), AwaySeasonWins = game.AwaySeasonWins, AwaySeasonLosses = game.AwaySeasonLosses, AwayScore = game.AwayScore,
        HomeTeam = Team(game.HomeTeamKey), HomeSeasonWins = game.HomeSeasonWins, HomeSeasonLosses = game.HomeSeasonLosses, HomeScore = game.HomeScore,
        IsSimulated = game.IsSimulated, WinnerTeam = game.IsSimulated ? Team(game.WinnerTeamKey) : null
    };

    /// <summary>Plays the year's title game, once.</summary>
    public static void PlayGame(int gameYear)
    {
        // Leaves when there is no row or the game has been played, which keeps the totals below
        // from growing twice.
        if (Game(gameYear) is not { IsSimulated: false } game)
            return;
        int Luck(string team, int salt, int below) => StableRange(game.RealYear, team, salt, 0, below);
        // Strength is 0 to 11 points of luck plus 3 per win. Away with 13 wins and luck 5 has 44,
        // and home with 12 wins and luck 5 also has 44 after its advantage.
        var away = Luck(game.AwayTeamKey, 0, 12) + 3 * game.AwaySeasonWins;
        var home = Luck(game.HomeTeamKey, 1, 12) + 3 * game.HomeSeasonWins + HomeAdvantage;
        // The stronger side starts from 20 instead of 17, and equal strength leaves both at 17.
        // With 0 to 23 added on top, the weaker side can still win, for example 40 to 20.
        var awayScore = Luck(game.AwayTeamKey, 2, 24) + (away > home ? 20 : 17);
        var homeScore = Luck(game.HomeTeamKey, 3, 24) + (home > away ? 20 : 17);
        // A title game needs a winner, so a level score goes to the home side by 3.
        if (homeScore == awayScore)
            homeScore += 3;
        var (winner, loser) = homeScore > awayScore ? (game.HomeTeamKey, game.AwayTeamKey) : (game.AwayTeamKey, game.HomeTeamKey);

        Db.Execute("UPDATE DavevErizezuvNplGames SET AwayScore = ?, HomeScore = ?, WinnerTeamKey = ?, IsSimulated = 1, UpdatedAt = CURRENT_TIMESTAMP WHERE GameYear = ?",
            awayScore, homeScore, winner, gameYear);
        // COALESCE matters because NULL + 1 stays NULL in SQL, and a team without totals would
        // never start counting.
        Db.Execute("""
            UPDATE DavevErizezuvNplTeams SET TitleGameWins = COALESCE(TitleGameWins, 0) + 1, Championships = COALESCE(Championships, 0) + 1,
                UpdatedAt = CURRENT_TIMESTAMP WHERE TeamKey = ?
            """, winner);
        Db.Execute(
            "UPDATE DavevErizezuvNplTeams SET TitleGameLosses = COALESCE(TitleGameLosses, 0) + 1, UpdatedAt = CURRENT_TIMESTAMP WHERE TeamKey = ?", loser);
        var (winnerName, loserName) = (NameOf(Team(winner), winner), NameOf(Team(loser), loser));
        LeagueNews.Add($"title-result-{gameYear}", gameYear, "Final", winner, loser, winnerName + " win the NPL title",
            $"{winnerName} beat {loserName} as the league records the {game.RealYear} title-game result alongside the halftime broadcast.", 100);
        Tell($"Simulated NPL title game Y{gameYear}: {game.AwayTeamKey} {awayScore}, {game.HomeTeamKey} {homeScore}. Winner={winner}");
    }

    /// <summary>Played title games, the latest first.</summary>
    public static List<DavevErizezuvNplChampionHistory> Champions(int limit) => Db.Query<DavevErizezuvNplGame>("""
        SELECT * FROM DavevErizezuvNplGames WHERE IsSimulated = 1 AND COALESCE(WinnerTeamKey, '') <> '' ORDER BY GameYear DESC LIMIT ?
        """, Math.Clamp(limit, 1, MostItems)).ConvertAll(game => new DavevErizezuvNplChampionHistory
    {
        GameYear = game.GameYear, RealYear = game.RealYear, AwayScore = game.AwayScore, HomeScore = game.HomeScore,
        AwayTeam = Team(game.AwayTeamKey), HomeTeam = Team(game.HomeTeamKey), WinnerTeam = Team(game.WinnerTeamKey),
        LoserTeam = Team(Same(game.WinnerTeamKey, game.HomeTeamKey) ? game.AwayTeamKey : game.HomeTeamKey)
    });

    private static DavevErizezuvNplGame? Game(int gameYear)
    {
        // Must come before the query, so that a year nobody has asked about yet has a row to
        // return.
        Schedule(gameYear);
        return Db.QueryFirstRecord<DavevErizezuvNplGame>("SELECT * FROM DavevErizezuvNplGames WHERE GameYear = ? LIMIT 1", gameYear);
    }
}
