namespace KEL;

/// <summary>An act as a guest: how it gets on with the player, and its price.</summary>
public sealed class FeaturedArtistsModel : Bands
{
    private static readonly IReadOnlyDictionary<string, int> fees = new Dictionary<string, int>
    {
        ["USA"] = 500_000, ["EU"] = 400_000, ["CA"] = 300_000, ["UK"] = 250_000,
        ["Local"] = 100_000, ["AF"] = 200_000, ["JP"] = 200_000, ["SK"] = 200_000, ["OC"] = 200_000
    };

    private static readonly IReadOnlyDictionary<string, int> directorFees = new Dictionary<string, int>
    {
        ["USA"] = 25_000, ["EU"] = 20_000, ["CA"] = 15_000, ["UK"] = 12_500,
        ["Local"] = 5_000, ["AF"] = 10_000, ["JP"] = 10_000, ["SK"] = 10_000, ["OC"] = 10_000
    };

    private bool isDirector, isForStage, hasPrice;

    public float relationVal { get; set; }
    public int Price { get; private set => (field, hasPrice) = (value, true); }

    /// <summary>Acts of the player's own label ask for nothing.</summary>
    public bool hasRosterPerk => !isDirector && Attributes.recordLabel != "" && company == Attributes.recordLabel;

    /// <summary>On bad terms with the player.</summary>
    public bool Declines => relationVal < -10;

    public int Popularity => FeatureRequest.CalculateBandPopularity(this);
    public string CostText => hasPrice ? UIMaster.Dollars(Price) : "";
    public string Terms => !hasPrice ? "" : hasRosterPerk ? "Roster Perk" : relationVal >= 50 ? "Friendship Discount" : "";
    public string Relation => RivalActs.TermsOf(this, relationVal);
    public string RelationColor => UIMaster.RelationshipColor(relationVal);
    public string Figures => $"{(isDirector ? $"Directing {directing}" : isForStage ? $"Live {live}" : $"Talent {talent}")} • Fame {Popularity}";

    /// <param name="managerTraits">A manager with friends everywhere gets a better price.</param>
    /// <param name="stagePart">For an act before the player's shows, the part of the fee that its place on the bill is worth.</param>
    public void SetPrice(List<string> managerTraits, float? stagePart = null)
    {
        isForStage = stagePart is not null;
        var price = (int)fees.Sum(fee => PopularityIn(fee.Key) / 100 * fee.Value);
        if (stagePart is { } part)
            price = ManagerDiscount.Apply((int)(price * part), managerTraits);
        if (hasRosterPerk)
            price = 0;
        else if (relationVal >= 75)
            price = (int)(price * 0.5f);
        else if (relationVal >= 50)
            price = (int)(price * 0.75f);
        Price = managerTraits.Contains("Large Social Network") ? (int)(price * 0.8f) : price;
    }

    /// <summary>What its place on the bill is worth: the act that opens the evening costs less than a guest, those after it more.</summary>
    internal static float StagePart(int place) => place == 0 ? 0.5f : 1.5f;

    /// <summary>The same act, for the price of a place before the player's shows.</summary>
    internal FeaturedArtistsModel OnBill(int place)
    {
        var act = (FeaturedArtistsModel)MemberwiseClone();
        act.SetPrice(Attributes.GetManagerTraits(), StagePart(place));
        return act;
    }

    /// <summary>The same act under another name.</summary>
    internal FeaturedArtistsModel Named(string other)
    {
        var act = (FeaturedArtistsModel)MemberwiseClone();
        act.name = other;
        return act;
    }

    /// <summary>In thousands. Friends direct for less, labelmates don't.</summary>
    public void SetPriceAsDirector()
    {
        isDirector = true;
        var price = (int)directorFees.Sum(fee => PopularityIn(fee.Key) / 100 * fee.Value);
        if (relationVal >= 75)
            price = (int)(price * 0.5f);
        else if (relationVal >= 50)
            price = (int)(price * 0.75f);
        Price = (int)MathF.Round(price / 1000f) * 1000;
    }
}
