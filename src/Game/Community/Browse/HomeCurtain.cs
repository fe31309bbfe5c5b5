namespace KEL;

/// <summary>Holds a new home back until the covers of all its cards are there, or long enough was waited.</summary>
internal sealed class HomeCurtain(CommunityVisit visit, CollectionsHome home)
{
    private const double Patience = 12;

    private readonly double due = FrameClock.Real + Patience;

    /// <summary>Pictures that are on their way from the web.</summary>
    private readonly HashSet<string> addresses = [];

    /// <summary>The cards whose covers are being made; the home's own answer counts as one.</summary>
    private int outstanding = 1;

    /// <summary>Nobody waits any more.</summary>
    public bool IsGone { get; private set; }

    public void Await(ZorezOruziCollectionCard card)
    {
        outstanding++;
        if (card.Cover is { } url && ResourceImageConverter.Convert(url, "nullonerror") is null && !ResourceImageConverter.HasImageFailed(url))
            addresses.Add(url);
    }

    /// <summary>One of those that were waited for is ready.</summary>
    public void End()
    {
        if (IsGone || !visit.IsAlive)
            return;
        outstanding--;
        RiseIfReady();
    }

    public void Take(string address)
    {
        if (addresses.Remove(address))
            RiseIfReady();
    }

    public void Tick()
    {
        foreach (var url in addresses.Where(ResourceImageConverter.HasImageFailed).ToArray())
            GiveUp(url);
        if (FrameClock.Real >= due)
            Rise();
        else
            RiseIfReady();
    }

    public void Drop() => IsGone = true;

    private void RiseIfReady()
    {
        if (outstanding == 0 && addresses.Count == 0)
            Rise();
    }

    private void Rise()
    {
        if (IsGone)
            return;
        foreach (var url in addresses.ToArray())
            GiveUp(url);
        Drop();
        visit.Loading.End();
    }

    /// <summary>Cards whose picture doesn't come show the game's own.</summary>
    private void GiveUp(string url)
    {
        addresses.Remove(url);
        foreach (var card in home.Cards.Where(card => card.Cover == url))
        {
            card.Cover = null;
            card.RefreshCover(null);
        }
    }
}
