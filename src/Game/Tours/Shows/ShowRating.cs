namespace KEL;

/// <summary>How well the show of a booked tour is liked, from 0 to 100, and what it lacks most.</summary>
internal static class ShowRating
{
    private const float SongsPart = 0.7f, SupportPart = 0.4f;

    /// <summary>Whoever sees a worse show likes the player less for it.</summary>
    public const float Least = 25;

    public static float Of(Tours tour, float popularity) => (float)Math.Clamp(PartsOf(tour, popularity).Sum(part => part.Weight * part.Value), 0, 100);

    /// <summary>What would have helped most, to begin a sentence with.</summary>
    public static string Missing(Tours tour, float popularity) => PartsOf(tour, popularity).MaxBy(part => part.Weight * (100 - part.Value)).Better;

    private static List<(double Weight, float Value, string Better)> PartsOf(Tours tour, float popularity)
    {
        var isPlanned = tour.RecId == 0;
        if (!isPlanned && !PlayerActions.IsSetlistQualtiySet)
            PlayerActions.currentSetlistQuality = LiveBand.SetlistQuality(tour.SetlistId);
        var support = tour.OpenerId2 == 0 ? 0 : SupportPart;
        var production = (1 - support) * ShowMoney.ProductionWeight(popularity);
        var byBand = 1 - production - support;
        return
        [
            (production, ShowMoney.ProductionQuality(tour.ProductionLevel), "A bigger production"),
            (byBand * SongsPart, isPlanned ? LiveBand.SetlistQuality(tour.SetlistId) : PlayerActions.currentSetlistQuality, "A setlist of better songs"),
            (byBand * (1 - SongsPart), LiveBand.Playing() + LiveBand.Gear / (1 - SongsPart), "More practice and rest"),
            .. support == 0 ? [] : ((double, float, string)[])[(support, PlayerActions.getSupportingActsRating(tour), "Better supporting acts")]
        ];
    }
}
