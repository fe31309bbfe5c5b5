/*
 * Answers the browsing routes of the platform: home, collections, sections, shelves and the
 * taxonomy. Collections are rules over Tracks and not stored lists: In applies a collection's
 * rule, and Collection, Page and Detail build on it, so their contents follow the tracks as they
 * are at that moment. The v2 routes are registered by OnCollections, which can turn them away,
 * while the older ones stay open. Lists that can be continued go through pages, which gives the
 * cursor for the next request.
 */
using System.Text.Json;

namespace KEL.Backend;

public sealed partial class Platform
{
    /// <summary>Id, title, kind, tag, artwork, and what belongs in it.</summary>
    private (string Id, string Title, string Kind, string Tag, string Artwork, Func<ZorezOruziTrack, bool> Has)[] Collections =>
    [
        ("new-releases", "New releases", "new", "", "new", _ => true),
        ("most-liked", "Loved this week", "trending", "", "weekly", track => track.human_like_count > 2000),
        ("hip-hop", "Hip-hop", "genre", "hip-hop", "rap", track => track.genre is "Rap" or "Trap" or "Pop Rap"),
        ("pop", "Pop", "genre", "pop", "pop", track => track.genre!.Contains("Pop")),
        ("rock", "Rock", "genre", "rock", "rock", track => track.genre!.Contains("Rock") || track.genre.Contains("Punk")),
        ("late-night", "Late night", "vibe", "late-night", "mood-late-night", track => track.vibes?.Contains("late-night") == true),
        ("heartbreak", "Heartbreak", "vibe", "heartbreak", "mood-heartbreak", track => track.vibes?.Contains("heartbreak") == true),
    ];

    /// <summary>What it answers in place of its own home.</summary>
    public object? Home { get; set; }

    private void JoinBrowsing()
    {
        // Home is read at each request, so setting it later still works; what it holds is sent in
        // place of the layout below.
        OnCollections("GET /v2/home", _ => Home ?? new
        {
            schema_version = 2,
            home_layout = "sections",
            discovery_shelves = new[] { Shelf("new-artists", "", 8), Shelf("fan-favorites", "", 8) },
            sections = new[] { Section("fresh-releases", isWhole: false), Section("genres", isWhole: false), Section("moods", isWhole: false) },
        });
        OnCollections("GET /v2/collections", _ => new { schema_version = 2, collections = Collections.Select(each => Collection(each.Id)) });
        // Collection gives null for an unknown id, which becomes "gone". The tracks route doesn't
        // ask this and answers an unknown id with an empty page.
        OnCollections("GET /v2/collections/{id}", request => Collection(request.Values["id"]) is { } collection ? Detail(collection) : Gone());
        OnCollections("GET /v2/collections/{id}/tracks", Page);
        // The two shelves are paged, so their cursor is checked first; the guarded case has to
        // stand above the plain one or it would not be reached. The three sections come whole and
        // ignore a cursor. A shelf has 20 items here and 8 on the home screen.
        OnCollections("GET /v2/sections/{id}", request => request.Values["id"] switch
        {
            "new-artists" or "fan-favorites" when pages.IsUnknown(request.Values["cursor"]) => Answer.Refuse(410, "INVALID_CURSOR"),
            "new-artists" or "fan-favorites" => new { schema_version = 2, shelf = Shelf(request.Values["id"], request.Values["cursor"], 20) },
            "fresh-releases" or "genres" or "moods" => new { schema_version = 2, section = Section(request.Values["id"], isWhole: true) },
            _ => Gone(),
        });

        // The older home shows each collection as a row with its first 10 tracks, so a track may
        // appear in several rows.
        On($"GET {P}/home", _ => new ZorezOruziHome
        {
            schema_version = 1,
            sections = Collections.Select(each => new ZorezOruziSection
            {
                section_id = each.Id, collection_id = each.Id, title = each.Title, artwork_key = each.Artwork,
                layout = each.Id == "new-releases" ? "featured" : "row", tracks = In(each.Id).Take(10).ToArray(),
            }).ToArray(),
        });
        // Genres are gathered from the tracks, so a genre without a track isn't listed; the vibes
        // are a fixed list.
        On($"GET {P}/taxonomy", _ => new ZorezOruziTaxonomy
        {
            schema_version = 1, genres = Tracks.Select(track => track.genre!).Distinct().ToArray(), vibes = ["chill", "heartbreak", "energetic", "late-night"],
            collections = Collections.Select(each => new ZorezOruziCollectionInfo
            {
                collection_id = each.Id, title = each.Title, kind = each.Kind, tag = each.Tag
            }).ToArray(),
        });
        On($"GET {P}/collections/{{id}}/tracks", Page);
    }

    /// <summary>
    /// Puts the platform's path after the method: "GET /v2/home" becomes "GET ", then P, then
    /// "/v2/home". The route must hold one space, because Replace changes each of them.
    /// HasCollections is asked when a request comes, so it can be switched after the routes were
    /// joined.
    /// </summary>
    private void OnCollections(string route, Func<Request, object?> answer) =>
        On(route.Replace(" ", " " + P), request => HasCollections ? answer(request) : Answer.Refuse(404, "COLLECTION_BROWSE_V2_DISABLED"));

    /// <summary>
    /// For an unknown id FirstOrDefault gives an empty tuple whose Has is null, so the pattern
    /// fails and the result is empty. Rules overlap: "Pop Rap" contains "Pop" and is named under
    /// hip-hop, so such a track is in both. The pop and rock rules need a genre on each track.
    /// </summary>
    private IEnumerable<ZorezOruziTrack> In(string collection) =>
        Collections.FirstOrDefault(each => each.Id == collection) is { Has: { } has } ? Tracks.Where(has) : [];

    private object Page(Request request)
    {
        // Tested before Take, so that a client with an unknown cursor is told to start again.
        if (pages.IsUnknown(request.Values["cursor"]))
            return Answer.Refuse(410, "CURSOR_EXPIRED");
        var (tracks, next) = pages.Take(In(request.Values["id"]), request.Values["cursor"]);
        // has_more follows from the cursor, so the two can't disagree.
        return new ZorezOruziPage { tracks = tracks, next_cursor = next, has_more = next is not null, snapshot_at = DateTimeOffset.UtcNow };
    }

    private ZorezOruziCollection? Collection(string id)
    {
        // The tuple is a value and can't be null itself; a missing Id is the sign that nothing was
        // found.
        if (Collections.FirstOrDefault(each => each.Id == id) is not { Id: not null } found)
            return null;
        // The cover prefers the song with the most likes by players. In an empty collection MaxBy
        // gives null, so just the fallback artwork is left. The count and the cover each run the
        // rule over the tracks again.
        return new()
        {
            item_type = "collection", collection_id = id, title = found.Title, kind = found.Kind,
            tag = found.Tag, tracks_path = $"{P}/v2/collections/{id}/tracks", track_count = In(id).Count(),
            artwork_preference = found.Kind == "trending" ? "song-cover" : null, cover = JsonSerializer.SerializeToElement(new
            {
                fallback_artwork_key = found.Artwork,
                preferred_artwork = In(id).MaxBy(track => track.human_like_count) is { } best ? SongCover(best) : null
            }),
            navigation = new() { screen = "zorezoruzi_collection", collection_id = id, metadata_path = $"{P}/v2/collections/{id}" },
        };
    }

    /// <summary>
    /// Needs a track with an artist, whose id is read without a check.
    /// </summary>
    private static object SongCover(ZorezOruziTrack track) => new
    {
        schema_version = 1,
        selection = "ranked-public-song-cover",
        source_track_id = track.track_id,
        source_artist_id = track.artist!.artist_id,
        source_recording_version_id = track.recording_version_id,
        cover_revision = 1,
        image_url = track.cover_url,
    };

    /// <summary>A track among collections.</summary>
    private static ZorezOruziCollection Release(ZorezOruziTrack track) => new()
    {
        item_type = "track", collection_id = "track-" + track.track_id, title = track.title, kind = "release", artwork_preference = "song-cover", track = track,
        cover = JsonSerializer.SerializeToElement(new { fallback_artwork_key = "new", preferred_artwork = SongCover(track) }),
        navigation = new() { screen = "zorezoruzi_track", track_id = track.track_id, recording_version_id = track.recording_version_id },
    };

    private ZorezOruziCollectionDetail Detail(ZorezOruziCollection collection)
    {
        var id = collection.collection_id!;
        // The empty cursor starts at the front, so this holds the first page; the next ones come
        // from tracks_path with next_cursor.
        var (tracks, next) = pages.Take(In(id), "");
        return new()
        {
            schema_version = 2, collection = collection, tracks = tracks, next_cursor = next, has_more = next is not null, snapshot_at = DateTimeOffset.UtcNow,
            playback = new() { path = $"{P}/collections/{id}/playback-queues", method = "POST", mode = "shuffle" },
        };
    }

    private ZorezOruziDiscoverySection Section(string id, bool isWhole)
    {
        // The kinds are one text with spaces, and Contains below looks for a part of it: "new
        // trending" takes both "new" and "trending". A kind whose name is part of another would
        // match as well. Ids other than the first two become moods, so callers must let through
        // just the known ones.
        var (title, kinds) = id switch { "fresh-releases" => ("Fresh releases", "new trending"), "genres" => ("Genres", "genre"), _ => ("Moods", "vibe") };
        var items = Collections.Where(each => kinds.Contains(each.Kind)).Select(each => Collection(each.Id)!).ToArray();
        // Fresh releases begin with up to two tracks by different artists, in the order of Tracks,
        // followed by the collections. With two collections that makes four entries, while items
        // and total_items still count two.
        var releases = id != "fresh-releases" ? null : Tracks.DistinctBy(track => track.artist!.artist_id).Take(2).Select(Release).Concat(items).ToArray();
        // has_more is set for genres on the home screen, which leads the player to the whole
        // section; items are the same in both cases.
        return new()
        {
            section_id = id, title = title, items = items, total_items = items.Length, has_more = !isWhole && id == "genres",
            release_items = releases, release_layout = releases is null ? null : "two-up",
            view_all = new() { screen = "zorezoruzi_section", section_id = id, metadata_path = $"{P}/v2/sections/{id}" },
        };
    }

    private ZorezOruziDiscoveryShelf Shelf(string id, string cursor, int size)
    {
        var isArtists = id == "new-artists";
        // Ids other than "new-artists" are treated as the favourites, ordered by likes of virtual
        // listeners, whereas the "most-liked" collection goes by likes of players.
        var all = isArtists ? PlatformWorld.All.Select(Newcomer) : Tracks.OrderByDescending(track => track.virtual_like_count).Select(Favourite);
        // The size comes from the caller, so the home screen and the section's own route can cut
        // the same list differently.
        var (items, next) = pages.Take(all, cursor, size);
        return new()
        {
            section_id = id, title = isArtists ? "New on Zorez Oruzi" : "Crowd Favorites", item_type = isArtists ? "artist" : "track",
            order = isArtists ? 1 : 2, items = items, next_cursor = next, has_more = next is not null,
            view_all = new() { screen = "zorezoruzi_discovery_section", section_id = id, metadata_path = $"{P}/v2/sections/{id}" },
        };
    }

    /// <summary>
    /// A drawn figure stands for one person, so acts with more members get no cover. LookOf takes
    /// the hair colour from the first six characters of the act's id, so the id must be at least
    /// that long. The number of tracks is counted anew for each act.
    /// </summary>
    private ZorezOruziDiscoveryItem Newcomer(PlatformAct act) => new()
    {
        item_type = "artist", artist = Card(act), cover = act.Members == 1 ? LookOf(act) : null,
        public_track_count = Tracks.Count(track => track.artist!.artist_id == act.Id),
        navigation = new() { screen = "zorezoruzi_artist", artist_id = act.Id },
    };

    /// <summary>How somebody's figure is drawn.</summary>
    private static JsonElement LookOf(PlatformAct act) => JsonSerializer.SerializeToElement(new
    {
        schema_version = 1,
        mode = "character",
        template_key = "zorezoruzi-character-v1",
        edition_id = "1",
        appearance_revision = "1",
        source_artist_id = act.Id,
        crop = new { scale = 1.2, y = 0.42 },
        appearance = new
        {
            schema_version = 1,
            identity = act.Id,
            appearance_revision = "1",
            fields = act.Genders == "Male"
            ? new
            {
                Gender = "Male",
                BodyType = "body",
                Hair = "HeadHair47",
                HairColor = act.Id[..6] + "FF",
                Eyes = "eyes1",
                Eyebase = "eyesbase1",
                SkinMaterial = "skin4",
                Top = "Red Button-Up",
                Bottom = "Default Pants",
                Shoes = "Default Shoes"
            }
            : new
            {
                Gender = "Female",
                BodyType = "body_female",
                Hair = "HeadHair11",
                HairColor = act.Id[..6] + "FF",
                Eyes = "eyes1",
                Eyebase = "eyesbase1",
                SkinMaterial = "skin9",
                Top = "Savannah Tee",
                Bottom = "Default Pants",
                Shoes = "Default Shoes"
            }
        },
    });

    /// <summary>
    /// Leads to the recording version as well as the track, so that the client opens the very
    /// recording that is shown.
    /// </summary>
    private static ZorezOruziDiscoveryItem Favourite(ZorezOruziTrack track) => new()
    {
        item_type = "track", track = track,
        navigation = new() { screen = "zorezoruzi_track", track_id = track.track_id, recording_version_id = track.recording_version_id },
    };
}
