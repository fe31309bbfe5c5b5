namespace KEL;

/// <summary>How much a record label wants the player, from 0 to 100. A label that knows the player goes by that alone.</summary>
public static class InterestManager
{
    private const float MostInterest = 100;
    private const float GenreBonus = 5;
    private const float EasyMinimum = 20;

    /// <summary>The player as labels see them.</summary>
    public static Act Player => new()
    {
        Name = GameManager.bandName, Talent = Attributes.talent,
        LocalPop = Attributes.LocalPop, USAPop = Attributes.UsaPop, UKPop = Attributes.UkPop, EUPop = Attributes.EuPop, CAPop = Attributes.CAPop,
        OCPop = Attributes.OCPop, JPPop = Attributes.JPPop, SKPop = Attributes.SKPop, AFPop = Attributes.AFPop
    };

    /// <param name="label">The catalogue's row.</param>
    public static float CalculateTotalInterest(RecordLabels label, Act act)
    {
        var known = LabelRows.InCareer(label.Recid);
        if (known is { hasRelationship: true })
            return known.Relationship;

        var interest = InitializeCalculatorsForLabel(known).Sum(calculator => calculator.CalculateInterest(label, act));
        if (!label.AnyStyle)
            interest = CheckLabelGenreMatch(label, Attributes.genre) ? interest + GenreBonus : Math.Min(interest, 0);
        return Math.Min(interest, MostInterest);
    }

    /// <summary>The interest from which on a label makes an offer. One that keeps its hands off is easily won.</summary>
    public static float MinimumOf(RecordLabels label, RecordLabels inCareer) => inCareer.Management == "Hands Off" ? EasyMinimum : label.MinInterest;

    /// <summary>The popularity in its own region from which on a label would sign the player, all else as it is; 0 where that isn't what it takes.</summary>
    internal static int FameNeeded(RecordLabels label, RecordLabels inCareer, float interest)
    {
        if (label.Size is not ("Regional" or "National"))
            return 0;
        var fame = InitializeCalculatorsForLabel(inCareer).OfType<PopularityInterestCalculator>().Single();
        var known = getLocationBasedPopularityForArtist(label);
        var others = interest - fame.InterestAt(known, label);
        return Enumerable.Range(1, 100).FirstOrDefault(more => more > known && others + fame.InterestAt(more, label) >= MinimumOf(label, inCareer));
    }

    /// <summary>What counts for a label, by its taste.</summary>
    public static List<BaseInterestCalculator> InitializeCalculatorsForLabel(RecordLabels? inCareer)
    {
        var (popularity, certifications, tours, collaborations) = inCareer?.Artistic switch
        {
            "Commercial" => (70f, 15f, 7.5f, 7.5f),
            "Indie" => (50f, 10f, 20f, 20f),
            _ => (0f, 0f, 0f, 0f)
        };
        if (popularity == 0)
            Log.Info("Error: Artistic trait not found");
        return
        [
            new PopularityInterestCalculator(popularity), new CertificationsInterestCalculator(certifications),
            new TourInterestCalculator(tours), new CollaborationInterestCalculator(collaborations)
        ];
    }

    /// <summary>The label puts out records of this genre.</summary>
    public static bool CheckLabelGenreMatch(RecordLabels label, string genre) => Catalogue.ExecuteScalar<int>("""
        SELECT EXISTS (SELECT 1 FROM labelstogenres JOIN genres USING (genreid) WHERE labelid = ? AND genre = ?)
        """, label.Recid, genre) == 1;

    /// <summary>The player's popularity where the label is at home.</summary>
    public static float getLocationBasedPopularityForArtist(RecordLabels label)
    {
        if (Regions.Code(label.Location) is { } region)
            return Attributes.PopularityIn(region);
        Log.Info("Error: Location not found");
        return 0;
    }

    /// <summary>The player's mean popularity in the eight other regions.</summary>
    public static float getWorldBasedPopularityForArtist(RecordLabels label) =>
        (Attributes.GetTotalSumPopularity() - getLocationBasedPopularityForArtist(label)) * 0.125f;
}
