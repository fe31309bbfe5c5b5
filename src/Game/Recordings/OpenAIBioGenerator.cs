/*
 * Turns facts about an artist into a prompt, sends it to a chat completions service and returns
 * the biography from the first choice. GenerateBioAsync checks its arguments, calls BuildPrompt,
 * sends one request and reads the JSON answer. Address and ApiKey are static and must be set
 * before a call; with an empty Address no request is made. Failures of the call or of the answer's
 * form are thrown as InvalidOperationException, so a caller has to handle these as well as an
 * empty result.
 */
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>Has an outside service write an artist's biography from facts.</summary>
public sealed class OpenAIBioGenerator
{
    private const float Patience = 100;

    /// <summary>How somebody at each level of the career is introduced.</summary>
    private static readonly string[] levels =
    [
        "an emerging artist making their first steps in music",
        "gaining recognition as an up-and-coming artist",
        "breaking through with notable performances",
        "solidifying their reputation as a rising star",
        "well-regarded in the music scene",
        "a household name known for impactful music",
        "an established star with a devoted fanbase",
        "an icon with an international reputation",
        "a legendary artist celebrated globally",
        "a cultural phenomenon whose influence transcends music",
    ];

    /// <summary>
    /// The members of these records take their names from the JSON of the chat format, so renaming
    /// one can break the request or the reading of the answer.
    /// </summary>
    private sealed record Message(string role, string? content);
    private sealed record Request(string model, Message[] messages, int max_tokens, double temperature);
    private sealed record Choice(Message? message);
    private sealed record OpenAIResponse(Choice[]? choices);

    /// <summary>The service's address, without a slash at its end; empty when there is none.</summary>
    public static string Address { get; set; } = "";
    /// <summary>
    /// Sent as the bearer token with each request.
    /// </summary>
    public static string ApiKey { get; set; } = "";

    /// <returns>Empty when there is nobody to write it.</returns>
    public async Task<string> GenerateBioAsync(string artistName, int careerLevel, string age,
        string nationality, string genre, string breakthroughRecord, string origin, string[]? careerHighlights)
    {
        // Checked before the address, so missing facts are reported even where no service is set
        // up. The other facts may be blank and go into the prompt as they are.
        if (string.IsNullOrWhiteSpace(artistName) || string.IsNullOrWhiteSpace(nationality) || string.IsNullOrWhiteSpace(genre))
            throw new ArgumentException("Artist name, nationality, and genre must be provided.");
        if (Address == "")
            return "";
        var prompt = BuildPrompt(artistName, careerLevel, age, nationality, genre, breakthroughRecord, origin, careerHighlights);
        // The system message sets the role and the user message carries the facts. The answer is
        // limited to 250 tokens, so a longer biography would be cut off there.
        var request = new Request("gpt-3.5-turbo", [new("system", "You are a helpful assistant that writes artist bios."), new("user", prompt)], 250, 0.7);
        // The path begins with a slash, which is why Address must not end in one.
        using var call = new WebCall("POST", Address + "/v1/chat/completions",
            new StringContent(JsonSerializer.Serialize(request, Json.Plain), Encoding.UTF8, new MediaTypeHeaderValue("application/json")))
        { Timeout = Patience };
        call.Header("Authorization", "Bearer " + ApiKey);
        await call.Send();
        // Checked before the text is read, so an error page is not mistaken for a malformed
        // answer.
        if (!call.Succeeded)
            throw new InvalidOperationException("Error communicating with OpenAI API: " + call.Error);
        try
        {
            // Only the first choice counts. Missing content gives an empty string, the same result
            // as without a service, while a null or empty list of choices throws; that exception
            // passes the catch below, which takes JSON errors alone.
            return Json.Read<OpenAIResponse>(call.Text)?.choices is [var first, ..]
                ? (first.message?.content ?? "").Trim()
                : throw new InvalidOperationException("An unexpected error occurred: Unexpected response structure: no choices found.");
        }
        catch (JsonException failure)
        {
            throw new InvalidOperationException("Error parsing OpenAI API response: " + failure.Message, failure);
        }
    }

    /// <summary>
    /// Builds the prompt from the facts and the current game year. Level 1 takes the first
    /// introduction and level 10 the last, while 0 or 11 falls back to a general phrase. The exact
    /// text "an early release" as breakthroughRecord stands for no breakthrough yet, so callers and
    /// this comparison must keep the same wording. Null or empty highlights become a sentence of
    /// their own.
    /// </summary>
    public static string BuildPrompt(string artistName, int careerLevel, string age, string nationality,
        string genre, string breakthroughRecord, string origin, string[]? careerHighlights) => $"""

        Generate a fictional biography for an artist:
        - Name: {artistName}
        - Year: {UIMaster.ConvertGameYearToRealYear(GameManager.year)}
        - Career Level: {(careerLevel >= 1 && careerLevel <= levels.Length ? levels[careerLevel - 1] : "a talented and ambitious artist")}
        - Age: {age}
        - Nationality: {nationality}
        - Genre: {genre}
        - Origin: {origin}
        - Breakthrough: {(breakthroughRecord == "an early release" ? "Has no yet achieved a breakthrough record" : $"Their breakthrough single was  \"{breakthroughRecord}\"")}
        - Career Highlights: {(careerHighlights is { Length: > 0 } ? string.Join(", ", careerHighlights) : "no major career milestones yet")}

        Write a concise and engaging biography suitable for a wiki entry.

        """;
}
