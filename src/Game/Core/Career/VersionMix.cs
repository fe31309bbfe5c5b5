namespace KEL;

/// <summary>How a new version of recorded music is mixed, by whom and where.</summary>
public abstract partial class VersionMix
{
    public double OverallQuality { get; set; }
    public double VocalsLevel { get; set; }
    public double GuitarLevel { get; set; }
    public double BassLevel { get; set; }
    public double DrumsLevel { get; set; }
    public double KeysLevel { get; set; }
    public string? ProducerName { get; set; }
    public int ProducerId { get; set; }

    /// <summary>What the producer can do, whoever it is.</summary>
    public int ProductionSkill { get; set; }
    public string? StudioName { get; set; }
    public int StudioQuality { get; set; }
}

/// <summary>A remix as the player set it up, until the turn makes it.</summary>
public class RemixTempData : VersionMix
{
    public int OriginalSongId { get; set; }
    public string? RemixTitle { get; set; }
    public int OriginalEnergy { get; set; }
    public int RemixEnergy { get; set; }
    public Dictionary<string, string> InstrumentChanges { get; set; } = [];
    public List<int> SelectedSampleIds { get; set; } = [];
}

/// <summary>A remastered album as the player set it up, until the turn makes it.</summary>
public class RemasterTempData : VersionMix
{
    public int OriginalAlbumDiscId { get; set; }
    public string? OriginalAlbumTitle { get; set; }
    public string? ArtistName { get; set; }
    public List<int> SongIds { get; set; } = [];
    public double AverageOriginalQuality { get; set; }
}
