namespace KEL;

/// <summary>
/// A record label has two rows: the catalogue's says what it is, the career's what it is like and how it gets on with the player.
/// The id that travels is always the catalogue's.
/// </summary>
public static class LabelRows
{
    public static RecordLabels? InCatalogue(int companyID) => Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Recid = ?", companyID);
    public static RecordLabels? InCatalogue(string label) => Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Label = ?", label);
    public static RecordLabels? InCareer(int companyID) => Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE RecordCompanyId = ?", companyID);

    /// <summary>The genre that a label is known for; "" for one that takes any.</summary>
    public static string GenreOf(string label) => Catalogue.ExecuteScalar<string>("""
        SELECT genre FROM recordlabels JOIN labelstogenres ON labelid = recordlabels.Recid JOIN genres USING (genreid) WHERE Label = ? AND COALESCE(AnyStyle, 0) = 0
        ORDER BY labelstogenres.recid LIMIT 1
        """, label) ?? "";
}
