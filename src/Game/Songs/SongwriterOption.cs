namespace KEL;

/// <summary>Somebody who can write a song: a band member, a songwriting team, or a songwriter the player has met.</summary>
/// <param name="Kind">"You", "Band member", "Team" or "Songwriter".</param>
/// <param name="Skills">In the order of <see cref="SongSkill.All"/>.</param>
/// <param name="Energies">In the order of <see cref="EnergyLevel"/>.</param>
public sealed record SongwriterOption(Maker Who, string Kind, string? Gender, int[] Skills, int[] Energies)
{
    public bool IsPlayer { get; init; }
    public bool IsMember => Who.Kind == MakerKind.Member;
    public bool IsFavorite { get; init; }

    /// <summary>Whose picture stands beside the name: for a team that of its first member.</summary>
    public string Face { get; init; } = Who.Name;

    public int Lyrics => SkillIn("Lyrics");
    public int Melody => SkillIn("Melody");
    public int Songwriting => SkillIn("Songwriting");

    public int SkillIn(string name) => Skills[Array.FindIndex(SongSkill.All, skill => skill.Name == name)];

    /// <summary>The same with more points in a skill.</summary>
    internal SongwriterOption With(string name, int points) =>
        this with { Skills = [.. Skills.Select((level, at) => SongSkill.All[at].Name == name ? level + points : level)] };

    /// <summary>Who knows the player well writes better for them.</summary>
    public float Closeness { get; init; } = 1;

    /// <summary>The band first, then teams, then songwriters with the favourites in front.</summary>
    public static List<SongwriterOption> LoadAll()
    {
        var all = new List<SongwriterOption>();
        Add("songwriters", Members);
        Add("teams", Teams);
        Add("met songwriters", Songwriters);
        return all;

        void Add(string what, Func<IEnumerable<SongwriterOption>> load)
        {
            Loop.Call(() => all.AddRange(load()), "[SongwritingPopup] Error loading " + what);
        }
    }

    private static IEnumerable<SongwriterOption> Members() =>
        Db.Query<BandMembers>("SELECT * FROM bandmembers WHERE TRIM(name) <> '' ORDER BY player DESC, name COLLATE Alphabet").Select(Of);

    /// <summary>A team writes like the mean of its members, and without any not at all.</summary>
    private static IEnumerable<SongwriterOption> Teams() =>
        from team in Db.Query<TeamQueryResult>(
            "SELECT TeamID, TeamName FROM Teams WHERE TeamType = 'Songwriter' AND TRIM(TeamName) <> '' ORDER BY TeamName COLLATE Alphabet")
        let people = PeopleIn(team.TeamID)
        where people.Count > 0
        let who = new Maker(MakerKind.Team, team.TeamName, team.TeamID)
        select people[0] with
        {
            Who = who,
            Kind = "Team",
            IsPlayer = false,
            Skills = Mean(people, writer => writer.Skills),
            Energies = Mean(people, writer => writer.Energies)
        };

    private static int[] Mean(List<SongwriterOption> people, Func<SongwriterOption, int[]> values) =>
        [.. values(people[0]).Select((_, at) => (int)people.Average(one => values(one)[at]))];

    /// <summary>A team's songwriters; where it has none, the band's members in it.</summary>
    private static List<SongwriterOption> PeopleIn(int team)
    {
        var writers = Db.Query<Songwriter>("""
            SELECT s.* FROM TeamMembers tm JOIN Songwriters s ON tm.MemberEntityID = s.SongwriterID WHERE tm.TeamID = ? AND tm.MemberType = 'Songwriter'
            """, team);
        return writers.Count > 0 ? writers.ConvertAll(Of) : TeamData.BandIn(team).ConvertAll(Of);
    }

    private static IEnumerable<SongwriterOption> Songwriters() =>
        Db.Query<Songwriter>($"""
            SELECT * FROM Songwriters WHERE {ContactRow.IsKnown} AND TRIM(FirstName) <> '' AND TRIM(LastName) <> ''
            ORDER BY isFavorite DESC, LastName COLLATE Alphabet, FirstName COLLATE Alphabet
            """)
            .Select(writer => Of(writer) with
            {
                IsFavorite = writer.isFavorite,
                Closeness = PlayerActions.GetRelationshipQualityMultiplier(PlayerActions.GetSongwriterRelationshipValue(writer.SongwriterID))
            });

    private static SongwriterOption Of(BandMembers member)
    {
        int[] energies = [member.skillChill, member.skillLowkey, member.skillBalanced, member.skillHype, member.skillRage];
        return new(new(MakerKind.Member, member.name), member.player ? "You" : "Band member",
            member.gender, [.. SongSkill.All.Select(skill => skill.OfMember(member))], energies)
        {
            IsPlayer = member.player
        };
    }

    private static SongwriterOption Of(Songwriter writer) => new(new(MakerKind.Songwriter, $"{writer.FirstName} {writer.LastName}", writer.SongwriterID),
        "Songwriter", writer.Gender, [.. SongSkill.All.Select(skill => skill.OfSongwriter?.Invoke(writer) ?? 0)],
        [writer.skillChill, writer.skillLowkey, writer.skillBalanced, writer.skillHype, writer.skillRage]);
}

/// <summary>A team as choice lists need it.</summary>
public class TeamQueryResult
{
    public int TeamID { get; set; }
    public string TeamName { get; set; } = "";
}
