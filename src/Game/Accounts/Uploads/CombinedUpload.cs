/*
 * Sends a week's sales together with the band's profile to the backend in a single POST.
 * SalesUploader packs its arguments into the records declared here, turns them into JSON, adds the
 * player's token if there is one and waits for the answer. The records' property names become the
 * JSON keys, so they must stay as the backend expects them. A call that didn't succeed is logged
 * and reported as false.
 */
using System.Text.Json.Serialization;

namespace KEL.Web.Models;

/// <summary>A week's sales and the band that made them, in one request.</summary>
public sealed record UploadSalesRequest(
    Guid game_id, List<object> sales,
    [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] BandMeta? band_meta);

public sealed record BandMeta
{
    public string? name { get; init; }
    public string? genre { get; init; }
    public int? popularity_level { get; init; }
    public double? trend_score { get; init; }
    public int? member_count { get; init; }
    public string? artist_type { get; init; }
    public string? gender { get; init; }
    public LabelInfo? label { get; init; }
    public SocialInfo? social { get; init; }
    public int? career_level_value { get; init; }
    public string? career_level_name { get; init; }
    public string? career_trend { get; init; }
    public Dictionary<string, int?>? regional_popularity { get; init; }
    public int? artist_hype { get; init; }
    public int? public_prestige { get; init; }
    public int? industry_prestige { get; init; }
    public LocationInfo? location { get; init; }
    /// <summary>
    /// Left out of the JSON when null, whatever the serializer's general settings say. Being
    /// declared as object, it is written by its run-time type.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public object? player_stats { get; init; }
    public List<PlayerFlag>? player_flags { get; init; }
}

public sealed record LabelInfo(string? name, bool? owns, string? owned_label_name);

public sealed record SocialInfo(long? follower_count);

/// <summary>
/// City comes first here, while LocationInfoUpload begins with country. As these are all strings, a
/// mix-up would compile without complaint.
/// </summary>
public sealed record LocationInfo(string? city, string? country, string? region, double? lat, double? lon);

public sealed record PlayerFlag(string FlagKey, int IsActive, int? FlagContext);

public static class SalesUploader
{
    /// <param name="idToken">May be empty: then nobody vouches for the figures.</param>
    /// <returns>Whether the backend has taken them.</returns>
    public static async Task<bool> UploadSalesWithBandMetaAsync(
        string apiBase, string? idToken, Guid gameId, List<object> sales, string? bandName, string? genre, int? popularityLevel,
        double? trendScore, int? memberCount, string? artistType, string? gender, string? labelName, bool? ownsLabel, string? ownedLabelName,
        long? followerCount, Dictionary<string, int?>? regionalPopularity, int? artistHype, int? publicPrestige, int? industryPrestige,
        LocationInfo? location, object? playerStats, int? careerLevelValue, string? careerLevelName, string? careerTrendName, List<PlayerFlag>? playerFlags)
    {
        // The spread copies the list, so later additions by the caller don't reach the request,
        // but the elements are shared; a null list throws. Label and social are created even when
        // their arguments are null, giving objects with null fields rather than no objects.
        var request = new UploadSalesRequest(gameId, [.. sales], new BandMeta
        {
            name = bandName, genre = genre, popularity_level = popularityLevel, trend_score = trendScore, member_count = memberCount,
            artist_type = artistType, gender = gender, label = new(labelName, ownsLabel, ownedLabelName),
            social = new(followerCount), regional_popularity = regionalPopularity, artist_hype = artistHype,
            public_prestige = publicPrestige, industry_prestige = industryPrestige, location = location, player_stats = playerStats,
            career_level_value = careerLevelValue, career_level_name = careerLevelName, career_trend = careerTrendName, player_flags = playerFlags
        });
        // Trimming the slash lets apiBase end with or without one. The call is disposed only on
        // leaving the method, after its status and error have been read.
        using var call = new WebCall("POST", apiBase.TrimEnd('/') + "/uploadSales", Json.Body(request));
        // Without a token the header is left out entirely, rather than sent as "Bearer " with
        // nothing behind it.
        if (!string.IsNullOrEmpty(idToken))
            call.Header("Authorization", "Bearer " + idToken);
        await call.Send();
        if (!call.Succeeded)
            Log.Warn($"[SalesUploader] UploadSales failed: {call.Status} {call.Error}");
        return call.Succeeded;
    }
}
