/*
 * Reads the cover of a collection or artist from loosely shaped JSON and gets from it a picture
 * key, an address, a crop, the path of a song's cover or the description of a figure to draw.
 * Member, Text and Is turn what is missing, null or of the wrong kind into null or false, so the
 * methods above them can chain reads without checking each step. What doesn't fit ends in null,
 * false or a fallback and not in an exception. TryArtistSnapshot first checks that the figure is
 * the artist's own and then lets TrySnapshot build it.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Reads what the server says of a collection's cover. What makes no sense there is as good as nothing.</summary>
public static class ZorezOruziCollectionArtwork
{
    private const int PictureSide = 256, LongestRevision = 128;
    private const float PortraitZoom = 1.35f;

    /// <summary>To be changed with the game's own pictures, or old ones would be shown on.</summary>
    private const string ArtworkVersion = "zorezoruzi-moods-2026-10-21-v1";

    /// <summary>
    /// Keys that KeyOf accepts from the server besides the moods. With any other it chooses by kind
    /// and tag.
    /// </summary>
    private static readonly string[] keys = ["new", "pop", "rap", "rock", "alternative", "top50", "weekly", "essentials"];

    /// <summary>What a cover's picture depends on.</summary>
    private static readonly string[] identity =
    [
        "edition_id", "source_artist_id", "appearance_revision", "schema_version",
        "cover_revision", "template_key", "crop", "fallback_image_url", "fallback_artwork_key"
    ];

    public static bool IsMoodArtwork(string? key) => key is "mood-chill" or "mood-heartbreak" or "mood-energetic" or "mood-late-night";

    /// <summary>The game's own picture for a collection.</summary>
    public static string KeyOf(ZorezOruziCollection? collection) =>
        Text(Member(collection?.cover, "fallback_artwork_key")) is { } key && (IsMoodArtwork(key) || keys.Contains(key)) ? key
        : KeyOf(collection?.kind, collection?.tag);

    /// <summary>
    /// The tag matters only for a genre: "hip-hop" gives "rap", "rock" stays "rock" and "jazz"
    /// gives "top50". A kind that is null or unknown gives "new".
    /// </summary>
    public static string KeyOf(string? kind, string? tag) => kind switch
    {
        "genre" => tag switch { "hip-hop" => "rap", "pop" or "rock" => tag, _ => "top50" },
        "vibe" => "essentials",
        "trending" => "weekly",
        _ => "new",
    };

    /// <summary>The address of a cover that isn't the platform's own.</summary>
    public static string? AddressOf(ZorezOruziCollection? collection)
    {
        // The cover is either the address itself or an object that holds it. In an object the
        // first of the three members that is present decides, even if it isn't text.
        var cover = collection?.cover;
        if (cover is { ValueKind: JsonValueKind.Object })
            cover = Member(cover, "fallback_image_url") ?? Member(cover, "url") ?? Member(cover, "image_url");
        return ZorezOruziViewModel.SafeCover(Text(cover));
    }

    /// <summary>Where in its picture the figure stands: "scale", "x" or "y".</summary>
    public static double Crop(ZorezOruziCollection? collection, string field, double fallback)
    {
        // JSON can hold numbers that are no finite double, so these fall back too. The fallback is
        // returned as it is, without the limits below.
        if (Member(Member(collection?.cover, "crop"), field) is not { ValueKind: JsonValueKind.Number } number || !number.TryGetDouble(out var value) || !double.IsFinite(value))
            return fallback;
        return field == "scale" ? Math.Clamp(value, 0.5, 4) : Math.Clamp(value, 0, 1);
    }

    /// <param name="width">Of the picture, in layout units.</param>
    internal static (double Scale, double X, double Y) Placement(ZorezOruziCollection? collection, double width)
    {
        var scale = Crop(collection, "scale", 1);
        // The shift brings the point (x, y) to the middle of a picture that is scaled about its
        // centre. With scale 2, x 0.25 and width 256 it is 2 * 0.25 * 256 = 128 to the right; x
        // 0.5 gives 0. The height is taken to equal the width.
        return (scale, scale * (0.5 - Crop(collection, "x", 0.5)) * width, scale * (0.5 - Crop(collection, "y", 0.5)) * width);
    }

    /// <summary>The cover of the song that ranks highest in the collection, as a path of the platform.</summary>
    public static string? PreferredSongCover(ZorezOruziCollection? collection)
    {
        var preferred = Member(collection?.cover, "preferred_artwork");
        if (!Is(Member(preferred, "schema_version"), 1) || Text(Member(preferred, "selection")) != "ranked-public-song-cover")
            return null;
        var (track, artist, version) = (Text(Member(preferred, "source_track_id")),
            Text(Member(preferred, "source_artist_id")), Text(Member(preferred, "source_recording_version_id")));
        if (!PlatformId.IsPathGuid(track) || !PlatformId.IsPathGuid(artist) || !PlatformId.IsPathGuid(version))
            return null;
        // Where the collection's item is a track, the cover must be of that very track, artist and
        // version. An item without its track fails here as well, while other item types skip the
        // check.
        if (collection is { item_type: "track", track: var own } && (own?.track_id, own?.artist?.artist_id, own?.recording_version_id) != (track, artist, version))
            return null;
        // Only whole numbers from 1 on count: 0, 1.5 or the text "3" give no cover.
        if (Member(preferred, "cover_revision") is not { ValueKind: JsonValueKind.Number } number || !number.TryGetInt64(out var revision) || revision < 1)
            return null;
        // The path is built from the checked parts, with the id in the one spelling that Guid
        // writes, and the server's address is returned only if it is the same character for
        // character.
        var path = $"/zorezoruzi/tracks/{Guid.Parse(track!)}/cover?revision={revision}";
        return Text(Member(preferred, "image_url")) == path ? path : null;
    }

    /// <summary>Whether a figure belongs on a collection's cover, and how it looks.</summary>
    /// <param name="scope">For whom it is drawn.</param>
    /// <param name="current">Whether somebody still waits for it.</param>
    public static bool TrySnapshot(ZorezOruziCollection? collection, string scope,
        Func<bool> current, out ArtistAvatarRenderService.AppearanceSnapshot? snapshot)
    {
        snapshot = null;
        var (cover, look) = (collection?.cover, Member(collection?.cover, "appearance"));
        if (!Is(Member(cover, "schema_version"), 1) || Text(Member(cover, "mode")) != "character" || Text(Member(cover, "template_key")) != "zorezoruzi-character-v1")
            return false;
        // Fields that can't be read, or that name no body type, mean that there is no figure.
        if (!Is(Member(look, "schema_version"), 1) || FieldsOf(Member(look, "fields")) is not { } fields)
            return false;
        (fields.CharName, fields.ModelType) = (null, "Artist");
        // Two covers share a picture only if all these parts agree. They are written as a JSON
        // array, so neighbouring parts can't run together: "ab", "c" and "a", "bc" give different
        // keys. A missing member is written as null.
        object?[] key = [scope, collection!.collection_id, .. identity.Select(name => (object?)Member(cover, name)), ArtworkVersion];
        snapshot = new()
        {
            ArtistKey = "zorezoruzi-cover|" + JsonSerializer.Serialize(key, Json.Plain), CharName = "ZorezOruzi collection cover",
            Fields = fields, Version = 1, TextureSize = PictureSide, Current = current, Transient = true,
        };
        return true;
    }

    /// <summary>The figure of an artist who is to be discovered.</summary>
    public static bool TryArtistSnapshot(ZorezOruziDiscoveryItem item, string scope,
        Func<bool> current, out ArtistAvatarRenderService.AppearanceSnapshot? snapshot)
    {
        snapshot = null;
        var (artist, look) = (item.artist?.artist_id, Member(item.cover, "appearance"));
        var revision = Text(Member(item.cover, "appearance_revision"));
        // Both the cover and the look must name this artist, or the card could show somebody
        // else's figure.
        if (!IsOf(artist, Member(item.cover, "source_artist_id")) || !IsOf(artist, Member(look, "identity")))
            return false;
        // The look must be of the revision that the cover announces; a mixture of two is refused.
        if (!IsRevision(Text(Member(item.cover, "edition_id"))) || !IsRevision(revision) || Text(Member(look, "appearance_revision")) != revision)
            return false;
        // The cover is wrapped in a collection that carries the artist's id, so that TrySnapshot
        // can read it. The prefix before the scope goes into the key and keeps portraits apart
        // from collection covers.
        if (!TrySnapshot(new() { collection_id = $"{Guid.Parse(artist!)}", cover = item.cover }, "artist-portrait|" + scope, current, out snapshot))
            return false;
        (snapshot!.CharName, snapshot.RequireExactAssets, snapshot.FramingZoomOut) = ("ZorezOruzi artist portrait", true, PortraitZoom);
        return true;
    }

    private static bool IsOf(string? artist, JsonElement? id) =>
        PlatformId.IsPathGuid(artist) && Text(id) is var text && PlatformId.IsPathGuid(text) && PlatformId.IsSame(text, artist);

    /// <summary>
    /// Between 1 and 128 characters, not all of them blank.
    /// </summary>
    private static bool IsRevision(string? text) => !string.IsNullOrWhiteSpace(text) && text.Length <= LongestRevision;

    private static ArtistAvatarRenderService.AppearanceFields? FieldsOf(JsonElement? fields)
    {
        if (fields is not { ValueKind: JsonValueKind.Object } found)
            return null;
        try
        {
            return found.Deserialize<ArtistAvatarRenderService.AppearanceFields>(Json.Plain) is { } look && !string.IsNullOrWhiteSpace(look.BodyType)
                ? look : null;
        }
        catch (JsonException)
        {
            // Fields of the wrong type count as no look at all, so one bad cover doesn't stop the
            // rest of the page.
            return null;
        }
    }

    /// <summary>
    /// TryGetProperty throws on anything but an object, hence the check of the kind before it. A
    /// JSON null counts as missing, which lets AddressOf go on to its next name.
    /// </summary>
    private static JsonElement? Member(JsonElement? thing, string name) =>
        thing is { ValueKind: JsonValueKind.Object } found && found.TryGetProperty(name, out var value) && value.ValueKind != JsonValueKind.Null ? value : null;

    private static string? Text(JsonElement? value) => value is { ValueKind: JsonValueKind.String } text ? text.GetString() : null;

    /// <summary>
    /// TryGetInt32 refuses a fraction such as 1.5, so this is false for it and doesn't throw.
    /// </summary>
    private static bool Is(JsonElement? value, int number) =>
        value is { ValueKind: JsonValueKind.Number } found && found.TryGetInt32(out var read) && read == number;
}
