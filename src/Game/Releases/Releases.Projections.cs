/*
 * Computes the ceilings of a release in one region. GetProjectedSales reads the region's row from
 * the catalogue, draws one MarketOutcome at random and multiplies the matching ceilings by
 * economy, quality, genre, reach and format. That single draw serves sales, streams and platforms
 * alike, so they do well or badly together. ApplyLabelInfluenceMultiplier is a separate later step
 * that scales finished ceilings by the label's influence.
 */
namespace KEL;

/// <summary>What the market of a region could take of a release, decided once when it is made.</summary>
public static partial class Releases
{
    /// <summary>
    /// Picks the column of ceilings in the region's row, and for platforms a fifth, the whole or
    /// double of the audience.
    /// </summary>
    private enum Outcome { Bomb, Normal, Rare }

    /// <summary>How a market receives a release: the size of its ceilings, and the factor on sales and on platform ceilings.</summary>
    private readonly record struct MarketOutcome(Outcome Size, float Factor, float PlatformFactor)
    {
        /// <summary>
        /// For the usual case in which platforms get the same factor as sales.
        /// </summary>
        public MarketOutcome(Outcome size, float factor) : this(size, factor, factor) { }
    }

    /// <summary>
    /// Rows are drawn with equal chance, so their number sets the odds: 5 of 11 are bombs, and none
    /// is rare.
    /// </summary>
    private static readonly MarketOutcome[] slumpOutcomes =
    [
        new(Outcome.Bomb, 0.5f), new(Outcome.Bomb, 0.7f), new(Outcome.Bomb, 0.9f), new(Outcome.Bomb, 0.8f), new(Outcome.Bomb, 0.5f),
        new(Outcome.Normal, 0.5f), new(Outcome.Normal, 0.55f), new(Outcome.Normal, 0.6f),
        new(Outcome.Normal, 0.65f), new(Outcome.Normal, 0.7f), new(Outcome.Normal, 0.75f),
    ];

    /// <summary>
    /// There are 33 rows: 3 bombs, 28 normal and 2 rare. A repeated row raises its chance; the
    /// factor 1 stands four times among the normal ones. Adding a row shifts the odds of the
    /// others.
    /// </summary>
    private static readonly MarketOutcome[] outcomes =
    [
        new(Outcome.Bomb, 0.5f), new(Outcome.Bomb, 0.7f), new(Outcome.Bomb, 0.9f, 0.8f), new(Outcome.Rare, 0.8f),
        .. new[]
        {
            0.5f, 0.55f, 0.6f, 0.65f, 0.7f, 0.75f, 0.8f, 0.85f, 0.9f, 0.96f, 1, 1, 1, 1,
            0.58f, 0.6f, 0.62f, 0.64f, 0.66f, 0.68f, 0.7f, 0.72f, 0.74f, 0.76f, 0.78f, 0.8f, 0.82f, 0.84f,
        }.Select(factor => new MarketOutcome(Outcome.Normal, factor)),
        new(Outcome.Rare, 1),
    ];

    public static void GetProjectedSales(out int tMaxSales, out int tMaxstreams, out int tMaxRuveverivStreams,
        out int tMaxRuveverivFreeStreams, out int tMaxZizivEziveStreams, out int tMaxDozuradIvudoStreams, out int tMaxRevOdariStreams,
        out int tMaxZorezOruziStreams, float genrePop, float genreStream, float labelPromo, float recordQuality,
        out int tMaxRudidoStreams, out int tMaxPandoraStreams, out int tMaxDudoStreams, string tLocation, string discFormat, bool player)
    {
        // All out parameters need a value before the early return, so an unknown location yields
        // zeros. tMaxRuveverivFreeStreams gets no other value further down; free subscribers are
        // counted in tMaxRuveverivStreams.
        tMaxSales = tMaxstreams = tMaxRuveverivStreams = tMaxRuveverivFreeStreams = tMaxZizivEziveStreams = tMaxDozuradIvudoStreams = 0;
        tMaxRevOdariStreams = tMaxZorezOruziStreams = tMaxRudidoStreams = tMaxPandoraStreams = tMaxDudoStreams = 0;

        if (Catalogue.QueryFirstRecord<Locations>("SELECT * FROM locations Where location = ?", tLocation) is not { } place)
            return;

        var isSingle = discFormat is "Single" or "Single from Album" or "Single from EP";
        // Singles and albums split differently between sales and streams; every format that isn't
        // a single uses the album's shares.
        var (pure, streamShare) = isSingle ? (place.singlePure, place.singleStreams) : (place.albumPure, place.albumStreams);

        var outcome = RollOutcome(player);
        // A rare single gets the full stream share in place of the region's; its sales share
        // stays.
        if (outcome.Size == Outcome.Rare && isSingle)
            streamShare = 1;
        var (salesCeiling, streamCeiling) = outcome.Size switch
        {
            Outcome.Bomb => (place.bombSales, place.bombStreams),
            Outcome.Rare => (place.rareSales, place.rareStreams),
            _ => (place.normalSales, place.normalStreams),
        };

        // The plain mean of genre and reach: 0.8 and 0.4 give 0.6. Strong promotion can thus make
        // up for a weak genre, and neither alone brings the result to 0.
        var genre = (genrePop + labelPromo) * 0.5f;
        var genreStreams = (genreStream + labelPromo) * 0.5f;
        // An unknown format weighs 0, which makes all ceilings 0. The single case comes first
        // because it covers three names.
        var format = discFormat switch
        {
            _ when isSingle => place.single,
            "Album" or "Deluxe Album" => place.album,
            "EP" => place.ep,
            "Live" => place.live,
            "Greatest Hits" => place.hits,
            "Compilation" => place.compilation,
            _ => 0,
        };

        // All factors multiply, so a single 0 among them leaves no sales.
        tMaxSales = Whole(pure * (salesCeiling * outcome.Factor * place.economy * recordQuality * genre * format));
        // Without a label's distribution a record sells half.
        if (player && Attributes.recordLabel == "")
            tMaxSales /= 2;
        // Uses genreStreams where sales use genre, and isn't halved for a player without a label.
        tMaxstreams = Whole(streamShare * (streamCeiling * outcome.Factor * place.economy * recordQuality * format * genreStreams));

        // One platform's ceiling, from its own audience and not as a part of tMaxstreams. With 80
        // subscribers and 1,000,000 each the audience is 80 million: 16 million for a bomb, 160
        // million when rare. The product must fit an int, which at 1,000,000 each allows 2,147
        // subscribers, or 1,073 when it is doubled.
        int Platform(int subscribers, int perSubscriber)
        {
            var audience = subscribers * perSubscriber;
            var size = outcome.Size switch { Outcome.Bomb => audience / 5, Outcome.Rare => audience * 2, _ => audience };
            return Whole(streamShare * (place.economy * (size * outcome.PlatformFactor) * recordQuality * format * genreStreams));
        }

        tMaxRuveverivStreams = Platform(place.RuveverivFreeSubscribers + place.RuveverivPremiumSubscribers, 1_000_000);
        // The Ziziv Ezive ceiling comes from the Ravar column.
        tMaxZizivEziveStreams = Platform(place.RavarPremiumSubscribers, 1_000_000);
        tMaxDozuradIvudoStreams = Platform(place.DozuradIvudoFreeSubscribers + place.DozuradIvudoPremiumSubscribers, 1_000_000);
        tMaxRevOdariStreams = Platform(place.RevOdariFreeSubscribers + place.RevOdariPremiumSubscribers, 1_000_000);
        tMaxZorezOruziStreams = Platform(place.ZorezOruziFreeSubscribers + place.ZorezOruziPremiumSubscribers, 100_000);
        tMaxRudidoStreams = Platform(place.RudidoSubscribers, 25_000);
        tMaxPandoraStreams = Platform(place.PandoraFreeSubscribers + place.PandoraPremiumSubscribers, 100_000);
        tMaxDudoStreams = Platform(place.DudoSubscribers, 500_000);
    }

    public static void ApplyLabelInfluenceMultiplier(RecordLabels? labelData, string regionName, ref int maxSales, ref int maxStreams,
        ref int maxRuveveriv, ref int maxRuveverivFree, ref int maxZizivEzive, ref int maxDozuradIvudo, ref int maxRevOdari,
        ref int maxZorezOruzi, ref int maxRudido, ref int maxPandora, ref int maxDudo, bool minimumOne, bool isPlayerOwnedLabel)
    {
        var multiplier = GetLabelInfluenceMultiplier(labelData, regionName, isPlayerOwnedLabel);
        // Here a label can help but not harm: 0.8 becomes 1 and changes nothing, while 1.3 stays.
        if (minimumOne)
            multiplier = Math.Max(multiplier, 1);
        // Floats are compared with a tolerance that grows with the multiplier. One that is
        // practically 1 leaves the ceilings untouched.
        if (Math.Abs(1 - multiplier) < 1e-6f * Math.Max(Math.Abs(multiplier), 1))
            return;

        maxSales = ScaleProjection(maxSales, multiplier);
        maxStreams = ScaleProjection(maxStreams, multiplier);
        maxRuveveriv = ScaleProjection(maxRuveveriv, multiplier);
        maxRuveverivFree = ScaleProjection(maxRuveverivFree, multiplier);
        maxZizivEzive = ScaleProjection(maxZizivEzive, multiplier);
        maxDozuradIvudo = ScaleProjection(maxDozuradIvudo, multiplier);
        maxRevOdari = ScaleProjection(maxRevOdari, multiplier);
        maxZorezOruzi = ScaleProjection(maxZorezOruzi, multiplier);
        maxRudido = ScaleProjection(maxRudido, multiplier);
        maxPandora = ScaleProjection(maxPandora, multiplier);
        maxDudo = ScaleProjection(maxDudo, multiplier);
    }

    /// <summary>A career in a slump can't hope for more than an ordinary success.</summary>
    private static MarketOutcome RollOutcome(bool player) =>
        player && CareerTrendManager.currentTrendName is "Flop Era" or "Career Slump"
            ? slumpOutcomes[Rand.Int(0, slumpOutcomes.Length)]
            : outcomes[Rand.Int(0, outcomes.Length)];

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    private static int Whole(float value) => (int)Math.Round((double)value);
}
