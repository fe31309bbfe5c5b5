/*
 * Sends a song's facts to the lyrics service and returns the text that it writes. The address is
 * derived from the turn service's base address, one level up, and is empty when that service is
 * local. GenerateLyricsAsync sends one request and accepts the answer only if it reports success
 * and has text. There is no empty result: whatever goes wrong is thrown, and the caller has to
 * catch it.
 */
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>Has the service that writes the feed write lyrics from a song's facts.</summary>
public sealed class OpenAILyricsGenerator
{
    private const float Patience = 60;
    /// <summary>
    /// Begins the message of each InvalidOperationException thrown here.
    /// </summary>
    private const string Unexpected = "An unexpected error occurred: ";

    /// <summary>The members are sent in this order.</summary>
    private sealed record LyricsRequest(string songTitle, string? artistName, string genre,
        string subject, string theme, int songLengthSeconds, int lyricsQuality, int melodyQuality);

    /// <summary>
    /// A request can succeed while the answer says that the writing failed; error then holds the
    /// reason, if one was given.
    /// </summary>
    private sealed record LyricsResponse(bool success, string? lyrics, string? error);

    /// <summary>Where lyrics are asked for; empty where there is no service.</summary>
    public static string LyricsApiEndpoint =>
        VedizaTurnService.IsLocal ? "" : new Uri(new Uri(VedizaTurnService.Instance.BaseUrl), "../lyrics/generate").ToString();

    public async Task<string> GenerateLyricsAsync(string songTitle, string? artistName, string genre,
        string? subject, string? theme, int songLengthSeconds, int lyricsQuality, int melodyQuality)
    {
        // Only the title and the genre are required. A null subject or theme is sent as an empty
        // string, and the artist's name is passed on even when null.
        if (string.IsNullOrWhiteSpace(songTitle) || string.IsNullOrWhiteSpace(genre))
            throw new ArgumentException("Song title and genre must be provided.");
        var request = new LyricsRequest(songTitle, artistName, genre, subject ?? "", theme ?? "", songLengthSeconds, lyricsQuality, melodyQuality);
        // The version is appended to the address, not to the body, so LyricsRequest does not carry
        // it.
        using var call = new WebCall("POST", VedizaTurnService.AppendAppVersion(LyricsApiEndpoint),
            new StringContent(JsonSerializer.Serialize(request, Json.Plain), Encoding.UTF8, new MediaTypeHeaderValue("application/json")))
        { Timeout = Patience };
        await call.Send();
        if (!call.Succeeded)
            throw new InvalidOperationException($"{Unexpected}Error from lyrics API: {call.Error}");
        try
        {
            // A body that is the JSON word null parses without an error and gives null, so it
            // needs its own check.
            var answer = Json.Read<LyricsResponse>(call.Text) ?? throw new InvalidOperationException(Unexpected + "Failed to parse response from lyrics API");
            // Success with blank lyrics counts as a failure too, so a returned text has at least
            // one visible character.
            return answer.success && !string.IsNullOrWhiteSpace(answer.lyrics) ? answer.lyrics.Trim()
                : throw new InvalidOperationException($"{Unexpected}Lyrics generation failed: {answer.error ?? "Unknown error from lyrics API"}");
        }
        catch (JsonException failure)
        {
            throw new InvalidOperationException(Unexpected + failure.Message, failure);
        }
    }
}
