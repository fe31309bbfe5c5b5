namespace KEL;

/// <summary>What an editor takes, and how much they like it.</summary>
public static partial class PlaylistManager
{
    private const int RejectedPercent = 34;
    private const int Taste = 15;

    private static HashSet<string>? StyleOf(Playlists playlist, ILookup<string, string> genres)
    {
        if (playlist.style == "Top 40")
            return null;
        var style = string.Equals(playlist.style, "Rap", StringComparison.OrdinalIgnoreCase) ? "Hip Hop" : playlist.style ?? "";
        if (!genres.Contains(style))
            Log.Warn($"Style '{style}' does not exist.");
        return genres[style].ToHashSet(StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>The genres that a playlist takes; null for all.</summary>
    internal static HashSet<string>? GenresOf(Playlists playlist) => StyleOf(playlist, GenresByStyle());

    private static ILookup<string, string> GenresByStyle() => Catalogue.Query<GenresToStyles>("SELECT Style, Genre FROM genrestostyles")
        .ToLookup(row => row.Style ?? "", row => row.Genre ?? "", StringComparer.OrdinalIgnoreCase);

    private static bool ConsiderSongForPlaylist(Songs song, Playlists playlist, HashSet<string>? style, bool isPitched) =>
        (!song.Player || (IsThere(song, playlist.platform) && CheckLabelInfluence(isPitched))) && (style?.Contains(song.Genre ?? "") ?? true);

    private static bool IsThere(Songs song, string? name) =>
        Array.Find(Market.Platforms, platform => platform.Title == name) is not { } platform || (platform.IsOpen && platform.Has(song));

    /// <summary>
    /// Editors listen to a small label, a big one has many acts to offer, and nobody knows an act without one. A manager who
    /// rings wins over some of those who wouldn't.
    /// </summary>
    private static bool CheckLabelInfluence(bool isPitched)
    {
        var chance = ContractManager.GetCurrentLabelLevel() switch { 0 => 4, 1 or 2 => 100, 3 => 49, _ => 74 };
        return Rand.Int(0, 100) < (isPitched ? chance + (100 - chance) * WonByPitch / 100 : chance);
    }

    /// <summary>A third is turned down for no reason, and fills a gap at most.</summary>
    private static int GeneratePlaylistScore(Songs song) =>
        Rand.Int(0, 100) < RejectedPercent ? 0 : (int)song.RecordedQuality + Rand.Int(-Taste, Taste + 1);
}
