namespace KEL;

/// <summary>Wherever the career knows an act by its name.</summary>
public static class ActNames
{
    private static readonly List<(string Table, string[] Columns)> places = [];
    private static readonly List<(string Table, string Column)> lists = [];
    private static readonly List<Action<string, string>> others = [];

    /// <summary>Columns of the career's database that hold an act's name; from <see cref="Feature.Join"/>.</summary>
    public static void AddPlaces(string table, params string[] columns) => places.Add((table, columns));

    /// <summary>A column that holds several names, each between commas.</summary>
    public static void AddList(string table, string column) => lists.Add((table, column));

    /// <summary>Whatever else is kept under an act's name, and has to follow from the old one to the new one.</summary>
    public static void OnChange(Action<string, string> change) => others.Add(change);

    /// <summary>All that bears an act's name takes the new one.</summary>
    internal static void Change(string from, string to) => Db.InTransaction(() =>
    {
        // By the first name others still know its face.
        Db.Execute("UPDATE bands SET originalname = name WHERE name = ? AND COALESCE(originalname, '') = ''", from);
        foreach (var (table, columns) in places)
        {
            foreach (var column in columns)
                Db.Execute($"UPDATE {table} SET {column} = ? WHERE {column} = ?", to, from);
        }

        foreach (var (table, column) in lists)
            Db.Execute($"UPDATE {table} SET {column} = REPLACE({column}, ?1, ?2) WHERE instr({column}, ?1) > 0", $",{from},", $",{to},");
        foreach (var change in others)
            change(from, to);
    });
}
