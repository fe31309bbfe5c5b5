namespace KEL;

/// <summary>Waveforms that one place has loaded are there for all others. Also remembers how long the server wants to be left alone.</summary>
public sealed class ZorezOruziWaveformCache
{
    private const int Most = 32;
    private const double Lifetime = 600;

    private readonly Dictionary<(string Track, string Version), Entry> entries = [];

    /// <summary>Whose waveforms these are.</summary>
    private string? viewer;
    private long use;

    /// <returns>None while there is no finished one.</returns>
    public ZorezOruziWaveform? Get(string? uid, string track, string version)
    {
        if (Find(uid, track, version) is not { } entry)
            return null;
        entry.Use = ++use;
        return entry.Value;
    }

    /// <summary>Real seconds before which the server shouldn't be asked again.</summary>
    public double RetryAt(string? uid, string track, string version) => Find(uid, track, version)?.Due ?? 0;

    /// <param name="value">None while the server still prepares it.</param>
    public void Store(string? uid, string track, string version, ZorezOruziWaveform? value, double due)
    {
        BelongTo(uid);
        entries[KeyOf(track, version)] = new() { Stored = FrameClock.Real, Due = due, Value = value, Use = ++use };
        if (entries.Count > Most)
            entries.Remove(entries.MinBy(entry => entry.Value.Use).Key);
    }

    public void Remove(string? uid, string track, string version)
    {
        BelongTo(uid);
        entries.Remove(KeyOf(track, version));
    }

    private static (string, string) KeyOf(string track, string version) => (track, version.ToLowerInvariant());

    private Entry? Find(string? uid, string track, string version)
    {
        BelongTo(uid);
        var key = KeyOf(track, version);
        if (!entries.TryGetValue(key, out var entry) || FrameClock.Real - entry.Stored is >= 0 and < Lifetime)
            return entry;
        entries.Remove(key);
        return null;
    }

    private void BelongTo(string? uid)
    {
        if (viewer == uid)
            return;
        viewer = uid;
        entries.Clear();
    }

    private sealed class Entry
    {
        public required double Stored { get; init; }
        public required double Due { get; init; }
        public required ZorezOruziWaveform? Value { get; init; }
        public required long Use { get; set; }
    }
}
