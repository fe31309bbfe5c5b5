namespace KEL.Backend;

/// <summary>A service that has a video for every place, and shows one when the test says how it goes.</summary>
public sealed class TestAds : IAds
{
    /// <summary>What is on the screen now; none between videos.</summary>
    public TestAd? Showing { get; set; }

    public Task<bool> Start() => Task.FromResult(true);

    public Task<IAd?> Load(AdKind kind, string unit) => Task.FromResult<IAd?>(new TestAd(this));

    public sealed class TestAd(TestAds ads) : IAd
    {
        public bool CanShow { get; private set; } = true;
        public string CustomData { get; set; } = "";

        public event Action? Rewarded, Closed;
        public event Action<string>? Failed { add { } remove { } }
        public event Action<long, string>? Paid;

        public void Show() => (CanShow, ads.Showing) = (false, this);

        public void End(bool isWatched)
        {
            ads.Showing = null;
            Paid?.Invoke(1_500_000, " usd ");
            if (isWatched)
                Rewarded?.Invoke();
            Closed?.Invoke();
        }

        public void Dispose()
        {
        }
    }
}
