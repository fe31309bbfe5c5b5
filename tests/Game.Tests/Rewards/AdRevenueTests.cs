/*
 * Checks that ad impressions wait in AdRevenueReporter until the attribution service accepts them,
 * and that each is then told once. The test puts a stub into Cloud.Attribution, queues impressions
 * while the stub is not ready, and moves time by hand with Loop.Tick. Cloud.Attribution is static,
 * so Dispose puts the earlier service back.
 */
namespace KEL.Tests;

public sealed class AdRevenueTests : IDisposable
{
    private readonly IAttribution before = Cloud.Attribution;

    public void Dispose()
    {
        Cloud.Attribution = before;
        Loop.Reset();
    }

    [Fact]
    public void What_a_video_earned_is_told_once_also_when_the_service_refuses_at_first()
    {
        Loop.Reset();
        var service = new Service();
        Cloud.Attribution = service;
        new SceneObject("Attribution").Add<AdRevenueReporter>();
        // Only the first and last entries count: 1,500,000 micros become 1.5 and " usd " becomes
        // USD, and zero is accepted, while a negative amount or a code without three letters is
        // dropped. With the 98 below, 100 remain.
        foreach (var (micros, currency) in new[] { (1_500_000L, " usd "), (-1L, "USD"), (1L, "US"), (1L, "EURO"), (1L, ""), (0L, "EUR") })
            AdRevenueReporter.QueueAdImpression(micros, currency);
        for (var more = 0; more < 98; more++)
            AdRevenueReporter.QueueAdImpression(1, "EUR");
        Loop.Tick(0.1);
        Assert.Empty(service.Told);

        (service.IsReady, service.Refuses) = (true, true);
        Loop.Tick(0.1);
        service.Refuses = false;
        // After a refusal the reporter pauses: 0.1 seconds later it has still told nothing,
        // although the service would now accept.
        Loop.Tick(0.1);
        Assert.Empty(service.Told);
        Loop.Tick(5);
        Loop.Tick(0.1);
        Assert.Equal((64 + 36, (1.5f, "USD")), (service.Told.Count, service.Told[0]));
    }

    private sealed class Service : IAttribution
    {
        public List<(float Value, string Currency)> Told { get; } = [];
        public bool Refuses { get; set; }
        public bool IsConfigured => true;
        public bool IsReady { get; set; }
        public event Action<bool>? GameShown { add { } remove { } }
        public Task<bool> Start() => Task.FromResult(true);
        public void Activate() { }
        public void Tell(string what, float value, string currency)
        {
            if (Refuses)
                throw new CloudException(CloudFault.Other, "Not now");
            Told.Add((value, currency));
        }
    }
}
