/*
 * Posts what a song is about to the backend as JSON and hands the lyrics to a callback, or null on
 * failure. GenerateLyricsWithTracking is the common way in; GenerateLyrics uses it with the id -1,
 * which isn't tracked. The routine fetches a token, sends the request and lets Read judge the
 * answer. While it runs, the song stands in a static set that IsSongGeneratingLyrics asks.
 */
using System.Collections;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>Has the backend write lyrics for a song, and knows which songs wait for theirs.</summary>
public sealed class LyricsService : SceneComponent
{
    /// <summary>
    /// Counts for the web call alone. The equally long limit in LyricsOrder also covers the wait
    /// for the token, so that one can run out first.
    /// </summary>
    private const float Patience = 60;

    /// <summary>A song's id says nothing in another career.</summary>
    private static readonly HashSet<(DataService? Career, int Song)> generating = [];

    /// <summary>
    /// The set is static and outlives any one component, so entries of routines that were cut off
    /// would otherwise stay after a reset.
    /// </summary>
    static LyricsService() => Loop.OnReset(generating.Clear);

    /// <summary>What a song is about; the members are sent in this order.</summary>
    private sealed record LyricsRequest(string game_id, string? title, string? theme, string? topic, string? genre, string? energy, string? songLength);

    private sealed record LyricsResponse(bool success, string? lyrics);

    public static LyricsService Instance => Scene.Ensure<LyricsService>("LyricsService");

    public static bool IsSongGeneratingLyrics(int songId) => generating.Contains((GameManager.PlayerDataService, songId));

    /// <param name="energy">"Chill", "Lowkey", "Balanced", "Hype" or "Rage".</param>
    /// <param name="songLength">"Short", "Medium" or "Long".</param>
    /// <param name="callback">Gets the lyrics or, whatever went wrong, none; maybe within this call.</param>
    public void GenerateLyrics(string? gameId, string? title, string? theme, string? topic,
        string? genre, string energy, string songLength, Action<string?> callback) =>
        GenerateLyricsWithTracking(-1, gameId, title, theme, topic, genre, energy, songLength, callback);

    public void GenerateLyricsWithTracking(int songId, string? gameId, string? title, string? theme,
        string? topic, string? genre, string energy, string songLength, Action<string?> callback)
    {
        // Fails before the song is tracked, so there is no entry to take back.
        if (string.IsNullOrEmpty(gameId))
        {
            Log.Error("[LyricsService] game_id is required but was null or empty");
            callback(null);
            return;
        }
        // The key is made once and kept for the removal. If it were made anew when the answer
        // comes, a change of career in between would leave the old entry behind.
        var tracked = (GameManager.PlayerDataService, songId);
        if (songId > 0)
            generating.Add(tracked);
        Run(GenerateLyricsRoutine(new(gameId, title, theme, topic, genre, energy, songLength), lyrics =>
        {
            // Comes before the callback, so that whoever gets the lyrics already finds the song no
            // longer waiting.
            generating.Remove(tracked);
            callback(lyrics);
        }));
    }

    /// <summary>
    /// Each way out must call done once: it carries the result and also frees the song's entry in
    /// the set.
    /// </summary>
    private static IEnumerator GenerateLyricsRoutine(LyricsRequest request, Action<string?> done)
    {
        if (Cloud.Accounts.User is null)
        {
            Log.Info("[LyricsService] Nobody is signed in");
            done(null);
            yield break;
        }
        var token = Cloud.Accounts.Token();
        yield return Wait.For(token);
        // The order matters, because Result throws on a failed or cancelled task. A cancelled task
        // or an empty token has no exception, hence the null check in the log line.
        if (!token.IsCompletedSuccessfully || string.IsNullOrEmpty(token.Result))
        {
            Log.Info("[LyricsService] There is no token: " + token.Exception?.GetBaseException().Message);
            done(null);
            yield break;
        }
        using var call = new WebCall("POST", CloudAuthManager.Address + "/lyrics/generate",
            new StringContent(JsonSerializer.Serialize(request, Json.Plain), Encoding.UTF8, new MediaTypeHeaderValue("application/json")))
        { Timeout = Patience };
        call.Header("Authorization", "Bearer " + token.Result);
        yield return Wait.For(call.Send());
        done(Read(call));
    }

    private static string? Read(WebCall call)
    {
        if (!call.Succeeded)
        {
            Log.Warn($"[LyricsService] No lyrics came: {call.Status} {call.Error}");
            return null;
        }
        try
        {
            // An answer without success, or a JSON null, falls through to the warning. Success
            // with null lyrics gives null without one.
            if (Json.Read<LyricsResponse>(call.Text) is { success: true } answer)
                return answer.lyrics;
            Log.Warn("[LyricsService] The backend wrote no lyrics");
        }
        catch (JsonException failure)
        {
            Log.Warn("[LyricsService] The answer can't be read: " + failure.Message);
        }
        return null;
    }
}
