namespace KEL;

/// <summary>The home of the platform, in one of two forms: <see cref="CollectionsHome"/> or <see cref="ClassicHome"/>.</summary>
internal abstract class CommunityHome(CommunityVisit visit) : IDisposable
{
    protected CommunityVisit Visit { get; } = visit;

    /// <summary>Where it was scrolled to when the player left it.</summary>
    public double Scroll { get; set; }

    /// <summary>The home is read anew when the player comes back to it: they may have published something.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>The home was read once: a visit may begin on another page.</summary>
    public abstract bool HasContent { get; }
    public abstract IEnumerable<IList<ZorezOruziCard>> TrackLists { get; }

    public void Load()
    {
        if (Visit.Loading.CanBegin)
            Read();
    }

    public virtual void Interrupt() { }
    public virtual void Tick() { }

    /// <summary>A picture from the web has come.</summary>
    public virtual void TakePicture(string address) { }
    public virtual void Dispose() { }

    protected abstract void Read();
}
