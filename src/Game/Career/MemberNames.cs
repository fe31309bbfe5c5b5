namespace KEL;

/// <summary>Names of new band members. The band's rows are found by them, so none comes twice.</summary>
internal static class MemberNames
{
    private const int MostDraws = 100;

    /// <param name="lastName">The family's, where all members are of one.</param>
    public static (string First, string Last) Draw(string gender, string? lastName = null)
    {
        var (first, last) = ("", "");
        for (var draw = 0; draw < MostDraws && (draw == 0 || IsTaken($"{first} {last}")); draw++)
        {
            first = Pick("firstnames", "gender = ?", gender);
            last = lastName ?? Pick("lastnames", "1");
        }
        return (first, last);
    }

    /// <param name="taken">Names that nobody else may bear; the new one joins them.</param>
    public static (string First, string Last) Draw(string gender, ISet<string> taken)
    {
        var name = Draw(gender);
        for (var draw = 1; !taken.Add($"{name.First} {name.Last}") && draw < MostDraws; draw++)
            name = Draw(gender);
        return name;
    }

    private static bool IsTaken(string name) =>
        Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM bandmembers WHERE name = ?)", name) == 1;

    private static string Pick(string table, string condition, params object[] values) =>
        Catalogue.ExecuteScalar<string>($"SELECT name FROM {table} WHERE origin = 'American' AND {condition} ORDER BY RANDOM() LIMIT 1", values) ?? "";
}
