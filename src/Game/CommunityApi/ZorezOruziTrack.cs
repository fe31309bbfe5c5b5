using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>A recording that its artist has published on the platform.</summary>
public sealed class ZorezOruziTrack : Json.IPartlyWritten
{
    public string? track_id { get; set; }

    /// <summary>What is heard: a track can be recorded anew.</summary>
    public string? recording_version_id { get; set; }
    public string? title { get; set; }
    public string? cover_url { get; set; }
    public string? genre { get; set; }
    public DateTimeOffset? published_at { get; set; }
    public ZorezOruziArtist? artist { get; set; }
    public string[]? vibes { get; set; }
    public double? duration_seconds { get; set; }
    public int? rank { get; set; }
    public long human_play_count { get; set; }
    [JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? human_like_count { get; set; }
    [JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? virtual_like_count { get; set; }
    public bool playback_available { get; set; }

    public bool? career_released { get; set => field = InCareer(value); }
    [JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? career_zorezoruzi_streams { get; set => field = InCareer(value); }
    public string? career_stats_updated_at { get; set => field = InCareer(value); }
    [JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? display_play_count { get; set => field = InCareer(value); }
    public string? play_count_source { get; set => field = InCareer(value); }
    public string? career_stats_status { get; set => field = InCareer(value); }

    /// <summary>The player's own take that was published as this track.</summary>
    [JsonIgnore] public string? PublishedStudioRecordingId { get; set; }

    /// <summary>None while nobody knows.</summary>
    [JsonIgnore] public bool? ViewerLiked { get; set; }

    /// <summary>The server has told what the track does in its artist's career, be it nothing.</summary>
    [JsonIgnore] public bool HasCareerPlayMetadata { get; set; }

    [JsonIgnore] public decimal? TotalLikeCount => human_like_count >= 0 && virtual_like_count >= 0 ? (decimal)human_like_count + virtual_like_count : null;

    /// <summary>Everything is there that a list shows of it.</summary>
    public static bool IsValid([NotNullWhen(true)] ZorezOruziTrack? track) =>
        track is { artist: not null } && PlatformId.IsValid(track.track_id) && !string.IsNullOrWhiteSpace(track.title);

    /// <summary>Takes over the counts of a newer copy.</summary>
    public void CopyPlayCountsFrom(ZorezOruziTrack? fresh)
    {
        if (fresh is null)
            return;
        ViewerLiked = fresh.ViewerLiked ?? ViewerLiked;
        (human_play_count, human_like_count, virtual_like_count) = (fresh.human_play_count, fresh.human_like_count, fresh.virtual_like_count);
        (career_released, career_zorezoruzi_streams, career_stats_updated_at) =
            (fresh.career_released, fresh.career_zorezoruzi_streams, fresh.career_stats_updated_at);
        (display_play_count, play_count_source, career_stats_status) = (fresh.display_play_count, fresh.play_count_source, fresh.career_stats_status);
        HasCareerPlayMetadata = fresh.HasCareerPlayMetadata;
    }

    bool Json.IPartlyWritten.Writes(string member) => HasCareerPlayMetadata || member is not (nameof(career_released) or nameof(career_zorezoruzi_streams)
        or nameof(career_stats_updated_at) or nameof(display_play_count) or nameof(play_count_source) or nameof(career_stats_status));

    private T InCareer<T>(T value)
    {
        HasCareerPlayMetadata = true;
        return value;
    }
}

public sealed class ZorezOruziArtist
{
    public string? artist_id { get; set; }
    public string? handle { get; set; }
    public string? display_name { get; set; }
    public string? avatar_url { get; set; }
    public string? cover_url { get; set; }
    public string? bio { get; set; }
    public string? top_tracks_path { get; set; }
    public string? releases_path { get; set; }
}

/// <summary>The track that one of the player's own takes was published as.</summary>
public sealed class ZorezOruziPublishedRecording
{
    public string? recording_id { get; set; }
    public ZorezOruziTrack? track { get; set; }

    /// <summary>The take's track is there and can be played.</summary>
    public bool Matches(string? recording) => PlatformId.IsSame(recording, recording_id)
        && track is { playback_available: true } && PlatformId.IsGuid(track.track_id) && PlatformId.IsGuid(track.recording_version_id);
}
