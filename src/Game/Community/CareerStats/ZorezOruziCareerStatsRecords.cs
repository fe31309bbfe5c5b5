using System.Text.Json.Serialization;

namespace KEL;

/// <summary>What a song of the career has reached on the game's own platform. None where the save doesn't tell.</summary>
public class ZorezOruziCareerStatsLocalSong
{
    [JsonRequired] public int song_id { get; set; }
    [JsonRequired] public bool? career_released { get; set; }
    [JsonRequired, JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? career_zorezoruzi_streams { get; set; }

    internal bool IsValid => song_id >= 0 && career_zorezoruzi_streams is null or >= 0;

    internal bool HasValuesOf(ZorezOruziCareerStatsLocalSong other) =>
        career_released == other.career_released && career_zorezoruzi_streams == other.career_zorezoruzi_streams;
}

/// <summary>A song's figures as the server has them.</summary>
public sealed class ZorezOruziCareerStatsSong : ZorezOruziCareerStatsLocalSong
{
    /// <summary>A number, however long. "0" for a song of which the server knows nothing yet.</summary>
    [JsonRequired] public string? revision { get; set; }
    public string? career_stats_updated_at { get; set; }
}

public sealed class ZorezOruziCareerStatsWriteSong : ZorezOruziCareerStatsLocalSong
{
    /// <summary>The one that the player's figures follow.</summary>
    [JsonRequired] public string? expected_revision { get; set; }
}

public sealed class ZorezOruziCareerStatsWrite
{
    public string? career_id { get; set; }

    /// <summary>Goes with the figures each time they are sent, so that they count once.</summary>
    public string? idempotency_key { get; set; }
    public ZorezOruziCareerStatsWriteSong[]? songs { get; set; }
}

public sealed class ZorezOruziCareerStatsResponse
{
    public string? career_id { get; set; }
    public string? studio_career_id { get; set; }
    public string? career_resolution { get; set; }
    public ZorezOruziCareerStatsSong[]? songs { get; set; }
    public bool has_more { get; set; }
    public bool replayed { get; set; }
    public string? next_cursor { get; set; }
}

/// <summary>One reading of the save.</summary>
/// <param name="SaveRevisionToken">Changes with the figures.</param>
/// <param name="Songs">By their id.</param>
public sealed record ZorezOruziCareerStatsCapture(string SaveRevisionToken, IReadOnlyList<ZorezOruziCareerStatsLocalSong> Songs);

/// <summary>Whose figures are kept in step: one career of one account.</summary>
public sealed record ZorezOruziCareerStatsScope(string Uid, string LocalCareerId, string StudioCareerId);

/// <summary>What the server and the game have agreed on, and what is still on its way.</summary>
public sealed class ZorezOruziCareerStatsJournal : IJournalContent
{
    public int schema { get; set; } = 1;
    public string? scope { get; set; }

    /// <summary>By their id.</summary>
    public ZorezOruziCareerStatsSong[] acknowledged { get; set; } = [];
    public ZorezOruziCareerStatsWrite? pending { get; set; }
    public string? pending_save_token { get; set; }

    /// <summary>The player must say that this save is the right one.</summary>
    public bool needs_reconciliation { get; set; }
    public string? conflict_code { get; set; }

    /// <summary>In Unix seconds.</summary>
    public double retry_not_before { get; set; }
    public int retry_attempts { get; set; }
}

public sealed class ZorezOruziCareerStatsApi : ZorezOruziClient
{
    public void Read(string? career, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziCareerStatsResponse>> done) =>
        Send("GET", $"/career-stats?career_id={PlatformId.Escape(career)}&limit=50{CursorQuery(cursor)}", null, uid, done);

    public void Write(ZorezOruziCareerStatsWrite body, string? uid, Action<RecordingApiResult<ZorezOruziCareerStatsResponse>> done) =>
        Send("PUT", "/career-stats", body, uid, done);
}
