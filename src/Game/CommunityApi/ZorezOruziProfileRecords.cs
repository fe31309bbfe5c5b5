namespace KEL;

/// <summary>Somebody who listens, likes and comments.</summary>
public sealed class ZorezOruziParticipant
{
    public string? participant_id { get; set; }
    public string? handle { get; set; }
    public string? display_name { get; set; }
    public string? avatar_url { get; set; }
    public long revision { get; set; }
}

/// <summary>What the signed-in player may change of an artist's profile.</summary>
public sealed class ZorezOruziProfileCapabilities
{
    public bool edit { get; set; }
    public bool edit_images { get; set; }
    public bool edit_handle { get; set; }
    public bool edit_display_name { get; set; }
}

/// <summary>The artist of one career, under whose name tracks are published.</summary>
public sealed class ZorezOruziProfile
{
    public string? artist_id { get; set; }
    public string? career_id { get; set; }
    public string? display_name { get; set; }
    public string? display_name_source { get; set; }
    public string? handle { get; set; }
    public string? bio { get; set; }
    public string? avatar_url { get; set; }
    public string? cover_url { get; set; }
    public string? image_options_path { get; set; }
    public string? top_tracks_path { get; set; }
    public string? releases_path { get; set; }
    public long revision { get; set; }
    public bool publicly_visible { get; set; }
    public bool community_enrolled { get; set; }
    public ZorezOruziProfileCapabilities? capabilities { get; set; }
}

public sealed class ZorezOruziIdentityCapabilities
{
    public bool create_profile { get; set; }
    public bool edit_profile { get; set; }
    public bool block { get; set; }
    public string[]? image_formats { get; set; }
}

/// <summary>Who the signed-in player is on the platform: one listener, and an artist for each career that joined.</summary>
public sealed class ZorezOruziIdentity
{
    public ZorezOruziParticipant? identity { get; set; }
    public ZorezOruziProfile[]? artists { get; set; }
    public string? next_cursor { get; set; }
    public ZorezOruziIdentityCapabilities? capabilities { get; set; }
}

/// <summary>How a picture is sent, or the first one brought back.</summary>
public sealed class ZorezOruziImageAction
{
    public string? method { get; set; }
    public string? path { get; set; }
    public string? format { get; set; }
    public string? encoding { get; set; }
    public int max_bytes { get; set; }
    public int max_width { get; set; }
    public int max_height { get; set; }
}

public sealed class ZorezOruziImageOption
{
    /// <summary>"pfp" or "banner".</summary>
    public string? slot { get; set; }

    /// <summary>"avatar" or "cover".</summary>
    public string? kind { get; set; }
    public string? current_url { get; set; }
    public string? recommended_aspect_ratio { get; set; }
    public string[]? sources { get; set; }
    public ZorezOruziImageAction? upload { get; set; }
    public ZorezOruziImageAction? reset { get; set; }
}

public sealed class ZorezOruziImageOptions
{
    public int schema_version { get; set; }
    public string? artist_id { get; set; }
    public long revision { get; set; }
    public ZorezOruziImageOption[]? images { get; set; }
}

public sealed class ZorezOruziBlockResult
{
    public string? participant_id { get; set; }
    public bool blocked { get; set; }
}

/// <summary>Whom a handle names.</summary>
public sealed class ZorezOruziHandleResult
{
    public string? kind { get; set; }
    public ZorezOruziProfile? artist { get; set; }
    public ZorezOruziParticipant? identity { get; set; }
}
