/*
 * Fills the part of the history screen that shows the year's title game, its halftime acts, league
 * news and past champions. The constructor calls LoadGameDay once, which replaces the placeholder
 * texts and adds to the lists. The setters announce no change, so loading has to be done before
 * the screen reads them. The small classes wrap one news item or one past game each.
 */
namespace KEL;

public sealed class NplTeamNewsViewModel(DavevErizezuvNplNews news)
{
    /// <summary>
    /// Blank fields get a general text, so that an item never shows an empty line.
    /// </summary>
    public string Tag => string.IsNullOrWhiteSpace(news.NewsType) ? "NPL" : news.NewsType;
    public string Headline => string.IsNullOrWhiteSpace(news.Headline) ? "NPL update" : news.Headline;
    public string Summary => string.IsNullOrWhiteSpace(news.Summary) ? "More league details will appear as the title-game week develops." : news.Summary;
}

public sealed class NplChampionHistoryViewModel(DavevErizezuvNplChampionHistory game)
{
    /// <summary>
    /// A row without a real year, below 1, has it worked out from the game year.
    /// </summary>
    public string YearText => $"{(game.RealYear >= 1 ? game.RealYear : UIMaster.ConvertGameYearToRealYear(game.GameYear))}";
    public string WinnerText => game.WinnerTeam is { } winner ? DavevErizezuvHistoryViewModel.NameOf(winner) : "NPL Champion";
    public string DetailText => "def. " + (game.LoserTeam is { } loser ? DavevErizezuvHistoryViewModel.NameOf(loser) : "Runner-up");
    public string? WinnerLogoSource => LiveEventViewModel.GetNplTeamLogoSource(game.WinnerTeam?.TeamKey);

    /// <summary>
    /// Puts the winner's score first, whoever was at home: an away win with 20 for the home team
    /// and 27 for the visitors reads 27-20.
    /// </summary>
    public string ScoreText => string.Equals(game.WinnerTeam?.TeamKey, game.HomeTeam?.TeamKey, StringComparison.OrdinalIgnoreCase)
        ? $"{game.HomeScore}-{game.AwayScore}" : $"{game.AwayScore}-{game.HomeScore}";
}

public partial class DavevErizezuvHistoryViewModel
{
    /// <summary>
    /// The starting texts here and below are what the screen shows when the year has no game with
    /// both teams known.
    /// </summary>
    public string GameDayTitle { get; private set; } = "Game Day: TBD";
    public string GameStatusText { get; private set; } = "Pending";
    public string MatchupText { get; private set; } = "NPL matchup pending";
    public string AwayTeamText { get; private set; } = "Away Team";
    public string HomeTeamText { get; private set; } = "Home Team";
    public string? AwayTeamLogoSource { get; private set; }
    public string? HomeTeamLogoSource { get; private set; }
    public string AwayTeamMetaText { get; private set; } = "Season record pending";
    public string HomeTeamMetaText { get; private set; } = "Season record pending";
    public string BroadcastText { get; private set; } = "NPL title game details will appear when the league schedule is available.";

    /// <summary>The score of a game that has been played.</summary>
    public string AwayScoreText { get; private set; } = "";
    public string HomeScoreText { get; private set; } = "";

    /// <summary>Who plays at halftime, or played last; null for the player.</summary>
    public string? Headliner { get; private set; }

    /// <summary>Who plays with the headliner, and the stadium's own dancers in the places that are left.</summary>
    public IReadOnlyList<string?> Guests { get; private set; } = [null, null, null, null, ""];

    private void LoadGameDay()
    {
        // A null headliner stands for the player, whose guests come from the stage. For another
        // act the three stored guest names fill the first places, and the list keeps its five
        // entries.
        if (HalftimeLineup.Latest is { } show)
        {
            (Headliner, Guests) = (show.IsPlayerHeadliner ? null : show.HeadlinerName,
                show.IsPlayerHeadliner ? StadiumStage.People(guest: null) : [show.Guest1Name, show.Guest2Name, show.Guest3Name, null, ""]);
        }
        // Both teams must be known. Otherwise the placeholders stay and the news is left out too,
        // since it is loaded inside this block.
        if (FootballLeague.Preview(GameManager.year) is { AwayTeam: { } away, HomeTeam: { } home } game)
        {
            var (awayName, homeName) = (NameOf(away), NameOf(home));
            GameDayTitle = $"Game Day: Sunday, Week {game.GameWeek}, {game.RealYear}";
            GameStatusText = game.IsSimulated ? "Final" : "Upcoming";
            MatchupText = game.IsSimulated ? $"{awayName} {game.AwayScore} - {game.HomeScore} {homeName}" : $"{awayName} vs {homeName}";
            // Left empty before the game, so that an unplayed one doesn't read as 0 to 0.
            if (game.IsSimulated)
                (AwayScoreText, HomeScoreText) = ($"{game.AwayScore}", $"{game.HomeScore}");
            (AwayTeamText, HomeTeamText) = (awayName, homeName);
            (AwayTeamLogoSource, HomeTeamLogoSource) =
                (LiveEventViewModel.GetNplTeamLogoSource(away.TeamKey), LiveEventViewModel.GetNplTeamLogoSource(home.TeamKey));
            (AwayTeamMetaText, HomeTeamMetaText) =
                (Meta(away, game.AwaySeasonWins, game.AwaySeasonLosses), Meta(home, game.HomeSeasonWins, game.HomeSeasonLosses));
            // A finished game without a known winner gets the same sentence as one still to come.
            BroadcastText = game is { IsSimulated: true, WinnerTeam: { } winner }
                ? NameOf(winner) + " won the NPL title. Halftime history is now attached to a completed title-game broadcast."
                : $"Halftime platform follows the {away.TeamName}-{home.TeamName} title game broadcast.";
            // Items are added to what is there, so a second load would show them twice.
            foreach (var news in LeagueNews.Of(GameManager.year, MostNews))
                NplNewsItems.Add(new(news));
        }
        // Stands outside the block above, as past champions don't depend on this year's game.
        foreach (var champion in FootballLeague.Champions(MostChampions))
            ChampionHistoryItems.Add(new(champion));
    }

    /// <summary>
    /// The season's wins and losses come from the game and the title record from the team, which is
    /// why the first two are passed in separately.
    /// </summary>
    private static string Meta(DavevErizezuvNplTeam team, int wins, int losses) =>
        $"{team.Conference} | {wins}-{losses} | NPL title games {team.TitleGameWins}-{team.TitleGameLosses}";
}
