/*
 * Keeps the stream figures of songs for each career and serves them in pages. Both routes go
 * through For, which turns the game's career id into the studio's, fetches the songs by the
 * indexer and wraps what the route's function picks. A write is taken as a whole or not at all, by
 * comparing revisions.
 */
using System.Text.Json;

namespace KEL.Backend;

/// <summary>What the songs of players' careers have reached on the game's own platform, as they tell it.</summary>
public sealed class CareerStats : RouteGroup
{
    private const string P = Platform.P;

    private readonly Dictionary<string, SortedDictionary<int, ZorezOruziCareerStatsSong>> careers = [];

    /// <summary>The songs of a career, by the studio's id of it.</summary>
    public SortedDictionary<int, ZorezOruziCareerStatsSong> this[string studio]
    {
        get
        {
            if (!careers.TryGetValue(studio, out var songs))
                careers[studio] = songs = [];
            // Runs on each access, so songs that the studio got since then appear with revision
            // "0"; TryAdd leaves figures that are already stored.
            foreach (var song in Server.Get<Studio>().Songs.Where(song => song.Career == studio))
                songs.TryAdd(song.Id, new() { song_id = song.Id, revision = "0" });
            return songs;
        }
    }

    protected override void Join()
    {
        On($"GET {P}/career-stats", request => For(request, request.Values["career_id"], songs =>
        {
            // Without a cursor it starts after -1, so that a song with id 0 is included.
            var after = request.Values["cursor"] == "" ? -1 : int.Parse(request.Values["cursor"]);
            var rest = songs.Values.Where(song => song.song_id > after).ToList();
            return (rest.Take(50), rest.Count > 50);
        }));
        On($"PUT {P}/career-stats", request =>
        {
            var write = JsonSerializer.Deserialize<ZorezOruziCareerStatsWrite>(request.Text, Json.Plain)!;
            // All revisions are compared before the first song is stored, so one unknown song or
            // old revision gives null and changes nothing.
            return For(request, write.career_id!,
                songs => write.songs!.All(song => songs.TryGetValue(song.song_id, out var known) && known.revision == song.expected_revision)
                    ? (write.songs!.Select(song => songs[song.song_id] = Store(song)).ToList(), false)
                    : null);
        });
    }

    /// <summary>
    /// The new revision is the expected one plus 1, such as "0" to "1"; a client must send "1" next
    /// time.
    /// </summary>
    private static ZorezOruziCareerStatsSong Store(ZorezOruziCareerStatsWriteSong song) => new()
    {
        song_id = song.song_id, career_released = song.career_released,
        career_zorezoruzi_streams = song.career_zorezoruzi_streams, revision = $"{long.Parse(song.expected_revision!) + 1}",
    };

    private object For(Request request, string career,
        Func<SortedDictionary<int, ZorezOruziCareerStatsSong>, (IEnumerable<ZorezOruziCareerStatsSong> Songs, bool HasMore)?> answer)
    {
        if (Server.Get<Studio>().IdOf(request.User!.Uid, career) is not { } studio)
            return Answer.Refuse(404, "CAREER_REGISTRATION_REQUIRED");
        if (answer(this[studio]) is not { } page)
            return Answer.Refuse(409, "CAREER_STATS_REVISION_CONFLICT");
        var songs = page.Songs.ToArray();
        // The cursor is the last song's id on this page, and the next page takes the ids above it.
        return new ZorezOruziCareerStatsResponse
        {
            career_id = career, studio_career_id = studio, career_resolution = "direct", songs = songs,
            has_more = page.HasMore, next_cursor = page.HasMore ? $"{songs[^1].song_id}" : null,
        };
    }
}
