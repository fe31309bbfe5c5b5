namespace KEL;

/// <summary>Tells the backend how an artist looks.</summary>
public sealed class ArtistAppearanceRequest
{
    public string game_id { get; set; } = "";
    public string artist_key { get; set; } = "";
    public int version { get; set; } = 1;
    public string band_name { get; set; } = "";

    /// <summary>By the names that the backend knows.</summary>
    public Dictionary<string, object?> appearance { get; set; } = [];
}
