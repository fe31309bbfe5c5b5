/*
 * Tests WebCall against a small HTTP server that runs inside the test process. The constructor
 * finds a port and starts Serve, which answers in the background by path through Answer, while Run
 * sends a call from a routine and ticks the loop until it is done. Dispose closes the listener,
 * which ends Serve.
 */
using System.Collections;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace KEL.Tests;

/// <summary>Calls to a peer on this machine.</summary>
public sealed class WebCallTests : EngineTest
{
    private readonly HttpListener peer = new();
    private readonly string address;

    public WebCallTests()
    {
        // Port 0 lets the system choose a free port; this listener must let go of it before the
        // HttpListener can take it.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        peer.Prefixes.Add(address);
        peer.Start();
        // Not awaited: it serves for as long as the listener is open.
        _ = Serve();
    }

    public override void Dispose()
    {
        peer.Close();
        base.Dispose();
    }

    [Fact]
    public void Answers_come_with_status_headers_and_unpacked_body()
    {
        using var call = Run(new WebCall("GET", address + "packed"));
        Assert.Equal((true, 200, "", "hello"), (call.Succeeded, call.Status, call.Error, call.Text));
        // Header names are matched without regard to case.
        Assert.Equal("7", call.Answer("retry-after"));

        // A refusal keeps its status and body, and has an error text as well.
        using var missing = Run(new WebCall("GET", address + "missing"));
        Assert.Equal((false, 404, "gone"), (missing.Succeeded, missing.Status, missing.Text));
        Assert.NotEqual("", missing.Error);
    }

    [Fact]
    public void Bodies_go_out_packed_with_their_headers()
    {
        var echo = new WebCall("PUT", address + "echo", new StringContent("späte Töne", Encoding.UTF8, "text/plain")) { Gzip = true };
        echo.Header("X-Key", "k1");
        using (Run(echo))
        {
            // The peer unpacks the body before echoing it, so the text proves that it was really
            // packed and that Gzip left the content type alone.
            Assert.Equal("PUT k1 gzip text/plain; charset=utf-8 späte Töne", echo.Text);
            Assert.Equal(1, echo.Sent);
        }
    }

    [Fact]
    public void Redirects_are_followed_only_when_wanted()
    {
        using var followed = Run(new WebCall("GET", address + "moved") { Redirects = true });
        Assert.Equal((true, "hello"), (followed.Succeeded, followed.Text));
        using var refused = Run(new WebCall("GET", address + "moved"));
        // Redirects is off unless set, so the 302 itself is the answer.
        Assert.Equal((false, 302), (refused.Succeeded, refused.Status));
    }

    [Fact]
    public void Calls_without_an_answer_end_with_status_0()
    {
        // Answer has no case for /silent, so the request stays open until the timeout or Abort
        // ends it.
        using var late = Run(new WebCall("GET", address + "silent") { Timeout = 0.05f });
        using var aborted = new WebCall("GET", address + "silent");
        var sending = aborted.Send();
        aborted.Abort();
        Assert.True(Loop.RunUntil(() => sending.IsCompleted, frames: 5000, sleep: 1));
        using var nowhere = Run(new WebCall("GET", ""));
        using var refused = Run(new WebCall("GET", "http://127.0.0.1:1/"));
        Assert.All([late, aborted, nowhere, refused], call =>
        {
            Assert.Equal((false, 0), (call.Succeeded, call.Status));
            Assert.NotEqual("", call.Error);
        });
    }

    [Fact]
    public void A_body_can_stream_into_a_file()
    {
        using var file = new MemoryStream();
        using var call = Run(new WebCall("GET", address + "packed") { Into = file });
        Assert.Equal("hello", Encoding.UTF8.GetString(file.ToArray()));
        // With Into set the body goes to the stream, and Bytes stays empty.
        Assert.Empty(call.Bytes);
    }

    private static WebCall Run(WebCall call)
    {
        var routine = new SceneObject("Caller").Add<Host>().Run(Steps());
        // The loop must tick for the routine to see the answer; the sleep leaves other threads
        // time, and 5,000 ticks bound the wait.
        Assert.True(Loop.RunUntil(() => !routine.IsRunning, frames: 5000, sleep: 1));
        return call;

        IEnumerator Steps()
        {
            yield return Wait.For(call.Send());
        }
    }

    private async Task Serve()
    {
        while (peer.IsListening)
        {
            HttpListenerContext context;
            try
            {
                // Without the captured context the peer doesn't depend on the loop, which may not
                // be ticking just then.
                context = await peer.GetContextAsync().ConfigureAwait(false);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener makes the pending wait throw, which is the normal end.
                return;
            }
            Answer(context.Request, context.Response);
        }
    }

    private static void Answer(HttpListenerRequest request, HttpListenerResponse response)
    {
        switch (request.Url!.AbsolutePath)
        {
            case "/packed":
                response.Headers["Content-Encoding"] = "gzip";
                response.Headers["Retry-After"] = "7";
                // Disposing the stream writes the end of the gzip data and closes the response's
                // output; without it the body would stay incomplete.
                using (var zip = new GZipStream(response.OutputStream, CompressionLevel.Fastest))
                {
                    zip.Write("hello"u8);
                }
                break;
            case "/moved":
                // Redirect sets status 302 and the Location header; Close then sends them without
                // a body.
                response.Redirect("/packed");
                response.Close();
                break;
            case "/echo":
                using (var body = new StreamReader(new GZipStream(request.InputStream, CompressionMode.Decompress)))
                {
                    var line =
                        $"{request.HttpMethod} {request.Headers["X-Key"]} {request.Headers["Content-Encoding"]} {request.ContentType} {body.ReadToEnd()}";
                    response.Close(Encoding.UTF8.GetBytes(line), willBlock: true);
                }
                break;
            case "/missing":
                response.StatusCode = 404;
                response.Close("gone"u8.ToArray(), willBlock: true);
                break;
        }
    }
}
