namespace KEL;

/// <summary>Draws the stars that buyers give a release: they hear what critics hear, and are a little kinder. What was drawn stays as it is.</summary>
public sealed class RatingGenerator(int discID)
{
    private const int Taste = 30, Kindness = 10, PointsOfAStar = 20, Unreviewed = 60;

    private readonly Random random = new(Rand.Int(0, int.MaxValue));
    private readonly int score = Db.ExecuteScalar<int?>($"SELECT {Releases.ReviewScore} FROM AllDiscs WHERE DiscID = ?", discID) ?? Unreviewed;

    public Ratings? GenerateSmartRatings(int totalRatings)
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
    public int GetWeightedRating() => Math.Clamp((int)MathF.Round((score + Kindness + random.Next(-Taste, Taste + 1)) / (float)PointsOfAStar), 1, 5);
}
