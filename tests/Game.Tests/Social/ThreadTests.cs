/*
 * Opens a post with its replies against a service played by the test class itself, and checks what
 * is sent, when, and what stays in the input box. Being the message handler, the class records
 * each request in SendAsync and answers it with canned JSON. The test changes replyStatus between
 * attempts and calls Settle after each step, so that requests and their results have come through
 * before it looks.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace KEL.Tests;

/// <summary>A post and its replies, which only a service keeps.</summary>
public sealed class ThreadTests : HttpMessageHandler
{
    private readonly TestCareer career = new();
    private readonly List<(string Call, JsonNode? Body)> calls = [];
    /// <summary>
    /// Applies to sent answers alone. Loading the post and its replies succeeds throughout.
    /// </summary>
    private HttpStatusCode replyStatus = HttpStatusCode.OK;

    public ThreadTests()
    {
        (Attributes.gameID, Attributes.vedizaUsername, Attributes.vedizaDisplayName) = ("this career", "@TheOHaras", TestCareer.Band);
        (WebCall.Handler, VedizaTurnService.Instance.baseUrl) = (this, "https://feed.test/vediza/");
    }

    /// <summary>
    /// The test runner reaches this through the handler's public Dispose. The shared handler has to
    /// be cleared here, or later tests would call a disposed object.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        (WebCall.Handler, VedizaTurnService.Instance.baseUrl) = (null, "");
        career.Dispose();
        base.Dispose(disposing);
    }

    [Fact]
    public void An_answer_that_fails_can_be_sent_again()
    {
        // The post starts with a short text and no picture. The whole text and the media checked
        // below can therefore only have come from the service.
        var thread = new VedizaCommentsViewModel(null, VedizaPostViewModel.From(new() { vediza_id = "a 1", vediza_message = "short" }, null))
        {
            NewComment = "  "
        };
        Settle();
        Assert.Equal((7, "the whole post", true), (thread.Comments.Count, thread.Post.Content, thread.Post.HasMedia));
        // The blanks in both ids must be escaped as %20 to survive in a query.
        Assert.Contains(calls, call => call.Call.Contains("view-posts?game_id=this%20career&postId=a%201&limit=1"));

        thread.PostCommentCommand.Execute();
        thread.NewComment = "hello";
        // Neither attempt goes out: the first is blank, and the second comes before any world
        // state has been saved.
        thread.PostCommentCommand.Execute();
        Settle();
        Assert.DoesNotContain(calls, call => call.Call.Contains("player-comment"));

        WorldStateSaver.SaveCurrentWorldState(false, false);
        replyStatus = HttpStatusCode.InternalServerError;
        thread.PostCommentCommand.Execute();
        Settle();
        Assert.Equal("hello", thread.NewComment);
        replyStatus = HttpStatusCode.OK;
        thread.PostCommentCommand.Execute();
        Settle();
        Assert.Equal("", thread.NewComment);
        // The failed attempt was recorded too, so the last matching call is the one that
        // succeeded.
        var sent = calls.FindLast(call => call.Call.Contains("player-comment")).Body!;
        Assert.Equal(("a 1", "hello", """{"day":1,"week":1,"year":1}"""),
            ((string?)sent["vediza_id"], (string?)sent["vedizaMessage"], sent["time"]!.ToJsonString()));
        // One load on opening and one after the successful answer. The failed attempt doesn't
        // reload the replies.
        Assert.Equal(2, calls.Count(call => call.Call.Contains("view-post-comments")));
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        // AbsoluteUri keeps the escapes, while ToString would turn %20 back into a blank.
        var call = $"{request.Method} {request.RequestUri!.AbsoluteUri}";
        calls.Add((call, request.Content is null ? null : JsonNode.Parse(await request.Content.ReadAsStringAsync(stop))));
        var replies = string.Join(',', Enumerable.Range(0, 7).Select(number => $$"""{"vediza_id":"r{{number}}"}"""));
        var answer = call.Contains("view-posts") ? """{"posts":[{"vediza_id":"a 1","vediza_message":"the whole post","image_uris":"https://p.test/a.png"}]}"""
            : $$"""{"replies":[{{replies}}]}""";
        return new(call.Contains("player-comment") ? replyStatus : HttpStatusCode.OK) { Content = new StringContent(answer) };
    }

    /// <summary>
    /// Runs 60 frames of 0.02, 1.2 seconds of loop time, with short sleeps that let background work
    /// finish. The count is fixed because the test also checks that nothing is sent, and for that
    /// there is no condition to wait for.
    /// </summary>
    private static void Settle()
    {
        for (var frame = 0; frame < 60; frame++)
        {
            Loop.Tick(0.02);
            Thread.Sleep(1);
        }
    }
}
