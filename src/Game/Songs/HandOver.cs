/*
 * Carries songwriting orders and mixing results from one step to the next. SongwritingMetadata
 * holds an order, with defaults for length, energy and lyrics, and SongwritingMetadataEventArgs
 * hands it to event handlers. VersionMix copies values from a board and a session plan in Take,
 * and Fill puts them into a table row, so Take has to come first.
 */
namespace KEL;

public enum SongLengthOption { Short, Medium, Long }

/// <summary>One song to be written, from whoever wants it to the code that stores it.</summary>
public class SongwritingMetadata
{
    public string? Title { get; set; }
    public string? Theme { get; set; }
    public string? Topic { get; set; }
    public string? Genre { get; set; }

    /// <summary>None for a song that a story brings: nobody's skill counts.</summary>
    public Maker? Writer { get; set; }

    /// <summary>The writer by <see cref="Maker.Text"/>.</summary>
    public string? Songwriter { get => Writer?.Text; set => Writer = string.IsNullOrEmpty(value) ? null : Maker.Read(value); }

    public SongLengthOption SongLength { get; set; } = SongLengthOption.Medium;
    public EnergyLevel Energy { get; set; } = EnergyLevel.Balanced;
    public bool GenerateLyricsWithAI { get; set; } = true;
    public float QualityMultiplier { get; set; } = 1;
    /// <summary>
    /// Null, here and in the next three, tells a value that nobody has set from a real 0.
    /// </summary>
    public int? OriginalLyrics { get; set; }
    public int? OriginalMelody { get; set; }
    public int? OriginalWrittenQuality { get; set; }
    public int? OriginalEnergy { get; set; }
}

public class SongwritingMetadataEventArgs(SongwritingMetadata data) : EventArgs
{
    /// <summary>
    /// The same object and not a copy: what one handler changes, whoever else holds it sees.
    /// </summary>
    public SongwritingMetadata Data { get; } = data;
}

public abstract partial class VersionMix
{
    /// <summary>
    /// Needs at least five tracks, in the order vocals, guitar, bass, drums, keys. Levels are taken
    /// by position, so another order would swap instruments without an error.
    /// </summary>
    internal void Take(MixBoard board, SessionPlan plan)
    {
        OverallQuality = board.OverallQuality;
        (VocalsLevel, GuitarLevel, BassLevel, DrumsLevel, KeysLevel) =
            (board.Tracks[0].MixLevel, board.Tracks[1].MixLevel, board.Tracks[2].MixLevel, board.Tracks[3].MixLevel, board.Tracks[4].MixLevel);
        (StudioName, StudioQuality) = (plan.Studio.Name, plan.Studio.Quality);
        (ProducerName, ProducerId, ProductionSkill) = (plan.Producer.Name, plan.Producer.ProducerID, plan.Producer.Quality);
    }

    /// <summary>What the tables of remixes and remasters both keep.</summary>
    internal void Fill(RowValues row, double finalQuality)
    {
        row.Add("vocalsLevel", VocalsLevel);
        row.Add("guitarLevel", GuitarLevel);
        row.Add("bassLevel", BassLevel);
        row.Add("drumsLevel", DrumsLevel);
        row.Add("keysLevel", KeysLevel);
        row.Add("producerId", ProducerId);
        row.Add("studioId", StudioQuality);
        row.Add("mixerQuality", OverallQuality);
        // Comes from the caller and is kept apart from the board's OverallQuality, which is stored
        // as mixerQuality.
        row.Add("finalQuality", finalQuality);
    }
}
