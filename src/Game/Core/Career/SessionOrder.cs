namespace KEL;

/// <summary>A week in the studio as it was booked: what is made there, where and with whom. Plain data, which a running week is saved with.</summary>
public sealed class SessionOrder
{
    internal const string General = "General Recording";

    /// <summary>"General Recording", "Remix", "Remaster", "Demo", "Collaborate on Written Songs", or the type of the record that comes out next.</summary>
    public string Kind { get; set; } = General;

    /// <summary>In the order of the tracks.</summary>
    public List<int> SongIDs { get; set; } = [];

    /// <summary>The album that a deluxe edition extends; 0 for everything else.</summary>
    public int BaseAlbumID { get; set; }

    public string Studio { get; set; } = "";
    public string Producer { get; set; } = "";

    /// <summary>How good the producer is, 0 to 100; none for sessions that were booked in older versions.</summary>
    public int? ProducerSkill { get; set; }

    /// <summary>What studio and producer are worth, 0 to 100.</summary>
    public float Quality { get; set; }

    /// <summary>How well each song was played, by id, as soon as it is recorded.</summary>
    public Dictionary<int, float> Played { get; set; } = [];

    /// <summary>The points that luck has added to its songs, or taken from them.</summary>
    public float Luck { get; set; }

    public RemixTempData? Remix { get; set; }
    public RemasterTempData? Remaster { get; set; }
}
