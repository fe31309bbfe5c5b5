namespace KEL;

/// <summary>Plays a queue that the server keeps, one track after the other: a collection in any order, or what goes with a track that plays already.</summary>
/// <param name="api">Ends with the player.</param>
/// <param name="current">Whether the queue is still what the player listens to.</param>
/// <param name="play">Plays a track. It runs its second argument when the track has ended by itself, and its third when playing has begun or failed.</param>
/// <param name="message">Gets what the listener is told; an empty text takes that away.</param>
/// <param name="clock">Real seconds.</param>
public sealed partial class ZorezOruziCollectionQueuePlayer(
    ZorezOruziCollectionsApi api, string? uid, Func<bool> current,
    Action<ZorezOruziTrack, Action, Action<bool>> play, Action<string>? message, Func<double> clock) : IDisposable
{
    /// <summary>Fetched in a row without a track that can be played.</summary>
    private const int MostPages = 3;

    /// <summary>Tracks in a row that turn out to be gone.</summary>
    private const int MostUnavailable = 5;

    private readonly Queue<ZorezOruziTrack> tracks = [];
    private readonly HashSet<string> seen = new(StringComparer.OrdinalIgnoreCase);
    private bool disposed, started, playing, failed, seedWaiting;
    private int attemptGeneration, pages, unavailable;

    /// <summary>False once the server has said that it makes no queues.</summary>
    public bool Available { get; private set; } = true;

    /// <summary>The queue has come to its end.</summary>
    public bool Exhausted => started && !disposed && !sending && !retryPending && !playing && tracks.Count == 0 && body is null && cursor is null;

    /// <summary>The queue can go on, so nobody needs a new one.</summary>
    public bool Pending => body is not null || (failed && cursor is not null);

    public bool CanSkip => IsAlive && playing && !failed && tracks.Count > 0;

    private bool IsAlive => !disposed && current();

    /// <summary>Shuffles a collection.</summary>
    public void Start(string path) => Begin(path, new ZorezOruziCollectionPlayRequest(), isSeeded: false);

    /// <summary>Goes on after the track that plays.</summary>
    public void StartSeeded(ZorezOruziPlaybackQueueRequest request)
    {
        if (!IsAlive || started)
            return;
        if (request is not { mode: "shuffle" or "recommended", context: { } context }
            || !PlatformId.IsGuid(request.seed_track_id) || !PlatformId.IsGuid(request.seed_recording_version_id)
            || string.IsNullOrEmpty(context.collection_id) == string.IsNullOrEmpty(context.artist_id))
        {
            throw new ArgumentException("Invalid seeded queue");
        }

        seen.Add(request.seed_track_id!);
        Begin("/zorezoruzi/playback-queues", request, isSeeded: true);
    }

    /// <summary>Runs in every frame.</summary>
    public void Tick()
    {
        if (!IsAlive)
        {
            Dispose();
            return;
        }
        if (retryPending && !sending && !failed && clock() >= RetryAt)
            Send();
        if (playing && !sending && !retryPending && !failed && body is null && tracks.Count <= 1 && cursor is not null && pages < MostPages)
            Send();
    }

    public void Skip()
    {
        if (!CanSkip)
            return;
        attemptGeneration++;
        GoOn();
    }

    /// <summary>The track that played before the queue has ended.</summary>
    public void SeedEnded()
    {
        if (IsAlive && playing && seedWaiting)
            GoOn();
    }

    /// <summary>The track that it was handed can't be played.</summary>
    public void CandidateUnavailable()
    {
        if (!IsAlive || !playing || failed)
            return;
        playing = false;
        attemptGeneration++;
        if (++unavailable < MostUnavailable)
            Next();
        else
            Fail("These recordings are unavailable. Start playback again.");
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        generation++;
        attemptGeneration++;
        tracks.Clear();
        body = null;
        api.Dispose();
    }

    private void Begin(string path, ZorezOruziCollectionPlayRequest request, bool isSeeded)
    {
        if (!IsAlive || started)
            return;
        ZorezOruziCollectionsApi.Playback(path);
        (started, playing, seedWaiting) = (true, isSeeded, isSeeded);
        (this.path, body) = (path, request);
        Send();
    }

    private void GoOn()
    {
        (playing, seedWaiting, pages, unavailable) = (false, false, 0, 0);
        Next();
    }

    private void Next()
    {
        if (!IsAlive || playing || failed)
            return;
        if (tracks.TryDequeue(out var track))
            Play(track);
        else if (sending || retryPending)
            return;
        else if (cursor is null)
            message?.Invoke("No more songs in this queue.");
        else if (pages < MostPages)
            Send();
        else
            Fail("Couldn’t find another available song. Start playback again.");
    }

    private void Play(ZorezOruziTrack track)
    {
        playing = true;
        var attempt = ++attemptGeneration;
        var isOver = false;
        play(track, End, Began);

        bool IsCurrent() => !isOver && IsAlive && attemptGeneration == attempt;

        void End()
        {
            if (!IsCurrent() || !playing || failed)
                return;
            isOver = true;
            GoOn();
        }

        void Began(bool success)
        {
            if (!IsCurrent())
                return;
            if (success)
            {
                message?.Invoke("");
                return;
            }
            (isOver, playing) = (true, false);
            Fail("Playback stopped. Choose a song or playback mode to try again.");
        }
    }

    private void Fail(string reason)
    {
        (failed, retryPending) = (true, false);
        message?.Invoke(reason);
    }
}
