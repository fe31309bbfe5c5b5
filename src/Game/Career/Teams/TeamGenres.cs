namespace KEL;

/// <summary>A team's genre follows its members when one of them turns to another.</summary>
public static class TeamGenres
{
    /// <summary>The genre that most members of this kind have, the first member's among equals. Those of the other kind aren't asked.</summary>
    public static void UpdateTeamGenresForMember(ContactType memberType, int memberId) => Db.Execute($"""
        UPDATE Teams SET PrimaryGenre = COALESCE((SELECT GenreSpecialty FROM TeamMembers m JOIN {memberType}s ON {memberType}ID = m.MemberEntityID
                WHERE m.TeamID = Teams.TeamID AND m.MemberType = '{memberType}' AND GenreSpecialty <> ''
                GROUP BY GenreSpecialty ORDER BY COUNT(*) DESC, MIN(m.OrderInTeam) LIMIT 1), PrimaryGenre)
        WHERE TeamID IN (SELECT TeamID FROM TeamMembers WHERE MemberType = '{memberType}' AND MemberEntityID = ?)
        """, memberId);
}
