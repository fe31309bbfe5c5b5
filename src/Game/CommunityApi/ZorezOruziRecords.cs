/*
 * Carries the platform's JSON answers about its home, pages of tracks, tags, discovery shelves,
 * reports and listening, and the observation that tells where a listener is. The classes are plain
 * data without checks of their own: reference members are nullable, so a caller tests them before
 * use. Lists of tracks share ZorezOruziTrack, whose IsValid can sift out entries that lack an
 * artist, id or title. A shelf nests response, shelf, items and navigation, and any of these
 * levels may be null.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>The platform's home as it was before there were collections.</summary>
public sealed class ZorezOruziHome
{
    public int schema_version { get; set; }
    public ZorezOruziSection[]? sections { get; set; }
}

public sealed class ZorezOruziSection
{
    public string? section_id { get; set; }
    public string? title { get; set; }
    public string? collection_id { get; set; }
    public string? artwork_key { get; set; }

    /// <summary>"featured" or nothing special.</summary>
    public string? layout { get; set; }
    public string? next_cursor { get; set; }
    public ZorezOruziTrack[]? tracks { get; set; }
    public bool has_more { get; set; }
}

public sealed class ZorezOruziPage
{
    public ZorezOruziTrack[]? tracks { get; set; }
    /// <summary>
    /// Nothing here ties the cursor to has_more, so a reader that pages on has to cope with
    /// has_more being true while this is null.
    /// </summary>
    public string? next_cursor { get; set; }
    public bool has_more { get; set; }
    /// <summary>
    /// Parsed to a point in time while the JSON is read, unlike the shelf's snapshot_at, which
    /// stays text.
    /// </summary>
    public DateTimeOffset? snapshot_at { get; set; }
}

public sealed class ZorezOruziTaxonomy
{
    public int schema_version { get; set; }
    public string[]? genres { get; set; }
    public string[]? vibes { get; set; }
    public ZorezOruziCollectionInfo[]? collections { get; set; }
}

public sealed class ZorezOruziCollectionInfo
{
    public string? collection_id { get; set; }
    public string? title { get; set; }

    /// <summary>"genre", "vibe" or "trending".</summary>
    public string? kind { get; set; }
    public string? tag { get; set; }
}

public sealed class ZorezOruziReportResult
{
    public bool accepted { get; set; }
}

/// <summary>One listening to a track. Its audio is only there for as long as this lasts.</summary>
public sealed class ZorezOruziSession
{
    public string? session_id { get; set; }
    /// <summary>
    /// Kept as the text that came, so it must be parsed before it can be compared with a clock.
    /// </summary>
    public string? expires_at { get; set; }
    public double qualification_seconds { get; set; }

    /// <summary>How often the server wants to hear where the listener is.</summary>
    public double heartbeat_seconds { get; set; }
}

/// <summary>Where the listener is.</summary>
public sealed class ZorezOruziObservation
{
    /// <summary>
    /// The initializer runs once for each new object: sending the same object again repeats its id,
    /// while a new object gets another one.
    /// </summary>
    public string event_id { get; set; } = $"{Guid.NewGuid()}";
    public double position_seconds { get; set; }
}

public sealed class ZorezOruziEventResult
{
    public bool accepted { get; set; }
    public bool duplicate { get; set; }

    /// <summary>Enough was heard: the play counts.</summary>
    public bool qualified { get; set; }
}

public sealed class ZorezOruziDiscoveryShelfResponse
{
    public int schema_version { get; set; }
    public ZorezOruziDiscoveryShelf? shelf { get; set; }
}

public sealed class ZorezOruziDiscoveryShelf
{
    public string? section_id { get; set; }
    public string? title { get; set; }
    public string? description { get; set; }
    public string? item_type { get; set; }
    public string? card_shape { get; set; }
    public string? layout { get; set; }
    public string? placement { get; set; }
    public string? next_cursor { get; set; }
    public string? snapshot_at { get; set; }
    public int order { get; set; }
    public bool has_more { get; set; }
    public ZorezOruziDiscoveryItem[]? items { get; set; }
    public ZorezOruziDiscoveryNavigation? view_all { get; set; }
}

public sealed class ZorezOruziDiscoveryItem
{
    /// <summary>"track", "artist" or "collection".</summary>
    public string? item_type { get; set; }
    public string? artwork_preference { get; set; }
    /// <summary>
    /// Left as raw JSON, since its shape isn't fixed here; look at ValueKind before reading members
    /// from it.
    /// </summary>
    public JsonElement? cover { get; set; }
    public ZorezOruziArtist? artist { get; set; }
    public ZorezOruziTrack? track { get; set; }
    /// <summary>
    /// Null means that no count was given, which is not the same as 0 tracks.
    /// </summary>
    [JsonConverter(typeof(ZorezOruziExactInt64Converter))] public long? public_track_count { get; set; }
    public ZorezOruziDiscoveryNavigation? navigation { get; set; }
}

public sealed class ZorezOruziDiscoveryNavigation
{
    /// <summary>"zorezoruzi_track", "zorezoruzi_section" or "zorezoruzi_discovery_section".</summary>
    public string? screen { get; set; }
    public string? artist_id { get; set; }
    public string? track_id { get; set; }
    public string? recording_version_id { get; set; }
    public string? section_id { get; set; }
    public string? metadata_path { get; set; }
}
