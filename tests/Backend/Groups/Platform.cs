/*
 * Holds the catalogue of the music platform and answers for tracks, artists, published recordings
 * and pictures. Tracks starts with the songs of the acts in PlatformWorld, made by Make; Publish
 * puts a player's take in front of them and Remove takes a track out. Join registers the routes
 * once, after the browsing and listening ones, and fills in the first comments. The handlers read
 * the same lists at request time, so a published or removed track shows in the next answer. Track
 * objects are shared between Tracks, Recordings and the play sessions, so a change to one is seen
 * through all of them.
 */
using System.Text.Json;

namespace KEL.Backend;

/// <summary>The music platform: its tracks, where they are found, and the listening to them.</summary>
public sealed partial class Platform : RouteGroup
{
    /// <summary>
    /// Stands before the routes and also before the addresses written into tracks and artists, so
    /// the two stay in step.
    /// </summary>
    internal const string P = "/zorezoruzi";

    /// <summary>
    /// Shared by Releases and the queues. Its cursors are checked with IsUnknown before a page is
    /// taken by them.
    /// </summary>
    private readonly Pages pages = new();
    /// <summary>
    /// Act ids have to be unique, as ToDictionary throws on a second one.
    /// </summary>
    private readonly Dictionary<string, PlatformAct> artists = PlatformWorld.All.ToDictionary(act => act.Id);

    /// <summary>All that was published, the latest first.</summary>
    public List<ZorezOruziTrack> Tracks { get; } = PlatformWorld.All.SelectMany(act => act.Songs.Select(song => Make(act, song.Title, song.Vibe)))
        .OrderByDescending(track => track.published_at).ToList();

    /// <summary>The career songs from which players have published tracks, by track.</summary>
    public Dictionary<string, ZorezOruziCareerMapping> Mappings { get; } = [];

    /// <summary>The tracks by the takes that they were published from.</summary>
    public Dictionary<string, ZorezOruziTrack> Recordings { get; } = [];

    /// <summary>Without collections the platform shows its older home.</summary>
    public bool HasCollections { get; set; } = true;

    /// <summary>
    /// Throws if no track has the title, or if more than one has.
    /// </summary>
    public ZorezOruziTrack this[string title] => Tracks.Single(track => track.title == title);

    /// <summary>Makes a take public: from now on everybody hears it. One that already is keeps its track.</summary>
    /// <param name="mapping">The career song; its track is filled in here.</param>
    public ZorezOruziTrack Publish(string recording, ZorezOruziArtist artist, string title, string genre, double seconds, ZorezOruziCareerMapping mapping)
    {
        // Nothing else happens in this case: the mapping handed over is not filled in, and the new
        // title, genre and length are not used.
        if (Recordings.TryGetValue(recording, out var known))
            return known;
        var track = Recordings[recording] = new()
        {
            track_id = $"{Guid.NewGuid()}", recording_version_id = $"{Guid.NewGuid()}",
            title = title, genre = genre, artist = artist, duration_seconds = seconds,
            published_at = DateTimeOffset.UtcNow, playback_available = true, human_like_count = 0, virtual_like_count = 0,
        };
        // Needs the track_id, so it can't be part of the initializer above.
        track.cover_url = CoverOf(track);
        (mapping.track_id, mapping.recording_version_id) = (track.track_id, track.recording_version_id);
        // The career-mapping route looks it up by the track's id, not by the recording.
        Mappings[track.track_id!] = mapping;
        // Put in front rather than sorted in: it was published just now, and the list runs from
        // the latest to the oldest.
        Tracks.Insert(0, track);
        return track;
    }

    /// <summary>Takes a track away, as its artist or the platform may.</summary>
    public void Remove(ZorezOruziTrack track)
    {
        // Recordings and open sessions still hold this object after it has left the list, and this
        // flag is how they can tell. Its entry in Mappings stays as well.
        track.playback_available = false;
        Tracks.Remove(track);
    }

    /// <summary>
    /// Null for an unknown id and for a removed track; the handlers turn that into a refusal.
    /// </summary>
    internal ZorezOruziTrack? Track(Request request) => Tracks.Find(track => PlatformId.IsSame(track.track_id, request.Values["id"]));

    protected override void Join()
    {
        JoinBrowsing();
        JoinListening();
        var people = Server.Get<People>();
        // The second track begins with the sixth comment, so that it doesn't show the same list as
        // the others. The named song has to exist, or the indexer throws.
        foreach (var (track, start) in new[] { (Tracks[0], 0), (Tracks[1], 5), (this["Nostalgic for Next Week"], 0) })
        {
            // Second 0 in the data stands for a comment without a moment in the track, so it is
            // passed on as null.
            foreach (var (name, isPlayer, second, text) in PlatformWorld.Comments.Skip(start))
                people.Say(track, name, text, second == 0 ? null : second, isPlayer);
        }

        // The cast gives both sides of ?? a common type; a track and an Answer have none but
        // object.
        On($"GET {P}/tracks/{{id}}", request => Track(request) ?? (object)Gone());
        On($"GET {P}/artists/{{id}}/tracks", request => Releases(request));
        // The ranks run from 1 to 10 at most, by human plays. An artist without tracks gets an
        // empty list, not a refusal.
        On($"GET {P}/artists/{{id}}/top-tracks", request => new
        {
            schema_version = 1,
            artist_id = request.Values["id"],
            ranking = "engagement_7d",
            tracks = By(request.Values["id"]).OrderByDescending(track => track.human_play_count)
                .Take(10).Select((track, place) => Ranked(track, place + 1)).ToArray(),
        });
        On($"GET {P}/tracks/{{id}}/career-mapping", request => Mappings.GetValueOrDefault(request.Values["id"]) ?? (object)Gone());
        On($"GET {P}/recordings/{{id}}", request =>
            Recordings.TryGetValue(request.Values["id"], out var track)
                ? new ZorezOruziPublishedRecording { recording_id = request.Values["id"], track = track } : Gone());
        OnPicture("tracks/{id}/cover", request => Track(request) is { } track
            ? PlatformPictures.Cover(track.title!, track.artist!.display_name!, track.genre ?? "Pop") : Gone());
        OnPicture("virtual-personas/{id}/avatar", request => PlatformPictures.Letters(request.Values["id"]));
    }

    /// <summary>One of the acts that were here before the player came.</summary>
    internal ZorezOruziProfile? Artist(string id) => !artists.TryGetValue(id, out var act) ? null : new()
    {
        artist_id = id, display_name = act.Name, display_name_source = "career", handle = act.Handle,
        bio = act.Biography, avatar_url = AvatarOf(act), revision = 1, publicly_visible = true, community_enrolled = true,
        top_tracks_path = $"{P}/artists/{id}/top-tracks", releases_path = $"{P}/artists/{id}/tracks", capabilities = new(),
    };

    internal Answer Portrait(string id) =>
        artists.TryGetValue(id, out var act) ? PlatformPictures.Portrait(act.Name, act.Genre, act.Members, act.Genders) : Gone();

    /// <summary>
    /// Handlers here and in the listening routes share it, so that whatever is missing is refused
    /// alike.
    /// </summary>
    internal static Answer Gone() => Answer.Refuse(404, "NOT_FOUND");

    /// <summary>Pictures are also asked whether they are still there.</summary>
    private void OnPicture(string path, Func<Request, object?> answer)
    {
        On($"GET {P}/{path}", answer);
        On($"HEAD {P}/{path}", answer);
    }

    /// <summary>
    /// All figures come from the first four hex digits of the id, so no random numbers are needed.
    /// An id that begins with 1f40 gives 8000: 56000 plays, 888 human likes, 16000 virtual likes,
    /// and a date of 1 January at noon, since 8000 % 8000 is 0.
    /// </summary>
    private static ZorezOruziTrack Make(PlatformAct act, string title, string vibe)
    {
        // The act's name is part of the text, so two acts may have songs of the same title.
        var id = PlatformWorld.Id($"track {title} {act.Name}");
        var size = Convert.ToInt32(id[..4], 16);
        var track = new ZorezOruziTrack
        {
            track_id = id, recording_version_id = PlatformWorld.Id("version of " + id), title = title,
            genre = act.Genre, vibes = [vibe], artist = Card(act), playback_available = true,
            duration_seconds = 30, published_at = new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero).AddHours(size % 8000),
            human_play_count = size * 7, human_like_count = size / 9, virtual_like_count = size * 2,
        };
        track.cover_url = CoverOf(track);
        return track;
    }

    /// <summary>
    /// Has to match the cover route that Join registers through OnPicture. The track_id must be set
    /// before.
    /// </summary>
    private static string CoverOf(ZorezOruziTrack track) => $"{P}/tracks/{track.track_id}/cover?revision=1";

    private static ZorezOruziArtist Card(PlatformAct act) => new()
    {
        artist_id = act.Id, handle = act.Handle, display_name = act.Name, bio = act.Biography, avatar_url = AvatarOf(act),
        top_tracks_path = $"{P}/artists/{act.Id}/top-tracks", releases_path = $"{P}/artists/{act.Id}/tracks",
    };

    /// <summary>
    /// Card and Artist both take it from here, so an act has the same avatar address in a track and
    /// in its profile.
    /// </summary>
    private static string AvatarOf(PlatformAct act) => $"{P}/artists/{act.Id}/images/{PlatformWorld.Id("avatar of " + act.Id)}";

    /// <summary>
    /// Keeps the order of Tracks, so Releases pages from the latest to the oldest without sorting.
    /// </summary>
    private IEnumerable<ZorezOruziTrack> By(string artist) => Tracks.Where(track => PlatformId.IsSame(track.artist!.artist_id, artist));

    private object Releases(Request request)
    {
        // Refused before Take, which is then only given cursors that pages knows.
        if (pages.IsUnknown(request.Values["cursor"]))
            return Answer.Refuse(410, "CURSOR_EXPIRED");
        var (tracks, next) = pages.Take(By(request.Values["id"]), request.Values["cursor"]);
        return new ZorezOruziPage { tracks = tracks, next_cursor = next, has_more = next is not null, snapshot_at = DateTimeOffset.UtcNow };
    }

    private static ZorezOruziTrack Ranked(ZorezOruziTrack track, int place)
    {
        // The track in the list is shared with the other answers; a rank set on it would turn up
        // there too. Writing it as JSON and reading it back with the same options gives a separate
        // one.
        var copy = JsonSerializer.Deserialize<ZorezOruziTrack>(JsonSerializer.Serialize(track, Json.Plain), Json.Plain)!;
        copy.rank = place;
        return copy;
    }
}
