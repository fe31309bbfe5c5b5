/*
 * Turns a rival's genre name into a genres row in three steps: known aliases are mapped to
 * catalogue names, the catalogue is searched without regard to case or hyphens, and Pop steps in
 * when that finds nothing.
 */
namespace KEL;

public static partial class Releases
{
    /// <summary>The catalogue's row for a rival's genre, which may go by an older name; never none.</summary>
    public static Genres GetNPCReleaseGenreData(string? requestedGenre)
    {
        var asked = string.IsNullOrWhiteSpace(requestedGenre) ? "Pop" : requestedGenre.Trim();
        // Only the lookup key is lowered and loses its hyphens: "Synth-Pop" becomes "synth pop"
        // and gives Electronic, while an unlisted name keeps its own spelling.
        var name = asked.Replace('-', ' ').ToLowerInvariant() switch
        {
            "gospel/r&b" => "Gospel",
            "synth pop" => "Electronic",
            "punk" => "Punk Rock",
            "hip hop" => "Rap",
            "alternative" => "Alternative Rock",
            "electronic pop" => "Dance Pop",
            "indie" => "Indie Rock",
            "country pop" => "Pop Country",
            _ => asked
        };
        // An exact spelling, case aside, sorts ahead of a match that differs in hyphens.
        var row = Catalogue.QueryFirstRecord<Genres>("""
            SELECT * FROM genres WHERE genre = ? COLLATE NOCASE OR lower(replace(genre, '-', ' ')) = lower(replace(?, '-', ' '))
            ORDER BY CASE WHEN genre = ? COLLATE NOCASE THEN 0 ELSE 1 END LIMIT 1
            """, name, name, name);
        if (row != null)
        {
            if (row.genre != name)
                Log.Warn($"[AddAIRelease] Normalized NPC genre '{name}' to '{row.genre}'.");
            return row;
        }
        Log.Error($"[AddAIRelease] Genre '{name}' was not found. Using neutral Pop projections so Friday processing can continue.");
        // If even Pop has no row, the one built here with 50 everywhere keeps the result from
        // being null.
        return Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = 'Pop' COLLATE NOCASE LIMIT 1") ?? new Genres
        {
            genre = "Pop",
            LocalPop = 50, USAPop = 50, UKPop = 50, EUPop = 50, CAPop = 50, OCPop = 50, SKPop = 50, JPPop = 50, AFPop = 50,
            LocalStream = 50, USAStream = 50, UKStream = 50, EUStream = 50, CAStream = 50, OCStream = 50, SKStream = 50, JPStream = 50, AFStream = 50
        };
    }
}
