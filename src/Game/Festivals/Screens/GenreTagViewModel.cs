/*
 * Builds the coloured genre tags of a festival and marks those that the player shares. Known
 * genres have a fixed colour, others get one computed from their letters.
 */
namespace KEL;

/// <summary>A genre that a festival likes, in its colour.</summary>
/// <param name="IsPlayers">The player has it, or has learned it.</param>
public sealed record GenreTagViewModel(string Label, string Color, bool IsPlayers = false)
{
    private const string AnyGenre = "ANY GENRE";

    private static readonly string[] palette = ["#22c55e", "#06b6d4", "#3b82f6", "#a855f7", "#ec4899", "#ef4444", "#f59e0b", "#84cc16", "#14b8a6", "#f97316"];

    public static IReadOnlyList<GenreTagViewModel> Of(Festival festival)
    {
        var own = FestivalManager.GetPlayerGenres();
        var tags = festival.GetPreferredGenresList().Select(genre => new GenreTagViewModel(genre, MapGenreToColor(genre), own.Contains(genre))).ToList();
        // A festival that names no genres is shown as open to any, and that tag goes first.
        if (festival.AllowsAnyGenre || tags.Count == 0)
            tags.Insert(0, new(AnyGenre, palette[0]));
        return tags;
    }

    /// <summary>
    /// Unknown names are hashed by hand, which gives the same colour in each run, unlike
    /// string.GetHashCode. "ab" gives 97 * 31 + 98 = 3105, and 3105 % 10 picks palette[5]. The cast
    /// to long comes before Math.Abs, which throws for int.MinValue.
    /// </summary>
    public static string MapGenreToColor(string genre) => genre.ToLowerInvariant() switch
    {
        "pop" => "#38bdf8",
        "edm" => "#0ea5e9",
        "electronic" => "#06b6d4",
        "house" => "#0dd9c2",
        "techno" => "#0891b2",
        "rap" or "hip-hop" => "#f43f5e",
        "r&b" => "#ec4899",
        "soul" => "#f472b6",
        "jazz" => "#60a5fa",
        "blues" => "#3b82f6",
        "metal" => "#ef4444",
        "latin" => "#f97316",
        "reggaeton" => "#fb923c",
        "k-pop" => "#e879f9",
        "alternative" => "#fb7185",
        "indie" => "#a78bfa",
        "rock" => "#f59e0b",
        "country" => "#84cc16",
        "reggae" => "#22c55e",
        "afrobeats" => "#eab308",
        "christian" => "#7c3aed",
        _ => palette[(int)(Math.Abs((long)genre.Aggregate(0, (hash, letter) => unchecked(hash * 31 + letter))) % palette.Length)]
    };
}
