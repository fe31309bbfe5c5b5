/*
 * Checks the exchange with the service that writes posts, using a message handler that answers in
 * its place. The constructor puts that handler and a base address into static members, and Dispose
 * takes both out again so that later tests make no calls. A test sets the answer, fires an event
 * or saves the world state, and runs the loop until the request has gone out or the posts have
 * arrived. The handler keeps the last address and unpacked body for inspection.
 */
using System.IO.Compression;
using System.Net;
using System.Text.Json.Nodes;

namespace KEL.Tests;

/// <summary>Where a service writes the posts.</summary>
public sealed class FeedServiceTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly Service service = new();

    public FeedServiceTests()
    {
        (Attributes.gameID, Attributes.vedizaUsername) = ("this-career", "@TheOHaras");
        (WebCall.Handler, VedizaTurnService.Instance.baseUrl) = (service, "https://feed.test/vediza/");
    }

    public void Dispose()
    {
        (WebCall.Handler, VedizaTurnService.Instance.baseUrl) = (null, "");
        career.Dispose();
    }

    [Fact]
    public void The_services_posts_are_kept_once_nothing_open_can_take_them_along()
    {
        WorldStateSaver.SaveCurrentWorldState(true, false);
        // The second post has no author, a null message and extra fields, and still has to be
        // kept.
        service.Answer =
            """{"posts":[{"vediza_id":"a","vediza_user":"@a","vediza_message":"one"},{"vediza_id":"b","vediza_message":null,"tone":"calm","more":1}]}""";
        // Posts written inside the open transaction would be lost with the rollback, so they must
        // wait: none in 100 frames, both once it has ended.
        Db.BeginTransaction();
        VedizaTurnService.FireGenerateVedizaEvent(VedizaTurnService.VedizaEventData.Now("radio_event", new() { ["discTitle"] = "Now" }), 100);
        Assert.False(Loop.RunUntil(() => Feed.Read(isPlayers: false).Count > 0, frames: 100));
        Db.Rollback();
        Assert.True(Loop.RunUntil(() => Feed.Read(isPlayers: false).Count == 2));

        Assert.StartsWith("https://feed.test/vediza/generate-event", service.Url);
        var sent = JsonNode.Parse(service.Body)!;
        Assert.Equal(("this-career", "@TheOHaras", "Now", 100), ((string?)sent["game_id"], (string?)sent["player"]!["vedizaUser"],
            (string?)sent["event_data"]!["discTitle"], (int)sent["percentage_chance_event_triggered"]!));
        // Both states travel as strings that themselves hold JSON, so they are parsed a second
        // time.
        var (world, player) = (JsonNode.Parse((string)sent["world_state"]!)!, JsonNode.Parse((string)sent["player_state"]!)!);
        Assert.Equal(("No active seasonal trends", TestCareer.Band, false),
            ((string?)world["activeSeasonalTrends"]![0]!["Trend"], (string?)player["bandName"], player.AsObject().ContainsKey("cash")));
        Assert.Equal((2, 1), (VedizaMessages.newMessages, TestCareer.Read<int>("SELECT COUNT(*) FROM WorldStateSnapshots")));
    }

    [Fact]
    public void A_call_that_fails_costs_only_its_posts()
    {
        WorldStateSaver.SaveCurrentWorldState(false, false);
        // Three ways to get no posts: an error status, an answer that cannot be parsed, and valid
        // JSON without a posts list.
        foreach (var (status, answer) in new[] { (HttpStatusCode.InternalServerError, "{}"), (HttpStatusCode.OK, "not JSON"), (HttpStatusCode.OK, "{}") })
        {
            (service.Status, service.Answer, service.Url) = (status, answer, "");
            WorldStateSaver.SaveCurrentWorldState(false, true);
            // The address was emptied above, so this waits for the request of this round. The 100
            // frames after it give the answer time to be handled.
            Assert.True(Loop.RunUntil(() => service.Url != ""));
            for (var frame = 0; frame < 100; frame++)
                Loop.Tick(0.05);
        }
        Assert.Empty(Feed.Read(isPlayers: false));
        // Four saves leave one row, so each save replaces the previous state.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM WorldState"));
    }

    private sealed class Service : HttpMessageHandler
    {
        public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;
        public string Answer { get; set; } = "{}";
        public string Url { get; set; } = "";
        public string Body { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            // Request bodies arrive compressed with gzip; unpacking them here lets the tests read
            // plain JSON.
            using var packed = new GZipStream(await request.Content!.ReadAsStreamAsync(stop), CompressionMode.Decompress);
            using var reader = new StreamReader(packed);
            (Body, Url) = (await reader.ReadToEndAsync(stop), $"{request.RequestUri}");
            return new(Status) { Content = new StringContent(Answer) };
        }
    }
}
