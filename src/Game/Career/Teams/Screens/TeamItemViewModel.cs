namespace KEL;

/// <summary>A team, in the lists and while it is being put together.</summary>
public sealed class TeamItemViewModel : ViewModelBase
{
    public int TeamId { get; set; }
    public string TeamName { get; init; } = "";
    public ContactType TeamType { get; init; }
    public int MemberCount { get; init; }

    /// <summary>What its members cost together.</summary>
    public int TotalCost { get; init; }

    public int AverageLevel { get; init; }
    public string PrimaryGenre { get; init; } = "";
    public IReadOnlyList<TeamMember> Members { get; init; } = [];

    /// <summary>Another act's team, which the player belongs to.</summary>
    public bool IsPlayerMember { get; init; }

    public string RequesterName { get; init; } = "";

    public bool IsActive { get; init; }
    public string ToggleText => IsActive ? "Deactivate" : "Activate";

    /// <summary>The player's own, with somebody in it.</summary>
    public bool CanWork => !IsPlayerMember && Members.Count > 0;

    public string TypeIcon => TeamType == ContactType.Producer ? "\uf028" : "\uf303";
    public string TypeText => TeamType == ContactType.Producer ? "Production Team" : "Songwriting Team";
    public int Stars => Math.Clamp(AverageLevel, 0, 5);

    /// <summary>A team has one price, whoever is in it; writers take nothing.</summary>
    public static string FeeOf(ContactType type) => type == ContactType.Producer ? $"{UIMaster.Dollars(SessionChoice.TeamFee)} a session" : "";

    /// <summary>What an active team does, with its price.</summary>
    public static string Work(ContactType type) => type == ContactType.Producer
        ? $"This team will produce your songs for {FeeOf(type)} in total." : "This team will write your songs.";

    public string MemberBadgeText => "MEMBER";
    public string Detail =>
        string.Join(" • ", new[] { MemberCount == 1 ? "1 member" : $"{MemberCount} members", FeeOf(TeamType), PrimaryGenre }.Where(part => part != ""));
    public string Names => string.Join(", ", Members.Select(member => member.Name));
}
