/*
 * Stores the league's teams, games, news and the lineup of each game's show as plain rows. Games
 * and news refer to teams by their text key, so the names and title records live in the team row
 * and are looked up from there. Game, news and lineup rows repeat the same year, week and day
 * columns, which is what they have in common for matching a lineup or a story to a game.
 */
namespace KEL;

public partial class DavevErizezuvNplTeam
{
    /// <summary>
    /// The text that AwayTeamKey, HomeTeamKey, WinnerTeamKey and the news keys refer to. Changing
    /// it here leaves those references pointing at nothing.
    /// </summary>
    public string? TeamKey { get; set; }
    public string City { get; set; } = "";
    public string TeamName { get; set; } = "";
    public string Conference { get; set; } = "";
    public int TitleGameWins { get; set; }
    public int TitleGameLosses { get; set; }
    public int Championships { get; set; }
    public string? UpdatedAt { get; set; }
}

public partial class DavevErizezuvNplGame
{
    public int GameYear { get; set; }
    /// <summary>
    /// Held beside GameYear as a second year, so filters and joins must use the same one on both
    /// sides.
    /// </summary>
    public int RealYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string? EventDateIso { get; set; }
    public string AwayTeamKey { get; set; } = "";
    public string HomeTeamKey { get; set; } = "";
    public int AwaySeasonWins { get; set; }
    public int AwaySeasonLosses { get; set; }
    public int HomeSeasonWins { get; set; }
    public int HomeSeasonLosses { get; set; }
    public int AwayScore { get; set; }
    public int HomeScore { get; set; }
    /// <summary>
    /// Nullable, so a game can be stored without a winner; check it before looking up the team.
    /// </summary>
    public string? WinnerTeamKey { get; set; }
    public bool IsSimulated { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}

public partial class DavevErizezuvNplNews
{
    public int NewsID { get; set; }
    public string UniqueKey { get; set; } = "";
    public int GameYear { get; set; }
    public int RealYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string? EventDateIso { get; set; }
    public string NewsType { get; set; } = "";
    public string? TeamKey { get; set; }
    public string? RelatedTeamKey { get; set; }
    public string Headline { get; set; } = "";
    public string? Summary { get; set; }
    public int SortOrder { get; set; }
    public int CreatedWeekTotal { get; set; }
    public string? CreatedAt { get; set; }
}

public partial class DavevErizezuvFootballGameLineup
{
    public int LineupID { get; set; }
    public int GameYear { get; set; }
    public int RealYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string? EventDateIso { get; set; }
    public bool IsPlayerHeadliner { get; set; }
    public int HeadlinerBandRowId { get; set; }
    public string? HeadlinerName { get; set; }
    public string? HeadlinerGenre { get; set; }
    public int HeadlinerPopularity { get; set; }
    public int HeadlinerRepeatGap { get; set; }
    /// <summary>
    /// Guests occupy three fixed slots. The row id is a plain int, so an unset slot reads 0, while
    /// its name reads null and is the clearer test.
    /// </summary>
    public int Guest1BandRowId { get; set; }
    public string? Guest1Name { get; set; }
    public int Guest2BandRowId { get; set; }
    public string? Guest2Name { get; set; }
    public int Guest3BandRowId { get; set; }
    public string? Guest3Name { get; set; }
    public int CreatedWeekTotal { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}
