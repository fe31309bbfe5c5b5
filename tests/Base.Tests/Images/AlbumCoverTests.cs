/*
 * Checks AlbumCoverLoader against a picture service whose loads end only when a test completes
 * them. The constructor puts that service and a painter that knows just the default cover into
 * static places, so Dispose has to put the old service back. A test asks for a cover, completes or
 * fails the task held in Loads, then ticks the loop so that the answer arrives. Answers are
 * gathered as widths, 1 for the plain sleeve and 2 for rock, or as "none".
 */
using KEL.Engine;

namespace KEL.Tests;

public sealed class AlbumCoverTests : IDisposable
{
    private static readonly Picture plain = new(1, 1), rock = new(2, 2);

    private readonly IPictures before = Cloud.Pictures;
    private readonly Service service = new();
    private readonly List<string> answers = [];

    public AlbumCoverTests()
    {
        Loop.Reset();
        (Cloud.Pictures, Machine.Painter) = (service, name => name == "Covers/Default_Cover" ? plain : null);
    }

    public void Dispose()
    {
        (Cloud.Pictures, Machine.Painter) = (before, null);
        Loop.Reset();
    }

    [Fact]
    public void Everybody_who_waits_for_a_cover_shares_its_load()
    {
        Ask("rock");
        Ask("rock");
        Assert.Equal((1, 0), (service.Loads.Count, answers.Count));
        service.Loads["rock"].SetResult(rock);
        Loop.Tick(0.1);
        Ask("rock");
        // The third ask comes after the load has ended and is answered without a tick or a new
        // load.
        Assert.Equal((1, "2 2 2"), (service.Loads.Count, string.Join(" ", answers)));
    }

    [Fact]
    public void A_plain_sleeve_stands_in_for_what_cant_be_had()
    {
        // An empty address gets the plain sleeve without a load, so there is no task to fail for
        // it.
        Ask("");
        Ask("gone");
        service.Loads["gone"].SetException(new IOException("No such cover"));
        Loop.Tick(0.1);
        Assert.Equal("1 1", string.Join(" ", answers));

        // A failed load is tried again; without the plain sleeve the caller hears so.
        Machine.Painter = null;
        // The release is an enumerator and does its work only while stepped, so it is run to its
        // end before the next ask.
        var release = Assets.ReleaseUnused();
        while (release.MoveNext())
        {
        }
        Ask("gone");
        // This would throw if the loader had not called Load again, because the first task has
        // already ended.
        service.Loads["gone"].SetException(new IOException("Still none"));
        Loop.Tick(0.1);
        Assert.Equal("1 1 none", string.Join(" ", answers));
    }

    [Fact]
    public void A_random_cover_comes_from_the_services_list()
    {
        AlbumCoverLoader.ForceFallbackOnly = true;
        AlbumCoverLoader.GetRandomAlbumCover(Loaded);
        Assert.Equal((0, "1"), (service.Searches, string.Join(" ", answers)));

        // The flag is static, so it must be off again for whatever runs next.
        AlbumCoverLoader.ForceFallbackOnly = false;
        Loop.Call(() => AlbumCoverLoader.GetRandomAlbumCover(Loaded));
        service.Loads["rock"].SetResult(rock);
        Loop.Tick(0.1);
        Loop.Call(() => AlbumCoverLoader.GetRandomAlbumCover(Loaded));
        // Two picks cost one search and one load: both the list and the cover are kept.
        Assert.Equal((1, "1 2 2"), (service.Searches, string.Join(" ", answers)));
    }

    private void Ask(string address) => Loop.Call(() => AlbumCoverLoader.LoadAlbumCover(address, Loaded, () => answers.Add("none")));

    private void Loaded(Picture cover) => answers.Add(cover.Width.ToString());

    private sealed class Service : IPictures
    {
        public event Action<string, Exception>? Failed { add { } remove { } }

        public Dictionary<string, TaskCompletionSource<Picture>> Loads { get; } = [];
        public int Searches { get; private set; }

        public void Choose(string environment, string bucket, string badge)
        {
        }

        public Task<IReadOnlyList<string>> Find(string label)
        {
            Searches++;
            return Task.FromResult<IReadOnlyList<string>>(label == "AlbumCovers" ? ["rock"] : []);
        }

        /// <summary>
        /// Asking for the same address again replaces its entry, which gives a retry a task of its
        /// own.
        /// </summary>
        public Task<Picture> Load(string address) => (Loads[address] = new()).Task;

        public bool ClearCache() => true;
    }
}
