namespace KEL;

/// <summary>Draws the stars that buyers give a release. They stay as they are.</summary>
public sealed class RatingGenerator
{
    private readonly Random random = new(Rand.Int(0, int.MaxValue));

    public Ratings? GenerateSmartRatings(int discID, int totalRatings)
    {
        var counts = new int[6];
        for (var i = 0; i < totalRatings; i++)
            counts[GetWeightedRating()]++;
        Db.Execute("INSERT INTO Ratings (DiscID, FiveStarCount, FourStarCount, ThreeStarCount, TwoStarCount, OneStarCount) VALUES (?, ?, ?, ?, ?, ?)",
            discID, counts[5], counts[4], counts[3], counts[2], counts[1]);
        Log.Info($"Generated Ratings for DiscID {discID}: 5 Stars: {counts[5]}, 4 Stars: {counts[4]}, 3 Stars: {counts[3]}, 2 Stars: {counts[2]}, 1 Star: {counts[1]}");
        return VorirOvavoUI.CheckRatings(discID);
    }

    /// <summary>1 to 5 stars.</summary>
    public int GetWeightedRating() => random.Next(1, 101) switch { <= 50 => 5, <= 80 => 4, <= 90 => 3, <= 95 => 2, _ => 1 };
}
