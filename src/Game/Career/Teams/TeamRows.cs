namespace KEL;

/// <summary>A team as the lists of teams show it.</summary>
internal sealed class TeamData
{
    /// <summary>Who a member row of the band stands for. The player has no look of their own at first, and then the number 0.</summary>
    public const string IsBandMember = "(b.CharID = m.MemberEntityID AND b.CharID > 0 OR m.MemberEntityID = 0 AND b.player = 1)";

    private const string Columns = "t.TeamID, t.TeamName, t.TeamType, t.PrimaryGenre, t.IsActive, t.TotalCost, t.AverageLevel";

    public int TeamID { get; set; }
    public string TeamName { get; set; } = "";
    public string TeamType { get; set; } = "";
    public string? PrimaryGenre { get; set; }
    public bool IsActive { get; set; }
    public int TotalCost { get; set; }
    public int AverageLevel { get; set; }

    public Maker Who => new(MakerKind.Team, TeamName, TeamID);

    /// <summary>The act that took the player in; none for the player's own teams.</summary>
    public string? RequesterName { get; set; }

    /// <summary>How many people that act has.</summary>
    public int ActMembers { get; set; }

    /// <summary>Teams that the player has put together.</summary>
    public static List<TeamData> OfPlayer() => Db.Query<TeamData>(
        $"SELECT {Columns} FROM Teams t WHERE TeamType IN ('Songwriter', 'Producer') AND TeamID NOT IN (SELECT TeamID FROM PlayerTeams WHERE IsActive = 1) ORDER BY TeamName COLLATE Alphabet");

    /// <summary>The team of its kind that is at work when nobody asks for another.</summary>
    public static TeamData? Active(ContactType type) => OfPlayer().Find(team => team.IsActive && team.TeamType == type.ToString());

    /// <param name="teamID">None for 0.</param>
    public static void Activate(ContactType type, int teamID) =>
        Db.Execute("UPDATE Teams SET IsActive = (TeamID = ?) WHERE TeamType = ?", teamID, type.ToString());

    /// <summary>Teams of other acts that the player belongs to, the newest first.</summary>
    public static List<TeamData> OfOthers() => Db.Query<TeamData>($"""
        SELECT {Columns}, p.RequesterName, (SELECT COUNT(*) FROM artists WHERE band = COALESCE(NULLIF(p.RequesterName, ''), t.TeamName)) AS ActMembers
        FROM PlayerTeams p JOIN Teams t ON t.TeamID = p.TeamID WHERE p.IsActive = 1 AND TeamType IN ('Songwriter', 'Producer') ORDER BY p.JoinedDate DESC, p.PlayerTeamID DESC
        """);

    /// <summary>Each team's members: songwriters, producers, then the band. Who is gone isn't among them.</summary>
    public static ILookup<int, TeamMember> Members() => Db.Query<TeamMember>($"""
        SELECT TeamID, Name, Gender FROM (
            SELECT 0 AS Kind, m.TeamID, m.OrderInTeam, TRIM(FirstName || ' ' || LastName) AS Name, Gender FROM TeamMembers m JOIN Songwriters ON SongwriterID = MemberEntityID WHERE MemberType = 'Songwriter'
            UNION ALL SELECT 1, m.TeamID, m.OrderInTeam, TRIM(FirstName || ' ' || LastName), Gender FROM TeamMembers m JOIN Producers ON ProducerID = MemberEntityID WHERE MemberType = 'Producer'
            UNION ALL SELECT 2, m.TeamID, m.OrderInTeam, b.name, b.gender FROM TeamMembers m JOIN bandmembers b ON {IsBandMember} WHERE MemberType = 'Artist')
        WHERE Name <> '' ORDER BY TeamID, Kind, OrderInTeam
        """).ToLookup(member => member.TeamID);

    /// <summary>Members of the player's band who belong to a team.</summary>
    public static List<BandMembers> BandIn(int teamID) =>
        Db.Query<BandMembers>($"SELECT b.* FROM TeamMembers m JOIN bandmembers b ON {IsBandMember} WHERE m.TeamID = ? AND m.MemberType = 'Artist'", teamID);

    public static bool HasInAny(ContactType type, int id) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM TeamMembers WHERE MemberType = ? AND MemberEntityID = ?)", type.ToString(), id);

    /// <summary>Who leaves the band leaves its teams.</summary>
    public static void LeaveAll(BandMembers member) => LeaveAll(ContactType.Artist, member.CharID);

    public static void LeaveAll(ContactType type, int id) =>
        Db.Execute("DELETE FROM TeamMembers WHERE MemberType = ? AND MemberEntityID = ? AND MemberEntityID > 0", type.ToString(), id);
}

/// <summary>Somebody of a team, who looks there as they do among the contacts.</summary>
public sealed record TeamMember
{
    public int TeamID { get; set; }
    public string Name { get; set; } = "";
    public string? Gender { get; set; }
}
