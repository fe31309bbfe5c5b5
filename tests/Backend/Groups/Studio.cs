using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>Where the player's songs are recorded: takes, their publication, lyrics and covers. It knows careers by ids of its own.</summary>
public sealed class Studio : RouteGroup
{
    private const string M = "/music/recordings";

    private readonly Dictionary<string, Career> careers = [];
    private readonly Dictionary<(string Career, int Id), Song> songs = [];

    private sealed record Career(string Uid, string GameId, string Name);

    public sealed class Song
    {
        public required string Career { get; init; }
        public required int Id { get; init; }
        public string Title { get; set; } = "";
        public List<Take> Takes { get; } = [];
        public string? ActiveTake { get; set; }
        public int Revision { get; set; }
        public string? Lyrics { get; set; }
        public int LyricsRevision { get; set; }
        public byte[]? Cover { get; set; }
        public int CoverRevision { get; set; }
    }

    public sealed class Take
    {
        public string Id { get; } = $"{Guid.NewGuid()}";
        public DateTime Created { get; } = DateTime.UtcNow;
        public required int Number { get; init; }
        public required string Visibility { get; set; }

        /// <summary>What was asked for.</summary>
        public required JsonObject Order { get; init; }

        /// <summary>What it still goes through, one step each time somebody asks; "ready" or "failed" comes last.</summary>
        public List<string> Steps { get; init; } = ["queued", "generating", "storing", "ready"];
        public string Failure { get; set; } = "";
        public string Status => Steps[0];
    }

    /// <summary>Song credits of everybody.</summary>
    public int Credits { get; set; } = 3;
    public int Cost { get; set; } = 1;
    public double Seconds { get; set; } = 30;

    /// <summary>What it writes for a song without lyrics, and for everybody who asks.</summary>
    public string WrittenLyrics { get; set; } = "We count the rooftops one by one\nUntil the morning has begun";

    public IReadOnlyCollection<Song> Songs => songs.Values;
    public IEnumerable<Take> Takes => songs.Values.SelectMany(song => song.Takes);

    /// <summary>The song with this id, of the one career that has it.</summary>
    public Song this[int id] => songs.Values.Single(song => song.Id == id);

    /// <summary>What the studio calls a player's career; none before it was connected.</summary>
    internal string? IdOf(string uid, string gameId) => careers.FirstOrDefault(known => known.Value.Uid == uid && known.Value.GameId == gameId).Key;

    protected override void Join()
    {
        if (Machine.SoundDecoder is null)
            Replace(() => Machine.SoundDecoder, decoder => Machine.SoundDecoder = decoder, SilentSound.Read);

        On("POST /lyrics/generate", _ => new { success = true, lyrics = WrittenLyrics });
        On("GET /iap/song-credits", request => new { environment = Environment(request), credit_balance = Credits });
        On($"POST {M}/connect", Connect);
        On($"POST {M}/sync", Sync);
        On($"GET {M}/capabilities", request => For(request, song => Capabilities(request, song)));
        On($"GET {M}/lyrics", request => For(request, Document));
        On($"PUT {M}/lyrics", request => For(request, song => Write(request, song)));
        On($"PUT {M}/active", request => For(request, song => Select(request, song)));
        On($"PUT {M}/publication", request => For(request, song => Publish(request, song)));
        On($"GET {M}/cover", request => For(request, Cover));
        On($"PUT {M}/cover", request => For(request, song => SetCover(request, song, Convert.FromBase64String(Text(request, "content_base64")))));
        On($"DELETE {M}/cover", request => For(request, song => SetCover(request, song, null)));
        On($"GET {M}/songs/{{career}}/{{song}}/cover",
            request => Named(request) is { Cover: { } cover } ? new Answer(200, cover, "image/png") : Answer.Refuse(404, "NOT_FOUND"));
        On($"GET {M}/songs/{{career}}/{{song}}/audio",
            request => Named(request) is { ActiveTake: not null } ? SilentSound.Answer(Seconds) : Answer.Refuse(404, "NOT_FOUND"));
        On($"GET {M}/{{id}}/audio", request => Find(request) is { Status: "ready" } ? SilentSound.Answer(Seconds) : Answer.Refuse(404, "NOT_FOUND"));
        On($"GET {M}/{{id}}", request =>
        {
            if (Find(request) is not { } take)
                return Answer.Refuse(404, "NOT_FOUND");
            if (take.Steps.Count > 1)
                take.Steps.RemoveAt(0);
            Release(take);
            return Show(take);
        });
        On($"GET {M}", request => For(request, song => new
        {
            recordings = song.Takes.Select(Show),
            active_recording_id = song.ActiveTake,
            song_playback_url = Address(song),
            revision = song.Revision,
        }));
        On($"POST {M}", request => For(request, song => Record(request, song)));
    }

    private object Connect(Request request)
    {
        var career = new Career(request.User!.Uid, Text(request, "career_id"), Text(request, "name"));
        var id = careers.FirstOrDefault(known => known.Value == career).Key ?? $"{Guid.NewGuid()}";
        careers[id] = career;
        return new { career_id = career.GameId, studio_career_id = id };
    }

    private object Sync(Request request)
    {
        var career = Text(request, "career_id");
        if (!careers.ContainsKey(career))
            return Answer.Refuse(404, "CAREER_NOT_FOUND");
        var told = request.Body["songs"]!.AsArray();
        foreach (var song in told)
        {
            var id = (int)song!["song_id"]!;
            if (!songs.TryGetValue((career, id), out var known))
                known = songs[(career, id)] = new() { Career = career, Id = id };
            known.Title = $"{song["title"]}";
        }
        return new { career_id = career, registered_song_ids = told.Select(song => (int)song!["song_id"]!) };
    }

    private object Capabilities(Request request, Song song) => new
    {
        active_recording_supported = true,
        set_active_recording_supported = true,
        publication_changes_supported = true,
        song_playback_supported = true,
        active_recording_id = song.ActiveTake,
        song_playback_url = Address(song),
        active_recording_revision = song.Revision,
        enabled = true,
        credit_environment = Environment(request),
        credit_balance = Credits,
        generation_cost = Cost,
        public_recordings_enabled = true,
        supported_visibilities = new[] { "private", "public" },
        missing_lyrics_request_supported = true,
        generate_missing_lyrics_supported = true,
        lyrics_included_in_audio_credit = true,
        saved_lyrics_available = song.Lyrics is not null,
        saved_lyrics_revision = song.LyricsRevision,
    };

    private object Record(Request request, Song song)
    {
        if (Credits < Cost)
            return Answer.Refuse(402, "INSUFFICIENT_RECORDING_CREDITS", more: new() { ["accepted"] = false });
        Credits -= Cost;
        var take = new Take
        {
            Number = song.Takes.Count + 1, Visibility = Text(request, "visibility") is "public" ? "public" : "private", Order = request.Body
        };
        song.Takes.Add(take);
        return Answer.Of(Show(take), 202);
    }

    private object Write(Request request, Song song)
    {
        if ((int)request.Body["expected_revision"]! != song.LyricsRevision)
            return Answer.Refuse(409, "LYRICS_VERSION_CONFLICT");
        (song.Lyrics, song.LyricsRevision) = (Text(request, "lyrics"), song.LyricsRevision + 1);
        return Document(song);
    }

    private object Select(Request request, Song song)
    {
        if (song.Takes.Find(take => take.Id == Text(request, "recording_id")) is not { Status: "ready" } take)
            return Answer.Refuse(409, "RECORDING_NOT_READY");
        if ((int)request.Body["expected_revision"]! != song.Revision)
            return Answer.Refuse(409, "ACTIVE_RECORDING_REVISION_CONFLICT");
        (song.ActiveTake, song.Revision) = (take.Id, song.Revision + 1);
        return Chosen(song, take);
    }

    private object Publish(Request request, Song song)
    {
        if (song.Takes.Find(take => take.Id == Text(request, "recording_id")) is not { Status: "ready" } take)
            return Answer.Refuse(409, "RECORDING_NOT_READY");
        take.Visibility = Text(request, "visibility");
        Release(take);
        return Chosen(song, take);
    }

    /// <summary>What is public is a track of the platform; what no longer is has gone from there.</summary>
    private void Release(Take take)
    {
        var platform = Server.Get<Platform>();
        if (take is { Status: "ready", Visibility: "public" })
        {
            var song = Of(take);
            var career = careers[song.Career];
            var artist = People.Card(Server.Get<People>().Enroll(career.Uid, song.Career, career.Name));
            platform.Publish(take.Id, artist, song.Title, $"{take.Order["genre"]}", Seconds,
                new() { career_id = career.GameId, studio_career_id = song.Career, song_id = song.Id, career_resolution = "direct" });
        }
        else if (platform.Recordings.Remove(take.Id, out var track))
        {
            platform.Remove(track);
        }
    }

    private object SetCover(Request request, Song song, byte[]? cover)
    {
        if ((int)request.Body["expected_revision"]! != song.CoverRevision)
            return Answer.Refuse(409, "COVER_VERSION_CONFLICT");
        (song.Cover, song.CoverRevision) = (cover, song.CoverRevision + 1);
        return Cover(song);
    }

    private static object Chosen(Song song, Take take) =>
        new { active_recording_id = song.ActiveTake, song_playback_url = Address(song), revision = song.Revision, recording = Show(song, take) };

    private static object Document(Song song) => new { lyrics = song.Lyrics, revision = song.LyricsRevision };

    private static object Cover(Song song)
    {
        var picture = song.Cover is null ? null : Pictures.Decode(song.Cover);
        var address = picture is null ? null : $"{M}/songs/{song.Career}/{song.Id}/cover?revision={song.CoverRevision}";
        return new
        {
            career_id = song.Career,
            song_id = song.Id,
            cover_url = address,
            revision = song.CoverRevision,
            width = picture?.Width,
            height = picture?.Height
        };
    }

    private Song Of(Take take) => songs.Values.First(song => song.Takes.Contains(take));

    private object Show(Take take) => Show(Of(take), take);

    private static object Show(Song song, Take take)
    {
        var (isReady, isPublic, isActive) = (take.Status == "ready", take.Visibility == "public", song.ActiveTake == take.Id);
        return new
        {
            recording_id = take.Id,
            status = take.Status,
            title = song.Title,
            take_number = take.Number,
            created_at = take.Created,
            visibility = take.Visibility,
            is_active = isActive,
            can_set_active = isReady && !isActive,
            can_publish = isReady && !isPublic,
            can_unpublish = isReady && isPublic,
            lyrics_snapshot = isReady ? $"{take.Order["lyrics"]}" : null,
            share_url = isReady && isPublic ? $"{TestServer.Address}{M}/public/{take.Id}/audio" : null,
            error = take.Failure == "" ? null : new { code = take.Failure },
        };
    }

    private static string? Address(Song song) => song.ActiveTake is null ? null : $"{TestServer.Address}{M}/songs/{song.Career}/{song.Id}/audio";

    private static string Environment(Request request) => request.Header("X-Song-Credit-Environment");

    private static string Text(Request request, string name) => $"{request.Body[name]}";

    private Take? Find(Request request) => Takes.FirstOrDefault(take => take.Id == request.Values["id"]);

    private Song? Named(Request request) => songs.GetValueOrDefault((request.Values["career"], int.Parse(request.Values["song"])));

    /// <summary>The song that the query or the body names.</summary>
    private object For(Request request, Func<Song, object> answer)
    {
        var (career, id) = request.Body.Count > 0 ? (Text(request, "career_id"), Text(request, "song_id"))
            : (request.Values["career_id"], request.Values["song_id"]);
        if (!careers.ContainsKey(career))
            return Answer.Refuse(404, "CAREER_NOT_FOUND");
        return songs.TryGetValue((career, int.Parse(id)), out var song) ? answer(song) : Answer.Refuse(404, "SONG_NOT_REGISTERED");
    }
}
