using System.Collections.ObjectModel;

namespace KEL;

/// <summary>A page with a list of tracks: a collection, a release of the player's own, or an artist.</summary>
internal abstract class CommunityList(CommunityVisit visit, string title) : IDisposable
{
    protected const int MostOnPage = 50;

    public string Title { get; protected set; } = title;

    /// <summary>Back leads to the section that it was opened from.</summary>
    public bool IsFromSection { get; init; }

    /// <summary>Where it was scrolled to when the player left it.</summary>
    public double Scroll { get; set; }

    public ObservableCollection<ZorezOruziCard> Tracks { get; } = [];
    public virtual IEnumerable<IList<ZorezOruziCard>> TrackLists => [Tracks];
    public virtual bool HasContent => Tracks.Count > 0;
    public bool CanLoadMore => !Visit.Loading.IsBusy && !string.IsNullOrEmpty(Cursor);

    /// <summary>From where a track's own page goes on playing.</summary>
    public virtual ZorezOruziPlaybackContext? Queue => null;

    /// <summary>Opens it again when somebody is signed in who was waited for; none when the home does as well.</summary>
    public virtual Action<CommunityVisit>? Reopen => null;

    protected CommunityVisit Visit { get; } = visit;
    protected bool IsShown => Visit.Pages.IsList && Visit.List == this;

    /// <summary>Where the next tracks are; none at the list's end.</summary>
    protected string? Cursor { get; set; }

    public abstract void Refresh();
    public virtual void LoadMore() { }

    /// <summary>Another page covers the list.</summary>
    public virtual void Interrupt() { }
    public virtual void ComeBack() { }
    public virtual void Dispose() { }

    protected void Append(ZorezOruziTrack?[]? tracks)
    {
        foreach (var track in (tracks ?? []).Take(MostOnPage))
        {
            if (ZorezOruziTrack.IsValid(track) && Tracks.All(card => card.TrackId != track.track_id))
                Tracks.Add(Visit.TrackCards.Make(track));
        }
    }
}
