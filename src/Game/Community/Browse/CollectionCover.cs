namespace KEL;

/// <summary>The picture above a collection's tracks: a song's cover, or the figure of an artist before the game's own picture.</summary>
internal sealed class CollectionCover(CommunityVisit visit, ZorezOruziCollection collection, bool prefersSongCover) : IDisposable
{
    private ZorezOruziProfileImageScope? scope;
    private bool isOver;

    /// <summary>It is decided which of the two pictures is shown.</summary>
    public bool IsReady { get; private set; }
    public ImageSource? Song { get; private set; }
    public ImageSource? Figure { get; private set; }

    public void Load() => visit.CollectionCards.LoadSongCover(collection, prefersSongCover, IsWanted, holder => scope = holder, (cover, _) =>
    {
        Song = cover;
        if (cover is null)
            visit.CollectionCards.LoadFigure(collection, IsWanted, End);
        else
            End(null);
    });

    public void Dispose()
    {
        isOver = true;
        scope?.Dispose();
    }

    private bool IsWanted() => !isOver && visit.IsAlive;

    private void End(ImageSource? figure)
    {
        (Figure, IsReady) = (figure, true);
        visit.Changed();
    }
}
