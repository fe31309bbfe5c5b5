namespace KEL;

/// <summary>What a device remembers of invitations.</summary>
public sealed class TastemakerDeviceState
{
    /// <summary>There is one at a time.</summary>
    public TastemakerPending? pending { get; set; }

    /// <summary>The assignment and recording that draft, position and reaction belong to.</summary>
    public string? draft_assignment { get; set; }
    public string? draft_version { get; set; }
    public string draft { get; set; } = "";
    public string next_card { get; set; } = TastemakerAssignment.TootOrBoot;
    public double? position { get; set; }
    public string? reaction { get; set; }
}

public interface ITastemakerJournal
{
    TastemakerDeviceState Load();
    void Save(TastemakerDeviceState state);
}

/// <summary>Keeps it on the disk, for one account and one kind of credits.</summary>
public sealed class TastemakerJournal(string uid, string environment) : ITastemakerJournal
{
    private const string Fault = "Invalid Tastemaker journal";

    private readonly PlatformJournal<Envelope> file = new("tastemaker", Fault, uid, environment);

    public TastemakerDeviceState Load() => file.Load() is { } kept ? kept.state ?? throw new InvalidDataException(Fault) : new();

    public void Save(TastemakerDeviceState state) => file.Save(new() { state = state });

    /// <summary>What may go wrong with a file, or with what is in it.</summary>
    internal static bool IsFault(Exception failure) =>
        failure is IOException or UnauthorizedAccessException or InvalidDataException or System.Text.Json.JsonException;

    private sealed class Envelope : IJournalContent
    {
        public string? scope { get; set; }
        public TastemakerDeviceState? state { get; set; }
    }
}
