namespace KEL;

/// <summary>Somebody who could join a team: a songwriter or producer whom the player has met, or a member of the band.</summary>
internal sealed class TeamCandidate
{
    private static readonly int[] feeByLevel = [750, 1250, 2000, 3250, 5000, 7500, 11000, 15500, 21500, 32500];

    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string? Gender { get; set; }
    public int Level { get; set; }
    public int SessionFee { get; set; }
    public bool isPartner { get; set; }
    public string? Genre { get; set; }
    public string? Region { get; set; }

    /// <summary>Is in the team already.</summary>
    public bool IsMember { get; set; }

    public static List<TeamCandidate> Professionals(ContactType type, int teamID) => Db.Query<TeamCandidate>($"""
        SELECT {type}ID AS Id, TRIM(FirstName || ' ' || LastName) AS Name, Gender, Level, SessionFee, isPartner, GenreSpecialty AS Genre, Region,
            {type}ID IN (SELECT MemberEntityID FROM TeamMembers WHERE TeamID = ? AND MemberType = '{type}') AS IsMember
        FROM {type}s WHERE {ContactRow.IsKnown} ORDER BY LastName COLLATE Alphabet, FirstName COLLATE Alphabet
        """, teamID);

    /// <summary>The player first. Others only once they have a look, by whose number a team knows them.</summary>
    public static List<TeamCandidate> Band(ContactType type, int teamID) => Db.Query<TeamCandidate>($"""
        SELECT CASE WHEN CharID > 0 THEN CharID ELSE 0 END AS Id, name AS Name, gender AS Gender, {(type == ContactType.Songwriter ? "songwriting" : "producing")} / 20 AS Level,
            EXISTS (SELECT 1 FROM TeamMembers m WHERE TeamID = ? AND MemberType = 'Artist' AND {TeamData.IsBandMember}) AS IsMember
        FROM bandmembers b WHERE TRIM(name) <> '' AND (player = 1 OR CharID > 0) ORDER BY player DESC, name COLLATE Alphabet
        """, teamID);

    public static int GetSessionFeeByLevel(int level) => level >= 1 && level <= feeByLevel.Length ? feeByLevel[level - 1] : Math.Max(level * 500, 500);
}
