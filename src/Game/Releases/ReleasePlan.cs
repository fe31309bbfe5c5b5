namespace KEL;

/// <summary>All that a new release's rows carry, worked out before the first of them is written.</summary>
internal sealed class ReleasePlan
{
    public required ReleaseOrder Order { get; init; }

    /// <summary>As ordered, but a single of a record that the band has made already is known for one.</summary>
    public required string Type { get; init; }
    public required string Title { get; init; }
    public required DateTime Date { get; init; }

    /// <summary>Counted from the beginning of the career.</summary>
    public required int Week { get; init; }

    /// <summary>What the player pays for marketing.</summary>
    public required int Cost { get; init; }

    public required int LabelCost { get; init; }
    public required RecordDeal Deal { get; init; }

    /// <summary>In the order of the tracks, as they were before this release.</summary>
    public required IReadOnlyList<Songs> Songs { get; init; }

    /// <summary>The album that a deluxe edition extends.</summary>
    public Discs? BaseAlbum { get; init; }

    /// <summary>The remastered album that was prepared with exactly these songs.</summary>
    public Discs? Prepared { get; init; }
    public float Quality { get; init; }
    public string Genre { get; set; } = "";
    public int PeakWeek { get; set; }

    /// <summary>What a repeated deluxe edition still reaches; 1 for everything else.</summary>
    public float ReduceFactor { get; set; } = 1;

    public float[] StreamModifiers { get; } = [.. Market.Platforms.Select(_ => Rand.Int(50, 126) / 100f)];
    public List<RegionPlan> Regions { get; } = [];

    public string SongIDs => string.Join(", ", Songs.Select(song => song.SongID));
    public string Format => FormatOf(Type);
    public bool IsSingle => Format == "Single";

    /// <summary>As it stands in a sentence.</summary>
    public static string InWords(string format) => format == "EP" ? format : format.ToLowerInvariant();

    public static string FormatOf(string type) => type switch
    {
        "Single" or "Single from Album" or "Single from EP" => "Single",
        "EP" => "EP",
        _ => "Album",
    };
}

/// <summary>One region's share of a release.</summary>
internal sealed class RegionPlan
{
    public required string Region { get; init; }
    public bool HasSales { get; init; }
    public bool HasStreaming { get; init; }
    public float Review { get; init; }
    public required RegionProjection Projection { get; init; }
    public int PeakWeek { get; set; }
}
