namespace KEL;

/// <summary>What critics made of the player's releases, and the count of turns.</summary>
public static partial class Releases
{
    /// <summary>The mean of the reviews above 0, without fraction; NULL when there is none.</summary>
    internal static readonly string ReviewScore = $"""
        CAST({Market.Sum(r => $"MAX(COALESCE(Review{r}, 0), 0)")} / NULLIF({Market.Sum(r => $"(COALESCE(Review{r}, 0) > 0)")}, 0) AS INTEGER)
        """;

    public static int GetDiscScore(int DiscID)
    {
        var score = Db.ExecuteScalar<int>($"SELECT {ReviewScore} FROM Discs WHERE Player = true AND DiscID = ?", DiscID);
        Log.Info("DiscID" + DiscID);
        Log.Info("Disc Score: " + score);
        return score;
    }

    public static int GetReleaseScore() => Db.ExecuteScalar<int>(
        $"SELECT CAST(AVG({ReviewScore}) AS INTEGER) FROM Discs WHERE Player = true AND Released = true");

    /// <summary>Counts a turn, not a week.</summary>
    public static void AddWeek() => Db.Execute("UPDATE GlobalDesk SET weekTotal = weekTotal + 1");
}
