/*
 * Turns a TeamCandidate row into what the team dialog shows, sorts and searches. The constructor
 * settles level, price, genre and region once. Only IsSelected changes later, and it starts from
 * whether the row is in the team already.
 */
namespace KEL;

/// <summary>Somebody who can be chosen for a team.</summary>
public sealed class TeamMemberCandidateViewModel : ViewModelBase
{
    private const string Unknown = "Unknown";

    internal TeamMemberCandidateViewModel(TeamCandidate row, ContactType type)
    {
        (Id, Name, Gender, Type, IsSelected) = (row.Id, row.Name, row.Gender, type, row.IsMember);
        Level = Math.Clamp(row.Level, 1, 5);
        // The band and partners cost nothing; otherwise a stored fee goes before the table. The
        // table gets the unclamped level: level 7 without a fee costs 11000, though Level shows 5.
        Cost = type == ContactType.Artist || row.isPartner ? 0 : row.SessionFee > 0 ? row.SessionFee : TeamCandidate.GetSessionFeeByLevel(row.Level);
        Genre = (type == ContactType.Artist ? Attributes.genre : row.Genre) ?? Unknown;
        Region = (type == ContactType.Artist ? Attributes.location : row.Region) ?? Unknown;
    }

    public int Id { get; }
    public string Name { get; }
    public string? Gender { get; }

    /// <summary>Members of the band are artists.</summary>
    public ContactType Type { get; }

    /// <summary>
    /// Stored in TeamMembers, where queries compare it with 'Songwriter', 'Producer' and 'Artist',
    /// so those enum names must stay as they are.
    /// </summary>
    public string MemberType => Type.ToString();

    /// <summary>1 to 5.</summary>
    public int Level { get; }

    public int Cost { get; }
    public string Genre { get; }
    public string Region { get; }
    public bool HasGenre => !string.IsNullOrWhiteSpace(Genre) && Genre != Unknown;

    public bool IsSelected { get; set => SetProperty(ref field, value); }

    /// <summary>A producer's own price tells what a team saves.</summary>
    public string Detail => Type switch
    {
        ContactType.Artist => "Your band",
        ContactType.Producer => Cost > 0 ? $"Solo: {UIMaster.Dollars(Cost)} a session" : "Solo: free",
        _ => MemberType
    } + " • " + Genre;

    public bool Matches(string search) =>
        ((string[])[Name, Genre, Region, MemberType]).Any(text => text.Holds(search));
}
