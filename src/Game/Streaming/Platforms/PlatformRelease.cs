/*
 * Shows one release in a view that starts inactive. Load finds the disc by its id and fills the
 * cover, the act, the tracks and the detail line from it. The tracks come from
 * PlatformSql.TracksOf, so only songs listed on page.Platform appear, with their all-time streams.
 */
namespace KEL;

/// <summary>A release, opened from its cover, with what each track has been heard on the platform.</summary>
public sealed class PlatformRelease : PlatformContent
{
    private readonly PlatformPage page;

    public PlatformRelease(PlatformPage page) : base("ExpandedViewReleases", page, page.Object)
    {
        this.page = page;
        Active = false;
        Cover = new ReleaseCover(this);
        // Reads Cover.Disc at the click, so the one button follows whichever release was loaded
        // last.
        Artist = this.AddButton(nameof(Artist), "", () => page.OpenArtist(Cover.Disc.Artist));
    }

    public ReleaseCover Cover { get; }

    /// <summary>Leads to the act's profile.</summary>
    public UiButton Artist { get; }

    /// <summary>Who stands on the stage below the cover.</summary>
    public Lineup? Act { get; private set => Change(ref field, value); }

    public string Detail { get; private set => Change(ref field, value); } = "";
    public string Unit => PlatformFigures.Unit(page.Platform);
    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];

    internal void Load(int discId)
    {
        // An unknown id changes nothing, so a release shown before stays in place.
        if (Discs.FindInAll(discId) is not { } disc)
            return;
        Cover.setCoverImage(disc);
        (Artist.Text, Act) = (disc.Artist, new Lineup(disc.Artist));
        getReleaseTracksOnStreamingPlatforms(disc);
        Detail = $"{disc.DiscFormat} • {VorirOvavoUI.DateOf(disc, "dd MMMM, yyyy")}";
    }

    /// <summary>
    /// The query sorts by track number, but Place counts the rows returned: if the second of three
    /// tracks is not listed on the platform, the third gets Place 2.
    /// </summary>
    private void getReleaseTracksOnStreamingPlatforms(Discs disc) =>
        Data = [.. Db.Query<PlatformRow>(PlatformSql.TracksOf(page.Platform), disc.DiscID).Select((song, i) => song.ToItem() with
        {
            Place = i + 1, Subtitle = song.Band, Value = PlatformFigures.Streams(page.Platform, song.Streams)
        })];
}
