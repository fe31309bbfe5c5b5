/*
 * Checks how the biography and lyrics generators turn web answers into text or error messages. The
 * nested Service replaces the network: it returns the answer a test has set and keeps the address
 * and body of the last request. Told makes success and failure comparable by returning either the
 * text or the message of the exception.
 */
using System.Net;

namespace KEL.Tests;

public sealed class TextGenerationTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly Service service = new();

    public TextGenerationTests()
    {
        // The handler and both addresses are shared settings, so they are set before each test and
        // put back in Dispose.
        WebCall.Handler = service;
        OpenAIBioGenerator.Address = "https://texts.test";
        VedizaTurnService.Instance.baseUrl = "https://texts.test/feed/vediza/";
    }

    public void Dispose()
    {
        (WebCall.Handler, OpenAIBioGenerator.Address, VedizaTurnService.Instance.baseUrl) = (null, "", "");
        service.Dispose();
        career.Dispose();
    }

    /// <summary>
    /// A good answer is trimmed. An empty list of choices, text that isn't JSON and a failed status
    /// each give their own message, and the last two are compared by their beginning only, since
    /// details follow.
    /// </summary>
    [Theory]
    [InlineData(200, """{"choices":[{"message":{"content":" Born to sing. "}}]}""", "Born to sing.")]
    [InlineData(200, """{"choices":[]}""", "An unexpected error occurred: Unexpected response structure: no choices found.")]
    [InlineData(200, "half", "Error parsing OpenAI API response: ")]
    [InlineData(500, "", "Error communicating with OpenAI API: ")]
    public async Task A_biography_is_written_or_refused(int status, string answer, string told)
    {
        service.Answer = (status, answer);
        Assert.StartsWith(told, await Told(() => new OpenAIBioGenerator().GenerateBioAsync("Ana", 11, "20", "Irish", "Pop", "Rooftops", "Ireland", [])));
        Assert.Equal("https://texts.test/v1/chat/completions", service.Asked);
        // The body is JSON, so a line break in the prompt appears as a backslash and an n. The
        // empty list of highlights is replaced by a phrase of its own.
        Assert.Contains("- Career Level: a talented and ambitious artist\\n", service.Body);
        Assert.Contains("- Career Highlights: no major career milestones yet\\n\\nWrite a concise", service.Body);
    }

    /// <summary>
    /// A success flag isn't enough: lyrics of nothing but spaces are refused, and so is a JSON
    /// null.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"lyrics":" One by one "}""", "One by one")]
    [InlineData("""{"success":true,"lyrics":"  "}""", "An unexpected error occurred: Lyrics generation failed: Unknown error from lyrics API")]
    [InlineData("null", "An unexpected error occurred: Failed to parse response from lyrics API")]
    public async Task Lyrics_are_written_or_refused(string answer, string told)
    {
        service.Answer = (200, answer);
        Assert.Equal(told, await Told(() => new OpenAILyricsGenerator().GenerateLyricsAsync("Rooftops", null, "Pop", null, null, 180, 60, 60)));
        // The lyrics address lies beside the vediza folder of baseUrl, not inside it.
        Assert.StartsWith("https://texts.test/feed/lyrics/generate", service.Asked);
    }

    private static async Task<string> Told(Func<Task<string>> ask)
    {
        try
        {
            // The await has to stay inside the try, or the exception would leave with the returned
            // task. Other kinds of exception still fail the test.
            return await ask();
        }
        catch (InvalidOperationException failure)
        {
            return failure.Message;
        }
    }

    private sealed class Service : HttpMessageHandler
    {
        public (int Status, string Text) Answer { get; set; }
        public string Asked { get; private set; } = "";
        public string Body { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            (Asked, Body) = ($"{request.RequestUri}", await request.Content!.ReadAsStringAsync(stop));
            return new((HttpStatusCode)Answer.Status) { Content = new StringContent(Answer.Text) };
        }
    }
}
