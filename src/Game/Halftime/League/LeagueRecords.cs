/*
 * Holds the league's teams and title games in the shape callers read. The seed records feed the
 * pairing in FootballLeague, and its Preview and Champions fill the two classes, replacing stored
 * team keys with whole team rows.
 */
namespace KEL;

public sealed record NplTeamSeed(string TeamKey, string City, string TeamName, string Conference);

/// <summary>A year's title game, with its teams.</summary>
public class DavevErizezuvNplGamePreview
{
    public int GameYear { get; set; }
    public int RealYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string? EventDateIso { get; set; }
    /// <summary>
    /// Null when no team row has the stored key; the same goes for HomeTeam.
    /// </summary>
    public DavevErizezuvNplTeam? AwayTeam { get; set; }
    public DavevErizezuvNplTeam? HomeTeam { get; set; }
    public int AwaySeasonWins { get; set; }
    public int AwaySeasonLosses { get; set; }
    public int HomeSeasonWins { get; set; }
    public int HomeSeasonLosses { get; set; }
    public int AwayScore { get; set; }
    public int HomeScore { get; set; }

    /// <summary>Once the game is played.</summary>
    public DavevErizezuvNplTeam? WinnerTeam { get; set; }

    /// <summary>
    /// Tells whether the scores and the winner mean anything yet.
    /// </summary>
    public bool IsSimulated { get; set; }
}

/// <summary>A title game that has been played.</summary>
public class DavevErizezuvNplChampionHistory
{
    public int GameYear { get; set; }
    public int RealYear { get; set; }
    public DavevErizezuvNplTeam? AwayTeam { get; set; }
    public DavevErizezuvNplTeam? HomeTeam { get; set; }
    public DavevErizezuvNplTeam? WinnerTeam { get; set; }
    /// <summary>
    /// Worked out rather than stored: the away team if the winner's key is the home key, otherwise
    /// the home team.
    /// </summary>
    public DavevErizezuvNplTeam? LoserTeam { get; set; }
    public int AwayScore { get; set; }
    public int HomeScore { get; set; }
}
