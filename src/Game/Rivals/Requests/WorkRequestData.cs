namespace KEL;

public enum WorkRequestTier { Standard, Premium, Elite }

/// <summary>What the player supplies when taking a request.</summary>
public enum WorkRequestInputMode { None, ThemeChosenTitleInput, SubjectAndTitleInput }

/// <summary>Another artist's request for a song or a production.</summary>
public class WorkRequestData
{
    public int InviteRowId { get; set; }
    public string? RequesterName { get; set; }
    public string? RequesterGenre { get; set; }
    public string? SongTitle { get; set; }
    public string? ThemeName { get; set; }
    public string? SubjectName { get; set; }
    public int Fee { get; set; }
    public int SuccessChance { get; set; }
    public WorkRequestTier Tier { get; set; }
    public string? SuccessReleaseType { get; set; }
    public string? FailureReleaseType { get; set; }
    public string? AlbumTitle { get; set; }
    public WorkRequestInputMode InputMode { get; set; }
    public bool IsTeamRequest { get; set; }
    public int TeamId { get; set; }
    public string? TeamName { get; set; }
    public int TeamInviteBonus { get; set; }
    public bool IsProducerRequest { get; set; }
}
