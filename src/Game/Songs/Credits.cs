namespace KEL;

/// <summary>Who stands on a song: the player under the act's name, anybody else under their own.</summary>
public static class Credits
{
    public const string You = "You";

    /// <param name="member">A band member's name, or anybody's who worked on the song.</param>
    public static string Of(string member) =>
        Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM bandmembers WHERE name = ? AND player = true)", member) == 1 ? GameManager.bandName : member;

    /// <summary>As the player reads a credit.</summary>
    public static string Read(string? credit, string without) => string.IsNullOrWhiteSpace(credit) ? without : credit == GameManager.bandName ? You : credit;
}
