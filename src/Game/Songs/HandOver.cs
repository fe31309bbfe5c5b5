namespace KEL;

public enum SongLengthOption { Short, Medium, Long }

public enum EnergyLevel { Chill, Lowkey, Balanced, Hype, Rage }

/// <summary>One song to be written, from whoever wants it to the code that stores it.</summary>
public class SongwritingMetadata
{
    public string? Title { get; set; }
    public string? Theme { get; set; }
    public string? Topic { get; set; }
    public string? Genre { get; set; }
    public string? Songwriter { get; set; }
    public SongLengthOption SongLength { get; set; } = SongLengthOption.Medium;
    public EnergyLevel Energy { get; set; } = EnergyLevel.Balanced;
    public bool GenerateLyricsWithAI { get; set; } = true;
    public float QualityMultiplier { get; set; } = 1;
    public int? OriginalLyrics { get; set; }
    public int? OriginalMelody { get; set; }
    public int? OriginalWrittenQuality { get; set; }
    public int? OriginalEnergy { get; set; }
}

public class SongwritingMetadataEventArgs(SongwritingMetadata data) : EventArgs
{
    public SongwritingMetadata Data { get; } = data;
}

/// <summary>A remix as the player set it up, until the turn makes it.</summary>
public class RemixTempData
{
    public int OriginalSongId { get; set; }
    public string? RemixTitle { get; set; }
    public double OverallQuality { get; set; }
    public int OriginalEnergy { get; set; }
    public int RemixEnergy { get; set; }
    public double VocalsLevel { get; set; }
    public double GuitarLevel { get; set; }
    public double BassLevel { get; set; }
    public double DrumsLevel { get; set; }
    public double KeysLevel { get; set; }
    public Dictionary<string, string> InstrumentChanges { get; set; } = [];
    public List<int> SelectedSampleIds { get; set; } = [];
    public string? ProducerName { get; set; }
    public int ProducerId { get; set; }
    public string? StudioName { get; set; }
    public int StudioQuality { get; set; }
}

/// <summary>A remastered album as the player set it up, until the turn makes it.</summary>
public class RemasterTempData
{
    public int OriginalAlbumDiscId { get; set; }
    public string? OriginalAlbumTitle { get; set; }
    public string? ArtistName { get; set; }
    public List<int> SongIds { get; set; } = [];
    public double VocalsLevel { get; set; }
    public double GuitarLevel { get; set; }
    public double BassLevel { get; set; }
    public double DrumsLevel { get; set; }
    public double KeysLevel { get; set; }
    public string? ProducerName { get; set; }
    public int ProducerId { get; set; }
    public int ProductionSkill { get; set; }
    public string? StudioName { get; set; }
    public int StudioQuality { get; set; }
    public double OverallQuality { get; set; }
    public double AverageOriginalQuality { get; set; }
}
