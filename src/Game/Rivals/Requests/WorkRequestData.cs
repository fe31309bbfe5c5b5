using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

[JsonConverter(typeof(NameConverter<WorkRequestTier>))]
public enum WorkRequestTier { Standard, Premium, Elite }

/// <summary>What the player supplies when taking a request.</summary>
[JsonConverter(typeof(NameConverter<WorkRequestInputMode>))]
public enum WorkRequestInputMode { None, ThemeChosenTitleInput, SubjectAndTitleInput }

/// <summary>Another artist's request for a song or a production. Its invitation carries it as JSON.</summary>
public class WorkRequestData
{
    [JsonIgnore] public int InviteRowId { get; set; }

    public string? RequesterName { get; set; }
    public string? RequesterGenre { get; set; }

    /// <summary>Empty where the player chooses it.</summary>
    public string? SongTitle { get; set; }

    public string? ThemeName { get; set; }
    public string? SubjectName { get; set; }
    public int Fee { get; set; }
    public int SuccessChance { get; set; }

    /// <summary>"lead_single", "single", "album_track" or "demo".</summary>
    public string? SuccessReleaseType { get; set; }

    public string? FailureReleaseType { get; set; }
    public string? AlbumTitle { get; set; }
    public WorkRequestTier Tier { get; set; }
    public WorkRequestInputMode InputMode { get; set; }
    public bool IsTeamRequest { get; set; }

    /// <summary>0 when the request invites the player into the team.</summary>
    public int TeamId { get; set; }

    public string? TeamName { get; set; }
    public int TeamInviteBonus { get; set; }
    public bool IsProducerRequest { get; set; }

    [JsonIgnore] public bool IsTeamInvitation => IsTeamRequest && TeamId < 1;
}

/// <summary>Written by name; a name that nobody knows reads as the first one.</summary>
internal sealed class NameConverter<T> : JsonConverter<T> where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Enum.TryParse<T>(reader.GetString(), out var value) ? value : default;

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
}
