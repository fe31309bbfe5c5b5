/*
 * Holds one row of the home as a page of its own, with three card lists of which a derived class
 * fills those it needs. The page owns its cards and hands them back to the visit's card makers,
 * through Dispose when it goes or through Clear when it is filled anew. Code that awaits an answer
 * asks IsShown before it touches the lists.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The page with all of one row of the home.</summary>
internal abstract class CommunitySection(CommunityVisit visit, string id, string title, string? description) : IDisposable
{
    public string Id { get; } = id;
    public string Title { get; protected set; } = title;
    public string? Description { get; protected set; } = description;

    /// <summary>Where it was scrolled to when the player left it.</summary>
    public double Scroll { get; set; }

    public ObservableCollection<ZorezOruziCollectionCard> Collections { get; } = [];
    public ObservableCollection<ZorezOruziDiscoveryArtistCard> Artists { get; } = [];
    public ObservableCollection<ZorezOruziCard> Tracks { get; } = [];
    public bool HasContent => Collections.Count + Artists.Count + Tracks.Count > 0;

    protected CommunityVisit Visit { get; } = visit;
    protected bool IsShown => Visit.Pages.IsSection && Visit.Section == this;

    public static string PathOf(string? id) => "/zorezoruzi/v2/sections/" + id;

    public abstract void Refresh();

    public void Dispose()
    {
        foreach (var card in Collections)
            Visit.CollectionCards.Release(card);
        foreach (var card in Artists)
            Visit.DiscoveryCards.Release(card);
        foreach (var card in Tracks)
            Visit.TrackCards.Release(card);
    }

    protected void Clear()
    {
        // Comes before the lists are emptied, as the cards to release are found by walking them.
        Dispose();
        Collections.Clear();
        Artists.Clear();
        Tracks.Clear();
    }
}
