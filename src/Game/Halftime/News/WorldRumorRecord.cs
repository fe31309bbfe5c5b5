namespace KEL;

/// <summary>Something that people whisper about the player.</summary>
public class WorldRumorRecord
{
    public int RumorID { get; set; }
    public string Domain { get; set; } = "";
    public string SignalType { get; set; } = "";

    /// <summary>None for the word that ends a season.</summary>
    public string? TargetRole { get; set; }

    /// <summary>1 to 3.</summary>
    public int Intensity { get; set; }

    public string Headline { get; set; } = "";
    public string? Body { get; set; }
    public int GameYear { get; set; }
    public int Week { get; set; }
    public int WeekTotal { get; set; }

    /// <summary>"Feed", or "Vediza" once somebody was asked for a post.</summary>
    public string? Surfaced { get; set; }

    public int ZeroriziStoryID { get; set; }
    public bool IsResolution { get; set; }
    public bool Seen { get; set; }
    public string? CreatedAt { get; set; }
}
