/*
 * Describes one starting scenario in a single flat row: names, band size, money, skills,
 * popularity, followers and an optional label contract. It has no methods, so the code that starts
 * a career reads the values and applies them.
 */
namespace KEL;

public partial class StartingStories
{
    public string Name { get; set; } = "";
    public string firstname { get; set; } = "";
    public string lastname { get; set; } = "";
    public string? Desc { get; set; }
    public string Label { get; set; } = "";
    public string? Home { get; set; }
    public float Money { get; set; }
    public int instruments { get; set; }
    /// <summary>
    /// The setters do not enforce that the minimum stays at or below maxMembers.
    /// </summary>
    public int minMembers { get; set; }
    public int maxMembers { get; set; }
    public string? MembersGender { get; set; }
    public int ExtraPoints { get; set; }
    /// <summary>
    /// The spelling is part of the name, so code that looks the property up by name must use it
    /// exactly.
    /// </summary>
    public string? Diffuclty { get; set; }
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float OCPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    public float AFPop { get; set; }
    /// <summary>
    /// HomePop and HomePopBool are set separately, as are FollowersHome and FollowersHomeBool, so a
    /// number can be present while its flag is false.
    /// </summary>
    public float HomePop { get; set; }
    public bool HomePopBool { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int dancing { get; set; }
    public int songwriting { get; set; }
    public int producing { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int indie { get; set; }
    public int popular { get; set; }
    public int classical { get; set; }
    public int chemistry { get; set; }
    public int live { get; set; }
    /// <summary>
    /// Advance, Options, Royalties and AlbumsLeft keep their values even when this is false, so
    /// check it before using them.
    /// </summary>
    public bool LabelContract { get; set; }
    public int Advance { get; set; }
    public int Options { get; set; }
    public float Royalties { get; set; }
    public int AlbumsLeft { get; set; }
    public bool SameLastName { get; set; }
    public int Followers { get; set; }
    public int FollowersHome { get; set; }
    public bool FollowersHomeBool { get; set; }
    public int FollowersLocal { get; set; }
    public int FollowersUSA { get; set; }
    public int FollowersUK { get; set; }
    public int FollowersEU { get; set; }
    public int FollowersCA { get; set; }
    public int FollowersAF { get; set; }
    public int FollowersJP { get; set; }
    public int FollowersSK { get; set; }
    public int FollowersOC { get; set; }
}
