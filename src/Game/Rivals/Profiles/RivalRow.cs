namespace KEL;

/// <summary>An act of the career's world as the list of artists shows it.</summary>
internal sealed class RivalRow
{
    public string Name { get; set; } = "";
    public string? Genre { get; set; }
    public string? Company { get; set; }

    /// <summary>The mean of all regions.</summary>
    public float Popularity { get; set; }

    public string? WorkStatus { get; set; }
    public bool IsCharting { get; set; }

    /// <summary>The newest record, archived ones too; none before the first.</summary>
    public string? LatestTitle { get; set; }

    public string? LatestFormat { get; set; }

    /// <summary>Everybody but the player's own band, by name.</summary>
    public static List<RivalRow> All() => Db.Query<RivalRow>($"""
        WITH Latest AS (SELECT Artist, Title, DiscFormat, ROW_NUMBER() OVER (PARTITION BY Artist ORDER BY yearRelease DESC, WkRelease DESC, DiscID DESC) AS Place FROM AllDiscs WHERE Released = 1)
        SELECT name AS Name, genre AS Genre, company AS Company, ({string.Join(" + ", Regions.Codes.Select(code => $"COALESCE({code}Pop, 0)"))}) / {Regions.Codes.Count}.0 AS Popularity,
            (SELECT CurrentStatus FROM ArtistWorkStatus s WHERE s.BandID = bands.BandId LIMIT 1) AS WorkStatus,
            name IN (SELECT Artist FROM Discs WHERE Released = 1 AND ({ChartPosition.Each(scope => $"ChartTW{scope} > 0", " OR ")})) AS IsCharting,
            Latest.Title AS LatestTitle, Latest.DiscFormat AS LatestFormat
        FROM bands LEFT JOIN Latest ON Latest.Artist = name AND Place = 1 WHERE TRIM(name) <> '' AND name <> ? ORDER BY name COLLATE Alphabet
        """, GameManager.bandName);

    /// <summary>What an act is busy with; none for one that is only active.</summary>
    public static string? FormatWorkStatus(string? status) => status switch
    {
        null or "" or "Active" => null,
        "WorkingOnMaterial" => "Working on Material",
        "OnTour" => "On Tour",
        _ => status
    };
}
