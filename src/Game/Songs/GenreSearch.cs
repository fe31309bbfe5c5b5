using System.Text.Json;

namespace KEL;

/// <summary>What players mean who search for a genre.</summary>
internal static class GenreSearch
{
    /// <summary>As JSON, for a query. No other act says that it plays hip hop: whoever looks for that finds rap, trap and their kin.</summary>
    public static string GenresFor(string text)
    {
        var genres = Catalogue.Query<GenresToStyles>(
            "SELECT Style, Genre FROM genrestostyles WHERE REPLACE(Style, '-', ' ') = REPLACE(?, '-', ' ') COLLATE NOCASE", text.Trim());
        var style = genres.Select(row => row.Style).FirstOrDefault();
        var isPlayed = Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM bands WHERE genre = ?)", style);
        return JsonSerializer.Serialize(genres.Select(row => isPlayed ? row.Style : row.Genre));
    }
}
