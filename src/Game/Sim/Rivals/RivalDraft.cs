/*
 * Rolls and works out once what the songs and the disc of one rival release have in common, so
 * that they agree with each other. The constructor looks up label and genre and makes a projection
 * for each region. AddMarket then adds the streaming columns of one song, and Disc builds the row
 * of the disc, both from those projections. Neither stores anything: the caller writes the values
 * to the database.
 */
namespace KEL;

/// <summary>What all songs and discs of one rival release share: label, radio, genre and how far each region lets it go.</summary>
internal sealed class RivalDraft
{
    private readonly Dictionary<string, RegionProjection> _projections = [];
    /// <summary>
    /// One factor per platform, in the order of Market.Platforms and shared by all songs of the
    /// draft; a roll of 87 gives 0.87.
    /// </summary>
    private readonly float[] _modifiers = Market.Platforms.Select(_ => Rand.Int(50, 126) / 100f).ToArray();

    public RivalDraft(Bands act, string format, int quality, float? reach = null)
    {
        Act = act;
        Format = format;
        Quality = quality;
        Label = GameManager.GameDataService.QueryFirstRecord<RecordLabels>("SELECT *, rowid FROM recordlabels WHERE Label = ?", act.company);
        // The draft goes on without a label: ApplyLabel is told so, HasRadio is false and the disc
        // gets RecordCompanyId 0.
        if (Label is null) Log.Info("Company does not exist: " + act.company);
        Genre = Releases.GetNPCReleaseGenreData(act.genre);
        // Without a given reach, a roll of 1 gives 1, a 2 gives 0.95 and anything else 0.85.
        reach ??= Rand.Int(1, 6) switch { 1 => 1f, 2 => 0.95f, _ => 0.85f };
        foreach (var region in Regions.Codes)
        {
            var projection = RegionProjection.Of(Regions.Name(region), format, Genre.PopIn(region) / 100f, Genre.StreamsIn(region) / 100f, reach.Value, quality / 100f, false);
            projection.ApplyLabel(Label, region, Label != null, false);
            _projections[region] = projection;
        }
    }

    public Bands Act { get; }
    public string Format { get; }
    /// <summary>
    /// A later change reaches the disc's Quality and reviews, but not the projections, which the
    /// constructor made from the first value.
    /// </summary>
    public int Quality { get; set; }
    public RecordLabels? Label { get; }
    public Genres Genre { get; }
    public bool IsSingle => Format == "Single";

    public RegionProjection In(string region) => _projections[region];

    /// <summary>Albums get no radio; a label brings a single to its own region or to the world.</summary>
    public bool HasRadio(string region) => IsSingle && Label != null && (Label.hasRadioW || Label.hasRadioL && Regions.Code(Label.Location) == region);

    /// <summary>The quality of a song or video by this act.</summary>
    public static int RollQuality(Bands act) => Rand.Int(Math.Max(act.talent - 10, 0), Math.Min(act.talent + 40, 100)) + 1;

    /// <summary>The columns that let a song stream.</summary>
    public void AddMarket(RowValues song, float quality)
    {
        foreach (var region in Regions.Codes)
        {
            song.Add("maxStreams" + region, In(region).Streams);
            song.Add("Pop" + region, Act.PopIn(region));
            song.Add("Review" + region, MathF.Round(PlayerActions.ProbablisticReviews(quality)));
            song.Add("Hype" + region, IsSingle ? 1 : Rand.Real(0.5f, 1));
            // One index reads both lists, so the projection's Platforms must keep the order of
            // Market.Platforms.
            for (var i = 0; i < Market.Platforms.Length; i++) song.Add(Market.Platforms[i].Ceiling(region), In(region).Platforms[i]);
        }
        for (var i = 0; i < Market.Platforms.Length; i++)
        {
            song.Add(Market.Platforms[i].Listed, 1);
            song.Add(Market.Platforms[i].Modifier, _modifiers[i]);
        }
    }

    /// <summary>The disc's row; its songs are linked by the caller.</summary>
    public RowValues Disc(string title, int week, int weekOfYear, int year, bool released)
    {
        var disc = new RowValues();
        disc.Add("Title", title);
        disc.Add("Genre", Genre.genre);
        disc.Add("Quality", Quality);
        disc.Add("Wks", 0);
        disc.Add("Artist", Act.name);
        disc.Add("DiscFormat", Format);
        disc.Add("Player", 0);
        disc.Add("Released", released);
        disc.Add("WkRelease", week);
        disc.Add("weekRelease", weekOfYear);
        disc.Add("yearRelease", year);
        disc.Add("extraSales", 0);
        disc.Add("isDeluxe", 0);
        disc.Add("hasDeluxe", 0);
        disc.Add("RecordCompanyId", Label?.Recid ?? 0);
        disc.Add("AlbumCoverId", Cover());
        // True only for worldwide radio; the columns per region also count a label that reaches
        // just its own region.
        disc.Add("top40Radio", IsSingle && Label is { hasRadioW: true });
        disc.Add("peakWeek", PeakWeek());
        foreach (var region in Regions.Codes)
        {
            disc.Add("max" + region, In(region).Sales);
            // Rolled anew, so a disc can peak in different weeks from region to region.
            disc.Add("Peak" + region, PeakWeek());
            disc.Add("Pop" + region, Act.PopIn(region));
            disc.Add("Top40Radio" + region, HasRadio(region));
            disc.Add("Review" + region, MathF.Round(PlayerActions.ProbablisticReviews(Quality)));
        }
        return disc;
    }

    private int PeakWeek() => Rand.Int(1, IsSingle ? 13 : 6);

    /// <summary>
    /// A cover fits when its name stands for the genre and any gender, for any genre and the act's
    /// gender, or for any of both; one of those is picked at random.
    /// </summary>
    private int Cover() => GameManager.GameDataService.ExecuteScalar<int>("""
        SELECT recId FROM albumcovers WHERE (name LIKE ? AND name LIKE '%AnyGender%') OR (name LIKE '%AnyGenre%' AND name LIKE ?)
            OR (name LIKE '%AnyGenre%' AND name LIKE '%AnyGender%') ORDER BY RANDOM() LIMIT 1
        """, $"%{Genre.genre}%", $"%{Act.gender}%");
}
