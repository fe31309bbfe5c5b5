namespace KEL;

/// <summary>A record of the player's band as it is ordered: its songs, and when, where and how loudly it comes out. Plain data.</summary>
public sealed class ReleaseOrder
{
    public static readonly IReadOnlyList<string> Types = ["Single", "Single from Album", "Single from EP", "EP", "Album", "Deluxe Album"];

    /// <summary>One of <see cref="Types"/>.</summary>
    public string Type { get; set; } = "Single";

    /// <summary>In the order of the tracks.</summary>
    public List<int> SongIDs { get; set; } = [];

    /// <summary>Left empty, a record gets one; a single has its song's.</summary>
    public string Title { get; set; } = "";

    public DateTime? Date { get; set; }
    public bool SendToRadio { get; set; }

    /// <summary>The streaming platforms that list it, by the names of <see cref="Market.Platforms"/>.</summary>
    public List<string> Platforms { get; set; } = [];

    /// <summary>By the region's code; in a region that is missing nothing comes out.</summary>
    public Dictionary<string, RegionOrder> Regions { get; set; } = [];

    /// <summary>The album that a deluxe edition extends; 0 for everything else.</summary>
    public int BaseAlbumID { get; set; }

    /// <summary>The campaign that it is a single of; 0 for none.</summary>
    public int AlbumCampaignID { get; set; }

    /// <summary>What the week in the studio was worth from which its unrecorded songs come.</summary>
    public float? SessionQuality { get; set; }

    /// <summary>The record that a week in the studio was for.</summary>
    public static ReleaseOrder Of(SessionOrder session) =>
        new() { Type = session.Kind, SongIDs = session.SongIDs, BaseAlbumID = session.BaseAlbumID, SessionQuality = session.Quality };

    public RegionOrder In(string region) => Regions.GetValueOrDefault(region) ?? RegionOrder.None;
}

/// <param name="ReleaseType"><see cref="NoRelease"/>, <see cref="StreamingRelease"/> or <see cref="FullRelease"/>.</param>
/// <param name="Marketing">The campaign's level, 0 to 5.</param>
/// <param name="Cost">What the player pays for it.</param>
/// <param name="LabelCost">What the label pays for it.</param>
public sealed record RegionOrder(string ReleaseType, int Marketing = 0, int Cost = 0, int LabelCost = 0)
{
    public const string NoRelease = "No Release", StreamingRelease = "Streaming Release", FullRelease = "Full Release";

    public static readonly RegionOrder None = new(NoRelease);
}
