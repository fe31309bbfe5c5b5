using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>The platform's home: rows of collections, or one flat list of them.</summary>
public sealed class ZorezOruziCollectionsHome
{
    public int schema_version { get; set; }

    /// <summary>"sections" for rows.</summary>
    public string? home_layout { get; set; }
    public ZorezOruziDiscoverySection[]? sections { get; set; }
    public ZorezOruziCollection[]? collections { get; set; }
    public ZorezOruziDiscoveryShelf[]? discovery_shelves { get; set; }
}

public sealed class ZorezOruziDiscoverySection
{
    public string? section_id { get; set; }
    public string? title { get; set; }
    public string? description { get; set; }

    /// <summary>"featured" or nothing special.</summary>
    public string? layout { get; set; }
    public int preview_size { get; set; }
    public int total_items { get; set; }
    public ZorezOruziCollection[]? items { get; set; }

    /// <summary>"two-up" for the items below.</summary>
    public string? release_layout { get; set; }
    public ZorezOruziCollection[]? release_items { get; set; }
    public bool has_more { get; set; }
    public ZorezOruziSectionNavigation? view_all { get; set; }
}

public sealed class ZorezOruziSectionNavigation
{
    public string? screen { get; set; }
    public string? section_id { get; set; }
    public string? metadata_path { get; set; }
}

public sealed class ZorezOruziDiscoverySectionResponse
{
    public int schema_version { get; set; }
    public ZorezOruziDiscoverySection? section { get; set; }
}

/// <summary>One card: a collection, or a single released track.</summary>
public sealed class ZorezOruziCollection
{
    /// <summary>"collection" or "track".</summary>
    public string? item_type { get; set; }
    public string? collection_id { get; set; }
    public string? title { get; set; }

    /// <summary>"genre", "vibe", "trending" or something else.</summary>
    public string? kind { get; set; }
    public string? tag { get; set; }
    public string? tracks_path { get; set; }
    public string? artwork_preference { get; set; }

    /// <summary>An address, or an object that tells how the cover is made.</summary>
    public JsonElement? cover { get; set; }
    public int track_count { get; set; }
    public ZorezOruziTrack? track { get; set; }
    public ZorezOruziCollectionNavigation? navigation { get; set; }
}

public sealed class ZorezOruziCollectionNavigation
{
    public string? screen { get; set; }
    public string? collection_id { get; set; }
    public string? metadata_path { get; set; }
    public string? track_id { get; set; }
    public string? recording_version_id { get; set; }
}

public sealed class ZorezOruziCollectionDetail
{
    public int schema_version { get; set; }
    public ZorezOruziCollection? collection { get; set; }
    public ZorezOruziTrack[]? tracks { get; set; }
    public bool has_more { get; set; }
    public string? next_cursor { get; set; }
    public DateTimeOffset? snapshot_at { get; set; }

    /// <summary>None where the collection can't be shuffled.</summary>
    public ZorezOruziCollectionPlayback? playback { get; set; }
}

public sealed class ZorezOruziCollectionPlayback
{
    public string? path { get; set; }
    public string? method { get; set; }
    public string? mode { get; set; }
}

/// <summary>Asks for a queue of a collection's tracks.</summary>
public class ZorezOruziCollectionPlayRequest
{
    public int page_size { get; set; } = 20;
    public string[] recent_track_ids { get; set; } = [];
    public string idempotency_key { get; set; } = $"collection-play:{Guid.NewGuid()}";
}

/// <summary>Asks for tracks that go with the one that plays.</summary>
public sealed class ZorezOruziPlaybackQueueRequest : ZorezOruziCollectionPlayRequest
{
    /// <summary>"shuffle" or "recommended".</summary>
    public string? mode { get; set; }
    public string? seed_track_id { get; set; }
    public string? seed_recording_version_id { get; set; }
    public ZorezOruziPlaybackContext? context { get; set; }
}

/// <summary>Where the track was started: one of the two.</summary>
public sealed class ZorezOruziPlaybackContext
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? collection_id { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? artist_id { get; set; }
}

/// <summary>The next tracks of a queue that the server keeps.</summary>
public sealed class ZorezOruziCollectionQueue
{
    public ZorezOruziTrack[]? tracks { get; set; }
    public string? queue_id { get; set; }
    public string? next_cursor { get; set; }
    public string? mode { get; set; }
    public string? expires_at { get; set; }
    public string? snapshot_at { get; set; }
    public bool exhausted { get; set; }
    public int skipped_unavailable { get; set; }
}
