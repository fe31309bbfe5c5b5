/*
 * Describes a band for upload: its identity, label, followers, place and standing. The property
 * names are the backend's keys, so renaming one changes the request. Nullable figures keep "not
 * known" apart from a real zero, while the basic texts start out empty instead of null.
 */
namespace KEL;

/// <summary>A band as other players may see it, by the names that the backend knows.</summary>
public sealed record BandMetaUpload
{
    public string name { get; init; } = "";
    public string genre { get; init; } = "";
    public int? popularity_level { get; init; }
    public double? trend_score { get; init; }
    public int? member_count { get; init; }
    public string artist_type { get; init; } = "";
    public string gender { get; init; } = "";
    public LabelInfoUpload? label { get; init; }
    public SocialInfoUpload? social { get; init; }
    public int? artist_age { get; init; }
    /// <summary>
    /// A region may be listed with null for its figure. Record equality compares this dictionary by
    /// reference, so equal contents in two dictionaries don't make two bands equal.
    /// </summary>
    public Dictionary<string, int?>? regional_popularity { get; init; }
    public int? artist_hype { get; init; }
    public int? public_prestige { get; init; }
    public int? industry_prestige { get; init; }
    public LocationInfoUpload? location { get; init; }
    public object? player_stats { get; init; }
    public int? career_level_value { get; init; }
    public string? career_level_name { get; init; }
    public string? career_trend { get; init; }
    public IReadOnlyList<PlayerFlag>? player_flags { get; init; }
}

/// <param name="owns">Never false: who owns no label doesn't say so.</param>
public sealed record LabelInfoUpload(string? name, bool? owns, string? owned_label_name);

public sealed record SocialInfoUpload(long? follower_count, long? follower_count_with_bots);

/// <summary>
/// Only country and region are required; city and coordinates can be added in an initializer.
/// </summary>
public sealed record LocationInfoUpload(string? country, string? region)
{
    public string? city { get; init; }
    public double? lat { get; init; }
    public double? lon { get; init; }
}
