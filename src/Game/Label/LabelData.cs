namespace KEL;

/// <summary>The player's own label as it was when it was read. Each reading makes a new one, so nobody keeps it.</summary>
public sealed class LabelData
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public List<string> Genres { get; init; } = [];
    public string HeadquartersLocation { get; init; } = "";
    public string LogoId { get; init; } = "";
    public int Level { get; init; }
    public int XP { get; set; }
    public decimal Balance { get; set; }
    public int Reputation { get; init; }
    public DateTime FoundedDate { get; init; }
    public int MaxArtistSlots { get; init; }
    public List<string> UnlockedFeatures { get; init; } = [];
}

/// <summary>An act of the label's roster.</summary>
public sealed class ArtistData
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public string Genre { get; init; } = "";
    public int Tier { get; init; }
    public DateTime SigningDate { get; init; }
    public DateTime LastActivityDate { get; set; }
    public PlayerNPCContracts? Contract { get; init; }
    public ArtistStatus Status { get; set; }
    public int Popularity { get; init; }
    public int Loyalty { get; init; }
    public List<SongProposal> ApprovedSongs { get; init; } = [];
}

public enum ArtistStatus { Idle, Recording, ReadyToRelease, Promoting, OnTour, Inactive }

/// <summary>A song that an act has recorded and the label can release.</summary>
public sealed class SongProposal
{
    public string Id { get; init; } = "";
    public string ArtistId { get; init; } = "";
    public string SongTitle { get; init; } = "";
    public string Genre { get; init; } = "";
    public string Theme { get; init; } = "";
    public int Quality { get; init; }
    public DateTime SubmissionDate { get; init; }
    public DateTime? ReviewDate { get; init; }
    public LabelMode.ProposalStatus Status { get; init; }
    public string RejectionReason { get; init; } = "";
}
