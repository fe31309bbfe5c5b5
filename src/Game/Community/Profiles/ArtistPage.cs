/*
 * Shows one artist's page. Open makes the page, hands it to the visit and has it read; the answer
 * in Read brings the texts, the pictures and the catalog of tracks. Until then Catalog is null, so
 * the page has no content and no track lists. Refresh opens a new page instead of reading this one
 * again.
 */
namespace KEL;

/// <summary>The page of an artist, as all players see it.</summary>
internal sealed class ArtistPage(CommunityVisit visit, string id) : CommunityList(visit, Unknown)
{
    private const string Unknown = "Community artist";

    private ArtistPictures? pictures;

    public string Id => id;

    /// <summary>What the artist has published.</summary>
    public ZorezOruziArtistCatalog? Catalog { get; private set; }

    /// <summary>The address of a picture that anybody may fetch.</summary>
    public string? AvatarAddress { get; private set; }
    public ImageSource? Avatar => pictures?.Avatar;
    public ImageSource? Cover => pictures?.Cover;
    public string? Bio { get; private set; }
    public string? Handle { get; private set; }
    public override bool HasContent => Catalog is not null;
    public override IEnumerable<IList<ZorezOruziCard>> TrackLists => Catalog is null ? [] : [Catalog.TopTracks, Catalog.Releases];
    public override ZorezOruziPlaybackContext Queue => new() { artist_id = id };

    /// <summary>
    /// The checks run inside the callback, against the visit as it is by then. IsFromSection is
    /// taken over from a shown artist page if Pages.IsList holds or the id is the same, as in
    /// Refresh; otherwise Pages.IsSection decides.
    /// </summary>
    public static void Open(CommunityVisit visit, string? id) => visit.Pages.Leave(() =>
    {
        if (!visit.IsAlive || !PlatformId.IsValid(id))
            return;
        // From artist to artist, and back from one of their tracks, the way back stays.
        var isFromSection = visit.List is ArtistPage shown && (visit.Pages.IsList || shown.Id == id) ? shown.IsFromSection : visit.Pages.IsSection;
        visit.Interrupt();
        var page = new ArtistPage(visit, id!) { IsFromSection = isFromSection };
        visit.Show(page);
        page.Read();
    });

    public override void Refresh() => Open(Visit, id);

    public override void Dispose()
    {
        Catalog?.Dispose();
        pictures?.Dispose();
        Catalog = null;
    }

    private void Read()
    {
        var isWanted = Visit.Loading.Begin("Loading artist…");
        Visit.Api.Artist(id, Visit.Uid, answer =>
        {
            if (!isWanted())
                return;
            // An answer for another artist counts as a failure; ids are compared without regard to
            // case.
            if (answer is not { Succeeded: true, Value: { } artist } || !string.Equals(artist.artist_id, id, StringComparison.OrdinalIgnoreCase))
            {
                Visit.Loading.Fail(answer);
                return;
            }
            (Title, AvatarAddress) = (artist.display_name ?? Unknown, ZorezOruziViewModel.SafeCover(artist.avatar_url));
            (Bio, Handle) = (artist.bio, ZorezOruziHandles.Label(artist.handle));
            // The pictures are wanted only while this page is the visit's list, whereas the
            // catalog below asks only whether the visit is alive.
            pictures = new(Visit, artist.avatar_url, artist.cover_url, () => Visit.IsAlive && Visit.List == this);
            Catalog = new(Visit.Uid, () => Visit.IsAlive, Visit.TrackCards.Make);
            Visit.Loading.End("");
            Catalog.OpenArtist(artist.artist_id, artist.top_tracks_path, artist.releases_path);
        });
    }
}
