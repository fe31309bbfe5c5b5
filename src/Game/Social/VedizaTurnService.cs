using System.IO.Compression;
using System.Text;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>The service that writes people's posts about what happens in the game. While it has no address, the game writes them itself.</summary>
public sealed partial class VedizaTurnService
{
    public static VedizaTurnService Instance { get; } = new();

    /// <summary>The address of the feed's service, whose path ends in "vediza/"; empty where there is no service.</summary>
    public string baseUrl = "";

    public string BaseUrl => baseUrl;

    /// <summary>Nobody but the game answers: what can't be kept isn't offered.</summary>
    public static bool IsLocal => Instance.baseUrl == "";

    public sealed class TimeData
    {
        public int week { get; set; } = 1;
        public int year { get; set; } = 1;
        public int day { get; set; } = 1;

        public static TimeData Now => new() { week = GameManager.week, year = GameManager.year, day = GameManager.day };
    }

    public sealed class VedizaEventData
    {
        public string? event_type { get; set; }
        public Dictionary<string, object?> event_data { get; set; } = [];
        public TimeData time { get; set; } = new();

        /// <summary>The row that it is about, for the game's own posts.</summary>
        [JsonIgnore] public int Source { get; set; }

        /// <summary>What the game's own posts say of it, the official one first.</summary>
        [JsonIgnore] public (string Announcement, string Line) Words { get; set; } = ("", "");

        public static VedizaEventData Now(string type, Dictionary<string, object?> facts, int source = 0) =>
            new() { event_type = type, event_data = facts, time = TimeData.Now, Source = source };
    }

    /// <summary>The player, as the service knows them.</summary>
    public sealed record PlayerIdentity(string vedizaUser, string fame, string genre, string gender)
    {
        public static PlayerIdentity Current => new(Attributes.vedizaUsername, $"{LevelsManager.CurrentLevel}", Attributes.genre, Attributes.gender);
    }

    /// <summary>Tells the service which version of the game is asking.</summary>
    public static string AppendAppVersion(string url) => Machine.Device.Version is { Length: > 0 } version
        ? $"{url}{(url.Contains('?') ? '&' : '?')}application_version={Uri.EscapeDataString(version)}"
        : url;

    public static byte[] CompressData(string data)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            zip.Write(Encoding.UTF8.GetBytes(data));
        return packed.ToArray();
    }
}
