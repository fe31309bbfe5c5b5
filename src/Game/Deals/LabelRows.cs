namespace KEL;

/// <summary>
/// A record label has two rows: the catalogue's says what it is, the career's what it is like and how it gets on with the player.
/// The id that travels is always the catalogue's. Which labels there are is asked here only.
/// </summary>
public static class LabelRows
{
    private static readonly string[] regionsBySize = ["USA", "CA", "Local", "UK", "EU", "AF", "JP", "SK", "OC"];

    private static readonly string largestRegion = $"CASE {string.Join(" ", regionsBySize.Select(region => $"WHEN hasSales{region} THEN '{region}'"))} END";

    /// <summary>All of the catalogue, by name.</summary>
    public static List<RecordLabels> All() => Catalogue.Query<RecordLabels>("SELECT * FROM recordlabels WHERE Label IS NOT NULL ORDER BY Label");

    public static RecordLabels? InCatalogue(int companyID) => Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Recid = ?", companyID);
    public static RecordLabels? InCatalogue(string label) => Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Label = ?", label);
    public static RecordLabels? InCareer(int companyID) => Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE RecordCompanyId = ?", companyID);

    /// <summary>One by lot of those that put out a genre, or take any.</summary>
    public static RecordLabels? Draw(string genre) => Catalogue.QueryFirstRecord<RecordLabels>("""
        SELECT * FROM recordlabels WHERE EXISTS (SELECT 1 FROM genres WHERE genre = ?1)
            AND (AnyStyle = 1 OR Recid IN (SELECT labelid FROM labelstogenres JOIN genres USING (genreid) WHERE genre = ?1))
        ORDER BY RANDOM() LIMIT 1
        """, genre);

    /// <summary>The largest region where a label sells records; none for one that sells nowhere.</summary>
    public static string? LargestRegionOf(int companyID) =>
        Catalogue.ExecuteScalar<string>($"SELECT {largestRegion} FROM recordlabels WHERE Recid = ?", companyID);

    /// <summary>The genre that a label is known for; "" for one that takes any.</summary>
    public static string GenreOf(string label) => Catalogue.ExecuteScalar<string>("""
        SELECT genre FROM recordlabels JOIN labelstogenres ON labelid = recordlabels.Recid JOIN genres USING (genreid) WHERE Label = ? AND COALESCE(AnyStyle, 0) = 0
        ORDER BY labelstogenres.recid LIMIT 1
        """, label) ?? "";
}
