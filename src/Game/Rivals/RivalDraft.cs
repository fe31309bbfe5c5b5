namespace KEL;

/// <summary>What all songs and discs of one rival release share: label, radio, genre and how far each region lets it go.</summary>
internal sealed class RivalDraft
{
    private const int KnownReputation = 79;

    private readonly Dictionary<string, RegionProjection> projections = [];
    private readonly Dictionary<string, float> reviews = [];
    private readonly string[] radio = [];
    private readonly float[] modifiers = Market.Platforms.Select(_ => Rand.Int(50, 126) / 100f).ToArray();
    private readonly bool isPromoted;

    /// <param name="isPlanned">A release that was agreed on goes as far as the act's label is known; the weekly ones need luck.</param>
    /// <param name="promotion">What is done for the release decides its reach, whoever the label is.</param>
    public RivalDraft(Bands act, string format, float quality, bool isPlanned = false, float? promotion = null)
    {
        isPromoted = promotion != null;
        Act = act;
        Format = format;
        Quality = quality;
        var own = isPlanned ? Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Name = ? AND isPlayerOwned = 1 LIMIT 1", act.company) : null;
        Label = own ?? LabelRows.InCatalogue(act.company);
        if (Label is null)
            Log.Info("Company does not exist: " + act.company);
        else if (IsSingle)
            radio = isPlanned ? RadioByReputation(Label) : RadioOf(Label);
        Genre = Releases.GetNPCReleaseGenreData(act.genre);
        var reach = promotion ?? (isPlanned ? ReputationOf(Label, own != null) / 100 : Rand.Int(1, 6) switch { 1 => 1f, 2 => 0.95f, _ => 0.85f });
        foreach (var region in Regions.Codes)
        {
            var projection = RegionProjection.Of(Regions.Name(region), format,
                Genre.PopIn(region) / 100f, Genre.StreamsIn(region) / 100f, reach, quality / 100f, false);
            if (!isPromoted)
                projection.ApplyLabel(Label, region, Label != null && own is null, own != null);
            projections[region] = projection;
        }
        DrawReviews(quality);
    }

    public Bands Act { get; }
    public string Format { get; }
    public float Quality { get; set; }
    public RecordLabels? Label { get; }
    public Genres Genre { get; }
    public bool IsSingle => Format == "Single";

    public RegionProjection In(string region) => projections[region];

    /// <summary>The quality of a song or video by this act.</summary>
    public static int RollQuality(Bands act) => Rand.Int(Math.Max(act.talent - 10, 0), Math.Min(act.talent + 40, 100)) + 1;

    /// <summary>What the press of each region says, of the disc and of the song written next.</summary>
    public void DrawReviews(float quality)
    {
        foreach (var region in Regions.Codes)
            reviews[region] = MathF.Round(PlayerActions.ProbablisticReviews(quality));
    }

    /// <summary>The press of the world has one opinion, of the disc written next.</summary>
    public void AgreeOnReviews(float quality)
    {
        foreach (var region in Regions.Codes)
            reviews[region] = quality;
    }

    /// <summary>The columns that let a song stream. Dudo plays singles, and whatever is promoted.</summary>
    public void AddMarket(RowValues song)
    {
        var platforms = Market.Platforms.Where(platform => IsSingle || isPromoted || platform.Name != "Dudo").ToList();
        foreach (var region in Regions.Codes)
        {
            song.Add("maxStreams" + region, In(region).Streams);
            song.Add("Pop" + region, Act.PopIn(region));
            song.Add("Review" + region, reviews[region]);
            song.Add("Hype" + region, IsSingle || isPromoted ? 1 : Rand.Real(0.5f, 1));
            for (var i = 0; i < platforms.Count; i++)
                song.Add(platforms[i].Ceiling(region), In(region).Platforms[i]);
        }
        foreach (var platform in platforms)
            song.Add(platform.Listed, 1);
        for (var i = 0; i < modifiers.Length; i++)
            song.Add(Market.Platforms[i].Modifier, modifiers[i]);
    }

    /// <summary>The disc's row; its songs are linked by the caller.</summary>
    public RowValues Disc(string title, int week, int weekOfYear, int year, bool released)
    {
        var disc = new RowValues();
        disc.Add("Title", title);
        disc.Add("Genre", Genre.genre);
        disc.Add("Quality", (int)Quality);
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
        disc.Add("AlbumCoverId", CoverFor(Genre.genre, Act.gender));
        // What is promoted counts as a radio single from its first region on.
        disc.Add("top40Radio", radio.Length >= (isPromoted ? 1 : Regions.Codes.Count));
        disc.Add("peakWeek", RollPeakWeek(Format));
        foreach (var region in Regions.Codes)
        {
            disc.Add("max" + region, In(region).Sales);
            disc.Add("Peak" + region, RollPeakWeek(Format));
            disc.Add("Pop" + region, Act.PopIn(region));
            disc.Add("Top40Radio" + region, radio.Contains(region));
            disc.Add("Review" + region, reviews[region]);
        }
        return disc;
    }

    /// <summary>A label brings a single to its own region or to the world.</summary>
    private static string[] RadioOf(RecordLabels label)
    {
        if (label.hasRadioW)
            return [.. Regions.Codes];
        if (Regions.Code(label.Location) is { } home)
            return label.hasRadioL ? [home] : [];
        Log.Info("Unexpected location: " + label.Location);
        return [];
    }

    private static string[] RadioByReputation(RecordLabels label) =>
        label.Reputation <= KnownReputation || Attributes.ageism > 0 && Rand.Real(0, 100) <= Attributes.ageism ? [] : [.. Regions.Codes];

    /// <summary>However well the own label is known, its level limits what it can do for an act.</summary>
    private static float BestOwnPromotion => LabelsLevelManager.instance.LevelValue switch { >= 10 => 85, >= 8 => 80, >= 6 => 75, _ => 70 };

    private static float ReputationOf(RecordLabels? label, bool isOwnLabel) => label switch
    {
        null => 70,
        _ when isOwnLabel => Math.Clamp(MathF.Round(PlayerLabelManager.Instance.GetReputation()), 50, BestOwnPromotion),
        _ => label.Reputation
    };

    /// <summary>The week in which a record sells best.</summary>
    public static int RollPeakWeek(string format) => Rand.Int(1, format == "Single" ? 13 : 6);

    /// <summary>A cover of the catalogue that goes with an act's music.</summary>
    public static int CoverFor(string genre, string? gender) => Catalogue.ExecuteScalar<int>("""
        SELECT recId FROM albumcovers WHERE (name LIKE ? AND name LIKE '%AnyGender%') OR (name LIKE '%AnyGenre%' AND name LIKE ?)
            OR (name LIKE '%AnyGenre%' AND name LIKE '%AnyGender%') ORDER BY RANDOM() LIMIT 1
        """, $"%{genre}%", $"%{gender}%");
}
