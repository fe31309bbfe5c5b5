/*
 * Holds the news service's answer: a response with its stories and, where the event belongs to
 * one, an arc. The texts, lists and objects may be null, so whoever reads them has to check first.
 * Numbers and flags cannot show that they were left out: they are then 0 or false.
 */
namespace KEL;

/// <summary>The news service's answer to whoever asks for stories.</summary>
public sealed class ZeroRiziGenerateResponse
{
    /// <summary>
    /// Null and an empty list both mean that there is no story to show.
    /// </summary>
    public List<ZeroRiziStoryDto>? stories { get; set; }
    public string? status { get; set; }
    public string? message { get; set; }

    /// <summary>The service chose to write nothing about the event.</summary>
    public bool skipped { get; set; }

    public string? reason { get; set; }
    public ZeroRiziArcDto? arc { get; set; }
}

/// <summary>A tale of several stories that an event belongs to.</summary>
public sealed class ZeroRiziArcDto
{
    public string? id { get; set; }
    public string? arc_type { get; set; }
    public string? arc_status { get; set; }
    /// <summary>
    /// Stays 0 if the answer has no stage, as does max_stage, so check before dividing by it.
    /// </summary>
    public int current_stage { get; set; }
    public int max_stage { get; set; }
}

public sealed class ZeroRiziStoryDto
{
    public string? id { get; set; }
    public string? game_id { get; set; }
    public string? template_key { get; set; }
    public string? source_type { get; set; }
    public string? source_id { get; set; }
    public string? event_type { get; set; }
    public string? event_category { get; set; }
    public string? category { get; set; }
    public string? tone_tag { get; set; }
    public string? headline { get; set; }
    public string? short_summary { get; set; }
    public string? article_body { get; set; }
    public string? primary_artist_name { get; set; }
    public List<string>? involved_artists { get; set; }
    public List<string>? related_songs_albums { get; set; }
    public List<string>? vediza_seed_posts { get; set; }
    public List<string>? follow_up_hooks { get; set; }
    /// <summary>
    /// The values have no fixed type and may be null; test what a value is before using it.
    /// </summary>
    public Dictionary<string, object?>? metadata { get; set; }
    public bool is_player_story { get; set; }
    public bool is_read { get; set; }
    public int day { get; set; }
    public int week { get; set; }
    public int year { get; set; }
    public string? created_at { get; set; }
}
